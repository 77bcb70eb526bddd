#pragma once

#include <string>

// The server's reply to a login, with some hundred entries in each of the town's lists. It is about 1 MB
// long.
const std::string& Reply();
