/*
 * Works out a bouquet's cost, yield and experience from its row. Eight requirement lists are
 * joined into one list of parts, and each part gives one entry of material. These lists are built
 * at the first request and then kept, so the references returned stay valid as long as the object
 * lives.
 */
#include "production/bouquets/FlowerTableProductConfig.h"

#include "config/ConfigManager.h"

std::shared_ptr<IWorkmenProductConfig> FlowerTableProductConfig::Find(int produceId)
{
  const auto* row = ConfigManager::Find(&Vd_flower_arrangementConfig::flowerArrangementId, produceId);
  // The new object refers to the row and doesn't copy it, so the row must outlive it.
  return row ? std::make_shared<FlowerTableProductConfig>(*row) : nullptr;
}

int FlowerTableProductConfig::exp() const
{
  // The row's experience is per piece: 10 with a productCount of 3 gives 30. A count below 1 still
  // gives 10.
  return config.productCount >= 1 ? config.exp * config.productCount : config.exp;
}

// Ids without a row are left out. A part that is listed twice counts twice.
FlowerTableProductConfig::Parts FlowerTableProductConfig::GetNeedParts(const std::vector<int>& requireParts)
{
  Parts parts;
  for (const int id : requireParts) {
    const auto* part =
        id > 0 ? ConfigManager::Find(&Vd_flower_partConfig::flowerArrangementPartId, id) : nullptr;
    if (part) parts.push_back(part);
  }
  return parts;
}

const FlowerTableProductConfig::Parts& FlowerTableProductConfig::needParts() const
{
  if (mneedParts) return *mneedParts;
  mneedParts.emplace();
  for (const auto* group :
       {&config.flowerRequirement_1s, &config.flowerRequirement_2s, &config.flowerRequirement_3s,
        &config.flowerRequirement_4s, &config.flowerRequirement_5s, &config.flowerRequirement_6s,
        &config.flowerRequirement_7s, &config.flowerRequirement_8s}) {
    const Parts parts = GetNeedParts(*group);
    mneedParts->insert(mneedParts->end(), parts.begin(), parts.end());
  }
  return *mneedParts;
}

const EntityList& FlowerTableProductConfig::needMaterial() const
{
  if (mneedMaterial) return *mneedMaterial;
  mneedMaterial.emplace();
  // Entries for the same flower aren't merged: parts of 3 and 2 give two entries, which keeps this
  // list in step with needParts.
  for (const auto* part : needParts())
    mneedMaterial->emplace_back(EntityBehaviourType::Consume, part->flowerId, part->flowerCount);
  return *mneedMaterial;
}

const EntityList& FlowerTableProductConfig::produces() const
{
  if (!mproduces) mproduces = EntityList{iconEntity()};
  return *mproduces;
}

EntityData FlowerTableProductConfig::iconEntity() const
{
  return {EntityBehaviourType::Gain, config.itemDefId, config.productCount};
}
