#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/GridLayout.h"
#include "ui/BuyMaterial.h"
#include "ui/CustomButton.h"

// What is missing, and one price for all of it.
class BuyMaterialPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridLayout> m_GridItems;
  Ref<Object> m_GridItemsTemplate;
  Ref<CustomButton> m_BtnBuy;

  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  void OnBought(Object* go);
  void Answer(bool isBought);

  std::shared_ptr<BuyMaterial> purchase;
};
