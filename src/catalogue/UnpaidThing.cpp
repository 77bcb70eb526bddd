#include "catalogue/UnpaidThing.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/FeatureAnswers.h"
#include "map/ground/CellMarks.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ManipulateUI.h"
#include "map/things/UtilityItemManager.h"
#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/input/Input.h"
#include "ui/drag/tk2dUIItemWrapper.h"
#include "ui/parts/Utility.h"

REFLECT(UnpaidThing, Component)

using KelEngine::UI::UIModule;

namespace {

EntityData PriceOf(int defId)
{
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, defId);
  const bool isOwned = ItemProxy::Automatic()->GetItemCount(defId) > 0;
  return {row ? row->moneyType : "", isOwned ? 0 : Module_item_storeConfigX::GetRealTimePrice(row)};
}

// Where the next one of a thing is offered: pieces of a path or fence are joined, trees and lamps are apart.
enum class NextOne { None, Joined, Apart };

NextOne AfterOne(int defId)
{
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  return row ? static_cast<NextOne>(row->serial) : NextOne::None;
}

bool IsPiece(int defId)
{
  return AfterOne(defId) == NextOne::Joined;
}

// A fence has a direction, a path has none.
bool IsFence(int defId)
{
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  return IsPiece(defId) && row->rotatable;
}

PutItemOrient Along(const Grid& way)
{
  return way.X() != 0 ? PutItemOrient::West : PutItemOrient::East;
}

bool StandsAt(int defId, const Grid& cell)
{
  return MapCtrller::I->GetThingOnMap(
             [&](const ThingOnMap& thing) { return thing.DefID == defId && thing.IsIn(cell); }) != nullptr;
}

int Length(const Grid& way)
{
  return std::abs(way.X()) + std::abs(way.Y());
}

}  // namespace

Ref<UnpaidThing> UnpaidThing::New(const PutItemPtr& item, const Grid& cell, Buy buy)
{
  Forget();
  const auto thing = GameDragDropThing::New(item);
  if (!thing) return {};
  const auto self = thing->object()->Add<UnpaidThing>();
  self->thing_ = thing;
  self->item_ = item;
  self->buy_ = buy;
  self->PutAt(cell);
  self->object()->Add<Collider>();
  self->touch_ = self->object()->Add<TouchItem>();
  self->touch_->onDown += {self.get(), &UnpaidThing::TakeUp};
  self->touch_->onRelease += {self.get(), &UnpaidThing::LetGo};
  tk2dUIItemWrapper::GetMyWrap(self->object());  // so a tap on it doesn't count as a tap on the map
  MapCtrller::I->ClickBlockCallback = {self.get(), &UnpaidThing::OnMapTapped};
  MapCtrller::I->thingToPlace = self->object();
  return waiting_ = self;
}

void UnpaidThing::Forget()
{
  if (const auto thing = std::exchange(waiting_, {})) thing->object()->DestroyNow();
}

bool UnpaidThing::EndDrag()
{
  if (!waiting_ || !waiting_->isDragged_) return false;
  Forget();
  return true;
}

void UnpaidThing::Offer(const PutItemPtr& item, const Grid& cell, Buy buy, const Grid& step)
{
  const auto self = New(item, cell, buy);
  if (!self) return;
  self->step_ = step;
  self->before_ = cell - step;
  self->FollowRow();
  constexpr float bar = 150;
  self->ShowBeside({0, bar});
  self->Ask();
}

void UnpaidThing::PutDown(const PutItemPtr& item, const Grid& cell, Buy buy)
{
  Forget();
  BuyOne(item, cell, buy);
}

std::string UnpaidThing::BuyOne(const PutItemPtr& item, const Grid& cell, Buy buy, const Grid& step)
{
  const int defId = item->itemDefId();
  const bool wasFree = PriceOf(defId).count == 0;
  if (!buy(item, cell)) return "";
  // Whoever puts his last stored bench into the town again doesn't want to buy another one.
  if (wasFree && !IsPiece(defId) && PriceOf(defId).count > 0) return "";
  return OfferNext(item, cell, buy, step);
}

void UnpaidThing::Leave(const PutItemPtr& item, const Grid& cell, Buy buy)
{
  const auto self = New(item, cell, buy);
  if (!self) return;
  self->isBesideShop_ = true;
  self->stay_ = TownStay::Now();
  self->ShowBesideShop();
}

void UnpaidThing::ShowBesideShop() const
{
  UIModule::Instance()->GetWindow(WindowName::ThingFactoryUI)->Open();
  constexpr float shop = 540;
  ShowBeside({shop, 0});
}

void UnpaidThing::ShowBeside(Vec2 window) const
{
  const Grid last = ConstructionManager::GetConstructionEndGrid(item_->itemDefId(), cell_, item_->orient());
  if (Focus::I) Focus::I->ShowBeside(window, {MapMath::AreaOf(cell_, last)});
}

// When another window opens after the shop, that window is more important, so the thing doesn't ask.
void UnpaidThing::AwaitShop()
{
  if (isDragged_ || UIModule::Instance()->IsOpen(WindowName::ThingFactoryUI)) return;
  isBesideShop_ = false;
  if (stay_ && !OpenPanelManager::Instance()->HasOpenWindow()) return Ask();
  if (stay_) Tell::Message("place_hint_unpaid");
  object()->Destroy();
}

void UnpaidThing::Ask()
{
  const auto cost = std::make_shared<EntityData>(PriceOf(item_->itemDefId()));
  const Delegate<void()> yes(this, &UnpaidThing::Yes), no(this, [this] { object()->Destroy(); });
  constexpr bool closesOnMap = false, isAskedOnce = true;  // so that `no` isn't called after `yes`
  UIModule::Instance()
      ->GetWindow(WindowName::ManipulateUI)
      ->SetPanelMode(PanelMode::PopUp, false, closesOnMap)
      ->Open({static_cast<int>(ManipulateUI::ManipulateType::BuyItem), cost, yes, no, isAskedOnce});
}

void UnpaidThing::Yes()
{
  thing_->CheckPlace();
  const EntityData price = PriceOf(item_->itemDefId());
  if (thing_->canPut() && price.bOk()) {
    Forget();
    const std::string whyOver = BuyOne(item_, cell_, buy_, step_);
    if (!whyOver.empty()) Tell::Message(whyOver);
    return;
  }
  StressReason();
  Ask();
  if (!thing_->canPut()) return;
  // Players buy many pieces of a path, with one tap after the other. In the store such taps could pay gems.
  if (IsPiece(item_->itemDefId())) return Tell::Message(Utility::GetCurrentNotEnoughText(price.itemDefId));
  FeatureAnswers::OpenRecharge(price.itemDefId, true);
}

void UnpaidThing::StressReason() const
{
  for (const auto& marks : object()->GetInChildren<CellMarks>()) marks->StressReason();
}

std::string UnpaidThing::OfferNext(const PutItemPtr& item, const Grid& cell, Buy buy, const Grid& step)
{
  const int defId = item->itemDefId();
  const ConstructionManager& rules = *ConstructionManager::Instance();
  const bool isPiece = IsPiece(defId);
  if (AfterOne(defId) == NextOne::None || (!isPiece && !PriceOf(defId).bOk())) return "";
  if (const int code = rules.CanDragAndDrop(defId); code != 0)
    return ConstructionCanntDragCode::GetText(code);
  const int far = isPiece ? 1 : 2;
  std::vector<Grid> steps{step, Grid(0, -far), Grid(far, 0), Grid(0, far), Grid(-far, 0)};
  if (!isPiece && !StandsAt(defId, cell - step)) steps.erase(steps.begin());
  if (IsFence(defId))
    std::stable_partition(steps.begin(), steps.end(),
                          [&](const Grid& way) { return Along(way) == item->orient(); });
  std::stable_partition(steps.begin(), steps.end(),
                        [&](const Grid& way) { return StandsAt(defId, cell - way); });
  for (const Grid& way : steps) {
    const Grid next = cell + way;
    if (rules.CanPut(defId, next, item->orient(), {}) != 0) continue;
    Offer(std::dynamic_pointer_cast<PutItem>(item->Clone({})), next, buy, way);
    return "";
  }
  const Grid ahead = cell + steps.front();
  return isPiece ? rules.WhyNot(defId, ahead, ahead, {}) : "";
}

void UnpaidThing::OnDestroy()
{
  TouchItems::onInputUpdate -= {this, &UnpaidThing::Follow};
  MapStatus::Instance()->LeaveDrag();
  if (MapCtrller::I) MapCtrller::I->ClickBlockCallback = {};
}

// When the player switches to another window, the system lets go of the thing for him.
void UnpaidThing::OnFocus(bool focused)
{
  if (!focused) EndDrag();
}

// The place of the thing

void UnpaidThing::PutAt(const Grid& cell)
{
  cell_ = cell;
  thing_->UpdatePosition(cell);
  const Grid way = cell - before_;
  const int defId = item_->itemDefId();
  constexpr int farthest = 8;  // the next tree must still be seen
  const bool isNext = IsPiece(defId) ? Length(way) == 1 : StandsAt(defId, before_) && Length(way) <= farthest;
  if (!isNext) return;
  step_ = way;
  FollowRow();
}

// Turns a piece of fence so that it goes on from the piece before it.
void UnpaidThing::FollowRow()
{
  const int defId = item_->itemDefId();
  if (IsFence(defId) && StandsAt(defId, before_)) thing_->Turn(Along(step_));
}

void UnpaidThing::OnMapTapped(const Grid& cell)
{
  const auto* places = UtilityItemManager::ItemConstrainGrids(*item_);
  PutAt(places ? MapMath::nearestGrid(cell, *places).value_or(cell) : cell);
}

void UnpaidThing::TakeUp()
{
  MapStatus::Instance()->EnterDrag();
  const Vec2 middle = (cell_.Position() + (cell_ + Grid(1, 1)).Position()) / 2;
  grip_ = middle - MapCtrller::I->ScreenToWorldPoint(touch_->touchPosition);
  TouchItems::onInputUpdate.AddOnce({this, &UnpaidThing::Follow});
}

void UnpaidThing::Follow()
{
  if (!MapCtrller::I) return;
  if (isBesideShop_ && !isDragged_) {
    if (std::ranges::none_of(Input::touches, &Touch::isDrag)) return;
    isDragged_ = true;
    UIModule::Instance()->CloseWindow(WindowName::ThingFactoryUI);
  }
  const Grid cell =
      MapCtrller::I->WorldPosToGrid(MapCtrller::I->ScreenToWorldPoint(touch_->touchPosition) + grip_);
  if (!(cell == cell_)) OnMapTapped(cell);
  const Grid margin(2, 2);  // things for the flower shop stay there
  isAside_ = !(cell_ - margin <= cell && cell <= cell_ + margin);
  MapCtrller::I->CheckMoveCameraAtEdge();
}

void UnpaidThing::LetGo()
{
  TouchItems::onInputUpdate -= {this, &UnpaidThing::Follow};
  MapStatus::Instance()->LeaveDrag();
  // If another finger has ended the drag, the player may only want to zoom.
  const bool isDropped = isDragged_ && !isAside_ && !Input::IsTouched();
  // Wait for the end of the touch, as it closes windows.
  if (isBesideShop_) Defer::Frames(1, {this, [this, isDropped] { LeaveHere(isDropped); }});
}

void UnpaidThing::LeaveHere(bool isDropped)
{
  thing_->CheckPlace();
  if (thing_->canPut() && isDropped) {
    const PutItemPtr item = item_;  // `PutDown` destroys this object
    return PutDown(item, Grid(cell_), buy_);
  }
  const bool wasDragged = std::exchange(isDragged_, false);
  // Without the shop it asks.
  if (thing_->canPut()) return UIModule::Instance()->CloseWindow(WindowName::ThingFactoryUI);
  if (wasDragged) ShowBesideShop();
  StressReason();
}

// The whole picture can be touched, and the bar's arrow points to it.
void UnpaidThing::Update()
{
  if (isBesideShop_) AwaitShop();
  thing_->CheckPlace();
  const Bounds picture = thing_->bounds();
  if (picture.empty()) return;
  constexpr float room = 0.5f;  // extra space around it for a finger
  const auto collider = object()->Get<Collider>();
  collider->center = (picture.min + picture.max) * 0.5f - object()->position();
  collider->size = picture.size() + Vec3(room, room, 0);
  const auto window = UIModule::Instance()->GetUIBase(WindowName::ManipulateUI);
  const auto bar = window ? window->object()->Get<ManipulateUI>() : Ref<ManipulateUI>();
  const float words = thing_->canPut() ? 0 : 1;  // 1 while a text above it says why it doesn't fit
  const Vec3 top(picture.center().x, picture.max.y + words, 0);
  if (bar) bar->PointAt(MapCtrller::I->tkCam->WorldToScreen(top).xy());
}
