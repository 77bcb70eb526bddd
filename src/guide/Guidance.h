#pragma once

#include "engine/windows/UIBasePanel.h"
#include "guide/BeginnerGuidance.h"

class AnimationGuidance;
class DialogGuidance;
class NarrateGuidance;

// The window of the beginner's guide for steps in which the player only looks and reads: June talks, a text
// explains a part of another window, or an animation shows what to do. Its arguments are:
//   {way of showing, step} or {way of showing, step, whether it is only shown again}
class Guidance : public UIBasePanel {
  REFLECTED
 public:
  using Row = BeginnerGuidance::Row;

  Ref<DialogGuidance> DGuidance;
  Ref<AnimationGuidance> AGuidance;
  Ref<NarrateGuidance> NGuidance;
  Ref<Object> bg;
  GuideType gt = GuideType::Dialog;  // how the step is shown

  void SetOpenPanelParam(const PanelParamPtr& param) override;
  void OnOpen(const Args& args) override;
  void onClose() override;

  // Ends the step: closes the window, tells the server and starts the next step.
  static void EndStep(const Row& guide);

 private:
  Row shown_;
  bool isRepeat_ = false;
};
