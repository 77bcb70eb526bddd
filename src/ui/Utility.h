#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "config/data/Records.h"
#include "core/Grid.h"
#include "engine/GoodsTextures.h"
#include "net/records/Vo.h"
#include "platform/base/Event.h"
#include "platform/scene/Object.h"

class Archive;
class COCInfo;
class Camera;
class GridLayout;
class MapSprite;
class tk2dMixedSprite;
namespace KelEngine {
class KAssetBundleFileLoader;
class KAssetBundleLoader;
class KStaticAssetLoader;
class KTextureLoader;
enum class LoaderMode;
}  // namespace KelEngine

// Helps that windows and map share: finding things by name, rows and cells that look alike everywhere, short
// texts, cells of the map and points of the screen.
struct Utility {
  // --- finding: the object itself first, depth first, hidden ones too; none for no object

  static Ref<Object> FindGameObject(const Ref<Object>& parent, std::string_view goName);
  // That of the first object of that name that has one; any object for an empty name.
  template <class T>
  static Ref<T> FindComponent(const Ref<Object>& parent, std::string_view goName = "")
  {
    Ref<T> found;
    Visit(parent, [&](const Object& object) {
      if (goName.empty() || object.name == goName) found = object.Get<T>();
      return !found;
    });
    return found;
  }
  template <class T>
  static std::vector<Ref<T>> FindAllComponent(const Ref<Object>& parent, std::string_view goName = "")
  {
    std::vector<Ref<T>> all;
    Visit(parent, [&](const Object& object) {
      const Ref<T> found = goName.empty() || object.name == goName ? object.Get<T>() : Ref<T>();
      if (found) all.push_back(found);
      return true;
    });
    return all;
  }
  static std::string GetPath(const Ref<Object>& tf, const std::string& str = "");

  // --- rows and cells of windows; a cell's children are found by name, and those that it lacks are skipped

  // Makes the grid show so many rows and answers them. Surplus ones are hidden, from the front, and used
  // again.
  static std::vector<Ref<Object>> ResizeByTemplate(const Ref<GridLayout>& grid, const Ref<Object>& goTemplate,
                                                   int count, bool resetPosition = true,
                                                   bool resetPositionImmediate = true);
  // The first three have a picture instead of their number, or beside it.
  static void RefreshRankingUI(const Ref<Object>& go, int rank, bool autoHideRank = true,
                               const std::string& showRank = "");
  static void RefreshUserHeadUI(const Ref<Object>& go, int headIconId, int level, const std::string& nickname,
                                const std::string& townName);
  static void RefreshCOCInfoUI(const Ref<Object>& go, const COCInfo* cocInfo);

  // Keys and things on the map; fingers on widgets go on. Calls don't nest.
  static void DisablePlayerInput();
  static void EnablePlayerInput();

  // --- texts

  // What a condition of a mission asks for: the count, and the name of the thing where there is room for it.
  static std::string GetFormatConditionText(const std::string& inputString,
                                            const Vd_task_conditionConfig* conditionCfg);
  static std::string GetConditionText(const std::string& itemId, int num);
  static bool IsTextContainsParam(std::string_view inputString) { return GetStringParamNum(inputString) > 0; }
  static int GetStringParamNum(std::string_view inputString);
  static std::string ClipStringStartAndEnd(const std::string& inputString);  // "" for less than three
  static std::vector<int> StringList2IntList(const std::vector<std::string>& strList);
  static std::string GetNumberString(int value);  // 12000 is "12K", 120000 is "12W"
  static std::string GetCurrentNotEnoughText(int type);
  static std::string ToAlphabet(int value);  // 1 is A, 27 is AA
  // The two numbers of "decoration_slot"; -1 for another text.
  static int ToFlowerMakeDecoId(const std::string& queueId);
  static int ToFlowerMakeIndex(const std::string& queueId);
  static int GetProfileInfo(const Vo::MapOf<Vo::ModuleProfileInfo>& dic, const std::string& key);  // or -1
  static void DebugColor(const std::string& str);
  template <class... A>
  static bool ContainDelegate(const Event<A...>& source, const Delegate<void(A...)>& me)
  {
    return source.Has(me);
  }

  // --- pictures of goods, see `GoodsTextures`

  static void GetGoodsSprite(int goodsDefId, const GoodsTextures::Callback& callback)
  {
    GoodsTextures::Get("Sprite", "{0}fs", std::to_string(goodsDefId), callback);
  }
  static void GetGoodsPackageSprite(int packageDefId, bool isFront, const GoodsTextures::Callback& callback)
  {
    GetGoodsPackageSprite(std::to_string(packageDefId), isFront, callback);
  }
  static void GetGoodsPackageSprite(const std::string& packageResName, bool isFront,
                                    const GoodsTextures::Callback& callback)
  {
    GoodsTextures::Get("Package", isFront ? "{0}f" : "{0}b", packageResName, callback);
  }
  static void GetGoodsGiftSprite(int giftDefId, const GoodsTextures::Callback& callback)
  {
    GoodsTextures::Get("Gift", "{0}", std::to_string(giftDefId), callback);
  }

  // --- loaders; where there is no such thing they are none, and the callback hears so at once

  static std::shared_ptr<KelEngine::KStaticAssetLoader> KStaticAssetLoaderWrapper(
      const std::string& url, const Delegate<void(bool isOk, const AssetPtr& asset)>& callback = {},
      KelEngine::LoaderMode loaderMode = {});
  static std::shared_ptr<KelEngine::KAssetBundleLoader> KAssetBundleLoaderWrapper(
      const std::string& url,
      const Delegate<void(bool isOk, const std::shared_ptr<Archive>& ab)>& callback = {},
      KelEngine::LoaderMode loaderMode = {});
  static std::shared_ptr<KelEngine::KAssetBundleFileLoader> KAssetBundleFileLoaderWrapper(
      const std::string& url,
      const Delegate<void(bool isOk, const std::shared_ptr<Archive>& ab)>& callback = {},
      KelEngine::LoaderMode loaderMode = {});
  static std::shared_ptr<KelEngine::KTextureLoader> KTextureLoaderWrapper(
      const std::string& path, const Delegate<void(bool isOk, const TexturePtr& tex)>& callback = {});
  static void ReleaseAimlessly();  // frees now what nobody holds any more

  // --- cells of the map; their running numbers count from 1, a hundred to a row

  static Grid ToDimensionalGrid(int start);
  static int ToUniDimension(const Grid& start) { return start.X() + 100 * start.Y() - 100; }
  static void ToDimensionalGrids(int start, int end, Grid& nStart, Grid& nEnd);
  static void ToUniDimensions(const Grid& start, const Grid& end, int& nStart, int& nEnd);
  static void AntiDirectionOfGrids(const Grid& start, const Grid& end, Grid& nStart, Grid& nEnd);  // turned
  // Every cell of the rectangle between two, X outermost, both ascending, until the callback says no.
  static void ForeachStart2End(const Grid& s, const Grid& e,
                               const std::function<bool(const Grid&)>& callback);

  // --- pictures on the map, and points of the screen

  static Vec2 GetPixelsDimesions(const Ref<MapSprite>& sprite);
  static Vec2 GetUntrimmedPixelsDimesions(const Ref<MapSprite>& sprite);  // with its transparent edges
  static Bounds GetWorldBounds(const Ref<MapSprite>& sprite);             // neither scaled nor turned
  static Vec3 GetTopScreenPos(const Ref<MapSprite>& sprite);
  static Vec3 GetBottomScreenPos(const Ref<MapSprite>& sprite);
  static Vec3 GetTopScreenPos(const Ref<tk2dMixedSprite>& sprite);
  static Vec3 GetBottomScreenPos(const Ref<tk2dMixedSprite>& sprite);

  // Puts a widget at a point of the screen, so that its content doesn't leave it to the right or the top.
  // Without a camera the lower edge counts instead of the upper one.
  static void FitOnScreenEx(const Ref<Camera>& cam, Object& transform, Vec3 pos);
  static void FitOnScreenEx(const Ref<Camera>& cam, Object& transform, const Object& content, Vec3 pos);

  static Vec3 DoubleArrayToVec3(const std::vector<double>& ary);
  static Vec2 DoubleArrayToVec2(const std::vector<double>& ary);

 private:
  // Until the visitor says no.
  static bool Visit(const Ref<Object>& object, const std::function<bool(const Object&)>& visitor);
};
