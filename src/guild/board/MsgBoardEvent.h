#pragma once

#include "platform/base/EventNames.h"

// Events of the message board. `SendCocChat` and `SendCocSystemChat` have the text as argument.
EVENT_NAMES(MsgBoardEvent, OpenMsgBoardPanel, GetCocChat, SendCocChat, SendCocSystemChat, HideTip);
