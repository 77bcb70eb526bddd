#pragma once

#include <string>
#include <vector>

#include "items/town/UserChangedData.h"
#include "platform/scene/Object.h"
#include "platform/tween/Curve.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"

// A strip on the main screen. When something comes into a depot, the strip slides in, shows how full the
// depot is, and slides out again.
class UserDepotInfoMainUI : public Component {
  REFLECTED
 public:
  // The picture for one kind of depot.
  struct IDMap {
    REFLECTED_RECORD
    int id = -1;
    std::string res;
  };

  Ref<Object> m_TweenRoot;  // moves between the two positions below, in its parent
  Vec3 m_TweenBeginPos, m_TweenEndPos;
  Curve m_TweenCurve;
  float m_TweenDuration = 1, m_ShowDuration = 3;
  Ref<ProgressBar> m_PBProgress;
  Ref<Sprite> m_SpriteProgress, m_SpriteDepotIcon;
  Ref<Label> m_LBDepotCount;
  std::vector<IDMap> m_ListIDMap;

  int depotId() const { return m_DepotId; }
  void SetDepotId(int id);
  bool isValid() const { return !m_IsShowing && m_IsTweenFinished; }  // can be used for another depot
  void Show();
  void Hide();
  void OnItemChanged(const UserItemChangedData& d);

 protected:
  void Awake() override;
  void Update() override;

 private:
  void __ResetHideBeginTime();              // it stays for `m_ShowDuration` from now on
  void __ShowHideStateHandleTranslation();  // slides a part of the way
  void Expect(const UserItemChangedData& d, int limit);
  void Land(const UserItemChangedData& d, int limit);
  void __RefreshDepotInfo(int buildingDefId, int currCount, int maxCount);
  std::string __GetIconResource(int buildingDefId) const;

  int m_DepotId = -1;
  int m_CurrBuildingDefId = -1;  // -1 when it slides out
  int m_CurrCount = 0, m_MaxCount = 0;
  bool m_IsShowing = false, m_IsTweenFinished = true;
  double m_StateEndTime = 0;
};
