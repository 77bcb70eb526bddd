#include "farm/FlowerCtrller.h"

#include <algorithm>

#include "core/CommonItemID.h"
#include "engine/SoundFX.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "farm/LandCtrller.h"
#include "farm/PlantRequests.h"
#include "map/Focus.h"
#include "map/MapCtrller.h"
#include "map/ThingDrop.h"
#include "map/ThingKinds.h"
#include "missions/MissionConditionManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "ui/EFX.h"

REFLECT(FlowerCtrller, ThingCtrller, m_sprite, root, tweenScaleRoot)

namespace {

PutItemPtr Sow(const ThingDrop& drop)
{
  const PlantInfoPtr plant = PlantProxy::Automatic()->AddPlant(drop.start, drop.defId);
  if (!plant) return {};
  std::make_shared<PlantPlantReq>(drop.userId, drop.start, drop.defId, drop.time)->Do({}, drop.fail);
  MissionConditionManager::Instance()->BroadcastCondition(MissionConditionType::PlantFlower, 2);
  const auto crop = std::make_shared<FlowerPutItem>();
  crop->itemInfo = plant->itemInfo;
  crop->plantInfo = plant;
  return crop;
}

const ThingKinds::Kind crops(ThingType::Flower, {.drop = Sow});

}  // namespace

std::shared_ptr<UtilityItem> FlowerPutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<FlowerPutItem>(dst);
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
  return record && record->Trans ? record->Trans->Get<FlowerCtrller>() : Ref<FlowerCtrller>();
}

void FlowerCtrller::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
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
  const PlantInfoPtr plant = std::static_pointer_cast<FlowerPutItem>(Item())->plantInfo;
  while (plant && status != Status::Maturity) {
    const int percent = static_cast<int>(plant->Progress() * 100);
    const Status stage = percent < 31 ? Status::Seed : percent > 99 ? Status::Maturity : Status::Seedling;
    if (stage != status) Show(stage);
    co_await Seconds(1);
  }
}

void FlowerCtrller::Show(Status stage)
{
  const bool isRipe = stage == Status::Maturity, hasGrown = status != Status::None;
  status = stage;
  if (m_sprite) {
    const char* const picture = isRipe ? "_2" : stage == Status::Seedling ? "_1" : "_0";
    m_sprite->SetSprite("a" + std::to_string(Item()->itemDefId()) + picture);
  }
  if (hasGrown) PlayScale();
  if (tweenScaleRoot) tweenScaleRoot->SetEnabled(isRipe);
  if (!isRipe) return;
  EFX::Attach(object(), FX::FX_ShouHuo, {});
  if (!tweenScaleRoot) return;
  tweenScaleRoot->delay = Random::Float(0, 1.5f);  // a field doesn't breathe as one
  HoverOut();
}

void FlowerCtrller::Breathe(float height, float seconds)
{
  if (!tweenScaleRoot) return;
  tweenScaleRoot->to = {1, height, 1, 0};
  tweenScaleRoot->duration = seconds;
}

void FlowerCtrller::switchToMaturity()
{
  StopRoutine(growing_);
  if (status != Status::Maturity) Show(Status::Maturity);
  EFX::Attach(object(), FX::EF_jiasuxiaoguoA01, {0, 0.2f, 0});
}

// Taps

void FlowerCtrller::OnClicked()
{
  ThingCtrller::OnClicked();
  if (const auto bed = LandCtrller::At(Item()->startGrid())) bed->Rustle("leaf");
}

bool FlowerCtrller::_PlayDefaultClickSound() const
{
  SoundFX::Instance()->PlayFx(Sound::UI_ClickFlowers);
  return false;
}

bool FlowerCtrller::_UseDefaultMoveOnClick(ClickMove& move)
{
  move.needMove = false;
  return false;
}

void FlowerCtrller::_OnCustomMoveOnClick()
{
  const PlantInfoPtr plant = PlantProxy::Automatic()->GetPlant(Item()->startGrid());
  const bool isGrowing = status != Status::None && status != Status::Maturity;
  if (isGrowing && Focus::I) Focus::I->FocusCameraOnTransform(Focus::MoveMode::Sin, object(), false, {0, 30});
  const auto* row = plant ? plant->cropConfig : PlantProxy::RowOf(Item()->itemDefId());
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::PlantUI)
      ->Open({row ? row->type : 0, BuildablePtr(plant), status,
              Delegate<void()>(this, &FlowerCtrller::switchToMaturity), Ref<ThingCtrller>(this), !isGrowing,
              -1.0f});
}

// Cut

void FlowerCtrller::Gather(const Delegate<void()>& gone)
{
  StopRoutines();
  for (const auto& collider : object()->GetInChildren<Collider>()) collider->SetEnabled(false);
  if (tweenScaleRoot) tweenScaleRoot->SetEnabled(false);
  StartRoutine(Hop(gone));
}

Routine FlowerCtrller::Hop(Delegate<void()> gone)
{
  constexpr float seconds = 0.4f, height = 1.6f;
  const Ref<Object> art = root ? root : object();
  const Vec3 from = art->localPosition;
  for (float time = 0; time < seconds; time += Clock::delta) {
    const float share = time / seconds, rise = 1 - (1 - share) * (1 - share);
    art->localPosition = from + Vec3(0, height * rise, 0);
    // It stretches as it leaps, and gets small on its way to the depot.
    const float size = share < 0.5f ? 1 + 0.3f * share : 1.15f * (1 - (share - 0.5f) * 1.4f);
    art->localScale = {size, size, 1};
    co_await Frame();
  }
  gone();
  object()->Destroy();
}
