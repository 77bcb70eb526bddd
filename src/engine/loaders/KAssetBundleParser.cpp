/*
 * Passes the bytes through the filter, if one is set, and opens an archive from the result. In
 * `Sync` mode this is done when the constructor returns; otherwise the routine `Open` does it a
 * frame later.
 */
#include "engine/loaders/KAssetBundleParser.h"

#include <span>

#include "engine/loaders/KResourceModule.h"

namespace KelEngine {

KAssetBundleParser::CAssetBundleParserMode KAssetBundleParser::Mode = CAssetBundleParserMode::Sync;
std::function<std::string(const std::string&, std::string)> KAssetBundleParser::BundleBytesFilter;

KAssetBundleParser::KAssetBundleParser(std::string relativePath, std::string bytes, Opened callback)
    : RelativePath(std::move(relativePath)), callback_(std::move(callback))
{
  if (BundleBytesFilter) bytes = BundleBytesFilter(RelativePath, std::move(bytes));
  if (Mode == CAssetBundleParserMode::Sync) {
    Finish(bytes);
  } else {
    KResourceModule::Instance()->StartRoutine(Open(this, std::move(bytes)));
  }
}

Routine KAssetBundleParser::Open(Ref<KAssetBundleParser> parser, std::string bytes)
{
  co_await Frame();
  // The parser may be gone or disposed after that frame. Then the callback isn't called and
  // `IsFinished` stays false.
  if (parser && !parser->isDisposed_) parser->Finish(bytes);
}

void KAssetBundleParser::Finish(const std::string& bytes)
{
  bundle_ = Archive::Open(std::as_bytes(std::span(bytes)));
  // Set even when no archive came out, so check `Bundle` as well.
  isFinished_ = true;
  callback_(bundle_);
}

void KAssetBundleParser::Dispose(bool unloadAllAssets)
{
  if (bundle_) std::exchange(bundle_, nullptr)->Unload(unloadAllAssets);
  isDisposed_ = true;
}

}  // namespace KelEngine
