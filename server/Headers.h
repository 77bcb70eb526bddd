#pragma once

// What most files of the practice server include. The release build reads it only once.

#include <algorithm>

#include "server/core/World.h"
#include "server/net/Answers.h"
#include "server/net/Call.h"
