/*
 * Carries a shop icon from its list onto the map. OnClone hands the hooks of the list's icon to
 * the dragged copy, OnDrag notices once that the finger has left the list, and from then on Update
 * snaps the thing to a cell in each frame. OnDragDropRelease reports where it ended. The flags
 * m_IsDraging and isOutOfBounds hold these steps in order, and grid2Drop carries the chosen cell
 * to the listener.
 */
#include "catalogue/GameDragDropItem.h"

#include <algorithm>

#include "catalogue/ThingFactoryUI.h"
#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/grid/CommonItemID.h"
#include "items/town/GuideAnswers.h"
#include "map/ground/MapCtrller.h"
#include "map/things/UtilityItemManager.h"
#include "net/records/town.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "shop/FlowerShopCtrller.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(GameDragDropItem, UIDragDropItem, CanCameraFollow, FocusOnFlowerShop)

void GameDragDropItem::OnPress(bool isPressed)
{
  UIDragDropItem::OnPress(isPressed);
  OnPressCallback(isPressed, Item);
}

void GameDragDropItem::StartDragging()
{
  // Without a callback the drag is allowed. When the callback refuses, the base class isn't told
  // to start, so no drag begins.
  if (!OnDragStartCallback || OnDragStartCallback(Item)) UIDragDropItem::StartDragging();
}

void GameDragDropItem::OnClone(UIDragDropItem* me, UIDragDropItem*)
{
  const auto* icon = dynamic_cast<GameDragDropItem*>(me);
  if (!icon) return;
  OnDragBegin = icon->OnDragBegin;
  OnDragStartCallback = icon->OnDragStartCallback;
  OnDragOut = icon->OnDragOut;
  OnDropRelease = icon->OnDropRelease;
  // Looked up from the source icon, because the dragged copy may hang under another parent.
  list_ = icon->object()->GetInParents<ScrollView>();
  operationalGrids = icon->operationalGrids;
  // The copy gets its own PutItem, so the building record that is added for the drag isn't put on
  // the item of the shop list.
  if (icon->Item) Item = std::dynamic_pointer_cast<PutItem>(icon->Item->Clone({}));
  const float scale = UIAnimationHelper::Instance()->testDragBeginScale();
  object()->localScale = {scale, scale, 1};
}

void GameDragDropItem::OnDragDropStart()
{
  UIDragDropItem::OnDragDropStart();
  m_IsDraging = true;
  isOutOfBounds = false;
  // Comes before OnDragBegin, so that its listeners find the building record already there.
  if (Item) GiveBuilding(*Item);
  OnDragBegin(this, Item);
  if (Item && Item->ForFlowerShop()) focusOnFlowerShop();
}

// The player aims already at the floor that is visible, so the town moves only if its middle is hidden.
// Wallpaper can go to any wall.
void GameDragDropItem::focusOnFlowerShop() const
{
  const auto shop = MapCtrller::I ? MapCtrller::I->GetFlowerShopOnMap() : Ref<FlowerShopCtrller>();
  if (!shop) return;
  const Grid middle = shop->Center();
  // Paint shows the whole area of the shop, while other things need just the one cell in its
  // middle.
  const bool isPaint = Item->type() == ThingType::FlowerShopWallAndfloor;
  ThingFactoryUI::ShowTownBeside(isPaint ? shop->Area() : MapMath::AreaOf(middle, middle));
}

void GameDragDropItem::GiveBuilding(PutItem& item)
{
  // A record that is already there is kept, and with it the way that the thing faces.
  if (item.buidlingInfo) return;
  const int defId = item.itemDefId();
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  if (!row) return;
  const auto building = std::make_shared<Vo::Building>();
  building->buildingDefId = defId;
  building->orient = row->orient > 0 ? row->orient : static_cast<int>(PutItemOrient::West);
  const auto ground = std::make_shared<Vo::Ground>();
  // The zero cell only fills the record. The cell below the finger is kept in grid2Drop.
  ground->gridId = Grid::Zero().ToServerGridId();
  item.buidlingInfo = std::make_shared<BuildingInfo>(row, nullptr, building, ground);
}

void GameDragDropItem::OnDrag(Vec2 delta)
{
  UIDragDropItem::OnDrag(delta);
  // isOutOfBounds is set right after this test, so the steps below run once for each drag until
  // OnDragDropStart resets it.
  if (!m_IsDraging || !MapCtrller::I || !interactable || isOutOfBounds || !IsOutOfContainer()) return;
  isOutOfBounds = true;
  MapCtrller::I->SetPredictablePad(Item);
  __InitOutOfContainerState();
  if (FocusOnFlowerShop && Item) focusOnFlowerShop();
  OnDragOut(this, Item);
}

// Whether the finger has left the list. Always true for an icon without a list.
bool GameDragDropItem::IsOutOfContainer() const
{
  const auto panel = list_ ? list_->panel() : Ref<Panel>();
  if (!panel) return true;
  // The clip rectangle is in the panel's own coordinates, so the finger is converted to them
  // first.
  const Vec3 finger = Ui::ScreenToLocal(touchPosition(), *panel->object());
  return !panel->clipRect().Contains(finger.xy());
}

void GameDragDropItem::__InitOutOfContainerState()
{
  object()->localScale = {1, 1, 1};
  if (!Item || Item->type() == ThingType::Flower) return;
  m_DragThing = __CreateDragThing();
  // Without a picture for the map the icon stays visible and serves as the picture itself.
  if (m_DragThing) HideItem();
}

void GameDragDropItem::HideItem() const
{
  if (const auto icon = object()->Get<Sprite>()) icon->SetEnabled(false);
}

bool GameDragDropItem::IsFarFromFinger() const
{
  return m_DragThing && m_DragThing->IsFarFrom(MapCtrller::I->ScreenPosToGrid(touchPosition()));
}

void GameDragDropItem::Update()
{
  UIDragDropItem::Update();
  if (!m_IsDraging || !isOutOfBounds || !MapCtrller::I) return;
  if (CanCameraFollow) MapCtrller::I->CheckMoveCameraAtEdge();
  __UpdatePosition();
}

void GameDragDropItem::__UpdatePosition()
{
  const auto isAllowed = [this](const Grid& cell) {
    return operationalGrids.empty() || std::ranges::count(operationalGrids, cell) > 0;
  };
  Grid cell = MapCtrller::I->ScreenPosToGrid(touchPosition());
  // The test uses the cell right below the finger, and the constrained cell is worked out
  // afterwards. With (3,4) and (3,5) allowed, a finger at (3,5) moves the thing; if it goes on to
  // (9,9), the thing stays. Until it has reached an allowed cell, it follows the finger.
  if (isAllowed(cell)) {
    cell = MapCtrller::I->ScreenPosToGrid(touchPosition(),
                                          UtilityItemManager::Instance()->ItemConstrainGrids(*Item));
  } else if (grid2Drop && isAllowed(*grid2Drop)) {
    return;  // the finger has left these cells, but the thing stays on them
  }
  grid2Drop = cell;
  object()->localPosition = Ui::ScreenToParent(MapMath::Grid2ScreenPosition(cell).xy(), *object());
  if (m_DragThing) m_DragThing->UpdatePosition(cell);
}

void GameDragDropItem::OnDragDropRelease(Object* surface)
{
  m_IsDraging = false;
  // Tells after the base release whether this icon still exists. OnRelease runs only if it does.
  const Ref<GameDragDropItem> self = this;
  UIDragDropItem::OnDragDropRelease(surface);
  if (self) OnRelease(surface);
  // Destroyed after OnRelease, because the listener may still call IsFarFromFinger, which asks
  // this thing.
  if (m_DragThing) m_DragThing->object()->Destroy();
}

void GameDragDropItem::OnRelease(Object* surface)
{
  // An icon released inside its list has sent no OnDragOut, so it sends no OnDropRelease either.
  if (isOutOfBounds) OnDropRelease(this, surface, Item);
}

void GameDragDropItem::OnDisable()
{
  UIDragDropItem::OnDisable();
  GuideAnswers::HelpToDoBackTrack<GameDragDropItem>(object());
}
