/*
 * Holds one file at a time, polls its request in `Update` and reports through the delegates. `www`
 * is the running request and `isBusy_` the claim on a file. After a failure the request can go
 * while the claim stays, so that `Reconnection` knows what to start again.
 */
#include "boot/DefaultWebRequestAgentHelpers.h"

#include "platform/base/Hash.h"
#include "platform/base/Log.h"
#include "platform/device/Files.h"
#include "platform/device/WebRequest.h"

namespace Kel {

DefaultWebRequestAgentHelpers::DefaultWebRequestAgentHelpers(Delegate<void(const DownLoadFileUnit&)> success,
                                                             Delegate<void()> progress,
                                                             Delegate<void()> failure)
    : WebRequestSuccessEvent(success),
      UpdateWebRequestProgressEvent(progress),
      WebRequestFailureEvent(failure)
{
}

void DefaultWebRequestAgentHelpers::Request(const DownLoadFileUnit& unit)
{
  if (unit.DownLoadUrl.empty() || unit.FilePath.empty()) return;
  downLoadFileUnit = unit;
  progress = 0;
  isBusy_ = true;
  www = WebRequest::Get(unit.DownLoadUrl);
}

void DefaultWebRequestAgentHelpers::Reconnection()
{
  if (isBusy_) Request(DownLoadFileUnit(downLoadFileUnit));
}

void DefaultWebRequestAgentHelpers::Dispose(bool isDone)
{
  www.reset();
  if (isDone) isBusy_ = false;
}

void DefaultWebRequestAgentHelpers::Update()
{
  if (!www) return;
  if (www->progress() != progress) {
    progress = www->progress();
    UpdateWebRequestProgressEvent();
  }
  // A handler of the progress event may have stopped the downloads, which clears `www`.
  if (!www || !www->done()) return;
  if (!www->error().empty() || !Save()) return WebRequestFailureEvent();
  // Becomes free before the report, because the manager's handler looks for a free agent and may
  // give this one the next file.
  Dispose(true);
  // Passes a copy, as that next `Request` overwrites `downLoadFileUnit` while the handler still
  // runs.
  WebRequestSuccessEvent(DownLoadFileUnit(downLoadFileUnit));
}

bool DefaultWebRequestAgentHelpers::Save() const
{
  const std::string& bytes = www->text();
  if (static_cast<std::int64_t>(bytes.size()) != downLoadFileUnit.Length ||
      Hash::Md5(bytes) != downLoadFileUnit.MD5) {
    Log::Write(Log::Level::Warning, downLoadFileUnit.FileName + " arrived damaged");
    return false;
  }
  return Files::Write(downLoadFileUnit.FilePath, bytes);
}

std::int64_t DefaultWebRequestAgentHelpers::GetDownloadSize() const
{
  // Counts whole percents: at a progress of 0.257, a file of 1000 bytes gives 25 percent and so
  // 250 bytes.
  return www ? downLoadFileUnit.Length * static_cast<std::int64_t>(www->progress() * 100) / 100 : 0;
}

}  // namespace Kel
