#pragma once

class Object;

// Explains what the rankings count. The names of the rankings come first when they aren't part of the words.
struct RankHelp {
  static void Show(Object* button, bool withNames);
};
