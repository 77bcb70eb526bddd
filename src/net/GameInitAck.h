#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "net/records/GameInitData.h"
#include "net/records/profile.h"
#include "platform/base/Reflected.h"

class Value;

// A whole town, as the server sends it. The session gives it to the data holders.
struct GameInitAck : GameInitData {
  REFLECTED_RECORD
  // Reads an element of a reply. None when it is no JSON. A part that can't be read stays empty, so that the
  // player can go on with the others. Throws when the town can't be entered without this part.
  static std::shared_ptr<GameInitAck> FromReply(const Value& element);

  // The profile entry that the settings know by this name, "USER_INFO_TYPE_…"; or none.
  std::shared_ptr<Vo::ModuleProfileInfo> Item(std::string_view type) const;
  // Its text; with `wipe` without the quotes around it.
  std::string Item(std::string_view type, bool wipe) const;
};
