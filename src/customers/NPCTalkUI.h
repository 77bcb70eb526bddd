#pragma once

#include "customers/NPCBase.h"
#include "platform/scene/Component.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Label.h"

// A speech bubble. It pops up over somebody's head, goes where he goes, and shrinks away.
class NPCTalkUI : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBTxt;
  Ref<ValueTween> m_TweenScale;  // how it pops up

  void Show(const Ref<NPCBase>& target, float duration, const std::string& txt,
            const Delegate<void()>& hideCallback);
  void Hide();

 protected:
  void LateUpdate() override { UpdatePosition(); }

 private:
  Routine ShowAndHide(float duration);
  Routine Shrink();
  void UpdatePosition();

  Ref<NPCBase> m_Target;
  Delegate<void()> m_HideCallback;
  Routine m_Enumerator;
};
