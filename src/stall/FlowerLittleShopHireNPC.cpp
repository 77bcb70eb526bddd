/*
 * Brings the partner into the town, keeps his figure in step with his data and lets him talk.
 * CheckStartNPC makes him, StartNPC places him and asks the server, and the answer travels as a
 * RefreshPartnerData event to TakePartner. From then on Update derives his state from
 * m_PartnerData, and a change of state starts the walk, bubble and animation that belong to it. A
 * trip is driven by two flags in that data: isExiting leads to RunOut, whose end sets isEntering,
 * which leads to RunIn.
 */
#include "stall/FlowerLittleShopHireNPC.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "customers/NPCManager2.h"
#include "engine/messages/Tell.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/FeatureProxy.h"
#include "net/AppData.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Preferences.h"
#include "render/ThingDepthManager.h"
#include "stall/FlowerLittleShopEvent.h"
#include "stall/FlowerLittleShopNetManager.h"
#include "stall/FlowerLittleShopUI.h"
#include "ui/drag/tk2dUIItemWrapper.h"

REFLECT_RECORD(FlowerLittleShopHireNPC::AnimPlayCount, animName, totalCount)
REFLECT_RECORD(FlowerLittleShopHireNPC::StateData, state, listPlayCount)
REFLECT(FlowerLittleShopHireNPC, NPCBase, m_ListState, m_AnimPlayer, m_BackAnimPlayer, m_WalkSpeed, m_TipPos,
        m_PrefabTipUI)

namespace {

REGISTER FeatureAnswers::Answer(FeatureAnswers::CheckStartPartner, &FlowerLittleShopHireNPC::CheckStartNPC);
REGISTER FeatureAnswers::Answer(FeatureAnswers::ClearPartner, &FlowerLittleShopHireNPC::ClearNPC);

constexpr float strideSpeed = 1.7f;  // the speed that fits the walking animation

using PartnerState = FlowerLittleShopPartnerData::PartnerState;

}  // namespace

// Coming into the town and leaving it

void FlowerLittleShopHireNPC::CheckStartNPC()
{
  if (ms_IsNPCStarted || !Session::Available()) return;
  if (!FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000042)) return;
  // Set before he is made, so that a missing prefab isn't looked up again on each call. ClearNPC
  // resets it.
  ms_IsNPCStarted = true;
  ms_NPC = __GenerateNPC();
  if (ms_NPC) ms_NPC->StartNPC();
}

void FlowerLittleShopHireNPC::ClearNPC()
{
  if (ms_NPC) ms_NPC->object()->DestroyNow();
  ms_NPC = {};
  ms_IsNPCStarted = false;
}

Ref<FlowerLittleShopHireNPC> FlowerLittleShopHireNPC::__GenerateNPC()
{
  NPCManager2* const people = NPCManager2::Instance();
  const Ref<Object> pattern = people->GetNPCPrefab(NPCID);
  if (!pattern) return {};
  const auto npc = pattern->Clone(people->object())->Get<FlowerLittleShopHireNPC>();
  // Must be filled in before StartNPC, because __InitPathCtrller takes his work place from it.
  if (npc)
    npc->m_ConfigData = people->GetNPCConfigData(NPCID, false, static_cast<int>(NPCConfigType::HireNPC));
  return npc;
}

void FlowerLittleShopHireNPC::Awake()
{
  On(FlowerLittleShopEvent::RefreshPartnerData, &FlowerLittleShopHireNPC::TakePartner, Hears::Always);
  On(FlowerLittleShopEvent::RefreshPartnerState, &FlowerLittleShopHireNPC::__CheckState);
  On(EntityBehaviourEvent::ConsumeLastFlower, &FlowerLittleShopHireNPC::OnConsumeLastFlower);
  m_TipUI =
      FlowerLittleShopTipUI::Make(m_PrefabTipUI, m_TipPos, {this, &FlowerLittleShopHireNPC::_OnClicked});
  for (const StateData& data : m_ListState) __RegisterState(data);
  if (m_Btn) tk2dUIItemWrapper::AddClick(m_Btn, {this, &FlowerLittleShopHireNPC::_OnClicked});
}

// Removes animations that his skeleton doesn't have.
void FlowerLittleShopHireNPC::__RegisterState(const StateData& data)
{
  // Works on the copy in m_DicState, so m_ListState keeps its full lists. If two entries name the
  // same state, the later one wins. A list that ends up empty is allowed: __UpdateAnimation then
  // leaves the figure as it is.
  StateData& known = m_DicState[data.state] = data;
  std::erase_if(known.listPlayCount, [this](const AnimPlayCount& item) {
    return !m_AnimPlayer || !m_AnimPlayer->hasAnimation(item.animName);
  });
}

void FlowerLittleShopHireNPC::OnEnable()
{
  // An unanswered request from before he was disabled must not block the next one.
  m_IsUpdatingShopInfo = false;
}

void FlowerLittleShopHireNPC::OnDisable()
{
  NPCBase::OnDisable();
  HideTip();
}

void FlowerLittleShopHireNPC::OnDestroy()
{
  // The depth manager was given this object, so it has to let go of it before he is gone.
  ThingDepthManager::Instance()->DelThing(this);
  if (m_TipUI) m_TipUI->object()->DestroyNow();
}

void FlowerLittleShopHireNPC::StartNPC()
{
  m_IsRunning = true;
  m_StartGrid = {};
  __InitPathCtrller();
  // Without a path controller he is neither placed nor asked about, and since m_PartnerData stays
  // empty unless an event brings it, Update has no state to show.
  if (!m_PathCtrller) return;
  m_PathCtrller->SetToWorkPosition();
  ThingDepthManager::Instance()->AddStaticThing(this, true);
  // Hides him until there is data. TakePartner shows the root again, and the front figure returns
  // with the first animation that __UpdateAnimation plays.
  if (m_GOPosRoot) m_GOPosRoot->SetActive(false);
  ShowPlayers(false, false);
  __UpdateShopInfo(true);
}

void FlowerLittleShopHireNPC::StopNPC()
{
  m_IsRunning = false;
  ThingDepthManager::Instance()->DelThing(this);
}

void FlowerLittleShopHireNPC::__InitPathCtrller()
{
  if (m_PathCtrller) return;
  m_PathCtrller = object()->Get<FlowerLittleShopHireNPCPathCtrller>();
  if (!m_PathCtrller) return;
  // The work place is the end of the way in and the start of the way out, so both fit together
  // whichever point is used. Without a crossing point in the config it is (58, 63).
  const Grid work = m_ConfigData && m_ConfigData->crossingPoint ? *m_ConfigData->crossingPoint : NPCStartPos;
  m_PathCtrller->SetNPC(this);
  m_PathCtrller->SetPath({{{86, 77}, {56, 77}, {56, 65}, work}}, {{work, {59, 65}, {59, 74}, {86, 74}}});
}

// Asks the server about the partner. He is hidden until the answer comes.
void FlowerLittleShopHireNPC::__UpdateShopInfo(bool resetPartnerData)
{
  if (m_IsUpdatingShopInfo) {
    Tell::Message("common_hint_serverLoading");
    return;
  }
  m_IsUpdatingShopInfo = true;
  if (resetPartnerData) m_PartnerData = nullptr;
  // Doesn't store the partner itself. TakePartner does that for the event, so an answer is handled
  // alike whoever asked for it.
  const auto take = [this](const FlowerLittleShopPartnerDataPtr& partner) {
    m_IsUpdatingShopInfo = false;
    Messenger::Broadcast(FlowerLittleShopEvent::RefreshPartnerData, {partner});
  };
  FlowerLittleShopNetManager::Instance()->SendGetPartnerInfo(
      {this, take}, {this, [this](FailResponse&) { m_IsUpdatingShopInfo = false; }});
}

// His page also asks the server about him, if this request failed.
void FlowerLittleShopHireNPC::TakePartner(const FlowerLittleShopPartnerDataPtr& partner)
{
  m_PartnerData = partner;
  partner->npcConfigData = m_ConfigData;
  if (m_GOPosRoot) m_GOPosRoot->SetActive(true);
  __CheckState();
}

// His state

void FlowerLittleShopHireNPC::Update()
{
  if (!m_IsRunning) return;
  // Checked on each frame because the state is derived from the data, which can change without an
  // event, as when a walk ends.
  __CheckState();
  _CheckTalking();
}

FlowerLittleShopHireNPC::State FlowerLittleShopHireNPC::currentState() const
{
  if (!m_PartnerData) return State::None;
  // The order matters. Walking comes before the rest, so he doesn't turn Ready on the road, and
  // canAccept() comes before the server's state, so goods to hand over show even while that state
  // is CD.
  if (m_PartnerData->isEntering) return State::RunIn;
  if (m_PartnerData->isExiting) return State::RunOut;
  if (m_PartnerData->canAccept()) return State::Ready;
  switch (m_PartnerData->currentState()) {
    case PartnerState::Trial:
    case PartnerState::Active:
      return State::Hello;
    case PartnerState::CD:
      return State::Rest;
    case PartnerState::Inactive:
      return State::HireMe;
    default:
      return State::Idle;
  }
}

void FlowerLittleShopHireNPC::__CheckState()
{
  if (m_PartnerData) __ChangeToState(currentState());
}

void FlowerLittleShopHireNPC::__ChangeToState(State state)
{
  // The new state is stored first because EnterState and __UpdateAnimation read it from
  // m_CurrStateCache. Leaving on an equal state keeps the calls from Update from restarting a walk
  // or an animation.
  const State old = std::exchange(m_CurrStateCache, state);
  if (old == state) return;
  if (old == State::Ready) HideTip();
  EnterState(state);
  __UpdateAnimation();
}

void FlowerLittleShopHireNPC::EnterState(State state)
{
  if (!CanLook()) m_ListNPCDelayTalk.clear();  // he can't offer to look for flowers now
  if (state == State::Ready) __ShowTipUIForReadyState();
  if (!m_PathCtrller) return;
  if (state == State::RunOut) {
    // He was sorted as a standing thing and must be entered anew as a moving one. He stays so
    // through the way back, until OnWalkedIn makes him a standing thing again.
    ThingDepthManager::Instance()->DelThing(this);
    ThingDepthManager::Instance()->AddMovingThing(this);
    m_PathCtrller->Exit({this, &FlowerLittleShopHireNPC::OnWalkedOut}, m_WalkSpeed);
  } else if (state == State::RunIn) {
    m_PathCtrller->Enter({this, &FlowerLittleShopHireNPC::OnWalkedIn}, m_WalkSpeed);
  }
}

void FlowerLittleShopHireNPC::OnWalkedOut(const std::optional<Grid>&)
{
  ShowPlayers(false, false);
  // Nothing is started here: the next __CheckState sees isEntering, changes to RunIn and sends him
  // back in.
  m_PartnerData->isEntering = true;
  m_PartnerData->isExiting = false;
}

void FlowerLittleShopHireNPC::OnWalkedIn(const std::optional<Grid>&)
{
  ThingDepthManager::Instance()->DelThing(this);
  ThingDepthManager::Instance()->AddStaticThing(this, true);
  // With both flags down, currentState() falls through to canAccept() and the server's state, so
  // he can now show what he has brought.
  m_PartnerData->isEntering = false;
}

void FlowerLittleShopHireNPC::_OnClicked()
{
  const State state = m_CurrStateCache;
  // Taps are ignored while he walks, is idle or has no state yet.
  if (state == State::HireMe || state == State::Ready || state == State::Rest || state == State::Hello)
    FlowerLittleShopUI::Open(FlowerLittleShopUI::SubUIType::Partner);
}

// Shows a bubble with the thing that he has brought.
void FlowerLittleShopHireNPC::__ShowTipUIForReadyState()
{
  if (!m_TipUI) return;
  m_TipUI->Show();
  const bool hasGoods = m_PartnerData && !m_PartnerData->goodsList().empty();
  // With several goods the bubble shows the first. Without any, -1 stands for no item and the sale
  // text is used.
  const int item = hasGoods ? m_PartnerData->goodsList().front().itemDefId() : -1;
  m_TipUI->UpdateState(false, item == -1 ? "flowerlittleshop_sale" : "", item);
}

void FlowerLittleShopHireNPC::HideTip()
{
  if (m_TipUI) m_TipUI->Hide();
}

// His animations

void FlowerLittleShopHireNPC::ShowPlayers(bool isFront, bool isBack)
{
  m_AnimPlayer->object()->SetActive(isFront);
  m_BackAnimPlayer->object()->SetActive(isBack);
}

void FlowerLittleShopHireNPC::__UpdateAnimation()
{
  const AnimPlayCount next = __GetAnimationByState();
  if (!m_AnimPlayer || next.animName.empty()) return;
  m_AnimPlayer->object()->SetActive(true);
  // Calling back here at the end of a clip is what carries a state from one animation to the next.
  // A clip with totalCount below 1 runs without end, so it stays until something else is played.
  const auto ended = [this](const SkeletonAnimationPlayer::Request&) { __UpdateAnimation(); };
  m_AnimPlayer->Play(next.animName, next.totalCount, true, {this, ended}, "default", true);
}

FlowerLittleShopHireNPC::AnimPlayCount FlowerLittleShopHireNPC::__GetAnimationByState()
{
  const auto found = m_DicState.find(m_CurrStateCache);
  if (found == m_DicState.end() || found->second.listPlayCount.empty()) return {"", 1};
  StateData& data = found->second;
  const AnimPlayCount next = data.listPlayCount[static_cast<size_t>(data.currIdx++)];
  const bool isNew = std::exchange(m_LastPartnerAnimState, m_CurrStateCache) != m_CurrStateCache;
  if (isNew || data.currIdx >= static_cast<int>(data.listPlayCount.size())) data.currIdx = 0;
  return next;
}

void FlowerLittleShopHireNPC::StartWalk(float speed, bool)
{
  for (const auto& player : {m_AnimPlayer, m_BackAnimPlayer}) {
    // Matches the steps to the ground covered: at the default speed of 2 the animation runs at 2 /
    // 1.7, about 1.18 times its normal rate.
    if (player) player->skeletonAnimation->timeScale = speed / strideSpeed;
  }
}

void FlowerLittleShopHireNPC::StopWalk()
{
  // Undoes what walking changed: the back figure, the time scale and the mirroring. Otherwise his
  // standing animations would run at walking rate or mirrored.
  ShowPlayers(true, false);
  for (const auto& player : {m_AnimPlayer, m_BackAnimPlayer}) {
    if (player) player->skeletonAnimation->timeScale = 1;
  }
  m_AnimPlayer->skeletonAnimation->flipX = false;
}

// He comes in towards the lower left and lower right, and leaves towards the upper left and upper right.
void FlowerLittleShopHireNPC::OnChangeCrosspoint(const Grid& oldPoint, const std::optional<Grid>& newPoint)
{
  // He is seen from the front only while he comes in and has a next point. On the way out, or
  // without a next point, the back figure is used.
  const bool isEntering = m_PartnerData && m_PartnerData->isEntering, isFront = isEntering && newPoint;
  ShowPlayers(isFront, !isFront);
  const auto& player = isFront ? m_AnimPlayer : m_BackAnimPlayer;
  if (!player) return;
  const int way = newPoint ? newPoint->X() - oldPoint.X() : 0;
  // The sign of the step in X chooses the mirroring, and the two figures need opposite rules.
  // Coming in from X 86 to 56 the step is -30, so the front isn't mirrored; the next stretch stays
  // at X 56, the step is 0 and it is. Leaving from X 59 to 86 the step is 27, so the back isn't
  // mirrored.
  player->skeletonAnimation->flipX = newPoint && (isFront ? way >= 0 : way <= 0);
  player->Play(isEntering ? "walk_box" : "walk", 0, true, {}, "default", true);
}

// What he says

void FlowerLittleShopHireNPC::_CheckTalking()
{
  const double now = Clock::realTime;
  if (!m_PartnerData || m_PartnerData->isWalking() || isTalking() || now < m_NextTalkingTime) return;
  // Queued lines about flowers go before his usual talk, which he has only in HireMe. The flag
  // remembers which kind had its turn last, and OnConsumeLastFlower uses it for timing.
  m_IsLastShowDelayTalk = !m_ListNPCDelayTalk.empty();
  if (m_IsLastShowDelayTalk) return SayQueuedLine();
  if (m_CurrStateCache == State::HireMe) NPCBase::_CheckTalking();
}

void FlowerLittleShopHireNPC::SayQueuedLine()
{
  // Counted from the start of the line: shown for 4 seconds with 10 between starts, it leaves
  // about 6 seconds of silence.
  m_NextTalkingTime = Clock::realTime + m_NPCDelayTalkDelta;
  // A copy is needed, as the erase below destroys the string in the list.
  const std::string line = m_ListNPCDelayTalk.front();
  m_ListNPCDelayTalk.erase(m_ListNPCDelayTalk.begin());
  _StartTalking(line, m_NPCDelayTalkDuration);
}

// When the last flower of a kind is used, he offers to look for more, unless he rests or has brought
// something. He does this only a few times.
void FlowerLittleShopHireNPC::OnConsumeLastFlower(const std::vector<int>& flowers)
{
  if (!CanLook()) return;
  const std::string key = DelayTalkLocalKey + std::to_string(AppData::USER_ID);
  // The count is kept in Preferences under the user's id, so it outlasts this object and differs
  // by player. Rounds 0, 1 and 2 pass, and at 3 he stays silent.
  const int rounds = Preferences::GetInt(key);
  if (rounds >= m_NPCDelayTalkMaxRoundCount) return;
  Preferences::SetInt(key, rounds + 1);
  std::string names;
  for (const int flower : flowers) names += (names.empty() ? "" : ",") + ID::ItemName(flower);
  if (!names.empty()) {
    const std::string line = TextOf("variety_npcLines2", {names});
    // Adds the same line three times behind those still waiting, so two events give A, A, A, B, B,
    // B. EnterState throws away what is left when he stops being in Hello or HireMe.
    m_ListNPCDelayTalk.insert(m_ListNPCDelayTalk.end(), m_NPCDelayTalkCountPerRound, line);
  }
  // If a queued line had the last turn, its waiting time goes on, so that more used-up flowers
  // don't keep pushing the next line back. Otherwise the wait starts now.
  if (!m_IsLastShowDelayTalk) m_NextTalkingTime = Clock::realTime + m_NPCDelayTalkDelta;
}
