/*
 * Implements a plant that has a name and a height, grows and blooms, amid many forms of C++
 * definitions: overloads, delegating constructors, nested types, coroutines, a template and
 * helpers local to the file. The growing overloads and constructors set `height_`, from which
 * `size` is derived, and the blooming routines count up `blooms_` after waiting for frames.
 */
#include "samples/Plant.h"

#include "platform/base/Reflection.h"

// `Grow` is overloaded, so `OVERLOAD` has to name the one that takes an int; `name` is bound to
// the field.
REFLECT(Plant, Component, height, (name, &Plant::name_), (Grow, OVERLOAD(Grow, void, int)))
REFLECT_RECORD(Seed, kind, count)

#define LEAVES 4

namespace {

const std::vector<int> heights = {1, 2, 3};

struct Helper {
  int Sum(int a);
};

int Helper::Sum(int a)
{
  return a + LEAVES;
}

int Free(int a)
{
  const auto twice = [](int b) { return 2 * b; };
  return twice(a);
}

}  // namespace

Plant::Plant() : Plant("unnamed")
{
}

Plant::Plant(std::string name, int height) : name_{std::move(name)}, height_(height)
{
  // Caps the first height at 10: 12 becomes 10, while 5 stays. `Grow` may go beyond that later.
  if (height_ < 10) return;
  height_ = 10;
}

Plant::Pot::Pot(int size) : size_{size}
{
}

int Plant::Pot::size() const
{
  return size_;
}

void Plant::Grow()
{
  Grow(1);
}

void Plant::Grow(int by)
{
  height_ += by;
}

int Plant::Grow(const std::string& word, int by)
{
  // Leaves the height alone: "oak" with 2 just gives 6.
  return static_cast<int>(word.size()) * by;
}

int Plant::height() const
{
  return height_;
}

int Plant::Count(int from)
{
  // Adds 3 heights, 4 from `Sum(0)` and 0 from `Free(0)`, so `Count(1)` is 8.
  return from + static_cast<int>(heights.size()) + Helper().Sum(0) + Free(0);
}

Plant::Size Plant::size() const
{
  const char* brace = "}";  // }
  // The brace always matches, so the height decides: 5 is small, 6 is large.
  return *brace == '}' && height_ > 5 ? Size::Large : Size::Small;
}

auto Plant::names(bool, const Names& more) const -> Names
{
  Names all{name_};
  all.insert(all.end(), more.begin(), more.end());
  return all;
}

std::string Plant::Describe(const Seed& seed, Gardener* gardener)
{
  return seed.kind + (gardener ? "+" : "-");
}

void Plant::Water(Seed& seed)
{
  seed.count++;
}

Routine Plant::Bloom(int days)
{
  // With 0 days or fewer it waits for no frame but still blooms.
  for (; days > 0; days--) co_await Frame();
  blooms_++;
}

Routine Plant::BloomTwice()
{
  // The plant is a parameter, not a capture: the lambda is gone when `BloomTwice` returns, while
  // parameters live on in the routine.
  const auto twice = [](Plant* plant) -> Routine {
    co_await plant->Bloom(1);
    co_await plant->Bloom(1);
  };
  return twice(this);
}

template <class T>
T Plant::Twice(T value)
{
  return value + value;
}

const std::string& Plant::name() const
{
  return name_;
}

namespace Kel::tool {

bool Shed::Has(const char* tool)
{
  return std::string(tool) == "spade";
}

}  // namespace Kel::tool

int Http::Sender::Send()
{
  return 200;
}
