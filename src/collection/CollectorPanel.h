#pragma once

#include "collection/CollectorEvent.h"
#include "collection/SuitTabs.h"
#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

// The window of the collection, with a tab for each suit. Each time it opens, spare pieces are exchanged for
// collection coins.
class CollectorPanel : public UIBasePanel {
  REFLECTED
 public:
  static inline const std::string& UPDATE_COLLECTOR_ITEM = CollectorEvent::UpdateItem;  // only for scripts

  Ref<SuitTabs> tabs;
  Ref<ScrollView> collectorSV;
  Ref<GridLayout> collectorGrid;
  Ref<Object> collectorItemTemp, leftBtn, rightBtn;
  Ref<Label> completeTxt;
  Ref<ProgressBar> slider;  // scrolls the cells, and follows when they are dragged

  void OnOpen(const Args& args) override;
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;

 protected:
  void Awake() override;

 private:
  using Suit = CollectorProxy::Suit;
  static int FirstSuit(const Args& args);
  void ConvertSparePieces();
  void OnConversionSuccess(const Value& value);
  void OnConversionFail(int res, const std::string& msg);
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
  int conversionCollectCoin = 0;  // for the pieces that are being exchanged
  bool isConverting_ = false;
};
