#pragma once

#include <memory>

#include "boot/DownLoadFileUnit.h"
#include "boot/WebReconnection.h"
#include "platform/base/Delegate.h"

class WebRequest;

namespace Kel {

// Downloads one file after another for `DefaultWebRequestManager`. A file gets its final name only if its
// length and digest are right.
class DefaultWebRequestAgentHelpers : public WebReconnection {
 public:
  DefaultWebRequestAgentHelpers(Delegate<void(const DownLoadFileUnit&)> success, Delegate<void()> progress,
                                Delegate<void()> failure);

  bool Run() const { return isBusy_; }
  void Request(const DownLoadFileUnit& unit);
  void Reconnection() override;  // starts the current file again, if there is one
  void Dispose(bool isDone);     // after this it can get another file
  void Update();
  std::int64_t GetDownloadSize() const;

 private:
  bool Save() const;

  Delegate<void(const DownLoadFileUnit&)> WebRequestSuccessEvent;
  Delegate<void()> UpdateWebRequestProgressEvent, WebRequestFailureEvent;
  std::shared_ptr<WebRequest> www;
  DownLoadFileUnit downLoadFileUnit;
  float progress = 0;
  bool isBusy_ = false;
};

}  // namespace Kel
