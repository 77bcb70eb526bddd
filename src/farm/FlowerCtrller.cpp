/*
 * Shows a crop on its bed from sowing to harvest and opens its window on a tap. Sow adds the plant
 * and makes the map item; SetItem then starts Grow, which compares the plant's progress with the
 * shown stage once a second and calls Show when it changes. `status` is the stage on the screen
 * and can lag behind the plant by up to a second, so a tap and switchToMaturity can bring it up to
 * date early.
 */
#include "farm/FlowerCtrller.h"

#include "core/grid/CommonItemID.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "farm/LandCtrller.h"
#include "farm/PlantRequests.h"
#include "items/goods/ItemProxy.h"
#include "items/town/MissionReports.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingDrop.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"
#include "ui/motion/EFX.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(FlowerCtrller, ThingCtrller, m_sprite, tweenScaleRoot)

namespace {

PutItemPtr Sow(const ThingDrop& drop)
{
  const PlantInfoPtr plant = PlantProxy::Automatic()->AddPlant(drop.start, drop.defId);
  // No plant was added, so no request is sent, and the empty result tells the caller that nothing
  // was put down.
  if (!plant) return {};
  // The plant is already there when the request goes out, so the player doesn't wait for the
  // server. If it refuses, drop.fail is called.
  std::make_shared<PlantPlantReq>(drop.userId, drop.start, drop.defId, drop.time)->Do({}, drop.fail);
  MissionReports::Send(MissionConditionType::PlantFlower, 2);
  const auto crop = std::make_shared<FlowerPutItem>();
  crop->itemInfo = plant->itemInfo;
  crop->plantInfo = plant;
  return crop;
}

REGISTER ThingKinds::Kind(ThingType::Flower, {.drop = Sow});

}  // namespace

std::shared_ptr<FlowerPutItem> FlowerPutItem::Of(int seedId, const Grid& bed)
{
  const auto item = std::make_shared<FlowerPutItem>();
  item->itemInfo = ItemProxy::Automatic()->GetItemInfo(seedId);
  // This plant isn't added to PlantProxy. For a seed without a row plantInfo stays null, and
  // resName returns an empty name.
  if (const auto* row = PlantProxy::RowOf(seedId))
    item->plantInfo = std::make_shared<PlantInfo>(row, bed, item->itemInfo);
  return item;
}

std::shared_ptr<UtilityItem> FlowerPutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<FlowerPutItem>(dst);
  // The clone shares the plant, it doesn't copy it, so both show the same progress.
  clone->plantInfo = plantInfo;
  return clone;
}

std::string FlowerPutItem::resName() const
{
  if (!plantInfo) return "";
  return subtype() == CommonItemID::FieldFlower_SubType ? "40010000" : "40020000";
}

Ref<FlowerCtrller> FlowerCtrller::At(const Grid& bed)
{
  const auto record = MapCtrller::I ? MapCtrller::I->GetThingOnMap([&](const ThingOnMap& thing) {
    return thing.Type == ThingType::Flower && thing.Start == bed;
  })
                                    : nullptr;
  // A thing can be recorded without an object on the map yet. The result is empty then, as it is
  // without a map.
  return record && record->Trans ? record->Trans->Get<FlowerCtrller>() : Ref<FlowerCtrller>();
}

void FlowerCtrller::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
  // Grow casts the item without a check, so it must not start for an item of another kind.
  if (std::dynamic_pointer_cast<FlowerPutItem>(item)) StartRoutine(growing_ = Grow());
}

void FlowerCtrller::OnEnable()
{
  ThingCtrller::OnEnable();
  if (!uiItem) return;
  uiItem->onHoverOver.AddOnce({this, &FlowerCtrller::HoverOver});
  uiItem->onHoverOut.AddOnce({this, &FlowerCtrller::HoverOut});
}

void FlowerCtrller::OnDisable()
{
  if (!uiItem) return;
  uiItem->onHoverOver -= {this, &FlowerCtrller::HoverOver};
  uiItem->onHoverOut -= {this, &FlowerCtrller::HoverOut};
}

// Growing

Routine FlowerCtrller::Grow()
{
  // The routine holds the plant itself, so it stays valid between two looks. Without a plant the
  // loop ends at once.
  const PlantInfoPtr plant = std::static_pointer_cast<FlowerPutItem>(Item())->plantInfo;
  while (plant && status != Status::Maturity) {
    const int percent = static_cast<int>(plant->Progress() * 100);
    // The percentage is cut off, not rounded: 30.9 gives 30 and is still Seed, and 99.9 gives 99
    // and is still Seedling. Maturity needs the full time.
    const Status stage = percent < 31 ? Status::Seed : percent > 99 ? Status::Maturity : Status::Seedling;
    if (stage != status) Show(stage);
    co_await Seconds(1);
  }
}

void FlowerCtrller::Show(Status stage)
{
  // hasGrown must be read before `status` is overwritten. The first stage shown after loading or
  // sowing replaces None, so it appears without the growth animation.
  const bool isRipe = stage == Status::Maturity, hasGrown = status != Status::None;
  status = stage;
  if (m_sprite) {
    const char* const picture = isRipe ? "_2" : stage == Status::Seedling ? "_1" : "_0";
    m_sprite->SetSprite("a" + std::to_string(Item()->itemDefId()) + picture);
  }
  if (hasGrown) PlayScale();
  // The swaying belongs to ripe crops, so an earlier stage switches it off.
  if (tweenScaleRoot) tweenScaleRoot->SetEnabled(isRipe);
  if (!isRipe) return;
  EFX::Instance()->Attach(FX::FX_ShouHuo, object(), {}, 0);
  if (!tweenScaleRoot) return;
  // So that the flowers don't all move at the same time.
  tweenScaleRoot->delay = UIAnimationHelper::Instance()->testMaturityStartDelay();
  // Sets the calm height and duration, so that the swaying doesn't begin with values left from
  // elsewhere.
  HoverOut();
}

void FlowerCtrller::Breathe(float height, float seconds)
{
  if (!tweenScaleRoot) return;
  // Just the height changes; the width stays at 1.
  tweenScaleRoot->to = {1, height, 1, 0};
  tweenScaleRoot->duration = seconds;
}

void FlowerCtrller::HoverOver()
{
  const auto* looks = UIAnimationHelper::Instance();
  Breathe(looks->testHoverMaturityYScale(), looks->testHoverMaturityDuration());
}

void FlowerCtrller::HoverOut()
{
  const auto* looks = UIAnimationHelper::Instance();
  Breathe(looks->testNormalMaturityYScale(), looks->testNormalMaturityDuration());
}

void FlowerCtrller::switchToMaturity()
{
  StopRoutine(growing_);
  // Grow may have shown the ripe crop already. Showing it again would attach the harvest effect a
  // second time.
  if (status != Status::Maturity) Show(Status::Maturity);
  EFX::Instance()->Attach(FX::EF_jiasuxiaoguoA01, object(), {0, 0.2f, 0}, 1, {0.6f, 0.6f, 0.6f});
}

// Taps

void FlowerCtrller::OnClicked()
{
  ThingCtrller::OnClicked();
  // The bed is a separate object and may be missing.
  if (const auto bed = LandCtrller::At(Item()->startGrid())) bed->Rustle("leaf");
}

bool FlowerCtrller::_PlayDefaultClickSound() const
{
  SoundFX::Instance()->PlayFx(Sound::UI_ClickFlowers);
  // The flower sound has been played here, so the default one is declined.
  return false;
}

bool FlowerCtrller::_UseDefaultMoveOnClick(ClickMove& move)
{
  move.needMove = false;
  return false;
}

void FlowerCtrller::_OnCustomMoveOnClick()
{
  // This is null when PlantProxy has no plant on this bed. The window then gets the type from the
  // item's own row, or 0 without one, and an empty plant.
  const PlantInfoPtr plant = PlantProxy::Automatic()->GetPlant(Item()->startGrid());
  // `Grow` looks only once a second, so the crop can be ripe already.
  if (plant && plant->RemainingProgressTime() <= 0 && status != Status::Maturity) Show(Status::Maturity);
  const auto* row = plant ? plant->cropConfig : crop();
  // The window gets switchToMaturity as a callback, so the crop can turn ripe on the screen at
  // once, without waiting for Grow to look again.
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::PlantUI)
      ->Open({row ? row->type : 0, BuildablePtr(plant), status,
              Delegate<void()>(this, &FlowerCtrller::switchToMaturity), Ref<ThingCtrller>(this), true,
              -1.0f});
}
