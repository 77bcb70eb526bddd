#pragma once

#include "events/presents/ActivityData.h"
#include "platform/scene/Component.h"

class SignInPanel;

// Base of the views in the window of presents. The view whose object has the name `PanelName` shows the
// entry.
class ActivityBase : public Component {
  REFLECTED
 public:
  ActivityDataPtr m_aData;
  Ref<SignInPanel> basePanel;

  virtual void InitItem() {}  // called once, when the view is made
  virtual void UpdateData(const ActivityDataPtr& data) { m_aData = data; }

 protected:
  void Awake() override { InitItem(); }
};
