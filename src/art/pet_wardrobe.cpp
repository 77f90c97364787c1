// What pets wear.
#include "art/animal_kit.h"

namespace view {

// The key joins the pet's name and the skin's number, which runs on from 1 to 12 across the pets.
// The value repeats the pet's name, then gives four colours or empty braces, then two lists of
// drawing lines, of which one may be empty, as for pet_3. Order within a list counts: lantern
// night has gold O 22 14 1.8 after red O 22 14 4.4, and the other way round the larger red would
// cover it. Keys are views of literals; one made from a temporary string would dangle.
const std::map<std::string_view, PetSkin> kDresses = {
    {"pet_1_skin1",   // little captain
     {"pet_1",
      {},
      {"@body", "navy B 33 62 50 66 67 62 70 74 58 76 50 72 42 76 30 74", "gold O 45 70 1.6 O 55 70 1.6 O 50 75 1.6"},
      {"@head 50 60", "white B 30 15 33 4 50 0 67 4 70 15 60 18 40 18", "navy B 33 12 50 15 67 12 67 18 50 21 33 18",
       "black B 35 18 50 21 65 18 60 25 50 27 40 25", "gold S 50 9 5 5 2.2"}}},
    {"pet_1_skin2",   // lantern night
     {"pet_1",
      {},
      {"@body", "red/3.4 W 33 64 50 70 67 64", "gold/1.4 M 50 69 V 74", "red O 50 81 10 8", "|orange~2 O 50 82 5 5",
       "gold R 44 72 12 3 1 R 44 87 12 3 1"},
      {"@head 50 60", "red O 22 14 4.4", "gold O 22 14 1.8", "red O 78 14 4.4", "gold O 78 14 1.8"}}},
    {"pet_2_skin3",   // lifeguard
     {"pet_2",
      {},
      {"@body", "white N 24 70 6 34 80 6.6 50 84 6.8 66 80 6.6 76 70 6",
       "|red B 16 66 30 62 36 74 30 86 18 80 B 44 74 56 74 58 94 42 94 B 70 62 84 66 82 80 70 86 64 74"},
      {}}},
    {"pet_3_skin4",   // one-eyed pirate
     {"pet_3",
      {},
      {},
      {"@head 50 54", "black/2 M 24 24 L 76 38", "black B 58 27 72 30 74 38 66 43 57 38",
       "red B 22 22 30 8 50 3 70 8 78 22 64 18 50 16 36 18",
       "|white O 36 12 1.6 O 50 9 1.6 O 64 12 1.6 O 44 15 1.4 O 57 15 1.4",
       "red B 76 18 86 16 90 24 82 24 88 32 78 28"}}},
    {"pet_6_skin5",   // shell necklace
     {"pet_6",
      {},
      {"@body", "gold/1.4 W 34 62 50 68 66 62", "cream O 38 64 3 O 62 64 3", "pink O 44 66.4 3.2 O 56 66.4 3.2",
       "cyan O 50 67.6 3.6"},
      {"@head 50 58", "pink S 30 17 5 7 3.4", "gold O 30 17 1.6"}}},
    {"pet_7_skin6",   // tailcoat
     {"pet_7",
      {0x2f3546, 0xffffff, 0x1f2432, 0xffa032},
      {"@body", "red B 50 65 40 60 38 71 B 50 65 60 60 62 71", "red O 50 65 2.6", "black O 50 76 1.6 O 50 84 1.6"},
      {"@head 50 58", "black M 38 -1 H 62 L 60 13 H 40 Z", "red R 39 7.5 22 4 1", "black O 50 13 18 3"}}},
    {"pet_8_skin7",   // circus star
     {"pet_8",
      {},
      {"@body", "gold B 20 62 48 70 76 62 80 70 70 76 60 72 48 79 36 72 26 76 16 70",
       "|red~0.6 O 24 70 2 O 36 71 2 O 48 74 2 O 60 71 2 O 72 70 2"},
      {"@head 48 60", "red O 48 5 7.4", "|white B 45 -4 51 -4 53 5 51 14 45 14 47 5", "|gold O 48 -2 3 2"}}},
    {"pet_10_skin8",   // aurora fur
     {"pet_10",
      {0xa8f2dc, 0xffffff, 0x9a78ff, 0x3a3f6c},
      {},
      {"@glitter 20 20", "cyan S 8 20 4 7 2", "@glitter 80 40", "violet S 94 40 4 6 1.6", "pink S 86 8 4 5 1.4"}}},
    {"pet_13_skin9",   // cradle of stars
     {"pet_13",
      {0x5a68d8, 0xa8b4ff, 0x2c2f90, 0x7fa6cf},
      {},
      {"@body", "gold S 40 26 5 5 2.2", "white S 64 46 4 4 1.2 S 26 22 4 3.4 1 S 66 70 4 3 0.9", "@glitter 84 20",
       "gold S 84 18 5 8 3.6", "white S 66 8 4 5 1.4"}}},
    {"pet_14_skin10",   // winter palace
     {"pet_14",
      {},
      {"@body", "red B 34 60 66 60 80 92 60 96 56 74 44 74 40 96 20 92", "white N 32 64 4.4 50 69 4.6 68 64 4.4",
       "gold O 50 70 3"},
      {"@head 50 60", "gold M 38 16 L 35 2 L 43 8 L 50 -2 L 57 8 L 65 2 L 62 16 Z", "cyan O 50 11 2.2",
       "red O 42 12 1.5 O 58 12 1.5"}}},
    {"pet_16_skin11",   // wings of the storm
     {"pet_16",
      {0x5c6fae, 0xc8d8ff, 0x5fe0ee, 0xffd23a},
      {},
      {"@glitter 14 30", "gold M 14 8 L 4 24 H 11 L 7 38 L 20 20 H 13 L 18 8 Z", "@glitter 88 40",
       "gold M 90 20 L 82 34 H 88 L 85 46 L 96 30 H 90 L 94 20 Z"}}},
    {"pet_17_skin12",   // emerald dragon
     {"pet_17",
      {0x2fbf72, 0xeaffb8, 0x147a50, 0xffd35a},
      {"@body", "gold O 50 72 6", "green M 50 67 L 54.5 72 L 50 77 L 45.5 72 Z"},
      {"@head 50 58", "gold O 50 22 4.6", "green M 50 18 L 53.4 22 L 50 26 L 46.6 22 Z"}}},
};

// Lines go in pairs: a @glitter with a point, then an S close to that point, as 12 20 before the S
// at 10 22 and 94 52 before the S at 94 50. Keep a pair together and shift both lines by the same
// amount. The vector holds bare pointers, which is fine for literals but not for text put together
// at run time.
const std::vector<const char*> kGlitter = {"@glitter 12 20",        "gold S 10 22 4 8 2.2", "@glitter 90 16",
                                           "white S 90 14 4 6 1.6", "@glitter 94 52",       "gold S 94 50 4 5 1.4"};
// Two letters Z, drawn in one stroke each: along the top, slanting back down to the left, then
// along the bottom. The first is 8 wide and 9 high, the second 5 wide and 6 high; being higher up
// and thinner, 1.8 against 2.4, it seems to drift away.
const std::vector<const char*> kDream = {"@dream 86 14", "white/2.4 M 83 12 H 91 L 83 21 H 91",
                                         "white/1.8 M 94 2 H 99 L 94 8 H 99"};

}
