#pragma once

#include <memory>
#include <string>

#include "net/records/profile.h"

struct ModuleProfileInfoX {
  // The profile entry that the settings know by this name, "USER_INFO_TYPE_…"; or none.
  static std::shared_ptr<Vo::ModuleProfileInfo> GetByKey(const Vo::MapOf<Vo::ModuleProfileInfo>& infos,
                                                         const std::string& key);
};
