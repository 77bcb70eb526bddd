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

// Describes one C++ type, so that layouts, replies, tables, copies and scripts can fill and read a field
// without knowing it. There is one description a type, not one a field or class; codecs are loops over them.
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
    Thing,     // Ref to an object or component
    Asset,     // shared_ptr to an asset
    Event,     // an Event
    Callback,  // a Delegate
    Record,    // a struct with a list of fields
    Pointer,   // shared_ptr to such a struct
    List,      // vector or array
    Map,       // map with text, number or enum keys
    Other      // only copied
  };

  Kind kind = Kind::Other;
  size_t size = 0;
  const Type& (*element)() = nullptr;     // of a list; the values of a map; the struct behind a pointer
  const TypeInfo& (*record)() = nullptr;  // of a struct; the class that a Ref wants, when it is reflected
  const EnumInfo& (*enumeration)() = nullptr;
  const Type& (*key)() = nullptr;  // of a map

  std::shared_ptr<void> (*make)() = nullptr;  // a new value of this type
  void (*assign)(void* to, const void* from) = nullptr;
  Value (*get)(const void* value) = nullptr;  // none for types that no Value holds
  void (*set)(void* value, const Value& from) = nullptr;

  size_t (*count)(const void* list) = nullptr;         // lists and maps
  void (*resize)(void* list, size_t count) = nullptr;  // lists; 0 empties a map
  void* (*at)(void* list, size_t index) = nullptr;     // lists; the n-th value of a map
  void* (*put)(void* map,
               std::string_view key) = nullptr;  // the value of a key, added when new; none: no such key
  std::string (*keyAt)(const void* map, size_t index) = nullptr;
  void* (*create)(void* pointer) = nullptr;        // Pointer: sets it to a new struct, answers that
  void* (*target)(const void* pointer) = nullptr;  // Pointer: what it points to, or none

  bool (*setThing)(void* ref, Tracked* thing) = nullptr;  // false when it is of another class
  Tracked* (*thing)(const void* ref) = nullptr;
  bool (*setAsset)(void* pointer, const AssetPtr& asset) = nullptr;
  AssetPtr (*asset)(const void* pointer) = nullptr;
  void (*bind)(void* callback, const Binding& binding) = nullptr;  // Event: adds one; Callback: becomes it
  const Binding* (*binding)(const void* callback) = nullptr;       // Callback: the one that it was made of
  void (*listen)(void* event, const Value& handler, bool isOn) = nullptr;  // Event: adds or removes one
  bool (*readText)(void* record, std::string_view text) = nullptr;         // Record: of one with a short form

  // Sets a value from text, as people write it: "yes", "-3", "0 1.5", "#ffcc00", an enumerator's name, a list
  // with ";" between its entries. A vector keeps the numbers that the text leaves out. False, with the value
  // as it was, when the text is none for this type; so it is for all that isn't plain data.
  bool Read(void* value, std::string_view text) const;
};

// The description of `T`, made on first use.
template <class T>
const Type& TypeOf();

#include "platform/base/TypeOf.h"
