// Draws lists of shapes with OpenGL.
#pragma once
#include "engine/view/atlas.h"

namespace view {

class Painter {
 public:
  explicit Painter(Atlas& atlas);
  // Over what `target` holds; only inside `area` (pixels from above), with those pictures that the atlas has.
  void Draw(const List<Shape>& shapes, const Target& target, const Rect& area);

 private:
  struct Record;
  std::vector<Record> Records(const List<Shape>& shapes, const Rect& area) const;
  void DrawRuns(const std::vector<Record>& records, vec2 size);

  Atlas& mAtlas;
  Programs mPrograms;
  GlArray mArray = GlArray::Make();
  GlBuffer mBuffer = GlBuffer::Make();
};

}
