#pragma once

#include <memory>
#include <string>

#include "boot/WebReconnection.h"
#include "platform/scene/Component.h"

class WebRequest;

namespace Kel {

// Fetches one address and can try again. The request begins at once and runs on a component that the caller
// names; a failure goes to the callback, which usually offers `Reconnection`.
class WWWHelper : public WebReconnection, public Tracked {
 public:
  WWWHelper(std::string url, Component* mono, Delegate<void(WebReconnection*)> errorCallback);

  void Start();  // nothing while a request is under way
  void Reconnection() override { Start(); }
  void Retry() { Start(); }
  void Refuse();  // what came is no good: that counts as a failure too
  void Dispose() { www.reset(); }

  bool IsDone() const { return isDone; }  // the latest request ended well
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
