#pragma once

#include <memory>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "platform/widgets/Label.h"

class COCBigOrderInfo;

// A small window that tells when the guild's next big order begins.
class COCBigOrderAdvanceUI : public UIBasePanel {
  REFLECTED
 public:
  using BigOrder = std::shared_ptr<COCBigOrderInfo>;
  // What the server has just told. Without it the window asks the server itself.
  struct OpenParam {
    BigOrder bigOrder;
  };

  Ref<EventListener> m_BtnHelpTip;
  Ref<Label> m_LBTitle, m_LBLeftTimeTip, m_LBLeftTime;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::COCBigOrderAdvanceUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 protected:
  void Update() override;

 private:
  void Show(const BigOrder& bigOrder);

  BigOrder m_COCBigOrderInfo;
};
