#include "config/TextOf.h"

#include "config/ConfigManagerExt.h"
#include "platform/base/Format.h"

std::string TextOf(const std::string& id, const Args& args)
{
  const std::string text = ConfigManagerExt::GetTextByConfigId(id);
  return args.empty() ? text : Format(text, args);
}
