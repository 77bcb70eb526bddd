/*
 * Lends out bubbles from two lists: `idle_` holds those ready for use and `busy_` those on the
 * screen, in the order they were shown. ShowTalkUI moves a bubble to `busy_`, and its hide
 * callback brings it back through RecycleTalkUI. Each frame LateUpdate looks for bubbles that
 * overlap.
 */
#include "customers/NPCTalkUIHelper.h"

#include <algorithm>

#include "platform/widgets/Ui.h"
#include "ui/tips/MapBubbleTipUIManager.h"

REFLECT(NPCTalkUIHelper, Component, m_PrefabNPCTalkUI)

namespace {

// The place of a bubble with the longest text.
Rect AreaOver(Vec2 screenPoint)
{
  // At a pixel size of 1, the point (400, 300) gives an area from x 284 to 516 and from y 300 to
  // 394.
  const Vec2 size = Vec2{232, 94} / Ui::pixelSize();
  return {screenPoint.x - size.x / 2, screenPoint.y, size.x, size.y};
}

Rect AreaOf(const NPCTalkUI& bubble)
{
  return AreaOver(Ui::camera()->WorldToScreen(bubble.object()->position()).xy());
}

}  // namespace

Ref<NPCTalkUI> NPCTalkUIHelper::ShowTalkUI(const Ref<NPCBase>& npc, float duration, const std::string& txt,
                                           const Delegate<void()>& hideCallback)
{
  Ref<NPCTalkUI> bubble;
  if (!idle_.empty()) {
    bubble = idle_.front();
    idle_.erase(idle_.begin());
  } else if (m_PrefabNPCTalkUI) {
    bubble = m_PrefabNPCTalkUI->object()->Clone(object())->Get<NPCTalkUI>();
  }
  if (!bubble) return {};
  // This must come before Show, which may call the hide callback at once. RecycleTalkUI then has
  // to find the bubble in `busy_`.
  busy_.push_back(bubble);
  bubble->Show(npc, duration, txt, {this, [this, bubble, hideCallback] {
                                      RecycleTalkUI(bubble);
                                      hideCallback();
                                    }});
  return bubble;
}

bool NPCTalkUIHelper::HasRoom(Vec2 screenPoint) const
{
  const Rect wanted = AreaOver(screenPoint);
  const bool isTaken =
      std::ranges::any_of(busy_, [&](const auto& other) { return wanted.Overlaps(AreaOf(*other)); });
  return !isTaken && !MapBubbleTipUIManager::Instance()->IsIn(wanted);
}

// People walk while they talk. When two bubbles meet, the newer one goes.
void NPCTalkUIHelper::LateUpdate()
{
  // Goes from the newest down to index 1, as the oldest has none before it to give way to. It
  // returns after one Hide, since hiding may change `busy_`.
  for (size_t newer = busy_.size(); newer-- > 1;) {
    const Rect area = AreaOf(*busy_[newer]);
    const bool isOverOther = std::any_of(busy_.begin(), busy_.begin() + static_cast<std::ptrdiff_t>(newer),
                                         [&](const auto& older) { return area.Overlaps(AreaOf(*older)); });
    if (isOverOther) return busy_[newer]->Hide();
  }
}

void NPCTalkUIHelper::RecycleTalkUI(const Ref<NPCTalkUI>& talkUI)
{
  // Only a bubble that was still busy becomes idle, so a second call, or one after Clear, can't
  // list it twice.
  if (std::erase(busy_, talkUI) > 0) idle_.push_back(talkUI);
}

// Hide the bubbles of the town that the player leaves.
void NPCTalkUIHelper::Clear()
{
  for (const auto& bubble : std::exchange(busy_, {})) {
    bubble->object()->SetActive(false);
    idle_.push_back(bubble);
  }
}
