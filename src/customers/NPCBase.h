#pragma once

#include "customers/NPCConfigData.h"
#include "platform/scene/Object.h"

// Base of the people who walk through the town. It knows the position of their feet and their head, and lets
// them say something from time to time. A subclass calls `_CheckTalking` when talking is possible, and may
// override it to add conditions.
class NPCBase : public Component {
  REFLECTED
 public:
  static constexpr float _talkingDurationTime = 2;

  Ref<Object> m_GOPosRoot;          // marks the point on the ground where the person stands
  Ref<Object> m_GOTopPos;           // marks the top of the head
  Ref<Object> m_Btn;                // the part that can be tapped
  Vec2 m_TalkingDeltaTime{10, 20};  // seconds from one text to the next, least and most
  float textPause = 0;              // seconds until the same text may be heard again

  const Ref<Object>& gamePosRoot() const { return m_GOPosRoot; }
  Vec3 topPos() const;
  Vec2 topScreenPos() const;  // zero when the map has no camera
  bool isTalking() const { return m_IsTalking; }
  const NPCConfigDataPtr& configData() const { return m_ConfigData; }

 protected:
  void OnDisable() override { _StopTalking(); }

  virtual void _CheckTalking();
  // Does nothing while this person talks already, or when enough others talk.
  void _StartTalking(const std::string& talkingTxt, float talkingDuration,
                     const Delegate<void()>& callback = {});
  void _StopTalking();
  float _talkingDeltaTime() const;
  // Another text than the last one, or "" if all others were heard a short time ago.
  std::string _talkingTxt();

  NPCConfigDataPtr m_ConfigData;
  double m_NextTalkingTime = 0;  // in real time; 0 before the first check

 private:
  void OnBubbleHidden();

  bool m_IsTalking = false;
  int m_LastTalkingIdx = -1;
  Delegate<void()> onTalked_;
};
