#include "engine/messages/DialogBox.h"

#include <algorithm>

#include "config/TextOf.h"
#include "engine/sounds/SoundFX.h"
#include "engine/tools/UILabelX.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/input/Input.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Object.h"
#include "platform/scene/Show.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"

REFLECT(DialogBox, Component, X_Offset, CloseBtn, ConfirmBtn, CancelBtn, MaskListener, Message, ConfirmBtnTxt,
        CancelBtnTxt, Mask, m_ScrollView, Frame, Ground, ButtonsHeight)

namespace {

constexpr int smallestLetters = 24;
constexpr int widthStep = 16;
constexpr int mostLines = 10;

}  // namespace

void DialogBox::Go(const DialogParam& param)
{
  shown_++;
  if (!object()->activeInScene()) before_ = Ui::selected;
  object()->SetActive(true);
  Ui::Select(object());  // so that a text field behind it gets no keys
  Ui::ShowsNew(*object());
  ShowMessage(param);
  const bool hasConfirm = param.hasConfirmBtn || param.onConfirm;
  const bool hasCancel = param.hasCancelBtn || param.onCancel;
  isNote_ = ConfirmBtn && hasConfirm && !hasCancel && param.replaceConfirmTxtKey.empty();
  Show(CloseBtn, param.hasTopRightCloseBtn);
  Show(ConfirmBtn, hasConfirm);
  Show(CancelBtn, hasCancel);
  if (Mask) Mask->SetEnabled(param.hasMask);

  const auto answer = [this](const Delegate<void()>& callback) {
    return Delegate<void(Object*)>(this, [this, callback](Object*) { Answer(callback); });
  };
  const auto close = param.canCloseWhenClickBlankArea ? answer(param.onClose) : Delegate<void(Object*)>();
  if (MaskListener) MaskListener->onClick = close;
  // What only tells something has no buttons. The player taps it away.
  const bool isTold = !hasConfirm && !hasCancel;
  for (const auto& widget : Frame)
    EventListener::Get(*widget->object())->onClick = isTold ? close : Delegate<void(Object*)>();
  if (CloseBtn) CloseBtn->onClick = close;
  if (ConfirmBtn) ConfirmBtn->onClick = answer(param.onConfirm);
  if (CancelBtn) CancelBtn->onClick = answer(param.onCancel);

  // Nobody gets back what is lost here, so the button waits for somebody who has read the question.
  constexpr double timeToRead = 1;
  if (ConfirmBtn && param.confirmButtonColor == DialogParam::ButtonColor::Red)
    Ui::ShowsNew(*ConfirmBtn->object(), timeToRead);

  const std::string &yes = param.replaceConfirmTxtKey, &no = param.replaceCancelTxtKey;
  UILabelX::WhiteText(ConfirmBtnTxt, yes.empty() ? findText("common_button_ok", "Yes") : TextOf(yes));
  UILabelX::WhiteText(CancelBtnTxt, no.empty() ? findText("common_button_cancel", "No") : TextOf(no));
  updateBtnPos_(hasConfirm, hasCancel);
  ShowGround(hasConfirm || hasCancel);
  __UpdateBtnColor(param.confirmButtonColor, param.cancelButtonColor);
  SoundFX::Instance()->PlayFx(Sound::UI_DialogPopsUp);
}

// Enter taps OK. A question needs a real tap, as the player may lose or pay something.
void DialogBox::Update()
{
  const bool isEnter = Input::KeyDown("Return") || Input::KeyDown("Keypad Enter");
  if (!isEnter || !isNote_) return;
  constexpr int enterFinger = 1 << 16;  // no real finger has this number
  Input::Put(enterFinger, Ui::camera()->WorldToScreen(ConfirmBtn->object()->position()).xy());
  Input::Put(enterFinger, {});
}

// The player can go on writing, unless they have tapped an answer to a question, which may open another
// window.
void DialogBox::OnDisable()
{
  const bool isAnswered = !isNote_ && Ui::selected != object();
  if (!isAnswered && before_ && before_->activeInScene()) Ui::Select(before_);
}

void DialogBox::Leave()
{
  const auto isShown = [](const Ref<EventListener>& button) {
    return button && button->object()->activeInScene();
  };
  const bool canTapBeside = MaskListener && !MaskListener->onClick.empty();
  const auto& leaves = !canTapBeside && isShown(CancelBtn) ? CancelBtn
                       : isShown(CloseBtn)                 ? CloseBtn
                                                           : MaskListener;
  if (leaves) Ui::Click(leaves->object());
}

void DialogBox::ShowMessage(const DialogParam& param)
{
  if (!Message) return;
  // Writes the text in this size and returns its height.
  const auto write = [&](int fontSize, int width) {
    Message->fontSize = fontSize;
    Message->width = width;
    UILabelX::WhiteText(Message, Text::Replace(param.msg, "\\n", "\n"));
    return Message->height;
  };
  Message->alignment = param.alignment;
  if (!m_ScrollView) {
    write(param.fontSize, Message->width);
    return;
  }
  SetRoom(0);
  const Vec4 view = m_ScrollView->panel()->clipRegion;
  auto room = static_cast<int>(view.w);
  auto width = static_cast<int>(view.z);
  // For a long text first use smaller letters, then make the box higher, and let the player scroll only when
  // that isn't enough.
  int fontSize = param.fontSize;
  while (write(fontSize, width) > room && fontSize > smallestLetters) fontSize -= 2;
  if (const int wanted = Message->height; wanted > room) {
    Message->SetText("|");
    room = std::min(wanted, mostLines * Message->height);  // full lines, so that no line is cut
    SetRoom(room);
  }
  // Make all lines about equally long, so that no single word stands alone in the last line. Keep some room,
  // as letters are a little wider on other screen sizes.
  const int height = Message->height;
  const bool isOneLine = height < 2 * fontSize;
  while (!isOneLine && width > view.z / 2 && write(fontSize, width - 2 * widthStep) == height)
    width -= widthStep;
  write(fontSize, width);
  const bool scrolls = height > room;
  m_ScrollView->contentPivot = scrolls ? Pivot::Top : param.pivot;  // a text that scrolls begins at the top
  if (const auto& bar = m_ScrollView->verticalBar) bar->object()->SetActive(scrolls);
  m_ScrollView->ResetPosition();
  // A short text at the top keeps some distance from the edge.
  constexpr int margin = 16;
  if (!scrolls && param.pivot == Pivot::Top)
    m_ScrollView->MoveRelative({0, static_cast<float>(-std::min(margin, (room - height) / 2)), 0});
}

// With 0 the message keeps the height from the layout.
void DialogBox::SetRoom(int height)
{
  const auto panel = m_ScrollView->panel();
  const int by = height == 0 ? -raised_ : height - static_cast<int>(panel->clipRegion.w);
  const auto high = static_cast<float>(by);
  raised_ += by;
  for (const auto& widget : Frame) {
    widget->height += by;
    widget->object()->localPosition.y += high / 2;
  }
  panel->clipRegion.w += high;
  panel->object()->localPosition.y += high / 2;
  if (CloseBtn) CloseBtn->object()->localPosition.y += high;
}

void DialogBox::Answer(const Delegate<void()>& callback)
{
  const int answered = shown_;
  Guard(callback, callback);  // the box must close even if the callback throws
  // Keep the box open when the callback has already shown the next dialog in it.
  if (answered == shown_) object()->SetActive(false);
}

std::string DialogBox::findText(const std::string& key, const std::string& defaultStr) const
{
  const std::string found = TextOf(key);
  return found == key ? defaultStr : found;
}

void DialogBox::updateBtnPos_(bool hasConfirm, bool hasCancel)
{
  const float offset = hasConfirm && hasCancel ? X_Offset : 0;
  if (ConfirmBtn) ConfirmBtn->object()->localPosition.x = offset;
  if (CancelBtn) CancelBtn->object()->localPosition.x = -offset;
}

void DialogBox::__UpdateBtnColor(DialogParam::ButtonColor confirm, DialogParam::ButtonColor cancel)
{
  for (const auto& [button, color] : {std::pair(ConfirmBtn, confirm), std::pair(CancelBtn, cancel)}) {
    const auto sprite = button ? button->object()->Get<Sprite>() : Ref<Sprite>();
    const bool isGreen = color == DialogParam::ButtonColor::Green;
    if (sprite) sprite->spriteName = isGreen ? "common_button_speedUp" : "common_button_speedUp2";
  }
}

void DialogBox::ShowGround(bool hasButtons)
{
  if (std::exchange(hasGround_, hasButtons) == hasButtons) return;
  const int by = hasButtons ? ButtonsHeight : -ButtonsHeight;
  for (const auto& widget : Ground) {
    widget->height += by;
    widget->object()->localPosition.y -= static_cast<float>(by) / 2;
  }
}
