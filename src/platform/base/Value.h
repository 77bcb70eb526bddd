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

// Turns a C++ type into a `Value` and back. Specialised for every kind of type that may travel in one.
template <class T, class Enable = void>
struct ValueCast;

// An untyped value: argument of bus events, windows, messages and scripts. It remembers exactly what was put
// in: an int is no 64-bit int, and a callback of other arguments is another kind. Records and lists that come
// as `shared_ptr` keep their identity; a destroyed thing reads as none.
class Value {
 public:
  enum class Kind { None, Bool, Int, Long, Float, Double, Text, Vector, List, Json, Record, Thing, Callback };

  // A record or any other object, known by its type; `owner` is empty for one that lives elsewhere.
  struct RecordHandle {
    std::shared_ptr<void> owner;
    void* record = nullptr;
    std::type_index type = typeid(void);
    bool isJson = false;

    // As one of another type: that which it is, or a base of it. None for any other.
    void* As(std::type_index wanted) const;
  };
  // How `As` finds bases; whoever knows the classes sets it.
  using FindBase = void* (*)(const RecordHandle& handle, std::type_index wanted);
  static inline FindBase findBase = nullptr;
  struct CallbackHandle {
    std::shared_ptr<const CallbackBase> callback;
    Value (*call)(const CallbackBase&, const Args&) = nullptr;
  };
  // One of the types that its variant lists. All out of line: every file that uses values would compile them.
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
    const T* Get() const;  // none when it holds another one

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

  // A record whose type is known only at run time.
  static Value OfRecord(std::shared_ptr<void> record, std::type_index type);
  static Value OfRecord(RecordHandle handle);

  Kind kind() const;
  bool isNone() const { return kind() == Kind::None; }

  template <class T>
  bool Is() const
  {
    return ValueCast<T>::Holds(*this);
  }
  // The value as a `T`, or `otherwise` when it holds another kind. An int widens, a double narrows to a
  // float, an enum and an int change into each other, a component into its base.
  template <class T>
  T As(T otherwise = {}) const
  {
    return ValueCast<T>::From(*this, std::move(otherwise));
  }
  // The same number, text or place; of records, lists, things and callbacks the very same one.
  bool IsSame(const Value& other) const;
  // Integers and texts as they are, floats as the shortest decimal that reads back; empty for the rest.
  std::string ToText() const;
  // Calls a value that is a callback; none for another.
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

// Compiled once, in Value.cpp: nearly all files use these lists.
extern template class std::vector<Value>;
extern template class std::vector<int>;
extern template class std::vector<std::string>;

// A callback whose arguments are known only when it is called, such as a script's function. Taken out of a
// `Value` it becomes a `Delegate` of any signature.
class AnyCallback : public CallbackBase {
 public:
  virtual Value Call(const Args& arguments) const = 0;
  // Arguments whose bit is set in `lent` are records that are there during the call only.
  virtual Value CallLending(const Args& arguments, unsigned lent) const { return Call(arguments); }
  // The same for all that stand for one function.
  virtual const void* function() const { return this; }
};

#include "platform/base/ValueCast.h"
