#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>

#include "platform/base/Value.h"

class ScriptCall;

// A member in the list of a class that scripts can use.
struct ScriptMember {
  enum class Kind : unsigned char { Base, Method, StaticMethod, Field, StaticField, Number };

  const char* name = nullptr;
  Kind kind = Kind::Number;
  int number = 0;      // number of the overload from 0 on, or the value of an enum
  int parameters = 0;  // number of parameters of a method

  bool isField() const { return kind == Kind::Field || kind == Kind::StaticField; }
  bool isMethod() const { return kind == Kind::Method || kind == Kind::StaticMethod; }
  bool isStatic() const { return kind != Kind::Method && kind != Kind::Field; }
};

// The members of a class that scripts can use, which are all that it declares. The weaver, a step of the
// build, writes these lists and adds each to its class as `forScripts`.
class ScriptClass {
 public:
  // An object as a certain class.
  struct Self {
    const ScriptClass* type = nullptr;
    void* object = nullptr;
  };
  struct Found {
    Self self;
    const ScriptMember* member = nullptr;
  };

  using List = const ScriptMember* (*)();
  using Use = void (*)(ScriptCall& call, int member);  // `member` is the place in the list
  template <class T>
  static ScriptClass Of(const char* name, List list, Use use)
  {
    if constexpr (std::is_polymorphic_v<T>) {
      return ScriptClass(name, typeid(T), list, use, isLasting<T>, &CopyOf<T>, [](void* object) {
        T* seen = static_cast<T*>(object);
        return Actual{dynamic_cast<void*>(seen), typeid(*seen), dynamic_cast<Tracked*>(seen)};
      });
    } else {
      return ScriptClass(name, typeid(T), list, use, isLasting<T>, &CopyOf<T>, nullptr);
    }
  }
  ScriptClass(const ScriptClass&) = delete;
  ScriptClass& operator=(const ScriptClass&) = delete;

  std::string_view name() const { return name_; }  // with dots, for example "KelEngine.UI.UIModule"
  std::type_index type() const { return type_; }

  void Run(ScriptCall& call, const ScriptMember& member) const
  {
    use_(call, static_cast<int>(&member - list_));
  }
  // Looks in this class and then in the nearest base. Other overloads may follow in the list.
  Found Find(std::string_view member, void* object = nullptr) const;
  Found FindInBases(std::string_view member, void* object) const;
  bool DerivesFrom(const ScriptClass& other) const;
  const ScriptClass* Inside(const std::string& name) const;  // a class or an enumeration inside it or a base
  Value OnlyObject() const;                                  // of a class that has just one; otherwise none
  // Finds it for classes without `Instance`. The game sets it.
  static inline Value (*findObject)(const ScriptClass& type) = nullptr;
  // Whether its objects exist as long as the game. There is only one, or a data holder for each town.
  bool hasLastingObjects() const { return hasLastingObjects_; }
  Value Copy(const void* record) const { return copy_(record); }  // none if it can't be copied
  // The object as this class, if it is one or derives from it. Otherwise none.
  void* Cast(void* object, std::type_index to) const;

  static const ScriptClass* ByName(std::string_view name);  // the full name or its last part
  static const ScriptClass* ByType(std::type_index type);
  // Returns a record with its real class, if there is a list for that class. A scene object or a component
  // may have been seen as another base; it is returned as what it is, so that scripts notice when it is gone.
  static Value Resolve(const Value& value);

 private:
  struct Actual {
    void* object;
    std::type_index type;
    Tracked* thing;  // none if it isn't one
  };

  template <class T>
  static constexpr bool isLasting = requires
  {
    T::Instance();
  };
  template <class T>
  static Value CopyOf([[maybe_unused]] const void* record)
  {
    if constexpr (std::is_copy_constructible_v<T> && !std::is_convertible_v<T*, Tracked*> && !isLasting<T>) {
      return Value(std::shared_ptr<T>(new T(*static_cast<const T*>(record))));
    } else {
      return Value();
    }
  }

  ScriptClass(const char* name, const std::type_info& type, List list, Use use, bool hasLastingObjects,
              Value (*copy)(const void*), Actual (*actual)(void*));
  Self GoUp(const ScriptMember& base, void* object) const;

  const char* name_;
  std::type_index type_;
  const ScriptMember* list_;  // ends with an entry without a name
  Use use_;
  bool hasLastingObjects_;
  Value (*copy_)(const void*);
  Actual (*actual_)(void*);
  const ScriptClass* next_;  // the next one in the list of all classes
};
