#pragma once

#include <memory>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

class COCBigOrderInfo;
class COCInfo;
class COCMemberInfo;

// The window of the big order while members take their rewards: the ranking of the guilds, the points of the
// player and the player's guild, and buttons for both kinds of rewards. It closes when this phase ends.
class COCBigOrderBonusUI : public UIBasePanel {
  REFLECTED
 public:
  using Guild = std::shared_ptr<COCInfo>;
  using BigOrder = std::shared_ptr<COCBigOrderInfo>;
  // What the server has sent in this phase. Without it, the window asks the server.
  struct OpenParam {
    BigOrder bigOrder;
    Guild guild;
  };

  Ref<EventListener> m_BtnHelpTip;
  Ref<GridLayout> m_Grid;
  Ref<Object> m_GridTemplate;
  Ref<ScrollView> m_SVGrid;
  Ref<Object> m_GOScores;  // everything beside the ranking, hidden until the server has answered
  Ref<Object> m_GOCOC, m_GOMember;
  Ref<Label> m_LBCOCScoreTip, m_LBCOCScore, m_LBCOCScoreExpired;
  Ref<EventListener> m_BtnCOCBonus;
  Ref<Label> m_LBMyScoreTip, m_LBMyScore, m_LBMyScoreExpired;
  Ref<EventListener> m_BtnMyBonus;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::COCBigOrderBonusUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 protected:
  void Update() override;

 private:
  void Show(const BigOrder& bigOrder, const Guild& guild);
  void RefreshLeaderboard();
  void RefreshCOCScore();
  void RefreshMyScore();
  void RefreshLeftTime();
  std::string WhyNoBonus() const;
  void OnBtnCOCBonusClicked();
  void OnBtnMyBonusClicked();

  Guild m_COCInfo;
  std::shared_ptr<COCMemberInfo> m_COCMemberInfo;
  BigOrder m_BigOrderInfo;
};
