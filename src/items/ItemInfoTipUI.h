#pragma once

// Not built yet: the little window that explains an item.

#include "platform/scene/Component.h"

class ItemInfoTipUI : public Component {};
