/*
 * Broadcasts an event when a locked guild house is pressed or released, with callbacks that are
 * set on enabling and cleared on disabling.
 */
#include "guild/members/GuildHouseCtrller.h"

#include "core/news/Messenger.h"
#include "guild/members/COCEvent.h"
#include "platform/base/Reflection.h"

REFLECT(GuildHouseCtrller, ConstructionCtrller2)

void GuildHouseCtrller::OnEnable()
{
  ConstructionCtrller2::OnEnable();
  if (!uiTweener) return;
  const auto tell = [this](const std::string& event) {
    return Delegate<void()>(this, [this, event] {
      // Asked at the moment of the tap, not when the callback is set.
      if (LooksLocked()) Messenger::Broadcast(event);
    });
  };
  uiTweener->ButtonDownCallback = tell(COCEvent::GiftBuildingButtonDown);
  uiTweener->ButtonUpCallback = tell(COCEvent::GiftBuildingButtonUp);
}

void GuildHouseCtrller::OnDisable()
{
  if (uiTweener) uiTweener->ButtonDownCallback = uiTweener->ButtonUpCallback = {};
  ConstructionCtrller2::OnDisable();
}
