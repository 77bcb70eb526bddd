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
  mail = data.As<MailPtr>();
  if (!mail) return;
  const size_t things = mail->annexList.size();
  Title->SetText(Shortened(MailUnreadX::Title(*mail)));
  Time->SetText(MailUnreadX::Date(*mail));
  Num->SetText(std::to_string(things));
  Head->spriteName = MailUnreadX::Head(*mail);
  Enclosure->SetActive(things > 0 && !mail->bHaveRead);
  ShowTick();
  MailProxy* const letters = MailProxy::Automatic();
  const size_t count = (mail->bHaveRead ? letters->ReadList() : letters->unReadList()).size();
  if (realIndex + MailProxy::GetDataLimit >= static_cast<int>(count))
    Messenger::Broadcast(mail->bHaveRead ? MailEvent::DragReadPanelToEnd : MailEvent::DragUnreadPanelToEnd);
}

void MailItemDataWrap::ShowTick()
{
  if (!mail) return;
  Check->SetActive(mail->bHaveRead && MailProxy::Automatic()->bDeleteMode);
  Ok->SetActive(mail->bChecked);
  UpdateVisible();
}

void MailItemDataWrap::onClick(Object*)
{
  if (!mail) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  const bool isTicked = mail->bHaveRead && MailProxy::Automatic()->bDeleteMode;
  Messenger::Broadcast(isTicked ? MailEvent::SelectMailToDelete : MailEvent::OpenReadMailPanel, {mail});
}
