#pragma once

#include "platform/base/Macros.h"

// Declares a request class in one line: its name, its base, the call in `APINameConst`, and the values that
// it sends, in this order:
//   REQUEST(TransactionDownColumnReq, StatusRequest, TransactionDownColumn, userId, reqTime, (int, slot))
//   std::make_shared<TransactionDownColumnReq>(3)->Do(onDone);
// The constructor takes the values in parentheses. `userId` (the player) and `reqTime` (now) are filled in
// automatically. The object has a field for each value. An `IMMEDIATE_REQUEST` is sent at once, not with the
// next batch.
#define REQUEST(Class, Base, Call, ...) REQUEST_CLASS(Class, Base, Call, false, __VA_ARGS__)
#define IMMEDIATE_REQUEST(Class, Base, Call, ...) REQUEST_CLASS(Class, Base, Call, true, __VA_ARGS__)

#define REQUEST_CLASS(Class, Base, Call, isImmediate, ...)                              \
  struct Class : Base {                                                                 \
    FOR_EACH(REQUEST_FIELD, ~, __VA_ARGS__)                                             \
    explicit Class(REQUEST_WITHOUT_FIRST(~FOR_EACH(REQUEST_PARAMETER, ~, __VA_ARGS__))) \
        : Base(APINameConst::Call) FOR_EACH(REQUEST_INITIALISER, ~, __VA_ARGS__)        \
    {                                                                                   \
      SetParams({REQUEST_WITHOUT_FIRST(~FOR_EACH(REQUEST_VALUE, ~, __VA_ARGS__))})      \
          .SetImmediate(isImmediate);                                                   \
    }                                                                                   \
  };

#define REQUEST_WITHOUT_FIRST(...) REQUEST_WITHOUT_FIRST_NOW(__VA_ARGS__)
#define REQUEST_WITHOUT_FIRST_NOW(first, ...) __VA_ARGS__

#define REQUEST_FIELD(_, entry) JOIN_NAMES(REQUEST_FIELD_, ENTRY_KIND(entry))(entry)
#define REQUEST_FIELD_PLAIN(name) const int name = RequestValue::name();
#define REQUEST_FIELD_PAIR(pair) REQUEST_FIELD_PAIR_NOW pair
#define REQUEST_FIELD_PAIR_NOW(Type, name) const Type name;

#define REQUEST_PARAMETER(_, entry) JOIN_NAMES(REQUEST_PARAMETER_, ENTRY_KIND(entry))(entry)
#define REQUEST_PARAMETER_PLAIN(name)
#define REQUEST_PARAMETER_PAIR(pair) REQUEST_PARAMETER_PAIR_NOW pair
#define REQUEST_PARAMETER_PAIR_NOW(Type, name) , const Type& name

#define REQUEST_INITIALISER(_, entry) JOIN_NAMES(REQUEST_INITIALISER_, ENTRY_KIND(entry))(entry)
#define REQUEST_INITIALISER_PLAIN(name)
#define REQUEST_INITIALISER_PAIR(pair) REQUEST_INITIALISER_PAIR_NOW pair
#define REQUEST_INITIALISER_PAIR_NOW(Type, name) , name(name)

#define REQUEST_VALUE(_, entry) JOIN_NAMES(REQUEST_VALUE_, ENTRY_KIND(entry))(entry)
#define REQUEST_VALUE_PLAIN(name) , name
#define REQUEST_VALUE_PAIR(pair) REQUEST_VALUE_PAIR_NOW pair
#define REQUEST_VALUE_PAIR_NOW(Type, name) , RequestValue::Of(name)
