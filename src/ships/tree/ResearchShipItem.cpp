// Tells a ship's state by ground, colours and signs.
#include "ships/tree/ResearchShipItem.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/warships.h"
#include "data/tables/have_type_ids.h"
#include "engine/lang/localise.h"
#include "guide/tasks/GuidTask.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/tree/tree_sections.h"
#include "tables/StdRoleRank.h"
#include "tables/StdWarship.h"

namespace {
// Fills one cell of the tree and answers a touch on it. SetData keeps the ship, works out once
// whether she is locked and hands that to ShowGround for sprites and colours and to ShowHints for
// labels and badges. HowToGet sorts ships into three ways of getting them, and nearly all the
// choices here rest on that way, on Rank() being 0 or not, and on the player's military rank
// against Roleinfo. A touch reads the kept ship again, so SetData has to come first.
enum class Way { Research, Purchase, Elsewhere };
}   // namespace
// Bought is tested before IsGiven, and whatever is neither counts as researched.
static Way HowToGet(const StdWarship& row) {
  return row.have_type == HaveType::Bought  ? Way::Purchase
         : HaveType::IsGiven(row.have_type) ? Way::Elsewhere
                                            : Way::Research;
}

bool ResearchShipItem::CanBeResearched(const AWarship& ship) {
  // The row is tested first because the later tests read it. Six-star ships are left out whatever
  // the player's rank. The tree's guide uses this same test to pick the ship it points at.
  const auto row = ship.GetStdWarship();
  return row && ship.Rank() == 0 && HowToGet(*row) == Way::Research && row->level < kSixStars &&
         Datas<Player>().MilitaryRank() >= row->Roleinfo;
}

void ResearchShipItem::SetData(const Ref<AWarship>& ship) {
  mShipData = ship;
  mFace->Show(*ship, ShipFace::Page);
  const auto row = ship->GetStdWarship();
  if (!row) return;
  // ResearchTreeUILogic::ShipOnOffer finds the cell by this name, so it has to stay the bare id.
  GetGameObject()->name = ToText(row->id);   // a tour points at it
  // Only ships to be researched can be locked; bought and given ones never are, however low the
  // rank.
  const bool isLocked = HowToGet(*row) == Way::Research && !Datas<Warships>().GetWarship(row->id) &&
                        Datas<Player>().MilitaryRank() < row->Roleinfo;
  mFace->Darken(isLocked);
  ShowGround(*row, isLocked);
  ShowHints(*row, isLocked);
}

void ResearchShipItem::ShowGround(const StdWarship& row, bool isLocked) {
  const bool isOwned = mShipData->Rank() != 0;
  const Way way = HowToGet(row);
  mBackground->spriteName = isOwned                 ? "研发树船背景"
                            : way == Way::Purchase  ? "研发树金币船背景"
                            : way == Way::Elsewhere ? "研发树活动船背景"
                                                    : "研发树船背景黑";
  // The order matters: six stars win over the way, and the way over ownership, so owning a ship
  // changes the colour only for researched ones below six stars.
  mShipName->color = row.level >= kSixStars  ? ColourOf(255, 213, 122)
                     : way == Way::Purchase  ? ColourOf(255, 226, 40)
                     : way == Way::Elsewhere ? Colour4()
                     : isOwned               ? ColourOf(229, 235, 239)
                                             : ColourOf(130, 131, 131);
  // A locked ship is by definition a researched one, so "HJ_" and "HD_" are left for bought and
  // given ships.
  if (isLocked || way != Way::Research)
    mType->spriteName = GameUtil::GetUIShipType(row.type, isLocked ? "D_" : way == Way::Purchase ? "HJ_" : "HD_");
  if (!isOwned) mStageBg->spriteName = way == Way::Purchase ? "阶金币" : "阶普通";
  mStageBg.SetActive(true);
}

void ResearchShipItem::ShowHints(const StdWarship& row, bool isLocked) {
  const bool isOwned = mShipData->Rank() != 0;
  const Way way = HowToGet(row);
  const int rank = Datas<Player>().MilitaryRank();
  // Equality, not "at least": at rank 5 a ship that asks for 5 is new, while one that asks for 4
  // is no longer new but can still be researched.
  const bool isNew = way == Way::Research && !isOwned && rank == row.Roleinfo;
  mHave.SetActive(isOwned);
  mRank->text = isOwned ? Localise(Format("ID_ShipResearch_ShipLevel{0}", mShipData->Rank())) : "";
  mNew.SetActive(isNew);
  mCommonOb.SetActive(isOwned && ShipAdvancement::JudgeShipIsNotStageUp(*mShipData));
  mPromoteStatus.SetActive(ShipAdvancement::CanPromoteSixShip(*mShipData));
  mCanDevelop.SetActive(CanBeResearched(*mShipData));
  mLock.SetActive(isLocked);
  mCanDoLock.SetActive(isLocked);
  // The rank's row is looked up for a locked ship only; an empty row leaves the label blank.
  const auto needed = isLocked ? FindMetaData<StdRoleRank>(row.Roleinfo) : Row<StdRoleRank>();
  mCanDoLockLabel->text = needed ? Localise("ID_ShipDoLockByLevel1", ToText(needed->rankname)) : "";
  const Cost price(ShipResearchUtil::GetWarshipStdExpend(row, 0));
  mGoldOb.SetActive(way == Way::Purchase && !isOwned);
  mMoneyNum->text = GameUtil::SpiltMoney(std::uint32_t(price.money));
  mMoneyType->spriteName = GameUtil::GetCurrencyIcon(price.currency);
  mFrom->text = way == Way::Elsewhere && !isOwned && row.level < kSixStars ? Localise(row.source) : "";
  mRedPointObj.SetActive(HasFinishedTask(*mShipData));
}

static void SailWith(const Ref<AWarship>& ship) {
  auto& fleet = Datas<Warships>();
  // Touching the ship that already sails changes nothing and shows no toast, but her page still
  // opens.
  if (fleet.SelectPlayerShip() == ship) return;
  fleet.SetSelectPlayerShip(ship);
  ShowToast(Localise("ID_Ship_Tip_SailsNow", ToText(ship->GetStdWarship()->name)), Positive);
}
void ResearchShipItem::OnClickShipItem() {
  const auto row = mShipData ? mShipData->GetStdWarship() : Row<StdWarship>();
  if (!row) return;
  // A level below 1 marks a ship that isn't public: the player gets a toast and no page.
  if (row->level < 1) return ShowToast(Localise("ID_Ship_WarshipNotPublic"));
  if (mShipData->Rank() != 0) SailWith(mShipData);
  // Passes the guide's step only for a ship that can be researched, so touching another opens her
  // page without moving the guide on. Such a ship has rank 0, so she never sails by the line
  // above.
  if (CanBeResearched(*mShipData)) GuidTask::Pass(kGuideShipChoice);
  Open<ShipResearchBaseUILogic>(mShipData);
}
