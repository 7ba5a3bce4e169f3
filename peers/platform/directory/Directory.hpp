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

// All that the platform knows, in one SQLite file that the games of a machine may share. Values reach a statement only
// through its places ("?1"). Every function throws std::runtime_error when the database fails.
class Directory {
 public:
  // A damaged file is put aside as "<name>.damaged"; where none can be written, the directory lasts for this run.
  explicit Directory(const Path& file);
  ~Directory();
  bool IsKept() const { return isKept_; }  // beyond this run

  // NULL reads as 0, false, empty and the minimum date.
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

  std::vector<Row> Rows(std::string_view sql, Values values = {});
  Value One(std::string_view sql, Values values = {});  // of the first row; NULL without one
  std::vector<std::int64_t> Numbers(std::string_view sql, Values values = {});
  bool Change(std::string_view sql, Values values = {});  // whether it touched a row
  // All that the function writes, or nothing if it throws. Other games wait meanwhile.
  void InOneStep(const std::function<void()>& write);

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
