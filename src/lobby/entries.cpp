// The lobby's buttons, by place.
#include "lobby/entries.h"

#include "core/lookups/feature_switches.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/market/bourse_rules.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/shops/daily_recharge.h"
#include "engine/lang/localise.h"
#include "handlers/matches/camp_fight.h"
#include "lobby/entry_rules.h"
#include "lobby/openers.h"
#include "lobby/play.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;
using enum RedPontStateController::ERedPonntState;

// Holds the lobby's buttons as one constant table and answers, for a given row, whether the button
// shows, has news, is new or locked, and what a tap does. A row ties a node and its caption to a
// target, a feature and a set of rules; rules that a row leaves out keep the defaults of
// EntryRules and so ask nothing. The rules are pointers to functions, so they are worked out anew
// at each call and nothing is cached here. Callers get the rows from LobbyEntries and hand them
// back to the other functions, which change nothing in the table.
static constexpr LobbyEntry kEntries[] = {
    // The bar at the bottom
    {"ResearchButton", "ID_Research1", OnClickShowResearchTree, YanFa, {.hasNews = HasResearchNews, .seen = eYanFa}},
    {"WeaponButton", "ID_Qianghua", OnClickShowWeaponUpdateUI, QiangHua, {.hasNews = HasWeaponNews}},
    {"MemberButton", "ID_Member", "NewMemberMainUILogic", ChengYuan, {.abroad = 8, .hasNews = HasMemberNews, .seen = eMember}},
    {"SkillButton", "ID_Skill", "SkillUILogic", JiNeng, {.abroad = 7, .hasNews = HasSkillNews, .seen = eJiNeng}},
    {"PaintingButton", "ID_Paint", "ShipPaintingUILogic", TuZhuang, {.abroad = 9}},
    {"StorageButton", "ID_Storage", "StorageUILogic", CangKu, {.hasNews = HasStorageNews}},
    {"GuildButton", "ID_Guild_Title", OnClickGuildButton, JianDui, {.hasNews = HasGuildNews}},
    {"ShopButton", "ID_Shop", OnClickShowShop, ShangCheng, {.hasNews = HasShopNews, .seen = eBuJiZhongXin}},

    // The left side
    {"ActivityButton", "ID_Activity", "ActivityMainLogic", HuoDong, {.hasNews = HasActivityNews}},
    {"DayTaskButton", "ID_DayTask", OnClickShowDayTaskUI, TiaoZhan, {.abroad = 10, .hasNews = HasDayTaskNews}},
    {"ShowTaskButton", "ID_Task", "TaskUILogic", RenWu, {.hasNews = HasTaskNews}},
    {"RankButton", "ID_Rank_Rank", "RankMainUILogic", PaiHangBang, {.isDue = IsNoReview}},
    {"FriendsButton", "ID_Friends_Friend", OnClickShowFriendUI, HaoYou, {.hasNews = HasFriendNews}},

    // The right side
    {"NavalButton",
     "ID_NavalPort_Entrance",
     OnClickNavalPortButton,
     GeRenJunGang,
     {.isDue = IsHomePortDue, .hasNews = HasPortNews}},
    {"SLGButton", "ID_MainUI_WorldMap", OnClickSLG, SLG, {.hasNews = HasWorldMapNews}},
    {"LotteryButton", "ID_Main_MinLottery", "DepotLotteryUILogic", JunKuMain, {.abroad = 54}},
    {"PetButton", "ID_Pet", OnClickShowPet, Pet, {.hasNews = HasPetNews, .seen = ePetCom}},
    {"StarMapButton", "ID_Pet_StarAtlasName", "StarMapUILogic", StarMap, {.name = StarMapName}},

    // Behind the button for more: what is on now
    {"TaskChainButton",
     "ID_MainIconTaskChain",
     "TaskChainUILogic",
     MainTaskChain,
     {.isDue = IsTaskChainDue, .hasNews = HasTaskChainNews}},
    {"NewerTaskButton", "ID_NewerTask_1", "NewerTaskUILogic", 0, {.isDue = IsNewcomer, .hasNews = HasNewcomerNews}},
    {"KuanghuanButton",
     "ID_KuangHuanText",
     "SevenDaysCarnivalUILogic",
     KuangHuan,
     {.abroad = 55, .isDue = IsFirstWeekDue, .hasNews = HasFirstWeekNews, .name = FirstWeekName}},
    {"CarnivalInvationButton",
     "ID_PeaksCombat_Title",
     OnClickCarnivalInvationButton,
     0,
     {.isDue = IsCarnivalDue, .hasNews = HasCarnivalNews}},
    {"The7DayButton",
     "ID_HeartBeat_SpringRestival",
     OnClickThe7DayButton,
     Carnival,
     {.isDue = GetCarnivalOpen, .hasNews = HasSpringNews}},
    {"The8DayButton",
     "ID_The8DayLoginReward",
     "LoginReceiveTheAwardUILogic",
     Login8day,
     {.isDue = IsThe8DayDue, .hasNews = HasThe8DayNews}},
    {"RegressionButton",
     "ID_Regression",
     "RegressionCarnivalUILogic",
     Regression,
     {.isDue = GetRegressionOpen, .hasNews = HasRegressionNews}},
    {"ReceiveThreeDayRewardButton",
     "ID_shouchong_santianmiaoshu",
     OnClickReceiveThreeDayReward,
     0,
     {.isDue = IsThreeDayRewardDue, .hasNews = HasThreeDayRewardNews}},
    {"DailyRechargeButton",
     "ID_DailyRechargeName",
     "DailyRechargeUILogic",
     MeiRiChongZhi,
     {.part = 70, .isDue = IsDailyRechargeDue, .hasNews = HasDailyRechargeNews}},
    {"FuLiButton", "ID_FuLi", OnClickFuLiButton, FuLi, {.part = 17, .hasNews = HasWelfareNews, .timeLeft = WeekCardTime}},
    {"LimitTimeGiftButton",
     "ID_MysteryName",
     OnClickLimitTimeGiftButton,
     LiBao,
     {.isDue = IsLimitTimeGiftDue, .hasNews = HasLimitTimeGiftNews, .timeLeft = LimitTimeGiftTime}},
    {"RechargeTipButton",
     "ID_FuLi",
     OnClickRechargeTipButton,
     RechargeTip,
     {.isDue = IsRechargeTipDue, .hasNews = HasRechargeTipNews, .seen = eChongZhiTiShi, .name = RechargeTipText}},
    {"ChainPackButton",
     "ID_ChainPackButtonName",
     "NewChainPackageFrameUILogic",
     XianShiLiBao,
     {.isDue = GetChainPackOpen, .hasNews = HasChainPackNews, .seen = eXianShiLiBao}},
    {"YaoJiangButton",
     "ID_YaoJiangButtonName",
     OnClickYaojiangButton,
     0,
     {.isDue = IsPlayerDrawDue, .hasNews = HasPlayerDrawNews}},
    {"ActivityNavigationButton",
     "ID_ActivityNavigation_Title",
     "ActivityNavigationUILogic",
     ActivityNavigation,
     {.isDue = IsNavigationDue, .hasNews = HasNavigationNews}},
    {"NewExchangeButton",
     "ID_NewExchange_MainBtnTxt",
     "FriendGiftItemsInfoLogic",
     0,
     {.isDue = IsNewExchangeDue, .hasNews = HasNewExchangeNews}},
    {"PeriodButton",
     "ID_StdPeriod_Linghangzhemiaoshu",
     OnClickPeriodActivityButton,
     0,
     {.isDue = IsPeriodDue, .hasNews = HasPeriodNews, .name = PeriodName}},

    // Battles
    {"CampFightButton",
     "ID_QuickUIJump_30",
     SendToServerCampBaseData,
     DuiKang,
     {.part = 22, .isDue = GetCampFightOpen, .hasNews = HasCampFightNews}},
    {"DiamondBattleButton", "ID_QuickUIJump_67", OnClickDiamondBattleButton, 0,
     {.isDue = IsDiamondBattleDue, .name = DiamondBattleName}},
    {"DianFengBattleButton",
     "ID_BattlePeaks_ac_Button",
     OnClickDianFengButton,
     0,
     {.isDue = IsPeakBattleDue, .hasNews = HasPeakBattleNews}},
    {"CupMatchSeasonButton",
     "ID_CupMatchSeason_MainBtnTxt",
     OnClickCupMatchSeasonButton,
     0,
     {.part = 83, .isDue = IsCupSeasonDue, .name = CupSeasonName}},
    {"TriggerGlobalPVEButton",
     "ID_TriggerGlobalPVEButton",
     OnClickTriggerGlobalPVEButton,
     0,
     {.isDue = IsSuddenBattleDue, .timeLeft = SuddenBattleTime}},
    {"EndLessPveButton",
     "ID_EndLessPveButtonName",
     OnClickEndLessPveButton,
     ShengCunZhan,
     {.part = 63, .hasNews = HasEndLessNews}},
    {"WorldBossButton",
     "ID_WorldBossButtonName",
     "WorldBossUILogic",
     FuncitonType::WorldBoss,
     {.part = 84, .isDue = IsWorldBossDue, .hasNews = HasWorldBossNews}},
    {"FestivaPVEButton", "ID_FestivaPVEButton", "FestivalPVEMainUILogic", FestivaPVE, {.isDue = IsFestivalBattleDue}},
    {"StrongestKingButton", "ID_StrongestKing", "KingStrongestMainUILogic", WangZhe, {.abroad = 36}},

    // Always there
    {"OneKeyButton", "ID_Friend_OneKeyReceive", "OneKeyUILogic", OneKey, {.isDue = IsOneKeyDue}},
    {"MilitarySuppliesRaffleAssemble",
     "ID_Sundrel_Dating_junxu",
     "MilitarySuppliesRaffleAssembleUILogic",
     0,
     {.hasNews = HasMilitarySuppliesNews}},
    {"BtnGuideShipSelect", "ID_Guide_BtnGuideShipSelect", "GuideSelectShipUILogic", 0, {.part = 100}},
    {"HandBookButton",
     "ID_HandBook",
     "HandBookUILogic",
     HandBook,
     {.isDue = IsHandBookDue, .hasNews = HasHandBookNews}},
    {"SecretaryButton",
     "ID_MainUI_Secretary",
     "SecretaryUILogic",
     Secretary,
     {.part = 101, .isDue = [] { return GetIsFunctionUnlock(Secretary); }}},
    {"BtnAdviser", "ID_QuickUIJump_68", OnClickAdviserButton, 0, {.isDue = IsAdviserDue}},
    {"BattleLabMainButton",
     "ID_BattleLabMainTitle",
     OnClickBattleLabMainButton,
     0,
     {.isDue = IsBattleLabDue, .hasNews = HasBattleLabNews}},
    {"ZhuJianButton",
     "ID_CastingShip",
     "CastingShipMainUILogic",
     ZhuJian,
     {.isDue = IsCastingDue, .hasNews = HasCastingNews}},
    {"MemberRecruitButton", "ID_MemberRecruit_1", "MemberRecruitUILogic", MemberRecruit},
    {"ComposeButton", "ID_StorageCompose_CLHC1", OnClickComposeButton, CaiLiaoDuiHuan},
    {"SmallGameButton", "ID_SmallGameButton", OnClickSmallGameButton, ZhanBei, {.hasNews = HasSmallGameNews}},
    {"MedalWallButton", "ID_MedalHonorWallStart", "MedalWallUILogic", MedalWall},
    {"MunitionStoreButton",
     "ID_StdMunitionStore_miaoshu001",
     "ArmsDealerUILogic",
     MunitionStore,
     {.hasNews = HasArmsDealerNews}},
    {"BourseButton", "ID_Bourse", "BourseMainUILogic", Bourse, {.isDue = CanBourseOpen}},
    {"WebShopButton", "ID_WebShopTitle", OnClickShowWebShop, 0, {.isDue = IsWebShopDue}},
    {"FleetRecruitInviteList",
     "ID_jianduizhaomu027",
     "MemberInvitationUILogic",
     JianDui,
     {.isDue = IsGuildInvitationDue}},
    {"HelpButton", "ID_Help", "NewHelpUILogic", BangZhu, {.isDue = IsNoReview}},

    {"QuickChat", nullptr, "ChatMainUILogic", LiaoTian},

    // The corner
    {"ShowChatButton", nullptr, "ChatMainUILogic", LiaoTian, {.hasNews = HasChatNews}},
    {"ShowEmailButton", nullptr, "EmailUILogic", YouJian, {.hasNews = HasMailNews}},
    {"SettingButton", nullptr, "SettingLogic", SheZhi},
    {"UserInfo", nullptr, OnClickShowUserInfo, 0, {.hasNews = HasRoleTitleNews}},
    {"VIPButton", nullptr, OnClickVIPButton, 0, {.hasNews = HasVipNews}},

    // Into battle
    {"PlayButton", "ID_Main_StartBattle", OnClickPlayGame, 0, {.name = PlayButtonName}},
    {"TeamPlayButton", "ID_Team_InviteTitle", OnClickTeamPlayButton, ZuiDui},
};
// The span covers the whole table in the order of its rows, so a new row reaches callers without a
// change here. The table lives as long as the program, and callers may keep the span or references
// to its rows.
std::span<const LobbyEntry> LobbyEntries() { return kEntries; }

// All four conditions must hold, and the first that fails ends the test. isDue comes last, so a
// button hidden by its feature or by a switch never runs its rule, which may search tables or
// player data.
bool IsEntryVisible(const LobbyEntry& entry) {
  const EntryRules& rules = entry.rules;
  // The feature is passed on even when it is 0, so rows without one rely on GetIsFunctionVisible
  // accepting 0. DailyRechargeButton, for example, needs its feature visible, switch 70 on and
  // IsDailyRechargeDue. LotteryButton, with 54 for abroad, skips that switch in the domestic area
  // but needs it on elsewhere.
  return GetIsFunctionVisible(entry.feature) && (!rules.part || GameUtil::IsFunctionActive(rules.part)) &&
         (!rules.abroad || GameUtil::IsDomesticArea() || GameUtil::IsFunctionActive(rules.abroad)) &&
         (!rules.isDue || rules.isDue());
}

// A row without the rule, such as PaintingButton, never has a red point. The answer takes no
// account of whether the button is visible or locked; a caller that counts news for shown buttons
// only must ask IsEntryVisible as well.
bool HasEntryNews(const LobbyEntry& entry) { return entry.rules.hasNews && entry.rules.hasNews(); }
bool IsEntryNew(const LobbyEntry& entry) {
  // Feature 0 is ruled out first, so rows such as PlayButton are never new. For the others both
  // must hold: the feature is unlocked, and its unlock effect is still to be shown.
  return entry.feature && GetIsFunctionUnlock(entry.feature) && GetIsShowUnlockEffect(entry.feature);
}

// Gives the first reason that applies: an unpublished part abroad comes before the player's rank.
// It only reports, and OpenEntry doesn't ask it, so the caller has to check for an empty text
// before opening.
std::string LobbyEntryLock(const LobbyEntry& entry) {
  // This is the switch for abroad, not rules.part. EndLessPveButton has part 63 but no abroad, so
  // it goes straight on to the rank.
  const int part = entry.rules.abroad;
  // Visibility asks IsFunctionActive and this asks IsFunctionFinished, so a button abroad can be
  // shown and still be locked. SkillButton does that while switch 7 is active but not finished.
  if (part && !GameUtil::IsDomesticArea() && !GameUtil::IsFunctionFinished(part)) return Localise("ID_WorkNotPublic");
  // Reached in the domestic area, for rows without a switch for abroad, and for parts that are
  // finished.
  return RankLock(entry.feature);
}

// Opens at once, without looking at visibility or lock; those belong to the caller.
void OpenEntry(const LobbyEntry& entry) {
  // The constructors of LeadsTo set either the function or the screen and leave the other null, so
  // exactly one branch fits a row. The cast to void drops the result of OpenByName and gives both
  // branches the same type.
  entry.leadsTo.open ? entry.leadsTo.open() : void(OpenByName(entry.leadsTo.screen));
  // Noted after the opening call, whatever came of it, since its result is dropped. MemberButton
  // adds eMember this way; rows that leave seen out hold kNever, which must not reach AddState
  // because it is no real state.
  if (entry.rules.seen != EntryRules::kNever) Datas<RedPontStateController>().AddState(entry.rules.seen);
}
