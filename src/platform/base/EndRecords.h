// No include guard, see Records.h.
#undef RECORD
#undef UNIQUE_RECORD
#undef LARGE_RECORD
#undef FIELD
#undef ROWS
#undef NESTED
#undef END
#undef ON_RECORD
