#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/GridLayout.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/parts/CustomButton.h"

// Shows the missing items, with one price for all of them.
class BuyMaterialPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridLayout> m_GridItems;
  Ref<Object> m_GridItemsTemplate;
  Ref<CustomButton> m_BtnBuy;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  void OnBuy(Object* go);
  void Buy();
  void Answer(bool isBought);

  std::shared_ptr<BuyMaterial> purchase_;
};
