#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "ui/parts/CustomButton.h"

// Shows a wait: its name, the time left, and the price to end it now. Whoever opened the window takes the
// gems and tells the server.
class SpeedUpWindowUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    std::string speedUpName;
    int endTime = 0;    // in the server's time
    int speedUpId = 0;  // row in the table of prices
    Vec2 screenPos;
    Ref<Object> thing;  // in the town; the window follows it while the camera moves
    bool isShowSpeedBtn = true;
    Value openedFS;  // whoever opened the window
    // Called when the window closes.
    Delegate<void(const Value& openedFS, int left, int speedUpId, int price)> maskClickCallback;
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
  void Place();
  void OnSpeedUp(Object* go);
  void TellOpener();
  int Left() const;
  int Price() const;

  std::shared_ptr<OpenParam> shown_;
};
