/*
 * Declares a garden that exists once through `Instance`, together with its guests, visits and
 * barrow. Its members cover static and constant values, events, smart and raw pointers, function
 * pointers and overloads. Visits come in through `Receive`, which also raises `onVisit`, and the
 * other methods mostly read or change single fields.
 */
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Event.h"

struct Yard {
  int width = 40;
};

// `T` passes itself as the parameter, so each class gets an instance of its own, made at the first
// call of `Instance`.
template <class T>
class OnlyOne : public Yard {
 public:
  static T* Instance()
  {
    static T one;
    return &one;
  }
  // Compares addresses, so an equal copy isn't the same.
  bool IsSame(const T& other) const { return &other == this; }
};

// Someone who visits the garden.
class Guest {
 public:
  enum class Mood { Calm, Glad };

  explicit Guest(std::string name) : name_(std::move(name)) {}
  // Virtual because a `Child` may be deleted through a pointer to `Guest`, as with the owner given
  // to `Open`.
  virtual ~Guest() = default;
  virtual std::string Greet() const { return "I am " + name_; }
  std::string Greet(const std::string& who) const { return "Hello " + who; }

 private:
  std::string name_;
};
class Child : public Guest {
 public:
  Child() : Guest("Tim") {}
  std::string Greet() const override { return "Hi! " + Guest::Greet(); }
  int age = 7;
};

struct Barrow : Tracked {
  int loads = 0;
};

struct Visit {
  std::string who;
  int coins = 0;
};

// A class without a `REFLECT` list. `MembersTest` still reaches its members.
class Garden : public OnlyOne<Garden> {
 public:
  // Counting goes on from 3, so `Autumn` is 5.
  enum class Season { Spring = 3, Summer, Autumn };
  static constexpr const char* path = "behind the house";
  static inline int gates = 1;

  Event<const Visit&> onVisit;
  std::vector<Visit> visits;
  Visit best{"Robin", 9};
  std::map<int, std::string> beds{{4, "tulips"}};
  std::shared_ptr<Guest> guest = std::make_shared<Child>();
  // Must stay below `guest`, from which it is initialised. It doesn't keep the guest alive, so it
  // may expire when `Open` puts in another.
  std::weak_ptr<Guest> visitor = guest;
  Guest* helper = nullptr;
  std::shared_ptr<Barrow> barrow = std::make_shared<Barrow>();
  std::function<void()> work;
  int (*price)(int flowers) = nullptr;

  int Receive(const Visit& visit, int gift = 5);
  std::string Ask(const Guest& who) const { return who.Greet(); }
  std::optional<int> Find(const std::string& who) const;
  // Answers the garden itself, so calls can be chained.
  Garden& Rake() { return raked_++, *this; }
  int raked() const { return raked_; }
  void SetRaked(int times) { raked_ = times; }
  // 160 with the width of 40 that `Yard` sets.
  int area() const { return width * 4; }
  static int Load(const std::shared_ptr<Barrow>& barrow) { return ++barrow->loads; }
  // Null rather than an empty list when nobody has come.
  const std::vector<Visit>* Known() const { return visits.empty() ? nullptr : &visits; }
  static int Earn(const std::shared_ptr<Visit>& visit, const std::vector<Visit>* others = nullptr);
  double Measure(int steps) const { return steps; }
  // The sign shows which overload ran: 2 gives 2, but 2.0 gives -2.
  double Measure(double metres) const { return -metres; }
  void Open(std::unique_ptr<Guest> owner);

 private:
  int raked_ = 0;
};
