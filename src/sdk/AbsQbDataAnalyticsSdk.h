#pragma once

#include <cstdint>
#include <string>

#include "platform/base/OrderedMap.h"
#include "platform/scene/Component.h"

// Base for the analytics kit on each kind of device. This class does nothing. The kit never answers.
class AbsQbDataAnalyticsSdk : public Component {
  REFLECTED
 public:
  using Counts = OrderedMap<std::string, int>;

#define CALL(name, parameters, ...) \
  virtual void name parameters      \
  {                                 \
  }
#include "sdk/analytics.def"
#undef CALL

  // For example {"apple":"3"}, as the kit needs numbers as texts.
  virtual std::string fromDictionaryToJson(const Counts& counts) const;
};
