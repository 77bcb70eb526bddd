#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

struct sqlite3;

// All that outlives a run, in one SQLite file: accounts, their sessions, their towns and what these share.
// What happens between `Begin` and `Commit` is kept as a whole or not at all, also when the program is
// killed.
class Store {
 public:
  // Thrown by all of them when the file can't be read or written, as on a full disk.
  struct Failure : std::runtime_error {
    using std::runtime_error::runtime_error;
  };

  explicit Store(const std::string& file);
  ~Store();
  Store(const Store&) = delete;

  void Begin();
  void Commit();
  void Rollback();  // harmless outside of a transaction

  // Within them, a step that can be undone by itself.
  void BeginStep();
  void EndStep();
  void UndoStep();

  static constexpr int firstPlayer = 100001;  // the neighbours' numbers are smaller

  struct Account {
    int userId = 0;
    bool isNew = false;
  };
  std::optional<int> FindAccount(const std::string& name) const;
  Account FindOrAddAccount(const std::string& name);
  std::vector<int> Players() const;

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

  // What towns share, by the name of its type and a key.
  std::optional<std::string> LoadShared(const std::string& type, const std::string& key) const;
  void SaveShared(const std::string& type, const std::string& key, const std::string& state);
  void RemoveShared(const std::string& type, const std::string& key);
  std::vector<std::string> SharedKeys(const std::string& type) const;  // from the oldest to the newest

  void Clear();  // for tests, whose world begins anew

  // What games report of themselves; only the newest are kept.
  void SaveLog(int userId, int time, const std::string& text);

 private:
  class Query;

  sqlite3* database_ = nullptr;
};
