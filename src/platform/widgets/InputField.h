#pragma once

#include <optional>
#include <string>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/widgets/Label.h"

// A line of text that the player writes. It takes what is typed while it is selected, and shows it in its
// label, or `defaultText` while there is none.
class InputField : public Component {
  REFLECTED
 public:
  Ref<Label> label;
  std::string defaultText;
  int characterLimit = 0;                                                          // in UTF-16 units, 0: none
  bool isSecret = false;                                                           // shows dots
  Delegate<char32_t(const std::string& text, int at, char32_t typed)> onValidate;  // 0 refuses
  Ref<Object> button;                                                              // that Enter presses
  Event<> onChange, onSubmit;

  std::string text() const { return text_; }
  void SetText(std::string text);

 protected:
  void Awake() override;
  void Update() override;
  void OnDisable() override;

 private:
  void OnSelect(bool isSelected);
  void Submit();
  void Insert(char32_t typed);
  void Erase();
  void Show();

  std::string text_;
  std::optional<Color> textColor_;  // of the label before anything was shown
  bool isSelected_ = false;
  double selectedAt_ = 0;
  bool isCaretShown_ = false;
};
