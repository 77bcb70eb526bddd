#pragma once

#include "platform/lua/ScriptCall.h"

// Lets scripts use the members that the weaver found in a class. A method that was read from an object is
// called with a colon. A method that was read from a class gets the object as its first argument, and always
// runs this class's version, even if a derived class overrides it.

// Puts the value of a field, a method or the number of an enum value on the stack. With an object, its handle
// must be at the bottom of the stack.
void PushDeclared(lua_State* lua, const ScriptClass::Found& found, bool isOfClass = false);
// Sets a field. For an event it adds or removes a callback. False when there is no such member.
bool SetDeclared(const ScriptClass::Self& self, std::string_view member, const Value& value,
                 ScriptCall::Use use = ScriptCall::Use::Write);
// Puts the answer of a call on the stack. If it is a part of the object, which is at the bottom, it is valid
// only as long as that.
void PushAnswer(lua_State* lua, const ScriptCall& call, bool hasObject);
// Calls the first overload that accepts the arguments, and puts the answer on the stack, then what the method
// has written into its parameters. The overloads of the bases come last.
void CallDeclared(lua_State* lua, const ScriptClass::Found& method, const Args& arguments, bool isExact);
