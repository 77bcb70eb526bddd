#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/basics/SingleInstance.h"
#include "platform/base/Enum.h"
#include "platform/drawing/Atlas.h"
#include "platform/tween/Curve.h"

class BuildingInfo;
class NPCCtrller2;
class ThingOnMap;
class Tween;
class TweenPositionBezier;
class UIAnimationCurve;

// Flights of the same group that begin shortly after each other start at the same point.
ENUM(UIAnimationGroup, None, Exp, Token, Gem)

// Lets gains fly to their counters, and shows costs where they were paid. Points are pixels of the screen.
// The callback is called when an icon has arrived; then the counter changes:
//   UIAnimationHelper::Instance()->MoveItem(rose, 3, from, to, {this, &Strip::OnLanded});
// Many folders use this class. Functions that need customers or fields are written in those folders.
class UIAnimationHelper : public SingleInstance<UIAnimationHelper> {
  REFLECTED
 public:
  using Landed = Delegate<void(int itemDefId, int itemCount)>;
  using IconMade = Delegate<void(Object* icon)>;  // may add an effect to the icon

  // --- settings, from the layout

  AtlasPtr m_IconAtlas;  // the icons of all items
  // Parent of flying gems and coins, above other windows; if empty, the normal parent.
  Ref<Object> m_GOHighDepthLevelPanel;
  Ref<Object> m_PrefabNPCItemTip;  // for things that people in the town get
  // Speed of flying items; gems, coins and experience always have the same speed.
  Ref<UIAnimationCurve> m_TestCurve;
  bool m_IsTest = false;        // developers can test gains with the keys E, T, G, D and F
  float m_ItemMoveSpeed = 400;  // units in a second
  float m_GroupAnimValidDuration = 0.3f;
  // How long a counter takes, by the size of the change.
  Curve m_UserCurrencyTimeCurve;
  Curve m_UserCurrencyShowAnimCurve;                            // how far the counter is at a certain time
  Vec2 m_UIMapScaleMin{0.5f, 0.25f}, m_UIMapScaleMax{1.8f, 1};  // scale and zoom for both ends of the range
  Vec2 m_TestMaturityStartDelay{0, 1.5f};
  float m_TestNormalMaturityDuration = 1.5f, m_TestNormalMaturityYScale = 1.02f;
  float m_TestHoverMaturityDuration = 0.8f, m_TestHoverMaturityYScale = 1.07f;
  float m_TestDragBeginScale = 1.2f, m_TestDragTweenDuration = 0.3f;
  Color m_TestDragNormalColor{1, 1, 1, 1}, m_TestDragDisableColor{1, 0, 0, 1},
      m_TestDragEndColor{0.5f, 0.5f, 0.5f, 1};

  // --- flights. Without `autoDelete` the icon stays at the end, and the caller must remove it.

  void MoveItem(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                const Landed& callback = {}, bool autoDelete = true, const IconMade& made = {});
  void MoveDebris(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                  const Landed& callback = {}, bool autoDelete = true, const IconMade& made = {});
  void MoveCurrency(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                    const Landed& callback = {}, bool autoDelete = true, const IconMade& made = {},
                    UIAnimationGroup group = UIAnimationGroup::None);
  // Shows a cost where it was paid. Several costs are shown one after another.
  void Consume(int itemDefId, int itemCount, Vec3 beginScreenPos, const Landed& callback = {},
               bool autoDelete = true);
  // A ripe flower jumps out of its bed. With `autoDelete` it is then destroyed. `field` isn't used.
  void Gathering(const std::shared_ptr<ThingOnMap>& thing, const std::shared_ptr<BuildingInfo>& field,
                 const Delegate<void()>& callback, bool autoDelete);
  // Shows the item that a customer got, above the head. `transParent` may be another parent for it.
  void GainNPCItem(const Ref<NPCCtrller2>& npc, int itemDefId, int itemCount,
                   const Delegate<void()>& callback = {}, const Ref<Object>& transParent = {});
  // Shows on the main screen that something came into a depot. Without a point it starts at the finger.
  void PlayAddItemAni(int itemDefId, int num, Vec3 animStartPos);

  // Animations between these two calls are played one after another.
  void BeginAnimationQueue() { m_IsDuringAnimQueue = true; }
  void EndAnimationQueue();
  void ClearAll(bool stopAllCoroutines);
  // These also end when a tween is destroyed.
  static Routine::Awaiter WaitForTweenEnd(const Ref<Tween>& tweener);
  static Routine::Awaiter WaitForMultiTweensEnd(const std::vector<Ref<Tween>>& tweeners);
  // Loads all icons at once. Otherwise each is loaded when it is needed first. Only for scripts.
  Routine LoadPrefabs();

  // --- the same animations, but they don't start by themselves

  Routine MoveItemCoroutine(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                            const Landed& callback, bool autoDelete, const IconMade& made);
  Routine MoveDebrisCoroutine(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                              const Landed& callback, bool autoDelete, const IconMade& made);
  // `areaSize` and `autoDelete` aren't used.
  Routine MoveCurrencyCoroutine(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                                float areaSize, const Landed& callback, bool autoDelete, const IconMade& made,
                                UIAnimationGroup group);
  Routine ConsumeCoroutine(int itemDefId, int itemCount, Vec3 beginScreenPos, Landed callback,
                           bool autoDelete);
  Routine GathingCoroutine(std::shared_ptr<ThingOnMap> thing, std::shared_ptr<BuildingInfo> field,
                           Delegate<void()> callback, bool autoDelete);
  Routine GainNPCItemEnumerator(Ref<NPCCtrller2> npc, int itemDefId, int itemCount, Delegate<void()> callback,
                                Ref<Object> transParent);

  // --- settings for other classes

  float GetUserCurrencyAnimTime(int diffCount) const;
  float GetUserCurrencyShowAnimPercent(float t) const { return m_UserCurrencyShowAnimCurve.At(t); }
  float GetCurrentUIScale() const;  // scale of widgets that stand on the map
  float testMaturityStartDelay() const;
  float testNormalMaturityDuration() const { return m_TestNormalMaturityDuration; }
  float testNormalMaturityYScale() const { return m_TestNormalMaturityYScale; }
  float testHoverMaturityDuration() const { return m_TestHoverMaturityDuration; }
  float testHoverMaturityYScale() const { return m_TestHoverMaturityYScale; }
  float testDragBeginScale() const { return m_TestDragBeginScale; }
  float testDragTweenDuration() const { return m_TestDragTweenDuration; }
  Color testDragNormalColor() const { return m_TestDragNormalColor; }
  Color testDragDisableColor() const { return m_TestDragDisableColor; }
  Color testDragEndColor() const { return m_TestDragEndColor; }
  const AtlasPtr& iconAtlas() const { return m_IconAtlas; }
  Ref<Object> prefabUIItem() { return Prefab("Views/Item"); }
  Ref<Object> prefabtk2dItem() { return Prefab("Thing/FlowerItem"); }  // the flower that jumps out of its bed
  Ref<Object> GetShopThingItemPrefab()
  {
    return Prefab("Thing/ShopThingItem");
  }  // the icon under the finger while it is dragged out of the shop

 protected:
  void Update() override;

 private:
  struct UIAnimationGroupData {
    double expiredTime = 0;
    Vec2 startPos;
  };
  struct Flight {
    int itemDefId, itemCount;
    Vec2 begin, end;
    Landed landed;
    bool autoDelete;
    IconMade made;
    UIAnimationGroup group = UIAnimationGroup::None;
  };
  enum class Way { Item, Debris, Currency };

  Ref<Object> Prefab(const std::string& path);
  Ref<Object> AddIcon(const Ref<Object>& prefab, const Ref<Object>& parent = {});
  void Play(const Routine& animation);
  void __AddToCurrentAnimationQueue(const Routine& enumerator) { queue.push_back(enumerator); }
  Routine PlayQueue(std::vector<Routine> animations);
  Routine Fly(Way kind, Flight flight);
  Routine Pop(Ref<Object> icon);
  Vec2 __GetAnimGroupStartPos(UIAnimationGroup group, Vec2 startPos);
  // If the end is higher, the icon first moves sideways. If it is lower, it first moves down.
  Ref<TweenPositionBezier> __CreatePositionBezierBySpeed(const Ref<Object>& icon, Vec3 beginPos, Vec3 endPos,
                                                         float speed, bool setBeginPos) const;
  void __TestUpdate();

  std::map<std::string, Ref<Object>> prefabs_;  // kept until the game ends
  std::vector<Ref<Object>> m_ListGOAll;         // all icons that are moving or fading
  std::map<UIAnimationGroup, UIAnimationGroupData> m_DicAnimGroup;
  std::vector<Routine> queue;  // animations since `BeginAnimationQueue`
  bool m_IsDuringAnimQueue = false;
  float m_fLastAnimTime = 0;
};
