// Groups and parts are rows of one table; an activity without a group is in the first, one without a part in the part
// of its group's number.
#include "events/centre/ActivityMainLogic.h"

#include "core/device/path_manager.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/activities/red_points.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/layout.h"
#include "messages/WARSHIP.h"
#include "tables/StdActivityGroup.h"
#include "tables/StdCapsule.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/touch.h"
using namespace PROTO_ACTIVITY;

const TemplateOf<ActivityMainLogic> kTemplate{"NewActivityFrame"};

// The example gives group 5, activity 2036 and part 51; the text has the activity before the part,
// unlike ActivityPath. Numbers after the third are ignored. With only one number no path is passed
// on, and a piece that is no number counts as 0.
static void OpenAt(const Any& argument) {   // "5|2036|51": group, activity, part
  int place = 0;
  ActivityPath path;
  int* const numbers[] = {&path.group, &path.activity, &path.part};
  for (const std::string& text : Split(QuickUI::TextIn(argument), "|"))
    if (place < 3) *numbers[place++] = std::atoi(text.c_str());
  Open<ActivityMainLogic>(place >= 2 ? Any(path) : Any());
}
constexpr int kChests = 12;   // GroupID
const QuickUI::Jump kJumps[]{{QuickUI_HuoDong, OpenAt}, {QuickUI_ActivityBox, [](const Any&) {
                                                           Open<ActivityMainLogic>(ActivityPath{.group = kChests});
                                                         }}};

static int GroupOf(const TActivity& activity) { return activity.GroupID ? int(activity.GroupID) : 1; }
// An activity in group 5 without a part is in part 5; one without either is in part 1.
static int PartOf(const TActivity& activity) { return activity.Group2ID ? int(activity.Group2ID) : GroupOf(activity); }
static bool IsBox(const TActivity& activity) {
  return activity.type == ID_ActivityBox || activity.type == ID_ActivityCommanderBox;
}

// Any other parameter leaves the path alone. On a new screen it is all zeros, which Choose takes
// as leave to look for news.
void ActivityMainLogic::OnOpen(const Any& param) {
  if (const auto* path = param.TryGet<ActivityPath>()) mPath = *path;
}
void ActivityMainLogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerHeadActivityList();
}
// ReloadDatas comes first because it fills mListed, which the loop walks. The machines' changes
// come back through OnCapsuleChange, and that redraws only the red points.
void ActivityMainLogic::OnList() {
  ReloadDatas();
  for (const auto& activity : mListed)   // a free draw lights a red point
    for (const auto& machine : RowsWhere(&StdCapsule::ActivityID, int(activity->id)))
      AskCapsuleMachine(std::uint32_t(machine->StdCapsuleID));
}
void ActivityMainLogic::HideUI() {
  PopAllUI();
  Screen::HideUI();
}
// Closes the innermost thing: a window that lies over the page if there is one, otherwise the
// whole centre. The page is never closed alone.
void ActivityMainLogic::OnClose() {
  const auto page = GetSubTopUI();
  const auto window = page ? page->GetSubTopUI() : nullptr;
  window ? window->OnClose() : Close();
}

// Part 0 stands for all parts of the group.
List<Ref<TActivity>> ActivityMainLogic::ActivitiesOf(int group, int part) const {
  return Where(mListed, [=](auto& one) { return GroupOf(*one) == group && (!part || PartOf(*one) == part); });
}
// Walks the table's rows and not the ids, so an id that many activities share gives one tab, and
// the tabs follow Rank.
static List<int> RankedIds(const List<int>& ids) {   // those that have a row
  List<int> ranked;
  for (const auto& row :
       SortedBy(&StdActivityGroup::Rank, RowsWhere<StdActivityGroup>([&](auto& row) { return ids.Contains(row.Id); })))
    ranked.push_back(row->Id);
  return ranked;
}
// Turns the wish in mPath into a group, a part and an activity that are really listed. Each level
// is settled before the next, because the parts depend on the group and the activities on both.
// When a wished activity has ended, its group and part are kept if they still have something to
// show.
void ActivityMainLogic::Choose() {
  auto wanted = FindBy(mListed, &TActivity::id, std::uint32_t(mPath.activity));
  // If nothing is listed yet, the path ends as zeros again, so the first list that arrives is
  // still searched for news.
  if (mPath == ActivityPath())   // whoever comes for a red point finds what it means
    if (const auto news = Where(mListed, [](auto& one) { return HasActivityNews(*one); }); !news.empty()) {
      wanted = news[0];
      mPath.activity = int(wanted->id);
    }
  // A listed activity overrules the group and part that came with it, so a path with the
  // activity's number alone is enough.
  if (wanted) {
    mPath.group = GroupOf(*wanted);
    mPath.part = PartOf(*wanted);
  }
  // A group without a row has no tab and gives way to the first tab. The part goes back to 0 with
  // it, since it belonged to the other group.
  if (!mGroupIds.Contains(mPath.group)) {
    mPath.group = mGroupIds.empty() ? 0 : mGroupIds[0];
    mPath.part = 0;
  }
  List<int> parts;
  for (const auto& activity : ActivitiesOf(mPath.group)) parts.push_back(PartOf(*activity));
  mPartIds = RankedIds(parts);
  // Falls back to the first tab, then to a part without a row, so that a group whose parts have no
  // rows still shows its activities.
  if (!parts.Contains(mPath.part)) mPath.part = !mPartIds.empty() ? mPartIds[0] : parts.empty() ? 0 : parts[0];
  mShown = ActivitiesOf(mPath.group, mPath.part);
  if (!FindBy(mShown, &TActivity::id, std::uint32_t(mPath.activity)))
    mPath.activity = mShown.empty() ? 0 : int(mShown[0]->id);
  // Stored under two keys. Group 5 left at part 51 is remembered for {5, 51} and as the last place
  // of {5, 0}, which a touch on the group's tab looks up.
  mLast[{mPath.group, 0}] = mLast[{mPath.group, mPath.part}] = mPath;
}
void ActivityMainLogic::ReloadDatas() {
  mNotices.SetActive(!Datas<Activities>().GameNotice.empty());
  mListed = EventsInCentre();
  // A stable sort, so activities with the same LabelPageOrder stay in the order in which they
  // came.
  std::stable_sort(mListed.begin(), mListed.end(),
                   [](auto& one, auto& other) { return one->LabelPageOrder < other->LabelPageOrder; });
  List<int> groups;
  for (const auto& activity : mListed) groups.push_back(GroupOf(*activity));
  mGroupIds = RankedIds(groups);
  // Choose needs the list and the group tabs from above; the two drawing steps need the path, the
  // parts and the activities that it settles.
  Choose();
  ShowTags();
  ShowPage();
}

// An id that is not there gives the first place.
static int PlaceOf(const List<int>& ids, int id) {
  const auto place = std::find(ids.begin(), ids.end(), id);
  return place == ids.end() ? 0 : int(place - ids.begin());
}
void ActivityMainLogic::ShowTags() {
  mGroups.SetCurTagIndex(PlaceOf(mGroupIds, mPath.group));
  mGroups.Fill(mGroupIds.size(), [&](GroupTag& tag, int i) {
    // The row can be used without a test because RankedIds lets through only ids that have one.
    // The same holds for the parts below.
    tag.Show(*GetMetaData<StdActivityGroup>(mGroupIds[i]), ActivityPointShow(ActivitiesOf(mGroupIds[i])));
  });
  // A single part needs no tabs. Its list is emptied as well as hidden, so ShowNews finds no part
  // tabs to go through.
  const bool hasParts = mPartIds.size() > 1;
  mPartsNode.SetActive(hasParts);
  mParts.SetCurTagIndex(PlaceOf(mPartIds, mPath.part));
  mParts.Fill(hasParts ? mPartIds.size() : 0, [&](GroupTag& tag, int i) {
    tag.Show(*GetMetaData<StdActivityGroup>(mPartIds[i]), ActivityPointShow(ActivitiesOf(mPath.group, mPartIds[i])));
  });
  for (int i = 0; i < int(mShown.size()); ++i)
    if (int(mShown[i]->id) == mPath.activity) mActivities.SetCurTagIndex(i);
  // There is one height for the whole list, taken from the first activity: 100 for boxes, 70 for
  // the rest.
  mActivities->Get<Grid>()->cellHeight = !mShown.empty() && IsBox(*mShown[0]) ? 100.f : 70.f;
  mActivities.Fill(mShown.size(), [&](ActivityTag& tag, int i) { tag.Show(*mShown[i]); });
}
// The tabs are matched to mGroupIds, mPartIds and mShown by place. Whoever changes these lists
// must call ShowTags before this runs again.
void ActivityMainLogic::ShowNews() {   // a page was drawn: only the points may have changed
  for (int i = 0; i < mGroups.Size(); ++i)
    mGroups[i].mRedPoint.SetActive(ActivityPointShow(ActivitiesOf(mGroupIds[i])));
  for (int i = 0; i < mParts.Size(); ++i)
    mParts[i].mRedPoint.SetActive(ActivityPointShow(ActivitiesOf(mPath.group, mPartIds[i])));
  for (int i = 0; i < mActivities.Size(); ++i) mActivities[i].mRedPoint.SetActive(HasActivityNews(*mShown[i]));
}
void ActivityMainLogic::ShowPage() {
  using namespace WARSHIP;
  const auto activity = FindBy(mShown, &TActivity::id, std::uint32_t(mPath.activity));
  StandsFor(*mRoot, mPath.activity);   // an event may end, and the next one's page comes
  const auto group = FindMetaData<StdActivityGroup>(mPath.group);
  const std::string picture = activity ? ToText(activity->Image) : "";
  // The activity's own picture goes before its group's background; without either the name is
  // empty.
  mGround->path = PathManager::GetActivityBGPath(!picture.empty() ? picture : group ? group->background : "");
  List<int> money{ECurrencyType_Gold, ECurrencyType_Diamond, ECurrencyType_SuperDiamond, ECurrencyType_BlackGold};
  // Empty without an activity. The tests on lottery below therefore also make sure that there is
  // an activity to read.
  const auto lottery = activity ? GetStdLotteryCoreGlobel(*activity) : Row<StdLotteryCore>();
  const bool showsOwnTickets = activity && activity->type == ID_MemberEquipLotteryShop;       // on its page
  if (lottery && lottery->ShowID > 0 && !showsOwnTickets) money.push_back(lottery->ShowID);   // what its draws take
  // A commander box has two ways to draw, and each may cost money, an item or both. Columns with 0
  // are left out.
  if (lottery && activity->type == ID_ActivityCommanderBox)
    for (const int way : {lottery->LotteryStyleID1, lottery->LotteryStyleID2})
      if (const auto price = FindMetaData<StdLotteryCoreConsume>(way))
        for (const int part : {price->ConsumeMoneyType1, price->ConsumeItemID1})
          if (part > 0) money.push_back(part);
  if (activity)
    for (const auto& machine : RowsWhere(&StdCapsule::ActivityID, int(activity->id)))
      money.push_back(machine->MoneyType);
  mMoney->SetAllCurrency(money);
  // Without a page for this activity the former one is taken away, or it would stand there
  // together with the notice that the list is empty.
  const bool hasPage = activity && mPages.Show(activity);
  if (!hasPage) PopAllUI();
  mNothing.SetActive(!hasPage);
}

// Part 0 asks for the group's last place, in whichever part that was.
void ActivityMainLogic::OnGroup(int tab) { OpenPart(mGroupIds[tab], 0); }
void ActivityMainLogic::OnPart(int tab) { OpenPart(mPath.group, mPartIds[tab]); }
// A tab that was not opened before gets a path without an activity, and Choose takes the first.
// The group in that path keeps it from counting as empty, so the search for news does not lead the
// player elsewhere.
void ActivityMainLogic::OpenPart(int group, int part) {   // as he left it
  const auto last = mLast.find({group, part});
  mPath = last == mLast.end() ? ActivityPath{.group = group, .part = part} : last->second;
  ReloadDatas();
}
// Group and part stay as they are. The reload runs Choose, which also remembers this activity for
// the next visit to its tabs.
void ActivityMainLogic::OnActivity(int tab) {
  mPath.activity = int(mShown[tab]->id);
  ReloadDatas();
}

void ActivityMainLogic::GroupTag::Show(const StdActivityGroup& group, bool hasNews) {
  mIcon->path = PathManager::GetActivityOpenBoxPath(group.icon);
  mNormal->text = mChosenName->text = group.name;
  mRedPoint.SetActive(hasNews);
}
void ActivityMainLogic::GroupTag::Selected(bool isChosen) {
  mGround->spriteName = isChosen ? "huodong_dayeqianxuanzhong" : "huodong_dayeqianweixuanzhong";
  mGround.SetActive(isChosen);
  mNormalNode.SetActive(!isChosen);
  mChosenNode.SetActive(isChosen);
}
void ActivityMainLogic::ActivityTag::Show(const TActivity& activity) {
  const std::string title = Localise(ToText(activity.title));
  mPlain.SetActive(!IsBox(activity));
  mPictured.SetActive(IsBox(activity));
  // The title goes to all four labels, and Selected decides which of them are seen.
  mNormal->text = mChosenName->text = mTitle->text = mSelectTitle->text = title;
  mRedPoint.SetActive(HasActivityNews(activity));
  // The text is set even for state 0, but its node is hidden then.
  mStateNode.SetActive(int(activity.FireState) > 0);
  mState->text = Localise(Format("ID_ActivityTagFireState{0}", int(activity.FireState)));
  const auto lottery = GetStdLotteryCoreGlobel(activity);
  // Without a lottery the path is cleared, so a tag that is filled again does not keep the picture
  // of another activity.
  mPicture->path = lottery ? PathManager::GetActivityOpenBoxPath(lottery->ShowParam1) : "";
}
// Switches the marks of the plain and the pictured look together, without asking which of the two
// Show has made visible.
void ActivityMainLogic::ActivityTag::Selected(bool isChosen) {
  mGround.SetActive(isChosen);
  mChosenName.SetActive(isChosen);
  mNormal.SetActive(!isChosen);
  mSelect.SetActive(isChosen);
  mTitle.SetActive(!isChosen);
}
