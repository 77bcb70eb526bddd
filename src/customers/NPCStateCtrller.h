#pragma once

#include <map>
#include <memory>
#include <optional>

#include "customers/NPCState.h"

// Changes a person from one state to the next.
class NPCStateCtrller {
 public:
  static constexpr int None = -1;  // no state; in `ChangeToState` it means the linked next state

  NPCStateCtrller() = default;
  NPCStateCtrller& operator=(const NPCStateCtrller&) = delete;

  void RegisterState(std::shared_ptr<NPCState> state);  // replaces a state with the same number
  void UnregisterState(int state) { m_DicState.erase(state); }
  void UnregisterAllState();
  void LinkState(int prevState, int nextState) { m_DicStateChanger[prevState] = nextState; }
  void BreakState(int prevState) { m_DicStateChanger.erase(prevState); }

  void Start(int state, const std::optional<Grid>& startGrid = {});
  void Stop();
  void Update();
  void NextState(const std::optional<Grid>& startGrid = {}) { ChangeToState(None, startGrid); }
  void ChangeToState(int state, const std::optional<Grid>& startGrid = {});

  bool isRunning() const { return m_IsRunning; }
  NPCState* currState() const { return _GetNPCState(currState_); }

 private:
  NPCState* _GetNPCState(int state) const;

  std::map<int, int> m_DicStateChanger;
  std::map<int, std::shared_ptr<NPCState>> m_DicState;
  bool m_IsRunning = false;
  int currState_ = None;
};
