#pragma once

#include <memory>
#include <string>

#include "boot/Calculagraph.h"
#include "boot/WebReconnection.h"

class WebRequest;

namespace Kel {

// Downloads one file and watches whether data arrives. The file has a temporary name until the caller accepts
// it with `DownloadFinishChangeName`.
class CNNWebClient : public Tracked, public WebReconnection {
 public:
  Event<bool> DownloadFileCompleted;
  Event<Value> TimeOver;  // it has stopped, as no data came for too long; the argument is this client

  int Timeout() const { return _timeOut; }
  void SetTimeout(int seconds) { _timeOut = seconds < 1 ? defaultTimeout : seconds; }
  void DownloadFileAsyncWithTimeout(const std::string& address, const std::string& fileName);
  void Reconnection() override;  // starts again; after this call it may do so by itself a few times
  bool AutoReconnection();       // false when it has done that often enough
  void Dispose();

  static std::string GetTempFileName(const std::string& fileName);
  static bool DownloadFinishChangeName(const std::string& filePath);
  static bool ChangeFileName(const std::string& src, const std::string& dst);

 private:
  static constexpr int defaultTimeout = 10;

  static Routine Run(Ref<CNNWebClient> self, std::shared_ptr<WebRequest> request);
  void _timer_TimeOver(Value userdata);

  std::unique_ptr<Calculagraph> _timer;
  int _timeOut = defaultTimeout;
  int count = 0;  // how often it may still start again by itself
  std::string address, fileName;
  std::shared_ptr<WebRequest> www_;
};

}  // namespace Kel
