/*
 * Fills the home page of both camps and carries out likes for the players listed there. Show draws
 * the totals, both sides, the awards and the closing times from the data at hand; each Side hands
 * its players on to the LikeButtons. A touch goes from a LikeButton to ShowDianZanDialogueBox,
 * which asks or sends at once, while the effect is played separately by ShowDianZanEffect, found
 * by camp and place. The dialogue and the held button share one static flag that tells whether
 * likes for money still need a question.
 */
#include "events/camps/CampFightCampHome.h"

#include "core/doors/dialogs.h"
#include "core/text/dates.h"
#include "core/text/enumeration.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "engine/widgets/touch_count.h"
#include "events/camps/CampFightUILogic.h"
#include "events/camps/camps.h"
#include "handlers/matches/camp_fight.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "tables/StdCampFightLike.h"
#include "tables/StdCampFightWinAward.h"
#include "tables/StdCampNotice.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
#include "ui/common/help.h"
#include "ui/common/widgets/small_widgets.h"
#include "ui/framework/objects.h"
using namespace PROTO_CAMP_FIGHT;

void CampFightCampHome::Show() {
  mScores->ShowScores();
  for (int i = 0; i < 2; ++i) mSides[i]->Show(kCamps[i].id);
  if (const auto prizes = FindMetaData<StdCampFightWinAward>(1))
    ShowPrizes(mAwardGrid, ItemsIn(*prizes, "awardIdWin", "awardCountWin"));
  mEnterRedPoint.SetActive(HasCampFightNews());
  const auto time = [](std::uint32_t seconds) { return ToText(LocalTime(seconds), "yyyy/MM/dd HH:mm"); };
  const auto activity = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_CampFight);
  // Without an activity, or with an empty span text, the label is cleared and no times are
  // formatted.
  const bool ends = activity && !SpanText(activity->StartTime, activity->StopTime).empty();
  mFinishTimeLabel->text =
      ends ? Localise("ID_CampFight_TimeText", time(activity->StopTime), time(activity->ShowStopTime)) : "";
}
// The list is taken in the order it comes, with players[0] as the leader; nothing is sorted here.
// A camp without data gives an empty list, which blanks the labels, hides the leader's button and
// empties the grid.
void CampFightCampHome::Side::Show(std::uint32_t id) {
  constexpr std::size_t kMost = 5;   // below the leader
  const auto camp = CampNow(id);
  const auto players = camp ? camp->LikesList : List<Ref<TLikesNode>>();
  const auto leader = players.empty() ? nullptr : players[0];
  mNameLabel->text = leader ? ToText(leader->roleName) : "";
  mServerNameLabel->text = leader ? ToText(leader->svrName) : "";
  mFirstScoreLabel->text = leader ? GameUtil::SpiltMoney(leader->score) : "";
  mLike->Show(leader, id);
  // Cell i shows players[i + 1] with rank i + 2: four players make three cells, nine make five.
  // The leader is checked first because size() - 1 of an empty list would wrap round, and five
  // cells would then read past its end.
  mGrid.Fill(leader ? std::min(players.size() - 1, kMost) : 0, [&](InfoCell& cell, int i) {
    const auto& he = players[std::size_t(i) + 1];
    cell.mNameLabel->text = ToText(he->roleName);
    cell.mRankLabel->text = ToText(i + 2);
    cell.mScoreLabel->text = GameUtil::SpiltMoney(he->score);
    // Measured against the leader: 300 against 1200 fills a quarter. A leader with 0 would mean
    // dividing by zero, so the bar is then empty.
    cell.mProgressBar->Set(leader->score ? std::min(float(he->score) / float(leader->score), 1.f) : 0);
    cell.mBg.SetActive(i % 2 == 0);
    cell.mLike->Show(he, id);
  });
}

void CampFightCampHome::OnClickEnterButton() { Owner<CampFightUILogic>().ShowCampMenuPage(); }
void CampFightCampHome::OnClickHelpButton() {
  constexpr int kMostSpaces = 10;
  const auto title = FindMetaData<StdCampNotice>(1);
  std::string rules;
  // Row 1 is the title, the rules start at 2. The first missing id or empty line ends them, so a
  // gap in the table hides whatever follows. Level 3 indents by three wide spaces, level 25 by
  // ten.
  for (int id = 2; const auto row = FindMetaData<StdCampNotice>(id); ++id) {
    const std::string line = row->describe;
    if (line.empty()) break;
    for (int i = 0; i < std::min(row->level, kMostSpaces); ++i) rules += "\u3000";
    rules += line + "\n";
  }
  ShowHelp(rules, title ? ToText(title->describe) : "");
}

// Cheering

void CampFightCampHome::LikeButton::Show(const Ref<TLikesNode>& whom, std::uint32_t camp) {
  mWhom = whom;
  mCamp = camp;
  // OnClick dereferences mWhom, so a button without a player has to stay hidden.
  SetRootActive(bool(whom));
  if (whom) mButton.SetText(ToText(whom->likes_count));
}
void CampFightCampHome::LikeButton::Play() { Replay(mDianZanPart); }
void CampFightCampHome::ShowDianZanEffect(std::uint32_t camp, std::uint32_t place) {
  for (int i = 0; i < 2; ++i) {
    auto& side = *mSides[i];
    // Place 1 has its own button, place p is cell p - 2. With five cells the places 2 to 6 play; 7
    // is passed over, as is 0.
    if (kCamps[i].id != camp || !place) continue;
    if (place == 1)
      side.mLike->Play();
    else if (int(place) < side.mGrid.Size() + 2)
      side.mGrid[int(place) - 2].mLike->Play();
  }
}

// Concerns likes paid with money; the question about pennants comes whatever it says.
static bool sHideCurrencyDialogue = false;
void AskBeforeLikesAgain() { sHideCurrencyDialogue = false; }

static std::string NamesOf(const List<CostItem>& items) {
  List<std::string> names;
  for (const auto& one : items)
    if (const auto item = FindMetaData<StdItem_Stuff>(one.itemId))
      names.push_back(Format("{0}×{1}", item->item_name, one.mCount));
  return Enumerate(names);
}
// Gives the whole stock, not the number of likes it pays for: at a price of 3, a stock of 2 gives
// 0 and a stock of 7 gives 7. Without the rules row it is 0 too.
static std::uint32_t HeldPennants() {   // 0: too few for one
  const auto rules = FindMetaData<StdCampFightLike>(1);
  const std::uint32_t held = rules ? Datas<Storage>().GetStuffCountByStdID(std::uint32_t(rules->propId)) : 0;
  return rules && std::int64_t(held) >= rules->propCount ? held : 0;
}
void CampFightCampHome::LikeButton::Init() {
  constexpr float kEach = 1;   // seconds
  GUIGridCell::Init();
  auto& held = UIButtonRepeated::Get(mButton.Object());
  held.SetRecycleDelta(kEach);
  held.func = {this, &LikeButton::OnHold};
}
// With enough pennants the dialogue would open at each repeat, so holding the button does nothing
// until they have run out.
void CampFightCampHome::LikeButton::OnHold(SceneObject&) {
  if (sHideCurrencyDialogue && !gIsUnchosen && !HeldPennants()) OnClick();
}
void ShowDianZanDialogueBox(const TLikesNode& whom, std::uint32_t camp) {
  const auto rules = FindMetaData<StdCampFightLike>(1);
  const auto pennant = rules ? FindMetaData<StdItem_Stuff>(rules->propId) : Row<StdItem_Stuff>();
  if (!pennant) return;
  const std::string role = ToText(whom.roleId), name = ToText(whom.roleName);
  // Keeps its own copies of the role and the camp: whom is just a reference, and the dialogue may
  // be answered after this function has returned.
  const auto send = [role, camp] { SendToServerCampAskLikes(role, camp); };
  const std::string gains = NamesOf(ItemsIn(*rules, "awardItmeId", "awardItmeCount"));
  // Handed on as a function, so that the stock can be counted anew whenever it is called, not just
  // now.
  const auto hasPennants = [] { return HeldPennants() != 0; };   // then it takes them, else money
  if (const auto held = HeldPennants())
    return ShowDialog(DialogData(
        Localise("ID_CampFight_LikeInfoItem", rules->propCount, pennant->item_name, held, name, rules->score, gains),
        Localise("ID_Thumbs_Up"), AtPrice(hasPennants, send), Localise("ID_Cancel")));
  if (sHideCurrencyDialogue) return send();
  DialogData question(Localise("ID_CampFight_LikeInfoCurrency", rules->currencyCount,
                               GameUtil::GetCurrencyText(rules->currencyType), name, rules->score, gains),
                      Localise("ID_Thumbs_Up"), AtPrice(hasPennants, send), Localise("ID_Cancel"));
  question.mToggleDesc = Localise("ID_CampFight_DoNotShowNextTime");
  question.SetToggleCallback([] { sHideCurrencyDialogue = true; });
  ShowDialog(question);
}
