#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "ui/lists/GridList.h"
#include "ui/lists/PageGridList.h"

// The window of a workshop: its products and its slots. Products are dragged onto the slots.
class BuildingWorkmenPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> CenterAnchor;
  Ref<class PageGridList> PageGridList;
  Ref<GridList> SlotList, GoList;  // `GoList` shows an arrow or a lock for each product of the page
  Ref<Label> Title;

  void InitPanel() override;
  void OnOpen(const Args& param) override;
  void Locating(int LocatingEntityID) override;

 private:
  void PageChange(int pageNum, const Args& pageData);
  void UpdateSlots(const Args& args);  // {the workshop}; ignored when another workshop is shown
  void ShowSlots();
  void UpdateSlotCollider(const BuildingWorkmenInfoPtr& tinfo, const std::vector<SlotPtr>& slots);

  BuildingWorkmenInfoPtr info;
};
