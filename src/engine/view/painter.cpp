#include "engine/view/painter.h"

#include <cmath>
#include <cstddef>

namespace view {

// A shape as the shader reads it.
struct Painter::Record {
  Rect rect;
  vec4 form, turn, picture;   // see ui.glsl
  Rect clip;
  vec2 alphaClipSoft;
  Colour from, to, edge;
  std::uint32_t flags;   // 1: the gradient runs to the right; 2: grey; 4: has a picture
};

Painter::Painter(Atlas::DrawWorld drawWorld) : mAtlas(std::move(drawWorld)) {
  glBindVertexArray(mArray);
  glBindBuffer(GL_ARRAY_BUFFER, mBuffer);
  const auto attribute = [](GLuint index, int parts, GLenum type, std::size_t offset) {
    const void* start = reinterpret_cast<const void*>(offset);
    if (type == GL_UNSIGNED_INT)
      glVertexAttribIPointer(index, parts, type, sizeof(Record), start);
    else
      glVertexAttribPointer(index, parts, type, type == GL_UNSIGNED_BYTE, sizeof(Record), start);
    glEnableVertexAttribArray(index);
    glVertexAttribDivisor(index, 1);
  };
  attribute(0, 4, GL_FLOAT, offsetof(Record, rect));
  attribute(1, 4, GL_FLOAT, offsetof(Record, form));
  attribute(2, 4, GL_FLOAT, offsetof(Record, turn));
  attribute(3, 4, GL_FLOAT, offsetof(Record, picture));
  attribute(4, 4, GL_UNSIGNED_BYTE, offsetof(Record, from));
  attribute(5, 4, GL_UNSIGNED_BYTE, offsetof(Record, to));
  attribute(6, 1, GL_UNSIGNED_INT, offsetof(Record, flags));
  attribute(7, 4, GL_UNSIGNED_BYTE, offsetof(Record, edge));
  attribute(8, 4, GL_FLOAT, offsetof(Record, clip));
  attribute(9, 2, GL_FLOAT, offsetof(Record, alphaClipSoft));
}

std::vector<Painter::Record> Painter::Records(const List<Shape>& shapes, const Rect& area) const {
  std::vector<Record> records;
  records.reserve(shapes.size());
  for (const Shape& s : shapes) {
    const Rect seen = BoundsOf(s).Common(area);
    if (seen.w <= 0 || seen.h <= 0 || (s.picture && !mAtlas.Has(s.picture))) continue;
    vec4 picture(0);
    if (s.picture) {
      const vec4 whole = mAtlas.PartOf(s.picture);
      const vec2 corner(whole), size = vec2(whole.z, whole.w) - corner;
      picture = vec4(corner + size * vec2(s.part.x, s.part.y),
                     corner + size * vec2(s.part.x + s.part.w, s.part.y + s.part.h));
    }
    const std::uint32_t flags = s.fill.across | s.grey << 1 | (s.picture != 0) << 2;
    records.push_back({s.rect,
                       {s.radius, s.border, s.soft, s.skew},
                       {s.turn, s.from, s.sweep, s.ring},
                       picture,
                       s.clip,
                       {s.alpha, s.clipSoft},
                       s.fill.from,
                       s.fill.to,
                       s.edge,
                       flags});
  }
  return records;
}

bool Painter::Draw(const List<Shape>& shapes, const Target& target, const Rect& area, bool allPictures) {
  const bool complete = mAtlas.Load(shapes, allPictures);
  const std::vector<Record> records = Records(shapes, area);
  target.Begin();
  BindTexture(WORK_UNIT, mAtlas.Texture());
  glBindVertexArray(mArray);
  glBindBuffer(GL_ARRAY_BUFFER, mBuffer);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(records.size() * sizeof(Record)), records.data(), GL_STREAM_DRAW);
  glEnable(GL_BLEND);
  ScissorTo(area, target);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  mProgram.Use().Set("size", vec2(target.size));
  glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(records.size()));
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_BLEND);
  return complete;
}

}
