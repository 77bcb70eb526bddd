#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/base/Enum.h"
#include "platform/widgets/Toggle.h"

class COCCreateUI;
class COCJoinUI;

// The window for a player without a guild. Here the player can join or found one.
class COCNoCOCUI : public UIBasePanel {
  REFLECTED
 public:
  MEMBER_ENUM(SubUIType, Join, Create)
  struct OpenParam {
    SubUIType subUIType = SubUIType::Join;
  };

  Ref<EventListener> m_BtnHelpTip;
  Ref<Toggle> m_ToggleJoin, m_ToggleCreate;
  Ref<COCJoinUI> m_JoinUI;
  Ref<COCCreateUI> m_CreateUI;

  void OnOpen(const Args& args) override;

 protected:
  void OnDisable() override { m_IsJoinUIHasShown = false; }

 private:
  void __ForceClickTab(SubUIType type);
  void __OnBtnJoinTabClicked();
  void __OnBtnCreateTabClicked();
  void __OnBtnHelpTipClicked(Object* button);  // explains what guilds are

  bool m_IsJoinUIHasShown = false;  // since the window was opened
};
