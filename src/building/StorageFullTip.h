#pragma once

#include "items/goods/DepotInfo.h"
#include "platform/widgets/Label.h"
#include "ui/tips/UITipData.h"

// Shows for a moment which depot is full, with a button that leads there.
class StorageFullTip : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBName;
  Ref<Object> m_BtnGo;

  void Show(const DepotInfoPtr& full, const UITipDataPtr& record);

 private:
  void OnGo(Object* go);
  void End();

  DepotInfoPtr depot;
  std::weak_ptr<UITipData> tip;
};
