#include "engine/WindowName.h"
#include "farm/PlantProxy.h"
#include "farm/TreeProxy.h"
#include "gallery/Samples.h"

namespace {

constexpr int bed = 2101, tulip = 40010001;

// What is sown now, or a while ago.
Args Crop(int secondsLeft)
{
  const auto crop = std::make_shared<PlantInfo>(PlantProxy::RowOf(tulip), Grid(48, 54),
                                                PlantProxy::Instance()->All().at(0)->itemInfo);
  crop->plant->harvestTime -= crop->cropConfig->growth - secondsLeft;
  return {bed, BuildablePtr(crop), PlantInfo::Stage::None, Value(), Value(), false};
}

const Samples farm{
    {WindowName::PlantUI,
     [] {
       return Args{bed, BuildablePtr(), PlantInfo::Stage::None, Value()};
     },
     "seeds"},
    {WindowName::PlantUI, [] { return Crop(17); }, "growing"},
    {WindowName::PlantUI, [] { return Crop(0); }, "ripe"},
};

}  // namespace
