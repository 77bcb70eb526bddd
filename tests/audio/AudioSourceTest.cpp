/*
 * Plays generated tones against a test clock and checks when AudioSource and UiSound report that
 * they are playing. The fixture gives each test a clock, an object and a source; a test sets a
 * clip, starts it and moves time on with Pass. Times are chosen clearly before or after a clip's
 * end, never right on it.
 */
#include "platform/audio/AudioSource.h"

#include <gtest/gtest.h>

#include <utility>

#include "platform/Platform.h"
#include "platform/audio/UiSound.h"
#include "platform/scene/Object.h"
#include "tests/TestTime.h"

namespace {

// Writes the lowest byte first, as WAV wants it: 4000 in two bytes becomes A0 0F.
void AppendNumber(std::string& bytes, std::uint32_t number, int size)
{
  for (int i = 0; i < size; i++) bytes += static_cast<char>(number >> (8 * i));
}

// A WAV file with a tone, mono, at 8000 Hz.
AudioClipPtr Tone(float seconds)
{
  // One second gives 8000 samples of two bytes, so the data takes 16000 bytes and the size after
  // "RIFF" is 16036, which leaves out the first eight bytes of the file.
  const auto count = static_cast<std::uint32_t>(seconds * 8000);
  std::string bytes = "RIFF";
  AppendNumber(bytes, 36 + count * 2, 4);
  bytes += "WAVEfmt ";
  AppendNumber(bytes, 16, 4);
  AppendNumber(bytes, 1, 2);
  AppendNumber(bytes, 1, 2);
  AppendNumber(bytes, 8000, 4);
  AppendNumber(bytes, 16000, 4);
  AppendNumber(bytes, 2, 2);
  AppendNumber(bytes, 16, 2);
  bytes += "data";
  AppendNumber(bytes, count * 2, 4);
  // Eight samples up and eight down make a square wave of 500 Hz. 61536 is -4000 in 16 bits.
  for (std::uint32_t i = 0; i < count; i++) AppendNumber(bytes, i % 16 < 8 ? 4000 : 61536, 2);
  auto clip = std::make_shared<AudioClip>();
  clip->bytes = bytes;
  return clip;
}

class AudioSourceTest : public testing::Test {
 protected:
  AudioSourceTest() { UiSound::Clear(); }  // removes sounds of tests with another clock
  // Runs before the members go, so the clock still exists while the scene is cleared.
  ~AudioSourceTest() override { Scene::Clear(); }

  // The order counts: the clock is in place before the source is made, and the source needs the
  // object.
  TestTime time;
  Ref<Object> object = Object::New("Truck");
  Ref<AudioSource> source = object->Add<AudioSource>();
};

}  // namespace

TEST_F(AudioSourceTest, PlaysToTheEndOrInALoop)
{
  source->clip = Tone(1);
  source->Play();
  time.Pass(0.8);
  EXPECT_TRUE(source->isPlaying());
  time.Pass(0.3);
  EXPECT_FALSE(source->isPlaying());

  source->loop = true;
  source->Play();
  time.Pass(5);
  EXPECT_TRUE(source->isPlaying());
  source->Stop();
  EXPECT_FALSE(source->isPlaying());
}

TEST_F(AudioSourceTest, APauseTakesNothingAway)
{
  source->clip = Tone(1);
  source->Play();
  // Half a second is left after the pause: 0.3 more still sounds, 0.6 is past the end.
  time.Pass(0.5);
  source->Pause();
  EXPECT_FALSE(source->isPlaying());
  time.Pass(5);
  source->UnPause();
  time.Pass(0.3);
  EXPECT_TRUE(source->isPlaying());
  time.Pass(0.3);
  EXPECT_FALSE(source->isPlaying());
}

TEST_F(AudioSourceTest, HidingTheObjectEndsAll)
{
  source->clip = Tone(1);
  source->playOnAwake = true;
  source->PlayOneShot(Tone(1));
  source->PlayOneShot(Tone(2));
  // Both one-second sounds would be over by now, so the two-second one-shot alone keeps the source
  // playing.
  time.Pass(1.5);
  EXPECT_TRUE(source->isPlaying());
  object->SetActive(false);
  EXPECT_FALSE(source->isPlaying());
  source->Play();
  EXPECT_FALSE(source->isPlaying());
  // Showing the object starts the clip because of playOnAwake; the one-shots were ended by hiding
  // it.
  object->SetActive(true);
  EXPECT_TRUE(source->isPlaying());
}

TEST_F(AudioSourceTest, EmptyAndBrokenClipsAreSilent)
{
  const auto broken = std::make_shared<AudioClip>();
  broken->bytes = "no sound";
  // No clip, a clip without bytes and one that isn't a sound. With loop set, a clip of no length
  // must not count as playing for ever.
  for (const AudioClipPtr& clip : {AudioClipPtr(), std::make_shared<AudioClip>(), broken}) {
    source->clip = clip;
    source->loop = true;
    source->Play();
    source->PlayOneShot(clip);
    EXPECT_FALSE(source->isPlaying());
  }
}

TEST_F(AudioSourceTest, PlaysLongMusicLikeOtherClips)
{
  source->clip = Tone(20);
  source->Play();
  time.Pass(15);
  source->Pause();
  time.Pass(15);
  source->UnPause();
  EXPECT_TRUE(source->isPlaying());
  // 15 + 6 seconds exceed the 20 of the clip; the pause between them doesn't count.
  time.Pass(6);
  EXPECT_FALSE(source->isPlaying());
}

TEST_F(AudioSourceTest, WhatSeveralAskForAtOnceIsPlayedOnce)
{
  const AudioClipPtr coin = Tone(1);
  const auto other = Object::New("Stand")->Add<AudioSource>();
  source->PlayOneShot(coin);
  other->PlayOneShot(coin);
  EXPECT_TRUE(source->isPlaying());
  EXPECT_FALSE(other->isPlaying());
  // The first coin still sounds, but a moment later the same clip may be played again by another
  // source.
  time.Pass(0.1);
  other->PlayOneShot(coin);
  EXPECT_TRUE(other->isPlaying());
}

TEST_F(AudioSourceTest, WidgetsAskThePlayersSwitch)
{
  // The switch is shared by all tests, so the old one is kept and put back at the end.
  const Delegate<bool()> ofGame = std::exchange(UiSound::allowed, [] { return false; });
  UiSound::Play(Tone(1));
  EXPECT_FALSE(UiSound::isPlaying());
  UiSound::allowed = {};
  // An empty switch allows sounds. With 2 as the last argument the one-second tone is over within
  // 0.6 seconds.
  UiSound::Play(Tone(1), 1, 2);
  EXPECT_TRUE(UiSound::isPlaying());
  time.Pass(0.6);
  EXPECT_FALSE(UiSound::isPlaying());
  UiSound::Play(Tone(1));
  Platform::Stop();
  EXPECT_FALSE(UiSound::isPlaying()) << "the next game, whose clock begins anew, would hear it for hours";
  UiSound::allowed = ofGame;
}
