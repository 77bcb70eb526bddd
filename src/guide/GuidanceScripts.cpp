// Methods that the guide table calls by their names when a step begins. They adapt the guide to the player's
// town.

#include <algorithm>

#include "config/VadiriZuz.h"
#include "config/data/npcs.h"
#include "core/basics/ObjectUtility.h"
#include "core/grid/CommonItemID.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCManager2.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "farm/FlowerCtrller.h"
#include "farm/PlantRequests.h"
#include "guide/BeginnerGuidance.h"
#include "guide/GuideTrigger.h"
#include "guide/InstructorGuidance.h"
#include "guide/LessonOffers.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FriendProxy.h"
#include "items/town/GuideEvent.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/PlayerActivity.h"
#include "market/TradingSystemShopInfoHelper.h"
#include "market/TradingSystemShopUI.h"
#include "net/AppData.h"
#include "orders/letters/OrderHandler.h"
#include "orders/letters/OrderProxy.h"
#include "orders/letters/TrackProxy.h"
#include "orders/trains/TrainCtrllerProxy.h"
#include "orders/trains/TrainOrderProxy.h"
#include "platform/base/Format.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "shop/FlowerReadyBuyData.h"
#include "shop/FlowerStandProxy.h"
#include "ui/tips/UIAnimationHelper.h"

using KelEngine::UI::UIModule;

namespace {

constexpr float longestEntrance = 30;

MapCtrller::Things ThingsOf(int subtype)
{
  return MapCtrller::I ? MapCtrller::I->GetThingsOnMap(
                             [=](const ThingOnMap& thing) { return thing.Subtype == subtype; })
                       : MapCtrller::Things();
}

// Ends a scene that the camera has followed. Opening the main screen starts the next step, so this step must
// be marked as done before. Otherwise it would be shown again.
void EndScene(const BeginnerGuidance::Row& guide)
{
  BeginnerGuidance* const guidance = BeginnerGuidance::Instance();
  const auto isShown = [&] { return guidance->CurrentGuide() == guide; };
  if (isShown()) guidance->TellServer(guide->guideGroup, guide->step);
  if (Focus::I) Focus::I->Deattach();
  BeginnerGuidance::ShowMainUI();
  if (isShown()) guidance->TakeATry(false);
}

// Returns a function that ends the scene once. If nobody calls it, the scene ends after `longest` seconds, as
// the main screen is hidden until then.
Delegate<void()> EndOfScene(const BeginnerGuidance::Row& guide, float longest)
{
  const auto isOver = std::make_shared<bool>(false);
  const Delegate<void()> end(TownStay::Now(), [guide, isOver] {
    if (!std::exchange(*isOver, true)) EndScene(guide);
  });
  Defer::Seconds(longest, end);
  return end;
}

MapCtrller::Things RipeFlowers()
{
  auto all = ThingsOf(CommonItemID::FieldFlower_SubType);
  std::erase_if(all, [](const ThingOnMapPtr& thing) {
    const auto flower = thing->Trans ? thing->Trans->Get<FlowerCtrller>() : Ref<FlowerCtrller>();
    return !flower || flower->status != FlowerCtrller::Status::Maturity;
  });
  return all;
}

BuildingWorkmenInfoPtr FindWorkshop(int building)
{
  const auto all = BuildingWorkmenProxy::Instance()->workmenList();
  const auto found = std::ranges::find_if(all, [=](const BuildingWorkmenInfoPtr& info) {
    return info->myBuidlingInfo->building->buildingDefId == building;
  });
  return found == all.end() ? nullptr : *found;
}

// Whether the player has made something there. Posies are always counted, other products since the login.
bool IsUsed(const BuildingWorkmenInfoPtr& workshop)
{
  return workshop && std::ranges::any_of(workshop->produces, [](const BuildingProducePtr& product) {
           return product->ProduceCount > 0;
         });
}

// The same, also before the login: then the player has such products, or they are being made.
bool HasMadeSomething(const BuildingWorkmenInfoPtr& workshop)
{
  return IsUsed(workshop) ||
         (workshop && (workshop->slotQueue->isWorking() ||
                       std::ranges::any_of(workshop->produces, [](const BuildingProducePtr& product) {
                         return ItemProxy::Instance()->GetItemCount(product->config->produceId()) > 0;
                       })));
}

bool AreTraysFull(int workshop)
{
  const auto info = FindWorkshop(workshop);
  return info && !info->slotQueue->CanAddProduct();
}

bool IsBuilt(int house)
{
  const auto known = BuildingProxy::Instance()->GetBuildingByBuildingDefId(house);
  return known && ServerTime::Until(known->building->effectiveTime) <= 0;
}

// Whether the player has ever put something on the market.
bool IsUsed(const TradingSystemShopInfo& shop)
{
  return shop.slotsCountOnShelve() > 0 || shop.shopExp() > 0;
}

bool HasLoadedWagon(int train)
{
  const auto info = TrainOrderProxy::Automatic()->GetTrainOrderInfoByBoardId(train, true);
  const auto wagons = info ? info->carbinInfo() : std::vector<TrainCarbinInfoPtr>();
  return std::ranges::any_of(wagons, [](const auto& wagon) { return wagon->isComplete(); });
}

bool IsLetterOnItsWay()
{
  const OrderProxy& orders = *OrderProxy::Instance();
  return orders.IsGamingGetOrderReward && !orders.HasRewardOnTruck();
}

// The setting with the step before June speaks of the pay for a letter. While the truck is away, she first
// says when it comes back.
const char* AfterLetter()
{
  return IsLetterOnItsWay() ? "ifLetterIsOnItsWayGoOn" : "ifLetterIsSentGoOn";
}

}  // namespace

// Ends this step and starts the next one.
void BeginnerGuidance::End(const Row& guide)
{
  TellAndTry({guide->guideGroup, guide->step});
}

// Shows what comes after this step. If nothing comes now, the step that was shown is forgotten.
void BeginnerGuidance::GoOnFrom(int group, int step)
{
  TellServer(group, step);
  if (!TakeATry(false)) currentGuide = nullptr;
}

// Goes on after the step whose group and number are in two settings. Without these settings it goes on
// normally. Some methods have such a step in their names, for example "JumpTo7_1". Scripts use these names,
// so they stay, but only the settings tell where the guide goes on.
void BeginnerGuidance::Jump(const Row& guide, const char* setting)
{
  const int group = VadiriZuz::ConstValue(std::string(setting) + "_Group"),
            step = VadiriZuz::ConstValue(std::string(setting) + "_Step");
  if (group == VadiriZuz::noNumber || step == VadiriZuz::noNumber) return End(guide);
  GoOnFrom(group, step);
}

// The player has already done without help what this lesson teaches.
void BeginnerGuidance::SkipLesson(const Row& guide)
{
  TellServer(guide->guideGroup, FindKeyStepIndex(guide->guideGroup));
  GoOnFrom(guide->guideGroup, FindStepsByGroup(guide->guideGroup).back()->step);
}

// The player may tap any ripe flower, not only the one with the arrow.
void BeginnerGuidance::attachTriggersOnAllFlowers(const Row& guide)
{
  AttachTriggersOnAll(guide, [] { return RipeFlowers(); });
}

Ref<Object> BeginnerGuidance::WantedCrop()
{
  const Row& guide = Instance()->currentGuide;
  if (!IsEnable() || !guide || guide->additionalLogic != "attachTriggersOnAllFlowers") return {};
  const auto ripe = RipeFlowers();
  return ripe.empty() ? Ref<Object>() : ripe.front()->Trans;
}

void BeginnerGuidance::attachTriggersOnFieldsWithoutFlowers(const Row& guide)
{
  AttachTriggersOnAll(guide, [] {
    auto all = ThingsOf(CommonItemID::Bed_SubType);
    std::erase_if(all, [](const auto& thing) { return MapCtrller::I->GetFlowerByGrid(thing->Start); });
    return all;
  });
}

// If there is nothing left to tap, this step is skipped. If the next step needs a tool that would open by
// this tap, that is skipped too.
void BeginnerGuidance::AttachTriggersOnAll(const Row& guide, Things (*find)())
{
  Defer::Frames(1, {TownStay::Now(), [this, guide, find] {
                      if (!IsShown(guide)) return;
                      const auto all = find();
                      for (const auto& thing : all) InstructorGuide->addTrigger(guide, thing->Trans);
                      if (!all.empty()) return;
                      const Row next = GetNextStep(guide);
                      const bool isForTool = next && next->endUIPanel == WindowName::PlantUI;
                      if (isForTool) TellServer(guide->guideGroup, guide->step);
                      End(isForTool ? next : guide);
                    }});
}

bool BeginnerGuidance::HasFreeBed() const
{
  return HasEmptyField() || !RipeFlowers().empty();
}

void BeginnerGuidance::doesGatherNeedBackTrack()
{
  IsBackTrack = !RipeFlowers().empty();
}

// June stays at the beds until all are sown, or until the player has none of these seeds left.
void BeginnerGuidance::doesSowingNeedBackTrack()
{
  const int seeds = currentGuide ? ItemProxy::Automatic()->GetItemCount(currentGuide->parentLevel) : 0;
  IsBackTrack = seeds > 0 && HasEmptyField();
}

// Shows its dialog after the player has used a window: the one that is open, or else the next one. June waits
// until it is closed. If it has led the player to a thing, she also waits until the player has done something
// there.
void BeginnerGuidance::deferredDialogOrPopupAnim(const Row& guide)
{
  IsDialogOrPopupAnimDeferred = true;
  const Delegate<void()> waitForEnd(TownStay::Now(), [this, guide] {
    UIBasePanel::OnOpenedForGuide = {};
    StartRoutine(TalkWhenFree(guide));
  });
  if (OpenPanelManager::Instance()->HasOpenWindow()) return waitForEnd();
  UIBasePanel::OnOpenedForGuide = waitForEnd;
}

// The script of a new lesson only runs after the wait. So it can still leave out what the player has done
// meanwhile.
Routine BeginnerGuidance::TalkWhenFree(Row guide, bool isNew)
{
  const Ref<TownStay> stay = TownStay::Now();
  do {
    co_await Frame();
  } while (stay && IsShown(guide) && !LessonOffers::Instance()->HasTime());
  if (!stay || !IsShown(guide) || !std::exchange(IsDialogOrPopupAnimDeferred, false)) co_return;
  isNew ? Present(guide) : OpenGuidance(guide, GuideType::Dialog, true);
}

void BeginnerGuidance::accelarateUnmature(const Row& guide)
{
  const bool isMeant =
      guide->parentLevel < 1 || guide->parentLevel >= UserDataManager::Automatic()->UserLevel();
  const int now = ServerTime::Now();
  PlantProxy* const plants = PlantProxy::Automatic();
  const auto isGrowing = [=](const PlantInfo& plant) { return isMeant && plant.plant->harvestTime > now; };
  for (const PlantInfoPtr& plant : plants->FindAll(isGrowing)) {
    std::make_shared<PlantFreeSpeedUpReq>(AppData::USER_ID, plant->startGrid, now)->Do();
    plants->PayForSpeedUp(plant->startGrid);
    if (const auto flower = FlowerCtrller::At(plant->startGrid)) flower->switchToMaturity();
  }
  End(guide);
}

void BeginnerGuidance::closeBuildingWorkmenIfPossible(const Row& guide)
{
  if (UIModule::Instance()->IsOpen(WindowName::BuildingWorkmenPanel))
    UIModule::Instance()->CloseWindow(WindowName::BuildingWorkmenPanel);
  TellServer(guide->guideGroup, guide->step);
}

// The player may have filled them with something else. Or the player left the lesson after putting the
// biscuits in: then June doesn't ask for more of them.
void BeginnerGuidance::ifTraysAreFullGoOn(const Row& guide)
{
  const bool wasHere = IsCompleted(guide);
  if (wasHere && HasMadeSomething(FindWorkshop(guide->parentLevel))) return End(guide);
  StartRoutine(WatchTrays(guide));
}

Routine BeginnerGuidance::WatchTrays(Row guide)
{
  constexpr float pause = 0.5f;
  const Ref<TownStay> stay = TownStay::Now();
  while (stay && IsShown(guide) && !AreTraysFull(guide->parentLevel)) co_await Seconds(pause);
  if (stay && IsShown(guide)) End(guide);
}

// The player may have filled the stand before June asks for that. Then it has no place until all is sold.
void BeginnerGuidance::ifStandIsSellingGoOn(const Row& guide)
{
  const auto& all = FlowerStandProxy::Instance()->floweGoodsList;
  const auto sold =
      std::ranges::find_if(all, [](const auto& goods) { return ServerTime::Until(goods->harvestTime) > 0; });
  if (sold == all.end()) return;
  SellFlowerDefindId = (*sold)->itemDefId;  // the first customer carries it
  Jump(guide, "ifStandIsSellingGoOn");
}

// The player may have made something there while June waited.
void BeginnerGuidance::ifWorkshopIsUsedGoOn(const Row& guide)
{
  if (IsUsed(FindWorkshop(guide->parentLevel))) End(guide);
}

bool BeginnerGuidance::HasMaterials(const Row& guide)
{
  if (guide->endUIPanel.empty()) return true;
  if (guide->endUIPanel == WindowName::OrderPanel) {
    const auto board = OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, false);
    return !board || OrderProxy::Instance()->HasSomethingToDo(*board);
  }
  const auto workshop = FindWorkshop(guide->parentLevel);
  return !workshop || std::ranges::any_of(workshop->produces, [](const BuildingProducePtr& product) {
    return product->isUnlock() && std::ranges::all_of(product->needMaterial, &EntityData::bOk);
  });
}

// The player has left the game after placing the house. Or a new level has interrupted the lesson, and the
// player has learned to use the house without help.
void BeginnerGuidance::ifHouseIsThereGoOn(const Row& guide)
{
  const bool isLate = UserDataManager::Instance()->UserLevel() > guide->triggerValue;
  if (isLate && HasMadeSomething(FindWorkshop(guide->parentLevel))) return SkipLesson(guide);
  if (BuildingProxy::Instance()->HasAll(guide->parentLevel)) Jump(guide, "ifHouseIsThereGoOn");
}

// The step lasts from the beginning of the work until the ribbon is cut.
void BeginnerGuidance::sayWhenHouseIsBuilt(const Row& guide)
{
  StartRoutine(WatchHouse(guide));
}

Routine BeginnerGuidance::WatchHouse(Row guide)
{
  constexpr float pause = 0.25f;
  const Ref<TownStay> stay = TownStay::Now();
  // Her first text appears a moment after the step has begun.
  while (stay && IsShown(guide) &&
         !(IsBuilt(guide->parentLevel) && InstructorGuide->Box->object()->activeSelf()))
    co_await Seconds(pause);
  if (stay && IsShown(guide)) InstructorGuide->Say("guide_4_3_2");
}

void BeginnerGuidance::ifThereIsNoBlankFieldJumpTo7_1(const Row& guide)
{
  if (HasEmptyField()) return End(guide);
  // Whoever has filled all beds can sow. Otherwise this lesson would come again after the other one, and so
  // on.
  TellServer(guide->guideGroup, FindKeyStepIndex(guide->guideGroup));
  Jump(guide, "ifThereIsNoBlankFieldJumpTo7_1");
}

void BeginnerGuidance::ifThereIsHoneyCombSkipGroup10(const Row& guide)
{
  const std::string garden = VadiriZuz::ConstString("ifThereIsHoneyCombSkipGroup10_HoneyComb");
  const auto isGarden = [&](const ThingOnMap& thing) {
    return std::to_string(thing.DefID).starts_with(garden);
  };
  const bool isThere = !garden.empty() && MapCtrller::I && MapCtrller::I->GetThingOnMap(isGarden);
  if (!isThere) return End(guide);
  Jump(guide, "ifThereIsHoneyCombSkipGroup10");
}

void BeginnerGuidance::ifThereIsNoFlowerStandSkipGroup12(const Row& guide)
{
  const std::string name = "ifThereIsNoFlowerStandSkipGroup12";
  if (Session::Mode() == GameMode::Other) return;
  const int stand = VadiriZuz::ConstValue(name + "_DefineId");
  const int limit = ItemProxy::Instance()->GetRealTimeOwnLimit(stand);
  const int owned =
      limit == VadiriZuz::ConstValue(name + "_DefaultSubType")
          ? ItemProxy::Instance()->GetItemCount(stand)
          : static_cast<int>(BuildingProxy::Instance()->GetBuildingListWithFilterItemSubType(stand).size());
  if (IsCompleted(VadiriZuz::ConstValue(name + "_Group"), VadiriZuz::ConstValue(name + "_Step")))
    return TellServer(guide->guideGroup, guide->step);
  if (owned < limit) return End(guide);
  Jump(guide, name.c_str());
}

void BeginnerGuidance::thingFactoryUILocateTo(const Row& guide)
{
  if (guide->parentLevel == 0) return;
  if (BuildingProxy::Instance()->HasAll(guide->parentLevel)) {
    UIModule::Instance()->CloseWindow(WindowName::ThingFactoryUI);
    // The player may be putting it down just now. The step ends when it stands there.
    const auto stands = [](const ThingOnMapPtr& thing) { return bool(thing->Trans); };
    if (std::ranges::any_of(ThingsOf(ID::ItemSubType(guide->parentLevel)), stands)) End(guide);
    return;
  }
  // June only points at the shop's button, or a button like "Go" shows something in the shop.
  if (!isPointingTheWay_ && !PlayerActivity::IsLed()) deferredAndLocating(guide->parentLevel);
}

void BeginnerGuidance::deferredAndLocating(int defId)
{
  Defer::Frames(2, {TownStay::Now(), [defId] {
                      JumpCenter::Instance()->itemID = defId;
                      UIModule::Instance()
                          ->GetWindow(WindowName::ThingFactoryUI)
                          ->SetPanelMode(PanelMode::PopUp, false, true)
                          ->Open();
                    }});
}

// The first customer comes at once, and the camera follows.
void BeginnerGuidance::followFakeNPCUntilPurchased(const Row& guide)
{
  const Delegate<void()> end = EndOfScene(guide, 12);
  const auto stands = ThingsOf(CommonItemID::FlowerStand_SubType);
  Ref<NPCCtrller2> customer;
  if (!stands.empty()) {
    const auto order = std::make_shared<FlowerReadyBuyData>();
    order->flowerStandDefId = VadiriZuz::ConstValue("followFakeNPCUntilPurchased_FlowerStand");
    order->grid = stands.front()->Start;
    order->selItemDefId = SellFlowerDefindId != 0
                              ? SellFlowerDefindId
                              : VadiriZuz::ConstValue("followFakeNPCUntilPurchased_Flower");
    order->buyCallback = end;
    customer = NPCManager2::Instance()->ForceNPCQuickBuy(order, {}, true, true);
  }
  if (!customer) return end();
  if (Focus::I) Focus::I->Attach(customer->object());
  HideMainUI();
}

// The truck

// The player may have sent the first letter before this lesson, or has left the lesson after that. The player
// gets the pay for it, or has taken it already.
void BeginnerGuidance::ifLetterIsSentGoOn(const Row& guide)
{
  if (OrderProxy::Instance()->HasSentLetter()) Jump(guide, AfterLetter());
}

void BeginnerGuidance::playCarEntranceAnimation(const Row& guide)
{
  if (!TrackProxy::Instance()->GetTruck()) return;
  // The player may have sent one while June waited.
  if (OrderProxy::Instance()->HasSentLetter()) return Jump(guide, AfterLetter());
  TellServer(guide->guideGroup, guide->step);
  const Delegate<void()> end = EndOfScene(guide, longestEntrance);
  HideMainUI();
  const Ref<Object> moving = TrackProxy::Instance()->PlayEntranceAnimation(end);
  Defer::Frames(1, {TownStay::Now(), [moving] {
                      if (Focus::I && moving) Focus::I->Attach(moving);
                    }});
  UIAnimationHelper::Instance()->ClearAll(false);
}

void BeginnerGuidance::attachTriggersOnCar(const Row& guide)
{
  if (guide->relayOnBuildingBehaviour != "OnClickThing") return StartRoutine(WatchTruck(guide));
  Defer::Frames(1, {TownStay::Now(), [this, guide] {
                      const Ref<Object> truck = TrackProxy::Instance()->GetTruck();
                      if (!truck || !IsShown(guide)) return;
                      const auto trigger = GuideTrigger::Put(*truck, InstructorGuide, "GotoNext",
                                                             {guide->guideGroup, guide->step});
                      trigger->Enable("OnClickThing");
                      RecordTrigger(trigger, guide);
                    }});
}

// The truck comes back at any moment. June waits with the next step until the player rests.
Routine BeginnerGuidance::WatchTruck(Row guide)
{
  const Ref<TownStay> stay = TownStay::Now();
  do {
    co_await Frame();
  } while (stay && IsShown(guide) && IsLetterOnItsWay());
  if (stay && IsShown(guide))
    InstructorGuide->Spot->SetActive(false);  // what she has said isn't true any more
  while (stay && IsShown(guide) && !LessonOffers::Instance()->HasTime()) co_await Frame();
  if (stay && IsShown(guide)) End(guide);
}

// The player may have taken it while June waited, or with the button of the main screen.
void BeginnerGuidance::ifPayIsTakenGoOn(const Row& guide)
{
  const OrderProxy& orders = *OrderProxy::Instance();
  const bool isWaiting = orders.IsInitGameWaitClickReward || orders.IsGamingGetOrderReward;
  if (!isWaiting || !OrderHandler::canTrackRewardRequest || orders.IsFirstCompletion) End(guide);
}

// The trains

void BeginnerGuidance::playTrainEntranceAnimation(const Row& guide)
{
  const auto& values = guide->rolePositionValues;
  const int type = values.size() == 1 ? values[0] : OrderBoardType::normal_train_board_id;
  const Ref<Object> train = TrainCtrllerProxy::Instance()->GetTrain(type);
  if (!train) return;
  if (HasLoadedWagon(type)) return SkipLesson(guide);
  const Delegate<void()> end = EndOfScene(guide, longestEntrance);
  HideMainUI();
  if (Focus::I) Focus::I->Attach(train);
  TrainCtrllerProxy::Instance()->PlayTrainEntranceAnimation(type, end);
  UIAnimationHelper::Instance()->ClearAll(false);
}

// The step is about the first wagon that isn't loaded. Fill its name into a copy of the row, as it may be
// another wagon the next time.
void BeginnerGuidance::findFirstEmptyTrainOrderSlot(const Row& guide)
{
  constexpr int last = 3;
  const auto train =
      TrainOrderProxy::Automatic()->GetTrainOrderInfoByBoardId(OrderBoardType::normal_train_board_id, true);
  const auto wagons = train ? train->carbinInfo() : std::vector<TrainCarbinInfoPtr>();
  const auto open = std::ranges::find_if(wagons, [](const auto& wagon) { return !wagon->isComplete(); });
  const int number = std::min(static_cast<int>(open - wagons.begin()) + 1, last);
  const auto filled = std::make_shared<Vd_game_guideConfig>(*guide);
  filled->endTargetDisplay = Format(guide->endTargetDisplay, {number});
  for (std::string& target : filled->endTargets) target = Format(target, {number});
  currentGuide = filled;
}

// The step shows the robot friend in the friends' window. It also ends when a visit begins.
void BeginnerGuidance::updateChildFindingWithRobotName(const Row& guide)
{
  const auto filled = std::make_shared<Vd_game_guideConfig>(*guide);
  if (guide->endBehaviour.find('$') == std::string::npos)
    filled->endBehaviour += std::string("|$") + GuideEvent::FirendHomeEnter;
  currentGuide = filled;
  StartRoutine(PointAtRobot(filled));
}

// The list fills its cells only after the window has opened. When the player chooses another tab or scrolls,
// the robot's cell shows somebody else.
Routine BeginnerGuidance::PointAtRobot(Row guide)
{
  const Ref<TownStay> stay = TownStay::Now();
  const std::string robot = std::to_string(FriendProxy::Instance()->RobotFriendUID());
  Ref<Object> shown;
  for (;;) {
    co_await EndOfFrame();
    if (!stay || currentGuide != guide || IsCompleted(guide)) co_return;
    const auto window = Ui::root() ? Ui::root()->Find(guide->endUIPanel) : Ref<Object>();
    auto cell = ObjectUtility::FindGameObject(window, robot);
    if (cell && !cell->activeInScene()) cell = {};
    if (cell == shown) continue;
    shown = cell;
    CleanTriggers();
    ResetAnimators();
    ResetGTip();
    if (!cell) continue;
    guide->endTargetDisplay = cell->path().substr(Ui::root()->path().size() + 1);
    attachEventDelegate(Ui::root(), guide);
  }
}

// The shop isn't known at the login, so June asks the server before she speaks. The player may have opened a
// window, or the last lesson may have ended with a button that leads to one.
void BeginnerGuidance::ifMarketIsUsedSkipGroup11(const Row& guide)
{
  IsDialogOrPopupAnimDeferred = true;
  const auto speak = [this, guide](const TradingSystemShopInfoPtr& shop) {
    if (!IsShown(guide) || !IsDialogOrPopupAnimDeferred) return;
    if (shop && IsUsed(*shop)) return SkipLesson(guide);
    StartRoutine(TalkWhenFree(guide));
  };
  const auto speakAnyway = [speak](FailResponse& response) {
    response.handle = true;  // the player hasn't done anything
    speak(nullptr);
  };
  TradingSystemShopInfoHelper::Instance()->GetShopInfo(AppData::USER_ID, {TownStay::Now(), speak}, -1, true,
                                                       {TownStay::Now(), speakAnyway});
}

// The market's shop appears some time after its window. If something is on sale already, the player knows how
// to do it. If the shop has no free place, there is nothing to tap.
void BeginnerGuidance::waitTradingShopUIOpenedAndIfNoEmptySlotJumpTo11_10(const Row& guide)
{
  TradingSystemShopUI::OnUIRefreshed = {TownStay::Now(), [this, guide] {
                                          if (!UIModule::Instance()->IsOpen(guide->endUIPanel)) return;
                                          TradingSystemShopUI::OnUIRefreshed = {};
                                          if (IsShown(guide)) PointAtShelf(guide);
                                        }};
}

void BeginnerGuidance::PointAtShelf(const Row& guide)
{
  const auto shops = Scene::FindComponents<TradingSystemShopUI>();
  const bool hasGoods = !shops.empty() && shops.front()->HasGoods();
  if (!hasGoods && Ui::root()->Find(guide->endTargetDisplay)) return attachEventDelegate(Ui::root(), guide);
  TellServer(guide->guideGroup, FindKeyStepIndex(guide->guideGroup));
  if (hasGoods) {
    TakeATry(false);
  } else {
    Jump(guide, "waitTradingShopUIOpenedAndIfNoEmptySlotJumpTo11_10");
  }
}

// An advert isn't possible when the window is closed or while another advert runs.
void BeginnerGuidance::ifAdIsDownJumpTo11_9(const Row& guide)
{
  Defer::Frames(1, {TownStay::Now(), [this, guide] {
                      const auto shops = Scene::FindComponents<TradingSystemShopUI>();
                      const bool canAdvertise = UIModule::Instance()->IsOpen(WindowName::TradingSystemUI) &&
                                                !shops.empty() && shops.front()->IsIsAdBtnAvailable();
                      if (canAdvertise) return End(guide);
                      Jump(guide, "ifAdIsDownJumpTo11_9");
                    }});
}
