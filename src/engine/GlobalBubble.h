#pragma once

#include <string>

#include "engine/DialogBox.h"
#include "engine/DialogHelp.h"

// Messages that are always at hand, over all windows: floating words, dialogs, the signs for waiting and for
// a lost connection, help texts. `I` is none until the main scene stands; its calls then do nothing.
class GlobalBubble : public Component {
  REFLECTED
 public:
  static Ref<GlobalBubble> I;

  Ref<Label> MsgLabel;
  Ref<DialogBox> Dialog;
  Ref<Object> Reconnect, waitGo;
  Ref<DialogHelp> dialogHelp;

  void ShowMessage(const std::string& msg);            // rises from the finger and fades
  void ShowMessage(const std::string& msg, Vec2 pos);  // from a point of the screen
  void ShowDialog(const DialogParam& param);
  void ShowDialog(const std::string& msg);
  void CloseDialog();
  void Wait(float second = 3);  // 0: until `Continue`
  void Continue();
  void ShowReconnect();
  void ShowHelpDialog(const std::string& content);
  void ShowHelpDialog(const Ref<Object>& button, const std::string& content);  // clicks for a silent button
  void HideHelpDialog();

 protected:
  void Awake() override;

 private:
  Routine clearing_;
};
