#pragma once

#include "orders/houses/FunctionalBuildingInfo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Sprite.h"

// One part of the bar, for one level.
class FriendlyPointItemUI : public Component {
  REFLECTED
 public:
  float Rate() const { return m_Rate; }
  void SetRate(float rate);  // how much of it is filled, from 0 to 1

 protected:
  void Awake() override;

 private:
  Ref<Sprite> m_SpriteProgress;
  float m_Rate = 0;
};

// Shows the progress of a friendship as a bar with one part for each level.
class ConstructionFriendlyPointsUI : public Component {
  REFLECTED
 public:
  Ref<GridLayout> m_Grid;
  Ref<Object> m_GridTemplate;

  void Refresh(const std::shared_ptr<FunctionalBuildingFriendlyProgress>& progress);
};
