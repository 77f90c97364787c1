/*
 * Two halls of cards, games and draws, are drawn from one table, kGames, whose rows name a feature
 * and a screen and carry functions for status, news and hindrance. GamesOf chooses and orders the
 * rows of a hall; the screen, its requests to the server and the news marks in the lobby all rely
 * on it, and so agree on which cards stand where. Showing the screen opens the live shops and asks
 * for data, and OnUpdate then redraws the cards every second from what has arrived. Capsule
 * machines follow the games in the same grid. Hiding the screen closes what showing it opened.
 */
#include "events/hall/SmallGameMainUILogic.h"

#include "art/posters.h"
#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/player_names.h"
#include "core/switches.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/enumeration.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/digger.h"
#include "data/global/activities/jackpots.h"
#include "data/global/activities/lucky_shooting.h"
#include "data/global/guides/handbook.h"
#include "data/global/guild/bosses.h"
#include "data/global/minigames/jackpot.h"
#include "data/global/minigames/ship_factory.h"
#include "data/global/minigames/small_games.h"
#include "data/global/minigames/wish_pool.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/lock_function.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/gold_exchange.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/shelves.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "events/jackpot/JackpotBoard.h"
#include "handlers/shops/gold_exchange.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "messages/PROTO_WISHPOOL.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "shop/draws/DepotLotteryUILogic.h"
#include "shop/draws/ShopDraw.h"
#include "tables/StdCapsule.h"
#include "tables/StdSudokuLimit.h"
#include "tables/StdWorldBoss.h"
#include "tables/StdZhanbei.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/lobby_entries.h"
#include "ui/common/ranking_kinds.h"
using namespace FunctionPreviewHelper;

const TemplateOf<SmallGameMainUILogic> kTemplate{"SmallGameMainFrame"};

static std::string Nothing() { return ""; }
// If several jackpots are open, the first in the list is the one shown and joined.
static std::uint32_t RunningJackpot() {   // 0: none
  const auto& open = Datas<JackPots>().JackPotActivityList;
  return open.empty() ? 0 : open[0];
}
static std::string Jackpot() {
  const auto& data = *Datas<JackPots>().JackPotDatas(RunningJackpot());
  return Localise("ID_StdItem_Stuff_3835mingcheng") + GameUtil::SpiltMoney(data.JackpotNum) + "\n" + TopWinner(data);
}
static std::string ArmouryDraws() {
  const auto goods = ArmouryDraw().Goods();
  // With no goods known yet the count is treated as unlimited, which leaves out the second line; a
  // limit with 3 left adds it.
  const std::int64_t left = goods ? PurchasesLeft(*goods) : kNoLimit;
  return Localise("ID_Depot_LotteryMustItem") + (left == kNoLimit ? "" : "\n" + Localise("ID_Shop_BuyNumber", left));
}
// The foreshow text fills the card only while the auction has no lines of its own to list.
static std::string Bids() {
  return FirstLinesOf(LiveShop::Auction).empty() ? Localise("ID_HeartBeat_AuctionForeShowInfo") : "";
}
// With the shop as a template argument each instance takes no parameters, which is what the fields
// of kGames are called with.
template <LiveShop shop>
static bool IsLive() {
  return IsLiveShopOpen(shop);
}
static bool IsFundingOn() {   // without an offer its card would be empty
  return IsLive<LiveShop::Funding>() && !FirstLinesOf(LiveShop::Funding).empty();
}
template <LiveShop shop>
static List<LiveLine> Goods() {
  return FirstLinesOf(shop);
}
static std::string Wishes() {
  const auto& pool = Datas<WishPool>().WishPoolInfo;
  if (!pool) return "";
  const std::string points = Localise("ID_MainPromisePoolPoint", pool->WishValue);
  // The second line is about the wish the player aims at, so without a target or a list of wishes
  // the points stand alone.
  if (!pool->TargetWishItemId || pool->WishItems.empty()) return points;
  const auto wish = Datas<WishPool>().GetWishPoolWishItem(pool->TargetWishItemId);
  // The signed 64-bit value lets a time that has passed come out below 0: expiry 100 at clock 160
  // gives -60. A target that isn't found gives 0, and both cases read as expired.
  const std::int64_t left = wish ? std::int64_t(wish->ExpireTime) - CurServerTime() : 0;
  return points + "\n" +
         (left > 0 ? Localise("ID_MainPromisePoolEndTime", GameUtil::FormatVavUzTimerString(left))
                   : Localise("ID_MainPromisePoolTimeExpires"));
}
static std::string BossHours() {
  const auto row = FindMetaData<StdWorldBoss>(1);
  if (!row) return "";
  const bool isOn = GameUtil::IsFunctionActive(FunctionSwitch::WorldBoss);
  List<std::string> spans;
  // Up to two spans are listed. One whose start equals its end is left out, and both are while the
  // feature is switched off.
  for (const auto& [start, end] :
       {std::pair(&row->BossStartTime1, &row->BossEndTime1), std::pair(&row->BossStartTime2, &row->BossEndTime2)})
    if (isOn && *start != *end) spans.push_back(Format("{0}-{1}", *start, *end));
  const std::string hours = Enumerate(spans);
  const auto& boss = Datas<GlobalDatas::WorldBoss>().WorldBossInfo;
  // Until the boss info has come, the hours stand alone. Afterwards the number of battles follows,
  // on a new line only if there are hours above it.
  if (!boss) return hours;
  return (hours.empty() ? "" : hours + "\n") + Localise("ID_WorldBossBattleTimes", boss->times);
}
// The needed rank itself is enough: with 5 required, a player at 5 passes and one at 4 gets the
// text.
static std::string MissingRank(int rank) {   // empty: the player has it
  return Datas<Player>().MilitaryRank() < rank
             ? Localise("ID_LockFunc_Level_Militray", GameUtil::GetMilitaryRankName(rank))
             : "";
}
static bool IsIslandOpen() {
  const auto activity = DiggerAcitityData();
  return IsInShowTime(activity) && activity->Status == PROTO_ACTIVITY::EActivityStatus_Open;
}
// News is held back while the island is closed, since the player couldn't enter to see it.
static bool HasIslandNews() { return IsIslandOpen() && GetRecordRedPointState(); }
// The first condition that fails gives the text, in the order rank, VIP level, opening. The card
// uses this function both as its status and as its hindrance, so it already says what a touch
// would answer. Without a row in the table the island counts as not open.
static std::string IslandHindrance() {
  const auto limit = GetMetaData<StdSudokuLimit>(1);
  if (!limit) return Localise("ID_eError_DiggerGameActivityNotOpen");
  if (const std::string rank = MissingRank(limit->rank); !rank.empty()) return rank;
  if (int(Datas<Recharge>().CurVIPLV) < limit->viplv) return Localise("ID_eError_VipLevelLow");
  return IsIslandOpen() ? "" : Localise("ID_eError_DiggerGameActivityNotOpen");
}
// An empty name makes the card fall back on the one in kGames.
static std::string IslandName() {
  const auto island = FindMetaData<StdSudokuLimit>(1);
  return island ? ToText(island->name) : "";
}
static std::string IslandPicture() {
  const auto island = FindMetaData<StdSudokuLimit>(1);
  return island ? island->icon : "";
}
static std::string RangeHindrance() { return MissingRank(LockFunction::GetLockdFunLevel(LockOilLottery)); }
// The missing rank takes the place of the counts, and without the range's info the status is
// empty. The second count is the difference of the two totals: 10 and 4 show 6.
static std::string Shots() {
  if (const std::string rank = RangeHindrance(); !rank.empty()) return rank;
  const auto& range = Datas<SmallGames>().StInfo;
  return range ? Localise("ID_Oil_CanLotteryTimes") + ToText(range->ActivationShootingTimes) + "\n" +
                     Localise("ID_Guild_InvitationTime") +
                     ToText(range->DayShootingTimes_Total - range->ShootingTimes_Total)
               : "";
}
static std::string Salvages() {
  const auto& dock = Datas<ShipFactory>().mShipFactoryInfo;
  return dock ? Localise("ID_SmallGameFcctoryCount", dock->gameTimes) + "\n" +
                    Localise("ID_WarshipFactory_SalvageTimesRemain", dock->salvagetimes)
              : "";
}
static std::string Cards() { return Localise("ID_DDZ_userDescribe_008") + "\n" + Localise("ID_DDZ_userDescribe_007"); }
static std::string GoldExchanges() {
  const auto info = Datas<GoldExchangeRecords>().Info;
  return info ? Localise("ID_DianJin_SurplusCount", info->times) : "";
}
// All three conditions must hold, so the card disappears once the final reward has been received.
static bool IsHandbookOn() {
  const auto& handbook = Datas<Handbook>();
  return handbook.IsManualChapterUnlock(1) && !CheckManualPeriodOpen() && !handbook.IsManualFianlRewardRecived();
}

// Where a card is named, it must equal a Name in StdZhanbei, or that table can't order or close
// the game. The order of the rows here matters too: games without such a row stand last, in the
// order of this table. A field left out takes HallGame's default, and the functions are called
// without a test, so each default has to be callable.
static const HallGame kGames[]{
    {"", JiangChi, "ID_JACKPOT_Entrance", "BonusJackpotUILogic", "vault", Jackpot, "ID_LuckeyPackPotHelpInfo",
     GetJiangChiOpen},
    {"", YaoJiang, "ID_YaoJiangButtonName", "WheelOfFortureUILogic", "wheel_stars",
     [] { return Localise("ID_WheelOfFortureTips1"); }, "", GetYaoJiangOpen, HasWheelsNews},
    {.card = "XuYuanChi",
     .feature = QiYuan,
     .name = "ID_PromisePool",
     .screen = "PromisePoolFrameUILogic",
     .picture = "draw_104",
     .status = Wishes,
     .help = "ID_PromisePool_HelpInfo",
     .hasNews = HasWishPoolNews},
    {.card = "XinDongCJ",
     .feature = XinDongChouJiang,
     .name = "ID_HeartBeatLottery",
     .screen = "HeartBeatLotteryUILogic",
     .picture = "advert_destroyer",
     .status = Nothing,
     .isOn = IsLive<LiveShop::Lottery>,
     .goods = Goods<LiveShop::Lottery>},
    {.card = "",
     .feature = XinDongZhongChou,
     .name = "ID_HeartBeat_Funding",
     .screen = "HeartBeatCrowdFundingUILogic",
     .picture = "advert_carrier",
     .status = Nothing,
     .isOn = IsFundingOn,
     .goods = Goods<LiveShop::Funding>},
    {.card = "",
     .feature = XinDongPaiMai,
     .name = "ID_HeartBeat_Auction",
     .screen = "HeartBeatAuctionUILogic",
     .picture = "market_quay",
     .status = Bids,
     .isOn = IsLive<LiveShop::Auction>,
     .goods = Goods<LiveShop::Auction>,
     .isInBothHalls = true},
    {.card = "",
     .feature = JunKu,
     .name = "ID_Main_MinLottery",
     .screen = "DepotLotteryUILogic",
     .picture = "draw_101",
     .status = ArmouryDraws,
     .help = "ID_SmallGameJunKu_HelpInfo",
     .ownName = [] { return ArmouryWords()[0]; }},
    {"WorldBoss", FuncitonType::WorldBoss, "ID_WorldBossTitle", "WorldBossUILogic", "mode_coop", BossHours,
     "ID_WorldBossHelpDesc"},
    {.card = "Digger",
     .feature = FuncitonType::Digger,
     .name = "ID_DiggerGame_Name",
     .screen = "SmallGameActivityDiggerUILogic",
     .picture = "game_island",
     .status = IslandHindrance,
     .help = "ID_DiggerGame_Txt_HepleTips",
     .hasNews = HasIslandNews,
     .hindrance = IslandHindrance,
     .ownName = IslandName,
     .ownPicture = IslandPicture},
    {"Daba", XingYunDaBa, "ID_LuckDaba", "SmallGameOilLotteryUILogic", "range_ace", Shots, "ID_DabaIntroduce",
     [] { return true; }, [] { return false; }, RangeHindrance},
    {"Factory", ZhanJianGongChang, "ID_SmallGameFcctoryTitle", "SmallGameFactoryUILogic", "salvage_dock", Salvages,
     "ID_SmallGameFcctory_HelpInfo"},
    {"Land", Land, "ID_DDZ_userDescribe_001", "LandMainUILogic", "game_land", Cards, "ID_DDZ_userDescribe_006",
     [] { return gSwitches.LandGameOpenFlag; }},
    {.card = "DianJin",
     .feature = MuJiJunZi,
     .name = "ID_DianJin_GameName",
     .screen = "GoldExchangeUILogic",
     .picture = "pack_21",
     .status = GoldExchanges,
     .help = "ID_GoldExchangeHelpDesc",
     .ranking = RankCommon::T_GoldExChange},
    {"MunitionStore", MunitionStore, "ID_StdMunitionStore_miaoshu001", "ArmsDealerUILogic", "junhs_zbrukou", Nothing,
     "ID_StdMunitionStore_miaoshu002"},
    {"MemberRecruit", SmallGameMemberRecruit, "ID_SmallGameMemberRecruit", "MemberRecruitUILogic",
     "junhs_MemberRecruit", Nothing, "ID_MemberRecruit_2"},
    {"MedalWall", SmallGameMedalWall, "ID_MedalHonorWallStart", "MedalWallUILogic", "MedalWallzhanbeitu", Nothing,
     "ID_MedalHonerWallHelp"},
    {"MainLineTask", SmallGameMainTaskChain, "ID_TaskMainLine_MainTitle", "TaskChainUILogic", "MainLineTask", Nothing,
     "ID_TaskChainFrameHelp"},
    {"HandBook", SmallGameHandBook, "ID_StdManualPage_headShouCe", "HandBookUILogic", "zhanbeiHandBook", Nothing, "",
     IsHandbookOn},
};

// A game meant for both halls is asked about without naming a hall; for the others the feature
// must be visible in this very one.
static bool StandsIn(const HallGame& game, PlayHall hall) {
  return game.isInBothHalls ? GetIsFunctionVisible(game.feature) : GetIsFunctionVisible(game.feature, int(hall));
}
List<const HallGame*> GamesOf(PlayHall hall) {
  List<std::pair<int, const HallGame*>> games;
  for (const HallGame& game : kGames) {
    // An empty card name skips the search. A named card that isn't found isn't a reason to hide
    // the game either; it's then treated like one without a name.
    const auto row = *game.card ? FirstRow<StdZhanbei>([&](const auto& card) { return ToText(card.Name) == game.card; })
                                : Row<StdZhanbei>();
    // Where there is a row, it can close the game, and its ID is the position. IDs 7 and 3 and a
    // game without a row are ordered 3, 7, 1000.
    if ((!row || row->Open == 1) && game.isOn() && StandsIn(game, hall)) games.push_back({row ? row->ID : 1000, &game});
  }
  // Games that share position 1000 must keep their order from kGames, which a plain sort wouldn't
  // promise.
  std::stable_sort(games.begin(), games.end(), [](auto& a, auto& b) { return a.first < b.first; });
  List<const HallGame*> ordered;
  for (const auto& [_, game] : games) ordered.push_back(game);
  return ordered;
}

// Its buttons in the lobby speak for the cards.
template <PlayHall hall>
static void OpenHall() {
  // The hall travels as an int because OnOpen looks for an int in its param.
  Open<SmallGameMainUILogic>(int(hall));
}
template <PlayHall hall>
static bool HasHallNews() {
  return AnyOf(GamesOf(hall), [](auto* game) { return game->hasNews(); });
}
// The button for the games also lights up when its own feature was just unlocked. The one for the
// draws has a separate test for a draw that is due.
const LobbyEntry kEntries[]{
    {"SmallGameButton",
     "ID_SmallGameButton",
     OpenHall<PlayHall::Games>,
     ZhanBei,
     {.hasNews = [] { return GetIsShowUnlockEffect(ZhanBei) || HasHallNews<PlayHall::Games>(); }}},
    {"YaoJiangButton",
     "ID_SmallGameTitle2",
     OpenHall<PlayHall::Draws>,
     0,
     {.isDue = IsPlayerDrawDue, .hasNews = HasHallNews<PlayHall::Draws>}},
};

void SmallGameMainUILogic::OnOpen(const Any& param) {
  // A param without an int leaves mHall as it was.
  if (const int* hall = param.TryGet<int>()) mHall = PlayHall(*hall);
}
void SmallGameMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  OpenLiveShops();
  AskForCards();
}
void SmallGameMainUILogic::AskForCards() {   // the rules say which of them stand here
  const auto games = GamesOf(mHall);
  // Requests go out only for features whose card stands in this hall, so that a hidden game causes
  // no traffic.
  const auto has = [&](int feature) { return AnyOf(games, [=](auto* game) { return game->feature == feature; }); };
  if (has(QiYuan)) SendToServerWishPoolInfo();
  if (has(JunKu)) SendToServerShopGetItemList(kArmoury);
  if (has(FuncitonType::WorldBoss)) SendServerWorldBossInfo();
  if (has(MuJiJunZi)) SendServerExchangeGold();
  const bool mayShoot =
      Datas<Player>().MilitaryRank() >= GameUtil::GetStdGlobalVariablesInt(Variable::LuckyRangeRank, 0);
  // The range is asked about only if the player's rank is high enough and no info is held yet.
  // OnClose empties that info, so the next visit asks again.
  if (has(XingYunDaBa) && mayShoot && !Datas<SmallGames>().StInfo) SendToServerShootInfo();
  // The id is kept because HideUI must close the very jackpot that was opened here, even if the
  // list of running ones has changed meanwhile. 0 means that none was opened.
  mJackpot = has(JiangChi) ? RunningJackpot() : 0;
  if (mJackpot) OpenJackpot(mJackpot);
}
void SmallGameMainUILogic::HideUI() {
  // A call on a screen that isn't visible must not close shops or a jackpot that it doesn't hold
  // open, so this is asked before anything else.
  if (IsVisible()) {
    CloseLiveShops();
    if (mJackpot) CloseJackpot(mJackpot);
  }
  Screen::HideUI();
}
void SmallGameMainUILogic::OnClose() {
  Datas<SmallGames>().StInfo = nullptr;   // after a battle, shots won in that one alone open the range
  Close();
}
void SmallGameMainUILogic::OnUpdate() {
  // A redraw at 10.0 puts the next one at 11.0 or later. This is how countdowns move on and late
  // answers from the server reach the cards.
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  ReloadDatas();
}
void SmallGameMainUILogic::ReloadDatas() {
  mTitle->text = Localise(mHall == PlayHall::Games ? "ID_SmallGameTitle" : "ID_SmallGameTitle2");
  const auto games = GamesOf(mHall);
  // One feature decides for all machines whether this hall has them; after that each one needs its
  // own activity to be running.
  const bool hasMachines = GetIsFunctionVisible(GachaMachine, int(mHall));
  const auto machines = RowsWhere<StdCapsule>([&](const StdCapsule& machine) {
    return hasMachines &&
           IsInShowTime(Datas<Activities>().GetActivityEntryByActivityId(std::uint32_t(machine.ActivityID)));
  });
  // Games and machines share one run of indexes: with 5 games, cell 4 shows the last game and cell
  // 6 shows machines[1].
  mGames.Fill(games.size() + machines.size(), [&](GameCard& card, int i) {
    i < int(games.size()) ? card.Show(*games[i]) : card.Show(*machines[i - int(games.size())]);
  });
}
void SmallGameMainUILogic::GameCard::OnGo() {
  // The hindrance is worked out again at the touch, since things may have changed after the card
  // was drawn. A machine has none.
  if (const std::string missing = mGame ? mGame->hindrance() : ""; !missing.empty()) return ShowToast(missing, Refusal);
  if (mGame)
    OpenByName(mGame->screen);
  else
    QuickUI::ShowQuickUI(QuickUI_GachaMachine, mMachine);
}
void SmallGameMainUILogic::GameCard::OnHelp() { ShowHelp(mGame->help, mName->text); }
void SmallGameMainUILogic::GameCard::OnRanking() { QuickUI::ShowQuickUI(QuickUI_FenLei, mGame->ranking); }
void SmallGameMainUILogic::GameCard::Show(const StdCapsule& machine) {
  // The null pointer is what tells OnGo that this card is a machine; mMachine counts only then.
  mGame = nullptr;
  mMachine = machine.StdCapsuleID;
  // A machine whose background has no poster gets the common capsule picture.
  mPicture->path = "Gui/Textures/" + (view::HasPoster(machine.BGE) ? machine.BGE : "capsules_1");
  mName->text = machine.Name;
  mStatus->text = Format(ToText(machine.Describe));
  // The dates are a second line, added only if the activity's entry is found.
  if (const auto activity = Datas<Activities>().GetActivityEntryByActivityId(std::uint32_t(machine.ActivityID))) {
    const auto day = [](std::uint32_t time) { return ToText(LocalTime(time), "yyyy/MM/dd"); };
    mStatus->text += "\n" + Localise("ID_ChainPackActiveOpenTime", day(activity->StartTime), day(activity->StopTime));
  }
  // The handlers of the help and ranking buttons read mGame, which is null here, so neither button
  // may show on a machine.
  mHelp.SetActive(false);
  mRedPoint.SetActive(false);
  mRanking.SetActive(false);
  // A cell may have shown a game before, and its lines of goods would stay if the grid weren't
  // emptied.
  mGoods.Fill(0, [](LiveLineCell&, int) {});
}
void SmallGameMainUILogic::GameCard::Show(const HallGame& game) {
  // The pointer stays good because kGames is static and constant; what a touch needs later is read
  // through it.
  mGame = &game;
  const std::string ownName = game.ownName(), ownPicture = game.ownPicture();
  // The game's own picture comes first, and the one from the table is used if there is no poster
  // of that name.
  mPicture->path = "Gui/Textures/" + (view::HasPoster(ownPicture) ? ownPicture : std::string(game.picture));
  mName->text = ownName.empty() ? Localise(game.name) : ownName;
  mStatus->text = game.status();
  // Empty help text in the table means that there is nothing to explain, and the button is hidden.
  mHelp.SetActive(*game.help != 0);
  mRedPoint.SetActive(game.hasNews());
  mRanking.SetActive(game.ranking != 0);
  const auto goods = game.goods();
  // A game without goods fills 0 lines, which also clears those of an earlier game in this cell.
  mGoods.Fill(goods.size(), [&](LiveLineCell& line, int i) { line.Show(goods[i]); });
}
