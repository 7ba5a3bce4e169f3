#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/base/Math.hpp"

namespace talvora {

// A vertex shader and a fragment shader. `defines` are inserted in front of both sources, to compile variants of them.
class GlProgram {
 public:
  GlProgram(std::string_view vertexSource, std::string_view fragmentSource, std::string_view defines = {});
  ~GlProgram();
  GlProgram(const GlProgram&) = delete;
  GlProgram& operator=(const GlProgram&) = delete;

  void use() const;
  // Sets a uniform, unless this variant doesn't have it. Call use() first.
  void set(std::string_view name, int value);
  void set(std::string_view name, float value);
  void set(std::string_view name, Vec2 value);
  void set(std::string_view name, Vec3 value);
  void set(std::string_view name, Vec4 value);
  void set(std::string_view name, const Mat4& value);

 private:
  int location(std::string_view name);

  unsigned program_ = 0;
  std::map<std::string, int, std::less<>> locations_;
};

}  // namespace talvora
