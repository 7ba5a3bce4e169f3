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
// Replaces the file in one step, so that an interrupted build leaves no incomplete file. Creates missing folders.
void writeFile(const Path& file, const std::string& bytes);
// Parses a file as an outline. Errors contain the file's name.
Outline readOutline(const Path& file);
// Calls `step`. If it throws an error without a location, adds the location of `line`.
template <class Step>
auto addLocationToErrors(const Outline& line, Step step) {
  try {
    return step();
  } catch (const OutlineError&) {
    throw;
  } catch (const std::exception& error) {
    line.fail(error.what());
  }
}

// Returns all files below a folder, sorted by name. If `path` is a file, only returns this file.
std::vector<Path> filesBelow(const Path& path);

// Calls `work` for each index, distributed over all cores. Rethrows the first error after all calls have ended.
void forEachInParallel(std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace talvora::pipeline
