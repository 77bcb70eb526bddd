#pragma once

// Bases of plain objects that exist once and are made at the first call. They differ only in how the object
// is reached and in which constructors they allow.

template <class T>
class Singleton {
 public:
  static T* singleton()
  {
    static T instance;
    return &instance;
  }
};

template <class T>
class SingletonProvider {
 public:
  static T* Instance()
  {
    static T instance;
    return &instance;
  }
};

// T can have a private constructor if it names this base as its friend.
template <class T>
class SingletonSimple {
 public:
  static T* Instance()
  {
    static T instance;
    return &instance;
  }
};
