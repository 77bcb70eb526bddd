#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <typeindex>
#include <typeinfo>
#include <variant>
#include <vector>

#include "platform/base/Delegate.h"
#include "platform/base/Ref.h"
#include "platform/base/Vector.h"

class Value;
using Args = std::vector<Value>;

// Converts a C++ type to a `Value` and back. There is a version for each kind of type that a `Value` can
// hold.
template <class T, class Enable = void>
struct ValueCast;

// A value of any type, used as argument of events, windows, messages and scripts. It remembers the exact
// type: an int is different from a 64-bit int. Records and lists in a `shared_ptr` stay the same objects. If
// an object was destroyed, the value is none.
class Value {
 public:
  enum class Kind { None, Bool, Int, Long, Float, Double, Text, Vector, List, Json, Record, Thing, Callback };

  // A record or another object with its type. `owner` is empty when somebody else owns the object.
  struct RecordHandle {
    std::shared_ptr<void> owner;
    void* record = nullptr;
    std::type_index type = typeid(void);
    bool isJson = false;

    // A pointer to the object as type `wanted`, which must be its type or a base of it. Otherwise none.
    void* As(std::type_index wanted) const;
  };
  // Lets `As` find the bases of a class. Set by the code that knows the classes.
  using FindBase = void* (*)(const RecordHandle& handle, std::type_index wanted);
  static inline FindBase findBase = nullptr;
  struct CallbackHandle {
    std::shared_ptr<const CallbackBase> callback;
    Value (*call)(const CallbackBase&, const Args&) = nullptr;
  };
  // Holds one of the possible types. It is defined in the source file, as every file that uses values would
  // compile it otherwise.
  class Storage {
   public:
    Storage();
    template <class T>
    Storage(T held);
    Storage(const Storage& other);
    Storage(Storage&& other) noexcept;
    Storage& operator=(const Storage& other);
    Storage& operator=(Storage&& other) noexcept;
    ~Storage();

    size_t index() const { return held_.index(); }
    template <class T>
    const T* Get() const;  // none when it holds another type

   private:
    std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string, Vec4,
                 std::shared_ptr<Args>, RecordHandle, Ref<Tracked>, CallbackHandle>
        held_;
  };

  Value() = default;
  template <class T>
  requires(!std::is_same_v<std::remove_cvref_t<T>, Value> &&
           requires(T && value) { ValueCast<std::decay_t<T>>::To(std::forward<T>(value)); }) Value(T&& value)
      : storage_(ValueCast<std::decay_t<T>>::To(std::forward<T>(value)))
  {
  }

  // For a record whose type is only known at run time.
  static Value OfRecord(std::shared_ptr<void> record, std::type_index type);
  static Value OfRecord(RecordHandle handle);

  Kind kind() const;
  bool isNone() const { return kind() == Kind::None; }
  bool isNumber() const { return kind() >= Kind::Int && kind() <= Kind::Double; }

  template <class T>
  bool Is() const
  {
    return ValueCast<T>::Holds(*this);
  }
  // Returns the value as a `T`, or `otherwise` when it holds another type. These are converted: an int to a
  // larger number, a double to a float, enums and ints to each other, and a component to its base.
  template <class T>
  T As(T otherwise = {}) const
  {
    return ValueCast<T>::From(*this, std::move(otherwise));
  }
  // Whether both have the same number or text. Records, lists, objects and callbacks must be the very same
  // one.
  bool IsSame(const Value& other) const;
  // Whole numbers and texts, and fractions in the shortest form that keeps their value. Other types give an
  // empty text.
  std::string ToText() const;
  // Calls the value if it is a callback. Otherwise returns none.
  Value Call(const Args& arguments) const;

  const Storage& storage() const { return storage_; }
  template <class T>
  const T* Get() const
  {
    return storage_.Get<T>();
  }

 private:
  Storage storage_;
};

// The argument at this place as a `T`. `otherwise` when it is missing or of another type.
//   m_Info = Arg<MailPtr>(args, 0);
template <class T>
T Arg(const Args& args, size_t place, T otherwise = {})
{
  return place < args.size() ? args[place].As<T>(std::move(otherwise)) : otherwise;
}

// Compiled only in Value.cpp, as nearly all files use these lists.
extern template class std::vector<Value>;
extern template class std::vector<int>;
extern template class std::vector<std::string>;

// A callback that accepts any arguments, for example a script's function. `Value::As` turns it into a
// `Delegate` with any arguments.
class AnyCallback : public CallbackBase {
 public:
  virtual Value Call(const Args& arguments) const = 0;
  // For each argument whose bit is set in `lent`, there is a record that exists only during the call.
  virtual Value CallLending(const Args& arguments, unsigned lent) const { return Call(arguments); }
  // Equal for all callbacks of the same function.
  virtual const void* function() const { return this; }
};

#include "platform/base/ValueCast.h"
