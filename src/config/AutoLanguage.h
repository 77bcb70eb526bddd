#pragma once

#include <string>

#include "platform/scene/Component.h"

// Gives the label beside it the text of an id, in the player's language.
class AutoLanguage : public Component {
  REFLECTED
 public:
  bool isEnableTrigger = false;  // set the text each time the label is shown, not only the first time
  std::string languageKey;

 protected:
  void OnEnable() override;
  void Start() override;

 private:
  void ShowText();
};
