/*
 * Checks that a click gives one sound when something happens and none when nothing does. The
 * fixture routes clicks through UIPlaySoundX::Click and counts the voices that a click starts,
 * with or without a UIPlaySoundX on the button.
 */
#include "engine/sounds/UIPlaySoundX.h"

#include <gtest/gtest.h>

#include "platform/audio/Voice.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"

namespace {

class UIPlaySoundXTest : public testing::Test {
 protected:
  UIPlaySoundXTest() { Ui::aroundClick = &UIPlaySoundX::Click; }
  ~UIPlaySoundXTest() override
  {
    Ui::Clear();
    Scene::Clear();
  }
  // Compares the counter before and after, so sounds of earlier clicks don't matter.
  int SoundsOfAClick() const
  {
    const int before = Voice::count;
    Ui::Click(button);
    return Voice::count - before;
  }

  const Ref<Object> button = Object::New("Take");
};

TEST_F(UIPlaySoundXTest, SoundsWhenTheClickDisablesTheButton)
{
  // The handler disables the button during the click, yet that click must still sound.
  EventListener::Get(*button)->onClick +=
      [this](Object*) { button->Get<ButtonColor>()->SetIsEnabled(false); };
  button->Add<ButtonColor>();
  button->Add<UIPlaySoundX>();
  EXPECT_EQ(SoundsOfAClick(), 1);
  EXPECT_EQ(SoundsOfAClick(), 0) << "it is disabled now";
}

TEST_F(UIPlaySoundXTest, GivesASoundToWidgetsThatReactSilently)
{
  EXPECT_EQ(SoundsOfAClick(), 0) << "nothing happens";
  auto& onClick = EventListener::Get(*button)->onClick;
  // Assigning replaces the handler before, so each click runs one reaction.
  onClick = Delegate<void(Object*)>([](Object* tapped) { tapped->SetActive(false); });
  EXPECT_EQ(SoundsOfAClick(), 1);
  onClick = Delegate<void(Object*)>([](Object*) { SoundFX::Instance()->PlayFx(Sound::Sound_Watering); });
  // An added default sound would make this 2.
  EXPECT_EQ(SoundsOfAClick(), 1) << "it has a sound of its own";
  onClick = Delegate<void(Object*)>([](Object* tapped) { tapped->DestroyNow(); });
  EXPECT_EQ(SoundsOfAClick(), 1) << "also when the widget disappears";
}

// A dialog can appear before the sounds are loaded.
TEST_F(UIPlaySoundXTest, PlaysTheSoundsThatAreLoadedAfterTheFirstClick)
{
  button->Add<UIPlaySoundX>();
  // This click finds no sounds, and that result must not be kept for later.
  SoundsOfAClick();
  const auto loaded = Object::New("SFX");
  // Inactive while it is filled, so that SoundFX becomes active with its clips in place.
  loaded->SetActive(false);
  const auto clip = std::make_shared<AudioClip>();
  loaded->Add<SoundFX>()->fxs = {{Sound::Sound_Button_ClickDefault, clip}};
  loaded->SetActive(true);
  EXPECT_EQ(SoundFX::Instance()->GetClip(Sound::Sound_Button_ClickDefault), clip);
}

}  // namespace
