#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "platform/base/Macros.h"
#include "platform/base/Reflected.h"
#include "platform/base/Type.h"

// A field that is found by its name. A property isn't stored in the object itself: functions read and write
// it.
struct Field {
  std::string name;
  const Type* type = nullptr;
  size_t offset = 0;
  void (*read)(const void* object, void* value) = nullptr;
  void (*write)(void* object, const void* value) = nullptr;
  bool isOptional = false;

  bool isProperty() const { return read != nullptr; }
  void* In(void* object) const { return static_cast<char*>(object) + offset; }
  const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
  Value Get(const void* object) const;
  void Set(void* object, const Value& value) const;
};

// A method that is found by its name. Missing or wrong arguments become empty values, and additional ones are
// ignored.
struct Method {
  std::string name;
  size_t parameters = 0;
  bool isStatic = false;
  std::function<Value(void* object, const Args&)> call;
  bool (*fits)(const Args&) = nullptr;  // whether all arguments have the right types
};

// The members of a class that layouts, replies, tables, messages and scripts can use by their names, in the
// order of declaration.
struct TypeInfo {
  std::string name;  // with the namespace, for example "KelFramework.UGUISLuaBridge"
  std::type_index type = typeid(void);
  const TypeInfo& (*base)() = nullptr;
  std::vector<Field> fields;
  std::vector<Method> methods;
  void* (*make)() = nullptr;                        // none when objects can't be made by name
  AssetPtr (*makeAsset)() = nullptr;                // only for assets
  std::shared_ptr<void> (*makeRecord)() = nullptr;  // only for records
  bool isTracked = false;                           // whether it is a scene object or component

  TypeInfo();
  TypeInfo(const TypeInfo& other);
  ~TypeInfo();

  // Looks in this class and then in its bases. None when the field is missing.
  const Field* FindField(std::string_view name) const;
  const Method* FindMethod(std::string_view name) const;
  // If there are several methods with this name, it returns the first one that fits the arguments, or
  // otherwise the first one.
  const Method* FindMethod(std::string_view name, const Args& arguments) const;
  bool Is(const TypeInfo& other) const;
  // The fields of the bases come first.
  const std::vector<const Field*>& AllFields() const;

  // Looks for the full name, then for the last part of a name.
  static const TypeInfo* Find(std::string_view name);
  static const TypeInfo* Find(std::type_index type);
  static std::vector<const TypeInfo*> All();

  struct Registration {
    explicit Registration(const TypeInfo& (*type)());
  };

 private:
  mutable std::vector<const Field*> allFields_;
};

// Write this in the source file: the class, its base, and all members that can be found by name. An entry is
// a field or method, or a pair (name, expression) for special cases:
//   REFLECT(Label, Widget, fontSize, MakeWhole, (text, PROPERTY(text, SetText)),
//           (Open, OVERLOAD(Open, void, int)))
// Layouts must set each field that refers to an object or component, except those in `OPTIONAL(name)`. The
// class works without these or finds them by itself.
#define REFLECT(Class, Base, ...)                                                       \
  static const TypeInfo::Registration UNIQUE_NAME(registration_)(&Class::StaticType);   \
  const TypeInfo& Class::StaticType()                                                   \
  {                                                                                     \
    using Self [[maybe_unused]] = Class;                                                \
    static const TypeInfo info =                                                        \
        types::Builder<Class, Base>() FOR_EACH(REFLECT_ENTRY, Class, __VA_ARGS__).info; \
    return info;                                                                        \
  }
#define REFLECT_RECORD(Class, ...) REFLECT(Class, void, __VA_ARGS__)
#define REFLECT_ENTRY(Class, entry) JOIN_NAMES(REFLECT_, ENTRY_KIND(entry))(Class, entry)
#define REFLECT_PLAIN(Class, member) .Add(#member, &Class::member)
#define REFLECT_PAIR(Class, pair) REFLECT_PAIR_NOW pair
#define REFLECT_PAIR_NOW(name, ...) .Add(#name, __VA_ARGS__)
#define OPTIONAL(first, ...) (first, types::Optional{&Self::first}) FOR_EACH(OPTIONAL_NEXT, ~, __VA_ARGS__)
#define OPTIONAL_NEXT(_, member) , (member, types::Optional{&Self::member})
#define PROPERTY(get, set) types::Property<&Self::get, &Self::set>()
#define OVERLOAD(method, Result, ...) static_cast<Result (Self::*)(__VA_ARGS__)>(&Self::method)

namespace types {

std::string NameOf(const std::type_info& type);

template <class M>
struct Optional {
  M member;
};
template <class M>
Optional(M) -> Optional<M>;  // clangd 14 can't deduce M without this

// A property with two functions, to read and to write it.
template <auto get, auto set>
struct Property {
};

// The part of a builder that is the same for all classes. It is defined in the source file, as large records
// would take long to compile otherwise.
struct PlainBuilder {
  TypeInfo info;

  PlainBuilder(const std::type_info& type, bool isTracked);
  void AddField(const char* name, const Type& type, size_t offset);
  void AddProperty(const char* name, const Type& type, void (*read)(const void*, void*),
                   void (*write)(void*, const void*));
  void AddMethod(const char* name, size_t parameters, bool isStatic,
                 std::function<Value(void*, const Args&)> call, bool (*fits)(const Args&));
};

// Collects the members of a class.
template <class C, class Base>
struct Builder : PlainBuilder {
  Builder() : PlainBuilder(typeid(C), std::is_base_of_v<Tracked, C>)
  {
    if constexpr (isReflected<Base>) info.base = &Base::StaticType;
    if constexpr (std::is_default_constructible_v<C> && !std::is_abstract_v<C>) {
      info.make = []() -> void* { return new C(); };
      if constexpr (std::is_base_of_v<Asset, C>) {
        info.makeAsset = []() -> AssetPtr { return std::make_shared<C>(); };
      } else if constexpr (!std::is_base_of_v<Tracked, C> && std::is_copy_constructible_v<C>) {
        info.makeRecord = []() -> std::shared_ptr<void> { return std::make_shared<C>(); };
      }
    }
  }

  template <class B, class T>
  requires(!std::is_function_v<T>) Builder& Add(const char* name, T B::*member)
  {
    // Any address can be used to calculate the offset, as nothing is read there.
    const auto* object = reinterpret_cast<const C*>(std::uintptr_t(4096));
    const auto* place = &(object->*static_cast<T C::*>(member));
    AddField(name, TypeOf<std::remove_const_t<T>>(),
             reinterpret_cast<std::uintptr_t>(place) - std::uintptr_t(4096));
    return *this;
  }
  template <class M>
  Builder& Add(const char* name, Optional<M> field)
  {
    Add(name, field.member);
    info.fields.back().isOptional = true;
    return *this;
  }
  template <class B, class R, class... A>
  Builder& Add(const char* name, R (B::*method)(A...))
  {
    return AddMethod<R, A...>(name, false,
                              [method](C* object, auto&&... a) -> R { return (object->*method)(a...); });
  }
  template <class B, class R, class... A>
  Builder& Add(const char* name, R (B::*method)(A...) const)
  {
    return AddMethod<R, A...>(name, false,
                              [method](C* object, auto&&... a) -> R { return (object->*method)(a...); });
  }
  template <class R, class... A>
  Builder& Add(const char* name, R (*method)(A...))
  {
    return AddMethod<R, A...>(name, true, [method](C*, auto&&... a) -> R { return method(a...); });
  }
  template <auto get, auto set>
  Builder& Add(const char* name, Property<get, set>)
  {
    using T = std::remove_cvref_t<std::invoke_result_t<decltype(get), C&>>;
    AddProperty(
        name, TypeOf<T>(),
        [](const void* object, void* value) {
          As<T>(value) = std::invoke(get, *static_cast<const C*>(object));
        },
        [](void* object, const void* value) { std::invoke(set, *static_cast<C*>(object), As<T>(value)); });
    return *this;
  }

 private:
  template <class R, class... A, class F>
  Builder& AddMethod(const char* name, bool isStatic, F call)
  {
    AddMethod<R, A...>(name, isStatic, std::move(call), std::index_sequence_for<A...>());
    return *this;
  }
  template <class R, class... A, class F, size_t... I>
  void AddMethod(const char* name, bool isStatic, F call, std::index_sequence<I...>)
  {
    const auto callWithValues = [call](void* object, const Args& arguments) -> Value {
      const auto argument = [&](size_t i) { return i < arguments.size() ? arguments[i] : Value(); };
      (void)argument;
      C* self = static_cast<C*>(object);
      if constexpr (std::is_void_v<R>) {
        call(self, argument(I).template As<std::remove_cvref_t<A>>()...);
        return Value();
      } else if constexpr (hasValue<std::remove_cvref_t<R>>) {
        return Value(
            std::remove_cvref_t<R>(call(self, argument(I).template As<std::remove_cvref_t<A>>()...)));
      } else {
        call(self, argument(I).template As<std::remove_cvref_t<A>>()...);
        return Value();
      }
    };
    PlainBuilder::AddMethod(name, sizeof...(A), isStatic, callWithValues, [](const Args& arguments) {
      return arguments.size() == sizeof...(A) && (arguments[I].template Is<std::remove_cvref_t<A>>() && ...);
    });
  }
};

}  // namespace types
