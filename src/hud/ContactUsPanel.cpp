/*
 * Registers the panel and its close handler for reflection; opening and closing come from
 * UIBasePanel.
 */
#include "hud/ContactUsPanel.h"

#include "platform/base/Reflection.h"

REFLECT(ContactUsPanel, UIBasePanel, OnCloseBtnClick)
