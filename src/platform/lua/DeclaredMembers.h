#pragma once

#include "platform/lua/ScriptCall.h"

// How scripts use the members that the weaver found in a class. A method that is taken from an object is
// called with a colon; one that is taken from its class gets the object as its first argument, and is that of
// just this class, whatever derived ones have in its place.

// The value of a field, a method or the number of an enumerator. With an object, its handle lies at the
// bottom of the stack.
void PushDeclared(lua_State* lua, const ScriptClass::Found& found, bool isOfClass = false);
// Sets a field; adds a handler to an event or takes it away.
void SetDeclared(lua_State* lua, const ScriptClass::Found& found, const Value& value,
                 ScriptCall::Use use = ScriptCall::Use::Write);
// Calls the first overload that takes the arguments, and puts its answer on the stack.
void CallDeclared(lua_State* lua, const ScriptClass::Found& method, const Args& arguments, bool isExact);
