#pragma once

#include "config/data/player.h"
#include "engine/UIBasePanel.h"
#include "events/ItemController.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"

// Olive's presents for each of the first seven days.
class ActivitySignPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> Title, Duration, Description;
  std::vector<Ref<Object>> Items;  // one a day
  Ref<ProgressBar> ScrollBar;
  Ref<EventListener> ArrowUp, ArrowDown;

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // with the event, and when its week began

 private:
  void Turn(float by);
  void ShowArrows();
  void ShowDays();

  int timeActivated = 0;
  const Vd_game_event_attendanceConfig* eventAttendanceConfig = nullptr;
  std::vector<std::unique_ptr<ItemController>> _items;
};
