#pragma once

#include <memory>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "guild/bigorder/COCBigOrderProgressUI.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/ScrollView.h"

class COCBigOrderInfo;
class COCBigOrderRequestInfo;
class COCInfo;
class COCMemberInfo;

// The window of the guild's big order. Members hand in what it needs. They earn points for themselves and for
// the guild, whose truck then drives on.
class COCBigOrderUI : public UIBasePanel {
  REFLECTED
 public:
  using BigOrder = std::shared_ptr<COCBigOrderInfo>;
  using Guild = std::shared_ptr<COCInfo>;
  // What is known already. The window asks the server again, unless it has just told this.
  struct OpenParam {
    BigOrder bigOrder;
    Guild guild;
    bool isFresh = false;
  };

  Ref<Label> m_LBTitle, m_LBBigOrderDesc, m_LBBigOrderGetExpTip, m_LBBigOrderGetExp, m_LBBigOrderLeftTime;
  Ref<EventListener> m_BtnHelpTip, m_BtnMemberLeaderboard, m_BtnMyRewards;
  Ref<COCBigOrderProgressUI> m_ProgressUI;
  Ref<ScrollView> m_SVCondition;
  Ref<GridLayout> m_GridCondition;
  Ref<Object> m_GridConditionTemplate;
  Ref<Label> m_LBMyScoreTip, m_LBMyScore;
  Ref<Object> m_GORewardsDot;  // on the button, when a reward can be taken

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::COCBigOrderUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;

 protected:
  void Update() override;

 private:
  using Request = std::shared_ptr<COCBigOrderRequestInfo>;

  void Fetch();
  void Show(const BigOrder& bigOrder, const Guild& guild);
  void OnRefreshBigOrder(const Args& args);
  void __RefreshTitle();
  void RefreshConditions(bool resetPosition);
  void RefreshCondition(const Ref<Object>& row, const Request& request);
  void RefreshMyScore();
  void ChooseCount(const Ref<Object>& row, const Request& request);
  void Submit(const Ref<Object>& row, const Request& request, int count);
  void ShowSubmitted(const Guild& guild);
  void OpenLeaderboard();
  void OpenMyRewards();

  Guild m_COCInfo;
  BigOrder m_BigOrderInfo;
  std::shared_ptr<COCMemberInfo> m_MyMemberInfo;
};
