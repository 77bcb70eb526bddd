/*
 * Turns a C++ type into a constant `Type`: its size, its kind and plain functions that work on an
 * object through `void*`. `TypeOf<T>` builds it on the first call, `Make` sets the general
 * functions, and the `Special` version that matches `T` adds those of its kind. Descriptions refer
 * to each other through functions such as `&TypeOf<T>`, not through finished objects, so a record
 * can hold a list of itself. Nothing checks that a `void*` really points to a `T`; the caller must
 * pair each object with its own description.
 */
#pragma once

// Makes the descriptions of all types that fields may have. Only Type.h includes this file.

#include <array>
#include <charconv>

#include "platform/base/Type.h"  // lets editors read this file alone

namespace types {

template <class T>
constexpr bool isReflected = requires
{
  T::StaticType();
};
template <class T>
constexpr bool hasValue = FitsValue<T>;
// The call depends on `T`, so an overload declared in the enum's own namespace is found too.
template <class T>
constexpr bool hasNames = requires
{
  DescribeEnum(T());
};

template <class T>
T& As(void* value)
{
  return *static_cast<T*>(value);
}
template <class T>
const T& As(const void* value)
{
  return *static_cast<const T*>(value);
}

// Converts the keys of maps to text and back.
template <class K>
std::string KeyText(const K& key)
{
  if constexpr (std::is_same_v<K, std::string>) {
    return key;
  } else if constexpr (std::is_enum_v<K>) {
    // Enums are written as their number, which is the form `ReadKey` reads back.
    return std::to_string(static_cast<long long>(key));
  } else {
    return std::to_string(key);
  }
}
// `key` counts only when this returns true. The number must fill the whole text: "12" works, but
// "12a", " 12", "+12" and an empty text fail, as `from_chars` skips neither spaces nor a plus
// sign.
template <class K>
bool ReadKey(std::string_view text, K& key)
{
  if constexpr (std::is_same_v<K, std::string>) {
    key = text;
    return true;
  } else {
    long long number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    key = static_cast<K>(number);
    return error == std::errc() && end == text.data() + text.size();
  }
}

// All types share this function. `make_shared` would be compiled for each type.
std::shared_ptr<void> Own(void* made, void (*destroy)(void*));

// The part that all descriptions have.
template <class T>
struct Plain {
  // The object is kept as `void*`, so `Delete` has to travel with it to run the right destructor.
  static std::shared_ptr<void> Make() { return Own(new T(), &Delete); }
  static void Delete(void* made) { delete static_cast<T*>(made); }
  static void Assign(void* to, const void* from) { As<T>(to) = As<T>(from); }
  static Value Get(const void* value)
  {
    if constexpr (hasValue<T>) {
      return Value(As<T>(value));
    } else {
      // The value gets a pointer, not a copy, so changes through it reach the object itself. The
      // object must outlive the value, unless its class can share ownership of itself.
      return Value(const_cast<T*>(&As<T>(value)));
    }
  }
  static void Set(void* value, const Value& from)
  {
    // None resets to a new `T`. The current content serves as fallback, so a value of an
    // unsuitable type changes nothing: an int 5 stays 5 when a text is set, but becomes 0 when
    // none is set.
    As<T>(value) = from.isNone() ? T() : from.template As<T>(As<T>(value));
  }
};

// Adds the part for special types. Other types need nothing here.
template <class T>
struct Special {
  // The first branch that matches wins. A type that matches no branch keeps the kind a new `Type`
  // starts with.
  static void Fill(Type& type)
  {
    using Kind = Type::Kind;
    if constexpr (std::is_same_v<T, bool>) {
      type.kind = Kind::Bool;
    } else if constexpr (std::is_same_v<T, std::int32_t>) {
      type.kind = Kind::Int;
    } else if constexpr (std::is_same_v<T, std::int64_t> || std::is_same_v<T, long long>) {
      type.kind = Kind::Long;
    } else if constexpr (std::is_same_v<T, float>) {
      type.kind = Kind::Float;
    } else if constexpr (std::is_same_v<T, double>) {
      type.kind = Kind::Double;
    } else if constexpr (std::is_same_v<T, std::string>) {
      type.kind = Kind::Text;
    } else if constexpr (std::is_same_v<T, Vec2>) {
      type.kind = Kind::Vec2;
    } else if constexpr (std::is_same_v<T, Vec3>) {
      type.kind = Kind::Vec3;
    } else if constexpr (std::is_same_v<T, Vec4>) {
      type.kind = Kind::Vec4;
    } else if constexpr (std::is_same_v<T, Rect>) {
      type.kind = Kind::Rect;
    } else if constexpr (std::is_same_v<T, Color>) {
      type.kind = Kind::Color;
    } else if constexpr (std::is_enum_v<T>) {
      type.kind = Kind::Enum;
      // The `+` makes a plain function pointer of the lambda. The names are asked for only when it
      // is called.
      if constexpr (hasNames<T>) type.enumeration = +[]() -> const EnumInfo& { return DescribeEnum(T()); };
    } else if constexpr (std::is_base_of_v<EventBase, T>) {
      type.kind = Kind::Event;
      // An event collects bindings, while the `bind` of a `Delegate` replaces the callback it had.
      type.bind = [](void* event, const Binding& binding) { As<T>(event).bindings.push_back(binding); };
      using Handler = typename T::Handler;
      if constexpr (hasValue<Handler>) {
        type.listen = [](void* event, const Value& handler, bool isOn) {
          // For an `AnyCallback`, `As` makes a new wrapper on each call, so the callback to remove
          // is another object than the one that was added. What they have in common is the `key`
          // of `TypedCallback`.
          const auto callback = handler.As<Handler>();
          isOn ? As<T>(event) += callback : As<T>(event) -= callback;
        };
      }
    } else if constexpr (isReflected<T>) {
      type.kind = Kind::Record;
      type.record = &T::StaticType;
      // Only records that have a `Read` for text get this function.
      if constexpr (requires(T value) { value.Read(std::string_view()); }) {
        type.readText = [](void* record, std::string_view text) -> bool { return As<T>(record).Read(text); };
      }
    }
  }
};

template <class T>
struct Special<Ref<T>> {
  static void Fill(Type& type)
  {
    type.kind = Type::Kind::Thing;
    if constexpr (isReflected<T>) type.record = &T::StaticType;
    // Returns false if the object isn't a `T`; the reference is empty afterwards, not unchanged.
    // Passing null empties it too, but counts as success.
    type.setThing = [](void* ref, Tracked* thing) {
      T* wanted = dynamic_cast<T*>(thing);
      As<Ref<T>>(ref) = Ref<T>(wanted);
      return wanted || !thing;
    };
    type.thing = [](const void* ref) { return dynamic_cast<Tracked*>(As<Ref<T>>(ref).get()); };
  }
};

template <class T>
struct Special<std::shared_ptr<T>> {
  using Plain = std::remove_const_t<T>;
  static void Fill(Type& type)
  {
    if constexpr (std::is_base_of_v<Asset, Plain>) {
      type.kind = Type::Kind::Asset;
      type.setAsset = [](void* pointer, const AssetPtr& asset) {
        // As with `setThing`, an asset of the wrong class leaves the pointer empty and returns
        // false.
        As<std::shared_ptr<T>>(pointer) = std::dynamic_pointer_cast<T>(asset);
        return !asset || As<std::shared_ptr<T>>(pointer);
      };
      type.asset = [](const void* pointer) -> AssetPtr {
        return std::const_pointer_cast<Plain>(As<std::shared_ptr<T>>(pointer));
      };
    } else if constexpr (isReflected<Plain> && std::is_default_constructible_v<Plain>) {
      type.kind = Type::Kind::Pointer;
      type.element = &TypeOf<Plain>;
      type.record = &Plain::StaticType;
      // Replaces what the pointer held by a new object, and returns that object so the caller can
      // fill it. The pointer keeps the ownership.
      type.create = [](void* pointer) -> void* {
        // `types::` is needed, as `Plain` alone means the type without const here.
        As<std::shared_ptr<T>>(pointer) = std::static_pointer_cast<Plain>(types::Plain<Plain>::Make());
        return const_cast<Plain*>(As<std::shared_ptr<T>>(pointer).get());
      };
      type.target = [](const void* pointer) -> void* {
        return const_cast<Plain*>(As<std::shared_ptr<T>>(pointer).get());
      };
    }
  }
};

template <class T>
struct Special<std::vector<T>> {
  using List = std::vector<T>;
  static void Fill(Type& type)
  {
    // The elements of `std::vector<bool>` are packed bits without addresses, so `At` couldn't
    // return a pointer to one.
    if constexpr (!std::is_same_v<T, bool>) {
      type.kind = Type::Kind::List;
      type.element = &TypeOf<T>;
      type.count = &Count;
      type.resize = &Resize;
      type.at = &At;
    }
  }
  static size_t Count(const void* list) { return As<List>(list).size(); }
  static void Resize(void* list, size_t count) { As<List>(list).resize(count); }
  // `index` must be less than `Count`. The pointer is valid only until the list is resized.
  static void* At(void* list, size_t index) { return &As<List>(list)[index]; }
};

template <class T, size_t N>
struct Special<std::array<T, N>> {
  using List = std::array<T, N>;
  static void Fill(Type& type)
  {
    type.kind = Type::Kind::List;
    type.element = &TypeOf<T>;
    // The length is part of the type, so `resize` isn't set for arrays.
    type.count = [](const void*) { return N; };
    type.at = [](void* list, size_t index) -> void* { return &As<List>(list)[index]; };
  }
};

template <class Map>
struct SpecialMap {
  using K = typename Map::key_type;
  using V = typename Map::mapped_type;
  static void Fill(Type& type)
  {
    type.kind = Type::Kind::Map;
    type.key = &TypeOf<K>;
    type.element = &TypeOf<V>;
    type.count = &Count;
    // A map can't grow by a number, so the wanted size is ignored and the map is emptied. Entries
    // are then added by key with `put`.
    type.resize = &Clear;
    type.at = &At;
    type.keyAt = &KeyAt;
    type.put = &Put;
  }
  static size_t Count(const void* map) { return As<Map>(map).size(); }
  static void Clear(void* map, size_t) { As<Map>(map).clear(); }
  static auto& Entry(const void* map, size_t index)
  {
    // In a `std::map` this walks from the first entry, so visiting all entries by index takes
    // quadratic time. `index` must be less than `Count`.
    return *std::next(As<Map>(map).begin(), static_cast<std::ptrdiff_t>(index));
  }
  static void* At(void* map, size_t index) { return const_cast<V*>(&Entry(map, index).second); }
  static std::string KeyAt(const void* map, size_t index) { return KeyText(Entry(map, index).first); }
  // Returns the place of the value for this key. A new key gets a default value first, and a known
  // key gives its existing value. Null means that the text isn't a key of this type, and the map
  // is unchanged.
  static void* Put(void* map, std::string_view text)
  {
    K key{};
    return ReadKey(text, key) ? &As<Map>(map)[key] : nullptr;
  }
};
template <class K, class V>
struct Special<OrderedMap<K, V>> : SpecialMap<OrderedMap<K, V>> {
};
template <class K, class V>
struct Special<std::map<K, V>> : SpecialMap<std::map<K, V>> {
};

// A callback from a layout. It is copied together with its object.
template <class R, class... A>
class BoundCallback : public Delegate<R(A...)>::Callback {
 public:
  explicit BoundCallback(Binding binding) : binding_(std::move(binding)) {}
  const Binding* binding() const override { return &binding_; }
  bool alive() const override { return static_cast<bool>(binding_.target); }
  R Call(A... arguments) const override
  {
    if constexpr (std::is_void_v<R>) {
      binding_(Args{Value(arguments)...});
    } else {
      // An answer of an unsuitable type becomes a default `R`.
      return binding_(Args{Value(arguments)...}).template As<R>();
    }
  }

 private:
  Binding binding_;
};

template <class R, class... A>
struct Special<Delegate<R(A...)>> {
  using Callback = Delegate<R(A...)>;
  static void Fill(Type& type)
  {
    type.kind = Type::Kind::Callback;
    // `BoundCallback` puts each argument into a `Value`, so a callback with an argument that
    // doesn't fit gets no `bind`.
    if constexpr ((hasValue<std::decay_t<A>> && ...)) {
      type.bind = [](void* callback, const Binding& binding) {
        As<Callback>(callback) = Callback(std::make_shared<BoundCallback<R, A...>>(binding));
      };
    }
    type.binding = [](const void* callback) {
      // The binding belongs to the callback, so the pointer is valid only as long as that callback
      // exists. An empty delegate gives null.
      const auto& made = As<Callback>(callback).callback();
      return made ? made->binding() : nullptr;
    };
  }
};

// Functions that `T` can't support aren't set, so users of a description must check for them.
template <class T>
Type Make()
{
  Type type;
  type.size = sizeof(T);
  if constexpr (std::is_default_constructible_v<T>) type.make = &Plain<T>::Make;
  // Events are left out even if C++ could copy them, so assigning through a description never
  // touches an event.
  if constexpr (std::is_copy_assignable_v<T> && !std::is_base_of_v<EventBase, T>)
    type.assign = &Plain<T>::Assign;
  if constexpr (hasValue<T> || isReflected<T>) type.get = &Plain<T>::Get;
  if constexpr (hasValue<T>) type.set = &Plain<T>::Set;
  Special<T>::Fill(type);
  return type;
}

}  // namespace types

// The description is made once, even if several threads ask at the same time, and its address
// stays the same for each type.
template <class T>
const Type& TypeOf()
{
  static const Type type = types::Make<T>();
  return type;
}
