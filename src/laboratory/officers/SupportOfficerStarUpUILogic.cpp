// Weighs letters and badges against the next star.
#include "laboratory/officers/SupportOfficerStarUpUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/crew/officer_sheet.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/crew/support_officers.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSkill.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerStarUP.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/objects.h"
using PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO;

// Raises an officer's star by feeding him items. ReloadDatas copies his star and experience and
// draws the stars, the skills, the next star and the food; each change of the chosen food then
// comes back through onChange to FleshEXP. OnClickAuto chooses the food and OnClickStarUp sends
// it. The server's INFO message clears the choice, reloads and lets Celebrate play the difference,
// so the old star must be remembered before the reload.
const TemplateOf<SupportOfficerStarUpUILogic> kTemplate{"SupportOfficer/SupportOfficerStarUpFrame"};

void SupportOfficerStarUpUILogic::LoadResource() {
  // Loading may be asked for again, and a second pass would add FleshEXP to onChange twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mItems->expText = "ID_SupportOfficer_ItemExp";
  // LevelCanUp answers with the reason for a refusal, and with an empty text when nothing stands
  // in the way.
  mItems->whyNotSoMuch = [this](std::int64_t exp) { return LevelCanUp(exp); };
  mItems->onChange += {this, &SupportOfficerStarUpUILogic::FleshEXP};
}
void SupportOfficerStarUpUILogic::OnOpen(const Any& param) {
  if (const auto* officer = param.TryGet<Row<StdSupportOfficer>>()) mOfficer = *officer;
  Begin();
}
void SupportOfficerStarUpUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Effects left on by an earlier celebration would otherwise show again when the screen is
  // opened.
  for (const Node* effect : {&mUpEffect, &mExpEffect}) effect->SetActive(false);
}

// Forgetting the skill makes ShowSkills choose the one of the current star, which after a rise is
// the new one.
void SupportOfficerStarUpUILogic::Begin() {
  mItems->Forget();
  mSkill = 0;
}

// Empty columns and items without a row are skipped, so a place in this list needn't match the
// number of its column. The same places are used to address mItems.
static List<FosterItemData> FoodOf(const Row<StdSupportOfficerStarUP>& rules) {
  List<FosterItemData> food;
  for (const int id : GetPropertyList<int>(rules, "UpStarItemId_"))
    if (const auto item = id > 0 ? GetMetaData<StdItem_Stuff>(id) : Row<StdItem_Stuff>())
      food.push_back({.Id = id, .Exp = item->item_to_xxx_param1});
  return food;
}
void SupportOfficerStarUpUILogic::ReloadDatas() {
  const auto own = mOfficer ? Datas<SupportOfficers>().GetSupportOfficerData(mOfficer->ID) : nullptr;
  // Without an officer, or with one the player doesn't own, there is no star to raise.
  if (!own) return Close();
  mRules = StarsOf(mOfficer);
  mStar = int(own->SuOfficerStar);
  mStarExp = int(own->SuOfficerStarExp);
  // At the highest star this stays at that star, so the columns read by it still exist: of 5
  // stars, 4 gives 5 and 5 gives 5 again.
  mNextStar = std::min(mStar + 1, mOfficer->MaxStar);
  const int level = Datas<SupportOfficers>().GetSupportOfficerLevel(mOfficer);
  mName->text = NameOfOfficer(mOfficer);
  mLevel->text = level ? Format("LV.{0}", level) : "";
  mPortrait->Show(mOfficer);
  mStars.Fill(kStarPlaces, [this](PrefabStar& star, int) {
    star.Show(mStar);
    // Celebrate lights the flashes after a reload, so those of the previous rise are put out here.
    star.mFlash.SetActive(false);
  });
  ShowSkills();
  ShowNextStar();
  // The list is stored before it is shown, because FleshEXP looks into mFood. FleshEXP isn't
  // called from here; it runs when mItems reports a change.
  mItems->Show(mFood = FoodOf(mRules));
}

// Skills

void SupportOfficerStarUpUILogic::PrefabSkill::Update(int skillId, int officersStar) {
  // The place of the cell tells the star that opens its skill: the first cell belongs to star 1,
  // the third to star 3.
  const int star = Index() + 1;
  const auto skill = FindMetaData<StdSkill>(skillId);
  mSkillId = skillId;
  mIcon->path = skill ? PathManager::GetSkillIconPath(skill->icon) : "";
  mLock.SetActive(officersStar < star);
  mUnlock.SetActive(officersStar >= star);
  mStars.Fill(std::size_t(std::min(star, kStarPlaces)), [=](OfficerStar& cell, int) { cell.Show(star); });
}
void SupportOfficerStarUpUILogic::ShowSkills() {
  const auto skills = Where(GetPropertyList<int>(mRules, "skillID"), [](int id) { return id > 0; });
  mSkills.Fill(skills.size(), [&](PrefabSkill& cell, int i) { cell.Update(skills[i], mStar); });
  // A skill the player has picked stays chosen over a reload. Otherwise the star decides: star 3
  // takes the third skill, at index 2, and a star outside the list gives 0.
  if (!skills.Contains(mSkill)) mSkill = mStar >= 1 && mStar <= int(skills.size()) ? skills[std::size_t(mStar - 1)] : 0;
  if (mSkill) ChooseSkill(mSkill);
}
void SupportOfficerStarUpUILogic::ChooseSkill(int skillId) {
  mSkill = skillId;
  const auto skill = FindMetaData<StdSkill>(skillId);
  mSkillDesc->text = skill ? ASkill::GetSkillDesc(skill->id, 1, 1, 0) : "";
  mRage->text = skill ? Localise("ID_SupportOfficer_Anger", skill->RageNeed) : "";
  for (int i = 0; i < mSkills.Size(); ++i) mSkills[i].mSelect.SetActive(mSkills[i].mSkillId == skillId);
}

// The next star

int SupportOfficerStarUpUILogic::Need() const { return NumberedColumn(mRules, "needexper", mNextStar); }
void SupportOfficerStarUpUILogic::ShowNextStar() {
  const bool canRise = mStar < mOfficer->MaxStar;
  mNormal.SetActive(canRise);
  mButtons.SetActive(canRise);
  mSteps.SetActive(canRise);
  mStarNeed.SetActive(canRise);
  mStarMax.SetActive(!canRise);
  mStarNeed->text = Localise("ID_SupportOfficer_StarNeed", NumberedColumn(mRules, "needlevel", mNextStar));
  // Stars are counted from 1 in the data but shown from 0: an officer at star 3 reads 2 now and 3
  // next.
  mStarNow->text = Localise("ID_LevelStar", mStar - 1);
  mStarNext->text = Localise("ID_LevelStar", mNextStar - 1);
  ShowGift();
}
void SupportOfficerStarUpUILogic::ShowGift() {
  enum { kEffect = 1, kItem };   // GiveType
  // At the highest star the type is 0, which hides the present, since mNextStar would otherwise
  // point at the one already given.
  const int type = mStar < mOfficer->MaxStar ? NumberedColumn(mRules, "GiveType", mNextStar) : 0;
  mGift.SetActive(type == kEffect || type == kItem);
  mGiftItem.SetActive(type == kItem);
  mGiftDesc->text = Localise(type == kItem ? "ID_SupportOfficer_GiveSkin" : "ID_SupportOfficer_GiveEffect");
  if (type == kItem)
    mGiftItem->UpdateData(std::uint32_t(NumberedColumn(mRules, "GiveItem", mNextStar)),
                          ToText(NumberedColumn(mRules, "ItemNum", mNextStar)));
}
// With 100 needed, 30 stored and 50 chosen, the bar stands at 0.3, its preview at 0.8, and the
// text reads 30+50/100. Without a choice the middle part is left out.
void SupportOfficerStarUpUILogic::FleshEXP() {
  // At least 1 keeps the divisions below from dividing by zero, and the cap keeps the bar from
  // passing its end.
  const int need = std::max(Need(), 1), have = std::min(mStarExp, need);
  const std::int64_t chosen = mItems->Exp();
  mExpBar->fillAmount = float(have) / float(need);
  mExpPreview->fillAmount = std::min(1.f, float(have + chosen) / float(need));
  mExp->text = chosen ? Format("{0}[7fff39]+{1}[-]/{2}", have, chosen, need) : Format("{0}/{1}", have, need);
  mEnoughEffect.SetActive(chosen >= need);
  // Asks silently, because this runs at each change of the choice and a dialog here would keep
  // popping up.
  mStarUp->isEnabled = IsEnoughItems(false) && chosen > 0;
}

// Food

// What reaches the next star needs his level; less is always welcome.
std::string SupportOfficerStarUpUILogic::LevelCanUp(std::int64_t exp) const {
  const int level = NumberedColumn(mRules, "needlevel", mNextStar);
  if (mStarExp + exp < Need() || Datas<SupportOfficers>().GetSupportOfficerLevel(mOfficer) >= level) return "";
  return Localise("ID_SupportOfficer_StarUpLevelNotEnough", level);
}
// Tells whether at least one kind of food is held, however little. With tells set, a lack also
// brings up a dialog that offers a way to get some.
bool SupportOfficerStarUpUILogic::IsEnoughItems(bool tells) {
  const bool has = AnyOf(mFood, [](auto& food) { return food.AllCount() > 0; });
  if (!has && tells)
    ShowDialog(DialogData(Localise("ID_SupportOfficer_NoHaveStarUPItem"), Localise("ID_Member_GoTo"),
                          {this, &SupportOfficerStarUpUILogic::OnClickJump}, Localise("ID_Cancel")));
  return has;
}
void SupportOfficerStarUpUILogic::OnClickJump() { QuickUI::ShowQuickUI(mOfficer->JumpTo); }

// Goes through the food in table order and takes just enough of each. With 250 missing, 2 items of
// 100 and 10 items of 20: the first would need 3 but gives 2, which leaves 50; the second gives 3
// and overshoots by 10.
void SupportOfficerStarUpUILogic::OnClickAuto() {
  std::int64_t missing = Need() - mStarExp;
  bool hasAny = false;
  for (std::size_t i = 0; i < mFood.size(); ++i) {
    const int held = mFood[i].AllCount(), each = mFood[i].Exp;
    // Rounds up, since a last item that is partly wasted is still needed to reach the star.
    const std::int64_t useful = missing <= 0 ? 0 : each > 0 ? (missing + each - 1) / each : held;
    const int count = int(std::min<std::int64_t>(useful, held));
    // Also called with 0, so that an earlier choice by hand doesn't remain on food that isn't
    // needed.
    mItems->Choose(int(i), count);
    missing -= std::int64_t(count) * each;
    hasAny |= count > 0;
  }
  // The dialog appears only if no food is held; with food in stock and nothing missing, the click
  // ends quietly.
  if (!hasAny) IsEnoughItems(true);
}
void SupportOfficerStarUpUILogic::OnClickStarUp() {
  if (!IsEnoughItems(true)) return;
  List<CostItem> chosen;
  // Food with a count of 0 is left out of the message.
  for (std::size_t i = 0; i < mFood.size(); ++i)
    if (const int count = mItems->CountIn(int(i))) chosen.push_back({mFood[i].Id, count});
  if (chosen.empty()) return ShowToast(Localise("ID_SupportOfficer_StarUpNotChooseItem"), Refusal);
  // The choice stays as it is until ReceiveINFO clears it.
  SendToServerSUPPORT_OFFICER_START_UP(std::uint32_t(mOfficer->ID), chosen);
}

void SupportOfficerStarUpUILogic::ReceiveINFO(const TSM_SUPPORT_OFFICER_INFO& msg) {
  // The message can be about another officer, whose progress mustn't wipe the choice made here.
  if (int(msg.SuOfficerData->SuOfficerStdid) != mOfficer->ID) return;
  // ReloadDatas overwrites mStar, so the old star is saved first for Celebrate to compare with.
  const int before = mStar;
  Begin();
  ReloadDatas();
  Celebrate(before, mStar);
}
// The effects play for gained experience too, while the sound needs a new star. The stars are
// passed by value, so they stay valid after the wait.
Routine SupportOfficerStarUpUILogic::Celebrate(int from, int to) {
  for (const Node* effect : {&mUpEffect, &mExpEffect}) Replay(*effect);
  if (to > from) UISoundPlayer::PlayUISound("ui_star");
  co_await Seconds(0.2f);
  // Places lag one behind the star, as the shown number does: a rise from 2 to 4 lights indexes 1
  // and 2. The upper bound keeps a star beyond the last place out of the grid.
  for (int star = from; star < std::min(to, mStars.Size() + 1); ++star) mStars[star - 1].mFlash.SetActive(true);
}
