/*
 * Fills a GameInitData field by field through its type description and writes it as JSON. This
 * happens on the first call only, and all callers share that one string.
 */
#include "bench/net/Reply.h"

#include "net/GameInitAck.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "tests/config/FilledTable.h"

const std::string& Reply()
{
  static const std::string text = [] {
    constexpr int entries = 230;
    GameInitData town;
    int next = 1;
    for (const Field& field : GameInitData::StaticType().fields) {
      const bool isMap = field.type->kind == Type::Kind::Map;
      // A map is filled 230 times, any other field once.
      for (int i = 0; i < (isMap ? entries : 1); i++) Fill(*field.type, field.In(&town), next);
    }
    return RecordJson::Write(TypeOf<GameInitData>(), &town).ToText();
  }();
  return text;
}
