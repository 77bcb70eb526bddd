#pragma once

#include "guild/hall/COCSearchUI.h"

// The button that a guild has in this list.
enum class COCOPButtonType { None, Request, Cancel, Join };

// The list of guilds that the player can join, or can ask to join.
class COCJoinUI : public COCSearchUI {
  REFLECTED
 public:
  void Show(bool requestNewList) override;

 protected:
  bool _CheckRecommendListStatus(COCNetStatus status) const override
  {
    return status != COCNetStatus::AlreadyInCOC;
  }
  void _UpdateRecommendCOCUI(const Ref<Object>& go, const COCInfoPtr& cocInfo) override;
  bool IsListed(const COCInfo& cocInfo) const override { return true; }

 private:
  COCOPButtonType __GetButtonType(const COCInfoPtr& cocInfo) const;
  void __SortRecommendList();
  void __ShowButton(const Ref<Object>& go, const COCInfoPtr& cocInfo);
  void Ask(const COCInfoPtr& cocInfo);
  void Cancel(const COCInfoPtr& cocInfo);
  void ShowAsked(const COCInfo& cocInfo, bool isAsked);
};
