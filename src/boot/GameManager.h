#pragma once

#include <memory>
#include <string>
#include <vector>

#include "boot/DownLoadFileUnit.h"
#include "boot/WebReconnection.h"
#include "config/ServerVersionInfo.h"
#include "core/KelSingleInstance.h"
#include "core/NotiData.h"
#include "platform/base/Asset.h"

namespace Kel {

// Runs the start-up, one step after another, and keeps what the steps hand on: the version found, the files
// to fetch. It also shows their progress and their dialogs.
class GameManager : public KelSingleInstance<GameManager> {
  REFLECTED
 public:
  std::vector<DownLoadFileUnit> DownLoadList;
  std::int64_t DownloadSize = 0;  // bytes of all of them

  void InitResource(const Delegate<void()>& initFinish);
  void SetProgress(const std::string& stage, float progress);
  void UpdateDownloadProgress(std::int64_t size);
  void DownloadTip(const std::string& size, const Delegate<void()>& callback);
  void OnUpdateFailed(WebReconnection* webReconnection);   // the player tries again
  void OnReleaseFailed(WebReconnection* webReconnection);  // or puts the update off
  void PutOffUpdate();   // until the next start; the version that is here is played
  void OnDataDamaged();  // there is no way on but another start
  // Looks once more, after a login. Only the last of several callers is answered.
  void CheckVersion(const Delegate<void(ResourceVersionState)>& callback);

  const ServerVersionInfo* VersionInfo() const { return ServerVersionInfo::Held(); }
  void SetVersionInfo(std::shared_ptr<ServerVersionInfo> info);
  bool IsUpdate() const { return VersionInfo() && VersionInfo()->IsUpdate(); }
  std::string PackageUpdateUrl() const;
  void AddDownLoadUnit(DownLoadFileUnit unit) { DownLoadList.push_back(std::move(unit)); }
  void ClearDownLoadData();
  void OnThreadCompleted(const NotiData& data);  // a download tells of a file that has come, or that it hangs

  // After the content has changed: the start goes on in a scene that is made of the new one.
  Routine OpenSceneAnew();
  bool HasBegun() const { return hasBegun; }

  void LoadAssetFileCallback(bool isOk, const AssetPtr& resultObj);  // puts a manager into the scene
  void LoadFinishCallback();

 private:
  void Init();
  Routine HotUpdate();
  Routine CheckAgain();
  void Answer(ResourceVersionState state);

  std::vector<std::string> m_downloadFiles;
  bool hasBegun = false;
  std::string putOffVersion;
  Delegate<void()> m_initFinish;
  Delegate<void(ResourceVersionState)> m_checkVersionCallback;
};

}  // namespace Kel
