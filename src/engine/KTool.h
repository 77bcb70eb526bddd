#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "platform/base/Reflected.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Object.h"

namespace KelEngine {

// Small tools of the framework, for scripts too:
//   if game['KelEngine.KTool'].IsWifi() then ... end
struct KTool {
  REFLECTED_RECORD

  // None for an unknown name.
  static std::shared_ptr<Shader> FindShader(const std::string& shaderName);
  static const TypeInfo* FindType(std::string_view qualifiedTypeName);

  static void DestroyGameObjectChildren(const Ref<Object>& go);
  // The first below it of that name, depth first.
  static Ref<Object> FindChild(const Ref<Object>& go, const std::string& name);
  static void SetLayer(const Ref<Object>& go, const std::string& layer);  // with all below it

  static bool HasWriteAccessToFolder(const std::string& folder);
  static bool IsWifi();
  static std::string GetIpAddress();

  // Two halves as one number, and back.
  static std::uint32_t MakeDword(std::uint16_t low, std::uint16_t high)
  {
    return std::uint32_t(high) << 16 | low;
  }
  static std::uint64_t MakeLong(std::uint32_t low, std::uint32_t high)
  {
    return std::uint64_t(high) << 32 | low;
  }
  static std::uint16_t LoWord(std::uint32_t dword) { return static_cast<std::uint16_t>(dword); }
  static std::uint16_t HiWord(std::uint32_t dword) { return static_cast<std::uint16_t>(dword >> 16); }

  static bool IsPowerOfTwo(int number) { return number > 0 && (number & (number - 1)) == 0; }
  static int NextPowerOfTwo(int number);  // itself when it is one
  static int GreatestCommonDivisor(int a, int b);
  static bool Probability(float chance);  // true so often: 0 never, 1 always

  static std::string MD5_16bit(const std::string& text);  // the middle half of the digest

  static float DistanceToLine(Vec2 point, Vec2 from, Vec2 to);  // to the nearest point between the ends
  static Vec2 PointOnEllipse(Vec2 center, Vec2 radii, float degrees);  // counter-clockwise from the right
};

}  // namespace KelEngine
