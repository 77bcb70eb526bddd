/*
 * Serves windows and map alike: it searches object trees, fills cells with texts and pictures,
 * translates numbers and grid places, finds where sprites lie on the screen, and loads assets. The
 * functions keep no state here; the input switches they set belong to `Ui` and `TouchItems`. Many
 * of them answer for something absent with an empty value, such as a null reference, an empty
 * text, a zero vector or -1, and the fillers skip a widget that a cell lacks.
 */
#include "ui/Utility.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "config/ConfigManagerExt.h"
#include "core/CommonItemID.h"
#include "core/Debug.h"
#include "core/MapMath.h"
#include "core/StringX.h"
#include "engine/KAssetBundleLoader.h"
#include "engine/KResourceModule.h"
#include "engine/KStaticAssetLoader.h"
#include "engine/KTextureLoader.h"
#include "guild/COCHelper.h"
#include "guild/COCIdExtension.h"
#include "guild/COCInfo.h"
#include "items/EntityBehaviourUtil.h"
#include "items/ID.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Rounding.h"
#include "platform/base/Text.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/TouchItem.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "render/tk2dMixedSprite.h"

namespace {

void SetText(const Ref<Object>& cell, std::string_view label, const std::string& text)
{
  if (const auto found = Utility::FindComponent<Label>(cell, label)) found->SetText(text);
}

Ref<Sprite> SetPicture(const Ref<Object>& cell, std::string_view sprite, const std::string& picture)
{
  const auto found = Utility::FindComponent<Sprite>(cell, sprite);
  if (found) found->spriteName = picture;
  return found;
}

// Where a point of the map is seen.
Vec3 OnScreen(Vec3 world)
{
  const auto camera = MapMath::MapCamera();
  // Only x and y are kept, and without a map camera the answer is the zero point.
  return camera ? Vec3(camera->WorldToScreen(world).xy()) : Vec3();
}

// What a condition counts, by its kind: the name of a story, of an item, or nothing.
std::string NameOfCounted(int kind, int id)
{
  constexpr int playedGames = 16, finishedStories = 26;
  if (kind == playedGames) return "";
  if (kind != finishedStories) return ID::ItemName(id);
  const auto* story = ConfigManager::Find<Vd_storyConfig>([&](const auto& row) { return row.storyId == id; });
  return story ? ConfigManagerExt::GetTextByConfigId(story->title) : "";
}

// A part of a text that "_" divides in two; -1 for any other.
int PartOf(const std::string& queueId, size_t part)
{
  // "12_3" gives 12 and 3, while "12" and "1_2_3" give -1, as does a part that is no number.
  const auto parts = Text::Split(queueId, "_");
  return parts.size() == 2 ? Text::ToNumber<int>(parts[part]).value_or(-1) : -1;
}

// A missing file is reported to the callback before this returns, and the caller gets no loader,
// so it must be ready for both.
template <class Loader, class Callback, class... Mode>
std::shared_ptr<Loader> LoadWhatIsThere(const std::string& url, const Callback& callback, Mode... mode)
{
  if (KelEngine::KResourceModule::Exists(url)) return Loader::Load(url, callback, mode...);
  callback(false, nullptr);
  return nullptr;
}

}  // namespace

// Walks depth first, a parent before its children. A visitor that returns false ends the whole
// walk, not only its branch, since `all_of` stops at the first false and passes it up. A null
// object doesn't stop the walk.
bool Utility::Visit(const Ref<Object>& object, const std::function<bool(const Object&)>& visitor)
{
  if (!object) return true;
  if (!visitor(*object)) return false;
  const auto& children = object->children();
  return std::all_of(children.begin(), children.end(), [&](Object* child) { return Visit(child, visitor); });
}

Ref<Object> Utility::FindGameObject(const Ref<Object>& parent, std::string_view goName)
{
  Ref<Object> found;
  if (goName.empty()) return found;
  Visit(parent, [&](const Object& object) {
    if (object.name == goName) found = const_cast<Object*>(&object);
    return !found;
  });
  return found;
}

// Climbs to the root and puts each name in front: for `tf` named b under a root a, and `str` "c",
// it builds "b/c" and then "a/b/c".
std::string Utility::GetPath(const Ref<Object>& tf, const std::string& str)
{
  return tf ? GetPath(tf->parent(), tf->name + "/" + str) : str;
}

// Rows are reused and never destroyed here: surplus ones at the front are hidden, lacking ones are
// cloned from the template. With 5 rows and a count of 3, rows 0 and 1 are hidden and 2 to 4
// returned. A negative count hides all rows.
std::vector<Ref<Object>> Utility::ResizeByTemplate(const Ref<GridLayout>& grid, const Ref<Object>& goTemplate,
                                                   int count, bool resetPosition, bool resetPositionImmediate)
{
  if (!grid || !goTemplate) return {};
  // Hidden rows have to be in the list as well, or a later call would clone anew what an earlier
  // one hid. The grid's own setting is put back straight after.
  const bool hidesInactive = std::exchange(grid->hideInactive, false);
  std::vector<Ref<Object>> rows = grid->GetChildList();
  grid->hideInactive = hidesInactive;

  const auto wanted = static_cast<size_t>(std::max(count, 0));
  const size_t surplus = rows.size() > wanted ? rows.size() - wanted : 0;
  for (size_t i = 0; i < surplus; i++) rows[i]->SetActive(false);
  rows.erase(rows.begin(), rows.begin() + static_cast<std::ptrdiff_t>(surplus));
  for (const auto& row : rows) row->SetActive(true);
  while (rows.size() < wanted) {
    rows.push_back(goTemplate->Clone(grid->object()));
    rows.back()->SetActive(true);
  }
  if (resetPosition && resetPositionImmediate) {
    grid->Reposition();
  } else if (resetPosition) {
    grid->repositionNow = true;
  }
  return rows;
}

// Ranks 1 to 3 get an icon and a background of their own; all others share one background. With
// `autoHideRank` the number is hidden for these three and also for ranks below 1, which have no
// icon either.
void Utility::RefreshRankingUI(const Ref<Object>& go, int rank, bool autoHideRank,
                               const std::string& showRank)
{
  static const char* const places[] = {"first", "second", "third"};
  const bool isTop = rank >= 1 && rank <= 3;
  if (const auto icon = FindComponent<Sprite>(go, "rank_icon")) {
    icon->object()->SetActive(isTop);
    if (isTop) icon->spriteName = std::string("rank_list_icon_") + places[rank - 1];
  }
  if (const auto number = FindComponent<Label>(go, "ranking")) {
    const bool isShown = rank > 3 || !autoHideRank;
    number->object()->SetActive(isShown);
    if (isShown) number->SetText(showRank.empty() ? std::to_string(rank) : showRank);
  }
  SetPicture(go, "rank_background",
             isTop ? std::string("rank_list_bg_") + places[rank - 1] : "rank_news_panel_playerInfo");
}

void Utility::RefreshUserHeadUI(const Ref<Object>& go, int headIconId, int level, const std::string& nickname,
                                const std::string& townName)
{
  const auto head = SetPicture(go, "user_head_icon", ID::ToHeadIcon(std::max(headIconId, 1)));
  if (head) head->MakePixelPerfect();
  SetText(go, "user_level", std::to_string(level));
  SetText(go, "user_nickname", nickname);
  SetText(go, "user_town_name", townName);
}

void Utility::RefreshCOCInfoUI(const Ref<Object>& go, const COCInfo* cocInfo)
{
  if (!go || !cocInfo) return;
  SetPicture(go, "sprite_coc_logo", ID::ToCOCLogoResource(cocInfo->cocLogo));
  SetPicture(go, "sprite_coc_country", ID::ToCOCCountryResource(cocInfo->cocCountryId));
  SetText(go, "lb_coc_level", std::to_string(cocInfo->cocLevel));
  SetText(go, "lb_coc_name", cocInfo->cocName);
  SetText(go, "lb_coc_join_type", ID::ToCOCJoinTypeString(cocInfo->cocJoinType));
  SetText(go, "lb_coc_join_level_limit", ID::ToCOCJoinLevelLimitString(cocInfo->cocJoinLevelLimit));
  const bool isTag = COCHelper::idMode == COCHelper::COCIDMode::Tag;
  SetText(go, "lb_coc_tag",
          isTag ? COCIdExtension::ToCOCTag(cocInfo->cocId) : std::to_string(cocInfo->cocId));
}

// Sets two plain switches and doesn't count, so one `EnablePlayerInput` ends any number of these
// calls.
void Utility::DisablePlayerInput()
{
  Ui::controllerInput = false;
  TouchItems::enabled = false;
}

void Utility::EnablePlayerInput()
{
  Ui::controllerInput = true;
  TouchItems::enabled = true;
}

// The number of placeholders decides what is looked up. None, or no condition, leaves the text as
// it is; one takes the count; more take the count and a name. The kind is what precedes the last
// ten characters of `content`: twelve characters leave the first two, and 16 there gives an empty
// name. Shorter content leaves the text unformatted, and a kind that is no number gives an empty
// text.
std::string Utility::GetFormatConditionText(const std::string& inputString,
                                            const Vd_task_conditionConfig* conditionCfg)
{
  constexpr int anyOfTheValues = 99999999;
  constexpr size_t afterKind = 10;
  const int places = conditionCfg ? GetStringParamNum(inputString) : 0;
  if (places == 0) return inputString;
  const int count = conditionCfg->count;
  if (places == 1) return Format(inputString, {count});

  const std::string& content = conditionCfg->content;
  if (content.size() < afterKind) return inputString;
  const auto kind = Text::ToNumber<int>(content.substr(0, content.size() - afterKind));
  if (!kind) return "";
  int id = EntityBehaviourUtil::ItemDefId(content);
  if (id == anyOfTheValues && !conditionCfg->values.empty()) id = conditionCfg->values.front();
  return Format(inputString, {count, NameOfCounted(*kind, id)});
}

std::string Utility::GetConditionText(const std::string& itemId, int num)
{
  return ID::ItemName(Text::ToNumber<int>(itemId).value_or(0)) + " x" + std::to_string(num);
}

int Utility::GetStringParamNum(std::string_view inputString)
{
  return static_cast<int>(std::count(inputString.begin(), inputString.end(), '{'));
}

// Works on characters instead of bytes, so a letter of several bytes isn't torn. "[ab]" gives
// "ab"; two characters or fewer give an empty text.
std::string Utility::ClipStringStartAndEnd(const std::string& inputString)
{
  const std::u32string characters = Text::Characters(inputString);
  return characters.size() < 3 ? "" : Text::FromCharacters(characters.substr(1, characters.size() - 2));
}

// Texts that are no numbers are dropped, so the result may be shorter and its places needn't match
// those of `strList`.
std::vector<int> Utility::StringList2IntList(const std::vector<std::string>& strList)
{
  std::vector<int> numbers;
  for (const std::string& text : strList) {
    if (const auto number = Text::ToNumber<int>(text)) numbers.push_back(*number);
  }
  return numbers;
}

// Cuts and doesn't round: 99999 gives "99K" and 123456 gives "12W", as W counts ten thousands.
// Below 10000, and for negative values, all digits stay.
std::string Utility::GetNumberString(int value)
{
  if (value >= 100'000) return std::to_string(value / 10'000) + "W";
  if (value >= 10'000) return std::to_string(value / 1'000) + "K";
  return std::to_string(value);
}

std::string Utility::GetCurrentNotEnoughText(int type)
{
  switch (type) {
    case CommonItemID::Gem:
      return ConfigManagerExt::GetTextByConfigId("common_hint_txt3");
    case CommonItemID::Token:
      return ConfigManagerExt::GetTextByConfigId("common_hint_txt2");
    case CommonItemID::CocMoney:
      return ConfigManagerExt::GetTextByConfigId("guild_point_not");
    case CommonItemID::CollectionCoin:
      return ConfigManagerExt::GetTextByConfigId("common_hint_txt4");
    default:
      return "";
  }
}

// Counts as spreadsheet columns do, from 1: 26 gives "Z". For 27, `left` is 26 and yields an A,
// then 26 / 26 - 1 = 0 yields another, so "AA". The 1 is taken off as no letter stands for zero.
// Values below 1 give an empty text.
std::string Utility::ToAlphabet(int value)
{
  std::string letters;
  for (int left = value - 1; left >= 0; left = left / 26 - 1) {
    letters.insert(letters.begin(), static_cast<char>('A' + left % 26));
  }
  return letters;
}

int Utility::ToFlowerMakeDecoId(const std::string& queueId)
{
  return PartOf(queueId, 0);
}

int Utility::ToFlowerMakeIndex(const std::string& queueId)
{
  return PartOf(queueId, 1);
}

// Gives -1 for a missing entry or a text that is no number, 0 for an entry with an empty text,
// else the number. Quotation marks are removed first, as they would spoil the parsing.
int Utility::GetProfileInfo(const Vo::MapOf<Vo::ModuleProfileInfo>& dic, const std::string& key)
{
  const auto* entry = dic.Get(key);
  if (!entry || !*entry) return -1;
  const std::string text = StringX::WipeQuotationMark((*entry)->info);
  return text.empty() ? 0 : Text::ToNumber<int>(text).value_or(-1);
}

void Utility::DebugColor(const std::string& str)
{
  Debug::Log("<color=#FF0000>" + str + "</color>   " + Clock::Now().ToText("HH:mm:ss:fff"));
}

// Numbers run from 1 in rows of 100, and both coordinates start at 1 too: 100 gives (100, 1), 101
// gives (1, 2). A rest of 0 is the last place of a row and not the start of the next.
Grid Utility::ToDimensionalGrid(int start)
{
  const int rest = start % 100;
  return {rest == 0 ? 100 : rest, start / 100 + (rest == 0 ? 0 : 1)};
}

void Utility::ToDimensionalGrids(int start, int end, Grid& nStart, Grid& nEnd)
{
  nStart = ToDimensionalGrid(start);
  nEnd = ToDimensionalGrid(end);
}

void Utility::ToUniDimensions(const Grid& start, const Grid& end, int& nStart, int& nEnd)
{
  nStart = ToUniDimension(start);
  nEnd = ToUniDimension(end);
}

// Swaps the two extents of the area and measures it from `start` towards larger coordinates,
// whichever way `end` lay: (2, 3) to (5, 4) becomes (2, 3) to (3, 6).
void Utility::AntiDirectionOfGrids(const Grid& start, const Grid& end, Grid& nStart, Grid& nEnd)
{
  nStart = start;
  nEnd = start + Grid(std::abs(end.Y() - start.Y()), std::abs(end.X() - start.X()));
}

void Utility::ForeachStart2End(const Grid& s, const Grid& e, const std::function<bool(const Grid&)>& callback)
{
  for (int x = std::min(s.X(), e.X()); x <= std::max(s.X(), e.X()); x++) {
    for (int y = std::min(s.Y(), e.Y()); y <= std::max(s.Y(), e.Y()); y++) {
      if (!callback({x, y})) return;
    }
  }
}

Vec2 Utility::GetPixelsDimesions(const Ref<MapSprite>& sprite)
{
  const ImagePtr image = sprite ? sprite->image : nullptr;
  return image ? Vec2{image->rect.width, image->rect.height} / image->scale : Vec2();
}

Vec2 Utility::GetUntrimmedPixelsDimesions(const Ref<MapSprite>& sprite)
{
  return sprite && sprite->image ? sprite->image->size() : Vec2();
}

// Only shifts the local bounds by the object's position. Empty bounds are returned unshifted, as
// callers test for them.
Bounds Utility::GetWorldBounds(const Ref<MapSprite>& sprite)
{
  Bounds bounds = sprite ? sprite->localBounds() : Bounds();
  if (bounds.empty()) return bounds;
  const Vec3 at = sprite->object()->position();
  return {bounds.min + at, bounds.max + at};
}

Vec3 Utility::GetTopScreenPos(const Ref<MapSprite>& sprite)
{
  const Bounds bounds = GetWorldBounds(sprite);
  return bounds.empty() ? Vec3() : OnScreen({bounds.center().x, bounds.max.y, bounds.max.z});
}

Vec3 Utility::GetBottomScreenPos(const Ref<MapSprite>& sprite)
{
  const Bounds bounds = GetWorldBounds(sprite);
  return bounds.empty() ? Vec3() : OnScreen({bounds.center().x, bounds.min.y, bounds.min.z});
}

// Takes the position for the foot of the sprite, so the top lies one height above it.
Vec3 Utility::GetTopScreenPos(const Ref<tk2dMixedSprite>& sprite)
{
  const Bounds bounds = sprite && sprite->SRenderer ? sprite->SRenderer->localBounds() : Bounds();
  return bounds.empty() ? Vec3() : OnScreen(sprite->object()->position() + Vec3(0, bounds.size().y));
}

Vec3 Utility::GetBottomScreenPos(const Ref<tk2dMixedSprite>& sprite)
{
  const bool isShown = sprite && sprite->SRenderer && sprite->SRenderer->image;
  return isShown ? OnScreen(sprite->object()->position()) : Vec3();
}

void Utility::FitOnScreenEx(const Ref<Camera>& cam, Object& transform, Vec3 pos)
{
  FitOnScreenEx(cam, transform, transform, pos);
}

void Utility::FitOnScreenEx(const Ref<Camera>& cam, Object& transform, const Object& content, Vec3 pos)
{
  // How far the content reaches to the right and up.
  const Bounds widgets = Ui::WidgetBounds(content, transform);
  const Vec2 reach = widgets.empty() ? Vec2() : widgets.max.xy();
  const Vec2 screen(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
  if (!cam) {
    const float x = std::min(pos.x, screen.x - reach.x);
    const float y = pos.y < reach.y ? reach.y : pos.y;
    transform.localPosition = {x - screen.x / 2, y - screen.y / 2, pos.z};
    return;
  }
  // View height over the parent's scale gives the screen height in local units: 2 over 0.005 is
  // 400 units, so on 800 pixels each unit takes 2.
  const float scale = transform.parent() ? transform.parent()->scale().y : 1;
  const float pixelsPerUnit = screen.y / (cam->view().height / scale);
  // Gives a share of the screen, held back by the content's length: at 950 of 1000 pixels, with
  // 100 units of 2 pixels each, 0.95 becomes 0.8.
  const auto fit = [&](float at, float length, float size) {
    return std::min(std::clamp(at / size, 0.0f, 1.0f), 1 - length * pixelsPerUnit / size);
  };
  transform.SetPosition(
      cam->ViewportToWorld({fit(pos.x, reach.x, screen.x), fit(pos.y, reach.y, screen.y), pos.z}));
  Vec3& place = transform.localPosition;
  // Rounding comes last, as the local place is known only once the world position is set.
  place.x = static_cast<float>(RoundToInt(place.x));
  place.y = static_cast<float>(RoundToInt(place.y));
}

Vec3 Utility::DoubleArrayToVec3(const std::vector<double>& ary)
{
  if (ary.size() < 3) return {};
  return {static_cast<float>(ary[0]), static_cast<float>(ary[1]), static_cast<float>(ary[2])};
}

Vec2 Utility::DoubleArrayToVec2(const std::vector<double>& ary)
{
  if (ary.size() < 2) return {};
  return {static_cast<float>(ary[0]), static_cast<float>(ary[1])};
}

std::shared_ptr<KelEngine::KStaticAssetLoader> Utility::KStaticAssetLoaderWrapper(
    const std::string& url, const Delegate<void(bool, const AssetPtr&)>& callback,
    KelEngine::LoaderMode loaderMode)
{
  return LoadWhatIsThere<KelEngine::KStaticAssetLoader>(url, callback, loaderMode);
}

std::shared_ptr<KelEngine::KAssetBundleLoader> Utility::KAssetBundleLoaderWrapper(
    const std::string& url, const Delegate<void(bool, const std::shared_ptr<Archive>&)>& callback,
    KelEngine::LoaderMode loaderMode)
{
  return LoadWhatIsThere<KelEngine::KAssetBundleLoader>(url, callback, loaderMode);
}

std::shared_ptr<KelEngine::KAssetBundleFileLoader> Utility::KAssetBundleFileLoaderWrapper(
    const std::string& url, const Delegate<void(bool, const std::shared_ptr<Archive>&)>& callback,
    KelEngine::LoaderMode loaderMode)
{
  return LoadWhatIsThere<KelEngine::KAssetBundleFileLoader>(url, callback, loaderMode);
}

std::shared_ptr<KelEngine::KTextureLoader> Utility::KTextureLoaderWrapper(
    const std::string& path, const Delegate<void(bool, const TexturePtr&)>& callback)
{
  return LoadWhatIsThere<KelEngine::KTextureLoader>(path, callback);
}

void Utility::ReleaseAimlessly()
{
  KelEngine::KAbstractResourceLoader::DoGarbageCollect();
}
