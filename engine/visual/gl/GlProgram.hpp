#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/base/Math.hpp"

namespace talvora {

// A linked pair of shaders. `defines` are lines that are put before both, so that one source has several variants.
class GlProgram {
 public:
  GlProgram(std::string_view vertexSource, std::string_view fragmentSource, std::string_view defines = {});
  ~GlProgram();
  GlProgram(const GlProgram&) = delete;
  GlProgram& operator=(const GlProgram&) = delete;

  void use() const;
  // The program must be in use. Names that the variant doesn't have are passed over.
  void set(std::string_view name, int value);
  void set(std::string_view name, float value);
  void set(std::string_view name, Vec2 value);
  void set(std::string_view name, Vec3 value);
  void set(std::string_view name, Vec4 value);
  void set(std::string_view name, const Mat4& value);

 private:
  int place(std::string_view name);

  unsigned program_ = 0;
  std::map<std::string, int, std::less<>> places_;
};

}  // namespace talvora
