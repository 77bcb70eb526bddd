#pragma once

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "production/making/BuildingProduce.h"
#include "ui/lists/DataWrapContentItem.h"

// A bouquet in the list of a flower table. A tap chooses it. While a finger rests on it, a tip shows more
// about it.
class ProductItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> UINew, bg, bgselect, select;
  Ref<Sprite> UISprite;
  Ref<Label> Level;

  const BuildingProducePtr& mProduce() const { return product_; }

  void onPresshandler(Object* go, bool state) override;
  void onClick(Object* go) override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args& param) override;  // gets the chosen bouquet

 private:
  void ShowChoice();

  BuildingProducePtr product_, chosen_;
  bool mbSelect = false;  // whether it is the chosen one
};
