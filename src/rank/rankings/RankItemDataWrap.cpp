/*
 * Draws one entry of a ranking into a row and offers a visit to the town of a tapped player.
 * UpdateUI reads the entry and its ranking, then passes plain values to Show and ShowPlace, which
 * subclasses can call as well. The button for the visit and its mask are shared by the rows, so
 * the tapped player's id travels in the button's name.
 */
#include "rank/rankings/RankItemDataWrap.h"

#include "config/TextOf.h"
#include "engine/messages/DialogMask.h"
#include "items/town/FriendProxy.h"
#include "items/town/PlayerUtility.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "rank/rankings/RankListInfo.h"
#include "session/TownVisit.h"
#include "ui/parts/CellUtility.h"

REFLECT(RankItemDataWrap, DataWrapContentItem, optionGo, optionMaskGo, visitBtn)

namespace {

const Vec3 withoutPlace{-326, -3, 0}, besideBadge{-297, -3, 0};

}  // namespace

void RankItemDataWrap::InitItem()
{
  DataWrapContentItem::InitItem();
  // Each row sets these handlers on the same shared objects, so the row that answers may be
  // another than the one tapped.
  optionMaskGo->Get<DialogMask>()->onLeave = {this, &RankItemDataWrap::OnOptionMaskClick};
  EventListener::Get(*visitBtn)->onClick = {this, &RankItemDataWrap::OnVisitClick};
}

void RankItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  if (HasData()) UpdateUI(data);
}

void RankItemDataWrap::UpdateUI(const Value& data)
{
  info = data.As<RankUserInfoPtr>();
  const auto found = info ? info->rankInfo() : nullptr;
  if (!found) return;
  const RankListInfo& list = *found;
  Show(info->userId, info->DisplayName(), info->iconId, std::to_string(info->score));
  CellUtility::SetPicture(object(), "scoreicon", list.config() ? list.config()->scoreIcon : "");
  // A rank below 1 means no place: the badge is hidden and a text stands in for the number.
  if (info->rank < 1) return ShowPlace("", TextOf("trophy_notelected"));
  ShowPlace(list.BadgeFor(info->rank), TextOf("rankinglist_txt_rank", {info->rank}));
}

void RankItemDataWrap::Show(int userId, const std::string& name, int iconId, const std::string& score)
{
  const bool isMe = userId == AppData::USER_ID;
  // Both are set each time, as the row may have shown another player before.
  object()->Find("background")->SetActive(!isMe);
  object()->Find("mebackground")->SetActive(isMe);
  CellUtility::SetText(object(), "name", name);
  CellUtility::SetText(object(), "scoretxt", score);
  if (const auto head = CellUtility::SetPicture(object(), "Head", PlayerUtility::ToPlayerIconStr(iconId)))
    head->MakePixelPerfect();
  object()->Find("headicon/RedImg")->SetActive(FriendProxy::Instance()->IsNeedHelp(userId));
}

void RankItemDataWrap::ShowPlace(const std::string& badge, const std::string& place)
{
  const auto icon = object()->Find("rankicon"), text = object()->Find("ranktxt");
  icon->SetActive(!badge.empty());
  if (!badge.empty()) icon->Get<Sprite>()->spriteName = badge;
  CellUtility::SetText(object(), "ranktxt", place);
  // The rank decides here, not the badge: a player at a place without a reward keeps the position
  // beside the badge.
  text->localPosition = info && info->rank < 1 ? withoutPlace : besideBadge;
}

void RankItemDataWrap::onMyClick(Object*)
{
  if (!HasData() || !info || info->userId == AppData::USER_ID) return;
  optionGo->SetActive(true);
  optionMaskGo->SetActive(true);
  visitBtn->name = std::to_string(info->userId);
  // Only x and y should follow the tap, so the depth is saved before the position is overwritten.
  const float depth = optionGo->localPosition.z;
  optionGo->localPosition = Ui::ScreenToParent(Ui::lastEventPosition, *optionGo);
  optionGo->localPosition.z = depth;
}

void RankItemDataWrap::OnOptionMaskClick(Object*)
{
  optionGo->SetActive(false);
  optionMaskGo->SetActive(false);
}

void RankItemDataWrap::OnVisitClick(Object* button)
{
  OnOptionMaskClick(button);
  // A name that isn't a number gives 0.
  TownVisit::Begin(Text::ToNumber<int>(button->name).value_or(0), VisitInitReq::Trigger_PH);
}
