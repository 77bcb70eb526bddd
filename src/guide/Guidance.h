#pragma once

#include "engine/UIBasePanel.h"
#include "guide/BeginnerGuidance.h"

class AnimationGuidance;
class DialogGuidance;
class NarrateGuidance;

// The window of the guided beginning, for steps that are told rather than done: June talks, a caption
// explains a part of another window, or an animation shows a gesture. It opens with
//   {way of showing, step} or {way of showing, step, whether it is only shown again}
class Guidance : public UIBasePanel {
  REFLECTED
 public:
  using Row = BeginnerGuidance::Row;

  Ref<DialogGuidance> DGuidance;
  Ref<AnimationGuidance> AGuidance;
  Ref<NarrateGuidance> NGuidance;
  Ref<Object> bg;

  void OnOpen(const Args& args) override;
  void onClose() override;

  // The step is over: closes the window, tells the server and goes on.
  static void EndStep(const Row& guide);

 private:
  Row shown;
  bool isRepeat = false;
};
