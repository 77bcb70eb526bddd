#pragma once

#include "platform/base/EventNames.h"

// What happens around the message board. `SendCocChat` and `SendCocSystemChat` come with the text.
EVENT_NAMES(MsgBoardEvent, OpenMsgBoardPanel, GetCocChat, SendCocChat, SendCocSystemChat, HideTip);
