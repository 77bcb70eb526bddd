/*
 * Lends out countdown views from a pool, at most one for each target. GetUI prefers the view
 * already on that target, then a free one, and clones the prefab when neither exists. Recycled
 * views stay in the pool, and a session step returns them together.
 */
#include "building/SpeedUpUIHelper.h"

#include <algorithm>

#include "core/news/SessionParts.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "platform/assets/Template.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"

REFLECT(SpeedUpUIHelper, Component)

REGISTER SessionParts::Step(SessionStep::RecycleCountdowns,
                            [](const GameInitAck*) { SpeedUpUIHelper::Instance()->RecycleAllSpeedUpUI(); });

Ref<SpeedUpUI> SpeedUpUIHelper::GetUI(const Ref<Object>& target, int endTime, int speedUpId,
                                      const Delegate<void(int price)>& onSpeedUp)
{
  // Empty references must go first, because both searches below dereference each entry.
  std::erase_if(all_, [](const auto& ui) { return !ui; });
  auto found = std::find_if(all_.begin(), all_.end(), [&](const auto& ui) { return ui->Target() == target; });
  if (found == all_.end())
    found = std::find_if(all_.begin(), all_.end(), [](const auto& ui) { return ui->isFree(); });
  Ref<SpeedUpUI> ui = found == all_.end() ? Ref<SpeedUpUI>() : *found;
  if (!ui) {
    const auto loader = KelEngine::KStaticAssetLoader::Load("Views/SpeedUpUI.prefab.unity3d", {},
                                                            KelEngine::LoaderMode::Sync);
    const auto layout = loader ? std::dynamic_pointer_cast<Template>(loader->TheAsset()) : nullptr;
    // If the prefab can't be loaded, the caller gets an empty reference and must check it.
    if (!layout) return {};
    ui = layout->root->Clone(object())->Get<SpeedUpUI>();
    all_.push_back(ui);
  }
  // A view found on the same target also begins again, so new end time, id and callback replace
  // the old ones.
  ui->Begin(target, endTime, speedUpId, onSpeedUp);
  return ui;
}

void SpeedUpUIHelper::RecycleUI(const Ref<SpeedUpUI>& ui)
{
  if (ui) ui->Recycle();
}

void SpeedUpUIHelper::RecycleAllSpeedUpUI()
{
  for (const auto& ui : all_) RecycleUI(ui);
}

void SpeedUpUIHelper::SetDepth(int depth)
{
  if (const auto panel = object()->Get<Panel>()) panel->depth = depth;
}
