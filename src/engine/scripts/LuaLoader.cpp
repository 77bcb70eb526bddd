/*
 * Opens script archives under lower-case names, and turns dotted script names into paths before
 * the base class searches for them.
 */
#include "engine/scripts/LuaLoader.h"

#include <algorithm>

#include "config/AppConst.h"
#include "core/basics/AssetBundleHelper.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"

void LuaLoader::AddBundle(const std::string& bundleName)
{
  using Kel::AppConst;
  const std::string name = Text::ToLower(bundleName);
  const auto bundle = Kel::AssetBundleHelper::LoadAssetBundleSync(
      Format("{0}/{1}{2}", {AppConst::BundleLua, name, AppConst::ExtName}));
  // An archive that didn't load is left out of the search without an error here.
  if (bundle) AddSearchBundle(name, bundle);
}

std::optional<std::string> LuaLoader::ReadFile(std::string& fileName)
{
  // This changes the caller's string: "Base.InitLua" becomes "Base/InitLua". Names must come
  // without an extension, as its dot would be replaced too.
  std::replace(fileName.begin(), fileName.end(), '.', '/');
  return LuaFileUtils::ReadFile(fileName);
}
