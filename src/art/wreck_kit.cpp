// Ships at the salvage dock, a kind for each type: six parts in one square, counted from the left. Laid over one
// another they are a ship; the sea gives them back rusty.
#include "engine/view/brushes/drawing.h"

namespace view {

// Strokes in the parts name a tone, such as hull or trim, and this table gives its colour on a
// sound ship. PART hands it to the salvage_ entries of all five kinds, so a new shade here
// repaints the whole fleet. Strokes that begin with a colour of their own, like the propellers in
// #ffc53d or the masts in #4c6076, have no key here and must be changed one by one. Both tables
// stand above kWrecks because its initialiser reads them, and objects in one file are initialised
// from top to bottom.
static const Tones kShip = {{"hull", 0x5c8cc8},  {"keel", 0xd9423a}, {"deck", 0xd9a05e}, {"top", 0xeaf0f6},
                            {"stack", 0xf0f4f8}, {"trim", 0xf0523f}, {"port", 0x24426e}, {"gun", 0x8fa4b8}};
// The same eight keys as kShip, since a wreck shows the very strokes of the sound part: the hull
// goes from blue 0x5c8cc8 to brown 0x9a7a62. A tone added to one table needs its twin in the
// other. A wreck_ entry has no strokes of its own, only a `use` of its salvage_ part, so a shape
// is corrected in one place and changes in both pictures. The wreck_ship at the end of the list
// takes this table too, over a whole salvage_XY, and adds strokes in fixed colours on top.
static const Tones kRust = {{"hull", 0x9a7a62},  {"keel", 0x7a4a3c}, {"deck", 0x8a6a4c}, {"top", 0xa08c7c},
                            {"stack", 0x8a7468}, {"trim", 0x9a5a3c}, {"port", 0x3a3034}, {"gun", 0x7c7470}};

// `x`, `y`: where the hook holds it; `near`: place and size at which it fills its own picture
#define PART(NAME, x, y, near, ...)                                                             \
  {"salvage_" NAME, {{__VA_ARGS__}, {x, y}, kShip, SoftPainter::Edge::SHADOW}}, {               \
    "wreck_" NAME, { {"use salvage_" NAME " " near}, {x, y}, kRust, SoftPainter::Edge::SHADOW } \
  }
// Makes the whole ship from its six parts, each at 50 50 100, the full square, so they keep the
// places they were drawn at. The order is not the count from the left: funnels, tower and guns (2,
// 4, 5) go down first, then the hull's ends (1, 6) and its middle (3), so that hull and deck cover
// the feet of what stands on them. On QZ the funnels reach down to y 60 while the deck starts at
// 59. The tones stay empty because the parts bring kShip with them. A new kind needs all six parts
// under these names.
#define SHIP(KIND)                                                                                                  \
  {                                                                                                                 \
    "salvage_" KIND, {                                                                                              \
      {"use salvage_" KIND "_2 50 50 100", "use salvage_" KIND "_4 50 50 100", "use salvage_" KIND "_5 50 50 100",  \
       "use salvage_" KIND "_1 50 50 100", "use salvage_" KIND "_6 50 50 100", "use salvage_" KIND "_3 50 50 100"}, \
          {50, 72}, {}, SoftPainter::Edge::SHADOW                                                                   \
    }                                                                                                               \
  }

// One PART gives two entries, salvage_ and wreck_, and takes as many strokes as it is given. In
// `near`, a size of 200 doubles the part about 50, 50 and then moves it: the hull of XY_1, x 4 to
// 36, lands at 112 + (4 - 50) * 2 = 20 to 84. Guns that already span the square mostly stay at
// 100. Parts 1, 3 and 6 must agree on the waterline, on XY the white line at y 71 and the keel at
// 74, or the ship shows a step. Their hulls overlap by a unit, 36 against 35 and 67 against 66,
// which closes the joints.
const Drawings kWrecks = {
    // Cruiser
    SHIP("XY"),
    PART("XY_1", 19, 52, "112 18 200", "#ffc53d B 1 76 8 72 10 79 3 84",
         "hull M 4 54 L 36 57 V 84 H 18 C 8 82 4 70 4 54 Z", "|keel R 0 74 40 14", "|=white%90 R 0 71 40 3",
         "deck R 3 52 33 5 2", "port O 14 64 2.6 O 24 64 2.6"),
    PART("XY_2", 32, 24, "88 66 200", "stack R 26 24 12 31 2", "|trim R 20 29 24 7", "|#26242e R 20 20 24 6",
         "top R 21 45 22 10 2"),
    PART("XY_3", 51, 55, "48 14 200", "hull R 35 57 32 27 1", "|keel R 30 74 40 14", "|=white%90 R 30 71 40 3",
         "deck R 35 55 32 4 1.5", "port O 42 65 2.6 O 51 65 2.6 O 60 65 2.6"),
    PART("XY_4", 57, 4, "36 86 200", "#4c6076/1.6 M 56 28 V 4 M 49 11 H 63 M 52 18 H 60",
         "trim M 57 4 L 69 8 L 57 12 Z", "top R 45 40 22 15 2", "top R 48 26 16 15 2.5", "deck R 46 24 20 4 2",
         "=#8ae8ff>#2f8fc4 R 50.5 30 11 5 1.5", "port O 51 47.5 2.2 O 61 47.5 2.2"),
    PART("XY_5", 75, 40, "50 56 100", "gun N 80 43 1.8 96 37 1.6", "gun N 80 46 1.8 97 41 1.6",
         "top B 68 54 69 43 75 39 82 40 85 47 84 51", "gun N 14 46 1.6 2 41 1.4",
         "top B 10 52 11 45 16 42 20 45 21 52"),
    PART("XY_6", 80, 50, "-14 22 200", "hull M 66 57 L 98 46 C 95 64 88 78 80 84 H 66 Z", "|keel R 60 74 40 14",
         "|=white%90 R 60 71 40 3", "deck M 66 54 L 98 43 C 99 44 99 48 98 49 L 66 59 Z",
         "#4c6076/2.2 M 86 58 V 66 M 82 63 C 83 68 89 68 90 63", "port O 74 64 2.6"),

    // Destroyer: slim and low, two funnels, torpedo tubes
    SHIP("QZ"),
    PART("QZ_1", 19, 58, "112 18 200", "#ffc53d B 1 77 8 73 10 80 3 84",
         "hull M 3 61 L 36 62 V 83 H 17 C 8 82 3 74 3 61 Z", "|keel R 0 75 40 14", "|=white%90 R 0 72 40 3",
         "deck R 2 59 34 4 2", "#4c6076 R 5 54 11 5 1.5", "port O 7.5 55 2.4 O 13 55 2.4"),
    PART("QZ_2", 31, 34, "88 66 200", "stack M 21 36 H 28 L 30 60 H 21 Z", "|trim R 18 41 16 5",
         "|#26242e R 18 34 16 4", "stack M 33 36 H 40 L 42 60 H 33 Z", "|trim R 30 41 16 5", "|#26242e R 30 34 16 4"),
    PART("QZ_3", 51, 57, "48 14 200", "gun N 41 54 1.8 61 51 1.6", "gun N 41 58 1.8 61 55 1.6", "hull R 35 62 32 21 1",
         "|keel R 30 75 40 14", "|=white%90 R 30 72 40 3", "deck R 35 59 32 4 1.5",
         "port O 43 68 2 O 51 68 2 O 59 68 2"),
    PART("QZ_4", 57, 10, "36 86 200", "#4c6076/1.5 M 56 34 V 10 M 50 17 H 62", "trim M 57 10 L 68 14 L 57 18 Z",
         "top R 47 45 21 15 2", "top R 51 34 13 12 2.5", "=#8ae8ff>#2f8fc4 R 53 38 9 4 1.5",
         "port O 52 53 2 O 58 53 2"),
    PART("QZ_5", 77, 44, "50 56 100", "gun N 80 48 1.7 96 43 1.4", "top B 70 56 71 48 76 44 82 45 85 51 84 55",
         "gun N 10 50 1.5 1 45 1.2", "top B 6 58 7 51 11 48 15 51 16 58"),
    PART("QZ_6", 82, 52, "-14 22 200", "hull M 66 58 L 99 49 C 96 66 88 78 79 83 H 66 Z", "|keel R 60 75 40 14",
         "|=white%90 R 60 72 40 3", "deck M 66 55 L 99 46 C 100 47 100 51 99 52 L 66 60 Z", "port O 74 66 2"),

    // Battleship: high sides, a tower of storeys, three guns in a turret
    SHIP("ZL"),
    PART("ZL_1", 19, 50, "112 18 200", "#ffc53d B 1 80 8 76 10 83 3 88",
         "hull M 2 52 L 36 54 V 88 H 18 C 7 86 2 70 2 52 Z", "|#2c5488%70 R 0 60 40 5", "|keel R 0 76 40 16",
         "|=white%90 R 0 73 40 3", "deck R 1 50 35 5 2", "port O 12 68 2.2 O 20 68 2.2 O 28 68 2.2"),
    PART("ZL_2", 30, 14, "88 66 200", "stack M 21 16 H 39 L 41 52 H 19 Z", "|trim R 16 23 30 8",
         "|#26242e R 16 14 30 6", "top R 17 42 27 11 2", "gun N 24 46 1.3 18 41 1.1"),
    PART("ZL_3", 51, 52, "48 14 200", "gun N 45 58 1.6 38 53 1.3", "gun N 57 58 1.6 50 53 1.3", "hull R 35 54 32 34 1",
         "|#2c5488%70 R 30 60 40 5", "|keel R 30 76 40 16", "|=white%90 R 30 73 40 3", "deck R 35 52 32 4 1.5",
         "port O 42 68 2.2 O 51 68 2.2 O 60 68 2.2"),
    PART("ZL_4", 57, 1, "36 86 200", "#4c6076/1.6 M 57 14 V 1 M 50 6 H 64", "top R 44 40 26 14 2",
         "top R 46 26 22 15 2", "top R 50 12 14 15 2.5", "deck R 44 38 26 3 1.5", "deck R 47 24 20 3 1.5",
         "=#8ae8ff>#2f8fc4 R 52 16 10 4 1.5", "=#8ae8ff>#2f8fc4 R 50 30 14 4 1.5",
         "port O 50 47 2.2 O 57 47 2.2 O 64 47 2.2"),
    PART("ZL_5", 77, 34, "50 56 100", "gun N 80 38 2 99 30 1.8", "gun N 80 42 2 100 35 1.8", "gun N 80 46 2 100 40 1.8",
         "top B 67 53 68 40 75 34 84 35 88 44 87 50", "gun N 13 41 1.8 1 34 1.6", "gun N 13 45 1.8 0 39 1.6",
         "top B 6 52 7 42 12 37 18 39 20 52"),
    PART("ZL_6", 82, 48, "-14 22 200", "hull M 66 54 L 99 44 C 97 66 90 82 80 88 H 66 Z", "|#2c5488%70 R 60 60 40 5",
         "|keel R 60 76 40 16", "|=white%90 R 60 73 40 3", "deck M 66 51 L 99 41 C 100 42 100 46 99 47 L 66 56 Z",
         "#4c6076/2.2 M 87 58 V 66 M 83 63 C 84 68 90 68 91 63"),

    // Carrier: one long deck, aircraft, an island
    SHIP("HN"),
    PART("HN_1", 19, 46, "112 18 200", "#ffc53d B 3 78 10 74 12 81 5 86",
         "hull M 7 52 H 36 V 85 H 21 C 11 83 7 70 7 52 Z", "|keel R 0 75 40 14", "|=white%90 R 0 72 40 3",
         "deck R 0 46 36 7 2", "|=white%90 R 5 48.6 8 1.4 0 R 18 48.6 8 1.4 0", "port O 18 62 2.6 O 28 62 2.6"),
    PART("HN_2", 27, 26, "88 66 200", "#4c6076/2 M 39 46 V 24 L 26 30", "#4c6076/1 M 27 30 V 36",
         "#5fa8e8 M 8 41 L 4 32 H 9 L 14 39 Z", "#5fa8e8 N 8 42 1.4 20 40 3.6 30 41 2.4", "#3f78c0 N 15 42 1.4 24 44 1",
         "=#8ae8ff O 20 36.6 3.4 2", "#26242e R 32 35 1.5 12 0.7"),
    PART("HN_3", 51, 46, "48 14 200", "hull R 35 52 32 33 1", "|#1c3458 R 40 57 22 9 2", "|=#ffd766%60 O 51 62 5 2",
         "|keel R 30 75 40 14", "|=white%90 R 30 72 40 3", "deck R 35 46 32 7 1",
         "|=white%90 R 39 48.6 8 1.4 0 R 53 48.6 8 1.4 0"),
    PART("HN_4", 58, 2, "36 86 200", "#4c6076/1.6 M 55 20 V 2 M 48 8 H 62", "trim M 56 2 L 68 6 L 56 10 Z",
         "stack R 60 18 9 20 2", "|trim R 56 22 18 5", "|#26242e R 56 16 18 5", "top R 46 30 24 18 2",
         "top R 49 19 12 12 2", "=#8ae8ff>#2f8fc4 R 51 23 8 4 1.5", "port O 52 39 2.2 O 59 39 2.2 O 66 39 2.2"),
    PART("HN_5", 82, 30, "-20 70 200", "trim M 73 39 L 70 30 H 75 L 80 37 Z", "trim N 74 40 1.4 85 37 3.6 95 37 2.4",
         "#b0342c N 81 39 1.4 90 41 1", "=#8ae8ff O 85 33.6 3.4 2", "#26242e R 97 31 1.5 12 0.7",
         "#4c6076/1.4 M 84 41 V 46"),
    PART("HN_6", 80, 46, "-14 22 200", "hull M 66 52 H 94 C 92 66 87 79 78 85 H 66 Z", "|keel R 60 75 40 14",
         "|=white%90 R 60 72 40 3", "deck M 66 46 H 99 C 100 48 99 52 95 53 H 66 Z",
         "|=white%90 R 70 48.6 8 1.4 0 R 84 48.6 8 1.4 0", "port O 74 62 2.6"),

    // Submarine: a cigar with a sail
    SHIP("QT"),
    PART("QT_1", 19, 54, "112 18 200", "#ffc53d B 0 68 5 60 9 68 5 77", "trim M 6 64 L 3 50 H 12 L 20 62 Z",
         "hull M 36 56 V 84 C 22 84 11 78 5 69 C 12 60 24 56 36 56 Z", "|keel R 0 74 40 14", "|=white%90 R 0 71 40 3",
         "port O 27 64 2.4"),
    PART("QT_2", 30, 34, "88 66 200", "#4c6076/1.3 M 30 44 L 46 30 M 30 44 L 16 58", "gun N 29 47 1.5 17 39 1.2",
         "top B 20 58 22 50 28 44 35 48 38 58"),
    PART("QT_3", 51, 54, "48 14 200", "hull R 35 56 32 28 1", "|keel R 30 74 40 14", "|=white%90 R 30 71 40 3",
         "deck R 35 54 32 4 1.5", "port O 42 64 2.4 O 51 64 2.4 O 60 64 2.4"),
    PART("QT_4", 57, 8, "36 86 200", "#4c6076/2.2 M 53 34 V 9 H 59 M 62 34 V 17", "=#8ae8ff O 59.6 9 1.6 2",
         "top M 43 56 L 47 32 H 67 L 72 56 Z", "|trim R 40 38 36 5", "#4c6076/1.3 M 47 32 V 27 H 67 V 32",
         "port O 52 49 2.4 O 60 49 2.4"),
    PART("QT_5", 78, 42, "-8 50 200", "gun N 80 47 1.9 97 41 1.6", "top B 70 57 71 48 76 44 82 45 85 51 84 56"),
    PART("QT_6", 82, 55, "-14 22 200", "hull M 66 56 C 84 56 95 60 99 68 C 95 78 82 84 66 84 Z", "|keel R 60 74 40 14",
         "|=white%90 R 60 71 40 3", "deck M 66 54 H 80 C 84 55 84 58 80 58 H 66 Z", "port O 88 66 3 O 74 64 2.4"),

    {"wreck_ship",
     {{"use salvage_XY 50 50 100", "=#3f9f7c/2.4 W 6 58 10 66 8 74 M 44 57 V 66 M 70 57 V 70 M 30 45 V 56",
       "=#e8d8bc O 28 78 1.6 O 31 80 1.3 O 58 79 1.6 O 76 77 1.5"},
      {50, 50},
      kRust,
      SoftPainter::Edge::SHADOW}},
};

}
