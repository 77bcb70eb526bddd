/*
 * Writes a message into one shared label and lets two tweens move and fade it, while a routine
 * empties the label after the fade. Because the label is shared, a new message must stop the
 * routine of the one before. Opening a dialog first fades a message that is old or says the same,
 * then hands the parameters to the dialog box. The other signs are objects switched on and off,
 * and the back key goes by which of them is shown.
 */
#include "engine/messages/GlobalBubble.h"

#include <algorithm>

#include "config/TextOf.h"
#include "engine/messages/ReadingTime.h"
#include "engine/messages/WhyNot.h"
#include "engine/sounds/UIPlaySoundX.h"
#include "engine/tools/TopBar.h"
#include "engine/tools/Words.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Ui.h"

REFLECT(GlobalBubble, Component, MsgLabel, MsgGround, Dialog, Reconnect, waitGo, dialogHelp)

Ref<GlobalBubble> GlobalBubble::I;

namespace {

constexpr float riseTime = 1.2f, fadeTime = 1.2f;
constexpr int margin = 16;  // of the bubble, above and below its text

bool IsShown(const Ref<Object>& part)
{
  return part && part->activeInScene();
}

bool IsShown(const Ref<Component>& part)
{
  return part && IsShown(part->object());
}

Routine ClearLater(Ref<Label> label, float seconds)
{
  co_await Seconds(seconds);
  if (label) label->SetText("");
}

}  // namespace

void GlobalBubble::Awake()
{
  I = this;
  Ui::aroundClick = &UIPlaySoundX::Click;
  Ui::onGrayTap = {this, &WhyNot::Answer};
}

void GlobalBubble::ShowMessage(const std::string& msg)
{
  ShowMessage(msg, Input::AveragePosition());
}

void GlobalBubble::ShowMessage(const std::string& msg, Vec2 pos)
{
  if (msg.empty() || !MsgLabel) return;
  told_ = Clock::realTime;
  // For a text without an id, this returns the text itself.
  MsgLabel->SetText(TextOf(msg));
  // Kept from the first message only, since later the label may have a narrower width that Balance
  // chose for an earlier text.
  if (widest_ == 0) widest_ = MsgLabel->width;
  Words::Balance(MsgLabel->width, widest_, [this] { return MsgLabel->textSize().y; });
  if (MsgGround) {
    const Vec2 text = MsgLabel->textSize();
    MsgGround->width = static_cast<int>(text.x) + 56;
    MsgGround->height = static_cast<int>(text.y) + 2 * margin;
  }
  const Ref<Object> label = MsgLabel->object();
  Vec3 start = Ui::ScreenToLocal(pos, *object());
  Vec3 end = start + Vec3(0, 150);
  // Near the left or right edge the message might leave the screen, so show it in the middle.
  if (start.x < -368 || start.x > 360) {
    start = {0, -250};
    end = {0, -100};
  }
  // Long messages may leave the screen even from further inside.
  const float room = (static_cast<float>(Screen::width) * Ui::pixelSize() - MsgLabel->textSize().x) / 2 - 40;
  // With 1000 units of screen and a text of 600, room is (1000 - 600) / 2 - 40 = 160, so x stays
  // between -160 and 160. A text too wide for any room is centered, as clamp needs a lower bound
  // that isn't above the upper one.
  start.x = end.x = room > 0 ? std::clamp(start.x, -room, room) : 0;
  // The message must not cover the counters at the top.
  constexpr float leastWay = 60;
  const float highest = Screen::uiHeight() / 2 - TopBar::height - MsgLabel->textSize().y / 2 - margin;
  end.y = std::min(end.y, highest);
  // Lowering the end could put it below the start. If the end drops from 500 to 400, a start at
  // 350 becomes 340, so the message still rises by 60.
  start.y = std::min(start.y, end.y - leastWay);
  label->localPosition = start;
  ValueTween::Begin(*label, ValueTween::Kind::Position, riseTime, {end.x, end.y, end.z, 0});
  ValueTween::Write(*label, ValueTween::Kind::Alpha, {1, 0, 0, 0});
  const float timeToRead = ReadingTime::Of(MsgLabel->text());
  ValueTween::Begin(*label, ValueTween::Kind::Alpha, fadeTime, {0, 0, 0, 0})->delay = timeToRead;
  // The routine of an earlier message would otherwise empty this one too soon. A text that takes 2
  // seconds to read is cleared after 3.2.
  StopRoutine(clearing_);
  clearing_ = ClearLater(MsgLabel, timeToRead + fadeTime);
  StartRoutine(clearing_);
}

void GlobalBubble::HideMessage(double youngest)
{
  constexpr float quickly = 0.15f;
  if (!MsgLabel || Clock::realTime < told_ + youngest) return;
  ValueTween::Begin(*MsgLabel->object(), ValueTween::Kind::Alpha, quickly, {0, 0, 0, 0})->delay = 0;
}

void GlobalBubble::ShowDialog(const DialogParam& param)
{
  Application::isHurried = false;  // the game now waits for the player
  // A message shown 0.2 seconds ago stays beside the dialog, unless both have the same words; then
  // it fades at once.
  const bool saysTheSame = MsgLabel && MsgLabel->text() == TextOf(param.msg);
  HideMessage(saysTheSame ? 0 : sameTap);
  if (Dialog) Dialog->Go(param);
}

void GlobalBubble::ShowDialog(const std::string& msg)
{
  DialogParam param;
  param.msg = msg;
  ShowDialog(param);
}

void GlobalBubble::CloseDialog()
{
  if (Dialog) Dialog->object()->SetActive(false);
}

void GlobalBubble::Wait(float second)
{
  if (waitGo) waitGo->SetActive(true);
  // Without this, a wait of 5 seconds begun one second after a wait of 3 would end after 2.
  CancelCalls({this, &GlobalBubble::Continue});  // of an earlier wait
  if (second != 0) CallLater(second, {this, &GlobalBubble::Continue});
}

void GlobalBubble::Continue()
{
  if (waitGo) waitGo->SetActive(false);
}

void GlobalBubble::ShowReconnect()
{
  if (Reconnect) Reconnect->SetActive(true);
}

void GlobalBubble::ShowHelpDialog(const std::string& content)
{
  if (dialogHelp) dialogHelp->Show(content);
}

void GlobalBubble::ShowHelpDialog(const Ref<Object>& button, const std::string& content)
{
  if (button && !button->Get<UIPlaySoundX>()) SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  ShowHelpDialog(content);
}

void GlobalBubble::HideHelpDialog()
{
  if (dialogHelp) dialogHelp->object()->SetActive(false);
}

bool GlobalBubble::IsOverWindows() const
{
  return IsShown(Reconnect) || IsShown(dialogHelp) || IsShown(Dialog) || IsShown(waitGo);
}

bool GlobalBubble::GoBack()
{
  if (!IsOverWindows()) return false;
  // The back key is used up here without closing anything, as it is while only the waiting sign is
  // shown.
  if (IsShown(Reconnect)) return true;
  if (IsShown(dialogHelp)) {
    HideHelpDialog();
  } else if (IsShown(Dialog)) {
    Dialog->Leave();
  }
  return true;
}
