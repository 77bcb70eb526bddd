#pragma once

#include "guild/hall/COCSubUI.h"
#include "platform/widgets/InputField.h"

// The view in which the player founds a guild.
class COCCreateUI : public COCSubUI {
  REFLECTED
 public:
  Ref<InputField> m_InputCOCName;
  Ref<Object> m_GOCreateResource;  // the price

  void Show();

 protected:
  void Awake() override;

 private:
  void __OnBtnCreateClicked();
  // All characters may be typed. A script may change that, and answers 0 for none.
  char32_t __OnInputCOCNameValidate(const std::string& text, int charIndex, char32_t addedChar)
  {
    return addedChar;
  }
  std::string FaultOf(const std::string& name) const;
  bool __IsValidForServer(const std::string& cocName) const { return cocName != "0"; }
};
