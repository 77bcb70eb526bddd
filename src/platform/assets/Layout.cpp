/*
 * Turns a tree of layout elements into compact bytes and back. Packing walks the tree once, gives
 * each different text a number and writes the table of texts before the elements that refer to it.
 * Unpacking reads in the same order and rebuilds the tree with views into the one string that the
 * layout keeps, so the texts aren't copied. Damaged data ends the reading with an exception, which
 * Unpack turns into an empty result.
 */
#include "platform/assets/Layout.h"

#include <cstdint>
#include <unordered_map>

// The packed format: a mark with the version, then all different texts, then the elements from the top. An
// element has the number of its text, the number of its attributes and the number of its children. Numbers
// use seven bits of each byte, the low bits first.

namespace {

constexpr std::string_view mark = "layout 1\n";
constexpr int mostDepth = 100;

class Packer {
 public:
  std::string Pack(const Layout::Element& top)
  {
    // The walk must come first, since it fills the table of texts that is written ahead of the
    // elements.
    Put(top);
    std::string result(mark);
    result += Number(texts_.size());
    for (const auto text : texts_) result.append(Number(text.size())).append(text);
    return result + elements_;
  }

 private:
  static std::string Number(size_t number)
  {
    std::string bytes;
    // The high bit says that more bytes follow: 300 becomes 0xac 0x02.
    for (; number > 0x7f; number >>= 7) bytes += static_cast<char>(number | 0x80);
    return bytes + static_cast<char>(number);
  }
  void PutText(std::string_view text)
  {
    // A text seen before keeps its first number, so a repeated name costs only that number.
    const auto [at, isNew] = numbers_.emplace(text, texts_.size());
    if (isNew) texts_.push_back(text);
    elements_ += Number(at->second);
  }
  void Put(const Layout::Element& element)
  {
    PutText(element.name);
    elements_ += Number(element.attributes.size());
    for (const auto& attribute : element.attributes) {
      PutText(attribute.name);
      PutText(attribute.text);
    }
    elements_ += Number(element.children.size());
    for (const auto& child : element.children) Put(child);
  }

  std::vector<std::string_view> texts_;
  std::unordered_map<std::string_view, size_t> numbers_;
  std::string elements_;
};

struct Broken {};

class Unpacker {
 public:
  explicit Unpacker(std::string_view bytes) : rest_(bytes) {}

  Layout::Element Unpack()
  {
    if (Take(std::min(mark.size(), rest_.size())) != mark) throw Broken();
    for (size_t left = Count(texts_); left > 0; left--) texts_.push_back(Take(Number()));
    auto top = Read(0);
    // Bytes left over after the tree also count as damage.
    if (!rest_.empty()) throw Broken();
    return top;
  }

 private:
  std::string_view Take(size_t size)
  {
    if (size > rest_.size()) throw Broken();
    const auto taken = rest_.substr(0, size);
    rest_.remove_prefix(size);
    return taken;
  }
  size_t Number()
  {
    size_t number = 0;
    // Takes five bytes at most, with shifts from 0 to 28. The bytes 0xac 0x02 give 44 + (2 << 7) =
    // 300.
    for (int shift = 0; shift < 32; shift += 7) {
      const auto byte = static_cast<std::uint8_t>(Take(1)[0]);
      number |= size_t(byte & 0x7f) << shift;
      if (byte < 0x80) return number;
    }
    throw Broken();
  }
  std::string_view Text()
  {
    const size_t number = Number();
    if (number >= texts_.size()) throw Broken();
    return texts_[number];
  }
  // The number of elements in a damaged file may be huge, so reserve memory only for a normal one.
  template <class T>
  size_t Count(std::vector<T>& list)
  {
    const size_t count = Number();
    list.reserve(std::min<size_t>(count, 100));
    return count;
  }
  Layout::Element Read(int depth)
  {
    // Bounds the recursion for damaged data; the top element has depth 0.
    if (depth > mostDepth) throw Broken();
    Layout::Element element;
    element.name = Text();
    for (size_t left = Count(element.attributes); left > 0; left--) {
      const auto name = Text();
      element.attributes.push_back({name, Text(), {}});
    }
    for (size_t left = Count(element.children); left > 0; left--) {
      element.children.push_back(Read(depth + 1));
    }
    return element;
  }

  std::string_view rest_;
  std::vector<std::string_view> texts_;
};

}  // namespace

const Layout::Attribute* Layout::Element::Find(std::string_view attribute) const
{
  // When a name occurs twice, the first attribute wins.
  for (const auto& own : attributes) {
    if (own.name == attribute) return &own;
  }
  return nullptr;
}

std::string_view Layout::Element::Get(std::string_view attribute) const
{
  const Attribute* found = Find(attribute);
  return found ? found->text : std::string_view();
}

std::string Layout::Pack() const
{
  return Packer().Pack(top);
}

std::optional<Layout> Layout::Unpack(std::string bytes)
{
  Layout layout;
  layout.texts = std::make_shared<std::deque<std::string>>();
  // The string goes to its final place before the reading, because the elements point into it.
  // Moving or copying the layout later leaves it there.
  layout.texts->push_back(std::move(bytes));
  try {
    layout.top = Unpacker(layout.texts->front()).Unpack();
  } catch (const Broken&) {
    return std::nullopt;
  }
  return layout;
}
