#pragma once

#include <memory>
#include <string>

#include "net/records/profile.h"

struct ModuleProfileInfoX {
  // The profile entry of a name of the settings, "USER_INFO_TYPE_…"; none when there is no such.
  static std::shared_ptr<Vo::ModuleProfileInfo> GetByKey(const Vo::MapOf<Vo::ModuleProfileInfo>& infos,
                                                         const std::string& key);
};
