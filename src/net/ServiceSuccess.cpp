#include "net/ServiceSuccess.h"

#include "platform/base/Json.h"

bool AnswerAs<bool>::From(const Value& value)
{
  if (value.Is<bool>()) return value.As<bool>();
  const Json answer = value.As<Json>();
  return (answer.isObject() ? answer["status"] : answer) == Json(true);
}
