#pragma once

#include "orders/FunctionalBuildingInfo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Sprite.h"

// One piece of the bar, for one level.
class FriendlyPointItemUI : public Component {
  REFLECTED
 public:
  float Rate() const { return m_Rate; }
  void SetRate(float rate);  // how much of it is filled

 protected:
  void Awake() override;

 private:
  Ref<Sprite> m_SpriteProgress;
  float m_Rate = 0;
};

// How far a friendship has come, as a bar with a piece for each level.
class ConstructionFriendlyPointsUI : public Component {
  REFLECTED
 public:
  Ref<GridLayout> m_Grid;
  Ref<Object> m_GridTemplate;

  void Refresh(const std::shared_ptr<FunctionalBuildingFriendlyProgress>& progress);
};
