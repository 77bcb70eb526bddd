#pragma once

#include "rank/rankings/RankUserInfo.h"
#include "ui/lists/DataWrapContentItem.h"

// A row of a ranking in the hall. A tap offers to visit the town.
class RankItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> optionGo, optionMaskGo, visitBtn;  // the button for the visit; all rows share it

  void InitItem() override;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void onClick(Object* go) override { onMyClick(go); }

 protected:
  virtual void UpdateUI(const Value& data);
  void Show(int userId, const std::string& name, int iconId, const std::string& score);
  // `badge` is "" for a place without a reward.
  void ShowPlace(const std::string& badge, const std::string& place);

  RankUserInfoPtr info;

 private:
  void onMyClick(Object* go);
  void OnOptionMaskClick(Object* go);
  void OnVisitClick(Object* button);
};
