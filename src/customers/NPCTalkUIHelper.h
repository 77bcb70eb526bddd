#pragma once

#include "core/basics/SingleInstance.h"
#include "customers/NPCTalkUI.h"

// Gives speech bubbles to people and uses them again, so that only a few are made.
class NPCTalkUIHelper : public SingleInstance<NPCTalkUIHelper> {
  REFLECTED
 public:
  Ref<NPCTalkUI> m_PrefabNPCTalkUI;

  // Returns none when there is no template. Then `hideCallback` isn't called.
  Ref<NPCTalkUI> ShowTalkUI(const Ref<NPCBase>& npc, float duration, const std::string& txt,
                            const Delegate<void()>& hideCallback);
  // Whether a bubble at this point of the screen would cover no other bubble and nothing that can be tapped.
  bool HasRoom(Vec2 screenPoint) const;
  void RecycleTalkUI(const Ref<NPCTalkUI>& talkUI);
  void Clear();

 protected:
  void LateUpdate() override;

 private:
  std::vector<Ref<NPCTalkUI>> idle_, busy_;
};
