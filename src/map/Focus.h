#pragma once

// Not built yet: what the map's camera looks at.

class Focus {
 public:
  static Focus* I;
  void Deattach() {}
};
inline Focus* Focus::I = new Focus();
