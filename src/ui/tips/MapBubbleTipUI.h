#pragma once

#include "items/goods/ItemInfo.h"
#include "platform/base/Enum.h"
#include "platform/drawing/Atlas.h"
#include "platform/scene/Object.h"
#include "render/tk2dMixedSprite.h"

ENUM(MapBubbleTipUIType, Normal, Sprite, FlowerStand, FunctionalBuilding)

// Small bubbles over a thing of the town. Each shows an item and can be tapped. `MapBubbleTipUIManager` gives
// them out:
//   const auto tip = MapBubbleTipUIManager::Instance()->GetUI(MapBubbleTipUIType::Normal);
//   tip->Show({.count = 2, .listItems = wanted, .mapTarget = object(), .clickCallback = onTap});
class MapBubbleTipUI : public Component {
  REFLECTED
 public:
  using BubbleClickDelegate = Delegate<void(const Ref<Object>& bubble, const ItemInfoPtr& item)>;

  struct ShowParam {
    bool resetPos = false;  // also move bubbles that are visible already
    int count = 0;
    std::vector<ItemInfoPtr> listItems;  // one for each bubble
    Vec2 posRange{50, 50};               // the largest distance from the middle
    Ref<Object> mapTarget;
    Ref<tk2dMixedSprite> target;  // the bubbles are at its upper edge; used instead of `mapTarget`
    Vec3 targetOffset;
    BubbleClickDelegate clickCallback;
    // For the kind `Sprite`: all bubbles show the same picture.
    AtlasPtr atlas;
    std::string spriteName;
  };

  Ref<Object> m_PrefabBubble;
  MapBubbleTipUIType m_UIType = MapBubbleTipUIType::Normal;

  MapBubbleTipUIType uiType() const { return m_UIType; }
  const std::vector<Ref<Object>>& listBubble() const { return m_ListBubble; }
  void Show(const ShowParam& param);
  void Hide();

 protected:
  void LateUpdate() override;
  virtual void _OnShow(const ShowParam& param) {}
  virtual void _OnUpdateBubble(const Ref<Object>& bubble, const ItemInfoPtr& item);

 private:
  void Resize(int count);
  void UpdatePosition();
  void _CheckUIScale();

  std::vector<Ref<Object>> m_ListBubble;
  Ref<Object> m_MapTarget;
  Ref<tk2dMixedSprite> m_Target;
  BubbleClickDelegate m_ClickCallback;
  float m_LastScale = 0;
  int lastDepth_ = 0;
};

// Bubbles that show a fixed picture instead of an item.
class MapBubbleSpriteTipUI : public MapBubbleTipUI {
  REFLECTED
 protected:
  void _OnShow(const ShowParam& param) override;
  void _OnUpdateBubble(const Ref<Object>& bubble, const ItemInfoPtr& item) override;

 private:
  AtlasPtr m_Atlas;
  std::string m_SpriteName;
};
