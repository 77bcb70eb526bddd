/*
 * Makes the trains of a town, removes them and leads order events to the right train. CreateTrains
 * starts one load for each board; the load callback clones the train, adds its controller, stores
 * it by board number and shows or hides it by the state of its order. After that, Tell finds the
 * board number in each event and calls the matching controller. The player's town and the
 * neighbour's have separate proxies with their own trains, but they share one list of loaders.
 */
#include "orders/trains/TrainCtrllerProxy.h"

#include "config/AppConst.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/TownStay.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "orders/trains/TrainCtrller.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderProxy.h"
#include "orders/trains/TrainUIAniCtrller.h"
#include "platform/assets/Template.h"
#include "render/MapLayersProxy.h"
#include "ui/parts/Utility.h"

namespace {

using E = TrainOrderEvent;

using Loader = std::shared_ptr<KelEngine::KStaticAssetLoader>;
std::vector<Loader> held;  // kept while the town exists

// The data of the trains may be loaded before the map exists, so the trains are made here.
REGISTER SessionParts::Step(SessionStep::MakeTruck,
                            [](const GameInitAck*) { TrainCtrllerProxy::Automatic()->CreateTrains(); });
// Both proxies are cleared, whichever town was shown. The loaders are released last, after the
// trains made from their assets have been destroyed.
REGISTER SessionParts::Step(SessionStep::ClearMap, [](const GameInitAck*) {
  TrainCtrllerProxy::Instance()->DestroyTrains();
  TrainCtrllerProxy::Neighbor()->DestroyTrains();
  for (const Loader& loader : std::exchange(held, {})) loader->Release();
});

}  // namespace

TrainCtrllerProxy::TrainCtrllerProxy()
{
  // The proxy listens from its creation on, so events can come before the trains exist. Tell then
  // finds no train to call.
  for (const std::string& name :
       {E::TrainArrivingAnimation, E::TrainLeavingAnimation, E::TrainIdleAnimation,
        E::FlushTrainOrderInfoSuccess, E::FullFillOneBox, E::TrainSetDatas, E::ClaimOrderRewardNotifyTrain})
    Messenger::AddListener(name, {this, &TrainCtrllerProxy::Tell});
}

Ref<Object> TrainCtrllerProxy::Find(const Trains& trains, int boardId)
{
  const auto found = trains.find(boardId);
  return found == trains.end() ? Ref<Object>() : found->second;
}

void TrainCtrllerProxy::CreateTrains()
{
  // Without a map there is no layer to put the trains in.
  if (!MapLayersProxy::Instance()->mapRoot) return;
  Create(OrderBoardType::normal_train_board_id, "28140101");
  Create(OrderBoardType::luxury_train_board_id, "28140201");
}

void TrainCtrllerProxy::Create(int boardId, const std::string& thing)
{
  if (GetTrain(boardId)) return;
  const Delegate<void(bool, const AssetPtr&)> made(
      TownStay::Now(), [=, this](bool isOk, const AssetPtr& asset) {
        const auto source = isOk ? std::dynamic_pointer_cast<Template>(asset) : nullptr;
        // Tested a second time because two loads for the same board can be under way at once. The
        // later one must not replace the first train.
        if (!source || GetTrain(boardId)) return;
        const auto root = MapLayersProxy::Instance()->GetLayerRoot(PutItemLayer::Building);
        const auto train = source->root->Clone(root);
        train->localScale = {1, 1, 1};
        const auto slide = Object::New(std::to_string(boardId) + "Ani", root);
        slide->Add<TrainUIAniCtrller>()->Follow(boardId);
        // The train is inactive before TrainCtrller is added, so that Awake doesn't run until
        // OrderBoardId is set. Awake needs that number to choose the station.
        train->SetActive(false);
        train->Add<TrainCtrller>()->OrderBoardId = boardId;
        mTrains[boardId] = train;
        mTrainsUIAni[boardId] = slide;
        // Comes after the train is stored, because the method looks it up in mTrains.
        TrainOrderSetActive(boardId);
        Messenger::Broadcast(E::TrainInitFrush, {boardId});
      });
  const Loader loader =
      Utility::KStaticAssetLoaderWrapper("Thing/" + thing + ".prefab" + Kel::AppConst::ExtName, made);
  if (loader) held.push_back(loader);
}

// If the train is ready for its next step, this reports that it has left, so that the step begins.
void TrainCtrllerProxy::TrainOrderSetActive(int boardId)
{
  const auto train = TrainOrderProxy::Same(mode)->GetTrainOrderInfoByBoardId(boardId, true);
  // Without an order the train stays hidden, as Create left it.
  if (!train) return;
  // Tell may have set this for an event that came before the train existed. No drive follows in
  // that case, so the mark is taken back.
  train->IsMove = false;
  const TrainState state = train->trainState();
  const bool isOwn = mode == GameMode::Self;
  const bool isLoaded = state == TrainState::ArrivingLoadComplete;
  // A train that waits for goods or brings a reward is visible in both towns. A loaded one stays
  // visible only in a friend's town; in the player's own town it is hidden and the broadcast below
  // moves its order on.
  mTrains[boardId]->SetActive(state == TrainState::ArrivingWaitingLoad || state == TrainState::Reward ||
                              (isLoaded && !isOwn));
  if (isOwn && (isLoaded || state == TrainState::RewardComplete || state == TrainState::Leave))
    Messenger::Broadcast(E::TrainLeavingFlushTrainOrder, {boardId});
}

void TrainCtrllerProxy::DestroyTrains()
{
  for (Trains* const all : {&mTrains, &mTrainsUIAni}) {
    // The maps are emptied before the objects are destroyed, so a lookup in the meantime finds no
    // train that is about to go.
    for (const auto& [boardId, train] : std::exchange(*all, {})) {
      if (train) train->Destroy();
    }
  }
}

void TrainCtrllerProxy::PlayTrainEntranceAnimation(int trainType, const Delegate<void()>& callback)
{
  const auto train = GetTrain(trainType);
  // The callback is passed on only if the train exists; otherwise it isn't called.
  if (train) train->Get<TrainCtrller>()->PlayEntranceAnimation(trainType, callback);
}

// Ignores events while another town is shown.
void TrainCtrllerProxy::Tell(const std::string& eventType, const Args& param)
{
  if (mode != Session::Mode()) return;
  const auto cabin = Arg<TrainCarbinInfoPtr>(param, 0);
  const auto info = Arg<TrainOrderInfoPtr>(param, 0);
  // Depending on the event, the first parameter is a wagon, an order or a plain board number. They
  // are tried in this sequence.
  const int boardId = cabin ? cabin->orderInfo.boardId() : info ? info->boardId() : Arg<int>(param, 0);
  const bool comes = eventType == E::TrainArrivingAnimation, goes = eventType == E::TrainLeavingAnimation;
  const auto order = TrainOrderProxy::Same(mode)->GetTrainOrderInfoByBoardId(boardId, true);
  if ((comes || goes) && order) order->IsMove = true;
  // Loops over a copy, because the calls can broadcast events whose listeners change mTrains.
  for (const auto& [id, object] : Trains(mTrains)) {
    const auto train = object ? object->Get<TrainCtrller>() : Ref<TrainCtrller>();
    if (!train) continue;
    // This event refreshes each train, so it stands before the test of the board number. The
    // events below concern one train.
    if (eventType == E::FlushTrainOrderInfoSuccess) train->UpdateTrainOrder();
    if (id != boardId) continue;
    if (comes) train->TrainAnimationArriving();
    if (goes) train->TrainAnimationLeaving();
    if (eventType == E::TrainIdleAnimation) train->TrainAnimationIdle();
    if (eventType == E::FullFillOneBox && cabin) train->Fill(cabin);
    if (eventType == E::ClaimOrderRewardNotifyTrain && cabin) train->ClaimReward(cabin);
    if (eventType == E::TrainSetDatas && info) train->SetDatas(info);
  }
}
