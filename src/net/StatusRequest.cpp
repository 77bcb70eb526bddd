/*
 * Tests an answer for `true`, using its `status` if it is an object.
 */
#include "net/StatusRequest.h"

#include "platform/base/Json.h"

bool StatusRequest::IsDone(const Value& value)
{
  const Json answer = value.As<Json>();
  return (answer.isObject() ? answer["status"] : answer) == Json(true);
}
