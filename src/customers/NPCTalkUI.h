#pragma once

#include "customers/NPCBase.h"
#include "platform/scene/Component.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Label.h"

// A speech bubble. It grows over a person's head, follows the person, and shrinks at the end.
class NPCTalkUI : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBTxt;
  Ref<ValueTween> m_TweenScale;  // the growing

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
  bool isHiding_ = false;
  Routine m_Enumerator;
};
