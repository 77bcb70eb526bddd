// No include guard: see Records.h.
#undef RECORD
#undef FIELD
#undef NESTED
#undef END
