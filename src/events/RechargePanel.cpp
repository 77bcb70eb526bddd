/*
 * Answers a lack of currency with a text: a dialog for gems or tokens if `showTip` is set, a plain
 * message for anything else.
 */
#include "events/RechargePanel.h"

#include "core/CommonItemID.h"
#include "engine/Tell.h"
#include "items/FeatureAnswers.h"
#include "ui/Utility.h"

// Constructing this static object hands Open over as the answer to OpenRecharge.
static const FeatureAnswers::Answer opens(FeatureAnswers::OpenRecharge, &RechargePanel::Open);

void RechargePanel::Open(int currencyDefId, bool showTip)
{
  const std::string missing = Utility::GetCurrentNotEnoughText(currencyDefId);
  const bool isSold = currencyDefId == CommonItemID::Gem || currencyDefId == CommonItemID::Token;
  if (!isSold) return Tell::MessageAt({}, missing);
  if (showTip) Tell::Dialog(missing);
}
