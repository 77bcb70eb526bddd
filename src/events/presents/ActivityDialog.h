#pragma once

#include "config/data/player.h"
#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Typewriter.h"
#include "render/SkeletonAnimationPlayer.h"

// Shows what the visitor of an event says, line by line. Then the event's window opens.
class ActivityDialog : public UIBasePanel {
  REFLECTED
 public:
  Ref<SkeletonAnimationPlayer> Character;
  Ref<Label> Msg;
  Ref<Typewriter> Writer;
  Ref<Object> Arrow;  // shown when a tap leads to the next line

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // gets the event

 private:
  void Say();
  void OnTap(Object* panel);

  const Vd_game_eventConfig* _config = nullptr;
  std::vector<std::string> _msgArr;  // ids of the texts
  size_t _index = 0;
};
