#pragma once

#include <span>

#include "config/data/npcs.h"
#include "tools/pack/Content.h"

// Finds names in June's lessons of things that don't exist. A player would wait for them for ever. It also
// checks the settings that tell where a lesson goes on, such as "ifHouseIsThereGoOn_Group" and
// "ifHouseIsThereGoOn_Step".
void CheckLessons(const Sources& sources, std::span<const Vd_game_guideConfig> steps, Problems& problems);
