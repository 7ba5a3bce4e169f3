/*
 * Reads and writes whole files, lists folders and spreads work over threads. Failures to read or
 * write become exceptions, and forEachInParallel carries those of its threads back to the caller.
 */
#include "pipeline/packer/Sources.hpp"

#include <algorithm>
#include <atomic>
#include <exception>
#include <fstream>
#include <mutex>
#include <sstream>
#include <thread>

namespace talvora::pipeline {

std::string readFile(const Path& file) {
  std::ifstream stream(file, std::ios::binary);
  std::stringstream text;
  text << stream.rdbuf();
  // An empty file is valid: copying nothing sets the fail bit of `text`, not of `stream`.
  if (!stream) throw std::runtime_error("can't read " + file.string());
  return std::move(text).str();
}

void writeFile(const Path& file, const std::string& bytes) {
  std::filesystem::create_directories(file.parent_path());
  const Path part = file.string() + ".part";
  std::ofstream stream(part, std::ios::binary | std::ios::trunc);
  stream << bytes;
  // Closing writes out the buffer, so a full disk is noticed before the rename replaces the old
  // file.
  stream.close();
  if (!stream) throw std::runtime_error("can't write " + file.string());
  std::filesystem::rename(part, file);
}

Outline readOutline(const Path& file) {
  return Outline::parse(readFile(file), std::make_shared<const std::string>(file.string()));
}

std::vector<Path> filesBelow(const Path& path) {
  if (std::filesystem::is_regular_file(path)) return {path};
  std::vector<Path> files;
  // A missing path gives an empty list, not an error.
  if (!std::filesystem::exists(path)) return files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(path)) {
    if (entry.is_regular_file()) files.push_back(entry.path());
  }
  std::ranges::sort(files);
  return files;
}

void forEachInParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
  std::atomic<std::size_t> next{0};
  std::exception_ptr failure;
  std::mutex lock;
  const auto run = [&] {
    // The atomic counter hands each index to one thread. After an error, the remaining indices are
    // still processed.
    for (std::size_t i = next++; i < count; i = next++) {
      try {
        work(i);
      } catch (...) {
        const std::lock_guard guard(lock);
        if (!failure) failure = std::current_exception();
      }
    }
  };
  std::vector<std::jthread> threads;
  // Starts at 1 because the calling thread works too. If the number of cores is unknown and thus
  // 0, it does everything alone.
  for (std::size_t i = 1; i < std::min<std::size_t>(count, std::thread::hardware_concurrency()); ++i)
    threads.emplace_back(run);
  run();
  // Destroying a jthread joins it, so `failure` can be read without the lock afterwards.
  threads.clear();
  if (failure) std::rethrow_exception(failure);
}

}  // namespace talvora::pipeline
