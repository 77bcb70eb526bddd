#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/Proxy.h"
#include "guild/COCEvent.h"
#include "guild/COCInfo.h"
#include "net/Request.h"

class COCBigOrderInfo;

// To which guild the player of a town belongs, and all guilds that are known there. It tells joining and
// leaving by `COCEvent`, and closes what only members may see.
class COCHelper : public Proxy<COCHelper>, public IProxy {
 public:
  using COCInfoPtr = std::shared_ptr<COCInfo>;
  using BigOrderCallback = Delegate<void(std::shared_ptr<COCBigOrderInfo>, COCInfoPtr)>;
  enum class COCIDMode { ID, Tag };
  static inline COCIDMode idMode = COCIDMode::ID;  // how guild ids are shown and looked for

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  bool IsFunctionOpen() const { return isFunctionOpen; }
  int myCOCId() const { return myId; }  // -1: in none
  COCInfoPtr GetCOCInfo(int cocId) const;
  COCInfoPtr myCOCInfo() const { return GetCOCInfo(myId); }
  std::shared_ptr<COCMemberInfo> myMemberInfo() const;
  std::shared_ptr<COCMemberInfo> myCocMemberInfo() const { return myMemberInfo(); }
  COCMemberRight myCOCMemberRight() const;

  void UpdateCOCInfo(const COCInfoPtr& cocInfo);
  void JoinCOC(const COCInfoPtr& cocInfo);
  void LeaveCOC();
  void UpdateMyCOCInfo(const COCInfoPtr& cocInfo);  // none: the server says that the player is in no guild

  // Hands on the player's guild, or none. It is fetched when `force` wants a fresh one, when its members are
  // wanted (`checkMemberCount`) and not known yet, or when it isn't known at all and `autoRequest` is set.
  // Only that of the player himself can be fetched, never that of somebody he visits.
  void GetMyCOCInfo(const Delegate<void(COCInfoPtr)>& callback, bool force, bool checkMemberCount,
                    bool autoRequest, const ServiceFail& failed = {});
  void GetBigOrderInfo(const BigOrderCallback& callback, bool forceRequest, const ServiceFail& failed = {});

  static void CheckAndSendCOCCheck();                   // once after each login
  static void OpenCOCUI();                              // the player's guild, or the way into one
  static void COCBubbleHandle(const Vo::IntMap& data);  // what is new, see `GameBubble`

 private:
  int playerId() const;
  bool areMembersKnown() const;
  void Fetch(const Delegate<void(COCInfoPtr)>& callback, const ServiceFail& failed);

  bool isFunctionOpen = true;
  std::map<int, COCInfoPtr> guilds;
  int myId = -1;
  int lastJoinedId = -1;  // kept when the player leaves
  std::shared_ptr<COCBigOrderInfo> bigOrder;
};
