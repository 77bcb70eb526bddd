/*
 * Steps through the parts listed in one guide row: each is framed, its text is typed out, and
 * after a pause the next follows. The writer's finish callback and a delayed call drive this loop,
 * while a check in each frame hides the text or ends the step early. `current` is null when
 * nothing is being narrated.
 */
#include "guide/NarrateGuidance.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "config/ConfigManagerExt.h"
#include "config/TextOf.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guide/Guidance.h"
#include "platform/base/Reflection.h"
#include "ui/tips/UITipHelper.h"

REFLECT(NarrateGuidance, Component, Tip, Writer, OPTIONAL(Up, Right, Down, Left), Rect, Border, Interval)

namespace {

bool HasTip()
{
  return std::ranges::any_of(UITipHelper::Instance()->Root()->children(), &Object::activeSelf);
}

}  // namespace

void NarrateGuidance::Detonate(const BeginnerGuidance::Row& guide)
{
  // A call still waiting from an earlier step would skip the first part of this one.
  CancelCalls({this, &NarrateGuidance::playNarrates});
  current = guide;
  index = 0;
  playNarrates();
}

void NarrateGuidance::playNarrates()
{
  if (!current || !object()->activeInScene()) return;
  // `index` already points at the next part while one is shown, so the call after the last part
  // ends the step, as does an empty list.
  index < current->narrates.size() ? playOne(current->narrates[index++]) : handleNextPage();
}

void NarrateGuidance::handleNextPage()
{
  // `current` is cleared before the step ends, so a row set during that call isn't wiped
  // afterwards.
  if (current) Guidance::EndStep(std::exchange(current, nullptr));
}

// The texts are hidden below other windows, and while the player reads a tip, which would be below the text.
// When the player closes the window with the parts, the narration ends.
void NarrateGuidance::Update()
{
  if (!current) return;
  const bool isCovered = OpenPanelManager::Instance()->IsCovered(WindowName::Guidance);
  Rect->object()->SetActive(!isCovered);
  ShowText(!isCovered && !HasTip());
  const std::string& window = current->endUIPanel;
  if (!window.empty() && !KelEngine::UI::UIModule::Instance()->IsOpen(window)) handleNextPage();
}

// Hiding the text stops its writer. So it is written again from the beginning when the player can see it.
void NarrateGuidance::ShowText(bool isShown)
{
  // This runs in each frame, so without this check the writer would start again and again.
  if (isShown == Tip->object()->activeSelf()) return;
  Tip->object()->SetActive(isShown);
  CancelCalls({this, &NarrateGuidance::playNarrates});
  if (isShown) Writer->ResetToBeginning();
}

void NarrateGuidance::playOne(const Vd_game_guideConfig::narrate_& narrate)
{
  const auto left = static_cast<float>(narrate.left), right = static_cast<float>(narrate.right),
             up = static_cast<float>(narrate.up), down = static_cast<float>(narrate.down);
  const std::pair<Ref<Object>, Vec3> corners[] = {
      {Up, {left, up, 0}}, {Right, {right, up, 0}}, {Down, {right, down, 0}}, {Left, {left, down, 0}}};
  for (const auto& [corner, place] : corners) {
    if (corner) corner->localPosition = place;
  }
  Rect->object()->localPosition = {(left + right) / 2, (up + down) / 2, 0};
  // `Border` is added once to the whole width: left -100 and right 60 give the middle -20 and the
  // width 172.
  Rect->width = static_cast<int>(std::nearbyint(right - left)) + Border;
  Rect->height = static_cast<int>(std::nearbyint(up - down)) + Border;
  Tip->object()->localPosition = {static_cast<float>(narrate.textPosX), static_cast<float>(narrate.textPosY),
                                  0};
  Tip->SetText(TextOf(narrate.textId));
  Writer->onFinished = {this, &NarrateGuidance::onWritten};
  Writer->ResetToBeginning();
}

void NarrateGuidance::onWritten()
{
  CallLater(Interval, {this, &NarrateGuidance::playNarrates});
}
