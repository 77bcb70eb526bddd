#include "config/VadiriZuz.h"

#include "config/AppSettings.h"

using namespace AppSettings;

namespace {

template <class Settings>
std::string ValueOf(const std::string& key)
{
  const auto* row = key.empty() ? nullptr : Settings::GetInstance()->Get(key);
  return row ? row->Value : "";
}

template <class T>
T Number(const std::string& text)
{
  return Text::ToNumber<T>(text).value_or(static_cast<T>(VadiriZuz::noNumber));
}

}  // namespace

std::string VadiriZuz::ConnectionString(const std::string& key)
{
  return ValueOf<GameConfigConnections>(key);
}

std::string VadiriZuz::ParameterizeString(const std::string& key)
{
  return ValueOf<GameConfigParameters>(key);
}

int VadiriZuz::ParameterizeInt(const std::string& key)
{
  return Number<int>(ParameterizeString(key));
}

float VadiriZuz::ParameterizeFloat(const std::string& key)
{
  return Number<float>(ParameterizeString(key));
}

bool VadiriZuz::ParameterizeBool(const std::string& key)
{
  return ParameterizeString(key) == "1";
}

std::vector<std::string> VadiriZuz::ParameterizeStringArray(const std::string& key)
{
  std::string value = ParameterizeString(key);
  if (value.empty()) return {};
  std::erase_if(value, [](char c) { return c == '[' || c == ']'; });
  return Text::Split(value, ",");
}

int VadiriZuz::ConstValue(const std::string& key)
{
  return Number<int>(ConstString(key));
}

std::string VadiriZuz::ConstString(const std::string& key)
{
  return ValueOf<GameConfigTypeDefines>(key);
}

std::optional<Grid> VadiriZuz::ToGrid(const std::vector<int>& pair)
{
  return pair.size() == 2 ? std::optional<Grid>({pair[0], pair[1]}) : std::nullopt;
}

GuideProgress VadiriZuz::GetLast(const std::vector<std::string>& history)
{
  if (history.empty()) return {};
  const auto parts = Text::Split(history.back(), "_");
  if (parts.size() != 2) return {};
  const auto group = Text::ToNumber<int>(parts[0]), step = Text::ToNumber<int>(parts[1]);
  return group && step ? GuideProgress{*group, *step} : GuideProgress();
}
