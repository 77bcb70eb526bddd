// Answers calls about the player's name, face and language, and about gift codes: "user.…" and
// "game.receiveGiftCode".

#include "config/data/npcs.h"
#include "config/data/player.h"
#include "config/data/texts.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"
#include "server/core/PlayerLanguage.h"
#include "server/net/Answers.h"

REFLECT_RECORD(PlayerLanguage, form)

namespace {

Reply RenameTown(const Call& call)
{
  const std::string name = Uri::Unescape(call.Text(1));
  if (Text::Trim(name).empty() || static_cast<int>(name.size()) > call.data().constants().playerNameBit)
    throw Refused{};
  call.town.Rename(name);
  return {};
}

Reply ChooseFace(const Call& call)
{
  const auto& icon = call.Row(&Vd_game_player_iconConfig::index, 1);
  if (call.data().Find(&Vd_game_npc_friendsConfig::npcIcon, icon.iconID)) throw Refused{};  // Tick's own face
  call.town.Info("USER_INFO_TYPE_HEAD_IMG_ID") = std::to_string(icon.index);
  return {};
}

Reply ChooseLanguage(const Call& call)
{
  call.world.Shared<PlayerLanguage>(std::to_string(call.town.userId())).form =
      call.Row(&Vd_game_languageConfig::indexId, 1).form;
  return {};
}

// The practice server has no gift codes, so every code is wrong.
Reply UnwrapCode(const Call&)
{
  constexpr int wrongCode = 2;
  return {{"status", wrongCode}};
}

REGISTER Answers{{"user.updateTownName", RenameTown},
                 {"user.updateHeadImg", ChooseFace},
                 {"user.updateLanguage", ChooseLanguage},
                 {"game.receiveGiftCode", UnwrapCode}};

}  // namespace
