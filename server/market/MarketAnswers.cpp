// The market: "Transaction.…".

#include "server/net/Answers.h"

namespace {

// Whether something was sold since the player last looked at his shelves.
struct Sales {
  int areNew = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(Sales, areNew)

const AnswerPart news{"game.bubble", [](const Call& call) {
                        return Reply{{"shopSellBubbleState", call.town.Private<Sales>().areNew}};
                      }};

}  // namespace
