/*
 * Keeps the notes on the town's order board in step with the depots and the orders, and asks for
 * the order window on a tap. Changes of goods, changes of orders and the unlocking all lead to
 * UpdateBoard, which hands the orders to the list and reports whether there is something to do.
 * The entries of the list then set their own marks.
 */
#include "orders/letters/OrderCtrller.h"

#include "core/basics/ObjectUtility.h"
#include "core/news/Messenger.h"
#include "items/goods/DepotEvent.h"
#include "map/ground/Focus.h"
#include "map/things/ThingKinds.h"
#include "orders/letters/OrderEvent.h"
#include "orders/letters/OrderProxy.h"
#include "platform/base/Reflection.h"
#include "ui/lists/GridList.h"

REFLECT(OrderCtrller, ConstructionCtrller2)
REFLECT(OrderStateDataWrap, DataWrapContentItem)

namespace {

constexpr int orderBoards = 2810;
REGISTER ThingKinds::Kind(orderBoards, {.controller = ThingKinds::Add<OrderCtrller>});

}  // namespace

void OrderCtrller::Start()
{
  for (const std::string& event : {DepotEvent::AddItem, DepotEvent::DelItem, OrderEvent::FlushOrder})
    On(event, &OrderCtrller::UpdateBoard, Hears::Always);
  UpdateBoard();
}

void OrderCtrller::UpdateBoard()
{
  OrderProxy* const proxy = OrderProxy::Automatic();
  // Without an item the id is 0, which counts as no board, so a call that comes too early changes
  // nothing.
  const int id = Item() ? proxy->BuildingDefId2BoardId(Item()->itemDefId()) : 0;
  const auto board = id < 1 ? nullptr : proxy->GetBoardById(id, true);
  if (!board) return;
  const auto list = ObjectUtility::FindComponent<GridList>(object(), "OrderList");
  // While the board is locked the list stays as it is, but the hint below is still sent.
  if (list && board->bUnlock && !LooksLocked())
    list->SetDatas(Args(board->orders.begin(), board->orders.end()));
  Messenger::Broadcast(OrderEvent::ButtonRedHint, {proxy->HasSomethingToDo(*board)});
}

void OrderCtrller::_OnUnlock()
{
  ConstructionCtrller2::_OnUnlock();
  // Earlier calls may have skipped the list because the building still looked locked, so fill it
  // now.
  UpdateBoard();
}

// When it is open, its window has a sound.
bool OrderCtrller::_PlayDefaultClickSound() const
{
  return m_CurrStateCache != static_cast<int>(ConstructionState::Finish);
}

void OrderCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  if (state != static_cast<int>(ConstructionState::Finish) || !Item()) return;
  if (Focus::I)
    Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                          static_cast<float>(m_NormalSourceSize));
  Messenger::Broadcast(OrderEvent::sOpenOrderPanel, {Item()->buidlingInfo});
}

void OrderStateDataWrap::InitItem()
{
  OK = ObjectUtility::FindGameObject(object(), "OK");
}

void OrderStateDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto order = data.As<NormalOrderInfoPtr>();
  // The mark is set only here, so it needs a new SetDatas to change. That is why depot events lead
  // to UpdateBoard.
  if (OK && order) OK->SetActive(order->isMaterialFull());
}
