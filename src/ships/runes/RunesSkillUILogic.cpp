// Lists skills by ships and teams, and shows the panel that the player works in.
#include "ships/runes/RunesSkillUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/skill_growth.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"

// Keeps the chosen skill, its ship type and its team together, and draws the tabs, the skill list
// and one of three panels from them. Set() only stores a choice; ReloadDatas() brings it to the
// screen through ReFleshUI() for the list and ShowWork() for the panel. Clicks on a skill or a tab
// change the choice first and then reload. mShownWork remembers which panel was drawn last, and so
// decides whether a panel starts anew or is just redrawn.
const TemplateOf<RunesSkillUILogic> kTemplate{"RunesSkill/RunesSkillFrame"};

void RunesSkillUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  // Types count from 1, the array from 0: mTypes[0] stands for type 1 and mTypes[4] for type 5.
  for (int i = 0; i < kTypes; ++i) mTypes[i]->mType = i + 1;
}
void RunesSkillUILogic::OnOpen(const Any& param) {
  if (const int* skill = param.TryGet<int>()) Set(*skill);
}
void RunesSkillUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // The answer arrives at ReloadDatas() through mInfos, so the screen is drawn again with the
  // server's data.
  SendSKILL_RUNES_INFO();
}

static bool HasOpenSlot(int skillId) {
  const auto slot = Datas<SkillRunes>().GetSlotInfoWithSkillID(skillId);
  return slot && slot->SkillRunesIsOpen;
}
// Draws nothing by itself. An unknown id leaves the former choice whole, so the skill, ship type
// and team always come from the same row.
void RunesSkillUILogic::Set(int skillId) {
  const auto skill = GetMetaData<StdSkill>(skillId);
  if (!skill) return;
  mSkillId = skillId;
  mShipType = skill->apply_warshiptype;
  mTape = skill->skill_team;
  mWork = Repository;
  mShownWork = -1;
}

void RunesSkillUILogic::ReloadDatas() {
  for (const auto& tab : mTypes) tab->mToggle->SetQuietly(tab->mType == mShipType);
  for (int i = 0; i < kTapes; ++i) {
    mTapes[i]->SetQuietly(i + 1 == mTape);
    // mTape counts from 1, but the name is asked for with the index from 0.
    GetUIComponet<Label>(mTapes[i].Object(), "Label")->text = GameUtil::GetSkillGroupTypeName(mShipType, i);
  }
  ReFleshUI();
  ShowWork();
}

static List<int> SkillsOf(int shipType, int tape) {
  List<int> skills;
  for (const std::uint32_t id : Datas<ShipSkills>().mSkillShow)
    if (const auto row = FindMetaData<StdSkill>(int(id));
        row && row->apply_warshiptype == shipType && row->skill_team == tape)
      skills.push_back(int(id));
  return skills;
}
void RunesSkillUILogic::ReFleshUI() {
  const List<int> skills = SkillsOf(mShipType, mTape);
  mSkills.Fill(skills.size(), [&](PrefabSkillItem& cell, int i) { cell.Reflesh(skills[i], skills[i] == mSkillId); });
}

// Skills

void RunesSkillUILogic::PrefabSkillItem::Init() { AddPressCallback(mRoot, {this, &PrefabSkillItem::OnPressSkillItem}); }
void RunesSkillUILogic::PrefabSkillItem::Reflesh(int skillId, bool isChosen) {
  const PlayerSkill skill(skillId);
  const int rune = skill.rune ? skill.rune->id : 0;
  // This must come before the two fields below are overwritten, as it compares with what the cell
  // drew last. It is true only if the same chosen skill now has another rune, say 0 before and 7
  // now; a cell that merely passes to another skill does not play.
  Replay(mGoPar, skillId == mSkillId && isChosen && rune != mRune);
  mSkillId = skillId;
  mRune = rune;
  mName->text = skill.used->name;
  mIcon->path = skill.rune ? GetRunesIcon(*skill.rune) : PathManager::GetSkillIconPath(skill.own->icon);
  // Without a slot the icon is darkened.
  mIcon->color = skill.slot ? Colour4{} : Colour4{0.35f, 0.35f, 0.35f, 1};
  mIconBG->spriteName = skill.rune ? "jn_wek" : skill.IsActive() ? "技能_种类1" : "技能_种类2";
  mChoose.SetActive(isChosen);
  mStars.SetActive(bool(skill.slot));
  if (skill.slot) ShowSlotStars(mStars, int(skill.slot->SlotStar));
}

void RunesSkillUILogic::ChangeChooseSkill(int skillId) {
  const auto runes = GetRunesSkill(skillId);
  if (!runes || runes->IfOpen != 1) return ShowToast(Localise("ID_RunesSkill_20"));
  Set(skillId);
  ReloadDatas();
}
void RunesSkillUILogic::TypeTab::OnChange() {
  // A tab that is switched off reports here too, and only the one that is now on may choose the
  // list.
  if (mToggle->Value()) Owner<RunesSkillUILogic>().ChooseList(mType, Owner<RunesSkillUILogic>().mTape);
}
void RunesSkillUILogic::OnTape() {
  for (int i = 0; i < kTapes; ++i)
    if (mTapes[i]->Value() && i + 1 != mTape) return ChooseList(mShipType, i + 1);
}
void RunesSkillUILogic::ChooseList(int shipType, int tape) {
  mShipType = shipType;
  mTape = tape;
  for (const int skill : SkillsOf(shipType, tape))
    if (GetRunesSkill(skill)) {
      // Ship type and team are set again to the same values, since SkillsOf() has filtered by
      // them.
      Set(skill);
      break;
    }
  ReloadDatas();
  mSkills.ShowFromStart();
}

// Panels. Without an open slot there is nothing but breaking up.

void RunesSkillUILogic::OnWork() {
  for (int i = 0; i < kWorks; ++i)
    if (mWorks[i]->Value() && i != mWork) mWork = i;
  ShowWork();
}
void RunesSkillUILogic::ShowWork() {
  const bool isOpen = HasOpenSlot(mSkillId);
  // mWork is not overwritten while the slot is closed, so the player's own tab counts again once
  // the slot is open.
  const int work = isOpen ? mWork : Decompose;
  mWorkTabs.SetActive(isOpen);
  // The toggles must be set before the panels, because ShowPanel() reads from them which one is
  // visible.
  for (int i = 0; i < kWorks; ++i) mWorks[i]->SetQuietly(i == work);
  ShowPanel(mRepository, Repository);
  ShowPanel(mStarUp, StarUp);
  ShowPanel(mDecompose, Decompose);
  // Only now, as ShowPanel() compares with the panel of the last time: a panel that was already
  // there gets Reflesh(), a new one Set().
  mShownWork = work;
}
// What he has chosen there stays while other news come.
template <class Panel>
void RunesSkillUILogic::ShowPanel(Slot<Panel>& panel, int work) {
  const bool isShown = mWorks[work]->Value();
  panel->SetRootActive(isShown);
  if (isShown) work == mShownWork ? panel->Reflesh() : panel->Set(mSkillId);
}

void RunesSkillUILogic::ClickHelp() { ShowHelp("ID_jiemianshuomingmiaoshu", Localise("ID_RunesSkill_1")); }
