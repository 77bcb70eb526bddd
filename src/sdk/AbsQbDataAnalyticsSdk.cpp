/*
 * Turns counts into one flat JSON object.
 */
#include "sdk/AbsQbDataAnalyticsSdk.h"

#include "platform/base/Reflection.h"

REFLECT(AbsQbDataAnalyticsSdk, Component)

std::string AbsQbDataAnalyticsSdk::fromDictionaryToJson(const Counts& counts) const
{
  std::string text;
  for (const auto& [name, count] : counts) {
    // An empty text marks the first entry, so only later ones begin with a comma.
    text += (text.empty() ? "\"" : ",\"") + name + "\":\"" + std::to_string(count) + "\"";
  }
  return "{" + text + "}";
}
