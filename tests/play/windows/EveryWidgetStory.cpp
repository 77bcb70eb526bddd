// Taps every widget that reacts, on the main screen and in the windows of the gallery. Each tap must have a
// sound.

#include <gtest/gtest.h>

#include <set>

#include "engine/messages/GlobalBubble.h"
#include "engine/sounds/UIPlaySoundX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "gallery/Finger.h"
#include "gallery/Samples.h"
#include "platform/audio/Voice.h"
#include "platform/base/Pattern.h"
#include "platform/input/HitTest.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Cover.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Toggle.h"
#include "platform/widgets/Ui.h"
#include "tests/play/game/GalleryTown.h"
#include "tests/play/game/Play.h"

namespace {

using KelEngine::UI::UIModule;

class EveryWidgetStory : public Play {
 protected:
  EveryWidgetStory() { Game::isCurious = true; }
  ~EveryWidgetStory() override
  {
    Game::isCurious = false;
    WindowName::SetSLoginPanel("LoginPanel");  // a button of the developers has chosen the other one
  }

  void Settle()
  {
    ASSERT_TRUE(game.Until([] { return UIModule::Instance()->LoadingUICount == 0; }));
    game.Rest(0.3);
  }
  // Closes everything that the last tap has opened, and comes back when it has led to the login.
  void TidyUp()
  {
    Settle();
    const bool isIn = !Game::IsLoginOpen() || game.LogIn("Robin");
    ASSERT_TRUE(isIn);
    UIModule::Instance()->CloseAllWindows(false);
    GlobalBubble::I->CloseDialog();
    GlobalBubble::I->HideHelpDialog();
    GlobalBubble::I->Continue();
    if (const auto shop = Scene::Find("UI Root/KitScreen"); shop->activeInScene()) shop->Send("Choose", 0);
  }
  // Opens the place again after a tap has closed or covered it, until everything in it was tapped.
  void TapAll(const std::string& place, const std::function<void()>& open)
  {
    for (size_t before = met.size() + 1; met.size() != before;) {
      before = met.size();
      TidyUp();
      open();
      while (const Ref<Object> widget = Next(place)) {
        const std::string path = widget->path();
        const int sounds = Voice::count;
        if (!game.Tap(widget)) break;  // the last tap has moved it away
        met.insert(Kind(path));
        EXPECT_GT(Voice::count, sounds) << path << " is silent";
        Settle();
      }
    }
  }
  // The same for all cells of a list, as it is enough to tap one of them.
  static std::string Kind(const std::string& path)
  {
    static const Pattern number("[0-9]+");
    return number.Replace(path, "");
  }
  // The next widget that wasn't tapped yet.
  Ref<Object> Next(const std::string& place)
  {
    const Ref<Object> parent = Scene::Find(place);
    if (!parent) return {};
    for (const auto& collider : parent->GetInChildren<Collider>(false)) {
      const Ref<Object> widget = collider->object();
      if (!collider->isOn() || !Reacts(*widget) || met.contains(Kind(widget->path()))) continue;
      const auto point = Finger::Find(*widget).point;
      if (!point || HitTest::Top(*Ui::camera(), *point) != collider) continue;
      return widget;
    }
    return {};
  }
  static bool Reacts(const Object& widget)
  {
    const bool isMask = widget.Get<Cover>() && widget.Get<UIPlaySoundX>();
    if (isMask || widget.Get<InputField>()) return false;
    const auto events = widget.Get<EventListener>();
    return widget.Get<Toggle>() || (events && !events->onClick.empty());
  }

  std::set<std::string> met;
};

TEST_F(EveryWidgetStory, AnswersATapWithASound)
{
  ASSERT_TRUE(game.LogIn("Robin", GalleryTown()));
  game.exceptions = {""};  // a tap may take or begin something
  TapAll("UI Root", [] {});
  for (const Sample& sample : Samples::Find("")) {
    TapAll("UI Root/" + sample.window, [&] {
      sample.Show();
      Settle();
      game.Rest(sample.seconds - 0.3);
    });
  }
  EXPECT_GT(met.size(), 300u);
}

}  // namespace
