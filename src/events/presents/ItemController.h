#pragma once

#include "events/store/EventGifts.h"
#include "net/records/Vo.h"
#include "platform/base/Enum.h"
#include "platform/base/Value.h"

// The present of a day can't be taken yet, can be taken, or was taken.
ENUM(ItemState, BKL = 1, KYL, YLG)

// One day of the first week: its present, and the button to take it. It controls one row of the window.
class ItemController : public Tracked, public std::enable_shared_from_this<ItemController> {
 public:
  ItemController(const Ref<Object>& view, int day, Vo::IntMap bonus);
  void SetState(ItemState state);

 private:
  void getBonus(Object* button);
  void GetBonusSucceed();

  const int _day;
  const Vo::IntMap _bonus;
  std::vector<Ref<Object>> _stateGOs;
  EventGifts::Cells icons;
};
