/*
 * Reads a settings table out of its archive, parses it and remembers it by its path. Get turns to
 * LoadSetting only when the cache may not be used or has nothing for the path.
 */
#include "config/SettingModule.h"

#include "core/basics/AssetBundleHelper.h"
#include "platform/assets/Archive.h"
#include "platform/assets/TextAsset.h"

namespace KelEngine::Modules {

std::map<std::string, SettingModule::TablePtr> SettingModule::_tableFilesCache;

SettingModule::TablePtr SettingModule::Get(const std::string& path, bool useCache,
                                           const std::function<void(TablePtr)>& callBack)
{
  // For a new path `[]` adds an empty pointer. That counts as not read, so a load that throws is
  // tried again at the next call.
  TablePtr table = useCache ? _tableFilesCache[path] : nullptr;
  if (!table) {
    table = Table::TableFile<>::LoadFromString(LoadSetting(path));
    // Done without `useCache` too, so later cached calls get the newest table. Whoever holds the
    // old one keeps it.
    _tableFilesCache[path] = table;
  }
  if (callBack) callBack(table);
  return table;
}

std::string SettingModule::LoadSetting(const std::string& path)
{
  // "GameConfig/Connection.txt" becomes
  // "BundleResources/bundlesettinginfo/gameconfig/connection.txt.unity3d".
  const std::string file = "BundleResources/" + Text::ToLower("BundleSettingInfo/" + path) + ".unity3d";
  const auto archive = Kel::AssetBundleHelper::LoadAssetBundleSync(file);
  if (!archive) throw Table::TableError("can't open " + file);
  const auto assets = archive->LoadAll();
  const auto asset = assets.empty() ? nullptr : std::dynamic_pointer_cast<TextAsset>(assets.front());
  if (!asset) throw Table::TableError(file + " holds no text");
  archive->Unload(true);
  return asset->text;
}

}  // namespace KelEngine::Modules
