#pragma once

#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// The bubble over the little stall or its partner: some words, or the thing that he has brought. It follows
// them on the screen.
class FlowerLittleShopTipUI : public Component {
  REFLECTED
 public:
  Ref<Object> m_TipRoot;  // is moved and scaled
  Ref<Sprite> m_SpriteHead;
  Ref<Label> m_LBState;
  Ref<Sprite> m_Sprite;
  Ref<EventListener> m_Btn;

  // One over `target`, hidden at first; none without a template or before the interface stands.
  static Ref<FlowerLittleShopTipUI> Make(const Ref<FlowerLittleShopTipUI>& pattern, const Ref<Object>& target,
                                         const Delegate<void()>& clickCallback);

  // Without an action touches go through it.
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
