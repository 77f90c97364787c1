// Puts runes into a skill's slot.
#include "ships/runes/RunesSkillRepositoryUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdRunesSkill.h"

// Lets the player pick a rune for a skill and asks the server to put it in or take it out. Set()
// starts with no rune picked, and Reflesh() rebuilds the list, the details and the buttons from
// the stored data. Clicks on the buttons only send messages; the panel is redrawn when the answers
// come in. mIsChange links the two messages of a swap, so that the player reads one toast for
// both.
void RunesSkillRepositoryUILogic::Set(int skillId) {
  mSkillId = skillId;
  mCurRunes.clear();
  Reflesh();
  mItems.ShowFromStart();
}

void RunesSkillRepositoryUILogic::Reflesh() {
  mRunes = Datas<SkillRunes>().RunesFor(mSkillId);
  // The pick is looked up by its id each time. If that finds nothing, because it was cleared or
  // the rune is gone, the first rune of the list takes its place.
  auto chosen = ValueAt(Datas<SkillRunes>().RunesInfos, mCurRunes);
  if (!chosen && !mRunes.empty()) {
    chosen = mRunes[0];
    mCurRunes = chosen->RunesSID;
  }
  const auto fitted = Datas<SkillRunes>().EquipRunes(mSkillId);
  mLblNo.SetActive(mRunes.empty());
  mLblBottom.SetActive(!mRunes.empty());
  mItems.Fill(mRunes.size());
  mDetails->Show(chosen, mSkillId);
  // The test for a pick matters: with no rune at all, both sides of the comparison would be null
  // and count as equal. As it is, at most one of the two buttons shows.
  mBtnDown.SetActive(chosen && chosen == fitted);
  mBtnEquip.SetActive(chosen && chosen != fitted);
}
void RunesSkillRepositoryUILogic::ShowRune(PrefabItem& cell, int row) {
  cell.Show(*mRunes[row], mSkillId, mRunes[row]->RunesSID == mCurRunes);
}
void RunesSkillRepositoryUILogic::ClickRunes(const std::string& runeId) {
  mCurRunes = runeId;
  Reflesh();
}

void RunesSkillRepositoryUILogic::ClickEquip() {
  const auto skill = GetRunesSkill(mSkillId);
  if (!skill || mCurRunes.empty()) return;
  const auto fitted = Datas<SkillRunes>().EquipRunes(mSkillId);
  mIsChange = bool(fitted);
  // The old rune goes out before the new one goes in.
  if (fitted) SendSKILL_RUNES_DOWN(std::uint32_t(skill->id), fitted->RunesSID);
  SendSKILL_RUNES_INLAY(std::uint32_t(skill->id), mCurRunes);
}
void RunesSkillRepositoryUILogic::ClickDown() {
  mIsChange = false;
  if (const auto skill = GetRunesSkill(mSkillId)) SendSKILL_RUNES_DOWN(std::uint32_t(skill->id), mCurRunes);
}

void RunesSkillRepositoryUILogic::ReceiveINLAY() {
  // Reading the flag also resets it, so the next plain fitting is not announced as a swap.
  ShowToast(Localise(std::exchange(mIsChange, false) ? "ID_RunesSkill_29" : "ID_RunesSkill_28"), Positive);
  ShowFitted();
}
void RunesSkillRepositoryUILogic::ReceiveDOWN() {
  // During a swap this is only the first half, and the toast is left to ReceiveINLAY().
  if (!mIsChange) ShowToast(Localise("ID_RunesSkill_27"), Positive);
  ShowFitted();
}
void RunesSkillRepositoryUILogic::ShowFitted() {   // or the first one
  mCurRunes.clear();
  Reflesh();
}
