// Small owners for OpenGL objects: programs, textures, render targets.
#pragma once
#include <epoxy/gl.h>

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/view/image.h"
#include "engine/view/shape.h"

namespace view {

enum class GlKind { Texture, Buffer, Frame, Array };

// One OpenGL name, deleted with its owner.
template <GlKind kind>
class GlObject {
 public:
  GlObject() = default;
  GlObject(GlObject&& other) noexcept : mId(std::exchange(other.mId, 0)) {}
  GlObject& operator=(GlObject&& other) noexcept {
    std::swap(mId, other.mId);
    return *this;
  }
  ~GlObject() {
    if (!mId) return;
    if constexpr (kind == GlKind::Texture) glDeleteTextures(1, &mId);
    if constexpr (kind == GlKind::Buffer) glDeleteBuffers(1, &mId);
    if constexpr (kind == GlKind::Frame) glDeleteFramebuffers(1, &mId);
    if constexpr (kind == GlKind::Array) glDeleteVertexArrays(1, &mId);
  }
  static GlObject Make() {
    GlObject object;
    if constexpr (kind == GlKind::Texture) glGenTextures(1, &object.mId);
    if constexpr (kind == GlKind::Buffer) glGenBuffers(1, &object.mId);
    if constexpr (kind == GlKind::Frame) glGenFramebuffers(1, &object.mId);
    if constexpr (kind == GlKind::Array) glGenVertexArrays(1, &object.mId);
    return object;
  }
  operator GLuint() const { return mId; }

 private:
  GLuint mId = 0;
};
using GlTexture = GlObject<GlKind::Texture>;
using GlBuffer = GlObject<GlKind::Buffer>;
using GlFrame = GlObject<GlKind::Frame>;
using GlArray = GlObject<GlKind::Array>;

// One shader file holds both stages. `variant` lists words that are defined while it is compiled ("PLAIN SURFACE=3");
// the vertex stage has VERTEX too.
class Program {
 public:
  explicit Program(const std::string& name, const std::string& variant = "");
  Program(const Program&) = delete;
  ~Program() { glDeleteProgram(mId); }

  const Program& Use() const {
    glUseProgram(mId);
    return *this;
  }
  const Program& Set(const char* name, int value) const {
    glUniform1i(At(name), value);
    return *this;
  }
  const Program& Set(const char* name, float value) const {
    glUniform1f(At(name), value);
    return *this;
  }
  const Program& Set(const char* name, vec2 v) const {
    glUniform2f(At(name), v.x, v.y);
    return *this;
  }
  const Program& Set(const char* name, vec3 v) const {
    glUniform3f(At(name), v.x, v.y, v.z);
    return *this;
  }
  const Program& Set(const char* name, vec4 v) const {
    glUniform4f(At(name), v.x, v.y, v.z, v.w);
    return *this;
  }
  const Program& Set(const char* name, const mat4& m) const {
    glUniformMatrix4fv(At(name), 1, GL_FALSE, &m[0][0]);
    return *this;
  }
  const Program& Set(const char* name, const std::vector<vec4>& v) const {
    glUniform4fv(At(name), GLsizei(v.size()), reinterpret_cast<const float*>(v.data()));
    return *this;
  }

 private:
  GLint At(const char* name) const { return glGetUniformLocation(mId, name); }
  GLuint mId;
};

// Compiled when first needed.
class Programs {
 public:
  const Program& Use(const std::string& name, const std::string& variant = "");

 private:
  std::map<std::pair<std::string, std::string>, Program> mPrograms;
};

enum class Filter { Linear, Mipmaps, NearestMipmap };   // the last: a third less work, a little softer

// Textures that stay bound have units of their own; everything else happens on this one.
constexpr int WORK_UNIT = 7, COAT_UNIT = 9, PUFF_UNIT = 10, KEPT_UNIT = 11, GROUND_UNIT = 12, GRID_UNIT = 13;

GlTexture MakeTexture(ivec2 size, GLenum format, Filter filter = Filter::Linear, GLenum wrap = GL_CLAMP_TO_EDGE);
void BindTexture(int unit, GLuint texture, GLenum kind = GL_TEXTURE_2D);

struct Target {
  GlFrame frame;   // none: the window itself
  GlTexture colour, depth;
  ivec2 size{0};

  void Begin() const;   // draw into it, over its whole size
};

Target MakeTarget(ivec2 size, GLenum format, bool withDepth = false, Filter filter = Filter::Linear);
Image ReadPixels(const Target& target);
void ScissorTo(const Rect& area, const Target& target);   // pixels from above; glDisable(GL_SCISSOR_TEST) ends it

}
