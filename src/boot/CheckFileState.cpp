/*
 * Turns the state of the version into nothing, a check of files, or a dialog behind which the
 * start-up stays. The check gathers in one map, keyed by file name, what both lists and the files
 * on disk say, and then derives from each entry whether to download, delete or keep. The lists
 * must be read before the folders, because only a file that fits the server's list is worth
 * hashing.
 */
#include "boot/CheckFileState.h"

#include "boot/CheckVersionFlow.h"
#include "boot/ListSignature.h"
#include "boot/NextRelease.h"
#include "boot/WWWHelper.h"
#include "config/AppConst.h"
#include "config/TextOf.h"
#include "core/basics/FileManager.h"
#include "core/basics/NotiConst.h"
#include "core/basics/Util.h"
#include "core/time/Defer.h"
#include "engine/messages/Tell.h"
#include "platform/base/Format.h"
#include "platform/base/Hash.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/device/WebRequest.h"

namespace Kel {

namespace {

// Other files that a download folder may contain beside the archives.
constexpr const char* NonstandardFile[] = {"BundleResources/BundleResources", "BundleLua/BundleLua"};

}  // namespace

Routine CheckFileState::DoFlow()
{
  switch (gm->VersionInfo()->GetResourceState()) {
    case ResourceVersionState::SameVersion:
      co_return;
    case ResourceVersionState::SmallVersion:
      co_await ResourceCheck();
      co_return;
    case ResourceVersionState::BigVersion:
      OpenVersionUpdateUrl();
      break;
    default:
      ChangeError();
  }
  // Never returning holds back `OnComplete`, so nothing that waits for this step goes on.
  for (;;) co_await Frame();  // the dialog ends the game
}

Routine CheckFileState::ResourceCheck()
{
  co_await ReadLists();
  if (!gm->IsUpdate()) co_return;
  // The download folder comes first: once a right copy is recorded from it, `CanBe` refuses the
  // one in the data path, which then needn't be read.
  co_await ParseReadWriteList(Util::DownloadFolder());
  co_await ParseReadWriteList(Util::DataPath());
  RefreshCheckInfoStatus();
}

Routine CheckFileState::ReadLists()
{
  random = CheckVersionFlow::TimeStamp();
  co_await ParseReadOnlyList();
  co_await ParseVersionInfoList();
}

Routine CheckFileState::ParseReadOnlyList()
{
  const auto request = WebRequest::Get(FileManager::formatAssetFullPath(AppConst::VersionFile));
  co_await *request;
  // `packageList_` stays empty after a failure, so no server list can pass as the package's own.
  if (!request->error().empty()) co_return;
  packageList_ = request->text();
  ListSignature::Remember(*packageList_);
  ParseFileInfoList(*packageList_, [this](const std::string& name, LocalResourceVersionInfo file) {
    m_CheckInfos[name].m_ReadOnlyInfo = std::move(file);
  });
}

Routine CheckFileState::ParseVersionInfoList()
{
  const std::string address = ResourceUrl() + AppConst::VersionFile;
  const Delegate<void(WebReconnection*)> onFailure(gm, &GameManager::OnReleaseFailed);
  WWWHelper list(address + "?v=" + random, gm, onFailure);
  co_await WaitFor(list);
  // Asks for the list again until its signature fits and it isn't older than one already
  // remembered. A list equal to the package's own can skip this, and a postponed update leaves the
  // loop with whatever text there is.
  while (ListSignature::IsAsked() && gm->IsUpdate() && !IsOfPackage(list.Text())) {
    WWWHelper signature(address + ".sig?v=" + random, gm, onFailure);
    co_await WaitFor(signature);
    const bool isSigned = ListSignature::Fits(list.Text(), signature.Text());
    if (isSigned && !ListSignature::IsOutdated(list.Text())) {
      ListSignature::Remember(list.Text());
      break;
    }
    Log::Write(Log::Level::Error, isSigned ? "the list of files was signed before one that the game has had"
                                           : "the list of files isn't signed by its makers");
    list.Refuse();
    co_await WaitFor(list);
  }
  // After a postponement the list may be incomplete or unverified, so nothing of it is used.
  if (!gm->IsUpdate()) co_return;
  ParseFileInfoList(list.Text(), [this](const std::string& name, LocalResourceVersionInfo file) {
    m_CheckInfos[name].m_VersionInfo = std::move(file);
  });
}

// The package's own list needs no signature, because nothing is downloaded for it.
bool CheckFileState::IsOfPackage(const std::string& list) const
{
  return list == packageList_ && !ListSignature::IsOutdated(list);
}

// Also ends when the player has postponed the update.
Routine CheckFileState::WaitFor(const WWWHelper& request)
{
  while (!request.IsDone() && gm->IsUpdate()) co_await Frame();
}

// Reads only some files in each frame, so that the loading screen keeps moving.
Routine CheckFileState::ParseReadWriteList(std::string folder)
{
  constexpr std::int64_t mostInAFrame = 4 * FileManager::MB;
  std::vector<std::string> files = Files::List(folder, AppConst::ExtName);
  for (const char* name : NonstandardFile) {
    if (Files::Exists(folder + "/" + name)) files.push_back(folder + "/" + name);
  }
  std::int64_t read = 0;
  for (size_t i = 0; i < files.size(); i++) {
    // Cuts off the folder and its slash, so that the key equals the name in the lists, such as
    // `BundleLua/BundleLua`.
    CheckInfo& info = m_CheckInfos[files[i].substr(folder.size() + 1)];
    const std::int64_t length = Files::Length(files[i]);
    const bool isRead = info.CanBe(length);
    // A copy that isn't worth reading mustn't replace the record of an earlier one, which may be
    // right.
    if (info.m_ReadWriteInfo && !isRead) continue;
    // An empty digest marks a copy that wasn't hashed. It can't become `StorageInReadWrite`,
    // because `CanBe` refused it for a missing entry, another length or a right file in the
    // package.
    info.m_ReadWriteInfo = {length, isRead ? Hash::Md5OfFile(files[i]) : ""};
    info.isGathered = folder == Util::DownloadFolder();
    if (isRead) read += length;
    // If files of 3 MB and 2 MB are read, the second brings the sum to 5 MB and ends the frame's
    // share. One large file is still read in a single frame.
    if (read < mostInAFrame) continue;
    read = 0;
    co_await Frame();
  }
}

// A line holds a name, a digest and a length: `a/b|AB12|120` gives `a/b` with the digest `ab12`
// and 120 bytes. Lines with fewer fields or without a valid length are skipped, and further fields
// are ignored.
void CheckFileState::ParseFileInfoList(const std::string& text, const FileCallback& callback)
{
  for (const std::string& line : Text::Split(text, "\n")) {
    const auto fields = Text::Split(line, "|");
    if (fields.size() < 3) continue;
    const auto length = Text::ToNumber<std::int64_t>(fields[2]);
    // Ignore names that lead out of the download folder.
    if (!length || !Files::Below(Util::DownloadFolder(), fields[0])) continue;
    callback(fields[0], {*length, Text::ToLower(Text::Trim(fields[1]))});
  }
}

void CheckFileState::RefreshCheckInfoStatus()
{
  for (auto& [name, info] : m_CheckInfos) {
    info.RefreshStatus();
    // `NeedUpdate` implies that `m_VersionInfo` is set, which `AddDownLoadUnit` relies on.
    if (info.Status == CheckStatus::NeedUpdate) AddDownLoadUnit(name, info);
    // The current version keeps its copy until the next version is complete.
    if (info.NeedRemove) Files::Delete(Util::DownloadFolder() + "/" + name);
    // This right copy was found in the data path, so it must still be kept for the next release.
    if (info.Status == CheckStatus::StorageInReadWrite && !info.isGathered) NextRelease::Keep(name);
  }
}

void CheckFileState::AddDownLoadUnit(const std::string& name, const CheckInfo& info)
{
  gm->AddDownLoadUnit({ResourceUrl() + name + "?v=" + random, name, info.m_VersionInfo->m_Length,
                       info.m_VersionInfo->m_HashCode});
}

std::string CheckFileState::ResourceUrl() const
{
  const ServerVersionInfo& info = *gm->VersionInfo();
  // Ends with a slash, since names are appended directly: base B, platform P and version 7 give
  // `B/P/7/`. A record without an address of its own uses `WebUrl`.
  return Format("{0}/{1}/{2}/", {info.ResourceUrl().empty() ? AppConst::WebUrl() : info.ResourceUrl(),
                                 AppConst::PlatformFile, info.GetResourceVersion()});
}

void CheckFileState::OpenVersionUpdateUrl()
{
  Tell::Confirm(NotiConst::APK_FORCE_UPDATE_TIP, [] {
    Application::OpenUrl(GameManager::Instance()->PackageUpdateUrl());
    Defer::Frames(1, &Application::Quit);
  });
}

void CheckFileState::ChangeError()
{
  Tell::Confirm(TextOf("channel error:{0}", {AppConst::Channel()}), &Application::Quit);
}

}  // namespace Kel
