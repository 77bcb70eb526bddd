#pragma once

// FOR_EACH(macro, fixed, a, b, ...) becomes macro(fixed, a) macro(fixed, b) ... It works with about 80
// entries. For a longer list the compiler reports errors.
#define FOR_EACH(macro, fixed, ...) __VA_OPT__(EXPAND_AGAIN(FOR_EACH_STEP(macro, fixed, __VA_ARGS__)))
#define FOR_EACH_STEP(macro, fixed, first, ...) \
  macro(fixed, first) __VA_OPT__(FOR_EACH_AGAIN PARENTHESES(macro, fixed, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
#define PARENTHESES ()
#define EXPAND_AGAIN(...) EXPAND_3(EXPAND_3(EXPAND_3(EXPAND_3(__VA_ARGS__))))
#define EXPAND_3(...) EXPAND_2(EXPAND_2(EXPAND_2(EXPAND_2(__VA_ARGS__))))
#define EXPAND_2(...) EXPAND_1(EXPAND_1(EXPAND_1(EXPAND_1(__VA_ARGS__))))
#define EXPAND_1(...) __VA_ARGS__

// Makes a name that is used only once in the file.
#define UNIQUE_NAME(prefix) JOIN_NAMES(prefix, __COUNTER__)
#define JOIN_NAMES(a, b) JOIN_NAMES_NOW(a, b)
#define JOIN_NAMES_NOW(a, b) a##b

// Makes a static object whose constructor registers something at the start of the program. It needs no name:
//   REGISTER AssetKind(".ogg", ReadSound);
#define REGISTER static const auto UNIQUE_NAME(registered) =

// ENTRY_KIND(x) is PAIR for an entry in parentheses, "(name, expression)", and PLAIN for a bare name.
#define ENTRY_KIND(x) ENTRY_KIND_SECOND(ENTRY_KIND_PROBE x, PLAIN, ~)
#define ENTRY_KIND_PROBE(...) ~, PAIR
#define ENTRY_KIND_SECOND(...) ENTRY_KIND_SECOND_NOW(__VA_ARGS__)
#define ENTRY_KIND_SECOND_NOW(first, second, ...) second
