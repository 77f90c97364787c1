// Small pictures among letters, as chats have them: "Well done " + Pictogram("smile").
#pragma once
#include <string>

namespace view {
std::string Pictogram(const std::string& icon);       // a letter that is drawn as that icon
const std::string* PictogramOf(char32_t letter);      // none: it is a letter like others
inline constexpr float kPictogramWidth = 1.3f;        // of the letters' size
inline constexpr char32_t kNothingLetter = 0xFFFFD;   // is drawn as nothing: kNoMark (engine/lang/written.h)
}
