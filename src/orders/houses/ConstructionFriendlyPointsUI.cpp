/*
 * Draws a friendship as a row of pieces, one for each level up to the highest, and gives each its
 * own share of filling.
 */
#include "orders/houses/ConstructionFriendlyPointsUI.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(FriendlyPointItemUI, Component)
REFLECT(ConstructionFriendlyPointsUI, Component, m_Grid, m_GridTemplate)

void FriendlyPointItemUI::Awake()
{
  m_SpriteProgress = object()->Get<Sprite>();
  // A rate may be set before the sprite is known; it waits in m_Rate and is applied here.
  SetRate(m_Rate);
}

void FriendlyPointItemUI::SetRate(float rate)
{
  m_Rate = std::clamp(rate, 0.0f, 1.0f);
  if (m_SpriteProgress) m_SpriteProgress->fillAmount = m_Rate;
}

void ConstructionFriendlyPointsUI::Refresh(
    const std::shared_ptr<FunctionalBuildingFriendlyProgress>& progress)
{
  if (!progress) return;
  const auto pieces = Utility::ResizeByTemplate(m_Grid, m_GridTemplate, progress->maxLevel);
  for (int level = 0; level < static_cast<int>(pieces.size()); level++) {
    // With 4 levels, currLevel 2 and a rate of 0.5 the pieces get 1, 1, 0.5 and 0. At currLevel 4
    // all are full.
    const float rate = level < progress->currLevel    ? 1
                       : level == progress->currLevel ? progress->currPointsRate
                                                      : 0;
    GameObjectExtends::AddOrGetComponent<FriendlyPointItemUI>(pieces[static_cast<size_t>(level)])
        ->SetRate(rate);
  }
}
