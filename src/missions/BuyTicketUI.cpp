/*
 * Lets the player choose a number of tickets, shows what they cost and sends the purchase to the
 * server. Opening ties the number editor to the price texts, and `UpdateRoom` keeps the number
 * within the room left under the ticket limit. `Buy` is static and gets its button and a callback,
 * so it also works without this window. Gems and tickets change in the game only after the server
 * has answered.
 */
#include "missions/BuyTicketUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "items/goods/EntityManager.h"
#include "items/town/DataUtility.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "missions/StoryProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/BtnRequest.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(BuyTicketUI, Component, titleTxt, priceTxt, countTxt, buyBtn, (OnClose, &BuyTicketUI::OnClose),
        OnBuyBtnClick)

void BuyTicketUI::OnOpen()
{
  object()->SetActive(true);
  Ui::ShowsNew(*buyBtn);
  // Set before the value, so that the change to 1 can already fill in the price texts.
  countTxt->changeNotify = {this, &BuyTicketUI::ShowPrice};
  countTxt->Value = 1;
  UpdateRoom();
}

void BuyTicketUI::UpdateRoom()
{
  if (!object()->activeSelf()) return;
  constexpr int steps = 10;  // how fast the number changes while a button is held, in steps a second
  // With a limit of 10 and 7 tickets owned the room is 3, so a chosen 5 drops to 3. At the limit
  // the room is 0 and the window closes.
  const int room = StoryProxy::ticketLimit() - StoryProxy::Instance()->AirTicketCount();
  if (room < 1) return OnClose();
  countTxt->UpdateValue(std::min(countTxt->Value, room), 1, room, steps);
}

int BuyTicketUI::Price(int count)
{
  const auto* ticket = StoryProxy::AirTicketConfig();
  return ticket ? static_cast<int>(ticket->quickBuyCost) * count : 0;
}

void BuyTicketUI::ShowPrice(int count)
{
  titleTxt->SetText(TextOf("travel_buyTicket", {Price(count)}));
  priceTxt->SetText(std::to_string(Price(count)));
}

void BuyTicketUI::OnBuyBtnClick()
{
  Buy(buyBtn, countTxt->Value, {this, &BuyTicketUI::OnClose});
}

void BuyTicketUI::Buy(const Ref<Object>& button, int count, const Delegate<void()>& onBought)
{
  // Worked out once and copied into the callback, so the gems taken later are the same amount that
  // was compared with the balance.
  const int price = Price(count);
  if (UserDataManager::Instance()->GetCurrency(CommonItemID::Gem) < price)
    return FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
  const Args parameters{AppData::USER_ID, StoryProxy::AirTicketID, count, ServerTime::Now()};
  const auto purchase =
      GameObjectExtends::SendBtnReqeust(button, APINameConst::StoryBuyPlaneTicket, parameters);
  purchase->SetImmediate(true);
  purchase->Do(
      [=](const std::shared_ptr<Vo::IntMap>& counts) {
        EntityManager::Instance()->ChangeDiamond(-price);
        // The entry "0" is the new total, not the number bought. Without it the total is added up
        // here: 2 owned and 3 bought make 5.
        const int* owned = counts ? counts->Get("0") : nullptr;
        StoryProxy::Instance()->SetAirTicketCount(owned ? *owned
                                                        : StoryProxy::Instance()->AirTicketCount() + count);
        onBought();
      },
      ServiceFail([](int, const std::string& message) { Tell::Message(message); }));
}
