#pragma once

#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"

// Says that the connection is lost. Its button leads back to the login.
class Reconnect : public Component {
  REFLECTED
 public:
  Ref<EventListener> ReconnectBtn;
  Ref<Label> Title, Content, BtnLabel;

 protected:
  void OnEnable() override;
  void Start() override;

 private:
  void reconnect(Object* button);
};
