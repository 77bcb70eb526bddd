// The message boards of guilds: "chat.…".

#include <algorithm>

#include "config/data/constants.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"
#include "server/guild/GuildBoard.h"
#include "server/guild/Guilds.h"
#include "server/net/Answers.h"

namespace {

constexpr int notInGuild = 21112;

Reply GetMessages(const Call& call)
{
  constexpr int longestPage = 30;
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  const Guild* const guild = guilds.Of(userId);
  if (!guild) return {{"cocChatList", Vo::MapOf<Vo::ChatCoc>()}};
  const int most = std::clamp(call.Number(2), 0, longestPage);
  return {{"cocInfo", guilds.CardFor(userId, *guild)},
          {"cocChatList", GuildBoard(call.world, guild->coc.cocId).Read(userId, call.Number(1), most)}};
}

// The game checks messages before it sends them, so a bad one is refused.
void Write(const Call& call, const std::string& text, bool isNews)
{
  const int userId = call.town.userId();
  const Guild* const guild = Guilds(call.world).Of(userId);
  if (!guild) throw Refused{notInGuild};
  const auto isControl = [](char32_t character) { return character < ' ' || character == 0x7f; };
  const size_t longest = static_cast<size_t>(call.data().constants().messageBit);
  if (Text::Trim(text).empty() || Text::Utf16Length(text) > longest) throw Refused{};
  if (std::ranges::any_of(Text::Characters(text), isControl)) throw Refused{};
  GuildBoard(call.world, guild->coc.cocId).Write(userId, text, isNews);
}

Reply Send(const Call& call)
{
  Write(call, Uri::Unescape(call.Text(1)), false);
  return {};
}

// News have the name of the member who sent them. Otherwise a member could write in the name of the game.
Reply SendNews(const Call& call)
{
  Write(call, call.Text(1), true);
  return {};
}

Reply HasUnread(const Call& call)
{
  const int userId = call.town.userId();
  const Guild* const guild = Guilds(call.world).Of(userId);
  const bool hasUnread = guild && GuildBoard(call.world, guild->coc.cocId).HasUnread(userId);
  return {{"cocChatBubbleState", hasUnread ? 1 : 0}};
}

REGISTER Answers{
    {"chat.getCocChatList", GetMessages}, {"chat.sendCocChat", Send}, {"chat.sendCocSystemChat", SendNews}};
REGISTER AnswerPart{"game.bubble", HasUnread};

}  // namespace
