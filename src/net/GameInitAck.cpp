#include "net/GameInitAck.h"

#include "config/VadiriZuz.h"
#include "ui/StringX.h"

std::shared_ptr<Vo::ModuleProfileInfo> GameInitAck::Item(std::string_view type) const
{
  const auto* entry = profileInfoList.Get(VadiriZuz::ConstString(std::string(type)));
  return entry ? *entry : nullptr;
}

std::string GameInitAck::Item(std::string_view type, bool wipe) const
{
  const auto entry = Item(type);
  if (!entry) return "";
  return wipe ? StringX::WipeQuotationMark(entry->info) : entry->info;
}
