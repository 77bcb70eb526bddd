#pragma once

#include <map>

#include "core/basics/SingleInstance.h"
#include "customers/NPCConfigData.h"

class NPCBase;
class NPCCtrller2;
struct FlowerReadyBuyData;

// Brings customers into the player's town, and more of them when flower stands have something to sell. A
// stand asks for a customer like this:
//   Messenger::Broadcast(FlowerFinishedEvent::fFlowerFinishedEvent,
//     {std::make_shared<FlowerReadyBuyData>(…)});
// Customers who have left are hidden and used again.
class NPCManager2 : public SingleInstance<NPCManager2> {
  REFLECTED
 public:
  // --- settings, from the layout

  // For customers without a row in the table: the entrances, and the seconds of their visit and of each stop.
  std::vector<Vec2> m_VerdaniaEntrance;
  Vec2 m_LifeTime{20, 30}, m_IdleStayTime{2, 5};
  float m_NPCSpeedUpCreateTime = 1.5f;  // seconds between customers while many are needed
  int m_TalkingMaxCount = 2;
  int m_NextNPCDefId = -1;  // if set, this customer comes next
  // For tests: no customer comes by chance. `__RunNPCTest` puts one there.
  bool m_IsTest = false;
  int m_TestNPCDefId = 99010002;

  // --- the session

  void Init();   // when the player's own town is entered
  void Clear();  // when the player goes back to the login
  bool canAutoCreateNPC = true;

  // --- purchases

  // For the beginner's guide: a customer comes at once. `npcStartGrid` sets the cell to start from.
  Ref<NPCCtrller2> ForceNPCQuickBuy(const std::shared_ptr<FlowerReadyBuyData>& buyData,
                                    const std::optional<Grid>& npcStartGrid = {}, bool needCallback = true,
                                    bool forceCheckFastWalk = true);
  // The stand has stopped selling; goods that were bought stay bought.
  void ClearBuyInfo(int flowerStandDefId);
  void ClearBuyInfo(const Ref<NPCCtrller2>& npcCtrller);
  void GiveBackBuyGoods(const Ref<NPCCtrller2>& npcCtrller);  // lets another customer buy it
  // False, so only the guide's customer walks fast to a purchase. A script may change that.
  bool checkNPCFastWalk() const { return false; }

  // --- people in the town

  const std::vector<Ref<NPCCtrller2>>& InTown() const { return listInTown_; }
  int m_TotalNPCCount() const { return static_cast<int>(listInTown_.size()); }
  bool IsGridAvaliable(int x, int y) const;  // whether nobody stands on this cell
  bool IsAreaGridAvaliable(const std::optional<Grid>& start, const std::optional<Grid>& end) const;
  std::vector<Ref<NPCCtrller2>> GetIdleNPCAt(const std::optional<Grid>& pos) const;

  // --- for other kinds of people

  NPCConfigDataPtr GetNPCConfigData(int npcDefId, bool containsFlowerShopInfo, int npcConfigType);
  Ref<Object> GetNPCPrefab(int npcDefId);
  Ref<Object> GetNPCPrefab(const std::string& resourceId);  // the template "Thing/<resource id>", or none
  Ref<NPCCtrller2> RunNPC(int npcDefId, const std::optional<Grid>& startGrid = {},
                          bool isInvokeBuyCallback = true, bool forceCheckFastWalk = false);
  Ref<NPCCtrller2> __RunNPCTest(int npcDefId);  // puts a customer there and removes the last one

  bool NPCStartTalking(NPCBase* npc);  // false when enough people talk already
  void NPCStopTalking(NPCBase* npc);
  int currentTalkingNPCCount() const { return static_cast<int>(listTalking_.size()); }
  bool mayAnotherTalk() const { return currentTalkingNPCCount() < m_TalkingMaxCount; }

  // Loads the customers before they are needed. The progress is reported once for each.
  static int AdvanceResourceCount();
  void LoadAllNPCPrefab(const Delegate<void(float)>& progress);  // all in one frame
  static Routine LoadAllNPCPrefabAsync(Delegate<void(float)> progress);

  void RecycleAll();  // before another town is entered

 protected:
  void Update() override;

 private:
  void __OnSellFlower(const std::string& eventType, const Args& param);
  void __AddNPCBuyInfo(const NPCBuyInfoPtr& buyInfo);
  void __HandleBuyGoods();

  bool __CheckNPCCreate() const;
  bool __CheckSpeedUpCreateTime();
  void __UpdateNextCreateTime();
  Ref<NPCCtrller2> __CreateNPC(int npcId, const std::optional<Grid>& startGrid, bool isInvokeBuyCallback,
                               bool forceCheckFastWalk);
  std::vector<int> RarestCustomers() const;
  Ref<NPCCtrller2> __GetValidNPC(int npcDefId);
  void __RecycleNPC(const Ref<NPCCtrller2>& npc);
  void __RecycleAllNPC();

  bool m_IsInited = false, m_IsNeedSpeedUp = false;
  int m_NPCMinCreateTime = 0, m_NPCMaxCreateTime = 0, m_NPCMinCount = 0, m_NPCMaxCount = 0;
  double m_NPCNextCreateTime = 0;  // in real time; 0 before the first customer
  int m_Index = 0;
  std::map<int, int> clothes_;                    // how often each customer has come
  std::map<std::string, Ref<Object>> dicPrefab_;  // by resource id
  Ref<NPCCtrller2> currTestNPC_;
  std::vector<Ref<NPCCtrller2>> listInTown_;  // who came first stands first
  std::map<int, std::vector<Ref<NPCCtrller2>>> dicOutOfTown_;
  std::vector<NPCBuyInfoPtr> listBuyInfo_;  // not given to a customer yet, oldest first
  std::vector<NPCBase*> listTalking_;
};
