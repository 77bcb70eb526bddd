#pragma once

#include <memory>
#include <optional>

#include "config/data/items.h"
#include "production/making/IWorkmenProductConfig.h"
#include "production/making/WorkmenUtility.h"

// A bouquet, from its row of the game data. It is made of parts; each part is a number of flowers of one
// kind.
class FlowerTableProductConfig : public IWorkmenProductConfig {
 public:
  using Parts = std::vector<const Vd_flower_partConfig*>;

  explicit FlowerTableProductConfig(const Vd_flower_arrangementConfig& row) : config(row) {}
  static std::shared_ptr<IWorkmenProductConfig> Find(int produceId);

  int produceId() const override { return config.flowerArrangementId; }
  int produceTime() const override { return config.produceTime; }
  int exp() const override;
  const EntityList& needMaterial() const override;
  const EntityList& produces() const override;
  EntityData iconEntity() const override;
  int kind() const override { return WorkmenUtility::FlowerMakeTable; }

  const Parts& needParts() const;  // in the same order as `needMaterial`
  static Parts GetNeedParts(const std::vector<int>& requireParts);

 private:
  const Vd_flower_arrangementConfig& config;
  mutable std::optional<EntityList> mneedMaterial, mproduces;
  mutable std::optional<Parts> mneedParts;
};
