#pragma once

#include "config/data/items.h"
#include "engine/windows/UIBasePanel.h"
#include "net/records/market.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

// The shop in the robot's town. It sells a few things for coins.
class RobotShopUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> m_LBTitle;
  Ref<GridLayout> grid;
  Ref<Object> shopItemTemp, closeBtn;

  void OnOpen(const Args& args) override;

 private:
  void OnShop(const std::shared_ptr<Vo::RandomShop>& shop);
  void ShowCell(const Ref<Object>& cell, const std::string& id, bool isSold);
  void Buy(const Ref<Object>& cell, const Vd_item_lucky_goodsConfig& goods);

  std::shared_ptr<Vo::RandomShop> randomShopData;
};
