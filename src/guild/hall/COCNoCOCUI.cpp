/*
 * Switches the window between a page for joining a guild and one for founding a guild.
 */
#include "guild/hall/COCNoCOCUI.h"

#include "guild/hall/COCCreateUI.h"
#include "guild/hall/COCJoinUI.h"
#include "guild/members/COCUtility.h"
#include "platform/base/Reflection.h"

REFLECT(COCNoCOCUI, UIBasePanel, m_BtnHelpTip, m_ToggleJoin, m_ToggleCreate, m_JoinUI, m_CreateUI,
        __OnBtnJoinTabClicked, __OnBtnCreateTabClicked)

void COCNoCOCUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  m_BtnHelpTip->onClick = {this, &COCNoCOCUI::__OnBtnHelpTipClicked};
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  __ForceClickTab(param ? param->subUIType : SubUIType::Join);
}

void COCNoCOCUI::__ForceClickTab(SubUIType type)
{
  const bool isCreate = type == SubUIType::Create;
  (isCreate ? m_ToggleCreate : m_ToggleJoin)->SetValue(true);
  // The handler is called directly, so the page opens even if the toggle already had this value.
  if (isCreate) return __OnBtnCreateTabClicked();
  __OnBtnJoinTabClicked();
}

void COCNoCOCUI::__OnBtnJoinTabClicked()
{
  m_CreateUI->Hide();
  // The flag is false at the first visit, so a new list is requested. Later visits reuse the list
  // until OnDisable clears the flag.
  m_JoinUI->Show(!std::exchange(m_IsJoinUIHasShown, true));
}

void COCNoCOCUI::__OnBtnCreateTabClicked()
{
  m_JoinUI->Hide();
  m_CreateUI->Show();
}

void COCNoCOCUI::__OnBtnHelpTipClicked(Object*)
{
  COCUtility::ShowHelp("guild_des");
}
