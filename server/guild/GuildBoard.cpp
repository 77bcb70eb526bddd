#include "server/guild/GuildBoard.h"

#include <algorithm>

#include "config/data/constants.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"

REFLECT_RECORD(BoardMessage, number, writer, time, isNews, text)

namespace {

struct BoardState {
  int newest = 0, time = 0;  // of the newest message
  Vo::IntMap read;           // the newest message that each member has got
  REFLECTED_RECORD
};
REFLECT_RECORD(BoardState, newest, time, read)

BoardState& StateOf(World& world, int cocId)
{
  return world.Shared<BoardState>(std::to_string(cocId));
}

}  // namespace

// A new message takes the place of the oldest one.
std::string GuildBoard::KeyOf(int number) const
{
  return std::to_string(cocId_) + "-" + std::to_string(number % room());
}

int GuildBoard::newest()
{
  return StateOf(world_, cocId_).newest;
}

// The game sorts messages by time and asks for those after the newest one. So a later message must not have
// an earlier time, even if a neighbour wrote it before a player's last call.
void GuildBoard::Write(int writer, const std::string& text, bool isNews)
{
  BoardState& state = StateOf(world_, cocId_);
  state.time = std::max(state.time, world_.now());
  state.newest++;
  world_.Shared<BoardMessage>(KeyOf(state.newest)) = {state.newest, writer, state.time, isNews, text};
}

const BoardMessage* GuildBoard::Find(int number)
{
  const auto* message = world_.FindShared<BoardMessage>(KeyOf(number));
  return message && message->number == number ? message : nullptr;
}

Vo::MapOf<Vo::ChatCoc> GuildBoard::Read(int reader, int after, int most)
{
  BoardState& state = StateOf(world_, cocId_);
  const int before = std::clamp(after, std::max(state.newest - room(), 0), state.newest);
  const int last = before + std::clamp(most, 0, state.newest - before);
  Vo::MapOf<Vo::ChatCoc> page;
  for (int number = before + 1; number <= last; number++) {
    if (const auto* message = Find(number)) page[number] = Show(reader, *message);
  }
  state.read[reader] = last;
  return page;
}

bool GuildBoard::HasUnread(int reader)
{
  const BoardState& state = StateOf(world_, cocId_);
  const int* read = state.read.Get(reader);
  return state.newest > (read ? *read : 0);
}

void GuildBoard::Clear()
{
  for (int place = 0; place < room(); place++) world_.RemoveShared<BoardMessage>(KeyOf(place));
  world_.RemoveShared<BoardState>(std::to_string(cocId_));
}

// The game removes the first and the last character of each text, so there must be quotes around it.
std::shared_ptr<Vo::ChatCoc> GuildBoard::Show(int reader, const BoardMessage& message)
{
  const auto shown = std::make_shared<Vo::ChatCoc>();
  shown->chatId = message.number;
  shown->cocId = cocId_;
  shown->senderId = message.isNews ? 0 : message.writer;
  shown->createTime = message.time;
  shown->content = '"' + WordsOf(reader, message) + '"';
  if (message.writer > 0) {
    const Vo::FriendInfo card = world_.CardFor(reader, message.writer);
    shown->icon = card.headImgId;
    shown->name = card.townName;
  } else {
    shown->name = world_.data.Words(world_.LanguageOf(reader), "n_june");
  }
  return shown;
}

std::string GuildBoard::WordsOf(int reader, const BoardMessage& message)
{
  if (Store::IsPlayer(message.writer)) return message.text;
  const auto parts = Text::Split(message.text, " ");
  Args names;
  for (size_t i = 1; i < parts.size(); i++) {
    names.push_back(world_.CardFor(reader, Text::ToNumber<int>(parts[i]).value_or(0)).townName);
  }
  return Format(world_.data.Words(world_.LanguageOf(reader), parts.front()), names);
}
