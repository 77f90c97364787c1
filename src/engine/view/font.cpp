/*
 * Takes letters from an installed font file: how far the pen moves and, cached by look, a picture
 * with its place. LetterWidth loads a letter just for its advance. PictureOf measures the shaped
 * outline at once and registers a picture whose pixels DrawLetter makes when the callback runs, by
 * building the same outline again. The face and its current size belong to one thread, so the two
 * steps need not share a thread.
 */
#include "engine/view/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "engine/view/pictures.h"

namespace view {

namespace {
struct Font {
  Font() {
    static const char* const kFiles[] = {"/usr/share/fonts/truetype/wqy/wqy-microhei.ttc",
                                         "/usr/share/fonts/wenquanyi/wqy-microhei/wqy-microhei.ttc",
                                         "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc"};
    if (FT_Init_FreeType(&library)) throw GameError("FreeType does not start");
    for (const char* file : kFiles)
      if (!FT_New_Face(library, file, 0, &face)) return;
    throw GameError("no font with Chinese letters: install fonts-wqy-microhei");
  }
  ~Font() { FT_Done_FreeType(library); }
  Font(const Font&) = delete;

  FT_Library library;
  FT_Face face;
};
}

FT_Face FontFace() {
  thread_local const Font font;
  return font.face;
}

// The usual font has some letters without a shape; others look the same.
static char32_t Drawn(char32_t code) {
  static constexpr std::pair<char32_t, char32_t> kAlike[] = {{U'Ⅴ', U'V'}, {U'Ⅹ', U'X'}, {U'∼', U'~'}, {U'ǎ', U'ă'},
                                                             {U'ǐ', U'ĭ'}, {U'ǒ', U'ŏ'}, {U'ǔ', U'ŭ'}};
  for (const auto& [blank, other] : kAlike)
    if (code == blank) return other;
  return code;
}

bool HasLetter(char32_t code) { return FT_Get_Char_Index(FontFace(), Drawn(code)) != 0; }
bool LoadLetter(FT_Face face, char32_t code, int flags) { return !FT_Load_Char(face, Drawn(code), flags); }

static FT_Face FontAt(float size) {
  const FT_Face face = FontFace();
  thread_local float current = 0;
  // At 72 dots per inch a point is a pixel, and FreeType counts in 1/64: 16.5 becomes 1056.
  // `current` has to mirror the face's size, or a needed change would be skipped.
  if (size != current) FT_Set_Char_Size(face, 0, FT_F26Dot6(size * 64), 72, 72);
  current = size;
  return face;
}

// Packs a look into 64 bits: the code in 21, the size in 14, so it has to stay below 4096, then
// the rim, bold and italic. Sizes within the same quarter share a key, as 16.1 and 16.2 do, and so
// share the first one's picture.
static std::uint64_t KeyOf(const LetterLook& look) {
  return look.code | std::uint64_t(look.size * 4) << 21 | std::uint64_t(look.outline * 4) << 35 |
         std::uint64_t(look.bold) << 62 | std::uint64_t(look.italic) << 63;
}

float LetterWidth(char32_t code, float size, bool bold) {
  thread_local std::unordered_map<std::uint64_t, float> known;   // of each size in which the font comes
  const std::uint64_t key = code | std::uint64_t(size * 64) << 21 | std::uint64_t(bold) << 62;
  const auto [entry, isNew] = known.try_emplace(key);
  if (isNew) {
    const FT_Face face = FontAt(size);
    LoadLetter(face, code, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT);
    // The advance comes in 1/64 pixel. Bold adds 2.5%, 0.5 at size 20, to make room for what
    // Embolden adds, 34/64 there.
    entry->second = float(face->glyph->advance.x) / 64 + (bold ? size * 0.025f : 0);
  }
  return entry->second;
}

namespace {

// Small letters grow sideways only, or an i would lose its dot.
void Embolden(FT_Outline& outline, float size) {
  const FT_Pos more(size * 1.7f);
  FT_Outline_EmboldenXY(&outline, more, size < 20 ? 0 : more);
}

// A letter's outline, ready to be measured or drawn.
class Glyph {
 public:
  explicit Glyph(const LetterLook& look) {
    const FT_Face face = FontAt(look.size);
    LoadLetter(face, look.code, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT);
    // Bold and slant change the face's own slot, so they come before FT_Get_Glyph takes the copy;
    // the rim is put round that copy and so includes both.
    if (look.bold) Embolden(face->glyph->outline, look.size);
    const FT_Matrix slanted{0x10000, 0x3600, 0, 0x10000};
    if (look.italic) FT_Outline_Transform(&face->glyph->outline, &slanted);
    FT_Get_Glyph(face->glyph, &mGlyph);
    if (look.outline > 0) Widen(face->glyph->library, look.outline);
  }
  ~Glyph() { FT_Done_Glyph(mGlyph); }
  Glyph(const Glyph&) = delete;

  FT_BBox Box() const {
    FT_BBox box;
    FT_Glyph_Get_CBox(mGlyph, FT_GLYPH_BBOX_PIXELS, &box);
    return box;
  }
  FT_BitmapGlyph Draw() {
    // Replaces the outline by its bitmap, which still belongs to this Glyph and ends with it.
    if (FT_Glyph_To_Bitmap(&mGlyph, FT_RENDER_MODE_NORMAL, nullptr, true)) throw GameError("a letter can't be drawn");
    return reinterpret_cast<FT_BitmapGlyph>(mGlyph);
  }

 private:
  void Widen(FT_Library library, float width) {
    FT_Stroker stroker;
    FT_Stroker_New(library, &stroker);
    FT_Stroker_Set(stroker, FT_Fixed(width * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Keeps just the outer border, so the filled shape is letter and rim in one.
    FT_Glyph_StrokeBorder(&mGlyph, stroker, false, true);
    FT_Stroker_Done(stroker);
  }
  FT_Glyph mGlyph = nullptr;
};

Image DrawLetter(const LetterLook& look, const FT_BBox& box) {
  Image image{{box.xMax - box.xMin, box.yMax - box.yMin}, {}};
  image.pixels.assign(std::size_t(image.size.x) * image.size.y, 0x00ffffff);
  Glyph outline(look);
  const FT_BitmapGlyph drawn = outline.Draw();
  const FT_Bitmap& bitmap = drawn->bitmap;
  // FreeType's y goes up and the rows go down: yMax 12 and top 11 give row 1.
  const ivec2 from(drawn->left - box.xMin, box.yMax - drawn->top);   // the bitmap may be tighter than the box
  for (int y = 0; y < int(bitmap.rows); ++y)
    for (int x = 0; x < int(bitmap.width); ++x)
      if (const ivec2 at = from + ivec2(x, y); at.x >= 0 && at.y >= 0 && at.x < image.size.x && at.y < image.size.y)
        image.pixels[std::size_t(at.y) * image.size.x + at.x] |= std::uint32_t(bitmap.buffer[y * bitmap.pitch + x])
                                                                 << 24;
  return image;
}

}

const LetterPicture& PictureOf(const LetterLook& look) {
  // Not per thread and without a lock, so calls have to come from one thread. References to
  // entries stay valid while the map grows.
  static std::unordered_map<std::uint64_t, LetterPicture> known;
  const std::uint64_t key = KeyOf(look);
  const auto [entry, isNew] = known.try_emplace(key);
  if (!isNew) return entry->second;
  const FT_BBox box = Glyph(look).Box();
  const ivec2 size(box.xMax - box.xMin, box.yMax - box.yMin);
  // A blank keeps its empty entry with picture 0, so it isn't measured again.
  if (size.x <= 0 || size.y <= 0) return entry->second;
  const PictureId picture =
      AddPicture({.size = size, .draw = [look, box] { return DrawLetter(look, box); }, .isUrgent = true});
  return entry->second = {picture, {box.xMin, -box.yMax}, size};
}

}
