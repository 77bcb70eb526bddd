#pragma once

#include "core/GridUtility.h"
#include "core/ObjectUtility.h"
#include "engine/AssetUtility.h"
#include "engine/PlayerInput.h"
#include "items/TextUtility.h"
#include "platform/base/Event.h"
#include "render/SpriteUtility.h"
#include "ui/CellUtility.h"

// All the helps that windows and map share, by one name. Who needs one of them, or stands below, takes that.
struct Utility : ObjectUtility,
                 GridUtility,
                 PlayerInput,
                 AssetUtility,
                 SpriteUtility,
                 TextUtility,
                 CellUtility {
  template <class... A>
  static bool ContainDelegate(const Event<A...>& source, const Delegate<void(A...)>& me)
  {
    return source.Has(me);
  }
};
