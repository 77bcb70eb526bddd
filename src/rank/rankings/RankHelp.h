#pragma once

class Object;

// Explains what the rankings count.
struct RankHelp {
  static void Show(Object* button);
};
