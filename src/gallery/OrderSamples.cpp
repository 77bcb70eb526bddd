#include "core/Messenger.h"
#include "engine/WindowName.h"
#include "gallery/Samples.h"
#include "orders/OrderEvent.h"
#include "orders/OrderProxy.h"

namespace {

OrderBoardInfoPtr Letters()
{
  return OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, true);
}

// The first one was torn a moment ago.
Args AfterTearing()
{
  const auto board = Letters();
  Messenger::Broadcast(OrderEvent::sTearOrder, {board->orders.at(0)});
  board->orders.at(0)->isInSendingMsg = false;
  return {board};
}

const Samples orders{
    {WindowName::OrderPanel, [] { return Args{Letters()}; }},
    {WindowName::OrderPanel, AfterTearing, "torn"},
};

}  // namespace
