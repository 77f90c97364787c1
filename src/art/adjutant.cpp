/*
 * Draws the portraits for icons whose names begin with "guide_", layer by layer, out of short
 * descriptions. Each part of the figure is a list of layers, which name their colours by the keys
 * of kTones. DrawAdjutant reads mood, person, closed eyes and open mouth from the icon's name,
 * picks the lists and adds them from back to front, so the order of its calls decides what covers
 * what. A colleague is the same figure in other tones, one of them with a beard. LiveAdjutant
 * animates by changing the ending of the name, so each phase is a picture of its own.
 */
#include "art/adjutant.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/view/brushes/soft_painter.h"
#include "engine/view/canvas.h"
#include "engine/view/icons.h"

namespace view {

using Layers = std::vector<std::string>;

namespace {

// A colour that a layer names needs an entry here. These are the adjutant's own tones, and also
// what TonesOf fills in where a colleague has none.
const Tones kTones = {{"skin", {0xffe4cf, 0xf3bf9f}},
                      {"neck", {0xf0b897, 0xe0997a}},
                      {"shade", {0xe5a184, 0xd98c70}},
                      {"line", 0xa5574a},
                      {"blush", 0xf28a7c},
                      {"lip", 0xdb6f6c},
                      {"rim", 0xb04f4e},
                      {"mouth", {0x8a3034, 0x642026}},
                      {"tongue", 0xe9837c},
                      {"hair", {0x6e4634, 0x35201b}},
                      {"hairLow", {0x40281f, 0x2a1915}},
                      {"gloss", {0xffd9a8, 0xc88a5c}},
                      {"lash", 0x2c1a18},
                      {"brow", 0x4a2d24},
                      {"eyeball", {0xffffff, 0xe9eef2}},
                      {"iris", {0x3e2216, 0xc98a4c}},
                      {"pupil", 0x23120c},
                      {"white", {0xffffff, 0xcfdce8}},
                      {"coat", {0x2f5d98, 0x142c55}},
                      {"coatLow", {0x234a7e, 0x102446}},
                      {"trim", {0x7df0f5, 0x1fa3c4}},
                      {"gold", {0xffe58a, 0xf0a52a}},
                      {"earring", {0xffe58a, 0xf0a52a}},
                      {"ink", {0x2a333d, 0x11171d}},
                      {"book", {0x8a3a34, 0x541c20}},
                      {"paper", {0xfff6dc, 0xe8d3a4}}};

// Added before everything else, so that this hair falls behind neck and shoulders.
const Layers kBehind = {"hairLow M 49 11 C 68 11 80 23 79 43 C 79 56 82 64 78 72 C 74 77 66 76 61 71 H 49 Z X"};

// The coat runs down to 112, past the 100 where the picture ends, so that no gap shows at the
// lower edge.
const Layers kBody = {
    "coat M 49 48 C 56 48.5 63 50 68 52.4 L 70 66 C 69 76 64.6 84 64 92 C 64.4 98 66 102 68 112 H 49 Z X",
    "=neck M 44.8 34 H 55.2 V 47 L 58 50 L 50 62 L 42 50 L 44.8 47 Z",
    "|shade~1.6 O 50.6 44 8 4.6",
    "=white M 42 47.6 C 46 51 54 51 58 47.6 L 50 70 Z",
    "trim M 48 56 H 52 L 51.2 58.6 L 53.6 71 H 46.4 L 48.8 58.6 Z",
    "white M 43.8 44.4 L 50 55.4 L 45.4 60 L 41 48 Z X",
    "coat M 42.4 45.8 L 37.6 48.4 L 35.6 57 L 40.4 58.6 L 38.4 61 L 49.4 76 L 50.6 68 L 41.4 49.6 Z X",
    "gold O 42.6 79 1.3 O 42.6 88 1.3 O 42.6 97 1.3 O 57.4 97.4 1.3",
};

// The same in each mood. The book comes before the forearm, since sleeve and fingers lie over it.
// The upper arm ends at 75.6, 86 and the forearm starts at 75.6, 87.4; if one moves, the other
// must follow.
const Layers kBookArm = {
    "coat/11 M 69.4 58 C 74.6 66 76.4 76 75.6 86",
    "gold M 63.6 50.4 C 70 51.4 75 54.6 77 60 L 71.6 61.6 C 69.6 57.8 67 55.8 62.6 54.8 Z",
    "book T -9 58 76 R 46.6 62 23 29 2",
    "|gold/0.7 R 48.6 64 19 25 1",
    "=gold S 58 76.4 8 4.6 2",
    "coat/10 T 0 M 75.6 87.4 L 61 89.6",
    "|gold/0.8 M 61.4 82 L 62.8 97 M 59.2 82 L 60.6 97",
    "white/8.4 M 56.6 90 L 55.4 90.2",
    "white/2.5 M 54 86.8 L 48.6 86.2",
    "white/2.5 M 54 89.2 L 47.4 88.8",
    "white/2.5 M 54 91.6 L 47.8 91.4",
    "white/2.4 M 54.6 94 L 49.6 94",
};

// The second layer of kBookArm, mirrored about x = 50: 63.6 there is 36.4 here, and 77 is 23. The
// shoulders match only as long as both change together.
#define EPAULETTE "gold M 36.4 50.4 C 30 51.4 25 54.6 23 60 L 28.4 61.6 C 30.4 57.8 33 55.8 37.4 54.8 Z"
// Expands to two entries of a list. Like the epaulette it follows the upper arm in each mood,
// because it lies over the sleeve.
#define CORD "=gold/0.8 M 35.4 54 C 33 66 40 74 46 69.6", "=gold/0.8 M 34 55 C 30.6 71 40 78 46.4 70.4"

// These and the looks stand in the order of the moods.
const std::vector<Layers> kFreeArm = {
    {"coat/11 M 30.6 58 C 26 70 25.4 86 26 112", EPAULETTE, CORD},
    {"coat/10.4 M 30.6 58 L 13 63.6", EPAULETTE, CORD},
    {"coat/10.4 M 30.6 58 L 19 76", EPAULETTE, CORD},
    {"coat/10.4 M 30.6 58 L 15 70", EPAULETTE, CORD},
};
// In front of the head.
const std::vector<Layers> kHand = {
    {},
    {"coat/9 M 12.6 63 L 23.4 40", "|gold/0.8 M 16 39.2 L 28.7 45.2 M 15.1 41.2 L 27.7 47.2",
     "white M 21 35.4 L 28.6 39 C 32 34.6 36 29.4 38.6 24 C 38.8 22 37 21.8 36 22.8 L 28 29 C 27.6 27.4 25.8 27.2 "
     "25.2 28.8 Z",
     "=line/0.35%30 M 30.4 32.8 L 36.6 25.4"},
    {"coat/9 M 18.6 76 L 15 55", "|gold/0.8 M 8 57 L 22 54.8 M 8.4 59.2 L 22.4 57", "white/2.6 M 18.4 47.6 L 21.6 41.4",
     "white/2.5 M 17.2 43 L 17 33.6", "white/2.6 M 14.8 43 L 14.2 31.8", "white/2.5 M 12.4 43 L 11.4 32.8",
     "white/2.3 M 10.2 43 L 8.6 35.4", "white M 9 41 H 18.4 L 18.8 48 L 17.4 51 H 11.4 Z"},
    {"coat/9 M 14.4 69.6 L 15.4 47", "|gold/0.8 M 8 47.2 L 22.6 47.8 M 8 49.4 L 22.6 50", "white R 9.4 32.6 12.4 11 4",
     "=line/0.35%30 M 12.6 33.6 V 38 M 15.6 33.2 V 38 M 18.6 33.6 V 38", "white/2.8 M 12 40 L 18 39.4"},
};

// The ears and the earring come before the face, whose edge then covers their inner part. Eyes,
// mouth and brow are kept apart, since they change with the name and sit in a slightly different
// place.
const Layers kHead = {
    "skin O 70.6 47 3.4 5.4 X",
    "|shade~0.6%80 O 71.4 47.4 1.6 3 X",
    "earring O 71 53.4 1.2 X",
    "=skin M 49 17 C 63 17 70.5 27 70.5 42 C 70.4 54 64 62.6 56.6 69 C 53.6 71.6 51.4 72 49 72 Z X",
    "|blush~2.5%45 O 63.6 57.4 5.4 3.4 X",
    "|shade~2.5%60 M 28 38 C 36 33 64 33 72 38 V 14 H 28 Z",
    "=line/0.8%50 M 50.6 56.6 C 51.4 57.4 52.4 57 52.6 56.2",
};

// Added after the brow, so that the fringe falls over it. Its upper edge is a straight line at y
// 26, which the cap has to cover.
const Layers kHair = {
    "hair M 27 26 H 74 C 77 40 77 56 75 68 C 71 62 70.8 52 69.8 44 C 67 41 64 36 62.6 31 C 57 35 46 37.4 37.4 35.4 C "
    "33.6 39 31.8 45 31 51 C 30.4 58 29 66 25 69 C 23.4 56 23.6 40 27 26 Z",
    "|gloss/1.4~0.8%40 M 34 33.6 C 42 35 52 33.6 57.4 30",
    "|hairLow/0.5%50 M 29 38 C 27.6 46 27.6 56 26.4 64 M 72 38 C 73 46 73.4 56 74 64 M 60 30 C 56 33 50 34.6 44 35",
    "|gloss/0.7~0.3%35 M 30.4 40 C 29 48 29 54 28 60 M 71 42 C 72 48 72.4 54 73 59",
};

// Takes the place of kHair on a bearded head, which goes without kBehind as well.
const Layers kShortHair = {
    "hair M 74 28 C 75 36 74 44 71.6 49.6 C 70.6 44 69.6 39 67.6 35 L 62 28 Z X",
    "|gloss/0.6~0.3%40 M 71.6 33 C 72 38 71.8 42 71.2 45 X",
};
// The mouth comes over it.
const Layers kBeard = {
    "hair M 49 57 C 53 55.6 57.6 57 60.6 59.6 C 65 57.6 68.4 53 70 46.4 C 72.4 58 68 69 60 75.6 C 56 79 52 80 49 80 Z "
    "X",
    "|gloss/0.7~0.3%60 M 65 62 C 63 68 59 73 55 76 M 59 69.6 C 57 73 54.6 75.4 52 77 X",
    "=hairLow/0.6%50 M 50 59.6 C 53 57.8 57 58.6 60 61.4 X",
};

// Comes after the hair and reaches from y 4 to about 34, so it hides the crown of the head and the
// straight edge of the hair.
const Layers kCap = {
    "white M 21 18 C 18 9 36 4 51 4 C 66 4 82 10 79 19 C 77 23 72 25 70 27 H 30 C 28 25 22.4 22.6 21 18 Z",
    "coat M 29 20.4 C 40 17.4 60 17.4 71 20.4 L 72.4 30 C 60 26.4 40 26.4 27.6 30 Z",
    "ink M 27 29 C 40 25 60 25 73 29 C 74.6 32 72.4 34.6 69.6 34.4 C 58 31 42 31 30.4 34.4 C 27.6 34.6 25.4 32 27 29 "
    "Z",
    "=gold/1.2 M 28 28 C 40 24.6 60 24.6 72 28",
    "gold O 50 16.6 4.6 5.4",
    "=coat S 50 16.6 8 3.3 1.4",
};

// The glints are written out for both eyes, at 58.2 and 38.2, because the light falls on the same
// side of each; mirrored, they would face each other.
const Layers kEyes = {
    "=eyeball M 53.4 49 C 54.8 42.4 63.6 41.2 66.6 47 C 65 52.6 57 53.4 53.4 49 Z X",
    "|iris O 60 47.6 4.3 4.9 X",
    "|pupil O 60 47.4 2.1 2.5 X",
    "|lash~0.8%40 O 60 42.4 7 2.6 X",
    "=white O 58.2 45.4 1.5 O 38.2 45.4 1.5",
    "=white%70 O 61.8 50 0.8 O 41.8 50 0.8",
    "=lash M 53 49.4 C 54.6 41.8 63.4 40.2 67 45.6 L 68.6 44.8 C 68.2 46.6 67.4 47.6 66.4 47.8 C 63.6 42.6 56.4 42.8 "
    "53 "
    "49.4 Z X",
};
// Replaces the whole of kEyes during a blink, so that nothing of the open eye remains under the
// lashes.
const Layers kLids = {"=lash/1.3 M 53 47.6 C 56 51.6 63.4 51.6 67 47 X",
                      "=lash/0.8 M 66 48.4 L 68.4 49.4 M 64 50 L 65.8 51.6 X"};

// The face of one mood: mouth is shown at rest, speaking in the moments when the lips are apart.
// The brow is the same in both.
struct Look {
  std::string brow;
  Layers mouth, speaking;
};
// This and the next two expand to several entries of a list, so they stand within braces.
#define SMALL_SMILE                                                                                   \
  "=mouth M 45 61.4 C 48 62.2 52 62.2 55 61.4 C 55 65.6 53 67.2 50 67.2 C 47 67.2 45 65.6 45 61.4 Z", \
      "|white M 44 60 H 56 V 63 C 52 63.8 48 63.8 44 63 Z", "|tongue O 50 67.4 3 1.8",                \
      "=rim/0.8 M 44.4 61.2 C 48 62.4 52 62.4 55.6 61.2"
#define SMILE                                                                                           \
  "=mouth M 43.4 60.6 C 47 62 53 62 56.6 60.6 C 56 65 53.4 66.8 50 66.8 C 46.6 66.8 44 65 43.4 60.6 Z", \
      "|white M 40 58 H 60 V 63 C 54 64.2 46 64.2 40 63 Z", "=rim/0.8 M 42.8 60.2 C 47 62.2 53 62.2 57.2 60.2"
// LAUGH and SMILE serve in two moods with their parts exchanged: the smiling one laughs as she
// speaks, the cheering one laughs at rest and smiles as she speaks. Either way the lips move.
#define LAUGH                                                                                             \
  "=mouth M 42.6 60 C 46.4 61.6 53.6 61.6 57.4 60 C 57.2 66 54 68.4 50 68.4 C 46 68.4 42.8 66 42.6 60 Z", \
      "|white M 40 58 H 60 V 62.8 C 54 64 46 64 40 62.8 Z", "|tongue O 50 68.4 4.4 2.6",                  \
      "=rim/0.8 M 42 59.6 C 46 61.8 54 61.8 58 59.6"

// The place in this list is the number of the mood. A new mood needs an entry here, in kFreeArm,
// in kHand and in moods, at the same place in each.
const Look kLooks[] = {
    {"=brow M 54 40.4 C 57 38 62.4 37.4 67 39.8 C 62.4 39.2 57.4 40 54.2 42 Z X",
     {"=lip M 46 62.4 C 48 61.4 49.4 61.4 50 62 C 50.6 61.4 52 61.4 54 62.4 C 52.4 65.2 47.6 65.2 46 62.4 Z",
      "=rim/0.7 M 44.8 61.6 C 48 63.7 52 63.7 55.2 61.6"},
     {SMALL_SMILE}},
    {"=brow M 54 39.6 C 57 36.8 62.4 36.4 67 39.2 C 62.4 38.2 57.4 39 54.2 41.2 Z X", {SMILE}, {LAUGH}},
    {"=brow M 53.4 38.4 C 57 37 62.5 38 67 41.2 C 62 40 57.5 39.6 53.8 40.2 Z X",
     {"=mouth O 50 63.4 2.8 1.8", "|white R 46 60 8 2.6 0", "=rim/0.7 O 50 63.4 2.8 1.8"},
     {"=mouth M 46.4 63 C 47.4 60.4 52.6 60.4 53.6 63 C 54.4 66.6 52.6 67.4 50 67.4 C 47.4 67.4 45.6 66.6 46.4 63 Z",
      "|tongue O 50 67.6 3 1.6", "=rim/0.7 M 46.4 63 C 47.4 60.4 52.6 60.4 53.6 63"}},
    {"=brow M 54 38.6 C 57 35.8 62.4 35.4 67 38.4 C 62.4 37.2 57.4 38 54.2 40.2 Z X", {LAUGH}, {SMILE}},
};

// Her colleagues in the home port differ by these. The secretary is the adjutant herself.
struct Colleague {
  // Looked for anywhere in the icon's name, and the first that is found wins, so no colleague's
  // name may contain another's.
  std::string_view name;
  Tones tones;
  bool isBearded = false;
};
// Each gives just the tones that differ. The harbourmaster's earring has the very tones of his
// skin: the layer is drawn for everyone, and on him it doesn't show.
const Colleague kColleagues[] = {
    {"armourer",
     {{"hair", {0xc0603a, 0x70301c}},
      {"hairLow", {0x7c3520, 0x4c1f14}},
      {"brow", 0x74341f},
      {"gloss", {0xffd0a0, 0xf09058}},
      {"coat", {0x646c78, 0x2f353e}},
      {"coatLow", {0x4c535d, 0x262b33}},
      {"trim", {0xffc070, 0xe87a24}},
      {"iris", {0x1e4a2a, 0x68b868}}}},
    {"shipwright",
     {{"hair", {0xf4d890, 0xc0924a}},
      {"hairLow", {0xb98c48, 0x8a6430}},
      {"brow", 0x9a7038},
      {"gloss", {0xffffe8, 0xffe8a8}},
      {"coat", {0x2f978c, 0x12504c}},
      {"coatLow", {0x237a70, 0x0e403c}},
      {"trim", {0xffd27a, 0xe89830}},
      {"iris", {0x163a64, 0x58a8e0}}}},
    {"merchant",
     {{"hair", {0x4a4256, 0x1c1826}},
      {"hairLow", {0x2c2636, 0x15121c}},
      {"brow", 0x2a2432},
      {"gloss", {0xb8a8e0, 0x6c60a0}},
      {"coat", {0x8450a4, 0x40245c}},
      {"coatLow", {0x693e86, 0x341d4a}},
      {"trim", {0xffe58a, 0xf0a52a}},
      {"iris", {0x342054, 0x9a70d0}}}},
    {"quartermaster",
     {{"skin", {0xc88a60, 0xa46a44}},
      {"neck", {0xb07650, 0x8e5838}},
      {"shade", {0x96603e, 0x7e4e32}},
      {"blush", 0xc06048},
      {"line", 0x5a3020},
      {"hair", {0x44342c, 0x1e1612}},
      {"hairLow", {0x2c211c, 0x16100d}},
      {"brow", 0x2a1e18},
      {"gloss", {0xc8a080, 0x84644c}},
      {"coat", {0x7c8c46, 0x3e4a20}},
      {"coatLow", {0x64723a, 0x333d1b}},
      {"trim", {0xffd27a, 0xe89830}}}},
    {"instructor",
     {{"hair", {0xdce2ea, 0x98a2b0}},
      {"hairLow", {0x98a2b0, 0x6e7886}},
      {"brow", 0x7a8492},
      {"gloss", {0xffffff, 0xeef4fa}},
      {"coat", {0xa83a48, 0x561622}},
      {"coatLow", {0x883040, 0x46121c}},
      {"trim", {0xffe58a, 0xf0a52a}},
      {"iris", {0x2c3a4a, 0x88a0b8}}}},
    {"navigator",
     {{"skin", {0xf2c49c, 0xd89c72}},
      {"neck", {0xdca078, 0xc4845c}},
      {"hair", {0x3a5278, 0x182640}},
      {"hairLow", {0x243654, 0x121c30}},
      {"brow", 0x24344e},
      {"gloss", {0xa8d8ff, 0x5c90c8}},
      {"coat", {0x48a4dc, 0x1e5c90}},
      {"coatLow", {0x3688bc, 0x184c78}},
      {"trim", {0xffffff, 0xc8dcec}},
      {"iris", {0x143c4c, 0x4cb8c0}}}},
    {"chemist",
     {{"hair", {0xe88ab0, 0x9c4070}},
      {"hairLow", {0xa84c7a, 0x702c50}},
      {"brow", 0x8a3c62},
      {"gloss", {0xffe0f0, 0xffa8d0}},
      {"coat", {0xf4f8fa, 0xb4c6d2}},
      {"coatLow", {0xd4e0e8, 0x9cb0be}},
      {"trim", {0x9af07c, 0x38a04c}},
      {"book", {0x3a8a5c, 0x1c5034}},
      {"iris", {0x1c4c2c, 0x60c880}}}},
    {"harbourmaster",
     {{"skin", {0xf2c6a0, 0xd69a70}},
      {"neck", {0xdca27a, 0xc08058}},
      {"shade", {0xc68660, 0xb0724e}},
      {"hair", {0xeef1f4, 0xaab4c0}},
      {"hairLow", {0x9aa4b0, 0x74808c}},
      {"brow", 0xdfe3e8},
      {"earring", {0xf2c6a0, 0xd69a70}},   // he wears none
      {"gloss", {0xffffff, 0xf4f8fc}},
      {"lip", 0xb0604c},
      {"lash", 0x4a3a30},
      {"iris", {0x1c4668, 0x64a8d8}},
      {"coat", {0x3c4654, 0x171d27}},
      {"coatLow", {0x2e3642, 0x131820}},
      {"trim", {0xffe58a, 0xf0a52a}},
      {"book", {0x2f6a8a, 0x173a50}}},
     true},
};
const Colleague kAdjutant{"", kTones};
// A name without a colleague in it falls back to the adjutant, so whatever HasAdjutant accepts
// gets a picture.
const Colleague& Named(std::string_view name) {
  for (const Colleague& colleague : kColleagues)
    if (name.find(colleague.name) != name.npos) return colleague;
  return kAdjutant;
}
Tones TonesOf(const Colleague& person) {
  Tones tones = person.tones;
  // Keys that exist are passed over: the navigator's hair stays 0x3a5278, while the lip, which
  // isn't listed there, becomes 0xdb6f6c. Begun with kTones instead, the common tones would win.
  tones.insert(kTones.begin(), kTones.end());   // keeps what is there
  return tones;
}

}

bool HasAdjutant(std::string_view name) { return name.starts_with("guide_"); }

Image DrawAdjutant(std::string_view name, int edge) {
  static constexpr std::string_view moods[] = {"calm", "smile", "alert", "cheer"};
  const auto named = [&](std::string_view mood) { return name.find(mood) != name.npos; };
  // The search leaves out the last mood, so where none of the first three is found the result is
  // 3, which is cheer, whether the name says so or not. "guide_merchant_smile" gives 1.
  const std::size_t mood = std::find_if(std::begin(moods), std::end(moods) - 1, named) - std::begin(moods);
  const glm::mat3 view = Placed({0, 0}, vec2(0.01f / PEN_UNIT));   // up to the picture's edges
  // The head is written larger than it is shown; scaled by 0.63 and moved up by about 19 it fits
  // onto the neck.
  const auto head = [&](vec2 move) { return view * Placed(move, vec2(0.63f), -2.5f, {50, 46}); };
  // Skull, hair and cap take the first, the features of the face the second. The shift of -0.5 and
  // 0.7 between them makes the face look slightly aside and down.
  const glm::mat3 kept = head({0, -19.6f}), turned = head({-0.5f, -18.9f});
  const Colleague& person = Named(name);
  SoftPainter painter(ivec2(edge), TonesOf(person));
  const auto add = [&](const glm::mat3& place, const Layers& layers) {
    // The place stays set in the painter after the call, until the next one changes it.
    painter.Place(place);
    painter.AddAll(layers);
  };
  const Look& look = kLooks[mood];
  if (!person.isBearded) add(kept, kBehind);
  add(view, kBody);
  add(view, kFreeArm[mood]);
  add(view, kBookArm);
  add(kept, kHead);
  // An ending is looked for only at the very end, and the mood anywhere, so "guide_calm_blinks" is
  // still calm.
  add(turned, name.ends_with("_blinks") ? kLids : kEyes);
  // Must come between the face and the mouth, or the beard would cover the lips.
  if (person.isBearded) add(turned, kBeard);
  add(turned, name.ends_with("_speaks") ? look.speaking : look.mouth);
  // Uses the place that the mouth has just set; put behind the hair, it would sit where the skull
  // does and lie over the fringe.
  painter.Add(look.brow);
  add(kept, person.isBearded ? kShortHair : kHair);
  add(kept, kCap);
  // Last, because a raised hand lies before face and cap. Its sleeve goes on where the arm of the
  // same mood ended, for the smile at 13, 63.6 and 12.6, 63, so both must be moved together. The
  // calm mood has no hand, as that arm hangs down out of the picture.
  add(view, kHand[mood]);
  return painter.Finish();
}

// She blinks now and then, and moves her lips while she "speaks".
static void LiveAdjutant(Canvas& canvas, const Rect& rect, const std::string& name, const Motion& motion) {
  // Open in the first half of every 0.34 seconds: at 0.1 it is, at 0.2 it isn't, at 0.4 it is
  // again.
  const bool isOpen = motion.act == "speaks" && std::fmod(motion.seconds, 0.34) < 0.17;
  const bool blinks = std::fmod(motion.seconds, 3.7) < 0.13;
  // The name takes one ending, and the open mouth goes before the blink. At 3.75 seconds the
  // remainders are 0.01 and 0.05, so both are due: while speaking she opens her mouth, and in
  // silence she blinks.
  canvas.Icon(rect, name + (isOpen ? "_speaks" : blinks ? "_blinks" : ""));
}
// Brings the three functions together: which names are meant, how a picture is drawn, and how it
// moves.
static const IconKind kAdjutants{HasAdjutant, DrawAdjutant, LiveAdjutant};

}
