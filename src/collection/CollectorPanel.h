#pragma once

#include "collection/SuitTabs.h"
#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

// The collection: suits of things to collect. Whenever it opens, spare pieces become collection coins.
class CollectorPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<SuitTabs> tabs;
  Ref<ScrollView> collectorSV;
  Ref<GridLayout> collectorGrid;
  Ref<Object> collectorItemTemp, leftBtn, rightBtn;
  Ref<Label> completeTxt;
  Ref<ProgressBar> slider;  // moves the cells, and is moved by them

  void OnOpen(const Args& args) override;
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;

 protected:
  void Awake() override;

 private:
  using Suit = CollectorProxy::Suit;
  static int FirstSuit(const Args& args);
  void ConvertSparePieces();
  void OnConversionSuccess(int coins);
  void OnTabItemClick(const Suit& suit);
  void ScrollToReady(const Suit& suit);
  void ShowProgress();
  void UpdateChooseItem(const std::string& eventType, const Args& params);
  void UpdateLeftRightBtnState();
  void Turn(int direction);
  void OnLeftBtnClick() { Turn(-1); }
  void OnRightBtnClick() { Turn(1); }
  void OnHelpBtnClick(Object* button);

  int itemCount = 0;
  bool isConverting = false;
};
