// Letters from the font file: their widths, their boxes and their pictures.
#pragma once
#include "engine/view/image.h"
#include "engine/view/text.h"

typedef struct FT_FaceRec_* FT_Face;

namespace view {

FT_Face FontFace();                                        // one for each thread; its size changes with every use
bool HasLetter(char32_t code);                             // else a box stands in its place
bool LoadLetter(FT_Face face, char32_t code, int flags);   // as FT_Load_Char

// How one letter is rasterised. Sizes are pixels, in steps of a quarter.
struct LetterLook {
  char32_t code;
  float size;
  bool bold = false, italic = false;
  float outline = 0;   // width of the rim round the letter; the letter itself is part of it
};

struct LetterPicture {
  PictureId picture = 0;     // none for blanks
  vec2 offset{0}, size{0};   // whole pixels from the pen on the base line
};

float LetterWidth(char32_t code, float size, bool bold);   // how far the pen moves
const LetterPicture& PictureOf(const LetterLook& look);

}
