#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Outline.hpp"

namespace talvora::pipeline {

using Path = std::filesystem::path;

// Throws std::runtime_error where the file can't be read.
std::string readFile(const Path& file);
// Makes the folders too. Atomic, so that a build that is broken off leaves no half of a file.
void writeFile(const Path& file, const std::string& bytes);
// Its lines know the file, and so do the mistakes that are found in them.
Outline readOutline(const Path& file);
// What the step throws without a place, such as "there is no colour", becomes a mistake of the line.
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

// All files below the folder, in order of their names; the path itself where it is a file.
std::vector<Path> filesBelow(const Path& path);

// Runs the work for each index on all cores. The first error is thrown when all have ended.
void forEachInParallel(std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace talvora::pipeline
