#pragma once

#include "platform/widgets/ScrollView.h"

// Brings one of its children into the middle of the scroll view above it: the nearest one after each drag, or
// the one that it is told. With a threshold a drag leafs to the next child, however short it was.
class UICenterOnChild : public Component {
  REFLECTED
 public:
  using OnCenterCallback = Delegate<void(Object* centeredObject)>;

  float springStrength = 8;
  float nextPageThreshold = 0;  // pixels; 0: no leafing
  Delegate<void()> onFinished;  // the child stands in the middle
  OnCenterCallback onCenter;    // it begins to go there
  bool bRecenterOnEnable = true;

  Ref<Object> centeredObject() const { return mCenteredObject; }
  void Recenter();
  void CenterOn(const Ref<Object>& target);
  void LeftOn(const Ref<Object>& target);   // a quarter of the view left of the middle
  void RightOn(const Ref<Object>& target);  // and right of it

 protected:
  void Start() override { Recenter(); }
  void OnEnable() override;
  void OnDisable() override;

 private:
  bool FindScroll();
  void OnDragFinished();
  Ref<Object> NextPage(const std::vector<Ref<Object>>& pages, const Ref<Object>& nearest) const;
  void CenterOn(const Ref<Object>& target, Vec3 panelCenter);
  void CenterBeside(const Ref<Object>& target, float widths);

  Ref<ScrollView> mScrollView;
  Ref<Object> mCenteredObject;
};
