/*
 * Shows the mine on the map with its finds in bubbles, and collects them. `Init` gives `MineProxy`
 * the callback `FinishedMine`, which redraws animation and bubbles. A click first collects what is
 * there; only an idle, finished mine without finds opens the window. Collecting runs from
 * `HavestAllProduct` through `EntityManager` to `TakeAll`, which empties the mine, sends
 * `ReceiveMine` and adds the experience. Finds and working state live in `MineProxy`, where the
 * window's tools read the same record.
 */
#include "production/mine/MineCtrller.h"

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "engine/loaders/AssetUtility.h"
#include "items/goods/EntityManager.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/MapText.h"
#include "platform/widgets/Ui.h"
#include "production/mine/MineEvent.h"
#include "production/mine/MineProxy.h"
#include "ui/drag/tk2dUIItemWrapper.h"

REFLECT(MineCtrller, ConstructionCtrller2, bubbleList)

REGISTER ThingKinds::Kind(MineProxy::mine, {.controller = ThingKinds::Add<MineCtrller>});

void MineCtrller::Start()
{
  // The mine's data may not be there yet. The bubbles are then hidden, and `Init` draws them again
  // later.
  RefreshBubbles();
  RefreshAnimation();
  StartRoutine(Init());
}

// Wait for the building's record, which may come some frames later.
Routine MineCtrller::Init()
{
  while (!m_Config) co_await Frame();
  auto* const holder = MineProxy::Automatic();
  const Delegate<void()> refresh(this, &MineCtrller::FinishedMine);
  // If the proxy already has the mine's record, it keeps it and only gets this object's callback.
  // Otherwise it is set up with both.
  if (holder->InfoData && holder->InfoData->BuildngInfo) {
    holder->RefreshDropItems = refresh;
  } else {
    holder->InitInfoData(m_Config->buildingDefId, refresh);
  }
  // A tap on one bubble takes all finds, not just the one in it.
  for (Object* bubble : bubbleList ? bubbleList->children() : std::vector<Object*>())
    tk2dUIItemWrapper::AddClick(bubble, {this, &MineCtrller::HavestAllProduct});
  RefreshBubbles();
}

void MineCtrller::RefreshBubbles()
{
  const auto info = MineProxy::Automatic()->InfoData;
  if (!bubbleList) return;
  for (int i = 0; i < bubbleList->childCount(); i++) {
    // Bubbles are matched by name, `children_0` with the first find, so their order under the
    // parent doesn't matter and a missing name is skipped.
    const auto bubble = bubbleList->Find("children_" + std::to_string(i));
    if (!bubble) continue;
    // With 2 finds and 4 bubbles, `children_2` and `children_3` are hidden. Finds beyond the last
    // bubble aren't shown but are still collected.
    const bool isThere = info && i < static_cast<int>(info->Rewards.size()) && info->Rewards[i] &&
                         info->Rewards[i]->itemDefId > 0;
    bubble->SetActive(isThere);
    if (!isThere) continue;
    if (const auto count = bubble->Find("TheBubble/Count"))
      count->Get<MapText>()->text = std::to_string(info->Rewards[i]->count);
    const Ref<MapSprite> picture = bubble->Find("TheBubble/Sprite")
                                       ? bubble->Find("TheBubble/Sprite")->Get<MapSprite>()
                                       : Ref<MapSprite>();
    if (picture) picture->image = nullptr;  // a thing without a picture must not show that of the last find
    // The texture may come later, so the callback holds just the picture and uses neither the loop
    // index nor this controller.
    AssetUtility::GetGoodsSprite(info->Rewards[i]->itemDefId, [picture](const TexturePtr& texture) {
      if (picture) picture->image = MapSprite::FromTexture(texture, Pivot::Center);
    });
  }
}

void MineCtrller::RefreshAnimation()
{
  SkeletonAnimationWrap::Play(SelfAnimator, MineProxy::Automatic()->NeedPlayWorkingAnim ? "working" : "idle",
                              "default", 0, false, {}, true);
}

void MineCtrller::FinishedMine()
{
  RefreshAnimation();
  RefreshBubbles();
}

void MineCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  if (Session::Mode() != GameMode::Self) return;
  if (Focus::I)
    Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                          static_cast<float>(m_NormalSourceSize));
  // Finds go before the window: while some are left, a click collects them.
  if (MineProxy::Instance()->AvailableRewordCount() > 0) {
    HavestAllProduct();
  } else if (isCollecting_) {
    BeginCollecting();  // the player taps one find after the other, but the first tap has taken them all
  } else if (state == static_cast<int>(ConstructionState::Finish) && !MineProxy::Instance()->isWorking) {
    ShowMinePanel();
  }
}

// What the mine gave lies above it, where the counters at the top must not hide it. Its tools need room
// below and beside it.
bool MineCtrller::_UseDefaultMoveOnClick(ClickMove& move)
{
  // `halfTool` and `beside` are in units of the interface, and `unit` turns them into screen
  // pixels. With a pixel size of 0.5, `unit` is 2 and `aside` is 700, so on a screen 1920 wide the
  // mine's x is kept between 700 and 1220.
  constexpr float highest = 0.55f, halfTool = 70, beside = 350;
  const Vec2 screen(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
  const float unit = 1 / Ui::pixelSize(), aside = beside * unit;
  const Vec2 at = GetCenterScreenPosByGrid().xy();
  const Vec2 wanted(std::clamp(at.x, aside, screen.x - aside),
                    std::clamp(at.y, (toolsBelow + halfTool) * unit, highest * screen.y));
  if (Session::Mode() != GameMode::Self || wanted == at)
    return ConstructionCtrller2::_UseDefaultMoveOnClick(move);
  move.needMove = true;
  // The camera goes to the point that must become the centre for the mine to land on `wanted`. On
  // a screen 1920 wide, with the mine at x 300 and 700 wanted, that is 960 + 300 - 700 = 560;
  // everything moves right by 400.
  move.dstPosition = Vec3(MapMath::ScreenToWorldPoint(screen / 2 + at - wanted));
  return true;
}

void MineCtrller::ShowMinePanel()
{
  Messenger::Broadcast(MineEvent::OpenMinePanel, {Ref<MineCtrller>(this)});
}

// Takes everything. If a depot is full, it takes nothing.
void MineCtrller::HavestAllProduct()
{
  const auto info = MineProxy::Instance()->InfoData;
  if (Session::Mode() != GameMode::Self || !info) return;
  EntityList found;
  for (const auto& reward : info->Rewards) {
    if (reward) found.push_back(*reward);
  }
  // `Rewards` isn't touched until `TakeAll` is called back, so finds that couldn't be taken stay
  // in the mine for a later tap.
  if (!found.empty()) EntityManager::Instance()->Do(found, EntityParam({this, &MineCtrller::TakeAll}));
}

void MineCtrller::TakeAll()
{
  auto* const holder = MineProxy::Instance();
  // Count before the list is cleared, as the experience depends on it: 3 pieces at 5 each give 15.
  const int count = holder->AvailableRewordCount();
  // Both flags must be down before `FinishedMine`, which picks the animation by
  // `NeedPlayWorkingAnim`.
  holder->isWorking = holder->NeedPlayWorkingAnim = false;
  holder->InfoData->Rewards.clear();
  const int experience = Experience() * count;
  FinishedMine();
  BeginCollecting();
  // Tell the server first: a new level may open features that send requests too.
  Messenger::Broadcast(MineEvent::ReceiveMine);
  UserDataManager::Instance()->AddUserExp(experience, true);
}

bool MineCtrller::TryToHarvestProduct(int itemIndex)
{
  auto* const holder = MineProxy::Instance();
  const auto info = MineProxy::Automatic()->InfoData;
  if (!info || itemIndex < 0 || itemIndex >= static_cast<int>(info->Rewards.size())) return false;
  const auto reward = info->Rewards[itemIndex];
  // Check before anything changes, because the find leaves the mine before it is handed over. When
  // this method returns false, mine and depot are as they were.
  if (!reward || !EntityManager::Instance()->Check(*reward)) return false;
  holder->isWorking = false;
  const int experience = Experience();
  // `reward` was copied from the list above, since it is still needed after the mine has given it
  // up.
  info->GainReward(itemIndex);
  RefreshBubbles();
  EntityManager::Instance()->Do(*reward);
  // Do this last: the presents of a new level may fill the depot.
  UserDataManager::Instance()->AddUserExp(experience, true);
  return true;
}

// Experience for each piece that the last tool has found.
int MineCtrller::Experience()
{
  const int tool = MineProxy::Automatic()->CurConsumeItemId;
  // The row is found by the tool's id. Without a row the experience is 0, and collecting goes on.
  const auto* row = ConfigManager::Find(&Vd_building_mine_dropConfig::mineId, tool);
  return row ? row->exp : 0;
}
