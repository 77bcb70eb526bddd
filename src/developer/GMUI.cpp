/*
 * Turns the console's text fields and buttons into requests to the server and changes to the
 * running game. Gifts of money and experience go through Give, which changes the player's own
 * numbers in a callback, while GiveItem leaves that change to the request itself. Typed whole
 * numbers pass through Number, which shows a message and returns none when the text can't be read.
 */
#include "developer/GMUI.h"

#include <algorithm>

#include "developer/GM.h"
#include "developer/NetworkBehaviourRecorder.h"
#include "engine/messages/Tell.h"
#include "engine/windows/WindowName.h"
#include "guide/BeginnerGuidance.h"
#include "items/town/UserDataManager.h"
#include "map/things/ThingCtrller.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/device/Preferences.h"
#include "platform/drawing/Screen.h"
#include "session/DataManager.h"
#include "session/VisitInitReq.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(GMUI, UIBasePanel, CoinInput, DiamondInput, ExpInput, ActionIDInput, ItemCountInput, TargetUserId,
        TargetFramerate, MoveDelta, GuidanceStatus, DeviceDPI, m_lblSDK, GiveCoins, GiveGems, GiveExp,
        GiveItem, Visit, SwitchGuidance, PostBehaviours, PostFrameRates, SetFrameRate, SetMoveDelta,
        OnClickSDK)

namespace {

constexpr const char* chosenLogin = "GMUI_SDK_DATA";
constexpr const char *withAccount = "LoginPanel", *withName = "LoginPanelNoSDK";

}  // namespace

void GMUI::InitPanel()
{
  UIBasePanel::InitPanel();
  // On the first opening the current login window is stored as the choice, so the lines below have
  // a name to compare.
  if (!Preferences::Has(chosenLogin)) Preferences::SetText(chosenLogin, WindowName::SLoginPanel());
  const std::string chosen = Preferences::GetText(chosenLogin);
  // The label names the window that isn't chosen: with "LoginPanelNoSDK" stored it shows
  // "LoginPanel".
  if (chosen == withName) m_lblSDK->SetText(withAccount);
  if (chosen == withAccount) m_lblSDK->SetText(withName);
}

void GMUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  ShowGuidance();
  MoveDelta->SetText(Value(ThingCtrller::MoveDelta).ToText());
  constexpr float usual = 160, touch = 20;
  // A screen that reports no density counts as 160. The suggested distance grows with density: 320
  // gives 20 * 320 / 160 = 40.
  const float dpi = Screen::dpi > 0 ? Screen::dpi : usual;
  DeviceDPI->SetText(Format("Your DIP: {0}\nCB = [20 * DIP / 160] = {1:0.00}\nNow = {2}",
                            {dpi, touch * dpi / usual, ThingCtrller::MoveDelta}));
}

std::optional<int> GMUI::Number(const Ref<InputField>& field)
{
  const auto number = Text::ToNumber<int>(field->text());
  if (!number) Tell::Message("Please input valid integer");
  return number;
}

// --- gifts

// The player gets it only after the server has agreed.
void GMUI::Give(const char* entity, const Ref<InputField>& field, const Delegate<void(int count)>& given)
{
  const auto count = Number(field);
  if (!count) return;
  // The last argument is false, so the request doesn't apply the gift itself. `given` does that,
  // and with true the player's numbers would go up twice.
  std::make_shared<GM>(UserDataManager::Instance()->user->userId, entity, *count, false)
      ->SetImmediate(true)
      .Do([given, count] { given(*count); });
}

void GMUI::GiveCoins(Object* button)
{
  // The position is read at the click and copied into the callback, which runs later and doesn't
  // need the button any more.
  const Vec3 from = GameObjectExtends::GetScreenPosition(Ref<Object>(button));
  Give("721111000001", CoinInput, [from](int count) {
    UserDataManager::Instance()->AddCurrency(static_cast<int>(ItemType::Token), count, true, from);
  });
}

void GMUI::GiveGems(Object* button)
{
  const Vec3 from = GameObjectExtends::GetScreenPosition(Ref<Object>(button));
  Give("721010000001", DiamondInput, [from](int count) {
    UserDataManager::Instance()->AddCurrency(static_cast<int>(ItemType::Gem), count, true, from);
  });
}

void GMUI::GiveExp(Object* button)
{
  const Vec3 from = GameObjectExtends::GetScreenPosition(Ref<Object>(button));
  Give("721414000001", ExpInput,
       [from](int count) { UserDataManager::Automatic()->AddUserExp(count, true, from); });
}

void GMUI::GiveItem()
{
  const auto count = Number(ItemCountInput);
  if (!count) return;
  const std::string item = ActionIDInput->text();
  // An empty text needs its own test, because `all_of` is true for it. The id stays text, as one
  // like "721010000001" is too large for a 32-bit int.
  const bool isNumber =
      !item.empty() && std::ranges::all_of(item, [](char c) { return c >= '0' && c <= '9'; });
  if (!isNumber) return Tell::Message("Item id is invalid");
  // Here the last argument is true: the request hands the item to the game after the server's
  // success, so no callback is passed.
  std::make_shared<GM>(UserDataManager::Instance()->user->userId, item, *count, true)
      ->SetImmediate(true)
      .Do();
}

// --- the game

void GMUI::Visit()
{
  // This tests whether a number was read, not its value, so 0 counts as an id. The panel closes in
  // either case.
  if (const auto userId = Number(TargetUserId))
    DataManager::Instance()->EnterVisit(*userId, VisitInitReq::Trigger_GM);
  Close();
}

void GMUI::SwitchGuidance()
{
  auto* const guidance = BeginnerGuidance::Instance();
  guidance->SetIsEnable(!BeginnerGuidance::IsEnable());
  ShowGuidance();
  if (!BeginnerGuidance::IsEnable()) Close();
}

void GMUI::ShowGuidance()
{
  // The text names what the next click will do, not the present status.
  GuidanceStatus->SetText(BeginnerGuidance::IsEnable() ? "Disable" : "Enable");
}

void GMUI::PostBehaviours()
{
  NetworkBehaviourRecorder::Instance()->PostNetworkBehaviours();
}

void GMUI::PostFrameRates()
{
  NetworkBehaviourRecorder::Instance()->PostFrameRate();
}

void GMUI::SetFrameRate()
{
  if (const auto rate = Number(TargetFramerate)) Application::SetFrameRate(*rate);
  Close();
}

void GMUI::SetMoveDelta()
{
  const auto delta = Text::ToNumber<float>(MoveDelta->text());
  // Unlike the other fields this one takes fractions, so it is read as a float without Number.
  // Text that can't be read leaves the old value in place.
  if (delta) ThingCtrller::MoveDelta = *delta;
  if (!delta) Tell::Message("Please input a float value!");
  Close();
}

// Ends the game. At the next start it opens this login window.
void GMUI::OnClickSDK(bool isSdk)
{
  const std::string name = isSdk ? withAccount : withName;
  WindowName::SetSLoginPanel(name);
  Preferences::SetText(chosenLogin, name);
  // The choice is saved before quitting, because InitPanel reads it back at the next start.
  Preferences::Save();
  Application::Quit();
}
