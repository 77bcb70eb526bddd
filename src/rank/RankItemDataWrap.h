#pragma once

#include "rank/RankUserInfo.h"
#include "ui/DataWrapContentItem.h"

// Somebody in a ranking of the hall. A tap offers a visit.
class RankItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> optionGo, optionMaskGo, visitBtn;  // the offer, which all rows share

  void InitItem() override;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void onClick(Object* go) override { onMyClick(go); }

 protected:
  virtual void UpdateUI(const Value& data);
  void Show(int userId, const std::string& name, int iconId, const std::string& score);
  void ShowPlace(const std::string& badge, const std::string& place);  // no badge: it has no place

  RankUserInfoPtr info;

 private:
  void onMyClick(Object* go);
  void OnOptionMaskClick(Object* go);
  void OnVisitClick(Object* button);
};
