#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/drawing/Atlas.h"
#include "platform/scene/Object.h"

class BtnRequest;
class Camera;
class EventListener;
class Label;
class MapSprite;
class Sprite;

// Functions that windows and the map often need: filling the cell of an item, making a button gray, finding a
// place on the screen. The parts of a cell are found by their names. Missing parts and missing cells are
// skipped.
struct GameObjectExtends {
  // --- cells of items: "item_name", "item_icon", "item_count", "reach_mark"

  // With a `maxCount`, the number is red while it is lower. When it is reached, a mark replaces the number.
  static void RefreshItemIconUI(const Ref<Object>& goItem, int itemDefId, int count = -1, int maxCount = -1,
                                const std::string& countFormat = "", bool makePixelPerfect = false,
                                bool forceShowCount = false);
  static void RefreshItemName(const Ref<Object>& goItem, const std::string& itemName,
                              const std::string& strItemName = "item_name");
  static Ref<Sprite> RefreshItemSprite(const Ref<Object>& goItem, const std::string& itemSprite,
                                       const std::string& itemSpriteName = "item_sprite",
                                       bool makePixelPerfect = false, const AtlasPtr& atlas = {});
  static Ref<Label> RefreshItemCount(const Ref<Object>& goItem, int count, int maxCount = -1,
                                     const std::string& countFormat = "",
                                     const std::string& itemCountName = "item_count",
                                     const std::string& reachMarkName = "reach_mark",
                                     bool forceShowCount = false);
  // Shows a sign beside the icon if the item is a part of something that is collected.
  static void RefreshItemDebrisMask(const Ref<Object>& goItemSprite, int itemDefId,
                                    const std::string& debrisName = "debris_mask", int depth = 0);
  // The same for pictures on the map. Without an atlas it looks in all sheets of the map. `Try…` keeps the
  // old picture if the new one isn't there.
  static void RefreshItemtk2dSprite(const Ref<Object>& goItem, const std::string& itemSprite,
                                    const std::string& itemSpriteName = "item_sprite",
                                    bool makePixelPerfect = false, const AtlasPtr& collection = {});
  static bool TryRefreshItemtk2dSprite(const Ref<Object>& goItem, const std::string& itemSprite,
                                       const std::string& itemSpriteName = "item_sprite",
                                       bool makePixelPerfect = false, const AtlasPtr& collection = {});
  static void BindItemInfoTip(const Ref<Object>& goItem, int itemDefId, Vec3 posOffset,
                              const std::string& bindTargetName = "tip_target");
  static void UnbindItemInfoTip(const Ref<Object>& goItem, const std::string& bindTargetName = "tip_target");

  // --- places; the default camera is that of the widgets

  static Vec3 GetScreenPosition(const Ref<Object>& go, const Ref<Camera>& camera = {});
  // For a thing on the map, relative to its parent.
  static Vec3 GetNGUILocalPosition(const Ref<Object>& go, const Ref<Camera>& worldCamera = {});
  // The place of its cell.
  static Vec3 FixLocalPositionByGrid(const Ref<Object>& go, const Ref<Camera>& uiCamera = {});
  static void SetZDepth(const Ref<Object>& go, float zDepth);

  // --- components and buttons

  static Ref<EventListener> GetUIEventListener(const Ref<Object>& go);
  template <class T>
  static Ref<T> AddOrGetComponent(const Ref<Object>& go)
  {
    const Ref<T> found = go->Get<T>();
    return found ? found : go->Add<T>();
  }
  template <class T>
  static std::vector<Ref<T>> GetAllComponents(const Ref<Object>& go, bool findChild = true)
  {
    if (!go) return {};
    return findChild ? go->GetInChildren<T>() : go->GetAll<T>();
  }
  // `SetGray` makes it gray and stops touches, `SetNormal` undoes that. This also works before it is shown,
  // but hidden parts inside it aren't changed.
  static void SetGray(const Ref<Object>& go);
  static void SetNormal(const Ref<Object>& go);
  static void SetButtonClickable(const Ref<Object>& go, bool enabled, bool grayWhenDisable = true);
  // With an empty `whyNot` the button works. Otherwise it is gray, and a tap shows the reason: a text or a
  // text id.
  static void SetUsable(const Ref<Object>& go, const std::string& whyNot);
  // Loads the shaders again by their names.
  static void FixShaders(const Ref<Object>& go, bool forceFix = false);
  // Makes a request during which the button is gray. The caller must send it.
  static std::shared_ptr<BtnRequest> SendBtnReqeust(const Ref<Object>& btnGo, const std::string& tcommand,
                                                    const Args& tcommandParams);
};
