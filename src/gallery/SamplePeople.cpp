/*
 * Builds a table of animated figures, with a column for each person and a row for each skin.
 */
#include "gallery/SamplePeople.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/skeleton/SkeletonAnimation.h"

REFLECT(SamplePeople, Component, people, animations)

void SamplePeople::Start()
{
  constexpr float across = 96, down = 150, size = 1.9f;
  for (size_t i = 0; i < people.size(); i++) {
    size_t row = 0;
    for (const auto& [skin, parts] : people[i]->skins) {
      const auto person = Object::New(people[i]->name + " " + skin, object())->Add<SkeletonAnimation>();
      // The second skin of the third person lies at 192, -150.
      person->object()->localPosition = {across * static_cast<float>(i), -down * static_cast<float>(row)};
      person->object()->localScale = {size, size, 1};
      person->pixelsPerUnit = 1;
      person->data = people[i];
      // The row starts at 0 for each person, so figures in the same row share an animation. There
      // must be at least one animation, as its number is the divisor here.
      person->Initialize(animations[row++ % animations.size()]);
      person->SetSkin(skin);
    }
  }
}
