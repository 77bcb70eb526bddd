#include "farm/PlantMenu.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "farm/FlowerCtrller.h"
#include "farm/GameDragDecorateItem.h"
#include "farm/LandCtrller.h"
#include "farm/PlantTips.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/GuideAnswers.h"
#include "map/ground/MapStatus.h"
#include "map/things/ButterFlyProxy.h"
#include "map/things/UtilityItemManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/drag/DragHint.h"
#include "ui/parts/Utility.h"
#include "ui/tips/NoneLeft.h"

REFLECT(PlantMenu, Component, toggles, colors, icons, list, LeftBtn, RightBtn, PageNum, plantTips, offvec,
        (OnTabItemClick, OVERLOAD(OnTabItemClick, void, int)), onLeftBtnClicked, onRightBtnClicked)

void PlantMenu::Awake()
{
  for (const auto& icon : icons) {
    EventListener::Get(*icon->object())->onPress += {this, &PlantMenu::OnFlowerItemClick};
    EventListener::Get(*icon->object())->onClick += {this, &PlantMenu::OnTap};
    const auto drag = icon->object()->Get<GameDragDecorateItem>();
    if (!drag) continue;
    drag->OnDragBegin = {this, &PlantMenu::hideArrowAndHUD};
    drag->OnDragOut = {this, &PlantMenu::onDragOut};
    drag->OnDragDecorate = {this, &PlantMenu::onPlantContinually};
    drag->OnDropRelease = {this, &PlantMenu::handleOnPut};
  }
  for (size_t i = 0; i < std::min(toggles.size(), colors.size()); i++) {
    if (colors[i] != allColors) continue;
    if (const auto icon = Utility::FindComponent<Sprite>(toggles[i]->object(), "Icon"))
      icon->spriteName = VadiriZuz::ConstString("Vd_plant_cropConfig_favorite");
  }
}

// Tabs and pages

void PlantMenu::Init(int newLandType)
{
  const bool isNew = landType != newLandType;
  landType = newLandType;
  if (isNew) pageIndex = 0;
  OnTabItemClick(isNew ? 0 : tabIndex);
  // "Go" may have led the player to ripe flowers first.
  int& wanted = JumpCenter::Instance()->seedID;
  const auto* seed = PlantProxy::RowOf(wanted);
  if (seed && seed->type == landType) ShowPageOf(std::exchange(wanted, 0));
}

// Returns the icon of the seed, or none if the menu doesn't have it.
Ref<Object> PlantMenu::ShowPageOf(int seedId)
{
  const auto find = [&] { return std::ranges::find(seeds_, seedId, &Vd_plant_cropConfig::seedId); };
  // The first tab has the seeds of all colours.
  if (find() == seeds_.end()) OnTabItemClick(0);
  const auto found = find();
  if (found == seeds_.end() || icons.empty()) return {};
  const int place = static_cast<int>(found - seeds_.begin()), onPage = static_cast<int>(icons.size());
  pageIndex = place / onPage;
  scroll(tabIndex, MoveToDirection::Stationary);
  return icons[static_cast<size_t>(place % onPage)]->object();
}

// A lesson points at a seed where it stands on the first page of the first tab.
void PlantMenu::FollowLesson()
{
  const auto isMeant = [](const auto& icon) {
    return GuideAnswers::IsWaitingFor(WindowName::PlantUI, icon->object()->name);
  };
  if (std::ranges::none_of(icons, isMeant)) return;
  pageIndex = 0;
  OnTabItemClick(0);
}

void PlantMenu::OnTabItemClick(int index)
{
  if (index >= 0 && index < static_cast<int>(toggles.size())) OnTabItemClick(toggles[index]->object().get());
}

void PlantMenu::OnTabItemClick(Object* button)
{
  const auto toggle =
      std::ranges::find(toggles, button, [](const auto& each) { return each->object().get(); });
  const int index = static_cast<int>(toggle - toggles.begin());
  if (toggle == toggles.end() || index >= static_cast<int>(colors.size())) return;
  if (index != tabIndex) pageIndex = 0;
  tabIndex = index;
  (*toggle)->SetValue(true);
  scroll(tabIndex, MoveToDirection::Stationary);
}

// The seeds of one colour: collected ones first, each group sorted by level. Of the locked seeds only the
// first is shown.
PlantMenu::Seeds PlantMenu::SeedsOf(int color) const
{
  Seeds found = ConfigManager::FindAll<Vd_plant_cropConfig>();
  std::erase_if(found, [&](const auto* seed) {
    return seed->type != landType || (color != allColors && seed->color != color);
  });
  std::stable_sort(found.begin(), found.end(), [](const auto* a, const auto* b) {
    const bool isFirst = PlantIconDisp::IsCollected(*a), isSecond = PlantIconDisp::IsCollected(*b);
    return isFirst != isSecond ? isFirst : PlantIconDisp::LevelOf(*a) < PlantIconDisp::LevelOf(*b);
  });
  bool hasLocked = false;
  std::erase_if(found, [&](const auto* seed) {
    return !PlantIconDisp::IsAvailable(*seed) && std::exchange(hasLocked, true);
  });
  return found;
}

int PlantMenu::Pages() const
{
  const int onPage = std::max(static_cast<int>(icons.size()), 1);
  return (static_cast<int>(seeds_.size()) + onPage - 1) / onPage;
}

void PlantMenu::scroll(int tab, MoveToDirection direction)
{
  seeds_ = SeedsOf(colors.at(static_cast<size_t>(tab)));
  plantTips->Hide();  // its seed may go
  const int pages = Pages();
  pageIndex = std::clamp(pageIndex - static_cast<int>(direction), 0, std::max(pages - 1, 0));
  const size_t first = static_cast<size_t>(pageIndex) * icons.size();
  for (size_t i = 0; i < icons.size(); i++) {
    const bool isThere = first + i < seeds_.size();
    icons[i]->object()->SetActive(isThere);
    if (isThere) icons[i]->Show(*seeds_[first + i]);
  }
  PageNum->SetText(std::to_string(pageIndex + 1) + "/" + std::to_string(pages));
  updateBtns(pageIndex > 0, pageIndex + 1 < pages);
}

void PlantMenu::updateBtns(bool left, bool right)
{
  LeftBtn->SetActive(left);
  RightBtn->SetActive(right);
}

void PlantMenu::Locating(int newLandType, int seedId)
{
  Init(newLandType);
  const Ref<Object> icon = ShowPageOf(seedId);
  if (!icon) return;
  Explain(icon.get());
  // Show it larger for a moment, so that the player notices it.
  ValueTween::Write(*icon, ValueTween::Kind::Scale, {1.3f, 1.3f, 1.3f, 0});
  ValueTween::Begin(*icon, ValueTween::Kind::Scale, 1, {1, 1, 1, 0});
}

void PlantMenu::OnFlowerItemClick(Object* icon, bool isPressed)
{
  CancelCalls({this, &PlantMenu::HideTips});
  const auto shown = icon->Get<PlantIconDisp>();
  // The guide's text is shown at the same place.
  const bool isLesson = GuideAnswers::IsWaitingFor(WindowName::PlantUI, icon->name);
  if (!isPressed || !shown || isLesson) return plantTips->Hide();
  // The tip opens towards the middle of the menu.
  Vec3 way = offvec;
  if (icon->position().x > object()->position().x) way.x = -way.x;
  plantTips->Open(shown->DefId, icon, way, shown->UnlockLevel, shown->isCollected);
}

void PlantMenu::HideTips()
{
  plantTips->Hide();
}

void PlantMenu::OnTap(Object* icon)
{
  Explain(icon);
}

// Shows what the seed is, and that it must be dragged or how to get one.
void PlantMenu::Explain(Object* icon)
{
  OnFlowerItemClick(icon, true);
  CallLater(DragHint::readingTime, {this, &PlantMenu::HideTips});
  const auto shown = icon->Get<PlantIconDisp>();
  const auto* seed = shown ? PlantProxy::RowOf(shown->DefId) : nullptr;
  if (!seed || !plantTips->object()->activeSelf() || !PlantIconDisp::IsAvailable(*seed)) return;
  const bool hasSome = ItemProxy::Automatic()->GetItemCount(seed->seedId) > 0;
  hasSome ? DragHint::Teach("plant_hint_drag") : DragHint::Show(NoneLeft::HowToGet(seed->seedId));
}

// Dragging a seed

void PlantMenu::hideArrowAndHUD(const Ref<Object>& icon, const PutItemPtr&)
{
  dragged_ = icon->Get<PlantIconDisp>();
  if (!dragged_) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Product_ClickDefault);
  countAvailable = ItemProxy::Automatic()->GetItemCount(dragged_->DefId);
  isQuckBuy = countAvailable == 0;
  isBuying_ = hasLeftList_ = false;
  finger_.Begin(icon->Get<GameDragDecorateItem>()->touchPosition());
  dragged_->ShowDragged(countAvailable);
  plantTips->Hide();
}

void PlantMenu::onDragOut(GameDragDecorateItem*, const PutItemPtr&)
{
  MapStatus::Instance()->EnterDrag();
  object()->SetActive(false);
}

void PlantMenu::onPlantContinually(GameDragDecorateItem* icon, Vec2 touch, const PutItemPtr& item)
{
  if (!dragged_) return;
  // Above the finger, so that the finger doesn't hide it.
  icon->object()->localPosition = Ui::ScreenToParent(touch, *icon->object()) + Vec3(0, 44, 0);
  for (const Vec2 point : finger_.Way(touch)) {
    // On its way out of the list the finger passes beds that lie behind the menu. These aren't sown.
    hasLeftList_ = hasLeftList_ || !list->clipRect().Contains(Ui::ScreenToLocal(point, *list->object()).xy());
    if (hasLeftList_) tryToDropThing(icon, item, point);
  }
}

void PlantMenu::tryToDropThing(GameDragDecorateItem*, const PutItemPtr& item, Vec2 point)
{
  if (!item) return;
  if (countAvailable < 1 && !isQuckBuy) return;
  const Grid cell = MapMath::ScreenPosToGrid(point);
  const auto bed = BuildingProxy::Automatic()->GetBuildingInfoByGrid2(cell);
  if (!bed || !bed->building || PlantProxy::Automatic()->GetPlant(bed->startGrid) ||
      ID::ItemSubType(bed->building->buildingDefId) != landType || !MapCtrller::I->IsBlockUnlock(cell, cell))
    return;
  if (countAvailable < 1) return OfferSeed(item, point, bed->startGrid);
  const auto put = FlowerPutItem::Of(item->itemDefId(), bed->startGrid);
  const MapCtrller::Done done = [](const Ref<Object>&) { ButterFlyProxy::Automatic()->RefreshButterFly(); };
  if (!UtilityItemManager::Instance()->DropThing(nullptr, put, done, bed->startGrid)) return;
  countAvailable--;
  if (dragged_) dragged_->ShowDragged(countAvailable);
  if (const auto land = LandCtrller::At(bed->startGrid)) land->Rustle("leaf");
}

// Offers to buy a seed, for one bed at a time.
void PlantMenu::OfferSeed(const PutItemPtr& item, Vec2 point, const Grid& bed)
{
  if (std::exchange(isBuying_, true)) return;
  const auto onBought = [this, item, point](const Args&) {
    isBuying_ = false;
    countAvailable++;
    tryToDropThing(nullptr, item, point);
    // The menu was hidden when the seed was dragged out of it.
    KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::PlantUI);
  };
  const auto onLeft = [bed, asked = Clock::realTime](const Args&) {
    const bool hasGone = JumpCenter::Instance()->lastJump > asked;  // "Go" leads to another place
    const auto land = hasGone ? Ref<LandCtrller>() : LandCtrller::At(bed);
    if (land) land->ForceClick(false);
  };
  BuyMaterial()
      .SetCallBacks({this, onBought}, {this, onLeft})
      .OpenBuyMaterialWindow({item->itemDefId(), 1}, 0);
}

void PlantMenu::handleOnPut(GameDragDecorateItem* icon, Object*, const PutItemPtr&)
{
  dragged_ = {};
  // Read the lesson from the icon now: closing the window destroys the icon.
  const Value lesson = icon ? icon->GuideTrigger : Value();
  if (!isBuying_) KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::PlantUI);
  MapStatus::Instance()->LeaveDrag();
  for (const char* message : {"BackTrack", "OnEnd"}) {
    if (const auto trigger = lesson.As<Ref<Component>>()) trigger->object()->Send(message, lesson);
  }
}
