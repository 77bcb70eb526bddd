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

// What windows and map do with objects all the time: fill the cell of an item, gray out a button, find a
// place on the screen. The parts of a cell are found by name; what it lacks is skipped, and so is a missing
// cell.
struct GameObjectExtends {
  // --- cells of items: "item_name", "item_icon", "item_count", "reach_mark"

  // With a limit the count is red below it, and a mark takes its place once it is reached.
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
  // Marks a piece of something that is to be collected, beside its icon.
  static void RefreshItemDebrisMask(const Ref<Object>& goItemSprite, int itemDefId,
                                    const std::string& debrisName = "debris_mask", int depth = 0);
  // The same for pictures on the map. `Try` leaves the old picture where the atlas lacks the new one.
  static void RefreshItemtk2dSprite(const Ref<Object>& goItem, const std::string& itemSprite,
                                    const AtlasPtr& collection,
                                    const std::string& itemSpriteName = "item_sprite",
                                    bool makePixelPerfect = false);
  static bool TryRefreshItemtk2dSprite(const Ref<Object>& goItem, const std::string& itemSprite,
                                       const AtlasPtr& collection,
                                       const std::string& itemSpriteName = "item_sprite",
                                       bool makePixelPerfect = false);
  static void BindItemInfoTip(const Ref<Object>& goItem, int itemDefId, Vec3 posOffset,
                              const std::string& bindTargetName = "tip_target");
  static void UnbindItemInfoTip(const Ref<Object>& goItem, const std::string& bindTargetName = "tip_target");

  // --- places; without another camera that of the widgets counts

  static Vec3 GetScreenPosition(const Ref<Object>& go, const Ref<Camera>& camera = {});
  // Of a thing on the map, in the frame of its parent.
  static Vec3 GetNGUILocalPosition(const Ref<Object>& go, const Ref<Camera>& worldCamera = {});
  static Vec3 FixLocalPositionByGrid(const Ref<Object>& go, const Ref<Camera>& uiCamera = {});  // of its cell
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
  // Gray and dead to touches, or as before. Hidden parts stay as they are.
  static void SetGray(const Ref<Object>& go);
  static void SetNormal(const Ref<Object>& go);
  static void SetButtonClickable(const Ref<Object>& go, bool enabled, bool grayWhenDisable = true);
  // Usable unless there is a reason against it, which a tap on the gray button says: words or a text's id.
  static void SetUsable(const Ref<Object>& go, const std::string& whyNot);
  static void FixShaders(const Ref<Object>& go, bool forceFix = false);  // takes them anew by their names
  // The button is gray until the answer has come. Not sent yet.
  static std::shared_ptr<BtnRequest> SendBtnReqeust(const Ref<Object>& btnGo, const std::string& tcommand,
                                                    const Args& tcommandParams);
};
