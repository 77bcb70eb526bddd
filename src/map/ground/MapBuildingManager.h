#pragma once

#include <vector>

#include "core/basics/SingleInstance.h"
#include "core/basics/Singleton.h"
#include "map/things/PutItem.h"
#include "platform/assets/Template.h"
#include "platform/scene/Camera.h"

// A thing that is loaded and waits until the camera comes near.
struct MapBuildingUnit {
  Vec3 WorldPosition;
  TemplatePtr Asset;
  bool SortDepth = false;
  PutItemPtr ItemInfo;
};

// Makes things of the map only when they come into view, if the town is loaded that way.
class MapBuildingManager : public Singleton<MapBuildingManager> {
 public:
  // Returns the thing, or none when it waits for the camera.
  Ref<Object> AddBuildTask(const TemplatePtr& res, const PutItemPtr& item, bool sortDepth);
  Ref<Object> Build(const TemplatePtr& res, const PutItemPtr& item, bool sortDepth);
  Ref<Object> Build(const MapBuildingUnit& buildUnit);
  void Check();
  void Forget(const Grid& start, PutItemLayer layer);  // a waiting thing was removed before it was made
  void ClearCache() { m_list.clear(); }

 private:
  std::vector<MapBuildingUnit> m_list;
};

// Stands on the map's camera and knows what is in view or close to it.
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
