// How a customer looks: the direction, the animations and the goods in the hands.

#include <algorithm>

#include "core/grid/MapMath.h"
#include "customers/NPCCtrller2.h"
#include "items/goods/ID.h"
#include "map/ground/MapStatus.h"
#include "map/things/ThingOnMap.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "platform/sprites/TouchItem.h"
#include "shop/FlowerStandController.h"
#include "ui/drag/tk2dUIItemWrapper.h"

namespace {

// `GetGoodsAnim` hands this skin to `ShowGoods` and, if that succeeds, plays it in place of the
// entry's own.
const std::string skinWithGoods = "new skin";

void Fill(SkeletonAnimSlotRegionChangerData& slot, const std::string& name, Vec2 offset, float rotation)
{
  if (slot.useInspectorValue) return;
  slot.slotName = slot.attachmentName = name;
  slot.offset = offset;
  slot.rotation = rotation;
}

}  // namespace

void NPCCtrller2::FillGoodsSlots()
{
  Fill(m_FlowerSlot, "change3/flower", {57.48f, 3.95f}, -86.67f);
  Fill(m_FrontPackageSlot, "change1/0001-1", {47.64f, 5.39f}, -82.91f);
  Fill(m_BackPackageSlot, "change2/0001-2", {48.11f, 6.38f}, -82.91f);
}

NPCCtrller2::Players NPCCtrller2::AllPlayers() const
{
  Players players{m_AnimPlayer, m_BackAnimPlayer};
  std::erase_if(players, [](const auto& player) { return !player; });
  return players;
}

const Ref<SkeletonAnimationPlayer>& NPCCtrller2::animPlayer() const
{
  // Without a back player the front one serves both views. It may still be null, so callers check
  // it.
  return m_IsTurnBack && m_BackAnimPlayer ? m_BackAnimPlayer : m_AnimPlayer;
}

Ref<SkeletonAnimSlotRegionChanger> NPCCtrller2::slotChanger() const
{
  return animPlayer() ? animPlayer()->object()->Get<SkeletonAnimSlotRegionChanger>()
                      : Ref<SkeletonAnimSlotRegionChanger>();
}

void NPCCtrller2::LoadAnimationData()
{
  // The flag is set only once both players exist, since `||` stops at the first true part. A call
  // that comes too early therefore doesn't use up the one chance to load.
  if (!m_AnimPlayer || !m_BackAnimPlayer || std::exchange(m_AnimationDataInited, true)) return;
  for (const NPCAnimDataInfo& info : m_ListAnimData) {
    if (info.skeletonDataAsset)
      (info.isTurnBack ? m_BackAnimPlayer : m_AnimPlayer)->SetData(info.skeletonDataAsset);
  }
}

// The skeletons have several skins, which are different clothes.
void NPCCtrller2::Dress(int clothes)
{
  for (const auto& player : AllPlayers()) {
    const SkeletonPtr& data = player->skeletonAnimation->data;
    if (!data || data->skins.empty()) continue;
    // The remainder keeps a growing count within the skins: with 3 skins, clothes 7 takes index 1
    // and so the second one.
    const int choice = clothes % static_cast<int>(data->skins.size());
    player->skeletonAnimation->SetSkin(std::next(data->skins.begin(), choice)->first);
  }
}

Routine NPCCtrller2::Fade(bool isComing)
{
  constexpr float seconds = 0.4f;
  for (float time = 0;; time += Clock::delta) {
    // The color is set before the check, so the last round reaches exactly 1 or 0. After 0.1
    // seconds the share is 0.25, which is the alpha when coming; when leaving it is 0.75.
    const float share = std::min(time / seconds, 1.0f);
    for (const auto& player : AllPlayers()) player->skeletonAnimation->color.a = isComing ? share : 1 - share;
    if (share >= 1) co_return;
    co_await Frame();
  }
}

// Direction

void NPCCtrller2::RotateByDirInfo(NPCDirectionInfo dirInfo)
{
  if (!m_AnimPlayer) return;
  // With an empty list the back player alone decides whether there is a back view. The fallback
  // turns the flip round to keep left and right: up to the right is {false, true} and becomes
  // {true, false}, the picture for down to the right.
  const auto has = [&](bool isTurnBack) {
    return std::any_of(m_ListAnimData.begin(), m_ListAnimData.end(),
                       [&](const auto& info) { return info.isTurnBack == isTurnBack; });
  };
  // A customer without a back view is always shown from the front.
  if (dirInfo.isTurnBack && (!m_BackAnimPlayer || (!m_ListAnimData.empty() && !has(true))))
    dirInfo = {!dirInfo.isFlipX, false};
  // The first call counts as new even for the front view, so that the walking animation starts.
  const bool isNew = !std::exchange(m_HasInitTurnBack, true) || dirInfo.isTurnBack != m_IsTurnBack;
  m_IsTurnBack = dirInfo.isTurnBack;
  m_AnimPlayer->object()->SetActive(!m_IsTurnBack);
  if (m_BackAnimPlayer) m_BackAnimPlayer->object()->SetActive(m_IsTurnBack);
  if (isNew) UpdateWalkState();
  animPlayer()->skeletonAnimation->flipX = dirInfo.isFlipX;
}

const NPCStateAnimMap* NPCCtrller2::GetAnimByStateType(NPCAnimStateType animStateType,
                                                       const std::string& animName) const
{
  const auto fits = [&](const NPCStateAnimMap& entry) {
    // An entry for one view fits if that view is shown: `NoTurn` makes the inner comparison false,
    // which matches the front view.
    const bool isSeen = entry.turnType == NPCStateAnimTurnType::All ||
                        (entry.turnType == NPCStateAnimTurnType::TurnBack) == m_IsTurnBack;
    return entry.stateType == animStateType && isSeen && (animName.empty() || entry.anim == animName);
  };
  // Counts what fits, then skips a random number of fits: if `before` is 1, the first is passed
  // over and the second returned. The pointer leads into `m_ListStateAnimMap` and holds only while
  // that list is unchanged.
  const auto count = static_cast<int>(std::ranges::count_if(m_ListStateAnimMap, fits));
  int before = count > 0 ? Random::Int(0, count) : 0;
  for (const NPCStateAnimMap& entry : m_ListStateAnimMap) {
    if (fits(entry) && before-- == 0) return &entry;
  }
  return nullptr;
}

// Walking

void NPCCtrller2::UpdateWalkState()
{
  if (!animPlayer()) return;
  std::string name, skin;
  const NPCStateAnimMap* anim = GetWalkStateAnim(name, skin);
  m_CurrAnimState = NPCAnimStateType::Walk;
  if (anim) animPlayer()->Play(name, 0, true, {}, skin, true);
}

const NPCStateAnimMap* NPCCtrller2::GetWalkStateAnim(std::string& animName, std::string& skinName)
{
  using enum NPCAnimStateType;
  const NPCStateAnimMap* anim =
      m_OwnGoods ? GetGoodsAnim(WalkWithFlower, WalkWithItem, skinName) : GetAnimByStateType(Walk);
  animName = anim ? anim->anim : "";
  // `GetGoodsAnim` has already chosen the skin for goods, and it must not be replaced here.
  if (!m_OwnGoods) skinName = anim ? anim->skin : "";
  return anim;
}

// Also puts the goods into the customer's hands.
const NPCStateAnimMap* NPCCtrller2::GetGoodsAnim(NPCAnimStateType withFlower, NPCAnimStateType withItem,
                                                 std::string& skinName)
{
  const bool isFlower = ID::ItemMainType(m_OwnGoods->flowerDefId) == static_cast<int>(ThingType::Flower);
  const NPCStateAnimMap* anim = GetAnimByStateType(isFlower ? withFlower : withItem);
  skinName = anim ? anim->skin : "";
  // Only flowers are put into the hands as pictures. Other goods, or a failed change, keep the
  // skin of the entry.
  if (isFlower && ShowGoods(skinWithGoods)) skinName = skinWithGoods;
  return anim;
}

bool NPCCtrller2::ShowGoods(const std::string& skinName)
{
  const auto changer = slotChanger();
  if (!changer) return false;
  // These pictures have half the size of those on flower stands. Larger ones would flicker when they are
  // drawn so small.
  const auto with = [](SkeletonAnimSlotRegionChangerData slot, const std::string& name) {
    // Works on a copy, so the settings in the members stay as they are. "default_wrappingf"
    // becomes the picture "default_wrappingf.png"; the scale of 2 makes up for the half size.
    slot.spriteName = name + ".png";
    slot.bundleName = "goodssprite_carried/" + slot.spriteName;
    slot.scaleX = slot.scaleY = 2;
    return slot;
  };
  const std::string wrapping =
      m_OwnGoods->packageDefId == -1 ? "default_wrapping" : ID::ResouceId(m_OwnGoods->packageDefId);
  const SkeletonAnimSlotRegionChanger::Changes changes{
      with(m_FrontPackageSlot, wrapping + "f"),
      with(m_FlowerSlot, ID::ResouceId(m_OwnGoods->flowerDefId) + "fs"),
      with(m_BackPackageSlot, wrapping + "b")};
  // Counts as done if `Change` returns fewer entries than the three it was given.
  return changer->Change(changes, skinName).size() < changes.size();
}

// Standing

void NPCCtrller2::Idle(bool isPauseWalking)
{
  m_CurrAnimState = NPCAnimStateType::Idle;
  if (!animPlayer()) return;
  std::string skin;
  const NPCStateAnimMap* anim = GetIdleAnim(isPauseWalking, skin);
  if (anim) animPlayer()->Play(anim->anim, 1, true, {}, skin, true);
}

const NPCStateAnimMap* NPCCtrller2::GetIdleAnim(bool isPauseWalking, std::string& skinName)
{
  using enum NPCAnimStateType;
  // Goods come first: a customer who carries them isn't turned to the front here.
  if (m_OwnGoods) return GetGoodsAnim(StandWithFlower, StandWithItem, skinName);
  // Turns before the choice, because the view decides which entries fit.
  if (isPauseWalking) FaceViewer();
  const NPCStateAnimMap* anim =
      GetAnimByStateType(NPCAnimStateType::Idle, _IdleAnimationName(isPauseWalking));
  skinName = anim ? anim->skin : "";
  return anim;
}

const NPCStateAnimMap* NPCCtrller2::GetTalkAnim()
{
  FaceViewer();
  const NPCStateAnimMap* talk = GetAnimByStateType(NPCAnimStateType::Talk);
  return talk ? talk : GetAnimByStateType(NPCAnimStateType::Idle);
}

// While a tap stops the customer, it looks to the front.
void NPCCtrller2::FaceViewer()
{
  if (m_IsTurnBack) RotateByDirInfo({!animPlayer()->skeletonAnimation->flipX, false});
  // Comes after the turn, because `RotateByDirInfo` calls `UpdateWalkState` for a new view, and
  // that sets the state to `Walk`.
  m_CurrAnimState = NPCAnimStateType::Idle;
}

std::string NPCCtrller2::_IdleAnimationName(bool isPauseWalking) const
{
  std::vector<std::string> names;
  for (const NPCStateAnimMap& entry : m_ListStateAnimMap) {
    if (isPauseWalking && entry.isPauseWalking && entry.stateType == NPCAnimStateType::Idle)
      names.push_back(entry.anim);
  }
  // An empty name means that a pause has no animation of its own, and `GetAnimByStateType` then
  // accepts each idle entry for the view.
  return names.empty() ? "" : names[static_cast<size_t>(Random::Int(0, static_cast<int>(names.size())))];
}

float NPCCtrller2::_GetIdleDuration() const
{
  return Random::Float(delayRange().x, delayRange().y);
}

Routine NPCCtrller2::IdleCoroutine(bool isPauseWalking)
{
  // The time is checked only between rounds, so the last animation may run past it.
  const double end = Clock::realTime + _GetIdleDuration();
  m_CurrAnimState = NPCAnimStateType::Idle;
  while (Clock::realTime < end) {
    std::string skin;
    const NPCStateAnimMap* anim = animPlayer() ? GetIdleAnim(isPauseWalking, skin) : nullptr;
    if (animPlayer() && !m_OwnGoods) _CheckTalking();
    // Asked after `_CheckTalking`, so a talk that has just begun shows in the same round.
    if (isTalking()) anim = GetTalkAnim();
    if (anim) {
      co_await animPlayer()->PlayCoroutine(anim->anim, 1, true, skin);
    } else if (!isPauseWalking) {
      // With nothing to play, sleeps for the rest instead of going round in each frame.
      co_await Seconds(static_cast<float>(end - Clock::realTime));
    }
    // A pause after a tap lasts one round at most, whatever time is left.
    if (isPauseWalking) co_return;
    co_await Frame();
  }
}

void NPCCtrller2::_CheckTalking()
{
  const NPCState* state = m_StateCtrller.currState();
  const bool isShopping = state && state->state() == NPCStateType::Shopping;
  if (isShopping && m_CurrAnimState == NPCAnimStateType::Idle && !m_OwnGoods) NPCBase::_CheckTalking();
}

// Stopping after a tap

// Not while the customer is buying: turning around would break off the animation for which the purchase
// waits.
bool NPCCtrller2::StopsAtTap() const
{
  // The flag is checked besides the state, as a turn during the pause can set the state back to
  // `Walk`.
  return !m_OwnGoods && m_CurrAnimState == NPCAnimStateType::Walk && !m_IsWalkingPause;
}

// Customers walk up to the stands, and the player wants to sell there or to lift a stand.
Ref<TouchItem> NPCCtrller2::StandBehind() const
{
  const auto camera = MapMath::MapCamera();
  const auto touch = m_Btn->Get<TouchItem>();
  if (!camera || !touch) return {};
  for (const auto& collider : TouchItems::At(*camera, touch->touchPosition)) {
    const auto item = collider->object()->Get<TouchItem>();
    if (item && item->object()->GetInParents<FlowerStandController>()) return item;
  }
  return {};
}

// The stand takes the whole touch, as a finger may rest on it.
void NPCCtrller2::OnPressed()
{
  const auto stand = StandBehind();
  if (!stand) return;
  MapStatus::Instance()->lastDownItem = stand;
  tk2dUIItemWrapper::GetMyWrap(stand->object())->Ontk2dDown();
}

void NPCCtrller2::OnTapped()
{
  if (!StopsAtTap()) return;
  // Set before the start: `PauseWalking` clears the flag at its end, and a pause that ended at
  // once would otherwise leave it set.
  m_IsWalkingPause = true;
  StopRoutine(pause_);
  pause_ = PauseWalking();
  StartRoutine(pause_);
}

Routine NPCCtrller2::PauseWalking()
{
  co_await IdleCoroutine(true);
  m_IsWalkingPause = false;
}

void NPCCtrller2::_StopPauseWalking()
{
  // A stopped routine never reaches the line that clears the flag, so it is cleared here.
  StopRoutine(pause_);
  m_IsWalkingPause = false;
}
