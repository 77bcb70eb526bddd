#pragma once

#include <map>

#include "core/SingleInstance.h"
#include "customers/NPCConfigData.h"

class NPCBase;
class NPCCtrller2;
struct FlowerReadyBuyData;

// Brings customers into the player's town, some more when flower stands have something to sell, and hands
// them what these ask to be bought:
//   Messenger::Broadcast(FlowerFinishedEvent::fFlowerFinishedEvent,
//   {std::make_shared<FlowerReadyBuyData>(…)});
// Who has left waits hidden until he comes again.
class NPCManager2 : public SingleInstance<NPCManager2> {
  REFLECTED
 public:
  // --- settings, from the layout

  // Of who has no row in the table: where he may come in, and how many seconds he stays and stands.
  std::vector<Vec2> m_VerdaniaEntrance;
  Vec2 m_LifeTime{20, 30}, m_IdleStayTime{2, 5};
  float m_NPCSpeedUpCreateTime = 1.5f;  // seconds between two who are needed
  int m_TalkingMaxCount = 2;
  int m_NextNPCDefId = -1;  // comes instead of anybody else
  // To look at somebody in peace: nobody comes by himself, and `__RunNPCTest` puts one there.
  bool m_IsTest = false;
  int m_TestNPCDefId = 99010002;

  // --- the session

  void Init();   // in the own town
  void Clear();  // on the way to the login
  bool canAutoCreateNPC = true;

  // --- purchases

  // For the guided beginning: somebody who comes at once, and from there if a cell is given.
  Ref<NPCCtrller2> ForceNPCQuickBuy(const std::shared_ptr<FlowerReadyBuyData>& buyData,
                                    const std::optional<Grid>& npcStartGrid = {}, bool needCallback = true,
                                    bool forceCheckFastWalk = true);
  void ClearBuyInfo(int flowerStandDefId);  // that stand sells no more; what was bought stays bought
  void ClearBuyInfo(const Ref<NPCCtrller2>& npcCtrller);
  void GiveBackBuyGoods(const Ref<NPCCtrller2>& npcCtrller);  // somebody else may buy it

  // --- who is there

  const std::vector<Ref<NPCCtrller2>>& InTown() const { return m_ListInTown; }
  bool IsGridAvaliable(const Grid& grid) const;  // nobody stands on it
  bool IsAreaGridAvaliable(const std::optional<Grid>& start, const std::optional<Grid>& end) const;
  std::vector<Ref<NPCCtrller2>> GetIdleNPCAt(const std::optional<Grid>& pos) const;

  // --- for other people of the town

  NPCConfigDataPtr GetNPCConfigData(int npcDefId, bool containsFlowerShopInfo, int npcConfigType);
  Ref<Object> GetNPCPrefab(int npcDefId);  // the template "Thing/<resource id>"; none without one
  Ref<NPCCtrller2> RunNPC(int npcDefId, const std::optional<Grid>& startGrid = {},
                          bool isInvokeBuyCallback = true, bool forceCheckFastWalk = false);
  Ref<NPCCtrller2> __RunNPCTest(int npcDefId);  // just stands there, in place of the last one

  bool NPCStartTalking(NPCBase* npc);  // false when enough do
  void NPCStopTalking(NPCBase* npc);
  int currentTalkingNPCCount() const { return static_cast<int>(m_ListTalking.size()); }

  // Loads them ahead; the progress is told once for each.
  static int AdvanceResourceCount();
  void LoadAllNPCPrefab(const Delegate<void(float)>& progress);  // at once
  static Routine LoadAllNPCPrefabAsync(Delegate<void(float)> progress);

  void RecycleAll();  // for another town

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
  std::vector<int> __RarestCustomers() const;
  Ref<NPCCtrller2> __GetValidNPC(int npcDefId);
  void __RecycleNPC(int npcDefId, const Ref<NPCCtrller2>& npc);

  bool m_IsInited = false, m_IsNeedSpeedUp = false;
  int m_NPCMinCreateTime = 0, m_NPCMaxCreateTime = 0, m_NPCMinCount = 0, m_NPCMaxCount = 0;
  double m_NPCNextCreateTime = 0;  // by the real time; 0 before the first
  int m_Index = 0;
  std::map<int, int> clothes_;  // how often each has come
  std::map<int, Ref<Object>> m_DicPrefab;
  Ref<NPCCtrller2> m_CurrTestNPC;
  std::vector<Ref<NPCCtrller2>> m_ListInTown;  // in the order of their coming
  std::map<int, std::vector<Ref<NPCCtrller2>>> m_DicOutOfTown;
  std::vector<NPCBuyInfoPtr> m_ListBuyInfo;  // that nobody has yet, the oldest first
  std::vector<NPCBase*> m_ListTalking;
};
