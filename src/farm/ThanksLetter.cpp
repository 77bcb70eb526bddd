/*
 * Shows on a tree who has revived it and sends that player thanks after a tap. SetInfo keeps the
 * tree and fills the sign. Thank marks the shared record as answered, sends the request and later
 * calls SetInfo again, which then hides the sign. Both use the same test, so the sign's visibility
 * and the effect of a tap follow one rule.
 */
#include "farm/ThanksLetter.h"

#include "core/news/Session.h"
#include "engine/messages/Tell.h"
#include "farm/TreeRequests.h"
#include "items/goods/ID.h"
#include "items/town/FriendProxy.h"
#include "items/town/SentText.h"
#include "net/records/town.h"
#include "platform/base/Reflection.h"
#include "ui/drag/tk2dUIItemWrapper.h"

REFLECT(ThanksLetter, Component, HeadIcon, StarTxt, NameTxt, Sign, heads)

namespace {

constexpr float nameWidth = 3.4f, largest = 0.36f, smallest = 0.28f;

bool WaitsForThanks(const TreeInfoPtr& info)
{
  if (!info || !info->IsTreeReviveUserValid() || !Session::Available()) return false;
  const Vo::ReviveUser& friendly = *info->tree->reviveUser;
  return friendly.userId > 0 && !friendly.isSend;
}

}  // namespace

void ThanksLetter::Awake()
{
  if (Sign) tk2dUIItemWrapper::AddClick(Sign, {this, &ThanksLetter::Thank});
}

void ThanksLetter::SetInfo(const TreeInfoPtr& info)
{
  _info = info;
  if (!Sign) return;
  Sign->SetActive(WaitsForThanks(info));
  if (!Sign->activeSelf()) return;
  const Vo::ReviveUser& friendly = *info->tree->reviveUser;
  if (HeadIcon && heads) HeadIcon->image = heads->Find(ID::ToHeadIcon(friendly.iconId));
  StarTxt->text = std::to_string(friendly.userLv);
  if (!NameTxt) return;
  NameTxt->text = SentText::Quote(FriendProxy::Instance()->TownNameOf(friendly.userId, friendly.nickName));
  NameTxt->characterSize = largest;
  // The size falls by 0.01 a step until the name is at most 3.4 wide or the size is no longer
  // above 0.28. A very long name can therefore stay wider.
  while (NameTxt->characterSize > smallest) {
    const Bounds bounds = NameTxt->localBounds();
    if (bounds.max.x - bounds.min.x <= nameWidth) break;
    NameTxt->characterSize -= 0.01f;
  }
}

void ThanksLetter::Thank()
{
  if (!WaitsForThanks(_info)) return;
  // This comes before the request, so another tap fails the test above and sends nothing.
  _info->tree->reviveUser->isSend = 1;
  std::make_shared<TreeThanksHelpReq>(AppData::USER_ID, _info->startGrid, _info->layer())->Do();
  Tell::Message("thanks_hint_sendOut");
  // The sign stays until a double tap is over, so that the second tap doesn't open what stands behind it.
  constexpr float doubleTap = 0.4f;
  CallLater(doubleTap, {this, [this] { SetInfo(_info); }});
}
