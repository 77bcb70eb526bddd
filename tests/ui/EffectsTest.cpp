/*
 * Attaches effects to a house and checks when they appear, where, how large, and when they are
 * gone. The constructor fills a small effect table, and TestWindows supplies the pictures. Attach
 * returns before a picture is there, so the tests call Load to bring it in and then let the clock
 * run. An effect can thus be ended, or lose its house, while it is still loading, and the later
 * tests cover this.
 */
#include "config/data/ground.h"
#include "platform/assets/Archive.h"
#include "tests/config/GameData.h"
#include "tests/engine/TestWindows.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/motion/EFX.h"

namespace {

class EffectsTest : public WidgetTest {
 protected:
  EffectsTest()
  {
    const auto row = [](int index, const char* name, int duration, double scale, double delay) {
      EffectConfig made;
      made.efIndex = index;
      made.name = name;
      made.duration = duration;
      made.scale = scale;
      made.randomDelay = delay;
      made.postions = {1, 2, 0};
      return made;
    };
    GameData()
        .Add<EffectConfig>({row(15, "EF_dikuaijiesuo", 2, 1, 0), row(16, "EF_dikuaijiesuo", 2, 3, 0.5),
                            row(1, "FX_ShouHuo", 0, 1, 0), row(2, "FX_huafenjiA01", 0, 1, 0)})
        .Use();
  }
  void Load()
  {
    // The twenty rounds take 0.02 s in all, too little for the delay of 0.5 s to run out.
    for (int i = 0; i < 20; i++) {
      Archive::OpenWaiting();
      time.Pass(0.001, 0.001);
    }
  }
  int Shown() const
  {
    int shown = 0;
    // An effect that is leaving may still be a child of the house, so it is left out here.
    for (const Object* effect : house->children()) shown += effect->activeSelf() && !effect->isLeaving();
    return shown;
  }

  const TestWindows windows{{{"EFX/EF_dikuaijiesuo", R"xml(<object name="Dust"/>)xml"},
                             {"EFX/FX_ShouHuo", R"xml(<object name="Petals"/>)xml"}}};
  const Ref<Object> house = Object::New("House");
  EFX* const effects = EFX::Instance();
};

TEST_F(EffectsTest, FollowTheTable)
{
  // {16} picks the row with scale 3 and the delay. Its place (1, 2, 0) is added to the (0, 1, 0)
  // given here, and the grid of 4 by 2 doubles the scale to 6.
  effects->Attach(house, FX::EF_dikuaijiesuo, {0, 1, 0}, Grid(4, 2), {16});
  Load();
  ASSERT_EQ(house->childCount(), 1);
  const Ref<Object> dust = house->child(0);
  EXPECT_EQ(dust->localPosition, Vec3(1, 3, 0));
  EXPECT_EQ(dust->localScale, Vec3(6, 6, 6)) << "larger over a larger house";
  EXPECT_EQ(Shown(), 0) << "it begins later";
  time.Pass(0.6);
  EXPECT_EQ(Shown(), 1);
  // About 2.1 s have passed. Were the delay added to the duration of 2 s, the effect would last
  // until 2.5 s.
  time.Pass(1.5);
  EXPECT_FALSE(dust) << "the delay is a part of its time";

  // Without a choice of rows both rows of this name play.
  effects->Attach(house, FX::EF_dikuaijiesuo);
  Load();
  time.Pass(0.6);
  EXPECT_EQ(Shown(), 2);
  house->SetActive(false);
  house->SetActive(true);
  time.Pass(0.1);
  EXPECT_EQ(Shown(), 0) << "none survives being hidden";
}

TEST_F(EffectsTest, AreFoundAgain)
{
  // A last argument of 0 lets the effect stay until it is ended; 1 ends the other one within the 5
  // s below.
  const auto endless = effects->Attach(FX::FX_ShouHuo, house, {}, 0);
  const auto short1 = effects->Attach(FX::EF_dikuaijiesuo, house, {}, 1);
  endless->AdditionInfo = 7;
  Load();
  EXPECT_EQ(short1->Id, endless->Id + 1);
  EXPECT_EQ(Shown(), 2);
  EXPECT_EQ(endless->fx->localScale, Vec3(1, 1, 1));
  time.Pass(5);
  EXPECT_EQ(effects->Datas(), std::vector{endless});
  EXPECT_EQ(effects->Find([](const EFXData& data) { return data.AdditionInfo.ToText() == "7"; }).size(), 1u);
  effects->DestoryEFXByFX(FX::FX_ShouHuo);
  // It has been ended by the line above, so a second ending must do no harm.
  effects->DestoryEFX(endless);
  time.Pass(0.1);
  EXPECT_EQ(Shown(), 0);
  EXPECT_TRUE(effects->Datas().empty());
  EXPECT_FALSE(effects->Attach(FX::FX_guanmukanfaA01, house)) << "the table doesn't know it";

  // The house is destroyed while its effect is still loading.
  const auto late = effects->Attach(FX::FX_ShouHuo, house, {}, 0);
  // The picture then arrives for a house that is gone. Nothing may be attached, and ending the
  // effect afterwards must still work.
  house->DestroyNow();
  Load();
  effects->DestoryEFX(late);
  time.Pass(0.1);
  EXPECT_TRUE(effects->Datas().empty());
}

TEST_F(EffectsTest, EndedBeforeTheyComeDoNotCome)
{
  effects->DestoryEFX(effects->Attach(FX::FX_ShouHuo, house, {}, 0));
  EXPECT_TRUE(effects->Datas().empty());
  Load();
  EXPECT_EQ(Shown(), 0);

  // The table knows this effect, so Attach returns one. It is dropped once loading finds no
  // picture.
  EXPECT_TRUE(effects->Attach(FX::FX_huafenjiA01, house, {}, 0));
  Load();
  EXPECT_TRUE(effects->Datas().empty()) << "there is no picture of it";
}

}  // namespace
