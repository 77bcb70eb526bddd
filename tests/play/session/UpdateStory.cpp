/*
 * Starts a game with an older package against a server that offers a newer release, and checks
 * which of the two is played. One setting tells them apart: it is 10 in the package and 11 in the
 * release. SetUp builds both, then the tests damage, remove, sign or replace files, and Start()
 * plays one start and returns the setting it found. What was downloaded stays in the player's
 * folder between starts, so the order of starts within a test matters.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "boot/CheckDownloadFlow.h"
#include "config/EngineConfigs.h"
#include "config/UpdateStateManager.h"
#include "config/VadiriZuz.h"
#include "core/basics/Util.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/LoadingPanel.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "platform/assets/Archive.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/scene/Scene.h"
#include "tests/LaterRelease.h"
#include "tests/OpenPackage.h"
#include "tests/OpenedFiles.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"
#include "tests/play/game/Play.h"
#include "tools/pack/Package.h"
#include "tools/pack/Signer.h"

namespace {

constexpr const char* settings = "BundleResources/bundlesettinginfo/gameconfig/typedefine.txt.unity3d";
constexpr int before = 10, after = 11, none = 0;  // values of the setting that the release changes

// A server with a newer release: one setting has changed and some files are new. The other files are those of
// the package.
class UpdateStory : public testing::Test {
 protected:
  void SetUp() override
  {
    Play::End();
    // The application is started twice: first with only a data folder, as the package doesn't
    // exist yet, and then with the finished package as its content.
    Application::Start({"--data", folder / "robin"});
    MakeOpenPackage(package);
    Application::Start({"--data", folder / "robin", "--content", package});
    KelEngine::EngineConfigs::Preload(true);
    MakeRelease(12);
  }
  // Builds the release from the package: the archive with the changed setting, the given number of
  // new files, and a list of all files. A start that takes the release over thus downloads
  // newFiles + 1 archives, 13 for the usual twelve.
  void MakeRelease(int newFiles)
  {
    const auto archive = Archive::Open(package + "/" + settings);
    ASSERT_TRUE(archive);
    const std::string line = "Network_maxHttpRequestCount\t";
    // The name, the tab and the old value are replaced together, so that no other 10 in the table
    // is touched.
    const std::string text = Text::Replace(archive->Read("TypeDefine.txt").value_or(""),
                                           line + std::to_string(before), line + std::to_string(after));
    Package changed;
    changed.Add(settings, {{"TypeDefine.txt", text}});
    for (int i = 0; i < newFiles; i++) changed.AddAsset("New/" + std::to_string(i) + ".txt", "It is new.");
    ASSERT_TRUE(changed.Write(release));
    std::string list = Files::Read(release + "/version.txt").value_or("");
    // The written list names only the changed and the new files, so the package's other entries
    // are added. The package's entry for the settings is left out, as it describes the old
    // archive.
    for (const std::string& other : Text::Split(Files::Read(package + "/version.txt").value_or(""), "\n")) {
      if (!other.starts_with(settings)) list += other + "\n";
    }
    ASSERT_TRUE(Files::Write(release + "/version.txt", list));
    sound = Files::Read(release + "/" + settings).value_or("");
  }
  // Puts the key into the package's configuration. It has to be there before Start(), whose game
  // reads that package.
  void SetKey(const std::string& key) const
  {
    ChangeFile(package + "/Resources/AppConfigs.txt", "VersionKey =.*", "VersionKey = " + key);
  }

  // Starts the game and returns the setting, or none if the login doesn't open. If the update fails, the
  // player goes on without it.
  int Start(const std::function<void()>& meanwhile = {})
  {
    // The game lives only as long as this call. Each call is therefore a fresh start on the same
    // player folder.
    Game game(server, folder / "robin", {"--content", package});
    isTold = false;
    const bool isThere = game.Until([&] {
      // This runs on each poll before the login is looked for, so a test can watch the download or
      // disturb it.
      if (meanwhile) meanwhile();
      // Cancel is the player's way to go on without the update. A tap that lands also shows that
      // the failure was reported, and |= keeps that through later polls.
      isTold |= Finger::Tap("UI Root/GlobalBubble/Dialog/Box/Cancel");
      return Game::IsLoginOpen();
    });
    if (!isThere) return none;
    const int found = VadiriZuz::ConstValue("Network_maxHttpRequestCount");
    // With canLogIn false the login is skipped and the setting is returned anyway. This is for
    // starts during which the server goes down.
    return !canLogIn || game.LogIn("Robin") ? found : none;
  }
  // The number of downloaded files that the game uses.
  static size_t Downloaded() { return Files::List(Kel::Util::DataPath(), ".unity3d").size(); }

  const TestFolder folder;
  const std::string package = folder / "package", release = folder / "releases/Android/" + LaterRelease();
  // The server gets the folder above the release, so tests can put other releases beside it or
  // take them away.
  Server server{folder / "towns", folder / "releases"};
  std::string sound;  // the changed archive without errors
  bool isTold = false, canLogIn = true;
};

TEST_F(UpdateStory, BringsANewerRelease)
{
  std::set<std::string> progress;
  const int found = Start([&] {
    const auto loading = Scene::FindComponent<LoadingPanel>();
    const std::string tip = loading ? loading->Tip->text() : "";
    // Only tips that show an amount and haven't been seen yet go on. The second one is pictured,
    // when the download is surely under way.
    if (tip.find("KB/") == tip.npos || !progress.insert(tip).second) return;
    if (progress.size() == 2) Game::TakePicture("download");
  });
  EXPECT_EQ(found, after);
  EXPECT_FALSE(isTold);
  EXPECT_GT(progress.size(), 1u);
  // Twelve new files and the changed archive.
  EXPECT_EQ(Downloaded(), 13u);
  // The release is installed, so nothing is downloaded again.
  std::filesystem::remove(release + "/" + settings);
  EXPECT_EQ(Start(), after);
  EXPECT_FALSE(isTold);
}

TEST_F(UpdateStory, PlaysTheOldVersionWhileTheNewOneIsDamaged)
{
  std::string changed = sound;
  // One flipped bit in the middle keeps the size, while the other case halves it. So neither a
  // check of the size nor one of the end of the file would be enough.
  changed[changed.size() / 2] ^= 1;
  for (const std::string& damaged : {sound.substr(0, sound.size() / 2), changed}) {
    ASSERT_TRUE(Files::Write(release + "/" + settings, damaged));
    EXPECT_EQ(Start(), before);
    EXPECT_TRUE(isTold);
    // The twelve good files must not be used either: a release is taken as a whole or not at all.
    EXPECT_EQ(Downloaded(), 0u);
  }
  ASSERT_TRUE(Files::Write(release + "/" + settings, sound));
  EXPECT_EQ(Start(), after);
  EXPECT_FALSE(isTold);
}

TEST_F(UpdateStory, CompletesAnUpdateThatWasCutOff)
{
  const auto gathered = [] { return Files::List(Kel::Util::DownloadFolder(), ".unity3d").size(); };
  canLogIn = false;
  const int found = Start([&] {
    // The server goes down as soon as the first file has arrived, which leaves the update
    // somewhere between one and twelve files.
    if (gathered() > 0) server.Kill();
  });
  EXPECT_EQ(found, before);
  EXPECT_EQ(Downloaded(), 0u);
  const size_t kept = gathered();
  EXPECT_GT(kept, 0u);
  EXPECT_LT(kept, 13u);
  server.Restart();
  canLogIn = true;
  // Files that were downloaded before aren't needed again.
  for (const std::string& file : Files::List(Kel::Util::DownloadFolder(), ".unity3d")) {
    // Cutting off the length of the download folder leaves the path within the release, with its
    // leading slash. The file is deleted on the server, so asking for it again would fail the
    // update.
    Files::Delete(release + file.substr(Kel::Util::DownloadFolder().size()));
  }
  EXPECT_EQ(Start(), after);
  EXPECT_EQ(Downloaded(), 13u);
}

TEST_F(UpdateStory, TakesOverOrBackWhatWasDownloaded)
{
  EXPECT_EQ(Start(), after);
  // After a new package is installed, there is no record of updates.
  Kel::UpdateStateManager::Forget();
  // The list stays while the files go. The start can succeed only if the files already on the
  // device are checked against the list and taken over.
  std::filesystem::remove_all(release + "/BundleResources");
  EXPECT_EQ(Start(), after);
  EXPECT_FALSE(isTold);
  EXPECT_EQ(Downloaded(), 13u);
  // Now the server has no newer release at all, so the game returns to its package and drops the
  // 13 files.
  std::filesystem::remove_all(release);
  EXPECT_EQ(Start(), before);
  EXPECT_EQ(Downloaded(), 0u);
}

TEST_F(UpdateStory, FetchesAnewWhatWasDamagedSince)
{
  EXPECT_EQ(Start(), after);
  const std::string file = Kel::Util::DataPath() + "/" + settings;
  // This damages the installed copy. The release on the server is still whole and can replace it.
  ASSERT_TRUE(Files::Write(file, sound.substr(0, sound.size() / 2)));
  EXPECT_EQ(Start(), after);
  EXPECT_EQ(Files::Read(file), sound);
}

TEST_F(UpdateStory, ReadsNoDownloadedFileTwiceToCheckIt)
{
  constexpr int files = 1000;
  MakeRelease(files);
  EXPECT_EQ(Start(), after);
  // Nothing can be downloaded now, so the next start has to make do with the files it has.
  std::filesystem::remove_all(release + "/BundleResources");
  // As if the last update was interrupted at its very end.
  Kel::UpdateStateManager::SetUpdateState(Kel::EnumUpdateState::InUpdate);
  // The watch begins after the first start, so only the openings of the second one are counted.
  OpenedFiles opened(Kel::Util::DataPath() + "/BundleResources/new");
  EXPECT_EQ(Start(), after);
  EXPECT_FALSE(isTold);
  const auto counts = opened.Take();
  // The number of entries shows that no file was skipped, and the count of one for each shows that
  // none was read twice.
  EXPECT_EQ(counts.size(), size_t(files));
  for (const auto& [file, count] : counts) EXPECT_EQ(count, 1) << file;
}

TEST_F(UpdateStory, CanBeCheckedQuicklyByDigestsAlone)
{
  // The first file is in the release's list and gets its right content. The second isn't in the
  // list.
  const std::string right = "/BundleResources/new/0.txt.unity3d", unlisted = "/BundleResources/old.unity3d";
  Files::Write(Kel::Util::DataPath() + right, Files::Read(release + right).value_or(""));
  Files::Write(Kel::Util::DataPath() + unlisted, "old");
  Kel::ServerVersionInfo::Record record;
  record.ResourceUrl = server.address() + "/cdn";
  record.ResourceVersion = LaterRelease();
  record.ReleaseServers = {server.address()};
  auto* manager = Kel::GameManager::Instance();
  manager->SetVersionInfo(
      std::make_shared<Kel::ServerVersionInfo>(record, Application::version, Application::version));

  Kel::CheckDownloadFlow check;
  check.SetFlowState(manager);
  const Routine flow = check.OnFlow();
  // There is no Game here to drive the flow, so the scene is stepped by hand until the routine is
  // done.
  manager->StartRoutine(flow);
  while (!flow.done()) Scene::Step();
  // Of the 13 files in the release one is already there, so 12 are left to fetch.
  EXPECT_EQ(manager->DownLoadList.size(), 12u);
  for (const auto& unit : manager->DownLoadList) EXPECT_NE("/" + unit.FileName, right);
  for (const auto& kept : {right, unlisted}) {
    EXPECT_TRUE(Files::Exists(Kel::Util::DownloadFolder() + kept)) << kept;
  }
  Scene::Clear();
}

TEST_F(UpdateStory, TakesOnlySignedReleasesWhereAKeyIsSet)
{
  const Signer makers(folder / "makers"), others(folder / "others");
  // The package gets the makers' key, but the others then sign the same release, so its signature
  // doesn't fit the key.
  SetKey(makers.Sign(release));
  others.Sign(release);
  EXPECT_EQ(Start(), before);
  EXPECT_TRUE(isTold);
  std::filesystem::remove(release + "/version.txt.sig");
  EXPECT_EQ(Start(), before);
  EXPECT_TRUE(isTold);
  makers.Sign(release);
  EXPECT_EQ(Start(), after);
  EXPECT_FALSE(isTold);
}

TEST_F(UpdateStory, NeedsNoSignatureForWhatIsInstalled)
{
  const Signer makers(folder / "makers");
  SetKey(makers.Sign(release));
  const std::string withheld = folder / "withheld",
                    installed = folder / "releases/Android/" + Application::version;
  std::filesystem::rename(release, withheld);
  std::filesystem::create_directory(installed);
  std::filesystem::copy(package + "/version.txt", installed);
  EXPECT_EQ(Start(), before);
  EXPECT_FALSE(isTold);

  std::filesystem::rename(withheld, release);
  EXPECT_EQ(Start(), after);
  std::filesystem::remove_all(release);
  // A game that has a signed newer release keeps it when the server offers less, and says so.
  // Without a key it goes back to the package, as in TakesOverOrBackWhatWasDownloaded.
  EXPECT_EQ(Start(), after) << "the game has had a newer release";
  EXPECT_TRUE(isTold);
}

TEST_F(UpdateStory, RefusesAnOldSignedRelease)
{
  const Signer makers(folder / "makers");
  SetKey(makers.Sign(release));
  EXPECT_EQ(Start(), after);
  const std::string releases = folder / "releases/Android/";
  const std::string newer = releases + LaterRelease(2), replayed = releases + LaterRelease(3);
  std::filesystem::create_directory(newer);
  // The newer release has the package's list, so the setting returns to 10. That value shows below
  // that this release was taken.
  Files::Write(newer + "/version.txt", Files::Read(Application::packageFolder + "/version.txt").value_or(""));
  makers.Sign(newer);
  EXPECT_EQ(Start(), before);

  // Somebody who controls the connection offers the old release.
  std::filesystem::copy(release, replayed, std::filesystem::copy_options::recursive);
  EXPECT_EQ(Start(), before) << "under a new number";
  EXPECT_TRUE(isTold);
  std::filesystem::remove_all(replayed);
  std::filesystem::rename(newer, folder / "withheld");
  EXPECT_EQ(Start(), before) << "under its own number";
  EXPECT_TRUE(isTold);

  // Signing again makes the same files count as the latest release. The age thus goes by the
  // signing and not by the number.
  makers.Sign(release);
  EXPECT_EQ(Start(), after) << "the makers took back the newer release";
  EXPECT_FALSE(isTold);
}

// The newly installed game has had no release yet, but its package was signed after the one that is offered.
TEST_F(UpdateStory, RefusesAReleaseThatIsOlderThanThePackage)
{
  const Signer makers(folder / "makers");
  makers.Sign(release);
  const std::string signed_ = folder / "signed";
  std::filesystem::create_directory(signed_);
  Files::Write(signed_ + "/version.txt",
               Files::Read(Application::packageFolder + "/version.txt").value_or(""));
  // The release was signed first and the package's list after it, both with the same key, so only
  // the order of signing speaks against the release.
  SetKey(makers.Sign(signed_));
  // The old list has to go first, as std::filesystem::copy fails by default if the target exists.
  std::filesystem::remove(package + "/version.txt");
  std::filesystem::copy(signed_ + "/version.txt", package + "/version.txt");
  EXPECT_EQ(Start(), before);
  EXPECT_TRUE(isTold);
}

}  // namespace
