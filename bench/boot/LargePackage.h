#pragma once

#include <string>

// Copies the game's package and adds content until there is `times` as much. The added archives are never
// used, and the added rows and texts lie between those that the game uses.
void CopyPackage(const std::string& from, const std::string& to, int times);
