#pragma once

#include <memory>
#include <vector>

#include "guild/members/COCNetStatus.h"
#include "guild/members/GuildHouseCtrller.h"
#include "ui/tips/MapBubbleTipUI.h"

class COCInviteInfo;

// The guild hall, a building. A tap opens the player's guild. A bubble shows that guilds invite the player.
// It also tells the guild when a new day begins.
class COCBuildingCtrller : public GuildHouseCtrller {
  REFLECTED
 public:
  // These states begin when the invitations are known. Lower numbers are the states that all buildings have.
  struct COCState {
    static constexpr int Idle = 10, Invite = 11;
  };

  AtlasPtr m_Atlas;
  std::string m_InviteSpriteName = "cofc_icon_invitation";
  Ref<Object> m_GOBubbleRoot;  // the bubble is shown above it

  void ReDepth(const Grid& grid) override;
  void _OnRegisterState() override;
  int _OnGetCurrentState(int state) override;
  void _OnFinish(bool alreadyInMap) override;
  void _OnClicked(int state) override;

 protected:
  void Awake() override;
  void OnDisable() override;
  void Update() override { __UpdateRefreshDayTimer(); }

 private:
  using Invitation = std::shared_ptr<COCInviteInfo>;

  void __UpdateRefreshDayTimer();
  void Derive();
  void __RequestInviteList(const Delegate<void()>& callback = {});
  void __OnNewInviteEvent();
  void OnLanguage();
  void __OnClearInviteEvent();
  void __OnInviteStart(bool alreadyInMap);
  void __ShowNewInviteBubble();
  void __HideNewInviteBubble();
  void ClearInvitations();
  void OpenOnTap();
  void __ShowInvite();
  void TakeAway(const Invitation& invite);
  void __ConfirmInvite(const Invitation& invite);
  void OnConfirmed(COCNetStatus status);
  void __CancelInvite(const Invitation& invite);

  Event<> m_RequestSuccess;  // called when the invitations have come
  int m_NextRefreshTimeByDay = -1;
  Ref<MapBubbleTipUI> m_BubbleUI;  // only in the player's own town, when the hall is ready
  bool isListKnown_ = false;
  int answers_ = 0;      // how many invitations the player has answered
  int askedCOCId_ = -1;  // the guild whose invitation was shown last
  std::vector<Invitation> m_ListInviteInfo;
};
