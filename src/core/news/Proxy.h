#pragma once

#include "core/news/Session.h"

struct GameInitAck;

// A data holder. The session empties it and fills it again with each town that is entered.
class IProxy {
 public:
  virtual ~IProxy() = default;
  virtual void NewOrClear() = 0;  // must also work before the first `Init`
  virtual void Init(const GameInitAck& ack) = 0;
  virtual bool IsNeeded() const { return false; }  // true: without its data the town isn't entered
};

// Base of the data holders. Each has two instances, one for the player's own town and one for a visited town.
// `Automatic` returns the one of the town that is shown.
//   class OrderProxy : public Proxy<OrderProxy>, public IProxy { … };
template <class T>
class Proxy {
 public:
  static T* Instance() { return Of(GameMode::Self); }
  static T* Neighbor() { return Of(GameMode::Other); }
  static T* Automatic() { return Of(Session::Mode()); }
  static T* Same(GameMode mode) { return Of(mode); }  // the holder of this class for that town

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
    T* made = new T();  // kept until the game ends
    made->mode = mode;
    return made;
  }
};
