#include "events/store/RechargeResultPanel.h"

#include "config/ConfigManagerExt.h"
#include "events/store/EventGifts.h"
#include "events/store/RechargeInfo.h"
#include "platform/base/Reflection.h"

REFLECT(RechargeResultPanel, UIBasePanel, sCon, fCon, sTip, successLabel2, fTip, btnOkLabel, Items)

void RechargeResultPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  if (args.size() < 2) return;
  const auto info = args[0].As<RechargeInfoPtr>();
  const bool isSuccess = args[1].As<bool>();
  const auto text = &ConfigManagerExt::GetTextByConfigId;
  sCon->SetActive(isSuccess);
  fCon->SetActive(!isSuccess);
  btnOkLabel->SetText(text("common_button_ok"));
  sTip->SetText(text("common_hint_payment"));
  successLabel2->SetText(text("common_hint_got"));
  fTip->SetText(text("common_hint_failed"));
  EventGifts::Show(Items, info ? info->RewardEDatas : EntityList());
}
