// Counts experience, and asks before something dear is spent.
#include "crew/MemberFeeding.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "crew/NewMemberMainUILogic.h"
#include "crew/feeding.h"
#include "data/global/crew/members.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
using PROTO_MEMBER::TMemberProp;

// Feeds a member with manuals or with others of the crew, and shows beforehand what it would make
// of him. mType says which food is shown and mFood who is to be eaten; choosing, feeding and
// removing change these and draw the panel anew by ReloadDatas, which ends in Preview. Manuals are
// sent from their cell, members by the level-up button. When OnLevelUp hears that he has grown, it
// empties the places and runs the bar.
constexpr int kManuals = 75;                 // item_type
enum { kMoreCrew = 7, kMoreManuals = 10 };   // of Stdshopskip
constexpr int kDearStars = 3;                // from here on he asks first

static void ShowWaysTo(int what) { MemberGetApproachUILogic::ShowSkipShopUI(GetSkipData(what, MaterialType::Other)); }
// Without a row in the table he has no stars, and so isn't dear.
static int StarsOf(const TMemberProp& member) {
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  return row ? row->memberstar : 0;
}
static std::uint32_t Held(int item) { return Datas<Storage>().GetStuffCountByStdID(std::uint32_t(item)); }

// A place for somebody

void GoodsFrameItem::ReloadUpLvDatas(const Ref<TMemberProp>& prop) {
  prop ? TaskItemContentItem::ReloadDatas("", *prop) : Clear();
  mSubtractSprite.SetActive(bool(prop));
  mAddSprite.SetActive(!prop);
}
void GoodsFrameItem::OnClickUIObj() { Owner<MemberFeeding>().OpenChoice(); }
void GoodsFrameItem::OnClickRemoveSprite() { Owner<MemberFeeding>().Remove(Index()); }

// A manual

static bool CanGrow(const Ref<TMemberProp>& member) { return member && !MemberHelp::GrowthOf(*member).IsFull(); }
// Asks in this order: a full member, or none, takes nothing, even if there are no manuals; with
// none held the player is shown ways to get some; and a hold that came to 0 sends nothing.
void ManualCell::Give(int count) {
  const auto member = Owner<MemberFeeding>().Member();
  if (!CanGrow(member)) return;
  if (!Held()) return ShowWaysTo(kMoreManuals);
  if (count > 0) SendToServerMemberLevelUpByItems(member->obj_id, std::uint32_t(mItemId), std::uint32_t(count));
}
void ManualCell::LetGo() { Owner<MemberFeeding>().ReloadDatas(); }
int ManualCell::HeldOn(int count) {
  const auto member = Owner<MemberFeeding>().Member();
  // The smaller of what is held and what he can use is the limit: with 5 held and 3 useful it
  // stays at 3. An unchanged count tells the cell that nothing is to be drawn.
  if (!CanGrow(member) || count >= std::min(Held(), MemberHelp::GrowthOf(*member).MostUseful(mExp))) return count;
  // Previews the whole hold, not the last step: from 2 to 3 manuals of 100 each it shows 300.
  Owner<MemberFeeding>().Preview(std::int64_t(count + 1) * mExp);
  return count + 1;
}

// The panel

Ref<TMemberProp> MemberFeeding::Member() const { return Owner<NewMemberUpLvUI>().GetCurUpLvStageMember(); }

static List<Row<StdItem_Stuff>> Manuals() {
  return SortedBy(&StdItem_Stuff::id, RowsWhere(&StdItem_Stuff::item_type, kManuals));
}
// Sets only the type; the panel shows it after the next ReloadDatas.
void MemberFeeding::ChooseFood() {
  mType = AnyOf(Manuals(), [](auto& item) { return Held(item->id) > 0; }) ? ExpItem : Crew;
}

void MemberFeeding::ReloadDatas() {
  const auto member = Member();
  if (!member) return;
  // OnLevelUp counts the gained levels from here.
  mShownLevel = int(member->level);
  mCurLvValue->text = Localise("ID_Member_CurLv", member->level);
  ShowProperties(mUpLvBeforeItems, int(member->level), int(member->stage));
  ShowFood();
  // Manuals are previewed only while one is held, so a reload takes that preview back; members
  // stay chosen and are counted again.
  Preview(mType == Crew ? ExpOfFed() : 0);
}
void MemberFeeding::ShowProperties(GUIGrid<MemberPropertyItem>& rows, int level, int stage) {
  // A copy, so that another level and stage can be tried without touching the member himself.
  TMemberProp then = *Member();
  then.level = std::uint32_t(level);
  then.stage = std::uint32_t(stage);
  MemberPropertyManager::GetPropertyText(then, rows, MemberPropertyItem::Style2, false);
}

// What he becomes by it. Without anything: the next level.
void MemberFeeding::Preview(std::int64_t exp) {
  const auto row = GetMetaData<StdMemberProp>(int(Member()->std_id));
  const Growth now = MemberHelp::GrowthOf(*Member()), then = now.After(exp);
  const int gained = then.level - now.level;
  // From level 10 to 12 it reads 12 with (+2), or with the word for full in place of the number.
  if (gained == 0)
    mNextLvValue->text = Localise("ID_Member_NextToLv", now.level + 1);
  else
    mNextLvValue->text =
        Localise("ID_Member_UpLevelTo", then.level,
                 Format(" ({0})", then.IsFull() ? Localise("ID_Member_UpLvFull") : Format("+{0}", gained)));
  ShowProperties(mUpLvAfterItems, gained ? then.level : now.level + 1, row ? row->max_stage : 1);
  // Zero stands for full: it keeps need() from being asked about the last level and the bar from
  // dividing by zero. Otherwise 30 of 120 fills a quarter.
  const std::int64_t need = then.IsFull() ? 0 : then.need(then.level);
  mExpValue->text = need ? Format("{0}/{1}", then.exp, need) : Localise("ID_Member_UpLvFull");
  mExpProgressBar->Set(need ? float(then.exp) / float(need) : 1);
  mUpLvSurplusExpValue->text = then.IsFull() ? Localise("ID_Member_UpLvExpFulled")
                                             : Localise("ID_Member_UpLvSurplusExp", then.level + 1, then.ToNext());
  mCurGetExpValue->text = exp > 0 ? Localise("ID_Member_CurGetExp", exp) : "";
}

void MemberFeeding::ShowFood() {
  const bool feedsCrew = mType == Crew;
  mLeftPanel.SetActive(feedsCrew);
  mExpItems.SetActive(!feedsCrew);
  mDefault3StarMark.SetActive(feedsCrew);
  mDefaultExpMark.SetActive(!feedsCrew);
  mManualTips.SetActive(!feedsCrew);
  mOnekeyAddButton.SetActive(feedsCrew);
  mUpLvButton.SetActive(feedsCrew);
  Owner<NewMemberUpLvUI>().ShowTips(feedsCrew);
  // Feed may leave fewer ids and Begin none; each cell below reads its own place, so the free ones
  // must exist as empty strings.
  mFood.resize(kMostEaten);
  mEatMemberItems.Fill(
      kMostEaten, [&](GoodsFrameItem& cell, int i) { cell.ReloadUpLvDatas(Datas<Members>().GetMemberProp(mFood[i])); });
  const auto manuals = Manuals();
  mExpItems.Fill(manuals.size(),
                 [&](ManualCell& cell, int i) { cell.ShowItem(manuals[i]->id, manuals[i]->item_to_xxx_param1); });
}
void MemberFeeding::Choose(E_UpLvItemType type) {
  mType = type;
  ReloadDatas();
}

// Members as food

List<Ref<TMemberProp>> MemberFeeding::Fed() const {
  // Free places and ids without a member are left out, so an index in this list is no place in
  // mFood.
  List<Ref<TMemberProp>> fed;
  for (const std::string& id : mFood)
    if (const auto member = Datas<Members>().GetMemberProp(id)) fed.push_back(member);
  return fed;
}
std::int64_t MemberFeeding::ExpOfFed() const {
  std::int64_t exp = 0;
  for (const auto& member : Fed()) exp += MemberHelp::GetUplvConvertExp(*member);
  return exp;
}

// Whoever comes after he is full isn't needed.
void MemberFeeding::Feed(const List<std::string>& food) {
  mFood.clear();
  // ExpOfFed reads mFood as it grows, so each pass counts those already taken. If 250 fill him and
  // each gives 100, the third is still taken and the fourth is not.
  for (const std::string& id : food)
    if (!MemberHelp::GrowthOf(*Member()).After(ExpOfFed()).IsFull()) mFood.push_back(id);
  mType = Crew;
  ReloadDatas();
}
void MemberFeeding::Remove(int place) {
  // The id is emptied, not erased, so that the others keep their places.
  mFood[std::size_t(place)].clear();
  ReloadDatas();
}
void MemberFeeding::OpenChoice() {
  List<std::string> chosen;
  for (const auto& member : Fed()) chosen.push_back(member->obj_id);
  Owner<NewMemberMainUILogic>().OpenChoose(Member()->obj_id, chosen);
}

void MemberFeeding::OnClickOnekeyAddButton() {
  auto food = GetFoodFor(Member()->obj_id);
  if (food.empty()) return ShowWaysTo(kMoreCrew);
  // Judged with those already chosen, not by his present level alone.
  if (MemberHelp::GrowthOf(*Member()).After(ExpOfFed()).IsFull())
    return ShowToast(Localise("ID_Member_OnekeyMaxLvTips"));
  if (int(Fed().size()) == kMostEaten) return;
  food = Where(food, [](auto& member) {
    const auto row = GetMetaData<StdMemberProp>(int(member->std_id));
    return row && row->expmember < 1 && row->memberstar <= kDearStars && WhyNotEaten(*member).empty();
  });
  if (food.empty()) return ShowToast(Localise("ID_Member_OneKeyAddMember"));
  // Within one kind the lowest stage and rank come first, so that the more advanced are left over
  // when not all are needed.
  Sort(food, [](auto& a, auto& b) {
    return std::tuple(a->std_id, a->stage, a->pormote_rank) < std::tuple(b->std_id, b->stage, b->pormote_rank);
  });
  List<std::string> ids;
  for (std::size_t i = 0; i < std::min<std::size_t>(food.size(), kMostEaten); ++i) ids.push_back(food[i]->obj_id);
  // This replaces the present choice; whoever was picked by hand stays only if he is among these.
  Feed(ids);
}

void MemberFeeding::OnClickUpLvButton() {
  const auto fed = Fed();
  // Nothing chosen has two answers: ways to get crew if nobody could be eaten, else a reminder to
  // choose.
  if (fed.empty() && GetFoodFor(Member()->obj_id).empty()) return ShowWaysTo(kMoreCrew);
  if (fed.empty()) return ShowToast(Localise("ID_Member_AddUpLvNeedMember"));
  List<std::string> ids;
  for (const auto& member : fed) ids.push_back(member->obj_id);
  // Holds its own copies of the ids, since the dialog may call it later, when the panel shows
  // another choice.
  const auto send = [eater = std::string(Member()->obj_id), ids] { SendToServerMemberLevelUp(eater, ids); };
  const Growth then = MemberHelp::GrowthOf(*Member()).After(ExpOfFed());
  std::string warning;
  if (AnyOf(fed, [](auto& member) { return StarsOf(*member) >= kDearStars; }))
    warning += Localise("ID_Member_UplvTip1") + "\n\n";
  warning += LossesWith(fed);
  // He would be full with experience left over.
  if (then.IsFull() && then.exp > 0) warning += Localise("ID_Member_UplvTip3") + "\n\n";
  // The question is only asked when there is something to warn of; otherwise the click sends at
  // once.
  if (warning.empty()) return send();
  ShowDialog(DialogData(warning + Localise("ID_Member_UplvTip2"), Localise("ID_OK"), send, Localise("ID_Cancel"), {},
                        Localise("ID_LevelUp")));
}

// Growing

void MemberFeeding::OnLevelUp(const Ref<TMemberProp>& member) {
  if (!member || !Member() || member->obj_id != Member()->obj_id) return;
  // This and the levels are read before the reload below; the bar's value after it is where the
  // run has to end.
  const float from = mExpProgressBar->Value();
  const int levels = int(member->level) - mShownLevel;
  for (int i = 0; mType == Crew && i < mEatMemberItems.Size(); ++i)
    if (!std::exchange(mFood[std::size_t(i)], "").empty()) mEatMemberItems[i].PlayAnimation();
  Owner<NewMemberUpLvUI>().ReloadDatas();
  // The bar goes on from where it stood only for members eaten without a new level; otherwise it
  // starts empty.
  if (IsVisible()) RunBar(levels || mType == ExpItem ? 0 : from, levels, mExpProgressBar->Value());
  if (levels < 1) return;
  UISoundPlayer::PlayUISound("ui_upgrade");
  Owner<NewMemberUpLvUI>().PlayEffect();
}
Routine MemberFeeding::RunBar(float from, int levels, float to) {   // once through for a new level, then to where he is
  constexpr float kPerSecond = 2.5f;
  for (float at = from, end = levels > 0 ? 1 : to; at < end;) {
    // The last step lands exactly on the end, which the comparison below relies on.
    at = std::min(end, at + gClock.delta * kPerSecond);
    mExpProgressBar->Set(at);
    co_await NextFrame();
    // Taking levels to 0 makes this happen once, however many were gained: 2 levels and an end at
    // 0.3 run 0 to 1, then 0 to 0.3.
    if (at == end && std::exchange(levels, 0) > 0) {
      at = 0;
      end = to;
    }
  }
  // Needed when the bar starts at or beyond its end, for then the loop does nothing.
  mExpProgressBar->Set(to);
}
