/*
 * Shows one dialogue step of the guide as a speaking character with a text bubble. Detonate stores
 * the step, starts the typewriter and places the speaker. While isTyping is set, a tap only
 * completes the text; once the typewriter has reported its end, the next tap hands the step to
 * Guidance::EndStep.
 */
#include "guide/DialogGuidance.h"

#include <cmath>

#include "config/TextOf.h"
#include "guide/Guidance.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"

REFLECT(DialogGuidance, SkeletonAnimationContainer, PageListener, Character, Msg, Writer, Speaker, Arrow)

void DialogGuidance::Detonate(const BeginnerGuidance::Row& guide)
{
  current = guide;
  BeginnerGuidance::ShowUIBefore();
  Arrow->SetActive(false);
  isTyping = true;
  Msg->SetText(TextOf(guide->chatDialogue));
  Writer->onFinished = {this, &DialogGuidance::onTypeWriterFinished};
  Writer->ResetToBeginning();
  PageListener->onClick = {this, &DialogGuidance::handleNextPage};
  Character->object()->SetActive(true);
  // Without a skeleton for this role the step still runs, with the text alone.
  if (!Play(*this, *Character, guide->chatRoles, guide->chatRoleOffsets))
    Character->object()->SetActive(false);
  StandAside(guide->guideRoleFlip);
}

// June stands on the left, unless she would cover there what she speaks about.
void DialogGuidance::StandAside(bool isRight)
{
  const float side = isRight ? -1 : 1;
  const Ref<Object> bubble = Msg->object()->parent(), tail = bubble->Find("Tail");
  Speaker->side = isRight ? Pivot::BottomRight : Pivot::BottomLeft;
  // The absolute value makes the result independent of the side used before: an x of 120 becomes
  // -120 on the right, and stays -120 if the next step is also there.
  for (const auto& part : {Character->object()->parent(), bubble})
    part->localPosition.x = side * std::abs(part->localPosition.x);
  tail->localPosition.x = -side * std::abs(tail->localPosition.x);
  tail->localRotation.z = -90 * side;
  if (const auto skeleton = Character->object()->Get<SkeletonAnimation>()) skeleton->flipX = isRight;
}

bool DialogGuidance::Play(const SkeletonAnimationContainer& characters, SkeletonAnimationPlayer& player,
                          const std::vector<std::string>& pair, const std::vector<double>& place, int count,
                          const SkeletonAnimationPlayer::Callback& callback)
{
  const SkeletonPtr data = characters.GetSkeletonDataAsset(pair);
  if (!data) return false;
  // Missing coordinates count as 0, so {30, 5} gives (30, 5, 0), while an empty list leaves the
  // character where it is.
  const auto at = [&](size_t i) { return i < place.size() ? static_cast<float>(place[i]) : 0; };
  if (!place.empty()) player.object()->localPosition = {at(0), at(1), at(2)};
  player.SetData(data);
  player.Initialize("");
  player.Play(pair[1], count, true, callback, "default", true);
  return true;
}

void DialogGuidance::onTypeWriterFinished()
{
  isTyping = false;
  Arrow->SetActive(true);
}

void DialogGuidance::handleNextPage(Object*)
{
  if (isTyping) {
    Ui::ShowsNew(*PageListener->object());  // the tap may have been meant for the town, like the next one
    return Writer->Finish();
  }
  // The step is taken out before the call, because EndStep can open the next dialogue, which sets
  // current anew; clearing it afterwards would lose that step.
  if (current) Guidance::EndStep(std::exchange(current, nullptr));
}
