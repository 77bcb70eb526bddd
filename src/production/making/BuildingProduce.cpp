/*
 * Fills a list entry from config, which must not be null and must stay declared before
 * needMaterial and iconEntity.
 */
#include "production/making/BuildingProduce.h"

BuildingProduce::BuildingProduce(std::shared_ptr<IWorkmenProductConfig> tconfig,
                                 std::optional<EntityData> tdata, int producecount)
    : config(std::move(tconfig)),
      checkLockEntity(std::move(tdata)),
      ProduceCount(producecount),
      needMaterial(config->needMaterial()),
      iconEntity(config->iconEntity())
{
}
