#pragma once

#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// The bubble over the little stall or its partner. It shows a text or the thing that he has brought, and
// follows them on the screen.
class FlowerLittleShopTipUI : public Component {
  REFLECTED
 public:
  Ref<Object> m_TipRoot;  // the part that is moved and scaled
  Ref<Sprite> m_SpriteHead;
  Ref<Label> m_LBState;
  Ref<Sprite> m_Sprite;
  Ref<EventListener> m_Btn;

  // Makes a hidden bubble over `target`. None without a template or before the user interface exists.
  static Ref<FlowerLittleShopTipUI> Make(const Ref<FlowerLittleShopTipUI>& pattern, const Ref<Object>& target,
                                         const Delegate<void()>& clickCallback);

  // Without `clickCallback`, taps go through the bubble.
  void SetTarget(const Ref<Object>& target, const Delegate<void()>& clickCallback);
  void Show();
  void Hide();
  void UpdateState(bool useHead, const std::string& textId, int itemDefId);

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  void OnClick(Object* button);

  Ref<Object> m_Target;
  Delegate<void()> m_ClickCallback;
};
