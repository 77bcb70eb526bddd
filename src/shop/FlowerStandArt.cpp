/*
 * Keeps the picture of a flower stand in step with its state. __ChangeState is the centre: it
 * stores the state, then shows or hides the goods, the wrapping, the sign and the reward bubble to
 * match. The textures come later through callbacks, and each arrival is copied to the other
 * buckets by ShowMoreGoods. Hiding the stand or decorating the shop leaves the state alone, so
 * that ManipulateInShop can draw everything again from it.
 */
#include <cmath>

#include "core/grid/CommonItemID.h"
#include "core/grid/MapMath.h"
#include "engine/loaders/AssetUtility.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/DepotProxy.h"
#include "platform/base/Clock.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Show.h"
#include "shop/FlowerStandController.h"
#include "ui/drag/tk2dUIItemWrapper.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/MapBubbleTipUIManager.h"

// What a flower stand shows: the wrapped goods, the sign that starts the sale, and the coins.

void FlowerStandController::OnEnable()
{
  ShopThingCtrller::OnEnable();
  // The goods and the sign share one click handler. OnDisable takes it off again, or a stand that
  // is shown twice would answer a tap twice.
  for (const Ref<TouchItem>& item : {m_TkItem, m_TkItemSell}) {
    if (!item) continue;
    tk2dUIItemWrapper::AddClick(item->object(), {this, &FlowerStandController::__AllItemsClicked});
  }
  ManipulateInShop(true);
}

void FlowerStandController::OnDisable()
{
  for (const Ref<TouchItem>& item : {m_TkItem, m_TkItemSell}) {
    const auto wrapper = item ? item->object()->Get<tk2dUIItemWrapper>() : Ref<tk2dUIItemWrapper>();
    if (wrapper) wrapper->OnClick -= {this, &FlowerStandController::__AllItemsClicked};
  }
  ManipulateInShop(false);
}

// While the shop is decorated, everything inside it is hidden.
void FlowerStandController::ManipulateInShop(bool active)
{
  // Switching off only removes the bubble. m_CurrState stays, and switching on runs through it
  // again, which brings back a bubble for waiting rewards.
  active ? __ChangeState(m_CurrState) : HideRewardBubble();
}

void FlowerStandController::__ChangeState(FlowerStandState state)
{
  using enum FlowerStandState;
  m_CurrState = state;
  HideRewardBubble();
  // ms_CurrShowCDFS tells which stand shows the countdown. Only that stand may hide it, or a
  // change here would close the countdown of another.
  if (state != GoodsOnSell && ms_CurrShowCDFS == this) __HideCountdown(true);
  const bool hasGoods = state == GoodsOnStand || state == GoodsOnSell;
  const bool isWrapped = hasGoods && IsFlower(m_SelItemDefId);
  ::Show(m_TkTexSpriteItem, hasGoods);
  ::Show(m_TkTexSpriteFrontPackage, isWrapped);
  ::Show(m_TkTexSpriteBackPackage, isWrapped);
  // Must follow the three calls above, because the copies take over whether each piece is active.
  ShowMoreGoods();
  if (m_GOSell) m_GOSell->SetActive(state == GoodsOnStand);
  if (state == RewardsToGet) ShowRewardBubble();
}

void FlowerStandController::ShowRewardBubble()
{
  if (!isOn() || !m_GOBubbleRoot) return;
  // A bubble that is still held is used again. When the manager has none to give, the stand goes
  // without.
  if (!m_Bubble) m_Bubble = MapBubbleTipUIManager::Instance()->GetUI(MapBubbleTipUIType::FlowerStand);
  if (!m_Bubble) return;
  const auto collect = [this](const Ref<Object>&, const ItemInfoPtr&) {
    SoundFX::Instance()->PlayFx(Sound::Sound_Building_ClickDefault);
    __OnRewardsToGetClicked();
  };
  m_Bubble->Show({.count = 1, .posRange = {}, .mapTarget = m_GOBubbleRoot, .clickCallback = {this, collect}});
}

void FlowerStandController::HideRewardBubble()
{
  // The member is emptied before the bubble is handed back, so that the stand keeps no hold on one
  // that may serve elsewhere.
  MapBubbleTipUIManager::Instance()->RecycleUI(std::exchange(m_Bubble, {}));
}

bool FlowerStandController::IsFlower(int itemDefId)
{
  // Flowers are told by the warehouse that their depot belongs to. An item without a depot or
  // without its config is no flower, and so gets no wrapping.
  const DepotInfoPtr depot = DepotProxy::Automatic()->GetDepotByContainingItemDefId(itemDefId);
  return depot && depot->depotConfig && depot->depotConfig->warehouseId == CommonItemID::FlowerWarehouse;
}

void FlowerStandController::__SetGoodsSprite(int selItemDefId, int packageDefId)
{
  const bool isFlower = IsFlower(selItemDefId);
  // The first entry for this kind of goods sets place and size. Without a matching entry the root
  // stays as it was.
  for (const FlowerStandPosData& data : m_ListPosData) {
    if (!m_GOItemRoot || data.isFlower != isFlower) continue;
    m_GOItemRoot->localPosition = data.pos;
    m_GOItemRoot->localScale = data.scale;
    break;
  }
  const auto on = [this](const Ref<MapSprite>& sprite) {
    return GoodsTextures::Callback(this, [=, this](const TexturePtr& texture) { Show(sprite, texture); });
  };
  AssetUtility::GetGoodsSprite(selItemDefId, on(m_TkTexSpriteItem));
  // -1 stands for the default wrapping, the same value that OnPaid of the window sends for it.
  // Both halves are loaded for other goods too, but __ChangeState keeps them hidden.
  const std::string package = packageDefId == -1 ? "default_wrapping" : std::to_string(packageDefId);
  AssetUtility::GetGoodsPackageSprite(package, true, on(m_TkTexSpriteFrontPackage));
  AssetUtility::GetGoodsPackageSprite(package, false, on(m_TkTexSpriteBackPackage));
}

void FlowerStandController::Show(const Ref<MapSprite>& sprite, const TexturePtr& texture)
{
  // The pictures arrive one by one, so the copies are brought up to date after each. A missing
  // texture clears the picture.
  if (sprite) sprite->image = texture ? MapSprite::FromTexture(texture, Pivot::Bottom) : nullptr;
  ShowMoreGoods();
}

// Goods in all buckets, so that a full stand also looks full.
void FlowerStandController::ShowMoreGoods()
{
  for (const Ref<MapSprite>& piece :
       {m_TkTexSpriteBackPackage, m_TkTexSpriteItem, m_TkTexSpriteFrontPackage}) {
    if (!piece) continue;
    for (const Ref<Object>& place : m_MoreGoods) {
      // The copies are found by name, so each place must hold children named like the three
      // pieces.
      const Ref<Object> same = place->Find(piece->object()->name);
      same->SetActive(piece->object()->activeSelf());
      same->Get<MapSprite>()->image = piece->image;
    }
  }
}

void FlowerStandController::ReDepth(const Grid& grid)
{
  ShopThingCtrller::ReDepth(grid);
  float depth = 0;
  for (const auto& piece :
       {m_TkTexSpriteBackPackage, m_TkTexSpriteItem, m_TkTexSpriteFrontPackage, m_TkSpriteSell}) {
    // Counted down even for a missing piece, so that the order holds: back of the wrapping at
    // -0.001, goods at -0.002, front at -0.003 and the sign at -0.004. The goods thus lie between
    // the two halves.
    depth -= 0.001f;
    if (piece) piece->object()->localPosition.z = depth;
  }
}

Vec3 FlowerStandController::OnScreen(const Ref<Object>& piece) const
{
  return GameObjectExtends::GetScreenPosition(piece ? piece : object(), MapMath::MapCamera());
}

// Called when a customer has paid.
void FlowerStandController::OnBought()
{
  if (isOn()) StartRoutine(HopCoin());
}

Routine FlowerStandController::HopCoin()
{
  constexpr float seconds = 0.7f, height = 0.9f, volume = 0.4f;
  if (!m_Coin) co_return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Resouce_GetCoin, {}, volume);
  // A copy flies and the original stays in place, so that coins of quick sales can overlap.
  const Ref<Object> coin = m_Coin->Clone(m_Coin->parent());
  coin->Destroy(seconds);  // not below: if the stand is hidden, this routine ends early
  const Ref<MapSprite> sprite = coin->Get<MapSprite>();
  const Vec3 start = coin->localPosition;
  coin->SetActive(true);
  for (float time = 0; time < seconds && coin; time += Clock::delta) {
    const float share = time / seconds;
    // The sine runs through three quarters of a half turn. The coin is highest, at 0.9, after two
    // thirds of the time, and ends at about 0.64. The fading below begins at that same moment,
    // since 3 * (1 - 2/3) is 1.
    coin->localPosition = start + Vec3(0, height * std::sin(share * 3.14f * 0.75f), 0);
    if (sprite) sprite->color.a = std::min(1.0f, 3 * (1 - share));
    co_await Frame();
  }
}
