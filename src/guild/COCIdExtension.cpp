/*
 * Writes a guild id as lowercase hexadecimal, so 255 gives "ff".
 */
#include "guild/COCIdExtension.h"

#include <sstream>

std::string COCIdExtension::ToCOCTag(int cocId)
{
  std::ostringstream tag;
  tag << std::hex << cocId;
  return tag.str();
}
