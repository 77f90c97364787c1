/*
 * Draws flat shapes as instanced quads, one record for each shape. Draw has Records drop what
 * can't be seen and pack the rest, uploads the records in one go, and lets DrawRuns split them
 * into draw calls by shader variant. The order of the shapes is kept throughout, since later ones
 * blend over earlier ones. The attribute layout set up in the constructor must match Record field
 * by field.
 */
#include "engine/view/painter.h"

#include <cmath>
#include <cstddef>

namespace view {

// A shape as the shader reads it.
struct Painter::Record {
  Rect rect;
  vec4 form, turn, picture;   // see ui.glsl
  Rect clip;
  vec2 alphaClipSoft, hub;
  Colour from, to, edge;
  enum { Across = 1, Grey = 2, HasPicture = 4 };   // Across: the gradient runs to the right
  std::uint32_t flags;

  bool IsRounded() const { return form.x > 0; }
  bool IsSector() const { return turn.z < 1; }   // less than the whole turn
};

// The array object remembers mBuffer for each attribute, so Draw can refill that buffer without
// setting the pointers again. A divisor of 1 advances them once per shape rather than once per
// corner.
Painter::Painter(Atlas& atlas) : mAtlas(atlas) {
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
  attribute(10, 2, GL_FLOAT, offsetof(Record, hub));
}

std::vector<Painter::Record> Painter::Records(const List<Shape>& shapes, const Rect& area) const {
  std::vector<Record> records;
  records.reserve(shapes.size());
  for (const Shape& s : shapes) {
    const Rect seen = BoundsOf(s).Common(area);
    // A shape whose picture the atlas lacks is left out altogether, not drawn without it.
    if (seen.w <= 0 || seen.h <= 0 || (s.picture && !mAtlas.Has(s.picture))) continue;
    vec4 picture(0);
    if (s.picture) {
      const vec4 whole = mAtlas.PartOf(s.picture);
      const vec2 corner(whole), size = vec2(whole.z, whole.w) - corner;
      // `part` is a fraction of the picture: if that spans 0.2 to 0.6 in the atlas, x = 0.5 and w
      // = 0.5 select 0.4 to 0.6.
      picture = vec4(corner + size * vec2(s.part.x, s.part.y),
                     corner + size * vec2(s.part.x + s.part.w, s.part.y + s.part.h));
    }
    const std::uint32_t flags =
        (s.fill.across ? Record::Across : 0) | (s.grey ? Record::Grey : 0) | (s.picture ? Record::HasPicture : 0);
    // The values follow the order of the fields in Record, so both must change together.
    records.push_back({s.rect,
                       {s.radius, s.border, s.soft, s.skew},
                       {s.turn, s.from, s.sweep, s.ring},
                       picture,
                       s.clip,
                       {s.picture ? s.alpha * mAtlas.Shown(s.picture) : s.alpha, s.clipSoft},
                       s.hub,
                       s.fill.from,
                       s.fill.to,
                       s.edge,
                       flags});
  }
  return records;
}

// The program that does no more than a shape needs; see ui.glsl.
static const char* VariantFor(bool picture, bool rounded, bool sector) {
  // Sectors and rounded pictures need the general program; a rounded shape without a picture still
  // counts as a box.
  return sector ? "" : picture && !rounded ? "PICTURE" : picture ? "" : "BOX";
}

// Shapes of one kind that follow each other share a draw call with a program of their own, if they are large enough to
// make up for it; all others share the general one.
void Painter::DrawRuns(const std::vector<Record>& records, vec2 size) {
  constexpr float kWorthwhile = 16000;   // pixels
  struct Run {
    std::string variant;
    std::size_t first, end;
  };
  std::vector<Run> runs;
  // Without base instances a draw can't begin at a later record. Then each stretch falls back to
  // the general program, and they all merge into one run that starts at 0.
  static const bool anyStart = epoxy_gl_version() >= 42 || epoxy_has_gl_extension("GL_ARB_base_instance");
  for (std::size_t first = 0, end; first < records.size(); first = end) {
    const auto variantOf = [&](std::size_t i) {
      return VariantFor(records[i].flags & Record::HasPicture, records[i].IsRounded(), records[i].IsSector());
    };
    const std::string variant = variantOf(first);
    float area = 0;
    for (end = first; end < records.size() && variantOf(end) == variant; ++end)
      area += records[end].rect.w * records[end].rect.h;
    // The area is that of the whole rectangles, before clipping. A box of 200 by 100 pixels earns
    // its own run; a following picture of 50 by 50 and a small sector after it share a general
    // one.
    const std::string chosen = area > kWorthwhile && anyStart ? variant : "";
    if (!runs.empty() && runs.back().variant == chosen)
      runs.back().end = end;
    else
      runs.push_back({chosen, first, end});
  }
  for (const Run& run : runs) {
    mPrograms.Use("ui", run.variant).Set("size", size);
    const GLsizei count = GLsizei(run.end - run.first);
    // This plain call also serves drivers without base instances, where it is the only one
    // reached.
    if (run.first == 0)
      glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, count);
    else
      glDrawArraysInstancedBaseInstance(GL_TRIANGLE_STRIP, 0, 4, count, GLuint(run.first));
  }
}

void Painter::Draw(const List<Shape>& shapes, const Target& target, const Rect& area) {
  const std::vector<Record> records = Records(shapes, area);
  target.Begin();
  BindTexture(WORK_UNIT, mAtlas.Texture());
  glBindVertexArray(mArray);
  glBindBuffer(GL_ARRAY_BUFFER, mBuffer);
  // Replaces the whole buffer, so records from an earlier call need not be waited for or kept.
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(records.size() * sizeof(Record)), records.data(), GL_STREAM_DRAW);
  glEnable(GL_BLEND);
  ScissorTo(area, target);
  // Expects colours already multiplied by their alpha.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  DrawRuns(records, target.size);
  // Scissor and blending are switched off again, so they don't leak into whatever is drawn next.
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_BLEND);
}

}
