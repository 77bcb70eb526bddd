#pragma once

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ItemInfo.h"
#include "platform/widgets/Label.h"
#include "ui/dialogs/UISelectWithArrowInt.h"

// Asks for a number of an item. The caller must close the window.
//   SelectItemCountUI::Open({.title = …, .itemInfo = info, .maxCount = 5, .selectCallback = {…}});
class SelectItemCountUI : public UIBasePanel {
  REFLECTED
 public:
  using SelectDelegate = Delegate<void(int itemDefId, int count)>;
  struct OpenParam {
    std::string title;
    ItemInfoPtr itemInfo;
    int minCount = 0, maxCount = 0;  // at least 1, and not more than the player has
    int step = 1, quickStep = 3;
    std::string btnTxt;
    bool showBtnClose = false;
    SelectDelegate selectCallback;
  };

  Ref<Label> m_LBTitle, m_LBCount, m_LBBtnSelect;
  Ref<Object> m_GOItem, m_GOBtnClose;
  Ref<UISelectWithArrowInt> m_CountSelectUI;
  Ref<EventListener> m_BtnSelect;

  static void Open(OpenParam param);
  static void Close() { CloseIfOpen(WindowName::SelectItemCountUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void __RefreshUI();
  void __RefreshCount();
  void __OnBtnSelectClicked(Object* go);

  ItemInfoPtr m_ItemInfo;
  int m_MinCount = 0, m_MaxCount = 0, m_Step = 1, m_QuickStep = 3;
  SelectDelegate m_SelectCallback;
};
