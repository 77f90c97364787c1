// How a ship looks in her paints, by the names of their pictures in StdPainting.resource.
#include <algorithm>
#include <span>

#include "battle/control/ActorController.h"
#include "battle/ships/ship_model.h"
#include "core/lookups/theme_paintings.h"
#include "data/tables/queries.h"
#include "tables/StdPainting.h"
#include "tables/StdShipGoldType.h"

namespace {
using view::Dress, view::Livery;
// Resource names of paintings are turned into colours, patterns, decals, aircraft paints and
// costumes. Painted takes a look by value, changes the part that the painting's type covers and
// returns it, so paintings can be laid over one another; a costume calls it again for each of its
// pieces. Names are first sought in the tables; unknown ones get an entry chosen by a number made
// from the name, so a given name leads to the same choice each time. Polished stands apart and
// lays a metal finish over a look that is already painted.
struct HullPaint {
  std::string_view resource;
  glm::vec3 hull, band;   // the band runs round the funnels
  // Rows that give no livery, such as the first one, take the default.
  Livery livery{};
};
// The order matters. HullFor leaves out the first row when it chooses for unknown names, so the
// plain grey has to stay in front. Adding, removing or moving rows also changes which colours
// unknown names get.
constexpr HullPaint kPaints[] = {
    // navy grey, winter, tropics, dazzle
    {"hull_1001", {0.33f, 0.36f, 0.38f}, {0.18f, 0.20f, 0.22f}},
    {"hull_1002",
     {0.68f, 0.70f, 0.72f},
     {0.36f, 0.41f, 0.47f},
     {Livery::Patches, {0.43f, 0.50f, 0.56f}, {0.78f, 0.80f, 0.80f}, {0.27f, 0.33f, 0.39f}}},
    {"hull_1003",
     {0.35f, 0.40f, 0.25f},
     {0.43f, 0.37f, 0.22f},
     {Livery::Patches, {0.20f, 0.28f, 0.17f}, {0.48f, 0.45f, 0.31f}, {0.13f, 0.16f, 0.12f}}},
    {"hull_1004",
     {0.69f, 0.70f, 0.69f},
     {0.07f, 0.08f, 0.09f},
     {Livery::Dazzle, {0.08f, 0.09f, 0.11f}, {0.32f, 0.45f, 0.56f}}},
    // midnight blue, sunset orange, coral sea, obsidian
    {"hull_1005",
     {0.07f, 0.10f, 0.20f},
     {0.43f, 0.46f, 0.54f},
     {Livery::Trim, {0.53f, 0.57f, 0.66f}, {0.04f, 0.05f, 0.11f}, {0.31f, 0.37f, 0.52f}}},
    {"hull_1006",
     {0.62f, 0.33f, 0.17f},
     {0.72f, 0.52f, 0.24f},
     {Livery::Waves, {0.34f, 0.13f, 0.14f}, {0.76f, 0.58f, 0.30f}, {0.58f, 0.24f, 0.18f}}},
    {"hull_1007",
     {0.28f, 0.49f, 0.49f},
     {0.73f, 0.37f, 0.31f},
     {Livery::Waves, {0.73f, 0.39f, 0.33f}, {0.81f, 0.76f, 0.67f}, {0.80f, 0.60f, 0.47f}}},
    {"hull_1008",
     {0.07f, 0.07f, 0.08f},
     {0.36f, 0.08f, 0.08f},
     {Livery::Cracks, {0.50f, 0.12f, 0.09f}, {0.11f, 0.11f, 0.14f}, {0.04f, 0.04f, 0.04f}}},
    // blossom rain, starry night, whale song, fireworks over the sea, rainbow scales
    {"hull_1009",
     {0.79f, 0.73f, 0.73f},
     {0.73f, 0.48f, 0.54f},
     {Livery::Petals, {0.72f, 0.42f, 0.51f}, {0.58f, 0.33f, 0.42f}, {0.81f, 0.72f, 0.45f}}},
    {"hull_1010",
     {0.08f, 0.09f, 0.23f},
     {0.71f, 0.62f, 0.33f},
     {Livery::Stars, {0.81f, 0.77f, 0.64f}, {0.24f, 0.23f, 0.43f}, {0.80f, 0.67f, 0.35f}}},
    {"hull_1011",
     {0.14f, 0.28f, 0.40f},
     {0.65f, 0.70f, 0.73f},
     {Livery::Waves, {0.69f, 0.74f, 0.75f}, {0.33f, 0.55f, 0.63f}, {0.08f, 0.17f, 0.28f}}},
    {"hull_1012",
     {0.13f, 0.06f, 0.17f},
     {0.75f, 0.40f, 0.18f},
     {Livery::Sparks, {0.79f, 0.56f, 0.23f}, {0.77f, 0.27f, 0.32f}, {0.46f, 0.68f, 0.75f}, Dress::Lanterns}},
    {"hull_1013",
     {0.26f, 0.50f, 0.51f},
     {0.53f, 0.28f, 0.59f},
     {Livery::Scales, {0.48f, 0.31f, 0.60f}, {0.32f, 0.61f, 0.52f}, {0.77f, 0.67f, 0.43f}}},
    // the countries' own: white and gold, deep-space grey, vermilion, jade ripple, cracked ice, burning sand
    {"hull_1401",
     {0.78f, 0.76f, 0.73f},
     {0.70f, 0.52f, 0.22f},
     {Livery::Trim, {0.71f, 0.54f, 0.24f}, {0.14f, 0.23f, 0.39f}, {0.71f, 0.54f, 0.24f}, Dress::Flags}},
    {"hull_1402",
     {0.17f, 0.19f, 0.25f},
     {0.53f, 0.56f, 0.66f},
     {Livery::Stars, {0.73f, 0.74f, 0.81f}, {0.23f, 0.26f, 0.35f}, {0.56f, 0.62f, 0.78f}}},
    {"hull_1403",
     {0.51f, 0.16f, 0.12f},
     {0.76f, 0.66f, 0.48f},
     {Livery::Flames, {0.26f, 0.07f, 0.07f}, {0.71f, 0.40f, 0.18f}, {0.79f, 0.67f, 0.38f}}},
    {"hull_1404",
     {0.53f, 0.65f, 0.56f},
     {0.72f, 0.73f, 0.58f},
     {Livery::Waves, {0.14f, 0.36f, 0.27f}, {0.76f, 0.78f, 0.68f}, {0.30f, 0.52f, 0.41f}}},
    {"hull_1405",
     {0.71f, 0.76f, 0.79f},
     {0.24f, 0.43f, 0.62f},
     {Livery::Cracks, {0.26f, 0.48f, 0.65f}, {0.80f, 0.82f, 0.83f}, {0.57f, 0.68f, 0.75f}}},
    {"hull_1406",
     {0.65f, 0.54f, 0.35f},
     {0.43f, 0.17f, 0.10f},
     {Livery::Splinter, {0.52f, 0.36f, 0.21f}, {0.76f, 0.69f, 0.51f}, {0.43f, 0.20f, 0.13f}}},
    // for one ship each: royal review, meteor night, feather of rebirth, wings of midsummer, pearl of the deep, lion's
    // roar, fixed star, cloud chaser
    {"hull_1501",
     {0.11f, 0.15f, 0.34f},
     {0.73f, 0.59f, 0.25f},
     {Livery::Trim, {0.75f, 0.60f, 0.27f}, {0.42f, 0.09f, 0.12f}, {0.80f, 0.79f, 0.73f}, Dress::Flags}},
    {"hull_1502",
     {0.06f, 0.07f, 0.15f},
     {0.40f, 0.61f, 0.74f},
     {Livery::Sparks, {0.46f, 0.68f, 0.80f}, {0.78f, 0.79f, 0.83f}, {0.52f, 0.48f, 0.75f}}},
    {"hull_1503",
     {0.28f, 0.09f, 0.09f},
     {0.78f, 0.59f, 0.21f},
     {Livery::Flames, {0.63f, 0.20f, 0.11f}, {0.76f, 0.46f, 0.17f}, {0.81f, 0.72f, 0.40f}}},
    {"hull_1504",
     {0.78f, 0.79f, 0.76f},
     {0.78f, 0.65f, 0.34f},
     {Livery::Trim, {0.77f, 0.64f, 0.30f}, {0.52f, 0.67f, 0.74f}, {0.79f, 0.70f, 0.47f}}},
    {"hull_1505",
     {0.67f, 0.69f, 0.73f},
     {0.35f, 0.50f, 0.59f},
     {Livery::Scales, {0.75f, 0.73f, 0.78f}, {0.62f, 0.70f, 0.75f}, {0.50f, 0.55f, 0.66f}}},
    {"hull_1506",
     {0.62f, 0.47f, 0.23f},
     {0.33f, 0.11f, 0.07f},
     {Livery::Flames, {0.38f, 0.18f, 0.09f}, {0.73f, 0.57f, 0.27f}, {0.29f, 0.11f, 0.07f}}},
    {"hull_1507",
     {0.11f, 0.14f, 0.25f},
     {0.74f, 0.76f, 0.81f},
     {Livery::Stars, {0.80f, 0.81f, 0.83f}, {0.19f, 0.26f, 0.43f}, {0.81f, 0.75f, 0.55f}, Dress::Lanterns}},
    {"hull_1508",
     {0.49f, 0.60f, 0.69f},
     {0.19f, 0.26f, 0.35f},
     {Livery::Patches, {0.78f, 0.80f, 0.81f}, {0.65f, 0.72f, 0.76f}, {0.37f, 0.48f, 0.59f}}},
};
}

// A ship that was bought has a metal finish.
struct Metal {
  // Compared with the whole text of gold_ship_cubemap.
  std::string_view resource;
  glm::vec3 colour;
};
// Position counts here too: names that are not listed pick a metal by index, so new rows shift
// their choice.
constexpr Metal kMetals[] = {{"reflection_01", {0.86f, 0.64f, 0.20f}}, {"reflection_02", {0.88f, 0.76f, 0.48f}},
                             {"reflection_03", {0.50f, 0.36f, 0.12f}}, {"reflection_04", {0.86f, 0.56f, 0.46f}},
                             {"reflection_05", {0.80f, 0.83f, 0.86f}}, {"reflection_06", {0.38f, 0.41f, 0.45f}},
                             {"reflection_07", {0.50f, 0.74f, 0.90f}}, {"reflection_08", {0.12f, 0.20f, 0.42f}},
                             {"reflection_09", {0.60f, 0.55f, 0.86f}}, {"reflection_10", {0.90f, 0.62f, 0.62f}},
                             {"reflection_11", {0.66f, 0.08f, 0.14f}}, {"reflection_12", {0.24f, 0.27f, 0.33f}},
                             {"reflection_13", {0.55f, 0.36f, 0.62f}}, {"reflection_14", {0.93f, 0.91f, 0.82f}},
                             {"reflection_15", {0.62f, 0.82f, 0.92f}}, {"reflection_16", {0.46f, 0.45f, 0.44f}},
                             {"reflection_17", {0.74f, 0.56f, 0.28f}}, {"reflection_18", {0.88f, 0.88f, 0.88f}}};
static const Metal* MetalOf(int finish) {
  const auto own = FirstRow(&StdShipGoldType::gold_ship_type, finish);
  // A finish without a row of its own borrows row 1.
  const auto row = own ? own : FindMetaData<StdShipGoldType>(1);
  const std::string name = row ? ToText(row->gold_ship_cubemap) : "";
  // No row at all, or one without a name, means no metal, and Polished then returns the look
  // unchanged.
  if (name.empty()) return nullptr;
  const auto metal = std::ranges::find(kMetals, name, &Metal::resource);
  // For an unlisted name whose number is 40, the remainder by 18 is 4, which is the fifth metal,
  // "reflection_05".
  return metal == std::end(kMetals) ? &kMetals[NumberFor(name) % std::size(kMetals)] : metal;
}
view::ShipSpec Polished(view::ShipSpec look, int finish) {
  // Zero and negative finishes mean that she has none.
  const Metal* metal = finish > 0 ? MetalOf(finish) : nullptr;
  if (!metal) return look;
  look.band = metal->colour;
  // The band takes the metal in full, the hull only 18 percent of it: a red of 0.33 under a metal
  // of 0.86 becomes about 0.43. This has to come after Painted, since a hull paint overwrites both
  // colours.
  look.paint = glm::mix(look.paint, look.band, 0.18f);
  return look;
}

// Decals with a drawing of their own; the rest become stars in DecalFor.
struct DecalPaint {
  std::string_view resource;
  view::Decal decal;
};
// The row with empty braces leaves its first colour at the default.
constexpr DecalPaint kDecals[] = {{"decal_3001", {view::Decal::Clover, {0.86f, 0.86f, 0.78f}, {0.10f, 0.42f, 0.18f}}},
                                  {"decal_3002", {view::Decal::Jaws, {0.45f, 0.04f, 0.05f}, {0.90f, 0.90f, 0.86f}}},
                                  {"decal_3003", {view::Decal::Seven, {0.08f, 0.09f, 0.12f}, {0.86f, 0.62f, 0.18f}}},
                                  {"decal_3004", {view::Decal::Cat, {0.80f, 0.62f, 0.30f}, {0.05f, 0.05f, 0.06f}}},
                                  {"decal_3005", {view::Decal::Tally, {}, {0.90f, 0.88f, 0.80f}}},
                                  {"decal_3006", {view::Decal::Eye, {0.06f, 0.10f, 0.22f}, {0.36f, 0.70f, 0.85f}}},
                                  {"decal_3007", {view::Decal::Whales, {0.72f, 0.80f, 0.84f}, {0.08f, 0.20f, 0.36f}}},
                                  {"decal_3008", {view::Decal::Chart, {0.78f, 0.68f, 0.46f}, {0.42f, 0.12f, 0.08f}}}};
// Sought by StdPainting.model_resource, unlike the other tables, which go by the picture's name.
struct CostumeModel {
  std::string_view resource;
  view::Costume costume;
};
// An unlisted model falls back on one of these, so the table must not become empty: CostumeFor
// divides by its size.
constexpr CostumeModel kCostumes[] = {{"costume_1", view::Costume::Gala},
                                      {"costume_2", view::Costume::Toys},
                                      {"costume_3", view::Costume::IceCastle},
                                      {"costume_4", view::Costume::Garden}};
// Sought by the names of Paint_Airforce rows.
struct AircraftPaint {
  std::string_view resource;
  view::PlanePaint paint;
};
// The first row gives two colours only; the third keeps its default.
constexpr AircraftPaint kAircraft[] = {
    {"aircraft_5001", {{0.10f, 0.24f, 0.44f}, {0.88f, 0.90f, 0.92f}}},
    {"aircraft_5002", {{0.66f, 0.40f, 0.10f}, {0.07f, 0.06f, 0.05f}, {0.07f, 0.06f, 0.05f}}},
    {"aircraft_5003", {{0.05f, 0.06f, 0.10f}, {0.42f, 0.48f, 0.62f}, {0.30f, 0.34f, 0.46f}}},
    {"aircraft_5004", {{0.42f, 0.45f, 0.48f}, {0.86f, 0.84f, 0.78f}, {0.78f, 0.08f, 0.06f}}},
    {"aircraft_5005", {{0.72f, 0.75f, 0.79f}, {0.14f, 0.28f, 0.54f}, {0.14f, 0.28f, 0.54f}}},
    {"aircraft_5006", {{0.62f, 0.20f, 0.42f}, {0.88f, 0.70f, 0.30f}, {0.20f, 0.50f, 0.56f}}},
    {"aircraft_5504", {{0.84f, 0.84f, 0.80f}, {0.84f, 0.64f, 0.26f}, {0.84f, 0.64f, 0.26f}}}};

// Works for any table whose rows have a member called resource. The pointer leads into the table
// itself and stays valid because the tables live as long as the program. Of two rows with one name
// the first is found.
template <class Paint>
static const Paint* Named(std::span<const Paint> paints, std::string_view resource) {
  const auto found = std::ranges::find(paints, resource, &Paint::resource);
  return found == paints.end() ? nullptr : &*found;
}
// The type is spelled out because it can't be deduced from an array that has yet to become a span.
static const HullPaint* NamedHull(std::string_view resource) { return Named<HullPaint>(kPaints, resource); }

// Names without colours of their own get some that follow from the name, and are no plain grey.
static HullPaint HullFor(const std::string& name) {
  // With 27 rows, 26 are left to choose from once the grey is set aside.
  constexpr std::uint32_t kPlain = 1, kColours = std::size(kPaints) - kPlain;
  if (const auto known = NamedHull(name)) return *known;
  const std::uint32_t number = NumberFor(name);
  // Number 100 leaves 22 when divided by 26, so row 23 is taken, counting from 0: "hull_1505". The
  // row is copied, and changing its pattern does not touch the table.
  HullPaint paint = kPaints[kPlain + number % kColours];
  // The quotient chooses the pattern, so names that share colours can still differ: 100 and 126
  // both take row 23, but give 3 and 4 here. Division and remainder are done before the sum, so
  // the result runs from Belt to Belt + Sparks - 1; reordering the patterns changes what comes
  // out.
  paint.livery.pattern = Livery::Pattern(Livery::Belt + number / kColours % Livery::Sparks);
  return paint;
}
// Flags and decals have the colours of the hull paint that they belong to: "flag_2401" those of "hull_1401".
static const HullPaint* HullBeside(std::string_view name, std::string_view kind) {
  // The leading digit belongs to the kind and is replaced by the 1 of hulls: "decal_3502" leads to
  // "hull_1502". Null means either another kind of name or a hull that is not in the table, and
  // the callers then turn to HullFor.
  return name.starts_with(kind) ? NamedHull("hull_1" + std::string(name.substr(kind.size()))) : nullptr;
}

static void Hoist(view::ShipSpec& look, const std::string& name) {
  const auto beside = HullBeside(name, "flag_2");
  // A flag without a matching hull still gets steady colours from its own name.
  const HullPaint colours = beside ? *beside : HullFor(name);
  look.flag = colours.band;
  // The stripe is a lighter shade of the hull: for "flag_2403" a red of 0.51 becomes 0.663, beside
  // a flag in the band's colour.
  look.stripe = colours.hull * 1.3f;
}
static view::Decal DecalFor(const std::string& name) {
  // The drawn decals come first, so "decal_3001" is a clover and never takes colours from
  // "hull_1001".
  if (const auto known = Named<DecalPaint>(kDecals, name)) return known->decal;
  const auto beside = HullBeside(name, "decal_3");
  const HullPaint colours = beside ? *beside : HullFor(name);
  // The last digit varies the star: a name ending in 2 gives 6, one ending in 7 gives 6 as well,
  // and digits yield 4 to 8. The name must not be empty, since its last character is read; Painted
  // makes sure of that.
  return {view::Decal::Star, colours.hull * 0.7f, colours.band, 4 + (name.back() - '0') % 5};
}
static view::PlanePaint PlanesFor(const std::string& name) {
  if (const auto known = Named<AircraftPaint>(kAircraft, name)) return known->paint;
  const HullPaint colours = HullFor(name);
  // Unlisted aircraft wear hull colours, with the band used for both remaining parts.
  return {colours.hull, colours.band, colours.band};
}
static view::Costume CostumeFor(const std::string& name) {
  // A costume without a model changes only what its pieces change.
  if (name.empty()) return view::Costume::None;
  const auto known = Named<CostumeModel>(kCostumes, name);
  // Number 6 leaves 2 when divided by 4, which is the third costume, IceCastle.
  return known ? known->costume : kCostumes[NumberFor(name) % std::size(kCostumes)].costume;
}

static view::ShipSpec Costumed(view::ShipSpec look, const StdPainting& costume) {
  // Pieces are applied in the order of the list, so of two hull paints the later one wins; ids
  // without a row are skipped. A piece that is a costume itself comes back here through Painted,
  // so the lists must not lead round in a circle.
  for (const int piece : GameUtil::GetThemeReplacePaintingIds(costume.id))
    if (const auto row = FindMetaData<StdPainting>(piece)) look = Painted(look, *row);
  // Set after the pieces, so this costume's model wins over one that a piece brought.
  look.costume = CostumeFor(costume.model_resource);
  // The guns are changed last, on the finished look.
  return Rearmed(look, GameUtil::IsThemePaintingReplaceWeapon(costume.id)[Ship_Weapon_MainWeapon].mStdReplaceRes);
}
view::ShipSpec Painted(view::ShipSpec look, const StdPainting& painting) {
  // Costumes leave before the name is read: they have their own source for it, and a missing
  // picture must not stop their pieces.
  if (painting.type == Paint_Cosplay) return Costumed(look, painting);
  // A newer picture takes precedence over the old one.
  const std::string& name = painting.newresource.empty() ? painting.resource : painting.newresource;
  // An empty name takes a decal off, so this line has to come before the early return; for the
  // other types an empty name leaves the look as it was.
  if (painting.type == Paint_Decal) look.decal = name.empty() ? view::Decal() : DecalFor(name);
  if (name.empty()) return look;
  if (painting.type == Paint_Flag) Hoist(look, name);
  if (painting.type == Paint_Airforce) look.planes = PlanesFor(name);
  // Types without a branch here, such as funnel smoke and ornaments, pass through unchanged, so a
  // costume may list them among its pieces.
  if (painting.type != Paint_Paint) return look;
  const HullPaint paint = HullFor(name);
  look.paint = paint.hull;
  look.band = paint.band;
  // The livery is replaced even by a paint without one, which clears the pattern of the paint
  // before.
  look.livery = paint.livery;
  return look;
}
