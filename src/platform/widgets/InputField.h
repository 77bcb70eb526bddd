#pragma once

#include <optional>
#include <string>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/widgets/Label.h"

// A line of text that the player can edit. It gets the typed text while it is selected. The label shows the
// text, or `defaultText` if it is empty.
class InputField : public Component {
  REFLECTED
 public:
  Ref<Label> label;
  std::string defaultText;
  // In UTF-16 units, and in bytes; 0: no limit.
  int characterLimit = 0, byteLimit = 0;
  // Shows dots instead of letters.
  bool isSecret = false;
  // Returns the character to insert at this place (in UTF-16 units), or 0 for none.
  Delegate<char32_t(const std::string& text, int at, char32_t typed)> onValidate;
  // Enter presses this button.
  Ref<Object> button;
  Event<> onChange, onSubmit;

  std::string text() const;
  void SetText(const std::string& text);  // moves the text cursor to the end

 protected:
  void Awake() override;
  void Update() override;
  void OnDisable() override;

 private:
  void OnSelect(bool isSelected);
  void OnPress(bool isPressed);
  void Submit();
  void Replace(size_t begin, size_t count, const std::u32string& with);
  // These return false if there is no room for the letter.
  bool Take(char32_t typed);
  bool Insert(char32_t typed);
  void Show();
  void TellCaret();
  size_t CaretAt(Vec2 point) const;

  std::u32string text_;
  size_t caret_ = 0;                // characters before the text cursor
  std::optional<Color> textColor_;  // colour of the label in the layout
  bool isSelected_ = false;
  double blinksSince_ = 0;
};
