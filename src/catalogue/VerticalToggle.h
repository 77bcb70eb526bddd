#pragma once

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Toggle.h"

// A tab of the build shop.
class VerticalToggle : public Component {
  REFLECTED
 public:
  Ref<Toggle> Tgl;
  Ref<Sprite> Bg, NormalIcon, NormalHint;
  Ref<Label> TabName;
  std::string weight;  // the key of the rows that it shows

  Ref<Toggle> Set(int index, const Delegate<void()>& onChange, const std::string& icon,
                  const std::string& key);
  void UpdateHint();
};
