#pragma once

#include "platform/widgets/ScrollView.h"

// Scrolls until one of its children is in the middle of the scroll view: the nearest one after each drag, or
// a chosen one. With a `nextPageThreshold` even a short drag goes to the next child.
class UICenterOnChild : public Component {
  REFLECTED
 public:
  using OnCenterCallback = Delegate<void(Object* centeredObject)>;

  float springStrength = 8;
  float nextPageThreshold = 0;  // pixels; 0 switches this off
  Delegate<void()> onFinished;  // called when the child is in the middle
  OnCenterCallback onCenter;    // called when it starts to move there
  bool bRecenterOnEnable = true;

  Ref<Object> centeredObject() const { return mCenteredObject; }
  void Recenter();
  void CenterOn(const Ref<Object>& target);
  void LeftOn(const Ref<Object>& target);   // left of the middle by a quarter of the view
  void RightOn(const Ref<Object>& target);  // the same to the right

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
