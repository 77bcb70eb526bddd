#include "guild/board/MsgBoardTip.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"

REFLECT(MsgBoardTip, Component, TipLabel, VisitBtn, MailBtn, BtnGrid)

void MsgBoardTip::ShowTip(Vec3 pos, const std::string& name, bool showMailBtn, bool showVisitBtn)
{
  object()->SetPosition({object()->position().x, pos.y, pos.z});
  TipLabel->SetText(name);
  Show(VisitBtn, showVisitBtn);
  Show(MailBtn, showMailBtn);
  BtnGrid->Reposition();
}
