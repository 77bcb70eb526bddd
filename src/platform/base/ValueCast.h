/*
 * Converts C++ types to the storage of a `Value` and back. `To` chooses the stored form, `Holds`
 * tests for it and `From` reads it; the constructor, `Is` and `As` of `Value` lead here. Several
 * C++ types share a stored form, so `Holds` tells what can be read, not which type was put in.
 * Callbacks work in both directions: a `Delegate` is stored with a function that unpacks untyped
 * arguments, and an `AnyCallback` is wrapped in a `TypedCallback` to serve as a `Delegate`.
 */
#pragma once

// The types that a `Value` can hold. Only Value.h includes this file.

#include <array>
#include <optional>
#include <stdexcept>
#include <string_view>

#include "platform/base/Value.h"  // lets editors read this file alone

// Only compared with other types here, so its definition isn't needed.
class Json;

// Lets generic code ask for a `Value` itself. Each value counts as one, even none, so `otherwise`
// isn't used.
template <>
struct ValueCast<Value> {
  static Value::Storage To(const Value& value) { return value.storage(); }
  static bool Holds(const Value& value) { return true; }
  static Value From(const Value& value, const Value& otherwise) { return value; }
};

// For types that are stored as they are. Only exactly this type is read back, so a held 64-bit int
// isn't read as an int but gives `otherwise`.
template <class T>
struct PlainValueCast {
  static Value::Storage To(T value) { return value; }
  static bool Holds(const Value& value) { return value.Get<T>() != nullptr; }
  static T From(const Value& value, T otherwise)
  {
    const T* held = value.Get<T>();
    return held ? *held : otherwise;
  }
};

template <>
struct ValueCast<bool> : PlainValueCast<bool> {
};
template <>
struct ValueCast<std::int32_t> : PlainValueCast<std::int32_t> {
};

template <>
struct ValueCast<std::int64_t> : PlainValueCast<std::int64_t> {
  static std::int64_t From(const Value& value, std::int64_t otherwise)
  {
    // Widening loses nothing. The base is asked only after this, as it knows just the exact type.
    if (const auto* number = value.Get<std::int32_t>()) return *number;
    return PlainValueCast::From(value, otherwise);
  }
};
// A type of its own here, though it has the same 64 bits as `std::int64_t`. It is stored as that,
// so both can read each other's values.
template <>
struct ValueCast<long long> {
  static Value::Storage To(long long value) { return static_cast<std::int64_t>(value); }
  static bool Holds(const Value& value) { return value.Is<std::int64_t>(); }
  static long long From(const Value& value, long long otherwise) { return value.As<std::int64_t>(otherwise); }
};
template <>
struct ValueCast<float> : PlainValueCast<float> {
  static float From(const Value& value, float otherwise)
  {
    // A float has 24 bits of precision, so larger ints are rounded: 16777217 becomes 16777216. A
    // held 64-bit int isn't converted and gives `otherwise`.
    if (const auto* number = value.Get<std::int32_t>()) return static_cast<float>(*number);
    if (const auto* number = value.Get<double>()) return static_cast<float>(*number);
    return PlainValueCast::From(value, otherwise);
  }
};
template <>
struct ValueCast<double> : PlainValueCast<double> {
  static double From(const Value& value, double otherwise)
  {
    if (const auto* number = value.Get<std::int32_t>()) return *number;
    // Exact up to 2^53; larger numbers may be rounded.
    if (const auto* number = value.Get<std::int64_t>()) return static_cast<double>(*number);
    if (const auto* number = value.Get<float>()) return *number;
    return PlainValueCast::From(value, otherwise);
  }
};

// Other whole numbers are stored as the next larger of the two number types.
template <class T>
struct ValueCast<T, std::enable_if_t<std::is_integral_v<T> && !std::is_same_v<T, bool> &&
                                     !std::is_same_v<T, std::int32_t> && !std::is_same_v<T, std::int64_t> &&
                                     !std::is_same_v<T, long long>>> {
  using Wide = std::conditional_t<(sizeof(T) < 4), std::int32_t, std::int64_t>;
  // One and two bytes fit an int. An unsigned 32-bit number needs the 64-bit type, as 4000000000
  // is too large for an int. An unsigned 64-bit number above the signed range is stored as a
  // negative one and gets its old value when it is cast back.
  static Value::Storage To(T value) { return static_cast<Wide>(value); }
  static bool Holds(const Value& value) { return value.Is<Wide>(); }
  // The number is cast without a range check: a held 300 read as an 8-bit unsigned number gives
  // 44.
  static T From(const Value& value, T otherwise) { return static_cast<T>(value.As<Wide>(otherwise)); }
};

// Enums are stored as plain ints, so a value doesn't know which enum it came from, and an int can
// be read as an enum even if no name exists for it. Enum values must fit 32 bits.
template <class T>
struct ValueCast<T, std::enable_if_t<std::is_enum_v<T>>> {
  static Value::Storage To(T value) { return static_cast<std::int32_t>(value); }
  static bool Holds(const Value& value) { return value.Is<std::int32_t>(); }
  static T From(const Value& value, T otherwise)
  {
    return static_cast<T>(value.As<std::int32_t>(static_cast<std::int32_t>(otherwise)));
  }
};

template <>
struct ValueCast<std::string> {
  static Value::Storage To(std::string value) { return value; }
  static bool Holds(const Value& value) { return value.Get<std::string>() != nullptr; }
  static std::string From(const Value& value, std::string otherwise)
  {
    const auto* text = value.Get<std::string>();
    return text ? *text : otherwise;
  }
};
// For string literals, which arrive as this pointer type. It only converts to a value; read the
// text as `std::string` or `std::string_view`. The pointer mustn't be null.
template <>
struct ValueCast<const char*> {
  static Value::Storage To(const char* value) { return std::string(value); }
};
template <>
struct ValueCast<std::string_view> {
  static Value::Storage To(std::string_view value) { return std::string(value); }
  static bool Holds(const Value& value) { return value.Get<std::string>() != nullptr; }
  // The view points into the text inside `value`, so it must not be used after the value is
  // changed or destroyed.
  static std::string_view From(const Value& value, std::string_view otherwise)
  {
    const auto* text = value.Get<std::string>();
    return text ? *text : otherwise;
  }
};

template <>
struct ValueCast<Vec4> : PlainValueCast<Vec4> {
};
// Vectors and colors share the storage of `Vec4`, so each can be read as another. A `Vec2` of (3,
// 4) is stored as (3, 4, 0, 0) and read as the `Vec3` (3, 4, 0).
template <>
struct ValueCast<Vec3> {
  static Value::Storage To(Vec3 value) { return Vec4{value.x, value.y, value.z, 0}; }
  static bool Holds(const Value& value) { return value.Is<Vec4>(); }
  static Vec3 From(const Value& value, Vec3 otherwise)
  {
    const auto* held = value.Get<Vec4>();
    return held ? Vec3{held->x, held->y, held->z} : otherwise;
  }
};
template <>
struct ValueCast<Vec2> {
  static Value::Storage To(Vec2 value) { return Vec4{value.x, value.y, 0, 0}; }
  static bool Holds(const Value& value) { return value.Is<Vec4>(); }
  static Vec2 From(const Value& value, Vec2 otherwise)
  {
    const auto* held = value.Get<Vec4>();
    return held ? Vec2{held->x, held->y} : otherwise;
  }
};
template <>
struct ValueCast<Color> {
  static Value::Storage To(Color value) { return Vec4{value.r, value.g, value.b, value.a}; }
  static bool Holds(const Value& value) { return value.Is<Vec4>(); }
  static Color From(const Value& value, Color otherwise)
  {
    const auto* held = value.Get<Vec4>();
    return held ? Color{held->x, held->y, held->z, held->w} : otherwise;
  }
};

// True if a version of `ValueCast` can store a `T`. The general template is only declared, so a
// type without its own version gives false here instead of an error.
template <class T>
concept FitsValue = requires(const T& value)
{
  ValueCast<T>::To(value);
};

// Lists are copied, element by element.
template <class T>
struct ValueCast<std::vector<T>, std::enable_if_t<FitsValue<T>>> {
  static Value::Storage To(std::vector<T> list)
  {
    if constexpr (std::is_same_v<T, Value>) {
      // The elements are already values, so the list is moved in whole. Copies of the resulting
      // `Value` share this one list.
      return std::make_shared<Args>(std::move(list));
    } else {
      auto values = std::make_shared<Args>();
      for (auto&& element : list) values->emplace_back(static_cast<T>(element));
      return values;
    }
  }
  static bool Holds(const Value& value)
  {
    const auto* list = value.Get<std::shared_ptr<Args>>();
    if (!list) return false;
    if constexpr (!std::is_same_v<T, Value>) {
      // Each element must fit, so an empty list counts as a list of any type.
      for (const Value& element : **list) {
        if (!element.Is<T>()) return false;
      }
    }
    return true;
  }
  static std::vector<T> From(const Value& value, std::vector<T> otherwise)
  {
    const auto* list = value.Get<std::shared_ptr<Args>>();
    if (!list) return otherwise;
    if constexpr (std::is_same_v<T, Value>) {
      return **list;
    } else {
      std::vector<T> result;
      // An element that doesn't fit becomes a default `T` instead of being left out, so places
      // stay the same: the list (1, "a") read as ints gives (1, 0).
      for (const Value& element : **list) result.push_back(element.As<T>());
      return result;
    }
  }
};

// Scene objects and components, as `Ref` or pointer.
template <class T>
struct ValueCast<Ref<T>> {
  static Value::Storage To(const Ref<T>& value)
  {
    if constexpr (std::is_convertible_v<T*, Tracked*>) {
      return Ref<Tracked>(value);
    } else {
      // `T` may be an interface that doesn't derive from `Tracked`. The object behind it is then
      // searched at run time, and the reference is empty if it isn't a `Tracked`.
      return Ref<Tracked>(dynamic_cast<Tracked*>(value.get()));
    }
  }
  static bool Holds(const Value& value)
  {
    const auto* thing = value.Get<Ref<Tracked>>();
    return thing && dynamic_cast<T*>(thing->get());
  }
  static Ref<T> From(const Value& value, Ref<T> otherwise)
  {
    const auto* thing = value.Get<Ref<Tracked>>();
    // `otherwise` is used only if the value stores no reference at all. A stored object of another
    // class gives an empty `Ref`.
    return thing ? Ref<T>(dynamic_cast<T*>(thing->get())) : otherwise;
  }
};

// A pointer to a scene object is stored as a `Ref`. A pointer to a record is stored as that, so the record
// must exist longer than the value, unless it hands out pointers to itself.
template <class T>
struct ValueCast<T*, std::enable_if_t<!std::is_same_v<T, const char> && !std::is_function_v<T>>> {
  using Plain = std::remove_const_t<T>;
  // Decides how the pointer is stored. It looks at the declared type, not at the class of the
  // object.
  static constexpr bool isThing = std::is_convertible_v<T*, const Tracked*>;
  static Value::Storage To(T* value)
  {
    if constexpr (isThing) {
      return ValueCast<Ref<Plain>>::To(const_cast<Plain*>(value));
    } else {
      // Null is stored as none, not as a handle with an empty record.
      if (!value) return std::monostate();
      // Stays empty for classes that can't share themselves and for objects that no `shared_ptr`
      // owns. Then the value doesn't keep the object alive.
      std::shared_ptr<void> owner;
      if constexpr (requires { value->weak_from_this(); })
        owner = const_cast<Plain*>(value)->weak_from_this().lock();
      return Value::RecordHandle{std::move(owner), const_cast<Plain*>(value), typeid(Plain)};
    }
  }
  static bool Holds(const Value& value) { return From(value, nullptr) != nullptr; }
  static T* From(const Value& value, T* otherwise)
  {
    if constexpr (isThing) {
      // Goes through `Ref`, so a destroyed object isn't returned as a dangling pointer.
      return value.As<Ref<Plain>>(const_cast<Plain*>(otherwise)).get();
    } else {
      const auto* handle = value.Get<Value::RecordHandle>();
      void* record = handle ? handle->As(typeid(Plain)) : nullptr;
      return record ? static_cast<T*>(record) : otherwise;
    }
  }
};

// Records, models and lists in a `shared_ptr` stay the same objects.
template <class T>
struct ValueCast<std::shared_ptr<T>> {
  using Plain = std::remove_const_t<T>;
  static Value::Storage To(const std::shared_ptr<T>& value)
  {
    if (!value) return std::monostate();
    // Handles store the type without const, so that pointers to const and to changeable objects
    // find the same record.
    auto owner = std::const_pointer_cast<Plain>(value);
    return Value::RecordHandle{owner, owner.get(), typeid(Plain), std::is_same_v<Plain, Json>};
  }
  static bool Holds(const Value& value)
  {
    const auto* handle = value.Get<Value::RecordHandle>();
    // A handle without an owner can be read as a plain pointer only; nothing could keep the object
    // alive for a `shared_ptr`.
    return handle && handle->owner && handle->As(typeid(Plain));
  }
  static std::shared_ptr<T> From(const Value& value, std::shared_ptr<T> otherwise)
  {
    const auto* handle = value.Get<Value::RecordHandle>();
    void* record = handle && handle->owner ? handle->As(typeid(Plain)) : nullptr;
    // Shares the count of `owner` but points to `record`. Both addresses can differ, as `As` may
    // return a base that lies inside the object.
    return record ? std::shared_ptr<T>(handle->owner, static_cast<T*>(record)) : otherwise;
  }
};

// Matches only this exact pointer type. A pointer to a derived class, or one without const, has to
// be converted first, or it is stored as a record.
template <>
struct ValueCast<std::shared_ptr<const AnyCallback>> {
  static Value::Storage To(const std::shared_ptr<const AnyCallback>& value)
  {
    if (!value) return std::monostate();
    // The function is stored with the callback that it belongs to, which is why its cast needs no
    // check.
    return Value::CallbackHandle{value, [](const CallbackBase& callback, const Args& arguments) {
                                   return static_cast<const AnyCallback&>(callback).Call(arguments);
                                 }};
  }
  static bool Holds(const Value& value) { return From(value, nullptr) != nullptr; }
  static std::shared_ptr<const AnyCallback> From(const Value& value,
                                                 std::shared_ptr<const AnyCallback> otherwise)
  {
    const auto* handle = value.Get<Value::CallbackHandle>();
    if (!handle) return otherwise;
    const auto callback = std::dynamic_pointer_cast<const AnyCallback>(handle->callback);
    return callback ? callback : otherwise;
  }
};

// Makes a callback with fixed arguments from an `AnyCallback`.
template <class R, class... A>
class TypedCallback : public Delegate<R(A...)>::Callback {
 public:
  using Callback = typename Delegate<R(A...)>::Callback;
  // `callback` is empty after the move, so the key is read from `callback_`. That works because
  // `callback_` is declared before `key_` and is therefore set first.
  explicit TypedCallback(std::shared_ptr<const AnyCallback> callback)
      : callback_(std::move(callback)), key_{reinterpret_cast<std::intptr_t>(callback_->function()), 0}
  {
  }
  R Call(A... arguments) const override
  {
    // Marks the arguments that are passed as pointers to records, the first argument in the lowest
    // bit. For (int, record, text) only the second doesn't fit a value, so `lent` is 2.
    unsigned lent = 0, bit = 1;
    ((lent |= FitsValue<std::decay_t<A>> ? 0 : bit, bit <<= 1), ...);
    const Value answer = callback_->CallLending({Hand<std::decay_t<A>>(arguments)...}, lent);
    // An answer of an unsuitable type gives a default `R`.
    if constexpr (!std::is_void_v<R>) return answer.As<R>();
  }
  // Wrappers made separately for the same function have equal keys, though they are different
  // objects.
  const std::intptr_t* key() const override { return key_; }

 private:
  // Records are passed by reference, so the callback can change them.
  template <class T>
  static Value Hand(const T& argument)
  {
    if constexpr (FitsValue<T>) {
      return Value(T(argument));
    } else {
      // Points to the caller's argument without owning it, so the callback mustn't keep the value
      // after the call.
      return Value(const_cast<T*>(&argument));
    }
  }

  std::shared_ptr<const AnyCallback> callback_;
  std::intptr_t key_[2];
};

template <class R, class... A>
struct ValueCast<Delegate<R(A...)>> {
  using Callback = typename Delegate<R(A...)>::Callback;
  // Whether it can be called with untyped values. A callback that changes simple arguments can't; it can only
  // be stored.
  static constexpr bool isAny =
      ((!FitsValue<std::decay_t<A>> || std::is_convertible_v<std::decay_t<A>, A>)&&...) &&
      (std::is_void_v<R> || FitsValue<R>);
  static Value::Storage To(const Delegate<R(A...)>& value)
  {
    if (!value.callback()) return std::monostate();
    // The stored function has two parameters, which selects the first `Call` below and not the
    // template.
    return Value::CallbackHandle{value.callback(), &Call};
  }
  static bool Holds(const Value& value)
  {
    const auto* handle = value.Get<Value::CallbackHandle>();
    if (!handle) return false;
    // Either a callback with the very same signature, or an untyped one that can be wrapped.
    return dynamic_cast<const Callback*>(handle->callback.get()) ||
           (isAny && value.Is<std::shared_ptr<const AnyCallback>>());
  }
  static Delegate<R(A...)> From(const Value& value, Delegate<R(A...)> otherwise)
  {
    const auto* handle = value.Get<Value::CallbackHandle>();
    if (!handle) return otherwise;
    // Tried first, so that a stored delegate comes back as the same callback and isn't wrapped.
    if (auto callback = std::dynamic_pointer_cast<const Callback>(handle->callback)) {
      return Delegate<R(A...)>(std::move(callback));
    }
    if constexpr (isAny) {
      if (auto callback = value.As<std::shared_ptr<const AnyCallback>>()) {
        // Use the same pointer type as `Delegate`, so that less code is compiled.
        Callback* made = new TypedCallback<R, A...>(std::move(callback));
        return Delegate<R(A...)>(std::shared_ptr<const Callback>(made));
      }
    }
    // Reached by a delegate with another signature, and by an `AnyCallback` if `isAny` is false.
    return otherwise;
  }

 private:
  // Called through the stored handle. Both versions must compile for each signature, so one that
  // can't take untyped values fails only when it is called.
  static Value Call(const CallbackBase& callback, const Args& arguments)
  {
    if constexpr (isAny) {
      return Call(static_cast<const Callback&>(callback), arguments, std::index_sequence_for<A...>());
    } else {
      throw std::invalid_argument("this callback takes or answers what no value can hold");
    }
  }
  template <size_t... I>
  static Value Call(const Callback& callback, const Args& arguments, std::index_sequence<I...>)
  {
    // Missing arguments are passed as none, and surplus ones are ignored.
    const auto argument = [&](size_t i) { return i < arguments.size() ? arguments[i] : Value(); };
    (void)argument;
    // Checked before the arguments are converted, so a callback whose target is gone returns none
    // and doesn't throw over a missing record.
    if (!callback.alive()) return Value();
    if constexpr (std::is_void_v<R>) {
      callback.Call(Take<std::remove_cvref_t<A>>(argument(I))...);
      return Value();
    } else {
      return Value(callback.Call(Take<std::remove_cvref_t<A>>(argument(I))...));
    }
  }
  template <class T>
  static decltype(auto) Take(const Value& argument)
  {
    if constexpr (FitsValue<T>) {
      return argument.As<T>();
    } else {
      T* record = argument.As<T*>();
      // A reference can't be empty, so there is no fallback as for simple arguments.
      if (!record) throw std::invalid_argument("this callback needs a record that isn't there");
      return *record;
    }
  }
};

template <class R, class... A>
struct ValueCast<std::function<R(A...)>> {
  using Same = Delegate<R(A...)>;
  static Value::Storage To(const std::function<R(A...)>& value)
  {
    // An empty function becomes an empty delegate, and so none. Wrapped as it is, it would look
    // like a callback that can be called.
    return ValueCast<Same>::To(value ? Same(value) : Same());
  }
  static bool Holds(const Value& value) { return value.Is<Same>(); }
  static std::function<R(A...)> From(const Value& value, std::function<R(A...)> otherwise)
  {
    // The function holds the delegate itself, so calls still go through the stored callback.
    if (const auto callback = value.As<Same>()) return callback;
    return otherwise;
  }
};
