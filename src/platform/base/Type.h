#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Asset.h"
#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Value.h"

struct TypeInfo;

// Describes a C++ type, so that layouts, replies, tables, copies and scripts can read and write fields
// without knowing the type. There is one description for each type.
struct Type {
  enum class Kind {
    Bool,
    Int,
    Long,
    Float,
    Double,
    Text,
    Enum,
    Vec2,
    Vec3,
    Vec4,
    Rect,
    Color,
    Thing,     // a `Ref` to an object or component
    Asset,     // a `shared_ptr` to an asset
    Event,     // an `Event`
    Callback,  // a `Delegate`
    Record,    // a struct with described fields
    Pointer,   // a `shared_ptr` to such a struct
    List,      // a vector or array
    Map,       // a map whose keys are texts, numbers or enums
    Other      // can only be copied
  };

  Kind kind = Kind::Other;
  size_t size = 0;
  const Type& (*element)() = nullptr;     // List: the elements, Map: the values, Pointer: the struct
  const TypeInfo& (*record)() = nullptr;  // Record: the struct, Thing: the class, if it is reflected
  const EnumInfo& (*enumeration)() = nullptr;
  const Type& (*key)() = nullptr;  // Map only

  std::shared_ptr<void> (*make)() = nullptr;  // makes a new value of this type
  void (*assign)(void* to, const void* from) = nullptr;
  Value (*get)(const void* value) = nullptr;  // none when a `Value` can't hold this type
  void (*set)(void* value, const Value& from) = nullptr;

  size_t (*count)(const void* list) = nullptr;         // List and Map
  void (*resize)(void* list, size_t count) = nullptr;  // List; for a Map, 0 removes all entries
  void* (*at)(void* list, size_t index) = nullptr;     // List; for a Map, the value number `index`
  void* (*put)(void* map,
               // Map: the value for a key, added if needed; none for a wrong key.
               std::string_view key) = nullptr;
  std::string (*keyAt)(const void* map, size_t index) = nullptr;
  void* (*create)(void* pointer) = nullptr;        // Pointer: makes a new struct and returns it
  void* (*target)(const void* pointer) = nullptr;  // Pointer: the struct, or none

  bool (*setThing)(void* ref, Tracked* thing) = nullptr;  // false when the object has another class
  Tracked* (*thing)(const void* ref) = nullptr;
  bool (*setAsset)(void* pointer, const AssetPtr& asset) = nullptr;
  AssetPtr (*asset)(const void* pointer) = nullptr;
  // Event: adds the binding; Callback: replaces the callback.
  void (*bind)(void* callback, const Binding& binding) = nullptr;
  // Callback: the binding from which it was made.
  const Binding* (*binding)(const void* callback) = nullptr;
  // Event: adds or removes a callback.
  void (*listen)(void* event, const Value& handler, bool isOn) = nullptr;
  // Record: reads a short form, if the struct has one.
  bool (*readText)(void* record, std::string_view text) = nullptr;

  // Sets a value from a text that people write: "yes", "-3", "0 1.5", "#ffcc00", the name of an enum value,
  // or a list with ";" between its elements. If a text has fewer numbers than a vector, the others stay. If
  // the text doesn't fit, or the type isn't plain data, it returns false and changes nothing.
  bool Read(void* value, std::string_view text) const;
};

// The description of `T`, made at the first use.
template <class T>
const Type& TypeOf();

#include "platform/base/TypeOf.h"
