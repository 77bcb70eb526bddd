#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "config/data/Table.h"
#include "platform/base/OrderedMap.h"

// All tables of the game data. The key is "Verdania.Config." and the name of the row type.
struct ConfigManagerAdditional {
  static const OrderedMap<std::string, Table::Maker>& Registry();

  // None for an unknown key. If the bytes aren't such a table, it throws `BadTable` with the key.
  static std::optional<Table> BytesToArray(const std::string& key, std::string_view bytes);
  // Packs rows of a script. None for an unknown key. If a row has another type, it writes the mark for "no
  // table".
  static std::optional<std::string> ListToBytes(const std::string& key, const Args& rows);
};
