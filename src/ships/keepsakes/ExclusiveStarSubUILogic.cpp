// Compares the skill of this star with the next one's.
#include "ships/keepsakes/ExclusiveStarSubUILogic.h"

#include "data/global/ships/keepsake_growth.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeStar.h"

// Draws one keepsake's stars, its present skill, what the next star gains and what it costs, and
// asks the server for that star. A success isn't shown at the click: the base class compares the
// old record with the new one and calls Changed, which opens the panel if the star has risen.
// CanGainStar decides both what is drawn and whether a request goes out.
const TemplateOf<ExclusiveStarSubUILogic> kTemplate{"Exclusive/ExclusiveStarSubFrame"};

void ExclusiveStarSubUILogic::ShowUI(const Any& param) {
  KeepsakeStep::ShowUI(param);
  // A panel left open at the last visit is hidden, and toasts are let through again.
  CloseSuccess();
}

static bool CanGainStar(const PROTO_KEEPSAKE::TKeepsake& keepsake) {
  const auto kind = KindOf(keepsake);
  // False for an unknown kind as well. With a MaxStar of 5, star 4 can still rise and star 5
  // can't.
  return kind && int(keepsake.Star) < kind->MaxStar;
}
static int SkillAt(const PROTO_KEEPSAKE::TKeepsake& keepsake, std::uint32_t star) {
  // A star without a row gives skill 0. Draw relies on this at the top star, where it still asks
  // for the one after.
  const auto step = StepToStar(int(keepsake.KeepsakeStdID), int(star));
  return step ? step->SkillID : 0;
}

void ExclusiveStarSubUILogic::Draw(const TKeepsake& keepsake) {
  const bool canRise = CanGainStar(keepsake);
  ShowStars(sprStarCur, keepsake.Star);
  ShowStars(sprStarNext, canRise ? keepsake.Star + 1 : 0);
  lblStarInfoUpTitle1.SetActive(canRise);
  lblStarInfoMaxStatTips.SetActive(!canRise);
  lblCurSkillDes->text = SkillText(SkillAt(keepsake, keepsake.Star));
  goStarUnlock.SetActive(canRise);
  lblStarUnlockLv->text = Localise("ID_ExclusiveStar_StarCout", keepsake.Star + 1);
  lblStarUnlockDesc->text = StarGain(SkillAt(keepsake, keepsake.Star + 1));
  goCost.SetActive(canRise);
  btnUp.SetActive(canRise);
  // Stays empty at the top star, and ShowBill then fills the grid with no cells, so no old costs
  // are left.
  List<CostItem> bill;
  if (canRise) AddMoneyLast(bill, CostOfStar(keepsake));
  ShowBill(bill);
}
void ExclusiveStarSubUILogic::Changed(const TKeepsake& before, const TKeepsake& now) {
  // A new record can come for other reasons than a star. Going from 3 to 4 opens the panel, 4 to 4
  // doesn't.
  if (now.Star <= before.Star) return;
  mGain->text = StarGain(SkillAt(now, now.Star));
  ShowSuccess(prefabPnlUpStarSuccess);
}
void ExclusiveStarSubUILogic::OnUp() {
  if (CanGainStar(Shown())) SendServerKeepSakeStarUp(Shown().KeepsakeID);
}
