/*
 * Draws one stop of a travel as done, current or later, and passes a click on the current stop to
 * the StoryDetailPanel around it.
 */
#include "missions/StoryStopItem.h"

#include "missions/StoryDetailPanel.h"
#include "platform/base/Reflection.h"

REFLECT(StoryStopItem, DataWrapContentItem, NumTxt, Later, Now, Done, LinePointColor, LinePointGray, OnClick)

void StoryStopItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto stop = data.As<std::shared_ptr<StoryStop>>();
  if (!stop) return;
  Later->spriteName = stop->title + "_iclose";
  Now->spriteName = stop->title + "_ichapter";
  Done->spriteName = stop->title + "_icomplete";
  // Just one of the three pictures shows. With 5 missions and 3 left, place 1 gives -1 (done),
  // place 2 gives 0 (now) and place 3 gives 1 (later).
  Later->object()->SetActive(stop->ahead() > 0);
  Now->object()->SetActive(stop->ahead() == 0);
  Done->object()->SetActive(stop->ahead() < 0);
  // The last stop has no line, as nothing follows it.
  const bool isLast = stop->place + 1 == stop->all;
  LinePointColor->SetActive(!isLast && stop->ahead() < 0);
  LinePointGray->SetActive(!isLast && stop->ahead() >= 0);
  NumTxt->SetText(std::to_string(stop->place + 1));
}

void StoryStopItem::OnClick()
{
  const auto stop = Data().As<std::shared_ptr<StoryStop>>();
  const auto panel = object()->GetInParents<StoryDetailPanel>();
  if (stop && panel && stop->ahead() == 0) panel->OnMissionItemClick();
}
