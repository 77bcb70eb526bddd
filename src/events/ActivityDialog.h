#pragma once

#include "config/data/player.h"
#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Typewriter.h"
#include "render/SkeletonAnimationPlayer.h"

// What the visitor of an event has to say, line by line, before the event's window opens.
class ActivityDialog : public UIBasePanel {
  REFLECTED
 public:
  Ref<SkeletonAnimationPlayer> Character;
  Ref<Label> Msg;
  Ref<Typewriter> Writer;
  Ref<Object> Arrow;  // a tap goes on

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // with the event

 private:
  void Say();
  void OnTap(Object* panel);

  const Vd_game_eventConfig* _config = nullptr;
  std::vector<std::string> _msgArr;  // ids of texts
  size_t _index = 0;
};
