/*
 * Turns a tab-separated sheet into a new town. The constructor and `With` build the rows through
 * `ReadRow`, and the small getters look rows up by their first cell. `Create` makes an empty
 * `Town`, goes through the rows in sheet order, and then sets level, name and profile entries. The
 * order inside `Create` matters, because later steps overwrite or build on earlier ones. The steps
 * registered by `TownPart` run last, on the nearly finished town.
 */
#include "server/core/TownSheet.h"

#include <stdexcept>

#include "config/data/buildings.h"
#include "config/data/npcs.h"
#include "config/data/player.h"
#include "net/records/events.h"
#include "net/records/town.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "server/building/Construction.h"

namespace {

// Empty or unreadable cells become 0, so short rows need no special case.
int ToNumber(const std::string& text)
{
  return Text::ToNumber<int>(text).value_or(0);
}

// Made at the first use, as static objects of other files use it before `main`.
std::vector<TownPart::Step>& Parts()
{
  static std::vector<TownPart::Step> parts;
  return parts;
}

}  // namespace

TownPart::TownPart(Step step)
{
  // The step is kept until the program ends and runs for each town made, so it must not refer to
  // anything that lives shorter.
  Parts().push_back(std::move(step));
}

TownSheet::TownSheet(const std::string& file)
{
  const auto text = Files::Read(file);
  if (!text) throw std::runtime_error("there is no town " + file);
  const auto lines = Text::Split(*text, "\n");
  // Starts at 1, because the first line holds the headings.
  for (size_t i = 1; i < lines.size(); i++) rows_.push_back(ReadRow(lines[i]));
}

// Works on a copy, so this sheet stays as it is. The text has no line of headings. Rows are the
// same if `what`, `id`, `x` and `y` all match, so an item row with count 5 replaces one with count
// 3. The new row goes to the end, which matters as `Create` reads in order.
TownSheet TownSheet::With(const std::string& rows) const
{
  TownSheet changed = *this;
  for (const std::string& line : Text::Split(rows, "\n")) {
    if (line.empty()) continue;
    const Row row = ReadRow(line);
    std::erase_if(changed.rows_, [&](const Row& other) {
      return other.what == row.what && other.id == row.id && other.x == row.x && other.y == row.y;
    });
    changed.rows_.push_back(row);
  }
  return changed;
}

TownSheet::Row TownSheet::ReadRow(const std::string& line)
{
  auto cells = Text::Split(line, "\t");
  // Fills up short rows and cuts long ones, so all seven cells can be read. "face" and "3" alone
  // give a row with id "3", zeros and an empty text.
  cells.resize(7);
  return {cells[0],           cells[1], ToNumber(cells[2]), ToNumber(cells[3]),
          ToNumber(cells[4]), cells[5], ToNumber(cells[6])};
}

int TownSheet::Row::thing() const
{
  // The id is kept as text because in other rows it is a language, a guild or a text id.
  return ToNumber(id);
}

// The first matching row wins. The pointer leads into `rows_` and ends with the sheet.
const TownSheet::Row* TownSheet::Find(const std::string& what) const
{
  for (const Row& row : rows_) {
    if (row.what == what) return &row;
  }
  return nullptr;
}

int TownSheet::Number(const std::string& what, int otherwise) const
{
  const Row* row = Find(what);
  // The number comes from the id cell, while `Count` reads the count cell. `otherwise` is only for
  // a missing row; an id that isn't a number gives 0.
  return row ? row->thing() : otherwise;
}

const std::string* TownSheet::Translated(const std::string& what, const std::string& language) const
{
  for (const Row& row : rows_) {
    if (row.what == what && row.id == language) return &row.text;
  }
  return nullptr;
}

std::string TownSheet::name(const std::string& language) const
{
  // Without a name in this language, the first name row is used, whatever its language.
  if (const std::string* name = Translated("name", language)) return *name;
  const Row* row = Find("name");
  return row ? row->text : "";
}

const std::string& TownSheet::Id(const std::string& what) const
{
  // Static, so that the returned reference stays valid when there is no row.
  static const std::string none;
  const Row* row = Find(what);
  return row ? row->id : none;
}

const std::string& TownSheet::relation() const
{
  return Id("relation");
}

int TownSheet::face(const GameData& data) const
{
  const int face = Number("face");
  return face > 0 ? face : data.constants().initIcon;
}

const std::string& TownSheet::guild() const
{
  return Id("guild");
}

std::string TownSheet::guildName(const std::string& language) const
{
  const std::string* name = Translated("guild_name", language);
  // The guild's id is also its English name, so it serves for languages without a row.
  return name ? *name : guild();
}

bool TownSheet::isGuildHead() const
{
  const Row* row = Find("guild");
  return row && row->text == "head";
}

std::vector<int> TownSheet::Things(const std::string& what) const
{
  std::vector<int> things;
  for (const Row& row : rows_) {
    if (row.what == what) things.push_back(row.thing());
  }
  return things;
}

int TownSheet::Count(const std::string& what) const
{
  const Row* row = Find(what);
  return row ? row->count : 0;
}

Town TownSheet::Create(const GameData& data, int userId, int now) const
{
  Town town(data, userId);
  town.state.profile->registerTime = now;
  std::string blocks;
  for (const Row& row : rows_) {
    if (row.what == "thing" && row.hasCell()) {
      // A crop needs its bed to be there already, so the bed's row must come before the crop's.
      // `Plant` throws otherwise.
      town.Build(row.thing(), Town::CellAt(row.x, row.y), row.facing);
    }
    if (row.what == "crop") Plant(town, row, now);
    if (row.what == "tree") PlantTree(data, town, row, now);
    if (row.what == "item") town.Add(row.thing(), row.count);
    if (row.what == "notice") Announce(town, row, now);
    // Joins the ids for a JSON list: rows 1 and 4 become "[1,4]" below, and no rows "[]".
    if (row.what == "block") blocks += (blocks.empty() ? "" : ",") + row.id;
  }
  // Set after the items, since `Add` may have raised the level through experience. The sheet's
  // level counts, with just the experience that begins it.
  town.state.profile->level = level();
  const auto* reached = data.Find(&Module_profile_levelConfig::level, level());
  town.state.profile->exp = reached ? reached->exp : 0;
  town.Rename(name());
  town.Info("USER_INFO_TYPE_BLOCK") = "[" + blocks + "]";
  town.Info("USER_INFO_TYPE_HEAD_IMG_ID") = std::to_string(face(data));
  // A second pass, so that things with a fixed cell get their places before the others look for
  // room.
  for (const Row& row : rows_) {
    if (row.what == "thing" && !row.hasCell()) PutAnywhere(data, town, row);
  }
  AddRecords(town);
  // Must follow `AddRecords`, which writes an empty list over the guide's entry.
  if (Find("led")) FinishGuide(data, town);
  for (const TownPart::Step& add : Parts()) add(data, town, *this, now);
  return town;
}

// Title and text are text ids, so each player sees their own language.
void TownSheet::Announce(Town& town, const Row& row, int now)
{
  auto& notice = town.state.noticeList[row.id] = std::make_shared<Vo::GmSaveNotice>();
  notice->title = row.id;
  // The id "x" has its text under "x_d".
  notice->content = row.id + "_d";
  notice->startTime = now;
  notice->sort = row.count;
}

void TownSheet::PutAnywhere(const GameData& data, Town& town, const Row& row)
{
  const auto* kind = data.Find(&Vd_buildingConfig::buildingDefId, row.thing());
  if (!kind) throw std::runtime_error("no kind of building: " + row.id);
  // `RoomFor` gets the town as it is now, with what earlier rows have put there.
  town.Build(kind->buildingDefId, Construction(data, town).RoomFor(*kind, row.facing), row.facing);
}

void TownSheet::Plant(Town& town, const Row& row, int now)
{
  const auto* bed = town.BuildingAt(Town::CellAt(row.x, row.y));
  if (!bed) throw std::runtime_error("a crop without a bed");
  // Saved under the bed's number, so a bed has one crop at most, and a later row for it replaces
  // the first. The count is in seconds from now: 600 gives `now` + 600.
  town.state.plantList[bed->decorId] =
      std::make_shared<Vo::Plant>(Vo::Plant{bed->decorId, town.userId(), row.thing(), now + row.count});
}

void TownSheet::PlantTree(const GameData& data, Town& town, const Row& row, int now)
{
  constexpr int west = 3;
  // Builds the tree itself, so the sheet needs no "thing" row for it. The row's facing isn't used.
  const int number = town.Build(row.thing(), Town::CellAt(row.x, row.y), west);
  const auto* kind = data.Find(&Vd_building_fruiterConfig::fruiterId, row.thing());
  if (!kind) throw std::runtime_error("no kind of tree: " + row.id);
  const bool isThirsty = row.text == "thirsty";
  Vo::Tree tree;
  tree.userId = town.userId();
  tree.decorId = number;
  tree.grownTime = now;
  // One round less than the full number, but at least 1: a `harvestTime` of 4 gives 3, and 1 gives
  // 1. A thirsty tree has none left.
  tree.roundCount = isThirsty ? 0 : std::max(kind->harvestTime - 1, 1);
  tree.isDestroy = tree.canRevive = isThirsty;
  tree.fruit = kind->fruitId;
  tree.fruitCount = kind->harvestCount;
  // `isThirsty` counts as 1 here, so a thirsty tree with a `reviveCount` of 3 starts with 2.
  tree.reviveCount = kind->reviveCount - isThirsty;
  town.state.treeList[number] = std::make_shared<Vo::Tree>(tree);
}

// Entries that the game expects even if nothing has happened yet.
void TownSheet::AddRecords(Town& town)
{
  town.Info(ProfileEntry::player) = "";
  town.Info("USER_INFO_TYPE_WATER_COUNT") = R"({"count":0,"theLastTime":0})";
  for (const char* list :
       {"COLLECTED_SERIES", "GUIDE_INFO", "ACHIEVEMENT_FINISHED", "ACHIEVEMENT_REWARD_OBTAINED"}) {
    town.Info(std::string("USER_INFO_TYPE_") + list) = "[]";
  }
  for (const char* number :
       {"USER_INFO_TYPE_CASHIER", "USER_INFO_TYPE_COC_TOKEN", "USER_INFO_TYPE_ACHIEVEMENT_SCORE",
        "USER_INFO_TYPE_COLLECTION_TOKEN", ProfileEntry::coupons}) {
    std::string& count = town.Info(number);
    // An "item" row with a currency has already written its count here through `Town::Set`, and
    // "0" would wipe it out.
    if (count.empty()) count = "0";  // the sheet may have set some already
  }
}

// Players with a high level don't need the beginner's guide, so mark it as finished.
void TownSheet::FinishGuide(const GameData& data, Town& town)
{
  std::vector<std::string> steps;
  for (const auto& row : data.Rows<Vd_game_guideConfig>())
    steps.push_back(std::to_string(row.guideGroup) + "_" + std::to_string(row.step));
  town.WriteInfo("USER_INFO_TYPE_GUIDE_INFO", steps);
}
