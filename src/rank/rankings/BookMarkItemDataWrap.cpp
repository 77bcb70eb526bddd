/*
 * Shows a bookmark of the hall and reports taps on it. UpdateData fills the cell from a ranking,
 * or as the bookmark for rewards if the pointer is null. A tap broadcasts the name of the cell,
 * and UpdateAttribute compares such a name with its own to look chosen or not.
 */
#include "rank/rankings/BookMarkItemDataWrap.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "rank/rankings/RankBuildingEvent.h"
#include "rank/rankings/RankListProxy.h"
#include "ui/parts/CellUtility.h"

REFLECT(BookMarkItemDataWrap, DataWrapContentItem)

namespace {

constexpr const char* present = "gift";

}  // namespace

void BookMarkItemDataWrap::InitItem()
{
  DataWrapContentItem::InitItem();
  EventListener::Get(*object())->onClick = {this, &BookMarkItemDataWrap::clickme};
}

void BookMarkItemDataWrap::clickme(Object*)
{
  Messenger::Broadcast(RankBuildingEvent::SwitchBookMark, {object()->name});
}

void BookMarkItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  if (!HasData()) return;
  rankInfo = data.As<RankListInfoPtr>();
  const std::string title = rankInfo ? rankInfo->rankListName() : "trophy_reward";
  CellUtility::SetText(object(), "title", TextOf(title));
  // The small picture of a ranking has the name of its icon with _s added, so an icon named gold
  // needs a picture named gold_s.
  CellUtility::SetPicture(object(), "icon", rankInfo ? rankInfo->config()->rankingIcon + "_s" : present);
  if (const auto mynew = object()->Find("new"))
    mynew->SetActive(!rankInfo && RankListProxy::Automatic()->HaveReward);
}

void BookMarkItemDataWrap::UpdateAttribute(const Args& param)
{
  // Without an argument no bookmark counts as chosen.
  const bool isChosen = !param.empty() && Arg<std::string>(param, 0) == object()->name;
  if (const auto select = object()->Find("select")) select->SetActive(isChosen);
  if (const auto noselect = object()->Find("noselect")) noselect->SetActive(!isChosen);
  if (const auto title = object()->Find("title"))
    title->Get<Label>()->color = isChosen ? colorselect : colornoselect;
}
