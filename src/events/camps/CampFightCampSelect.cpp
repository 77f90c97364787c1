/*
 * Lets the player choose between the two camps and sends the choice. Begin slides both sides in,
 * Pick brings one to the middle or gives both back, and a touch on the picked side joins, with or
 * without a question. Show fills in the texts, and works out from the numbers of members which
 * prizes each camp offers.
 */
#include "events/camps/CampFightCampSelect.h"

#include "core/doors/dialogs.h"
#include "core/text/dates.h"
#include "core/text/enumeration.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/items/cost.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/touch_count.h"
#include "engine/widgets/tween.h"
#include "events/camps/camps.h"
#include "handlers/matches/camp_fight.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "tables/StdCampFightJoin.h"
#include "tables/StdItem_Stuff.h"

void CampFightCampSelect::Begin() {
  constexpr float kAway = 700, kTime = 0.5f;
  // Has to come before Pick(0): with mCamp still 0, both sides would count as picked.
  for (int i = 0; i < 2; ++i) mSides[i]->mCamp = kCamps[i].id;
  Pick(0);
  // Comes after Pick, which starts a movement of its own on the same objects. Each side is first
  // put 700 outside, left or right, and then slides to 0.
  for (int i = 0; i < 2; ++i) {
    SceneObject& side = *mSides[i]->GetGameObject();
    side.position.x = i ? kAway : -kAway;
    TweenPosition::Begin(side, kTime, {0, side.position.y, 0});
  }
}
void CampFightCampSelect::Pick(std::uint32_t camp) {
  constexpr float kToTheMiddle = 220, kTime = 0.3f;
  mCampSelect = camp;
  mMask.SetActive(camp != 0);   // else the back key would touch it for ever
  constexpr int kJoin = 7;
  for (int i = 0; i < 2; ++i) {
    Side& side = *mSides[i];
    const bool isPicked = side.mCamp == camp;
    side.SetRootActive(isPicked || !camp);
    // Text 7 is a pattern that takes the camp's name.
    side.mButton.SetText(isPicked ? Format(CampText(kJoin), CampText(kCamps[i].name))
                                  : Localise("ID_CampFight_ChooseAndJoin"));
    SceneObject& object = *side.GetGameObject();
    // A picked left side moves to 220, a picked right one to -220, so both head for the middle.
    // Unpicked sides go to 0.
    TweenPosition::Begin(object, kTime, {isPicked ? (i ? -kToTheMiddle : kToTheMiddle) : 0, object.position.y, 0});
  }
}
void CampFightCampSelect::Side::OnClickButton() {
  auto& page = Owner<CampFightCampSelect>();
  // The first touch ends here; a touch on the side already picked goes on to join.
  if (page.mCampSelect != mCamp) return page.Pick(mCamp);
  const auto join = [camp = mCamp] { SendToServerCampAskJoinCamp(camp); };
  if (!gIsUnchosen) return join();
  ShowDialog(DialogData(page.mTips->text, Localise("ID_OK"), join, Localise("ID_Cancel"), {}, mCampLabel->text));
}

// What joining brings: more in the smaller camp.
static std::string PrizesFor(const Row<StdCampFightJoin>& row, const char* size) {
  List<std::string> names;
  // The size is part of the column names: "Less" reads awardIdLess and awardCountLess.
  const auto items = ItemsIn(*row, Format("awardId{0}", size), Format("awardCount{0}", size));
  for (const CostItem& one : items)
    if (const auto item = FindMetaData<StdItem_Stuff>(one.itemId))
      names.push_back(Format("{0}×{1}", item->item_name, one.mCount));
  return Localise("ID_CampFight_JoinAward") + Enumerate(names);
}
void CampFightCampSelect::Show() {
  const auto activity = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_CampFight);
  const bool ends = activity && !SpanText(activity->StartTime, activity->StopTime).empty();
  mTips->text =
      ends ? Localise("ID_CampFight_SelectTips", ToText(LocalTime(activity->StopTime), "yyyy/MM/dd HH:mm")) : "";
  for (int i = 0; i < 2; ++i) mSides[i]->mCampLabel->text = CampText(kCamps[i].name);
  const auto blue = CampNow(kCamps[0].id), red = CampNow(kCamps[1].id);
  const auto rows = EveryRow<StdCampFightJoin>();
  // Without the numbers of both camps there is no difference to look up; the names and the tip are
  // set by then, the prizes stay as they were.
  if (!blue || !red) return;
  const int difference = int(blue->join_Count) - int(red->join_Count);
  auto row = FindMetaData<StdCampFightJoin>(int(rows.size()));   // where no row names the difference
  // Both bounds belong to the row, and the first fitting row wins. With 120 in blue and 150 in red
  // the difference is -30, so a row from 20 to 50 fits, and blue gets the "Less" prizes. At equal
  // numbers blue counts as the larger.
  for (const auto& one : rows)
    if (one->min <= std::abs(difference) && std::abs(difference) <= one->max) {
      row = one;
      break;
    }
  if (!row) return;
  const bool isBlueSmaller = difference < 0;
  mSides[0]->mInfoLabel->text = PrizesFor(row, isBlueSmaller ? "Less" : "More");
  mSides[1]->mInfoLabel->text = PrizesFor(row, isBlueSmaller ? "More" : "Less");
}
