#pragma once

#include <string>

#include "platform/base/Value.h"

// The text with this id in the player's language. The arguments replace "{0}", "{1}" and so on:
//   label->SetText(TextOf("extensions_unlockLevel", {level}));
// Other words stay as they are.
std::string TextOf(const std::string& id, const Args& args = {});
