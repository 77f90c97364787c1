// Shows what an officer can do, and may yet learn.
#include "laboratory/officers/SupportOfficerInfoUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/colours.h"
#include "data/global/items/cost.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "handlers/crew/support_officers.h"
#include "laboratory/officers/SupportOfficerLevelUpUILogic.h"
#include "laboratory/officers/SupportOfficerStarUpUILogic.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSkill.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerLvUP.h"
#include "ui/common/QuickUI.h"
using PROTO_SUPPORT_OFFICER::TSupportOfficerData;

// FleshData sets the officer and the ship type, and ReloadDatas draws all from them: ShowOwn or
// ShowOffer by whether he is owned, then the skill and one cell for each line of his sheet. The
// flag mIsPreview runs through both the skill and the lines, and its button draws everything
// again. The clicks open other screens or send requests, and change nothing of the officer here.
const TemplateOf<SupportOfficerInfoUILogic> kTemplate{"SupportOfficer/SupportOfficerInfoFrame"};

// Empty for an officer who isn't owned, so test it before use. The row itself must be there.
static Ref<TSupportOfficerData> OwnData(const Row<StdSupportOfficer>& officer) {
  return Datas<SupportOfficers>().GetSupportOfficerData(officer->ID);
}

void SupportOfficerInfoUILogic::PrefabPropertyItem::Update(const OfficerLine& line, bool isOwned) {
  constexpr Colour4 kNormal = ColourOf(0xea, 0xea, 0xea), kLocked = ColourOf(0x80, 0x80, 0x80),
                    kHighest = ColourOf(0xfe, 0xb6, 0x38);
  // A line without a growth row is never full, and gets neither the highest colour nor the button.
  const bool isFull = line.row && line.level >= HighestLevel(line.row);
  mGrowth = line.row;
  mProp.SetActive(line.text.empty());
  mText.SetActive(!line.text.empty());
  mText->text = line.text;
  // Level 0 shows the name alone; level 3 adds the word for level and a 3.
  mInfo->text = line.level ? Format("{0} {1}{2}", line.name, Localise("ID_Level"), line.level) : line.name;
  mInfo->color = line.unlocksAt ? kLocked : kNormal;
  mValue->text = line.value;
  // Locked goes before full: a line that is both stays grey.
  mValue->color = line.unlocksAt ? kLocked : isFull ? kHighest : kNormal;
  mUnlock->text = line.unlocksAt ? Localise("ID_SupportOfficer_UnlockPropVal", line.unlocksAt) : "";
  mLevelUp.SetActive(line.row && !isFull && isOwned);
  mKind->spriteName = line.kind == OfficerLine::Skin       ? "ZiYuan_IconPiFu"
                      : line.kind == OfficerLine::Intimacy ? "ZiYuan_IconQinMi"
                                                           : "";
}
void SupportOfficerInfoUILogic::PrefabPropertyItem::OnClick() {
  // The whole cell takes the touch, so lines that don't grow must be let pass. An officer who
  // isn't owned opens it too; that screen then disables its button for rising.
  if (mGrowth)
    Open<SupportOfficerLevelUpUILogic>(OfficerProperty{Owner<SupportOfficerInfoUILogic>().mOfficer, mGrowth});
}

// Both are stored before ShowUI, so that whatever it draws already has the new officer and type.
void SupportOfficerInfoUILogic::FleshData(const Row<StdSupportOfficer>& officer, int shipType) {
  mOfficer = officer;
  mShipType = shipType;
  ShowUI();
}
void SupportOfficerInfoUILogic::ReloadDatas() {
  if (!mOfficer) return;
  const bool isOwned = bool(OwnData(mOfficer));
  mPreviewButton.SetText(Localise(mIsPreview ? "ID_SupportOfficer_PreviewCancel" : "ID_SupportOfficer_Preview"));
  mOwned.SetActive(isOwned);
  mNotOwned.SetActive(!isOwned);
  isOwned ? ShowOwn() : ShowOffer();
  ShowSkill();
  const auto lines = LinesOf(mOfficer, mIsPreview);
  mProperties.Fill(lines.size(), [&](PrefabPropertyItem& cell, int i) { cell.Update(lines[i], isOwned); });
  const std::string types = HelpedTypes(mOfficer);
  mCanShip->text = types.empty() ? "" : Localise("ID_SupportOfficer_Limit", types);
}

void SupportOfficerInfoUILogic::ShowSkill() {
  const auto own = OwnData(mOfficer);
  const auto stars = Datas<SupportOfficers>().GetSupportStarUpData(mOfficer, StarsOf(mOfficer), mIsPreview);
  const auto skill = FindMetaData<StdSkill>(stars.skillID);
  mSkillIcon->path = skill ? PathManager::GetSkillIconPath(skill->icon) : "";
  mSkillName->text = skill ? ToText(skill->name) : "";
  mSkillDesc->text = skill ? ASkill::GetSkillDesc(skill->id, 1, 1, 0) : "";
  // The preview comes first, then his own star; an officer who isn't owned is shown at 1.
  mSkillLevel->text = Format("{0}{1}", Localise("ID_Level"),
                             mIsPreview ? kLastOfficerStar
                             : own      ? int(own->SuOfficerStar)
                                        : 1);
  mRage->text = skill ? Localise("ID_SupportOfficer_Anger", skill->RageNeed) : "";
}

// Uses his data unchecked: ReloadDatas calls it only for an officer who is owned.
void SupportOfficerInfoUILogic::ShowOwn() {
  const auto own = OwnData(mOfficer);
  // He is here only if his post is on the very type that was chosen. With type 2 chosen and a post
  // on 2, the button takes him off; with a post on 3 it puts him on 2.
  const bool fits = HelpsType(mOfficer, mShipType), isHere = fits && int(own->WarshipType) == mShipType;
  mStarUp.SetActive(int(own->SuOfficerStar) < kLastOfficerStar);
  mOn.SetText(Localise(isHere ? "ID_NavalPort_Skin_TakeOffSkin" : "ID_RoleTitle_Enabled"));
  mOn->SetState(fits ? Button::State::Normal : Button::State::Disabled, true);   // it still tells why
  // The button for a star may have gone at the last star, so the row is laid out again.
  mButtons->Reposition();
}
void SupportOfficerInfoUILogic::ShowOffer() {
  const auto costs = SupportOfficers::InvitationOf(mOfficer);
  mCosts.Fill(costs.size(), [&](Common2023Item& cell, int i) {
    cell.UpdateData(std::uint32_t(costs[i].itemId), HeldOfNeeded(costs[i]));
  });
  mRedPoint.SetActive(Datas<SupportOfficers>().SupportOfficerCanCompose(mOfficer));
}

void SupportOfficerInfoUILogic::ClickPreview() {
  mIsPreview = !mIsPreview;
  ReloadDatas();
}
void SupportOfficerInfoUILogic::OnClickStarUp() { Open<SupportOfficerStarUpUILogic>(mOfficer); }
void SupportOfficerInfoUILogic::OnClickJump() { QuickUI::ShowQuickUI(mOfficer->JumpTo); }
void SupportOfficerInfoUILogic::OnClickOn() {
  const auto own = OwnData(mOfficer);
  // The order decides which reason the player reads: no type chosen comes before a type that he
  // doesn't help.
  if (!mShipType) return ShowToast(Localise("ID_SupportOfficer_ChooseShipType"), Refusal);
  if (!HelpsType(mOfficer, mShipType)) return ShowToast(Localise("ID_SupportOfficer_OnShipErr"), Refusal);
  // The second argument is true if he already has this post, and so tells taking off from putting
  // on.
  if (own)
    SendToServerSUPPORT_OFFICER_CHANGE(own->SuOfficerStdid, int(own->WarshipType) == mShipType,
                                       std::uint32_t(mShipType));
}
void SupportOfficerInfoUILogic::OnClickCompose() {
  // If something is lacking nothing is sent; the dialog offers the same way as the jump button.
  if (Datas<SupportOfficers>().SupportOfficerCanCompose(mOfficer))
    return SendToServerSUPPORT_OFFICER_COMPOSITE(std::uint32_t(mOfficer->ID));
  ShowDialog(DialogData(Localise("ID_SupportOfficer_ComposeItemNotEnough"), Localise("ID_Member_GoTo"),
                        {this, &SupportOfficerInfoUILogic::OnClickJump}, Localise("ID_Cancel")));
}
