/*
 * Resolves the path through FileManager, whose empty answer becomes a null archive without any
 * attempt at opening.
 */
#include "core/basics/AssetBundleHelper.h"

#include "core/basics/FileManager.h"
#include "platform/assets/Archive.h"

std::shared_ptr<Archive> Kel::AssetBundleHelper::LoadAssetBundleSync(const std::string& assetbundlePath)
{
  const std::string file = FileManager::FilePath(assetbundlePath);
  return file.empty() ? nullptr : Archive::Open(file);
}
