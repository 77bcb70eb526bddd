#pragma once

#include <string>
#include <vector>

#include "platform/scene/Object.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"

// A page of the gallery on which the game's own windows open, in the order of the fields. They go with it.
class WindowPage : public Component {
  REFLECTED
 public:
  std::vector<std::string> popUps, covers;
  std::vector<std::string> queue;  // comes one after another
  std::string text;                // what the covers are opened with
  std::string closes;
  std::string dialog;                // "" for none
  std::vector<Ref<Object>> presses;  // buttons that are held down
  Ref<EventListener> taps;           // a button that is pressed after that
  Ref<Label> purse;                  // shows the gems, of which there are ten at first

 protected:
  void OnEnable() override { StartRoutine(Open()); }
  void OnDisable() override;
  void Update() override;

 private:
  Routine Open();
};
