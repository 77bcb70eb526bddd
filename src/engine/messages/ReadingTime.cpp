#include "engine/messages/ReadingTime.h"

#include <algorithm>

#include "platform/base/Text.h"

// A Chinese character says as much as two or three Latin letters.
float ReadingTime::Of(const std::string& text)
{
  constexpr char32_t firstAsian = 0x2e80;
  constexpr float untilNoticed = 1, perLetter = 0.06f, perAsianCharacter = 0.16f;
  float seconds = untilNoticed;
  for (const char32_t letter : Text::Characters(text))
    seconds += letter < firstAsian ? perLetter : perAsianCharacter;
  return std::clamp(seconds, 2.0f, 8.0f);
}
