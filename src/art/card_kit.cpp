// A deck of playing cards: "heart1" (the ace) to "heart13" (the king), "spade…", "diamond…", "club…", "joker1",
// "joker2" and "cardback". The rank and its suit stand in the corner, below them a large suit or a face, to be read at
// a table on a phone.
#include "art/kits.h"

// From 14 to 86 across and 1 to 99 down. It comes before the figures because it is the solid that
// their '|' layers are confined to.
#define PAPER "white R 14 1 72 98 8"
// Neighbouring literals join into one: "heart" gives "use heartsuit 30 43 18". The arguments must
// therefore be string literals, and the "suit" inside the quotes is not replaced. Saying "own"
// instead of a paint lets one macro serve both inks.
#define CORNER(suit, rank) "=own K " rank, "use " suit "suit 30 43 18"
// One large suit whatever the number, which only the corner tells.
#define PIPS(suit, ink, number, rank)                                                      \
  {                                                                                        \
    suit number, { "colour " ink, PAPER, "use " suit "suit 58 68 50", CORNER(suit, rank) } \
  }
// Thirteen entries without a comma at the end, so it is used like a single one in the list. The
// figures' macros may be defined further down, as they are expanded only where SUIT is used. The
// ten has a smaller size, 20 instead of 23, for its two digits.
#define SUIT(suit, ink, coat)                                                                                       \
  {suit "1", {"colour " ink, PAPER, "use " suit "suit 55 65 54", CORNER(suit, "31 17 23 A")}},                      \
      PIPS(suit, ink, "2", "31 17 23 2"), PIPS(suit, ink, "3", "31 17 23 3"), PIPS(suit, ink, "4", "31 17 23 4"),   \
      PIPS(suit, ink, "5", "31 17 23 5"), PIPS(suit, ink, "6", "31 17 23 6"), PIPS(suit, ink, "7", "31 17 23 7"),   \
      PIPS(suit, ink, "8", "31 17 23 8"), PIPS(suit, ink, "9", "31 17 23 9"), PIPS(suit, ink, "10", "32 17 20 10"), \
      {suit "11", {"colour " ink, PAPER, "|" coat SHOULDERS, JACK, CORNER(suit, "31 17 23 J")}},                    \
      {suit "12", {"colour " ink, PAPER, HAIR, "|" coat SHOULDERS, QUEEN, CORNER(suit, "31 17 23 Q")}}, {           \
    suit "13", { "colour " ink, PAPER, "|" coat SHOULDERS, KING, CORNER(suit, "31 17 23 K") }                       \
  }

// Runs down to 104, past the paper's edge at 99, where the '|' put before it cuts it off. The
// figures are built around x = 57, to the right of the corner.
#define SHOULDERS " M 30 104 C 30 84 42 78 57 78 C 72 78 84 84 84 104 Z"
#define EYES "|brown O 52 62 2 3 O 62 62 2 3"
// Painted before the shoulders, which cover its lower end.
#define HAIR "|brown M 36 96 C 30 50 42 42 57 42 C 72 42 84 50 78 96 Z"
// The skin is 2 narrower than the brown on each side, so hair shows beside the face; the cap then
// covers the top.
#define JACK                                                                                                    \
  "|white M 42 79 L 57 97 L 72 79 L 66 76 H 48 Z", "|brown O 57 59 16 17", "|skin O 57 62 14 16", EYES,         \
      "|crimson/2 M 51 70 C 54 74 60 74 63 70", "|white M 38 52 C 34 34 80 34 76 52 Z", "|navy R 40 48 34 7 3", \
      "|gold O 57 46 4"
// The locks lie over the face, so the eyes follow them, and the crown comes after both.
#define QUEEN                                                                                                       \
  "|skin M 46 79 C 50 92 64 92 68 79 Z", "|skin O 57 62 14 16",                                                     \
      "|brown M 42 62 C 40 42 56 44 60 47 C 56 56 48 58 42 62 Z M 72 62 C 74 46 64 44 58 47 C 62 56 68 58 72 62 Z", \
      EYES, "|red O 57 71 4 2", "|pink O 48 67 3 2 O 66 67 3 2",                                                    \
      "|gold M 42 48 L 38 30 L 49 39 L 57 26 L 65 39 L 76 30 L 72 48 Z", "|red O 57 42 3",                          \
      "|white O 57 86 2 O 51 84 2 O 63 84 2"
// The face sits 4 higher than the others, which is why the king has eyes of his own instead of
// EYES.
#define KING                                                                                                  \
  "|gold R 28 84 15 7 3 R 71 84 15 7 3", "|skin O 57 58 15 16",                                               \
      "|white M 41 56 C 44 66 50 66 57 66 C 64 66 70 66 73 56 C 78 78 68 98 57 98 C 46 98 36 78 41 56 Z",     \
      "|cream^-70 M 45 72 C 49 64 55 66 57 69 C 59 66 65 64 69 72 C 63 75 60 73 57 71 C 54 73 51 75 45 72 Z", \
      "|brown O 51 58 2 3 O 63 58 2 3", "|white/3 M 47 52 L 54 53 M 67 52 L 60 53",                           \
      "|gold M 38 50 V 28 L 48 37 L 57 24 L 66 37 L 76 28 V 50 Z", "|red R 38 44 38 5 1", "|cyan O 57 40 3"

// The two sides of the cap mirror each other at x = 57, and the middle part is painted after them
// to hide the seam. The bells come later still, on the three tips. The letters go down the left
// edge in steps of 12.
#define JOKER(colour, right, middle)                                    \
  {"colour " colour,                                                    \
   PAPER,                                                               \
   "|own K 24 14 9 J",                                                  \
   "|own K 24 26 9 O",                                                  \
   "|own K 24 38 9 K",                                                  \
   "|own K 24 50 9 E",                                                  \
   "|own K 24 62 9 R",                                                  \
   "|own M 30 104 L 36 84 L 46 92 L 57 82 L 68 92 L 78 84 L 84 104 Z",  \
   "|skin O 57 64 15 17",                                               \
   "|own M 42 58 C 40 44 30 40 32 60 C 22 40 38 22 57 30 V 58 Z",       \
   "|" right " M 72 58 C 74 44 84 40 82 60 C 92 40 76 22 57 30 V 58 Z", \
   "|" middle " M 46 56 C 48 36 50 28 57 16 C 64 28 66 36 68 56 Z",     \
   "|gold O 32 62 5 O 82 62 5 O 57 15 5",                               \
   "|brown O 51 64 2 3 O 63 64 2 3",                                    \
   "|red M 47 70 C 52 73 62 73 67 70 C 66 80 48 80 47 70 Z"}

namespace view {

// 55 drawings: 13 for each of the four suits and three more. The coat differs in all suits, while
// the ink is shared by two. The frames on the back keep even margins, 5 from the paper's edge and
// 4 more for the inner one, so a change to PAPER has to be followed there.
const Drawings kCards = {
    SUIT("heart", "red", "crimson"),
    SUIT("spade", "navy", "blue"),
    SUIT("diamond", "red", "amber"),
    SUIT("club", "navy", "green"),
    {"joker1", JOKER("iron", "steel", "white")},
    {"joker2", JOKER("red", "blue", "gold")},
    {"cardback",
     {PAPER, "blue R 19 6 62 88 5", "|sky/2 R 23 10 54 80 3", "|navy O 50 50 24", "|sky S 50 50 4 22 6",
      "|white T 45 S 50 50 4 15 5"}},
};

}
