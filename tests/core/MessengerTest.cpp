/*
 * Sends named events through the shared Messenger and checks who hears them, in what order, and
 * what happens when a listener fails or the list changes meanwhile. BaseCSEventHandler builds on
 * it, passing events to one handler or to a method for each event, and ConditionTrigger waits for
 * a set of names. Listeners stay registered between tests, so those which refer to local variables
 * are removed before their test ends.
 */
#include "core/news/Messenger.h"

#include <gtest/gtest.h>

#include "core/news/BaseCSEventHandler.h"
#include "core/news/ConditionTrigger.h"
#include "platform/base/Log.h"

namespace {

// An event without a text of its own is called `PondEvent::Ripple`, while Frog is known only as
// `pond_frog`.
EVENT_NAMES(PondEvent, Ripple, (Frog, "pond_frog"));

// Records the events that it gets.
class Ear : public BaseCSEventHandler {
 public:
  void handler(const std::string& eventType, const Args& param) override
  {
    heard += eventType + (param.empty() ? "" : param[0].ToText()) + " ";
  }
  std::string heard;
};

TEST(Messenger, ReachesListenersInTheirOrderAsOftenAsTheyJoined)
{
  std::string heard;
  const CallbackDelegate a = [&](const std::string&, const Args&) { heard += "a"; };
  const CallbackDelegate b = [&](const std::string&, const Args&) { heard += "b"; };
  for (const auto& listener : {a, b, a}) Messenger::AddListener("pond", listener);
  Messenger::Broadcast("pond");
  // Names are case-sensitive, and a broadcast that nobody listens to is no error.
  Messenger::Broadcast("Pond");
  EXPECT_EQ(heard, "aba");
  // Of two equal entries the last one goes: a, b, a becomes a, b, which adds "ab" to "aba".
  Messenger::RemoveListener("pond", a);
  // An unknown listener is ignored as long as the event has others. Once the event has none,
  // removal throws, as checked below.
  Messenger::RemoveListener("pond", [](const std::string&, const Args&) {});
  Messenger::Broadcast("pond");
  EXPECT_EQ(heard, "abaab");
  Messenger::RemoveListener("pond", a);
  Messenger::RemoveListener("pond", b);
  EXPECT_THROW(Messenger::RemoveListener("pond", b), Messenger::ListenerException);
}

TEST(Messenger, FinishesABroadcastWithThoseWhoWereThereAtItsStart)
{
  std::string heard;
  const CallbackDelegate late = [&](const std::string&, const Args&) { heard += "late "; };
  CallbackDelegate leaving;
  // The lambda removes itself through a reference to `leaving`, so the variable has to be declared
  // before it is assigned. The first round still reaches `last` but not yet `late`; the second
  // reaches `last`, then `late`.
  leaving = [&](const std::string&, const Args&) {
    heard += "leaving ";
    Messenger::RemoveListener("pond", leaving);
    Messenger::AddListener("pond", late);
  };
  const CallbackDelegate last = [&](const std::string&, const Args&) { heard += "last "; };
  Messenger::AddListener("pond", leaving);
  Messenger::AddListener("pond", last);
  Messenger::Broadcast("pond");
  EXPECT_EQ(heard, "leaving last ");
  Messenger::Broadcast("pond");
  EXPECT_EQ(heard, "leaving last last late ");
  Messenger::RemoveListener("pond", last);
  Messenger::RemoveListener("pond", late);
}

TEST(Messenger, GoesOnWhenAListenerFails)
{
  int heard = 0;
  const CallbackDelegate listeners[] = {
      [](const std::string&, const Args&) { throw std::runtime_error("no frog"); },
      [&](const std::string&, const Args&) { heard++; }};
  for (const auto& listener : listeners) Messenger::AddListener("pond", listener);
  // Tell returns false because one listener threw, yet the listener after it was still called.
  EXPECT_FALSE(Messenger::Tell("pond"));
  EXPECT_EQ(heard, 1);
  const std::string text = Log::lines().back().text;
  // The log names the function in which the failing lambda was written. GoogleTest makes that
  // class name from the suite and test names, so renaming this test changes the expected text.
  EXPECT_TRUE(text.ends_with("Messenger_GoesOnWhenAListenerFails_Test.TestBody: no frog")) << text;
  Messenger::RemoveListener("pond", listeners[0]);
  EXPECT_TRUE(Messenger::Tell("pond"));
  Messenger::RemoveListener("pond", listeners[1]);
}

TEST(BaseCSEventHandler, HearsAllNamesOfItsClass)
{
  Ear ear;
  ear.RegistEvent(PondEvent::All);
  Messenger::Broadcast("PondEvent::Ripple", {3});
  Messenger::Broadcast("pond_frog");
  Messenger::Broadcast("PondEvent::Frog");
  EXPECT_EQ(ear.heard, "PondEvent::Ripple3 pond_frog ");
  ear.Unregister();
  Messenger::Broadcast("pond_frog");
  EXPECT_EQ(ear.heard, "PondEvent::Ripple3 pond_frog ");
}

// Handles events with methods that have arguments of different types.
class Pond : public BaseCSEventHandler {
 public:
  Pond()
  {
    On("feed", &Pond::Feed);
    On("visit", &Pond::Visit);
    On("all", &Pond::All);
  }
  std::string heard;

 private:
  void Feed(int crumbs, const std::string& who) { heard += std::to_string(crumbs) + who + " "; }
  void Visit(const std::shared_ptr<std::string>& guest) { heard += *guest + " "; }
  void All(const Args& given) { heard += "all" + std::to_string(given.size()) + " "; }
};

TEST(BaseCSEventHandler, CallsTheMethodOfAnEvent)
{
  Pond pond;
  Messenger::Broadcast("feed", {3, "Robin", true});
  // Missing arguments get default values, here an empty name, and surplus ones such as `true`
  // above are dropped.
  Messenger::Broadcast("feed", {4});
  Messenger::Broadcast("visit", {std::make_shared<std::string>("frog")});
  // Visit dereferences its pointer, so its body must not run without a guest. The expected text
  // has only one "frog".
  Messenger::Broadcast("visit");  // without an argument
  Messenger::Broadcast("all", {1, 2});
  EXPECT_EQ(pond.heard, "3Robin 4 frog all2 ");
}

TEST(ConditionTrigger, FiresWhenTheLastConditionIsMet)
{
  int fired = 0;
  ConditionTrigger trigger;
  trigger.TriggerCallback = [&] { fired++; };
  trigger.RegisterCondition(PondEvent::All);
  const auto meet = [&](std::initializer_list<const char*> conditions) {
    for (const char* condition : conditions) trigger.Trigger(condition);
    return fired;
  };
  EXPECT_EQ(meet({"pond_frog", "pond_frog", "other"}), 0);
  // The first Ripple completes the set and fires. The second changes nothing, because another call
  // needs a Reset.
  EXPECT_EQ(meet({"PondEvent::Ripple", "PondEvent::Ripple"}), 1);
  trigger.Reset();
  EXPECT_EQ(meet({"PondEvent::Ripple", "pond_frog"}), 2);
  trigger.RegisterCondition("dawn");
  // There was no Reset, so Ripple still counts as met and only "dawn" was missing.
  EXPECT_EQ(meet({"pond_frog", "dawn"}), 3);
  trigger.Reset();
  trigger.Trigger("dawn");
  trigger.UnregisterCondition(PondEvent::All);  // removing the missing condition must not call anything
  EXPECT_EQ(fired, 3);
}

}  // namespace
