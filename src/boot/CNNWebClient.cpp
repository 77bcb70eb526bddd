/*
 * Follows a request frame by frame in a routine, while a timer may give up on it. `www_` names the
 * request that counts: replacing or clearing it ends the routine of the earlier one. A timeout
 * first uses up the automatic restarts in `count` and raises `TimeOver` after that.
 */
#include "boot/CNNWebClient.h"

#include "config/AppConst.h"
#include "core/time/Defer.h"
#include "platform/device/Files.h"
#include "platform/device/WebRequest.h"

namespace Kel {

void CNNWebClient::DownloadFileAsyncWithTimeout(const std::string& address, const std::string& fileName)
{
  if (address.empty() || fileName.empty()) return;
  this->address = address;
  this->fileName = fileName;
  if (!_timer) {
    _timer = std::make_unique<Calculagraph>(this);
    _timer->TimeOver += {this, &CNNWebClient::_timer_TimeOver};
  }
  www_ = WebRequest::Get(address);
  Defer::Instance()->StartRoutine(Run(this, www_));
  _timer->SetTimeout(_timeOut);
  _timer->Start();
}

Routine CNNWebClient::Run(Ref<CNNWebClient> self, std::shared_ptr<WebRequest> request)
{
  float progress = 0;
  do {
    co_await Frame();
    if (!self || self->www_ != request) co_return;
    if (std::exchange(progress, request->progress()) != progress) self->_timer->Reset();
  } while (!request->done());
  // Stops the timer and clears `www_` before the report, so that a handler can start the next
  // download. `request` stays alive through this routine's own pointer.
  self->Dispose();
  self->DownloadFileCompleted(request->error().empty() &&
                              Files::Write(GetTempFileName(self->fileName), request->text()));
}

void CNNWebClient::_timer_TimeOver(Value userdata)
{
  Dispose();
  if (!AutoReconnection()) TimeOver(userdata);
}

bool CNNWebClient::AutoReconnection()
{
  // `count` is 0 until `Reconnection` sets it, so before that the first timeout is reported at
  // once.
  if (count < 1) return false;
  count--;
  DownloadFileAsyncWithTimeout(std::string(address), std::string(fileName));
  return true;
}

void CNNWebClient::Reconnection()
{
  count = AppConst::ReconnectionCount;
  AutoReconnection();
}

void CNNWebClient::Dispose()
{
  www_.reset();
  if (_timer) _timer->Stop();
}

std::string CNNWebClient::GetTempFileName(const std::string& fileName)
{
  return fileName.empty() ? "" : fileName + ".download";
}

bool CNNWebClient::DownloadFinishChangeName(const std::string& filePath)
{
  return ChangeFileName(GetTempFileName(filePath), filePath);
}

bool CNNWebClient::ChangeFileName(const std::string& src, const std::string& dst)
{
  // A missing source still counts as success if the target exists, so a repeated call after a
  // finished rename returns true.
  return Files::Exists(src) ? Files::Move(src, dst) : Files::Exists(dst);
}

}  // namespace Kel
