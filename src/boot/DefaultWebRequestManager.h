#pragma once

#include <memory>
#include <vector>

#include "boot/DefaultWebRequestAgentHelpers.h"
#include "core/basics/KelSingleInstance.h"

namespace Kel {

// Downloads a list of files, up to four at the same time. If no data arrives for too long, it starts again by
// itself a few times, and then reports the failure.
class DefaultWebRequestManager : public KelSingleInstance<DefaultWebRequestManager>, public WebReconnection {
  REFLECTED
 public:
  static constexpr size_t MAX_REQUEST = 4;
  static constexpr int ReconnectionCount = 3;  // failures in a row
  static constexpr float TIME_OUT = 10;

  void SetDownloadEvent(Delegate<void()> finish, Delegate<void(std::int64_t)> progress,
                        Delegate<void(WebReconnection*)> failure,
                        Delegate<void(const DownLoadFileUnit&)> success);
  void Requests(std::vector<DownLoadFileUnit> list);
  void Reconnection() override;
  void Stop();  // also forgets the list
  std::int64_t GetCurDownloadSize() const;

 protected:
  void Update() override;

 private:
  using Agent = DefaultWebRequestAgentHelpers;

  void Check();                // starts downloads if possible, and reports when all are done
  Agent* GetFreeWebRequest();  // none when all are busy
  bool IsRun() const;
  void WebRequestSuccessHandle(const DownLoadFileUnit& unit);
  void UpdateWebRequestProgressHandle();
  void WebRequestFailureHandle();

  std::vector<std::unique_ptr<Agent>> agentList;
  std::vector<DownLoadFileUnit> webRequestList;  // files that aren't started yet
  size_t lastWebRequestIndex = 0;
  std::int64_t successSize = 0;  // bytes of all finished files since the start
  double lastTime = 0;
  int curReconnectionCount = 0;
  bool webRequestDisconnect = false;
  Delegate<void()> WebRequestFinishEvent;
  Delegate<void(const DownLoadFileUnit&)> DownloadSuccess;
  Delegate<void(std::int64_t)> UpdateWebRequestProgressEvent;
  Delegate<void(WebReconnection*)> WebRequestFailureEvent;
};

}  // namespace Kel
