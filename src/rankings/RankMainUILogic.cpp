// Chooses a list, and tells the player's place in it and how long it still counts.
#include "rankings/RankMainUILogic.h"

#include "core/doors/chat.h"
#include "core/doors/profile.h"
#include "core/lookups/feature_switches.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/matches/season.h"
#include "data/global/social/friends.h"
#include "data/global/social/red_packets.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "handlers/matches/season.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_SEASON.h"
#include "rankings/CubMatchRankUILogic.h"
#include "rankings/RankUIBase.h"
#include "rankings/ShipScoreRankLogic.h"
#include "rankings/rank_prizes.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/ranking_kinds.h"
using namespace PROTO_RANKING;

const TemplateOf<RankMainUILogic> kTemplate{"RankFrame"};

// Which list of launches is meant comes with the jump, as the first number of its argument.
static void ShowLaunches(const Any& argument) {
  Open<RankMainUILogic>(RankChoice{RankCommon::T_CastShipFinsh_ID, QuickUI::NumberIn(argument, 0)});
}
// The ranking type is a template argument so that each entry of kJumps gets its own function with
// the same signature.
template <ERankingType type>
static void ShowTerritoryOfFleets(const Any&) {
  Open<RankMainUILogic>(RankChoice{RankCommon::T_Territorial_Guild_id, type});
}
template <ERankingType type>
static void ShowTerritoryOfPlayers(const Any&) {
  Open<RankMainUILogic>(RankChoice{RankCommon::T_Territorial_Player_id, type});
}
const QuickUI::Jump kJumps[]{
    {QuickUI_CastShipFinishRank, ShowLaunches},
    {QuickUI_Territorial_Guild1, ShowTerritoryOfFleets<eRankingType_FleetClanWars_Mix_1>},
    {QuickUI_Territorial_Guild2, ShowTerritoryOfFleets<eRankingType_FleetClanWars_Mix_2>},
    {QuickUI_Territorial_Guild3, ShowTerritoryOfFleets<eRankingType_FleetClanWars_Mix_3>},
    {QuickUI_Territorial_Guild4, ShowTerritoryOfFleets<eRankingType_FleetClanWars_Mix_4>},
    {QuickUI_Territorial_Person1, ShowTerritoryOfPlayers<eRankingType_FleetClanWars_Role_Mix_1>},
    {QuickUI_Territorial_Person2, ShowTerritoryOfPlayers<eRankingType_FleetClanWars_Role_Mix_2>},
    {QuickUI_Territorial_Person3, ShowTerritoryOfPlayers<eRankingType_FleetClanWars_Role_Mix_3>},
    {QuickUI_Territorial_Person4, ShowTerritoryOfPlayers<eRankingType_FleetClanWars_Role_Mix_4>}};

// Fills the menu for one person and places it beside the touched point, level with the row. Kinds
// other than All offer the details alone; All adds the chat, and the friend button for someone who
// is not yet a friend.
void RankMenu::Show(const RankedPerson& person, RankMenuKind kind, const SceneObject& row) {
  constexpr float kButton = 44, kEdge = 10, kMargin = 10;   // kMargin: to the edge of the screen
  mPerson = person;
  const bool isAll = kind == RankMenuKind::All, isStranger = isAll && !Datas<Friends>().IsFriend(person.roleId);
  mApplyForFriend.SetActive(isStranger);
  mPrivateChat.SetActive(isAll);
  mMenuGrid->Get<Grid>()->Reposition();
  // Height for one to three buttons: a stranger under All gives 3 * 44 + 20 = 152, a friend 108,
  // any other kind 64.
  mBGSprite->height = float(1 + isAll + isStranger) * kButton + 2 * kEdge;
  // Centres the buttons on the background. At a height of 152 the first one is at (152 - 44) / 2 -
  // 10 = 44, so the three stand at 44, 0 and -44.
  mMenuGrid->position.y = (mBGSprite->height - kButton) / 2 - kEdge;   // of its first button
  SetRootActive(true);

  // The menu's position counts from its parent, so the touch and the row are converted to the
  // parent's coordinates.
  const SceneObject& screen = *mRoot->Parent();
  // most is how far the menu's middle may be from the screen's middle. With an interface 720 high
  // and a menu of 152 it is 284 - 10 = 274.
  const float touched = PointIn(screen, LastHitPoint()).x,
              most = (InterfaceSize().height - mBGSprite->height) / 2 - kMargin;
  const float side = touched > 0 ? -1 : 1;   // where there is more room
  // The menu's edge meets the touched point. Touched at 300 with a width of 200, it goes to the
  // left and its middle is at 200.
  mRoot->position.x = touched + side * mBGSprite->width / 2;
  mRoot->position.y = std::clamp(PointIn(screen, PlaceOnScreen(row)).y, -most, most);
}
void RankMenu::Hide() {
  // ShowList calls this before the first list is chosen, when ShowRows would have no mChosen to
  // follow. A menu that is not up must therefore return here.
  if (!mRoot->IsActive()) return;
  SetRootActive(false);
  Owner<RankMainUILogic>().ShowRows();
}
// mPerson outlasts Hide, so the buttons can close the menu first and use the person afterwards.
void RankMenu::OnCheckDetailsButton() {
  Hide();
  ShowProfile(mPerson.roleId, mPerson.group);
}
void RankMenu::OnApplyForFriendButton() {
  Hide();
  SendToServerFriendAdd(mPerson.roleId);
}
void RankMenu::OnPrivateChatButton() {
  Hide();
  OpenWhisperPanel(mPerson.name, mPerson.roleId, int(mPerson.group));
}

RankMainUILogic::RankMainUILogic() = default;
RankMainUILogic::~RankMainUILogic() = default;

// The screen is opened either with a RankChoice or with a bare number, which then names the list
// by itself.
static const RankList& ListFor(const Any& param) {
  const auto* choice = param.TryGet<RankChoice>();
  return choice ? FindRankList(choice->kind, choice->which) : FindRankList(QuickUI::NumberIn(param, 0));
}
// The pages are kept from one opening to the next, so each is told to forget what it had. With the
// pages popped, ShowUI finds none and chooses a list.
void RankMainUILogic::OnOpen(const Any&) {
  constexpr int kOpening = 36;   // of StdUiSound
  UISoundPlayer::PlayUISound(kOpening);
  mSNSShareButton.SetActive(SNSShareUILogic::GetShareSDKOpen());
  for (auto& [list, page] : mPages) page->Forget();
  PopAllUI();
}
void RankMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // A page is still there when the screen comes back from under another one; the player's list is
  // then kept.
  if (!GetSubTopUI()) Choose(ListFor(param));
}
void RankMainUILogic::OnPushedAgain(const Any& Param) { Choose(ListFor(Param)); }

// Builds both rows of tabs around one list and shows it. The list must be the shared object that
// RankListsOf hands out, not a copy, because its tab is found by address. mFamilies and mLists
// stay in the order of the tabs, as the click handlers use a tab's index in them.
void RankMainUILogic::Choose(const RankList& list) {
  mFamilies = RankFamilies(IsOfTerritories(list.family));
  mLists = RankListsOf(list.family);
  const auto family =
      std::find_if(mFamilies.begin(), mFamilies.end(), [&](auto* tag) { return tag->family == list.family; });
  mFamilyTags.SetCurTagIndex(int(family - mFamilies.begin()));
  mFamilyTags.Fill(mFamilies.size(),
                   [&](FamilyTag& tag, int i) { tag.mLabel->text = Localise(mFamilies[i]->caption); });
  mListTags.SetCurTagIndex(int(std::find(mLists.begin(), mLists.end(), &list) - mLists.begin()));
  mListTags.Fill(mLists.size(), [&](FamilyTag& tag, int i) { tag.mLabel->text = Localise(mLists[i]->caption); });
  mListBar.SetActive(mLists.size() > 1);
  constexpr float kTab = 108, kEdge = 4, kLeft = -245, kMost = 490;   // as the template has them
  // The bar grows with the tabs up to a limit: three give 3 * 108 + 8 = 332, while five would give
  // 548 and are held to 490.
  mListBack->width = std::min(kTab * float(mLists.size()) + 2 * kEdge, kMost);
  // Keeps the left edge at -245 whatever the width: 332 puts the middle at -79, 490 puts it at 0.
  mListBack.Object().position.x = kLeft + mListBack->width / 2;
  ShowList(list);
}
static void SoundTag() {
  constexpr int kTag = 37;   // of StdUiSound
  UISoundPlayer::PlayUISound(kTag);
}
void RankMainUILogic::OnChooseFamily(int index) {
  SoundTag();
  // A family opens at its first list, whichever was last seen in it.
  Choose(FirstRankListOf(mFamilies[index]->family));
}
void RankMainUILogic::OnChooseList(int index) {
  SoundTag();
  ShowList(*mLists[index]);
}

// A page is made when its list is first needed and found by the list's address from then on. Two
// families have a class of their own; the rest share RankUIBase.
RankUIBase& RankMainUILogic::PageOf(const RankList& list) {
  auto& page = mPages[&list];
  if (page) return *page;
  switch (list.family) {
    case T_ShipScore_ID: page = std::make_unique<ShipScoreRankLogic>(list); break;
    case T_CubMatch_ID: page = std::make_unique<CubMatchRankUILogic>(list); break;
    default: page = std::make_unique<RankUIBase>(list);
  }
  page->Create(*this, *mRankContent);
  return *page;
}

void RankMainUILogic::ShowList(const RankList& list) {
  // The menu must go before mChosen changes, since Hide draws the rows of the chosen list again.
  mMenu->Hide();
  mChosen = &list;
  PopAllUI();
  PushUIBase(&PageOf(list));
  // The clock of these lists needs the season's times, so they are asked for whenever such a list
  // is shown.
  if (list.family == T_PersonSeason_ID || list.family == T_TeamSeason_ID) SendToServerAskSeason();
  ReloadDatas();
}

// How long the season's present stage lasts.
static std::string SeasonClock(PROTO_SEASON::ESeasonID season) {
  const auto info = Datas<Season>().mSeasonInfo;
  const std::int64_t now = CurServerTime();
  // Takes the first boundary that is still ahead, so the three must be in order of time. With 100,
  // 200 and 300, a time of 150 counts 50 down to the settlement; from 300 on, the season is told
  // as not open.
  if (info && info->CurSeason && info->Opened.Contains(season))
    for (const auto& [end, caption] : {std::pair(info->CurSeason->BeginTime, "ID_CurSeason_BeginTime"),
                                       {info->CurSeason->SettlementTime, "ID_CurSeason_EndTime"},
                                       {info->CurSeason->EndTime, "ID_CurSeason_NextBeginTime"}})
      if (now < end) return Format("{0} {1}", Localise(caption), GameUtil::FormatTimerString(end - now));
  return Localise("ID_CurSeason_DidNotOpen");
}
static std::string RedPacketClock() {
  const std::int64_t left = Datas<RedPackets>().RankAwardTime - CurServerTime();
  // An empty text also tells ReloadDatas to leave the clock's background off.
  if (left <= 0) return "";
  return Format("{0} {1}", Localise("ID_Rank_RedPacket_RankAwardTime"), GameUtil::FormatTimerString(left));
}

// Refreshes what surrounds the rows: titles, own place and the buttons that suit the chosen list.
// News may come before a list is chosen, and then there is nothing to do.
void RankMainUILogic::ReloadDatas() {
  if (!mChosen) return;
  const bool ofTerritories = IsOfTerritories(mChosen->family);
  mTitle->text = Localise(ofTerritories ? "ID_Rank_TerritorialRank" : "ID_Rank_Rank");
  mWinningRateButton.SetActive(!ofTerritories && GameUtil::IsFunctionFinished(FunctionSwitch::BreakingUp));
  mMyRankLabel->text = Localise(mChosen->traits.isOfGuilds ? "ID_Rank_GuildRank" : "ID_Rank_MyRank");
  mNote->text = mChosen->traits.note ? Localise(mChosen->traits.note) : "";
  const Ranking& ranking = PageOf(*mChosen).Data();
  mMyRankValue->text = ranking.OwnRow() ? ranking.GetOwnRankStr() : "";
  const bool isSeason = mChosen->family == T_PersonSeason_ID || mChosen->family == T_TeamSeason_ID;
  // This is also the switch for OnUpdate, which writes the clock while the background is active.
  // Seasons keep it on, as SeasonClock has a text even when none is open.
  mTimeBackground.SetActive(isSeason || (mChosen->family == T_RedPacket_ID && !RedPacketClock().empty()));
  mCheckRewardButton.SetActive(!PrizesOf(*mChosen).bands.empty());
  mStrongestKingButton.SetActive(mChosen->family == T_Ladder_ID && DoubleLadderIsOpen());
  mHelpButton.SetActive(mFamilies[mFamilyTags.CurTagIndex()]->help);
}

void RankMainUILogic::OnUpdate() {
  // The chosen page gets its updates from here, with or without a clock.
  if (mChosen) PageOf(*mChosen).OnUpdate();
  if (!mChosen || !mTimeBackground.IsActive()) return;
  // The last case is the season of single players: ReloadDatas turns the background on for three
  // families, and the other two are named before it.
  mRefreshTimes->text = mChosen->family == T_RedPacket_ID    ? RedPacketClock()
                        : mChosen->family == T_TeamSeason_ID ? SeasonClock(PROTO_SEASON::E_SeasonID_Fleet)
                                                             : SeasonClock(PROTO_SEASON::E_SeasonID_Role);
}

// The rows are drawn again once the menu is up, and again by Hide when it goes.
void RankMainUILogic::ShowMenu(const RankedPerson& person, RankMenuKind kind, const SceneObject& row) {
  mMenu->Show(person, kind, row);
  ShowRows();
}
void RankMainUILogic::ShowRows() { PageOf(*mChosen).ReloadDatas(); }

void RankMainUILogic::OnClickHelp() {
  const RankFamilyTag& family = *mFamilies[mFamilyTags.CurTagIndex()];
  // While two ladders run, the ladder's help has its own text. Otherwise the family's own text is
  // shown, and without one ReloadDatas hides the button.
  const bool hasTwoLadders = family.family == T_Ladder_ID && DoubleLadderIsOpen();
  ShowHelp(hasTwoLadders ? "ID_Rank_LadderContentNew" : family.help);
}
void RankMainUILogic::OnClickCheckReward() {
  // For the ladder the prizes of all its lists are shown together, opened at the current tab. They
  // are gathered in the order of mLists, so the tab's index fits them. Any other list is told
  // alone, at index 0.
  const bool comparesLadders = mChosen->family == T_Ladder_ID;
  List<RankPrizes> prizes;
  for (const RankList* list : comparesLadders ? mLists : List<const RankList*>{mChosen})
    prizes.push_back(PrizesOf(*list));
  mRewards->Tell(std::move(prizes), comparesLadders ? mListTags.CurTagIndex() : 0);
  mMenu->Hide();
  PushUIBase(&*mRewards);
}
void RankMainUILogic::OnClickWinningRate() { QuickUI::ShowQuickUI(QuiickUI_WinningRateRank); }
