/*
 * Reads an answer as a `bool`, looking at its `status` when it is an object.
 */
#include "net/ServiceSuccess.h"

#include "platform/base/Json.h"

bool AnswerAs<bool>::From(const Value& value)
{
  if (value.Is<bool>()) return value.As<bool>();
  const Json answer = value.As<Json>();
  const Json& status = answer.isObject() ? answer["status"] : answer;
  return status == Json(true) || status == Json(1) || status == Json("1");
}
