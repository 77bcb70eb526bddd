// No include guard, see Records.h.
#define RECORD(Name) \
  struct Name {      \
    static const TypeInfo& StaticType();
// These members are only declared, so each such record needs definitions for them.
#define UNIQUE_RECORD(Name) \
  RECORD(Name)              \
    Name();                 \
    Name(Name&&) noexcept;  \
    ~Name();
// A declared move constructor removes the implicit copying, so copying is declared again.
#define LARGE_RECORD(Name) \
  UNIQUE_RECORD(Name)      \
  Name(const Name&);       \
  Name& operator=(const Name&);
#define FIELD(FieldType, name) FieldType name{};
#define ROWS(Inner, name) std::vector<Inner> name;
#define NESTED(Name) struct Name;
#define END \
  }         \
  ;
