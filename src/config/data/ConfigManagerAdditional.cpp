#include "config/data/ConfigManagerAdditional.h"

#include "config/data/Records.h"
#include "config/data/TableReader.h"
#include "config/data/TableWriter.h"

const OrderedMap<std::string, const TypeInfo*>& ConfigManagerAdditional::Registry()
{
  static const OrderedMap<std::string, const TypeInfo*> registry = {
#define TABLE(Name) {"Verdania.Config." #Name, &Verdania::Config::Name::StaticType()},
#include "config/data/registry.def"
#undef TABLE
  };
  return registry;
}

std::shared_ptr<Table> ConfigManagerAdditional::BytesToArray(const std::string& key, std::string_view bytes)
{
  const auto* row = Registry().Get(key);
  return row ? TableReader::ReadTable(**row, bytes) : nullptr;
}

std::optional<std::string> ConfigManagerAdditional::ListToBytes(const std::string& key, const Table* rows)
{
  const auto* row = Registry().Get(key);
  if (!row) return std::nullopt;
  return TableWriter::WriteTable(rows && &rows->row() == *row ? rows : nullptr);
}
