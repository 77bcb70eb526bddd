/*
 * Converts script values to C++ numbers and texts, and answers the calls of a script module
 * without running code. The conversions share one reader for numbers. Each ignores an empty value
 * silently, and logs an error for a value that doesn't fit, so the caller's default survives in
 * both cases.
 */
#include "engine/scripts/LuaModule.h"

#include <cmath>
#include <limits>

#include "config/AppConst.h"
#include "core/basics/Debug.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"

namespace KelFramework {

namespace {

// Reads a number, a text or a boolean.
std::optional<double> ReadNumber(const Value& src)
{
  switch (src.kind()) {
    case Value::Kind::Bool:
      // As a number, true is 1 and false is 0.
      return src.As<bool>();
    case Value::Kind::Text:
      return Text::ToNumber<double>(src.ToText());
    case Value::Kind::Int:
    case Value::Kind::Long:
    case Value::Kind::Float:
    case Value::Kind::Double:
      return src.As<double>();
    default:
      return std::nullopt;
  }
}

void ReportKind(const Value& src, const std::string& kind)
{
  Debug::LogError("GetLuaTabValue Error src(" + src.ToText() + ") can't convert to " + kind);
}

}  // namespace

LuaModule* LuaModule::Instance()
{
  static LuaModule module;
  return &module;
}

Routine LuaModule::Init()
{
  // `IsInited` is still false right after the call and turns true only when the awaited frame has
  // come.
  co_await Frame();
  IsInited = true;
}

bool LuaModule::HasScript(const std::string& scriptRelativePath)
{
  // With `IsReaderPackager` set, every name counts as present and the disk isn't asked.
  return Kel::AppConst::IsReaderPackager || Files::Exists(GetScriptPath(scriptRelativePath));
}

bool LuaModule::ExecuteScript(const std::string& scriptCode, Value& ret)
{
  ret = {};
  return true;
}

void LuaModule::GetLuaTabValue(int& dst, const Value& src)
{
  if (src.isNone()) return;
  std::optional<double> number = ReadNumber(src);
  // A text must be a whole number. Other numbers are rounded, and halves go to the even number.
  if (src.kind() == Value::Kind::Text) number = Text::ToNumber<int>(src.ToText());
  // With the default rounding mode 2.5 becomes 2 and 3.5 becomes 4. A missing number becomes NAN,
  // which the next test rejects.
  const double whole = std::nearbyint(number.value_or(NAN));
  using Limits = std::numeric_limits<int>;
  // The test is negated on purpose: comparisons with NAN are false, so NAN is reported like a
  // number out of range, such as 3000000000. Without it the cast below would be undefined.
  if (!(whole >= Limits::min() && whole <= Limits::max())) return ReportKind(src, "int");
  dst = static_cast<int>(whole);
}

void LuaModule::GetLuaTabValue(float& dst, const Value& src)
{
  if (src.isNone()) return;
  const auto number = ReadNumber(src);
  if (!number) return ReportKind(src, "float");
  dst = static_cast<float>(*number);
}

void LuaModule::GetLuaTabValue(std::string& dst, const Value& src)
{
  if (src.isNone()) return;
  // A text passes even if it isn't a number. Kinds that are neither text, number nor boolean are
  // reported.
  if (!ReadNumber(src) && src.kind() != Value::Kind::Text) return ReportKind(src, "string");
  dst = src.kind() == Value::Kind::Bool ? (src.As<bool>() ? "True" : "False") : src.ToText();
}

}  // namespace KelFramework
