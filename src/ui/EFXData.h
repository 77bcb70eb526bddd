#pragma once

#include <map>
#include <string>

#include "platform/scene/Object.h"
#include "ui/FX.h"

// An effect that runs somewhere, for who wants to find or end it.
class EFXData {
 public:
  explicit EFXData(FX type, int id) : Id(id), FXtype(type) {}

  const int Id;
  const FX FXtype;
  Ref<Object> fx;                     // none until it shows
  Value AdditionInfo;                 // whatever its maker wants to find it by
  std::map<std::string, int> speeds;  // of the particles of its parts; set before it shows

  void Show(const Ref<Object>& made);
  void Clear() { fx = {}; }
};
using EFXDataPtr = std::shared_ptr<EFXData>;
