/*
 * Compiles and links a pair of shaders and sets their uniforms by name. Errors in either step are
 * thrown as exceptions, with the compiler's log if there is one. The set() methods share
 * location(), which asks OpenGL for each name only once.
 */
#include "engine/visual/gl/GlProgram.hpp"

#include <epoxy/gl.h>

#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

namespace talvora {
namespace {

GLuint compile(GLenum kind, std::string_view source, std::string_view defines) {
  // The version has to come first in GLSL, so the defines can only follow it.
  const std::string text = "#version 330 core\n" + std::string(defines) + std::string(source);
  const char* start = text.c_str();
  const GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  GLint fine = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
  if (!fine) {
    char log[2048] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw std::runtime_error(std::string("Shader: ") + log);
  }
  return shader;
}

}  // namespace

GlProgram::GlProgram(std::string_view vertexSource, std::string_view fragmentSource, std::string_view defines) {
  const GLuint shaders[] = {compile(GL_VERTEX_SHADER, vertexSource, defines),
                            compile(GL_FRAGMENT_SHADER, fragmentSource, defines)};
  program_ = glCreateProgram();
  for (const GLuint shader : shaders) glAttachShader(program_, shader);
  glLinkProgram(program_);
  // Attached shaders are only marked here. OpenGL frees them together with the program.
  for (const GLuint shader : shaders) glDeleteShader(shader);
  GLint fine = 0;
  glGetProgramiv(program_, GL_LINK_STATUS, &fine);
  if (!fine) throw std::runtime_error("Can't link the shaders");
}

GlProgram::~GlProgram() { glDeleteProgram(program_); }

void GlProgram::use() const { glUseProgram(program_); }

// Also remembers -1, which OpenGL returns for a uniform that the program doesn't have. Setting a
// value at -1 is silently ignored, so variants need no special treatment.
int GlProgram::location(std::string_view name) {
  const auto known = locations_.find(name);
  if (known != locations_.end()) return known->second;
  // A string_view may lack the final zero that OpenGL needs, hence the copy.
  std::string key(name);
  const int location = glGetUniformLocation(program_, key.c_str());
  locations_.emplace(std::move(key), location);
  return location;
}

void GlProgram::set(std::string_view name, int value) { glUniform1i(location(name), value); }
void GlProgram::set(std::string_view name, float value) { glUniform1f(location(name), value); }
void GlProgram::set(std::string_view name, Vec2 value) { glUniform2fv(location(name), 1, glm::value_ptr(value)); }
void GlProgram::set(std::string_view name, Vec3 value) { glUniform3fv(location(name), 1, glm::value_ptr(value)); }
void GlProgram::set(std::string_view name, Vec4 value) { glUniform4fv(location(name), 1, glm::value_ptr(value)); }
void GlProgram::set(std::string_view name, const Mat4& value) {
  // GLM stores matrices by columns, as OpenGL expects, so nothing is transposed.
  glUniformMatrix4fv(location(name), 1, GL_FALSE, glm::value_ptr(value));
}

}  // namespace talvora
