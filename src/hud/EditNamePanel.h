#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/InputField.h"

// Lets the player change the name of the town.
class EditNamePanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<InputField> townNameTxt;

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void OnOkBtnClick(Object* go);
  void OnInput();
  static bool IsAllowed(const std::string& name);
};
