#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/news/Messenger.h"
#include "core/news/Proxy.h"
#include "guild/members/COCEvent.h"
#include "guild/members/COCInfo.h"
#include "net/Request.h"

class COCBigOrderInfo;

// Knows the guild of the town's player, and all guilds that were fetched. It sends a `COCEvent` when the
// player joins or leaves, and closes windows that only members can use.
class COCHelper : public Proxy<COCHelper>, public IProxy {
 public:
  using COCInfoPtr = std::shared_ptr<COCInfo>;
  using BigOrderCallback = Delegate<void(std::shared_ptr<COCBigOrderInfo>, COCInfoPtr)>;
  enum class COCIDMode { ID, Tag };
  static inline COCIDMode idMode = COCIDMode::ID;  // the form in which guild ids are shown and typed

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  bool IsFunctionOpen() const { return m_IsFunctionOpen; }
  int myCOCId() const { return m_MyCOCId; }  // -1 without a guild
  COCInfoPtr GetCOCInfo(int cocId) const;
  COCInfoPtr myCOCInfo() const { return GetCOCInfo(m_MyCOCId); }
  std::shared_ptr<COCMemberInfo> myMemberInfo() const;
  std::shared_ptr<COCMemberInfo> myCocMemberInfo() const { return myMemberInfo(); }
  COCMemberRight myCOCMemberRight() const;

  void UpdateCOCInfo(const COCInfoPtr& cocInfo);
  void JoinCOC(const COCInfoPtr& cocInfo);
  void LeaveCOC();
  void UpdateMyCOCInfo(const COCInfoPtr& cocInfo);  // none when the player is in no guild

  // Calls back with the player's guild, or none. It asks the server first if `force` is set, if
  // `checkMemberCount` is set and the members aren't known yet, or if `autoRequest` is set and the guild
  // isn't known yet. Only the player's own guild can be fetched, not that of the owner of a visited town.
  void GetMyCOCInfo(const Delegate<void(COCInfoPtr)>& callback, bool force, bool checkMemberCount,
                    bool autoRequest, const ServiceFail& failed = {});
  void GetBigOrderInfo(const BigOrderCallback& callback, bool forceRequest, const ServiceFail& failed = {});

  void CheckAndSendCOCCheck();  // once after each login
  static void OpenCOCUI();      // opens the player's guild, or the window to join one
  static void LeadToGuilds();   // says that the player has no guild, with a button to join one
  // Tells whether there is something new, see `GameBubble`.
  static void COCBubbleHandle(const Vo::IntMap& data);
  static void NewGift() { Messenger::Broadcast(COCEvent::NewGift); }
  static void NewInvite() { Messenger::Broadcast(COCEvent::NewInvite); }

 private:
  int playerId() const;
  bool areMembersKnown() const;
  static void WhenAccepted();
  void Fetch(const Delegate<void(COCInfoPtr)>& callback, const ServiceFail& failed);

  bool m_IsFunctionOpen = true;
  std::map<int, COCInfoPtr> m_DicCOCInfo;
  int m_MyCOCId = -1;
  int m_PrevCocId = -1;  // stays the same when the player leaves
  std::shared_ptr<COCBigOrderInfo> m_BigOrderInfo;
};
