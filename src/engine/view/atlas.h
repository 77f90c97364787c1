// The texture that holds the pixels of all pictures in use.
#pragma once
#include "engine/lang.h"
#include "engine/view/gl.h"
#include "engine/view/pictures.h"
#include "engine/view/shelves.h"

namespace view {

class Atlas {
 public:
  using DrawWorld = std::function<Image(const World&, ivec2 size)>;
  explicit Atlas(DrawWorld drawWorld) : mDrawWorld(std::move(drawWorld)) {}
  // Makes sure that all pictures are there. 3D scenes come one at a time unless `all` is set: false while some are
  // missing.
  bool Load(const List<Shape>& shapes, bool all);
  bool Has(PictureId picture) const { return picture < mEntries.size() && mEntries[picture].present; }
  vec4 PartOf(PictureId picture) const;   // texture coordinates: left, top, right, bottom
  GLuint Texture() const { return mTexture; }

 private:
  struct Entry {
    ivec2 corner{0}, size{0};
    int version = 0, used = 0;   // `used`: the latest drawing that needed it
    bool present = false;
  };
  Image Draw(PictureId picture) const;
  void Add(PictureId picture);
  bool MakeRoom(ivec2 size);
  bool Repack(int edge, ivec2 size);

  static constexpr int kSmallest = 1024, kLargest = 8192;
  DrawWorld mDrawWorld;
  Shelves mShelves{kSmallest};
  GlTexture mTexture;
  int mDrawing = 0;
  List<Entry> mEntries;
};

}
