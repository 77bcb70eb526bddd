#pragma once

#include <memory>
#include <string>
#include <type_traits>

#include "core/basics/DataCopy.h"
#include "platform/base/Value.h"

// Reads an answer of the server as the type that a callback takes: the value as it came, a record, or for
// `bool` whether the server has done it.
template <class T>
struct AnswerAs {
  static T From(const Value& answer) { return answer.As<T>(); }
};
template <>
struct AnswerAs<bool> {
  static bool From(const Value& answer);  // the answer or its "status" is true or 1
};
template <class Record>
struct AnswerAs<std::shared_ptr<Record>> {
  static std::shared_ptr<Record> From(const Value& answer)
  {
    return answer.Is<std::shared_ptr<Record>>() ? answer.As<std::shared_ptr<Record>>()
                                                : DataCopy::CopyDataStructure<Record>(answer);
  }
};

// The callback of a request that was answered. It may take the answer as it came (`const Value&`), as its own
// type, or nothing:
//   request->Do([=](bool isDone) { … });
//   request->Do({this, &COCUI::OnJoined});  // void OnJoined(const std::shared_ptr<COCAck>& ack)
class ServiceSuccess : public Delegate<void(const Value& ack)> {
 public:
  using Plain = Delegate<void(const Value& ack)>;
  using Plain::Plain;
  ServiceSuccess(Plain callback) : Plain(std::move(callback)) {}

  template <class T, class B, class A>
  requires(std::is_convertible_v<T*, B*> && !std::is_same_v<A, const Value&>)
      ServiceSuccess(T* target, void (B::*method)(A))
      : Plain(target, [target, method](const Value& answer) { (target->*method)(Read<A>(answer)); })
  {
  }
  template <class T, class B>
  requires std::is_convertible_v<T*, B*> ServiceSuccess(T* target, void (B::*method)())
      : Plain(target, [target, method](const Value&) { (target->*method)(); })
  {
  }
  template <class F>
  requires requires { &F::operator(); }
  ServiceSuccess(F function) : Plain(Typed(std::move(function), &F::operator())) {}
  template <class R, class... A>
  requires(!std::is_convertible_v<R (*)(A...), Plain>) ServiceSuccess(R (*function)(A...))
      : ServiceSuccess([function](A... answer) { function(answer...); })
  {
  }
  template <class O, class R, class... A>
  requires(!std::is_convertible_v<R (*)(A...), Plain>) ServiceSuccess(O* owner, R (*function)(A...))
      : ServiceSuccess(owner, [function](A... answer) { function(answer...); })
  {
  }
  // Does nothing after `owner` was destroyed.
  template <class O, class F>
  requires(std::is_convertible_v<O*, const Tracked*>&& requires { &F::operator(); })
      ServiceSuccess(O* owner, F function)
      : Plain(owner, Typed(std::move(function), &F::operator()))
  {
  }
  // Does nothing after `owner` or `target` was destroyed:
  //   request->Do({TownStay::Now(), this, &PartyPanel::OnJoined});
  template <class O, class T, class M>
  ServiceSuccess(O* owner, T* target, M method)
      : Plain(owner, [call = ServiceSuccess(target, method)](const Value& answer) { call(answer); })
  {
  }

 private:
  template <class A>
  static std::remove_cvref_t<A> Read(const Value& answer)
  {
    return AnswerAs<std::remove_cvref_t<A>>::From(answer);
  }
  template <class F, class C, class R>
  static F Typed(F function, R (C::*)(const Value&) const)
  {
    return function;
  }
  template <class F, class C, class R, class A>
  static auto Typed(F function, R (C::*)(A) const)
  {
    return [function](const Value& answer) { function(Read<A>(answer)); };
  }
  template <class F, class C, class R>
  static auto Typed(F function, R (C::*)() const)
  {
    return [function](const Value&) { function(); };
  }
};
template <>
struct ValueCast<ServiceSuccess> : ValueCast<ServiceSuccess::Plain> {
};
