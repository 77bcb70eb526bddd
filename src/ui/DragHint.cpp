/*
 * Shows a text at one fixed point, converted from reference coordinates.
 */
#include "ui/DragHint.h"

#include "engine/Tell.h"
#include "platform/widgets/Ui.h"

void DragHint::Show(const std::string& textId)
{
  const Vec2 aboveTheMiddle = Ui::FromReference({640, 430});
  Tell::MessageAt(aboveTheMiddle, textId);
}
