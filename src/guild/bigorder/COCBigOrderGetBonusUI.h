#pragma once

#include <memory>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityData.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

class COCBigOrderBonusInfo;
class COCInfo;
class COCMemberInfo;

// The player chooses one reward for each stage that the guild has reached in the big order, and one for the
// player's own place. Then the player takes all of them together. For gems the server offers other rewards.
class COCBigOrderGetBonusUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    std::shared_ptr<COCInfo> cocInfo;
    std::shared_ptr<COCMemberInfo> memberInfo;
    Delegate<void()> closeCallback;
  };

  Ref<Label> m_LBBonusTip;
  Ref<GridLayout> m_Grid;
  Ref<Object> m_GridTemplate;
  Ref<ScrollView> m_SVGrid;
  Ref<EventListener> m_BtnRefresh;
  Ref<Label> m_LBRefreshCost;
  Ref<EventListener> m_BtnGetBonus;
  Ref<Label> m_LBBtnGetBonus;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::COCBigOrderGetBonusUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  using Bonuses = std::vector<std::shared_ptr<COCBigOrderBonusInfo>>;

  Bonuses AllBonuses() const;  // first those for the stages, then that for the place
  void RefreshList();
  void ShowOffers(const Ref<Object>& row, int place, const std::shared_ptr<COCBigOrderBonusInfo>& bonus);
  void RefreshBtnGetBonus();
  void OnBtnGetBonusClicked();
  void Take(const EntityList& rewards);
  void OnBtnRefreshClicked();

  std::shared_ptr<COCInfo> m_COCInfo;
  std::shared_ptr<COCMemberInfo> m_MemberInfo;
};
