#pragma once

#include <gtest/gtest.h>

#include <map>

#include "config/AppSettings.h"
#include "engine/GlobalBubble.h"
#include "net/DataManager.h"
#include "net/Messenger.h"
#include "net/RequestPacker.h"
#include "net/RequestQueueManager.h"
#include "net/ServiceManager.h"
#include "platform/base/Json.h"
#include "tests/TestTime.h"
#include "tests/config/GameData.h"

inline void Set(const std::string& name, int value)
{
  AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString("TypeName\tValue\n\n" + name + "\t" +
                                                                         std::to_string(value));
}

// What one batch would have told the server: the names of its requests.
inline std::string NamesOf(const RequestPackerData& batch)
{
  std::string names;
  for (const auto& request : batch.RequestData()) names += request->APIName;
  return names;
}

// A session whose requests are answered by the test itself.
class RequestsTest : public testing::Test {
 protected:
  // Sends nothing, and remembers what it was given.
  struct Courier : RequestSender {
    explicit Courier(std::vector<std::string>& sent) : sent(sent) {}
    void Send(std::shared_ptr<RequestPackerData> data) override { sent.push_back(NamesOf(*data)); }
    void ForceSend(std::shared_ptr<RequestPackerData> data) override
    {
      sent.push_back("again " + NamesOf(*data));
    }
    void FinishSend() override {}
    std::vector<std::string>& sent;
  };

  RequestsTest()
  {
    for (const auto& [name, value] : std::map<std::string, int>{{"IsNetPacketMerged", 1},
                                                                {"Network_maxTryTime", 2},
                                                                {"Network_waitResponseTime", 10},
                                                                {"IsPost", 0},
                                                                {"IsZip", 0}}) {
      Set(name, value);
    }
    constexpr int silent = 1, dialog = 2, login = 3;
    GameData()
        .Add<Vd_errorcodeConfig>({{1, 501, silent, "a"}, {2, 502, dialog, "Sold {0}"}, {3, 503, login, "c"}})
        .Use();
    const auto bubble = Object::New("bubble");
    const auto box = Object::New("dialog", bubble);
    box->SetActive(false);
    message = Object::New("message", box)->Add<Label>();
    reconnect = Object::New("reconnect", bubble);
    reconnect->SetActive(false);
    bubble->Add<GlobalBubble>();
    GlobalBubble::I->Dialog = box->Add<DialogBox>();
    GlobalBubble::I->Dialog->Message = message;
    GlobalBubble::I->Reconnect = reconnect;
    Messenger::AddListener(DataStatusEvent::ResetNetworkStatus, onLogin);
    // What tests of other things have asked for.
    RequestPacker::Instance()->Clear();
    RequestQueueManager::Instance()->Dispose();
    ServiceManager::Instance()->SetSender(std::make_unique<Courier>(sent));
  }
  ~RequestsTest() override
  {
    Messenger::RemoveListener(DataStatusEvent::ResetNetworkStatus, onLogin);
    RequestQueueManager::Instance()->Dispose();
    RequestQueueManager::Instance()->GetQueue().ResetRepeatCount();
    Scene::Clear();
  }

  // Its end is written down: "a=1" for a reply with that number, "a!501" for a failure.
  void Ask(const std::string& name, bool isImmediate = true)
  {
    std::make_shared<Request>(name)
        ->SetImmediate(isImmediate)
        .Do([this, name](const Value& reply) { Note(name + "=" + reply.As<Json>().ToText()); },
            [this, name](int code, const std::string&) { Note(name + "!" + std::to_string(code)); });
  }
  void Note(const std::string& event) { events += (events.empty() ? "" : " ") + event; }
  static void Answer(const std::string& elements, int code = 0)
  {
    RequestQueueManager::Instance()->Handler(code, std::move(Json::Parse(elements)->list()));
  }
  std::string Shown() const { return message->object()->activeInScene() ? message->text() : ""; }

  TestTime time;
  std::vector<std::string> sent;
  std::string events;
  Ref<Label> message;
  Ref<Object> reconnect;
  int logins = 0;
  const CallbackDelegate onLogin = [this](const std::string&, const Args&) { logins++; };
};
