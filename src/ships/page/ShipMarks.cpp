// Hides what she doesn't have.
#include "ships/page/ShipMarks.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/six_star_skills.h"
#include "engine/widgets/layout.h"
#include "ships/page/page_buttons.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipTag.h"
#include "tables/StdZoom.h"

// The column is arranged at the end, when it is settled which blocks are hidden. A root without a
// Table is left as it is.
void ShipMarks::Show(const AWarship& ship, bool isAnothers) {
  mShipStatus->Show(ship);
  ShowTags(ship);
  ShowSkills(ship);
  FleshJumpLv(ship, isAnothers);
  const auto bonuses = BonusesOf(ship);
  mJiaChengBase.SetActive(!bonuses.empty());
  ShowBonuses(mJiaChengList, bonuses, PlayerShipJiaCheng::Long);
  if (const auto column = mRoot->Get<Table>()) column->Reposition();
}

void ShipMarks::ShowTags(const AWarship& ship) {
  const auto tags = FindMetaData<StdWarshipTag>(ship.GetStdWarship()->TagID);
  constexpr float kScale = 1.4f;   // of the strip that lists use
  // Neither a missing tag row nor one with a count below 1 gives a strip. It is then hidden with
  // its base and kept for the next ship.
  const bool hasTags = tags && tags->tag_Count >= 1;
  mShipFlageBase.SetActive(hasTags);
  if (!hasTags) return;
  // Made once, for the first ship that has tags; later ones fill the same strip through InitFlage.
  if (!warshipFlage) warshipFlage = GameUtil::AddSpriteFlage(*this, *mShipFlageBase, 1, 1, {-73, 18, 0}, kScale);
  warshipFlage->InitFlage(ship.GetStdWarship()->id, 2, Pivot::TopLeft);
}

void ShipMarks::ShowSkills(const AWarship& ship) {
  const int id = int(ship.StdWarshipID());
  // Below six stars the list is empty, which hides the panel and empties the grid as well.
  const List<SixStarSkill> skills =
      ship.GetStdWarship()->level == kSixStars ? SixStarSkillsOf(ship) : List<SixStarSkill>();
  mSkillPanel.SetActive(!skills.empty());
  mSkillList.Fill(skills.size(), [&](ShipUpgradeSKillItem& cell, int i) {
    // Level 0 is a skill she hasn't learnt yet: it is still listed, but as not known.
    const bool isKnown = skills[i].level > 0;
    cell.Init(skills[i].skill, id, ship.Rank(), Tip_Right, !isKnown, isKnown, skills[i].level);
  });
}

void ShipMarks::FleshJumpLv(const AWarship& ship, bool isAnothers) {
  const bool isShown = IsOffered(ShipCommand::LeapLevels, ship, isAnothers);
  // Switched before the return, so that the block of the ship shown before disappears too.
  goShipZoom.SetActive(isShown);
  if (!isShown) return;
  const auto zoom = GetMetaData<StdZoom>(int(ship.StdWarshipID()));
  const bool canLeap = ShipAdvancement::IsPermitUpZoomLv(ship);
  // One of the two is shown, never both: goParZoom while she may leap, sprZoom while she may not.
  goParZoom.SetActive(canLeap);
  sprZoom.SetActive(!canLeap);
  // One cell for each level up to LevelMax, counted from 0: a maximum of 5 gives cells 0 to 4.
  // Without a row there are none. Each cell gets the level reached and compares for itself.
  _guiGridJumpLv.Fill(zoom ? zoom->LevelMax : 0,
                      [&](CellJumpLv& cell, int i) { cell.Flesh(i, std::uint32_t(ShipAdvancement::GetZoomLv(ship))); });
}
