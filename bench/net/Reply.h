#pragma once

#include <string>

// What the server answers to a login, with some hundred entries in each of the town's lists: about 1 MB.
const std::string& Reply();
