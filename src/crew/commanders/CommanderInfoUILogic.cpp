// Takes turns between what he is and what makes him better.
#include "crew/commanders/CommanderInfoUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/nations.h"
#include "crew/commanders/CommanderUILogic.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/cells/commander_pictures.h"
using PROTO_MEMBER::TMemberProp;

// Shows one commander, whether engaged, known only by his kind, or shared by another player; each
// way in packs a CommanderInfoShowInfo that the screen then reads as mWho. OnOpen chooses the
// first view, ReloadDatas fills the plate, skills and parts, and ShowView decides which part is
// visible. The portrait depends on both the data and the view, so ReloadDatas and ShowView each
// end with SetSelectedSkin.
const TemplateOf<CommanderInfoUILogic> kTemplate{"CommanderInfoFrame"};

void CommanderInfoUILogic::ShowCommanderInfo(const Ref<TMemberProp>& member, bool isSelf, COMMANDER_VIEW_TYPE view) {
  // Checked first because the next line reads std_id from the member.
  if (!member) return LogError(Ui, "member data should not be null!");
  Open<CommanderInfoUILogic>(CommanderInfoShowInfo{member, int(member->std_id), isSelf, view});
}
void CommanderInfoUILogic::ShowCommanderInfo(int stdId, bool isSelf, COMMANDER_VIEW_TYPE view) {
  Open<CommanderInfoUILogic>(CommanderInfoShowInfo{nullptr, stdId, isSelf, view});
}
void ShowCommanderInfo(const std::string& commander, COMMANDER_VIEW_TYPE view) {
  const auto member = Datas<Members>().GetMemberProp(commander);
  // Relies on the order of COMMANDER_VIEW_TYPE: Equip and whatever follows it open in
  // CommanderUILogic, whatever comes before it opens here.
  view >= COMMANDER_VIEW_TYPE::Equip ? CommanderUILogic::ShowCommanderInfo(member, true, view)
                                     : CommanderInfoUILogic::ShowCommanderInfo(member, true, view);
}
void ShowSharedCommander(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA& data) {
  if (!data.memberdata) return;
  // Only kind, level and stage are filled in. Passing false for isSelf below makes the portrait
  // come from his kind, since obj_id isn't set here.
  const TMemberProp shown{
      .std_id = data.memberdata->StdMemberID, .level = data.memberdata->Level, .stage = data.memberdata->Stage};
  CommanderInfoUILogic::ShowCommanderInfo(shown, false, COMMANDER_VIEW_TYPE::INFO);
}

void CommanderInfoUILogic::OnOpen(const Any& param) {
  CommanderScreen::OnOpen(param);
  mLevels->SetPreview(mWho.mIsSelf);
  mGrades->ResetStatus();
  // Level and Upgrade are honoured only for an engaged commander of the player's own. LEVELUP
  // asked for one known by kind alone opens Info.
  ShowView(!Member() || !mWho.mIsSelf                       ? View::Info
           : mWho.mViewType == COMMANDER_VIEW_TYPE::LEVELUP ? View::Level
           : mWho.mViewType == COMMANDER_VIEW_TYPE::UPGRADE ? View::Upgrade
                                                            : View::Info);
}

void CommanderInfoUILogic::ReloadDatas() {
  CommanderScreen::ReloadDatas();
  const auto row = Kind();
  if (!row) return;
  mPlate->Show(mWho, row,
               {{Localise("ID_Commander_Nation"), GameUtil::GetCountryName(row->itemcountry)},
                {Localise("ID_Commander_Level"), ToText(Level())},
                {Localise("ID_Commander_Stage"), RankName()}});
  ShowSkills();
  // mIsSelf is also true for a commander still to be engaged, so it takes a member as well to make
  // him the player's own.
  const bool isOwn = Member() && mWho.mIsSelf;
  mUpgradeNode.SetActive(isOwn);
  mSkins->RefreshData(isOwn ? Member() : nullptr);
  // Asked after RefreshData, so that the answer is for the commander just set.
  mSkinButton.SetActive(mSkins->IsShowButton());
  if (isOwn) {
    mLevels->Set(Member());
    mGrades->Set(Member());
  }
  ShowNextStep();
  SetSelectedSkin();
}

void CommanderInfoUILogic::ShowSkills() {
  const auto stdId = std::uint32_t(mWho.mPropStdId);
  // Entries can be empty; dropping them here leaves no gaps in the grid and lets the fill below
  // dereference each one.
  const auto positive = Where(CommanderHelper::GetCommanderPoitiveSkills(stdId, Stage(), Level()),
                              [](auto& skill) { return bool(skill); });
  const auto negative = CommanderHelper::GetOtherSkills(stdId, Stage(), Level());
  const auto show = [this](CommanderSkillCell& cell, const CommanderSkillInfo& skill) {
    cell.ReloadData(skill, Stage(), Level());
  };
  mPositiveSkills.Fill(positive.size(), [&](CommanderSkillCell& cell, int i) { show(cell, *positive[i]); });
  mNegativeSkills.Fill(negative.size(), [&](CommanderSkillCell& cell, int i) { show(cell, negative[i]); });
  // Comes after both grids are filled, as the number of cells decides how much room each needs.
  mInfoTable->Reposition();
}

// Views

void CommanderInfoUILogic::ShowView(View view) {
  mView = view;
  mInfoNode.SetActive(view == View::Info);
  view == View::Level ? mLevels->ShowUI() : mLevels->HideUI();
  view == View::Upgrade ? mGrades->ShowUI() : mGrades->HideUI();
  mSkins.SetActive(view == View::Skins);
  // The button of the open view offers the way back, because pressing it again makes Toggle return
  // to Info.
  mLevelButton.SetText(Localise(view == View::Level ? "ID_Commander_DoCheck" : "ID_Commander_DoLevelUp"));
  mUpgradeButton.SetText(Localise(view == View::Upgrade ? "ID_Commander_DoCheck" : "ID_Commander_DoUpgrade"));
  mSkinButton.SetText(Localise(view == View::Skins ? "ID_Commander_DoCheck" : "ID_CommanderSkin"));
  ShowNextStep();
  // Drops the skin being tried on, so it isn't still selected when the player comes back to Skins.
  // It must precede SetSelectedSkin, which reads the selection.
  mSkins->SetSelectedSkin(0);
  SetSelectedSkin();
}
void CommanderInfoUILogic::ShowNextStep() {
  // The highlight is given only in the Info view: to the level button while he can still grow, and
  // to the upgrade button once his growth is full.
  const bool canLearn = Member() && !Commander::GrowthOf(*Member()).IsFull();
  mLevelButton->normalSprite = mView == View::Info && canLearn ? "primary" : "secondary";
  mUpgradeButton->normalSprite = mView == View::Info && !canLearn ? "primary" : "secondary";
}
void CommanderInfoUILogic::OnClickEquipButton() {
  CommanderUILogic::ShowCommanderInfo(Member(), true, COMMANDER_VIEW_TYPE::Equip);
}

// Skins

void CommanderInfoUILogic::SetSelectedSkin() {
  // The picture is settled in three steps: the skin being tried on in the Skins view, then what
  // the player's own commander wears, then the plain picture of his kind. The first that applies
  // returns.
  ShowWearButton();
  if (mView == View::Skins && mSkins->SelectedSkinId())
    return CommanderHelper::SetStdMemberSkin(mPlate->Picture(), int(mSkins->SelectedSkinId()),
                                             CommanderHelper::Portrait);
  if (Member() && mWho.mIsSelf)
    return CommanderHelper::SetStdMemberSkin(mPlate->Picture(), Member()->obj_id, CommanderHelper::Portrait);
  const auto looks = Kind() ? GetMetaData<StdMember>(Kind()->membericonid) : Row<StdMember>();
  // Any skin comes off before the plain path is set, since the same picture may have carried one
  // until now.
  CommanderHelper::TakeOffSkin(mPlate->Picture());
  mPlate->Picture().path = looks ? PathManager::GetIconHeadPath(looks->zhihuiguandatu) : "";
}
void CommanderInfoUILogic::ShowWearButton() {
  const std::uint32_t skin = mSkins->SelectedSkinId();
  mWearingSkinButton.SetActive(mView == View::Skins && skin != 0);
  if (!Member() || !skin) return;
  const bool isWorn = Datas<MemberSkins>().GetMemberIsWearingSkinID(Member()->obj_id, skin);
  const bool isOwned = Datas<MemberSkins>().GetMemberSkinIsHave(skin);
  mWearingSkinButton.SetText(Localise(isWorn    ? "ID_CommanderWearingSkin"
                                      : isOwned ? "ID_CommanderWearSkin"
                                                : "ID_NoHaveCommanderSkin"));
  // Of the three states only a skin that is owned but not worn can be pressed; the other two use
  // the button as a label.
  mWearingSkinButton->isEnabled = isOwned && !isWorn;
}
// Changes nothing on the screen itself. The button and portrait follow when OnReceiveMemberSkin
// runs ReloadDatas.
void CommanderInfoUILogic::OnClickWearingSkinButton() { SendToServerSKIN(Member()->obj_id, mSkins->SelectedSkinId()); }
