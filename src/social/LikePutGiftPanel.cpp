#include "social/LikePutGiftPanel.h"

#include "config/ConfigManagerExt.h"
#include "core/news/Messenger.h"
#include "items/goods/ID.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "social/LikeEvent.h"

REFLECT(LikePutGiftPanel, UIBasePanel, Title, Content, Des, IDes, giftIcon, OkBtn)

namespace {

std::string Words(const char* id)
{
  return ConfigManagerExt::GetTextByConfigId(id);
}

}  // namespace

void LikePutGiftPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  Title->SetText(Words("like_title_giftbox"));
  Des->SetText(Words("like_currentgift"));
  IDes->SetText(Words("like_box_empty"));
  OkBtn->SetBtnName(Words("like_button_putin"));
  OkBtn->successCallBack = {this, &LikePutGiftPanel::ClickPutIn};
}

void LikePutGiftPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  if (args.size() < 4) return;
  const int item = args[0].As<int>(), count = args[1].As<int>();
  const bool isAnswered = args[3].As<bool>(), isEmpty = item < 1 || count < 1;
  Content->SetText(isAnswered ? Format(Words("like_totalgift"), {args[2]})
                              : Words("common_hint_serverLoading"));
  IDes->object()->SetActive(isEmpty);
  giftIcon->object()->SetActive(isAnswered && !isEmpty);
  if (!isEmpty) {
    giftIcon->SetPicture(ID::IIcon(item));
    giftIcon->SetCountString(std::to_string(count));
  }
  OkBtn->SetUsable(!isAnswered ? "common_hint_serverLoading" : isEmpty ? "" : "like_box_full");
}

void LikePutGiftPanel::ClickPutIn(Object*)
{
  Messenger::Broadcast(LikeEvent::OpenSelectGiftPanel);
}
