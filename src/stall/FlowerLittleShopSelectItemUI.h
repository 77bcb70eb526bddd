#pragma once

#include "engine/windows/WindowName.h"
#include "ui/dialogs/SelectDepotItemUI.h"

// Lets the player choose `needCount` things. One more removes the first. The button passes them to the
// callback; the caller must close the window.
class FlowerLittleShopSelectItemUI : public SelectDepotItemUI {
  REFLECTED
 public:
  // The id of each thing. The second number isn't used.
  using SelectDelegate = Delegate<void(const std::vector<std::pair<int, int>>& items)>;

  struct OpenParam : SelectDepotItemUI::OpenParam {
    int needCount = 1;
    SelectDelegate flowerLittleShopSelectCallback;
  };
  struct SelectItem {
    Ref<Toggle> toggle;
    int itemDefId = -1;
    Ref<Object> goItem;
    int index = -1;
  };

  Ref<Label> m_LBTip, m_LBStart;
  Ref<EventListener> m_BtnStart;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::FlowerLittleShopSelectItemUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 protected:
  void _OnUpdateItem(const Ref<Object>& cell, const ItemInfoPtr& item, int index) override;
  void _OnShowSelectedItem(const SelectItemData& last, int index) override;

 private:
  void __OnBtnStartClicked(Object* button);
  void Leave(size_t place);

  std::vector<SelectItem> chosen_;
  SelectDelegate m_FlowerLittleShopSelectCallback;
  int m_NeedCount = 1;
};
