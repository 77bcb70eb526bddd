#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "production/BuildingWorkmenInfo.h"
#include "ui/GridList.h"
#include "ui/PageGridList.h"

// What a workshop can make, and its slots. Products are dragged onto the slots.
class BuildingWorkmenPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> CenterAnchor;
  Ref<class PageGridList> PageGridList;
  Ref<GridList> SlotList, GoList;  // the second one marks the products of the page, as open or locked
  Ref<Label> Title;

  void InitPanel() override;
  void OnOpen(const Args& param) override;
  void Locating(int LocatingEntityID) override;

 private:
  void PageChange(int pageNum, const Args& pageData);
  void UpdateSlots(const Args& args);  // {the workshop}; another than the shown one doesn't count
  void ShowSlots();
  void UpdateSlotCollider(int slots);

  BuildingWorkmenInfoPtr info;
};
