/*
 * Sums counts by entity id and collects them from numbered columns, which it finds by name through
 * reflection.
 */
#include "server/items/Amounts.h"

void Amounts::Add(Vo::IntMap& amounts, const std::string& entityId, int count)
{
  if (!entityId.empty() && entityId != "-1") amounts[entityId] += count;
}

Vo::IntMap Amounts::Of(const TypeInfo& type, const void* row, std::string_view entityIds,
                       std::string_view counts)
{
  Vo::IntMap amounts;
  // Stops at the first number that lacks either column, so numbering must start at 1 without gaps.
  for (int i = 1;; i++) {
    const std::string number = std::to_string(i);
    const Field* entityId = type.FindField(std::string(entityIds) + number);
    const Field* count = type.FindField(std::string(counts) + number);
    if (!entityId || !count) return amounts;
    // The casts aren't checked: ids must be std::string and counts int32_t.
    Add(amounts, *static_cast<const std::string*>(entityId->In(row)),
        *static_cast<const int32_t*>(count->In(row)));
  }
}
