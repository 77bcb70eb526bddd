#pragma once

#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>

#include "platform/base/Routine.h"
#include "platform/base/Value.h"

class LuaFunction;

// What a patch answered; false when the method's own body has to run.
class PatchAnswer {
 public:
  PatchAnswer() = default;
  explicit PatchAnswer(Value value) : value_(std::move(value)), isGiven_(true) {}

  explicit operator bool() const { return isGiven_; }
  // As the method answers it. A reference leads to the record that the script answers; plain values have no
  // place of their own there.
  template <class R>
  R As() const
  {
    using T = std::remove_cvref_t<R>;
    if constexpr (!FitsValue<T>) {
      if constexpr (std::is_reference_v<R>) Keep(value_);
      return *value_.As<T*>();
    } else if constexpr (std::is_reference_v<R>) {
      const std::shared_ptr<T> kept(new T(value_.As<T>()));
      Keep(kept);
      return *kept;
    } else {
      return value_.As<T>();
    }
  }
  // Whether it is there at all. An object that may be missing can be answered as nil.
  template <class R>
  static bool Fits(const Value& value, bool isSaid)
  {
    using T = std::remove_cvref_t<R>;
    if constexpr (std::is_void_v<R>) {
      return true;
    } else if constexpr (!FitsValue<T>) {
      return value.As<T*>() != nullptr;
    } else if constexpr (isObject<T>) {
      return value.isNone() ? isSaid : value.Is<T>();
    } else {
      return true;
    }
  }

 private:
  template <class T>
  static constexpr bool isObject = std::is_same_v<T, Routine> || requires(const T& pointer)
  {
    *pointer;
  };
  static void Keep(Value answer);  // while the caller may look at it

  Value value_;
  bool isGiven_ = false;
};

// Holds the script function that stands in for one method of the game's own classes while the game runs. The
// weaver, a step of the build, gives each method one and writes in the call; nobody makes them by hand.
// Overloads of a name count from 0 in the order of their declaration; constructors are called "new".
class PatchSlot {
 public:
  PatchSlot(const char* type, const char* method, int overload);

  explicit operator bool() const { return function_ != nullptr; }
  // Calls the function: the receiver comes first, then the arguments as they were declared. One that answers
  // nothing where the method answers an object has failed; that is logged.
  template <class R, class... A>
  [[gnu::cold, gnu::noinline]] PatchAnswer Call(A&... arguments) const
  {
    unsigned lent = 0, bit = 1;
    ((lent |= isLent<A> ? bit : 0, bit <<= 1), ...);
    return Run({ToValue(arguments)...}, lent, &PatchAnswer::Fits<R>);
  }
  // For a constructor whose patch will see the parameter after the constructor moved from it.
  template <class T>
  T Pass(T& parameter) const
  {
    if constexpr (std::is_copy_constructible_v<T>) {
      if (function_) return parameter;
    }
    return std::move(parameter);
  }

  void Fill(std::shared_ptr<const LuaFunction> function);
  void Empty() { Fill(nullptr); }
  static void EmptyAll();
  // By the class's name with dots, as in "KelFramework.UGUISLuaBridge"; none for what has no slot.
  static PatchSlot* Find(std::string_view type, std::string_view method, int overload);

  // The one whose function runs now, of several the innermost.
  static const PatchSlot* running();
  // The next call of the method runs its own body.
  void PassNext() const { isPassed_ = true; }
  bool TakeBackPass() const { return std::exchange(isPassed_, false); }  // whether nobody has made use of it

  const char* const type;
  const char* const method;
  const int overload;

 private:
  // What isn't a scene object and fits no value is lent to the script for the time of the call.
  template <class T>
  static constexpr bool isThing = std::is_convertible_v<T*, const Tracked*>;
  template <class T>
  static constexpr bool isLent = !isThing<T> && !FitsValue<std::remove_cv_t<T>>;

  template <class T>
  static Value ToValue(T& argument)
  {
    if constexpr (isThing<T> || isLent<T>) {
      return Value(&argument);
    } else {
      return Value(argument);
    }
  }
  PatchAnswer Run(const Args& arguments, unsigned lent, bool (*fits)(const Value&, bool isSaid)) const;

  const std::shared_ptr<const LuaFunction>* function_ = nullptr;
  mutable bool isPassed_ = false;
  PatchSlot* next_;
};

// Routines pass through values as they are.
template <>
struct ValueCast<Routine> {
  static Value::Storage To(const Routine& value)
  {
    return ValueCast<std::shared_ptr<Routine>>::To(std::make_shared<Routine>(value));
  }
  static bool Holds(const Value& value) { return value.Is<std::shared_ptr<Routine>>(); }
  static Routine From(const Value& value, Routine otherwise)
  {
    const auto routine = value.As<std::shared_ptr<Routine>>();
    return routine ? *routine : otherwise;
  }
};
