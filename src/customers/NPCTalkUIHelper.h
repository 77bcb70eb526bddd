#pragma once

#include "core/SingleInstance.h"
#include "customers/NPCTalkUI.h"

// Lends speech bubbles to people and takes them back, so that few are ever made.
class NPCTalkUIHelper : public SingleInstance<NPCTalkUIHelper> {
  REFLECTED
 public:
  Ref<NPCTalkUI> m_PrefabNPCTalkUI;

  // None without a template; then nobody hears of an end either.
  Ref<NPCTalkUI> ShowTalkUI(const Ref<NPCBase>& npc, float duration, const std::string& txt,
                            const Delegate<void()>& hideCallback);
  // Whether a bubble over this point of the screen would hide neither another one nor something to be tapped.
  bool HasRoom(Vec2 screenPoint) const;
  void RecycleTalkUI(const Ref<NPCTalkUI>& talkUI);
  void Clear();

 private:
  std::vector<Ref<NPCTalkUI>> idle, busy;
};
