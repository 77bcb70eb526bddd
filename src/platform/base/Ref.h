#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

// What a `Ref` shares with the thing it points to: it outlives the thing and tells whether that still stands.
struct Life {
  int holders = 0;
  bool alive = true;
};

// Base of all that a `Ref` can point to: scene objects and components. `EndLife` turns every handle to it
// into none, long before the memory is freed, so that a thing may be destroyed inside a call of its own.
class Tracked {
 public:
  Tracked();
  Tracked(const Tracked&) = delete;
  Tracked& operator=(const Tracked&) = delete;
  virtual ~Tracked();

  virtual std::string path() const { return ""; }  // where it stands, for messages

  Life* life() const { return life_; }
  bool isAlive() const { return life_->alive; }

 protected:
  void EndLife() { life_->alive = false; }

 private:
  Life* life_;
};

// Thrown where a member of none is asked for.
struct NoneError : std::runtime_error {
  explicit NoneError(const void* ref) : std::runtime_error("a member of none was asked for"), ref(ref) {}
  const void* ref;  // where the empty handle lies, so that a report can tell which field it is
};

// Checked handle to a scene object, a component or an interface of one. It reads as none once the thing is
// destroyed; all that are none are equal.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* thing) : thing_(thing), life_(thing ? LifeOf(thing) : nullptr) { Hold(); }
  Ref(const Ref& other) : thing_(other.thing_), life_(other.life_) { Hold(); }
  Ref(Ref&& other) noexcept
      : thing_(std::exchange(other.thing_, nullptr)), life_(std::exchange(other.life_, nullptr))
  {
  }
  template <class U>
  requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other)
      : Ref(static_cast<T*>(other.get()))
  {
  }
  ~Ref() { Drop(); }

  Ref& operator=(Ref other) noexcept
  {
    std::swap(thing_, other.thing_);
    std::swap(life_, other.life_);
    return *this;
  }

  explicit operator bool() const { return life_ && life_->alive; }
  T* get() const { return life_ && life_->alive ? thing_ : nullptr; }
  T* operator->() const
  {
    if (!life_ || !life_->alive) throw NoneError(this);
    return thing_;
  }
  T& operator*() const { return *operator->(); }

  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }

 private:
  static Life* LifeOf(T* thing)
  {
    if constexpr (std::is_convertible_v<T*, const Tracked*>) {
      return static_cast<const Tracked*>(thing)->life();
    } else {
      const auto* tracked = dynamic_cast<const Tracked*>(thing);
      return tracked ? tracked->life() : nullptr;
    }
  }
  void Hold()
  {
    if (life_) life_->holders++;
  }
  void Drop()
  {
    if (life_ && --life_->holders == 0) delete life_;
  }

  T* thing_ = nullptr;
  Life* life_ = nullptr;
};

// The thing behind `from` as a `T`, or none.
template <class T, class U>
Ref<T> RefCast(const Ref<U>& from)
{
  return Ref<T>(dynamic_cast<T*>(from.get()));
}
