#pragma once

#include <optional>
#include <string>

#include "net/records/guild.h"
#include "server/core/World.h"

// A message on the board of a guild. What players write is stored as it is. Neighbours and the game write
// with the id of a text, and with the user ids of the towns that it names: "board_welcome_1 1000012". So all
// players read it in their own language.
struct BoardMessage {
  int number = 0;  // 1 for the first message of a guild
  int writer = 0;  // 0 for the game
  int time = 0;
  bool isNews = false;  // is shown in the colour of news, and nobody can be visited from it
  std::string text;
  REFLECTED_RECORD
};

// The message board of a guild. It stores as many messages as the game shows. Each message is a record of its
// own, so that a new one costs the same on a full board.
class GuildBoard {
 public:
  GuildBoard(World& world, int cocId) : world_(world), cocId_(cocId) {}

  void Write(int writer, const std::string& text, bool isNews = false);
  // The messages after this number, the oldest first, as the player `reader` sees them.
  Vo::MapOf<Vo::ChatCoc> Read(int reader, int after, int most);
  bool HasUnread(int reader);
  const BoardMessage* Find(int number);  // none when it was removed
  int newest();
  // Removes all messages, when the guild ends.
  void Clear();

 private:
  int room() const { return world_.data.constants().messageCoc; }
  std::string KeyOf(int number) const;
  std::shared_ptr<Vo::ChatCoc> Show(int reader, const BoardMessage& message);
  std::string WordsOf(int reader, const BoardMessage& message);

  World& world_;
  const int cocId_;
};
