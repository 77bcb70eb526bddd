#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/scene/Object.h"

namespace Kel {

// The folders of the game's files, and small functions for the start-up and the loaders.
struct Util {
  static const std::string& DataPath();             // downloaded content; the game may write here
  static std::string DownloadFolder();              // where an update is collected until it is complete
  static const std::string& StreamingAssetsPath();  // the content of the package, read only
  static std::string GetRelativePath();             // the addresses of both folders
  static std::string AppContentPath();

  static std::string md5(std::string_view source);
  static std::string md5file(const std::string& file);  // throws when the file can't be read
  static std::string GetFileText(const std::string& path);

  static std::int64_t GetTime();  // milliseconds since 1970
  static bool NetAvailable();
  static bool IsWifi();

  // Throws when the text is no number.
  static int Int(const std::string& text);
  static std::int64_t Long(const std::string& text);
  static float Float(const std::string& text);  // rounded to two decimals
  static int Random(int min, int max);
  static float Random(float min, float max);
  static std::string Uid(const std::string& uid);  // the part after the last "_"

  static Ref<Object> Child(const Ref<Object>& go, std::string_view subnode);
  static Ref<Object> Peer(const Ref<Object>& go, std::string_view subnode);
  static void ClearChild(const Ref<Object>& go);
  template <class T>
  static Ref<T> Add(const Ref<Object>& go)
  {
    if (!go) return {};
    for (const auto& old : go->GetAll<T>()) old->Destroy();
    return go->Add<T>();
  }
  template <class T>
  static Ref<T> Get(const Ref<Object>& go, std::string_view subnode)
  {
    const Ref<Object> child = Child(go, subnode);
    return child ? child->Get<T>() : Ref<T>();
  }
};

}  // namespace Kel
