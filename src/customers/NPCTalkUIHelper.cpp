#include "customers/NPCTalkUIHelper.h"

#include <algorithm>

#include "platform/widgets/Ui.h"
#include "ui/tips/MapBubbleTipUIManager.h"

REFLECT(NPCTalkUIHelper, Component, m_PrefabNPCTalkUI)

Ref<NPCTalkUI> NPCTalkUIHelper::ShowTalkUI(const Ref<NPCBase>& npc, float duration, const std::string& txt,
                                           const Delegate<void()>& hideCallback)
{
  Ref<NPCTalkUI> bubble;
  if (!idle.empty()) {
    bubble = idle.front();
    idle.erase(idle.begin());
  } else if (m_PrefabNPCTalkUI) {
    bubble = m_PrefabNPCTalkUI->object()->Clone(object())->Get<NPCTalkUI>();
  }
  if (!bubble) return {};
  busy.push_back(bubble);
  bubble->Show(npc, duration, txt, {this, [this, bubble, hideCallback] {
                                      RecycleTalkUI(bubble);
                                      hideCallback();
                                    }});
  return bubble;
}

bool NPCTalkUIHelper::HasRoom(Vec2 screenPoint) const
{
  const Vec2 size = Vec2{232, 94} / Ui::pixelSize();  // size of a bubble with the longest text
  const auto over = [&](Vec2 point) { return Rect{point.x - size.x / 2, point.y, size.x, size.y}; };
  const Rect wanted = over(screenPoint);
  const bool isTaken = std::ranges::any_of(busy, [&](const auto& other) {
    return wanted.Overlaps(over(Ui::camera()->WorldToScreen(other->object()->position()).xy()));
  });
  return !isTaken && !MapBubbleTipUIManager::Instance()->IsIn(wanted);
}

void NPCTalkUIHelper::RecycleTalkUI(const Ref<NPCTalkUI>& talkUI)
{
  if (std::erase(busy, talkUI) > 0) idle.push_back(talkUI);
}

// Hide the bubbles of the town that the player leaves.
void NPCTalkUIHelper::Clear()
{
  for (const auto& bubble : std::exchange(busy, {})) {
    bubble->object()->SetActive(false);
    idle.push_back(bubble);
  }
}
