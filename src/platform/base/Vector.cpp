#include "platform/base/Vector.h"

#include <charconv>

Color Color::Lerp(Color from, Color to, float t)
{
  return {::Lerp(from.r, to.r, t), ::Lerp(from.g, to.g, t), ::Lerp(from.b, to.b, t), ::Lerp(from.a, to.a, t)};
}

Color Color::FromHex(std::string_view text, bool* isColor)
{
  if (isColor) *isColor = false;
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return {};
  unsigned bytes = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bytes, 16);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  if (text.size() == 6) bytes = bytes << 8 | 0xff;
  if (isColor) *isColor = true;
  const auto part = [&](int shift) { return static_cast<float>(bytes >> shift & 0xff) / 255; };
  return {part(24), part(16), part(8), part(0)};
}

Color Color::ToLinear() const
{
  const auto linear = [](float value) {
    return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
  };
  return {linear(r), linear(g), linear(b), a};
}
