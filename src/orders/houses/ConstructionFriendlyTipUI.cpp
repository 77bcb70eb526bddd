/*
 * Opens and closes the panel with the points of a friendship and the reward for its next level.
 * The progress is fetched through FuncGetProgress at each call and not kept, so a refill shows the
 * state of that moment.
 */
#include "orders/houses/ConstructionFriendlyTipUI.h"

#include "config/TextOf.h"
#include "orders/houses/ConstructionFriendlyRewardsSubUI.h"
#include "platform/base/Reflection.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(ConstructionFriendlyTipUI, Component, m_LBCurrPoints, m_LBCurrPointsTxt, m_LBNextPoints,
        m_LBNextPointsTxt, m_LBUpgradeRewards, m_GridRewards, m_GridRewardsTemplate, m_GOTipRoot,
        m_GOTipHideRoot, m_GOTipShowRoot, m_BtnShow, OnToggle)

void ConstructionFriendlyTipUI::Open(bool isOpen)
{
  m_IsShow = isOpen;
  m_GOTipRoot->SetActive(isOpen);
  m_GOTipShowRoot->SetActive(isOpen);
  m_GOTipHideRoot->SetActive(!isOpen);
}

void ConstructionFriendlyTipUI::Show()
{
  Open(true);
  // Calling an empty std::function would throw, so an unset one counts as no progress. The panel
  // is open by then and keeps its former texts.
  const auto progress = FuncGetProgress ? FuncGetProgress() : nullptr;
  if (!progress) return;
  m_LBCurrPoints->SetText(std::to_string(progress->currPoints));
  m_LBCurrPointsTxt->SetText(TextOf("functionBuilding_Favor1"));
  m_LBNextPoints->SetText(std::to_string(progress->nextPoints));
  m_LBNextPointsTxt->SetText(TextOf("functionBuilding_Favor2"));
  m_LBUpgradeRewards->SetText(TextOf("functionBuilding_rewards"));
  ConstructionFriendlyRewardsSubUI::Fill(m_GridRewards, m_GridRewardsTemplate, progress->nextRewards);
}

void ConstructionFriendlyTipUI::Hide()
{
  Open(false);
}

void ConstructionFriendlyTipUI::CheckShowButtonValid()
{
  const auto progress = FuncGetProgress ? FuncGetProgress() : nullptr;
  if (!progress) return;
  const bool hasNext = progress->currLevel < progress->maxLevel;
  GameObjectExtends::SetUsable(m_BtnShow, hasNext ? "" : "Highest Level");
  // An open panel is refilled, or closed when currLevel has reached maxLevel; a closed one stays
  // closed.
  if (m_IsShow) hasNext ? Show() : Hide();
}
