#pragma once

#include <memory>
#include <string>

#include "boot/WebReconnection.h"
#include "platform/scene/Component.h"

class WebRequest;

namespace Kel {

// Requests one address and can try again. The request starts at once and runs on the given component. After a
// failure the callback is called, which usually offers `Reconnection`.
class WWWHelper : public WebReconnection, public Tracked {
 public:
  WWWHelper(std::string url, Component* mono, Delegate<void(WebReconnection*)> errorCallback);

  void Start();  // does nothing while a request is running
  void Reconnection() override { Start(); }
  void Retry() { Start(); }
  void Refuse();  // rejects the answer; this counts as a failure
  void Dispose() { www.reset(); }

  bool IsDone() const { return isDone; }  // the last request was successful
  std::string Text() const;
  std::string Bytes() const { return Text(); }

 private:
  static Routine Run(Ref<WWWHelper> self);

  std::string url;
  std::shared_ptr<WebRequest> www;
  bool isDone = false, isRequest = false;
  Ref<Component> mono;
  Delegate<void(WebReconnection*)> errorCallback;
};

}  // namespace Kel
