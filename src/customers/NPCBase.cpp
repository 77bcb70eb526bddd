#include "customers/NPCBase.h"

#include <map>

#include "config/TextOf.h"
#include "core/grid/MapMath.h"
#include "customers/NPCManager2.h"
#include "customers/NPCTalkUIHelper.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/input/HitTest.h"
#include "platform/scene/Camera.h"
#include "platform/widgets/Ui.h"

REFLECT(NPCBase, Component, m_GOPosRoot, m_GOTopPos, m_Btn, m_TalkingDeltaTime, OPTIONAL(textPause))

namespace {

// Whether a bubble over this point of the screen would lie behind a button of the main screen, or behind the
// text under such a button.
bool IsBehindButtons(Vec2 point)
{
  constexpr int halfWidth = 116, height = 154, step = 38;
  // The main screen itself also takes touches, beside all buttons.
  const auto isButton = [](const Collider& collider) {
    return Ui::WindowOf(*collider.object()) != collider.object().get();
  };
  for (int x = -halfWidth; x <= halfWidth; x += 2 * step) {
    for (int y = 0; y <= height; y += step) {
      const Vec2 way(static_cast<float>(x), static_cast<float>(y));
      if (HitTest::Top(*Ui::camera(), point + way / Ui::pixelSize(), isButton)) return true;
    }
  }
  return false;
}

bool IsOnScreen(Vec2 point)
{
  const Rect screen(0, 0, static_cast<float>(Screen::width), static_cast<float>(Screen::height));
  return screen.Contains(point);
}

}  // namespace

Vec3 NPCBase::topPos() const
{
  return (m_GOTopPos ? m_GOTopPos : object())->position();
}

Vec2 NPCBase::topScreenPos() const
{
  const auto camera = MapMath::MapCamera();
  return camera ? camera->WorldToScreen(topPos()).xy() : Vec2();
}

// Talking

float NPCBase::_talkingDeltaTime() const
{
  return Random::Float(m_TalkingDeltaTime.x, m_TalkingDeltaTime.y);
}

void NPCBase::_CheckTalking()
{
  const double now = Clock::realTime;
  const bool isDue = m_NextTalkingTime != 0 && now >= m_NextTalkingTime;
  if (m_NextTalkingTime != 0 && !isDue) return;
  m_NextTalkingTime = now + _talkingDeltaTime();
  // Don't talk during a lesson: the bubble might hide what the lesson points at.
  const bool isLesson = KelEngine::UI::UIModule::Instance()->IsOpen(WindowName::Guidance);
  const Vec2 head = topScreenPos();
  const bool hasRoom = NPCTalkUIHelper::Instance()->HasRoom(head);
  if (!isDue || isLesson || !hasRoom || !IsOnScreen(head) || IsBehindButtons(head)) return;
  if (!NPCManager2::Instance()->mayAnotherTalk()) return;
  if (const std::string text = _talkingTxt(); !text.empty()) _StartTalking(text, _talkingDurationTime);
}

std::string NPCBase::_talkingTxt()
{
  static std::map<std::string, double> said;  // when each text was said last, by anybody in any town
  const auto texts = m_ConfigData ? m_ConfigData->talkingTxt : std::vector<std::string>();
  const int count = static_cast<int>(texts.size());
  std::vector<int> fresh;
  for (int i = 0; i < count; i++) {
    const auto last = said.find(texts[static_cast<size_t>(i)]);
    const bool isHeard = last != said.end() && Clock::realTime - last->second < textPause;
    if (!isHeard && (i != m_LastTalkingIdx || count == 1)) fresh.push_back(i);
  }
  if (fresh.empty()) return "";
  m_LastTalkingIdx = fresh[static_cast<size_t>(Random::Int(0, static_cast<int>(fresh.size())))];
  const std::string& next = texts[static_cast<size_t>(m_LastTalkingIdx)];
  said[next] = Clock::realTime;
  return TextOf(next);
}

void NPCBase::_StartTalking(const std::string& talkingTxt, float talkingDuration,
                            const Delegate<void()>& callback)
{
  if (m_IsTalking || !NPCManager2::Instance()->NPCStartTalking(this)) return;
  m_IsTalking = true;
  onTalked_ = callback;
  const auto bubble = NPCTalkUIHelper::Instance()->ShowTalkUI(this, talkingDuration, talkingTxt,
                                                              {this, &NPCBase::OnBubbleHidden});
  // Without a bubble the talking ends at once. Otherwise it would count against the limit, and others
  // couldn't talk.
  if (!bubble) OnBubbleHidden();
}

void NPCBase::OnBubbleHidden()
{
  if (!m_IsTalking) return;  // the person may have left already
  _StopTalking();
  std::exchange(onTalked_, {})();
}

void NPCBase::_StopTalking()
{
  if (!std::exchange(m_IsTalking, false)) return;
  NPCManager2::Instance()->NPCStopTalking(this);
}
