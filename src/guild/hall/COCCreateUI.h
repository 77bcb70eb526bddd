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

 private:
  void __OnBtnCreateClicked();
  std::string FaultOf(const std::string& name) const;
  bool __IsValidForServer(const std::string& cocName) const { return cocName != "0"; }
};
