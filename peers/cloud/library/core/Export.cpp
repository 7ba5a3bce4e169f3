#include "peers/cloud/library/core/Export.hpp"

#include <cstring>
#include <unordered_map>
#include <vector>

namespace localcloud {

namespace {

using PlainReport = void (*)(Chars message);
using ArgumentReport = void (*)(Chars message, Chars parameter);

std::vector<PlainReport> plainReports;
std::vector<ArgumentReport> argumentReports;
char* (*createString)(Chars) = strdup;

std::unordered_map<const void*, std::shared_ptr<void>>& Objects() {
  static std::unordered_map<const void*, std::shared_ptr<void>> objects;
  return objects;
}

void CallErrorCallback(const Refusal& refusal) {
  const std::size_t kind = refusal.kind;
  if (kind < plainReports.size()) plainReports[kind](refusal.what());
  if (kind >= Refusal::Argument && !argumentReports.empty()) {
    argumentReports[kind - Refusal::Argument](refusal.what(), refusal.parameter);
  }
}

}  // namespace

Text::Text(Chars text) : std::string(text ? text : "") {
  if (!text) throw Refusal(Refusal::ArgumentNull, "The text is null.", "text");
}

void ThrowIfNull(const void* object) {
  if (!object) throw Refusal(Refusal::NullReference, "The object is null.");
}

char* NewText(const std::string& text) { return createString(text.c_str()); }

void* RegisterObject(std::shared_ptr<void> object) {
  void* handle = object.get();
  Objects()[handle] = std::move(object);
  return handle;
}

void Delete(const void* handle) { Objects().extract(handle); }
std::size_t CountUndeletedObjects() { return Objects().size(); }

std::recursive_mutex& LibraryLock() {
  static std::recursive_mutex lock;
  return lock;
}

void ReportCurrentException() noexcept {
  try {
    throw;
  } catch (const Refusal& refusal) {
    CallErrorCallback(refusal);
  } catch (const std::exception& error) {
    CallErrorCallback(Refusal(Refusal::System, error.what()));
  }
}

ENTRY(void, SWIGRegisterExceptionCallbacks_ZUMBRASDK,
      (PlainReport a, PlainReport b, PlainReport c, PlainReport d, PlainReport e, PlainReport f, PlainReport g,
       PlainReport h, PlainReport i, PlainReport j, PlainReport k),
      plainReports = {a, b, c, d, e, f, g, h, i, j, k})
ENTRY(void, SWIGRegisterExceptionArgumentCallbacks_ZUMBRASDK, (ArgumentReport a, ArgumentReport b, ArgumentReport c),
      argumentReports = {a, b, c})
ENTRY(void, SWIGRegisterStringCallback_ZUMBRASDK, (char* (*callback)(Chars)), createString = callback)

}  // namespace localcloud
