// Shows parts; they are raised and remoulded where the ship's own page does it.
#include "ships/workshop/CultivateImprovementSubUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/ship_gains.h"
#include "engine/lang/localise.h"
#include "ships/page/ShipPartRemouldPlanSelectDialog.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/workshop/CultivateUILogic.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdFightparts.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"

// Shows the parts of a ship, the properties of the chosen one and the way to improve it. The
// choice lives in mPart and mTag, and ReloadDatas derives the whole display from these two and the
// ship. The improving itself is left to ShipResearchBaseUILogic, which OpenPart opens at the
// chosen part.
const TemplateOf<CultivateImprovementSubUILogic> kTemplate{"Cultivate/CultivateImprovementSubFrame"};
const WorkshopPage kPage{"Improvement", typeid(CultivateImprovementSubUILogic)};

Ref<AWarship> CultivateImprovementSubUILogic::Ship() const { return Owner<CultivateUILogic>().PreviewShipData(); }

void CultivateImprovementSubUILogic::ReloadDatas() {
  constexpr int kSixStars = 6;   // from which on parts may be remoulded
  const Ref<AWarship> ship = Ship();
  if (!ship || !ship->GetStdWarship()) return;
  // Below six stars the page acts as on the level-up tag, whatever mTag holds. mTag itself is left
  // alone, so a six-star ship shown later gets the tag chosen last.
  const bool isSix = ship->GetStdWarship()->level >= kSixStars, isRemould = isSix && mTag == PART_REMOULD;
  for (int part = 0; part < AWarship::kParts; ++part) {
    // Tells the card which part it stands for; a touch on it hands this number to SelectPart.
    mParts[part]->part = part;
    mParts[part]->UpdatePart(*ship, part, false);
    mParts[part]->mChosen->spriteName = part == mPart ? "gaiLiang_select" : "gaiLiang_unSelect";
  }
  // The key is the ship's id times 100 plus the part: ship 1203 and part 2 give 120302.
  const auto row = FindMetaData<StdFightparts>(int(ship->StdWarshipID()) * 100 + mPart);
  // Without a row the path is emptied, or the icon of the part shown before would stay.
  mIcon->path = row ? PathManager::GetPartsIconPath(row->icon) : "";
  mName->text = NameOfPart(mPart, CanBeRemoulded(*ship, mPart));
  mTags.SetActive(isSix);
  mFastAdd.SetActive(isRemould);
  mRemouldChosen.SetActive(isRemould);
  mLevelUpChosen.SetActive(!isRemould);
  mButton.SetText(Localise(isRemould ? "ID_Remould" : "ID_RankUp"));
  ShowProperties(*ship, !isRemould);
}

// The mark depends on levelling up alone, also while the remould tag is chosen.
bool CultivateImprovementSubUILogic::PartCard::IsMarked(const AWarship& ship, int index) const {
  return ShipAdvancement::CanLevelUpPart(ship, index);
}
// The rows follow the part's present properties. The next values are matched by property id, not
// by position, and are null where there is no next level; withNext is false on the remould tag.
void CultivateImprovementSubUILogic::ShowProperties(AWarship& ship, bool withNext) {
  const Ref<AProperty> now = ship.GetWarShipPartsProperty(mPart), next = ship.GetWarShipPartsNextProperty(mPart);
  const List<Ref<PropDetail>> rows = now ? InOrderOfDisplay(*now) : List<Ref<PropDetail>>();
  mProperties.Fill(rows.size(), [&](PropertyItem& cell, int i) {
    cell.Init(*rows[i], next ? next->GetPropDetailWithPropId(rows[i]->mId) : nullptr, 1, false, withNext);
  });
}

void CultivateImprovementSubUILogic::OnClickFastAddPartButton() {
  // Uses the same key as the parts table, ship times 100 plus part. Without a plan for it a toast
  // appears and the other page stays shut.
  const bool hasPlan = !PlansFor(Ship()->StdWarshipID() * 100 + std::uint32_t(mPart)).empty();
  hasPlan ? OpenPart() : ShowToast(Localise("ID_SixShip_Remould_NoPlan"));
}
void CultivateImprovementSubUILogic::OnClickHelpButton() {
  ShowHelp("ID_ShipPartsResearch_HelpInfo", "ID_Rank_LadderRuleDescription");
}
void CultivateImprovementSubUILogic::OpenPart() {
  // The part is copied into the action, so the page opens at the one chosen at the click even if
  // mPart changes before the action runs.
  Open<ShipResearchBaseUILogic>(Ship()).OnOpenAction = [part = mPart](ShipResearchBaseUILogic& page) {
    page.OnOpenSubUI(ShipResearchSub::ShipPartsResearchSub, part);
  };
}
