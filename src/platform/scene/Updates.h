#pragma once

#include <vector>

class Component;

// The components that wait for `Start` or need `Update` or `LateUpdate`, in the order in which they became
// active. A class that doesn't override an update is removed after the first call, so it costs no time later.
class Updates {
 public:
  static void AwaitStart(Component* component);
  static void Remove(Component* component);
  static void RunStarts();
  static void RunUpdates();
  static void RunLateUpdates();

 private:
  // Each component knows its place in the list, so that it can be removed quickly.
  struct List {
    int Component::*slot;
    std::vector<Component*> items;
    bool hasGaps = false;

    void Add(Component* component);
    void Remove(Component* component);
    void Compact();
  };
  static List starting_, updating_, lateUpdating_;
};
