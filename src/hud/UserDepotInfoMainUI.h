#pragma once

#include <string>
#include <vector>

#include "items/UserChangedData.h"
#include "platform/scene/Object.h"
#include "platform/tween/Curve.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"

// A strip that slides onto the main screen when something comes into a depot, takes it up, shows how full the
// depot is, and leaves again.
class UserDepotInfoMainUI : public Component {
  REFLECTED
 public:
  // The picture of a kind of depot buildings.
  struct IDMap {
    REFLECTED_RECORD
    int id = -1;
    std::string res;
  };

  Ref<Object> m_TweenRoot;  // what slides, from here to there in its parent
  Vec3 m_TweenBeginPos, m_TweenEndPos;
  Curve m_TweenCurve;
  float m_TweenDuration = 1, m_ShowDuration = 3;
  Ref<ProgressBar> m_PBProgress;
  Ref<Sprite> m_SpriteProgress, m_SpriteDepotIcon;
  Ref<Label> m_LBDepotCount;
  std::vector<IDMap> m_ListIDMap;

  int depotId() const { return m_DepotId; }
  void SetDepotId(int id);
  bool isValid() const { return !m_IsShowing && m_IsTweenFinished; }  // free for another depot
  void Show();
  void Hide();
  void OnItemChanged(const UserItemChangedData& d);

 protected:
  void Awake() override;
  void Update() override;

 private:
  void Slide();
  void Land(const UserItemChangedData& d, int limit);
  void __RefreshDepotInfo(int buildingDefId, int currCount, int maxCount);
  std::string __GetIconResource(int buildingDefId) const;

  int m_DepotId = -1;
  int m_CurrBuildingDefId = -1;  // none any more once it leaves
  int m_CurrCount = 0, m_MaxCount = 0;
  bool m_IsShowing = false, m_IsTweenFinished = true;
  double m_StateEndTime = 0;
};
