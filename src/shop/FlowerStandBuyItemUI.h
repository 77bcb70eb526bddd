/*
 * Declares the window that asks before a purchase. It is opened through the static Open with all
 * it needs in an OpenParam, and it reports back through selectCallback.
 */
#pragma once

#include <memory>
#include <optional>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityData.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/Label.h"

// Asks whether to buy more of a wrapping, and buys it. The caller gets the result.
class FlowerStandBuyItemUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    std::string tip;
    // Both are needed to buy. If either is empty, ok does nothing and the window stays.
    std::optional<EntityData> item, cost;
    bool isOkGray = false;
    std::string okTxt = "Ok", cancelTxt = "Cancel";
    // Gets true after a purchase and false after cancel. A purchase that fails does not call it,
    // since the player may still try again.
    Delegate<void(bool isBought)> selectCallback;
  };

  Ref<Label> m_LBTip, m_LBBtnOk, m_LBBtnCancel;
  Ref<Object> m_GOItem, m_GOCost;
  Ref<EventListener> m_BtnOk, m_BtnCancel;
  Ref<ButtonColor> m_BtnOkColor, m_BtnCancelColor;

  static void Open(const std::shared_ptr<OpenParam>& param);
  static void Close() { CloseIfOpen(WindowName::FlowerStandBuyItemUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void EnableButtons(bool value);
  void __OnBtnOkClicked(Object* go);
  void __OnBtnCancelClicked(Object* go);
  bool __BuyItem();
  // Closes the window before it calls the caller.
  void Answer(bool isBought);

  // What the window was opened with
  std::string m_StrTip, m_StrOkTxt, m_StrCancelTxt;
  std::optional<EntityData> m_Item, m_Cost;
  bool m_IsOkGray = false;
  Delegate<void(bool isBought)> m_SelectCallback;
};
