#pragma once

#include "engine/windows/UIBasePanel.h"
#include "items/goods/DepotInfo.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContent.h"

// Shows what a depot holds, and how much space is left.
class StoragePanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> m_LBTitle, m_LBAmount, m_LBEmpty;
  Ref<ProgressBar> m_PBAmount;
  Ref<Sprite> m_SpriteAmount;
  Ref<DataWrapContent> m_Items;
  Ref<Object> m_BtnUpgrade;

  void OnOpen(const Args& args) override;
  void SetDepot(const Args& args);
  void Refresh();

 private:
  void OnUpgrade(Object* go);

  DepotInfoPtr depot;
};
