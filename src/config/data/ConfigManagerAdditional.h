#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "config/data/Table.h"
#include "platform/base/OrderedMap.h"

// The tables that the game data has, by key: "Verdania.Config." and the name of the row type.
struct ConfigManagerAdditional {
  static const OrderedMap<std::string, Table::Maker>& Registry();

  // None for a key that isn't registered; throws `BadTable`, with the key, for bytes that are no such table.
  static std::optional<Table> BytesToArray(const std::string& key, std::string_view bytes);
  // None for a key that isn't registered. Rows of another type are packed as no table.
  static std::optional<std::string> ListToBytes(const std::string& key, const std::optional<Table>& rows);
};
