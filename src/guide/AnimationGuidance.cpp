/*
 * Plays the animations of a guide step and ends the step when the player taps the button.
 * `Detonate` stores the step and starts at once or after a delay, `onAnimationFinished` brings up
 * the button, and `handleNextPage` ends the step. `current` holds the step in the meantime; while
 * it is null, nothing is played or ended.
 */
#include "guide/AnimationGuidance.h"

#include "config/TextOf.h"
#include "config/VadiriZuz.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guide/DialogGuidance.h"
#include "guide/Guidance.h"
#include "platform/base/Reflection.h"

REFLECT(AnimationGuidance, SkeletonAnimationContainer, Title, SkipBtnLabel, SkipBtn, Player)

using KelEngine::UI::UIModule;

void AnimationGuidance::Detonate(const BeginnerGuidance::Row& guide, const Ref<Object>& uimask, bool isRepeat)
{
  current = guide;
  isRepeatStep = isRepeat;
  mask_ = uimask->Get<Sprite>();
  SkipBtnLabel->SetText(TextOf("common_button_ok"));
  SkipBtn->object()->SetActive(false);
  SkipBtn->onClick = {this, &AnimationGuidance::handleNextPage};
  BeginnerGuidance::ShowUIBefore();
  // An earlier call may still wait for its delayed start, which would begin this step too early or
  // twice.
  CancelCalls({this, &AnimationGuidance::showAnimation});
  // Read the alpha only once: after a cancelled delay the mask still has 0.1, and that would be
  // taken for the value of the layout.
  if (dark_ < 0) dark_ = mask_->color.a;
  // The settings of a release can name one demonstration that begins later. At the moment they name none.
  const bool isLate = guide->guideGroup == VadiriZuz::ConstValue("Guidance_Animation_Delay_Group") &&
                      guide->step == VadiriZuz::ConstValue("Guidance_Animation_Delay_Step");
  if (!isLate) return showAnimation();
  // Wait a little, so that the player sees the new product first.
  constexpr float late = 3, faint = 0.1f;
  mask_->color.a = faint;
  UIModule::Instance()->CloseWindow(WindowName::BuildingWorkmenPanel);
  object()->SetActive(false);
  CallLater(late, {this, &AnimationGuidance::showAnimation});
}

void AnimationGuidance::showAnimation()
{
  object()->SetActive(true);
  mask_->color.a = dark_;
  // An active object still isn't visible when a parent is hidden.
  if (!current || !object()->activeInScene()) return;
  Title->SetText(TextOf(current->demonstrateAnimationTitle));
  const auto finished = [this](const auto&) { onAnimationFinished(); };
  if (!DialogGuidance::Play(*this, *Player, current->demonstrateAnimations, current->animationOffsets, 1,
                            {this, finished}))
    onAnimationFinished();  // go on when the animation can't be shown
}

void AnimationGuidance::onAnimationFinished()
{
  if (!current) return;
  // With exactly two animations, the second takes over here from the first.
  if (current->demonstrateAnimations.size() == 2)
    Player->Play(current->demonstrateAnimations[1], 0, true, {}, "default", true);
  SkipBtn->object()->SetActive(true);
  if (!current->tipUiGuide.empty()) BeginnerGuidance::Instance()->ShowGTip(current, SkipBtn->object());
}

void AnimationGuidance::handleNextPage(Object*)
{
  Player->Stop();
  // `current` is cleared before `EndStep` runs, so a second tap can't end the step again, and a
  // step that begins during the call isn't overwritten.
  if (current) Guidance::EndStep(std::exchange(current, nullptr));
}
