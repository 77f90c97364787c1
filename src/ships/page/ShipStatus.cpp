// Chooses words, signs and colours for a ship's rank.
#include "ships/page/ShipStatus.h"

#include "core/lookups/ship_names.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/have_type_ids.h"
#include "engine/lang/localise.h"
#include "ships/page/page_buttons.h"
#include "tables/StdRoleRank.h"
#include "tables/StdWarship.h"

// Any rank above 0 settles the status. At rank 0, a ship that is given, or whose button would read
// "ID_Research", counts as NotResearch, and the others as CanNotResearch.
ShipResearchStatus StatusOf(const AWarship& ship) {
  if (ship.Rank() > 0) return ShipResearchStatus::StageUpResearch;
  const auto row = ship.GetStdWarship();
  const bool isElsewhere = row && HaveType::IsGiven(row->have_type);
  return isElsewhere || RaiseTextOf(ship) == "ID_Research" ? ShipResearchStatus::NotResearch
                                                           : ShipResearchStatus::CanNotResearch;
}

static std::string TextOf(ShipResearchStatus status, const AWarship& ship, const StdWarship& row) {
  switch (status) {
    case ShipResearchStatus::StageUpResearch: return Localise(Format("ID_ShipResearch_ShipLevel{0}", ship.Rank()));
    case ShipResearchStatus::NotBuy: return Localise("ID_ShipResearch_NotBuy");
    case ShipResearchStatus::NotResearch:
      return Localise(row.have_type == HaveType::Special ? "ID_ShipResearch_NotYetReceived"
                                                         : "ID_ShipResearch_NotDevelopment");
    case ShipResearchStatus::CanNotResearch: break;
  }
  // Reached when she can't be researched yet: the text names the role rank from her row, or is
  // empty if that rank has no row.
  const auto rank = FindMetaData<StdRoleRank>(row.Roleinfo);
  return rank ? Localise("ID_ShipDoLockByLevel1", ToText(rank->rankname)) : "";
}

namespace {
struct Look {
  int number;   // of the ground
  Colour4 text;
};
}   // namespace
// The order of the tests matters. Stars come first, so a six-star ship gets ground 5 at any rank;
// below that, rank 5 gives ground 3, rank 7 ground 4 and rank 10 ground 5.
static Look LookOf(int rank, int stars) {
  if (stars >= kSixStars) return {5, ColourOf(255, 120, 0)};
  if (rank <= 0) return {1, ColourOf(200, 200, 200)};
  if (rank == 1) return {1, ColourOf(124, 233, 249)};
  if (rank == 2) return {2, ColourOf(180, 223, 253)};
  if (rank <= 5) return {3, ColourOf(96, 220, 108)};
  return rank < 10 ? Look{4, ColourOf(183, 110, 252)} : Look{5, ColourOf(250, 180, 60)};
}
// Six-star ships have sprites of their own, named by rank: rank 7 gives "Y_7阶", rank 10 "R_10阶".
static std::string StageSprite(int rank, int stars) {
  return stars >= kSixStars ? Format(rank == 10 ? "R_{0}阶" : "Y_{0}阶", rank)
                            : GameUtil::GetWeaponRankSprite(rank, stars);
}

void ShipStatus::Show(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  // Without a table row the whole line is hidden, and it comes back with the next ship that has
  // one.
  SetRootActive(bool(row));
  if (!row) return;
  const ShipResearchStatus status = StatusOf(ship);
  const int rank = int(ship.Rank());
  mShipStageSprite.SetActive(rank > 0);
  mShipStageSprite->spriteName = StageSprite(rank, row->level);
  mShipStatusLabel->text = TextOf(status, ship, *row);
  // Only the colour is taken from LookOf here. CanNotResearch has its own, in place of the grey
  // that rank 0 would give.
  mShipStatusLabel->color =
      status == ShipResearchStatus::CanNotResearch ? ColourOf(124, 233, 249) : LookOf(rank, row->level).text;
  // Six-star ships don't use the ground number from LookOf: their background has a fixed name that
  // changes at rank 10.
  mShipStatusBg.Set(&Sprite::spriteName, row->level >= kSixStars
                                             ? (rank < 10 ? "Y_研发提示背景" : "R_研发提示背景")
                                             : Format("研发提示背景{0}", LookOf(rank, row->level).number));
  // Where she comes from matters only until the player has her, so at rank 1 and above the text is
  // cleared.
  const bool isElsewhere = rank == 0 && HaveType::IsGiven(row->have_type);
  mFrom->text = isElsewhere ? Localise(row->source) : "";
}
