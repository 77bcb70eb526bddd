/*
 * Pins the text, format, address, encoding, digest, compression and ini helpers to literal inputs
 * and exact results. Larger input sets sit in tables walked by one loop, so a new case is one more
 * row. Helpers that can refuse input are checked from both sides: good input is compared with a
 * value, bad input must give a false result. The tests leave nothing behind for one another.
 */
#include "platform/base/Text.h"

#include <gtest/gtest.h>

#include "platform/base/Compression.h"
#include "platform/base/Encoding.h"
#include "platform/base/Format.h"
#include "platform/base/Hash.h"
#include "platform/base/Ini.h"
#include "platform/base/Uri.h"

TEST(Text, CountsInCharactersAndUtf16Units)
{
  // The flower makes the two counts differ: a character above U+FFFF is one character but a
  // surrogate pair in UTF-16, so "a🌸b" has 3 characters and 4 units.
  const struct {
    std::string text;
    size_t characters, units;
  } cases[] = {{"", 0, 0}, {"abc", 3, 3}, {"größe", 5, 5}, {"花园", 2, 2}, {"a🌸b", 3, 4}};
  for (const auto& [text, characters, units] : cases) {
    EXPECT_EQ(Text::Length(text), characters) << text;
    EXPECT_EQ(Text::Utf16Length(text), units) << text;
    EXPECT_EQ(Text::FromUtf16(Text::ToUtf16(text)), text);
    EXPECT_EQ(Text::FromCharacters(Text::Characters(text)), text);
  }
}

// Each invalid byte becomes one replacement character, and the characters after it are read normally.
TEST(Text, ReadsBrokenUtf8)
{
  // Literals are split after \xff and \xfffd because a following b would be read as one more hex
  // digit. The rows after the first are a cut three-byte sequence, a lead byte without its
  // partner, an overlong slash, an encoded surrogate and a value just past U+10FFFF.
  const std::pair<std::string, std::u32string> cases[] = {
      {"a\xff"
       "b",
       U"a\xfffd"
       U"b"},
      {"\xe8\x8a", U"\xfffd\xfffd"},
      {"\xc3(", U"\xfffd("},
      {"\xc0\xaf", U"\xfffd\xfffd"},
      {"\xed\xa0\x80", U"\xfffd\xfffd\xfffd"},
      {"\xf4\x90\x80\x80", U"\xfffd\xfffd\xfffd\xfffd"},
  };
  for (const auto& [text, characters] : cases) EXPECT_EQ(Text::Characters(text), characters);
  // A high surrogate without its low half becomes U+FFFD, which is ef bf bd in UTF-8, and the x
  // after it survives.
  const std::u16string alone{0xd83c, u'x'};
  EXPECT_EQ(Text::FromUtf16(alone), "\xef\xbf\xbdx");
}

TEST(Text, TrimsSplitsAndReplaces)
{
  EXPECT_EQ(Text::Trim(" \t a b\n"), "a b");
  EXPECT_EQ(Text::Trim("  "), "");
  // Empty pieces are kept, so the count is the number of separators plus one; an empty text
  // therefore gives one empty piece.
  EXPECT_EQ(Text::Split("a;;b;", ";"), (std::vector<std::string>{"a", "", "b", ""}));
  EXPECT_EQ(Text::Split("", ";").size(), 1u);
  // Inserted text is not searched again: three letters become six, where a rescan would never end.
  EXPECT_EQ(Text::Replace("aaa", "a", "aa"), "aaaaaa");
  EXPECT_TRUE(Text::EqualsIgnoringCase("AbC", "aBc"));
}

TEST(Text, ReadsWholeNumbersOnly)
{
  EXPECT_EQ(Text::ToNumber<int>(" 12 "), 12);
  EXPECT_EQ(Text::ToNumber<int>("+5"), 5);
  EXPECT_EQ(Text::ToNumber<float>("-1.5"), -1.5f);
  // The whole text must be one number that fits the type, so 99999999999 is refused for int
  // instead of wrapping around.
  for (const char* text : {"", "1a", "1.5", "+-1", "99999999999", "0x1"})
    EXPECT_FALSE(Text::ToNumber<int>(text)) << text;
}

TEST(Format, FillsPlacesAndKeepsBrokenOnes)
{
  // The sign does not count towards the padded digits, so -7 as D3 is -007. Halves round away from
  // zero (1.25 to 1.3, 2.5 to 3), and 0.35f gives 0.4 although its binary value lies just below
  // 0.35. A result rounded to zero loses its minus sign. A place with an unknown index, a format
  // that does not suit its argument or no closing brace stays as written.
  const struct {
    const char* text;
    Args arguments;
    const char* result;
  } cases[] = {
      {"{0}/{1:D4}", {5, 12}, "5/0012"},
      {"{1} {0} {1}", {"a", "b"}, "b a b"},
      {"{0:000}{1:00}{2:00000000}", {7, 1, 28120001}, "0070128120001"},
      {"{0:D3} {0:0.0}", {-7}, "-007 -7.0"},
      {"{0:F2} {1:0.0}k {2:0}", {20.0, 1.25f, 2.5}, "20.00 1.3k 3"},
      {"{0:0.0}", {0.35f}, "0.4"},
      {"{0:0.0}", {-0.01}, "0.0"},
      {"{0}{1}", {1.5f, Value()}, "1.5"},
      {"{2} {x} {0:Q} {0", {1, 2}, "{2} {x} {0:Q} {0"},
      {"{\"a\":{0}}", {1}, "{\"a\":1}"},
      {"{0:D2}", {"text"}, "{0:D2}"},
      {"{-1} {99999999999}", {1}, "{-1} {99999999999}"},
  };
  for (const auto& [text, arguments, result] : cases) EXPECT_EQ(Format(text, arguments), result);
  bool isWhole = false;
  Format("{0}", {1}, &isWhole);
  EXPECT_TRUE(isWhole);
  // There is no argument for {1}, so the flag has to turn false even though {0} was filled.
  Format("{0} {1}", {1}, &isWhole);
  EXPECT_FALSE(isWhole);
}

TEST(Uri, TakesAnAddressApart)
{
  // Scheme and host are lowered in case while path and query stay as given. The user is not part
  // of the host, and the query ends before the # sign.
  const Uri uri("HTTP://user@Example.org:8070/a/b?*=[{0}]&dev=x#end");
  EXPECT_EQ(uri.scheme, "http");
  EXPECT_EQ(uri.host, "example.org");
  EXPECT_EQ(uri.port, 8070);
  EXPECT_EQ(uri.path, "/a/b");
  EXPECT_EQ(uri.query, "*=[{0}]&dev=x");
  // The brackets stay with the host, so the colons inside them are not mistaken for the start of a
  // port.
  EXPECT_EQ(Uri("http://[::1]/x").host, "[::1]");
  EXPECT_EQ(Uri("").host, "");
}

TEST(Uri, Escapes)
{
  // A whole address keeps the signs that give it structure, such as / ? & and =, while EscapePart
  // escapes them too, because there they are plain content. Other letters go byte by byte: ü is c3
  // bc in UTF-8.
  EXPECT_EQ(Uri::EscapeAddress("http://a/?*=[[\"x y\",[1]]]&t=ü"),
            "http://a/?*=%5B%5B%22x%20y%22,%5B1%5D%5D%5D&t=%C3%BC");
  EXPECT_EQ(Uri::EscapePart("a/b&c=d~"), "a%2Fb%26c%3Dd~");
  // Sequences that are not two hex digits, such as %zz or a cut %4, are left in the text.
  EXPECT_EQ(Uri::Unescape("a%2Fb%C3%bc%zz%4"), "a/bü%zz%4");
}

TEST(Encoding, ReadsBackAndRefusesTheRest)
{
  // The length is given because the literal starts with a null byte and would otherwise make an
  // empty string.
  const std::string bytes("\0\xff\x10z", 4);
  EXPECT_EQ(ToBase64(bytes), "AP8Qeg==");
  EXPECT_EQ(FromBase64("AP8Q\neg=="), bytes);
  EXPECT_EQ(ToHex(bytes), "00ff107a");
  EXPECT_EQ(FromHex("00FF107a"), bytes);
  EXPECT_EQ(FromBase64(""), "");
  // Missing padding, a foreign sign, a lone letter and bare padding are refused, whereas a line
  // break inside the text, as above, is skipped.
  for (const char* text : {"AP8Qeg", "AP8Q*g==", "A", "===="}) EXPECT_FALSE(FromBase64(text)) << text;
  for (const char* text : {"0", "0g", "0x"}) EXPECT_FALSE(FromHex(text)) << text;
}

TEST(Hash, KnownDigests)
{
  EXPECT_EQ(Hash::Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Hash::Md5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
  EXPECT_EQ(Hash::HmacSha1("what do ya want for nothing?", "Jefe"),
            "effcdf6ae5eb2fa2d27416d5f184df9c259a7c79");
  // A folder or a missing file gives an empty text, not the digest of empty input, so a caller can
  // tell failure from an empty file.
  EXPECT_EQ(Hash::Md5OfFile("/"), "");
  EXPECT_EQ(Hash::Md5OfFile("no such file"), "");
}

TEST(Compression, RefusesBrokenAndSwollenBytes)
{
  const std::string text(1'000'000, 'a');
  const std::string packed = Compress(text);
  EXPECT_EQ(Decompress(packed), text);
  // The limit applies to the unpacked size and is inclusive: 1,000,000 bytes pass at that limit
  // and fail at 999,999.
  EXPECT_EQ(Decompress(packed, text.size()), text);
  EXPECT_FALSE(Decompress(packed, text.size() - 1));
  EXPECT_FALSE(Decompress(packed.substr(0, packed.size() / 2)));
  EXPECT_FALSE(Decompress(""));
  EXPECT_FALSE(Decompress("no zlib stream"));
  EXPECT_EQ(Decompress(Compress("")), "");
}

TEST(Ini, LaterTextsAddAndWin)
{
  // A semicolon inside a value stays, as in a;b, while the one after a space starts a comment.
  // Only the first equals sign divides name from value, so x=1 survives.
  Ini ini("; first\n[Update]\r\n CDN_HOST = http://a;b/c?x=1 ; the server\n Channel=dev\nnonsense\n");
  // A second Read merges into the first: Channel is replaced, CDN_HOST stays, and spaces inside
  // the section brackets do not make a new section.
  ini.Read("[ Update ]\nChannel = 2\n[Other]\n");
  EXPECT_EQ(*ini.Find("Update", "CDN_HOST"), "http://a;b/c?x=1");
  EXPECT_EQ(*ini.Find("Update", "Channel"), "2");
  EXPECT_EQ(ini.Find("Update", "nonsense"), nullptr);
  EXPECT_EQ(ini.Find("None", "Channel"), nullptr);
  EXPECT_TRUE(ini.sections.contains("Other"));
}
