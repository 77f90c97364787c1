/*
 * Builds shader programs, textures and render targets and reads targets back. A program joins a
 * shared source with one named file, compiled once for each stage, and Programs keeps one for each
 * pair of name and variant. The functions change OpenGL's global state and leave it so: a new
 * texture stays bound on WORK_UNIT, a new or read target stays the framebuffer, and a program
 * stays in use. Failing to compile, link or complete a target throws a GameError.
 */
#include "engine/view/gl.h"

#include <cmath>

#include "engine/device/files.h"
#include "engine/lang/parse.h"

namespace view {

static std::string ReadShader(const std::string& name) {
  const auto text = ReadFile(AssetFile("shaders/" + name + ".glsl"));
  if (!text) throw GameError("shader not found: " + name);
  return *text;
}

// "PLAIN SURFACE=3" becomes "#define PLAIN 1" and "#define SURFACE 3".
static std::string Defines(const std::string& variant) {
  std::string lines;
  for (const std::string& word : Split(variant, " ")) {
    const std::size_t sign = word.find('=');
    if (!word.empty())
      lines += "#define " + word.substr(0, sign) + " " + (sign == word.npos ? "1" : word.substr(sign + 1)) + "\n";
  }
  return lines;
}

static GLuint CompileStage(GLenum kind, const std::string& name, const std::string& variant) {
  const std::string stage = kind == GL_VERTEX_SHADER ? "#define VERTEX\n#define LINK out\n" : "#define LINK in\n";
  // #version has to come first, and the defines before the code that tests them. The #line makes
  // the compiler's messages count from the named file's first line, not from the top of the joined
  // text.
  const std::string text =
      "#version 330 core\n" + Defines(variant) + stage + ReadShader("common") + "#line 1\n" + ReadShader(name);
  const char* source = text.c_str();
  const GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  GLint fine = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
  if (!fine) {
    char log[2000] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw GameError("shader " + name + ": " + log);
  }
  return shader;
}

Program::Program(const std::string& name, const std::string& variant) : mId(glCreateProgram()) {
  const GLuint stages[] = {CompileStage(GL_VERTEX_SHADER, name, variant),
                           CompileStage(GL_FRAGMENT_SHADER, name, variant)};
  for (const GLuint stage : stages) glAttachShader(mId, stage);
  glLinkProgram(mId);
  for (const GLuint stage : stages) {
    glDetachShader(mId, stage);
    glDeleteShader(stage);
  }
  GLint fine = 0;
  glGetProgramiv(mId, GL_LINK_STATUS, &fine);
  if (!fine) throw GameError("shader " + name + " does not link");
  const GLuint frame = glGetUniformBlockIndex(mId, "Frame");
  if (frame != GL_INVALID_INDEX) glUniformBlockBinding(mId, frame, 0);
  // glUniform calls go to the program in use, so it has to be current before the samplers are set.
  Use();
  // The place in this list is the texture unit, so it has to agree with the constants in gl.h:
  // image is 7 as WORK_UNIT, gridMap 13 as GRID_UNIT. A sampler that a shader lacks has location
  // -1, which OpenGL ignores.
  const char* const units[] = {"skyMap", "noiseMap", "waveMap", "slopeMap", "wakeMap", "mirrorMap", "shadowMap",
                               "image",  "softMap",  "coatMap", "puffMap",  "keptMap", "groundMap", "gridMap"};
  for (int unit = 0; const char* sampler : units) Set(sampler, unit++);
}

const Program& Programs::Use(const std::string& name, const std::string& variant) {
  const auto found = mPrograms.find({name, variant});
  if (found != mPrograms.end()) return found->second.Use();
  // A Program can't be copied or moved, so it is built inside the map, whose entries keep their
  // address.
  return mPrograms.try_emplace({name, variant}, name, variant).first->second.Use();
}

GlTexture MakeTexture(ivec2 size, GLenum format, Filter filter, GLenum wrap) {
  GlTexture texture = GlTexture::Make();
  BindTexture(WORK_UNIT, texture);
  const GLenum parts = format == GL_DEPTH_COMPONENT24 ? GL_DEPTH_COMPONENT : GL_RGBA;
  // Reserves the first level, with undefined contents until something is drawn. With a mipmap
  // filter the smaller levels have to be made before the texture is sampled.
  glTexImage2D(GL_TEXTURE_2D, 0, GLint(format), size.x, size.y, 0, parts, GL_FLOAT, nullptr);
  const GLint small = filter == Filter::Mipmaps         ? GL_LINEAR_MIPMAP_LINEAR
                      : filter == Filter::NearestMipmap ? GL_LINEAR_MIPMAP_NEAREST
                                                        : GL_LINEAR;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, small);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GLint(wrap));
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GLint(wrap));
  return texture;
}

void BindTexture(int unit, GLuint texture, GLenum kind) {
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(kind, texture);
}

void Target::Begin() const {
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glViewport(0, 0, size.x, size.y);
}

Target MakeTarget(ivec2 size, GLenum format, bool withDepth, Filter filter) {
  Target target{GlFrame::Make(), MakeTexture(size, format, filter), {}, size};
  glBindFramebuffer(GL_FRAMEBUFFER, target.frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target.colour, 0);
  if (withDepth) {
    target.depth = MakeTexture(size, GL_DEPTH_COMPONENT24);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, target.depth, 0);
  }
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    throw GameError("a render target is incomplete");
  return target;
}

Image ReadPixels(const Target& target) {
  Image image{target.size, std::vector<std::uint32_t>(std::size_t(target.size.x) * target.size.y)};
  target.Begin();
  glPixelStorei(GL_PACK_ALIGNMENT, 4);
  for (int row = 0; row < target.size.y; ++row)   // OpenGL's first row is the lowest
    glReadPixels(0, target.size.y - 1 - row, target.size.x, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                 &image.pixels[std::size_t(row) * target.size.x]);
  return image;
}

void ScissorTo(const Rect& area, const Target& target) {
  // `area` counts y from above, OpenGL from below, and rounding goes outwards so that partly
  // covered pixels are included: in a height of 100, y 10.5 and h 20 give low 69 and high 90, 21
  // lines.
  const int left = int(std::floor(area.x)), low = int(std::floor(target.size.y - area.y - area.h));
  const int right = int(std::ceil(area.x + area.w)), high = int(std::ceil(target.size.y - area.y));
  glEnable(GL_SCISSOR_TEST);
  glScissor(left, low, right - left, high - low);
}

}
