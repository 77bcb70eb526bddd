/*
 * Moves objects in depth and reads numbers from text, with one template for both number types so
 * that they treat empty and malformed text alike.
 */
#include "engine/tools/KEngineExtensions.h"

#include <stdexcept>

#include "platform/base/Text.h"

namespace KelEngine {

namespace {

template <class T>
T ToNumber(const std::string& text)
{
  if (text.empty()) return 0;
  const auto number = Text::ToNumber<T>(text);
  if (!number) throw std::invalid_argument("not a number: " + text);
  return *number;
}

}  // namespace

void KEngineExtensions::SetPositionZ(const Ref<Object>& t, float z)
{
  // World x and y are passed back unchanged.
  t->SetPosition({t->position().xy(), z});
}

int KEngineExtensions::ToInt32(const std::string& text)
{
  return ToNumber<int>(text);
}

float KEngineExtensions::ToFloat(const std::string& text)
{
  return ToNumber<float>(text);
}

}  // namespace KelEngine
