/*
 * Declares the guild page, which keeps one COCInfo and turns it into an info panel, request rows
 * and member rows.
 */
#pragma once

#include <memory>

#include "guild/hall/COCSubUI.h"
#include "guild/members/COCNetStatus.h"
#include "items/town/COCTypes.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/ScrollView.h"

class COCHomeInfoUI;
class COCInfo;
class COCMemberInfo;
class COCMemberOPUI;
class COCRequestedMemberInfo;

// Shows the player's guild with its members. The head and the deputies first see the players who ask to join.
class COCHomeUI : public COCSubUI {
  REFLECTED
 public:
  Ref<COCHomeInfoUI> m_InfoUI;
  Ref<GridLayout> m_GridCOCMember;
  Ref<Object> m_GridCOCMemberTemplate;
  Ref<ScrollView> m_SVCOCMember;
  Ref<COCMemberOPUI> m_OPUI;

  void Show();
  void Hide() override;
  void RecalcDepth(int baseDepth) override;

 private:
  // With resetPosition the list scrolls back to its start. Callers pass true when the guild object
  // or the member count has changed.
  void __RefreshUI(bool resetPosition);
  void __RefreshMemberList(bool resetPosition);
  void FillRequest(const Ref<Object>& row, const COCRequestedMemberInfo& request);
  void FillMember(const Ref<Object>& row, const COCMemberInfo& member);
  void UpdateHelpInfoUI();
  void UpdateMemberRedStateUI();
  void __OnMemberClicked(int userId, const std::string& townName);
  void __OnBtnAgreeRequestClicked(int userId, const std::string& townName);
  void __OnBtnCancelRequestClicked(int userId, const std::string& townName);
  void AnswerRequest(int userId, const std::string& townName, COCMemberOP op);

  // Null until Show finds known data or the server answers. The tap handlers use it without a
  // check, which works because rows are filled after it has been set.
  std::shared_ptr<COCInfo> m_COCInfo;
};
