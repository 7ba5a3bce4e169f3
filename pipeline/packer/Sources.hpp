#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Outline.hpp"

namespace talvora::pipeline {

using Path = std::filesystem::path;

// Throws std::runtime_error if the file can't be read.
std::string readFile(const Path& file);
// Creates missing folders. Replaces the file in one step, so that an interrupted build leaves no incomplete file.
void writeFile(const Path& file, const std::string& bytes);
// Errors in the outline will contain the file's name.
Outline readOutline(const Path& file);
// Runs `step`. Adds the line's location to errors that have none, such as "there is no colour".
template <class Step>
auto atLine(const Outline& line, Step step) {
  try {
    return step();
  } catch (const OutlineError&) {
    throw;
  } catch (const std::exception& error) {
    line.fail(error.what());
  }
}

// Returns all files below the folder, sorted by name. If `path` is a file, returns only that.
std::vector<Path> filesBelow(const Path& path);

// Calls `work` for each index, on all cores. Rethrows the first error when all calls have ended.
void forEachInParallel(std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace talvora::pipeline
