/*
 * Draws a product on its card and hands a tap, with the card's index, to the view around it. The
 * view reads infoData from the card to learn what to buy.
 */
#include "events/store/RechargePanelViewItem.h"

#include "config/TextOf.h"
#include "events/store/RechargePanelView.h"
#include "platform/base/Reflection.h"

REFLECT(RechargePanelViewItem, CustomViewItemUI, OnClick, OPTIONAL(m_GOBlueBG))

void RechargePanelViewItem::InitItem(const Value& info, int idx)
{
  CustomViewItemUI::InitItem(info, idx);
  infoData = info.As<RechargeInfoPtr>();
  // The card then keeps a null infoData, and RechargePanelView::OnClickItem ignores taps on it.
  if (!infoData) return;
  Icon->spriteName = infoData->Icon;
  Icon->MakePixelPerfect();
  Title->SetText(TextOf(infoData->Title));
  Num->SetText(infoData->PriceText());
  if (!RewardNums.empty()) RewardNums[0]->SetText(std::to_string(infoData->Count));
  SetCurrentState(static_cast<int>(infoData->State));
  // Recommended products get this background too. The object is declared optional above, hence the
  // check.
  if (m_GOBlueBG) m_GOBlueBG->SetActive(infoData->IsMostPopular() || infoData->IsRecommend());
}

void RechargePanelViewItem::OnClick()
{
  if (const auto view = object()->GetInParents<RechargePanelView>()) view->OnClickItem(Index);
}
