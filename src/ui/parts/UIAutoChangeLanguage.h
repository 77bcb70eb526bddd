#pragma once

#include <string>

#include "core/news/Listener.h"
#include "platform/widgets/Label.h"

// Stands near a label and changes its text before it is shown.
class TextModifier {
 public:
  virtual ~TextModifier() = default;
  virtual std::string SpecialModifier(const std::string& inputString) = 0;
};

// Stands on a label whose text is a text id. It shows that text in the player's language, and again when the
// language changes.
class UIAutoChangeLanguage : public Component, public Listener {
  REFLECTED
 public:
  Ref<Label> label;
  std::string mConfigId;
  Ref<TextModifier> tModifier;  // if empty, the one on the parent object

  void RefreshText(const std::string& eventType, const Args& param);

 protected:
  void Awake() override;
  void Start() override;

 private:
  void Translate();
  std::string OnCustomModifier(const std::string& text);
};
