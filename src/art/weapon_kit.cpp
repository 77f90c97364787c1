// Drawings of weapons. Guns and tubes are seen from behind at an angle: they aim to the upper right, as planes and
// shells do. A number at the end of a name counts barrels; the tone of its own is a band or the wings.
#include "art/kits.h"

// Propeller planes from above, nose up
#define FUSELAGE "M 49 12 C 57 13 58 22 58 36 L 53 86 H 49 Z X"
// The outline opens with M and names no tone. Each drawing puts one in front, as in "own " TAIL,
// and the compiler joins the two strings into a single stroke; the space after "own" keeps tone
// and M apart. The tail spans y 76 to 90 and the fuselage ends at 86, so they overlap. All three
// propeller planes list the tail first, which leaves its root under the fuselage.
#define TAIL "M 49 76 L 68 81 V 89 L 49 90 Z X"
// Only the bomber takes these; plane and torpedoplane write out wings of their own, so a change
// here does not reach them. As the string opens with M, the bomber can put both its tone and T 40
// in front. The root lies at x 49, where the fuselage outline begins too, and the fuselage comes
// later in the list and covers the seam. The bomber's engines and wing bands have places of their
// own and must be moved by hand if this shape changes.
#define WINGS "M 49 34 L 90 40 C 97 42 97 52 90 54 L 49 57 Z X"
// Centre 50, 12 with radii 5 and 7, so it reaches from y 5 to 19 and covers the tip of the
// fuselage, which starts at y 12. The bomber goes without it and without the rotor below: its nose
// is a sky-toned oval, and its two propellers are bars over the engines.
#define SPINNER "O 50 12 5 7"
// Left edge, top, width, height and rounding. The left edge follows from the width: 32 + 36 / 2 =
// 50, the middle of the spinner, so a bar 40 wide would have to start at 30. From y 7 to 11 it
// crosses the spinner. The order differs by plane: plane lists the rotor after the spinner, so the
// bar lies over the cap, while torpedoplane lists it before, so the cap lies over the bar.
#define ROTOR "R 32 7 36 4 2"

namespace view {

// Strokes are laid in the order listed: flakgun1 puts its pipe between gunpit and gunwall, and so
// the barrel rises from inside. `use` takes a name, a centre, a size and, if need be, an angle.
// `row` adds a count and a step: maingun3 sets pipes at 50 31, 61 39.5 and 72 48, about where
// maingun1 has its one. Parts that paint with `own`, like gunhouse, name no colour; the gun does.
// Names sit inside strings, so the compiler won't notice when a renamed part is still used. On
// depth charges the number is no count: depthcharge3 shows one charge, depthcharge6 two rows of
// three.
const Drawings kWeapons = {
    // what guns are made of
    {"greatpipe",
     {"steel^-20 M -6 32 H 38 V 68 H -6 Z", "steel^-20 M 30 37 L 92 40 V 60 L 30 63 Z", "iron R 86 35 14 30 4"}},
    {"gunpipe",
     {"steel^-20 M -6 37 H 36 V 63 H -6 Z", "steel^-20 M 30 42 L 92 43 V 57 L 30 58 Z", "iron R 86 38 13 24 3"}},
    {"thinpipe", {"steel R -6 41 34 18 2", "steel R 26 44 70 12 2", "iron R 88 40 12 20 3"}},
    {"gunring", {"iron M 2 80 C 2 64 66 60 68 76 V 82 C 66 102 4 102 2 88 Z"}},
    {"gunhouse",
     {"use gunring 50 50 100", "steel^-70 M 0 54 L 26 72 V 94 L 4 78 Z", "steel M 26 72 L 58 53 L 72 70 L 26 94 Z",
      "|own M 18 84 L 78 55 V 62 L 18 91 Z", "steel^75 M 0 54 L 32 35 L 58 53 L 26 72 Z",
      "|steel M 16 56 L 30 47 L 42 55 L 28 64 Z", "iron M 38 71 L 48 65.5 V 72 L 38 77.5 Z"}},
    {"gunpit", {"use gunring 50 50 100", "black M 0 54 L 32 35 L 58 53 L 26 72 Z", "olive/5 M 0 54 L 32 35 L 58 53"}},
    {"gunwall",
     {"olive^-70 M 0 54 L 26 72 V 94 L 4 78 Z", "olive M 26 72 L 58 53 L 72 70 L 26 94 Z",
      "|own M 18 84 L 78 55 V 62 L 18 91 Z"}},
    {"gundome",
     {"iron M 0 80 C 0 66 68 66 68 80 V 86 C 68 102 0 102 0 86 Z",
      "blue M 4 80 C -2 22 70 18 64 80 C 60 96 8 96 4 80 Z", "|white R 0 69 100 15 0", "|own R 0 72 100 9 0",
      "|blue^75 M 10 58 C 14 40 26 36 36 38 C 28 42 20 50 18 62 Z", "iron O 46 60 6"}},
    {"guntub", {"brass M 2 64 C 6 84 66 84 70 64 L 64 88 C 56 102 16 102 8 88 Z", "|own R 0 82 100 7 0"}},
    {"guntubrim", {"black O 36 62 32 17", "brass/5 O 36 62 32 17"}},
    // guns: of battleships, cruisers, destroyers; beside those; against aircraft
    {"heavygun2", {"colour red", "row 2 18 13 use greatpipe 58 36 56 -33", "use gunhouse 49 53 98"}},
    {"heavygun3", {"colour red", "row 3 13.5 11 use greatpipe 51 32 51 -33", "use gunhouse 49 53 98"}},
    {"maingun1", {"colour red", "use gunpipe 61 41 60 -33", "use gunhouse 47 55 82"}},
    {"maingun2", {"colour red", "row 2 14 9.5 use gunpipe 55 36 60 -33", "use gunhouse 47 55 82"}},
    {"maingun3", {"colour red", "row 3 11 8.5 use gunpipe 50 31 58 -33", "use gunhouse 47 55 82"}},
    {"lightgun1", {"colour red", "use thinpipe 60 46 58 -28", "use gunhouse 46 57 70"}},
    {"lightgun2", {"colour red", "row 2 12 8.5 use thinpipe 54 41 58 -28", "use gunhouse 46 57 70"}},
    {"secondarygun1", {"colour white", "use gunpipe 70 42 58 -24", "use gundome 50 50 100"}},
    {"secondarygun2", {"colour white", "row 2 5 17 use gunpipe 67 34 58 -24", "use gundome 50 50 100"}},
    {"secondarygun3", {"colour white", "row 3 4 14 use gunpipe 65 28 58 -24", "use gundome 50 50 100"}},
    {"flakgun1", {"colour yellow", "use gunpit 50 50 100", "use gunpipe 54 36 70 -58", "use gunwall 50 50 100"}},
    {"flakgun2",
     {"colour yellow", "use gunpit 50 50 100", "row 2 15 9 use gunpipe 47 31 70 -58", "use gunwall 50 50 100"}},
    {"machinegun1", {"colour red", "use guntubrim 50 50 100", "use thinpipe 54 35 74 -52", "use guntub 50 50 100"}},
    {"machinegun2",
     {"colour red", "use guntubrim 50 50 100", "row 2 13 8 use thinpipe 48 31 74 -52", "use guntub 50 50 100"}},
    {"machinegun3",
     {"colour red", "use guntubrim 50 50 100", "row 3 11 7 use thinpipe 43 31 67 -52", "use guntub 50 50 100"}},
    {"machinegun4",
     {"colour red", "use guntubrim 50 50 100", "row 4 10 6 use thinpipe 40 30 64 -52", "use guntub 50 50 100"}},
    // any of them
    {"secondarygun", {"use secondarygun2 50 50 100"}},
    {"flakgun", {"use flakgun2 50 50 100"}},
    {"machinegun", {"use machinegun4 50 50 100"}},
    // torpedo tubes
    {"torpedotube",
     {"red M 74 40 C 90 40 100 46 100 50 C 100 54 90 60 74 60 Z", "green R 0 36 80 28 5", "|green^75 R 0 39 80 6 0",
      "iron R 9 34 13 32 2 R 59 34 13 32 2", "own R 12 34 7 32 1 R 62 34 7 32 1"}},
    {"tubes1", {"colour iron", "iron O 42 74 34 18", "use torpedotube 51 50 102 -30"}},
    {"tubes2", {"colour iron", "iron O 42 76 36 18", "row 2 12 17 use torpedotube 46 41 92 -30"}},
    {"tubes3", {"colour iron", "iron O 42 78 38 18", "row 3 9 14 use torpedotube 43 36 86 -30"}},
    {"tubes4", {"colour iron", "iron O 42 80 40 18", "row 4 7.5 12 use torpedotube 40 31 80 -30"}},
    // against submarines: off the stern, thrown, or many at once
    {"depthcharge",
     {"amber M 28 10 H 74 C 98 10 98 90 74 90 H 28 Z", "|iron R 42 6 8 88 0 R 70 6 8 88 0", "steel O 28 50 19 40",
      "amber O 28 50 13 30", "black K 28 50 34 !"}},
    {"depthrail", {"iron M 0 66 L 26 54 L 100 80 L 74 96 Z", "own/5 M 6 64 L 76 90 M 26 54 L 96 78"}},
    {"depthcharge1", {"colour steel", "use depthrail 50 50 100", "use depthcharge 50 44 72"}},
    {"depthcharge2",
     {"colour steel", "use depthrail 50 50 100", "use depthcharge 70 42 56", "use depthcharge 36 36 56"}},
    {"depthcharge3",
     {"colour steel", "use gunring 50 50 100", "use greatpipe 46 56 56 -50", "use depthcharge 64 32 62 -40"}},
    {"depthcharge4",
     {"colour steel", "use gunring 50 50 100", "row 2 20 16 use greatpipe 34 50 50 -50",
      "row 2 28 20 use depthcharge 48 24 46 -40"}},
    {"depththorn",
     {"steel R 0 45 60 10 2", "amber M 50 30 H 78 C 92 32 100 44 100 50 C 100 56 92 68 78 70 H 50 Z",
      "|own R 56 20 12 60 0"}},
    {"depthcharge5",
     {"colour steel", "use gunpit 50 50 100", "row 3 13 8 use depththorn 40 33 62 -56", "use gunwall 50 50 100"}},
    {"depthcharge6",
     {"colour steel", "use gunpit 50 50 100", "row 3 13 8 use depththorn 50 28 60 -56",
      "row 3 13 8 use depththorn 34 40 60 -56", "use gunwall 50 50 100"}},
    // aircraft
    {"plane",
     {"colour blue", "own T 40 M 49 32 C 76 32 94 38 96 45 C 94 54 72 58 49 58 Z X",
      "|yellow R 0 30 18 40 0 R 82 30 18 40 0", "own " TAIL, "own^75 " FUSELAGE, "navy O 50 42 4 9", "red " SPINNER,
      "iron " ROTOR}},
    {"bomber",
     {"colour olive", "own T 40 " WINGS, "|cream R 0 30 14 40 0 R 86 30 14 40 0", "own " TAIL,
      "iron R 18 21 25 4 2 R 57 21 25 4 2", "own^-70 R 24 24 13 32 6 R 63 24 13 32 6", "own^75 " FUSELAGE,
      "sky O 50 19 5 7", "navy O 50 42 4 10", "red T 40 78 76 M 66 98 L 72 84 H 84 L 90 98 L 78 93 Z",
      "-red M 64 68 C 64 54 72 47 78 45 C 84 47 92 54 92 68 C 92 80 84 86 81 92 H 75 C 72 86 64 80 64 68 Z",
      "|yellow R 60 60 36 6 0"}},
    {"torpedoplane",
     {"colour green", "own^-70 T 40 M 49 44 L 92 48 V 60 L 49 64 Z X", "own " TAIL,
      "own M 49 26 L 98 30 V 44 L 49 46 Z X", "|white R 0 20 12 50 0 R 88 20 12 50 0", "own^75 " FUSELAGE,
      "navy O 50 50 4 8", "iron " ROTOR, "red " SPINNER, "use torpedotube 74 76 58 -85"}},
    {"missile",
     {"colour red", "orange T 45 M 40 80 L 50 100 L 60 80 Z", "yellow M 45 80 L 50 92 L 55 80 Z",
      "own M 38 58 L 20 84 H 80 L 62 58 Z", "-white M 38 82 V 28 C 38 12 46 4 50 -4 C 54 4 62 12 62 28 V 82 Z",
      "|own M 30 -10 H 70 V 20 H 30 Z", "|navy R 30 50 40 6 0", "own R 47 56 6 30 2"}},
    {"bomb",
     {"colour olive", "own T 40 M 30 88 L 40 66 H 60 L 70 88 L 50 82 Z",
      "-own M 28 40 C 28 16 42 4 50 2 C 58 4 72 16 72 40 C 72 60 60 72 56 82 H 44 C 40 72 28 60 28 40 Z",
      "|yellow R 0 24 100 7 0", "iron R 44 -2 12 9 3"}},
};

}
