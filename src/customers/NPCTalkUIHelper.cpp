#include "customers/NPCTalkUIHelper.h"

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

void NPCTalkUIHelper::RecycleTalkUI(const Ref<NPCTalkUI>& talkUI)
{
  if (std::erase(busy, talkUI) > 0) idle.push_back(talkUI);
}

// Those of a town that is left are gone with it.
void NPCTalkUIHelper::Clear()
{
  for (const auto& bubble : std::exchange(busy, {})) {
    bubble->object()->SetActive(false);
    idle.push_back(bubble);
  }
}
