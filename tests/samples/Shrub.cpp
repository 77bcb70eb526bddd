/*
 * Implements a shrub with a name, a height and a number of blooms, and registers it together with
 * two ferns that derive from it. Code shapes vary on purpose of coverage: constructors that
 * delegate, overloads, a trailing return type, coroutines, a template and nested namespaces.
 * `Grow` without arguments passes on to the overload that changes `height_`; `BloomTwice` builds
 * on `Bloom`.
 */
#include "samples/Shrub.h"

#include "platform/base/Reflection.h"

// The cast in `OVERLOAD` picks one of three `Grow` methods, which the bare name couldn't do.
REFLECT(Shrub, Component, height, (name, &Shrub::name_), (Grow, OVERLOAD(Grow, void, int)))
REFLECT(Fern, Shrub, fronds)
REFLECT(TreeFern, Fern)
REFLECT_RECORD(Seed, kind, count, days)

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

// Takes the default height of 1 from the header.
Shrub::Shrub() : Shrub("unnamed")
{
}

Shrub::Shrub(std::string name, int height) : name_{std::move(name)}, height_(height)
{
  // Only heights above 10 are changed by what follows, as 10 itself stays the same.
  if (height_ < 10) return;
  height_ = 10;
}

Shrub::Pot::Pot(int size) : size_{size}
{
}

int Shrub::Pot::size() const
{
  return size_;
}

void Shrub::Grow()
{
  Grow(1);
}

void Shrub::Grow(int by)
{
  height_ += by;
}

int Shrub::Grow(const std::string& word, int by)
{
  return static_cast<int>(word.size()) * by;
}

int Shrub::height() const
{
  return height_;
}

int Shrub::Count(int from)
{
  // For `from` = 0 this is 0 + 3 + 4 + 0 = 7.
  return from + static_cast<int>(heights.size()) + Helper().Sum(0) + Free(0);
}

Shrub::Size Shrub::size() const
{
  const char* brace = "}";  // }
  // Large begins at a height of 6.
  return *brace == '}' && height_ > 5 ? Size::Large : Size::Small;
}

auto Shrub::names(bool, const Names& more) const -> Names
{
  // The shrub's own name comes first, then `more` in its order; the bool has no influence.
  Names all{name_};
  all.insert(all.end(), more.begin(), more.end());
  return all;
}

std::string Shrub::Describe(const Seed& seed, Gardener* gardener)
{
  return seed.kind + (gardener ? "+" : "-");
}

void Shrub::Water(Seed& seed)
{
  seed.count++;
}

Routine Shrub::Bloom(int days)
{
  for (; days > 0; days--) co_await Frame();
  // Counted after the last wait, so a routine that is ended early adds no bloom.
  blooms_++;
}

Routine Shrub::BloomTwice()
{
  // Captures nothing, because the routine outlasts the lambda object; `plant` is copied into the
  // routine and must stay alive for both blooms.
  const auto twice = [](Shrub* plant) -> Routine {
    co_await plant->Bloom(1);
    co_await plant->Bloom(1);
  };
  // Not a coroutine itself: it hands on the routine of the lambda.
  return twice(this);
}

template <class T>
T Shrub::Twice(T value)
{
  return value + value;
}

const std::string& Shrub::name() const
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
