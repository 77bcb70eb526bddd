#pragma once

#include <string>

#include "platform/scene/Component.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

// The name of somebody who has written on the message board, with buttons to visit this person and to write a
// letter.
class MsgBoardTip : public Component {
  REFLECTED
 public:
  Ref<Label> TipLabel;
  Ref<Object> VisitBtn, MailBtn;
  Ref<GridLayout> BtnGrid;

  void ShowTip(Vec3 pos, const std::string& name, bool showMailBtn, bool showVisitBtn);
};
