/*
 * Puts the fair's building on the map and keeps its look in step with the fair's proxy. A session
 * step loads the prefab and clones it; the clone enters itself in `PartyCtrllerManager` on waking,
 * so that there is one building to find, reuse or destroy. Level changes, a renewed town look and
 * the proxy's map callback then lead to `RefreshMap`, directly or through the proxy, and it works
 * out bubble, level sign and picture afresh. A tap asks the proxy for the state before it opens
 * the window.
 */
#include "events/party/PartyCtrller.h"

#include "config/AppConst.h"
#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/news/SessionParts.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/party/PartyCtrllerManager.h"
#include "items/town/StatisticsSaveLogReq.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"
#include "platform/assets/Template.h"
#include "platform/base/Reflection.h"
#include "render/MapLayersProxy.h"
#include "render/ThingDepthManager.h"
#include "session/DataManager.h"
#include "ui/parts/Utility.h"

REFLECT(PartyCtrller, ThingCtrller, qipao, m_SRParty, m_Level)

namespace {

using KelEngine::UI::UIModule;

REGISTER SessionParts::Step(SessionStep::MakeParty,
                            [](const GameInitAck*) { PartyCtrller::GeneratePartyCtrller(); });
REGISTER SessionParts::Step(SessionStep::ClearParty, [](const GameInitAck*) { PartyCtrller::Clear(); });

}  // namespace

void PartyCtrller::GeneratePartyCtrller(const Delegate<void(const Ref<PartyCtrller>&)>& callback)
{
  // Comes before the early return, so that listening is also started when the building already
  // exists.
  PartyProxy::Automatic()->PartyListeningStart();
  if (PartyCtrllerManager::partyCtrller) return callback(PartyCtrllerManager::partyCtrller);
  const auto loader = Utility::KStaticAssetLoaderWrapper(
      std::string("Thing/") + ResName + ".prefab" + Kel::AppConst::ExtName, {}, KelEngine::LoaderMode::Sync);
  const auto pattern = loader ? std::dynamic_pointer_cast<Template>(loader->TheAsset()) : nullptr;
  // The callback gets an empty reference if the asset didn't load or isn't a `Template`.
  callback(pattern ? Make(pattern->root) : Ref<PartyCtrller>());
}

Ref<PartyCtrller> PartyCtrller::Make(const Ref<Object>& pattern)
{
  // The old building must go first: `Awake` enters the new one in the manager, and a later `Clear`
  // would destroy that one instead.
  Clear();
  const auto made = pattern->Clone(MapLayersProxy::Instance()->GetLayerRoot(PartyLayer))->Get<PartyCtrller>();
  if (made) made->Place();
  return made;
}

void PartyCtrller::Place()
{
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  if (row && row->partyPositions.size() > 1 && row->partySizes.size() > 1) {
    m_StartGrid = Grid(row->partyPositions[0], row->partyPositions[1]);
    // The end cell is inclusive: a start of 10 and a size of 4 give 13. If either list has fewer
    // than two numbers, both corners keep their defaults.
    m_EndGrid = m_StartGrid + Grid(row->partySizes[0] - 1, row->partySizes[1] - 1);
  }
  object()->localPosition = Vec3(m_StartGrid.Position());
  ThingDepthManager::Instance()->AddStaticThing(this, true);
}

void PartyCtrller::Clear()
{
  // The exchange empties the manager before the object is destroyed, so nothing can fetch the
  // dying building from there.
  if (const auto old = std::exchange(PartyCtrllerManager::partyCtrller, {})) old->object()->Destroy();
}

void PartyCtrller::Awake()
{
  ThingCtrller::Awake();
  PartyCtrllerManager::partyCtrller = this;
  if (uiTweener) uiTweener->UpdateOrient();
  if (Session::Mode() == GameMode::Self)
    UserDataManager::Instance()->OnUserLevelChangedCallback.AddOnce({this, &PartyCtrller::UserLevelUp});
  TownLook::OnRenewed += {this, [this](int) { RefreshMap(); }};
  // A plain assignment, so the newest building replaces the handler of an earlier one.
  PartyProxy::Automatic()->OnRefreshCallMap = {this, &PartyCtrller::RefreshMap};
  RefreshMap();
}

void PartyCtrller::OnDestroy()
{
  ThingDepthManager::Instance()->DelThing(this);
  ThingCtrller::OnDestroy();
}

void PartyCtrller::UserLevelUp(const UserLevelChangedData& data)
{
  PartyProxy* const own = PartyProxy::Instance();
  // Once the player has a fair, further level-ups don't start the listening again.
  if (data.newLevel >= unlockLevel() && !own->curActivityParty) own->PartyListeningStart();
}

int PartyCtrller::unlockLevel() const
{
  return PartyProxy::Automatic()->getUnlockLv();
}

bool PartyCtrller::IsAsleep() const
{
  return TownLook::Level() < unlockLevel();
}

bool PartyCtrller::WillWake()
{
  // True in the gap where the town's look still has the old level but the proxy already counts the
  // fair as unlocked.
  return IsAsleep() && PartyProxy::Automatic()->IsUnlocked();
}

void PartyCtrller::RefreshMap()
{
  const PartyProxy* const fair = PartyProxy::Automatic();
  const bool hasSeat = !fair->IsInFriends() && fair->joinPeople() < fair->joinPeopleMax();
  // The bubble needs all of this at once: another player's town, an open fair, a free seat, and a
  // player who hasn't taken one yet.
  qipao->SetActive(Session::Mode() == GameMode::Other && hasSeat && fair->IsOpen && fair->isReceiveReward() &&
                   fair->curActivityParty);
  m_Level->text = std::to_string(unlockLevel());
  m_Level->object()->SetActive(IsAsleep());
  ChangeState(fair->getResources());
}

void PartyCtrller::ChangeState(const std::string& stateRes)
{
  if (!m_SRParty) return;
  const PartyProxy* const fair = PartyProxy::Automatic();
  const bool isShown = !IsAsleep() && fair->IsOpen && !stateRes.empty();
  // A sleeping or closed fair, or one without a picture for its stage, falls back to the unopened
  // picture.
  curPartyRes = isShown ? stateRes : ResNotOpenName;
  m_SRParty->SetSprite(curPartyRes);
}

void PartyCtrller::OnClicked()
{
  PartyProxy* const fair = PartyProxy::Automatic();
  if (!fair->IsUnlocked()) return Tell::Message("extensions_unlockLevel", {unlockLevel()});
  fair->PartyListeningStart();
  const PartyState state = fair->curPartyState();
  const bool isGuest = Session::Mode() == GameMode::Other;
  // Guests get no further unless they could join or the data is still on its way; the other views
  // are for the player's own fair.
  if (isGuest && state != PartyState::InviteFriends && state != PartyState::SyncingData) return;
  if (!isGuest) fair->GetMissionVo();
  if (DataManager::Instance()->Available())
    std::make_shared<StatisticsSaveLogReq>("userorbit", "Module:Party|action:click_icon|", "", "")->Do();
  UIModule::Instance()->GetWindow(WindowName::PartyPanel)->Open();
}
