#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/InputField.h"

// Gives the town another name.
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
