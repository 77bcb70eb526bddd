#pragma once

#include "platform/base/Value.h"

// Calls a method with the arguments of an event as its own types. Missing arguments are empty, surplus ones
// are left out. The method isn't called without a record that it takes by `shared_ptr`. A method with a
// single `const Args&` gets all arguments as they are.
struct EventCall {
  using Plain = Delegate<void(const Args&)>;

  static Plain Typed(const Plain& method) { return method; }
  template <class R, class... A>
  static Plain Typed(const Delegate<R(A...)>& method)
  {
    return [call = Value(method)](const Args& given) {
      [[maybe_unused]] size_t place = 0;
      if ((HasRecord<std::remove_cvref_t<A>>(given, place++) && ...)) call.Call(given);
    };
  }

 private:
  template <class T>
  static bool HasRecord(const Args& given, size_t place)
  {
    if constexpr (requires { typename T::element_type; }) return place < given.size() && given[place].Is<T>();
    return true;
  }
};
