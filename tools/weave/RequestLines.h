#pragma once

#include <string>

// Writes out the class that each `REQUEST` and `IMMEDIATE_REQUEST` line of a header declares, as the macros
// in net/Requests.h do. So scripts can make and patch these requests like all other classes. The number of
// lines stays the same.
std::string WriteOutRequests(const std::string& text);
