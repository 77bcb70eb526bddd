#pragma once

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

// The main screen's button for the fair: the time until it ends, and a red dot when something waits there.
class partyMainUI : public Component {
  REFLECTED
 public:
  Ref<Label> time;
  Ref<Object> go;  // hidden when the fair is over
  Ref<Object> hint;

  std::string GetTime() const;

 protected:
  void Start() override { Show(); }
  void Update() override;

 private:
  void Show();

  int updateTime = 0;  // the last second in which it was updated
};
