#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "ui/CustomButton.h"

// A running wait: what for, how long still, and the price of its end. Who opens it takes the gems and tells
// the server.
class SpeedUpWindowUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    std::string speedUpName;
    int endTime = 0;    // on the server's clock
    int speedUpId = 0;  // of the table of prices
    Vec2 screenPos;
    bool isShowSpeedBtn = true;
    Value openedFS;  // the opener
    Delegate<void(const Value& openedFS, int left, int speedUpId, int price)> maskClickCallback;  // it closes
    Delegate<void(int left, int speedUpId, int price)> speedUpClickCallback;
    Delegate<void()> endTimeCallback;
  };

  Ref<Label> m_LBName, m_LBTime;
  Ref<CustomButton> m_BtnSpeedUp;
  Ref<Object> m_Frame;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 protected:
  void Update() override;

 private:
  void OnSpeedUp(Object* go);
  void TellOpener();
  int Left() const;
  int Price() const;

  std::shared_ptr<OpenParam> shown;
};
