#pragma once

#include <string>
#include <vector>

#include "net/records/people.h"
#include "server/core/World.h"

// A letter to a player. Without a sender it comes from the game and is signed by June. It can contain things:
//   Letters::Send(world, userId, {.title = "letter_rank_title", .text = "letter_rank", .words = {"3"},
//                                 .things = Amounts::Of(row.rewards)});
// The game's letters use ids of texts, also in `words`, so that players read them in their own language.
// Names that players have typed must not be in `words`, because one can be the id of a text, such as "date".
// Letters of players are sent as they were written.
struct Letter {
  std::string title, text;
  int town = 0;                    // the player or neighbour whose town's name replaces {0}
  std::string guild;               // `Vo::Coc::name` of the guild whose name replaces {0}
  std::vector<std::string> words;  // replace {0}, {1} in the text
  Vo::IntMap things;               // entities and their numbers
  int sender = 0;
  REFLECTED_RECORD
};

// The letters of all players, until they are deleted.
struct Letters {
  using Page = Vo::MapOf<Vo::MailUnread>;
  static constexpr size_t pageSize = 30;

  static void Send(World& world, int userId, const Letter& letter);
  // The owner of this town thanks the player for water for a tree, with a few coins.
  static void SendThanks(World& world, int userId, int town);

  // A page of letters in the reader's language. `from` is the number of letters to leave out. `Unread` begins
  // with the oldest letter, `Read` with the one that was read last.
  static Page Unread(World& world, const Town& reader, int from, size_t count = pageSize);
  static Page Read(World& world, const Town& reader, int from, size_t count = pageSize);
  static bool HasNews(World& world, int userId);  // there are unread letters that the game hasn't fetched yet

  // Marks an unread letter as read and returns the things in it. Refuses the call for any other letter.
  static Vo::IntMap Open(World& world, int userId, int number);
  // Deletes letters that were read.
  static void ThrowAway(World& world, int userId, const std::vector<int>& numbers);
  static bool HasBox(World& world, int userId);  // false when this player has never got a letter
};
