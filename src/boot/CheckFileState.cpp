#include "boot/CheckFileState.h"

#include "boot/AppConst.h"
#include "boot/CheckVersionFlow.h"
#include "boot/FileManager.h"
#include "boot/ListSignature.h"
#include "boot/NotiConst.h"
#include "boot/Util.h"
#include "boot/WWWHelper.h"
#include "engine/GlobalBubble.h"
#include "net/Defer.h"
#include "platform/base/Format.h"
#include "platform/base/Hash.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/device/WebRequest.h"

namespace Kel {

namespace {

// Files that a download folder may have beside the archives.
constexpr const char* NonstandardFile[] = {"BundleResources/BundleResources", "BundleLua/BundleLua"};

void ShowLastWord(const std::string& message, const Delegate<void()>& onConfirm)
{
  DialogParam dialog;
  dialog.msg = message;
  dialog.hasTopRightCloseBtn = false;
  dialog.canCloseWhenClickBlankArea = false;
  dialog.onConfirm = onConfirm;
  if (GlobalBubble::I) GlobalBubble::I->ShowDialog(dialog);
}

}  // namespace

Routine CheckFileState::DoFlow()
{
  switch (gm->VersionInfo()->GetResourceState()) {
    case ResourceVersionState::SameVersion:
      co_return;
    case ResourceVersionState::SmallVersion:
      co_await StartCoroutine(ResourceCheck());
      co_return;
    case ResourceVersionState::BigVersion:
      OpenVersionUpdateUrl();
      break;
    default:
      ChangeError();
  }
  for (;;) co_await Frame();  // the game ends with the dialog
}

Routine CheckFileState::ResourceCheck()
{
  random = CheckVersionFlow::TimeStamp();
  const Routine server = ParseVersionInfoList(), package = ParseReadOnlyList();
  ParseReadWriteList();
  StartCoroutine(package);
  StartCoroutine(server);
  co_await package;
  co_await server;
  RefreshCheckInfoStatus();
}

Routine CheckFileState::ParseReadOnlyList()
{
  const auto request = WebRequest::Get(FileManager::formatAssetFullPath(AppConst::VersionFile));
  co_await *request;
  if (!request->error().empty()) co_return;
  ParseFileInfoList(request->text(), [this](const std::string& name, CheckInfo::Stored file) {
    m_CheckInfos[name].readOnly = std::move(file);
  });
}

Routine CheckFileState::ParseVersionInfoList()
{
  const Delegate<void(WebReconnection*)> onFailure(gm, &GameManager::OnUpdateFailed);
  for (;;) {
    WWWHelper list(ResourceUrl() + AppConst::VersionFile + "?v=" + random, gm, onFailure);
    while (!list.IsDone()) co_await Frame();
    if (ListSignature::IsAsked()) {
      WWWHelper signature(ResourceUrl() + AppConst::VersionFile + ".sig?v=" + random, gm, onFailure);
      while (!signature.IsDone()) co_await Frame();
      if (!ListSignature::Fits(list.Text(), signature.Text())) {
        Log::Write(Log::Level::Error, "the list of files isn't signed by its makers");
        // The player may try again, perhaps in another network.
        bool isRetry = false;
        ShowLastWord(NotiConst::UPDATE_RES_FAIL_TIP, [&isRetry] { isRetry = true; });
        while (!isRetry) co_await Frame();
        continue;
      }
    }
    ParseFileInfoList(list.Text(), [this](const std::string& name, CheckInfo::Stored file) {
      m_CheckInfos[name].version = std::move(file);
    });
    co_return;
  }
}

void CheckFileState::ParseReadWriteList()
{
  const std::string folder = Util::DownloadFolder() + "/";
  const auto add = [&](const std::string& file) {
    const std::string md5 = Hash::Md5OfFile(file);
    if (!md5.empty()) m_CheckInfos[file.substr(folder.size())].readWrite = {Files::Length(file), md5};
  };
  for (const std::string& file : Files::List(Util::DownloadFolder(), AppConst::ExtName)) add(file);
  for (const char* name : NonstandardFile) {
    if (Files::Exists(folder + name)) add(folder + name);
  }
}

void CheckFileState::ParseFileInfoList(const std::string& text, const FileCallback& callback)
{
  for (const std::string& line : Text::Split(text, "\n")) {
    const auto fields = Text::Split(line, "|");
    if (fields.size() < 3) continue;
    const auto length = Text::ToNumber<std::int64_t>(fields[2]);
    // A name must not lead out of the folder into which the file goes.
    if (!length || !Files::Below(Util::DownloadFolder(), fields[0])) continue;
    callback(fields[0], {*length, Text::ToLower(Text::Trim(fields[1]))});
  }
}

void CheckFileState::RefreshCheckInfoStatus()
{
  for (auto& [name, info] : m_CheckInfos) {
    info.RefreshStatus();
    if (info.Status == CheckStatus::NeedUpdate) {
      gm->AddDownLoadUnit(
          {ResourceUrl() + name + "?v=" + random, name, info.version->length, info.version->md5});
    }
    if (info.NeedRemove) Files::Delete(Util::DownloadFolder() + "/" + name);
  }
}

std::string CheckFileState::ResourceUrl() const
{
  const ServerVersionInfo& info = *gm->VersionInfo();
  return Format("{0}/{1}/{2}/", {info.ResourceUrl().empty() ? AppConst::WebUrl() : info.ResourceUrl(),
                                 AppConst::PlatformFile, info.GetResourceVersion()});
}

void CheckFileState::OpenVersionUpdateUrl()
{
  ShowLastWord(NotiConst::APK_FORCE_UPDATE_TIP, [] {
    Application::OpenUrl(GameManager::Instance()->PackageUpdateUrl());
    Defer::Frames(1, &Application::Quit);
  });
}

void CheckFileState::ChangeError()
{
  ShowLastWord(Format("channel error:{0}", {AppConst::Channel()}), &Application::Quit);
}

}  // namespace Kel
