#pragma once

#include <memory>
#include <string>

#include "platform/base/Json.h"
#include "platform/base/Reflection.h"

// A record of a type that only its feature knows. It is kept as JSON, so that it may get more members later.
// The feature describes it in its own file, with a name that no other record has:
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

  Json ToJson() const;
  // Since it was read, or since `Keep`.
  bool isChanged() const { return record_ && ToJson() != saved_; }
  void Keep() { saved_ = ToJson(); }

 private:
  void* Get(const Type& type);

  Json saved_;
  const Type* type_ = nullptr;  // none until somebody asks for it
  std::shared_ptr<void> record_;
};
