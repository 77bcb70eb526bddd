// Land: "ground.…".

#include <algorithm>

#include "server/Call.h"

namespace {

// The n-th block costs what the table has for n, whichever it is. Some are presents.
void PayForBlock(const Call& call, int number)
{
  // A number without a row costs nothing, so blocks beyond the end of the table are free.
  const auto* row = call.data().Find(&Vd_ground_block_costConfig::indexId, number);
  if (!row) return;
  // The pairs hold references to the texts in the row, so nothing is copied. They are used only
  // while the row is at hand.
  const std::pair<const std::string&, int> costs[] = {{row->unlockItemId_1, row->unlockItemQuantity_1},
                                                      {row->unlockItemId_2, row->unlockItemQuantity_2},
                                                      {row->unlockItemId_3, row->unlockItemQuantity_3},
                                                      {row->unlockItemId_4, row->unlockItemQuantity_4},
                                                      {row->unlockItemId_5, row->unlockItemQuantity_5}};
  for (const auto& [entityId, count] : costs) {
    // An empty id or "-1" marks an unused place. The others are all paid, so a block can cost up
    // to five kinds of things.
    if (!entityId.empty() && entityId != "-1") call.town.Pay(entityId, count);
  }
}

Json Extend(const Call& call)
{
  const int block = call.Number(1);
  const auto* row = call.data().Find(&Vd_ground_blockConfig::blockId, block);
  // The opened blocks are saved as a text with a list. A text that can't be read counts as an
  // empty list, as for a player who has opened none.
  Json blocks = Json::Parse(call.town.Info("USER_INFO_TYPE_BLOCK")).value_or(Json::List());
  const bool isOpen = std::find(blocks.list().begin(), blocks.list().end(), block) != blocks.list().end();
  if (!row || isOpen || call.town.state.profile->level < row->unlockLv) throw Refused{};
  // With two blocks open, the next one costs what row 3 says. The number must be taken before the
  // new block joins the list.
  PayForBlock(call, static_cast<int>(blocks.size()) + 1);
  blocks.list().push_back(block);
  // `blocks` is a parsed copy, so the change is kept only when it is written back as text.
  call.town.Info("USER_INFO_TYPE_BLOCK") = blocks.ToText();
  return Json::Object({{"unlockItemNum1", row->unlockItemQuantity_1}});
}

const Answers answers{{"ground.townExtend", Extend}};

}  // namespace
