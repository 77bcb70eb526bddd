#pragma once

#include "engine/windows/WindowName.h"
#include "ui/dialogs/SelectDepotItemUI.h"

// Lets the player choose what to ask the guild for. The caller sends the request, and then closes the window.
class COCSelectDepotItemUI : public SelectDepotItemUI {
  REFLECTED
 public:
  Ref<Object> m_SpriteItemBounds;  // surrounds the chosen item
  Ref<Label> m_LBSelItemsTip;
  Ref<EventListener> m_BtnClaim;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::COCSelectDepotItemUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 protected:
  void _OnDepotTabClicked(const DepotInfoPtr& depot) override;
  void _OnShowSelectedItem(const SelectItemData& last, int index) override;

 private:
  void OnBtnClaimClicked(Object* button);
};
