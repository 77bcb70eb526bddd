#include "platform/widgets/InputField.h"

#include <SDL.h>

#include <cmath>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/input/Collider.h"
#include "platform/input/Input.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Ui.h"

REFLECT(InputField, Component, label, defaultText, characterLimit, isSecret, onChange, onSubmit,
        (text, PROPERTY(text, SetText)), OnSelect, OPTIONAL(button))

void InputField::Awake()
{
  if (label) label->isPlain = true;
  Show();
}

void InputField::SetText(std::string text)
{
  const bool isNew = text != text_;
  text_ = std::move(text);
  Show();
  if (isNew) onChange();
}

void InputField::OnSelect(bool isSelected)
{
  isSelected_ = isCaretShown_ = isSelected;
  selectedAt_ = Clock::realTime;
  if (SDL_WasInit(SDL_INIT_VIDEO)) isSelected ? SDL_StartTextInput() : SDL_StopTextInput();
  Show();
}

void InputField::OnDisable()
{
  if (isSelected_) OnSelect(false);
}

void InputField::Submit()
{
  onSubmit();
  const auto collider = button ? button->Get<Collider>() : Ref<Collider>();
  if (collider && collider->isOn()) Ui::Click(button);
}

void InputField::Update()
{
  if (!isSelected_) return;
  if (Input::KeyDown("Return") || Input::KeyDown("Keypad Enter")) Submit();
  const std::string before = text_;
  for (const char32_t typed : Text::Characters(Input::typed)) typed == Input::erase ? Erase() : Insert(typed);
  const bool isCaretShown = std::fmod(Clock::realTime - selectedAt_, 1) < 0.5;
  if (text_ == before && isCaretShown == isCaretShown_) return;
  isCaretShown_ = isCaretShown;
  Show();
  if (text_ != before) onChange();
}

void InputField::Erase()
{
  std::u32string characters = Text::Characters(text_);
  if (!characters.empty()) characters.pop_back();
  text_ = Text::FromCharacters(characters);
}

void InputField::Insert(char32_t typed)
{
  if (onValidate) typed = onValidate(text_, static_cast<int>(Text::Utf16Length(text_)), typed);
  if (typed < ' ') return;
  std::string longer = text_;
  Text::Append(longer, typed);
  if (characterLimit > 0 && Text::Utf16Length(longer) > static_cast<size_t>(characterLimit)) return;
  text_ = std::move(longer);
}

void InputField::Show()
{
  if (!label) return;
  if (!textColor_) textColor_ = label->color;
  const bool isEmpty = text_.empty() && !isSelected_;
  std::string shown = isEmpty ? defaultText : text_;
  if (isSecret && !isEmpty) {
    shown.clear();
    for (size_t i = 0; i < Text::Length(text_); i++) shown += "•";
  }
  if (isSelected_ && isCaretShown_) shown += "|";
  label->color = *textColor_;
  if (isEmpty) label->color.a *= 0.5f;
  label->SetText(shown);
}
