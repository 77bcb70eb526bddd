/*
 * Lists the members of one guild with rank, head and big order points. OnOpen takes the ranked
 * list from the guild, makes one row for each entry and lets ShowMember fill it.
 */
#include "guild/bigorder/COCBigOrderMemberLeaderboardUI.h"

#include "config/TextOf.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/members/COCInfo.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "session/TownVisit.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(COCBigOrderMemberLeaderboardUI, UIBasePanel, m_LBTitle, m_LBNoData, m_Grid, m_GridTemplate, m_SVGrid)

void COCBigOrderMemberLeaderboardUI::Open(const OpenParam& param)
{
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::COCBigOrderMemberLeaderboardUI)
      ->Open({std::make_shared<OpenParam>(param)});
}

void COCBigOrderMemberLeaderboardUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  // Without a guild, an empty one is used. Its list of places is then empty, and the text for no
  // data appears instead of rows.
  m_COCInfo = param && param->cocInfo ? param->cocInfo : std::make_shared<COCInfo>();
  const auto places = m_COCInfo->listBigOrderLeaderboard();
  m_LBTitle->SetText(TextOf("coc_title_orderLeaderboard"));
  m_LBNoData->SetText(places.empty() ? TextOf("COC_nullInformation") : "");
  const auto rows = Utility::ResizeByTemplate(m_Grid, m_GridTemplate, static_cast<int>(places.size()));
  // The rank comes from the entry itself and isn't counted from the row.
  for (size_t i = 0; i < rows.size(); i++) ShowMember(rows[i], places[i].first, *places[i].second);
  m_SVGrid->ResetPosition();
}

void COCBigOrderMemberLeaderboardUI::ShowMember(const Ref<Object>& row, int rank, const COCMemberInfo& member)
{
  Utility::RefreshRankingUI(row, rank);
  Utility::RefreshUserHeadUI(row, member.headIcon(), member.userLevel(), "", member.townName());
  GameObjectExtends::RefreshItemIconUI(Utility::FindGameObject(row, "rewards_item"), -1,
                                       member.bigOrderPoints());
  // A row without a head just gets no handler. The handler copies the user id, so it doesn't need
  // the member object, which is only borrowed here, to live on.
  if (const auto head = Utility::FindGameObject(row, "user_head_icon"))
    EventListener::Get(*head)->onClick = [userId = member.userId()](Object*) {
      TownVisit::Begin(userId, VisitInitReq::Trigger_GH);
    };
}
