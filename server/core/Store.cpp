/*
 * Wraps one SQLite connection in small functions that run their statements through `Query`, which
 * throws a `Failure` when a statement can't be prepared or run. The constructor waits for other
 * programs, switches the file to a write-ahead log and creates missing tables, so the other
 * functions can count on them. Changes made outside of `Begin` and `Commit` are saved one by one;
 * inside, savepoints allow a part to be undone.
 */
#include "server/core/Store.h"

#include <sqlite3.h>

#include "platform/base/Log.h"
#include "platform/base/Secret.h"
#include "platform/device/Files.h"

namespace {

constexpr const char* beginsAnew =
    " is empty, so the game begins with new towns. If there were towns before and you have a copy of their "
    "folder, end the game, move the folder away, and put the copy in its place.";
constexpr const char* whatToDo =
    "\nThe saved towns are damaged. First move the file's whole folder away. Then put a copy of this folder "
    "in its place, or start the game to begin with new towns.";
constexpr const char* inUse = "\nAnother program is using the saved towns. Close that program first.";

// Names the file, and what the player can do if it is damaged or in use.
std::string Reason(sqlite3* database)
{
  // SQLite describes only the latest failed call, so ask before using the connection for anything
  // else.
  const int code = sqlite3_errcode(database);
  const std::string reason =
      std::string(sqlite3_db_filename(database, "main")) + ": " + sqlite3_errmsg(database);
  if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT) return reason + whatToDo;
  return code == SQLITE_BUSY ? reason + inUse : reason;
}

}  // namespace

// Runs one SQL statement and reads its rows. All values are bound as parameters and never written into the
// text.
class Store::Query {
 public:
  template <class... Values>
  Query(sqlite3* database, const char* text, const Values&... values) : database_(database)
  {
    // If this fails, SQLite leaves the statement null, so nothing is left to finalize although the
    // destructor doesn't run after a throw here.
    if (sqlite3_prepare_v2(database, text, -1, &statement_, nullptr) != SQLITE_OK) Fail();
    // SQLite counts parameters from 1, but the columns of a result from 0.
    [[maybe_unused]] int place = 0;
    (Bind(++place, values), ...);
  }
  ~Query() { sqlite3_finalize(statement_); }
  Query(const Query&) = delete;

  // Nothing runs before the first call, so even statements without rows need one.
  bool Next()
  {
    const int result = sqlite3_step(statement_);
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
    return result == SQLITE_ROW;
  }
  int Number(int column) const { return sqlite3_column_int(statement_, column); }
  std::string Text(int column) const
  {
    // Reading the bytes with their length keeps zero characters inside a text. For an empty value
    // SQLite returns null, which gives an empty string.
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement_, column));
    return {bytes, bytes ? static_cast<size_t>(sqlite3_column_bytes(statement_, column)) : 0};
  }

 private:
  void Bind(int place, int value) { sqlite3_bind_int(statement_, place, value); }
  void Bind(int place, const std::string& value)
  {
    // SQLite must copy the text: in `FindSession` the digest is a temporary that is gone before
    // the first `Next`.
    sqlite3_bind_text(statement_, place, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT);
  }
  [[noreturn]] void Fail() const { throw Failure(Reason(database_)); }

  sqlite3* database_;
  sqlite3_stmt* statement_ = nullptr;
};

Store::Store(const std::string& file)
{
  // An interrupted first start leaves an empty file. But if there are changes in the file beside it, it had
  // content before, and SQLite would delete these changes.
  const bool hasChanges = Files::Length(file + "-wal") > 0;
  const auto isEmpty = [&] { return Files::Exists(file) && Files::Length(file) == 0; };
  // If another game is making the file at this moment, it soon writes into it.
  for (int i = 0; i < 100 && isEmpty(); i++) sqlite3_sleep(10);
  // Still empty after about a second of waiting, so no other game is filling the file.
  if (isEmpty()) {
    if (hasChanges) throw Failure(file + ": file is empty" + whatToDo);
    Log::Write(Log::Level::Warning, file + beginsAnew);
  }
  if (sqlite3_open(file.c_str(), &database_) != SQLITE_OK) throw Failure("can't open " + file);
  if (sqlite3_db_readonly(database_, "main") == 1) throw Failure(file + " can't be written");
  // Wait if another program is using the file. For the first statement SQLite doesn't wait by itself when two
  // servers begin a new file at the same time.
  const auto run = [&](const char* text) { return sqlite3_exec(database_, text, nullptr, nullptr, nullptr); };
  const char* begin = "PRAGMA journal_mode = WAL; SELECT 1 FROM sqlite_master";
  int result = SQLITE_BUSY;
  // Tries for about five seconds, with 10 milliseconds between two attempts.
  for (int i = 0; i < 500 && result == SQLITE_BUSY; i++) {
    if (i > 0) sqlite3_sleep(10);
    result = run(begin);
  }
  if (result == SQLITE_IOERR) {
    // On some network disks programs can't share memory. There only one at a time can use the file.
    sqlite3_close(database_);
    sqlite3_open(file.c_str(), &database_);
    // This must come before the first access to the log: then SQLite keeps the log's index in its
    // own memory and needs no shared memory.
    run("PRAGMA locking_mode = EXCLUSIVE");
    result = run(begin);
  }
  if (result != SQLITE_OK) throw Failure(Reason(database_));
  // From here on SQLite itself waits up to five seconds for a lock before it reports that the file
  // is busy.
  sqlite3_busy_timeout(database_, 5000);
  // With these settings nothing is lost when the program is killed. After a power cut the last moments may be
  // missing.
  for (const char* text :
       {"PRAGMA synchronous = NORMAL",
        "CREATE TABLE IF NOT EXISTS accounts (userId INTEGER PRIMARY KEY, name TEXT UNIQUE NOT NULL)",
        "CREATE TABLE IF NOT EXISTS sessions (token TEXT PRIMARY KEY, userId INTEGER NOT NULL,"
        " isOver INTEGER NOT NULL, batch INTEGER NOT NULL, answer TEXT NOT NULL)",
        "CREATE TABLE IF NOT EXISTS towns (userId INTEGER PRIMARY KEY, state TEXT NOT NULL)",
        "CREATE TABLE IF NOT EXISTS shared (id INTEGER PRIMARY KEY, type TEXT NOT NULL, key TEXT NOT NULL,"
        " state TEXT NOT NULL, UNIQUE (type, key))",
        "CREATE TABLE IF NOT EXISTS logs (id INTEGER PRIMARY KEY, userId INTEGER NOT NULL,"
        " time INTEGER NOT NULL, text TEXT NOT NULL)"}) {
    // An existing table stays as it is, so a column added to these texts doesn't reach files made
    // earlier.
    Query(database_, text).Next();
  }
}

void Store::Close()
{
  // Closing a null connection does nothing, so the destructor may run after an explicit `Close`.
  sqlite3_close(database_);
  database_ = nullptr;
}

void Store::Begin()
{
  // Takes the write lock at once, so waiting for another program happens here and not halfway
  // through the changes.
  Query(database_, "BEGIN IMMEDIATE").Next();
}

void Store::Commit()
{
  Query(database_, "COMMIT").Next();
}

void Store::Rollback()
{
  // After some errors, such as a full disk, SQLite may have rolled back by itself, and another
  // ROLLBACK would then fail.
  if (!sqlite3_get_autocommit(database_)) Query(database_, "ROLLBACK").Next();
}

void Store::BeginStep()
{
  Query(database_, "SAVEPOINT step").Next();
}

void Store::EndStep()
{
  Query(database_, "RELEASE step").Next();
}

void Store::UndoStep()
{
  // ROLLBACK TO undoes the changes but leaves the savepoint open, so it must still be released.
  // With nested steps of the same name, both statements mean the innermost.
  Query(database_, "ROLLBACK TO step").Next();
  EndStep();
}

std::optional<int> Store::FindAccount(const std::string& name) const
{
  Query known(database_, "SELECT userId FROM accounts WHERE name = ?", name);
  return known.Next() ? std::optional(known.Number(0)) : std::nullopt;
}

Store::Account Store::FindOrAddAccount(const std::string& name)
{
  if (const auto userId = FindAccount(name)) return {*userId, false};
  // Without accounts MAX is null and the first player gets 100001; the next one gets 100002.
  Query next(database_, "SELECT COALESCE(MAX(userId) + 1, ?) FROM accounts", firstPlayer);
  next.Next();
  const int userId = next.Number(0);
  Query(database_, "INSERT INTO accounts VALUES (?, ?)", userId, name).Next();
  return {userId, true};
}

std::string Store::NameOf(int userId) const
{
  Query query(database_, "SELECT name FROM accounts WHERE userId = ?", userId);
  return query.Next() ? query.Text(0) : "";
}

std::vector<int> Store::Players() const
{
  Query query(database_, "SELECT userId FROM accounts ORDER BY userId");
  std::vector<int> players;
  while (query.Next()) players.push_back(query.Number(0));
  return players;
}

std::optional<int> Store::LastPlayer() const
{
  // A new row gets a rowid above the highest one present, so the latest login comes first.
  Query query(database_, "SELECT userId FROM sessions ORDER BY rowid DESC");
  return query.Next() ? std::optional(query.Number(0)) : std::nullopt;
}

void Store::AddSession(const std::string& token, int userId)
{
  // Keep one old session, so that its game learns that somebody else has logged in. Delete the older ones.
  Query(database_, "DELETE FROM sessions WHERE userId = ? AND isOver", userId).Next();
  // This must follow the deletion. The other way round, the session that ends now would be deleted
  // as well.
  Query(database_, "UPDATE sessions SET isOver = 1, answer = '' WHERE userId = ?", userId).Next();
  Query(database_, "INSERT INTO sessions VALUES (?, ?, 0, 0, '')", Secret::Digest(token), userId).Next();
}

std::optional<Store::Session> Store::FindSession(const std::string& token) const
{
  Query query(database_, "SELECT userId, isOver, batch, answer FROM sessions WHERE token = ?",
              Secret::Digest(token));
  if (!query.Next()) return {};
  return Session{query.Number(0), query.Number(1) != 0, query.Number(2), query.Text(3)};
}

void Store::KeepAnswer(const std::string& token, int batch, const std::string& answer)
{
  // A token without a session matches no row, and nothing is saved.
  Query(database_, "UPDATE sessions SET batch = ?, answer = ? WHERE token = ?", batch, answer,
        Secret::Digest(token))
      .Next();
}

std::optional<std::string> Store::LoadTown(int userId) const
{
  Query query(database_, "SELECT state FROM towns WHERE userId = ?", userId);
  return query.Next() ? std::optional(query.Text(0)) : std::nullopt;
}

void Store::SaveTown(int userId, const std::string& state)
{
  Query(database_, "REPLACE INTO towns VALUES (?, ?)", userId, state).Next();
}

void Store::PutAside(int userId)
{
  // Town 100001 moves to -100001. If a damaged town is already there, it is replaced, so one per
  // player is kept.
  Query(database_, "UPDATE OR REPLACE towns SET userId = -userId WHERE userId = ?", userId).Next();
}

std::optional<std::string> Store::LoadShared(const std::string& type, const std::string& key) const
{
  Query query(database_, "SELECT state FROM shared WHERE type = ? AND key = ?", type, key);
  return query.Next() ? std::optional(query.Text(0)) : std::nullopt;
}

void Store::PutAside(const std::string& type, const std::string& key)
{
  Query(database_, "UPDATE OR REPLACE shared SET type = '-' || type WHERE type = ? AND key = ?", type, key)
      .Next();
}

void Store::SaveShared(const std::string& type, const std::string& key, const std::string& state)
{
  // Updating keeps the row's id, by which `SharedKeys` sorts. REPLACE would give the row a new id
  // and make an old key look new.
  Query(database_,
        "INSERT INTO shared (type, key, state) VALUES (?, ?, ?)"
        " ON CONFLICT (type, key) DO UPDATE SET state = excluded.state",
        type, key, state)
      .Next();
}

void Store::RemoveShared(const std::string& type, const std::string& key)
{
  Query(database_, "DELETE FROM shared WHERE type = ? AND key = ?", type, key).Next();
}

// Comparing with the highest character lets the database use its index of keys.
std::vector<std::string> Store::SharedKeys(const std::string& type, const std::string& begin) const
{
  // For "ab" the range begins at "ab" itself and includes "abc", but "ac" lies above its end.
  Query query(database_,
              "SELECT key FROM shared WHERE type = ?1 AND key BETWEEN ?2 AND ?2 || char(1114111) ORDER BY id",
              type, begin);
  std::vector<std::string> keys;
  while (query.Next()) keys.push_back(query.Text(0));
  return keys;
}

void Store::Clear()
{
  std::vector<std::string> tables;
  Query all(database_, "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
  while (all.Next()) tables.push_back(all.Text(0));
  // A table's name can't be bound as a parameter, so it is joined into the text. The names come
  // from the database itself.
  for (const std::string& table : tables) Query(database_, ("DELETE FROM " + table).c_str()).Next();
}

void Store::SaveLog(int userId, int time, const std::string& text)
{
  Query(database_, "INSERT INTO logs (userId, time, text) VALUES (?, ?, ?)", userId, time, text).Next();
  // If the newest id is 1500, the reports up to 500 are deleted and 1000 stay. Up to an id of 1000
  // nothing is deleted.
  Query(database_, "DELETE FROM logs WHERE id <= (SELECT MAX(id) FROM logs) - 1000").Next();
}
