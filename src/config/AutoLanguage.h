#pragma once

#include <string>

#include "platform/scene/Component.h"

// Gives the label beside it the text of an id, in the player's language.
class AutoLanguage : public Component {
  REFLECTED
 public:
  bool isEnableTrigger = false;  // each time it is shown instead of once
  std::string languageKey;

 protected:
  void OnEnable() override;
  void Start() override;

 private:
  void ShowText();
};
