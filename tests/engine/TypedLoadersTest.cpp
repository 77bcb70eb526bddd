/*
 * Loads a small package through the typed loaders and checks what they deliver: whether a loader
 * accepts a file of another kind, whether instances are separate, and how a material is put
 * together from its description. The fixture writes layouts, packs them, adds raw assets and then
 * drops old loaders. Loading takes several frames, so a test calls Load(), lets Frames() pass and
 * then looks at the result.
 */
#include <gtest/gtest.h>

#include "engine/loaders/KAudioLoader.h"
#include "engine/loaders/KFontLoader.h"
#include "engine/loaders/KInstanceAssetLoader.h"
#include "engine/loaders/KMaterialLoader.h"
#include "engine/loaders/KSpriteLoader.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/device/WebRequest.h"
#include "tests/TestFolder.h"
#include "tests/TestTime.h"
#include "tools/pack/Content.h"

using namespace KelEngine;

namespace {

const std::string picture = "Art/Wave.png.unity3d", sound = "Sounds/Bell.ogg.unity3d",
                  lamp = "Things/Lamp.prefab.unity3d", water = "Things/Water.asset.unity3d";

class TypedLoadersTest : public testing::Test {
 protected:
  TypedLoadersTest()
  {
    Application::packageFolder = folder / "package";
    Application::dataFolder = folder / "data";
    Write("Things/Lamp", R"xml(<object name="Lamp"/>)xml");
    // The description mixes good entries with ones that must be left out: an unknown shader, a
    // lost texture, a color that doesn't reach the values and a render texture.
    Write("Things/Water", R"xml(<KSerializeMaterial MaterialName="Water" ShaderName="Unheard of"><Props>
      <item Type="Texture" PropName="_MainTex" PropValue="Art/Wave.png.unity3d|2|3|0.5|"/>
      <item Type="Texture" PropName="_Foam" PropValue="Art/Wave.png.unity3d"/>
      <item Type="Texture" PropName="_Lost" PropValue="Art/Lost.png.unity3d"/>
      <item Type="Color" PropName="_Color" PropValue="RGBA(1.000, 0.5, 0, 0.25)"/>
      <item Type="Color" PropName="_Sparkle" PropValue="RGBA(1, 1, 1, 1)"/>
      <item Type="Range" PropName="_Alpha" PropValue="0.5"/>
      <item Type="Vector" PropName="_HueShift" PropValue="(1, 2, 3, 4)"/>
      <item Type="RenderTexture" PropName="_Sat" PropValue="0"/></Props></KSerializeMaterial>)xml");
    Write("Things/Glow", R"xml(<KSerializeMaterial ShaderPath="Art/Glow.shader.unity3d"/>)xml");
    Package package;
    Problems problems;
    PackLayouts({folder / "content", folder / "made", ""}, package, problems);
    for (const auto& problem : problems.list()) ADD_FAILURE() << problem;
    // 4 * 2 pixels of 4 bytes each make 32 bytes, all 255, which is opaque white.
    Texture::FromPixels(4, 2, std::vector<std::uint8_t>(32, 255))->SavePng(folder / "wave.png");
    package.AddAsset("Art/Wave.png", Files::Read(folder / "wave.png").value_or(""));
    package.AddAsset("Art/Glow.shader", "Additive\n");
    package.AddAsset("Art/Torn.ttf", "no font");
    package.AddAsset("Sounds/Bell.ogg", "ding");
    package.Write(Application::packageFolder);
    KAbstractResourceLoader::ForceDisposeAll();
  }
  ~TypedLoadersTest() override
  {
    KAbstractResourceLoader::ForceDisposeAll();
    Scene::Clear();
  }

  void Write(const std::string& layout, const std::string& text)
  {
    Files::Write(folder / ("content/layouts/" + layout + ".xml"), text);
  }
  // Each round opens waiting archives, polls requests and then lets 0.01 seconds pass, so the
  // default is 0.2 seconds.
  void Frames(int count = 20)
  {
    for (int i = 0; i < count; i++) {
      Archive::OpenWaiting();
      WebRequest::Poll();
      time.Pass(0.01);
    }
  }
  // Calls this loader and returns the results of its callbacks: "+" with an object, "-" without one.
  template <class Loader>
  std::string Ask(const std::string& path)
  {
    std::string answer;
    const auto loader = Loader::Load(path, [&](bool isOk, const auto& thing) {
      // A "?" means that the flag and the object contradict each other. Each call adds a
      // character, so a callback that comes twice shows up as well.
      answer += isOk == static_cast<bool>(thing) ? isOk ? "+" : "-" : "?";
    });
    Frames();
    loader->Release(true);
    return answer;
  }

  const TestFolder folder;
  TestTime time;
};

TEST_F(TypedLoadersTest, TellTheirKindFromOthers)
{
  // The answers stand in the order texture, sprite, audio, instance, material, font; "++----"
  // means that a picture serves the first two.
  const auto askAll = [this](const std::string& path) {
    return Ask<KTextureLoader>(path) + Ask<KSpriteLoader>(path) + Ask<KAudioLoader>(path) +
           Ask<KInstanceAssetLoader>(path) + Ask<KMaterialLoader>(path) + Ask<KFontLoader>(path);
  };
  EXPECT_EQ(askAll(picture), "++----");
  EXPECT_EQ(askAll(sound), "--+---");
  EXPECT_EQ(askAll(lamp), "---+--");
  EXPECT_EQ(askAll(water), "----+-");
  // The file exists but its content is no font, so even the font loader reports a failure.
  EXPECT_EQ(askAll("Art/Torn.ttf.unity3d"), "------");
  EXPECT_EQ(askAll("Missing.png.unity3d"), "------");
  KAbstractResourceLoader::DoGarbageCollect();
  // The failed loads must have given back their files too.
  EXPECT_EQ(KAbstractResourceLoader::GetCount<KAssetFileLoader>(), 0);
}

TEST_F(TypedLoadersTest, DescribePictures)
{
  const auto loader = KTextureLoader::Load(picture);
  Frames();
  EXPECT_EQ(loader->Desc(), "4*2-8-RGBA32");
}

TEST_F(TypedLoadersTest, MakeObjectsOfOnesOwn)
{
  const auto first = KInstanceAssetLoader::Load(lamp), second = KInstanceAssetLoader::Load(lamp),
             unwanted = KInstanceAssetLoader::Load(lamp);
  // Released before it has loaded, so it must not make an object later.
  unwanted->Release();
  Frames();
  ASSERT_TRUE(first->InstanceAsset() && second->InstanceAsset());
  // The same path gives two objects, so a change to one doesn't reach the other.
  EXPECT_FALSE(first->InstanceAsset() == second->InstanceAsset());
  EXPECT_FALSE(unwanted->InstanceAsset());
  // Takes along the object this loader made, but not that of the second loader.
  first->Release(true);
  Frames(1);
  EXPECT_FALSE(first->InstanceAsset());
  EXPECT_EQ(second->InstanceAsset()->name, "Lamp");
}

TEST_F(TypedLoadersTest, PutMaterialsTogether)
{
  const auto loader = KMaterialLoader::Load(water), glow = KMaterialLoader::Load("Things/Glow.asset.unity3d");
  // A material begins to load its textures after its own description has arrived, so it gets more
  // frames.
  Frames(60);
  const auto mat = loader->Mat();
  ASSERT_TRUE(mat && glow->Mat());
  EXPECT_EQ(glow->Mat()->shader->name, "Additive");
  EXPECT_EQ(mat->name, "Water");
  // An unknown shader name falls back to this one.
  EXPECT_EQ(mat->shader->name, "Diffuse");
  // _Lost is left out without spoiling the material.
  ASSERT_EQ(mat->textures.size(), 2u);
  const auto &main = mat->textures["_MainTex"], &foam = mat->textures["_Foam"];
  EXPECT_EQ(main.texture->width, 4);
  // From "2|3|0.5|" come the tiling 2, 3 and the offset 0.5, with 0 for the empty last part. _Foam
  // has no numbers and keeps the tiling 1, 1.
  EXPECT_EQ(main.tiling, (Vec2{2, 3}));
  EXPECT_EQ(main.offset, (Vec2{0.5f, 0}));
  EXPECT_EQ(foam.tiling, (Vec2{1, 1}));
  // A single number goes to the first component: 0.5 becomes (0.5, 0, 0, 0).
  EXPECT_EQ(mat->values,
            (std::map<std::string, Vec4>{
                {"_Color", {1, 0.5f, 0, 0.25f}}, {"_Alpha", {0.5f, 0, 0, 0}}, {"_HueShift", {1, 2, 3, 4}}}));
  // _MainTex and _Foam use the same picture and hold it once each; releasing the material gives up
  // both.
  EXPECT_EQ(KAbstractResourceLoader::GetRefCount<KTextureLoader>(picture), 2);
  loader->Release(true);
  EXPECT_EQ(KAbstractResourceLoader::GetRefCount<KTextureLoader>(picture), 0);
}

}  // namespace
