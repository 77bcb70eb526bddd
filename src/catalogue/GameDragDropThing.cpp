/*
 * Builds the picture of a held thing and shows on the map whether it may stand where it is. New
 * clones a prefab and lets UpdateThing fill it, then UpdatePosition moves it, asks
 * ConstructionManager for a verdict, and passes that to the colour and the cell marks. The last
 * cell and verdict are kept, so that repeated calls cost little and CheckPlace can notice a
 * change.
 */
#include "catalogue/GameDragDropThing.h"

#include "items/goods/ID.h"
#include "map/ground/CellMarks.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ThingKinds.h"
#include "map/things/ThingRotate.h"
#include "platform/base/Reflection.h"
#include "render/MapLayersProxy.h"
#include "render/SkeletonAnimDataManager.h"
#include "render/SkeletonAnimationPlayer.h"
#include "render/TPSpritesManager.h"
#include "shop/FlowerShopDeco.h"
#include "ui/tips/SelectedShineAnimation.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(GameDragDropThing, Component)

Ref<GameDragDropThing> GameDragDropThing::New(const PutItemPtr& item)
{
  const Ref<Object> prefab = UIAnimationHelper::Instance()->GetShopThingItemPrefab();
  if (!prefab) return {};
  const Ref<Object> copy = prefab->Clone(MapLayersProxy::Instance()->GetLayerRoot(PutItemLayer::Building));
  copy->name = "GameDragDropThing";
  const auto thing = copy->Get<GameDragDropThing>();
  // A copy that can't be filled is destroyed, so the caller gets either a complete thing or none.
  if (thing && thing->UpdateThing(item)) return thing;
  copy->Destroy();
  return {};
}

bool GameDragDropThing::UpdateThing(const PutItemPtr& item)
{
  if (!item) return false;
  m_Item = item;
  const std::string resource = ID::ResouceId(item->itemDefId());
  const bool isTree = item->type() == ThingType::Trees;
  const bool isPaper = item->subtype() == static_cast<int>(DecorationType::Wall);
  // For the resource "120" a tree gives "a120_2", wallpaper "120l" and other things "120".
  const std::string name = isTree ? "a" + resource + "_2" : isPaper ? resource + "l" : resource;
  const std::string skeleton = name.starts_with("a") ? name : "a" + name;
  picture_ = Object::New(skeleton, object());
  // An animation is preferred. Its name has an "a" in front, which isn't doubled, while the still
  // image below uses the plain name.
  if (const SkeletonPtr data = SkeletonAnimDataManager::GetData(skeleton, skeleton)) {
    const auto player = picture_->Add<SkeletonAnimationPlayer>();
    player->SetData(data);
    player->Play(player->FirstAnimation());
  } else if (const ImagePtr image = TPSpritesManager::Instance()->GetSprite(name)) {
    picture_->Add<MapSprite>()->image = image;
  } else {
    return false;
  }
  // Runs before the cell marks are made, so it reaches the picture but not them.
  for (const auto& picture : object()->GetInChildren<Renderer>()) picture->sortingLayer = "Drag";
  ThingRotateWrap::Rotate(picture_, item->orient());
  marks_ = CellMarks::New(object());
  m_TweenColor = picture_->Add<SelectedShineAnimation>();
  m_TweenColor->Play();
  return true;
}

void GameDragDropThing::UpdatePosition(const Grid& cell)
{
  // The dragging icon calls this in each frame, so an unchanged cell ends here.
  if (cell_ == cell) return;
  cell_ = cell;
  // The facing must be settled first, as the end cell below depends on it.
  if (const auto facing = ThingKinds::FacingAt(*m_Item, cell)) FlipThing(*facing == PutItemOrient::East);
  const ConstructionManager& rules = *ConstructionManager::Instance();
  const int defId = m_Item->itemDefId();
  const Grid end = rules.GetConstructionEndGrid(defId, cell, m_Item->orient());
  canPut_ = rules.CanPut(defId, cell, end, {}) == 0;
  m_TweenColor->SetCanPut(canPut_);
  const Vec2 at = cell.Position();
  object()->localPosition = {at.x, at.y, MapCtrller::I->HeldDepth()};
  // Only the picture is lifted. The marks stay on the cells where the thing will stand.
  picture_->localPosition.y = CellMarks::heldHeight;
  // The verdict covers the whole thing, but the callback asks for each cell alone, so that the
  // blocked ones can be told apart.
  marks_->Cover(cell, end, canPut_, [&](const Grid& one) { return rules.CanPut(defId, one, one, {}) == 0; });
  marks_->object()->localPosition = {0, 0, CellMarks::behind};
  marks_->Explain(canPut_ ? "" : rules.WhyNot(defId, cell, end, {}), bounds());
}

void GameDragDropThing::Turn(PutItemOrient facing)
{
  m_Item->SetOrient(facing);
  ThingRotateWrap::Rotate(picture_, facing);
}

void GameDragDropThing::CheckPlace()
{
  if (!cell_) return;
  const Grid cell = *cell_;
  const bool isFree =
      ConstructionManager::Instance()->CanPut(m_Item->itemDefId(), cell, m_Item->orient(), {}) == 0;
  if (isFree == canPut_) return;
  // The cell must be forgotten first, or UpdatePosition would return at once. That is why its
  // value was copied above.
  cell_.reset();
  UpdatePosition(cell);
}

bool GameDragDropThing::IsFarFrom(const Grid& finger) const
{
  if (!cell_) return false;
  // A thing from (5,5) to (6,6) counts as near from (3,3) to (8,8), so a finger at (9,9) is far
  // and one at (4,4) isn't.
  const Grid margin(2, 2);
  const Grid end =
      ConstructionManager::Instance()->GetConstructionEndGrid(m_Item->itemDefId(), *cell_, m_Item->orient());
  return !(*cell_ - margin <= finger && finger <= end + margin);
}

Bounds GameDragDropThing::bounds() const
{
  const auto picture = picture_ ? picture_->Get<Renderer>() : Ref<Renderer>();
  return picture ? picture->bounds() : Bounds();
}

// Turns a thing on a wall towards the room.
void GameDragDropThing::FlipThing(bool isFlipped)
{
  const PutItemOrient facing = isFlipped ? PutItemOrient::East : PutItemOrient::West;
  // Without a building record the facing isn't stored in the item, but the picture still turns.
  if (m_Item->buidlingInfo) m_Item->SetOrient(facing);
  ThingRotateWrap::Rotate(picture_, facing);
}
