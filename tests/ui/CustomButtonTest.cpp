/*
 * Taps a button that can cost gems and checks what is paid, and that nobody pays by accident. The
 * player starts with 10 gems, and the two counters tell how often the button reported success or
 * failure. A price up to 4 is paid by one tap here, while 5 or more needs a second, separate tap
 * as confirmation. Pauses between taps matter, so the tests set them through Look, TapCalmly and
 * the clock. The last two tests cover a number editor with held buttons and an icon.
 */
#include "config/data/items.h"
#include "ui/parts/CustomButton.h"

#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Label.h"
#include "tests/TestTown.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/parts/CustomIcon.h"
#include "ui/parts/CustomNumEditor.h"

namespace {

constexpr int wood = 41020001;

class CustomButtonTest : public WidgetTest {
 protected:
  CustomButtonTest()
  {
    Module_item_defConfig row;
    row.itemDefId = wood;
    row.quickBuyCost = 1.5;
    town.tables.Add<Module_item_defConfig>({row});
    town.ack.profilePayment->money = 10;
    town.Enter();
    const auto object = AddBox("button", root, {}, 100, 40);
    price = Object::New("Count", object)->Add<Label>();
    Object::New("Name", object)->Add<Label>();
    button = object->Add<CustomButton>();
    button->successCallBack = [this](Object*) { successes++; };
    button->failCallBack = [this](Object*) { failures++; };
  }
  // A hidden label gives an empty text, so that no price can be told from a price of 0.
  std::string ShownPrice() const { return price->object()->activeSelf() ? price->text() : ""; }
  // The player sees the price in the second frame, and reads it.
  void Look()
  {
    for (int i = 0; i < 2; i++) Frame();
    time.Pass(1.5);
  }
  // Taps like a player who has seen what the last tap did.
  void TapCalmly()
  {
    // This frame lets the button take in the last tap before the time for reading starts.
    Frame();
    Look();
    Tap({0, 0});
  }
  static int Gems() { return UserDataManager::Instance()->userPayment->money; }

  TestTown town;
  Ref<CustomButton> button;
  Ref<Label> price;
  int successes = 0, failures = 0;
};

TEST_F(CustomButtonTest, PaysBeforeItSucceeds)
{
  EXPECT_EQ(ShownPrice(), "");
  TapCalmly();
  EXPECT_EQ(successes, 1);

  button->SetNeedMoney(0);
  EXPECT_EQ(ShownPrice(), "0");
  button->SetNeedMoney(4);
  TapCalmly();
  EXPECT_EQ(Gems(), 6);
  button->buttonState = CustomButton::HINT_STATE;
  TapCalmly();
  EXPECT_EQ(Gems(), 6);
  EXPECT_EQ(failures, 1);
  button->buttonState = CustomButton::HEALTH_STATE;

  button->SetBuyItemInfo(wood, 3);
  // Three pieces at 1.5 make 4.5, which is rounded up to 5.
  EXPECT_EQ(ShownPrice(), "5");
  // The first tap asks and the second pays 5 of the 6 gems.
  for (int i = 0; i < 2; i++) TapCalmly();
  EXPECT_EQ(Gems(), 1);
  EXPECT_EQ(ItemProxy::Instance()->GetItemCount(wood), 3);
  // One gem can't pay 5, so this tap counts as a failure and takes nothing.
  TapCalmly();
  EXPECT_EQ(std::vector({successes, failures, Gems()}), std::vector({3, 2, 1}));

  button->SetNeedMoney(1);
  EXPECT_EQ(ShownPrice(), "1");
  button->SetBtnEnable(false);
  TapCalmly();
  EXPECT_EQ(successes, 3);
  EXPECT_EQ(button->object()->Get<Sprite>()->color.r, 0);
  button->SetBActive(false);
  EXPECT_FALSE(button->object()->activeSelf());
}

// The machine shows four frames a second, and each half of a double tap takes two of them.
TEST_F(CustomButtonTest, PaysNothingForADoubleTapOnASlowMachine)
{
  constexpr double frame = 0.25;
  button->SetNeedMoney(5);
  Frame();
  Look();
  // Both taps are queued before the first update. The loop below then runs four frames, for press,
  // release, press and release.
  for (int tap = 0; tap < 2; tap++) {
    Put({0, 0});
    Input::Put(0, {});
  }
  for (int i = 0; i < 4; i++) {
    Input::Update();
    Ui::ProcessTouches();
    time.Pass(frame, frame);
  }
  EXPECT_EQ(Gems(), 10);
  EXPECT_EQ(successes, 0);
}

// A double tap pays once, and a higher price needs two separate taps.
TEST_F(CustomButtonTest, PaysOnlyWhatIsMeant)
{
  button->SetNeedMoney(4);
  TapCalmly();
  // Comes right after the payment, so it is taken for the second half of a double tap.
  Tap({0, 0});
  EXPECT_EQ(Gems(), 6);

  button->SetNeedMoney(5);
  TapCalmly();
  Tap({0, 0});
  EXPECT_EQ(Gems(), 6) << "a double tap";
  TapCalmly();
  EXPECT_EQ(Gems(), 1);
  EXPECT_EQ(std::vector({successes, failures}), std::vector({2, 0}));

  UserDataManager::Instance()->userPayment->money = 20;
  button->SetNeedMoney(1);
  Look();
  // The button is 100 wide, so this tap misses it. It must not make the next one look like the
  // second half of a double tap.
  Tap({400, 0});
  Tap({0, 0});
  EXPECT_EQ(Gems(), 19) << "after a tap beside it";
  UserDataManager::Instance()->userPayment->money = 20;
  button->SetNeedMoney(5);
  TapCalmly();
  time.Pass(5);
  // After 5 s the earlier tap no longer counts as the question, so this one only asks again.
  TapCalmly();
  EXPECT_EQ(Gems(), 20) << "the first tap is long ago";
  button->SetNeedMoney(6);
  // A yes to 5 is no yes to 6, so this tap asks anew. It does cover the 5 that follows, as that is
  // less.
  TapCalmly();
  EXPECT_EQ(Gems(), 20) << "the price has risen";
  button->SetNeedMoney(5);
  TapCalmly();
  EXPECT_EQ(Gems(), 15) << "the price falls while the player waits";
}

// When a product is finished, the next one gets its button.
TEST_F(CustomButtonTest, TakesNoGemForATapOnWhatWasFree)
{
  button->ShowPriceOfWait(0);
  Look();
  button->ShowPriceOfWait(2);
  // The player has read 0 and taps just as the price becomes 2. Without time to read the new
  // price, the tap must not pay.
  Tap({0, 0});
  EXPECT_EQ(Gems(), 10);
  Look();
  button->ShowPriceOfWait(1);
  Tap({0, 0});
  EXPECT_EQ(Gems(), 9) << "a price that falls needs no time";
}

// After a payment the button offers the next thing. The second half of a slow double click doesn't pay for
// it, and the button shakes. But taps that go on pay for a whole queue.
TEST_F(CustomButtonTest, PaysOnceForASlowDoubleClick)
{
  const auto isShaking = [this] {
    const auto shake = ValueTween::Find(*button->object(), ValueTween::Kind::Rotation);
    return shake && shake->isOn();
  };
  button->SetNeedMoney(1);
  Look();
  Tap({0, 0});
  // What counts is the time since the last payment: 0.6 s is too short and 0.8 s is enough. A
  // refused tap doesn't start the wait again, so of taps 0.5 s apart every second one pays, 1 s
  // after the last payment.
  for (const auto& [seconds, left] :
       {std::pair(0.6, 9), {2.0, 8}, {0.8, 7}, {0.8, 6}, {0.5, 6}, {0.5, 5}, {0.5, 5}, {0.5, 4}}) {
    const int before = Gems();
    time.Pass(seconds);
    Tap({0, 0});
    EXPECT_EQ(Gems(), left);
    // The button shakes exactly when a tap was refused, that is, when the gems stayed the same.
    EXPECT_EQ(isShaking(), left == before) << seconds;
  }
}

// The next thing costs more. Quick taps can't pay it, as nobody has read the question between them.
TEST_F(CustomButtonTest, PaysAHigherPriceOnlyForCalmTaps)
{
  button->SetNeedMoney(1);
  Look();
  Tap({0, 0});
  button->SetNeedMoney(5);
  Frame();
  // Taps 0.3 s apart neither pay nor count as the question. After them the first pause of 0.5 s
  // leaves 9 gems, and the next one brings the payment, 9 - 5 = 4.
  for (const auto& [seconds, left] :
       {std::pair(0.5, 9), {0.3, 9}, {0.3, 9}, {0.3, 9}, {0.3, 9}, {0.5, 9}, {0.5, 4}}) {
    time.Pass(seconds);
    Tap({0, 0});
    EXPECT_EQ(Gems(), left);
  }
}

TEST_F(CustomButtonTest, StepsANumberWhileItIsHeld)
{
  const auto editorObject = Object::New("editor", root);
  const auto sub = AddBox("SubButton", editorObject, {0, 100}, 40, 40);
  const auto add = AddBox("AddButton", editorObject, {100, 100}, 40, 40);
  sub->Add<CustomButton>();
  add->Add<CustomButton>();
  const auto number = Object::New("Num", editorObject)->Add<Label>();
  const auto editor = editorObject->Add<CustomNumEditor>();
  int told = 0;
  editor->changeNotify = [&](int value) { told = value; };
  // 9 lies above the upper limit 5, so it is cut to 5. The add button is then off, as there is
  // nothing left to add.
  editor->UpdateValue(9, 1, 5, 10);
  EXPECT_EQ(number->text(), "X5");
  EXPECT_EQ(told, 5);
  EXPECT_FALSE(add->Get<CustomButton>()->btnEnable());
  EXPECT_TRUE(sub->Get<CustomButton>()->btnEnable());

  const auto hold = [&](double seconds) {
    Put({0, 100});
    Frame();
    time.Pass(seconds, 0.01);
    Input::Put(0, {});
    Frame();
    return editor->Value;
  };
  EXPECT_EQ(hold(0.1), 4);
  // The last argument of UpdateValue sets the pace of a held button. At 10, a quarter of a second
  // goes from 4 to 2; at 0, a whole second only goes from 5 to 3.
  EXPECT_EQ(hold(0.25), 2);
  editor->UpdateValue(5, 1, 5, 0);
  EXPECT_EQ(hold(1), 3);
}

TEST_F(CustomButtonTest, ShowsWhatAnIconHas)
{
  const auto object = Object::New("icon", root);
  const auto picture = AddBox("UISprite", object, {}, 100, 100), empty = Object::New("Empty", object);
  const auto count = Object::New("Count", object)->Add<Label>();
  const auto icon = object->Add<CustomIcon>();
  // No sprite name has been set yet, so there is no picture to show.
  EXPECT_FALSE(picture->activeSelf());
  icon->SetSpriteName("i1");
  icon->SetCountString("3");
  icon->SetGray(true);
  EXPECT_TRUE(picture->activeSelf() && count->object()->activeSelf());
  EXPECT_EQ(picture->Get<Sprite>()->color.r, 0);
  icon->SetIsEmpty(true);
  EXPECT_TRUE(icon->isEmpty());
  EXPECT_FALSE(picture->activeSelf() || count->object()->activeSelf());
}

}  // namespace
