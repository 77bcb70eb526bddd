/*
 * Opens the travel office after its window has opened, and closes it before the window closes.
 */
#include "missions/StoryPanel.h"

#include "platform/base/Reflection.h"

REFLECT(StoryPanel, UIBasePanel, touristCenterUI)

void StoryPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  touristCenterUI->Open();
}

void StoryPanel::onClose()
{
  touristCenterUI->Close();
  UIBasePanel::onClose();
}
