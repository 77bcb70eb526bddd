#include "rank/RankHelp.h"

#include <string>

#include "config/ConfigManagerExt.h"
#include "engine/Tell.h"

void RankHelp::Show(Object* button, bool withNames)
{
  std::string text;
  for (const char* kind : {"like", "plant", "order", "product", "floriculture", "trainOrder", "market",
                           "reputation", "deal", "fb"}) {
    const std::string name = std::string(kind) + "_ranking";
    if (withNames) text += ConfigManagerExt::GetTextByConfigId(name) + ":";
    text += ConfigManagerExt::GetTextByConfigId(name + "_d") + "\n";
  }
  Tell::Help(button, text);
}
