#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/scene/Object.h"

namespace Kel {

// Where the game's files lie, and small services of the start-up and the loaders.
struct Util {
  static const std::string& DataPath();             // downloaded content, ours to write
  static std::string DownloadFolder();              // where a newer release gathers until it is whole
  static const std::string& StreamingAssetsPath();  // the content of the package, read only
  static std::string GetRelativePath();             // addresses of both
  static std::string AppContentPath();

  static std::string md5(std::string_view source);
  static std::string md5file(const std::string& file);  // an error when it can't be read
  static std::string GetFileText(const std::string& path);

  static std::int64_t GetTime();  // milliseconds since 1970
  static bool NetAvailable();
  static bool IsWifi();

  // Of a text that is no number: an error.
  static int Int(const std::string& text);
  static std::int64_t Long(const std::string& text);
  static float Float(const std::string& text);  // to two decimals
  static int Random(int min, int max);
  static float Random(float min, float max);
  static std::string Uid(const std::string& uid);  // what follows the last "_"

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
