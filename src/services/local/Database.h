// SQLite, as far as the stand-in for the online services needs it.
#pragma once

struct sqlite3;
struct sqlite3_stmt;

namespace Tovalen {

// One file of tables. What was written outlives a killed process at once; a worker brings it to the disk within a
// second, since waiting for a disk would be felt in the frame. All failures throw std::runtime_error.
//
// A broken file is moved aside and a new one made. A file that can't be opened at all is told in the log; then every use
// fails until Reopen() succeeds.
class Database {
 public:
  // Without a path everything is kept in memory.
  Database(std::string path, const char* schema);
  ~Database();
  Database(const Database&) = delete;
  Database& operator=(const Database&) = delete;

  // Tries again to open a file that couldn't be opened, or makes the one anew that was deleted under the running game.
  // True when it did: what the file holds may be new. Throws when it can't.
  bool Reopen();

  using Value = std::variant<int64_t, double, std::string_view>;

 private:
  struct Finalize {
    void operator()(sqlite3_stmt* statement) const;
  };
  // By their SQL, those that nobody uses now: making a statement takes longer than running it.
  using Statements = std::unordered_map<std::string, std::unique_ptr<sqlite3_stmt, Finalize>>;

 public:
  // The rows of a query: `while (rows.Next()) Use(rows.Text(0));`
  class Rows {
   public:
    Rows(Statements& idle, Statements::node_type statement) : idle(idle), statement(std::move(statement)) {}
    Rows(Rows&&) = default;
    ~Rows();
    bool Next();
    int64_t Int(int column) const;
    std::string Text(int column) const;  // empty when there is none

   private:
    friend class Database;
    sqlite3_stmt* Get() const { return statement.mapped().get(); }

    Statements& idle;  // to which it goes back
    Statements::node_type statement;
  };

  // Values stand in the place of "?1", "?2" ... and never in the SQL itself.
  Rows Query(const std::string& sql, const std::vector<Value>& values = {});
  std::optional<std::string> Text(const std::string& sql, const std::vector<Value>& values);  // of the first row
  int Run(const std::string& sql, const std::vector<Value>& values = {});  // the number of rows that changed

  // Another one after whatever this game or another process wrote.
  using Version = std::pair<int64_t, int64_t>;
  Version GetVersion();

  void InOneStep(const std::function<void()>& work);  // all of it is written, or nothing

 private:
  class Syncer;

  void Open();
  void OpenOrReplace();
  void Close();

  const std::string path;
  const char* const schema;
  sqlite3* connection = nullptr;
  Statements idle;
  std::unique_ptr<Syncer> syncer;
};

}  // namespace Tovalen
