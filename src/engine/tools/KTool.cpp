/*
 * Gathers independent helpers for object trees, the device, numbers, chance and geometry. They
 * keep no state between calls; many just pass on to the platform or to `Kel::Util`, while the tree
 * functions walk through the children, partly by calling themselves.
 */
#include "engine/tools/KTool.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <numbers>
#include <numeric>

#include "core/basics/Util.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"

namespace KelEngine {

REFLECT_RECORD(KTool, DestroyGameObjectChildren, FindChild, SetLayer, HasWriteAccessToFolder, IsWifi,
               GetIpAddress, MakeDword, MakeLong, LoWord, HiWord, IsPowerOfTwo, NextPowerOfTwo,
               GreatestCommonDivisor, Probability, MD5_16bit, DistanceToLine, PointOnEllipse)

std::shared_ptr<Shader> KTool::FindShader(const std::string& shaderName)
{
  return Shader::Find(shaderName);
}

const TypeInfo* KTool::FindType(std::string_view qualifiedTypeName)
{
  return TypeInfo::Find(qualifiedTypeName);
}

void KTool::DestroyGameObjectChildren(const Ref<Object>& go)
{
  while (go->childCount() > 0) {
    const Ref<Object> child = go->child(0);
    // Detaching shortens the list of children, so the loop ends no matter when `Destroy` takes
    // effect.
    child->SetParent({});
    child->Destroy();
  }
}

Ref<Object> KTool::FindChild(const Ref<Object>& go, const std::string& name)
{
  for (Object* child : go->children()) {
    if (child->name == name) return child;
    // Searches depth first: everything below the first child comes before the second child. The
    // name of `go` itself isn't compared.
    if (const auto found = FindChild(child, name)) return found;
  }
  return {};
}

void KTool::SetLayer(const Ref<Object>& go, const std::string& layer)
{
  go->SetLayer(layer);
  for (Object* child : go->children()) SetLayer(child, layer);
}

bool KTool::HasWriteAccessToFolder(const std::string& folder)
{
  return Files::IsWritable(folder);
}

bool KTool::IsWifi()
{
  return Kel::Util::IsWifi();
}

std::string KTool::GetIpAddress()
{
  return Device::address;
}

int KTool::NextPowerOfTwo(int number)
{
  // 5 gives 8, and 8 stays 8. Zero and negative numbers are raised to 1 first, so they give 1.
  return static_cast<int>(std::bit_ceil(static_cast<unsigned>(std::max(number, 1))));
}

int KTool::GreatestCommonDivisor(int a, int b)
{
  return std::gcd(a, b);
}

bool KTool::Probability(float chance)
{
  // The comparison is strict, so a chance of 0 fails even when the random number is 0.
  return Random::Float(0, 1) < chance;
}

std::string KTool::MD5_16bit(const std::string& text)
{
  // Skips the first 8 of the digest's 32 hexadecimal digits and drops the last 8.
  return Kel::Util::md5(text).substr(8, 16);
}

float KTool::DistanceToLine(Vec2 point, Vec2 from, Vec2 to)
{
  const Vec2 line = to - from, way = point - from;
  const float square = line.x * line.x + line.y * line.y;
  // The place of the nearest point, from 0 at `from` to 1 at `to`. For a line from (0, 0) to (10,
  // 0) and the point (13, 4), 130 / 100 is clamped to 1, leaving (3, 4) and a distance of 5. If
  // both ends are equal, 0 avoids a division by zero and the distance to `from` results.
  const float part = square > 0 ? std::clamp((way.x * line.x + way.y * line.y) / square, 0.0f, 1.0f) : 0;
  return (way - line * part).length();
}

Vec2 KTool::PointOnEllipse(Vec2 center, Vec2 radii, float degrees)
{
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  // Each axis has its own radius: with radii (4, 2) around (0, 0), 90 degrees gives about (0, 2).
  return center + radii * Vec2{std::cos(angle), std::sin(angle)};
}

}  // namespace KelEngine
