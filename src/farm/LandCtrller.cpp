/*
 * Creates beds, draws them and decides what a tap on them does. BedAndCrop makes the items for a
 * known building, while Dig makes a new bed and tells the server. For taps, IsUsable is the
 * switch: a locked bed explains what is missing, and a usable one rustles and passes the tap to a
 * crop or opens the seed menu. The bed and its crop are separate things that find each other by
 * the bed's start grid.
 */
#include "farm/LandCtrller.h"

#include <cmath>
#include <numbers>

#include "core/grid/CommonItemID.h"
#include "core/grid/MapConst.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "farm/BuildableObject.h"
#include "farm/FlowerCtrller.h"
#include "farm/PlantRequests.h"
#include "items/town/BuildingProxy.h"
#include "items/town/DataUtility.h"
#include "items/town/GuideAnswers.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/ScaledPad.h"
#include "map/things/ThingDrop.h"
#include "map/things/ThingKinds.h"
#include "net/records/town.h"
#include "platform/base/Clock.h"
#include "platform/base/Json.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/Particles.h"
#include "render/TPSpritesManager.h"

REFLECT(LandCtrller, ThingCtrller, m_sprite, animaPlayer, animName)

namespace {

// A bed and the crop on it.
std::vector<PutItemPtr> BedAndCrop(const BuildingInfoPtr& building)
{
  // Both items share one building record. The crop also needs its plantInfo, because FlowerPutItem
  // reads its ids and its grid from there and falls back to zero without it.
  const auto bed = std::make_shared<LandPutItem>();
  bed->itemInfo = building->itemInfo;
  bed->buidlingInfo = building;
  const auto plant = PlantProxy::Automatic()->GetPlant(building->startGrid);
  if (!plant) return {bed};
  const auto crop = std::make_shared<FlowerPutItem>();
  crop->itemInfo = plant->itemInfo;
  crop->buidlingInfo = building;
  crop->plantInfo = plant;
  return {bed, crop};
}

// The bed is returned before the server has answered, so its `decorId` is filled in later. If no
// building can be added, the result is empty and no request is sent.
PutItemPtr Dig(const ThingDrop& drop)
{
  const auto bed = std::make_shared<LandPutItem>();
  bed->buidlingInfo = BuildingProxy::Automatic()->AddBuidingInfo(drop.start, drop.defId);
  if (!bed->buidlingInfo) return {};
  bed->itemInfo = bed->buidlingInfo->itemInfo;
  // A crop has the same `decorId` as its bed. The server chooses it, so copy it to both.
  const auto onDug = [info = bed->buidlingInfo](const Value& answer) {
    const auto building = DataUtility::CopyDataStructure<Vo::Building>(answer.As<Json>()["building"]);
    if (!building) return;
    info->building->decorId = building->decorId;
    // The plant is looked up when the answer comes, since the player may have sown on the new bed
    // in the meantime.
    if (const auto plant = PlantProxy::Instance()->GetPlant(info->startGrid))
      plant->plant->decorId = building->decorId;
  };
  std::make_shared<PlantPutSoilReq>(drop.userId, drop.defId, drop.start, drop.end, drop.blockIds, drop.orient,
                                    drop.time)
      ->Do(onDug, drop.fail);
  return bed;
}

REGISTER ThingKinds::Kind(ThingType::Field,
                          {.controller = ThingKinds::Add<LandCtrller>, .items = BedAndCrop, .drop = Dig});

// A smaller z is nearer to the viewer, so this lies in front of the layers that start at
// LayerMinZ.
constexpr float overAllThings = CommonItemID::LayerMinZ - 0.5f;

}  // namespace

std::shared_ptr<UtilityItem> LandPutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<LandPutItem>(dst);
  clone->Clickable = Clickable;
  return clone;
}

// Returns an empty Ref if there is no map, no field at this grid or no object for it yet, so
// callers must check the result.
Ref<LandCtrller> LandCtrller::At(const Grid& bed)
{
  const auto record = MapCtrller::I ? MapCtrller::I->GetField(bed) : nullptr;
  return record && record->Trans ? record->Trans->Get<LandCtrller>() : Ref<LandCtrller>();
}

void LandCtrller::Awake()
{
  ThingCtrller::Awake();
  // The animation stays hidden until OnClicked switches it on.
  if (animaPlayer) animaPlayer->object()->SetActive(false);
  if (!m_sprite) {
    const auto sprites = object()->GetInChildren<tk2dMixedSprite>();
    if (!sprites.empty()) m_sprite = sprites.front();
  }
}

void LandCtrller::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
  if (item && m_sprite) m_sprite->SetSprite(item->resName());
}

// Slightly smaller than its cells, so that a tap between two beds hits neither.
void LandCtrller::_ResizeCollider(int xSize, int ySize)
{
  if (!m_Collider || m_Collider->shape != Collider::Shape::Polygon) return;
  const Vec2 x = MapConst::stepX * static_cast<float>(xSize), y = MapConst::stepY * static_cast<float>(ySize);
  m_Collider->center = {};
  // The corners go round from the start cell. For 2 by 1 cells they lie near 0, 2 * stepX, 2 *
  // stepX + stepY and stepY. The small offsets are fixed and don't grow with the bed.
  m_Collider->points = {
      {0.08f, 0.08f}, x + Vec2(-0.16f, 0.04f), x + y + Vec2(-0.02f, -0.04f), y + Vec2(0.18f, 0)};
}

// Beds are drawn above the ground and below everything that stands on it.
void LandCtrller::ReDepth(const Grid& grid)
{
  // One row in y counts as much as 120 cells in x, so beds get different depths while x spans
  // fewer than 120 values. Cell (3, 2) gives 3 + 240 + 2420 = 2663, which is about 0.185 above
  // LandCtrllerMinZ. The start value keeps the sum from going negative down to cell (-20, -20),
  // where it is 0.
  constexpr int width = 120, first = 2420;
  constexpr float step = 1.0f / (width * width);
  object()->localPosition.z =
      static_cast<float>(grid.X() + width * grid.Y() + first) * step + CommonItemID::LandCtrllerMinZ;
}

// Without an item or its definition the level is 0, so the level alone doesn't lock the bed.
int LandCtrller::UnlockLevel() const
{
  const auto* row = Item() && Item()->itemInfo ? Item()->itemInfo->itemDef : nullptr;
  return row ? row->unlockLv : 0;
}

bool LandCtrller::IsUsable() const
{
  return Item() && MapCtrller::I->IsBlockUnlock(Item()->startGrid(), Item()->startGrid()) &&
         UserDataManager::Automatic()->UserLevel() >= UnlockLevel();
}

void LandCtrller::OnClicked()
{
  ThingCtrller::OnClicked();
  if (GuideAnswers::DisablePlantBehaviour() || !Item()) return;
  if (IsUsable()) {
    Rustle("leaf");
    if (!animaPlayer) return;
    animaPlayer->object()->SetActive(true);
    animaPlayer->Play(animName, 1, true, {}, "default", true);
  } else if (MapCtrller::I->IsBlockUnlock(Item()->startGrid(), Item()->startGrid())) {
    // The ground is unlocked here, so it is the player's level that is too low.
    Tell::Message("extensions_unlockLevel", {UnlockLevel()});
  } else {
    MapCtrller::I->ClickBlock(object()->position(), false);
  }
}

// Only a usable bed refuses the default and gets its own handling in _OnCustomMoveOnClick. That
// method can therefore use Item() without a check, as IsUsable requires one.
bool LandCtrller::_UseDefaultMoveOnClick(ClickMove& move)
{
  move.needMove = false;
  return !IsUsable();
}

void LandCtrller::_OnCustomMoveOnClick()
{
  // The tap may have hit the soil between the flowers. Then it counts for the crop.
  if (const auto crop = FlowerCtrller::At(Item()->startGrid())) return crop->ForceClick(true);
  // While the guide waits for a certain crop, a tap on an empty bed counts for that crop instead
  // of opening the menu.
  if (const auto wanted = GuideAnswers::WantedCrop()) return wanted->Get<FlowerCtrller>()->ForceClick(true);
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::PlantUI)
      ->Open({Item()->subtype(), BuildablePtr(), PlantInfo::Stage::None, Value(), Ref<ThingCtrller>(this)});
}

bool LandCtrller::CanMove()
{
  // A crop is found by the start grid of its bed, so moving a planted bed would part the two.
  return ThingCtrller::CanMove() && !PlantProxy::Automatic()->GetPlant(Item()->startGrid());
}

void LandCtrller::Outline()
{
  if (GuideAnswers::DisablePlantBehaviour()) return;
  ScaledPad::CheckInstanceCall([this] {
    // The z below is relative to the bed. A bed at LandCtrllerMinZ + 0.185 gives -0.185, which
    // brings the outline to LandCtrllerMinZ itself.
    ScaledPad::I->Locate(Item()->startGrid(), Item()->endGrid(), object());
    // Raise the outline. Otherwise the next beds would cover its edges.
    ScaledPad::I->object()->localPosition.z = CommonItemID::LandCtrllerMinZ - object()->localPosition.z;
  });
}

void LandCtrller::Rustle(const std::string& thrown)
{
  // Two running shakes would both write the scale of the same picture, so the old one is stopped
  // first.
  StopRoutine(shaking_);
  StartRoutine(shaking_ = Shake());
  const auto effects = Scene::Find("Game/Effect");
  const auto image = TPSpritesManager::Instance()->GetSprite(thrown);
  if (!effects || !image) return;
  const Ref<Object> burst = Object::New("rustle", effects);
  // The end grid still belongs to the bed, hence the extra cell. For a bed from (4, 4) to (5, 5)
  // the middle lies between the positions of (4, 4) and (6, 6).
  const Vec2 middle = (Item()->startGrid().Position() + (Item()->endGrid() + Grid(1, 1)).Position()) / 2;
  burst->SetPosition({middle.x, middle.y + 0.4f, overAllThings});
  const auto particles = burst->Add<Particles>();
  particles->image = image;
  particles->rate = 90;
  particles->duration = 0.1f;
  particles->life = 0.7f;
  particles->startSpeed = 4.5f;
  particles->spread = 110;
  particles->gravity = 11;
  particles->size = 0.34f;
  particles->endSize = 0.2f;
  // The last particles start after 0.1 seconds and live for 0.7, so they are gone before the burst
  // is destroyed.
  burst->Destroy(1);
}

// The bed is pressed down a little and swings back.
Routine LandCtrller::Shake()
{
  if (!m_sprite) co_return;
  const Ref<Object> art = m_sprite->object();
  constexpr float seconds = 0.35f, depth = 0.09f, swings = 3;
  for (float time = 0; time < seconds; time += Clock::delta) {
    const float rest = 1 - time / seconds;
    // The height starts at 0.91, swings to 1.06 after a third of the time and to 0.97 after two
    // thirds, and comes to rest at 1.
    art->localScale.y = 1 - depth * rest * std::cos(time / seconds * swings * std::numbers::pi_v<float>);
    co_await Frame();
  }
  // The last frame rarely falls exactly on the end of the swing, so the height is set back here.
  art->localScale.y = 1;
}
