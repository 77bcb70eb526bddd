/*
 * Fills a window with one row for each day of an event's first week and lets the player scroll
 * along them. OnOpen gets the event and its start, writes the texts and builds the rows. One frame
 * later ScrollToNext moves the bar to the first present that wasn't taken. The bar's change event
 * runs ShowArrows, so the arrows follow however the bar is moved.
 */
#include "events/presents/ActivitySignPanel.h"

#include "config/ConfigManager.h"
#include "config/DateText.h"
#include "config/TextOf.h"
#include "core/time/Defer.h"
#include "events/presents/ActivityManager.h"
#include "items/town/DataUtility.h"
#include "platform/base/Reflection.h"

REFLECT(ActivitySignPanel, UIBasePanel, Title, Duration, Description, Items, ScrollBar, ArrowUp, ArrowDown)

void ActivitySignPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  constexpr float step = 0.4f;
  ArrowUp->onClick += Delegate<void(Object*)>(this, [this](Object*) { Turn(-step); });
  ArrowDown->onClick += Delegate<void(Object*)>(this, [this](Object*) { Turn(step); });
  ScrollBar->onChange += {this, &ActivitySignPanel::ShowArrows};
}

void ActivitySignPanel::Turn(float by)
{
  ScrollBar->SetValue(ScrollBar->value() + by);
}

void ActivitySignPanel::ShowArrows()
{
  // A bar within 0.01 of an end counts as being there, so a small rounding rest doesn't leave an
  // arrow visible.
  constexpr float edge = 0.01f;
  ArrowUp->object()->SetActive(ScrollBar->value() > edge);
  ArrowDown->object()->SetActive(ScrollBar->value() < 1 - edge);
}

void ActivitySignPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  if (args.size() < 2) return;
  const auto* event = Arg<const Vd_game_eventConfig*>(args, 0);
  timeActivated = Arg<int>(args, 1);
  eventAttendanceConfig = ConfigManager::Find(&Vd_game_event_attendanceConfig::eventId, event->eventId);

  // The 64-bit type makes the whole sum below 64-bit, so a start close to the limit of int can't
  // overflow. With 7 days the end lies 604800 seconds after the start.
  constexpr std::int64_t day = 86400;
  const std::int64_t end = timeActivated + ActivityManager::SignDayCount * day;
  const std::string days = TextOf("dates", {DateText::DayTime(timeActivated), DateText::DayTime(end)});
  Duration->SetText(TextOf("activity_txt_duration", {days}));
  Title->SetText(TextOf(event->name));
  Description->SetText(TextOf("activity_chat_logingift"));
  ShowDays();
  // Wait a frame, because a new list doesn't follow its bar at once.
  Defer::Frames(1, {this, &ActivitySignPanel::ScrollToNext});
}

// Scrolls to the first present that wasn't taken.
void ActivitySignPanel::ScrollToNext()
{
  int taken = 0;
  while (taken < ActivityManager::SignDayCount && ActivityManager::Instance()->IsSigned(taken + 1)) taken++;
  // Dividing by the count minus one puts the first day at 0 and the last at 1: with 7 days and 3
  // taken it is 3 / 6 = 0.5.
  ScrollBar->SetValue(static_cast<float>(taken) / (ActivityManager::SignDayCount - 1));
  ShowArrows();
}

void ActivitySignPanel::ShowDays()
{
  using Bonuses = std::vector<Vo::IntMap>;
  // Without a config the pointer stays empty, and the loop below hides all rows.
  const auto bonuses = eventAttendanceConfig
                           ? DataUtility::CopyDataStructure<Bonuses>(eventAttendanceConfig->bonus)
                           : std::shared_ptr<Bonuses>();
  const int passed = ActivityManager::DaysSince(timeActivated);
  _items.clear();
  for (size_t i = 0; i < Items.size(); i++) {
    const int day = static_cast<int>(i) + 1;
    const bool isThere = bonuses && i < bonuses->size();
    Items[i]->SetActive(isThere);
    if (!isThere) continue;
    _items.push_back(std::make_shared<ItemController>(Items[i], day, (*bonuses)[i]));
    const bool isTaken = ActivityManager::Instance()->IsSigned(day);
    // The first day is open when 0 days have passed. With 2 passed, days 1 to 3 can be taken and
    // day 4 can't yet. A taken day is checked first, so it never becomes open again.
    _items.back()->SetState(isTaken ? ItemState::YLG : passed >= day - 1 ? ItemState::KYL : ItemState::BKL);
  }
}
