#pragma once

#include <string>
#include <vector>

#include "platform/scene/Object.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"

// A page of the gallery that opens windows of the game, in the order of its fields. They close when the page
// is hidden.
class WindowPage : public Component {
  REFLECTED
 public:
  std::vector<std::string> popUps, covers;
  std::vector<std::string> queue;  // opened one after another
  std::string text;                // the argument of the `covers`
  std::string closes;
  std::string dialog;                // "" for no dialog
  std::vector<Ref<Object>> presses;  // buttons that stay pressed
  Ref<EventListener> taps;           // this button is tapped after that
  Ref<Label> purse;                  // shows the gems, which are 10 at the start

 protected:
  void OnEnable() override { StartRoutine(Open()); }
  void OnDisable() override;
  void Update() override;

 private:
  Routine Open();
};
