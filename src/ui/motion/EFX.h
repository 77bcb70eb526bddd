#pragma once

#include <functional>
#include <optional>

#include "config/data/ground.h"
#include "core/basics/SingleInstance.h"
#include "core/grid/Grid.h"
#include "ui/motion/EFXData.h"

// Plays effects on things of the map and on widgets:
//   EFX::Instance()->Attach(house, FX::FX_fangzhijianzhuA01, {0, 1, 0}, Grid(3, 3));  // as the table says
//   EFX::Instance()->Attach(FX::FX_huafenjiA01, mill, {}, 0);                         // until removed
class EFX : public SingleInstance<EFX> {
  REFLECTED
 public:
  Ref<Object> effectParent;  // one feature may set an object here for another

  // Plays all effects of this kind in the table, or only those with these indexes. They are larger for a
  // larger thing.
  void Attach(const Ref<Object>& host, FX fx, Vec3 offset = {},
              const std::optional<Grid>& overrideSurrounding = {}, const std::vector<int>& ids = {});
  // Plays a single effect, which may be turned. None without a host or a row in the table. A scale of 0 means
  // 1, a duration of 0 means no end. `fixShader` isn't used.
  EFXDataPtr Attach(FX fx, const Ref<Object>& host, Vec3 offset = {}, float duration = 3, Vec3 scale = {},
                    bool fixShader = true, float delay = 0, const std::string& tname = "");
  EFXDataPtr Attach(FX fx, const Ref<Object>& host, Vec3 rot, Vec3 offset, float duration = 3,
                    Vec3 scale = {}, bool fixShader = true, float delay = 0, const std::string& tname = "");

  const std::vector<EFXDataPtr>& Datas() const { return mDatas; }
  std::vector<EFXDataPtr> Find(const std::function<bool(const EFXData&)>& predicate) const;
  void DestoryEFX(const EFXDataPtr& data);
  void DestoryEFXByFX(FX fx);
  void Forget(const EFXDataPtr& data);  // call it when the effect has ended

  // The rows of the table for this effect, or only those with these indexes.
  std::vector<const EffectConfig*> getCfgs(FX fx, const std::vector<int>& ids = {}) const;
  float getRatio(const Grid& g) const;

 private:
  int FEXId = 1;
  std::vector<EFXDataPtr> mDatas;  // the single effects that are running
};
