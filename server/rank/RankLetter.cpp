/*
 * Sends a player the collected things by letter, naming place and ranking only for a place above
 * 0, and sends nothing if there are no things.
 */
#include "server/rank/RankLetter.h"

#include "server/social/Letters.h"

void RankLetter::Send(World& world, int userId) const
{
  if (things.empty()) return;
  Letter letter{.title = "letter_rank_title", .text = "letter_rank_hall", .things = things};
  if (place > 0) {
    letter.text = "letter_rank";
    letter.words = {std::to_string(place), ranking};
  }
  Letters::Send(world, userId, letter);
}
