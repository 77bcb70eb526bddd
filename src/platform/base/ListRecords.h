// No include guard, see Records.h.
#define RECORD(Name) ON_RECORD(Name)
#define LARGE_RECORD(Name) ON_RECORD(Name)
#define FIELD(FieldType, name)
#define ROWS(Inner, name)
#define NESTED(Name)
#define END
