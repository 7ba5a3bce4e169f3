#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "engine/platform/Files.hpp"

struct sqlite3;
struct sqlite3_stmt;

namespace talvora {

// The platform's data, in an SQLite file that several games can share. Pass values only as parameters ("?1"), never as
// part of the SQL. All functions throw std::runtime_error if the database fails.
class Directory {
 public:
  // Renames a damaged file to "<name>.damaged" and creates a new one. If no file can be written, the data is kept in
  // memory.
  explicit Directory(const Path& file);
  ~Directory();
  bool IsPersistent() const { return isKept_; }  // false if the data is only in memory

  // A value in the database. NULL is read as 0, false, an empty string or the minimum date.
  class Value {
   public:
    Value() = default;
    template <class T>
      requires std::is_integral_v<T> || std::is_enum_v<T>
    Value(T number) : value_(static_cast<std::int64_t>(number)) {}
    Value(double number) : value_(number) {}
    Value(std::string text) : value_(std::move(text)) {}
    Value(const char* text) : value_(std::string(text)) {}
    Value(DateTime time);

    bool IsNull() const { return value_.index() == 0; }
    std::int64_t Long() const;
    std::int32_t Int() const { return static_cast<std::int32_t>(Long()); }
    bool Flag() const { return Long() != 0; }
    double Real() const;
    std::string Text() const;
    DateTime Date() const { return DateTime(std::chrono::seconds(Long())); }

   private:
    friend class Directory;
    std::variant<std::monostate, std::int64_t, double, std::string> value_;
  };
  using Values = std::initializer_list<Value>;
  using Row = std::vector<Value>;

  std::vector<Row> QueryRows(std::string_view sql, Values values = {});
  Value QueryValue(std::string_view sql, Values values = {});  // the first row's first value, or NULL
  std::vector<std::int64_t> QueryNumbers(std::string_view sql, Values values = {});
  bool Execute(std::string_view sql, Values values = {});  // true if a row changed
  // Runs `write` in a transaction, and undoes all changes if `write` throws. Meanwhile, other games that use the same
  // file have to wait.
  void InTransaction(const std::function<void()>& write);

 private:
  Directory() = default;
  void Open(const std::string& name);
  void AddMissingColumns();
  void Close();
  void Run(const char* sql);
  void Check(int result) const;

  sqlite3* database_ = nullptr;
  bool isKept_ = false;
  std::map<std::string, sqlite3_stmt*, std::less<>> prepared_;
};

}  // namespace talvora
