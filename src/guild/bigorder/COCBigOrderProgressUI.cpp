/*
 * Draws progress as a vehicle on a scrolling road with a sign for each milestone. SetProgress sets
 * the target, and MoveAnim brings m_CurrProgress there frame by frame. __SetCurrentProgress turns
 * points into pixels for vehicle, road and signs together. Awake must run before SetMilestores,
 * since the scale depends on the measured widths.
 */
#include "guild/bigorder/COCBigOrderProgressUI.h"

#include <algorithm>
#include <cmath>

#include "engine/sounds/SoundFX.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"

REFLECT(COCBigOrderProgressUI, Component, m_TexBackground, m_GOCurrProgress, m_LBCurrProgress,
        m_GOMilestoreRoot, m_GOMilestoreTemplate, m_Shake, m_MoveSpeed)

void COCBigOrderMilestoreInfo::SetMilestore(int v)
{
  if (!go) return;
  value = v;
  Utility::SetText(go, "lb_milestore", Utility::GetNumberString(v));
}

void COCBigOrderMilestoreInfo::ShowReached(float progress)
{
  Utility::FindGameObject(go, "reach_mark")->SetActive(progress >= static_cast<float>(value));
}

void COCBigOrderMilestoreInfo::Destroy()
{
  if (go) go->Destroy();
  go = nullptr;
}

void COCBigOrderProgressUI::Awake()
{
  m_MoveWidth = static_cast<float>(m_TexBackground->width);
  m_StartPosOffset = Ui::WidgetBounds(*m_GOCurrProgress, *m_GOCurrProgress).size().x;
}

void COCBigOrderProgressUI::OnDisable()
{
  StopProgressAnim();
}

void COCBigOrderProgressUI::SetDepth(int depth)
{
  if (const auto panel = object()->Get<Panel>()) panel->depth = depth + 1;
}

void COCBigOrderProgressUI::SetMilestores(const std::vector<int>& milestores)
{
  // It doesn't matter which signs go, as those that stay get new values below.
  while (m_ListMilestore.size() > milestores.size()) {
    m_ListMilestore.front().Destroy();
    m_ListMilestore.erase(m_ListMilestore.begin());
  }
  while (m_ListMilestore.size() < milestores.size()) {
    m_ListMilestore.push_back({m_GOMilestoreTemplate->Clone(m_GOMilestoreRoot)});
    m_ListMilestore.back().go->SetActive(true);
  }
  for (size_t i = 0; i < milestores.size(); i++) m_ListMilestore[i].SetMilestore(milestores[i]);
  // The first sign is at this part of the road.
  constexpr float firstMilestore = 0.6f;
  // With a width of 1000, an offset of 100 and a first milestone of 300, a point is 900 * 0.6 /
  // 300 = 1.8 pixels. Without a milestone above 0 the old scale stays, which also avoids dividing
  // by 0.
  if (!milestores.empty() && milestores.front() > 0)
    m_PixelProgressScale =
        (m_MoveWidth - m_StartPosOffset) * firstMilestore / static_cast<float>(milestores.front());
  __SetCurrentProgress(m_CurrProgress);
}

void COCBigOrderProgressUI::__SetCurrentProgress(float progress)
{
  m_CurrProgress = progress;
  m_LBCurrProgress->SetText(std::to_string(std::lround(progress)));
  const float x = m_StartPosOffset + progress * m_PixelProgressScale;
  // The vehicle drives to the middle, then the road moves instead: with a width of 1000, x = 700
  // gives a scroll of 200 and keeps the vehicle at 500.
  const float scroll = std::max(x - m_MoveWidth / 2, 0.0f);
  m_GOCurrProgress->localPosition.x = x - scroll;
  m_TexBackground->textureRect.x = scroll / m_MoveWidth;
  for (auto& sign : m_ListMilestore) {
    sign.go->localPosition.x =
        m_StartPosOffset + static_cast<float>(sign.value) * m_PixelProgressScale - scroll;
    sign.ShowReached(progress);
  }
}

void COCBigOrderProgressUI::SetProgress(float progress, bool withAnim)
{
  m_DstProgress = progress;
  if (!withAnim) return StopProgressAnim();
  // A running animation reads m_DstProgress in each frame, so it follows the new target without a
  // restart.
  if (m_EnumeratorMoveAnim) return;
  m_EnumeratorMoveAnim = MoveAnim();
  StartRoutine(m_EnumeratorMoveAnim);
}

Routine COCBigOrderProgressUI::MoveAnim()
{
  SoundFX::Instance()->PlayLoop(Sound::Sound_Car);
  m_Shake->SetEnabled(true);
  while (m_CurrProgress != m_DstProgress) {
    const float way = m_DstProgress - m_CurrProgress;
    // At speed 1, a way of 2.5 takes steps of 1, 1 and 0.5. m_MoveSpeed must be above 0, or the
    // loop never ends.
    __SetCurrentProgress(m_CurrProgress + std::clamp(way, -m_MoveSpeed, m_MoveSpeed));
    co_await Frame();
  }
  // Cleared first, so that StopProgressAnim doesn't try to stop the routine that is calling it.
  m_EnumeratorMoveAnim = {};
  StopProgressAnim();
}

void COCBigOrderProgressUI::StopProgressAnim()
{
  SoundFX::Instance()->PauseLoop(Sound::Sound_Car);
  m_Shake->SetEnabled(false);
  const Routine moving = std::exchange(m_EnumeratorMoveAnim, {});
  if (moving) StopRoutine(moving);
  // Stopping early jumps to the target, so the display never stays halfway.
  __SetCurrentProgress(m_DstProgress);
}
