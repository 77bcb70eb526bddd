#pragma once

#include <memory>
#include <string>

#include "platform/base/Json.h"
#include "platform/base/Reflection.h"

// Saves a record whose type only its feature knows. It is saved as JSON, so members can be added later. The
// feature describes the type in its own source file. No other record may have the same name.
//   struct Postbox {
//     int torn = 0;
//     Vo::IntMap waiting;
//     REFLECTED_RECORD
//   };
//   REFLECT_RECORD(Postbox, torn, waiting)
class KeptRecord {
 public:
  KeptRecord() = default;
  explicit KeptRecord(Json saved) : saved_(std::move(saved)) {}

  template <class T>
  T& As()
  {
    return *static_cast<T*>(Get(TypeOf<T>()));
  }
  template <class T>
  static const std::string& Name()
  {
    return T::StaticType().name;
  }

  void* Get(const Type& type);  // throws a `Json::Error` when the saved record doesn't fit the type
  Json ToJson() const;
  // Whether it has changed since it was read or since the last `Keep`.
  bool isChanged() const { return record_ && ToJson() != saved_; }
  void Keep() { saved_ = ToJson(); }

 private:
  Json saved_;
  const Type* type_ = nullptr;  // none until it is used
  std::shared_ptr<void> record_;
};
