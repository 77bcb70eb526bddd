/*
 * Runs one row of the week's presents: it fills the row, sends the request when the button is
 * pressed, and gives the present after the server's answer. The constructor doesn't choose a
 * state, so the owner must call SetState afterwards.
 */
#include "events/presents/ItemController.h"

#include "config/TextOf.h"
#include "core/time/TownStay.h"
#include "events/presents/ActivityManager.h"
#include "items/town/DataUtility.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/widgets/EventListener.h"
#include "ui/lists/CustomViewItemUI.h"
#include "ui/parts/CellUtility.h"
#include "ui/tips/BtnRequest.h"
#include "ui/tips/GameObjectExtends.h"

ItemController::ItemController(const Ref<Object>& view, int day, Vo::IntMap bonus)
    : _day(day), _bonus(std::move(bonus))
{
  CellUtility::SetText(view, "day", TextOf("activity_days", {day}));
  for (const char* number : {"1", "2", "3"}) {
    _stateGOs.push_back(view->Find(std::string("button/state") + number));
    icons.push_back(view->Find(std::string("icon") + number));
  }
  // The button lies in the second state object, the one that SetState picks for KYL, when the
  // present can be taken.
  const Ref<Object> claim = _stateGOs[1]->Find("Take");
  GameObjectExtends::GetUIEventListener(claim)->onClick = {this, &ItemController::getBonus};
  EventGifts::Show(icons, DataUtility::ConvertToEntityList(_bonus));
}

void ItemController::SetState(ItemState state)
{
  // States count from 1 and the list from 0: KYL is 2, so it picks index 1, which is
  // "button/state2".
  CustomViewItemUI::ShowOne(_stateGOs, static_cast<int>(state) - 1);
}

// If the window is opened again before the answer comes, it has new controllers for the same rows. So the
// request keeps this one.
void ItemController::getBonus(Object* button)
{
  constexpr int event = 1;
  GameObjectExtends::SendBtnReqeust(button, APINameConst::ActivityGetLoginRewards,
                                    {AppData::USER_ID, event, _day})
      ->SetImmediate(true)
      .Do({TownStay::Now(), [self = shared_from_this()] { self->GetBonusSucceed(); }});
}

void ItemController::GetBonusSucceed()
{
  ActivityManager::Instance()->FinishSignOneDay(_day);
  // This is the same bonus that the constructor showed, so the player gets what the row promised.
  EventGifts::Give(icons, DataUtility::ConvertToEntityList(_bonus));
  SetState(ItemState::YLG);
}
