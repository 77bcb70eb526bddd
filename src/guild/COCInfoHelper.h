#pragma once

#include <string>

#include "core/Singleton.h"

// Not built yet: the guild's information service, but for its pictures.
class COCInfoHelper : public SingletonSimple<COCInfoHelper> {
 public:
  // Names of pictures; the number itself when there is no such.
  std::string GetLogoResource(int logo) const;
  std::string GetCountryResource(int country) const;
};
