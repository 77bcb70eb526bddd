/*
 * Prepares the next content in the download folder and swaps it in for the present one. KeepAll
 * adds the present files that weren't downloaded, Install exchanges the folders, and TakeBack
 * moves installed content back to the download folder.
 */
#include "boot/NextRelease.h"

#include "config/AppConst.h"
#include "core/basics/Util.h"
#include "platform/base/Log.h"
#include "platform/device/Files.h"

namespace Kel {

namespace {

bool HasContent(const std::string& folder)
{
  return !Files::List(folder, AppConst::ExtName).empty();
}

}  // namespace

void NextRelease::Keep(const std::string& name)
{
  Files::Share(Util::DataPath() + "/" + name, Util::DownloadFolder() + "/" + name);
}

void NextRelease::KeepAll()
{
  const std::string present = Util::DataPath() + "/";
  for (const std::string& file : Files::List(Util::DataPath())) {
    const std::string name = file.substr(present.size());
    const bool isContent = name != AppConst::VersionInfo;
    // A file that is already in the download folder wins over the present one.
    if (isContent && !Files::Exists(Util::DownloadFolder() + "/" + name)) Keep(name);
  }
}

bool NextRelease::IsNeeded()
{
  return HasContent(Util::DownloadFolder()) || HasContent(Util::DataPath());
}

bool NextRelease::Install()
{
  const std::string present = Util::DataPath(), next = Util::DownloadFolder(), old = present + ".old";
  Files::MakeFolder(next);
  Files::Delete(old);
  // Comes before the moves, so that the new folder doesn't take its place with files that are only
  // partly written.
  Files::Flush(next);
  // If the game is killed between the two moves, the next start uses the package and completes the update
  // again.
  const bool isInstalled = Files::Move(present, old) && Files::Move(next, present);
  if (isInstalled) {
    Files::Delete(old);
  } else {
    Log::Write(Log::Level::Error, "the new content can't take its place in " + present);
    // Brings the old content back when only the second move failed.
    Files::Move(old, present);
  }
  return isInstalled;
}

bool NextRelease::TakeBack()
{
  // Without this test, a folder without content would replace what was downloaded.
  if (!HasContent(Util::DataPath())) return false;
  Files::Delete(Util::DownloadFolder());
  Files::Move(Util::DataPath(), Util::DownloadFolder());
  Files::MakeFolder(Util::DataPath());
  return true;
}

}  // namespace Kel
