#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/base/Event.h"
#include "platform/base/Json.h"
#include "platform/base/Routine.h"
#include "platform/base/Value.h"
#include "platform/lua/LuaError.h"
#include "platform/lua/LuaValues.h"
#include "platform/lua/ScriptClass.h"

// Routines are passed as they are.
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

// A script's use of a member: it calls a method or reads a field. The weaver's lists read the arguments from
// it, with the types that the member needs, and store the result in it.
class ScriptCall {
 public:
  enum class Use { Call, Read, Write, Listen, Unlisten, GoUp };

  // Thrown when an argument has the wrong type. Then the next overload is tried.
  struct Mismatch : LuaError {
    using LuaError::LuaError;
  };

  // With `isExact` it calls the method of exactly this class, even if a derived class overrides it.
  ScriptCall(Use use, const Args& arguments, bool isExact = false)
      : use_(use), arguments_(arguments), isExact_(isExact)
  {
  }

  ScriptClass::Self self;  // the object, as the class whose member is used
  Value answer;
  bool hasAnswer = false;   // false for a method that returns nothing
  bool liesInside = false;  // the result is a part of the object, so it is valid only as long as that
  std::map<size_t, std::function<Value()>> outputs;  // what the method has written into its parameters

  template <class T>
  T* As() const
  {
    return static_cast<T*>(self.object);
  }
  bool isExact() const { return isExact_; }

  // Makes a `T` from what a script gives for it, such as a table for a record. None when that doesn't fit.
  template <class T>
  static Value Make(const Value& from)
  {
    const Args arguments{from};
    ScriptCall call(Use::Call, arguments);
    try {
      if constexpr (FitsValue<T>) return call.Read<T>(0);
      T* made = &call.Refer<T>(0);
      return Value::OfRecord({call.kept_, made, typeid(T)});
    } catch (const Mismatch&) {
      return Value();
    }
  }
  // What a script gets for a list or a map of records.
  template <class T>
  static Value Copy(const T& records)
  {
    const Args none;
    return ScriptCall(Use::Read, none).Pack(records);
  }

  template <class T>
  static constexpr bool isOptional = requires(T& value)
  {
    value.has_value();
  };
  template <class T>
  static constexpr bool isThing = std::is_convertible_v<T*, const Tracked*>;
  // Also a map.
  template <class T>
  static constexpr bool isList = !std::is_convertible_v<T, std::string_view> && requires(const T& list)
  {
    list.begin() != list.end();
    typename T::value_type;
  };
  template <class T>
  static constexpr bool isListOfRecords = requires
  {
    requires isList<T> && !FitsValue<std::remove_cv_t<T>>;
    requires std::is_copy_constructible_v<typename T::value_type>;
  };
  // Records that are shared. For a new one, a script gives a table.
  template <class T>
  static constexpr bool isShared = requires
  {
    requires std::is_same_v<T, std::shared_ptr<typename T::element_type>>;
    requires std::is_class_v<typename T::element_type>;
  };
  template <class T>
  static constexpr bool isListOfShared = requires
  {
    requires isList<T> && isShared<typename T::value_type>;
  };

 private:
  template <class T>
  using Plain = std::remove_cvref_t<T>;
  template <class T>
  static constexpr bool isOutput =
      std::is_lvalue_reference_v<T> && !std::is_const_v<std::remove_reference_t<T>>;
  template <class T>
  static constexpr bool isMap = requires
  {
    typename T::mapped_type;
  };
  template <class T>
  static constexpr bool pointsToList =
      std::is_pointer_v<T>&& isList<std::remove_cv_t<std::remove_pointer_t<T>>>;
  template <class T>
  static constexpr bool isPair = requires
  {
    requires std::is_same_v<T, std::pair<typename T::first_type, typename T::second_type>>;
  };
  template <class T>
  static constexpr bool isWeak = requires(const T& pointer)
  {
    pointer.lock();
  };
  template <class T>
  static constexpr bool isPoint = std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3>;
  // Records that hand out pointers to themselves.
  template <class T>
  static constexpr bool sharesItself = std::is_default_constructible_v<T>&& requires(T& record)
  {
    record.weak_from_this();
  };
  template <class T>
  static constexpr bool isOwner = requires(T& owner)
  {
    owner.release();
  };
  // A `shared_ptr` isn't one of these: scripts own what it points to, as with records.
  template <class T>
  static constexpr bool pointsToThing = requires(T& pointer)
  {
    requires isThing<std::remove_reference_t<decltype(*pointer)>>;
    requires std::is_convertible_v<decltype(&*pointer), T>;
  };
  // Whether a script's table can become such a map or list.
  template <class T>
  static constexpr bool isMadeMap = requires(T& map)
  {
    map[typename T::key_type()] = typename T::mapped_type();
  };
  template <class T>
  static constexpr bool isMadeList = isList<T>&& requires(T& list)
  {
    list.push_back(*list.begin());
  };
  // A list whose length is fixed.
  template <class T>
  static constexpr bool isArray = requires
  {
    requires isList<T>;
    std::tuple_size<T>::value;
  };
  // `is_copy_constructible` is true for all containers, so check the type of their elements.
  template <class T>
  static constexpr bool IsCopied()
  {
    if constexpr (isList<T>) {
      return std::is_copy_constructible_v<typename T::value_type>;
    } else {
      return std::is_copy_constructible_v<T>;
    }
  }

 public:
  // The type that is read for an argument: records by reference, everything else by value.
  template <class T>
  using Passed = std::conditional_t<(FitsValue<Plain<T>> && !isOutput<T>) ||
                                        (!std::is_reference_v<T> && !std::is_copy_constructible_v<Plain<T>>),
                                    Plain<T>, Plain<T>&>;
  template <class T>
  Passed<T> Get(size_t index)
  {
    if constexpr (!FitsValue<Plain<T>>) {
      if constexpr (std::is_reference_v<Passed<T>>) {
        Plain<T>& place = Refer<Plain<T>>(index);
        if constexpr (isOutput<T> && isListOfRecords<Plain<T>>)
          outputs[index] = [&place] { return Copy(place); };
        return place;
      }
      Refuse(index, typeid(Plain<T>));
    } else if constexpr (pointsToList<Plain<T>>) {
      return At(index).isNone() ? nullptr : &Refer<std::remove_cv_t<std::remove_pointer_t<Plain<T>>>>(index);
    } else if constexpr (isOutput<T>) {
      Plain<T>& place = Keep(At(index).isNone() ? Plain<T>() : Read<Plain<T>>(index));
      outputs[index] = [&place] { return Value(place); };
      return place;
    } else {
      return Read<Plain<T>>(index);
    }
  }
  // The same with the default value that the method declares.
  template <class T>
  Passed<T> Get(size_t index, Plain<T> otherwise)
  {
    if (!At(index).isNone()) return Get<T>(index);
    if constexpr (std::is_reference_v<Passed<T>>) {
      return Keep(std::move(otherwise));
    } else {
      return otherwise;
    }
  }

  template <class T>
  void Answer(T&& value)
  {
    hasAnswer = true;
    answer = Pack(std::forward<T>(value));
  }
  // For a value that C++ goes on using. What the script changes in its records is changed in the value.
  template <class T>
  void AnswerShared(const std::shared_ptr<T>& value)
  {
    kept_ = value;
    hasAnswer = isShared_ = true;
    answer = Pack(*value);
  }
  template <class T, class... A>
  void New(A&&... arguments)
  {
    if constexpr (std::is_constructible_v<T, A...> && !std::is_abstract_v<T> && !isThing<T>) {
      const std::shared_ptr<T> made(new T(std::forward<A>(arguments)...));
      // A constructor without parameters gets the members in a table.
      if (sizeof...(A) == 0 && IsTable(0)) FillFields(0, made.get(), typeid(T));
      hasAnswer = true;
      answer = Value(made);
    } else {
      throw LuaError("scripts can't make such an object");
    }
  }
  template <class T>
  void Field(T& field)
  {
    if constexpr (std::is_base_of_v<EventBase, T>) {
      // When a script calls what it reads, it raises the event.
      if (use_ == Use::Read)
        return void(answer = typename T::Handler([=](auto&&... arguments) { field(arguments...); }));
      if (use_ == Use::Write) throw LuaError("an event isn't set, but listened to");
      const auto handler = Get<typename T::Handler>(0);
      use_ == Use::Listen ? field += handler : field -= handler;
    } else if (use_ == Use::Read) {
      answer = Pack(field);
    } else if constexpr (std::is_assignable_v<T&, Passed<T>> && IsCopied<T>()) {
      if (use_ != Use::Write) throw LuaError("this is no event");
      field = Get<T>(0);
    } else {
      throw LuaError("scripts can't set this");
    }
  }
  // Whether a script sets a method that it uses like a field. Throws if it can't.
  bool IsSet(bool hasSetter) const;
  template <class T>
  void GoUp(const ScriptClass& type, T* base)
  {
    self = {&type, const_cast<std::remove_const_t<T>*>(base)};
  }

 private:
  // These read an argument with a certain type and throw `Mismatch` for other types.
  const Value& At(size_t index) const;  // any type
  bool FlagAt(size_t index) const;
  std::int64_t WholeAt(size_t index) const;
  double NumberAt(size_t index) const;
  const std::string& TextAt(size_t index) const;
  const Args& ListAt(size_t index) const;
  Args ArgumentsAt(size_t index) const;  // a list, or all from here on, as in `Broadcast(name, 1, 2)`
  Json JsonAt(size_t index) const;
  Value PointAt(size_t index) const;  // from a list of numbers
  [[noreturn]] void Refuse(size_t index, const std::type_info& wanted) const;
  [[noreturn]] static void Refuse(size_t index, const std::string& wanted);
  Tracked* ObjectAt(size_t index) const;  // a component also stands for its object
  bool IsTable(size_t index) const;
  ValueMap EntriesAt(size_t index) const;
  // Sets the members that the table has.
  void FillFields(size_t index, void* record, const std::type_info& type) const;

  // Keeps a value to which an argument refers. The answer may refer to it too.
  template <class T>
  T& Keep(T value)
  {
    struct Kept {
      T value;
      std::shared_ptr<void> others;
    };
    const std::shared_ptr<Kept> kept(new Kept{std::move(value), kept_});
    kept_ = kept;
    return kept->value;
  }

  template <class T>
  T Read(size_t index) const
  {
    if constexpr (std::is_same_v<T, bool>) {
      return FlagAt(index);
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      return static_cast<T>(WholeAt(index));
    } else if constexpr (std::is_floating_point_v<T>) {
      return static_cast<T>(NumberAt(index));
    } else if constexpr (std::is_same_v<T, const char*>) {
      return TextAt(index).c_str();
    } else if constexpr (std::is_convertible_v<T, std::string_view>) {
      return T(TextAt(index));
    } else if constexpr (pointsToThing<T>) {
      using Thing = std::remove_reference_t<decltype(*std::declval<T>())>;
      auto* thing = dynamic_cast<Thing*>(At(index).As<Tracked*>());
      if (!thing) thing = dynamic_cast<Thing*>(ObjectAt(index));
      if (!thing && !At(index).isNone()) Refuse(index, typeid(Thing));
      return T(thing);
    } else if constexpr (std::is_pointer_v<T>) {
      T record = RecordAt<std::remove_pointer_t<T>>(index);
      if (!record && !At(index).isNone()) Refuse(index, typeid(T));
      return record;
    } else if constexpr (std::is_same_v<T, Json>) {
      return JsonAt(index);
    } else if constexpr (isListOfShared<T> || std::is_same_v<T, std::vector<Json>>) {
      return MakeList<T>(index);
    } else if constexpr (std::is_same_v<T, Args>) {
      return ArgumentsAt(index);
    } else if constexpr (isList<T>) {
      Value list = ListAt(index);
      ConvertNumbers<T>(list);
      return list.As<T>();
    } else {
      const Value& given = At(index);
      if (given.isNone() || given.Is<T>()) return given.As<T>();
      if constexpr (isPoint<T>) return PointAt(index).As<T>();
      if constexpr (isShared<T>) {
        using Record = std::remove_const_t<typename T::element_type>;
        if constexpr (sharesItself<Record>) {
          if (IsTable(index)) {
            const std::shared_ptr<Record> own(new Record());
            FillFields(index, own.get(), typeid(Record));
            return own;
          }
        }
        const Value made = Make<Record>(given);
        if (made.Is<T>()) return made.As<T>();
        Refuse(index, typeid(Record));
      }
      Refuse(index, typeid(T));
    }
  }
  // Also finds a scene object or a component that has `T` as another base.
  template <class T>
  T* RecordAt(size_t index) const
  {
    if constexpr (std::is_polymorphic_v<T>) {
      if (auto* thing = At(index).As<Tracked*>()) return dynamic_cast<T*>(thing);
    }
    return At(index).As<T*>();
  }
  // An element of a list or a map.
  template <class T>
  static T Element(const Value& element)
  {
    const Args arguments{element};
    return ScriptCall(Use::Call, arguments).Get<T>(0);
  }
  template <class T>
  T MakeList(size_t index) const
  {
    T made;
    for (const Value& element : ListAt(index)) made.push_back(Element<typename T::value_type>(element));
    return made;
  }
  // The script's record itself, or a new one with the members of a table. Lists and maps are made too.
  template <class T>
  T& Refer(size_t index)
  {
    if constexpr (isWeak<T>) return Keep(T(Read<std::shared_ptr<typename T::element_type>>(index)));
    if constexpr (isOptional<T>)
      return Keep(At(index).isNone() ? T() : T(Get<typename T::value_type>(index)));
    if (T* record = RecordAt<T>(index)) return *record;
    if constexpr (isMadeMap<T>) {
      T& made = Keep(T());
      for (const auto& [key, element] : EntriesAt(index))
        made[Element<typename T::key_type>(key)] = Element<typename T::mapped_type>(element);
      return made;
    } else if constexpr (isMadeList<T>) {
      return Keep(MakeList<T>(index));
    } else if constexpr (isArray<T>) {
      const Args& given = ListAt(index);
      T& made = Keep(T());
      for (size_t i = 0; i < std::min(made.size(), given.size()); i++)
        made[i] = Element<typename T::value_type>(given[i]);
      return made;
    } else if constexpr (std::is_class_v<T> && std::is_default_constructible_v<T> &&
                         std::is_move_constructible_v<T> && !isThing<T>) {
      if (IsTable(index)) {
        T& made = Keep(T());
        FillFields(index, &made, typeid(T));
        return made;
      }
    }
    Refuse(index, typeid(T));
  }

  static Value OfThing(const Tracked* thing);
  template <class T>
  Value Pack(T&& value)
  {
    using P = Plain<T>;
    if constexpr (isWeak<P>) {
      return Pack(value.lock());
    } else if constexpr (isThing<P>) {
      return OfThing(&value);
    } else if constexpr (pointsToThing<P>) {
      return OfThing(value ? &*value : nullptr);
    } else if constexpr (std::is_enum_v<P>) {
      return Value(static_cast<std::int32_t>(value));
    } else if constexpr (pointsToList<P>) {
      isShared_ = false;  // somebody else owns the list
      return value ? Pack(*value) : Value();
    } else if constexpr (FitsValue<P> && !isList<P>) {
      return Value(std::forward<T>(value));
    } else if constexpr (isOwner<P>) {
      if constexpr (!std::is_reference_v<T>) return Value(std::shared_ptr(std::move(value)));
      return value ? Inside(*value) : Value();
    } else if constexpr (isOptional<P>) {
      return value.has_value() ? Pack(*std::forward<T>(value)) : Value();
    } else if constexpr (isMap<P>) {
      ValueMap entries;
      for (auto& [key, element] : value) entries.emplace_back(PackElement(key), PackElement(element));
      return std::make_shared<ValueMap>(std::move(entries));
    } else if constexpr (isList<P>) {
      Args list;
      for (auto& element : value) list.push_back(PackElement(element));
      return list;
    } else if constexpr (isPair<P>) {
      return Args{PackElement(value.first), PackElement(value.second)};
    } else if constexpr (std::is_reference_v<T>) {
      return Inside(value);
    } else if constexpr (std::is_move_constructible_v<P>) {
      return Value(std::shared_ptr<P>(new P(std::move(value))));
    } else {
      return Value();
    }
  }
  // A record that is a part of the object or of what this call keeps.
  template <class T>
  Value Inside(T& record)
  {
    using P = std::remove_const_t<T>;
    liesInside = !isShared_;
    return Value::OfRecord({kept_, const_cast<P*>(&record), typeid(P)});
  }
  // An element of a container may be moved or removed at any time, so it is copied.
  template <class T>
  Value PackElement(T& element)
  {
    if constexpr (!FitsValue<T> && IsCopied<T>()) {
      if (!isShared_) return Pack(std::remove_const_t<T>(element));
    }
    return Pack(element);
  }

  Use use_;
  const Args& arguments_;
  bool isExact_, isShared_ = false;
  std::shared_ptr<void> kept_;
};
