#include "common/Utility.h"

#include "platform/sprites/TouchItem.h"
#include "platform/widgets/Ui.h"

void Utility::DisablePlayerInput()
{
  Ui::controllerInput = false;
  TouchItems::enabled = false;
}

void Utility::EnablePlayerInput()
{
  Ui::controllerInput = true;
  TouchItems::enabled = true;
}
