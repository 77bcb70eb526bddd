#pragma once

#include "events/EventGifts.h"
#include "platform/base/Enum.h"
#include "platform/base/Value.h"

// Whether the present of a day is still to come, ready or taken.
ENUM(ItemState, BKL = 1, KYL, YLG)

// A day of the first week: what it brings, and the button that takes it. It drives one row of the window.
class ItemController : public Tracked {
 public:
  ItemController(const Ref<Object>& view, int day, EntityList bonus);
  void SetState(ItemState state);

 private:
  void getBonus(Object* button);
  void GetBonusSucceed(const Value& reply);

  const int _day;
  const EntityList _bonus;
  std::vector<Ref<Object>> _stateGOs;
  EventGifts::Cells icons;
};
