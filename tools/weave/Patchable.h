#pragma once

#include <string>

#include "Declarations.h"

// Whether scripts may replace the methods of a class. This depends on its namespace.
bool IsPatchable(const Class& type);
// Whether scripts may use the members of a class.
bool IsReachable(const Class& type);

// Tells why scripts can't get the method's parameters or give its result. Empty when they can.
std::string Obstacle(const Function& method);

// The name as scripts and lists write it, such as "Kel.Util".
std::string WithDots(std::string name);
std::string LastPart(const std::string& name);  // a class without its namespace and outer class
