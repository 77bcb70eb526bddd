/*
 * Draws one travel in the office's list and keeps its remaining time running. UpdateData finds the
 * row and the state by the id in the cell's data, and Show turns them into pictures and texts. A
 * running travel also gets a countdown, at whose end the cell is given its data again and so
 * changes its look.
 */
#include "missions/TouristStoryItem.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "missions/TouristCenterUI.h"
#include "platform/base/Reflection.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(TouristStoryItem, DataWrapContentItem, FreeImg, NewImg, LockImg, TimeIcon, BowknotImg, AgainImg,
        MissionImg, ProgressImg, InfoImg, ProgressTxt, LeftTimeTxt, CityNameTxt, OnClick)

void TouristStoryItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  // The cell may get another travel now, and the old timer would go on writing into its label.
  StopCountdown();
  const int id = HasData() ? data.As<int>() : 0;
  const auto* row = StoryProxy::Instance()->GetStoryConfig(id);
  if (!row) return;
  // Show fills these labels only in some states, so texts of the earlier travel must go first.
  for (const auto& label : {ProgressTxt, LeftTimeTxt}) label->SetText("");
  MissionImg->spriteName = row->resource;
  CityNameTxt->SetText(TextOf(row->title));
  Show(StoryProxy::Instance()->GetStoryState(id), *row, StoryProxy::Instance()->GetStoryData(id));
}

void TouristStoryItem::Show(StoryProxy::StoryState state, const Vd_storyConfig& row,
                            const StoryProxy::Story& story)
{
  using State = StoryProxy::StoryState;
  const bool isNew = state == State::CanStart, isRunning = state == State::Running,
             isDone = state == State::Done, isOver = state == State::Expired;
  NewImg->SetActive(isNew);
  BowknotImg->SetActive(isNew);
  LockImg->SetActive(state == State::Locked);
  CityNameTxt->object()->localPosition.y = state == State::Locked ? StoryItemNameY2 : StoryItemNameY1;
  state == State::Locked ? GameObjectExtends::SetGray(MissionImg->object())
                         : GameObjectExtends::SetNormal(MissionImg->object());
  // The story can be null for a travel not yet begun. Running implies a record, so it is tested
  // first.
  FreeImg->SetActive(isRunning && story->completeTimes == 0);
  TimeIcon->SetActive(isRunning || isDone);
  ProgressImg->object()->SetActive(isRunning || isDone || isOver);
  ProgressImg->spriteName = isDone ? "story_bg_complete2" : "story_bg_underway2";
  InfoImg->SetActive(isNew);
  if (isNew) CityNameTxt->SetText("");
  AgainImg->SetActive(isOver);
  if (isOver) ProgressTxt->SetText(TextOf("travel_hint_overdue"));
  if (isDone) {
    ProgressTxt->SetText("100%");
    LeftTimeTxt->SetText(TextOf("flowershop_sale_button"));
  }
  if (!isRunning) return;
  // At least 1 avoids a division by zero, and the cap keeps the unsigned all - left from wrapping
  // round. With 5 tasks and 2 missions left, 3 * 100 / 5 gives 60%.
  const size_t all = std::max<size_t>(row.randomTasks.size(), 1),
               left = std::min(story->missions.size(), all);
  ProgressTxt->SetText(std::to_string((all - left) * 100 / all) + "%");
  // GetStoryState reports Expired only after the end second has passed, so a redraw exactly at the
  // end would still find the travel running.
  StartCountdown(ServerTime::Until(story->storyEndTime) + 2);
}

void TouristStoryItem::StartCountdown(int seconds)
{
  // The id in the name gives each travel a timer of its own.
  countdown_ = Data().ToText() + "StoryDetailUITimer";
  TimerWrap::Instance()->DestroyTimer(countdown_);
  TimerWrap::Instance()->ListenToTimer(
      countdown_, {this, [this](int, const std::string& text, const Args&) { LeftTimeTxt->SetText(text); }},
      {this, [this](const Args&) { DataWrapContentItem::UpdateData(Value(Data())); }}, seconds, true, 1);
}

void TouristStoryItem::StopCountdown()
{
  // The name is cleared as the timer goes, so a second call does nothing.
  if (!countdown_.empty()) TimerWrap::Instance()->DestroyTimer(std::exchange(countdown_, ""));
}

void TouristStoryItem::OnClick()
{
  if (const auto office = object()->GetInParents<TouristCenterUI>())
    office->OnMissionItemClick(Data().As<int>());
}
