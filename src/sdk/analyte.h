#pragma once

#include <functional>
#include <string>

// What the game knows about the player while it starts.
struct StartedPlayer {
  bool isLoggedIn = false;
  int coin = 0, cash = 0, level = 1;
};

// A report about one step of the game's start.
struct analyte {
  // Set by the session.
  static inline std::function<StartedPlayer()> FindPlayer = [] { return StartedPlayer(); };

  struct Message {
    int game_id, area_id;
    std::string uid, time;
    int coin, cash, level;
    std::string rtime, ip, act = "activate";
    float value = 0, value2 = 0;
    std::string tid, item;

    Message();
    std::string ToJson() const;
  };

  std::string filter;
  int time;
  std::string channel;
  int level;
  Message message;

  analyte(int step, const std::string& act);
  std::string ToJson() const;
};
