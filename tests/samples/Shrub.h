/*
 * Declares the shrub, the ferns derived from it, a seed record and a few small classes in other
 * namespaces, in many different forms of declaration. Some bodies stand here and others are only
 * declared, so both inline and separate definitions occur. `REFLECTED` marks the components and
 * `REFLECTED_RECORD` the plain record.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Reflected.h"
#include "platform/base/Routine.h"
#include "platform/scene/Component.h"

// Naming these is enough here, as `Shrub` uses them only through pointers and references.
class Gardener;
struct Seed;

// Code in all the forms that the weaver must understand. `PatchTest` fills its slots.
class Shrub : public Component {
  REFLECTED
 public:
  enum class Size { Small, Large };
  using Names = std::vector<std::string>;
  struct Pot {
    Pot() = default;
    explicit Pot(int size);
    int size() const;
    int size_ = 0;
  };

  Shrub();
  // Explicit, so a string doesn't turn into a shrub unnoticed.
  explicit Shrub(std::string name, int height = 1);
  Shrub(const Shrub&) = delete;

  void Grow();
  void Grow(int by);
  // Without `by` the word counts double: "oak" gives 6.
  int Grow(const std::string& word, int by = 2);
  int height() const;
  static int Count(int from);
  Size size() const;
  auto names(bool, const Names& more) const -> Names;
  std::string Describe(const Seed& seed, Gardener* gardener);
  void Water(Seed& seed);
  Routine Bloom(int days);
  Routine BloomTwice();
  template <class T>
  T Twice(T value);
  const std::string& name() const;
  // Null when there is no mate.
  Shrub* mate() const { return mate_.get(); }

  std::string name_;
  int height_ = 0;
  int blooms_ = 0;
  Ref<Shrub> mate_;
};

class Fern : public Shrub {
  REFLECTED
 public:
  int fronds() const { return 3; }
};
// Adds nothing of its own; `fronds` comes from `Fern`.
class TreeFern : public Fern {
  REFLECTED
};

struct Seed {
  REFLECTED_RECORD
  std::string kind;
  int count = 0;
  std::vector<int> days;
};

namespace Kel::tool {

class Basket {
 public:
  using Names = std::vector<std::string>;
  explicit Basket(Names names = {"pear", "plum"})  // "{"
      : names_(std::move(names))
  {
    // An empty basket leaves `first_` empty, and `Add` doesn't fill it in later.
    if (names_.empty()) return;
    first_ = names_[0];
  }
  const Names& names() const { return names_; }
  // Looks for a beginning, not the whole name: "p" from place 1 finds "plum" in the default
  // basket. Without a match, or with `from` past the end, the answer is "".
  virtual std::string Find(const std::string& start, size_t from = 0) const
  {
    for (size_t i = from; i < names_.size(); i++) {
      if (names_[i].starts_with(start)) return names_[i];
    }
    return "";
  }
  Basket& Add(std::string name) { return names_.push_back(std::move(name)), *this; }
  static constexpr int Room() { return 9; }

  std::string first_;

 private:
  Names names_;
};

class Shed {
 public:
  bool Has(const char* tool);
};

}  // namespace Kel::tool

namespace Http {

class Sender {
 public:
  int Send();
};

}  // namespace Http
