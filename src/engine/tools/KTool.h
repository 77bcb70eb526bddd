#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "platform/base/Reflected.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Object.h"

namespace KelEngine {

// Small functions of the framework, also for scripts:
//   if game['KelEngine.KTool'].IsWifi() then ... end
struct KTool {
  REFLECTED_RECORD

  // None for an unknown name.
  static std::shared_ptr<Shader> FindShader(const std::string& shaderName);
  static const TypeInfo* FindType(std::string_view qualifiedTypeName);

  static void DestroyGameObjectChildren(const Ref<Object>& go);
  // The first object below with this name, or none.
  static Ref<Object> FindChild(const Ref<Object>& go, const std::string& name);
  // Also sets the layer of all objects below.
  static void SetLayer(const Ref<Object>& go, const std::string& layer);

  static bool HasWriteAccessToFolder(const std::string& folder);
  static bool IsWifi();
  static std::string GetIpAddress();

  // Joins two halves to one number, and splits it again.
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
  static int NextPowerOfTwo(int number);  // the number itself if it is a power of two
  static int GreatestCommonDivisor(int a, int b);
  static bool Probability(float chance);  // true with this chance: 0 never, 1 always

  static std::string MD5_16bit(const std::string& text);  // the middle 16 characters of the digest

  // To the nearest point of the line between these two.
  static float DistanceToLine(Vec2 point, Vec2 from, Vec2 to);
  // 0 degrees is to the right, and angles go counter-clockwise.
  static Vec2 PointOnEllipse(Vec2 center, Vec2 radii, float degrees);
};

}  // namespace KelEngine
