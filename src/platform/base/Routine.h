#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

// What a routine waits for. Whatever it is, the wait lasts at least to the next frame.
struct RoutineWait {
  enum class Kind { Frame, Time, EndOfFrame, Condition, Other } kind = Kind::Frame;
  float seconds = 0;
  std::function<bool()> condition;
};

// What a coroutine returns that runs over several frames: `Component::StartRoutine` runs it. Copies stand for
// the same run. Parameters of such a coroutine are passed by value, as a reference would die at the first
// wait.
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
    std::shared_ptr<Handle> other;  // the routine whose end it waits for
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

  // For the one who runs it.
  promise_type& state() const { return handle_->promise(); }
  void Resume() const
  {
    state().started = true;
    handle_->resume();
  }

  // Waits of all kinds.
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
  // Runs the other routine to its end; what it throws comes out here.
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

// `co_await Frame();` and so on. Time is that of the game's clock.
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
