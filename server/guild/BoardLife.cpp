// What neighbours write on the board of their guild: one to three messages a day.

#include <algorithm>

#include "server/core/Durations.h"
#include "server/guild/GuildBoard.h"
#include "server/guild/GuildNews.h"
#include "server/guild/Guilds.h"
#include "server/social/HelpWanted.h"
#include "server/social/Neighbours.h"
#include "server/social/TextsInTurn.h"

namespace {

// The day on which a neighbour last answered somebody. It does this at most once a day.
struct LastAnswer {
  int day = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(LastAnswer, day)

// A number that looks random, but is always the same for these three.
int DrawNumber(int userId, int today, int use)
{
  const auto mixed = static_cast<unsigned>(userId * 31 + today * 17 + use * 7) * 2654435761u;
  return static_cast<int>(mixed >> 8);
}

// Something that a member did, or that the neighbour needs help, or whatever comes to mind.
std::string Topic(Neighbour& neighbour, const Guild& guild, int moment, int message)
{
  const std::string news = GuildNews::Take(neighbour.world, guild.coc.cocId, neighbour.userId, moment);
  if (!news.empty()) return news;
  const int today = moment / day;
  const bool asksForHelp = message == 0 && (neighbour.userId + today) % 3 == 0;
  const Town* const town = asksForHelp ? neighbour.world.Look(neighbour.userId) : nullptr;
  if (town && HelpWanted::IsWanted(*town, neighbour.until))
    return TextsInTurn::Next(neighbour.world, guild.coc.cocId, "board_help");
  return TextsInTurn::Next(neighbour.world, guild.coc.cocId, "board_day");
}

void WriteOfTheDay(Neighbour& neighbour, const Guild& guild)
{
  constexpr int lookBack = 2 * day;  // the board has no room for older messages
  const int from = std::max(neighbour.from, neighbour.until - lookBack);
  for (int today = from / day; today <= neighbour.until / day; today++) {
    const int messages = 1 + DrawNumber(neighbour.userId, today, 1) % 2;
    for (int i = 0; i < messages; i++) {
      const int moment =
          today * day + (7 + 7 * i) * hour + DrawNumber(neighbour.userId, today, 2 + i) % (7 * hour);
      if (moment > from && neighbour.Reaches(moment))
        neighbour.Do(moment, "chat.sendCocChat", {Topic(neighbour, guild, moment, i)});
    }
  }
}

// For each new member and each message of a player, one of the neighbours in the guild answers.
bool IsHisTurn(const Neighbour& neighbour, const Guild& guild, int number)
{
  const auto neighbours = guild.Neighbours();
  return neighbours[static_cast<size_t>(number) % neighbours.size()] == neighbour.userId;
}

void Answer(Neighbour& neighbour, const Guild& guild, int moment, const std::string& kind, int who)
{
  int& last = neighbour.world.Shared<LastAnswer>(std::to_string(neighbour.userId)).day;
  if (!neighbour.Reaches(moment) || last == moment / day) return;
  last = moment / day;
  const std::string text = TextsInTurn::Next(neighbour.world, guild.coc.cocId, kind);
  neighbour.Do(moment, "chat.sendCocChat", {text + " " + std::to_string(who)});
}

void WelcomeMembers(Neighbour& neighbour, const Guild& guild)
{
  for (const auto& [key, member] : guild.members) {
    const int who = member->userId;
    if (!Store::IsPlayer(who) || !IsHisTurn(neighbour, guild, who)) continue;
    Answer(neighbour, guild, member->joinTime + (2 + who % 5) * minute, "board_welcome", who);
  }
}

void AnswerMessages(Neighbour& neighbour, const Guild& guild)
{
  constexpr int longest = 10 * minute;
  GuildBoard board(neighbour.world, guild.coc.cocId);
  for (int number = board.newest();; number--) {
    const BoardMessage* const message = board.Find(number);
    if (!message || message->time + longest <= neighbour.from) return;
    if (message->isNews || !Store::IsPlayer(message->writer)) continue;
    if (!IsHisTurn(neighbour, guild, number)) continue;
    const bool isQuestion =
        message->text.find('?') != std::string::npos || message->text.find("？") != std::string::npos;
    Answer(neighbour, guild, message->time + (2 + number % 8) * minute,
           isQuestion ? "board_question" : "board_answer", message->writer);
  }
}

void WriteOnBoard(Neighbour& neighbour)
{
  const Guild* const guild = Guilds(neighbour.world).Of(neighbour.userId);
  if (!guild) return;
  WriteOfTheDay(neighbour, *guild);
  WelcomeMembers(neighbour, *guild);
  AnswerMessages(neighbour, *guild);
}

REGISTER NeighbourLife{"board", WriteOnBoard};

}  // namespace
