// Feeds books, and shows how far they lead.
#include "crew/commanders/CommanderSubLevelUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/crew/growth.h"
#include "data/global/items/item_sources.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/crew/crew.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberExpItem.h"
#include "tables/StdMemberLevel.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
using PROTO_MEMBER::TMemberProp;

// Lets the player feed experience books to a commander, and shows his growth with it. While a book
// is held down, HeldOn raises the count and has the panel preview the result; Give sends the
// count, and LetGo draws the real state again. The preview never touches the member: it is worked
// out from his stored growth each time.
const TemplateOf<CommanderSubLevelUILogic> kTemplate{"Commonder/CommanderSubLevelFrame"};

// A book

void CommanderExpItemCell::Give(int count) {
  constexpr int kMoreBooks = 9;   // of Stdshopskip
  const auto& member = Owner<CommanderSubLevelUILogic>().Member();
  // With no book left, a press leads to where more can be had, or to a message if there is no such
  // place.
  if (Held() == 0) {
    const auto ways = GetSkipData(kMoreBooks, MaterialType::Other);
    return ways.empty() ? ShowToast(Localise("ID_Commander_NoEnoughExpItem", mName->text), Refusal)
                        : MemberGetApproachUILogic::ShowSkipShopUI(ways);
  }
  if (member && count > 0 && !Commander::GrowthOf(*member).IsFull())
    SendToServerCommanderLevelUp(member->obj_id, std::uint32_t(mItemId), std::uint32_t(count));
}
// Drawing from the member's stored growth is what ends the preview.
void CommanderExpItemCell::LetGo() { Owner<CommanderSubLevelUILogic>().ReloadDatas(); }

// The longer it is held, the more it takes at once. The last one before his highest level takes a touch of its own.
int CommanderExpItemCell::HeldOn(int count) {
  constexpr float kFaster = 3;   // seconds
  const auto& member = Owner<CommanderSubLevelUILogic>().Member();
  if (!member || Commander::GrowthOf(*member).IsFull()) return count;
  // Each full three seconds adds five to the step: from 4, the next count is 5 in the first three
  // seconds, and 4 + 1 + 10 = 15 after seven.
  const int next = count + 1 + 5 * int(SecondsPressed() / kFaster);
  const int most = std::min(Held(), Commander::GetMaxUsedExpItemCount(mItemId, *member));
  if (next > most || !Commander::CanUseExpItemWithNum(mItemId, count + 1, *member)) return count;
  // The whole amount is passed, not the increase, as the preview starts from the stored growth
  // each time. It is widened before multiplying, so that large counts are reckoned in 64 bits.
  Owner<CommanderSubLevelUILogic>().PretendUseExp(std::int64_t(next) * mExp);
  return next;
}

// The panel

void CommanderSubLevelUILogic::Set(const Ref<TMemberProp>& member) {
  mMember = member;
  // A hidden panel just keeps the member.
  if (IsVisible()) ReloadDatas();
}
void CommanderSubLevelUILogic::ReloadDatas() {
  if (!mMember) return;
  Show(Commander::GrowthOf(*mMember));
  const auto books = EveryRow<StdMemberExpItem>();
  mExpItems.Fill(books.size(), [&](CommanderExpItemCell& cell, int i) {
    const auto item = GetMetaData<StdItem_Stuff>(books[i]->item_id);
    cell.ShowItem(books[i]->item_id, item ? item->item_to_xxx_param1 : 0);
  });
}
void CommanderSubLevelUILogic::PretendUseExp(std::int64_t exp) {
  if (mShowsPreview) Show(Commander::GrowthOf(*mMember).After(exp));
}

void CommanderSubLevelUILogic::Show(const Growth& growth) {
  const std::int64_t need = growth.need(growth.level);
  mMaxLevel.SetActive(growth.IsFull());
  mCanLevelUp.SetActive(!growth.IsFull());
  mExpValue->text = Format("{0}/{1}", growth.exp, need);
  mSurplus->text = growth.IsFull() ? Localise("ID_Commander_LeveMaxText", growth.level)
                                   : Localise("ID_Commander_LevelUpText", growth.level + 1, growth.ToNext());
  // A need below 1 counts as full, which also avoids dividing by zero. Otherwise 150 of 600 sets
  // the bar to 0.25.
  mExpProgressBar->Set(growth.IsFull() || need < 1 ? 1 : float(growth.exp) / float(need));
  ReloadLevelUpSkill(growth.level + 1);
}
void CommanderSubLevelUILogic::ReloadLevelUpSkill(int level) {
  // In a preview the level asked about runs ahead, while now stays his real one, so the cells tell
  // what he lacks today.
  const int stage = int(mMember->stage), now = int(mMember->level);
  // Show asks for one level more than he has; with 60 rows, level 61 becomes 60.
  level = std::min(level, int(GetMetaDataMap<StdMemberLevel>().Count()));
  List<CommanderSkillInfo> skills;
  // Either search may find nothing, so the grid gets none, one or two skills.
  for (const auto& skill : {CommanderHelper::GetCommanderPoitiveSkill(mMember->std_id, stage, level),
                            CommanderHelper::GetNextNegSKillByLevel(mMember->std_id, stage, level)})
    if (skill) skills.push_back(*skill);
  mSkills.Fill(skills.size(), [&](CommanderSkillCell& cell, int i) { cell.ReloadData(skills[i], stage, now); });
}
