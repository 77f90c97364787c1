// Ranks and refunds; the talents have a class of their own.
#include "laboratory/maps/TrainingMapLevelUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/scenes/scene_objects.h"
#include "core/text/numbers.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdLaboratoryTianfushu.h"
#include "tables/StdLaboratoryTrainingChart.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"

// Shows one map in three tabs and redraws the open one from the owner's data. ReloadDatas is the
// hub: a change of tab and the server's answers end there, and it fills the panel of the current
// tab or shows the talent tree. Clicks that develop or break down the map only check, ask and
// send; the screen changes when the answers call back. The preview of the top rank is a local flag
// that alters what UpdateLevelPn shows and sends nothing.
const TemplateOf<TrainingMapLevelUILogic> kTemplate{"BattleLab/TrainingMapLevelFrame"};
const TrainingMapUnit& TrainingMapLevelUILogic::Map() const { return *Owner<BattleLabMainUILogic>().Map(); }

void TrainingMapLevelUILogic::ShowUI(const Any& param) {
  // A restored frame keeps its tab and its selected talent; a fresh one starts at the rank tab
  // with talent 0.
  if (!IsShowUIRestored()) mTabs.SetCurTagIndex(Level);
  isPreMax = false;
  Screen::ShowUI(param);
  // Switched off at each showing, so that the effect of an earlier rank-up doesn't appear again.
  mRankUpEffect.SetActive(false);
  if (!IsShowUIRestored()) mTalents->Select(0);
}
void TrainingMapLevelUILogic::OnClose() {
  auto& laboratory = Owner<BattleLabMainUILogic>();
  laboratory.PopUIBase();
  if (!laboratory.Map()->isGet) laboratory.ShowOwnMap();   // he has only looked at this one
}

void TrainingMapLevelUILogic::ReloadDatas() {
  static constexpr const char* kTabs[] = {"ID_TrainingMaplevelTitle1", "ID_TrainingMaplevelTitle2",
                                          "ID_TrainingMaplevelTitle3"};
  mTabs.Fill(std::size(kTabs), [](LabelledTag& tag, int i) { tag.mLabel->text = Localise(kTabs[i]); });
  const int tab = mTabs.CurTagIndex();
  mTitle->text = Localise(Map().GetCfg()->Name);
  mRank->text = Localise("ID_TrainingMapRank", Map().rank);
  mRank.SetActive(tab != Talents);
  mRange.SetActive(tab != Talents);
  mPicture.SetActive(tab != Talents);
  mPicture->path = PictureOf(*Map().GetCfg());
  mLevelPn.SetActive(tab == Level);
  mDecomposePn.SetActive(tab == Decomposition);
  if (tab == Level) UpdateLevelPn();
  if (tab == Decomposition) UpdateDecomposePn();
  if (tab == Talents)
    mTalents->ShowUI();
  else
    mTalents->HideUI();
}

// Rank

void TrainingMapLevelUILogic::UpdateLevelPn() {
  const TrainingMapUnit& map = Map();
  const auto row = map.GetCfg();
  // A copy, because the preview replaces its value below.
  TalentPro skill = map.Skill();
  const auto taught = map.GetTalentSkillAndPro(1);
  const bool isTaught = !taught.empty() && taught[0].active;
  const int rank = isPreMax ? row->MaxRank : map.rank;
  // The preview puts the first talent at its top level only if its skill is already active;
  // otherwise the present value stays.
  const auto first = isPreMax && isTaught ? map.talentList[0]->GetTalentCfg() : Row<StdLaboratoryTianfushu>();
  if (first) skill.value = first->MaxLevel;
  mRange->text = isPreMax ? Localise("ID_CurTrainingMapTalentpreMaxNotice")
                          : Localise("ID_TrainingMaplevellevel", map.rank, row->MaxRank);
  mTalentNum->text = Localise("ID_CurTrainingMapTalentAllNum", map.GetTalentNum());
  mNow->text = ASkill::GetSkillDesc(skill.id, skill.value, rank, 0);
  // At rank 3 of 10 this describes rank 4. At the top rank and in the preview, min(11, 10) keeps
  // it at 10, so both texts are the same.
  mNext->text = ASkill::GetSkillDesc(skill.id, skill.value, std::min(rank + 1, row->MaxRank), 0);

  const auto costs = AmountsOf(TrainingMapUnit::GetTrainingMapItems(TrainingMapUnit::RankUp, map.RankUpRow()));
  mCosts.Fill(isPreMax ? 0 : costs.size(), [&](AmountCell& cell, int i) { cell.ShowCost(costs[i]); });
  mRankUp.SetActive(map.isGet && !isPreMax);
  mRankUp.SetText(Localise(map.IsMaxLevel() ? "ID_ExclusiveRank_MaxRank" : "ID_TrainingMaplevelTitle1"));
  mRankUp->isEnabled = !map.IsMaxLevel();
  ShowMoney(CurrenciesIn(costs));
}
void TrainingMapLevelUILogic::UpdatemaxLevel() {
  isPreMax = !isPreMax;
  UpdateLevelPn();
}
void TrainingMapLevelUILogic::RankUpButtonClick() {
  // An empty text means that nothing stands in the way.
  if (const std::string obstacle = Map().GetRankUpObstacle(); !obstacle.empty()) return ShowToast(obstacle);
  SendLABORATORY_CHART_RANK_UP(std::uint32_t(Map().id));
}
void TrainingMapLevelUILogic::OnReceiveTrainingMapRankUpCallBack() {
  Replay(mRankUpEffect);   // it plays once
  ReloadDatas();
}
void TrainingMapLevelUILogic::OnLevelUp(const PROTO_LABORATORY::TSM_LABORATORY_CHART_LV_UP& msg) {
  // PlayLevelEffect looks for its cell by the index in the map's list, so the reload comes first.
  ReloadDatas();
  mTalents->PlayLevelEffect(int(msg.TianfushuStdID));
}

// What comes back

void TrainingMapLevelUILogic::UpdateDecomposePn() {
  const TrainingMapUnit& map = Map();
  mRange->text = Localise("ID_TrainingMaplevellevelRestore", map.rank, map.GetCfg()->MinRank);
  mNotice->text = Localise("ID_TrainingMapDeposeTitle");
  const auto plain = AmountsOf(map.GetDeComposeItems(false)), paid = AmountsOf(map.GetDeComposeItems(true)),
             costs = AmountsOf(TrainingMapUnit::GetTrainingMapItems(TrainingMapUnit::Purchase, map.id));
  mPlainGains.Fill(plain.size(), [&](AmountCell& cell, int i) { cell.ShowGain(plain[i]); });
  mPaidGains.Fill(paid.size(), [&](AmountCell& cell, int i) { cell.ShowGain(paid[i]); });
  const bool isOffered = LaboratoryFormula(TakesApartForMoney) == 1;
  // The price appears only for a map that the player has and while the formula offers the paid
  // way; the paid gains are listed in either case.
  mPaidCosts.Fill(isOffered && map.isGet ? costs.size() : 0, [&](AmountCell& cell, int i) { cell.ShowCost(costs[i]); });
  mPaidNotice->text = isOffered ? "" : Localise("ID_TrainingMapDecomposeMoneyLuckDes");
  // At rank 1 with a talent number of 0 both buttons are off. Rank 2 alone is enough for the plain
  // one; the paid one also needs the offer.
  const bool isDeveloped = map.rank > 1 || map.GetTalentNum() > 0;
  mBreak.SetActive(map.isGet);
  mPaidBreak.SetActive(map.isGet);
  mBreak->isEnabled = isDeveloped;
  mPaidBreak->isEnabled = isDeveloped && isOffered;
  ShowMoney(CurrenciesIn(plain));
}

// Type 0 is the plain way and 1 the paid one. The id is captured by value, so the answer breaks
// down the map that the question was about, whatever the owner shows by then.
static void AskAndBreak(int map, int type) {
  ShowDialog(DialogData(
      Localise("ID_TrainingMapDecomposeMakeSureDes"), Localise("ID_OK"),
      [=] { SendLABORATORY_CHART_BREAK(std::uint32_t(map), type); }, Localise("ID_Cancel")));
}
void TrainingMapLevelUILogic::SureDecomposeButtonClick() { AskAndBreak(Map().id, 0); }
void TrainingMapLevelUILogic::SureUseMoneyDecomposeButtonClick() {
  // The price is checked before the question, so that the player isn't asked to confirm what he
  // can't pay.
  if (!HasAll(AmountsOf(TrainingMapUnit::GetTrainingMapItems(TrainingMapUnit::Purchase, Map().id))))
    return ShowMessageError("ID_PetAddIntimacyItemIsNull");
  AskAndBreak(Map().id, 1);
}

void TrainingMapLevelUILogic::ClickHelp() { ShowHelp("ID_TrainingMapTalentHelpStr"); }
