/*
 * Sells a guest for a free seat. A tap checks the price, locks the button and sends the request.
 * On success the gems are taken and the new list of guests goes to PartyProxy, while a failure
 * makes the proxy ask for the current state.
 */
#include "events/party/partyGemSkip.h"

#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "events/party/PartyConfigManage.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/PayTap.h"
#include "items/town/DataUtility.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Reflection.h"

REFLECT(partyGemSkip, Component, gemnum, gembtn, gembtnevent)

namespace {

EntityData Price()
{
  // Without a party row the price is 0.
  const auto* row = PartyConfigManage::GetPartyConfig();
  return EntityBehaviourUtil::GenerateDiamondEntity(row ? row->npcCostPerJoin : 0,
                                                    EntityBehaviourType::Consume);
}

}  // namespace

void partyGemSkip::Awake()
{
  gembtnevent->onClick += {this, &partyGemSkip::BtnGemSkipAddFriend};
}

// The seats stay for the next fair, which may have another price.
void partyGemSkip::OnEnable()
{
  gemnum->SetText(std::to_string(Price().count));
}

void partyGemSkip::BtnGemSkipAddFriend(Object*)
{
  const auto* event = PartyConfigManage::GetEventConfig();
  if (!event) return;
  if (!PayTap::CanPay(gembtn->object(), Price())) return;
  // Locked only after the checks, because their early returns would never unlock it. This stops a
  // second tap from buying twice while the request is under way.
  gembtn->SetBtnEnable(false);
  const Args parameters{AppData::USER_ID, event->indexId, ServerTime::Now()};
  std::make_shared<Request>(APINameConst::ActivitySkipPartyFriend, parameters)
      ->Finally({this, [this] { gembtn->SetBtnEnable(true); }})
      .Do({TownStay::Now(), this, &partyGemSkip::skipPartyFriendCallback},
          {TownStay::Now(), &partyGemSkip::skipPartyFriendFail});
}

void partyGemSkip::skipPartyFriendCallback(const std::shared_ptr<PartyProxy::Parties>& parties)
{
  // Gems are taken here and not at the tap, so a failed request or an empty answer costs nothing
  // on this side.
  if (!parties) return;
  EntityManager::Instance()->Do(Price());
  // The proxy needs the new guests before the list is redrawn from it.
  PartyProxy::TakeParties(*parties);
  PartyProxy::Instance()->onRefreshScrollViewCall();
}

// Another guest may have taken the seat. So ask who is there.
void partyGemSkip::skipPartyFriendFail(int, const std::string&)
{
  PartyProxy::Instance()->RequestInfo();
}
