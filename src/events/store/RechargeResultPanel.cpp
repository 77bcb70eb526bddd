/*
 * Fills the window that tells the player how a purchase went, switching between a block for
 * success and one for failure.
 */
#include "events/store/RechargeResultPanel.h"

#include "config/TextOf.h"
#include "events/store/EventGifts.h"
#include "events/store/RechargeInfo.h"
#include "platform/base/Reflection.h"

REFLECT(RechargeResultPanel, UIBasePanel, sCon, fCon, sTip, successLabel2, fTip, btnOkLabel, Items)

void RechargeResultPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // The product and the success flag are needed. The code and the error text that may follow
  // aren't read here.
  if (args.size() < 2) return;
  const auto info = Arg<RechargeInfoPtr>(args, 0);
  const bool isSuccess = Arg<bool>(args, 1);
  sCon->SetActive(isSuccess);
  fCon->SetActive(!isSuccess);
  btnOkLabel->SetText(TextOf("common_button_ok"));
  sTip->SetText(TextOf("common_hint_payment"));
  successLabel2->SetText(TextOf("common_hint_got"));
  fTip->SetText(TextOf("common_hint_failed"));
  // The product is null when the payment service has named an unknown id. An empty list is shown
  // then.
  EventGifts::Show(Items, info ? info->RewardEDatas : EntityList());
}
