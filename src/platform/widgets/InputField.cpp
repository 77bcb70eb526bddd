/*
 * Edits a text and shows it in a label. `text_` holds whole characters, and `caret_` is an index
 * into them from 0 to their number. While the field is selected, Update gives typed characters to
 * Take, which moves the caret, submits, or passes them to Insert. Changes to the text go through
 * Replace, and Show rebuilds the label from the text, the composed characters and the caret.
 */
#include "platform/widgets/InputField.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/input/Collider.h"
#include "platform/input/Input.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Ui.h"

REFLECT(InputField, Component, label, defaultText, characterLimit, byteLimit, isSecret, onChange, onSubmit,
        (text, PROPERTY(text, SetText)), OnSelect, OnPress, OPTIONAL(button))

void InputField::Awake()
{
  if (label) label->isPlain = true;
  Show();
}

std::string InputField::text() const
{
  return Text::FromCharacters(text_);
}

void InputField::SetText(const std::string& text)
{
  // The limits and onValidate don't apply here, only in Insert.
  Replace(0, text_.size(), Text::Characters(text));
}

// Moves the text cursor behind the new characters.
void InputField::Replace(size_t begin, size_t count, const std::u32string& with)
{
  const std::u32string before = text_;
  text_.replace(begin, count, with);
  caret_ = begin + with.size();
  Show();
  // Called after the label is up to date, and only for a real change, so setting the same text
  // again is silent.
  if (text_ != before) onChange();
}

void InputField::OnSelect(bool isSelected)
{
  // What the player has composed stays in the field. The player may have tapped the button that sends it.
  if (!isSelected) {
    // Taken over while the field still counts as selected, at the current caret. The first
    // character that doesn't fit ends it.
    for (const char32_t character : Text::Characters(Input::KeepComposed())) {
      if (!Insert(character)) break;
    }
  }
  isSelected_ = isSelected;
  blinksSince_ = Clock::realTime;
  if (SDL_WasInit(SDL_INIT_VIDEO)) isSelected ? SDL_StartTextInput() : SDL_StopTextInput();
  Show();
}

// Moves the text cursor to the place that was tapped.
void InputField::OnPress(bool isPressed)
{
  if (!isPressed || !isSelected_ || !label || !Ui::camera()) return;
  // Found before the composed text is taken over below, while the label still shows what was
  // tapped.
  const size_t caret = CaretAt(Ui::ScreenToLocal(Ui::lastEventPosition, *label->object()).xy());
  if (!Input::composed.empty()) {  // it stays in the text where it was composed
    // Deselecting inserts the composed text at the old caret; selecting again lets typing go on.
    OnSelect(false);
    OnSelect(true);
  }
  // The label can show more than `text_`, for example composed characters that didn't fit.
  caret_ = std::min(caret, text_.size());
  blinksSince_ = Clock::realTime;
  Show();
}

// The place between two letters that is nearest to this point of the label. The right line is found first.
size_t InputField::CaretAt(Vec2 point) const
{
  size_t nearest = 0;
  std::pair least(std::numeric_limits<float>::max(), 0.0f);
  const size_t end = Text::Length(label->text());
  for (size_t i = 0; i <= end; i++) {
    // CaretPlace measures at the label's caret, so the search overwrites it. The Show in OnPress
    // sets it again.
    label->caret = static_cast<int>(i);
    const Vec2 place = label->CaretPlace().center();
    // Pairs compare the vertical distance first: 3 off in y and 90 in x beats 20 off in y and 0 in
    // x.
    const std::pair distance(std::abs(point.y - place.y), std::abs(point.x - place.x));
    if (distance < least) nearest = i;
    least = std::min(least, distance);
  }
  return nearest;
}

void InputField::OnDisable()
{
  if (isSelected_) OnSelect(false);
}

void InputField::Submit()
{
  onSubmit();
  // Looked up after onSubmit, so a button that a handler has just switched off isn't clicked.
  const auto collider = button ? button->Get<Collider>() : Ref<Collider>();
  if (collider && collider->isOn()) Ui::Click(button);
}

void InputField::Update()
{
  if (!isSelected_) return;
  if (!Input::typed.empty() || !Input::composed.empty()) blinksSince_ = Clock::realTime;
  // If a pasted text is too long, its end is missing, also if some of its last letters would still fit.
  bool hasRoom = true;
  for (const char32_t typed : Text::Characters(Input::typed)) {
    if (!isSelected_) break;  // Enter may have closed the window
    // Characters below the space are tried even when there is no room. If Take returns true for
    // one, such as Backspace, the characters after it are tried again.
    const bool isEditKey = typed < ' ';
    if (hasRoom || isEditKey) hasRoom = Take(typed);
  }
  Show();
}

bool InputField::Take(char32_t typed)
{
  switch (typed) {
    case Input::Left:
      if (caret_ > 0) caret_--;
      break;
    case Input::Right:
      if (caret_ < text_.size()) caret_++;
      break;
    case Input::Home:
      caret_ = 0;
      break;
    case Input::End:
      caret_ = text_.size();
      break;
    case Input::Backspace:
      if (caret_ > 0) Replace(caret_ - 1, 1, U"");
      break;
    case Input::Delete:
      // At the end of the text this removes nothing, and onChange isn't called.
      Replace(caret_, 1, U"");
      break;
    case Input::Enter:
      Submit();
      break;
    default:
      return Insert(typed);
  }
  return true;
}

bool InputField::Insert(char32_t typed)
{
  const std::string before = Text::FromCharacters(text_.substr(0, caret_));
  // The position is given in UTF-16 units, unlike `caret_`: behind a single emoji such as U+1F600
  // it is 2, not 1.
  if (onValidate) typed = onValidate(text(), static_cast<int>(Text::Utf16Length(before)), typed);
  // onValidate can refuse a character by returning one below the space. That counts as handled, so
  // the next ones are still tried.
  if (typed < ' ') return true;
  // Only the length matters here, so the character is simply added at the end.
  const std::string longer = Text::FromCharacters(text_ + typed);
  const auto fits = [](size_t length, int limit) {
    return limit <= 0 || length <= static_cast<size_t>(limit);
  };
  if (!fits(Text::Utf16Length(longer), characterLimit) || !fits(longer.size(), byteLimit)) return false;
  Replace(caret_, 0, {typed});
  return true;
}

void InputField::Show()
{
  if (!label) return;
  // Remembered once, before the alpha is halved for the default text; otherwise each call would
  // make the label fainter.
  if (!textColor_) textColor_ = label->color;
  const bool isEmpty = text_.empty() && !isSelected_;
  const std::u32string composed = Text::Characters(isSelected_ ? Input::composed : "");
  std::u32string shown = isEmpty ? Text::Characters(defaultText) : text_;
  shown.insert(caret_, composed);
  // One dot for each character, so the caret and the underline keep their indices.
  if (isSecret && !isEmpty) shown.assign(shown.size(), U'•');
  label->color = *textColor_;
  if (isEmpty) label->color.a *= 0.5f;
  const std::string text = Text::FromCharacters(shown);
  // Show runs in each update while the field is selected, so an unchanged text isn't set again.
  if (label->text() != text) label->SetText(text);
  const int caret = static_cast<int>(caret_);
  label->underlineBegin = caret;
  label->underlineEnd = caret + static_cast<int>(composed.size());
  // Visible in the first half of each second since `blinksSince_`, which typing and tapping reset,
  // so the caret shows at once.
  const bool isCaretShown = isSelected_ && std::fmod(Clock::realTime - blinksSince_, 1) < 0.5;
  label->caret = isCaretShown ? caret + Input::composedCaret : -1;
  if (isCaretShown) TellCaret();
}

// Input methods open their list of characters below the text cursor.
void InputField::TellCaret()
{
  const auto camera = Ui::camera();
  if (!camera) return;
  // Needs the label's caret, which Show sets just before.
  const Rect caret = label->CaretPlace();
  const Vec3 from = camera->WorldToScreen(label->object()->ToWorld({caret.x, caret.y}));
  const Vec3 to = camera->WorldToScreen(label->object()->ToWorld({caret.right(), caret.top()}));
  Input::TellCaret({from.x, from.y, to.x - from.x, to.y - from.y});
}
