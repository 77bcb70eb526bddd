#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/assets/Archive.h"
#include "platform/base/Enum.h"
#include "platform/base/Ref.h"
#include "platform/base/Routine.h"

namespace KelEngine {

// Opens an archive from bytes in memory, at once or in the next frame.
class KAssetBundleParser : public Tracked {
 public:
  MEMBER_ENUM(CAssetBundleParserMode, Async, Sync)
  using Opened = Delegate<void(const std::shared_ptr<Archive>& bundle)>;

  static CAssetBundleParserMode Mode;  // of all parsers that are made from now on
  // The bytes of every archive go through this function first.
  static std::function<std::string(const std::string& relativePath, std::string bytes)> BundleBytesFilter;

  KAssetBundleParser(std::string relativePath, std::string bytes, Opened callback = {});

  const std::string RelativePath;
  bool IsFinished() const { return isFinished_; }
  bool IsDisposed() const { return isDisposed_; }
  const std::shared_ptr<Archive>& Bundle() const { return bundle_; }
  void Dispose(bool unloadAllAssets);  // an archive that is still opening is closed when it is open

 private:
  static Routine Open(Ref<KAssetBundleParser> parser, std::string bytes);
  void Finish(const std::string& bytes);

  Opened callback_;
  std::shared_ptr<Archive> bundle_;
  bool isFinished_ = false, isDisposed_ = false;
};

}  // namespace KelEngine
