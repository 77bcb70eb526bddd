#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "net/records/GameInitData.h"
#include "net/records/profile.h"

class Value;

// A town with all that is in it. The session hands it to the data holders.
struct GameInitAck : GameInitData {
  static const TypeInfo& StaticType() { return GameInitData::StaticType(); }
  // What a reply's element tells; none when it is no JSON. Throws when a member doesn't fit.
  static std::shared_ptr<GameInitAck> FromReply(const Value& element);

  // The profile entry of a name of the settings, "USER_INFO_TYPE_…"; none when there is no such.
  std::shared_ptr<Vo::ModuleProfileInfo> Item(std::string_view type) const;
  std::string Item(std::string_view type, bool wipe) const;  // its text, without the quotes around it
};
