/*
 * Loads small archives through the loaders and checks what they answer, what they share and what
 * stays open. Each test starts with a package folder holding three text assets and a manifest, and
 * may add newer files to a data folder. Asynchronous loads get on only while Frames runs, and
 * callbacks write their results into one string. Since loaders are cached statically, the fixture
 * disposes of them before and after each test.
 */
#include <gtest/gtest.h>

#include "engine/loaders/AppEngine.h"
#include "engine/loaders/KAssetBundleLoader.h"
#include "engine/loaders/KResourceModule.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "platform/assets/TextAsset.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/device/WebRequest.h"
#include "platform/lua/LuaEnv.h"
#include "platform/lua/LuaTable.h"
#include "tests/TestFolder.h"
#include "tests/TestTime.h"
#include "tools/pack/Package.h"

using namespace KelEngine;

namespace {

// Requests for rose and lily use capitals, while the manifest and the file names on disk are in
// lower case.
const std::string rose = "Texts/Rose.txt.unity3d", lily = "Texts/Lily.txt.unity3d",
                  vase = "texts/vase.txt.unity3d";

// The assets rose and lily both need the asset vase.
class LoadersTest : public testing::Test {
 protected:
  LoadersTest()
  {
    Application::packageFolder = folder / "package";
    Application::dataFolder = folder / "data";
    Package package;
    // The text of each asset is its own name, so an answer shows which asset was loaded.
    for (const char* name : {"Rose", "Lily", "Vase"}) package.AddAsset(Path(name), name);
    package.Add(
        "BundleResources/BundleResources",
        {{"AssetBundleManifest", "texts/rose.txt.unity3d: " + vase + "\ntexts/lily.txt.unity3d: " + vase}});
    package.Write(Application::packageFolder);
    // Loaders left from an earlier test would otherwise answer for the new folders.
    KAbstractResourceLoader::ForceDisposeAll();
  }
  ~LoadersTest() override
  {
    KAbstractResourceLoader::ForceDisposeAll();
    Scene::Clear();
  }

  static std::string Path(const std::string& name) { return "Texts/" + name + ".txt"; }
  // Gives "none" both for a missing asset and for one that isn't a text.
  static std::string TextOf(const AssetPtr& asset)
  {
    const auto text = std::dynamic_pointer_cast<TextAsset>(asset);
    return text ? text->text : "none";
  }
  // Expects the name in lower case, for example "rose" for texts/rose.txt.unity3d.
  static bool IsOpen(const std::string& name)
  {
    return Archive::FindOpen(KAssetBundleFileLoader::AssetBundleFormatPath("texts/" + name + ".txt.unity3d"));
  }
  // Archives that wait to be opened get their turn before each frame. Nine frames take only 0.09
  // seconds, far less than the 60 that tests let pass for unused loaders to be collected.
  void Frames(int count)
  {
    for (int i = 0; i < count; i++) {
      Archive::OpenWaiting();
      time.Pass(0.01);
    }
  }

  const TestFolder folder;
  TestTime time;
  std::string answers;
  // Adds "+Rose " for a loaded rose and "-none " for a failure, so the string shows the number and
  // order of the calls too.
  const KAssetFileLoader::AssetFileBridgeDelegate answer = [this](bool isOk, const AssetPtr& asset) {
    answers += (isOk ? "+" : "-") + TextOf(asset) + " ";
  };
};

TEST_F(LoadersTest, ShareWhatTheyLoad)
{
  // Both calls get the same loader, and each counts as one reference. Nothing is answered before
  // frames pass.
  const auto first = KStaticAssetLoader::Load(rose, answer), second = KStaticAssetLoader::Load(rose, answer);
  EXPECT_EQ(first, second);
  EXPECT_EQ(answers, "");
  Frames(9);
  EXPECT_EQ(answers, "+Rose +Rose ");
  // The loader has finished, so the callback is called within Load, and the count rises to 3.
  KStaticAssetLoader::Load(rose, answer);
  EXPECT_EQ(answers, "+Rose +Rose +Rose ");
  EXPECT_EQ(first->RefCount(), 3);

  const auto other = KStaticAssetLoader::Load(lily);
  Frames(9);
  // One reference comes from the archive of rose and one from that of lily.
  EXPECT_EQ(KAbstractResourceLoader::GetRefCount<KAssetBundleFileLoader>(vase), 2);
  // It takes as many releases as there were loads. The last one closes the archive of rose, but
  // vase stays open because lily still needs it.
  for (int i = 0; i < 3; i++) first->Release(true);
  EXPECT_FALSE(IsOpen("rose"));
  EXPECT_TRUE(IsOpen("vase"));
  EXPECT_EQ(TextOf(other->TheAsset()), "Lily");
  other->Release(true);
  KAbstractResourceLoader::DoGarbageCollect();
  KAbstractResourceLoader::DoGarbageCollect();
  EXPECT_FALSE(IsOpen("vase"));
  EXPECT_EQ(KAbstractResourceLoader::GetCount<KAssetBundleFileLoader>(), 0);
  other->Release();  // one call too many
  // The count stays at 0 and doesn't become negative.
  EXPECT_EQ(other->RefCount(), 0);
}

TEST_F(LoadersTest, AreTakenUpAgainUntilTheyAreCollected)
{
  const auto loader = KStaticAssetLoader::Load(rose, {}, LoaderMode::Sync);
  ASSERT_TRUE(loader->IsSuccess());
  loader->Release();
  // A released loader no longer counts as successful, but it stays in the cache until it is
  // collected. Loading the same name before that revives it.
  EXPECT_FALSE(loader->IsSuccess());
  EXPECT_EQ(KStaticAssetLoader::Load(rose, answer), loader);
  // The new reference protects the loader, though more than enough time passes for an unused one
  // to be collected.
  time.Pass(60);
  EXPECT_EQ(answers, "+Rose ");
  EXPECT_EQ(TextOf(loader->TheAsset()), "Rose");

  loader->Release();
  time.Pass(60);
  EXPECT_FALSE(IsOpen("rose"));
  // The old loader was collected, so the same name now gets a new one.
  EXPECT_NE(KStaticAssetLoader::Load(rose, {}, LoaderMode::Sync), loader);
}

TEST_F(LoadersTest, GivenUpWhileLoadingLeaveNothingOpen)
{
  // Gives up after 0 to 5 frames, to meet the load at different stages. The frames after the
  // release let an opening that is under way come to its end, and the 60 seconds let the loaders
  // be collected.
  for (int frames = 0; frames < 6; frames++) {
    SCOPED_TRACE(frames);
    const auto loader = KStaticAssetLoader::Load(rose);
    Frames(frames);
    loader->Release(true);
    Frames(9);
    time.Pass(60);
    EXPECT_FALSE(IsOpen("rose"));
    EXPECT_FALSE(IsOpen("vase"));
  }
}

TEST_F(LoadersTest, AnswerWhenThereIsNothingToLoad)
{
  // This file exists but isn't an archive, whereas the other name in the loop has no file at all.
  // Both must lead to exactly one answer without an asset, in either mode.
  Files::Write(Application::packageFolder + "/BundleResources/texts/torn.txt.unity3d", "PK torn");
  for (const LoaderMode mode : {LoaderMode::Sync, LoaderMode::Async}) {
    for (const char* name : {"Texts/Missing.txt.unity3d", "Texts/Torn.txt.unity3d"}) {
      SCOPED_TRACE(name);
      answers.clear();
      const auto loader = KStaticAssetLoader::Load(name, answer, mode);
      Frames(9);
      EXPECT_EQ(answers, "-none ");
      EXPECT_TRUE(loader->IsError());
      loader->Release(true);
      KAbstractResourceLoader::DoGarbageCollect();
      EXPECT_EQ(KAbstractResourceLoader::GetCount<KAssetBundleFileLoader>(), 0);
    }
  }
}

TEST_F(LoadersTest, TakeWhatWasDownloadedMeanwhile)
{
  // Releasing at once makes the next call look for the file again instead of taking the cached
  // loader.
  const auto read = [] {
    const auto loader = KStaticAssetLoader::Load(rose, {}, LoaderMode::Sync);
    const std::string text = TextOf(loader->TheAsset());
    loader->Release(true);
    return text;
  };
  EXPECT_EQ(read(), "Rose");
  Package newer;
  newer.AddAsset(Path("Rose"), "Newer rose");
  // The data folder comes before the package folder, so this rose hides the one packed first.
  newer.Write(Application::dataFolder);
  EXPECT_EQ(read(), "Newer rose");
}

TEST_F(LoadersTest, OpenArchivesFromMemoryToo)
{
  // These bytes are no archive by themselves; the test opens them only through the filter below.
  Files::Write(Application::packageFolder + "/BundleResources/texts/coded.txt.unity3d", "Rose");
  std::string opened;
  const KAssetBundleLoader::CAssetBundleLoaderDelegate note = [&](bool isOk, const auto& archive) {
    EXPECT_EQ(isOk, archive != nullptr);
    opened += archive ? archive->Read("rose.txt").value_or("?") : "none";
  };
  // For example an archive that was stored in another format.
  KAssetBundleParser::BundleBytesFilter = [](const std::string& path, std::string bytes) {
    const std::string plain = Application::packageFolder + "/BundleResources/texts/rose.txt.unity3d";
    return path == "Texts/Coded.txt.unity3d" ? Files::Read(plain).value_or("") : bytes;
  };
  using Mode = KAssetBundleParser::CAssetBundleParserMode;
  const std::pair<const char*, const char*> cases[] = {
      {rose.c_str(), "Rose"}, {"Texts/Coded.txt.unity3d", "Rose"}, {"Texts/Missing.txt.unity3d", "none"}};
  for (const auto& [name, expected] : cases) {
    for (const LoaderMode mode : {LoaderMode::Sync, LoaderMode::Async}) {
      for (const Mode parsing : {Mode::Sync, Mode::Async}) {
        SCOPED_TRACE(name);
        KAssetBundleParser::Mode = parsing;
        opened.clear();
        const auto loader = KAssetBundleLoader::Load(name, note, mode);
        // Only when loading and parsing are both synchronous must the answer be there already. In
        // the other three cases the string is compared with itself, which demands nothing yet.
        EXPECT_EQ(opened, mode == LoaderMode::Sync && parsing == Mode::Sync ? expected : opened);
        for (int i = 0; i < 9; i++) {
          WebRequest::Poll();
          Frames(1);
        }
        EXPECT_EQ(opened, expected);
        loader->Release(true);
        KAbstractResourceLoader::DoGarbageCollect();
        EXPECT_EQ(KAbstractResourceLoader::GetCount<KAssetBundleLoader>(), 0);
      }
    }
  }
  // Both settings are static, so they are put back for the tests that follow.
  KAssetBundleParser::Mode = Mode::Sync;
  KAssetBundleParser::BundleBytesFilter = {};
}

TEST_F(LoadersTest, TakeLooseFilesWhenArchivesAreSwitchedOff)
{
  const std::string resources = Application::packageFolder + "/Resources/";
  // With the value 0, rose is read from Resources/Texts/Rose.txt, a path without the ending of the
  // archive. Lily has no loose file and fails, even though its archive is in the package.
  Files::Write(resources + "AppConfigs.txt", "[KelEngine]\nIsLoadAssetBundle = 0");
  Files::Write(resources + "Texts/Rose.txt", "Loose rose");
  AppEngine::PreloadConfigs(true);
  for (const std::string& name : {rose, lily}) KStaticAssetLoader::Load(name, answer, LoaderMode::Sync);
  EXPECT_EQ(answers, "+Loose rose -none ");
  // Without the file, reading the settings again brings back the defaults for later tests.
  Files::Delete(resources);
  AppEngine::PreloadConfigs(true);
}

TEST_F(LoadersTest, KnowWhereThingsLie)
{
  Package newer;
  newer.AddAsset(Path("Rose"), "Newer rose");
  newer.Write(Application::dataFolder);
  using Where = KResourceModule::GetResourceFullPathType;
  const auto find = [](const std::string& name, bool withProtocol) {
    // The odd start value shows that a failed search empties the path: tulip must give an empty
    // string, not "?".
    std::string path = "?";
    const Where where =
        KResourceModule::GetResourceFullPath("texts/" + name + ".txt.unity3d", withProtocol, path);
    return std::pair(where, path);
  };
  const std::string texts = "/BundleResources/texts/";
  EXPECT_EQ(find("rose", false), std::pair(Where::InDocument, folder / "data" + texts + "rose.txt.unity3d"));
  EXPECT_EQ(find("lily", true),
            std::pair(Where::InApp, "file://" + (folder / "package") + texts + "lily.txt.unity3d"));
  EXPECT_EQ(find("tulip", false), std::pair(Where::Invalid, std::string()));
  // With the other priority the packaged rose wins, although the data folder has one as well. The
  // setting is static and is put back afterwards.
  KResourceModule::ResourcePathPriorityType = KResourcePathPriorityType::InAppPathPriority;
  EXPECT_EQ(find("rose", false).first, Where::InApp);
  KResourceModule::ResourcePathPriorityType = KResourcePathPriorityType::PersistentDataPathPriority;

  EXPECT_TRUE(KResourceModule::Exists(rose));
  EXPECT_FALSE(KResourceModule::Exists(""));
  EXPECT_THROW(KResourceModule::LoadSyncFromStreamingAssets("nothing"), std::runtime_error);
}

TEST_F(LoadersTest, ServeScripts)
{
  // Writes one archive with three entries into the data folder. The word cup fits two of them, pot
  // one and plate none.
  const auto fill = [](const std::string& archive) {
    Package package;
    package.Add(archive, {{"red cup.txt", "1"}, {"blue cup.txt", "2"}, {"pot.txt", "3"}});
    package.Write(Application::dataFolder);
  };
  fill("BundleResources/shelf.unity3d");
  LuaEnv lua;
  // Every request is answered exactly once: cup gets a single call though two entries fit, and
  // cupboard fails because its archive doesn't exist yet.
  lua.Run(R"(found = ''
    manager = game['Kel.LuaHelper'].GetResManager()
    function take(name) return function(asset) found = found .. name .. (asset and '+ ' or '- ') end end
    manager:LoadResource('Texts/Rose.txt', take('rose'))
    manager:LoadResource('Texts/Missing.txt', take('missing'))
    manager:LoadResource('shelf', 'cup', take('cup'))
    manager:LoadResource('shelf', 'plate', take('plate'))
    manager:LoadResource('cupboard', 'pot', take('pot')))",
          "test");
  Frames(9);
  // For the same archive, the callbacks are called in reverse order.
  EXPECT_EQ(lua.global().Get("found").As<std::string>(), "missing- plate- cup+ pot- rose+ ");

  fill("BundleResources/cupboard.unity3d");
  // After this time the failed attempt is forgotten, so cupboard can be found now that it has been
  // written.
  time.Pass(60);
  lua.Run(R"(found = ''
    assert(manager.assetCacheList['shelf.unity3d'].IsComplete)
    manager:LoadResource('shelf', 'pot', take('pot'))
    manager:LoadResource('cupboard', 'cup', take('cup')))",
          "test");
  // The shelf was kept by the manager and answers within the call, while cupboard has to be opened
  // first and needs frames.
  EXPECT_EQ(lua.global().Get("found").As<std::string>(), "pot+ ");
  Frames(9);
  EXPECT_EQ(lua.global().Get("found").As<std::string>(), "pot+ cup+ ");
}

}  // namespace
