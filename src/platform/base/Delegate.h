#pragma once

#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "platform/base/Ref.h"

class Component;
struct Binding;

// Base of all callbacks with any arguments. `Value` stores them in this form.
class CallbackBase {
 public:
  virtual ~CallbackBase() = default;
  virtual bool alive() const { return true; }
  // The object whose method is called, if it is a `Tracked` one.
  virtual const Tracked* receiver() const { return nullptr; }
  // The entry in a layout from which this callback was made, or none.
  virtual const Binding* binding() const { return nullptr; }
  // Two numbers that are equal for equal callbacks: the address of the method and of the object.
  virtual const std::intptr_t* key() const { return nullptr; }
  bool Equals(const CallbackBase& other) const;
  std::string name() const;  // for the log: a class, or the function that contains the lambda

 protected:
  virtual const std::type_info& owner() const { return typeid(*this); }
};
void ReportError(const CallbackBase* callback);  // called by `Guard`

template <class Signature>
class Delegate;

// A callback that can be compared. If it is made from an object and a method, it equals all others made from
// the same two. If it is made from a function, it equals only its own copies. After its object was destroyed,
// a call does nothing and returns an empty result.
template <class R, class... A>
class Delegate<R(A...)> {
 public:
  // Makes the call. There is a subclass for each kind of target.
  class Callback : public CallbackBase {
   public:
    virtual R Call(A... arguments) const = 0;
  };

  Delegate() = default;
  Delegate(std::nullptr_t) {}
  template <class T, class B>
  requires std::is_convertible_v<T*, B*> Delegate(T* target, R (B::*method)(A...))
      : Delegate(new MethodCallback<B, decltype(method)>(target, method))
  {
  }
  template <class T, class B>
  requires std::is_convertible_v<T*, const B*> Delegate(T* target, R (B::*method)(A...) const)
      : Delegate(new MethodCallback<const B, decltype(method)>(target, method))
  {
  }
  template <class F>
  requires(!std::is_same_v<std::remove_cvref_t<F>, Delegate> && std::is_invocable_r_v<R, F&, A...>)
      Delegate(F function)
      : Delegate(new FunctionCallback<F>(Ref<const Tracked>(), false, std::move(function)))
  {
  }
  // Does nothing after `owner` was destroyed.
  template <class O, class F>
  requires(std::is_convertible_v<O*, const Tracked*>&& std::is_invocable_r_v<R, F&, A...>)
      Delegate(O* owner, F function)
      : Delegate(new FunctionCallback<F>(Ref<const Tracked>(owner), true, std::move(function)))
  {
  }
  explicit Delegate(std::shared_ptr<const Callback> callback) : callback_(std::move(callback)) {}

  explicit operator bool() const { return callback_ && callback_->alive(); }
  R operator()(A... arguments) const
  {
    if (!*this) return R();
    const auto keep = callback_;  // the call may assign to this delegate, so keep the callback alive
    return keep->Call(std::forward<A>(arguments)...);
  }
  friend bool operator==(const Delegate& a, const Delegate& b)
  {
    return a.callback_ && b.callback_ ? a.callback_->Equals(*b.callback_) : a.callback_ == b.callback_;
  }
  const std::shared_ptr<const Callback>& callback() const { return callback_; }

 private:
  // `make_shared` would be compiled again for every callback, so it isn't used.
  explicit Delegate(Callback* made) : callback_(made) {}

  template <class B, class M>
  class MethodCallback : public Callback {
   public:
    MethodCallback(B* target, M method) : target_(target), method_(method)
    {
      if constexpr (std::is_convertible_v<B*, const Tracked*>) {
        owner_ = Ref<const Tracked>(target);
      } else if constexpr (std::is_polymorphic_v<B>) {
        owner_ = Ref<const Tracked>(dynamic_cast<const Tracked*>(target));
      }
      owned_ = static_cast<bool>(owner_);
      std::memcpy(key_, &method_, sizeof key_);
      key_[1] += reinterpret_cast<std::intptr_t>(target_);  // the address that the method gets as `this`
    }
    bool alive() const override { return target_ && (!owned_ || owner_); }
    R Call(A... arguments) const override { return (target_->*method_)(std::forward<A>(arguments)...); }
    const std::intptr_t* key() const override { return key_; }
    const Tracked* receiver() const override { return owner_.get(); }

   protected:
    const std::type_info& owner() const override { return alive() ? typeid(*target_) : typeid(B); }

   private:
    B* target_;
    M method_;
    Ref<const Tracked> owner_;
    bool owned_ = false;
    std::intptr_t key_[2];
  };

  template <class F>
  class FunctionCallback : public Callback {
   public:
    FunctionCallback(Ref<const Tracked> owner, bool owned, F function)
        : owner_(std::move(owner)), owned_(owned), function_(std::move(function))
    {
    }
    bool alive() const override { return !owned_ || owner_; }
    const Tracked* receiver() const override { return owner_.get(); }
    R Call(A... arguments) const override
    {
      if constexpr (std::is_void_v<R>) {
        std::invoke(function_, std::forward<A>(arguments)...);
      } else {
        return std::invoke(function_, std::forward<A>(arguments)...);
      }
    }

   protected:
    const std::type_info& owner() const override { return typeid(F); }

   private:
    Ref<const Tracked> owner_;
    bool owned_;
    mutable F function_;
  };

  std::shared_ptr<const Callback> callback_;
};

template <class Signature>
void ReportError(const Delegate<Signature>& callback)
{
  ReportError(callback.callback().get());
}
