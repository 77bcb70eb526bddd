#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Sprite.h"
#include "social/MailProxy.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/parts/CustomButton.h"

// Shows one letter and the things in it. The player can take them, answer, or close the letter.
class MailReadPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> Name, Time, Content, titleTxt;
  Ref<Sprite> Head;
  Ref<ScrollView> uisv;
  Ref<::CustomButton> CustomButton, BackButton;
  Ref<GridLayout> btnGrid;
  Ref<DataWrapContent> WrapScrollViewParent;  // the things in the letter
  Ref<Object> AttachmentTxtGo;

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // gets the letter
  // A letter with nothing in it counts as read, however the player closes it.
  void Close(Object* button = nullptr) override;

 private:
  void ClickButton(Object* button);
  void ClickBackButton(Object* button);

  MailPtr m_mailData;
};
