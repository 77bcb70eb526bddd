/*
 * Drives a train from the tunnel to the station and on to the far end, and passes commands for
 * pictures to its engine and wagons. Each drive begins in MePathFindding, which stores the
 * callback in driven_, sets isDriving_ and starts a path. OnDriven ends the drive, returns the
 * pictures to idle and calls driven_ and then entered_. The events that move the order on are
 * broadcast from these callbacks, so they come after the drive. UpdateTrainOrder fills the wagons
 * from the current order.
 */
#include "orders/trains/TrainCtrller.h"

#include "core/grid/MapMath.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "engine/sounds/SoundFX.h"
#include "orders/trains/TrainHeadCtrller.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderProxy.h"
#include "platform/base/Reflection.h"
#include "render/PathFinding.h"
#include "render/ThingDepth.h"
#include "ui/lists/GridList.h"

REFLECT(TrainCtrller, ThingCtrller, OrderBoardId)

namespace {

// These go into the depth of the train. A train that stands at the station after Awake uses the
// same layer as an arriving one.
constexpr int arrivingLayer = 6, leavingLayer = 5;

bool IsNormal(int boardId)
{
  return boardId == OrderBoardType::normal_train_board_id;
}

Vec3 PlaceOf(const Grid& cell, int gridLayer)
{
  const Vec2 at = cell.Position();
  return {
      at.x, at.y,
      ThingDepthWrap::GridDepth(cell, PutItemLayer::Building, gridLayer) - ThingDepthWrap::Train_DepthFix};
}

}  // namespace

// Puts the train at the station before it is shown for the first time.
void TrainCtrller::Awake()
{
  ThingCtrller::Awake();
  TrainHead = object()->Find("TrainHead");
  const auto wagons = object()->Find("TrainBodyContainer");
  if (wagons) TrainBodyContainer = wagons->Get<GridList>();
  // OrderBoardId must be set before this runs, because it chooses the track. Any number other than
  // that of the normal board leads to the luxury station.
  object()->localPosition = PlaceOf(IsNormal(OrderBoardId) ? NormalStation : luxuryStation, arrivingLayer);
}

void TrainCtrller::OnEnable()
{
  ThingCtrller::OnEnable();
  SetTouchable(true);
}

void TrainCtrller::Start()
{
  UpdateTrainOrder();
  // Filling the wagons puts them into idle. If a drive began before Start, they need the move
  // animation again.
  if (isDriving_) Move();
}

void TrainCtrller::OnDisable()
{
  ThingCtrller::OnDisable();
  // A train can be hidden in the middle of a drive, so its sound is stopped here and not only in
  // OnDriven.
  if (const auto source = object()->Get<AudioSource>()) source->Stop();
}

std::optional<Grid> TrainCtrller::sGrid() const
{
  return MapMath::WorldPosToGrid((TrainHead ? TrainHead : object())->position());
}

std::optional<Grid> TrainCtrller::eGrid() const
{
  // With 5 wagons m_XSizeForDepth is 7, so the end lies 6 cells from the engine along x.
  return *sGrid() + Grid(m_XSizeForDepth - 1, 0);
}

void TrainCtrller::UpdateTrainOrder()
{
  const auto order = TrainOrderProxy::Automatic()->GetTrainOrderInfoByBoardId(OrderBoardId, true);
  if (!order) return;
  const auto cabins = order->carbinInfo();
  // Must come before SetDatas, because a wagon reads this flag when it calculates its depth in
  // UpdateData.
  for (const auto& cabin : cabins) cabin->useNewDepth = UseNewDepth();
  // A train that isn't opened yet loses its engine and wagons from view, while the active state of
  // the object itself isn't touched.
  const bool isThere = order->trainState() != TrainState::UnLock;
  if (TrainHead) TrainHead->SetActive(isThere);
  if (TrainBodyContainer) TrainBodyContainer->object()->SetActive(isThere);
  if (isThere) SetDatas(order);
  m_XSizeForDepth = static_cast<int>(cabins.size()) + 2;
}

// Driving

void TrainCtrller::MePathFindding(int trainType, bool isArriving, const Delegate<void()>& callback)
{
  constexpr float speed = 5;
  SoundFX::Instance()->PlayFx(Sound::Sound_TrainStart, TrainHead);
  SoundFX::Instance()->PlayLoop(Sound::Sound_TrainRuning, object());
  const int layer = isArriving ? arrivingLayer : leavingLayer;
  const bool isNormal = IsNormal(trainType);
  // A normal train arrives from x = 62 to 55 and leaves from 55 to 24, all on row 86. The luxury
  // train does the same on row 88.
  const Grid &tunnel = isNormal ? normalStart : luxuryStart,
             &station = isNormal ? NormalStation : luxuryStation, &away = isNormal ? normalEnd : luxuryEnd;
  const Vec3 from = PlaceOf(isArriving ? tunnel : station, layer),
             to = PlaceOf(isArriving ? station : away, layer);
  object()->localPosition = from;
  driven_ = callback;
  // Set before the whistle and not when the path starts, so that PlayEntranceAnimation doesn't
  // begin a second drive in between.
  isDriving_ = true;
  Move();
  const auto drive = [=, this] {
    object()->localScale = {1, 1, 1};
    const auto path = PathFinding::PathFindAccordingTo(object(), {{from, to}}, speed, {}, true);
    if (path) path->EndMove = {this, &TrainCtrller::OnDriven};
  };
  if (!isArriving) return drive();
  // The train whistles before it comes out of the tunnel.
  constexpr float whistle = 1.2f;
  // A scale of zero hides the train but keeps it active. Deactivating it would run OnDisable and
  // stop its sound. The drive sets the scale back to 1.
  object()->localScale = {};
  CallLater(whistle, {this, drive});
}

void TrainCtrller::OnDriven()
{
  isDriving_ = false;
  SoundFX::Instance()->PlayFx(Sound::Sound_TrainBrake, TrainHead);
  SoundFX::Instance()->PauseLoop(Sound::Sound_TrainRuning, object());
  Idle();
  // Each delegate is taken out of its field before it is called. A callback can therefore start a
  // new drive and store a new delegate without having it erased afterwards.
  std::exchange(driven_, {})();
  std::exchange(entered_, {})();
}

void TrainCtrller::TrainAnimationArriving()
{
  SetTouchable(false);
  object()->SetActive(true);
  UpdateTrainOrder();
  const auto arrived = [this] {
    Messenger::Broadcast(TrainOrderEvent::TrainArrivingFlushTrainOrder, {OrderBoardId});
    SetTouchable(true);
  };
  MePathFindding(OrderBoardId, true, {this, arrived});
}

void TrainCtrller::TrainAnimationLeaving()
{
  SetTouchable(false);
  object()->SetActive(true);
  // The train is hidden before the event goes out, so it is already out of sight when the order
  // takes its next step.
  const auto left = [this] {
    object()->SetActive(false);
    Messenger::Broadcast(TrainOrderEvent::TrainLeavingFlushTrainOrder, {OrderBoardId});
  };
  MePathFindding(OrderBoardId, false, {this, left});
}

void TrainCtrller::TrainAnimationIdle()
{
  SetTouchable(true);
  object()->SetActive(true);
  Idle();
}

void TrainCtrller::PlayEntranceAnimation(int trainType, const Delegate<void()>& done)
{
  // Stored before the test, so that OnDriven of a running drive finds it.
  entered_ = done;
  if (isDriving_) return;
  object()->SetActive(true);
  if (TrainBodyContainer) {
    for (const auto& wagon : TrainBodyContainer->childrensByOrder) wagon->SetActive(true);
  }
  MePathFindding(trainType, true, {});
}

void TrainCtrller::SetTouchable(bool isTouchable)
{
  if (m_Collider) m_Collider->SetEnabled(isTouchable);
}

void TrainCtrller::OnClicked()
{
  if (!Session::Available()) return;
  ThingCtrller::OnClicked();
  Messenger::Broadcast(TrainOrderEvent::OpenTrainStation, {OrderBoardId});
}

// Pictures

void TrainCtrller::Move()
{
  if (const auto head = TrainHead ? TrainHead->Get<TrainHeadCtrller>() : Ref<TrainHeadCtrller>())
    head->Move();
  TellWagons({"Move"});
}

void TrainCtrller::Idle()
{
  if (const auto head = TrainHead ? TrainHead->Get<TrainHeadCtrller>() : Ref<TrainHeadCtrller>())
    head->Idle();
  TellWagons({"Idle"});
}

void TrainCtrller::Fill(const TrainCarbinInfoPtr& info)
{
  // All wagons get this command; the one whose CarbinId equals the number plays the animation.
  TellWagons({"Fill", info->CarbinId});
}

void TrainCtrller::ClaimReward(const TrainCarbinInfoPtr& info)
{
  TellWagons({"ClaimReward", info->CarbinId});
}

void TrainCtrller::SetDatas(const TrainOrderInfoPtr& info)
{
  const auto cabins = info->carbinInfo();
  if (TrainBodyContainer) TrainBodyContainer->SetDatas(Args(cabins.begin(), cabins.end()));
}

void TrainCtrller::TellWagons(const Args& command)
{
  if (TrainBodyContainer) TrainBodyContainer->UpdateAttribute(command);
}
