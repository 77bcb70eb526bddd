#include "catalogue/UnpaidThing.h"

#include <algorithm>

#include "catalogue/ThingFactoryUI.h"
#include "catalogue/ThingRow.h"
#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "map/ground/CellMarks.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ManipulateUI.h"
#include "map/things/UtilityItemManager.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Collider.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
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

void UnpaidThing::Offer(const PutItemPtr& item, const Grid& cell, Buy buy, bool wasDragged)
{
  const auto self = New(item, cell, buy);
  if (!self) return;
  self->wasDragged_ = wasDragged;
  self->Ask();
}

bool UnpaidThing::IsTownCovered()
{
  return OpenPanelManager::Instance()->HasOpenWindow() ||
         (GlobalBubble::I && GlobalBubble::I->IsOverWindows());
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
  ThingFactoryUI::Reopen();
  ThingFactoryUI::ShowTownBeside(Area());
}

Bounds UnpaidThing::Area() const
{
  const Grid end =
      ConstructionManager::Instance()->GetConstructionEndGrid(item_->itemDefId(), cell_, item_->orient());
  Bounds area = MapMath::AreaOf(cell_, end);
  area.Add(thing_->bounds());
  return area;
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
  constexpr float bar = 150;
  if (Focus::I) Focus::I->ShowBeside({0, bar}, {Area()});
  const auto cost = std::make_shared<EntityData>(PriceOf(item_->itemDefId()));
  const Delegate<void()> yes(this, &UnpaidThing::Yes), no(this, [this] { object()->Destroy(); });
  // A path grows with each tap. But nobody wants two lamps for a slow double click.
  constexpr double doubleTap = 0.15, slowDoubleClick = 0.7;
  const bool isPath = ThingRow::KindOf(item_->itemDefId()) == ThingRow::Kind::Joined;
  constexpr bool closesOnMap = false, isAskedOnce = true;  // so that `no` isn't called after `yes`
  UIModule::Instance()
      ->GetWindow(WindowName::ManipulateUI)
      ->SetPanelMode(PanelMode::PopUp, false, closesOnMap)
      ->Open({static_cast<int>(ManipulateUI::ManipulateType::BuyItem), cost, yes, no, isAskedOnce,
              isPath ? doubleTap : slowDoubleClick});
}

void UnpaidThing::Yes()
{
  thing_->CheckPlace();
  const int defId = item_->itemDefId();
  const EntityData price = PriceOf(defId);
  // The player may have moved the map since it was asked. Show first what is being bought.
  if (!MapMath::MapCamera()->view().Contains(Area().center().xy())) return Ask();
  if (thing_->canPut() && price.bOk()) return (wasDragged_ ? PutDown : BuyOne)(item_, cell_, buy_);
  StressReason();
  Ask();
  if (!thing_->canPut()) return;
  // Players buy many pieces of a path, with one tap after the other. In the store such taps could pay gems.
  if (ThingRow::KindOf(defId) == ThingRow::Kind::Joined)
    return Tell::Message(Utility::GetCurrentNotEnoughText(price.itemDefId));
  FeatureAnswers::OpenRecharge(price.itemDefId, true);
}

// Who drags things out of the shop reaches for the next one there, unless this was the last one that may be
// built. But nobody wants to drag each piece of a path.
void UnpaidThing::PutDown(PutItemPtr item, Grid cell, Buy buy)
{
  Forget();
  if (!buy(item, cell)) return;
  const int defId = item->itemDefId();
  ThingRow::Add(defId, cell);
  if (ThingRow::KindOf(defId) == ThingRow::Kind::Joined) {
    OfferNext(item, buy);
  } else if (!BuildingProxy::Instance()->HasAll(defId) &&
             !UIModule::Instance()->IsOpen(WindowName::ThingFactoryUI)) {  // `buy` opens it after some things
    ThingFactoryUI::Reopen();
  }
}

// Who has said yes only says it again.
void UnpaidThing::BuyOne(PutItemPtr item, Grid cell, Buy buy)
{
  Forget();
  const int defId = item->itemDefId();
  const bool wasFree = PriceOf(defId).count == 0;
  if (!buy(item, cell)) return;
  ThingRow::Add(defId, cell);
  const ThingRow::Kind kind = ThingRow::KindOf(defId);
  // Whoever puts the last stored bench into the town again doesn't want to buy another one.
  const EntityData price = PriceOf(defId);
  const bool isEnough = !price.bOk() || (wasFree && price.count > 0);
  if (kind == ThingRow::Kind::None || (kind == ThingRow::Kind::Apart && isEnough)) return;
  const std::string whyOver = OfferNext(item, buy);
  if (!whyOver.empty()) Tell::Message(whyOver);
}

std::string UnpaidThing::OfferNext(const PutItemPtr& item, Buy buy)
{
  const int code = ConstructionManager::Instance()->CanDragAndDrop(item->itemDefId());
  if (code != 0) return ConstructionCanntDragCode::GetText(code);
  const auto cell = ThingRow::NextPlace(*item);
  if (!cell) return ThingRow::WhyOver(*item);
  const auto next = New(std::dynamic_pointer_cast<PutItem>(item->Clone({})), *cell, buy);
  if (!next) return "";
  // Whoever lays a path also taps places for it that lie behind a tree.
  MapCtrller::I->isOnlyOffered = ThingRow::KindOf(item->itemDefId()) == ThingRow::Kind::Apart;
  next->Ask();
  return "";
}

void UnpaidThing::StressReason() const
{
  for (const auto& marks : object()->GetInChildren<CellMarks>()) marks->StressReason();
}

void UnpaidThing::OnDestroy()
{
  TouchItems::onInputUpdate -= {this, &UnpaidThing::Follow};
  MapStatus::Instance()->LeaveDrag();
  if (!MapCtrller::I) return;
  MapCtrller::I->ClickBlockCallback = {};
  MapCtrller::I->isOnlyOffered = false;
}

// When the player switches to another window, the system lets go of the thing for the player.
void UnpaidThing::OnFocus(bool focused)
{
  if (!focused) EndDrag();
}

// The place of the thing

void UnpaidThing::PutAt(const Grid& cell)
{
  cell_ = cell;
  thing_->UpdatePosition(cell);
  if (const auto facing = ThingRow::FacingAt(item_->itemDefId(), cell)) thing_->Turn(*facing);
}

void UnpaidThing::OnMapTapped(const Grid& cell)
{
  const auto* places = UtilityItemManager::Instance()->ItemConstrainGrids(*item_);
  PutAt(places ? MapMath::nearestGrid(cell, *places).value_or(cell) : cell);
}

void UnpaidThing::TakeUp()
{
  MapStatus::Instance()->EnterDrag();
  const Vec2 middle = (cell_.Position() + (cell_ + Grid(1, 1)).Position()) / 2;
  grip_ = middle - MapCtrller::I->ScreenToWorldPoint(touch_->touchPosition);
  TouchItems::onInputUpdate.AddOnce({this, &UnpaidThing::Follow});
}

Grid UnpaidThing::CellAtFinger() const
{
  return MapCtrller::I->WorldPosToGrid(MapCtrller::I->ScreenToWorldPoint(touch_->touchPosition) + grip_);
}

void UnpaidThing::Follow()
{
  if (!MapCtrller::I || !Screen::Contains(touch_->touchPosition)) return;
  if (isBesideShop_ && !isDragged_) {
    if (std::ranges::none_of(Input::touches, &Touch::isDrag)) return;
    isDragged_ = true;
    UIModule::Instance()->CloseWindow(WindowName::ThingFactoryUI);
  }
  const Grid cell = CellAtFinger();
  if (!(cell == cell_)) OnMapTapped(cell);
  MapCtrller::I->CheckMoveCameraAtEdge();
}

void UnpaidThing::LetGo()
{
  TouchItems::onInputUpdate -= {this, &UnpaidThing::Follow};
  MapStatus::Instance()->LeaveDrag();
  // If another finger has ended the drag, the player may only want to zoom.
  const bool isDropped =
      isDragged_ && !Input::IsTouched() && !thing_->IsFarFrom(CellAtFinger()) && !IsTownCovered();
  // Wait for the end of the touch, as it closes windows.
  if (isBesideShop_) Defer::Frames(1, {this, [this, isDropped] { LeaveHere(isDropped); }});
}

void UnpaidThing::LeaveHere(bool isDropped)
{
  thing_->CheckPlace();
  if (thing_->canPut() && isDropped) return PutDown(item_, cell_, buy_);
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
