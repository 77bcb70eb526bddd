// No include guard: see Records.h.
#define RECORD(Name) \
  struct Name {      \
    static const TypeInfo& StaticType();
#define LARGE_RECORD(Name) \
  RECORD(Name)             \
    Name();                \
    Name(Name&&) noexcept; \
    ~Name();
#define FIELD(FieldType, name) FieldType name{};
#define NESTED(Name) struct Name;
#define END \
  }         \
  ;
