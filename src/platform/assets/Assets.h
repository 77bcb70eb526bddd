#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Asset.h"

// Finds what layouts name by path: "Atlas/ui.atlas", one picture of it "Atlas/ui.atlas/close". Each lies in
// an archive of its own; somebody who holds that archive, or the asset, saves loading it anew.
struct Assets {
  // Where the archives lie. Of two copies the one in the earlier folder wins. Scenes are opened from there
  // too.
  static void UseFolders(std::vector<std::string> folders);

  // After the archives have changed: what is in use stays with its users, and everybody else gets the new.
  static void Forget();

  // Gives the fonts among them to all texts, in place of those before.
  static void UseFonts();

  static AssetPtr Load(std::string_view path);
  template <class T>
  static std::shared_ptr<T> Load(std::string_view path)
  {
    return std::dynamic_pointer_cast<T>(Load(path));
  }
  // A loose file, as written, of those that are built into the package: "Views/Shop.prefab".
  static AssetPtr LoadResource(std::string_view path);
  // The path of an atlas and the name of a picture in it; the name is empty for any other path.
  static std::pair<std::string_view, std::string_view> SplitPicture(std::string_view path);
};
