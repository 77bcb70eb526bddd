/*
 * Joins the texts of ten kinds of ranking, each on its own line, such as "like_ranking_d", and
 * shows them as help.
 */
#include "rank/RankHelp.h"

#include <string>

#include "config/ConfigManagerExt.h"
#include "engine/Tell.h"

void RankHelp::Show(Object* button)
{
  std::string text;
  for (const char* kind : {"like", "plant", "order", "product", "floriculture", "trainOrder", "market",
                           "reputation", "deal", "fb"})
    text += ConfigManagerExt::GetTextByConfigId(std::string(kind) + "_ranking_d") + "\n";
  Tell::Help(button, text);
}
