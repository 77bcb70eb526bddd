// No include guard: see Records.h.
#define RECORD(Name) \
  struct Name {      \
    static const TypeInfo& StaticType();
#define FIELD(FieldType, name) FieldType name{};
#define NESTED(Name) struct Name;
#define END \
  }         \
  ;
