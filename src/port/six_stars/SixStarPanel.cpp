// The server decides; the button only says beforehand what is missing.
#include "port/six_stars/SixStarPanel.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "data/global/player/money.h"
#include "data/global/port/building_levels.h"
#include "data/global/port/port_view.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/port/factories.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "port/six_stars/ShipUpgradePropertyCompareDialog.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdAmendParts.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdRoleRank.h"
#include "tables/StdSkill.h"
using namespace PROTO_NAVALPORTBUILDING;

// Draws one step to six stars and runs its button. Show stores the step and its source ship, which
// the other methods read, so it has to come first; it refreshes gains, source, needs and clock in
// one go, and CountDown then keeps the clock moving. Obstacle gives the first reason against
// beginning and serves both the ready mark and the click. The click speeds up or collects a work
// if there is one, and otherwise goes through mayBegin, Obstacle and a confirmation before the
// request is sent.
void SixStarPanel::NeedLine::Show(const std::string& text, bool isMet) {
  mText->text = isMet ? Marked(true, text) : text;
  mMet.SetActive(isMet);
}

// Who works on her already is the source, whatever was chosen since.
void SixStarPanel::Show(const SixStarStep& step, int source) {
  mStep = step;
  mSource = step.work ? int(step.work->producenum) : source;
  const bool isFinished = step.work && step.work->status == WorkStatus_finish;
  if (const auto ship = GetAwarShip(step.row->WarshipStdID)) mFace->Show(*ship);
  ShowGains(step.row->WarshipStdID);
  ShowSource();
  ShowNeeds();
  // A work outranks isDone: with both, the progress panel shows and the completed one stays
  // hidden.
  const bool isOver = !step.work && step.isDone;
  mCompletePanel.SetActive(isOver);
  mNeeds.SetActive(!isOver);
  mSourceButton.SetActive(!isOver);
  mProgressPanel.SetActive(bool(step.work));
  mUpgradeNeedPanel.SetActive(!step.work && !step.isDone);
  mUpgradeButton.SetActive(step.work || !step.isDone);
  mPropertyButton.SetActive(step.work || !step.isDone);
  mUpgradeButton.SetText(Localise(isFinished  ? "ID_SixShipUpgrade_Reward"
                                  : step.work ? "ID_SixShipUpgrade_Speed"
                                              : "ID_SixShipUpgrade_Button"));
  mReady.SetActive(isFinished || (step.CanBegin() && Obstacle().empty()));
  CountDown();
}

void SixStarPanel::ShowGains(int ship) {
  constexpr int kSkills = 4, kRanks = 10, kParts = 4;
  List<Row<StdSkill>> skills;
  List<Row<StdAmendParts>> parts;
  // Skills are read from the row of rank 1 alone, parts further down from all ten ranks, as a part
  // can open at a higher one.
  if (const auto first = GetStd6StarWarShipRankByID(ship, 1))
    for (int i = 1; i <= kSkills; ++i)
      if (const auto skill = FindMetaData<StdSkill>(NumberedColumn(first, "Skill", i))) skills.push_back(skill);
  for (int rank = 1; rank <= kRanks; ++rank) {
    const auto row = GetStd6StarWarShipRankByID(ship, rank);
    const bool opens[kParts] = {row && row->IsAmendParts0, row && row->IsAmendParts1, row && row->IsAmendParts2,
                                row && row->IsAmendParts3};
    // A part's id is ship * 100 + i: ship 1234 with i = 2 gives 123402. A part flagged at several
    // ranks is listed once, at the place of the first.
    for (int i = 0; i < kParts; ++i)
      if (const auto part = opens[i] ? FindMetaData<StdAmendParts>(ship * 100 + i) : Row<StdAmendParts>();
          part && !parts.Contains(part))
        parts.push_back(part);
  }
  mSkills.Fill(skills.size(),
               [&](ShipUpgradeSKillItem& cell, int i) { cell.Init(skills[i], ship, 1, Tip_Left, true, true, 0); });
  mParts.Fill(parts.size(),
              [&](ShipUpgradePartItem& cell, int i) { cell.Init(parts[i], ship, 1, true, Tip_Top, true); });
}

void SixStarPanel::ShowNeeds() {
  const StdNPWarshipPromote& row = *mStep->row;
  const auto rank = FindMetaData<StdRoleRank>(row.RoleRankLv);
  List<NavalPortHelper::Need> needs;
  if (rank) needs.push_back({Localise("ID_SixShipUpgrade_LevelLimit", ToText(rank->rankname)), mStep->hasRank});
  // mSource is tested first, so 0 is not looked up as a ship.
  needs.push_back(
      {Localise("ID_SixShipUpgrade_ShipLevelLimit", row.WarshipRank), mSource && IsReadyForSixStars(mSource)});
  needs.push_back({Localise("ID_SixShipUpgrade_ShipStarLimit"), mSource != 0});
  mNeeds.Fill(needs.size(), [&](NeedLine& line, int i) { line.Show(needs[i].text, needs[i].isMet); });
  ShowCosts(mMaterials, mStep->cost);
  mNeedTime->text = GameUtil::FormatTimerStringClockDay(row.MakeTime);
}

void SixStarPanel::ShowSource() {
  // 0 and an id without a ship both show the empty place.
  const auto ship = mSource ? GetAwarShip(mSource) : nullptr;
  mNoShip.SetActive(!ship);
  mSourceFace->SetRootActive(bool(ship));
  if (ship) mSourceFace->Show(*ship);
  const bool isAwaited = !ship && mStep->CanBegin();   // she alone is missing
  mBlink->style = Tweener::Style::PingPong;
  mBlink->SetEnabled(isAwaited);
  // A tween stopped midway would leave the label half transparent.
  if (!isAwaited) SetAlphaOf(mBlink.Object(), 1);
}

void SixStarPanel::CountDown() {
  // The pages call this on each update, also when no step has been shown yet or nothing is under
  // way.
  if (!mStep || !mStep->work) return;
  const WorkClock clock(*mStep->work);
  // The clock can run out before the status says finished; the bar is then full and a closing text
  // replaces the time.
  const bool isOver = clock.IsDue() || mStep->work->status == WorkStatus_finish;
  mProgress->SetQuietly(isOver ? 1 : clock.Done());
  mDetailTime->text =
      isOver ? Localise("ID_SixStarShip_ComingToAnEnd") : GameUtil::FormatTimerStringClockDay(clock.Left());
}

// The order decides what the player reads: with rank and source both missing, he is told of the
// rank. mStep has to be set.
std::string SixStarPanel::Obstacle() const {
  const Cost& cost = mStep->cost;
  if (!mStep->hasRank) return Localise("ID_SixUpgrade_RoleLevelNot");
  if (!mStep->hasYard) return Localise("ID_SixUpgrade_ShipYardLevelNeed", mStep->row->UnLockLeve);
  if (!mSource) return Localise("ID_SixUpgrade_NoSelectShip");
  if (!IsReadyForSixStars(mSource)) return Localise("ID_SixUpgrade_ShipLowRank");
  if (!cost || !cost.HasItems()) return Localise("ID_SixUpgrade_MaterialNumNot");
  return cost.HasMoney() ? "" : Localise("ID_SixShip_CurrencyNotEnouth", GameUtil::GetCurrencyText(cost.currency));
}

void SixStarPanel::OnClickUpgradeOrRewardButton() {
  if (!mStep) return;
  // Copies, because the dialog answers later and Show may have changed mStep and mSource by then.
  const std::uint32_t id = std::uint32_t(mStep->row->Id), source = std::uint32_t(mSource);
  if (const auto& work = mStep->work) {
    if (work->status == WorkStatus_running) Open<NavalPortSpeedUpFrameUILogic>(ToText(work->workid));
    if (work->status == WorkStatus_finish)
      SendToServerGetSixShip(ToText(work->workid), id, source, std::uint32_t(mStep->row->WarshipStdID));
    // A work never goes on to the code that begins one, whatever its status.
    return;
  }
  // Asked before Obstacle, so that a page can deal with a busy yard first; without a callback the
  // click simply goes on.
  if (mayBegin && !mayBegin()) return;
  if (const std::string obstacle = Obstacle(); !obstacle.empty()) return ShowToast(obstacle);
  ShowDialog(DialogData(
      Localise("ID_SixShip_Upgrade_Ensure"), Localise("ID_OK"), [=] { SendToServerSixShipUpgrade(id, source); },
      Localise("ID_Cancel")));
}
void SixStarPanel::OnSelectShipClick() {
  // A work has its source already, so she can't be exchanged.
  if (mStep && mStep->work) return ShowToast(Localise("ID_SixUpgrade_Upgrading"));
  if (onChoose) onChoose();
}
void SixStarPanel::OnCompareButtonClick() {
  // mSource is set only in Show, together with mStep, so a ship here means that mStep can be
  // dereferenced below.
  if (!mSource) return ShowToast(Localise("ID_SixUpgrade_NoSelectShip"));
  Open<ShipUpgradePropertyCompareDialog>(ShipPair{mStep->row->WarshipStdID, mSource});
}
