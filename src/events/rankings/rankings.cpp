// Rankings of passes and of draws: one list each, shown as all others are (rankings/RankUIBase.h), with what its places
// pay.
#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/text/dates.h"
#include "core/text/enumeration.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/records.h"
#include "engine/lang/figures.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "rankings/RankRewardShowUILogic.h"
#include "rankings/RankUIBase.h"
#include "rankings/rank_prizes.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationStage.h"
#include "tables/StdLotteryCore.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/screen.h"

// A row with too few values shows a dash instead of being read past its end.
template <std::size_t n>
static std::string Cell(const RankRow& row) {   // of a sheet: place, name, level or score, server
  return row.custom_values.size() > n ? Localise(ToText(row.custom_values[n])) : "-";   // servers may have a key
}
static std::string Score(const RankRow& row) { return InFours(Cell<2>(row)); }
static std::string None(const RankRow&) { return "0"; }
constexpr RankColumn kColumns[] = {{"ScoreValue", Score, None}, {"ServerName", Cell<3>, OwnServer}};

class EventRankingPage : public RankUIBase {   // servers may name its columns
 public:
  using RankUIBase::RankUIBase;
  // The server may name fewer or more than four columns: the surplus is ignored, and headings
  // without a name are not touched here.
  void ReloadDatas() override {
    RankUIBase::ReloadDatas();
    const auto& names = Data().Columns();
    for (std::size_t i = 0; i < std::min(names.size(), std::size(mHeadings)); ++i)
      mHeadings[i]->text = Localise(names[i]);
  }

 private:
  Child<Label> mHeadings[4]{
      {this, "RankingLabel"}, {this, "NameLabel"}, {this, "SortRankLabel"}, {this, "ServerLabel"}};
};

// Hands the first three rows to fixed places after the ordinary list was filled. A place without a
// row gets null and shows dashes and no face, so nobody from an earlier, longer list stays there.
class PodiumRanking : public EventRankingPage {   // the first three stand above the list, and are seen
 public:
  using EventRankingPage::EventRankingPage;
  void ReloadDatas() override {
    EventRankingPage::ReloadDatas();
    const auto& rows = Data().Rows();
    for (std::size_t i = 0; i < std::size(mPlaces); ++i) mPlaces[i]->Show(i < rows.size() ? rows[i] : nullptr);
  }

 private:
  struct Place : GUIGridCell {
    void Show(const Ref<RankRow>& row) {
      mName->text = row ? ToText(row->role_name) : "-";
      mScore->text = row ? Labelled(Localise("ID_CarnivalLevel"), Cell<2>(*row)) : "-";
      mServer->text = row ? Cell<3>(*row) : "-";
      // The fifth value is the number of the face. If the row lacks it, Cell gives a dash, which
      // is no number.
      mFace->path = row ? GameUtil::BigHeadIcon(ParseOrZero(Cell<4>(*row))) : "";
    }
    Child<Label> mName{this, "Name"}, mScore{this, "Score"}, mServer{this, "Server"};
    Child<Texture> mFace{this, "IconTexture"};
  };
  Slot<Place> mPlaces[3]{{this, "TopThreeRankItem1"}, {this, "TopThreeRankItem2"}, {this, "TopThreeRankItem3"}};
};

// Common frame of the rankings below. A derived screen keeps its wish in OnOpen, then picks type
// and activity in ShowUI and calls ShowRanking, which makes the list and its page when first
// needed. Until then both pointers are null, and the methods here have to allow for that.
class EventRanking : public Screen {
 public:
  void OnOpen(const Any&) override {
    if (mPage) mPage->Forget();
  }
  // The page is a screen of its own, shown by ShowRanking, and so has to be hidden on its own.
  void HideUI() override {
    if (mPage) mPage->HideUI();
    Screen::HideUI();
  }

 protected:
  // `about` narrows a list to one draw; 0: it stands for itself. `settles`: seconds before the end.
  void ShowRanking(int type, int activity, int settles, const std::string& period, std::uint32_t about = 0);
  // Must be set before ShowRanking is called: it chooses the panel, the class of the page and how
  // the payer is found.
  bool mHasPodium = false;
  const char* mHeading = nullptr;   // of what it goes by; none: levels

 private:
  void OnPrizes() {
    if (!mList) return;   // the event was over before it opened
    // The panel is told its prizes before it is pushed, so that it has them when it comes up.
    mPrizes->Tell({PrizesOf(*mList)}, 0);
    PushUIBase(&*mPrizes);
  }
  // The page is made from this list. Members are destroyed in reverse order, so the page goes
  // before the list does.
  std::unique_ptr<RankList> mList;
  std::unique_ptr<RankUIBase> mPage;
  Child<Label> mTitle{this, "Title", "ID_CarnivalInvation_RankTitle"}, mTime{this, "TimeLabel"};
  Node mContent{this, "RankContent"};
  Click mPrizeButton{this, "RewardButton", &EventRanking::OnPrizes, "ID_PeaksCombat_RankReward"};
  Part<RankRewardShowUILogic> mPrizes{this, "LadderRewardPanel"};
  Click mCloseButton{this, "CloseButton", &EventRanking::Close};
};

// Shows one list, and keeps the page of the last call if type, draw and payer are the same.
// Otherwise the old page is taken down and another is made under mContent.
void EventRanking::ShowRanking(int type, int activityId, int settles, const std::string& period, std::uint32_t about) {
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(activityId);
  // Only for a podium: if no rewards are found for this type and activity together, -1 stands in
  // for the activity in the list's traits. Other lists keep the activity's id.
  const bool isPaidByType = mHasPodium && Datas<RankRewards>().GetStdRankRewardsByType(type, activityId).empty();
  const int payer = isPaidByType ? -1 : activityId;
  // The end shown is the stop less the settling time: a stop at 22:00 with 3600 seconds reads
  // 21:00. If the activity is not found, the text is empty and the words before it are dropped
  // too.
  const std::string times =
      activity ? SpanText(activity->StartTime, std::int64_t(activity->StopTime) - settles, "yyyy.MM.dd HH:mm") : "";
  mTime->text = times.empty() ? "" : period + times;
  // Compares with the payer, as that is what the list stores. Comparing the activity's id would
  // rebuild the page at each showing whenever the payer is -1.
  if (!mList || mList->type != type || mList->traits.param != about || mList->traits.activity != payer) {
    // The object is destroyed while the page can still name it, and the page is gone before its
    // list is replaced.
    if (mPage) Destroy(mPage->GetGameObject());
    mPage = nullptr;
    mList = std::make_unique<RankList>(RankList{.type = type,
                                                .kind = 0,
                                                .family = T_Sort_ID,
                                                .caption = "",
                                                .panel = mHasPodium ? "CarnivalRank" : "EventRank",
                                                .menu = RankMenuKind::None,
                                                .columns = kColumns,
                                                .traits = {.heading = mHeading,
                                                           .source = RankSource::Sheets,
                                                           .param = about,
                                                           .activity = payer,
                                                           .podium = mHasPodium ? 3 : 0}});
    mPage.reset(mHasPodium ? new PodiumRanking(*mList) : new EventRankingPage(*mList));
    mPage->Create(*this, *mContent);
  }
  // Also needed for a page that was kept, since HideUI hid it.
  mPage->ShowUI();
}

class PeaksCombatRankUILogic : public EventRanking {   // of a pass, or of all stages of a theme's together
 public:
  void OnOpen(const Any& param) override {
    EventRanking::OnOpen(param);
    const auto* wish = param.TryGet<OpenCombatParam>();
    // A bare number is a group, with the other wishes at their defaults; a full OpenCombatParam
    // replaces everything. With neither, the wish of the last opening stays.
    if (const int* group = param.TryGet<int>()) mWish = {.groupId = *group};
    if (wish) mWish = *wish;
    // The podium's heading wins over the theme's. It is settled here because ShowRanking copies it
    // into the list's traits.
    mHeading = mHasPodium ? "ID_CarnivalLevel" : mWish.isTheme ? "ID_Themewarorder_RankScore" : nullptr;
  }
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    // A stage goes before its group. Without a positive stage id the empty row makes the test
    // fail, and the group is tried. If that is not found either, no ranking is requested.
    if (const auto stage =
            mWish.stageId > 0 ? GetMetaData<StdInvitationStage>(mWish.stageId) : Row<StdInvitationStage>())
      return ShowRanking(mWish.isGlobal ? stage->RankType : stage->RankType2, stage->ActivityID, stage->RankSettleTime,
                         Localise(stage->RankDescribe));
    if (const auto group = GetStdInvitationGroup(mWish.groupId))
      ShowRanking(mWish.isGlobal ? group->RankType : group->RankType2, group->ActivityID, group->RankSettleTime,
                  mHasPodium ? Localise("ID_CarnivalInvation_RankTime") + " " : Localise(group->RankDescribe));
  }

 private:
  OpenCombatParam mWish;
};
const TemplateOf<PeaksCombatRankUILogic> kPasses{"PeaksCombatRankFarme"};
const QuickUI::Jump kThemeJump{
    QuickUI_PeaksCombatRank, [](const Any&) {
      // Without a running group there is nothing to rank, so a toast is shown instead of the
      // screen.
      const auto running = GetStageThemeWarGroupData();
      if (!running) return ShowToast(Localise("ID_eError_Activity_Closed"));
      const auto& stage = Datas<ThemeWarOrder>().ThemeWarStageInfo;
      // With a known stage, its own group and id are passed. Otherwise the running group goes with
      // stage -1, which sends ShowUI on to the group's ranking.
      Open<PeaksCombatRankUILogic>(OpenCombatParam{.groupId = int(stage ? stage->CurGroupID : running->GroupID),
                                                   .stageId = stage ? int(stage->ID) : -1,
                                                   .isTheme = true});
    }};

class CarnivalActivityRankUILogic : public PeaksCombatRankUILogic {
 public:
  // Set in the constructor, so it already holds when the inherited OnOpen chooses the heading.
  CarnivalActivityRankUILogic() { mHasPodium = true; }
};
const TemplateOf<CarnivalActivityRankUILogic> kCarnival{"CarnivalInivationRankFarme"};

class ActivtyDrawRankUILogic : public EventRanking {   // of a draw's activity
 public:
  void OnOpen(const Any& param) override {
    EventRanking::OnOpen(param);
    if (const auto* wish = param.TryGet<OpenCombatParam>()) mWish = *wish;
  }
  // Here groupId is the id of a lottery row. That id is also passed as `about`, so two draws with
  // the same type and activity still get separate lists. Nothing is taken off the end, as the
  // settling time is 0.
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    if (const auto lottery = FindMetaData<StdLotteryCore>(mWish.groupId))
      ShowRanking(mWish.isGlobal ? lottery->RankType : lottery->RankType2, lottery->LotteryActivity, 0,
                  Localise("ID_ActivityDrawRank_timedesc"), std::uint32_t(lottery->Id));
  }

 private:
  OpenCombatParam mWish;
};
const TemplateOf<ActivtyDrawRankUILogic> kDraws{"ActivitySmallGameFishing/ActivityDrawRankFrame"};
const QuickUI::Jump kJump{
    QuickUI_ActivitySmallGameFishingGlobaRank, [](const Any& argument) {
      // The jump's first argument names the draw; isGlobal is false, so RankType2 is used.
      Open<ActivtyDrawRankUILogic>(OpenCombatParam{.groupId = QuickUI::NumberIn(argument, 0), .isGlobal = false});
    }};
