/*
 * Checks that words with markup in them, once quoted inside underlined text, read back letter for
 * letter and gain no style or link of their own.
 */
#include "items/town/SentText.h"

#include <gtest/gtest.h>

#include "platform/base/Text.h"
#include "platform/drawing/Markup.h"

TEST(SentText, QuotesMarks)
{
  for (const std::string words : {"[b]Ben[/b]", "[00]", "[ff0000]a[-]", "[[b]]", "[url=x]a", "[", "]["}) {
    std::string seen;
    for (const auto& letter : Markup::Read("[u]" + SentText::Quote(words) + "[/u]").letters) {
      EXPECT_TRUE(letter.isUnderlined && !letter.isBold && !letter.isTinted && letter.link < 0) << words;
      Text::Append(seen, letter.character);
    }
    EXPECT_EQ(seen, words);
  }
}
