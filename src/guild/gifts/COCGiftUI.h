#pragma once

#include <memory>
#include <vector>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "guild/members/COCNetStatus.h"
#include "items/goods/EntityData.h"
#include "items/goods/ItemInfo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

class COCGiftInfo;
class COCMemberInfo;

// The window of the gift house. The player asks the guild for something, and gives others what they ask for.
// The house fetches the board again and again, and sends it here.
class COCGiftUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    std::shared_ptr<COCGiftInfo> giftInfo;
  };

  Ref<Label> m_LBTitle, m_LBClaimLeaderboard;
  Ref<EventListener> m_BtnHelpTip;
  Ref<Object> m_NobodyGave;  // a text instead of the leaderboard
  Ref<GridLayout> m_GridLeaderboard, m_GridGetGift;
  Ref<Object> m_GridLeaderboardTemplate, m_GridGetGiftTemplate;
  Ref<ScrollView> m_SVGetGift;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::COCGiftUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 protected:
  void Update() override;

 private:
  // A label that shows how much time is left.
  struct CDRefresh {
    Ref<Label> lbCD;
    Delegate<int()> getCD;
    std::string timeFormatStr;
    Delegate<void()> finishCallback;
  };
  using Member = std::shared_ptr<COCMemberInfo>;

  void OnRefreshEvent(const std::shared_ptr<COCGiftInfo>& gifts);
  void __RefreshUI();
  void RefreshLeaderboard();
  void RefreshMemberGift();
  void ClearRow(const Ref<Object>& row);
  void RefreshMyself(const Ref<Object>& row);
  void RefreshOther(const Ref<Object>& row, const Member& member);
  void ShowTip(const Ref<Object>& row, const std::string& text, const std::string& picture, float alpha = 1);
  // `given`: what the player needs for it.
  void __ShowButton(const Ref<Object>& row, const std::string& textId, const Delegate<void(Object*)>& tap,
                    const EntityList& given = {});
  void RegisterCD_(const CDRefresh& countdown);
  void RemoveCD_(const Ref<Label>& label);
  void OnBtnClaimClicked(Object* button);
  std::vector<ItemInfoPtr> __GetAllClaimItems() const;  // what the player can ask for
  void Claim(int itemDefId, int count);
  void OnBtnGiftClicked(const Ref<Object>& button, const Member& member);
  void Gift(const Ref<Object>& button, int userId, int itemDefId, int count);
  void OnGiftFailed(COCNetStatus status);

  std::shared_ptr<COCGiftInfo> m_GiftInfo;
  std::vector<CDRefresh> listCD_;
};
