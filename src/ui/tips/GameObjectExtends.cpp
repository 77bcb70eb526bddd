/*
 * Fills the cells of items, converts positions between map, screen and windows, and switches
 * buttons on and off. The functions for cells look up their parts by name and pass over a part
 * that the cell lacks, so they serve cells of different build. Positions are converted by way of
 * the screen, starting with GetScreenPosition. Buttons are changed through ShowAsUsable and
 * Switch, which work on the object and its visible parts; BtnRequest uses the same functions while
 * it waits for an answer.
 */
#include "ui/tips/GameObjectExtends.h"

#include <algorithm>

#include "core/basics/StringFormat.h"
#include "core/grid/CommonItemID.h"
#include "core/grid/MapMath.h"
#include "engine/messages/WhyNot.h"
#include "items/goods/ID.h"
#include "platform/base/Format.h"
#include "platform/drawing/Material.h"
#include "platform/input/Collider.h"
#include "platform/scene/Camera.h"
#include "platform/sprites/MapSprite.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/ButtonScale.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "render/SpriteX.h"
#include "render/TPSpritesManager.h"
#include "ui/parts/Utility.h"
#include "ui/tips/BtnRequest.h"
#include "ui/tips/ItemInfoTipHelper.h"
#include "ui/tips/UIAnimationHelper.h"

namespace {

// Those of the object itself, also while it is hidden, and those of its visible parts.
template <class T>
std::vector<Ref<T>> ComponentsOf(const Ref<Object>& go)
{
  std::vector<Ref<T>> all = go->GetAll<T>();
  for (const Object* part : go->children()) {
    for (const auto& component : part->GetInChildren<T>(false)) all.push_back(component);
  }
  return all;
}

template <class T>
void Switch(const Ref<Object>& go, bool isOn)
{
  for (const auto& component : ComponentsOf<T>(go)) component->SetEnabled(isOn);
}

// A given collection is the only place searched; the manager isn't asked when the name is missing
// there.
ImagePtr MapPicture(const std::string& name, const AtlasPtr& collection)
{
  return collection ? collection->Find(name) : TPSpritesManager::Instance()->GetSprite(name);
}

// Colour, colliders and press effect change together. A part that is hidden during the call keeps
// its state, so call this again after showing it.
void ShowAsUsable(const Ref<Object>& go, bool isUsable)
{
  for (const auto& sprite : ComponentsOf<Sprite>(go)) SpriteX::SetGray(sprite, !isUsable);
  Switch<Collider>(go, isUsable);
  Switch<ButtonScale>(go, isUsable);
}

}  // namespace

// The icon and the label are needed before the debris mark, because its depth depends on them.
// With a label at depth 5 the mark gets 4 and stays below the number. Without a label it takes the
// icon's depth, but at least 0.
void GameObjectExtends::RefreshItemIconUI(const Ref<Object>& goItem, int itemDefId, int count, int maxCount,
                                          const std::string& countFormat, bool makePixelPerfect,
                                          bool forceShowCount)
{
  RefreshItemName(goItem, ID::ItemName(itemDefId));
  const auto icon = RefreshItemSprite(goItem, ID::IIcon(itemDefId), "item_icon", makePixelPerfect);
  const auto label =
      RefreshItemCount(goItem, count, maxCount, countFormat, "item_count", "reach_mark", forceShowCount);
  if (!icon) return;
  const int depth = label ? label->depth - 1 : std::max(icon->depth, 0);
  RefreshItemDebrisMask(icon->object(), itemDefId, "debris_mask", depth);
}

void GameObjectExtends::RefreshItemName(const Ref<Object>& goItem, const std::string& itemName,
                                        const std::string& strItemName)
{
  if (const auto label = Utility::FindComponent<Label>(goItem, strItemName)) label->SetText(itemName);
}

// The atlas is set before the name and the size, so that MakePixelPerfect measures the new
// picture. The result is empty when the cell has no such sprite.
Ref<Sprite> GameObjectExtends::RefreshItemSprite(const Ref<Object>& goItem, const std::string& itemSprite,
                                                 const std::string& itemSpriteName, bool makePixelPerfect,
                                                 const AtlasPtr& atlas)
{
  const auto sprite = Utility::FindComponent<Sprite>(goItem, itemSpriteName);
  if (!sprite) return sprite;
  if (atlas) sprite->atlas = atlas;
  sprite->spriteName = itemSprite;
  if (makePixelPerfect) sprite->MakePixelPerfect();
  return sprite;
}

// Shows either the count or the mark of a reached limit, unless forceShowCount asks for both. With
// 3 of 5 the label is visible and the mark hidden. With 5 of 5 the label is hidden and the mark
// visible.
Ref<Label> GameObjectExtends::RefreshItemCount(const Ref<Object>& goItem, int count, int maxCount,
                                               const std::string& countFormat,
                                               const std::string& itemCountName,
                                               const std::string& reachMarkName, bool forceShowCount)
{
  // A maxCount of -1 means no limit: the plain count is shown and the mark stays off.
  const bool hasLimit = maxCount != -1;
  const bool isReached = !hasLimit || count >= maxCount;
  const auto label = Utility::FindComponent<Label>(goItem, itemCountName);
  if (label) {
    const bool isShown = !hasLimit || !isReached || forceShowCount;
    label->object()->SetActive(isShown);
    if (isShown) {
      // Only the count turns red while it is too low; the limit stays white.
      const char* const color = isReached ? "ffffff" : "ff0000";
      const std::string text = hasLimit ? StringFormat::FormatFontColorStr(count, maxCount, color, "ffffff")
                                        : std::to_string(count);
      // The format gets the finished text, with its colours, as its one argument.
      label->SetText(countFormat.empty() ? text : Format(countFormat, {text}));
    }
  }
  if (const auto mark = Utility::FindGameObject(goItem, reachMarkName))
    mark->SetActive(hasLimit && isReached);
  return label;
}

// The mark is a sibling of the icon, not its child. It is looked up by name first and created only
// if none is found, also for an item that isn't debris; it is then just switched off.
void GameObjectExtends::RefreshItemDebrisMask(const Ref<Object>& goItemSprite, int itemDefId,
                                              const std::string& debrisName, int depth)
{
  if (!goItemSprite) return;
  const auto cell = goItemSprite->parent();
  Ref<Object> mark = Utility::FindGameObject(cell, debrisName);
  if (!mark) mark = Object::New(debrisName, cell);
  const bool isPiece = ID::ItemMainType(itemDefId) == CommonItemID::Debris_MainType;
  mark->SetActive(isPiece);
  if (!isPiece) return;
  const auto sprite = AddOrGetComponent<Sprite>(mark);
  sprite->atlas = UIAnimationHelper::Instance()->iconAtlas();
  sprite->spriteName = "ipart_coin_1";
  sprite->MakePixelPerfect();
  sprite->depth = depth;
}

void GameObjectExtends::RefreshItemtk2dSprite(const Ref<Object>& goItem, const std::string& itemSprite,
                                              const std::string& itemSpriteName, bool makePixelPerfect,
                                              const AtlasPtr& collection)
{
  const auto sprite = Utility::FindComponent<MapSprite>(goItem, itemSpriteName);
  if (!sprite) return;
  sprite->image = MapPicture(itemSprite, collection);
  if (makePixelPerfect) sprite->dimensions = {};
}

// Both the picture and the sprite are checked before anything changes, so after false the old
// picture is still there. RefreshItemtk2dSprite alone would replace it by an empty one when the
// name isn't found.
bool GameObjectExtends::TryRefreshItemtk2dSprite(const Ref<Object>& goItem, const std::string& itemSprite,
                                                 const std::string& itemSpriteName, bool makePixelPerfect,
                                                 const AtlasPtr& collection)
{
  if (!MapPicture(itemSprite, collection) || !Utility::FindComponent<MapSprite>(goItem, itemSpriteName))
    return false;
  RefreshItemtk2dSprite(goItem, itemSprite, itemSpriteName, makePixelPerfect, collection);
  return true;
}

void GameObjectExtends::BindItemInfoTip(const Ref<Object>& goItem, int itemDefId, Vec3 posOffset,
                                        const std::string& bindTargetName)
{
  const auto target = Utility::FindGameObject(goItem, bindTargetName);
  if (target) ItemInfoTipHelper::Instance()->BindTarget(target, itemDefId, posOffset);
}

// The tip is searched on the object with this name, so pass the same bindTargetName as to
// BindItemInfoTip.
void GameObjectExtends::UnbindItemInfoTip(const Ref<Object>& goItem, const std::string& bindTargetName)
{
  const auto tip = Utility::FindComponent<ItemInfoTipUI>(goItem, bindTargetName);
  if (tip) ItemInfoTipHelper::Instance()->UnbindTarget(tip);
}

// Without a camera the one of the windows is used, so things on the map need theirs passed. A
// missing object gives the zero point, which can't be told from a real position there.
Vec3 GameObjectExtends::GetScreenPosition(const Ref<Object>& go, const Ref<Camera>& camera)
{
  const auto through = camera ? camera : Ui::camera();
  return go && through ? through->WorldToScreen(go->position()) : Vec3();
}

// Here the default is the map's camera, unlike in GetScreenPosition. The result has no depth and
// is only returned; the object isn't moved.
Vec3 GameObjectExtends::GetNGUILocalPosition(const Ref<Object>& go, const Ref<Camera>& worldCamera)
{
  if (!go) return {};
  const Vec3 screen = GetScreenPosition(go, worldCamera ? worldCamera : MapMath::MapCamera());
  return Ui::ScreenToParent(screen.xy(), *go).xy();
}

// Goes from the screen to the grid cell and back, so that the result is the cell's own position
// and not the exact point where the object is.
Vec3 GameObjectExtends::FixLocalPositionByGrid(const Ref<Object>& go, const Ref<Camera>& uiCamera)
{
  if (!go) return {};
  const Grid cell = MapMath::ScreenPosToGrid(GetScreenPosition(go, uiCamera).xy());
  return Ui::ScreenToParent(cell.ScreenPosition().xy(), *go).xy();
}

void GameObjectExtends::SetZDepth(const Ref<Object>& go, float zDepth)
{
  if (go) go->localPosition.z = zDepth;
}

// The object must exist, as it is dereferenced without a check.
Ref<EventListener> GameObjectExtends::GetUIEventListener(const Ref<Object>& go)
{
  return EventListener::Get(*go);
}

// The object must exist here and in SetNormal; SetButtonClickable checks that itself.
void GameObjectExtends::SetGray(const Ref<Object>& go)
{
  ShowAsUsable(go, false);
}

void GameObjectExtends::SetNormal(const Ref<Object>& go)
{
  ShowAsUsable(go, true);
}

// Has three outcomes. Enabled restores the look and switches everything on. Disabled with
// grayWhenDisable only calls SetGray, so ButtonColor and EventListener stay as they were. Disabled
// without it keeps the colours and switches off all four kinds of component.
void GameObjectExtends::SetButtonClickable(const Ref<Object>& go, bool enabled, bool grayWhenDisable)
{
  if (!go) return;
  if (!enabled && grayWhenDisable) return SetGray(go);
  if (enabled) {
    SetNormal(go);
  } else {
    Switch<Collider>(go, false);
    Switch<ButtonScale>(go, false);
  }
  Switch<ButtonColor>(go, enabled);
  Switch<EventListener>(go, enabled);
}

// One text decides both: an empty one makes the object usable, any other disables it and is handed
// on as the reason.
void GameObjectExtends::SetUsable(const Ref<Object>& go, const std::string& whyNot)
{
  SetButtonClickable(go, whyNot.empty());
  WhyNot::Set(go, whyNot);
}

// Does nothing unless forceFix is set. Each material then gets the shader that is found under the
// name of its present one.
void GameObjectExtends::FixShaders(const Ref<Object>& go, bool forceFix)
{
  if (!go || !forceFix) return;
  for (const auto& renderer : go->GetInChildren<Renderer>()) {
    const auto& material = renderer->material;
    if (material && material->shader) material->shader = Shader::Find(material->shader->name);
  }
}

// The button turns gray as soon as the request is created, and Sucess, Fail or Abandon restores
// it. Without a button the request works alike, but nothing turns gray.
std::shared_ptr<BtnRequest> GameObjectExtends::SendBtnReqeust(const Ref<Object>& btnGo,
                                                              const std::string& tcommand,
                                                              const Args& tcommandParams)
{
  return std::make_shared<BtnRequest>(btnGo, tcommand, tcommandParams);
}
