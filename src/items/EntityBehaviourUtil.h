#pragma once

#include <string>

#include "items/EntityData.h"
#include "platform/base/Delegate.h"

// Reads and writes entity ids: behaviour, module and item written one after the other, as "0721111000001" for
// a gain of coins. And asks before the player's last flower of a kind goes.
struct EntityBehaviourUtil {
  static std::string GenerateEntityId(EntityBehaviourType actionType, EntityBehaviourModuleType moduleType,
                                      int itemDefId);
  // Too short a text has none of the three.
  static EntityBehaviourType BehaviourType(const std::string& entityId);
  static EntityBehaviourModuleType ModuleType(const std::string& entityId);
  static int ItemDefId(const std::string& entityId);
  static int IntValue(EntityBehaviourType type) { return static_cast<int>(type); }
  static int IntValue(EntityBehaviourModuleType type) { return static_cast<int>(type); }
  static EntityData GenerateDiamondEntity(int count, EntityBehaviourType behaviourType);
  // What was paid for something that the server has refused; also into a full depot.
  static void GiveBack(const EntityList& paid);

  // Whether a cost takes all that is left of a flower that grows nowhere.
  static bool ConsumeLastFlower(const EntityData& tdata);
  // For features that spend flowers by requests of their own: goes on at once when no last flower is among
  // them, else as the player says.
  static void ConsumeLastFlowerWithWindowTip(const EntityList& data, Delegate<void()> successCall,
                                             Delegate<void()> failCall = {});
  static void ConsumeLastFlowerWithWindowTip(const EntityData& data, Delegate<void()> successCall,
                                             Delegate<void()> failCall = {});
};
