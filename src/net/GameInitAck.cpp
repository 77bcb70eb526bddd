#include "net/GameInitAck.h"

#include <set>

#include "core/grid/StringX.h"
#include "net/ModuleProfileInfoX.h"
#include "platform/base/Guard.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Reflection.h"

REFLECT(GameInitAck, GameInitData)

std::shared_ptr<GameInitAck> GameInitAck::FromReply(const Value& element)
{
  // The data holders with `IsNeeded` read these.
  static const std::set<std::string_view> needed = {"profile",  "profileInfoList", "profilePayment",
                                                    "itemList", "groundList",      "buildingList"};
  const auto town = element.As<std::shared_ptr<Json>>();
  if (!town) return {};
  const auto ack = std::make_shared<GameInitAck>();
  GameInitData* const data = ack.get();
  for (const auto& [name, part] : std::as_const(*town).members()) {
    const Field* field = StaticType().FindField(name);
    if (!field) continue;
    const auto read = [&, &part = part] { RecordJson::Read(part, *field->type, field->In(data)); };
    if (Guard("the town's " + name, read)) continue;
    if (needed.contains(name)) throw RecordJson::Error("without its " + name + " the town can't be entered");
    field->type->assign(field->In(data), field->type->make().get());
  }
  // An empty profile would show the player a town in which everything is lost.
  if (ack->profile && ack->profile->userId == 0) throw RecordJson::Error("the town has no player");
  return ack;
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
