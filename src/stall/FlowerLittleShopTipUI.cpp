/*
 * Makes and places a speech bubble over an object of the map. Make clones the template, binds
 * target and callback, and leaves the bubble hidden; the owner then fills it with UpdateState and
 * calls Show. While it is visible, LateUpdate moves it to the target's place on the screen each
 * frame and fits its width to the text.
 */
#include "stall/FlowerLittleShopTipUI.h"

#include <algorithm>

#include "core/grid/MapMath.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Overhead.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(FlowerLittleShopTipUI, Component, m_TipRoot, m_SpriteHead, m_LBState, m_Sprite, m_Btn)

Ref<FlowerLittleShopTipUI> FlowerLittleShopTipUI::Make(const Ref<FlowerLittleShopTipUI>& pattern,
                                                       const Ref<Object>& target,
                                                       const Delegate<void()>& clickCallback)
{
  const Ref<Object> root = Ui::root();
  if (!pattern || !root) return {};
  const auto tip = pattern->object()->Clone(root)->Get<FlowerLittleShopTipUI>();
  tip->SetTarget(target, clickCallback);
  tip->Hide();
  return tip;
}

void FlowerLittleShopTipUI::Awake()
{
  m_Btn->onClick.AddOnce({this, &FlowerLittleShopTipUI::OnClick});
}

void FlowerLittleShopTipUI::OnClick(Object*)
{
  m_ClickCallback();
}

void FlowerLittleShopTipUI::SetTarget(const Ref<Object>& target, const Delegate<void()>& clickCallback)
{
  m_Target = target;
  m_ClickCallback = clickCallback;
  const auto collider = m_Btn ? m_Btn->object()->Get<Collider>() : Ref<Collider>();
  // Without a callback the collider is off, so taps don't end in OnClick, which calls the callback
  // untested.
  if (collider) collider->SetEnabled(static_cast<bool>(clickCallback));
  constexpr int belowTalks = -40;
  // Only a bubble that can't be tapped is moved down. One with a callback keeps the depth of its
  // template.
  if (const auto panel = object()->Get<Panel>(); panel && !clickCallback) panel->depth = belowTalks;
}

void FlowerLittleShopTipUI::Show()
{
  object()->SetActive(true);
  // Places the bubble at once, so it doesn't appear for a moment where it was last.
  LateUpdate();
}

void FlowerLittleShopTipUI::Hide()
{
  object()->SetActive(false);
}

// Either the head is shown, or the text together with the item's icon.
void FlowerLittleShopTipUI::UpdateState(bool useHead, const std::string& textId, int itemDefId)
{
  m_SpriteHead->object()->SetActive(useHead);
  if (m_LBState) {
    m_LBState->object()->SetActive(!useHead);
    m_LBState->SetText(textId);
  }
  if (!m_Sprite) return;
  m_Sprite->object()->SetActive(!useHead);
  m_Sprite->spriteName = ID::IIcon(itemDefId);
}

void FlowerLittleShopTipUI::LateUpdate()
{
  const auto camera = MapMath::MapCamera();
  if (!m_Target || !m_TipRoot || !camera) return;
  const Vec3 screen = GameObjectExtends::GetScreenPosition(m_Target, camera);
  const float scale = UIAnimationHelper::Instance()->GetCurrentUIScale();
  m_TipRoot->localScale = {scale, scale, 1};
  Overhead::Place(*m_TipRoot, screen.xy());
  // The bubble is as wide as its text. That width depends on the screen.
  const auto bubble = m_TipRoot->Get<Sprite>();
  constexpr int narrowest = 72, margin = 32;
  // A text 100 wide gives 100 + 32 = 132. Up to a text width of 40 the bubble stays at 72.
  if (bubble && m_LBState)
    bubble->width = std::max(narrowest, static_cast<int>(m_LBState->textSize().x) + margin);
}
