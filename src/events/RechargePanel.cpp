#include "events/RechargePanel.h"

#include "core/CommonItemID.h"
#include "engine/GlobalBubble.h"
#include "items/FeatureAnswers.h"
#include "ui/Utility.h"

static const FeatureAnswers::Answer opens(FeatureAnswers::OpenRecharge, &RechargePanel::Open);

void RechargePanel::Open(int currencyDefId, bool showTip)
{
  if (!GlobalBubble::I) return;
  const std::string missing = Utility::GetCurrentNotEnoughText(currencyDefId);
  const bool isSold = currencyDefId == CommonItemID::Gem || currencyDefId == CommonItemID::Token;
  if (!isSold) return GlobalBubble::I->ShowMessage(missing, {});
  if (showTip) GlobalBubble::I->ShowDialog(missing);
}
