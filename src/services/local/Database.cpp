#include "services/local/Database.h"

#include <sqlite3.h>

#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <thread>

#include "engine/Log.h"

namespace Tovalen {

namespace {

// Another process may be writing. The frame waits for it, so it mustn't be long: a call that fails is made again.
constexpr int LockedMilliseconds = 10;

// Long texts are what takes time here: a megabyte is written twice as fast as with the usual pages of 4096 bytes.
constexpr const char* SetPageSize = "PRAGMA page_size = 16384";

// Bytes to which the log of changes shrinks once they are in the main file. It grows beyond them while a copy is awaited.
constexpr const char* SetLogSize = "PRAGMA journal_size_limit = 8388608";

struct DatabaseError : std::runtime_error {
  DatabaseError(int code, const std::string& message) : std::runtime_error(message), Code(code & 0xff) {}
  bool IsBrokenFile() const { return Code == SQLITE_CORRUPT || Code == SQLITE_NOTADB; }
  int Code;
};

void Check(int code, sqlite3* connection) {
  if (code != SQLITE_OK) throw DatabaseError(code, connection ? sqlite3_errmsg(connection) : sqlite3_errstr(code));
}

sqlite3* Connect(const std::string& path) {
  sqlite3* connection = nullptr;
  const int code = sqlite3_open(path.c_str(), &connection);
  if (code != SQLITE_OK) {
    const DatabaseError error(code, connection ? sqlite3_errmsg(connection) : sqlite3_errstr(code));
    sqlite3_close(connection);
    throw error;
  }
  sqlite3_busy_timeout(connection, LockedMilliseconds);
  return connection;
}

void MoveAside(const std::string& path) {
  std::string aside = path + ".broken";
  for (int number = 2; std::filesystem::exists(aside); ++number) aside = path + ".broken" + std::to_string(number);
  std::filesystem::rename(path, aside);
  for (const char* part : {"-wal", "-shm"}) {
    if (std::filesystem::exists(path + part)) std::filesystem::rename(path + part, aside + part);
  }
  Log::Error(path + " is broken. It is kept as " + aside + ", and a new one is made.");
}

}  // namespace

// Copies what was written into the main file, which also brings it to the disk. It has its own connection, so that the
// game never waits for it.
class Database::Syncer {
 public:
  explicit Syncer(const std::string& path) : connection(Connect(path)), thread([this] { Work(); }) {}

  ~Syncer() {
    {
      const std::lock_guard lock(mutex);
      isEnding = true;
    }
    changed.notify_one();
    thread.join();
    sqlite3_close(connection);
  }

  static int OnCommit(void* self, sqlite3*, const char*, int) {
    Syncer& syncer = *static_cast<Syncer*>(self);
    const std::lock_guard lock(syncer.mutex);
    syncer.isDirty = true;
    syncer.changed.notify_one();
    return SQLITE_OK;
  }

 private:
  // A connection that has never read doesn't know of the log: it copies nothing, and calls that a success.
  void ReadOnce() { sqlite3_exec(connection, "SELECT count(*) FROM sqlite_schema", nullptr, nullptr, nullptr); }

  void Copy() {
    int changes = 0;
    const int result = sqlite3_wal_checkpoint_v2(connection, nullptr, SQLITE_CHECKPOINT_PASSIVE, &changes, nullptr);
    const bool isBlind = result == SQLITE_OK && changes < 0;  // busy: another game is copying it
    if (isBlind) ReadOnce();
    if (isBlind && !std::exchange(isTold, true)) Log::Error("what was written doesn't reach the database's main file");
  }

  void Work() {
    ReadOnce();
    std::unique_lock lock(mutex);
    while (true) {
      changed.wait(lock, [this] { return isEnding || isDirty; });
      if (changed.wait_for(lock, std::chrono::milliseconds(500), [this] { return isEnding; })) return;
      isDirty = false;
      lock.unlock();
      Copy();
      lock.lock();
    }
  }

  sqlite3* connection;
  std::mutex mutex;
  std::condition_variable changed;
  bool isDirty = false;
  bool isEnding = false;
  bool isTold = false;
  std::thread thread;
};

Database::Database(std::string file, const char* schema) : path(std::move(file)), schema(schema) {
  try {
    OpenOrReplace();
  } catch (const std::exception& error) {
    Log::Error(error.what());
  }
}

bool Database::Reopen() {
  if (connection && (path.empty() || std::filesystem::exists(path))) return false;
  OpenOrReplace();
  return true;
}

void Database::OpenOrReplace() {
  try {
    Close();
    try {
      Open();
    } catch (const DatabaseError& error) {
      if (!error.IsBrokenFile()) throw;
      Close();
      MoveAside(path);
      Open();
    }
  } catch (const std::exception& error) {
    Close();
    throw std::runtime_error(path + " can't be opened: " + error.what());
  }
}

Database::~Database() {
  Close();
}

void Database::Open() {
  if (!path.empty()) std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
  connection = Connect(path.empty() ? ":memory:" : path);
  if (!path.empty()) {
    if (const std::string state = Text("PRAGMA quick_check(1)", {}).value_or(""); state != "ok") {
      throw DatabaseError(SQLITE_CORRUPT, state);
    }
    Run("PRAGMA synchronous = OFF");  // a new file has nothing to lose, and many steps to be made
    Run(SetPageSize);
    Run("PRAGMA journal_mode = WAL");
    Run(SetLogSize);
    syncer = std::make_unique<Syncer>(path);
    sqlite3_wal_hook(connection, &Syncer::OnCommit, syncer.get());
  }
  Check(sqlite3_exec(connection, schema, nullptr, nullptr, nullptr), connection);
  if (!path.empty()) Run("PRAGMA synchronous = NORMAL");
}

void Database::Close() {
  syncer.reset();
  idle.clear();
  sqlite3_close(std::exchange(connection, nullptr));
}

Database::Rows Database::Query(const std::string& sql, const std::vector<Value>& values) {
  if (!connection) throw std::runtime_error(path + " isn't open");
  Statements::node_type known = idle.extract(sql);
  if (!known) {
    sqlite3_stmt* made = nullptr;
    Check(sqlite3_prepare_v2(connection, sql.c_str(), static_cast<int>(sql.size()) + 1, &made, nullptr), connection);
    Statements fresh;
    fresh[sql].reset(made);
    known = fresh.extract(sql);
  }
  Rows rows(idle, std::move(known));
  sqlite3_stmt* const statement = rows.Get();
  for (int i = 0; i < static_cast<int>(values.size()); ++i) {
    const Value& value = values[i];
    int code = SQLITE_OK;
    if (const int64_t* number = std::get_if<int64_t>(&value)) {
      code = sqlite3_bind_int64(statement, i + 1, *number);
    } else if (const double* real = std::get_if<double>(&value)) {
      code = sqlite3_bind_double(statement, i + 1, *real);
    } else {
      const std::string_view text = std::get<std::string_view>(value);
      code = sqlite3_bind_text64(statement, i + 1, text.empty() ? "" : text.data(), text.size(), SQLITE_TRANSIENT,
                                 SQLITE_UTF8);
    }
    Check(code, connection);
  }
  return rows;
}

std::optional<std::string> Database::Text(const std::string& sql, const std::vector<Value>& values) {
  Rows rows = Query(sql, values);
  if (!rows.Next()) return std::nullopt;
  return rows.Text(0);
}

int Database::Run(const std::string& sql, const std::vector<Value>& values) {
  Rows rows = Query(sql, values);
  while (rows.Next()) {
  }
  return sqlite3_changes(connection);
}

Database::Version Database::GetVersion() {
  Rows ofOthers = Query("PRAGMA data_version");
  ofOthers.Next();
  return {ofOthers.Int(0), sqlite3_total_changes(connection)};
}

void Database::InOneStep(const std::function<void()>& work) {
  Run("BEGIN IMMEDIATE");
  try {
    work();
    Run("COMMIT");
  } catch (...) {
    sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
}

void Database::Finalize::operator()(sqlite3_stmt* statement) const {
  sqlite3_finalize(statement);
}

Database::Rows::~Rows() {
  if (!statement) return;
  sqlite3_reset(Get());
  sqlite3_clear_bindings(Get());
  idle.insert(std::move(statement));
}

bool Database::Rows::Next() {
  const int code = sqlite3_step(Get());
  if (code == SQLITE_ROW) return true;
  if (code != SQLITE_DONE) Check(code, sqlite3_db_handle(Get()));
  return false;
}

int64_t Database::Rows::Int(int column) const {
  return sqlite3_column_int64(Get(), column);
}

std::string Database::Rows::Text(int column) const {
  const unsigned char* text = sqlite3_column_text(Get(), column);
  if (!text) return {};
  return {reinterpret_cast<const char*>(text), static_cast<size_t>(sqlite3_column_bytes(Get(), column))};
}

}  // namespace Tovalen
