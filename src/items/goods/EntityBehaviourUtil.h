#pragma once

#include <string>

#include "items/goods/EntityData.h"
#include "platform/base/Delegate.h"

// Reads and writes entity ids. They consist of type, kind and item, for example "0721111000001" for a gain of
// coins. It also asks before the player uses up the last flower of a kind.
struct EntityBehaviourUtil {
  static std::string GenerateEntityId(EntityBehaviourType actionType, EntityBehaviourModuleType moduleType,
                                      int itemDefId);
  // When the text is too short, type and item are -1 and the kind is 0.
  static EntityBehaviourType BehaviourType(const std::string& entityId);
  static EntityBehaviourModuleType ModuleType(const std::string& entityId);
  static int ItemDefId(const std::string& entityId);
  static int IntValue(EntityBehaviourType type) { return static_cast<int>(type); }
  static int IntValue(EntityBehaviourModuleType type) { return static_cast<int>(type); }
  static EntityData GenerateDiamondEntity(int count, EntityBehaviourType behaviourType);
  static EntityData GemPrice(int count);
  // Gives back what was paid when the server has refused the request, even if the depot is full.
  static void GiveBack(const EntityList& paid);
  // The same for what was gained, as far as the player still has it.
  static void TakeBack(const EntityList& gained);

  // What the player has of these costs.
  static EntityList Owned(const EntityList& costs);

  // Whether the cost uses up a flower of which none is left in a bed either.
  static bool ConsumeLastFlower(const EntityData& tdata);
  // Flowers are their own seeds. A player without any, and with empty beds, couldn't go on. If these costs
  // would lead to that, this tells the player and returns false.
  static bool KeepsSeeds(const EntityList& costs);
  // For features that send their own requests to spend flowers. Calls `successCall` at once when no last
  // flower is in the list, otherwise when the player agrees. The last flower that could be sown isn't given
  // away.
  static void ConsumeLastFlowerWithWindowTip(const EntityList& data, Delegate<void()> successCall,
                                             Delegate<void()> failCall = {});
  static void ConsumeLastFlowerWithWindowTip(const EntityData& data, Delegate<void()> successCall,
                                             Delegate<void()> failCall = {});
  // The same question before the player buys what is missing: then the player's own flowers go together with
  // the bought ones.
  static void AskBeforeBuying(const EntityList& costs, const Delegate<void()>& buy);
};
