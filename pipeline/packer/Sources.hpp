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
// Mistakes are thrown as std::runtime_error with the file's name before them.
Outline readOutline(const Path& file);
template <class Step>
void withFileName(const Path& file, Step step) {
  try {
    step();
  } catch (const OutlineError& error) {
    throw std::runtime_error(file.string() + ":" + error.what());
  }
}

// All files below the folder, in order of their names; the path itself where it is a file.
std::vector<Path> filesBelow(const Path& path);

// Runs the work for each index on all cores. The first error is thrown when all have ended.
void forEachInParallel(std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace talvora::pipeline
