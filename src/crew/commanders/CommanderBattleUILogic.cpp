// Sends commanders aboard.
#include "crew/commanders/CommanderBattleUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/crew.h"
#include "core/doors/toasts.h"
#include "core/lookups/nations.h"
#include "core/lookups/ship_grades.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/crew/members.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdSkill.h"
using PROTO_MEMBER::TMemberProp;

// Lets the player choose a commander to lead one ship type. ShowUI calls ListCommanders, which
// fetches the list and hands on to ReloadDatas; that draws the cells and, through ShowSelected,
// the details of the one at mSelectIndex. The button only sends a request by way of Appoint. Who
// leads is read from the store when needed, and ListAnew starts over with the first of a fresh
// list.
const TemplateOf<CommanderBattleUILogic> kTemplate{"CommanderBattleFrame"};

void CommanderBattleUILogic::ShowBattleList(int shipType) { Open<CommanderBattleUILogic>(shipType); }
void ShowCommanderBattle(int shipType) { CommanderBattleUILogic::ShowBattleList(shipType); }

// GetServiceCommonder counts ship types from 0, unlike GetCommanderList, which gets mShipType as
// it is.
static Ref<TMemberProp> LeaderOf(int shipType) {   // none: nobody leads it
  return Datas<Members>().GetServiceCommonder(std::uint32_t(shipType - 1));
}
// Exchanging a leader and filling a vacant place are different requests, so the store is asked
// just before sending.
static void Appoint(const std::string& commander, int shipType) {
  const auto leader = LeaderOf(shipType);
  leader ? SendToServerCommanderChange(commander, leader->obj_id, std::uint32_t(shipType), 0)
         : SendToServerCommanderService(commander, std::uint32_t(shipType), 0);
}
// The named commander is sent directly, whichever one the screen has selected.
void CommanderBattleUILogic::SendAboard(const std::string& commander, int shipType) {
  ShowBattleList(shipType);
  Appoint(commander, shipType);
}

void CommanderBattleUILogic::OnOpen(const Any& param) {
  if (const int* type = param.TryGet<int>()) mShipType = *type;
  mCommanderList.clear();   // he begins with the first one
}
void CommanderBattleUILogic::ShowUI(const Any& param) {
  // Paired with the call in HideUI, so that the blur goes when the screen does.
  CameraEffectManager::EnableCameraBlur();
  Screen::ShowUI(param);
  mTitle->text = Format("{0}-{1}", Localise("ID_Member_Commander"), PlayerShipHelper::GetShipTypeName(mShipType));
  ListCommanders();
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::ZhiHuiGuan);
}
void CommanderBattleUILogic::HideUI() {
  Screen::HideUI();
  CameraEffectManager::DisableCameraBlur();
}

void CommanderBattleUILogic::ListCommanders() {
  // Taken before the list is replaced, as mSelectIndex counts in the old one. Somebody who was
  // third and now stands first is found by his obj_id and gets index 0; if he has gone, the index
  // stays 0 too, and the first is shown.
  const auto selected = Selected();
  mCommanderList = Datas<Members>().GetCommanderList(std::uint32_t(mShipType));
  mSelectIndex = 0;
  for (int i = 0; selected && i < int(mCommanderList.size()); ++i)
    if (mCommanderList[std::size_t(i)]->obj_id == selected->obj_id) mSelectIndex = i;
  ReloadDatas();
}
void CommanderBattleUILogic::ListAnew() {   // who leads now is shown
  mCommanderList.clear();
  ListCommanders();
}
void CommanderBattleUILogic::ChangeSelectedIndex(int index) {
  mSelectIndex = index;
  ReloadDatas();
}
Ref<TMemberProp> CommanderBattleUILogic::Selected() const {
  // An empty list gives nobody, since index 0 isn't below size 0.
  return mSelectIndex < int(mCommanderList.size()) ? mCommanderList[std::size_t(mSelectIndex)] : nullptr;
}

void CommanderBattleUILogic::ReloadDatas() {
  mCommanders.Fill(mCommanderList.size(), [&](CommanderCell& cell, int i) {
    cell.ReloadData(*mCommanderList[i], i == mSelectIndex, mShipType);
  });
  const auto selected = Selected();
  // ShowSelected reads the row without a test, so it runs only when there is one.
  const bool isKnown = selected && GetMetaData<StdMemberProp>(int(selected->std_id));
  mDetails.SetActive(isKnown);
  mNobody.SetActive(!isKnown);
  if (isKnown) ShowSelected();
}

void CommanderBattleUILogic::CommanderCell::ReloadData(const TMemberProp& member, bool isSelected, int shipType) {
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  SetRootActive(bool(row));
  if (!row) return;
  const auto looks = GetMetaData<StdMember>(row->membericonid);
  const bool serves = Datas<Members>().GetMemberIsServiceing(member.obj_id);
  const bool servesHere = serves && int(Datas<MemberGroups>().GetCommanderServiceShipType(
                                        member.obj_id, std::uint32_t(shipType))) == shipType;
  mIcon->path = looks ? PathManager::GetIconHeadPath(looks->Smallicon) : "";
  // Selection outranks service in the frame, but the slash and the text still tell of it. Somebody
  // who leads another type and isn't selected gets 指挥官_选择框2, the slash 指挥官_选择框4 and
  // ID_Commander_State2.
  mFrame->spriteName = isSelected ? "指挥官_选择框3" : serves ? "指挥官_选择框2" : "指挥官_选择框1";
  mSlash->spriteName = servesHere ? "指挥官_选择框5" : "指挥官_选择框4";
  mSlash.SetActive(serves);
  mState->text = Localise(servesHere ? "ID_Commander_State1" : serves ? "ID_Commander_State2" : "ID_Commander_State3");
  // Stage 0 counts as 1 here, while the level sprite below gets the stage unchanged.
  mQuality->spriteName = PlayerShipHelper::SetShipAndWeaponStage(std::max(1, int(member.stage)), row->memberstar,
                                                                 int(member.pormote_rank));
  mName->text = ToText(row->member_name);
  mLevel->spriteName = GameUtil::GetWeaponRankSprite(int(member.stage), row->memberstar);
}

void CommanderBattleUILogic::ShowSelected() {
  const TMemberProp& who = *Selected();
  const int stage = int(who.stage), level = int(who.level);
  const auto row = GetMetaData<StdMemberProp>(int(who.std_id));
  // Ranks are looked up one above the stage: stage 0 reads row 1. Where there is no such row the
  // fact is shown with an empty value.
  const auto rank = FindMetaData<StdMemberRank>(stage + 1);
  mName->text = ToText(row->member_name);
  const List<CommanderFact> facts{{Localise("ID_Commander_Nation"), GameUtil::GetCountryName(row->itemcountry)},
                                  {Localise("ID_Commander_Level"), ToText(level)},
                                  {Localise("ID_Commander_Stage"), rank ? ToText(rank->rank_name) : ""}};
  mInfoGrid.Fill(facts.size(),
                 [&](CommanderInfoCell& cell, int i) { cell.ReloadData(facts[i].first, facts[i].second); });
  const auto active = CommanderHelper::GetCommanderPoitiveSkill(who.std_id, stage, level);
  // The skill or its row may be missing; then the texts are emptied as well as the panel hidden.
  const auto skill = active ? GetMetaData<StdSkill>(active->mSkillId) : Row<StdSkill>();
  mPositiveSkill.SetActive(bool(skill));
  mSkillName->text = skill ? ToText(skill->name) : "";
  mSkillDesc->text = skill ? ASkill::GetSkillDesc(skill->id, level, stage, 0) : "";
  const auto others = CommanderHelper::GetOtherSkills(who.std_id, stage, level);
  mSkills.Fill(others.size(), [&](CommanderSkillCell& cell, int i) { cell.ReloadData(others[i], stage, level); });
  mGoButton.SetText(
      Localise(Selected() == LeaderOf(mShipType) ? "ID_Commander_AlreadyInBattle" : "ID_Commander_GoBattle"));
}

void CommanderBattleUILogic::OnClickGoButton() {
  const auto selected = Selected();
  if (!selected) return;
  // Without this test Appoint would ask to exchange the leader for himself.
  if (selected == LeaderOf(mShipType)) return ShowToast(Localise("ID_Commander_AlreadyCommanded"));
  Appoint(selected->obj_id, mShipType);
}
