#pragma once

struct TypeInfo;

// Write one of these in a class whose members are found by their names: `REFLECTED` for components and other
// classes with virtual functions, `REFLECTED_RECORD` for plain structs. The list of members is in the source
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
