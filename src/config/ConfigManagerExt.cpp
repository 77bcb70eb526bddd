#include "config/ConfigManagerExt.h"

#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "platform/base/Format.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"

std::string ConfigManagerExt::GetTextByConfigId(const std::string& id)
{
  return Text::Replace(ConfigManager::GetLanguageTxt(id), "\\n", "\n");
}

std::string ConfigManagerExt::RandomTip()
{
  const int number =
      Random::Int(VadiriZuz::ConstValue("LoadingTipKeyStart"), VadiriZuz::ConstValue("LoadingTipKeyEnd"));
  return GetTextByConfigId(Format(VadiriZuz::ConstString("LoadingTipKeyPrefix"), {number}));
}
