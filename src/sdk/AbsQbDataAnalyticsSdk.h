#pragma once

#include <cstdint>
#include <string>

#include "platform/base/OrderedMap.h"
#include "platform/scene/Component.h"

// The maker's analytics kit, as one kind of device offers it; this one offers nothing. It never answers.
class AbsQbDataAnalyticsSdk : public Component {
  REFLECTED
 public:
  using Counts = OrderedMap<std::string, int>;

#define CALL(name, parameters, ...) \
  virtual void name parameters      \
  {                                 \
  }
#include "sdk/analytics.def"

  // {"apple":"3"}: the kit wants counts as texts.
  virtual std::string fromDictionaryToJson(const Counts& counts) const;
};
