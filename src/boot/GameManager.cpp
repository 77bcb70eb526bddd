/*
 * Runs the start-up as a chain of steps in one routine and holds the data they share. InitResource
 * begins HotUpdate, which waits for one step after another and then calls the stored finish
 * callback. Failures are answered with dialogs, in which the player tries again, puts the update
 * off or leaves the game. The version data is held by ServerVersionInfo and replaced through
 * SetVersionInfo, which also keeps a postponed update postponed.
 */
#include "boot/GameManager.h"

#include "boot/CheckChangePackage.h"
#include "boot/CheckFileState.h"
#include "boot/CheckVersionFlow.h"
#include "boot/DefaultWebRequestManager.h"
#include "boot/InitResourceFlow.h"
#include "boot/StartDownLoadFlow.h"
#include "config/AppConst.h"
#include "config/TextOf.h"
#include "core/basics/FileManager.h"
#include "core/basics/NotiConst.h"
#include "core/time/Defer.h"
#include "engine/loaders/KAbstractResourceLoader.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIManager.h"
#include "platform/assets/Assets.h"
#include "platform/assets/Template.h"
#include "platform/base/Format.h"
#include "platform/widgets/Ui.h"
#include "sdk/JPushNotification.h"

REFLECT(Kel::GameManager, Component)

namespace Kel {

namespace {

// The player has to press one of the dialog's buttons: there is none in the corner, and a click
// beside the dialog doesn't close it.
DialogParam Question(const std::string& message, const Delegate<void()>& onConfirm)
{
  return {.msg = message,
          .hasTopRightCloseBtn = false,
          .onConfirm = onConfirm,
          .canCloseWhenClickBlankArea = false};
}

DialogParam UpdateFailed(const Ref<WebReconnection>& failed)
{
  return Question(NotiConst::UPDATE_RES_FAIL_TIP, [failed] {
    // The request can be gone by the time the player answers.
    if (failed) failed->Reconnection();
  });
}

void CheckOnceMore(const Delegate<void(ResourceVersionState)>& callback)
{
  GameManager::Instance()->CheckVersion(callback);
}

// Exists only for its side effect: while static data is set up, it gives ServerVersionInfo a way
// to call this class.
const bool checks = (ServerVersionInfo::CheckAgain = &CheckOnceMore, true);

}  // namespace

void GameManager::InitResource(const Delegate<void()>& initFinish)
{
  m_initFinish = initFinish;
  // A later call, from the scene that is loaded after an update, only replaces the callback. The
  // routine that is already running then finishes into the new scene and not into the old one.
  if (!std::exchange(hasBegun_, true)) Init();
}

void GameManager::Init()
{
  Application::SetNeverSleep(true);
  StartRoutine(HotUpdate());
}

Routine GameManager::HotUpdate()
{
  std::vector<std::unique_ptr<AFlower>> steps;
  steps.push_back(std::make_unique<CheckChangePackage>());
  // Without the update mode, only the package check and the loading of resources remain.
  if (AppConst::UpdateMode) {
    steps.push_back(std::make_unique<CheckVersionFlow>());
    steps.push_back(std::make_unique<CheckFileState>());
    steps.push_back(std::make_unique<StartDownLoadFlow>());
  }
  steps.push_back(std::make_unique<InitResourceFlow>());
  for (const auto& step : steps) {
    step->SetFlowState(this);
    // The variable keeps the routine alive while it is awaited.
    const Routine flow = step->OnFlow();
    co_await flow;
  }
  OnFinished();
}

void GameManager::OnFinished()
{
  m_initFinish();
}

void GameManager::SetProgress(const std::string& stage, float progress)
{
  const auto setBar = UIManager::Instance()->Loading(
      true, [] { UIManager::Instance()->CloseLoading(true); }, progress >= 1 ? "" : TextOf(stage), -1, true,
      false);
  setBar(progress);
}

void GameManager::UpdateDownloadProgress(std::int64_t size)
{
  // Whole percents, so the bar moves in steps: 1,500,000 of 4,000,000 bytes gives 37 and a
  // progress of 0.37. A total of 0 gives 0 and avoids a division by zero.
  const std::int64_t percent = DownloadSize > 0 ? size * 100 / DownloadSize : 0;
  SetProgress(
      TextOf(NotiConst::RESOURCE_UPDATE_ID, {FileManager::KBConversionMB(static_cast<float>(size)),
                                             FileManager::KBConversionMB(static_cast<float>(DownloadSize))}),
      static_cast<float>(percent) / 100);
}

void GameManager::DownloadTip(const std::string& size, const Delegate<void()>& callback)
{
  DialogParam dialog = Question(TextOf(NotiConst::REACHABLE_VIA_CARRIER_TIP, {size}), callback);
  // Refusing the download ends the game.
  dialog.onCancel = &Application::Quit;
  Tell::Dialog(dialog);
}

void GameManager::OnUpdateFailed(WebReconnection* webReconnection)
{
  const Ref<WebReconnection> failed(webReconnection);
  Defer::Seconds(1, [failed] { Tell::Dialog(UpdateFailed(failed)); });
}

void GameManager::OnReleaseFailed(WebReconnection* webReconnection)
{
  const Ref<WebReconnection> failed(webReconnection);
  const auto ask = [this, failed] {
    // The update may have been put off during the second of waiting, and then there is nothing
    // left to ask.
    if (!IsUpdate()) return;
    DialogParam dialog = UpdateFailed(failed);
    dialog.onCancel = {this, &GameManager::PutOffUpdate};
    dialog.replaceConfirmTxtKey = NotiConst::UPDATE_AGAIN;
    dialog.replaceCancelTxtKey = NotiConst::UPDATE_LATER;
    Tell::Dialog(dialog);
  };
  Defer::Seconds(1, {this, ask});
}

void GameManager::OnDataDamaged()
{
  Tell::Confirm(NotiConst::DAMAGED_DATA_TIP, &Application::Quit);
}

void GameManager::ClearDownLoadData()
{
  DownLoadList.clear();
  m_downloadFiles.clear();
}

void GameManager::OnThreadCompleted(const NotiData& data)
{
  if (data.evName == NotiConst::UPDATE_DOWNLOAD) m_downloadFiles.push_back(data.evParam.ToText());
  if (data.evName == NotiConst::UPDATE_TIMTOUT) OnUpdateFailed(data.evParam.As<Ref<WebReconnection>>().get());
}

void GameManager::PutOffUpdate()
{
  if (!IsUpdate()) return;
  // Must be set before SetVersionInfo, which compares with it and so tells the new object to stay
  // with the present version. That object is a copy because the held one can only be read.
  putOffVersion_ = VersionInfo()->GetResourceVersion();
  SetVersionInfo(std::make_shared<ServerVersionInfo>(*VersionInfo()));
  DefaultWebRequestManager::Instance()->Stop();
  ClearDownLoadData();
}

void GameManager::SetVersionInfo(std::shared_ptr<ServerVersionInfo> info)
{
  // This also catches a later check that finds the same release, so it stays put off, while a
  // different version isn't held back. The version is kept only in memory, so the next start
  // offers the update anew.
  if (!putOffVersion_.empty() && info->GetResourceVersion() == putOffVersion_) info->StayHere();
  ServerVersionInfo::Hold(std::move(info));
}

void GameManager::CheckVersion(const Delegate<void(ResourceVersionState)>& callback)
{
  m_checkVersionCallback = callback;
  // Here the callback runs before this method returns. Otherwise it runs when the routine has
  // finished its check.
  if (!AppConst::UpdateMode) return Answer(ResourceVersionState::SameVersion);
  StartRoutine(CheckAgain());
}

Routine GameManager::CheckAgain()
{
  CheckVersionFlow check;
  check.SetFlowState(this);
  const Routine flow = check.OnFlow();
  co_await flow;
  UIManager::Instance()->CloseLoading(true);  // the progress bar of this check
  Answer(VersionInfo()->GetResourceState());
}

void GameManager::Answer(ResourceVersionState state)
{
  // Taken out before the call, so that a callback which asks for another check doesn't lose the
  // new one it has just set.
  const auto callback = std::exchange(m_checkVersionCallback, {});
  callback(state);
}

std::string GameManager::PackageUpdateUrl() const
{
  return VersionInfo() ? VersionInfo()->GetPackageUpdateUrl() : "";
}

Routine GameManager::OpenSceneAnew()
{
  // What is loaded must be dropped before the scene is, or the old content could be used again.
  KelEngine::KAbstractResourceLoader::ForceDisposeAll();
  Assets::Forget();
  Assets::UseFonts();
  Scene::Load("Main");
  // The step that waits for this goes on a frame later, not in the middle of the change of scenes.
  co_await Frame();
}

void GameManager::LoadAssetFileCallback(bool, const AssetPtr& resultObj)
{
  // The cast decides, not the flag: a null or another kind of asset is passed over.
  const auto manager = std::dynamic_pointer_cast<Template>(resultObj);
  if (manager) Scene::Keep(manager->root->Clone());
}

void GameManager::LoadFinishCallback()
{
  JPushNotification::Instance()->Init();
  if (!Ui::root()) return;
  for (const char* manager : {"MapBubbleTipUIManager", "UIAnimationHelper"}) {
    // A manager that isn't in the scene is skipped.
    if (const auto found = Scene::Find(manager)) found->SetParent(Ui::root());
  }
}

}  // namespace Kel
