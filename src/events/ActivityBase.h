#pragma once

#include "events/ActivityData.h"
#include "platform/scene/Component.h"

class SignInPanel;

// Base of the views in the window of presents. Each shows the entries whose `PanelName` is its object's name.
class ActivityBase : public Component {
  REFLECTED
 public:
  ActivityDataPtr m_aData;
  Ref<SignInPanel> basePanel;

  virtual void InitItem() {}  // once, when the view wakes
  virtual void UpdateData(const ActivityDataPtr& data) { m_aData = data; }

 protected:
  void Awake() override { InitItem(); }
};
