#pragma once

#include "core/basics/ObjectUtility.h"
#include "core/grid/GridUtility.h"
#include "engine/loaders/AssetUtility.h"
#include "engine/tools/PlayerInput.h"
#include "items/town/TextUtility.h"
#include "platform/base/Event.h"
#include "render/SpriteUtility.h"
#include "ui/parts/CellUtility.h"

class COCInfo;

// Combines all the small helper classes of windows and map under one name. Code that needs only one of them,
// or is in a lower folder, uses that one directly.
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
  // Fills the cell of a guild. It is written in the folder of guilds.
  static void RefreshCOCInfoUI(const Ref<Object>& go, const COCInfo* cocInfo);
};
