/*
 * Builds gift boards and a list of items for the guild's gift windows. Member makes one record,
 * and Gifts puts a list of them into the board that the window opens with. The board samples
 * differ only in their members, so a new state of the window needs just another list.
 */
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "guild/gifts/COCGiftInfo.h"
#include "guild/gifts/COCGiftUI.h"
#include "items/goods/ItemProxy.h"
#include "net/AppData.h"
#include "ui/dialogs/SelectDepotItemUI.h"

namespace {

constexpr int player = 0;

// One of the members on the gift board. This member asks for `item`, and has got `got` of ten.
std::shared_ptr<Vo::CocMember> Member(int userId, const char* town, int level, int face, int given, int item,
                                      int got, int since = 2 * hour)
{
  constexpr int wanted = 10, asks = 1, waits = 2;
  const auto member = std::make_shared<Vo::CocMember>();
  // The number 0 marks the player's own record and is replaced by the real id, so that it carries
  // the same id as the running game.
  member->userId = userId == player ? AppData::USER_ID : userId;
  member->name = town;
  member->level = level;
  member->userIcon = face;
  member->giftSumNum = given;
  member->giftItemId = item;
  // Counts what is still missing: with 4 of 10 received, askNum is 6. An item of 0 means that the
  // member asks for nothing, and then `got` has no effect.
  member->askNum = item ? wanted - got : 0;
  member->cdType = item ? asks : waits;
  // This moment lies in the past, two hours ago unless the caller says otherwise. The quiet board
  // uses nine hours.
  member->cd = ServerTime::Now() - since;
  return member;
}

Args Gifts(const std::vector<std::shared_ptr<Vo::CocMember>>& members)
{
  const auto board = std::make_shared<COCGiftInfo>();
  board->Init(members);
  return {std::make_shared<COCGiftUI::OpenParam>(COCGiftUI::OpenParam{board})};
}

Args FullBoard()
{
  constexpr int wood = 41020001, nails = 41020002, clay = 41020005, deed = 41030001, sand = 41020006;
  return Gifts({Member(1007, "Honeyfield", 19, 6, 64, 0, 0), Member(1005, "Fernwick", 24, 4, 37, 0, 0),
                Member(player, "Bloomfield", 12, 1, 12, wood, 4),
                Member(1008, "Pebblebrook", 12, 7, 0, nails, 7),
                Member(1010, "Where wild roses grow up", 31, 2, 51, clay, 0),
                Member(1009, "Dovecote", 23, 11, 3, deed, 1), Member(1003, "Birchwater", 9, 3, 0, sand, 9)});
}

Args AskedThings()
{
  const auto param = std::make_shared<SelectDepotItemUI::OpenParam>();
  // Takes the items from the game's own configuration, so the list follows the `donation` mark
  // there.
  param->listItems = ItemProxy::Automatic()->FindAll([](const auto& item) { return item.donation; });
  param->onlySpecifyItemList = true;
  return {param};
}

REGISTER Samples{
    {WindowName::COCGiftUI, FullBoard},
    {WindowName::COCGiftUI, [] { return Gifts({Member(player, "Bloomfield", 12, 1, 0, 0, 0, 9 * hour)}); },
     "quiet"},
    {WindowName::COCGiftUI, [] { return Gifts({Member(player, "Bloomfield", 12, 1, 7, 0, 0)}); }, "waiting"},
    {WindowName::COCSelectDepotItemUI, AskedThings}};

}  // namespace
