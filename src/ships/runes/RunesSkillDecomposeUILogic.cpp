// Ticks runes, adds up what they give, and breaks them up.
#include "ships/runes/RunesSkillDecomposeUILogic.h"

#include <tuple>

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdRunes.h"
using PROTO_SKILL_RUNES::TRunesInfo;

// Lets the player tick runes of one skill, adds up what breaking them would give, and sends the
// ticked ids once he has confirmed. Set starts anew for a skill, and a click changes the ticks in
// ClickRunes. Both end in Reflesh, which has ListRunes sort the runes and drop ticks that no
// longer hold before it draws the sums and the details. Ticks are kept as ids, so a new order of
// the list doesn't move them.
static Row<StdRunes> RowOf(const TRunesInfo& rune) { return GetMetaData<StdRunes>(int(rune.RunesStdId)); }

void RunesSkillDecomposeUILogic::Set(int skillId) {
  mSkillId = skillId;
  mChosen.clear();
  mCurRunes.clear();
  Reflesh();
  mItems.ShowFromStart();
}

// The one in the slot stays in front; then those that are worth least. What can't go any more isn't ticked either.
void RunesSkillDecomposeUILogic::ListRunes() {
  const auto fitted = Datas<SkillRunes>().EquipRunes(mSkillId);
  mRunes = Datas<SkillRunes>().RunesFor(mSkillId);
  const auto key = [&](const Ref<TRunesInfo>& rune) {
    // Tuples compare from the left and false comes before true, hence the negations. After the
    // fitted rune a locked one of quality 2 comes first, then an unlocked one of quality 2, then
    // those of quality 3.
    return std::tuple(rune != fitted, RowOf(*rune)->item_quality, !rune->RunesIsLock);
  };
  Sort(mRunes, [&](auto& a, auto& b) { return key(a) < key(b); });
  std::erase_if(mChosen, [&](const std::string& id) {
    // A ticked rune may since have been broken, locked or put into the slot; its id would
    // otherwise still count and be sent.
    const auto rune = ValueAt(Datas<SkillRunes>().RunesInfos, id);
    return !rune || rune == fitted || rune->RunesIsLock;
  });
}

void RunesSkillDecomposeUILogic::Reflesh() {
  // Must come first: the sum and the count below read the ticks that are left, and the rows read
  // the sorted list.
  ListRunes();
  List<CostItem> gains;
  for (const std::string& id : mChosen)
    if (const auto rune = ValueAt(Datas<SkillRunes>().RunesInfos, id))
      AddTo(gains, Cost(0, 0, GetRuneRemains(*RowOf(*rune))));
  mLblNo.SetActive(mRunes.empty());
  mLblBottom.SetActive(!mRunes.empty());
  mLblBottom->text =
      Format("{0}{1}/{2}", Localise("ID_RunesSkill_16"), mChosen.size(), GetRuneSetting(RuneSetting::MostBroken));
  mItems.Fill(mRunes.size());
  mDetails->Show(ValueAt(Datas<SkillRunes>().RunesInfos, mCurRunes), mSkillId);
  mLblItemdesc.SetActive(!gains.empty());
  mBtnDecompose->normalSprite = mChosen.empty() ? "secondary" : "danger";
  mGetItems.Fill(gains.size(), [&](GainCell& cell, int i) {
    cell.ReloadData(std::uint32_t(gains[i].itemId), std::uint32_t(gains[i].mCount));
  });
}
void RunesSkillDecomposeUILogic::ShowRune(PrefabItem& cell, int row) {
  const std::string& id = mRunes[row]->RunesSID;
  cell.Show(*mRunes[row], mSkillId, id == mCurRunes);
  cell.mDecomposeFlag.SetActive(mChosen.Contains(id));
}

// Also tells the player why not. A rune that is both locked and in the slot brings both toasts.
bool RunesSkillDecomposeUILogic::MayGo(const TRunesInfo& rune) {
  const auto fitted = Datas<SkillRunes>().EquipRunes(mSkillId);
  const bool isFitted = fitted && fitted->RunesSID == rune.RunesSID;
  if (rune.RunesIsLock) ShowToast(Localise("ID_RunesSkill_15"));
  if (isFitted) ShowToast(Localise("ID_RunesSkill_25"));
  return !rune.RunesIsLock && !isFitted;
}
void RunesSkillDecomposeUILogic::ClickRunes(const std::string& runeId) {
  const auto rune = ValueAt(Datas<SkillRunes>().RunesInfos, runeId);
  mCurRunes = runeId;
  // The order matters. A ticked rune is erased, which gives 1 and skips the rest, so unticking
  // brings no toast. Otherwise the rune must exist, be allowed to go and find room: with a limit
  // of 10 and 10 ticked, the click merely selects it for the details.
  if (std::erase(mChosen, runeId) == 0 && rune && MayGo(*rune) &&
      int(mChosen.size()) < GetRuneSetting(RuneSetting::MostBroken))
    mChosen.push_back(runeId);
  Reflesh();
}

void RunesSkillDecomposeUILogic::ClickDecompose() {
  if (mChosen.empty()) return ShowToast(Localise("ID_RunesSkill_17"));
  ShowDialog(DialogData(Localise("ID_RunesSkill_21"), Localise("ID_RunesSkill_22"),
                        {this, &RunesSkillDecomposeUILogic::Send}, Localise("ID_Cancel")));
}
void RunesSkillDecomposeUILogic::Send() {
  // Checked again, since a redraw while the dialog was open may have dropped the last tick.
  if (!mChosen.empty()) SendSKILL_RUNES_BREAK(mChosen);
}
