/*
 * Takes addresses apart by cutting pieces off the front, and escapes or restores text byte by
 * byte. The constructor drops the fragment first, so that the scheme, the place and the query can
 * be cut from what is left. The public escape functions differ only in the characters that they
 * let `Escape` keep.
 */
#include "platform/base/Uri.h"

#include <algorithm>

#include "platform/base/Encoding.h"
#include "platform/base/Text.h"

namespace {

std::string Escape(std::string_view text, std::string_view kept)
{
  constexpr char digits[] = "0123456789ABCDEF";
  std::string result;
  for (const char c : text) {
    // A `char` may be negative from 128 on, which would give a wrong index into `digits`. As
    // unsigned, 0xC3 becomes "%C3".
    const auto byte = static_cast<unsigned char>(c);
    const bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
    if (isPlain || kept.find(c) != std::string_view::npos) {
      result += c;
    } else {
      result += {'%', digits[byte >> 4], digits[byte & 15]};
    }
  }
  return result;
}

// Cuts off and returns the part before `mark`, or everything if there is no mark.
std::string_view CutBefore(std::string_view& text, std::string_view mark)
{
  // Without the mark, `find` gives `npos`, which is limited to the size, so `text` ends up empty.
  const size_t at = std::min(text.find(mark), text.size());
  const std::string_view before = text.substr(0, at);
  text.remove_prefix(std::min(at + mark.size(), text.size()));
  return before;
}

}  // namespace

Uri::Uri(std::string_view address)
{
  address = address.substr(0, address.find('#'));
  if (address.find("://") != std::string_view::npos) scheme = Text::ToLower(CutBefore(address, "://"));
  std::string_view place = CutBefore(address, "?");
  query = address;

  // The path goes first, so that an "@" or ":" in it isn't taken for a part of the host.
  const size_t slash = std::min(place.find('/'), place.size());
  path = place.substr(slash);
  place = place.substr(0, slash);
  if (const size_t at = place.rfind('@'); at != std::string_view::npos) place.remove_prefix(at + 1);
  const size_t colon = place.rfind(':');
  // In "[::1]" the last colon is inside the brackets and starts no port.
  const bool hasPort = colon != std::string_view::npos && place.find(']', colon) == std::string_view::npos;
  if (hasPort) port = Text::ToNumber<int>(place.substr(colon + 1)).value_or(0);
  host = Text::ToLower(place.substr(0, hasPort ? colon : place.size()));
}

std::string Uri::EscapeAddress(std::string_view address)
{
  // "%" isn't kept, so an address that is already escaped changes again: "%20" becomes "%2520".
  return Escape(address, "!#$&'()*+,-./:;=?@_~");
}

std::string Uri::EscapePart(std::string_view part)
{
  return Escape(part, "-._~");
}

std::string Uri::EscapeText(std::string_view text)
{
  return Escape(text, "-._~!*'()");
}

std::string Uri::Unescape(std::string_view text)
{
  std::string result;
  for (size_t i = 0; i < text.size(); i++) {
    // A "%" without a valid byte after it is kept as it is.
    const auto byte = text[i] == '%' ? FromHex(text.substr(i + 1, 2)) : std::nullopt;
    if (byte && byte->size() == 1) {
      result += *byte;
      i += 2;
    } else {
      result += text[i] == '+' ? ' ' : text[i];
    }
  }
  return result;
}
