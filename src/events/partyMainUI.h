#pragma once

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

// On the main screen's button: how long the fair still goes on.
class partyMainUI : public Component {
  REFLECTED
 public:
  Ref<Label> time;
  Ref<Object> go;  // hides when it is over

  std::string GetTime() const;

 protected:
  void Start() override { Show(); }
  void Update() override;

 private:
  void Show();

  int updateTime = 0;  // in seconds of the running game
};
