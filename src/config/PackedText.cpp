/*
 * Takes one text out of an archive and closes the archive again. For "data" and "configuration" it
 * opens `data.unity3d` and loads `data/configuration.txt` in it, so the name of the archive is
 * also the folder inside.
 */
#include "config/PackedText.h"

#include <utility>

#include "config/data/TableReader.h"
#include "core/basics/FileManager.h"
#include "platform/assets/Archive.h"
#include "platform/assets/TextAsset.h"
#include "platform/base/Format.h"

std::string PackedText::Read(const std::string& name, const std::string& file)
{
  const std::string path = Format("BundleResources/bundlesettinginfo/configuration/{0}.unity3d", {name});
  const auto archive = Archive::Open(Kel::FileManager::FilePath(path));
  if (!archive) throw BadTable("can't open " + path);
  const auto asset = std::dynamic_pointer_cast<TextAsset>(
      archive->Load(Format("Assets/BundleSettingInfo/Configuration/{0}/{1}.txt", {name, file})));
  if (!asset) throw BadTable(path + " has no " + file);
  // `asset` still holds the object after the unload, so its text can be moved out instead of
  // copied.
  archive->Unload(true);
  return std::move(asset->text);
}
