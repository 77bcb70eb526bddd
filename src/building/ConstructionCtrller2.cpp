/*
 * Chooses the state of a building and shows it. RefreshInfo reads the upgrade and lock data,
 * _GetCurrentState makes one state of them, and _ChangeState runs the callback that states_ has
 * for it. For a state with a picture this leads to ShowLook, which takes the picture from looks_.
 * Awake fills states_ and SetItem fills looks_, so both have to run before the first change of
 * state. m_CurrStateCache holds the state that was entered last.
 */
#include "building/ConstructionCtrller2.h"

#include <algorithm>

#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "items/town/TownLook.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingUpdater.h"
#include "platform/base/Format.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/MapText.h"
#include "render/SkeletonAnimDataManager.h"
#include "render/SpriteX.h"
#include "render/ThingDepth.h"

REFLECT(ConstructionCtrller2, ThingCtrller, m_Sprite, m_FinishSpriteName, m_NormalSourceSize,
        m_UseSpeicailLock, m_LockSpriteName, OPTIONAL(SelfAnimator, m_LockLevel))

namespace {

using State = ConstructionCtrller2::ConstructionState;

constexpr int Number(State state)
{
  return static_cast<int>(state);
}

}  // namespace

void ConstructionCtrller2::Awake()
{
  ThingCtrller::Awake();
  const auto show = [this](int state) {
    return ChangeCallback(this, [this, state](bool) { _ChangeStateResource(state); });
  };
  // Covers Lock (1) to RibbonCutting (7). AutoUpgrade (4) lies in between and is replaced
  // afterwards, so the loop has to come first. Put (0) gets no entry here.
  for (int state = Number(State::Lock); state < Number(State::Finish); state++)
    _RegisterState(state, show(state));
  _RegisterState(Number(State::AutoUpgrade), {this, &ConstructionCtrller2::UpgradeSoon});
  _RegisterState(Number(State::Finish), {this, &ConstructionCtrller2::_OnFinish});
  // Comes last, so that a subclass can replace the entries above as well as add its own.
  _OnRegisterState();
}

void ConstructionCtrller2::OnEnable()
{
  ThingCtrller::OnEnable();
  // Both events end in Unlock, as either can lift a lock. OnDisable removes them again.
  TownLook::OnRenewed.AddOnce({this, &ConstructionCtrller2::OnLookRenewed});
  if (MapCtrller::I)
    MapCtrller::I->UnlockBlockCallback.AddOnce({this, &ConstructionCtrller2::OnBlockUnlocked});
}

void ConstructionCtrller2::OnDisable()
{
  TownLook::OnRenewed -= {this, &ConstructionCtrller2::OnLookRenewed};
  if (MapCtrller::I) MapCtrller::I->UnlockBlockCallback -= {this, &ConstructionCtrller2::OnBlockUnlocked};
}

void ConstructionCtrller2::OnDestroy()
{
  EndCountdown();
  ThingUpdater::Instance()->RemoveConstruction(this, true);
  ThingCtrller::OnDestroy();
}

void ConstructionCtrller2::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
  // Null when there is no building info. Size then gives 1 x 1, and ShowLook shows nothing in
  // gray. It is set before _OnInitStateResourceData, which calls Size.
  m_Config = item && item->buidlingInfo ? item->buidlingInfo->buildingConfig : nullptr;
  RefreshInfo();
  _OnInitStateResourceData();
}

// Keeps two lock answers, as they can differ. m_LockInfoCache decides what the building may do,
// and shownLockInfo_, asked for with `true`, decides whether it looks locked.
void ConstructionCtrller2::RefreshInfo()
{
  const BuildingInfoPtr info = Item() ? Item()->buidlingInfo : nullptr;
  m_UpgradeInfo = BuildingUpgradeInfoProxy::Instance()->GetUpgradeInfo(info);
  m_LockInfoCache = BuildingUpgradeInfoProxy::Instance()->GetLockInfo(info);
  shownLockInfo_ = BuildingUpgradeInfoProxy::Instance()->GetLockInfo(info, true);
}

// States

void ConstructionCtrller2::_RegisterState(int state, ChangeCallback changeCallback,
                                          Delegate<void()> endCallback)
{
  states_[state] = {changeCallback, endCallback};
}

// The order of the tests is the priority. A building whose ribbon isn't cut and which also needs
// paint is in RibbonCutting, not in NeedPaint. Without upgrade info, an unlocked building counts
// as finished. The subclass has the last word and may return a state of its own.
int ConstructionCtrller2::_GetCurrentState()
{
  RefreshInfo();
  State state = State::Finish;
  if (m_LockInfoCache.lockType != ConstructionLockType::Unlock) {
    state = State::Lock;
  } else if (m_UpgradeInfo) {
    if (!m_UpgradeInfo->isConstructed) {
      state = State::Construct;
    } else if (!m_UpgradeInfo->isUpgraded) {
      state = State::Upgrade;
    } else if (!m_UpgradeInfo->isRibbonCut) {
      state = State::RibbonCutting;
    } else if (m_UpgradeInfo->canAutoUpgrade) {
      state = State::AutoUpgrade;
    } else if (m_UpgradeInfo->needPaint) {
      state = State::NeedPaint;
    } else if (m_UpgradeInfo->needRepair) {
      state = State::NeedRepair;
    }
  }
  return _OnGetCurrentState(Number(state));
}

void ConstructionCtrller2::_ChangeToCurrentState(bool alreadyInMap, bool dontChangeSameState)
{
  const int state = _GetCurrentState();
  // A building that only looks locked enters Lock, whatever its real state is. Methods that ask
  // _GetCurrentState directly, such as CanMove, still get the real one.
  _ChangeState(LooksLocked() ? Number(State::Lock) : state, alreadyInMap, dontChangeSameState);
}

void ConstructionCtrller2::_ChangeState(int state, bool alreadyInMap, bool dontChangeSameState)
{
  const auto found = states_.find(state);
  // A state without an entry changes nothing, so the old state and picture stay. When
  // dontChangeSameState is false, the callback of the same state runs once more.
  if (found == states_.end() || (dontChangeSameState && state == m_CurrStateCache)) return;
  // leftTime is as old as the last RefreshInfo. The callers here have just run that through
  // _GetCurrentState.
  if (m_UpgradeInfo && m_UpgradeInfo->leftTime > 0) StartCountdown();
  m_CurrStateCache = state;  // set before the call, as that may change the state again
  found->second.change(alreadyInMap);
}

void ConstructionCtrller2::_CallStateEndCallback(int state)
{
  const auto found = states_.find(state);
  if (found != states_.end()) found->second.end();
}

void ConstructionCtrller2::Tick()
{
  const BuildingInfoPtr info = Item() ? Item()->buidlingInfo : nullptr;
  // An end time equal to the current time counts as over. Without building info there is nothing
  // to wait for, and the countdown ends at once.
  if (info && info->building->effectiveTime > ServerTime::Now()) return;
  EndCountdown();
  ThingUpdater::Instance()->RemoveConstruction(this, false);
  // Has to run before the change, while m_CurrStateCache still names the state that is ending.
  _CallStateEndCallback(m_CurrStateCache);
  _ChangeToCurrentState(false, false);
}

// True when the building is still in the Lock state although its lock is open by now. It refreshes
// the stored info but doesn't change the state.
bool ConstructionCtrller2::WillWake()
{
  if (m_CurrStateCache != Number(State::Lock)) return false;
  RefreshInfo();
  return m_LockInfoCache.lockType == ConstructionLockType::Unlock;
}

void ConstructionCtrller2::Unlock()
{
  // The events don't say which building they concern, and the opened block isn't looked at. So
  // each building checks its own lock again, and one that isn't in Lock is left alone.
  if (!Item() || m_CurrStateCache != Number(State::Lock)) return;
  RefreshInfo();
  if (!LooksLocked()) return _OnUnlock();
  ShowLockLevel();  // its land is open now, but it still needs a level
}

// It may have something to show already, for example a sale. It still has to begin with `Finish`, as only
// that changes the picture.
void ConstructionCtrller2::_OnUnlock()
{
  // States up to Finish (8) stay as they are, for example Construct (2). A state of a subclass,
  // such as 10, becomes 8.
  _ChangeState(std::min(_GetCurrentState(), Number(State::Finish)), false, false);
}

// Stricter than the Finish state: a building that has a further upgrade step isn't ready, and
// neither is one without upgrade info, though _GetCurrentState may call both finished.
bool ConstructionCtrller2::_OnIsReadyToUse()
{
  RefreshInfo();
  const auto& info = m_UpgradeInfo;
  return info && m_LockInfoCache.lockType == ConstructionLockType::Unlock && info->isConstructed &&
         info->isUpgraded && info->isRibbonCut && !info->needPaint && !info->needRepair &&
         !info->canAutoUpgrade && !info->hasNext();
}

void ConstructionCtrller2::BeginCollecting(float seconds)
{
  isCollecting_ = true;
  const Delegate<void()> end(this, &ConstructionCtrller2::EndCollecting);
  // Each new call restarts the time. If the earlier call stayed, two taps at 0 and 0.3 seconds
  // would end the pause at 0.4 instead of 0.7 seconds.
  CancelCalls(end);
  CallLater(seconds, end);
}

// Pictures

Vec2 ConstructionCtrller2::Size() const
{
  if (!m_Config || m_Config->areas.size() < 2) return {1, 1};
  return {static_cast<float>(m_Config->areas[0]), static_cast<float>(m_Config->areas[1])};
}

void ConstructionCtrller2::_OnInitStateResourceData()
{
  using enum ConstructionStateResourceType;
  const std::string resource = Item() ? Item()->resName() : m_FinishSpriteName;
  const Vec2 size = Size(), site(4, 4);
  // For the resource "tower" this gives "tower_lock" when m_UseSpeicailLock is set, otherwise
  // "tower". A name in m_LockSpriteName goes before both.
  const std::string locked = m_UseSpeicailLock ? resource + "_lock" : resource;
  _AddStateResourceData(Number(State::Lock), m_LockSpriteName.empty() ? locked : m_LockSpriteName, size,
                        {this, &ConstructionCtrller2::ShowLockLevel});
  // Keeps a look that is already there, so a subclass can add its own before it calls this method.
  // Lock and Finish are overwritten, so a subclass has to set those two afterwards.
  const auto addMissing = [this](State state, StateResource look) {
    looks_.emplace(Number(state), std::move(look));
  };
  addMissing(State::Construct, {"build_1", site, SkeletonAnim, "build_1", {}});
  addMissing(State::Upgrade, {"build_1", site, SkeletonAnim, "build_1", {}});
  addMissing(State::NeedPaint, {resource, size, Sprite, "", {}});
  addMissing(State::NeedRepair, {"build_0", site, Sprite, "", {}});
  addMissing(State::RibbonCutting, {"build_2", site, SkeletonAnim, "build_2", {}});
  _AddStateResourceData(Number(State::Finish), resource, size);
}

// The skeleton has the name of the resource with an "a" in front. For "tower" it looks for
// "atower", and without such data it shows the sprite "tower".
void ConstructionCtrller2::_AddStateResourceData(int state, const std::string& resource, Vec2 sourceSize,
                                                 const Delegate<void()>& finishHandle)
{
  using enum ConstructionStateResourceType;
  const std::string skeleton = "a" + resource;
  const bool isAnimated = SkeletonAnimDataManager::GetData(skeleton, skeleton) != nullptr;
  looks_[state] = {isAnimated ? skeleton : resource, sourceSize, isAnimated ? SkeletonAnim : Sprite,
                   isAnimated ? skeleton : "", finishHandle};
}

const ConstructionCtrller2::StateResource* ConstructionCtrller2::_GetStateResourceData(int state) const
{
  const auto found = looks_.find(state);
  return found == looks_.end() ? nullptr : &found->second;
}

ConstructionCtrller2::ConstructionStateResourceType ConstructionCtrller2::_GetStateResourceType(
    int state) const
{
  const StateResource* look = _GetStateResourceData(state);
  return look ? look->type : ConstructionStateResourceType::Sprite;
}

void ConstructionCtrller2::_ChangeStateResource(int state)
{
  if (_GetStateResourceType(state) == ConstructionStateResourceType::SkeletonAnim) {
    _PlaySkeletonAnimation(state, {}, "", 0);
  } else {
    ShowLook(state);
  }
}

void ConstructionCtrller2::_PlaySkeletonAnimation(int state, const Delegate<void()>& callback,
                                                  const std::string& animationName, int loopCount)
{
  // Has to come first, as it creates the player and gives it the skeleton from which
  // FirstAnimation is read.
  ShowLook(state);
  const StateResource* look = _GetStateResourceData(state);
  const auto player = look ? Player(*look) : Ref<SkeletonAnimationPlayer>();
  // Wait a frame: callers start the next animation in `callback`.
  if (!player) return Defer::Frames(1, callback);
  const std::string animation = animationName.empty() ? player->FirstAnimation() : animationName;
  player->Play(animation, loopCount, true,
               [callback](const SkeletonAnimationPlayer::Request&) { callback(); });
}

Ref<SkeletonAnimationPlayer> ConstructionCtrller2::Player(const StateResource& look)
{
  // SelfAnimator stays, only hidden, when the building changes to a sprite. So its existence
  // doesn't tell whether this look is animated.
  if (look.type != ConstructionStateResourceType::SkeletonAnim) return {};
  return SelfAnimator ? SelfAnimator->Get<SkeletonAnimationPlayer>() : Ref<SkeletonAnimationPlayer>();
}

// Shows the sprite or the skeleton of a state. If the state has none, the last picture stays.
void ConstructionCtrller2::ShowLook(int state)
{
  const StateResource* look = _GetStateResourceData(state);
  if (!look) return;
  if (!m_Sprite) {
    const auto sprites = object()->GetInChildren<tk2dMixedSprite>();
    m_Sprite = sprites.empty() ? Object::New("sprite", object())->Add<tk2dMixedSprite>() : sprites.front();
  }
  // Null for a sprite, but also for a skeleton whose data can't be found. In both cases the
  // resource name is used for the sprite.
  const SkeletonPtr data = look->type == ConstructionStateResourceType::SkeletonAnim
                               ? SkeletonAnimDataManager::GetData(look->resource, look->archive)
                               : nullptr;
  Ref<Object> shown = m_Sprite->object();
  shown->SetActive(!data);
  if (data) {
    if (!SelfAnimator) SelfAnimator = Object::New("a" + look->resource, object());
    m_SkeletonAnim = SelfAnimator->Get<SkeletonAnimationPlayer>();
    if (!m_SkeletonAnim) m_SkeletonAnim = SelfAnimator->Add<SkeletonAnimationPlayer>();
    m_SkeletonAnim->SetData(data);
    shown = SelfAnimator;
  } else {
    m_Sprite->SetSprite(look->resource);
  }
  if (SelfAnimator) SelfAnimator->SetActive(data != nullptr);
  const Vec2 size = Size();
  // Fits a picture drawn for one size to the cells of this building. The 4 x 4 site on a 6 x 4
  // building gets 10 / 8 = 1.25, and on a 2 x 2 building 4 / 8 = 0.5.
  const float scale = (size.x + size.y) / (look->sourceSize.x + look->sourceSize.y);
  // The picture may sit on the building's own object. Its scale must not be overwritten, as the
  // sign of x there tells whether the building is mirrored.
  if (shown != object()) shown->localScale = {scale, scale, 1};

  const bool isGray =
      m_Config && m_Config->isDisable && (state == Number(State::Lock) || state == Number(State::NeedPaint));
  m_Sprite->SetGray(isGray);
  if (SelfAnimator) SpriteX::SetGray(SelfAnimator->Get<SkeletonAnimation>(), isGray);
  // The sign is hidden for each state, and the handler below shows it again, which for Lock is
  // ShowLockLevel. In the other order it would never be visible.
  if (m_LockLevel) m_LockLevel->object()->SetActive(false);
  look->finishHandle();
  if (uiTweener) uiTweener->UpdateOrient();
}

void ConstructionCtrller2::ShowLockLevel()
{
  if (!m_LockLevel) return;
  // Taken from the info for the look, so that the sign fits the picture even if the building is
  // unlocked in m_LockInfoCache.
  const int level = shownLockInfo_.level;
  m_LockLevel->text = std::to_string(level);
  m_LockLevel->object()->localScale.x = object()->localScale.x < 0 ? -1 : 1;
  // On closed land it has no sign: a tap there tells when the land opens.
  m_LockLevel->object()->SetActive(level > 0);
}

// Mirror the text back, so that it is readable on a mirrored building.
void ConstructionCtrller2::OnSetOrient(PutItemOrient orient)
{
  ThingCtrller::OnSetOrient(orient);
  if (m_LockLevel) m_LockLevel->object()->localScale.x = object()->localScale.x < 0 ? -1 : 1;
}

void ConstructionCtrller2::_OnFinish(bool)
{
  _ChangeStateResource(Number(State::Finish));
  if (const auto root = Scene::Find("UI Root/DragDropRoot")) root->Send("OnWaitThing");
}

void ConstructionCtrller2::ReDepth(const Grid& grid)
{
  ThingCtrller::ReDepth(grid);
  const Vec2 size = Size();
  // Uses the middle cell, with halves rounded down: a 5 x 3 building that starts at (10, 10)
  // passes (12, 11).
  ThingCtrller::ReDepth(grid + Grid(static_cast<int>(size.x) / 2, static_cast<int>(size.y) / 2));
}

bool ConstructionCtrller2::CanMove()
{
  return ThingCtrller::CanMove() && _GetCurrentState() != Number(State::Lock);
}

bool ConstructionCtrller2::CanRotate()
{
  return ThingCtrller::CanRotate() && _GetCurrentState() != Number(State::Lock);
}

bool ConstructionCtrller2::CanRecycle()
{
  // Allows Finish (8) and the states of subclasses, which begin at 10. All the states before, from
  // locked to waiting for its ribbon, forbid it.
  return ThingCtrller::CanRecycle() && _GetCurrentState() >= Number(State::Finish);
}
