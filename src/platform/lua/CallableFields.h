#pragma once

struct lua_State;

// Scripts read some methods like fields, as in `order.isCoolDown`. With these functions they may also call
// them, as in `order:isCoolDown()`: a value that isn't a function answers itself.
void AddCallableFields(lua_State* lua);
// For the table on top of the stack. Other values can always be called.
void MakeCallable(lua_State* lua);
int AnswerItself(lua_State* lua);
