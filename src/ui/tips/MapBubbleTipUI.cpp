/*
 * Keeps a group of bubbles over a thing on the map and fills them with items. Show stores the
 * targets and the callback, brings the number of bubbles to `count`, scatters the new ones and
 * passes each to _OnUpdateBubble, which a subclass can replace. _OnShow runs before that, so that
 * a subclass can store what its bubbles need. LateUpdate then follows the target and the zoom.
 */
#include "ui/tips/MapBubbleTipUI.h"

#include <algorithm>

#include "core/grid/MapMath.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Camera.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Sprite.h"
#include "ui/parts/Overhead.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(MapBubbleTipUI, Component, m_PrefabBubble, m_UIType)
REFLECT(MapBubbleSpriteTipUI, MapBubbleTipUI)

void MapBubbleTipUI::Show(const ShowParam& param)
{
  object()->SetActive(true);
  _CheckUIScale();
  _OnShow(param);
  m_Target = param.target;
  m_MapTarget = param.mapTarget;
  m_ClickCallback = param.clickCallback;
  // Counted before Resize, while the old number is still known. With 3 bubbles and a count of 5,
  // the first 3 keep their places and the last 2 get random ones. `resetPos` makes it 0, so all
  // are placed again.
  const size_t known = param.resetPos ? 0 : std::min(m_ListBubble.size(), static_cast<size_t>(param.count));
  Resize(param.count);
  for (size_t i = 0; i < m_ListBubble.size(); i++) {
    const Ref<Object> bubble = m_ListBubble[i];
    bubble->SetActive(true);
    if (i >= known) {
      const Vec3 place(Random::Float(-param.posRange.x, param.posRange.x),
                       Random::Float(-param.posRange.y, param.posRange.y), bubble->localPosition.z);
      bubble->localPosition = place + param.targetOffset;
    }
    // With fewer items than bubbles the rest get null, and the base class leaves their picture
    // alone.
    const ItemInfoPtr item = i < param.listItems.size() ? param.listItems[i] : nullptr;
    _OnUpdateBubble(bubble, item);
    // Assigned, not added: each Show replaces the handler together with the item it holds.
    if (const auto button = Utility::FindGameObject(bubble, "btn_bubble"))
      EventListener::Get(*button)->onClick =
          Delegate<void(Object*)>(this, [this, bubble, item](Object*) { m_ClickCallback(bubble, item); });
  }
  UpdatePosition();
}

void MapBubbleTipUI::Resize(int count)
{
  // Removes from the front and adds at the back, so new bubbles have the highest indexes, where
  // Show expects them.
  while (static_cast<int>(m_ListBubble.size()) > count) {
    m_ListBubble.front()->DestroyNow();
    m_ListBubble.erase(m_ListBubble.begin());
  }
  while (static_cast<int>(m_ListBubble.size()) < count) {
    const Ref<Object> bubble = m_PrefabBubble->Clone(object());
    m_ListBubble.push_back(bubble);
    // All of it must be in front of the bubbles before it.
    lastDepth_ += 4;
    // A part of depth 2 gets 6 in the first bubble and 10 in the second. `lastDepth_` never goes
    // down, so later bubbles stay in front even after some were removed.
    for (const auto& part : bubble->GetInChildren<Widget>()) part->depth += lastDepth_;
  }
}

void MapBubbleTipUI::Hide()
{
  // Forgets the scale, so that the next Show applies it again.
  m_LastScale = 0;
  object()->SetActive(false);
}

void MapBubbleTipUI::_OnUpdateBubble(const Ref<Object>& bubble, const ItemInfoPtr& item)
{
  if (item) GameObjectExtends::RefreshItemIconUI(bubble, item->itemDefId, -1, -1, " ", true);
}

void MapBubbleTipUI::LateUpdate()
{
  _CheckUIScale();
  UpdatePosition();
}

void MapBubbleTipUI::UpdatePosition()
{
  const auto camera = MapMath::MapCamera();
  // Without a camera or a target the bubbles stay where they were.
  if (!camera || (!m_Target && !m_MapTarget)) return;
  const Vec3 point =
      m_Target ? Utility::GetTopScreenPos(m_Target) : camera->WorldToScreen(m_MapTarget->position());
  Overhead::Place(*object(), point.xy());
}

// The bubbles get larger when the player zooms in, but less than the town.
void MapBubbleTipUI::_CheckUIScale()
{
  const float scale = UIAnimationHelper::Instance()->GetCurrentUIScale();
  if (scale == m_LastScale) return;
  m_LastScale = scale;
  object()->localScale = {scale, scale, 1};
}

void MapBubbleSpriteTipUI::_OnShow(const ShowParam& param)
{
  m_Atlas = param.atlas;
  m_SpriteName = param.spriteName;
}

void MapBubbleSpriteTipUI::_OnUpdateBubble(const Ref<Object>& bubble, const ItemInfoPtr&)
{
  const auto icon = Utility::FindComponent<Sprite>(bubble, "item_icon");
  if (!icon) return;
  if (m_Atlas) icon->atlas = m_Atlas;
  if (!m_SpriteName.empty()) icon->spriteName = m_SpriteName;
  // Comes last, because the size is taken from the sprite chosen above.
  icon->MakePixelPerfect();
}
