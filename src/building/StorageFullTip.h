#pragma once

#include "items/goods/DepotInfo.h"
#include "platform/widgets/Label.h"
#include "ui/tips/UITipData.h"

// Shows which depot is full, long enough to read it, with a button that leads there.
class StorageFullTip : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBName, m_LBText;
  Ref<Object> m_BtnGo;

  void Show(const DepotInfoPtr& full, const UITipDataPtr& record);

 protected:
  void Update() override;

 private:
  void OnGo(Object* go);
  void OnClick();
  void End();

  DepotInfoPtr depot_;
  std::weak_ptr<UITipData> tip_;
};
