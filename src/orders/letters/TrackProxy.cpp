/*
 * Keeps the one truck on the map and turns order events into calls on its controller. Two session
 * steps create and clear it: GenerateTruck registers the listeners and starts to load the prefab,
 * and the load callback clones it into the building layer. Until that clone exists, calls meant
 * for the truck are dropped or give an empty value. DestroyTrack takes back both the listeners and
 * the object. A truck that was created hidden can be shown later by a rise in level or by a
 * delivery.
 */
#include "orders/letters/TrackProxy.h"

#include "config/AppConst.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/TownStay.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "items/town/FeatureProxy.h"
#include "items/town/GuideAnswers.h"
#include "items/town/UserDataManager.h"
#include "orders/letters/OrderEvent.h"
#include "orders/letters/OrderProxy.h"
#include "orders/letters/TrackCtrller.h"
#include "platform/assets/Template.h"
#include "render/MapLayersProxy.h"
#include "ui/parts/Utility.h"

namespace {

constexpr auto TrankLayer = PutItemLayer::Building;

// For new players it first drives into the town in a lesson, unless they send a letter before.
bool HasTruck()
{
  // The feature must be available in both cases. On top of that, either the finished guide or one
  // sent letter is enough.
  return FeatureProxy::Automatic()->IsAvailable(FeatureCategory::SYS_ID_17000013) &&
         (GuideAnswers::IsCarRelatedGuideFinished() || OrderProxy::Automatic()->HasSentLetter());
}

REGISTER SessionParts::Step(SessionStep::MakeTruck,
                            [](const GameInitAck*) { TrackProxy::Instance()->GenerateTruck(HasTruck()); });
REGISTER SessionParts::Step(SessionStep::ClearMap,
                            [](const GameInitAck*) { TrackProxy::Instance()->DestroyTrack(); });

}  // namespace

void TrackProxy::GenerateTruck(bool active)
{
  // Listening begins before the prefab has arrived, so the handlers must cope with an empty truck.
  Listen(true);
  const std::string path = std::string("Thing/99010003.prefab") + Kel::AppConst::ExtName;
  loader_ = Utility::KStaticAssetLoaderWrapper(
      path, {TownStay::Now(), [this, active](bool isOk, const AssetPtr& asset) {
               const auto found = isOk ? std::dynamic_pointer_cast<Template>(asset) : nullptr;
               // A failed load, an asset of another type and a truck that exists already all end
               // here. Repeated calls therefore can't put two trucks on the map, and the existing
               // one keeps its visibility.
               if (!found || truck) return;
               truck = found->root->Clone(MapLayersProxy::Instance()->GetLayerRoot(TrankLayer));
               truck->SetActive(active);
               if (active && Session::Available()) Controller()->CanTrackTipTalk();
             }});
}

void TrackProxy::DestroyTrack()
{
  // Sent first, while the truck still exists and can be reached through GetTruck.
  Messenger::Broadcast(OrderEvent::ClearReward);
  Listen(false);
  if (truck) truck->Destroy();
  truck = {};
  // loader_ is emptied before the release, so a second call finds null and releases nothing twice.
  if (const auto held = std::exchange(loader_, nullptr)) held->Release();
}

void TrackProxy::Listen(bool begins)
{
  const std::pair<std::string, CallbackDelegate> listeners[] = {
      {OrderEvent::TrackDeliverOrder, {this, &TrackProxy::TrankDeliverOrder}},
      {OrderEvent::PlayHarvestAnim, {this, &TrackProxy::PlayHarvestAnim}},
      {OrderEvent::DeliverTimerEnd, {this, &TrackProxy::DeliverTimerEnd}}};
  for (const auto& [name, listener] : listeners) {
    // Removing before adding keeps each listener registered once, however often GenerateTruck
    // runs. Otherwise one event would start the same action twice. With begins false only the
    // removal remains.
    Messenger::RemoveListener(name, listener);
    if (begins) Messenger::AddListener(name, listener);
  }
  auto& levels = UserDataManager::Instance()->OnUserLevelChangedCallback;
  levels -= {this, &TrackProxy::handleTruckDisplay};
  if (begins) levels += {this, &TrackProxy::handleTruckDisplay};
}

Ref<TrackCtrller> TrackProxy::Controller() const
{
  return truck ? truck->Get<TrackCtrller>() : Ref<TrackCtrller>();
}

void TrackProxy::ActiveTruck(bool active)
{
  if (truck) truck->SetActive(active);
}

Grid TrackProxy::TrackInitGrid() const
{
  const auto controller = Controller();
  return controller ? controller->Road1Grid1 : Grid::Zero();
}

Ref<Object> TrackProxy::PlayEntranceAnimation(const PathFinding::VoidDelegate& done)
{
  const auto controller = Controller();
  return controller ? controller->PlayEntranceAnim(done) : Ref<Object>();
}

void TrackProxy::TrankDeliverOrder(const std::string&, const Args&)
{
  // The truck may still be hidden when a new player sends the first letter, so it is shown before
  // it drives away.
  ActiveTruck(true);
  if (const auto controller = Controller()) controller->DeliverOrder();
}

void TrackProxy::PlayHarvestAnim(const std::string&, const Args&)
{
  if (const auto controller = Controller()) controller->PlayHarvestAnim();
}

void TrackProxy::DeliverTimerEnd(const std::string&, const Args&)
{
  if (const auto controller = Controller()) controller->DeliverTimerEnd();
  // The hint on the button is sent even if there is no truck.
  Messenger::Broadcast(OrderEvent::ButtonRedHint, {true});
}

// Shows the truck when the first orders come. It isn't hidden again.
void TrackProxy::handleTruckDisplay(const UserLevelChangedData& ulcd)
{
  // Only a real rise counts: 4 to 5 passes, 5 to 5 doesn't. HasTruck is asked again because its
  // answer may have changed since the truck was created.
  if (ulcd.oldLevel < ulcd.newLevel && HasTruck() && !IsActive()) ActiveTruck(true);
}
