/*
 * Holds back things of the map until the camera comes near, and then has MapCtrller make them.
 * AddBuildTask builds at once or puts the thing in m_list; when the camera has moved,
 * MapBuildingCamera calls Check, which builds the waiting things that are now in range. Both rely
 * on the two corners from UpdateWorldPosition, so these are renewed before Check runs.
 */
#include "map/ground/MapBuildingManager.h"

#include "map/ground/MapCtrller.h"
#include "platform/drawing/Screen.h"
#include "render/MapLayersProxy.h"

REFLECT(MapBuildingCamera, Component, OPTIONAL(m_camera))

Ref<Object> MapBuildingManager::AddBuildTask(const TemplatePtr& res, const PutItemPtr& item, bool sortDepth)
{
  const Ref<Object> root = MapLayersProxy::Instance()->GetLayerRoot(item->layer());
  const Vec3 place = root->ToWorld(Vec3(item->startGrid().Position()));
  if (!item->IsDelayCreate || MapBuildingCamera::Instance()->IsViewRange(place))
    return Build(res, item, sortDepth);
  m_list.push_back({place, res, sortDepth, item});
  return {};
}

Ref<Object> MapBuildingManager::Build(const TemplatePtr& res, const PutItemPtr& item, bool sortDepth)
{
  return MapCtrller::I->LoadCallback(res, item, sortDepth);
}

Ref<Object> MapBuildingManager::Build(const MapBuildingUnit& buildUnit)
{
  return Build(buildUnit.Asset, buildUnit.ItemInfo, buildUnit.SortDepth);
}

void MapBuildingManager::Check()
{
  // Runs backwards, so that erasing an entry doesn't shift those still to be visited.
  for (size_t i = m_list.size(); i-- > 0;) {
    if (!MapBuildingCamera::Instance()->IsViewRange(m_list[i].WorldPosition)) continue;
    // Copied and taken off the list before it is built, as the erased entry can't be used
    // afterwards.
    const MapBuildingUnit unit = m_list[i];
    m_list.erase(m_list.begin() + static_cast<std::ptrdiff_t>(i));
    Build(unit);
  }
}

void MapBuildingManager::Forget(const Grid& start, PutItemLayer layer)
{
  std::erase_if(m_list, [&](const MapBuildingUnit& unit) {
    return unit.ItemInfo->startGrid() == start && unit.ItemInfo->layer() == layer;
  });
}

bool MapBuildingCamera::IsViewRange(Vec3 point) const
{
  const Vec3 &low = m_leftBottonWorldPoint, &high = m_rightTopWorldPoint;
  return low.x <= point.x && point.x <= high.x && low.y <= point.y && point.y <= high.y;
}

void MapBuildingCamera::UpdateWorldPosition()
{
  if (!m_camera) m_camera = object()->Get<Camera>();
  if (!m_camera) return;
  // The range reaches a fifth of the screen beyond each edge: with a width of 1000 the left corner
  // lies at x = -200.
  const auto width = static_cast<float>(Screen::width / 5), height = static_cast<float>(Screen::height / 5);
  const Vec3 here = object()->position();
  m_leftBottonWorldPoint = m_camera->ScreenToWorld({-width, -height, 0});
  // The camera stands in the middle of its view, so the other corner is the mirror image of the
  // first. With the camera at x = 10 and the low corner at 4, the high one is 10 + 6 = 16.
  m_rightTopWorldPoint = here + (here - m_leftBottonWorldPoint);
}

void MapBuildingCamera::Update()
{
  const Vec3 here = object()->position(), way = here - m_lastFramePosition;
  // The limit is a squared distance, so moves under 0.00001 units are ignored. The last position
  // isn't renewed then, so a slow drift adds up until it counts.
  if (way.x * way.x + way.y * way.y + way.z * way.z < 1e-10f) return;
  UpdateWorldPosition();
  MapBuildingManager::singleton()->Check();
  m_lastFramePosition = here;
}
