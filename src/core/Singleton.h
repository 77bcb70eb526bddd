#pragma once

// Bases of plain objects of which there is one in the whole game, made on first access. They differ only in
// how the one is reached and in what its constructor may be; the language sees to it that it is made once.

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

// T may hide its constructor and name this base its friend.
template <class T>
class SingletonSimple {
 public:
  static T* Instance()
  {
    static T instance;
    return &instance;
  }
};
