/*
 * Fills a row with a letter, and turns a click into either opening the letter or ticking it for
 * deletion. Which of the two depends on `bHaveRead` of the letter and `bDeleteMode` of
 * `MailProxy`, and the tick box follows the same rule. Filling a row near the end also broadcasts
 * an event on which `MailHandler` fetches more.
 */
#include "social/MailItemDataWrap.h"

#include <algorithm>

#include "config/SettingProxy.h"
#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "session/MailEvent.h"
#include "social/MailUnreadX.h"

REFLECT(MailItemDataWrap, DataWrapContentItem, Title, Time, Num, Head, Enclosure, Check, Ok)

namespace {

// Cuts a title that is too long for a row. Chinese characters are twice as wide as letters.
std::string Shortened(const std::string& title)
{
  constexpr int english = 1;
  constexpr char32_t firstWide = 0x2E80;
  int room = SettingProxy::Instance()->LanguageIndex() == english ? 30 : 28;
  std::u32string characters = Text::Characters(title);
  // The search uses up `room` as it goes and stops at the first character that no longer fits.
  // With a room of 28, 14 Chinese characters leave 0 and stay; a 15th makes it -2 and is cut with
  // everything after it.
  const auto end = std::ranges::find_if(characters, [&](char32_t one) {
    room -= one < firstWide ? 1 : 2;
    return room < 0;
  });
  if (end == characters.end()) return title;
  characters.erase(end, characters.end());
  return Text::FromCharacters(characters) + "…";
}

}  // namespace

void MailItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  mail_ = data.As<MailPtr>();
  if (!mail_) return;
  const size_t things = mail_->annexList.size();
  Title->SetText(Shortened(MailUnreadX::Title(*mail_)));
  Time->SetText(MailUnreadX::Date(*mail_));
  Num->SetText(std::to_string(things));
  Head->spriteName = MailUnreadX::Head(*mail_);
  // `annexList` is counted for read letters too, but their things have already been taken out, so
  // the mark is left off.
  Enclosure->SetActive(things > 0 && !mail_->bHaveRead);
  ShowTick();
  MailProxy* const letters = MailProxy::Automatic();
  const size_t count = (mail_->bHaveRead ? letters->ReadList() : letters->unReadList()).size();
  // With 40 letters and a limit of 10, each row from index 30 on broadcasts this when it is
  // filled. Repeats start no second request, because `MailHandler` returns while a page of that
  // list is being fetched.
  if (realIndex + MailProxy::GetDataLimit >= static_cast<int>(count))
    Messenger::Broadcast(mail_->bHaveRead ? MailEvent::DragReadPanelToEnd : MailEvent::DragUnreadPanelToEnd);
}

void MailItemDataWrap::ShowTick()
{
  if (!mail_) return;
  Check->SetActive(mail_->bHaveRead && MailProxy::Automatic()->bDeleteMode);
  Ok->SetActive(mail_->bChecked);
  UpdateVisible();
}

void MailItemDataWrap::onClick(Object*)
{
  if (!mail_) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  const bool isTicked = mail_->bHaveRead && MailProxy::Automatic()->bDeleteMode;
  Messenger::Broadcast(isTicked ? MailEvent::SelectMailToDelete : MailEvent::OpenReadMailPanel, {mail_});
}
