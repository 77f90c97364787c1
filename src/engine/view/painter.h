// Draws lists of shapes with OpenGL.
#pragma once
#include "engine/view/atlas.h"

namespace view {

class Painter {
 public:
  explicit Painter(Atlas::DrawWorld drawWorld);
  // Over what `target` holds; only inside `area` (pixels from above). False while slow pictures are missing.
  bool Draw(const List<Shape>& shapes, const Target& target, const Rect& area, bool allPictures = false);

 private:
  struct Record;
  std::vector<Record> Records(const List<Shape>& shapes, const Rect& area) const;
  void DrawRuns(const std::vector<Record>& records, vec2 size);

  Programs mPrograms;
  GlArray mArray = GlArray::Make();
  GlBuffer mBuffer = GlBuffer::Make();
  Atlas mAtlas;
};

}
