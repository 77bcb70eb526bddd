#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/lists/GridList.h"
#include "ui/parts/CustomButton.h"

// The window of a flower table: its bouquets, the flowers for the chosen one, and its slots.
class FlowerMakeTablePanel : public UIBasePanel {
  REFLECTED
 public:
  static inline int ProductIconSize = 390;

  Ref<Label> m_LBTitle, ProductName, TimerText;
  Ref<DataWrapContent> ProductList;
  Ref<Sprite> ProductIcon;
  Ref<GridList> MaterialGridList, SlotList;
  Ref<Object> Timer;
  Ref<CustomButton> BtnMake;
  Ref<Object> Flights;  // holds flying pictures, in front of everything else

  void InitPanel() override;
  void OnOpen(const Args& param) override;
  void Locating(int LocatingEntityID) override;

  static Vec2 Fit(int width, int height);  // the size in which a picture is shown

 private:
  // Called by the table's handler. Ignored when another table is shown.
  void UpdateSlots(const Args& args);
  void AddProductToSlot(const Args& args);  // called when the server has begun it
  void SelectProduct(const Args& args);

  const std::vector<SlotPtr>& slots(const BuildingWorkmenInfoPtr& tinfo);
  void ShowSlots();
  void __RefreshTitle();
  void UpdatStatus();
  void ShowPicture(const TexturePtr& texture);
  std::string WhyNotMake() const;
  bool canMake() const { return WhyNotMake().empty(); }
  void MakeBtnClick(Object* go);
  bool IsOpenTable(const Args& args) const;

  BuildingWorkmenInfoPtr info;
  BuildingProducePtr mSelectProduce;
  std::vector<SlotPtr> cacheSlots;
  Ref<Object> flyone, toone;  // the next bouquet flies from the first cell to the second
};
