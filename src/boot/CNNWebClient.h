#pragma once

#include <memory>
#include <string>

#include "boot/Calculagraph.h"
#include "boot/WebReconnection.h"

class WebRequest;

namespace Kel {

// Downloads one file, and watches that something comes. It arrives under a name of its own, and gets the real
// one by `DownloadFinishChangeName` when the caller is content with it.
class CNNWebClient : public Tracked, public WebReconnection {
 public:
  Event<bool> DownloadFileCompleted;
  Event<Value> TimeOver;  // nothing came for too long, and it has given up; told the client

  int Timeout() const { return _timeOut; }
  void SetTimeout(int seconds) { _timeOut = seconds < 1 ? defaultTimeout : seconds; }
  void DownloadFileAsyncWithTimeout(const std::string& address, const std::string& fileName);
  void Reconnection() override;  // from here on it begins anew by itself, a few times
  bool AutoReconnection();       // false when it has done so often enough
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
  int count = 0;  // how often it may still begin anew
  std::string address, fileName;
  std::shared_ptr<WebRequest> www;
};

}  // namespace Kel
