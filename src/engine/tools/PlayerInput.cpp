/*
 * Sets two global flags together; they don't count calls, so the last call decides.
 */
#include "engine/tools/PlayerInput.h"

#include "platform/sprites/TouchItem.h"
#include "platform/widgets/Ui.h"

void PlayerInput::DisablePlayerInput()
{
  Ui::controllerInput = false;
  TouchItems::enabled = false;
}

void PlayerInput::EnablePlayerInput()
{
  Ui::controllerInput = true;
  TouchItems::enabled = true;
}
