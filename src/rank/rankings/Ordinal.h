#pragma once

#include <string>

// A place in a ranking as a word: "1st", "22nd", "113th".
std::string Ordinal(int place);
