/*
 * Builds the path of a script archive from its folder and lower-case name, and loads it.
 */
#include "engine/scripts/LuaManager.h"

#include "config/AppConst.h"
#include "core/basics/AssetBundleHelper.h"
#include "platform/base/Text.h"

void Kel::LuaLoader::AddBundle(const std::string& bundleName)
{
  AssetBundleHelper::LoadAssetBundleSync(std::string(AppConst::BundleLua) + "/" + Text::ToLower(bundleName));
}
