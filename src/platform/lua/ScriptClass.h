#pragma once

#include <string_view>
#include <type_traits>
#include <typeindex>

#include "platform/base/Value.h"

class ScriptCall;

// One entry of the list by which scripts reach the members of a class.
struct ScriptMember {
  enum class Kind : unsigned char { Base, Method, StaticMethod, Field, StaticField, Number };

  const char* name = nullptr;
  Kind kind = Kind::Number;
  int number = 0;      // of an overload, counted from 0; or the value of an enumerator
  int parameters = 0;  // of a method

  bool isField() const { return kind == Kind::Field || kind == Kind::StaticField; }
  bool isMethod() const { return kind == Kind::Method || kind == Kind::StaticMethod; }
  bool isStatic() const { return kind != Kind::Method && kind != Kind::Field; }
};

// What scripts reach of a class of the game: everything that it declares. Nobody writes these lists: the
// weaver, a step of the build, gives each class one as its member `forScripts`.
class ScriptClass {
 public:
  // An object, seen as one of this class.
  struct Self {
    const ScriptClass* type = nullptr;
    void* object = nullptr;
  };
  struct Found {
    Self self;
    const ScriptMember* member = nullptr;
  };

  using List = const ScriptMember* (*)();
  using Use = void (*)(ScriptCall& call, int member);  // by its place in the list
  template <class T>
  static ScriptClass Of(const char* name, List list, Use use)
  {
    if constexpr (std::is_polymorphic_v<T>) {
      return ScriptClass(name, typeid(T), list, use, [](void* object) {
        T* seen = static_cast<T*>(object);
        return Actual{dynamic_cast<void*>(seen), typeid(*seen)};
      });
    } else {
      return ScriptClass(name, typeid(T), list, use, nullptr);
    }
  }
  ScriptClass(const ScriptClass&) = delete;
  ScriptClass& operator=(const ScriptClass&) = delete;

  std::string_view name() const { return name_; }  // with dots: "KelEngine.UI.UIModule"
  std::type_index type() const { return type_; }

  void Run(ScriptCall& call, const ScriptMember& member) const
  {
    use_(call, static_cast<int>(&member - list_));
  }
  // Of this class, or of the nearest base that has it. Further overloads may follow it in the list.
  Found Find(std::string_view member, void* object = nullptr) const;
  // As one of this class or a base; none when it is of neither.
  void* Cast(void* object, std::type_index to) const;

  static const ScriptClass* ByName(std::string_view name);  // in full, or the last part of it
  static const ScriptClass* ByType(std::type_index type);
  // A record as what it really is, as far as there is a list for that.
  static Value Resolve(const Value& value);

 private:
  struct Actual {
    void* object;
    std::type_index type;
  };

  ScriptClass(const char* name, const std::type_info& type, List list, Use use, Actual (*actual)(void*));
  Self GoUp(const ScriptMember& base, void* object) const;

  const char* name_;
  std::type_index type_;
  const ScriptMember* list_;  // its end has no name
  Use use_;
  Actual (*actual_)(void*);
  const ScriptClass* next_;  // of all
};
