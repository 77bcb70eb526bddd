/*
 * Tests the life of objects and components: waking, cloning, destruction, messages, routines,
 * delayed calls and places in the world. `Teller` writes each step of its life into the global
 * `story`, so the order of events can be compared as one text. Objects come from `Tell` or
 * `Object::New`, `time` drives the frames, and the fixture empties both the story and the scene
 * around each test.
 */
#include "platform/scene/Scene.h"

#include <gtest/gtest.h>

#include "platform/base/Reflection.h"
#include "tests/TestTime.h"

namespace {

std::string story;  // what the methods below did, in order

class Teller : public Component {
  REFLECTED
 public:
  std::string word;
  Ref<Object> other;
  Event<> onHeard;
  void Hear(int times) { heard += times; }
  void HideSelf() { object()->SetActive(false); }
  int heard = 0;
  int updates = 0;

 protected:
  void Awake() override { story += word + "+ "; }
  void OnEnable() override { story += word + "on "; }
  void Start() override { story += word + "start "; }
  void Update() override { updates++; }
  void OnDisable() override { story += word + "off "; }
  void OnDestroy() override { story += word + "- "; }
};
REFLECT(Teller, Component, word, other, onHeard, Hear, HideSelf)

// When `SetWord` is called, takes the word that its source has then.
class Echo : public Component {
  REFLECTED
 public:
  Ref<Teller> source;
  const std::string& word() const { return word_; }
  // Ignores its argument on purpose of the test: the result shows whether `source` and its word
  // were there at the time of the call.
  void SetWord(const std::string&) { word_ = source ? source->word : ""; }

 private:
  std::string word_;
};
REFLECT(Echo, Component, source, (word, PROPERTY(word, SetWord)))

class SceneTest : public testing::Test {
 protected:
  // The story is global, so the text of an earlier test would otherwise remain.
  SceneTest() { story.clear(); }
  ~SceneTest() override { Scene::Clear(); }

  static Ref<Teller> Tell(const std::string& word, Ref<Object> parent = {})
  {
    const auto object = Object::New(word, parent);
    // Hidden before the component is added, so that `Awake` doesn't run until the word is set and
    // the object is shown.
    object->SetActive(false);
    const auto teller = object->Add<Teller>();
    teller->word = word;
    return teller;
  }

  TestTime time;
};

TEST_F(SceneTest, WakesOnceAndStartsBeforeTheFirstUpdate)
{
  const auto a = Tell("a");
  EXPECT_EQ(story, "");
  a->object()->SetActive(true);
  EXPECT_EQ(story, "a+ aon ");
  time.Pass(0.2);
  a->object()->SetActive(false);
  a->object()->SetActive(true);
  time.Pass(0.1);
  EXPECT_EQ(story, "a+ aon astart aoff aon ");
  // Two frames of 0.1 seconds before hiding and one after; `Start` isn't repeated in between.
  EXPECT_EQ(a->updates, 3);
}

TEST_F(SceneTest, ClonesASubtreeWithItsReferences)
{
  const auto a = Tell("a");
  const auto b = Tell("b", a->object());
  a->other = b->object();
  b->other = a->object();
  // A stored binding with the argument 3. In the clone it has to lead to the cloned teller, which
  // is why `a` itself must have heard nothing in the end.
  b->onHeard.bindings.push_back({Ref<Tracked>(a.get()), a->typeInfo().FindMethod("Hear"), {3}, false});
  b->onHeard += [&] { ADD_FAILURE() << "handlers added by code aren't copied"; };
  // Active itself, but its parent is hidden, so nothing wakes yet.
  b->object()->SetActive(true);
  const auto copy = a->object()->Clone();
  const auto copyOfA = copy->Get<Teller>();
  const auto copyOfB = copy->Find("b")->Get<Teller>();
  EXPECT_EQ(story, "");  // hidden like the component it was copied from
  // References within the subtree lead to the copies, not back to the originals.
  EXPECT_EQ(copyOfA->other, copyOfB->object());
  EXPECT_EQ(copyOfB->other, copy);
  copyOfB->onHeard();
  EXPECT_EQ(copyOfA->heard, 3);
  EXPECT_EQ(a->heard, 0);
  copy->SetActive(true);
  // The parent wakes and is enabled before its child.
  EXPECT_EQ(story, "a+ aon b+ bon ");
}

TEST_F(SceneTest, PropertiesOfACloneAreWrittenWhenAllItsFieldsAreThere)
{
  const auto root = Object::New("root");
  for (const std::string word : {"a", "b", "c", "d", "e", "f", "g", "h"}) {
    const auto echo = Object::New(word, root)->Add<Echo>();
    // Nobody calls `SetWord` on the originals, so their words stay empty. A clone can only match
    // its name if the property is written after its source and the source's word.
    echo->source = Tell(word, echo->object());
  }
  for (Object* child : root->Clone()->children()) EXPECT_EQ(child->Get<Echo>()->word(), child->name);
}

TEST_F(SceneTest, HandlesReadNoneFromTheMomentOfDestruction)
{
  const auto a = Tell("a");
  const auto b = Tell("b", a->object());
  const Ref<Object> object = a->object();
  a->object()->SetActive(true);
  b->object()->SetActive(true);
  object->Destroy();
  // Destruction waits for the frame, so the handle still holds right after the call.
  EXPECT_TRUE(object);
  time.Pass(0.1);
  EXPECT_FALSE(object);
  EXPECT_FALSE(b);
  // Both still start in that last frame. Then they are disabled from the parent down and destroyed
  // from the child up.
  EXPECT_EQ(story, "a+ aon b+ bon astart bstart aoff boff b- a- ");
}

TEST_F(SceneTest, SendsToHiddenObjectsAndBearsHidingOnTheWay)
{
  const auto a = Tell("a");
  a->object()->SetActive(true);
  const auto second = a->object()->Add<Teller>();
  // Both tellers are on the object, and the first one already hides it; the message and the later
  // ones must still arrive.
  a->object()->Send("HideSelf");
  a->object()->Send("Hear", 2);
  // A name that no component knows is passed over without an error.
  a->object()->Send("Unknown", 2);
  EXPECT_EQ(a->heard, 2);
  EXPECT_EQ(second->heard, 2);
  EXPECT_FALSE(a->object()->activeInScene());
}

// `log` is a reference, so the caller's string must live until the routine is done.
Routine Steps(std::string& log, bool nestedEndsAtOnce)
{
  log += "a";
  co_await Frame();
  log += "b";
  co_await Seconds(1);
  log += "c";
  const auto nested = [](std::string& log, bool atOnce) -> Routine {
    log += "<";
    if (!atOnce) co_await Frame();
    log += ">";
    // The error is kept in the nested routine and thrown again where the outer one waits for it.
    if (atOnce) throw std::runtime_error("x");
  };
  const Routine inner = nested(log, nestedEndsAtOnce);
  try {
    co_await inner;
    log += "d";
  } catch (const std::runtime_error& error) {
    log += error.what();
  }
}

TEST_F(SceneTest, RunsRoutinesFromWaitToWait)
{
  for (const bool atOnce : {false, true}) {
    const auto runner = Object::New("runner")->Add<Teller>();
    std::string log;
    const Routine routine = Steps(log, atOnce);
    runner->StartRoutine(routine);
    // `StartRoutine` runs the first part at once, up to the first wait.
    EXPECT_EQ(log, "a");
    time.Pass(0.1);
    EXPECT_EQ(log, "ab");
    time.Pass(0.9);
    EXPECT_EQ(log, "ab");
    // The wait of 1 second began at 0.1 and ends at 1.1. The last check was at 1.0; this goes on
    // to 1.15.
    time.Pass(0.15, 0.15);
    EXPECT_EQ(log,
              atOnce ? "abc<>" : "abc<");  // a routine that ends at once still takes the outer one a frame
    time.Pass(0.1);
    EXPECT_EQ(log, atOnce ? "abc<>x" : "abc<>d");
    EXPECT_TRUE(routine.done());
  }
}

TEST_F(SceneTest, EndsRoutinesWithTheirObjectButNotLaterCalls)
{
  // Its destructor shows when the routine's local variables are destroyed, which for an endless
  // loop happens only from outside.
  struct Local {
    int& ended;
    ~Local() { ended++; }
  };
  const auto runner = Object::New("runner")->Add<Teller>();
  int ended = 0, called = 0, steps = 0;
  const auto endless = [](int& ended, int& steps) -> Routine {
    const Local local{ended};
    for (;; steps++) co_await Frame();
  };
  runner->StartRoutine(endless(ended, steps));
  // Kept in a variable, because `CancelCalls` needs the same delegate to find the call.
  const Delegate<void()> call = [&] { called++; };
  runner->CallLater(0.5f, call);
  runner->CallLater(0.5f, [&] { called += 10; });
  runner->CancelCalls(call);
  time.Pass(0.3);
  EXPECT_EQ(steps, 3);
  runner->object()->SetActive(false);
  // Hiding ends the routine at once, without waiting for a frame.
  EXPECT_EQ(ended, 1);
  time.Pass(0.3);
  // The delayed call comes although the object is hidden. It adds 10, so the result also shows
  // that the cancelled call, which adds 1, didn't run.
  EXPECT_EQ(called, 10);
  runner->StartRoutine(endless(ended, steps));
  EXPECT_EQ(steps, 3);  // it doesn't begin on a hidden object
}

TEST_F(SceneTest, MayCancelFromWithinACall)
{
  const auto runner = Object::New("runner")->Add<Component>();
  int called = 0;
  const Delegate<void()> second = [&] { called++; };
  // Both calls are due at the same moment; the first one takes the second off the list while the
  // list is being worked through.
  runner->CallLater(0.1f, [&] {
    runner->CancelCalls(second);
    runner->StopRoutines();
  });
  runner->CallLater(0.1f, second);
  time.Pass(0.3);
  EXPECT_EQ(called, 0);
}

TEST_F(SceneTest, PlacesThingsInTheWorld)
{
  const auto outer = Object::New("outer");
  outer->localPosition = {10, 0, 5};
  outer->localScale = {-2, 2, 1};
  const auto inner = Object::New("inner", outer);
  inner->localPosition = {1, 1, -1};
  // Scaled, then moved: x = 10 - 2 * 1, y = 0 + 2 * 1, z = 5 - 1.
  EXPECT_EQ(inner->position(), Vec3(8, 2, 4));
  inner->SetPosition({10, 4, 0});
  // The way back divides by the scale: (4 - 0) / 2 = 2 for y and (0 - 5) / 1 = -5 for z.
  EXPECT_NEAR(inner->localPosition.y, 2, 1e-5);
  EXPECT_NEAR(inner->localPosition.z, -5, 1e-5);
  outer->localRotation.z = 90;
  const Vec3 there = inner->ToWorld({3, 4, 0});
  // With a mirrored and turned parent, the way out and back must still meet, apart from rounding.
  const Vec3 back = inner->ToLocal(there);
  EXPECT_NEAR(back.x, 3, 1e-4);
  EXPECT_NEAR(back.y, 4, 1e-4);
}

}  // namespace
