#pragma once

#include "Classes.h"

// Scripts read some methods like fields, as in `info.itemCount`. These methods give a value and have no
// parameters, and their names begin with a small letter, but not with "get". Released scripts know some names
// otherwise, which Getters.cpp lists.
bool IsGetter(const Classes::Entry& owner, const Function& method);
// The method that sets what the getter gives, such as `SetDepth` for `depth`. None without one.
const Function* FindSetter(const Classes::Entry& owner, const std::string& getter);
// Throws if there is no getter with one of the listed names.
void CheckGetters(const Classes& classes);
