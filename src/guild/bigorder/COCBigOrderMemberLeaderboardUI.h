#pragma once

#include <memory>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

class COCInfo;
class COCMemberInfo;

// Shows how many points each member of a guild has in the present big order. A tap on a head visits the town.
class COCBigOrderMemberLeaderboardUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    std::shared_ptr<COCInfo> cocInfo;
  };

  Ref<Label> m_LBTitle, m_LBNoData;
  Ref<GridLayout> m_Grid;
  Ref<Object> m_GridTemplate;
  Ref<ScrollView> m_SVGrid;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::COCBigOrderMemberLeaderboardUI); }

  void OnOpen(const Args& args) override;

 private:
  static void ShowMember(const Ref<Object>& row, int rank, const COCMemberInfo& member);

  std::shared_ptr<COCInfo> m_COCInfo;
};
