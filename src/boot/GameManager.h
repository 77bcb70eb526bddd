#pragma once

#include <memory>
#include <string>
#include <vector>

#include "boot/DownLoadFileUnit.h"
#include "boot/WebReconnection.h"
#include "config/ServerVersionInfo.h"
#include "core/basics/KelSingleInstance.h"
#include "core/basics/NotiData.h"
#include "platform/base/Asset.h"

namespace Kel {

// Runs the steps of the start-up one after another. It keeps the data that later steps need, such as the
// version and the files to download, and shows progress and dialogs.
class GameManager : public KelSingleInstance<GameManager> {
  REFLECTED
 public:
  std::vector<DownLoadFileUnit> DownLoadList;
  std::int64_t DownloadSize = 0;  // of all files in the list, in bytes

  void InitResource(const Delegate<void()>& initFinish);
  void SetProgress(const std::string& stage, float progress);
  void UpdateDownloadProgress(std::int64_t size);
  void DownloadTip(const std::string& size, const Delegate<void()>& callback);
  void OnUpdateFailed(WebReconnection* webReconnection);   // asks the player to try again
  void OnReleaseFailed(WebReconnection* webReconnection);  // the player may also postpone the update
  void PutOffUpdate();                                     // plays the current version until the next start
  void OnDataDamaged();                                    // the player can only restart the game
  // Checks the version again after a login. With several callers only the last one gets the answer.
  void CheckVersion(const Delegate<void(ResourceVersionState)>& callback);

  const ServerVersionInfo* VersionInfo() const { return ServerVersionInfo::Held(); }
  void SetVersionInfo(std::shared_ptr<ServerVersionInfo> info);
  bool IsUpdate() const { return VersionInfo() && VersionInfo()->IsUpdate(); }
  std::string PackageUpdateUrl() const;
  void AddDownLoadUnit(DownLoadFileUnit unit) { DownLoadList.push_back(std::move(unit)); }
  void ClearDownLoadData();
  // Called when a file was downloaded or a download has stopped.
  void OnThreadCompleted(const NotiData& data);

  // After an update this loads the scene again from the new content, and the start-up goes on there.
  Routine OpenSceneAnew();
  bool HasBegun() const { return hasBegun_; }

  void LoadAssetFileCallback(bool isOk, const AssetPtr& resultObj);  // puts a loaded manager into the scene
  void LoadFinishCallback();

 private:
  void Init();
  Routine HotUpdate();
  void OnFinished();
  Routine CheckAgain();
  void Answer(ResourceVersionState state);

  std::vector<std::string> m_downloadFiles;
  bool hasBegun_ = false;
  std::string putOffVersion_;
  Delegate<void()> m_initFinish;
  Delegate<void(ResourceVersionState)> m_checkVersionCallback;
};

}  // namespace Kel
