#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Panel.h"
#include "render/SkeletonAnimationPlayer.h"

// Celebrates the player's first delivered order, once. It can't be closed before the end.
class FirstOrderCompletePanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<SkeletonAnimationPlayer> m_animation;
  Ref<Object> m_closeBtn;
  Ref<Panel> m_efxPanel;

  void OnOpen(const Args& args) override;
  void Close(Object* obj = nullptr) override;

 protected:
  void Update() override;

 private:
  bool IsOver() const { return !m_animation || m_animation->isStop(); }
  void PlayAnimation(const std::string& name);
  void SetCloseBtnState(bool isShown);
  void SendDoneFirst();
  void SetEfxPanelDepth();
};
