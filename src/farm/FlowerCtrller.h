#pragma once

#include "farm/PlantProxy.h"
#include "map/things/ThingCtrller.h"
#include "platform/tween/ValueTween.h"
#include "render/tk2dMixedSprite.h"

// Describes a crop that is put on its bed.
class FlowerPutItem : public PutItem {
 public:
  PlantInfoPtr plantInfo;

  static std::shared_ptr<FlowerPutItem> Of(int seedId, const Grid& bed);  // for a crop that is sown now
  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
  int itemDefId() const override { return plantInfo ? plantInfo->cropConfig->seedId : 0; }
  int itemId() const override { return plantInfo ? plantInfo->plant->decorId : 0; }
  std::string resName() const override;
  PutItemLayer layer() const override { return PutItemLayer::Building; }
  Grid startGrid() const override { return plantInfo ? plantInfo->startGrid : Grid::Zero(); }
  Grid endGrid() const override { return startGrid(); }
  int HarvestTime() const { return plantInfo ? plantInfo->plant->harvestTime : 0; }
};

// A crop on a bed. It shows how far it has grown and moves gently when it is ripe. A tap shows what the
// player can do with it.
class FlowerCtrller : public ThingCtrller {
  REFLECTED
 public:
  using Status = PlantInfo::Stage;

  Ref<tk2dMixedSprite> m_sprite;
  Ref<ValueTween> tweenScaleRoot;  // the gentle movement when it is ripe
  Status status = Status::None;    // the stage that is shown

  static Ref<FlowerCtrller> At(const Grid& bed);

  const Vd_plant_cropConfig* crop() const
  {
    return Item() ? PlantProxy::RowOf(Item()->itemDefId()) : nullptr;
  }
  void switchToMaturity();  // call it after the growing was ended for gems

  void SetItem(const PutItemPtr& item) override;
  int priority() const override { return 15100; }
  bool _PlayDefaultClickSound() const override;
  bool _UseDefaultMoveOnClick(ClickMove& move) override;
  void _OnCustomMoveOnClick() override;
  void OnClicked() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine Grow();
  void Show(Status stage);
  void Breathe(float height, float seconds);
  void HoverOver();
  void HoverOut();

  Routine growing_;
};
