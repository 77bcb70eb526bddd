#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

// What a routine waits for. Every wait lasts at least until the next frame.
struct RoutineWait {
  enum class Kind { Frame, Time, EndOfFrame, Condition, Other } kind = Kind::Frame;
  float seconds = 0;
  std::function<bool()> condition;
};

// A coroutine that runs over several frames. Start it with `Component::StartRoutine`. Copies of a `Routine`
// are the same run. Pass parameters by value, as references may be invalid after the first wait.
//
//   Routine Blink(Ref<Object> star) {
//     co_await Seconds(1);
//     star->SetActive(false);
//   }
class Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;
  struct promise_type {
    RoutineWait wait;
    std::shared_ptr<Handle> other;  // the inner routine for which it waits
    std::exception_ptr error;
    bool started = false;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
  };

  Routine() = default;
  explicit Routine(std::shared_ptr<Handle> handle) : handle_(std::move(handle)) {}

  explicit operator bool() const { return handle_ != nullptr; }
  bool done() const { return !handle_ || handle_->done(); }
  bool started() const { return handle_ && handle_->promise().started; }
  friend bool operator==(const Routine& a, const Routine& b) { return a.handle_ == b.handle_; }

  // Only for the code that runs routines.
  promise_type& state() const { return handle_->promise(); }
  void Resume() const
  {
    state().started = true;
    handle_->resume();
  }

  // Makes the different waits.
  struct Awaiter {
    RoutineWait wait;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Handle handle) { handle.promise().wait = std::move(wait); }
    void await_resume() const noexcept {}
  };
  struct OtherAwaiter {
    std::shared_ptr<Handle> other;
    bool await_ready() const noexcept { return !other; }
    void await_suspend(Handle handle)
    {
      handle.promise().wait = {RoutineWait::Kind::Other, 0, {}};
      handle.promise().other = other;
    }
    void await_resume() const
    {
      if (other && other->promise().error) std::rethrow_exception(other->promise().error);
    }
  };
  // Runs the other routine to its end. Its exceptions are thrown here.
  OtherAwaiter operator co_await() const { return {handle_}; }

 private:
  explicit Routine(Handle handle)
      : handle_(new Handle(handle), [](Handle* held) {
          held->destroy();
          delete held;
        })
  {
  }

  std::shared_ptr<Handle> handle_;
};

// The waits, used as `co_await Frame();`. They use the game's clock.
inline Routine::Awaiter Frame()
{
  return {{RoutineWait::Kind::Frame, 0, {}}};
}
inline Routine::Awaiter Seconds(float seconds)
{
  return {{RoutineWait::Kind::Time, seconds, {}}};
}
inline Routine::Awaiter EndOfFrame()
{
  return {{RoutineWait::Kind::EndOfFrame, 0, {}}};
}
inline Routine::Awaiter Until(std::function<bool()> condition)
{
  return {{RoutineWait::Kind::Condition, 0, std::move(condition)}};
}
