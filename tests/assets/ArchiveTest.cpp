/*
 * Tests the way of game content from packing to loading: single archives, assets that are looked
 * up in folders of archives, and the list and signature of a package. Most tests pack their
 * content with the real tools, then open it through Archive or Assets. Several damage the bytes in
 * between and expect no asset rather than a wrong one. The folders of Assets, the screen and the
 * scene are shared by the whole program, so a test sets up those it needs.
 */
#include "platform/assets/Archive.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <sodium.h>

#include <cstring>

#include "platform/assets/Assets.h"
#include "platform/assets/Template.h"
#include "platform/assets/TextAsset.h"
#include "platform/audio/AudioClip.h"
#include "platform/base/Encoding.h"
#include "platform/device/Files.h"
#include "platform/drawing/Atlas.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "tests/TestFolder.h"
#include "tests/TestScreen.h"
#include "tools/pack/Content.h"
#include "tools/pack/Signer.h"

namespace {

std::shared_ptr<Archive> OpenBytes(const std::string& bytes)
{
  return Archive::Open(std::as_bytes(std::span(bytes)));
}

// A missing asset and one that isn't a text both give "none", so a failed load shows up as a
// readable difference and not as a crash.
std::string TextOf(const AssetPtr& asset)
{
  const auto text = std::dynamic_pointer_cast<TextAsset>(asset);
  return text ? text->text : "none";
}

// Gives the bytes of an archive with these entries. Package writes to a folder, which is deleted
// on return; an archive that can't be read back gives an empty string.
std::string Packed(const std::vector<Package::Entry>& entries)
{
  TestFolder folder;
  Package package;
  package.Add("a", entries);
  package.Write(folder.path());
  return Files::Read(folder / "a").value_or("");
}

TEST(Archive, FindsEntriesAsTheyAreAskedFor)
{
  const auto archive = OpenBytes(Packed({{"Data/Two.txt", "2"}, {"one.bytes", "1"}, {"Manifest", "m"}}));
  ASSERT_TRUE(archive);
  EXPECT_EQ(TextOf(archive->Load("data/two.TXT")), "2");
  // The entry was packed without a folder, and is still found under a path with other folders and
  // another case.
  EXPECT_EQ(TextOf(archive->Load("Assets/Else/One.bytes")), "1");
  EXPECT_EQ(TextOf(archive->Load("manifest")), "m");
  EXPECT_FALSE(archive->Load("three"));
  EXPECT_EQ(archive->LoadAll().size(), 3u);
  EXPECT_EQ(TextOf(archive->LoadAll().front()), "2");
  // This compares pointers: a second load must give the same object, not an equal copy.
  EXPECT_EQ(archive->Load("two.txt"), archive->Load("two.txt"));
  archive->Unload(true);
  EXPECT_FALSE(archive->Load("two.txt"));
}

// The game uses this name to pause the sound of a truck without stopping others.
TEST(Archive, NamesSoundsAsTheyAreWritten)
{
  TestFolder folder;
  Package package;
  package.AddAsset("Sounds/Sound_Truck.ogg", "bytes");
  package.Write(folder.path());
  Assets::UseFolders({folder / "BundleResources"});
  // The content is no real sound, so the clip must load without being decoded. Its name loses
  // folder and ending but keeps its capitals.
  const auto clip = Assets::Load<AudioClip>("Sounds/Sound_Truck.ogg");
  ASSERT_TRUE(clip);
  EXPECT_EQ(clip->name, "Sound_Truck");
  // The folder is deleted at the end of the test, so Assets must not go on using it.
  Assets::UseFolders({});
}

TEST(Archive, RefusesDamagedFiles)
{
  const std::string text(300, 'x');
  const std::string whole = Packed({{"a.txt", text}, {"b.txt", text}});
  // Tries the lengths 0, 90, 180 and so on. The directory is at the end of the file, so each
  // shortened archive lacks at least a part of it and must not open.
  for (size_t length = 0; length < whole.size(); length += 90) {
    EXPECT_FALSE(OpenBytes(whole.substr(0, length))) << length;
  }
  // A damaged entry must be reported. A wrong byte elsewhere may have any effect, but never give wrong data.
  for (size_t i = 0; i < whole.size(); i += 31) {
    std::string changed = whole;
    // Flipping bits with a value other than 0 changes the byte for certain, whatever it was.
    changed[i] ^= 0x41;
    const auto archive = OpenBytes(changed);
    if (!archive) continue;
    // An archive that still opens may leave out entries, but what it gives must be whole. Both
    // entries have the same text, so the check also holds when the damage hits a name.
    for (const auto& asset : archive->LoadAll()) EXPECT_EQ(TextOf(asset), text) << i;
  }
  // One name that leads out of its folder is enough to refuse the whole archive.
  EXPECT_FALSE(OpenBytes(Packed({{"../a.txt", "x"}})));
}

// The length of an unpacked entry is saved twice: in the directory at the end, and before the entry.
TEST(Archive, RefusesEntriesThatLieAboutTheirLength)
{
  const std::string whole = Packed({{"a.txt", std::string(300, 'x')}});
  // These are the signatures of the ZIP format: the first begins an entry of the directory, the
  // second the header before the packed data.
  const size_t directory = whole.find("PK\x01\x02"), entry = whole.find("PK\x03\x04");
  ASSERT_TRUE(directory != std::string::npos && entry != std::string::npos);
  // The true length is 300. The cases are nothing, almost nothing, one less, one more, and two
  // enormous lengths that must not lead to an enormous buffer.
  for (const std::uint32_t length : {0u, 1u, 299u, 301u, 0x7fffffffu, 0xfffffffeu}) {
    std::string changed = whole;
    // The unpacked length is at byte 24 of a directory entry and at byte 22 of the header before
    // the data. Both get the same wrong value, so comparing them with each other can't reveal it.
    for (const size_t place : {directory + 24, entry + 22}) std::memcpy(&changed[place], &length, 4);
    const auto archive = OpenBytes(changed);
    EXPECT_FALSE(archive && archive->Load("a.txt")) << length;
  }
}

TEST(Archive, RefusesBrokenThingsInGoodFiles)
{
  TestScreen screen;
  // Here the archives are whole and only the content is bad. The third picture claims the largest
  // possible width and height; its 26 bytes are counted explicitly because a plain literal would
  // end at its first zero. One atlas has its scale as a text, and another names itself as its
  // texture, which must not load in a circle.
  const Package::Entry cases[] = {
      {"a.png", ""},
      {"a.png", "no picture"},
      {"a.png", std::string("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\xff\xff\xff\xff\xff\xff\xff\xff\x08\x06", 26)},
      {"a.atlas", "{"},
      {"a.atlas", "[]"},
      {"a.atlas", R"({"pages": [], "images": []})"},
      {"a.atlas", R"({"pages": [{"scale": "1", "texture": "b.png"}], "images": []})"},
      {"a.atlas", R"({"pages": [{"scale": 1, "texture": "a.atlas"}], "images": []})"},
      {"a.prefab", "<object/>"},
      {"a.skeleton", "["},
      {"a.ttf", "no font"},
      {"a.shader", "Nobody's"},
  };
  for (const auto& [name, bytes] : cases) {
    const auto archive = OpenBytes(Packed({{name, bytes}}));
    // The archive itself must open, so that the refusal below comes from the entry.
    ASSERT_TRUE(archive);
    EXPECT_FALSE(archive->Load(name)) << name << ": " << bytes;
  }
}

TEST(Archive, UnpacksNoPictureOfAnEnormousSize)
{
  TestScreen screen;
  const TestFolder folder;
  // The widest picture that is taken, and one pixel more. With a height of 1, even the larger one
  // needs only 8193 * 4 = 32772 bytes.
  for (const int width : {8192, 8193}) {
    Texture::FromPixels(width, 1, std::vector<std::uint8_t>(size_t(width) * 4))->SavePng(folder / "a.png");
    const auto archive = OpenBytes(Packed({{"a.png", Files::Read(folder / "a.png").value_or("")}}));
    EXPECT_EQ(archive && archive->Load("a.png"), width == 8192);
  }
}

TEST(Archive, TakesOnlyPicturesThatAreWhatTheySay)
{
  TestScreen screen;
  const TestFolder folder;
  // False both when the archive doesn't open and when the picture in it is refused.
  const auto loads = [](const std::string& bytes) {
    const auto archive = OpenBytes(Packed({{"a.png", bytes}}));
    return archive && archive->Load("a.png");
  };
  Texture::FromPixels(2, 2, std::vector<std::uint8_t>(16))->SavePng(folder / "a.png");
  const std::string good = Files::Read(folder / "a.png").value_or("");
  EXPECT_TRUE(loads(good));
  // A PNG has 8 bytes of signature, then the header chunk with 4 bytes of length, 4 of name, 13 of
  // content and 4 of checksum. So byte 33 is the first place where another chunk can stand.
  std::string withText = good;
  // A text with two billion letters, after the header.
  withText.insert(33, std::string("\x7f\xff\xff\xfftEXt", 8));
  EXPECT_FALSE(loads(withText));
  // Even the last byte counts: it belongs to the checksum of the closing chunk.
  EXPECT_FALSE(loads(good.substr(0, good.size() - 1)));
  SDL_Surface* const surface = SDL_CreateRGBSurface(0, 2, 2, 32, 0, 0, 0, 0);
  SDL_SaveBMP(surface, (folder / "a.bmp").c_str());
  SDL_FreeSurface(surface);
  // This is a good picture, but a BMP under the name of a PNG.
  EXPECT_FALSE(loads(Files::Read(folder / "a.bmp").value_or("")));
}

TEST(Archive, OpensInTheNextFrame)
{
  TestFolder folder;
  Files::Write(folder / "a", Packed({{"a.txt", "x"}}));
  // An archive adds 1 and a failure adds 10, so 11 at the end means that each callback ran once,
  // with the right result.
  int answers = 0;
  const auto open = [&](const std::string& file) {
    return Archive::OpenAsync(file, [&](std::shared_ptr<Archive> archive) { answers += archive ? 1 : 10; });
  };
  const Operation good = open(folder / "a"), missing = open(folder / "b");
  // The callback must not run inside OpenAsync, even for a file that is there.
  EXPECT_FALSE(good.done());
  Archive::OpenWaiting();
  // A missing file also completes its operation, so that nobody waits for it forever.
  EXPECT_TRUE(good.done() && missing.done());
  EXPECT_EQ(answers, 11);
}

TEST(Assets, TakeTheDownloadedCopyFirst)
{
  TestFolder folder;
  Package shipped, downloaded;
  shipped.AddAsset("Texts/Old.txt", "shipped");
  shipped.AddAsset("Texts/New.txt", "shipped");
  shipped.Write(folder / "shipped");
  downloaded.AddAsset("Texts/New.txt", "downloaded");
  downloaded.Write(folder / "downloaded");
  // The order decides: a folder that comes earlier hides assets of the same name in later ones.
  Assets::UseFolders({folder / "downloaded/BundleResources", folder / "shipped/BundleResources"});
  EXPECT_EQ(TextOf(Assets::Load("Texts/Old.txt")), "shipped");
  EXPECT_EQ(TextOf(Assets::Load("Texts/New.txt")), "downloaded");
  EXPECT_FALSE(Assets::Load("Texts/Newer.txt"));
}

TEST(Assets, FindPicturesWithTheirTextures)
{
  TestScreen screen(100, 100);
  TestFolder folder;
  Files::Write(folder / "Atlas/map.atlas",
               R"({"pixelsPerUnit": 25, "pages": [{"scale": 1, "texture": "map.png"}],
    "images": [{"name": "oak", "size": [4, 4], "pivot": [0.5, 0], "places": [[0, 0, 2, 1, 1, 3]],
                "outline": [[-25, 50], [25, 0]]}]})");
  // Two pixels with four bytes each, all white and opaque.
  const auto texture = Texture::FromPixels(2, 1, std::vector<std::uint8_t>(8, 255));
  texture->SavePng(folder / "Atlas/map.png");
  // The same picture, but outside an atlas, so it must load as a texture of its own.
  Files::Write(folder / "Portraits/Clara.png", Files::Read(folder / "Atlas/map.png").value_or(""));
  Package package;
  Problems problems;
  PackArt({"", folder.path(), ""}, package, problems);
  ASSERT_TRUE(problems.empty()) << problems.list().front();
  package.Write(folder / "package");
  Assets::UseFolders({folder / "package/BundleResources"});
  const auto oak = Assets::Load<Image>("Atlas/map.atlas/oak");
  ASSERT_TRUE(oak);
  EXPECT_EQ(oak->texture->width, 2);
  // The outline is divided by pixelsPerUnit: [-25, 50] becomes -25 / 25 = -1 and 50 / 25 = 2.
  EXPECT_EQ(oak->vertices, (std::vector<Vec2>{{-1, 2}, {1, 0}}));
  EXPECT_TRUE(Assets::Load<Texture>("Portraits/Clara.png"));
}

TEST(Assets, TakeTheAtlasPageThatSuitsTheScreen)
{
  TestFolder folder;
  for (const int scale : {1, 2}) {
    const std::string file = folder / (scale == 1 ? "made/Atlas/ui.png" : "made/Atlas/ui@2.png");
    // The empty file creates the folders that SavePng needs for the picture.
    Files::Write(file, "");
    Texture::FromPixels(8 * scale, 8, std::vector<std::uint8_t>(size_t(8) * scale * 8 * 4))->SavePng(file);
  }
  Files::Write(folder / "made/Atlas/ui.atlas", R"({"pixelsPerUnit": 25,
    "pages": [{"scale": 1, "texture": "ui.png"}, {"scale": 2, "texture": "ui@2.png"}],
    "images": [{"name": "close", "size": [6, 4], "border": [1, 2, 3, 4],
                "places": [[1, 2, 5, 4, 1, 0], [2, 4, 10, 8, 2, 0]]}]})");
  Package package;
  Problems problems;
  PackArt({"", folder / "made", ""}, package, problems);
  package.Write(folder / "package");
  // The size of the screen is kept to be put back at the end, since other tests share it.
  const int width = std::exchange(Screen::width, 0), height = std::exchange(Screen::height, 0);
  for (const int scale : {1, 2}) {
    Screen::width = 1280 * scale;
    Screen::height = 720 * scale;
    // Set anew for each size of the screen, so that the atlas is loaded again and its page chosen
    // again.
    Assets::UseFolders({folder / "package/BundleResources"});
    const auto image = Assets::Load<Image>("atlas/UI.atlas/close");
    ASSERT_TRUE(image);
    // The pages are 8 and 16 pixels wide, so the width tells which one was taken.
    EXPECT_EQ(image->texture->width, 8 * scale);
    EXPECT_EQ(image->size(), (Vec2{6, 4}));
    // Only the place on the page grows with the scale, from 5 to 10 pixels. Size and border stay
    // the same, so a layout doesn't depend on the page.
    EXPECT_EQ(image->rect.width, 5.0f * scale);
    EXPECT_EQ(image->border, (Vec4{1, 2, 3, 4}));
  }
  Screen::width = width;
  Screen::height = height;
}

TEST(Assets, OpenScenesWithTheirObjectsAtTheTop)
{
  TestFolder folder;
  Files::Write(folder / "layouts/Scenes/Town.xml", R"xml(<scene>
    <object name="Camera"><Camera layers="UI"/></object>
    <object name="Root"><ButtonColor/><object name="Hidden" active="no"/></object>
    <object name="Later" active="no"/></scene>)xml");
  Package package;
  Problems problems;
  PackLayouts({folder.path(), folder / "made", ""}, package, problems);
  ASSERT_TRUE(problems.empty()) << problems.list().front();
  package.Write(folder / "package");
  Assets::UseFolders({folder / "package/BundleResources"});
  Scene::Clear();  // destroys the objects that are kept when the scene changes
  Scene::Load("Town");
  Scene::Step();
  // The scene element makes no object of its own, and "Later" counts although it is inactive.
  ASSERT_EQ(Scene::roots().size(), 3u);
  EXPECT_TRUE(Scene::Find("Camera")->Get<Camera>()->isOn());
  // Find must also give inactive objects, or this line and the next would use a null reference.
  EXPECT_FALSE(Scene::Find("Root/Hidden")->activeInScene());
  EXPECT_FALSE(Scene::Find("Later")->activeSelf());
  Scene::Clear();
}

TEST(Package, WritesWhatChanged)
{
  TestFolder folder;
  Package first, second;
  first.Add("a", {{"a", "1"}});
  first.Add("b", {{"b", "1"}});
  first.Write(folder.path());
  const std::string list = Files::Read(folder / "version.txt").value_or("");
  EXPECT_EQ(list.substr(0, 2), "a|");
  Files::Write(folder / "foreign", "stays");
  // The second package has no "a", so writing it to the same folder must delete the old archive.
  // The foreign file belongs to neither package and must stay.
  second.Add("b", {{"b", "2"}});
  second.Write(folder.path());
  EXPECT_FALSE(Files::Exists(folder / "a"));
  EXPECT_TRUE(Files::Exists(folder / "foreign"));
  EXPECT_EQ(TextOf(Archive::Open(folder / "b")->Load("b")), "2");
}

TEST(Package, IsSignedByItsMakers)
{
  TestFolder folder;
  Package package;
  package.Add("a", {{"a", "1"}});
  package.Write(folder / "package");
  // There is no key yet, so the first signer makes one. Sign returns the public key in Base64,
  // which the check below uses.
  const std::string shown = Signer(folder / "key").Sign(folder / "package");
  // A new signer must read the saved key instead of making another. List and signature are read
  // only after this, so that both come from the same signing.
  EXPECT_EQ(Signer(folder / "key").Sign(folder / "package"), shown);
  const std::string list = Files::Read(folder / "package/version.txt").value_or("");
  const auto key = FromBase64(shown);
  const auto signature = FromBase64(Files::Read(folder / "package/version.txt.sig").value_or(""));
  ASSERT_TRUE(key && signature);
  const auto bytes = [](const std::string& text) {
    return reinterpret_cast<const unsigned char*>(text.data());
  };
  // The signature covers the exact bytes of version.txt, and 0 means that it matches.
  EXPECT_EQ(crypto_sign_verify_detached(bytes(*signature), bytes(list), list.size(), bytes(*key)), 0);
  // Only the owner may read and write the key.
  EXPECT_EQ(std::filesystem::status(folder / "key").permissions(), std::filesystem::perms(0600));
  // The key is still there but its count is gone. Sign must then fail instead of beginning to
  // count anew.
  Files::Delete(folder / "key.count");
  EXPECT_THROW(Signer(folder / "key").Sign(folder / "package"), std::runtime_error)
      << "which number is next?";
  Files::Write(folder / "other", "no key");
  // A file that holds no key is already refused by the constructor.
  EXPECT_THROW(Signer(folder / "other"), std::runtime_error);
}

}  // namespace
