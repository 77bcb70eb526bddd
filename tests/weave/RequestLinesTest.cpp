/*
 * Checks the text that WriteOutRequests makes of a request macro: a class with its fields,
 * constructor and parameters.
 */
#include "tools/weave/RequestLines.h"

#include <gtest/gtest.h>

namespace {

TEST(RequestLinesTest, AreWrittenOutAsClasses)
{
  EXPECT_EQ(WriteOutRequests("// Buys.\n"
                             "IMMEDIATE_REQUEST(BuyReq, RecordRequest<Vo::Ack>, Buy, userId, (int, slot),\n"
                             "                  (std::vector<int>, items), reqTime)\n"
                             "struct Next {};\n"),
            "// Buys.\n"
            "struct BuyReq : RecordRequest<Vo::Ack> { const int userId = RequestValue::userId(); "
            "const int slot; const std::vector<int> items; const int reqTime = RequestValue::reqTime(); "
            "explicit BuyReq(const int& slot, const std::vector<int>& items) : "
            "RecordRequest<Vo::Ack>(APINameConst::Buy), slot(slot), items(items) "
            "{ SetParams({userId, RequestValue::Of(slot), RequestValue::Of(items), reqTime})"
            ".SetImmediate(true); } };\n\n"
            "struct Next {};\n");
  // The definition of the macro itself must stay as it is.
  const std::string macro = "#define REQUEST(Class, ...) \\\n  REQUEST(Class)\n";
  EXPECT_EQ(WriteOutRequests(macro), macro);
}

}  // namespace
