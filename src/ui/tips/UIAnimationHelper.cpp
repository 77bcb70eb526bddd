/*
 * Plays the icons that fly, pop or fade when items and currency change, and answers for some
 * shared settings such as the scale on the map. The Move and Consume calls build a routine and
 * give it to Play, which starts it at once or adds it to an open queue. Icons are made by Prefab
 * and AddIcon and listed in `m_ListGOAll`, so that ClearAll can remove those still on their way.
 * Each of these routines ends by calling back, which lets a counter wait for the icon.
 */
#include "ui/tips/UIAnimationHelper.h"

#include <algorithm>
#include <cstdlib>

#include "core/news/SessionParts.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "items/goods/DepotProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "platform/assets/Template.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Guard.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Ui.h"
#include "ui/motion/TweenMultiAlpha.h"
#include "ui/motion/TweenPositionBezier.h"
#include "ui/motion/UIAnimationCurve.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(UIAnimationHelper, Component, m_IconAtlas, m_IsTest, m_ItemMoveSpeed, m_UserCurrencyTimeCurve,
        m_UserCurrencyShowAnimCurve, m_TestDragDisableColor,
        OPTIONAL(m_GOHighDepthLevelPanel, m_PrefabNPCItemTip, m_TestCurve))

REGISTER FeatureAnswers::Answer(FeatureAnswers::QueueFlights, [](bool collects) {
  auto* const flights = UIAnimationHelper::Instance();
  // True opens the queue, false closes it and plays what was gathered.
  collects ? flights->BeginAnimationQueue() : flights->EndAnimationQueue();
});

namespace {

// Stop all flights when the player leaves. Otherwise they would reach the counters of the next player.
REGISTER SessionParts::Step(SessionStep::ClearRewardAnimations,
                            [](const GameInitAck*) { UIAnimationHelper::Instance()->ClearAll(true); });

}  // namespace

void UIAnimationHelper::Update()
{
  if (m_IsTest) __TestUpdate();
}

Ref<Object> UIAnimationHelper::Prefab(const std::string& path)
{
  Ref<Object>& known = prefabs_[path];
  // Loaded at the first use and kept by its path. A failed load leaves the entry empty, so the
  // next call tries again. The result can be null, which AddIcon accepts.
  if (!known) {
    const auto loader =
        KelEngine::KStaticAssetLoader::Load(path + ".prefab.unity3d", {}, KelEngine::LoaderMode::Sync);
    const auto asset = loader ? std::dynamic_pointer_cast<Template>(loader->TheAsset()) : nullptr;
    if (asset) known = asset->root;
  }
  return known;
}

Ref<Object> UIAnimationHelper::AddIcon(const Ref<Object>& prefab, const Ref<Object>& parent)
{
  if (!prefab) return {};
  const Ref<Object> icon = prefab->Clone(parent ? parent : object());
  icon->SetActive(true);
  // Icons can be destroyed without being taken off the list, so dead entries are dropped whenever
  // a new one is added.
  std::erase_if(m_ListGOAll, [](const auto& other) { return !other; });
  m_ListGOAll.push_back(icon);
  return icon;
}

Routine UIAnimationHelper::LoadPrefabs()
{
  // Fills the cache ahead, so that the first flight needn't load. The paths are the keys of the
  // cache and must be spelled as in the later calls of Prefab.
  for (const char* path : {"Views/Item", "Thing/FlowerItem", "Thing/CurrencyItem", "Views/DebrisItem"}) {
    Prefab(path);
  }
  co_return;
}

Routine::Awaiter UIAnimationHelper::WaitForTweenEnd(const Ref<Tween>& tweener)
{
  return WaitForMultiTweensEnd({tweener});
}

Routine::Awaiter UIAnimationHelper::WaitForMultiTweensEnd(const std::vector<Ref<Tween>>& tweeners)
{
  // The list is copied into the condition, because the wait outlasts this call. A tween that is
  // null counts as finished, so waiting for a missing one doesn't block.
  return Until([tweeners] {
    return std::ranges::none_of(tweeners, [](const auto& tween) { return tween && tween->enabled(); });
  });
}

// Queues

void UIAnimationHelper::Play(const Routine& animation)
{
  if (m_IsDuringAnimQueue) {
    __AddToCurrentAnimationQueue(animation);
  } else {
    StartRoutine(animation);
  }
}

void UIAnimationHelper::EndAnimationQueue()
{
  // The flag and the queue are cleared before the routine starts. A second call does nothing, and
  // animations that come in meanwhile start directly.
  if (std::exchange(m_IsDuringAnimQueue, false)) StartRoutine(PlayQueue(std::exchange(queue, {})));
}

// If one animation fails, the others are still played.
Routine UIAnimationHelper::PlayQueue(std::vector<Routine> animations)
{
  for (const Routine& animation : animations) {
    try {
      // Waits for the end of each animation, so they run one after another.
      co_await animation;
    } catch (...) {
      ReportError(object().get());
    }
  }
}

void UIAnimationHelper::ClearAll(bool stopAllCoroutines)
{
  // Must come before the icons are destroyed. A routine that still runs sees its tween gone, takes
  // the flight for finished and calls back. Without `stopAllCoroutines` that is what happens.
  if (stopAllCoroutines) StopRoutines();
  for (const auto& icon : std::exchange(m_ListGOAll, {})) {
    if (icon) icon->DestroyNow();
  }
  // The next Consume needn't wait for those that were removed.
  m_fLastAnimTime = 0;
}

// Flights

void UIAnimationHelper::MoveItem(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                                 const Landed& callback, bool autoDelete, const IconMade& made)
{
  Play(MoveItemCoroutine(itemDefId, itemCount, beginScreenPos, endScreenPos, callback, autoDelete, made));
}

Routine UIAnimationHelper::MoveItemCoroutine(int itemDefId, int itemCount, Vec2 beginScreenPos,
                                             Vec2 endScreenPos, const Landed& callback, bool autoDelete,
                                             const IconMade& made)
{
  return Fly(Way::Item, {itemDefId, itemCount, beginScreenPos, endScreenPos, callback, autoDelete, made});
}

void UIAnimationHelper::MoveDebris(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                                   const Landed& callback, bool autoDelete, const IconMade& made)
{
  Play(MoveDebrisCoroutine(itemDefId, itemCount, beginScreenPos, endScreenPos, callback, autoDelete, made));
}

Routine UIAnimationHelper::MoveDebrisCoroutine(int itemDefId, int itemCount, Vec2 beginScreenPos,
                                               Vec2 endScreenPos, const Landed& callback, bool autoDelete,
                                               const IconMade& made)
{
  return Fly(Way::Debris, {itemDefId, itemCount, beginScreenPos, endScreenPos, callback, autoDelete, made});
}

void UIAnimationHelper::MoveCurrency(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                                     const Landed& callback, bool autoDelete, const IconMade& made,
                                     UIAnimationGroup group)
{
  constexpr float areaSize = 10;
  Play(MoveCurrencyCoroutine(itemDefId, itemCount, beginScreenPos, endScreenPos, areaSize, callback,
                             autoDelete, made, group));
}

Routine UIAnimationHelper::MoveCurrencyCoroutine(int itemDefId, int itemCount, Vec2 beginScreenPos,
                                                 Vec2 endScreenPos, float, const Landed& callback, bool,
                                                 const IconMade& made, UIAnimationGroup group)
{
  // Currency icons are destroyed on landing, whatever `autoDelete` the caller gives.
  return Fly(Way::Currency,
             {itemDefId, itemCount, beginScreenPos, endScreenPos, callback, true, made, group});
}

Ref<TweenPositionBezier> UIAnimationHelper::__CreatePositionBezierBySpeed(const Ref<Object>& icon,
                                                                          Vec3 beginPos, Vec3 endPos,
                                                                          float speed, bool setBeginPos) const
{
  // The control point is the lower corner between both places, so the path sags. From (0, 0) up to
  // (100, 200) it is (100, 0): sideways first, then up. From (0, 200) down to (100, 0) it is (0,
  // 0): down first, then sideways.
  const Vec3 control = endPos.y >= beginPos.y ? Vec3(endPos.x, beginPos.y) : Vec3(beginPos.x, endPos.y);
  return TweenPositionBezier::BeginWithSpeed(*icon, beginPos, control, endPos, speed, setBeginPos);
}

Vec2 UIAnimationHelper::__GetAnimGroupStartPos(UIAnimationGroup group, Vec2 startPos)
{
  if (group == UIAnimationGroup::None) return startPos;
  UIAnimationGroupData& run = m_DicAnimGroup[group];
  // Flights of a group that follow each other closely start at the place of the first. Each one
  // extends the time: with a duration of 1 s, flights at 0, 0.8 and 1.6 s share a start, and one
  // at 2.7 s begins a new run, as the last one expired at 2.6 s.
  if (run.expiredTime <= Clock::realTime) run.startPos = startPos;
  run.expiredTime = Clock::realTime + m_GroupAnimValidDuration;
  return run.startPos;
}

// The callback is called even if the icon is destroyed on its way, as a counter waits for it.
Routine UIAnimationHelper::Fly(Way kind, Flight flight)
{
  const bool isCurrency = kind == Way::Currency;
  const char* const prefab = isCurrency            ? "Thing/CurrencyItem"
                             : kind == Way::Debris ? "Views/DebrisItem"
                                                   : "Views/Item";
  // If the prefab is missing there is no icon, and only the callback is left to do. Without the
  // optional panel, currency goes under this object like the others.
  const Ref<Object> icon = AddIcon(Prefab(prefab), isCurrency ? m_GOHighDepthLevelPanel : Ref<Object>());
  if (icon) {
    GameObjectExtends::RefreshItemIconUI(icon, flight.itemDefId, flight.itemCount, -1, "+{0}");
    const auto count = icon->Find("item_count");
    // A count of 0 would be shown as "+0".
    if (count && flight.itemCount == 0) count->SetActive(false);
    // Gives the caller the filled icon before it is placed and moves.
    if (flight.made) flight.made(icon.get());
    const Vec3 begin = Ui::ScreenToLocal(__GetAnimGroupStartPos(flight.group, flight.begin), *object()),
               end = Ui::ScreenToLocal(flight.end, *object());
    icon->localPosition = begin;
    if (kind == Way::Debris) {
      const Routine pop = Pop(icon);
      co_await pop;
    }
    Ref<Tween> way;
    // The icon may have been destroyed while it popped, so it is tested again after each wait.
    if (icon) way = __CreatePositionBezierBySpeed(icon, begin, end, m_ItemMoveSpeed, true);
    // The curve is optional. Without it, and for currency, the tween keeps its own.
    if (way && m_TestCurve && !isCurrency) way->curve = m_TestCurve->m_Curve;
    co_await WaitForTweenEnd(way);
    // Off the list, the icon is no longer touched by ClearAll. With `autoDelete` false it stays in
    // the scene, and the caller has to remove it.
    if (icon) std::erase(m_ListGOAll, icon);
    if (icon && flight.autoDelete) icon->Destroy();
  }
  if (flight.landed) flight.landed(flight.itemDefId, flight.itemCount);
}

// Grows to the full size and shrinks again.
Routine UIAnimationHelper::Pop(Ref<Object> icon)
{
  constexpr float duration = 0.35f;
  // Remembers the size before growing, because the second tween has to return to it: 0.6 goes to 1
  // and back to 0.6, in 0.7 s altogether.
  const Vec3 small = icon->localScale;
  Ref<Tween> pop = ValueTween::Begin(*icon, ValueTween::Kind::Scale, duration, {1, 1, 1, 0});
  co_await WaitForTweenEnd(pop);
  // If the icon is gone, no second tween is made, and the wait below finds nothing running.
  if (icon) pop = ValueTween::Begin(*icon, ValueTween::Kind::Scale, duration, {small.x, small.y, small.z, 0});
  co_await WaitForTweenEnd(pop);
}

// Icons that don't fly

void UIAnimationHelper::Consume(int itemDefId, int itemCount, Vec3 beginScreenPos, const Landed& callback,
                                bool autoDelete)
{
  Play(ConsumeCoroutine(itemDefId, itemCount, beginScreenPos, callback, autoDelete));
}

Routine UIAnimationHelper::ConsumeCoroutine(int itemDefId, int itemCount, Vec3 beginScreenPos,
                                            Landed callback, bool autoDelete)
{
  constexpr float interval = 0.2f, duration = 0.5f;
  const auto now = static_cast<float>(Clock::time);
  // Reserves the next start before waiting, so that icons requested together appear 0.2 s apart:
  // at time 10 the first starts at 10, the second at 10.2 and the third at 10.4. After a longer
  // break the next one starts at once.
  m_fLastAnimTime = std::max(now, m_fLastAnimTime + interval);
  if (m_fLastAnimTime > now) co_await Seconds(m_fLastAnimTime - now);
  const Ref<Object> icon = AddIcon(Prefab("Views/Item"));
  if (icon) {
    // A negative count brings its own sign, so both 3 and -3 are shown as "-3".
    GameObjectExtends::RefreshItemIconUI(icon, itemDefId, itemCount, -1, itemCount < 0 ? "{0}" : "-{0}");
    icon->localPosition = Ui::ScreenToLocal(beginScreenPos.xy(), *object());
    const Ref<Tween> fading = TweenMultiAlpha::Begin(*icon, duration, 0, 1);
    co_await WaitForTweenEnd(fading);
    if (icon) std::erase(m_ListGOAll, icon);
    if (icon && autoDelete) icon->Destroy();
  }
  // Also reached if no icon could be made, so the caller isn't left waiting.
  if (callback) callback(itemDefId, itemCount);
}

void UIAnimationHelper::PlayAddItemAni(int itemDefId, int num, Vec3 animStartPos)
{
  const auto depot = DepotProxy::Instance()->GetDepotByContainingItemDefId(itemDefId);
  // Items that belong to no depot get no animation.
  if (!depot) return;
  // A position of zero means that none was given, and the place of the touch is used.
  const bool isNowhere = animStartPos.length() == 0;
  const Vec3 start = isNowhere ? Vec3(Input::AveragePosition()) : animStartPos;
  UserItemChangedData changed;
  changed.itemDefId = itemDefId;
  changed.buildingDefId = depot->depotConfig->buildingDefId;
  changed.depotId = depot->depotConfig->warehouseId;
  changed.newCount = changed.depotNewCount = depot->itemsAmount();
  // The old amount is worked out backwards, so `num` must be in the depot already: 12 now and 3
  // added gives 9 before.
  changed.oldCount = changed.depotOldCount = changed.newCount - num;
  changed.animData.Init(true, itemDefId, num, start);
  UserDataManager::Instance()->OnItemAnimFunction(changed);
}

// Settings

float UIAnimationHelper::GetUserCurrencyAnimTime(int diffCount) const
{
  // The sign is dropped, so gaining 50 takes as long as losing 50.
  return m_UserCurrencyTimeCurve.At(static_cast<float>(std::abs(diffCount)));
}

float UIAnimationHelper::GetCurrentUIScale() const
{
  const auto camera = TouchCamera::main();
  if (!camera) return 1;
  const Vec2 low = m_UIMapScaleMin, high = m_UIMapScaleMax;
  // In both settings `x` is a scale and `y` the zoom that belongs to it. With (0.5, 1) and (1, 3),
  // a zoom of 2 is halfway and gives 0.75. A zoom outside that range gets the nearer end. The two
  // zooms must differ, as their difference is the divisor.
  const float part = std::clamp((camera->zoom() - low.y) / (high.y - low.y), 0.0f, 1.0f);
  return low.x + part * (high.x - low.x);
}

float UIAnimationHelper::testMaturityStartDelay() const
{
  // Drawn anew at each call, between `x` and `y`, so a caller that needs the same delay twice must
  // keep it.
  return Random::Float(m_TestMaturityStartDelay.x, m_TestMaturityStartDelay.y);
}
