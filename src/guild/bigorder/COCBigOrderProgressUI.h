#pragma once

#include <vector>

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// A sign at the road, which shows the points for the guild's next present.
class COCBigOrderMilestoreInfo {
 public:
  Ref<Object> go;
  int value = 0;

  void SetMilestore(int v);
  void ShowReached(float progress);  // marks the sign when the guild has these points
  void Destroy();
};

// The guild's truck on its road. The further it is, the more points the guild has. The truck stays in the
// middle of the picture, and then the road moves below it.
class COCBigOrderProgressUI : public Component {
  REFLECTED
 public:
  Ref<Sprite> m_TexBackground;
  Ref<Object> m_GOCurrProgress;
  Ref<Label> m_LBCurrProgress;
  Ref<Object> m_GOMilestoreRoot, m_GOMilestoreTemplate;
  Ref<Component> m_Shake;  // switched on while the truck moves
  float m_MoveSpeed = 1;   // points for each frame

  void SetMilestores(const std::vector<int>& milestores);
  void SetProgress(float progress, bool withAnim);
  void StopProgressAnim();
  void SetDepth(int depth);
  float GetProgress() const { return m_CurrProgress; }

 protected:
  void Awake() override;
  void OnDisable() override;

 private:
  Routine MoveAnim();
  void __SetCurrentProgress(float progress);

  float m_MoveWidth = 0, m_StartPosOffset = 0;
  float m_PixelProgressScale = 1;  // pixels for each point
  float m_CurrProgress = 0, m_DstProgress = 0;
  std::vector<COCBigOrderMilestoreInfo> m_ListMilestore;
  Routine m_EnumeratorMoveAnim;
};
