// The texture that holds the pixels of all pictures in use. Small ones are painted in the frame that needs them, large
// ones and those for which it has no time in the studio: they fade in a little later.
#pragma once
#include "engine/lang.h"
#include "engine/view/gl.h"
#include "engine/view/pictures.h"
#include "engine/view/shelves.h"
#include "engine/view/studio.h"

namespace view {

class Atlas {
 public:
  // Without a studio every picture is painted at once.
  explicit Atlas(DrawWorld drawWorld, std::unique_ptr<Studio> studio = nullptr)
      : mDrawWorld(std::move(drawWorld)), mStudio(std::move(studio)) {}
  void Load(const List<Shape>& shapes);      // for the next frame
  void LoadAll(const List<Shape>& shapes);   // now, however long it takes
  bool Has(PictureId picture) const { return picture < mEntries.size() && mEntries[picture].present; }
  float Shown(PictureId picture) const;       // from 0 to 1 while it fades in
  bool IsChanging(PictureId picture) const;   // it came, or fades in
  vec4 PartOf(PictureId picture) const;       // texture coordinates: left, top, right, bottom
  GLuint Texture() const { return mTexture; }

 private:
  struct Entry {
    ivec2 corner{0}, size{0};
    int version = 0;
    int used = 0, came = 0;   // the drawing that needed it last, and the one that had it first
    bool present = false;
    bool isLate = false;   // it was drawn without it
    long Texels() const { return long(size.x + 1) * (size.y + 4); }
  };
  List<PictureId> Missing(const List<Shape>& shapes);
  void TakeFinished();   // from the studio
  void Paint(PictureId picture);
  void Add(PictureId picture, int version, const Image& image);
  bool MakeRoom(ivec2 size);
  bool Repack(int edge, ivec2 size);

  static constexpr int kSmallest = 1024, kUsual = 4096, kLargest = 8192, kFading = 8;   // kFading: drawings
  DrawWorld mDrawWorld;
  Shelves mShelves{kSmallest};
  GlTexture mTexture;
  int mDrawing = kFading;
  List<Entry> mEntries;
  std::unique_ptr<Studio> mStudio;
};

}
