#pragma once

#include "engine/windows/UIBasePanel.h"
#include "items/goods/DepotInfo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

// Shows what is needed to enlarge a depot.
class StorageUpgradePanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> m_LBNow, m_LBNext, m_LBLevel;
  Ref<GridLayout> m_GridItems;
  Ref<Object> m_GridItemsTemplate, m_BtnUpgrade;

  void OnOpen(const Args& args) override;
  void SetDepot(const Args& args);
  void Refresh();

 protected:
  void Update() override;

 private:
  static std::string WhyLocked(const BuildingUpgradeInfo& info);
  void ShowWhyNot(const BuildingUpgradeInfo& info);
  void OnBought(Object* go) { Refresh(); }
  void OnUpgrade(Object* go);

  DepotInfoPtr depot_;
  std::string locked_;    // why the depot can't be enlarged yet, whatever the player has
  int shownSecond_ = -1;  // the server's second for which the button and its reason were shown
};
