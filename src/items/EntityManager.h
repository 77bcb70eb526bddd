#pragma once

#include <memory>
#include <unordered_map>

#include "core/Singleton.h"
#include "items/EntityBehaviour.h"
#include "platform/base/EventNames.h"

EVENT_NAMES(EntityBehaviourEvent, (ConsumeLastFlower, "EntityBehaviourEvent:ConsumeLastFlower"));

// The one place where the player gains and pays: it checks depots, currencies and level, asks before the last
// flower of a kind goes, changes registry and profile, and says what flies where. It sends nothing to the
// server; features do that in the callback, which only runs when all was applied:
//   EntityManager::Instance()->Do(price, EntityParam([=] { SendOrder(); }));
class EntityManager : public SingletonProvider<EntityManager> {
 public:
  using Result = DepotEntityBehaviourType;
  static inline float MultiEntityAnimRange = 70;  // how far from each other the things of a list start

  EntityManager();

  void Do(const EntityData& ed, const EntityParam& param = EntityParam());
  void Do(const EntityList& listData, const EntityParam& param = EntityParam());
  // Also tell the player of a full depot.
  bool Check(const EntityData& data, const EntityParam& param = EntityParam());
  bool Checks(const EntityList& datas, const EntityParam& param = EntityParam());

  // Without a check before; what is below 0 is paid. Only 0 is success.
  int ChangeDiamond(int num, const EntityParam& param = EntityParam());
  int ChangeToken(int num, const EntityParam& param = EntityParam());
  int ChangeExp(int exp, const EntityParam& param = EntityParam());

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
  bool canApply(const EntityList& datas, const EntityParam& param) const;
  bool handleFailRet(Result ret) const;

  std::unordered_map<EntityBehaviourType, std::shared_ptr<EntityBehaviour>> m_DicBehaviour;
};
