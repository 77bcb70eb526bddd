#pragma once

// What most tests include. The release build reads it only once.

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "platform/scene/Scene.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"
