// Every thing in the town must react to a tap: with a sound, a window, or a text that tells why nothing
// happens.

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "map/ground/MapCtrller.h"
#include "platform/audio/AudioSource.h"
#include "platform/audio/UiSound.h"
#include "platform/widgets/Label.h"
#include "tests/play/game/GalleryTown.h"
#include "tests/play/game/Play.h"

namespace {

using KelEngine::UI::UIModule;

class EveryThingStory : public Play {
 protected:
  static std::set<std::string> OpenWindows()
  {
    std::set<std::string> open;
    for (const auto& [name, state] : UIModule::Instance()->Windows()) {
      if (UIModule::Instance()->IsOpen(name)) open.insert(name);
    }
    return open;
  }
  static bool IsHeard()
  {
    const auto sources = SoundFX::Instance()->object()->GetAll<AudioSource>();
    return UiSound::isPlaying() || std::ranges::any_of(sources, [](const auto& source) {
             return !source->loop && source->isPlaying();  // without the music
           });
  }
};

TEST_F(EveryThingStory, AnswersATap)
{
  ASSERT_TRUE(game.LogIn("Robin", GalleryTown()));
  game.exceptions = {""};  // a tap may take or begin something
  std::set<int> met;
  for (const ThingOnMapPtr& thing : MapCtrller::I->GetThingsOnMap([](const auto&) { return true; })) {
    if (!thing->Trans || met.contains(thing->DefID)) continue;
    UIModule::Instance()->CloseAllWindows(false);
    ASSERT_TRUE(game.Until([] { return !IsHeard(); })) << "a sound doesn't end";
    const auto before = OpenWindows();
    const std::string name = thing->Trans->path();
    if (!game.Tap(thing->Trans)) continue;  // it is hidden by another thing; maybe the next one isn't
    met.insert(thing->DefID);
    const bool isHeard = IsHeard();
    game.Rest(0.2);
    EXPECT_TRUE(isHeard || IsHeard() || OpenWindows() != before) << name << " says nothing";
  }
  EXPECT_GT(met.size(), 20u);
}

}  // namespace
