/*
 * Computes an offer's price from its row, the number of pieces counted in the logs and the
 * server's clock.
 */
#include "items/Module_item_storeConfigX.h"

#include "items/ItemLogsProxy.h"
#include "items/ItemProxy.h"
#include "net/ServerTime.h"
#include "platform/base/Text.h"

namespace {

int PriceAfter(const Module_item_storeConfig& row, int bought)
{
  // The discount needs both ends to parse as numbers. The seconds `start` and `end` themselves
  // still belong to it; outside them the factor is 1.
  const auto start = Text::ToNumber<int>(row.discountStart), end = Text::ToNumber<int>(row.discountEnd);
  const int now = ServerTime::Instance()->ServerSecond();
  const double factor = start && end && now >= *start && now <= *end ? row.discount : 1;
  // With a base of 100, a rise of 10 and 3 pieces bought, a factor of 0.5 gives 65 before
  // `WholePrice` makes it an int.
  return ItemProxy::WholePrice(factor * (row.priceBase + static_cast<double>(bought) * row.priceRiseRate));
}

}  // namespace

int Module_item_storeConfigX::GetRealTimePrice(const Module_item_storeConfig* row)
{
  return row ? PriceAfter(*row, ItemLogsProxy::Automatic()->GetCount(row->itemDefId)) : 0;
}

int Module_item_storeConfigX::GetFakeRealTimePrice(const Module_item_storeConfig* row)
{
  if (!row) return 0;
  const auto* logs = ItemLogsProxy::Automatic();
  return PriceAfter(*row, logs->GetCount(row->itemDefId) + logs->GetFakeCount(row->itemDefId));
}

bool Module_item_storeConfigX::IsEventRelated(const Module_item_storeConfig* row)
{
  return row && (row->weight_secondary == "4_fs_button_class_activity" ||
                 row->weight_secondary == "5_fs_button_class_activity");
}
