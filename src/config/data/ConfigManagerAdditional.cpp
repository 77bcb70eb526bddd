#include "config/data/ConfigManagerAdditional.h"

#include "config/data/TableReader.h"
#include "config/data/TableWriter.h"
#include "config/data/buildings.h"
#include "config/data/constants.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "config/data/missions.h"
#include "config/data/npcs.h"
#include "config/data/orders.h"
#include "config/data/player.h"
#include "config/data/texts.h"

const OrderedMap<std::string, Table::Maker>& ConfigManagerAdditional::Registry()
{
  static const OrderedMap<std::string, Table::Maker> registry = {
#define TABLE(Name) {"Verdania.Config." #Name, &Table::Of<Verdania::Config::Name>},
#include "config/data/registry.def"
#undef TABLE
  };
  return registry;
}

std::optional<Table> ConfigManagerAdditional::BytesToArray(const std::string& key, std::string_view bytes)
{
  const auto* make = Registry().Get(key);
  if (!make) return std::nullopt;
  try {
    return TableReader::ReadTable(*make, bytes);
  } catch (const BadTable& fault) {
    throw BadTable(key + ", " + fault.what());
  }
}

std::optional<std::string> ConfigManagerAdditional::ListToBytes(const std::string& key, const Args& rows)
{
  const auto* make = Registry().Get(key);
  if (!make) return std::nullopt;
  const Table table = (*make)(rows.size());
  for (size_t i = 0; i < rows.size(); i++) {
    const auto* row = rows[i].Get<Value::RecordHandle>();
    const void* from = row ? row->As(table.row().type) : nullptr;
    if (!from) return TableWriter::WriteTable(std::nullopt);
    for (const Field& field : table.row().fields) field.type->assign(field.In(table[i]), field.In(from));
  }
  return TableWriter::WriteTable(table);
}
