/*
 * Keeps painted pictures together in one OpenGL texture and tells where each lies. Load goes first
 * for each drawing: Missing counts it and lists what is absent or outdated, small pictures are
 * painted at once, and the rest goes to the studio, if there is one, to be fetched by a later
 * Load. Everything enters through Add, which calls MakeRoom when the shelves are full. That can
 * drop pictures and move the others to a new texture, so places from PartOf hold only until the
 * next load.
 */
#include "engine/view/atlas.h"

#include <chrono>

#include "engine/view/world.h"

namespace view {

// Marks all that is shown as used, and returns what isn't there.
List<PictureId> Atlas::Missing(const List<Shape>& shapes) {
  if (!mTexture) mTexture = MakeTexture(ivec2(kSmallest), GL_RGBA8);
  // This count is the clock for both use and fading.
  ++mDrawing;
  List<PictureId> missing;
  for (const Shape& shape : shapes) {
    if (!shape.picture) continue;
    if (shape.picture >= mEntries.size()) mEntries.resize(shape.picture + 1);
    Entry& entry = mEntries[shape.picture];
    const bool isCurrent = entry.present && entry.version == VersionOf(shape.picture);
    // The mark set below keeps a picture that several shapes share from being listed twice. An
    // outdated one stays present, so its old version can be shown until the new one is there.
    if (!isCurrent && entry.used != mDrawing) missing.push_back(shape.picture);
    entry.used = mDrawing;
  }
  return missing;
}

void Atlas::Load(const List<Shape>& shapes) {
  using Clock = std::chrono::steady_clock;
  constexpr auto kPatience = std::chrono::milliseconds(8);
  constexpr int kLarge = 200 * 200;   // pixels
  const List<PictureId> missing = Missing(shapes);
  // After Missing, which counts the drawing, and before the loop, which skips what has just come
  // in.
  if (mStudio) TakeFinished();
  List<PictureId> late;
  const auto start = Clock::now();
  for (const PictureId picture : missing) {
    const PictureSource& source = SourceOf(picture);
    const Entry& entry = mEntries[picture];
    if (entry.present && entry.version == VersionOf(picture)) continue;   // just finished
    const bool isLarge = source.world || source.size.x * source.size.y > kLarge;
    // Read before Paint, as Add overwrites the whole entry.
    const bool isLate = entry.isLate;
    // Small pictures wait for the studio too once 8 milliseconds are spent. Urgent ones never
    // wait, and without a studio none do.
    if (!mStudio || source.isUrgent || (!isLarge && Clock::now() - start < kPatience)) {
      Paint(picture);
      // Add shows a picture in full at once; one that was missed for a while fades in instead.
      if (isLate) mEntries[picture].came = mDrawing;
    } else {
      mEntries[picture].isLate = true;
      late.push_back(picture);
    }
  }
  if (mStudio) mStudio->Want(late);
}

void Atlas::TakeFinished() {
  for (const Studio::Work& work : mStudio->TakeFinished()) {
    // The picture has changed since it was ordered, so this version is of no use.
    if (work.version != VersionOf(work.picture)) continue;
    Entry& entry = mEntries[work.picture];
    // A new picture starts to fade in now, while a new version of one already present goes on from
    // where it was. This is read before Add sets it anew.
    const int came = entry.present ? entry.came : mDrawing;
    if (work.image)
      Add(work.picture, work.version, work.image);
    else
      Paint(work.picture);
    entry.came = came;
  }
}

void Atlas::LoadAll(const List<Shape>& shapes) {
  for (const PictureId picture : Missing(shapes)) Paint(picture);
  for (const Shape& shape : shapes)
    if (shape.picture) mEntries[shape.picture].came = mDrawing - kFading;
}

void Atlas::Paint(PictureId picture) {
  const Image image = Painted(SourceOf(picture), mDrawWorld);
  // An empty image becomes one clear pixel, so the picture counts as present and isn't painted
  // again for each drawing.
  Add(picture, VersionOf(picture), image ? image : Image{ivec2(1), {0}});
}

void Atlas::Add(PictureId picture, int version, const Image& image) {
  std::optional<ivec2> corner = mShelves.Place(image.size);
  if (!corner && MakeRoom(image.size)) corner = mShelves.Place(image.size);
  if (!corner) return LogWarn(App, "no room in the atlas for {0} x {1} pixels", image.size.x, image.size.y);
  mEntries[picture] = {*corner, image.size, version, mDrawing, mDrawing - kFading, true};
  BindTexture(WORK_UNIT, mTexture);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
  glTexSubImage2D(GL_TEXTURE_2D, 0, corner->x, corner->y, image.size.x, image.size.y, GL_RGBA, GL_UNSIGNED_BYTE,
                  image.pixels.data());
}

float Atlas::Shown(PictureId picture) const {
  // If fading took 10 drawings, the first would show 0.1 and the tenth all of it.
  return std::min(1.f, float(mDrawing - mEntries[picture].came + 1) / kFading);
}
bool Atlas::IsChanging(PictureId picture) const { return Has(picture) && mDrawing - mEntries[picture].came < kFading; }

// What hasn't been used for longest goes first, until half of the texture is free. It grows for what was shown lately,
// and beyond its usual size only for what is shown right now.
bool Atlas::MakeRoom(ivec2 size) {
  constexpr int kLately = 120;   // drawings
  List<Entry*> present;
  for (Entry& entry : mEntries)
    if (entry.present) present.push_back(&entry);
  Sort(present, [](const Entry* a, const Entry* b) { return a->used > b->used; });
  long now = long(size.x) * size.y, lately = now;
  for (const Entry* entry : present) {
    if (entry->used == mDrawing) now += entry->Texels();
    if (entry->used > mDrawing - kLately) lately += entry->Texels();
  }
  const auto half = [](int edge) { return long(edge) * edge / 2; };
  // Doubles until half the area holds what is needed: 600000 texels don't fit in half of 1024 x
  // 1024, which is 524288, so the edge becomes 2048.
  int edge = mShelves.Edge();
  while (edge < kLargest && (edge < kUsual ? lately : now) > half(edge)) edge *= 2;
  long left = half(edge) - long(size.x) * size.y;
  for (Entry* entry : present) {
    left -= entry->Texels();
    // The list runs from the latest used to the oldest and the rest only shrinks, so after the
    // first that doesn't fit all older ones go too. What this drawing shows stays in any case.
    entry->present = left >= 0 || entry->used == mDrawing;
  }
  // Even half the area can be too little when shapes fit badly, so larger edges are tried. Packing
  // anew at the same edge also closes gaps.
  for (; edge <= kLargest; edge *= 2)
    if (Repack(edge, size)) return true;
  return false;
}

bool Atlas::Repack(int edge, ivec2 size) {
  List<Entry*> kept;
  for (Entry& entry : mEntries)
    if (entry.present) kept.push_back(&entry);
  // Pictures of like height come next to each other, which wastes less of a shelf.
  Sort(kept, [](const Entry* a, const Entry* b) { return a->size.y > b->size.y; });
  Shelves shelves(edge);
  List<ivec2> corners;
  for (const Entry* entry : kept) {
    const auto corner = shelves.Place(entry->size);
    if (!corner) return false;
    corners.push_back(*corner);
  }
  // Tried on a copy, because Add takes the real place afterwards. Up to here nothing has changed,
  // so a failure leaves texture and corners as they were.
  if (!Shelves(shelves).Place(size)) return false;
  GlTexture texture = MakeTexture(ivec2(edge), GL_RGBA8);
  const GlFrame frame = GlFrame::Make();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, mTexture, 0);
  for (std::size_t i = 0; i < kept.size(); ++i) {
    const ivec2 from = kept[i]->corner, to = corners[i], size = kept[i]->size;
    // Copies from the old texture, attached to the frame, to the one now bound, so nothing has to
    // be painted again.
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, to.x, to.y, from.x, from.y, size.x, size.y);
    kept[i]->corner = to;
  }
  mTexture = std::move(texture);
  mShelves = shelves;
  return true;
}

vec4 Atlas::PartOf(PictureId picture) const {
  const Entry& entry = mEntries[picture];
  // Divided by the edge, so the same corner gives another result once the texture has grown.
  return vec4(entry.corner, entry.corner + entry.size) / float(mShelves.Edge());
}

}
