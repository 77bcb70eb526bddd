#pragma once

#include <map>
#include <string>

#include "platform/scene/Object.h"
#include "ui/motion/FX.h"

// A running effect. Its owner can use this to find or stop it.
class EFXData {
 public:
  explicit EFXData(FX type, int id) : Id(id), FXtype(type) {}

  const int Id;
  const FX FXtype;
  Ref<Object> fx;      // none until it is shown
  Value AdditionInfo;  // any value by which its owner can find it
  // Speeds of the particles, by the names of its parts; set them before it is shown.
  std::map<std::string, int> speeds;

  void Show(const Ref<Object>& made);
  void Clear() { fx = {}; }
};
using EFXDataPtr = std::shared_ptr<EFXData>;
