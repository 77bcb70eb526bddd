/*
 * Keeps the state that decides what a touch on the map does. A pointer event from the windows
 * first renews the flag for a pointer over a window and may then close the top window. Clicks and
 * camera moves are refused until the map's data is there.
 */
#include "map/ground/MapStatus.h"

#include "core/news/SessionParts.h"
#include "engine/windows/OpenPanelManager.h"
#include "map/ground/MapCtrller.h"
#include "ui/drag/tk2dUIItemWrapper.h"

namespace {

REGISTER SessionParts::Handler(HandlerPlace::Map, [] { return std::make_unique<MapHandler>(); });

bool IsReady()
{
  return MapCtrller::I && MapCtrller::I->bInitedData;
}

}  // namespace

bool MapStatus::IsClickable() const
{
  return IsReady() && mmapStatus == MapStatusEnum::Map_Normal && !isOverUI;
}

bool MapStatus::EnableTkCamera() const
{
  // Unlike a click, moving the camera is also allowed while the shop is decorated.
  return IsReady() && !IsDraging() && !isOverUI;
}

void MapStatus::ChangeUIMaskStatus(const std::string& name)
{
  // Any event other than these four clears the flag, for example MAP_CLICK.
  isOverUI = name == MapEvent::HoverUIErea || name == MapEvent::PressUIErea ||
             name == MapEvent::HoverMaskErea || name == MapEvent::PressMaskErea;
}

void MapStatus::OnMapRelease()
{
  // The item is forgotten before it is told, so a second release without a new press does nothing.
  const auto item = std::exchange(lastDownItem, {});
  const auto wrapper = item ? item->object()->Get<tk2dUIItemWrapper>() : Ref<tk2dUIItemWrapper>();
  if (wrapper) wrapper->Ontk2dRelease();
}

void MapHandler::handler(const std::string& eventType, const Args&)
{
  MapStatus* const status = MapStatus::Instance();
  status->ChangeUIMaskStatus(eventType);
  const bool closes = eventType == MapEvent::MAP_CLICK || eventType == MapEvent::DragMapErea ||
                      eventType == MapEvent::DragMaskErea || eventType == MapEvent::PressMaskErea;
  if (closes && !status->IsDraging() && !status->isLocked)
    OpenPanelManager::Instance()->CloseTopWindow(false);
}
