#pragma once

#include "config/data/npcs.h"
#include "guide/BeginnerGuidance.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Typewriter.h"

// Puts a frame around parts of another window, one after another, with a text that is written letter by
// letter.
class NarrateGuidance : public Component {
  REFLECTED
 public:
  Ref<Label> Tip;
  Ref<Typewriter> Writer;
  Ref<Object> Up, Right, Down, Left;  // the corners
  Ref<Sprite> Rect;
  int Border = 12;     // distance from the part to the frame
  float Interval = 1;  // seconds before the next part

  void Detonate(const BeginnerGuidance::Row& guide);

 protected:
  void Update() override;

 private:
  void playNarrates();
  void playOne(const Vd_game_guideConfig::narrate_& narrate);
  void onWritten();
  void handleNextPage();  // ends the step
  void ShowText(bool isShown);

  BeginnerGuidance::Row current;
  size_t index = 0;
};
