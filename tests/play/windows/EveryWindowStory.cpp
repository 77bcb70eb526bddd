// Opens every window as the gallery does. It must be readable and usable on all screens and in both
// languages.

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <map>
#include <set>

#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "gallery/Inspector.h"
#include "gallery/Samples.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Pattern.h"
#include "platform/drawing/SceneWalk.h"
#include "platform/drawing/Screen.h"
#include "platform/input/HitTest.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "tests/play/game/GalleryTown.h"
#include "tests/play/game/Play.h"

namespace {

using KelEngine::UI::UIModule;

struct Device {
  const char* language;
  int width, height;
};
constexpr Device devices[] = {{"en", 1280, 720},   {"en", 1024, 768},   {"en", 2400, 1080},
                              {"zhcn", 1280, 720}, {"zhcn", 1024, 768}, {"zhcn", 2400, 1080}};

// Finds the pictures of a window where a tap goes to what lies behind the window, and so may close it.
class Gaps : public SceneWalk {
 public:
  explicit Gaps(const Object& window) : SceneWalk(*Ui::camera()), window_(window) { Run(); }
  std::string found;

 private:
  void Visit(Object& object, const Spot& spot) override
  {
    // Light, and small signs at an edge that belong to what is beside them.
    static const std::set<std::string> ornaments{"mask",    "shadow", "rays",   "badge",
                                                 "pointer", "foot",   "marker", "way_down"};
    const auto sprite = object.Get<Sprite>();
    const ImagePtr image = sprite && sprite->isOn() ? sprite->shownImage() : nullptr;
    if (!image || ornaments.contains(image->name) || spot.alpha < 0.1f || Ui::WindowOf(object) != &window_)
      return;
    Rect place = Common(BoxAround(spot.placement, sprite->place()), camera_.view());
    if (spot.clip >= 0) place = Common(place, clips()[static_cast<size_t>(spot.clip)]);
    if (place.width <= 0 || place.height <= 0) return;
    const float x = place.width * 0.35f, y = place.height * 0.35f;
    const auto isGap = [&](Vec2 way) { return IsGap(place.center() + way); };
    if (std::ranges::any_of(std::array{Vec2(), Vec2(x, 0), Vec2(-x, 0), Vec2(0, y), Vec2(0, -y)}, isGap))
      found += object.path() + " lets a tap through\n";
  }
  bool IsGap(Vec2 world) const
  {
    const Vec2 point = camera_.WorldToScreen(Vec3(world)).xy();
    const auto hit = HitTest::Top(camera_, point);
    if (!hit || Ui::WindowOf(*hit->object()) != &window_) return true;
    // The mask ignores a tap on a gray button.
    return hit->object()->name == "UIMask" && !HitTest::GrayAt(camera_, point);
  }

  const Object& window_;
};

class EveryWindowStory : public Play, public testing::WithParamInterface<Device> {
 protected:
  void SetUp() override
  {
    ASSERT_TRUE(game.LogIn("Bloomfield", GalleryTown()));  // this is also the name of the town
    game.exceptions = {""};  // the samples use data that the server doesn't have
    if (!isEnglish) ChooseLanguage("Next", "音乐");
    Screen::SetResolution(GetParam().width, GetParam().height);
  }
  void TearDown() override
  {
    UIModule::Instance()->CloseAllWindows(false);
    if (!isEnglish && !HasFailure()) ChooseLanguage("Previous", "Music");
    Screen::SetResolution(width, height);
  }
  // Chooses the language in the settings, so some windows were already open before.
  void ChooseLanguage(const std::string& arrow, const std::string& music)
  {
    const std::string frame = "UI Root/SettingPanel/Frame/";
    ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Face"));
    ASSERT_TRUE(game.Tap(frame + "Tab2"));
    ASSERT_TRUE(game.Tap(frame + "Game/Language/" + arrow));
    const auto label = Scene::Find(frame + "Game/Music/Text")->Get<Label>();
    ASSERT_TRUE(game.Until([&] { return label->textModifier(label->text()) == music; }));
    UIModule::Instance()->CloseAllWindows(false);
  }
  void Open(const Sample& sample)
  {
    sample.Show();
    const auto wait = Scene::Find("UI Root/GlobalBubble/Wait");
    game.Until([&] { return UIModule::Instance()->LoadingUICount == 0 && !wait->activeInScene(); });
    game.Rest(sample.seconds - 0.6);
  }
  // Labels whose text has English words.
  static std::string EnglishIn(const Object& window)
  {
    static const Pattern word("[A-Z]{3}"),
        notToTranslate("\\[[^\\]]*\\]|[a-z]+@[a-z.]+|Verdania|Bloomfield|Cloverdale|Birchwater|\\dmin");
    std::string found;
    for (const auto& label : window.GetInChildren<Label>(false)) {
      const std::string all = label->textModifier ? label->textModifier(label->text()) : label->text();
      const std::string text = notToTranslate.Replace(all, "");
      // This label is outside the screen and only prepares letters.
      if (label->object()->name == "Letters") continue;
      if (label->enabled() && word.IsIn(text)) found += label->object()->path() + ": " + text + "\n";
    }
    return found;
  }

  const int width = Screen::width, height = Screen::height;
  const bool isEnglish = GetParam().language == std::string("en");
};

TEST_P(EveryWindowStory, CanBeReadAndTouched)
{
  // These windows may contain English texts: they show the texts that they are opened with, or names, or are
  // only for developers.
  const std::set<std::string> speaksEnglish{"BuySplitMaterialUI",
                                            "ConfirmPanel",
                                            "ContactUsPanel",
                                            "CreditsPanel",
                                            "SelectItemCountUI",
                                            "FlowerStandBuyItemUI",
                                            "SpeedUpWindowUI",
                                            "TrainStationPanel",
                                            "FriendSysUI",
                                            "MailPanel",
                                            "MailReadPanel",
                                            "RankBuildingPanel",
                                            "RankJournalUI",
                                            "RankJournalRecordUI",
                                            "RankJournalHistoryRecordUI",
                                            "TradingSystemUI",
                                            "COCUI",
                                            "COCGiftUI",
                                            "COCNoCOCUI",
                                            "COCBigOrderBonusUI",
                                            "COCBigOrderMemberLeaderboardUI",
                                            "MsgBoardPanel",
                                            "GMUI"};
  EXPECT_EQ(isEnglish ? "" : EnglishIn(*Ui::root()), "");
  for (const Sample& sample : Samples::Find("")) {
    Open(sample);
    const auto window = Scene::Find("UI Root/" + sample.window);
    ASSERT_TRUE(window) << sample.name();
    std::string faults = Gaps(*window).found;
    for (const std::string& fault : Inspector::Inspect(*window)) faults += fault + "\n";
    if (!isEnglish && !speaksEnglish.contains(sample.window)) faults += EnglishIn(*window);
    if (faults.empty()) continue;
    ADD_FAILURE() << sample.name() << ": " << faults;
    game.TakePicture("fault of " + sample.name(), Vec2(Screen::width, Screen::height));
  }
}

INSTANTIATE_TEST_SUITE_P(Devices, EveryWindowStory, testing::ValuesIn(devices), [](const auto& info) {
  return info.param.language + std::to_string(info.param.width);
});

class EveryListStory : public EveryWindowStory {
 protected:
  static constexpr float least = 10;  // shorter ways don't count

  // How far its content reaches beyond the view: {to the right, down}. Some lists begin at their end.
  static Vec2 Rest(const ScrollView& view)
  {
    if (!view.enabled() || !view.dragEnabled || !view.panel()) return {};
    const Bounds content = view.bounds();
    const Rect seen = view.panel()->clipRect();
    const auto beyond = [](float before, float after) { return after > before ? after : -before; };
    return {view.canMoveHorizontally() ? beyond(seen.x - content.min.x, content.max.x - seen.right()) : 0,
            view.canMoveVertically() ? beyond(content.max.y - seen.top(), seen.y - content.min.y) : 0};
  }
  // How far it moves during `action`, beginning at its start.
  static float Way(const Ref<ScrollView>& view, const std::function<void()>& action)
  {
    view->ResetPosition();
    const Vec3 before = view->object()->localPosition;
    action();
    return view && view->isOn() ? (view->object()->localPosition - before).length() : least;
  }
  void Drag(Vec2 from, Vec2 step)
  {
    constexpr int finger = 5;
    for (int i = 0; i < 4; i++) {
      Input::Put(finger, from + step * static_cast<float>(i));
      Scene::Step();
    }
    Input::Put(finger, {});
    Scene::Step();
  }
  void TurnWheel(Vec2 pointer, float notches)
  {
    Input::mousePosition = pointer;
    Input::TurnWheel(notches);
    game.Rest(0.3);
  }
  // Tries it from a raster of points. Returns those where the list stays still.
  std::string FindStill(const Ref<ScrollView>& view)
  {
    constexpr int columns = 6, rows = 4;
    view->ResetPosition();
    const Vec2 rest = Rest(*view);
    const float way = rest.x + rest.y > 0 ? 1 : -1;
    const Vec2 step = rest.y != 0 ? Vec2(0, 25 * way) : Vec2(-25 * way, 0);
    const auto corners = view->panel()->worldCorners();
    const Vec2 low = Ui::camera()->WorldToScreen(corners[0]).xy(),
               size = Ui::camera()->WorldToScreen(corners[2]).xy() - low;
    std::string still;
    // The server doesn't have the data of the sample, so its answer may shorten the list or close the window.
    for (int i = 0; i < columns * rows && view && view->isOn() && Rest(*view).length() > least; i++) {
      const Vec2 point = low + Vec2(size.x * (static_cast<float>(i % columns) + 0.5f) / columns,
                                    size.y * (static_cast<float>(i / columns) + 0.5f) / rows);
      const std::string at = std::to_string(i % columns) + "/" + std::to_string(i / columns) + " ";
      if (Way(view, [&] { Drag(point, step); }) < least) still += "finger " + at;
      if (view && Way(view, [&] { TurnWheel(point, -way); }) < least) still += "wheel " + at;
    }
    return still;
  }
};

TEST_P(EveryListStory, MovesWhereverItIsTouched)
{
  int lists = 0;
  for (const Sample& sample : Samples::Find("")) {
    Open(sample);
    const auto window = Scene::Find("UI Root/" + sample.window);
    ASSERT_TRUE(window) << sample.name();
    for (const auto& view : window->GetInChildren<ScrollView>(false)) {
      if (!view || Rest(*view).length() <= least) continue;
      lists++;
      const std::string path = view->object()->path();
      EXPECT_EQ(FindStill(view), "") << sample.name() << ": " << path;
    }
  }
  EXPECT_GT(lists, 12);
}

INSTANTIATE_TEST_SUITE_P(Devices, EveryListStory, testing::Values(devices[0]));

class EveryPriceStory : public EveryWindowStory {
 protected:
  // One tap on these buttons pays, uses or gives away something.
  const std::map<std::string, std::string> buttons{
      {"BuyMaterialPanel", "Frame/Buy"},
      {"BuySplitMaterialUI", "Frame/Confirm"},
      {"ConstructionOrderRefreshUI", "Root/Hurry"},
      {"ConstructionOrderUI", "Frame/Wish/Serve"},
      {"ConsumeMaterialPanel", "Frame/Yes"},
      {"FlowerLittleShopUI", "Frame/Goods/Counters"},
      {"FlowerMakeTablePanel", "Bottom/CenterAnchor/BtnMake"},
      {"FlowerStandBuyItemUI", "Frame/Ok"},
      {"LevelUnlockUI", "Frame/Open"},
      {"OrderPanel", "CenterAnchor/CompleteBtn"},
      {"PurchaseItemsUI", "Frame/Buy"},
      {"SelectItemCountUI", "Frame/Select"},
      {"StorageUpgradePanel", "Frame/Upgrade"},
      {"TradingSystemOffShelveUI", "Frame/TakeBack"},
      {"TrainStationPanel", "CenterAnchor/Luxury/Preview/CustomButton"}};
};

// The second tap of a quick hand may hit such a button before the player has read anything.
TEST_P(EveryPriceStory, IsReadBeforeATapCounts)
{
  game.Rest(3);
  const auto areOffersOver = [] { return !PopupProxy::Instance()->IsPopupStart; };
  ASSERT_TRUE(game.Until(areOffersOver));
  // Without these things some buttons would be gray.
  for (const int thing : {Ids::deed, Ids::flag, Ids::nails, Ids::brick, Ids::wood})
    ItemProxy::Instance()->AddItem(thing, 300);
  UserDataManager::Instance()->AddCurrency(Ids::coins, 10000, false);
  for (const auto& [window, button] : buttons) {
    SCOPED_TRACE(window);
    const auto isOpen = [window = window] { return UIModule::Instance()->IsOpen(window); };
    Input::lastTouch = Clock::realTime;  // as if the player had tapped something that opens it
    Samples::Find(window).front().Show();
    ASSERT_TRUE(game.Until(isOpen));
    game.Rest(0.1);
    const auto spot = Finger::Find(*Scene::Find("UI Root/" + window + "/" + button));
    ASSERT_TRUE(spot.point) << spot.obstacle;
    EXPECT_FALSE(Ui::TakesTap(*spot.point));
    const bool mustBeRead = window == "ConsumeMaterialPanel";
    for (const auto& close : Scene::Find("UI Root/" + window)->Get<UIBasePanel>()->CloseListeners) {
      EXPECT_NE(Ui::TakesTap(*Finger::Find(*close->object()).point), mustBeRead);
    }
    game.Rest(0.5);
    EXPECT_TRUE(Ui::TakesTap(*spot.point));
  }
}

INSTANTIATE_TEST_SUITE_P(Devices, EveryPriceStory, testing::Values(devices[0]));

}  // namespace
