// Lists the skills that the server names, by type of ship and team.
#include "ships/skills/SkillUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/text/numbers.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/skill_growth.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/WARSHIP.h"
#include "ships/runes/RunesSkillUILogic.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdRunesSkillParam.h"
#include "tables/StdSkill.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/objects.h"
using namespace FunctionPreviewHelper;
using enum RedPontStateController::ERedPonntState;

// Lists the server's skills for one type of ship, split into two teams, and lets the player choose
// the type, the team or a single skill. The type is the shared state: OnOpen or SelectType sets
// it, and ReloadDatas redraws the tabs and tapes from it. A choice of team is only sent from here;
// the tapes change when the answer arrives at OnUpdated.
const TemplateOf<SkillUILogic> kTemplate{"SkillFrame"};
static void OnClickSkills() { Open<SkillUILogic>(); }
const LobbyEntry kEntry{
    "SkillButton",
    "ID_Skill",
    OnClickSkills,
    JiNeng,
    {.needsRank = true, .abroad = FunctionSwitch::Skills, .hasNews = HasSkillNews, .seen = eJiNeng}};

// Rows go by type minus 1, columns by team from 0: type 3 with team 1 reads
// "ID_SkillZhanLieJuShou".
static constexpr const char* kTeamNames[][2]{
    {"ID_SkillXunYangRaoLuan", "ID_SkillXunYangZhanShu"}, {"ID_SkillQuZhuTuJi", "ID_SkillQuZhuFengSuo"},
    {"ID_SkillZhanLieHuiMie", "ID_SkillZhanLieJuShou"},   {"ID_SkillHangMuZhanDou", "ID_SkillHangMuLingXiu"},
    {"ID_SkillQianTingLieShan", "ID_SkillQianTingYinNi"}, {"ID_SkillSpecialSkillGroup1", "ID_SkillSpecialSkillGroup2"}};

// A missing type or one outside 1 to 6 leaves the last choice, which keeps the index into
// kTeamNames in range.
void SkillUILogic::OnOpen(const Any& param) {
  const int* type = param.TryGet<int>();
  if (type && *type >= 1 && *type <= kTypes) mCurrentWarShip = *type;
}
void SkillUILogic::ShowUI(const Any& param) {
  CameraEffectManager::EnableCameraBlur();
  Screen::ShowUI(param);
}
void SkillUILogic::HideUI() {
  Screen::HideUI();
  CameraEffectManager::DisableCameraBlur();
}

void SkillUILogic::ReloadDatas() {
  constexpr int kHasRunes = 8;   // in StdRunesSkillParam
  for (int i = 0; i < kTypes; ++i) {
    mTabs[i]->type = i + 1;
    // Set quietly, since a change heard by OnChange would lead through SelectType back into this
    // method.
    mTabs[i]->mToggle->SetQuietly(i + 1 == mCurrentWarShip);
    mTabs[i]->mRedPoint.SetActive(CanRankUpSkill(i + 1));
  }
  for (int i = 0; i < kTeams; ++i) mTapes[i]->Show(i, mCurrentWarShip);
  const auto runes = FindMetaData<StdRunesSkillParam>(kHasRunes);
  mDecomposeButton.SetActive(runes && runes->Param == 1 && GetIsFunctionVisible(SeeRunesSkill));
}

// Types of ships

void SkillUILogic::TypeTab::OnChange() {
  if (mToggle->Value()) Owner<SkillUILogic>().SelectType(type);
}
// A closed type leaves mCurrentWarShip alone, and the final ReloadDatas then puts the toggles back
// on the old tab.
void SkillUILogic::SelectType(int type) {
  const bool isOpen =
      type != WARSHIP::eWarshipType_Special ||
      GameUtil::GetParam(GameUtil::GetStdGlobalVariablesString(Variable::ShipTypesWithSkills)).Contains(type);
  if (isOpen && type != mCurrentWarShip) {
    mCurrentWarShip = type;
    for (const auto& tape : mTapes) tape->mSkills.ShowFromStart();
  }
  if (!isOpen) ShowToast(Localise("ID_StdStrong_weikaiqi"), Refusal);
  ReloadDatas();
}

// Teams

void SkillUILogic::SkillTape::Show(int index, int shipType) {
  team = index;
  List<int> skills;
  // The table counts teams from 1 and the tapes from 0, so the tape with index 1 takes skill_team
  // 2. Ids without a row are skipped.
  for (const std::uint32_t id : Datas<ShipSkills>().mSkillShow)
    if (const auto row = FindMetaData<StdSkill>(int(id));
        row && row->apply_warshiptype == shipType && row->skill_team == team + 1)
      skills.push_back(int(id));
  const bool isUsed = int(Datas<ShipSkills>().GetCurSelectSkillGroup(std::uint32_t(shipType))) == team;
  mSkills.Fill(skills.size(), [&](SkillItem& cell, int i) { cell.Show(skills[i]); });
  mNone.SetActive(skills.empty());
  mName->text = Localise(kTeamNames[shipType - 1][team]);
  mButton.SetText(Localise(isUsed ? "ID_Skill_Use" : "ID_Skill_UnUse"));
  mButton->normalSprite = isUsed ? "tabOn" : "secondary";
  mMask.SetActive(!isUsed);
}
void SkillUILogic::SkillTape::OnChoose() { Owner<SkillUILogic>().ChooseTeam(team); }

void SkillUILogic::ChooseTeam(int team) {
  const auto type = std::uint32_t(mCurrentWarShip);
  // Choosing the team in use sends nothing and must not set mHasChosen, or a later unrelated
  // update would play the glow.
  if (int(Datas<ShipSkills>().GetCurSelectSkillGroup(type)) == team) return;
  mHasChosen = true;
  SendToServerSkillChangeSkillTeam(std::uint32_t(team), type);
}

void SkillUILogic::OnUpdated(const Ref<PROTO_SKILL::TSkillData>& skill) {
  ReloadDatas();
  // An update that names a skill ends here before the exchange, so a pending choice of team stays
  // remembered until an update without a skill comes.
  if (skill || !std::exchange(mHasChosen, false)) return;
  const int team = int(Datas<ShipSkills>().GetCurSelectSkillGroup(std::uint32_t(mCurrentWarShip)));
  for (const auto& tape : mTapes) {
    Replay(tape->mGlow, tape->team == team);
  }
}

void SkillUILogic::OpenSkill(int skillId) { PushUIBase(&*mSkillUp, skillId); }
void SkillUILogic::OnClickRunes() {
  const auto first = GetMetaData<StdRunesSkill>(1);
  Open<RunesSkillUILogic>(first ? Any(first->Skillid) : Any());
}
void SkillUILogic::OnClickPreview() { CheckPreview(JiNeng, true); }
