/*
 * Fills the three numbers from the dotted parts in order: "2.5" gives 2, 5, 0, and a fourth part
 * is ignored.
 */
#include "core/basics/Version.h"

#include "platform/base/Text.h"

namespace Kel {

Version::Version(const std::string& text)
{
  const auto parts = Text::Split(text, ".");
  int* const numbers[] = {&master, &minor, &revised};
  for (size_t i = 0; i < std::size(numbers) && i < parts.size(); i++) {
    *numbers[i] = Text::ToNumber<int>(parts[i]).value_or(0);
  }
}

}  // namespace Kel
