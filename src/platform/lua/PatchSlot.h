#pragma once

#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/lua/ScriptCall.h"

class LuaFunction;

// The result of a patch. It is false when the original method must run.
class PatchAnswer {
 public:
  PatchAnswer() = default;
  // All that the script returned, and its first value with the type that the method answers.
  PatchAnswer(Args results, Value value)
      : results_(std::move(results)), value_(std::move(value)), isGiven_(true)
  {
  }
  // The answer of the method itself, which the script only passes on.
  PatchAnswer(Args results, std::shared_ptr<void> own)
      : results_(std::move(results)), own_(std::move(own)), isGiven_(true)
  {
  }
  PatchAnswer(PatchAnswer&&) = default;
  ~PatchAnswer();  // not here, so that less code is compiled

  explicit operator bool() const { return isGiven_; }
  // Converts the result to the method's return type. A reference or a pointer refers to the record that the
  // script returned. Simple values are stored first, so that a reference is possible.
  template <class R>
  R As() const
  {
    using T = std::remove_cvref_t<R>;
    if (own_) return *static_cast<T*>(own_.get());
    if constexpr (!FitsValue<T>) {
      if constexpr (std::is_reference_v<R>) Keep(value_);
      return *value_.As<T*>();
    } else if constexpr (std::is_reference_v<R>) {
      const std::shared_ptr<T> kept(new T(value_.As<T>()));
      Keep(kept);
      return *kept;
    } else {
      if constexpr (std::is_pointer_v<T>) Keep(value_);
      return value_.As<T>();
    }
  }
  // For a method that writes into its parameters: the script returned their values after the answer.
  template <class R, class... A>
  const PatchAnswer& Write(A&... parameters) const
  {
    size_t place = std::is_void_v<R> ? 0 : 1;
    (WriteNext(place, parameters), ...);
    return *this;
  }
  // Makes a record, a list or a map from a table that the script returned. False when the value has the wrong
  // type. `isAnswered` tells whether the script returned something: nil is a valid answer for an object that
  // may be missing.
  template <class R>
  static bool Convert(Value& value, bool isAnswered)
  {
    using T = std::remove_cvref_t<R>;
    if constexpr (std::is_void_v<R>) {
      return true;
    } else if constexpr (!FitsValue<T>) {
      if (value.As<T*>()) return true;
      // The caller may change what a reference refers to, so that can't be made now.
      constexpr bool isMade = !std::is_reference_v<R> || std::is_const_v<std::remove_reference_t<R>>;
      if constexpr (isMade) {
        if (isAnswered) value = ScriptCall::Make<T>(value);
      }
      return value.As<T*>() != nullptr;
    } else if constexpr (isObject<T>) {
      if (value.isNone()) return isAnswered;
      if constexpr (ScriptCall::isShared<T>) value = ScriptCall::Make<T>(value);
      return value.Is<T>();
    } else if constexpr (ScriptCall::isListOfShared<T>) {
      value = ScriptCall::Make<T>(value);
      return !value.isNone();
    } else {
      ConvertNumbers<T>(value);
      return true;
    }
  }

 private:
  template <class T>
  static constexpr bool isObject = std::is_same_v<T, Routine> || requires(const T& pointer)
  {
    *pointer;
  };
  static void Keep(Value answer);  // keeps the value until the caller has used it
  template <class T>
  void WriteNext(size_t& place, T& parameter) const
  {
    if constexpr (FitsValue<T> || ScriptCall::isListOfRecords<T>) {
      const Value made = place < results_.size() ? ScriptCall::Make<T>(results_[place]) : Value();
      place++;
      if (made.isNone()) return;
      if constexpr (FitsValue<T>) {
        parameter = made.As<T>();
      } else {
        parameter = *made.As<T*>();
      }
    }
  }

  Args results_;
  Value value_;
  std::shared_ptr<void> own_;
  bool isGiven_ = false;
};

// Holds the script function that replaces a method of the game while it runs. The weaver, a step of the
// build, makes a slot for each method and adds the call to it. Overloads are counted from 0 in the order of
// declaration. Constructors have the name "new".
class PatchSlot {
 public:
  // Runs the method itself with the arguments of the game. It tells the script the answer, and returns the
  // same answer for the caller. This only refers to a function, because a `std::function` for each method of
  // the game would take long to compile.
  class Original {
   public:
    Original() = default;
    template <class F>
    explicit Original(const F& function)
        : function_(&function), run_([](const void* function, ScriptCall& script) {
            return (*static_cast<const F*>(function))(script);
          })
    {
    }
    explicit operator bool() const { return run_ != nullptr; }
    std::shared_ptr<void> operator()(ScriptCall& script) const { return run_(function_, script); }

   private:
    const void* function_ = nullptr;
    std::shared_ptr<void> (*run_)(const void* function, ScriptCall& script) = nullptr;
  };

  PatchSlot(const char* type, const char* method, int overload);

  explicit operator bool() const { return patches_ != nullptr; }
  // Calls the function with the object and then the method's arguments. `method` runs the method itself, or
  // is none for a constructor. If the method returns an object but the function returns nothing, that is an
  // error, which is logged. `written` has a bit for each argument that the method may change.
  template <class R, unsigned written = 0, class... A>
  [[gnu::cold, gnu::noinline]] PatchAnswer Call(std::type_identity_t<R (*)(A&...)> method,
                                                A&... arguments) const
  {
    [[maybe_unused]] unsigned lent = 0, things = 0, bit = 1;
    ((lent |= IsLent<A>() ? bit : 0, things |= ScriptCall::isThing<A> ? bit : 0, bit <<= 1), ...);
    const auto run = [&](ScriptCall& script) {
      if constexpr (written != 0) {
        unsigned place = 0;
        ((written >> place & 1 ? Tell(script, place, arguments) : void(), place++), ...);
      }
      if constexpr (std::is_void_v<R>) {
        method(arguments...);
        return std::shared_ptr<void>();
      } else {
        return Share<R>(script, method(arguments...));
      }
    };
    return Run({ToValue(arguments)...}, lent, things, method ? Original(run) : Original(),
               &PatchAnswer::Convert<R>);
  }
  // For constructors that move their parameter. If there is a patch, it needs the parameter afterwards, so it
  // is copied.
  template <class T>
  T Pass(T& parameter) const
  {
    if constexpr (std::is_copy_constructible_v<T>) {
      if (patches_) return parameter;
    }
    return std::move(parameter);
  }

  // A patch ends an earlier one for the same objects. Without a function, it does only that.
  struct Patch {
    std::shared_ptr<const LuaFunction> function;
    const ScriptClass* heir = nullptr;  // only for objects of this class, which inherits the method
    bool hasSelf = false;  // gets the only object of the class first, though the method is static
    bool isStatic = false;
  };
  void Fill(Patch patch);
  static void EmptyAll();
  // Finds a slot. `type` has dots, as in "KelFramework.UGUISLuaBridge". None when the method has no slot.
  static PatchSlot* Find(std::string_view type, std::string_view method, int overload);

  // Lets the next call of the method run what this patch replaces: a patch for more classes, or the original
  // code.
  void PassNext(const LuaFunction* patch) const { passed_ = patch; }
  const LuaFunction* TakeBackPass() const { return std::exchange(passed_, nullptr); }  // none if it was used

  const char* const type;
  const char* const method;
  const int overload;

 private:
  // Arguments that a `Value` can't hold are passed as handles of records, which may exist only during the
  // call.
  template <class T>
  static constexpr bool IsLent()
  {
    if constexpr (ScriptCall::isOptional<T>) {
      return IsLent<typename T::value_type>();
    } else {
      return !ScriptCall::isThing<T> && !FitsValue<std::remove_cv_t<T>> && !ScriptCall::isListOfRecords<T>;
    }
  }
  template <class T>
  static Value ToValue(T& argument)
  {
    if constexpr (ScriptCall::isOptional<T>) {
      return argument.has_value() ? ToValue(*argument) : Value();
    } else if constexpr (ScriptCall::isListOfRecords<T>) {
      return ScriptCall::Copy(argument);
    } else if constexpr (ScriptCall::isThing<T> || IsLent<T>()) {
      return Value(&argument);
    } else {
      return Value(argument);
    }
  }
  // Lets the script see what the method has written into this argument.
  template <class T>
  static void Tell(ScriptCall& script, size_t place, T& argument)
  {
    if constexpr (FitsValue<T> && !std::is_const_v<T>) {
      script.outputs[place] = [&argument] { return Value(argument); };
    } else if constexpr (ScriptCall::isListOfRecords<T>) {
      script.outputs[place] = [&argument] { return ScriptCall::Copy(argument); };
    }
  }
  // Gives the method's own answer to the script and to the caller.
  template <class R>
  static std::shared_ptr<void> Share(ScriptCall& script, R&& own)
  {
    if constexpr (std::is_reference_v<R>) {
      script.Answer(own);
      return {std::shared_ptr<void>(), const_cast<std::remove_cvref_t<R>*>(&own)};  // somebody else owns it
    } else {
      const std::shared_ptr<std::remove_cv_t<R>> answer(new R(std::move(own)));
      script.AnswerShared(answer);
      return answer;
    }
  }
  PatchAnswer Run(Args arguments, unsigned lent, unsigned things, const Original& original,
                  bool (*convert)(Value&, bool isAnswered)) const;
  const Patch* PatchFor(const Args& arguments, const LuaFunction* passed) const;

  const std::vector<Patch>* patches_ = nullptr;  // none if it is empty; each class comes before its bases
  mutable const LuaFunction* passed_ = nullptr;
  PatchSlot* next_;
};
