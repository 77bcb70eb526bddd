#pragma once

#include "collection/HandInPicker.h"
#include "collection/InfoRow.h"
#include "config/data/items.h"
#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/ScrollView.h"
#include "ui/lists/GridList.h"

// Shows one thing of the collection. The player hands in here what it asks for, and claims the reward when
// there is enough.
class CollectorItemDetailPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> nameTxt, progressBarTxt, submitBtnTxt, doneTxt;
  Ref<Sprite> icon, iconImg, itemBG;
  Ref<Object> submitBtn, doneGo, ingGo, sideGo, needItemFrameGO, needItemBGGO;
  Ref<Object> buildBtn;  // leads to the build shop, if the thing is there
  Ref<Object> price;     // what the thing costs there, if the player doesn't get it for nothing
  Ref<ProgressBar> progressBarSlider;
  Ref<GridLayout> infoTransList;
  Ref<ScrollView> scrollView;
  Ref<InfoRow> intro, source;
  Ref<GridList> rewards;
  Ref<HandInPicker> submitDialogGo;

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void UpdateUI();
  void UpdateCollectGo();
  bool IsReward() const;
  void ShowPrice(bool isFinished);
  std::string WhyNoHandIn() const;
  int progressCount() const;  // handed in or found
  int MissingCount() const;
  void OnBuildBtnClick();
  void OnSubmitBtnClick();
  void Submit(int count);
  void Claim();
  void OnSubmitSuccess(int itemId, int count);
  void OnSubmitFail(int res, const std::string& msg);
  void OnFinishSuccess(int itemId);
  void OnFinishFail(int res, const std::string& msg);

  const Module_item_defConfig* idConfig = nullptr;
  // What it asks for: `needCount` of an item or, if `isDebris`, of a piece.
  std::string entityID;
  int collectItemID = 0, needCount = 0;
  bool isDebris = false;
};
