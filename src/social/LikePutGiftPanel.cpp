/*
 * Puts the fixed texts and the button's callback in place in `InitPanel`, and fills in the
 * changing part whenever `OnOpen` gets its four arguments. The panel keeps none of these values,
 * and a click only broadcasts `OpenSelectGiftPanel`.
 */
#include "social/LikePutGiftPanel.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "items/goods/ID.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "social/LikeEvent.h"

REFLECT(LikePutGiftPanel, UIBasePanel, Title, Content, Des, IDes, CustomIcon, OkBtn)

void LikePutGiftPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  Title->SetText(TextOf("like_title_giftbox"));
  Des->SetText(TextOf("like_currentgift"));
  IDes->SetText(TextOf("like_box_empty"));
  OkBtn->SetBtnName(TextOf("like_button_putin"));
  OkBtn->successCallBack = {this, &LikePutGiftPanel::ClickPutIn};
}

void LikePutGiftPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  if (args.size() < 4) return;
  const int item = Arg<int>(args, 0), count = Arg<int>(args, 1);
  // Either number below 1 means an empty box: item 5 with count 0 shows the empty text and no
  // icon.
  const bool isAnswered = Arg<bool>(args, 3), isEmpty = item < 1 || count < 1;
  Content->SetText(isAnswered ? TextOf("like_totalgift", {args[2]}) : TextOf("common_hint_serverLoading"));
  IDes->object()->SetActive(isEmpty);
  CustomIcon->object()->SetActive(isAnswered && !isEmpty);
  if (!isEmpty) {
    CustomIcon->SetPicture(ID::IIcon(item));
    CustomIcon->SetCountString(std::to_string(count));
  }
  // The loading key comes first, even for a full box. Only an answered, empty box gets the empty
  // string, so a new gift can't be put on top of another.
  OkBtn->SetUsable(!isAnswered ? "common_hint_serverLoading" : isEmpty ? "" : "like_box_full");
}

void LikePutGiftPanel::ClickPutIn(Object*)
{
  Messenger::Broadcast(LikeEvent::OpenSelectGiftPanel);
}
