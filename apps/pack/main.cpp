/*
 * Runs the Packer on two folders; returns 2 for wrong usage and 1 after an exception.
 */
#include <iostream>

#include "pipeline/packer/Packer.hpp"

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "usage: pack SOURCES OUTPUT\n";
    return 2;
  }
  try {
    talvora::pipeline::Packer(arguments[1], arguments[2]).run();
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
