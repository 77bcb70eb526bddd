#pragma once

#include <string>

#include "core/Messenger.h"
#include "platform/widgets/Label.h"

// Beside a label's object: changes a looked-up text before it is shown.
class TextModifier {
 public:
  virtual ~TextModifier() = default;
  virtual std::string SpecialModifier(const std::string& inputString) = 0;
};

// On a label whose text is a text id: shows the text in the player's language, also after that changes.
class UIAutoChangeLanguage : public Component {
  REFLECTED
 public:
  Ref<Label> label;
  std::string mConfigId;
  Ref<TextModifier> tModifier;  // by default the one on the parent object

  void RefreshText(const std::string& eventType, const Args& param);

 protected:
  void Awake() override;
  void Start() override;
  void OnDestroy() override;

 private:
  void Translate();
  std::string OnCustomModifier(const std::string& text);
};
