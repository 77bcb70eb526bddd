#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/SingleInstance.h"
#include "platform/base/Enum.h"
#include "platform/drawing/Atlas.h"
#include "platform/tween/Curve.h"

class BuildingInfo;
class NPCCtrller2;
class ThingOnMap;
class Tween;
class UIAnimationCurve;

// Flights of one kind that begin close together leave from the same point.
ENUM(UIAnimationGroup, None, Exp, Token, Gem)

// Lets gains fly to their counters and costs fade where they were paid. Points are pixels of the screen; who
// asks for a flight hears when it has landed, and then counts up:
//   UIAnimationHelper::Instance()->MoveItem(rose, 3, from, to, {this, &Strip::OnLanded});
// It lies under everything that shows gains; what it needs of windows and fields is written in their folders.
class UIAnimationHelper : public SingleInstance<UIAnimationHelper> {
  REFLECTED
 public:
  using Landed = Delegate<void(int itemDefId, int itemCount)>;
  using IconMade = Delegate<void(Object* icon)>;  // to hang an effect on it

  // --- settings, from the layout

  AtlasPtr iconAtlas;                   // the icons of all items
  Ref<Object> m_GOHighDepthLevelPanel;  // under which currencies fly, above other windows; none: as the rest
  Ref<Object> m_PrefabNPCItemTip;       // over the head of who has got something
  Ref<UIAnimationCurve> m_TestCurve;    // by which things fly; currencies always do evenly
  bool m_IsTest = false;                // developers gain by keys: E, T, G, D, F
  float m_ItemMoveSpeed = 400;          // units a second
  float m_GroupAnimValidDuration = 0.3f;
  Curve m_UserCurrencyTimeCurve;                                // how long a counter takes for a change
  Curve m_UserCurrencyShowAnimCurve;                            // and how far it is then
  Vec2 m_UIMapScaleMin{0.5f, 0.25f}, m_UIMapScaleMax{1.8f, 1};  // scale and zoom at both ends
  Vec2 m_TestMaturityStartDelay{0, 1.5f};
  float testNormalMaturityDuration = 1.5f, testNormalMaturityYScale = 1.02f;
  float testHoverMaturityDuration = 0.8f, testHoverMaturityYScale = 1.07f;
  float testDragBeginScale = 1.2f, testDragTweenDuration = 0.3f;
  Color testDragNormalColor{1, 1, 1, 1}, testDragDisableColor{1, 0, 0, 1},
      testDragEndColor{0.5f, 0.5f, 0.5f, 1};

  // --- flights. Without `autoDelete` the icon stays where it has landed, and is the caller's.

  void MoveItem(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                const Landed& callback = {}, bool autoDelete = true, const IconMade& made = {});
  void MoveDebris(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                  const Landed& callback = {}, bool autoDelete = true, const IconMade& made = {});
  void MoveCurrency(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                    const Landed& callback = {}, bool autoDelete = true, const IconMade& made = {},
                    UIAnimationGroup group = UIAnimationGroup::None);
  // What was paid, where it was paid; several appear one after another.
  void Consume(int itemDefId, int itemCount, Vec3 beginScreenPos, const Landed& callback = {},
               bool autoDelete = true);
  // A ripe flower jumps out of its bed, and its thing goes with `autoDelete`. The field changes nothing.
  void Gathering(const std::shared_ptr<ThingOnMap>& thing, const std::shared_ptr<BuildingInfo>& field,
                 const Delegate<void()>& callback, bool autoDelete);
  // What a customer has got, over his head; under an object of one's own, or with the rest.
  void GainNPCItem(const Ref<NPCCtrller2>& npc, int itemDefId, int itemCount,
                   const Delegate<void()>& callback = {}, const Ref<Object>& transParent = {});
  // Tells the main screen of something that came into a depot; no point: from the finger.
  void PlayAddItemAni(int itemDefId, int num, Vec3 animStartPos);

  // What is asked for in between is shown one after another.
  void BeginAnimationQueue() { m_IsDuringAnimQueue = true; }
  void EndAnimationQueue();
  void ClearAll(bool stopAllCoroutines);
  static Routine::Awaiter WaitForTweenEnd(const Ref<Tween>& tweener);  // or until it goes with its object

  // --- what others show by these settings

  float GetUserCurrencyAnimTime(int diffCount) const;
  float GetUserCurrencyShowAnimPercent(float t) const { return m_UserCurrencyShowAnimCurve.At(t); }
  float GetCurrentUIScale() const;  // of widgets that stand on the map
  float testMaturityStartDelay() const;
  Ref<Object> prefabUIItem() { return Prefab("Views/Item"); }
  Ref<Object> GetShopThingItemPrefab()
  {
    return Prefab("Thing/ShopThingItem");
  }  // follows a drag out of the shop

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
  Routine PlayQueue(std::vector<Routine> animations);
  Routine Fly(Way kind, Flight flight);
  Routine Pop(Ref<Object> icon);
  Routine Fade(int itemDefId, int itemCount, Vec2 at, Landed callback, bool autoDelete);
  Routine Gather(std::shared_ptr<ThingOnMap> thing, Delegate<void()> callback, bool autoDelete);
  Routine ShowNPCItem(Ref<NPCCtrller2> npc, int itemDefId, int itemCount, Delegate<void()> callback,
                      Ref<Object> parent);
  Vec2 __GetAnimGroupStartPos(UIAnimationGroup group, Vec2 startPos);
  void __TestUpdate();

  std::map<std::string, Ref<Object>> prefabs;  // held for the whole run
  std::vector<Ref<Object>> m_ListGOAll;        // all that fly or fade just now
  std::map<UIAnimationGroup, UIAnimationGroupData> m_DicAnimGroup;
  std::vector<Routine> queue;  // that is being collected
  bool m_IsDuringAnimQueue = false;
  float m_fLastAnimTime = 0;
};
