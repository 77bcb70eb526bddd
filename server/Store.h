#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct sqlite3;

// All that outlives a run, in one SQLite file: accounts, their sessions and their towns. What happens between
// `Begin` and `Commit` is kept as a whole or not at all, also when the program is killed.
class Store {
 public:
  explicit Store(
      const std::string& file);  // throws when it can't be opened, as all others do for a full disk
  ~Store();
  Store(const Store&) = delete;

  void Begin();
  void Commit();
  void Rollback();  // harmless outside of a transaction

  struct Account {
    int userId = 0;
    bool isNew = false;
  };
  Account FindOrAddAccount(const std::string& name);

  // One login, and the last batch that it was answered. Tokens are kept as digests: reading the file lets
  // nobody in.
  struct Session {
    int userId = 0;
    bool isOver = false;  // the same account has logged in again since
    int batch = 0;
    std::string answer;
  };
  void AddSession(const std::string& token, int userId);
  std::optional<Session> FindSession(const std::string& token) const;
  void KeepAnswer(const std::string& token, int batch, const std::string& answer);

  std::optional<std::string> LoadTown(int userId) const;
  void SaveTown(int userId, const std::string& state);

  // What games report of themselves; only the newest are kept.
  void SaveLog(int userId, int time, const std::string& text);

 private:
  class Query;

  sqlite3* database_ = nullptr;
};
