/*
 * Joins the descriptions of the rankings in the table, one per line, and shows them as help at the
 * button.
 */
#include "rank/rankings/RankHelp.h"

#include <string>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/missions.h"
#include "engine/messages/Tell.h"

void RankHelp::Show(Object* button)
{
  std::string text;
  for (const auto& ranking : ConfigManager::FindTable<Vd_rank_listConfig>())
    text += TextOf(ranking.listNameId + "_d") + "\n";
  Tell::Help(button, text);
}
