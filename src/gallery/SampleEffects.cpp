/*
 * Lays out one cell for each member of FX in a centred grid and starts all the effects again every
 * second.
 */
#include "gallery/SampleEffects.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Label.h"
#include "ui/motion/EFX.h"

REFLECT(SampleEffects, Component, cell, columns, width, height)

void SampleEffects::Start()
{
  const auto& effects = DescribeEnum(FX()).members;
  // Rounds up, so that 10 effects in 4 columns get 3 rows.
  const int count = static_cast<int>(effects.size()), rows = (count + columns - 1) / columns;
  for (int i = 0; i < count; i++) {
    const auto made = cell->Clone(object());
    made->SetActive(true);
    // Centres the grid on this object: with 4 columns and 3 rows, the first cell lies at -465,
    // 116.
    made->localPosition = {(static_cast<float>(i % columns) - static_cast<float>(columns - 1) / 2) * width,
                           (static_cast<float>(rows - 1) / 2 - static_cast<float>(i / columns)) * height};
    made->Find("Name")->Get<Label>()->SetText(effects[i].first);
    places_.push_back(made);
  }
}

Routine SampleEffects::Play()
{
  // Gives Start the chance to fill places_ first.
  co_await Frame();
  while (true) {
    for (size_t i = 0; i < places_.size(); i++) {
      // The index is taken as the enum value, so this relies on FX counting from 0 without gaps,
      // in the order of its described members.
      const auto effect = static_cast<FX>(i);
      // The effect for a new level is made for the whole screen.
      const float scale = effect == FX::EF_dengjitisheng ? 0.07f : 1;
      EFX::Instance()->Attach(effect, places_[i], {}, 1, {scale, scale, scale});
    }
    co_await Seconds(1);
  }
}
