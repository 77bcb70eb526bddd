#pragma once

#include "engine/windows/UIBasePanel.h"
#include "net/Request.h"
#include "net/records/town.h"
#include "platform/widgets/Label.h"

// Asks whether to take things back from the player's own shelf. This costs gems.
class TradingSystemOffShelveUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    int slotNum = -1;
    Vo::ModuleItem itemInfo, priceInfo;
    int costCount = 0;              // gems
    Delegate<void()> sendCallback;  // called when the request is sent
    // Called when the server has answered; `isGone`: the shelf is empty.
    Delegate<void(bool isGone)> callback;
    Delegate<void()> closeCallback;
  };

  Ref<EventListener> m_BtnClose, m_BtnOffShelve;
  Ref<Object> m_GOItemRoot, m_GOPriceRoot;
  Ref<Label> m_LBCost, m_LBOffShelve;

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void OnCloseClicked(Object* button);
  void TakeOff(Object* button);
  void OnTakenOff(const OpenParam& param);
  void OnFailed(const OpenParam& param, FailResponse& response);

  // What the window was opened with.
  int m_SlotNum = -1, m_CostCount = 0;
  Vo::ModuleItem m_ItemInfo, m_PriceInfo;
  Delegate<void()> m_SendCallback, m_CloseCallback;
  Delegate<void(bool)> m_Callback;
  bool m_IsSending = false;
};
