#pragma once

#include <memory>

#include "boot/DownLoadFileUnit.h"
#include "boot/WebReconnection.h"
#include "platform/base/Delegate.h"

class WebRequest;

namespace Kel {

// Fetches one file after another for the manager. A file gets its name only when length and digest are those
// of the list.
class DefaultWebRequestAgentHelpers : public WebReconnection {
 public:
  DefaultWebRequestAgentHelpers(Delegate<void(const DownLoadFileUnit&)> success, Delegate<void()> progress,
                                Delegate<void()> failure);

  bool Run() const { return isBusy; }
  void Request(const DownLoadFileUnit& unit);
  void Reconnection() override;  // begins its file anew, when it has one
  void Dispose(bool isDone);     // only then it is free for another
  void Update();
  std::int64_t GetDownloadSize() const;

 private:
  bool Save() const;

  Delegate<void(const DownLoadFileUnit&)> WebRequestSuccessEvent;
  Delegate<void()> UpdateWebRequestProgressEvent, WebRequestFailureEvent;
  std::shared_ptr<WebRequest> www;
  DownLoadFileUnit downLoadFileUnit;
  float progress = 0;
  bool isBusy = false;
};

}  // namespace Kel
