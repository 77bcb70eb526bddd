/*
 * Loads effect layouts and puts copies of them on objects, in two ways. The version that starts
 * with the host plays the rows of the table and keeps no record of them. The versions that start
 * with the effect return an entry, which is in `mDatas` from the call until the effect is stopped,
 * fails to load or is destroyed. Loading may end later, so each callback checks again what it
 * needs. FXS then controls the time of the copy and reports its end through Forget.
 */
#include "ui/motion/EFX.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "platform/assets/Template.h"
#include "platform/base/Reflection.h"
#include "ui/motion/FXS.h"
#include "ui/parts/Utility.h"

REFLECT(EFX, Component)

namespace {

// Units of windows for one unit of the map, so that effects have about the same size in both.
constexpr float ofWidgets = 25;

using Loaded = std::function<void(const Ref<Object>& prefab)>;  // `prefab` is none when it can't be loaded

// Loaded effects are kept, so that they start at once the next time.
void Load(FX fx, const Loaded& loaded)
{
  // FX_ShouHuo, for example, is loaded from "EFX/FX_ShouHuo.prefab.unity3d".
  KelEngine::KStaticAssetLoader::Load("EFX/" + EnumName(fx) + ".prefab.unity3d",
                                      [loaded](bool isOk, const AssetPtr& asset) {
                                        // The callback also runs after a failure, with an empty
                                        // object, so that the caller can clean up.
                                        const auto layout = std::dynamic_pointer_cast<Template>(asset);
                                        loaded(isOk && layout ? layout->root : Ref<Object>());
                                      });
}

void SetLayers(Object& object, const std::string& layer)
{
  object.SetLayer(layer);
  for (Object* child : object.children()) SetLayers(*child, layer);
}

void SetScale(Object& effect, Vec3 scale)
{
  // The layer must be set before this. A scale of 2 becomes 50 on the "UI" layer and stays 2 on
  // others.
  effect.localScale = effect.layer() == "UI" ? scale * ofWidgets : scale;
}

}  // namespace

std::vector<const EffectConfig*> EFX::getCfgs(FX fx, const std::vector<int>& ids) const
{
  return ConfigManager::FindAll<EffectConfig>([&](const EffectConfig& row) {
    const bool isWanted = ids.empty() || std::find(ids.begin(), ids.end(), row.efIndex) != ids.end();
    return isWanted && row.name == EnumName(fx);
  });
}

void EFX::Attach(const Ref<Object>& host, FX fx, Vec3 offset, const std::optional<Grid>& overrideSurrounding,
                 const std::vector<int>& ids)
{
  for (const EffectConfig* row : getCfgs(fx, ids)) {
    // A row with scale 2 on a thing of 3 x 3 fields gives 2 * 1.5 = 3.
    const float scale =
        static_cast<float>(row->scale) * (overrideSurrounding ? getRatio(*overrideSurrounding) : 1);
    // Only the pointer to the row is kept, so the row must stay in place until loading has ended.
    Load(fx, [=](const Ref<Object>& prefab) {
      if (!prefab || !host) return;  // its object was destroyed while it was loaded
      const Ref<Object> effect = prefab->Clone();
      SetLayers(*effect, host->layer());
      effect->SetParent(host);
      effect->localPosition = Utility::DoubleArrayToVec3(row->postions) + offset;
      effect->localRotation = {};
      SetScale(*effect, {scale, scale, scale});
      effect->Add<FXS>()->Go(effect, static_cast<float>(row->randomDelay), static_cast<float>(row->duration));
    });
  }
}

EFXDataPtr EFX::Attach(FX fx, const Ref<Object>& host, Vec3 offset, float duration, Vec3 scale,
                       bool fixShader, float delay, const std::string& tname)
{
  return Attach(fx, host, {}, offset, duration, scale, fixShader, delay, tname);
}

EFXDataPtr EFX::Attach(FX fx, const Ref<Object>& host, Vec3 rot, Vec3 offset, float duration, Vec3 scale,
                       bool, float delay, const std::string& tname)
{
  // The table only decides whether the effect exists; no value of its rows is used here.
  if (!host || getCfgs(fx).empty()) return nullptr;
  const auto data = std::make_shared<EFXData>(fx, FEXId++);
  // Entered before loading, so that it can already be found and stopped in the meantime.
  mDatas.push_back(data);
  const Ref<EFX> self = this;
  // Layer and place are read now, because the host may be gone when the layout arrives.
  Load(fx, [=, layer = host->layer(), place = host->position() + offset](const Ref<Object>& prefab) {
    // It may have been stopped while it was loaded.
    const bool isWanted = self && std::ranges::count(self->mDatas, data) > 0;
    // After a failed load the entry must go, or it would count as running for good.
    if (isWanted && !prefab) self->Forget(data);
    if (!isWanted || !prefab) return;
    const Ref<Object> effect = prefab->Clone();
    if (!tname.empty()) effect->name = tname;
    SetLayers(*effect, layer);
    if (host) {
      effect->SetParent(host);
      effect->localPosition = offset;
    } else {
      // Without its host the effect still plays, at the place where it would have been at the time
      // of the call.
      effect->SetPosition(place);
    }
    effect->localRotation = rot;
    // The default scale has length 0 and becomes 1 on each axis.
    SetScale(*effect, scale.length() > 0 ? scale : Vec3(1, 1, 1));
    // From here on DestoryEFX can reach the object through `data`.
    data->Show(effect);
    effect->Add<FXS>()->Go(effect, delay, duration, data);
  });
  return data;
}

std::vector<EFXDataPtr> EFX::Find(const std::function<bool(const EFXData&)>& predicate) const
{
  std::vector<EFXDataPtr> found;
  std::copy_if(mDatas.begin(), mDatas.end(), std::back_inserter(found),
               [&](const EFXDataPtr& data) { return !predicate || predicate(*data); });
  return found;
}

void EFX::DestoryEFX(const EFXDataPtr& data)
{
  if (!data) return;
  if (data->fx) data->fx->Destroy();
  // Needed for an effect that is still loading: it has no object yet, and its callback gives up
  // when the entry is missing. If the entry is already gone, this does nothing.
  Forget(data);
}

void EFX::DestoryEFXByFX(FX fx)
{
  // Find returns a list of its own, so entries can be removed from `mDatas` during the loop.
  for (const EFXDataPtr& data : Find([fx](const EFXData& other) { return other.FXtype == fx; }))
    DestoryEFX(data);
}

void EFX::Forget(const EFXDataPtr& data)
{
  std::erase(mDatas, data);
}

float EFX::getRatio(const Grid& g) const
{
  // The longer side counts: 2 x 4 fields give 2, a single field gives 0.5.
  return static_cast<float>(std::max(g.X(), g.Y())) / 2;
}
