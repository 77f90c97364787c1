// Draws the way, its lighthouses and what is to be done there.
#include "events/voyage/PeriodActivityMainUILogic.h"

#include "art/posters.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/dates.h"
#include "core/timers.h"
#include "data/global/activities/period.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/icons.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "handlers/ships/warships.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPeriod.h"
#include "tables/StdPeriodAward.h"
#include "tables/StdPeriodEvent.h"
#include "tables/StdPeriodPic.h"
#include "tables/StdTaskManage.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/help.h"
using namespace PROTO_PERIODACTIVITY;

// Runs the voyage screen from the period record that the server sends. ShowUI asks for the record,
// and a change leads through OnChange to ReloadDatas, which redraws the track, the chosen
// lighthouse and its tasks. Clicks on a lighthouse or on the picture just alter mStep or mPicture
// and call ReloadDatas again, so drawing has a single route. The chest button offers the prizes in
// the dialog, or asks the server for the lighthouse's event when there is nothing left to take.
// OnEvent and OnEventEnd then hand such events to the dialog.
const TemplateOf<PeriodActivityMainUILogic> kTemplate{"PeriodActivityFrame"};
constexpr int kSteps = 5;
// Compared with the status in the server's tasks, so the numbers matter; ShowStep also halves them
// to put Rewarded last.
enum : std::uint32_t { Running, Done, Rewarded };

// A period's own picture, once somebody has drawn it.
static std::string PeriodPicture(const std::string& name, const std::string& usual = "") {
  // The bare name is looked up, but the full path is returned. Without a picture the caller gets
  // its usual one, by default an empty path, which ShowPicture takes as a sign to hide the widget.
  return view::HasPoster(name) || view::HasIcon(name) ? "Gui/Icons/Period/" + name : usual;
}
static void ShowPicture(Texture& picture, const std::string& name) {
  picture.path = PeriodPicture(name);
  picture.Object().SetActive(!picture.path.empty());
}

// The lighthouses stand 160 apart, the first one 240 from the harbour.
int WidthOfVoyage(const List<int>& scores, int score) {
  constexpr int kFirst = 240, kApart = 160, kWhole = 992;
  // Below the first score the bar already reaches the first lighthouse, even with no points at
  // all.
  if (scores.empty() || score < scores[0]) return kFirst;
  // Finds the stretch that the score lies in and fills it in proportion, rounding down. With
  // scores 100, 200, 300 and a score of 250 it stops at step 2: 240 + 160 * 1 + 160 * 50 / 100 =
  // 480. The earlier checks have shown that score >= scores[step - 1], so the divisor is above
  // zero even if two neighbours are equal.
  for (std::size_t step = 1; step < scores.size(); ++step)
    if (score < scores[step])
      return kFirst + kApart * int(step - 1) + kApart * (score - scores[step - 1]) / (scores[step] - scores[step - 1]);
  // From the last score on the bar is full. The fifth lighthouse stands at 240 + 4 * 160 = 880, so
  // the bar then runs 112 past it.
  return kWhole;
}

PeriodActivityMainUILogic::~PeriodActivityMainUILogic() { IsPeriodActivity = false; }
void PeriodActivityMainUILogic::OnOpen(const Any& param) {
  // Opened without an int, the screen keeps the group it had, at first the default 101.
  if (const int* group = param.TryGet<int>()) mGroup = *group;
  // Zero makes ReloadDatas choose the current lighthouse, and lets the reward fly once more after
  // each opening.
  mStep = mPaidStep = 0;
  mDialog->HideUI();   // as it was left
}
void PeriodActivityMainUILogic::ShowUI(const Any& param) {
  IsPeriodActivity = true;
  Screen::ShowUI(param);
  SendToServerGetPeriodActivityInfo();
}
void PeriodActivityMainUILogic::HideUI() {
  IsPeriodActivity = false;
  Screen::HideUI();
}

Ref<TPeriodInfo> PeriodActivityMainUILogic::Info() const {
  return Datas<PeriodActivity>().GetPeriodInfoById(std::uint32_t(mGroup));
}
std::uint32_t PeriodActivityMainUILogic::Period() const { return Info() ? Info()->stdid : 0; }
Ref<TMileageInfo> PeriodActivityMainUILogic::Current() const {
  // Takes the last entry, so it counts on the server listing the lighthouses in the order they
  // were reached. Null before the first one or without a record.
  const auto info = Info();
  return info && !info->mileageinfo.empty() ? info->mileageinfo.back() : nullptr;
}

void PeriodActivityMainUILogic::CheckLimit() {
  const auto info = Info();
  const auto row = info ? FindMetaData<StdPeriod>(int(info->stdid)) : Row<StdPeriod>();
  if (!row) return;
  // The player's conditions are asked about just while no lighthouse has been reached; a voyage
  // under way is closed by its end alone.
  const std::string lack = info->isend                 ? Localise("ID_ActivityHasEnded")
                           : info->mileageinfo.empty() ? PeriodLack(*row)
                                                       : "";
  if (lack.empty()) return;
  ShowToast(lack, Refusal);
  Close();
}
void PeriodActivityMainUILogic::OnChange() {
  ReloadDatas();
  // Unlike a direct call of CheckLimit, a mere change never closes the screen over the player's
  // conditions, just over the end.
  if (Info() && Info()->isend) CheckLimit();
}

void PeriodActivityMainUILogic::ReloadDatas() {
  const auto info = Info();
  const auto row = info ? GetMetaData<StdPeriod>(int(info->stdid)) : Row<StdPeriod>();
  // ShowTrack reads scores[reached - 1] and Current() without a check, so nothing may be drawn
  // before the first lighthouse is there.
  if (!row || !Current()) return;
  // The dialog's offers read this shared value to mark the ship that is now sailing.
  Datas<PeriodActivity>().PeriodCurSelectShipId = info->selwarshipid;
  ClaimTasks();
  const int reached = std::min(int(info->mileageinfo.size()), kSteps);
  // A newly reached lighthouse takes the view to itself and to its first picture; otherwise the
  // player's choice stays. The exchange stands on the left of the || so that mReached is stored on
  // each pass.
  if (std::exchange(mReached, reached) != reached || mStep == 0) {
    mStep = reached;
    mPicture = 0;
  }
  const auto timeText = [](std::int64_t time) { return ToText(LocalTime(time), "yyyy-MM-dd HH:mm"); };
  mTitle->text = row->name;
  ShowPicture(*mGround, row->backdropPic);
  ShowPicture(*mTitleIcon, row->headicon);
  // The record holds just the end, so the beginning is the end less the row's duration. A timeout
  // of 0 means that there is no end to show.
  mTime->text = info->timeout ? timeText(std::int64_t(info->timeout) - row->time) + " ~ " + timeText(info->timeout)
                              : Localise("ID_Period_NevelExpire");
  mSwitchShip.SetActive(info->specialgroupid && !info->specialgroupidstatus);
  const auto ship = FindMetaData<StdWarship>(int(info->selwarshipid));
  mShipNode.SetActive(bool(ship));
  if (ship) {
    SetShipPicture(*ship, *mShip);
    mShipName->text = ship->name;
  }
  ShowTrack(row, reached);
  ShowStep(row);
}

void PeriodActivityMainUILogic::ShowTrack(const Row<StdPeriod>& row, int reached) {
  constexpr float kWhole = 992;
  const int score = Datas<PeriodActivity>().PeriodSailScore;
  List<int> scores;
  for (int step = 1; step <= kSteps; ++step) scores.push_back(NumberedColumn(row, "integral", step));
  mScore->text = Localise("ID_Period_CurSailScore", score);
  // The same 992 as in WidthOfVoyage, which turns its width into a share of the bar; the two have
  // to change together.
  mBar->Set(float(WidthOfVoyage(scores, score)) / kWhole);
  mSteps.Fill(kSteps, [&](Step& cell, int i) {
    cell.mStep = i + 1;
    cell.mIsReached = i < reached;
    // The column ends in 2 for a reached lighthouse and in 1 for one still ahead: the third, not
    // yet reached, reads "button3_1" and falls back on "lighthouse_3_night".
    const Any own = GetProperty(row, Format("button{0}_{1}", i + 1, i < reached ? 2 : 1));
    const auto* name = own.TryGet<std::string>();
    cell.mPicture->path = PeriodPicture(
        name ? *name : "", Format("Gui/Textures/lighthouse_{0}_{1}", i + 1, i < reached ? "view" : "night"));
    cell.mScore->text = Localise("ID_Period_SailScore", scores[i]);
    cell.mChosen.SetActive(cell.mStep == mStep);
    // The lock follows the lighthouses in the server's record, the mark follows the points. With
    // enough points a lighthouse can be marked and still be locked.
    cell.mLock.SetActive(!cell.mIsReached);
    cell.mMark.SetActive(score >= scores[i]);
    int item = 0;
    TryParse(GetProperty(row, Format("itemicon{0}", i + 1)).Get<std::string>(), item);
    const auto stuff = FindMetaData<StdItem_Stuff>(item);
    cell.mItem.SetActive(bool(stuff));
    if (stuff) cell.mItem->path = GameUtil::GetItemTexture2DPath(*stuff);
  });
  const bool isDue = Datas<PeriodActivity>().WaitsForHim(PeriodActivityGroupType(mGroup));
  mRewardGlow.SetActive(isDue);
  // Measured against the lighthouse already reached, not the next one: with 200 needed at the
  // second and 150 points the label asks for 50 more.
  const int lack = scores[std::size_t(reached) - 1] - score;
  mRewardLabel->text = isDue      ? Localise(Current()->isgetawards ? "ID_Period_GoOn" : "ID_Period_OpenChest")
                       : lack > 0 ? Localise("ID_Period_RewardTis", lack)
                                  : "";
  // ReloadDatas runs at each click and change, so mPaidStep keeps the flight to once per
  // lighthouse. It is set first because FlyReward uses it to find the cell.
  if (isDue && !Current()->isgetawards && mPaidStep != reached) {
    mPaidStep = reached;
    FlyReward();
  }
}
// What the current lighthouse gives goes into the chest.
void PeriodActivityMainUILogic::FlyReward() {
  constexpr float kWait = 1, kFlight = 0.8f;   // seconds
  SceneObject& screen = *GetGameObject();
  SceneObject& piece = screen.NewChild("Reward");
  Texture& face = piece.Add<Texture>();
  face.path = mSteps[mPaidStep - 1].mItem->path;
  face.width = face.height = 56;
  face.depth = 500;
  // The icon and the chest hang under different parents, so both places go by way of screen
  // coordinates into those of the screen's object.
  piece.position = glm::vec3(PointIn(screen, PlaceOnScreen(mSteps[mPaidStep - 1].mItem.Object())), 0);
  TweenValue& way = TweenValue::Begin(piece).Wait(kWait);
  way.Move(piece, glm::vec3(PointIn(screen, PlaceOnScreen(mReward.Object())), 0), kFlight).Fade(piece, 0, 0.2f);
  // Fires after 1 + 0.8 + 0.3 = 2.1 seconds, when even a fade of 0.2 that follows the flight is
  // over. The weak pointer matters because the piece goes with the screen if that is destroyed
  // sooner.
  GameManager::TimeManager().RegisteTime(kWait + kFlight + 0.3f,
                                         [piece = Weak<SceneObject>(&piece)] { Destroy(piece); });
}
void PeriodActivityMainUILogic::Step::OnClick() {
  if (!mIsReached) return;
  auto& screen = Owner<PeriodActivityMainUILogic>();
  screen.mStep = mStep;
  screen.mPicture = 0;
  screen.ReloadDatas();
}

void PeriodActivityMainUILogic::ShowStep(const Row<StdPeriod>& row) {
  // The counter just grows and is wrapped here, so 4 with three pictures shows the second. Without
  // pictures the view stays as it was.
  const auto pictures = GetPeriodPics(NumberedColumn(row, "periodPicGroupID", mStep));
  if (!pictures.empty()) {
    const auto& picture = *pictures[std::size_t(mPicture) % pictures.size()];
    mView->path = "Gui/Textures/" + picture.periodPic;
    const bool isFirst = std::size_t(mPicture) % pictures.size() == 0;   // others may say nothing of their own
    // A later picture without a title leaves the texts alone, so those shown before stay beside
    // it.
    if (isFirst || !ToText(picture.test1).empty()) {
      const std::string more = ToText(picture.test3);
      mName->text = picture.test1;
      mDesc->text = ToText(picture.test2) + (more.empty() ? "" : "  " + more);
    }
    const auto seen = FindMetaData<StdWarship>(picture.ship);
    mSeenShip.SetActive(bool(seen));
    if (seen) {
      mSeenType->spriteName = GameUtil::GetUIShipType(seen->type, 0);
      mSeenName->text = seen->name;
      mSeenStars->spriteName = PlayerShipHelper::GetShipStar(seen->level);
    }
  }
  const auto step = FindBy(Info()->mileageinfo, &TMileageInfo::mileageid, mStep);
  // A copy, so that sorting leaves the record's own order as it was.
  List<Ref<TTask>> tasks = step ? step->tasklist : List<Ref<TTask>>();
  std::sort(tasks.begin(), tasks.end(), [](auto& a, auto& b) {   // what was paid stands last
    // Halving puts Running and Done (0 and 1) both at 0 and Rewarded at 1, so a finished task
    // keeps its place by id until it is paid.
    return std::pair(a->status / 2, a->taskstdid) < std::pair(b->status / 2, b->taskstdid);
  });
  mTasks.Fill(tasks.size(), [&](Task& cell, int i) {
    const auto task = FindMetaData<StdTaskManage>(int(tasks[i]->taskstdid));
    if (!task) return cell.SetRootActive(false);
    cell.mText->text = task->taskName;
    cell.mProgress->text = Format("{0}/{1}", std::min(int(tasks[i]->progress), task->ConditionP1), task->ConditionP1);
    cell.mDone.SetActive(tasks[i]->status == Rewarded);
  });
}
void PeriodActivityMainUILogic::ClaimTasks() {   // they pay by themselves
  // One request per lighthouse is enough, however many of its tasks are done. All reached ones are
  // looked through, not just the one on view.
  for (const auto& step : Info()->mileageinfo)
    if (FindBy(step->tasklist, &TTask::status, Done)) SendToServerGetTaskAwards(Period(), step->mileageid);
}
void PeriodActivityMainUILogic::OnClickTexture() {
  ++mPicture;
  ReloadDatas();
}

// The chest: first its prizes, then what happens at the lighthouse.
void PeriodActivityMainUILogic::OnClickReward() {
  const auto current = Current();
  const auto row = current ? GetMetaData<StdPeriod>(int(Period())) : Row<StdPeriod>();
  if (!row) return;
  // The chest belongs to the last lighthouse reached, whichever one the player is looking at.
  const int step = int(current->mileageid), needed = NumberedColumn(row, "integral", step);
  const bool hasChest = NumberedColumn(row, "awardGroup", step) || NumberedColumn(row, "otherAwardGroup", step);
  const auto prizesOf = [&](const char* column) {
    const auto award = FindMetaData<StdPeriodAward>(NumberedColumn(row, column, step));
    return award ? ItemsIn(*award, "itemid", "num") : List<CostItem>();
  };
  List<CostItem> prizes = prizesOf("awardGroup");
  const List<CostItem> extras = prizesOf("otherAwardGroup");
  // The extras have to come last: ShowPrizes gets just their number and marks that many from the
  // end.
  prizes.insert(prizes.end(), extras.begin(), extras.end());
  const auto hasPoints = [needed] { return Datas<PeriodActivity>().PeriodSailScore >= needed; };
  // With no chest, or an emptied one, the button goes on to the lighthouse's event. A taken chest
  // needs no second look at the points; a lighthouse without one still does.
  if (!hasChest || current->isgetawards) {
    if (hasPoints() || current->isgetawards) SendToServerNotHaveAwardEvent(Period(), current->mileageid);
    return;
  }
  const Any text = GetProperty(row, Format("awardtest{0}", step));
  const auto* key = text.TryGet<std::string>();
  mDialog->ShowPrizes(key ? Localise(*key) : "", prizes, extras.size(),
                      {this, [this, hasPoints, step] {
                         // The points are read again at the press, since they may have changed
                         // while the dialog was open. The step is captured by value, so the claim
                         // is for the chest that was shown even if another lighthouse has been
                         // reached since.
                         if (!hasPoints()) return ShowToast(Localise("ID_Period_Reward_NotEnouthSailScore"), Refusal);
                         mDialog->HideUI();
                         SendToServerGetPeriodActivityAwards(Period(), std::uint32_t(step));
                         CheckLimit();
                       }});
}
void PeriodActivityMainUILogic::OnClickSwitchShip() {
  if (const auto event = FindMetaData<StdPeriodEvent>(int(Info()->specialgroupid))) mDialog->ShowEvent(*event);
}
void PeriodActivityMainUILogic::OnClickHelp() { ShowHelp("ID_PeriodActivity_HelpInfo"); }

void PeriodActivityMainUILogic::OnEvent(std::uint32_t id) {
  const auto event = FindMetaData<StdPeriodEvent>(int(id));
  if (!event) return;
  switch (event->eventAction1) {
    // Needs no answer from the player, so it is sent at once with choice 0 and the dialog waits
    // for OnEventEnd.
    case EVENT_GetCommonder: return SendToServerPeriodActivityEvent(Period(), id, 0);
    case EVENT_SelWarShip:
    case EVENT_WeaponUp_Warship:
    case EVENT_WeaponUp:
    case EVENT_SkillUp:
    case EVENT_MemberUp:
    case EVENT_CommonderUp:
    case EVENT_SelSkill:
    case EVENT_WarshipUp: return mDialog->ShowEvent(*event);
    default: break;   // a change of ships waits for its button
  }
}
void PeriodActivityMainUILogic::OnEventEnd(std::uint32_t id, bool hasSucceeded) {
  const auto event = FindMetaData<StdPeriodEvent>(int(id));
  if (!event || !hasSucceeded) return mDialog->HideUI();
  // Goes by the order of the enum: a kind added between these two will have its result shown as
  // well.
  const bool isShown = EVENT_SelWarShip <= event->eventAction1 && event->eventAction1 <= EVENT_WarshipUp;
  if (isShown) mDialog->ShowResult(*event);
}
