/*
 * Downloads the list of versions and gives `gm` the record of this channel together with the app's
 * version and the recorded content version. An empty or unreadable list and an unknown channel end
 * alike, without a record, and `ServerVersionInfo` is then built from that empty value.
 */
#include "boot/CheckVersionFlow.h"

#include "boot/WWWHelper.h"
#include "config/AppConst.h"
#include "config/InstalledTexts.h"
#include "config/UpdateStateManager.h"
#include "core/basics/NotiConst.h"
#include "items/town/DataUtility.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"

Routine CheckVersionFlow::DoFlow()
{
  InstalledTexts::Load();
  gm->SetProgress(NotiConst::VERSION_CHECK_ID, 0);
  co_await CheckVersionState();
}

Routine CheckVersionFlow::CheckVersionState()
{
  co_await ReadServerVersionInfo();
  gm->SetVersionInfo(std::make_shared<Kel::ServerVersionInfo>(
      versionInfo, Kel::AppConst::AppVersion(), Kel::UpdateStateManager::Instance().curResourceVersion));
}

Routine CheckVersionFlow::ReadServerVersionInfo()
{
  Kel::WWWHelper request(Kel::AppConst::WebUrl() + "/" + Kel::AppConst::VersionInfo + "?v=" + TimeStamp(), gm,
                         {gm, &Kel::GameManager::OnUpdateFailed});
  while (!request.IsDone()) co_await Frame();
  versionInfo = SearchVersionInfo(request.Text());
}

std::optional<CheckVersionFlow::Record> CheckVersionFlow::SearchVersionInfo(const std::string& text)
{
  if (text.empty()) return {};
  const std::string channel = Kel::AppConst::Channel();
  try {
    const auto list = DataUtility::CopyDataStructure<std::vector<Record>>(text);
    if (!list) return {};
    for (const Record& record : *list) {
      // The first match wins, and spaces around either name don't count.
      if (Text::Trim(record.Channel) == Text::Trim(channel)) return record;
    }
  } catch (const std::exception& error) {
    // A malformed list is logged and ends like one without this channel, instead of breaking the
    // start-up routine.
    Log::Write(Log::Level::Warning, std::string("the list of versions can't be read: ") + error.what());
  }
  return {};
}

std::string CheckVersionFlow::TimeStamp()
{
  const DateTime now = Clock::Now();
  // Converts to a 12-hour clock: 0 gives 12, 12 stays 12 and 13 gives 1. The next line pads a
  // single digit, so 13 ends as `01`.
  const std::string hour = std::to_string((now.hour() + 11) % 12 + 1);
  return now.ToText("yyyymmdd") + (hour.size() < 2 ? "0" : "") + hour + now.ToText("mmss");
}
