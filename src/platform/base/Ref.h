#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

// Shared by an object and all `Ref`s to it. It tells whether the object still exists, and is freed after the
// last `Ref`.
struct Life {
  int holders = 0;
  bool alive = true;
};

// Base of everything to which a `Ref` can point: scene objects and components. `EndLife` makes all these
// `Ref`s none. The memory is freed later, so an object can be destroyed while one of its methods is running.
class Tracked {
 public:
  Tracked();
  Tracked(const Tracked&) = delete;
  Tracked& operator=(const Tracked&) = delete;
  virtual ~Tracked();

  virtual std::string path() const { return ""; }  // for messages

  Life* life() const { return life_; }
  bool isAlive() const { return life_->alive; }

 protected:
  void EndLife() { life_->alive = false; }

 private:
  Life* life_;
};

// Thrown when code uses a member through an empty `Ref`.
struct NoneError : std::runtime_error {
  explicit NoneError(const void* ref) : std::runtime_error("a member of none was asked for"), ref(ref) {}
  const void* ref;  // address of the empty `Ref`, with which the report finds the field's name
};

// A checked pointer to a scene object, a component or an interface of one. After the object was destroyed,
// the `Ref` is none. All none `Ref`s are equal.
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

// The same object as type `T`, or none when it isn't one.
template <class T, class U>
Ref<T> RefCast(const Ref<U>& from)
{
  return Ref<T>(dynamic_cast<T*>(from.get()));
}
