#pragma once

#include <string>

#include "engine/messages/DialogBox.h"
#include "engine/messages/DialogHelp.h"

// Shows short messages, dialogs, help texts, and the signs for waiting and for a lost connection, above all
// windows. `I` is none until the main scene exists. Game code uses `Tell`, which checks that.
class GlobalBubble : public Component {
  REFLECTED
 public:
  static Ref<GlobalBubble> I;

  Ref<Label> MsgLabel;
  Ref<Sprite> MsgGround;  // behind the message, as wide as its text
  Ref<DialogBox> Dialog;
  Ref<Object> Reconnect, waitGo;
  Ref<DialogHelp> dialogHelp;

  void ShowMessage(const std::string& msg);            // rises from the finger and fades out
  void ShowMessage(const std::string& msg, Vec2 pos);  // rises from a point of the screen
  void HideMessage(double youngest = 0);  // only if it was shown this many seconds ago or earlier
  // An old message would cover a window that opens. One that the same tap has shown belongs to the window.
  static constexpr double sameTap = 0.5;
  void ShowDialog(const DialogParam& param);
  void ShowDialog(const std::string& msg);
  void CloseDialog();
  void Wait(float second = 3);  // with 0 it waits until `Continue`
  void Continue();
  void ShowReconnect();
  void ShowHelpDialog(const std::string& content);
  // Plays the click for a button without a sound.
  void ShowHelpDialog(const Ref<Object>& button, const std::string& content);
  void HideHelpDialog();
  bool IsOverWindows() const;  // a question, an explanation or a sign covers all windows
  // For the back key: leaves the help or the dialog that lies on top. False when nothing here covers the
  // windows.
  bool GoBack();

 protected:
  void Awake() override;

 private:
  Routine clearing_;
  double told_ = 0;  // when the message was shown
  int widest_ = 0;   // width of a line in the layout
};
