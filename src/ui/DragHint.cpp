#include "ui/DragHint.h"

#include "config/ConfigManagerExt.h"
#include "engine/GlobalBubble.h"
#include "platform/widgets/Ui.h"

void DragHint::Show(const std::string& textId)
{
  const Vec2 aboveTheMiddle = Ui::FromReference({640, 430});
  if (GlobalBubble::I)
    GlobalBubble::I->ShowMessage(ConfigManagerExt::GetTextByConfigId(textId), aboveTheMiddle);
}
