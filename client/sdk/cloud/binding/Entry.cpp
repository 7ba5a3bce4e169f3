#include "client/sdk/cloud/binding/Entry.hpp"

#include <dlfcn.h>

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <mutex>

namespace talvora::Zumbra {
namespace {

constinit const Binding* newestBinding = nullptr;  // the head of a linked list, complete before main() starts

struct LibraryFile {
  std::mutex lock;
  std::string path;
  void* handle = nullptr;
} libraryFile;

}  // namespace

void ZUMBRASDKPINVOKE::SetLibraryPath(std::string path) {
  const std::scoped_lock lock(libraryFile.lock);
  libraryFile.path = std::move(path);
}

std::string ZUMBRASDKPINVOKE::GetDefaultLibraryPath() {
  std::error_code unknown;
  return std::filesystem::read_symlink("/proc/self/exe", unknown)
      .replace_filename(std::string("lib") + LibName + ".so");
}

void* ZUMBRASDKPINVOKE::FindFunction(const char* name) {
  const std::scoped_lock lock(libraryFile.lock);
  if (!libraryFile.handle && libraryFile.path.starts_with('/')) {
    libraryFile.handle = dlopen(libraryFile.path.c_str(), RTLD_NOW | RTLD_LOCAL);
  }
  return libraryFile.handle ? dlsym(libraryFile.handle, name) : nullptr;
}

std::vector<std::string_view> ZUMBRASDKPINVOKE::EntryNames() {
  std::vector<std::string_view> names;
  for (const Binding* binding = newestBinding; binding; binding = binding->previous_) {
    names.push_back(binding->name_.text);
  }
  return names;
}

Binding::Binding(const Name& name) : name_(name), previous_(std::exchange(newestBinding, this)) {}

void* Binding::FindAddress() {
  void* address = ZUMBRASDKPINVOKE::FindFunction(name_.text);
  if (!address) {
    throw Error(ErrorKind::NotSupported, std::string("Unable to find method for p/invoke: '") + name_.text + "'");
  }
  address_.store(address, std::memory_order_release);
  return address;
}

Text ToText(const char* borrowed) { return borrowed ? Text(borrowed) : std::nullopt; }

Text ToTextAndFree(const char* allocated) {
  const std::unique_ptr<char, void (*)(void*)> buffer(const_cast<char*>(allocated), std::free);
  return ToText(allocated);
}

char* AllocateText(const char* source) { return source ? strdup(source) : nullptr; }

}  // namespace talvora::Zumbra
