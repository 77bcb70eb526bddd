/*
 * Keeps a number within limits and lets two arrow buttons change it. A press reaches `Hold`, which
 * starts the routine `Repeat`; each step goes through `Change`, which limits the value, updates
 * arrows and label, and calls `changeNotify`. At most one routine runs, held in `repeating_`.
 */
#include "ui/parts/CustomNumEditor.h"

#include <algorithm>

#include "engine/sounds/SoundFX.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/Utility.h"

REFLECT(CustomNumEditor, Component, MinValue, MaxValue, Speed, Value, changeNotify)

namespace {

void EnableArrow(const Ref<Object>& arrow, bool isEnabled)
{
  const auto button = arrow ? arrow->Get<CustomButton>() : Ref<CustomButton>();
  if (button) button->SetBtnEnable(isEnabled);
}

}  // namespace

void CustomNumEditor::Awake()
{
  SubButton = Utility::FindGameObject(object(), "SubButton");
  AddButton = Utility::FindGameObject(object(), "AddButton");
  Num = Utility::FindGameObject(object(), "Num");
  if (AddButton) EventListener::Get(*AddButton)->onPress = {this, &CustomNumEditor::OnAddPress};
  if (SubButton) EventListener::Get(*SubButton)->onPress = {this, &CustomNumEditor::OnSubPress};
}

void CustomNumEditor::UpdateValue(int tvalue, int tminvalue, int tmaxvalue, int tspeed)
{
  MinValue = tminvalue;
  MaxValue = tmaxvalue;
  Speed = tspeed;
  Value = tvalue;
  // Ends a hold that began with the old limits and speed. `Change(0)` then limits and shows the
  // new value, and also calls `changeNotify`.
  StopRoutine(repeating_);
  Change(0);
}

void CustomNumEditor::Change(int num)
{
  Value += num;
  EnableArrow(AddButton, Value < MaxValue);
  EnableArrow(SubButton, MinValue < Value);
  // The lower limit is applied last and wins if the limits cross: 1 and 0 give 1.
  Value = std::max(std::min(Value, MaxValue), MinValue);
  const auto label = Num ? Num->Get<Label>() : Ref<Label>();
  if (label) label->SetText("X" + std::to_string(Value));
  changeNotify(Value);
}

void CustomNumEditor::OnAddPress(Object*, bool isPressed)
{
  Hold(1, isPressed);
}

void CustomNumEditor::OnSubPress(Object*, bool isPressed)
{
  Hold(-1, isPressed);
}

void CustomNumEditor::Hold(int unit, bool isPressed)
{
  ChangeUnit = unit;
  bPressed = isPressed;
  StopRoutine(repeating_);
  if (!isPressed) return;
  // Don't wait for the click, as the button is disabled when the last number is reached.
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  StartRoutine(repeating_ = Repeat());
}

Routine CustomNumEditor::Repeat()
{
  Change(ChangeUnit);
  co_await Seconds(0.2f);
  // The speed is read once per press. At 10, steps come at 0 s, 0.2 s, 0.3 s and so on. At 0 or
  // less, one more step follows the first and the loop ends before the division.
  const int speed = Speed;
  while (bPressed) {
    Change(ChangeUnit);
    if (speed <= 0) break;
    co_await Seconds(1.0f / static_cast<float>(speed));
  }
}
