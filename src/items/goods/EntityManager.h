#pragma once

#include <memory>
#include <unordered_map>

#include "core/basics/Singleton.h"
#include "items/goods/EntityBehaviour.h"
#include "platform/base/EventNames.h"

EVENT_NAMES(EntityBehaviourEvent, (ConsumeLastFlower, "EntityBehaviourEvent:ConsumeLastFlower"));

// All gains and costs of the player go through this class. It checks depots, currencies and level, asks
// before the last flower of a kind is used, changes the counts, and starts the flying pictures. It sends
// nothing to the server. Features do that in the callback, which is only called when everything was applied:
//   EntityManager::Instance()->Do(price, EntityParam([=] { SendOrder(); }));
class EntityManager : public SingletonProvider<EntityManager> {
 public:
  using Result = DepotEntityBehaviourType;
  // The distance between the starting points of several flying things.
  static inline float MultiEntityAnimRange = 70;

  EntityManager();

  void Do(const EntityData& ed, const EntityParam& param = EntityParam());
  void Do(const EntityList& listData, const EntityParam& param = EntityParam());
  // When the depot is full, it also tells the player.
  bool Check(const EntityData& data, const EntityParam& param = EntityParam());
  bool Checks(const EntityList& datas, const EntityParam& param = EntityParam());

  // Changes the amount without checking it first; a negative one is paid. It returns 0 for success.
  int ChangeDiamond(int num, const EntityParam& param = EntityParam());
  int ChangeToken(int num, const EntityParam& param = EntityParam());
  int ChangeExp(int exp, const EntityParam& param = EntityParam());

  // Adds an entry to the list, or its count to the entry of the same type and item.
  static void Merge(EntityList& merged, const EntityData& data);
  static EntityData GenerateEntity(int count, EntityBehaviourType btype, EntityBehaviourModuleType mtype,
                                   int itemDefId);
  void RegisterEntityBehaviour(EntityBehaviourType behaviourType, std::shared_ptr<EntityBehaviour> behaviour);
  void UnregisterEntityBehaviour(EntityBehaviourType behaviourType) { m_DicBehaviour.erase(behaviourType); }

 private:
  Result checkCondition(const EntityData& data, const EntityParam& param) const;
  Result checkConditions(const EntityList& datas, const EntityParam& param) const;
  int doBehaviour(const EntityData& data, const EntityParam& param) const;
  bool doImp(const EntityData& data, const EntityParam& param) const;
  bool doImp(const EntityList& listData, const EntityParam& param) const;
  bool doAll(const EntityList& listData, const EntityParam& param) const;  // true if all were applied
  bool canApply(const EntityList& datas, const EntityParam& param) const;
  bool Passes(Result ret) const;
  void handleFailRet(Result ret) const;

  std::unordered_map<EntityBehaviourType, std::shared_ptr<EntityBehaviour>> m_DicBehaviour;
};
