#pragma once

#include "core/Session.h"

struct GameInitAck;

// A data holder that the session empties and fills with each town that it enters.
class IProxy {
 public:
  virtual ~IProxy() = default;
  virtual void NewOrClear() = 0;  // also safe on one that was never filled
  virtual void Init(const GameInitAck& ack) = 0;
  virtual bool IsNeeded() const { return false; }  // a town without it isn't entered at all
};

// Base of the holders of a feature's data. Each has two instances, one for the own town and one for the town
// that is visited; `Automatic` is that of the town now shown.
//   class OrderProxy : public Proxy<OrderProxy>, public IProxy { … };
template <class T>
class Proxy {
 public:
  static T* Instance() { return Of(GameMode::Self); }
  static T* Neighbor() { return Of(GameMode::Other); }
  static T* Automatic() { return Of(Session::Mode()); }
  static T* Same(GameMode mode) { return Of(mode); }  // the sibling of a holder that serves this town

  GameMode mode = GameMode::Self;

 private:
  static T* Of(GameMode mode)
  {
    static T* const own = Make(GameMode::Self);
    static T* const visited = Make(GameMode::Other);
    return mode == GameMode::Self ? own : visited;
  }
  static T* Make(GameMode mode)
  {
    T* made = new T();  // for the whole run
    made->mode = mode;
    return made;
  }
};
