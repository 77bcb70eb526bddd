#pragma once

#include "customers/NPCConfigData.h"
#include "platform/scene/Object.h"

// Base of people who walk through the town. It knows where they stand and where their head is, and lets them
// say something now and then: a subclass calls `_CheckTalking` whenever that would suit, and may narrow it
// down.
class NPCBase : public Component {
  REFLECTED
 public:
  static constexpr float _talkingDurationTime = 2;

  Ref<Object> m_GOPosRoot;          // its place tells the point on the ground, seen from the object
  Ref<Object> m_GOTopPos;           // the head
  Ref<Object> m_Btn;                // feels touches
  Vec2 m_TalkingDeltaTime{10, 20};  // seconds between two sayings, from and to

  const Ref<Object>& gamePosRoot() const { return m_GOPosRoot; }
  Vec3 topPos() const;
  Vec2 topScreenPos() const;  // zero without a camera of the map
  bool isTalking() const { return m_IsTalking; }
  const NPCConfigDataPtr& configData() const { return m_ConfigData; }

 protected:
  void OnDisable() override { _StopTalking(); }

  virtual void _CheckTalking();
  // Nothing happens while it talks, or when enough others do.
  void _StartTalking(const std::string& talkingTxt, float talkingDuration,
                     const Delegate<void()>& callback = {});
  void _StopTalking();
  float _talkingDeltaTime() const;
  std::string _talkingTxt();  // what to say next, never the same twice running

  NPCConfigDataPtr m_ConfigData;
  double m_NextTalkingTime = 0;  // by the real time; 0 before the first check

 private:
  void OnBubbleHidden();

  bool m_IsTalking = false;
  int m_LastTalkingIdx = -1;
  Delegate<void()> onTalked_;
};
