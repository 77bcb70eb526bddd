#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int tulip = 40010001, posy = 43010001, soil = 21010001, bakery = 25010001;
constexpr int removed = 1, layer = 3;
constexpr const char *bed = "72x64", *stand = "52x71", *table = "50x58";

class RemovedThingsTest : public AnswersTest {
 protected:
  void SetUp() override
  {
    server_.Begin("Ann", {.level = 12, .items = {{tulip, 99}}, .things = {{soil, {72, 64}}}});
  }
  // Changes the town as if a release had removed what the records name in this field.
  void Remove(const char* list, const char* field)
  {
    Json records = Json::Object();
    records[list] = ann_.Town()[list];
    ASSERT_GT(records[list].size(), 0u) << list;
    for (auto& [place, record] : records[list].members()) record[field] = removed;
    server_.Change("Ann", records);
  }
};

TEST_F(RemovedThingsTest, FreeTheirPlaces)
{
  const struct {
    const char* action;
    Caller::Parameters parameters;
    const char *list, *field;
  } places[] = {
      {"plant.plant", {bed, tulip, now()}, "plantList", "seedId"},
      {"goods.onShelf", {stand, layer, tulip, 3, -1, Json::List()}, "goodsList", "itemDefId"},
      {"flower.make",
       {table, layer, posy, Json::List({10 * posy + 1}), now()},
       "flowerProduceList",
       "flowerArrangementId"},
  };
  for (const auto& [action, parameters, list, field] : places) {
    ann_.Do(action, parameters);
    while (ann_.Refusal(action, parameters) == 0) continue;
    Remove(list, field);
    EXPECT_EQ(ann_.Town()[list].size(), 0u);
    EXPECT_EQ(ann_.Refusal(action, parameters), 0) << action;
  }
}

}  // namespace
