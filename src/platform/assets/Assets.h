#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Asset.h"

// Loads assets by the paths that layouts use: "Atlas/ui.atlas", or a single picture in it,
// "Atlas/ui.atlas/close". Each asset is in its own archive. While somebody holds the archive or the asset, it
// isn't loaded again.
struct Assets {
  // The folders with the archives. If a file is in several folders, the first one counts. Scenes are opened
  // from there too.
  static void UseFolders(std::vector<std::string> folders);

  // Call it after archives were replaced. Objects that use an old asset keep it; new requests load the new
  // one.
  static void Forget();

  // Uses the fonts in these folders for all texts, instead of the old ones.
  static void UseFonts();

  static AssetPtr Load(std::string_view path);
  template <class T>
  static std::shared_ptr<T> Load(std::string_view path)
  {
    return std::dynamic_pointer_cast<T>(Load(path));
  }
  // Loads a file that is part of the program's package, for example "Views/Shop.prefab".
  static AssetPtr LoadResource(std::string_view path);
  // Splits the path of a picture into the atlas and the picture's name. For other paths the name is empty.
  static std::pair<std::string_view, std::string_view> SplitPicture(std::string_view path);
};
