#pragma once

#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>

#include "platform/base/Routine.h"
#include "platform/base/Value.h"

class LuaFunction;

// Holds the script function that stands in for one method of the game's own classes while the game runs. The
// weaver, a step of the build, gives each method one and writes in the call; nobody makes them by hand.
// Overloads of a name count from 0 in the order of their declaration; constructors are called "new".
class PatchSlot {
 public:
  PatchSlot(const char* type, const char* method, int overload);

  explicit operator bool() const { return function_ != nullptr; }
  // Calls the function: the receiver comes first, then the arguments as they were declared.
  template <class R, class... A>
  [[gnu::cold, gnu::noinline]] R Call(A&... arguments) const
  {
    unsigned lent = 0, bit = 1;
    ((lent |= isLent<A> ? bit : 0, bit <<= 1), ...);
    const Value answer = Run({ToValue(arguments)...}, lent);
    if constexpr (std::is_reference_v<R>) {
      return Refer<std::remove_reference_t<R>>(answer);
    } else if constexpr (!std::is_void_v<R>) {
      return FromValue<std::remove_cv_t<R>>(answer);
    }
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
  template <class T>
  T FromValue(const Value& answer) const
  {
    if constexpr (FitsValue<T>) {
      return answer.As<T>();
    } else {
      if (const T* record = answer.As<const T*>()) return *record;
      if constexpr (std::is_default_constructible_v<T>) {
        return T();
      } else {
        RefuseNone();
      }
    }
  }
  // A reference leads to the record that the script answers. Plain values have no place of their own there.
  template <class T>
  T& Refer(const Value& answer) const
  {
    using Plain = std::remove_const_t<T>;
    if (auto* record = answer.As<Plain*>()) return *record;
    if constexpr (FitsValue<Plain>) {
      const auto kept = std::make_shared<Plain>(answer.As<Plain>());
      Keep(kept);
      return *kept;
    } else {
      RefuseNone();
    }
  }
  static void Keep(std::shared_ptr<void> answer);  // while the caller may look at it
  [[noreturn]] void RefuseNone() const;
  Value Run(const Args& arguments, unsigned lent) const;

  const char* type_;
  const char* method_;
  int overload_;
  const std::shared_ptr<const LuaFunction>* function_ = nullptr;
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
