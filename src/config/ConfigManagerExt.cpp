#include "config/ConfigManagerExt.h"

#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "platform/base/Format.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"

std::string ConfigManagerExt::GetTextByConfigId(const std::string& id)
{
  // The tables write a line break as "\\n", also in an id that is the English text itself.
  return Text::Replace(ConfigManager::GetLanguageTxt(Text::Replace(id, "\n", "\\n")), "\\n", "\n");
}

std::string ConfigManagerExt::RandomTip()
{
  const int number =
      Random::Int(VadiriZuz::ConstValue("LoadingTipKeyStart"), VadiriZuz::ConstValue("LoadingTipKeyEnd"));
  return GetTextByConfigId(Format(VadiriZuz::ConstString("LoadingTipKeyPrefix"), {number}));
}
