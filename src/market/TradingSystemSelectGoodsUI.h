#pragma once

#include "market/SelectedGoodsInfo.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "ui/dialogs/UISelectWithArrowInt.h"

// The part of the sale window where the player sets the number and the price.
class TradingSystemSelectGoodsUI : public Component {
  REFLECTED
 public:
  Ref<Object> m_GOItemRoot, m_GOPrice;
  Ref<UISelectWithArrowInt> m_SelectCountUI, m_SelectSinglePriceUI;
  Ref<Label> m_LBDear;  // says that more than the proposed price takes longer, or is too much
  Ref<Label> m_LBCount, m_LBTotalPrice, m_LBConfirm;
  Ref<EventListener> m_BtnConfirm;

  void RefreshUI(const std::shared_ptr<SelectedGoodsInfo>& goods);  // shows nothing when `goods` is none
  void ClearUI();

 protected:
  void Awake() override;

 private:
  void OnCount(int place, int count);
  void OnPrice(int place, int price);
  void CheckConfirm();
  void OnConfirm(Object* button);

  std::shared_ptr<SelectedGoodsInfo> m_SelectedGoodsInfo;
  int m_Count = 0, m_Price = 0;
};
