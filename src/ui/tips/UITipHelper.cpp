/*
 * Keeps the list of open tips, makes them from templates and places them beside their targets.
 * ShowItemTip picks a template and lets ShowTip create the tip; Make then calls Place, which tries
 * the sides through PutBeside and falls back to AutoPosition. Closing runs through HideTip, which
 * removes the tip or starts its timer. The Go tip stays outside this list, so HideTip and
 * HideAllTips don't touch it. checkUnlock is a shared flag that must be set just before
 * ShowItemTip or SetItemTip.
 */
#include "ui/tips/UITipHelper.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

#include "core/news/MonoActionListener.h"
#include "core/news/SessionParts.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "engine/windows/UIBasePanel.h"
#include "items/goods/ItemProxy.h"
#include "platform/assets/Template.h"
#include "platform/input/Collider.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/ItemInfoGoTipUI.h"
#include "ui/tips/ItemInfoTipUI.h"
#include "ui/tips/UIItemTooltipListener.h"

namespace {

// Close all tips when the town is left, as they explain things of the town.
REGISTER SessionParts::Step(SessionStep::ClearMap,
                            [](const GameInitAck*) { UITipHelper::Instance()->HideAllTips(); });

// Loaded when it is needed first, and then kept. If loading fails, the next call tries again.
Ref<Object> TemplateOf(const std::string& window)
{
  static std::map<std::string, std::shared_ptr<Template>> loaded;
  auto& known = loaded[window];
  if (!known || !known->root) {
    const auto loader = KelEngine::KStaticAssetLoader::Load("Views/" + window + ".prefab.unity3d", {},
                                                            KelEngine::LoaderMode::Sync);
    if (loader) known = std::dynamic_pointer_cast<Template>(loader->TheAsset());
  }
  return known ? known->root : Ref<Object>();
}

bool IsKnown(int itemId)
{
  return itemId > 0 && ItemProxy::Automatic()->GetItemInfo(itemId);
}

// Puts the tip over the middle of its target, and then moves it to one side until it stands next to the
// target.
bool PutBeside(const Ref<Object>& ui, const Ref<Object>& target, Vec2 side, float space)
{
  const auto camera = Ui::camera();
  if (!ui || !target || !camera) return false;
  const Vec2 targetSize = Ui::WidgetBounds(*target, *target).size().xy();
  const Vec2 point = camera->WorldToScreen(target->position()).xy();
  Ui::FitOnScreen(*ui, point);
  const Bounds own = Ui::WidgetBounds(*ui, *ui);
  // The distance between the two middles, for each axis. With a tip 200 wide, a target 60 wide and
  // a space of 10 it is (200 + 60) / 2 + 10 = 140, which leaves a gap of 10 between the edges.
  const Vec2 way = (own.size().xy() + targetSize) / 2 + Vec2{space, space};
  // Towards this side it must touch the target, so it may not be moved to stay on the screen. On the other
  // axis it may only be moved left and up: at the left and upper edges another side of the target is better.
  const Vec3 middle = Ui::ScreenToParent(point, *ui);
  Vec3& at = ui->localPosition;
  // Suppose side.x is 0 and the middle of the target is at x = 500. If FitOnScreen put the tip at
  // 470, it stays there. If it put the tip at 530, the tip goes back to 500, sticks out at the
  // left, and the check below returns false.
  at.x = side.x != 0 ? std::round(middle.x) + way.x * side.x : std::min(at.x, std::round(middle.x));
  at.y = side.y != 0 ? std::round(middle.y) + way.y * side.y : std::max(at.y, std::round(middle.y));
  return UITipHelper::BoundsInScreen(ui, own);
}

// Shows the arrow for this side of the tip, as near to the target as possible.
void Point(const Object& ui, const std::string& side, const Ref<Object>& target = {})
{
  const auto arrows = ui.Find("dir");
  if (!arrows) return;
  // With an empty side this is all that happens, which is how callers hide the arrows.
  for (Object* arrow : arrows->children()) arrow->SetActive(false);
  const auto arrow = arrows->Find(side);
  if (side.empty() || !arrow || !target) return;
  constexpr float corner = 32;
  const Bounds own = Ui::WidgetBounds(ui, ui);
  const Vec3 goal = ui.ToLocal(target->position());
  const auto along = [](float low, float wanted, float high) {
    // Keeps the arrow off the corners. For a tip from -100 to 100 the range is -68 to 68, so a
    // goal of 90 gives 68. A tip of 64 or less has no such range, and std::clamp must not get a
    // low above its high, so the arrow goes to the middle.
    return low + corner < high - corner ? std::clamp(wanted, low + corner, high - corner) : (low + high) / 2;
  };
  if (side == "up") {
    arrow->localPosition.x = along(own.min.x, goal.x, own.max.x);
  } else {
    arrow->localPosition.y = along(own.min.y, goal.y, own.max.y);
  }
  arrow->SetActive(true);
}

}  // namespace

UITipHelper::UITipHelper()
{
  // When a window hides its tips, those on the window itself and on things inside it close at
  // once.
  UIBasePanel::HideTips = [this](const Ref<Object>& window) { HideTip(window, true, false); };
  Root();
}

Ref<Object> UITipHelper::Root()
{
  if (!root) root = Scene::Find("UI Root/ItemInfoTipHelper");
  return root;
}

Ref<Object> UITipHelper::ItemTipTemplate()
{
  return TemplateOf("ItemInfoTipUI");
}

UITipDataPtr UITipHelper::Find(const Ref<Object>& target) const
{
  const auto found =
      std::find_if(Tips.begin(), Tips.end(), [&](const auto& tip) { return tip->BindTarget == target; });
  return found == Tips.end() ? nullptr : *found;
}

// Showing and hiding

UITipDataPtr UITipHelper::ShowTip(const Ref<Object>& bindTarget, Vec2 localScreenOffset,
                                  const Ref<Object>& tipPrefab, bool bCloseOthers, bool bStayWhenOnTip,
                                  bool bNeedFix)
{
  if (!tipPrefab || !bindTarget) return nullptr;
  // A target that already has a tip keeps it: the other arguments are ignored and only a running
  // close timer is stopped. ShowItemTip then fills the same panel with the new item.
  if (const UITipDataPtr known = Find(bindTarget)) {
    known->EndCloseTimer();
    return known;
  }
  if (bCloseOthers) HideAllTips();
  const auto tip = std::make_shared<UITipData>();
  tip->BindTarget = bindTarget;
  tip->LocalScreenOffset = localScreenOffset;
  tip->TipPrefab = tipPrefab;
  tip->mbCloseOthers = bCloseOthers;
  tip->mbStayWhenOnTip = bStayWhenOnTip;
  tip->bNeedFix = bNeedFix;
  Tips.push_back(tip);
  Make(*tip);
  // When its target is hidden, the tip closes too.
  MonoActionListener::AddOrGetMonoActionListener(bindTarget)->onDisableCallback = [this, bindTarget] {
    HideTip(bindTarget, true, true);
  };
  if (bStayWhenOnTip) tip->ListenToHover();
  return tip;
}

void UITipHelper::Make(UITipData& tip)
{
  const Ref<Object> made = tip.TipPrefab->Clone(Root());
  tip.TipObject = made;
  made->SetActive(true);
  if (tip.bNeedFix) {
    Place(made, tip.BindTarget);
  } else {
    Point(*made, "");
  }
}

void UITipHelper::HideTip(const Ref<Object>& bindTarget, bool bImmediately, bool bDirectTarget)
{
  if (!bindTarget) return;
  if (!bDirectTarget) {
    // The loop runs over a copy, as the inner call erases from Tips. A tip matches if bindTarget
    // is its target or a parent somewhere above it.
    for (const UITipDataPtr& tip : std::vector<UITipDataPtr>(Tips)) {
      const Object* at = tip->BindTarget.get();
      while (at && at != bindTarget.get()) at = at->parent().get();
      if (at) HideTip(tip->BindTarget, bImmediately, true);
    }
    return;
  }
  if (const auto listener = bindTarget->Get<MonoActionListener>()) listener->onDisableCallback = {};
  const UITipDataPtr tip = Find(bindTarget);
  if (!tip) return;
  if (bImmediately || !tip->mbStayWhenOnTip) {
    HideTipImp(tip);
  } else {
    tip->StartCloseTimer();
  }
}

void UITipHelper::HideTipImp(const UITipDataPtr& tip)
{
  // The argument must not be a reference to an element of Tips, as erasing moves the elements.
  // HideTip passes its own copy.
  if (!tip) return;
  tip->DestroyMe();
  std::erase(Tips, tip);
}

void UITipHelper::HideAllTips()
{
  // Tips is emptied first, so a call that comes back here while the tips are destroyed can't
  // change the list in the loop.
  for (const UITipDataPtr& tip : std::exchange(Tips, {})) tip->DestroyMe();
}

// Items

void UITipHelper::ShowItemTip(TipType tipType, const Ref<Object>& bindTarget, int itemId,
                              Vec2 localScreenOffset)
{
  // Taken before the checks, so that a flag set for this tip can't reach a later one, even if
  // nothing is shown.
  const bool isLockTold = std::exchange(checkUnlock, false);
  if (!bindTarget || !IsKnown(itemId)) return;
  if (tipType == TipType::Go) return ShowItemGoTip(bindTarget, itemId, localScreenOffset);
  const auto prefab = TemplateOf(tipType == TipType::Count ? "ItemInfoCountTipUI" : "ItemInfoTipUI");
  const UITipDataPtr tip = ShowTip(bindTarget, localScreenOffset, prefab, true, false, true);
  const auto panel = tip && tip->TipObject ? tip->TipObject->Get<ItemInfoTipUI>() : Ref<ItemInfoTipUI>();
  if (!panel) return;
  panel->target = bindTarget;
  panel->posOffset = Vec3(localScreenOffset);
  panel->itemDefId = itemId;
  panel->tipType = tipType;
  panel->checkUnlock = isLockTold;
  panel->Show();
}

// There is only one such tip. It finds its place and closes by itself.
void UITipHelper::ShowItemGoTip(const Ref<Object>& bindTarget, int itemId, Vec2 offset)
{
  const auto prefab = TemplateOf("ItemInfoGoTipUI");
  if (!bindTarget || !prefab || !IsKnown(itemId)) return;
  if (!ItemInfoGoTipUI::instance) {
    const auto made = prefab->Clone(Root());
    made->SetActive(true);
    ItemInfoGoTipUI::instance = made->Get<ItemInfoGoTipUI>();
  }
  const auto panel = ItemInfoGoTipUI::instance;
  if (!panel) return;
  panel->target = bindTarget;
  panel->posOffset = Vec3(offset);
  panel->itemDefId = itemId;
  panel->Show();
}

UITipDataPtr UITipHelper::ShowStorageFullTip()
{
  // The root is the target, so a second call while the tip is open returns the same tip. It isn't
  // placed beside anything and shows no arrow.
  return ShowTip(Root(), {}, TemplateOf("StorageTipUI"), true, false, false);
}

Ref<UIItemTooltipListener> UITipHelper::SetItemTip(TipType tipType, const Ref<Object>& target, int itemDefId,
                                                   Vec2 posOffset)
{
  const bool isLockTold = std::exchange(checkUnlock, false);
  if (!target) return {};
  if (!target->Get<Collider>()) Ui::AddWidgetCollider(*target);
  // If the item has no source icon, a Go tip is turned into a Normal one.
  const bool hasSource = tipType != TipType::Go || !ItemInfoGoTipUI::GetSourceIcon(itemDefId).empty();
  const auto listener = GameObjectExtends::AddOrGetComponent<UIItemTooltipListener>(target);
  listener->tipType = hasSource ? tipType : TipType::Normal;
  listener->itemId = itemDefId;
  listener->localScreenOffset = posOffset;
  listener->checkUnlock = isLockTold;
  return listener;
}

// Places

bool UITipHelper::SetUpPosition(const Ref<Object>& ui, const Ref<Object>& target, float space)
{
  return PutBeside(ui, target, {0, 1}, space);
}

bool UITipHelper::SetDownPosition(const Ref<Object>& ui, const Ref<Object>& target, float space)
{
  return PutBeside(ui, target, {0, -1}, space);
}

bool UITipHelper::SetRightPosition(const Ref<Object>& ui, const Ref<Object>& target, float space)
{
  return PutBeside(ui, target, {1, 0}, space);
}

bool UITipHelper::SetLeftPosition(const Ref<Object>& ui, const Ref<Object>& target, float space)
{
  return PutBeside(ui, target, {-1, 0}, space);
}

std::string UITipHelper::AutoPosition(const Ref<Object>& ui, const Ref<Object>& target, float space)
{
  const auto camera = Ui::camera();
  if (!ui || !target || !camera) return "";
  const bool isLeft = camera->WorldToViewport(target->position()).x < 0.5f;
  (isLeft ? &SetRightPosition : &SetLeftPosition)(ui, target, space);
  const Bounds own = Ui::WidgetBounds(*ui, *ui);
  // Moves the tip up or down only. A corner at a height of 1.2 lowers the tip by 0.2 of the
  // screen, and one at -0.1 raises it by 0.1. The upper corner comes last and is measured after
  // the first move, so the top edge wins if the tip is taller than the screen.
  for (const Vec3& corner : {own.min, own.max}) {
    const float height = camera->WorldToViewport(ui->ToWorld(corner)).y;
    Vec3 place = camera->WorldToViewport(ui->position());
    place.y -= height - std::clamp(height, 0.0f, 1.0f);
    ui->SetPosition(camera->ViewportToWorld(place));
  }
  return isLeft ? "right" : "left";
}

void UITipHelper::Place(const Ref<Object>& ui, const Ref<Object>& target, float space, bool isLeftFirst)
{
  if (!ui) return;
  Point(*ui, "");  // hide the old arrow, as it would count for the size
  using Put = bool (*)(const Ref<Object>&, const Ref<Object>&, float);
  std::array<std::pair<const char*, Put>, 3> sides{
      {{"up", SetUpPosition}, {"right", SetRightPosition}, {"left", SetLeftPosition}}};
  if (isLeftFirst) std::swap(sides[1], sides[2]);
  // Each try moves the tip, and the search ends at the first side that fits, so the tip is then
  // already in place.
  const auto fitting =
      std::ranges::find_if(sides, [&](const auto& side) { return side.second(ui, target, space); });
  Point(*ui, fitting == sides.end() ? AutoPosition(ui, target, space) : fitting->first, target);
}

bool UITipHelper::BoundsInScreen(const Ref<Object>& t, const Bounds& bounds)
{
  const auto camera = Ui::camera();
  if (!camera) return false;
  // Two opposite corners are enough as long as the tip isn't turned. 0 and 1 are the edges of the
  // screen and still count as inside.
  return std::ranges::all_of(std::array{bounds.min, bounds.max}, [&](const Vec3& corner) {
    const Vec3 at = camera->WorldToViewport(t->ToWorld(corner));
    return at.x >= 0 && at.y >= 0 && at.x <= 1 && at.y <= 1;
  });
}
