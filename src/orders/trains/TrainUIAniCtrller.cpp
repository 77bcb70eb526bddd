/*
 * Moves its object along with the train of one board. Once `Follow` has subscribed it, the
 * messages about arriving and leaving trains reach it, and both end in `Slide`, which drops those
 * for other boards. The position of the object is the result that others can read.
 */
#include "orders/trains/TrainUIAniCtrller.h"

#include "core/news/Messenger.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderInfo.h"
#include "platform/base/Reflection.h"
#include "platform/tween/ValueTween.h"

REFLECT(TrainUIAniCtrller, Component, isNormal, orderBoardId)

void TrainUIAniCtrller::Follow(int boardId)
{
  isNormal = boardId == OrderBoardType::normal_train_board_id;
  orderBoardId = boardId;
  On(TrainOrderEvent::TrainArrivingAnimationUI, &TrainUIAniCtrller::Arriving);
  On(TrainOrderEvent::TrainLeavingAnimationUI, &TrainUIAniCtrller::Leaving);
}

void TrainUIAniCtrller::Arriving(const std::string&, const Args& param)
{
  Slide(param, isNormal ? normal_backStart : luxury_backStart, {}, 2);
}

void TrainUIAniCtrller::Leaving(const std::string&, const Args& param)
{
  Slide(param, {}, isNormal ? normal_go : luxury_go, 11);
}

// Also closes the window that buys missing goods: they aren't needed any more.
void TrainUIAniCtrller::Slide(const Args& param, Vec3 from, Vec3 to, float seconds)
{
  using KelEngine::UI::UIModule;
  if (param.empty() || Arg<int>(param, 0) != orderBoardId) return;
  // The tween is given only the target, so the object must stand at the start first. Arriving goes
  // from x 1072 to 0 in 2 seconds, leaving from 0 to -1300 in 11.
  object()->localPosition = from;
  ValueTween::Begin(*object(), ValueTween::Kind::Position, seconds, {to.x, to.y, to.z, 0});
  if (UIModule::Instance()->IsOpen(WindowName::BuyMaterialPanel))
    UIModule::Instance()->CloseWindow(WindowName::BuyMaterialPanel);
}
