/*
 * Shows the data of the player's guild, and lets the player quit or dissolve it or open its
 * settings. `Show` keeps the shared guild object and fills the widgets from it; the same refresh
 * runs again after the settings are saved. The player's rank is read at each refresh and decides
 * which buttons and texts appear. Local data changes only after the server has agreed to the
 * departure.
 */
#include "guild/hall/COCHomeInfoUI.h"

#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/hall/COCSettingsUI.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfoHelper.h"
#include "guild/members/COCNetHelper.h"
#include "guild/members/COCUtility.h"
#include "guild/members/GuildPause.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "platform/widgets/GridLayout.h"

REFLECT(COCHomeInfoUI, Component, m_SpriteCOCLogo, m_SpriteCOCCountry, m_LBCOCName, m_LBMember, m_LBJoinType,
        m_LBJoinLimit, m_LBCOCTag, m_LBCOCLevel, m_LBPBExp, m_LBQuit, m_PBExp, m_BtnQuit, m_BtnSettings,
        OpenSettings)

using KelEngine::UI::UIModule;

void COCHomeInfoUI::Show(const std::shared_ptr<COCInfo>& cocInfo)
{
  // Must not be null, and must be set before the refresh, which reads it without a test.
  m_COCInfo = cocInfo;
  object()->SetActive(true);
  __RefreshUI();
}

void COCHomeInfoUI::__RefreshUI()
{
  const COCInfo& guild = *m_COCInfo;
  const COCMemberRight mine = COCHelper::Instance()->myCOCMemberRight();
  const bool isHead = mine == COCMemberRight::Chairman;
  m_SpriteCOCLogo->spriteName = ID::ToCOCLogoResource(guild.cocLogo());
  m_SpriteCOCCountry->spriteName = ID::ToCOCCountryResource(guild.cocCountryId());
  m_LBCOCName->SetText(guild.cocName());
  m_LBMember->SetText(COCUtility::MemberCount(guild));
  m_LBJoinType->SetText(ID::ToCOCJoinTypeString(static_cast<int>(guild.cocJoinType())));
  m_LBJoinLimit->SetText(ID::ToCOCJoinLevelLimitString(guild.cocJoinLevelLimit()));
  m_LBCOCTag->SetText(COCUtility::ShownId(guild));
  m_LBCOCLevel->SetText(std::to_string(guild.cocLevel()));
  ShowExperience();

  m_LBQuit->SetText(TextOf(isHead ? "coc_button_dissolve" : "coc_button_quit"));
  // Assigning replaces the handler of the last refresh, so one tap asks once. The captured rank is
  // the one the button's text was chosen by.
  m_BtnQuit->onClick = {this, [this, isHead](Object*) { AskToQuit(isHead); }};
  ::Show(m_BtnSettings, mine != COCMemberRight::Member);
  // The settings button may just have appeared or vanished, so the row is laid out again, if it
  // has a grid.
  if (const auto buttons = m_BtnQuit->object()->parent()->Get<GridLayout>()) buttons->Reposition();
}

void COCHomeInfoUI::ShowExperience()
{
  const COCLevelUpInfo& levels = m_COCInfo->cocLevelUpInfo();
  // The highest level has no next one to count towards, so the bar is full and has no numbers.
  if (m_COCInfo->cocLevel() >= COCInfoHelper::Instance()->maxCOCLevel()) {
    m_PBExp->SetValue(1);
    return m_LBPBExp->SetText("");
  }
  // Both numbers count from the start of the current level. With 1250 points, a level that starts
  // at 1000 and a next one at 2000, the text is "250/1000" and the bar stands at 0.25.
  const int reached = m_COCInfo->cocExp() - levels.currLevelReachExp;
  const int wanted = levels.nextLevelReachExp - levels.currLevelReachExp;
  if (wanted != 0) m_PBExp->SetValue(static_cast<float>(reached) / static_cast<float>(wanted));
  m_LBPBExp->SetText(std::to_string(reached) + "/" + std::to_string(wanted));
}

// The head can't just leave, but has to end the guild, or make another member the head first.
void COCHomeInfoUI::AskToQuit(bool isHead)
{
  // Neither this nor `quit` captures the panel, so the answer can be handled even if the panel is
  // gone by then.
  const auto left = [](COCNetStatus status) {
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status);
    // `COCCreateUI` asks `GuildPause` how much time is left before it founds a guild, so the time
    // is noted only for a departure that succeeded.
    GuildPause::Remember(ServerTime::Now());
    COCHelper::Instance()->LeaveCOC();
    UIModule::Instance()->CloseWindow(WindowName::COCUI);
  };
  const auto quit = [isHead, left] {
    if (isHead) return COCNetHelper::Instance()->SendDissolution(left);
    COCNetHelper::Instance()->SendExit(left);
  };
  constexpr int hour = 3600;
  Tell::AskToLose(TextOf(isHead ? "coc_txt_dissolutioncoc" : "coc_txt_quitcoc", {GuildPause::length / hour}),
                  isHead ? "coc_button_dissolve" : "coc_button_quit", "common_button_cancel", quit);
}

void COCHomeInfoUI::OpenSettings()
{
  // The passed settings aren't used: the refresh reads `m_COCInfo`, the same object that the
  // settings window gets.
  const auto saved = [this](const COCSettingsUI::COCSettingsInfo&) { __RefreshUI(); };
  COCSettingsUI::ShowParam param{m_COCInfo, {this, saved}};
  UIModule::Instance()
      ->GetWindow(WindowName::COCSettingsUI)
      ->Open({std::make_shared<COCSettingsUI::ShowParam>(param)});
}
