/*
 * Computes the store price of an offer from its row, the number already bought and the server's
 * time, so the same row can cost differently from one call to the next. A null row yields 0 and is
 * not related to an event.
 */
#include "items/goods/Module_item_storeConfigX.h"

#include "config/data/Prices.h"
#include "core/time/ServerTime.h"
#include "items/goods/ItemLogsProxy.h"

namespace {

int PriceAfter(const Module_item_storeConfig& row, int bought)
{
  return Prices::InStore(row, bought, ServerTime::Now());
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
  // With 3 bought and 2 chosen, this is the price after 5.
  return PriceAfter(*row, logs->GetCount(row->itemDefId) + logs->GetFakeCount(row->itemDefId));
}

bool Module_item_storeConfigX::IsEventRelated(const Module_item_storeConfig* row)
{
  return row && (row->weight_secondary == "4_fs_button_class_activity" ||
                 row->weight_secondary == "5_fs_button_class_activity");
}
