#pragma once

struct TypeInfo;

// Inside a class whose members are reached by name: `REFLECTED` for components and other classes whose
// objects tell their own type, `REFLECTED_RECORD` for plain structs. The list itself stands in the source
// file, see Reflection.h.
#define REFLECTED                           \
 public:                                    \
  static const TypeInfo& StaticType();      \
  const TypeInfo& typeInfo() const override \
  {                                         \
    return StaticType();                    \
  }                                         \
                                            \
 private:
#define REFLECTED_RECORD static const TypeInfo& StaticType();
