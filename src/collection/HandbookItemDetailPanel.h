#pragma once

#include "collection/HandInPicker.h"
#include "collection/InfoRow.h"
#include "config/data/items.h"
#include "engine/windows/UIBasePanel.h"
#include "net/records/Vo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/ScrollView.h"
#include "ui/lists/GridList.h"

// Shows one flower of the handbook: how it grows and some facts. The player hands in flowers here until the
// page is complete.
class HandbookItemDetailPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> nameTxt, descTxt, progressBarTxt;
  Ref<Sprite> nameBGSprite, icon, iconImg;
  Ref<Object> stateGo1, stateGo2, doneGo, ingGo, sideGo, submitBtn;
  std::vector<Ref<InfoRow>> infoRows;
  Ref<GridLayout> infoTransList;
  Ref<ScrollView> scrollView;
  Ref<ProgressBar> progressBarSlider;
  Ref<GridList> rewards;
  Ref<HandInPicker> submitDialogGo;
  std::vector<Ref<Object>> subDoneGoList;  // a background for each subtype of flowers, named with its number

  void OnOpen(const Args& args) override;

 private:
  void Refresh();
  void ShowWords();
  void ShowStages();
  void ShowProgress();
  int progressCount() const;  // handed in
  int ownCount() const;
  int MissingCount() const;
  void OnSubmitBtnClick();
  void Submit(int count);
  void OnSubmitSuccess(int flower, int count);

  const Module_item_defConfig* itemDefConfig = nullptr;
  int collectItemID = 0, totalCount = 0;
};
