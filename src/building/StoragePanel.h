#pragma once

#include "engine/windows/UIBasePanel.h"
#include "items/goods/DepotInfo.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/parts/CustomButton.h"

// Shows what a depot holds, and how much space is left. While the depot is being enlarged, it also shows how
// long that takes, and a button that ends it for gems.
class StoragePanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> m_LBTitle, m_LBAmount, m_LBEmpty;
  Ref<ProgressBar> m_PBAmount;
  Ref<Sprite> m_SpriteAmount;
  Ref<DataWrapContent> m_Items;
  Ref<Object> m_BtnUpgrade;
  Ref<Label> m_LBGrowing;
  Ref<CustomButton> m_BtnHurry;
  Ref<Object> m_BtnSell;  // leads to the flower stands when the cellar is almost full

  void OnOpen(const Args& args) override;
  void SetDepot(const Args& args);
  void Refresh();

 protected:
  void Update() override;

 private:
  void ShowGrowth();
  void OnUpgrade(Object* go);
  void OnHurry(Object* go);
  void OnSell(Object* go);

  DepotInfoPtr depot_;
  int shownSecond_ = -1;  // the server's second for which the time left was written
  int price_ = 0;
};
