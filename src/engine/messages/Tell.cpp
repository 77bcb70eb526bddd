/*
 * Turns ids into text and passes them to GlobalBubble, if there is one. The two functions that ask
 * or confirm only fill in a DialogParam and go through the same Dialog call, so its check and its
 * translation hold for them too.
 */
#include "engine/messages/Tell.h"

#include "config/TextOf.h"
#include "engine/messages/GlobalBubble.h"
#include "platform/base/Format.h"

void Tell::Message(const std::string& text, const Args& args)
{
  if (GlobalBubble::I) GlobalBubble::I->ShowMessage(TextOf(text, args));
}

void Tell::MessageAt(Vec2 pos, const std::string& text)
{
  if (GlobalBubble::I) GlobalBubble::I->ShowMessage(TextOf(text), pos);
}

void Tell::Dialog(const std::string& text, const Args& args)
{
  if (GlobalBubble::I) GlobalBubble::I->ShowDialog(TextOf(text, args));
}

void Tell::Dialog(const DialogParam& param)
{
  if (!GlobalBubble::I) return;
  // Only the message is translated here, in a copy because param is const; the keys for the button
  // texts go on unchanged.
  DialogParam shown = param;
  shown.msg = TextOf(param.msg);
  GlobalBubble::I->ShowDialog(shown);
}

void Tell::EndDialog(const std::string& text)
{
  const auto dialog = GlobalBubble::I ? GlobalBubble::I->Dialog : Ref<DialogBox>();
  // The text may be just a part of what is shown. A dialog with other words that has replaced it
  // stays open.
  if (dialog && dialog->Message->text().find(TextOf(text)) != std::string::npos)
    GlobalBubble::I->CloseDialog();
}

void Tell::AskToLose(const std::string& question, const std::string& loseText, const std::string& keepText,
                     const Delegate<void()>& lose, const Delegate<void()>& keep)
{
  // Closing and cancelling both run keep, so only the confirm button runs lose. The colors are the
  // reverse of the defaults, which puts red on that button.
  Dialog({.msg = question,
          .hasTopRightCloseBtn = false,
          .onClose = keep,
          .onConfirm = lose,
          .hasCancelBtn = true,
          .onCancel = keep,
          .replaceConfirmTxtKey = loseText,
          .confirmButtonColor = DialogParam::ButtonColor::Red,
          .replaceCancelTxtKey = keepText,
          .cancelButtonColor = DialogParam::ButtonColor::Green});
}

void Tell::Confirm(const std::string& text, const Delegate<void()>& onConfirm)
{
  Dialog({.msg = text,
          .hasTopRightCloseBtn = false,
          .onConfirm = onConfirm,
          .canCloseWhenClickBlankArea = false});
}

void Tell::Help(Object* button, const std::string& text)
{
  if (GlobalBubble::I) GlobalBubble::I->ShowHelpDialog(Ref<Object>(button), TextOf(text));
}

void Tell::Wait(float seconds)
{
  if (GlobalBubble::I) GlobalBubble::I->Wait(seconds);
}

void Tell::Continue()
{
  if (GlobalBubble::I) GlobalBubble::I->Continue();
}
