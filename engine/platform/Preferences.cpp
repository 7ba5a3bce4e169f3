/*
 * Keeps values in a map that is filled from a JSON file by the constructor and written back by
 * save(). Setters change memory and set changed_; the destructor writes nothing, so changes that
 * aren't saved are lost. After each successful write of the file, save() renews a copy, from which
 * the constructor recovers if the file can't be used.
 */
#include "engine/platform/Preferences.hpp"

#include "engine/base/Log.hpp"
#include "engine/json/Json.hpp"

namespace talvora {
namespace {

Path withSuffix(Path file, const char* suffix) { return file += suffix; }

// Null if the file is missing or damaged.
nlohmann::ordered_json readValues(const Files& files, const Path& file) {
  auto stored = parseJson(files.read(file).value_or(""));
  // Valid JSON that isn't an object, such as a list, counts as damaged too.
  return stored && stored->is_object() ? std::move(*stored) : nullptr;
}

}  // namespace

Preferences::Preferences(Files& files, Path file) : files_(files), file_(std::move(file)) {
  auto stored = readValues(files_, file_);
  if (stored.is_null()) {
    stored = readValues(files_, withSuffix(file_, ".copy"));
    // Marks the values as unsaved so that save() below writes the file again. If the copy is
    // unusable too, nothing is marked and no file is created.
    changed_ = !stored.is_null();
    // The file exists but gave no values, so it is moved aside before save() could replace it.
    if (files_.exists(file_)) {
      const Path aside = withSuffix(file_, ".damaged");
      Log::error("The preferences are damaged and ", changed_ ? "are taken from their copy" : "start empty",
                 "; the old ones are kept in ", aside.string());
      files_.move(file_, aside);
    }
  }
  // A null value has no items, so the map then stays empty.
  for (const auto& [key, value] : stored.items()) {
    // The JSON type decides the stored type: 3 becomes an integer and 3.0 a float, so getFloat()
    // finds nothing for 3. Values of other types, such as true or a list, are skipped and vanish
    // from the file at the next write.
    if (value.is_number_integer()) values_[key] = value.get<std::int64_t>();
    if (value.is_number_float()) values_[key] = value.get<float>();
    if (value.is_string()) values_[key] = value.get<std::string>();
  }
  save();  // restores the file if the copy was read
}

template <class T>
std::optional<T> Preferences::get(std::string_view key) const {
  const auto found = values_.find(key);
  if (found == values_.end()) return std::nullopt;
  // get_if() returns null if the value has another type; nothing is converted.
  const T* value = std::get_if<T>(&found->second);
  return value ? std::optional(*value) : std::nullopt;
}

std::optional<std::int64_t> Preferences::getInteger(std::string_view key) const { return get<std::int64_t>(key); }
std::optional<float> Preferences::getFloat(std::string_view key) const { return get<float>(key); }
std::optional<std::string> Preferences::getText(std::string_view key) const { return get<std::string>(key); }
bool Preferences::has(std::string_view key) const { return values_.contains(key); }

void Preferences::setInteger(std::string_view key, std::int64_t value) { set(key, value); }
void Preferences::setFloat(std::string_view key, float value) { set(key, value); }
void Preferences::setText(std::string_view key, std::string_view value) { set(key, std::string(value)); }

void Preferences::set(std::string_view key, Value value) {
  values_.insert_or_assign(std::string(key), std::move(value));
  // Set even if the new value equals the old one.
  changed_ = true;
}

void Preferences::remove(std::string_view key) {
  const auto found = values_.find(key);
  // Removing a missing key changes nothing and so causes no write.
  if (found == values_.end()) return;
  values_.erase(found);
  changed_ = true;
}

void Preferences::clear() {
  values_.clear();
  changed_ = true;
}

bool Preferences::save() {
  if (!changed_) return true;
  nlohmann::json stored = nlohmann::json::object();
  for (const auto& [key, value] : values_) {
    std::visit([&](const auto& plain) { stored[key] = plain; }, value);
  }
  // Replaces invalid UTF-8; by default, dump() would throw.
  const auto text = stored.dump(2, ' ', false, nlohmann::json::error_handler_t::replace);
  // changed_ stays true after a failure, so the next save() tries again.
  if (!files_.write(file_, text)) return false;
  changed_ = false;
  // There's no need to sync the copy to the disk: if a crash damages it, the file itself is intact.
  const Path copy = withSuffix(file_, ".copy");
  // append() adds to what exists, so the old copy must go first; otherwise the copy would hold two
  // JSON texts in a row. A failure here doesn't change the result, because the file itself is
  // already written.
  if (files_.remove(copy)) files_.append(copy, text);
  return true;
}

// If saving fails, the new value still applies in memory.
bool Preferences::setIntegerAndSave(std::string_view key, std::int64_t value) {
  setInteger(key, value);
  return save();
}

bool Preferences::setTextAndSave(std::string_view key, std::string_view value) {
  setText(key, value);
  return save();
}

}  // namespace talvora
