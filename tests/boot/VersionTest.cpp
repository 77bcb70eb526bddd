/*
 * Checks the decisions made at the start: whether resources must be updated, which server serves
 * this app, which copy of a file is right and how good the graphics may be. The version tests
 * build a published record, set the state left by the last run and then ask ServerVersionInfo.
 * That state and the device values are shared by the whole process, so the fixtures put them back
 * after each test.
 */
#include <gtest/gtest.h>

#include "boot/CheckFileState.h"
#include "boot/DetectRenderQuality.h"
#include "config/AppConst.h"
#include "config/AppSettings.h"
#include "config/ServerVersionInfo.h"
#include "config/UpdateStateManager.h"
#include "platform/device/Application.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"

using namespace Kel;

namespace {

using Record = ServerVersionInfo::Record;

class VersionTest : public testing::Test {
 protected:
  VersionTest()
  {
    // The folder member is built before this body runs. Forget drops the record held in memory, so
    // the next use reads from the new folder, not from an earlier test's state.
    Application::dataFolder = folder.path();
    UpdateStateManager::Forget();
  }
  ~VersionTest() override { UpdateStateManager::Forget(); }

  static Record Published(const std::string& version)
  {
    Record record;
    record.ResourceVersion = version;
    // A release server is needed in each record, because without one the state is ChannelError
    // whatever the versions say.
    record.ReleaseServers = {"http://release"};
    return record;
  }

  const TestFolder folder;
};

TEST_F(VersionTest, DecidesWhatTheStartHasToDo)
{
  using enum ResourceVersionState;
  using enum EnumUpdateState;
  struct Case {
    const char *here, *there;
    EnumUpdateState last;
    ResourceVersionState state;
    const char* wanted;
  };
  // Parts are compared as numbers, so 1.9.9 is older than 1.10.8 although it sorts later as text.
  // A higher first or second part is a BigVersion; a difference in the last part alone is a
  // SmallVersion, even downwards to 1.10.7. After an interrupted update an older published version
  // does not count as the same: the wanted version is then the app's own ApkVersion. A missing
  // last part gives SmallVersion, an empty local version BigVersion.
  const Case cases[] = {
      {"1.10.8", "1.10.8", UpdateEnd, SameVersion, "1.10.8"},
      {"1.10.8", "1.10.9", UpdateEnd, SmallVersion, "1.10.9"},
      {"1.10.8", "1.10.7", UpdateEnd, SmallVersion, "1.10.7"},
      {"1.10.8", "1.11.0", UpdateEnd, BigVersion, "1.11.0"},
      {"1.10.8", "2.0.0", InUpdate, BigVersion, "2.0.0"},
      {"1.10.8", "1.9.9", UpdateEnd, SameVersion, "1.9.9"},
      {"1.10.8", "0.11.9", UpdateEnd, SameVersion, "0.11.9"},
      {"1.10.8", "1.9.9", InUpdate, SmallVersion, AppConst::ApkVersion.c_str()},
      {"1.10.8", "1.10.8", FirstInstallation, SmallVersion, "1.10.8"},
      {"1.10.8", "1.10", UpdateEnd, SmallVersion, "1.10"},
      {"", "1.10.8", UpdateEnd, BigVersion, "1.10.8"},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(std::string(each.here) + " " + each.there);
    // Set before info is built and asked, since the same two versions can give different answers:
    // 1.10.8 against 1.9.9 is SameVersion after UpdateEnd but SmallVersion after InUpdate.
    UpdateStateManager::SetUpdateState(each.last);
    const ServerVersionInfo info(Published(each.there), "1.0", each.here);
    EXPECT_EQ(info.GetResourceState(), each.state);
    EXPECT_EQ(info.GetResourceVersion(), each.wanted);
  }
}

TEST_F(VersionTest, ChoosesServersByTheAppsVersion)
{
  Record record = Published("1.10.8");
  // Each list is a pair: the app version it applies to, then the resource version that app gets.
  // App 2.0 matches here and gets 1.10.9 from the review server; an app that matches neither list
  // gets the release values.
  record.ReviewVersions = {"2.0", "1.10.9"};
  record.PrereleaseVersions = {"2.1", "1.10.10"};
  record.ReviewServers = {"http://review"};
  record.PrereleaseServers = {"http://prerelease"};
  // The record is captured by reference, so changes made to it further down show in the next call.
  const auto serverFor = [&](const char* app) {
    const ServerVersionInfo info(record, app, "1.10.8");
    return info.GetServerUrl() + " " + info.GetResourceVersion();
  };
  EXPECT_EQ(serverFor("2.0"), "http://review 1.10.9");
  EXPECT_EQ(serverFor("2.1"), "http://prerelease 1.10.10");
  EXPECT_EQ(serverFor("2.2"), "http://release 1.10.8");
  // A list with three entries is not a pair and is ignored as a whole, so app 2.0 falls back to
  // the release server.
  record.ReviewVersions.push_back("one too many");
  EXPECT_EQ(serverFor("2.0"), "http://release 1.10.8");

  record.ReleaseServers.clear();
  EXPECT_EQ(ServerVersionInfo(record, "2.2", "1.10.8").GetResourceState(),
            ResourceVersionState::ChannelError);
  EXPECT_EQ(ServerVersionInfo({}, "2.2", "1.10.8").GetResourceState(), ResourceVersionState::ChannelError);
}

TEST_F(VersionTest, KeepsItsRecordFromRunToRun)
{
  UpdateStateManager::InitVersionState();
  UpdateStateManager::SetResourceVersion("1.10.9");
  // The file is compared as text, so the names and order of the members matter as well as their
  // values. It is read directly, which shows that SetResourceVersion has already saved it.
  EXPECT_EQ(Files::Read(UpdateStateManager::Path()),
            R"({"initResourceVersion":")" + AppConst::ApkVersion +
                R"(","initSmallPackage":true,"curResourceVersion":"1.10.9","curUpdateState":2})");
  EXPECT_TRUE(UpdateStateManager::CheckForceUpdate());
  // Without Forget the record in memory would answer and the damaged file would never be read.
  // Text that cannot be parsed gives an empty record.
  UpdateStateManager::Forget();
  Files::Write(UpdateStateManager::Path(), "{damaged");
  EXPECT_EQ(UpdateStateManager::Instance().curResourceVersion, "");
}

TEST(CheckInfo, KnowsWhereTheRightFileIs)
{
  using enum CheckStatus;
  // old differs from right only in its hash and cut only in its length, so a check that skips
  // either value fails a row below.
  const LocalResourceVersionInfo right{5, "aa"}, old{5, "bb"}, cut{4, "aa"};
  struct Case {
    std::optional<LocalResourceVersionInfo> listed, shipped, downloaded;
    CheckStatus status;
    bool isRemoved;
  };
  // A right shipped copy wins over a right downloaded one, which is then marked for removal as
  // superfluous. A wrong or unlisted download is marked too; a shipped copy alone never is.
  const Case cases[] = {
      {right, {}, {}, NeedUpdate, false},
      {right, right, {}, StorageInReadOnly, false},
      {right, right, right, StorageInReadOnly, true},
      {right, old, right, StorageInReadWrite, false},
      {right, {}, cut, NeedUpdate, true},
      {right, old, old, NeedUpdate, true},
      {{}, right, {}, Disuse, false},
      {{}, {}, right, Disuse, true},
  };
  for (const Case& each : cases) {
    CheckInfo info{each.listed, each.shipped, each.downloaded};
    info.RefreshStatus();
    SCOPED_TRACE(&each - cases);
    EXPECT_EQ(info.Status, each.status);
    EXPECT_EQ(info.NeedRemove, each.isRemoved);
  }
}

TEST(CheckFileState, TakesNoNamesThatLeadOutOfTheFolder)
{
  std::string read;
  // A line holds name, hash and length, and further fields are ignored. The hash is trimmed and
  // lowered, and 5000000000 needs more than 32 bits. Lines with a climbing path, an empty name, an
  // unreadable length or too few fields never reach the callback.
  CheckFileState::ParseFileInfoList(
      "BundleResources/a.unity3d|ABCD |12\r\n"
      "b|ff|5000000000|more\n"
      "../preferences.json|aa|1\n"
      "a/../../b|aa|1\n"
      "|aa|1\n"
      "c|aa|many\n"
      "d|aa\n"
      "\n",
      [&](const std::string& name, const LocalResourceVersionInfo& file) {
        read += name + " " + file.m_HashCode + " " + std::to_string(file.m_Length) + "\n";
      });
  EXPECT_EQ(read, "BundleResources/a.unity3d abcd 12\nb ff 5000000000\n");
}

struct Chip {
  const char* name;
  SGameRenderQuality quality;
};
class RenderQuality : public testing::Test {
 protected:
  // Members are initialized before this body, so memory and gpu hold the old values by the time
  // memoryMB is changed. 4000 is enough for the chip alone to decide.
  RenderQuality() { Device::memoryMB = 4000; }
  ~RenderQuality() override
  {
    Device::memoryMB = memory;
    Device::gpuName = gpu;
  }
  const int memory = Device::memoryMB;
  const std::string gpu = Device::gpuName;
};

TEST_F(RenderQuality, FollowsTheChip)
{
  using enum SGameRenderQuality;
  // Model numbers are not simply ranked by size: the 405 is Medium although the 330 is High. Small
  // parts of a name matter, as MP after SGX 544 or the word Rogue before G6200. An unknown name is
  // taken for a new, strong chip, but an empty one gives Low.
  const Chip chips[] = {
      {"Adreno (TM) 305", Low},
      {"Adreno (TM) 320", Medium},
      {"Adreno (TM) 330", High},
      {"Adreno (TM) 405", Medium},
      {"Adreno (TM) 530", High},
      {"Adreno", Low},
      {"PowerVR SGX 540", Low},
      {"PowerVR SGX 544", Low},
      {"PowerVR SGX 544MP", Medium},
      {"PowerVR SGX 544 MP2", Medium},
      {"PowerVR Rogue G6200", High},
      {"PowerVR G6200", Medium},
      {"PowerVR GX6450", High},
      {"Mali-400 MP", Low},
      {"Mali-450 MP", Medium},
      {"Mali-T604", Low},
      {"Mali-T624", Medium},
      {"Mali-T628", High},
      {"ARM Mali-T880 MP12", High},
      {"NVIDIA Tegra", Medium},
      {"NVIDIA Tegra 2", Low},
      {"NVIDIA Tegra 3", Medium},
      {"NVIDIA Tegra K1", High},
      {"Vivante GC1000", Low},
      {"", Low},
      {"Some new chip", High},
  };
  for (const auto& [name, quality] : chips) {
    EXPECT_EQ(DetectRenderQuality::checkGPU_Android(name), quality) << name;
  }
  EXPECT_EQ(DetectRenderQuality::checkGPU_Android("NVIDIA GeForce RTX 3060/PCIe/SSE2"), High);
  // A known device can lower the quality found for its chip; an unknown one leaves it as it was.
  EXPECT_EQ(DetectRenderQuality::checkDevice_Android("Xiaomi HM 1SC", High), Low);
  EXPECT_EQ(DetectRenderQuality::checkDevice_Android("A desk", Medium), Medium);
  Device::memoryMB = 1000;
  // The chip that was High in the table drops to Low with 1000 MB, so memory overrules the name.
  EXPECT_EQ(DetectRenderQuality::checkGPU_Android("Adreno (TM) 530"), Low);
}

}  // namespace
