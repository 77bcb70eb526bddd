/*
 * Declares a small barn of crates whose method signatures range over optionals, containers,
 * callbacks, raw and owning pointers, and references that are filled. Its state is the list of
 * crates and one number, and some methods hand out pointers or references straight into them,
 * which hold only as long as the barn does.
 */
#pragma once

#include <array>
#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Json.h"
#include "platform/base/Vector.h"

struct Crate {
  std::string fruit;
  int count = 0;
};

// Methods that take and answer all that scripts can't hold themselves.
class Barn {
 public:
  using Crates = std::vector<Crate>;
  using Doors = std::array<std::string, 2>;

  // Not owned; the barn never deletes it.
  Barn* next = nullptr;  // in the same street

  std::optional<Crate> Find(const std::string& fruit) const;
  bool Has(const std::optional<Crate>& crate) const;
  Crates FindAll(const std::function<bool(const Crate&)>& isWanted) const;
  // Gives the list itself, so the caller sees crates that are taken in later.
  const Crates& All() const { return crates_; }
  int Count(const Crates& crates) const;
  std::map<std::string, Crate> ByFruit() const;
  const Crate* Largest() const;
  Crate* First();
  // A negative place throws too, as it turns into a huge unsigned index.
  const Crate& At(int place) const { return crates_.at(place); }  // throws
  bool Weigh(int& weight, std::string& unit) const;
  void Fill(Crates& crates) const;
  // Measured from the origin, so {3, 4} gives 5; the static overload measures between two points.
  double Distance(Vec2 place) const { return place.length(); }
  static double Distance(Vec2 from, Vec2 to) { return (to - from).length(); }
  int Take(std::unique_ptr<Crate> crate);
  static int Sum(std::initializer_list<int> counts);
  std::string Read(const Value& reply) const;
  std::string Words(const Args& words) const;
  int& Room() { return room_; }  // a script would get only the number
  Doors Paint(const Doors& colours, std::array<int, 2>& litres) const;

 private:
  // The order counts: `First` starts with the plums and `Largest` with the apples.
  Crates crates_ = {{"plum", 3}, {"apple", 5}};
  int room_ = 9;
};
