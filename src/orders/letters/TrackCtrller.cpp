/*
 * Drives the truck through a delivery and back, and shows whether it idles, carries goods or waits
 * with coins. `DeliverOrder` plays the loading, `Leave` starts the drive, and the end of the road
 * leads to `Vanish`, a timer, `ComeBack` and finally `Arrive`. Both directions share their
 * callbacks, and `bGoing` tells these which one is meant. `ComeHome` cuts the trip short. Pictures
 * are switched with `Show`, which has to precede `Play` because it chooses the object that is
 * animated.
 */
#include "orders/letters/TrackCtrller.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/constants.h"
#include "core/basics/ObjectUtility.h"
#include "core/grid/MapMath.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/Defer.h"
#include "core/time/TimerWrap.h"
#include "engine/sounds/SoundFX.h"
#include "items/town/UserDataManager.h"
#include "orders/letters/ChildUtil.h"
#include "orders/letters/OrderEvent.h"
#include "orders/letters/OrderProxy.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "render/SkeletonAnimationPlayer.h"
#include "render/ThingDepth.h"
#include "render/ThingDepthManager.h"
#include "ui/drag/tk2dUIItemWrapper.h"
#include "ui/motion/EFX.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(TrackCtrller, ThingCtrller, TrackMoveSpeed, cars, Box, ScalingAnimator, Msg)

namespace {

constexpr const char* talkTimer = "TrackOrderTalkTip";
constexpr int awaySeconds = 3;
constexpr float talkSeconds = 3;

}  // namespace

void TrackCtrller::Awake()
{
  ThingCtrller::Awake();
  if (uiTweener) uiTweener->UpdateOrient();  // the truck is never turned, so this must be called here
  // Fills `Road1Pos1`, which is needed for the position below, and the routes for driving.
  MakeRoad();
  for (const auto& car : cars) {
    if (car) tk2dUIItemWrapper::AddClick(car->object(), {this, &TrackCtrller::OnClicked});
  }
  playOneShot = ObjectUtility::FindGameObject(object(), "PlayOneShot");
  animaParentGO = ObjectUtility::FindGameObject(object(), "TheFWord");
  ChildUtil::SetActiveChildren(animaParentGO, true);
  object()->SetPosition(Road1Pos1);
  StandAtHome();
  DeactiveBox();
}

void TrackCtrller::OnDisable()
{
  if (const auto source = object()->Get<AudioSource>()) source->Stop();
  ThingCtrller::OnDisable();
}

void TrackCtrller::MakeRoad()
{
  constexpr int depthOnRoad = -3;
  const auto place = [](const Grid& cell) {
    return Vec3(cell.Position(), ThingDepthWrap::GridDepth(cell, PutItemLayer::Building, depthOnRoad));
  };
  Road1Pos1 = place(Road1Grid1);
  Road2Pos2 = place(Road2Grid2);
  const Vec3 corner = place(Road1Grid2);
  listRoadGo = {{Road1Pos1, corner, 0, true}, {corner, Road2Pos2, 0, true}};
  listRoadBack = {{Road2Pos2, corner, 0, true}, {corner, Road1Pos1, 0, true}};
}

// Pictures and animations

void TrackCtrller::Show(Side side, bool isMirrored)
{
  const char* const name = side == Side::Go ? goRoadAnimation : backRoadAnimation;
  ChildUtil::SetActiveOneChildren(animaParentGO, true, name);
  shown_ = animaParentGO ? animaParentGO->Find(name) : Ref<Object>();
  ChildUtil::FlipMe(shown_, isMirrored);
}

void TrackCtrller::Play(const char* animation, int count, bool reset,
                        const SkeletonAnimationPlayer::Callback& callback)
{
  SkeletonAnimationWrap::Play(shown_, animation, "default", count, reset, callback, true);
}

void TrackCtrller::Stand(const char* animation)
{
  m_IsMoving = false;
  // Moves the truck from the moving things to the static ones, as `BeginToMove` may have added it
  // to the former.
  ThingDepthManager::Instance()->DelThing(this);
  ThingDepthManager::Instance()->AddStaticThing(this, true);
  Show(Side::Back, true);
  Play(animation, 0);
}

// The truck shows coins if a reward is left.
void TrackCtrller::StandAtHome()
{
  OrderProxy::Automatic()->IsInitGameWaitClickReward ? TrackInitGameWaitGetReward() : TrackIdle();
}

void TrackCtrller::TrackInitGameWaitGetReward()
{
  Stand(pickup_shiningcoin);
}

void TrackCtrller::TrackIdle()
{
  Stand(idleAnimation);
  // The request carries `IdleOn` as its own callback. `IdleOn` hands that on to the next
  // animation, which keeps the chain going.
  IdleOn({.callback = {this, &TrackCtrller::IdleOn}});
}

// Plays one idle animation after another until something else begins.
void TrackCtrller::IdleOn(const SkeletonAnimationPlayer::Request& last)
{
  const bool isBreathing = Random::Int(0, 10) >= 8;
  Play(isBreathing ? idleAnimation : idle_action, 1, false, last.callback);
}

void TrackCtrller::SetActive(bool isActive)
{
  if (isActive) {
    if (playOneShot) playOneShot->SetActive(true);
    object()->SetActive(true);
  }
  for (int i = 0; i < object()->childCount(); i++) {
    const auto child = object()->child(i);
    // `playOneShot` is left on when the truck is hidden, because `Halt` has just started the
    // stopping sound there. `Box` is left to `DeactiveBox`, or it would appear whenever the truck
    // does.
    if (child != playOneShot && child != Box) child->SetActive(isActive);
  }
  DeactiveBox();
}

// Driving

void TrackCtrller::DeliverOrder()
{
  bGoing = true;
  bArriving = false;
  Show(Side::Go, false);
  Play(pickup_item, 1, false, {this, [this](const SkeletonAnimationPlayer::Request&) { Leave(); }});
}

// Drives away with the goods. The way back uses the same callbacks.
void TrackCtrller::Leave()
{
  // `ComeHome` clears `bGoing`, so a loading animation that ends after it doesn't send the truck
  // off.
  if (!bGoing) return;
  const auto path = GameObjectExtends::AddOrGetComponent<PathFinding>(object());
  // Set at each departure, because `PlayEntranceAnim` puts callbacks of its own on the path.
  path->chgGrid = {this, &TrackCtrller::ChgGrid};
  path->EndMove = {this, &TrackCtrller::EndMove};
  PathFinding::PathFindAccordingTo(object(), listRoadGo, TrackMoveSpeed, {this, &TrackCtrller::StartMove},
                                   true);
}

void TrackCtrller::BeginToMove()
{
  m_IsMoving = true;
  ThingDepthManager::Instance()->AddMovingThing(this);
  SoundFX::Instance()->PlayLoop(Sound::Sound_Truck, object());
}

void TrackCtrller::StartMove()
{
  BeginToMove();
  const bool isAtHome = MapMath::WorldPosToGrid2(object()->position()) == Road1Grid1;
  Show(isAtHome ? Side::Go : Side::Back, false);
  Play(pick_move, 0, !isAtHome);
}

void TrackCtrller::ChgGrid(const Grid& cell)
{
  if (!(cell == Road1Grid2)) return;
  Show(bGoing ? Side::Go : Side::Back, true);
  Play(pick_move, 0, false);
  // After the corner the footprint changes for `eGrid`: 3 by 2 cells on the way out, 2 by 3 on the
  // way home.
  bSNDirection = !bGoing;
}

void TrackCtrller::EndMove()
{
  Halt();
  // `Vanish` clears `bGoing`, so the next end of a drive leads to `Arrive`.
  if (bGoing) return Vanish();
  Arrive();
}

void TrackCtrller::Halt()
{
  SoundFX::Instance()->PlayFx(Sound::Sound_TruckStop, playOneShot);
  SoundFX::Instance()->PauseLoop(Sound::Sound_Truck, object());
}

void TrackCtrller::Vanish()
{
  bGoing = false;
  SetActive(false);
  TimerWrap::Instance()->ListenToTimer(disappearTimer, {}, {this, &TrackCtrller::ComeBack}, awaySeconds);
}

void TrackCtrller::ComeBack(const Args&)
{
  SetActive(true);
  PathFinding::PathFindAccordingTo(object(), listRoadBack, TrackMoveSpeed, {}, true);
  DeactiveBox();
}

void TrackCtrller::Arrive()
{
  // Keeps `DeliverTimerEnd` from bringing the truck home a second time. `DeliverOrder` clears it
  // again.
  bArriving = true;
  SetActive(true);
  Show(Side::Back, true);
  bSNDirection = true;
  // `ComeHome` may have stopped the truck anywhere on the road, so it is put exactly on its place.
  // The depth in z is kept.
  object()->SetPosition(Vec3(Road1Pos1.xy(), object()->position().z));
  Play(pickup_shiningcoin, 0);
  object()->Send("OnWaitThing");
  CanTrackTipTalk();
}

void TrackCtrller::DeliverTimerEnd()
{
  if (!bArriving) ComeHome(true);
}

void TrackCtrller::ComeHome(bool hasReward)
{
  // Without this, `ComeBack` could start another drive when the truck is already home.
  TimerWrap::Instance()->DestroyTimer(disappearTimer);
  PathFinding::Stop(object());
  // Must be cleared before `EndMove`, which would otherwise make the truck vanish instead of
  // arrive.
  bGoing = false;
  EndMove();
  if (!hasReward) TrackIdle();
}

void TrackCtrller::PlayHarvestAnim()
{
  constexpr int coins = 10;
  object()->SetPosition(Vec3(Road1Pos1.xy(), object()->position().z));
  Show(Side::Back, true);
  // `StandAtHome` runs at the end of the animation, so it shows coins again if another reward is
  // left by then.
  Play(pickup_getcoin, 1, true, {this, [this](const SkeletonAnimationPlayer::Request&) { StandAtHome(); }});
  EFX::Instance()->Attach(object(), FX::EF_jinbidiaoluo, {}, {}, {coins});
}

Ref<Object> TrackCtrller::PlayEntranceAnim(const PathFinding::VoidDelegate& done)
{
  SetActive(true);
  // Stop a delivery first, as its callbacks would run at the end of this drive.
  PathFinding::Stop(object(), true);
  BeginToMove();
  Show(Side::Back, false);
  Play(move_empty, 0);
  constexpr float haste = 1.6f;  // the player can only watch until it has arrived
  const auto path =
      PathFinding::PathFindAccordingTo(object(), listRoadBack, haste * TrackMoveSpeed, {}, true);
  path->chgGrid = {this, &TrackCtrller::ChgGridForEntrance};
  // Takes the place of `EndMove`, so that the entrance ends neither in `Vanish` nor in `Arrive`.
  // `done` runs last, when the truck already stands and idles.
  path->EndMove = {this, [this, done] {
                     TrackIdle();
                     Halt();
                     done();
                   }};
  return object()->Find("TheFWord/anmi_back");
}

void TrackCtrller::ChgGridForEntrance(const Grid& cell)
{
  if (!(cell == Road1Grid2)) return;
  Show(bGoing ? Side::Go : Side::Back, true);
  Play(move_empty, 0, false);
}

// The drawing order

std::optional<Grid> TrackCtrller::sGrid() const
{
  const Vec3 at = object()->position();
  // The cell is worked out anew when the truck has moved in x or y. A change of depth alone keeps
  // the cached one.
  if (m_GridCache && m_PosCache == at.xy()) return m_GridCache;
  constexpr float little = 0.01f;  // so that a point on a cell's corner belongs to that cell
  m_PosCache = at.xy();
  return m_GridCache = MapMath::WorldPosToGrid(at + Vec3(0, little, 0));
}

std::optional<Grid> TrackCtrller::eGrid() const
{
  const Grid size = bSNDirection ? Grid(2, 3) : Grid(3, 2);
  // The first cell belongs to the truck too, hence the minus 1: from (10, 20) with 2 by 3 cells
  // the last one is (11, 22).
  return *sGrid() + size - Grid(1, 1);
}

void TrackCtrller::Update()
{
  // Sorting happens when a moving truck enters another cell and not in each frame.
  if (!m_IsMoving || m_CurrGrid == *sGrid()) return;
  m_CurrGrid = *sGrid();
  ThingDepthManager::Instance()->SortMovingThings();
}

// Taps and texts

void TrackCtrller::OnClicked()
{
  ThingCtrller::OnClicked();
  Messenger::Broadcast(OrderEvent::ClickTrack);
}

std::string TrackCtrller::Introduction() const
{
  return "order_truck";
}

void TrackCtrller::CanTrackTipTalk()
{
  const auto* constants = ConfigManager::Find<Vd_gameConfig>();
  // The novice level itself still counts: with `orderNoviceLv` at 5, level 5 gets the tip and
  // level 6 doesn't.
  if (constants && UserDataManager::Instance()->UserLevel() <= constants->orderNoviceLv &&
      Session::Available())
    TalkLater();
}

void TrackCtrller::TalkLater()
{
  DeactiveBox();
  Defer::Frames(1, {this, [this] {
                      const auto* constants = ConfigManager::Find<Vd_gameConfig>();
                      TimerWrap::Instance()->ListenToTimer(talkTimer, {}, {this, &TrackCtrller::Talk},
                                                           constants->orderRemindInterval);
                    }});
}

void TrackCtrller::Talk(const Args&)
{
  if (Msg) Msg->text = TextOf("order_tipchat");  // the player may have chosen another language
  if (Box) Box->SetActive(true);
  if (ScalingAnimator) {
    ScalingAnimator->ResetToInitialState();
    ScalingAnimator->Play();
  }
  // `TalkLater` hides the text and starts the next wait, so the tip keeps returning.
  CallLater(talkSeconds, {this, &TrackCtrller::TalkLater});
}

void TrackCtrller::DeactiveBox()
{
  // The next step may be pending as a delayed call or as a timer, so both are cancelled before the
  // box is hidden.
  CancelCalls({this, &TrackCtrller::TalkLater});
  TimerWrap::Instance()->DestroyTimer(talkTimer);
  if (Box) Box->SetActive(false);
}
