#pragma once

#include <memory>
#include <vector>

#include "engine/windows/UIBasePanel.h"
#include "platform/base/Enum.h"
#include "platform/widgets/Toggle.h"

class CocMissionUI;
class COCHomeUI;
class COCInfo;
class COCSearchUI;
class COCShopUI;

// The window of the player's guild. Its tabs show the members, the tasks, the shop, and other guilds.
class COCUI : public UIBasePanel {
  REFLECTED
 public:
  MEMBER_ENUM(SubUIType, Home, Task, Shop, Search)
  struct OpenParam {
    SubUIType subUIType = SubUIType::Home;
    std::shared_ptr<COCInfo> cocInfo;
  };

  Ref<EventListener> m_BtnHelpTip;
  std::vector<Ref<Toggle>> m_ListTabInfo;  // in the order of `SubUIType`
  Ref<COCHomeUI> m_HomeUI;
  Ref<CocMissionUI> m_TaskUI;
  Ref<COCShopUI> m_ShopUI;
  Ref<COCSearchUI> m_SearchUI;

  static void Open(const std::shared_ptr<COCInfo>& cocInfo, SubUIType type = SubUIType::Home);
  // The player has just joined a guild. Closes `COCNoCOCUI` and opens the window of this guild.
  static void Enter();

  void OnOpen(const Args& args) override;
  void RefreshMissionCallBack(const Args& args);

 private:
  void __OnBtnHelpTipClicked(Object* button);  // explains what guilds are
  void OnHomeTabClicked() { __ShowSubUI(SubUIType::Home); }
  void OnTaskTabClicked() { __ShowSubUI(SubUIType::Task); }
  void OnShopTabClicked() { __ShowSubUI(SubUIType::Shop); }
  void OnSearchTabClicked() { __ShowSubUI(SubUIType::Search); }
  void __ActiveTab(SubUIType type);
  void __ShowSubUI(SubUIType type);
  void __HideAllSubUI();

  std::shared_ptr<COCInfo> m_COCInfo;
  bool m_IsSearchOpended = false;  // since the window was opened
};
