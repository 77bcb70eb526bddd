// No include guard, see Records.h.
#define RECORD(Name)                                                                 \
  static const TypeInfo::Registration UNIQUE_NAME(registration_)(&Name::StaticType); \
  const TypeInfo& Name::StaticType()                                                 \
  {                                                                                  \
    using Self = Name;                                                               \
    static const TypeInfo info = types::Builder<Self, void>()
// Defines these special members outside of the class, so that files which only use the record
// don't compile them. The class itself must declare all three.
#define UNIQUE_RECORD(Name)              \
  Name::Name() = default;                \
  Name::Name(Name&&) noexcept = default; \
  Name::~Name() = default;               \
  RECORD(Name)
// Adds both copy operations to the members of UNIQUE_RECORD, so the class must declare five.
#define LARGE_RECORD(Name)                      \
  Name::Name(const Name&) = default;            \
  Name& Name::operator=(const Name&) = default; \
  UNIQUE_RECORD(Name)
// Continues the chain that RECORD has begun. `Self` comes from there.
#define FIELD(FieldType, name) .Add(#name, &Self::name)
#define ROWS(Inner, name) .Add(#name, &Self::name)
#define NESTED(Name)
// Ends the chain of Add calls, takes the finished description from the builder and closes the
// function that RECORD has opened.
#define END    \
  .info;       \
  return info; \
  }
