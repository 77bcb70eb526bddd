#pragma once

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

// The time until the fair ends, on the main screen's button.
class partyMainUI : public Component {
  REFLECTED
 public:
  Ref<Label> time;
  Ref<Object> go;  // hidden when the fair is over

  std::string GetTime() const;

 protected:
  void Start() override { Show(); }
  void Update() override;

 private:
  void Show();

  int updateTime = 0;  // the last second in which it was updated
};
