#include "engine/view/atlas.h"

#include "engine/view/world.h"

namespace view {

bool Atlas::Load(const List<Shape>& shapes, bool all) {
  if (!mTexture) mTexture = MakeTexture(ivec2(kSmallest), GL_RGBA8);
  ++mDrawing;
  List<PictureId> missing;
  for (const Shape& shape : shapes) {
    if (!shape.picture) continue;
    if (shape.picture >= mEntries.size()) mEntries.resize(shape.picture + 1);
    Entry& entry = mEntries[shape.picture];
    const bool current = entry.present && entry.version == VersionOf(shape.picture);
    if (!current && entry.used != mDrawing) missing.push_back(shape.picture);
    entry.used = mDrawing;
  }
  bool complete = true, slowDone = false;
  for (const PictureId picture : missing) {
    const bool slow = bool(SourceOf(picture).world);
    if (slow && slowDone && !all)
      complete = false;
    else
      Add(picture);
    slowDone |= slow;
  }
  return complete;
}

Image Atlas::Draw(PictureId picture) const {
  const PictureSource& source = SourceOf(picture);
  Image image;
  Guard("a picture", [&] {
    image = source.world ? mDrawWorld(source.world(), source.size) : source.draw();
    if (source.paint) source.paint(image);
    if (source.world)
      for (std::uint32_t& pixel : image.pixels) pixel |= 0xff000000;
  });
  return image ? image : Image{ivec2(1), {0}};
}

void Atlas::Add(PictureId picture) {
  const Image image = Draw(picture);
  std::optional<ivec2> corner = mShelves.Place(image.size);
  if (!corner && MakeRoom(image.size)) corner = mShelves.Place(image.size);
  if (!corner) return LogWarn(App, "no room in the atlas for {0} x {1} pixels", image.size.x, image.size.y);
  mEntries[picture] = {*corner, image.size, VersionOf(picture), mDrawing, true};
  BindTexture(WORK_UNIT, mTexture);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
  glTexSubImage2D(GL_TEXTURE_2D, 0, corner->x, corner->y, image.size.x, image.size.y, GL_RGBA, GL_UNSIGNED_BYTE,
                  image.pixels.data());
}

// Drops what hasn't been shown lately. Where that frees too little, the texture grows.
bool Atlas::MakeRoom(ivec2 size) {
  constexpr int kLately = 120;   // drawings
  long needed = 0;
  for (Entry& entry : mEntries) {
    entry.present = entry.present && entry.used > mDrawing - kLately;
    if (entry.present) needed += long(entry.size.x + 1) * (entry.size.y + 4);
  }
  int edge = mShelves.Edge();
  if (needed > long(edge) * edge / 2) edge *= 2;
  for (; edge <= kLargest; edge *= 2)
    if (Repack(edge, size)) return true;
  return false;
}

bool Atlas::Repack(int edge, ivec2 size) {
  List<Entry*> kept;
  for (Entry& entry : mEntries)
    if (entry.present) kept.push_back(&entry);
  Sort(kept, [](const Entry* a, const Entry* b) { return a->size.y > b->size.y; });
  Shelves shelves(edge);
  List<ivec2> corners;
  for (const Entry* entry : kept) {
    const auto corner = shelves.Place(entry->size);
    if (!corner) return false;
    corners.push_back(*corner);
  }
  if (!Shelves(shelves).Place(size)) return false;
  GlTexture texture = MakeTexture(ivec2(edge), GL_RGBA8);
  const GlFrame frame = GlFrame::Make();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, mTexture, 0);
  for (std::size_t i = 0; i < kept.size(); ++i) {
    const ivec2 from = kept[i]->corner, to = corners[i], size = kept[i]->size;
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, to.x, to.y, from.x, from.y, size.x, size.y);
    kept[i]->corner = to;
  }
  mTexture = std::move(texture);
  mShelves = shelves;
  return true;
}

vec4 Atlas::PartOf(PictureId picture) const {
  const Entry& entry = mEntries[picture];
  return vec4(entry.corner, entry.corner + entry.size) / float(mShelves.Edge());
}

}
