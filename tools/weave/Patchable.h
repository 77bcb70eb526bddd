#pragma once

#include <string>

#include "Declarations.h"

// Whether scripts may replace the methods of a class, going by where it stands.
bool IsPatchable(const Class& type);

// Why no call can be written that passes what the method takes and answers; empty when one can.
std::string Obstacle(const Function& method);

// "Kel.Util", as scripts and lists call a class.
std::string WithDots(std::string name);
