// Writes suits: the one that the ship has activated, else those that the paint belongs to.
#include "ships/paints/suit_texts.h"

#include "core/text/colours.h"
#include "core/text/enumeration.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/paint_suits.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/paints/paint_kinds.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingSuit.h"
#include "tables/StdPaintingSuitNew.h"

// Builds the text that tells a player what a paint brings as part of a suit. SuitTextOf has two
// paths: one writes the ship's activated suit from her NewSkinSuit record and its
// StdPaintingSuitNew row, the other goes through the paint's suit_id columns and writes each
// StdPaintingSuit that it finds. Both join the names of the pieces with lines of bonuses, and
// Green marks what is worn or counts. The chosen ship's skins decide what is worn, so the same
// paint can read differently from ship to ship.
enum { ThreePieces, FourPieces, DrawnProperty };   // TNewSkinSuit::ExtraPropIdStatus

bool HavePutOnThisPaint(int id) {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  return ship && ship->Warship->Skins.Contains(std::uint32_t(id));
}

static std::string Green(const std::string& text, bool isGreen) { return isGreen ? Marked(true, text) : text; }
static std::string NameOfPiece(int paint) {
  const auto row = FindMetaData<StdPainting>(paint);
  return row ? ToText(row->name) : "";
}
static std::string Bonus(int pieces, int properties, bool counts) {
  std::string text;
  // A properties id without a set adds no line, so the text simply passes over that number of
  // pieces.
  if (const auto set = ShipPaintingHelp::GetPaintProperty(properties))
    for (const auto& [place, property] : set->MProperDic)
      text += "\n" +
              Green(Localise("ID_PaintCounts", pieces) + " " + ShipPaintingHelp::GetPaintSuitDesc(*property), counts);
  return text;
}

// The suit that the ship has activated says what three pieces bring.
static int BonusOfThree(const StdPaintingSuit& suit) {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  const auto worn = ship ? ship->Warship->NewSkinSuit : nullptr;
  const auto active = worn ? FindMetaData<StdPaintingSuitNew>(int(worn->StdNewSuitId)) : Row<StdPaintingSuitNew>();
  return active ? active->combat_attributes3 : suit.combat_attributes3;
}
static std::string TextOf(const StdPaintingSuit& suit, int bonusOfThree) {
  List<std::string> names;
  int worn = 0;
  for (const int piece : {suit.skin1, suit.skin2, suit.skin3, suit.skin4, suit.skin5, suit.skin6, suit.skin7}) {
    // A place with 0 is neither counted nor named, while a paint without a name is still counted
    // if it is worn.
    const bool isWorn = piece > 0 && HavePutOnThisPaint(piece);
    worn += isWorn;
    if (const std::string name = piece > 0 ? NameOfPiece(piece) : ""; !name.empty())
      names.push_back(Green(name, isWorn));
  }
  std::string text = Labelled(ToText(suit.name), Enumerate(names));
  // The first bonus is for two pieces and each further one needs one more: with three worn, the
  // lines for 2 and 3 are green and those for 4 to 6 stay plain.
  int pieces = 2;
  for (const int bonus : {suit.combat_attributes2, bonusOfThree, suit.combat_attributes4, suit.combat_attributes5,
                          suit.combat_attributes6}) {
    text += Bonus(pieces, bonus, worn >= pieces);
    ++pieces;
  }
  return text;
}

static std::string TextOf(const PROTO_WARSHIP::TNewSkinSuit& worn, const StdPaintingSuitNew& suit) {
  List<std::string> names;
  for (const int piece : {suit.skin1, suit.skin2, suit.skin3, suit.skin4})
    if (const std::string name = NameOfPiece(piece); !name.empty())
      names.push_back(Green(name, piece != suit.skin4 || worn.ExtraPropIdStatus != ThreePieces));
  std::string text = Labelled(Localise("ID_TaoZhuang"), Enumerate(names)) + Bonus(3, suit.combat_attributes3, true);
  // The status holds one value, so at most one line for four pieces follows: the suit's fixed
  // bonus or the drawn property.
  if (worn.ExtraPropIdStatus == FourPieces) text += Bonus(4, suit.combat_attributes4, true);
  if (worn.ExtraPropIdStatus == DrawnProperty)
    text +=
        "\n" +
        Green(Localise("ID_PaintCounts", 4) + " " + GetDrawnProperty(worn.StdExtraPropId, worn.ExtraPropLevel), true);
  return text;
}

std::string SuitTextOf(const StdPainting& paint, PaintFacts::Told told) {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  const auto worn = ship ? ship->Warship->NewSkinSuit : nullptr;
  if (told == PaintFacts::OnHer && worn && worn->StdNewSuitId && worn->ExtraPropIdStatus &&
      paint.type != Paint_Cosplay && HavePutOnThisPaint(paint.id)) {
    // A suit id without a row gives an empty text; the suits of the paint's own columns are not
    // tried instead.
    const auto suit = FindMetaData<StdPaintingSuitNew>(int(worn->StdNewSuitId));
    return suit ? TextOf(*worn, *suit) : "";
  }
  std::string text;
  const auto row = GetMetaData<StdPainting>(paint.id);
  // Only -1 ends the columns: with 12, 0, 15 and then -1, suits 12 and 15 are written and the 0 is
  // passed over. AsMade keeps each suit's own bonus for three pieces, where otherwise the
  // activated suit's may replace it.
  for (int n = 1, id; (id = NumberedColumn(row, "suit_id", n)) != -1; ++n)
    if (const auto suit = id > 0 ? FindMetaData<StdPaintingSuit>(id) : Row<StdPaintingSuit>())
      text += (text.empty() ? "" : "\n") +
              TextOf(*suit, told == PaintFacts::AsMade ? suit->combat_attributes3 : BonusOfThree(*suit));
  return text;
}
