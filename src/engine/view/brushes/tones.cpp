/*
 * Holds the fixed table of named colours and unpacks colours into vectors for arithmetic. HasTone
 * lets a caller test a name first, since ToneNamed throws on one that the table lacks. Rgb does
 * the unpacking, and Mean builds on it.
 */
#include "engine/view/brushes/tones.h"

#include "engine/lang/fault.h"

namespace view {

// Entries with one number use Tone's single-value constructor, which gives top and bottom the same
// colour.
static const Tones kTones = {
    {"white", {0xffffff, 0xcfdce8}},
    {"cream", {0xfff6dc, 0xe8d3a4}},
    {"silver", {0xf2f6fa, 0x9fb0c2}},
    {"steel", {0xd5e0ea, 0x7f95aa}},
    {"iron", {0x5d7084, 0x2c3a49}},
    {"black", {0x2a333d, 0x11171d}},
    {"gold", {0xffe58a, 0xf0a52a}},
    {"amber", {0xffb53d, 0xd9701a}},
    {"brass", {0xf2cf7a, 0xa8742c}},
    {"copper", {0xe59a62, 0x97502a}},
    {"yellow", {0xfff07a, 0xffc02e}},
    {"orange", {0xffa04a, 0xe85a1c}},
    {"red", {0xff6b57, 0xc92c2c}},
    {"crimson", {0xd23c3c, 0x8c1d28}},
    {"pink", {0xffb0d8, 0xe070b8}},
    {"violet", {0xb48cff, 0x6a3fd0}},
    {"blue", {0x5aa6ff, 0x2160c8}},
    {"navy", {0x35537a, 0x182c48}},
    {"sky", {0xbfe6ff, 0x6cb4ea}},
    {"cyan", {0x7df0f5, 0x1fa3c4}},
    {"green", {0x5fd98a, 0x1f8f58}},
    {"lime", {0xc9f57a, 0x66bf3a}},
    {"olive", {0x9fae62, 0x55632f}},
    {"wood", {0xcf9a62, 0x8a5a32}},
    {"brown", {0x9a683c, 0x5c3a20}},
    {"skin", {0xffdcbc, 0xe8ab82}},
    // for lights and grounds
    {"rose", 0xff5f8f},
    {"wine", 0x9c1f2c},
    {"pine", 0x1f6b52},
    {"magenta", 0xe060e8},
    {"rock", 0x6b7686},
    {"bark", 0x5a3a2c},
    {"ember", 0xff7a28},
    {"moon", 0xe4eeff},
    {"teal", 0x1f9fb0},
    {"abyss", 0x06223f},
    {"plum", 0x3a1760},
    {"ruby", 0x7a1226},
    {"brick", 0xd8452c},
    {"dawn", 0xffb46a},
    {"iris", 0x6a48d8},
};

bool HasTone(std::string_view name) { return kTones.contains(name); }

const Tone& ToneNamed(std::string_view name) {
  const auto tone = kTones.find(name);
  if (tone == kTones.end()) throw GameError("no such tone: " + std::string(name));
  // The reference points into the static table, so it stays valid while the program runs.
  return tone->second;
}

// Bits above the lowest 24 are ignored. 0xff7a28 gives 255, 122, 40, so about 1, 0.48, 0.16.
vec3 Rgb(std::uint32_t c) { return vec3(c >> 16 & 255, c >> 8 & 255, c & 255) / 255.f; }

vec3 Mean(const Tone& tone) { return (Rgb(tone.top) + Rgb(tone.bottom)) / 2.f; }

}
