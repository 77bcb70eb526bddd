/*
 * Runs the guild window: it obtains the player's guild and then shows one of the views behind the
 * tabs. A caller that has the guild passes it to Open. Otherwise OnOpen hides the views and asks
 * COCHelper, and a tab is activated when the answer comes. Code chooses a tab by imitating a tap,
 * so it takes the same path to __ShowSubUI as the player.
 */
#include "guild/hall/COCUI.h"

#include "core/time/TownStay.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/hall/COCHomeUI.h"
#include "guild/hall/COCSearchUI.h"
#include "guild/hall/COCShopUI.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCNetHelper.h"
#include "guild/members/COCUtility.h"
#include "guild/tasks/CocMissionUI.h"
#include "platform/base/Reflection.h"

REFLECT(COCUI, UIBasePanel, m_BtnHelpTip, m_ListTabInfo, m_HomeUI, m_TaskUI, m_ShopUI, m_SearchUI,
        OnHomeTabClicked, OnTaskTabClicked, OnShopTabClicked, OnSearchTabClicked, RefreshMissionCallBack)

using KelEngine::UI::UIModule;

void COCUI::Open(const std::shared_ptr<COCInfo>& cocInfo, SubUIType type)
{
  UIModule::Instance()
      ->GetWindow(WindowName::COCUI)
      ->Open({std::make_shared<OpenParam>(OpenParam{type, cocInfo})});
}

// Close the old window even if the server doesn't answer: its buttons are only for players without a guild.
void COCUI::Enter()
{
  const auto leave = [] { UIModule::Instance()->CloseWindow(WindowName::COCNoCOCUI); };
  const Delegate<void(std::shared_ptr<COCInfo>)> open(TownStay::Now(),
                                                      [leave](const std::shared_ptr<COCInfo>& guild) {
                                                        // Without a guild the old window stays, since its
                                                        // buttons still fit.
                                                        if (!guild) return;
                                                        leave();
                                                        Open(guild);
                                                      });
  const ServiceFail failed(TownStay::Now(), [leave](int, const std::string&) { leave(); });
  // Forced, because what is held may date from before the player joined.
  COCHelper::Instance()->GetMyCOCInfo(open, true, true, true, failed);
}

void COCUI::__OnBtnHelpTipClicked(Object*)
{
  COCUtility::ShowHelp("guild_des");
}

void COCUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  m_BtnHelpTip->onClick = {this, &COCUI::__OnBtnHelpTipClicked};
  const auto given = Arg<std::shared_ptr<OpenParam>>(args, 0);
  // Opened without arguments, the window starts at Home and fetches the guild itself.
  const OpenParam param = given ? *given : OpenParam();
  m_COCInfo = param.cocInfo;
  m_IsSearchOpended = false;
  if (m_COCInfo) return __ActiveTab(param.subUIType);
  __HideAllSubUI();
  // `type` is copied because `param` is gone when the answer comes. By then the window may also be
  // closed, or the player may turn out to have no guild.
  const auto received = [this, type = param.subUIType](const std::shared_ptr<COCInfo>& guild) {
    if (!object()->activeInScene()) return;
    if (!guild) return COCNetHelper::Instance()->ShowNetStatusInfo(COCNetStatus::NotInCOC);
    m_COCInfo = guild;
    __ActiveTab(type);
  };
  COCHelper::Instance()->GetMyCOCInfo({this, received}, false, true, true);
}

void COCUI::RefreshMissionCallBack(const Args&)
{
  m_TaskUI->__RefreshUI();
}

// Does the same as a tap on the tab.
void COCUI::__ActiveTab(SubUIType type)
{
  // A negative value would become a huge size_t, so the one comparison below catches both ends.
  const auto place = static_cast<size_t>(type);
  if (place >= m_ListTabInfo.size()) return;
  const Ref<Toggle>& tab = m_ListTabInfo[place];
  tab->SetValue(true);
  // The value just marks the tab. The click handler is what switches the view, so it is called by
  // hand.
  EventListener::Get(*tab->object())->onClick(tab->object().get());
}

void COCUI::__ShowSubUI(SubUIType type)
{
  __HideAllSubUI();
  switch (type) {
    case SubUIType::Home:
      return m_HomeUI->Show();
    case SubUIType::Task:
      return m_TaskUI->Show(m_COCInfo);
    case SubUIType::Shop:
      return m_ShopUI->Show();
    case SubUIType::Search:
      // The exchange returns the old value, so the first visit since opening passes true and later
      // ones false.
      return m_SearchUI->Show(!std::exchange(m_IsSearchOpended, true));
  }
}

void COCUI::__HideAllSubUI()
{
  // The views have different types, so the list names their common base explicitly.
  for (COCSubUI* const view :
       std::initializer_list<COCSubUI*>{m_HomeUI.get(), m_TaskUI.get(), m_ShopUI.get(), m_SearchUI.get()}) {
    view->Hide();
  }
}
