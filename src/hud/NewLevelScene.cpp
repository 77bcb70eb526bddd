/*
 * Plays the scene that follows a new level: the camera moves to the new land and houses, and then
 * they open. Queue enters it among the pop-ups, and when its turn comes, the event calls Begin,
 * which starts Play on the map. Play wraps Show, so that the pop-up is closed after an error too,
 * as long as it is still its turn. The scene waits several times, and the player may leave
 * meanwhile, so the turn is checked again before it goes on.
 */
#include "hud/NewLevelScene.h"

#include <functional>

#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "engine/windows/PopupProxy.h"
#include "items/town/BlockProxy.h"
#include "items/town/TownLook.h"
#include "map/ground/Focus.h"
#include "map/ground/LandCelebration.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/PlayerActivity.h"
#include "map/ground/PlayerView.h"
#include "map/things/ThingCtrller.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"
#include "ui/motion/EFX.h"

namespace {

const std::string eventName = "NewLevelScene";

// False when the player has left, or has reached another level. Then the window of that level comes first.
bool IsItsTurn(const Ref<TownStay>& stay)
{
  return stay && PopupProxy::Instance()->CurrentPanelName() == eventName;
}

std::vector<BlockInfoPtr> NewLand()
{
  return BlockProxy::Instance()->GetAll(
      [](const BlockInfo& land) { return land.bUnlock && !land.isShown(); });
}

std::vector<Ref<ThingCtrller>> NewHouses()
{
  auto houses = Scene::FindComponents<ThingCtrller>();
  std::erase_if(houses, [](const auto& thing) { return !thing->WillWake(); });
  return houses;
}

std::vector<std::pair<Grid, Grid>> NewAreas()
{
  std::vector<std::pair<Grid, Grid>> areas;
  for (const auto& land : NewLand()) areas.push_back(land->Corners());
  for (const auto& house : NewHouses()) areas.emplace_back(*house->sGrid(), *house->eGrid());
  return areas;
}

void WakeHouses(const std::vector<Ref<ThingCtrller>>& houses)
{
  // Both corners belong to the house, hence the added 1: from (2, 3) to (4, 5) it covers 3 by 3
  // cells.
  for (const auto& house : houses)
    EFX::Instance()->Attach(house->object(), FX::EF_jianzhushengji, {},
                            *house->eGrid() - *house->sGrid() + Grid(1, 1));
}

}  // namespace

void NewLevelScene::Queue()
{
  // The check keeps Begin from being registered again with each new level.
  if (!Messenger::HasListener(eventName)) Messenger::AddListener(eventName, &NewLevelScene::Begin);
  PopupProxy::Instance()->AddPopUpEvent(eventName, eventName, PopupPriority::NewLevelScene);
}

bool NewLevelScene::IsOver()
{
  return !PopupProxy::Instance()->IsWaitingOrShown(eventName);
}

void NewLevelScene::Begin(const std::string&, const Args&)
{
  // Ignores a second event while the scene is playing.
  if (!playedIn_ && MapCtrller::I) MapCtrller::I->StartRoutine(Play());
}

Routine NewLevelScene::Play()
{
  const Ref<TownStay> stay = playedIn_ = TownStay::Now();
  try {
    co_await Show();
  } catch (...) {
    // The error ends here, so that the pop-up is still closed below and doesn't hold up the queue.
    ReportError(typeid(NewLevelScene));
  }
  if (!stay) co_return;
  playedIn_ = {};
  PlayerView::EndScene();
  if (!IsItsTurn(stay)) co_return;
  TownLook::Renew();  // if the scene has failed
  PopupProxy::Instance()->CloseWindow(eventName);
}

// The camera shows the closed land and houses, and then how they open.
Routine NewLevelScene::Show()
{
  constexpr float before = 0.7f, leavesRise = 0.4f, after = 2;
  const Ref<TownStay> stay = TownStay::Now();
  // Also true when the turn is lost; otherwise the routine could go on waiting for a scene that
  // nobody will see. So the turn must be checked after each such wait.
  const std::function<bool()> isFree = [stay] {
    return !IsItsTurn(stay) || PlayerActivity::IsFree(eventName);
  };
  co_await Until(isFree);
  if (!IsItsTurn(stay)) co_return;
  const auto areas = NewAreas();
  if (areas.empty()) co_return TownLook::Renew();

  PlayerView::BeginScene();
  Focus::I->ShowAll(areas);
  co_await Seconds(Focus::I->transitionDuration + before);
  if (!IsItsTurn(stay)) co_return;
  const auto land = NewLand();
  for (const auto& block : land) LandCelebration::Begin(*block);
  if (!land.empty()) co_await Seconds(leavesRise);
  if (!IsItsTurn(stay)) co_return;
  // Collected before the town is renewed, because the choice depends on WillWake, which the
  // renewal may change.
  const auto houses = NewHouses();
  TownLook::Renew();
  WakeHouses(houses);
  const Vec2 belowTheLand(static_cast<float>(Screen::width) / 2, 0);
  if (!land.empty()) Tell::MessageAt(belowTheLand, "extensions_succeed");
  co_await Seconds(after);
  co_await Until(isFree);
}
