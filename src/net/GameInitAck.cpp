#include "net/GameInitAck.h"

#include "core/basics/DataCopy.h"
#include "core/grid/StringX.h"
#include "net/ModuleProfileInfoX.h"

std::shared_ptr<GameInitAck> GameInitAck::FromReply(const Value& element)
{
  return DataCopy::CopyDataStructure<GameInitAck>(element);
}

std::shared_ptr<Vo::ModuleProfileInfo> GameInitAck::Item(std::string_view type) const
{
  return ModuleProfileInfoX::GetByKey(profileInfoList, std::string(type));
}

std::string GameInitAck::Item(std::string_view type, bool wipe) const
{
  const auto entry = Item(type);
  if (!entry) return "";
  return wipe ? StringX::WipeQuotationMark(entry->info) : entry->info;
}
