#pragma once

#include "config/data/player.h"
#include "engine/windows/UIBasePanel.h"
#include "events/presents/ItemController.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"

// The window with Olive's presents for the first seven days.
class ActivitySignPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> Title, Duration, Description;
  std::vector<Ref<Object>> Items;  // one for each day
  Ref<ProgressBar> ScrollBar;
  Ref<EventListener> ArrowUp, ArrowDown;

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // gets the event and the beginning of the week

 private:
  void Turn(float by);
  void ShowArrows();
  void ShowDays();
  void ScrollToNext();

  int timeActivated = 0;
  const Vd_game_event_attendanceConfig* eventAttendanceConfig = nullptr;
  std::vector<std::shared_ptr<ItemController>> _items;
};
