#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

struct sqlite3;

// Everything that is saved, in one SQLite file: accounts, sessions, towns and shared records. The changes
// between `Begin` and `Commit` are saved together or not at all, even if the program is killed.
class Store {
 public:
  // Thrown by all functions when the file can't be read or written, for example when the disk is full.
  struct Failure : std::runtime_error {
    using std::runtime_error::runtime_error;
  };

  explicit Store(const std::string& file);
  ~Store() { Close(); }
  Store(const Store&) = delete;
  // The newest changes are in a second file until this moves them into the first. Call nothing else
  // afterwards.
  void Close();

  void Begin();
  void Commit();
  void Rollback();  // does nothing outside of a transaction

  // Steps inside a transaction. Each can be undone without undoing the rest.
  void BeginStep();
  void EndStep();
  void UndoStep();

  static constexpr int firstPlayer = 100001;
  static bool IsPlayer(int userId) { return userId >= firstPlayer; }  // neighbours have smaller ids

  struct Account {
    int userId = 0;
    bool isNew = false;
  };
  std::optional<int> FindAccount(const std::string& name) const;
  Account FindOrAddAccount(const std::string& name);
  std::string NameOf(int userId) const;  // of the account, not of the town
  std::vector<int> Players() const;
  std::optional<int> LastPlayer() const;  // who has logged in last

  // A login with the answer to its last batch. Only digests of the tokens are saved, so nobody can log in
  // with the data of this file.
  struct Session {
    int userId = 0;
    bool isOver = false;  // the same account has logged in again
    int batch = 0;
    std::string answer;
  };
  void AddSession(const std::string& token, int userId);
  std::optional<Session> FindSession(const std::string& token) const;
  void KeepAnswer(const std::string& token, int batch, const std::string& answer);

  std::optional<std::string> LoadTown(int userId) const;
  void SaveTown(int userId, const std::string& state);
  void PutAside(int userId);  // keeps a damaged town under the negative id, so that a new one can replace it

  // Shared records, by the name of their type and a key.
  std::optional<std::string> LoadShared(const std::string& type, const std::string& key) const;
  void SaveShared(const std::string& type, const std::string& key, const std::string& state);
  void RemoveShared(const std::string& type, const std::string& key);
  void PutAside(const std::string& type, const std::string& key);  // keeps a damaged one under "-<type>"
  // The keys that begin with a text, the oldest first.
  std::vector<std::string> SharedKeys(const std::string& type, const std::string& begin) const;

  void Clear();  // for tests that start with an empty world

  // Saves reports from games. Only the newest are kept.
  void SaveLog(int userId, int time, const std::string& text);

 private:
  class Query;

  sqlite3* database_ = nullptr;
};
