#pragma once

#include "engine/messages/DialogParam.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Sprite.h"

// A message with up to three buttons, above all windows.
class DialogBox : public Component {
  REFLECTED
 public:
  float X_Offset = 200;  // distance of each button from the middle when there are two
  Ref<EventListener> CloseBtn, ConfirmBtn, CancelBtn, MaskListener;
  Ref<Label> Message, ConfirmBtnTxt, CancelBtnTxt;
  Ref<Sprite> Mask;
  Ref<ScrollView> m_ScrollView;
  std::vector<Ref<Widget>> Frame;   // widgets that grow upwards with a long message
  std::vector<Ref<Widget>> Ground;  // widgets that also lie behind the buttons
  int ButtonsHeight = 84;           // the part of them that isn't shown without buttons

  void Go(const DialogParam& param);
  void Leave();  // as with a tap beside it, or else with the button that says no; never confirms anything

 protected:
  void Update() override;
  void OnDisable() override;

 private:
  void ShowMessage(const DialogParam& param);
  void SetRoom(int height);  // height for the message
  void Answer(const Delegate<void()>& callback);
  std::string findText(const std::string& key, const std::string& defaultStr) const;
  void updateBtnPos_(bool hasConfirm, bool hasCancel);
  void __UpdateBtnColor(DialogParam::ButtonColor confirm, DialogParam::ButtonColor cancel);
  void ShowGround(bool hasButtons);

  int shown_ = 0;   // number of the dialog that is shown
  int raised_ = 0;  // how much higher the box is than in its layout
  bool hasGround_ = true;
  bool isNote_ = false;  // asks nothing: its only button says OK
  Ref<Object> before_;   // what was selected before, for example a text field
};
