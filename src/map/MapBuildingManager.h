#pragma once

#include <vector>

#include "core/SingleInstance.h"
#include "core/Singleton.h"
#include "map/PutItem.h"
#include "platform/assets/Template.h"
#include "platform/scene/Camera.h"

// A thing that is loaded and waits until the camera comes near.
struct MapBuildingUnit {
  Vec3 WorldPosition;
  TemplatePtr Asset;
  bool SortDepth = false;
  PutItemPtr ItemInfo;
};

// Makes things of the map only when they come into view, where the town loads that way.
class MapBuildingManager : public Singleton<MapBuildingManager> {
 public:
  // The thing, or none when it waits.
  Ref<Object> AddBuildTask(const TemplatePtr& res, const PutItemPtr& item, bool sortDepth);
  Ref<Object> Build(const MapBuildingUnit& buildUnit);
  void Check();
  void Forget(const Grid& start, PutItemLayer layer);  // it has gone before it was seen
  void ClearCache() { m_list.clear(); }

 private:
  std::vector<MapBuildingUnit> m_list;
};

// On the map's camera: knows what is in view or close to it.
class MapBuildingCamera : public SingleInstance<MapBuildingCamera> {
  REFLECTED
 public:
  Ref<Camera> m_camera;

  bool IsViewRange(Vec3 point) const;
  void UpdateWorldPosition();

 protected:
  void Update() override;

 private:
  Vec3 m_leftBottonWorldPoint, m_rightTopWorldPoint, m_lastFramePosition;
};
