// Where each jump leads. A screen gets its parameter as an int, if the table gives it one.
#include "ui/common/jumps/openers.h"

#include "core/doors/links.h"
#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/StdWarship.h"
#include "ui/common/purchases.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"

namespace {
// What of a jump's argument the screen gets; `number` is that of the table.
using Parameter = Any (*)(const Any& argument, int number);
Any None(const Any&, int) { return nullptr; }
Any AsIs(const Any& argument, int) { return argument; }
Any Always(const Any&, int number) { return number; }
Any NumberOr(const Any& argument, int number) { return QuickUI::NumberIn(argument, number); }
Any IntOr(const Any& argument, int number) { return argument.TryGet<int>() ? argument : Any(number); }
Any IntFrom(const Any& argument, int least) {   // smaller ones count as none
  const int* number = argument.TryGet<int>();
  return number && *number >= least ? argument : Any();
}
Any SortedRanking(const Any& argument, int number) {
  const int ranking = QuickUI::NumberIn(argument, number);
  return ranking == 17 || ranking == 23 ? ranking : number;   // the lists of diamonds spent and gold exchanged
}

// Features that must be unlocked
constexpr int kResearch = 1000, kCommanders = 1201, kPaintDraw = 10017, kPets = 21000;

struct Road {
  int key;
  const char* screen;
  Parameter parameter = None;
  int number = 0;
  int feature = 0;   // in StdFunctionUnlock; 0: none is asked for
};
constexpr Road kRoads[] = {
    {QuickUI_ChongZhi, "RechargeUILogic", NumberOr, 0},   // 0: diamonds, 1: black diamonds
    {QuickUI_ZhuJieMian, "DepotMainUILogic"},
    {QuickUI_ChuanYuan, "NewMemberMainUILogic", IntOr, 1},   // EWarShipType
    {QuickUI_MuJiJunZi, "GoldExchangeUILogic"},
    {QuickUI_TiLiGouMai, "BuyOilUILogic"},
    {QuickUI_TuZhuang, "ShipPaintingUILogic"},
    {QuickUI_JiNeng, "SkillUILogic", IntFrom, 1},
    {QuickUI_DayTask, "DayTaskUILogic"},
    {QuickUI_RenWu, "TaskUILogic", AsIs},
    {QuickUI_YanFaShu, "ResearchTreeUILogic", AsIs},
    {QuickUI_Yaojiang, "WheelOfFortureUILogic"},
    {QuiickUI_XinDongChouJiang, "HeartBeatLotteryUILogic"},
    {QuiickUI_XinDongZhongChou, "HeartBeatCrowdFundingUILogic"},
    {QuiickUI_XinDongPaiMai, "HeartBeatAuctionUILogic"},
    {QuiickUI_FuLi, "WelfareUILogic"},
    {QuiickUI_WinningRateRank, "WinningRateRankMainUILogic"},
    {QuickUI_JunKu, "DepotLotteryUILogic"},
    {QuickUI_GongGao, "GameNoticeUILogic"},
    {QuickUI_XinDong, "HeartBeatMainUILogic"},
    {QuickUI_WangZhe, "KingStrongestMainUILogic"},
    {QuickUI_Email, "EmailUILogic"},
    {QuickUI_Friend, "NewFriendUILogic"},
    {QuickUI_Help, "NewHelpUILogic"},
    {QuickUI_Setting, "SettingLogic"},
    {QuickUI_XingYunDaBa, "SmallGameOilLotteryUILogic", Always, 0},
    {QuickUI_PromisePool, "PromisePoolFrameUILogic"},
    {QuickUI_SocialPVE, "SocialPveUILogic", NumberOr, 1},
    {QuickUI_Adviser, "AdviserUILogic"},
    {QuickUI_Pet, "PetUILogic"},
    {QuickUI_SmallGameMain, "SmallGameMainUILogic", Always, 1},
    {QuickUI_MemberRecruit, "MemberRecruitUILogic"},
    {QuickUI_ShopMonday, "ShopMondayUILogic"},
    {QuickUI_WorldBoss, "WorldBossUILogic"},
    {QuickUI_CastingShip, "CastingShipMainUILogic"},
    {QuickUI_PrintLuckDraw, "PrintLuckDrawUILogic", None, 0, kPaintDraw},
    {QuickUI_Commonder, "CommanderListUILogic", None, 0, kCommanders},
    {QuickUI_MonthCardShop, "ShopUILogic", AsIs},
    {QuickUI_ALLTuZhuang, "ShipPaintingUILogic", AsIs},
    {QuickUI_CompleteShipsHandBook, "CompleteShipsHandBookUILogic"},
    {QuickUI_ActivitySmallGameFishing, "ActivityDrawUILogic", NumberOr, 0},
    {QuickUI_ArenaItemSettings, "ArenaItemSettingsUILogic", IntOr, 1},   // MATCH_MODE
    {QuickUI_TaskChainUILogic, "TaskChainUILogic"},
    {QuickUI_CollectingShipsUILogic, "CollectingShipsUILogic"},
    {QuiickUI_Building_Friend, "NavalPortBuildingFriendsUILogic"},
    {QuiickUI_HeadSkin, "HeadSkinUILogic"},
    {QuickUI_RechargeLogin, "RechargeLoginActivityUILogic"},

    // Rankings, by EClientRankTypeID
    {QuickUI_RankList, "RankMainUILogic"},
    {QuickUI_ZuiQiangWanjia, "RankMainUILogic", Always, 1},
    {QuickUI_ZuiQiangJianDui, "RankMainUILogic", Always, 2},
    {QuickUI_GeRenSaiJi, "RankMainUILogic", Always, 3},
    {QuickUI_JianDuiSaiJi, "RankMainUILogic", Always, 4},
    {QuickUI_FenLei, "RankMainUILogic", SortedRanking, 5},
    {QuiickUI_RedPacketRank, "RankMainUILogic", Always, 18},
    {QuickUI_ShipCollectRank, "RankMainUILogic", Always, 21},
    {QuickUI_ShipScoreRank, "RankMainUILogic", Always, 26},
};

void Go(const Road& road, const Any& argument) {
  if (road.feature && !FunctionPreviewHelper::GetIsFunctionUnlock(road.feature))
    return ShowToast(Localise("ID_QuickUI_Fail"));
  OpenByName(road.screen, road.parameter(argument, road.number));
}

// What needs more than to be opened, in features that aren't built yet: each has its QuickUI::Jump beside its screen
// then, and leaves this list.
struct Missing {
  int key;
  const char* what;
};
constexpr Missing kMissing[] = {
    {QuickUI_MilitarySupplies, "the supplies of type n, 1 unless told"},
    {QuickUI_JunXu, "the supplies of type n, 4 unless told"},
    {QuickUI_ShangCheng, "the shop's tab of shop n, 1 unless told"},
    {QuickUI_RongYu, "the shop's tab of shop 23, among those of contests"},
    {QuickUI_JingJiShangDian, "the shop's tab of shop 85, among those of contests"},
    {QuickUI_VIPShop, "the shop's tab of shop 88275"},
    {QuickUI_CaiLiaoShangRen, "the shop's tab of shop 4"},
    {QuickUI_JunGongShangDian, "the shop's tab of shop 8814"},
    {QuickUI_BuJiShangDian, "the shop's tab of shop 8899"},
    {QuickUI_HuoDong, "the activity centre at group|activity|second group"},
    {QuickUI_ActivityBox, "the activity centre at group 12"},
    {QuickUI_FirstRechanrge, "the welfare screen's tab of the first recharge"},
    {QuiickUI_YueKa, "the welfare screen's tab of month cards"},
    {QuiickUI_ZhouKa, "the welfare cards of tag 4"},
    {QuiickUI_XinShouKa, "the welfare cards of tag 2"},
    {QuiickUI_ChengYuanKa, "the welfare cards of tag 7"},
    {QuickUI_FleetDonate, "the guild's tab of donations"},
    {QuickUI_GuildShop, "the guild's tab of its shop"},
    {QuickUI_JianDui, "the guild's home"},
    {QuickUI_Territorial_Guild1, "ranking 20 at its tab 402"},
    {QuickUI_Territorial_Guild2, "ranking 20 at its tab 408"},
    {QuickUI_Territorial_Guild3, "ranking 20 at its tab 414"},
    {QuickUI_Territorial_Guild4, "ranking 20 at its tab 420"},
    {QuickUI_Territorial_Person1, "ranking 19 at its tab 405"},
    {QuickUI_Territorial_Person2, "ranking 19 at its tab 411"},
    {QuickUI_Territorial_Person3, "ranking 19 at its tab 417"},
    {QuickUI_Territorial_Person4, "ranking 19 at its tab 423"},
    {QuickUI_CastShipFinishRank, "ranking 22 of the cast ship that the int names"},
    {QuickUI_PersionNavaport, "the clouds between lobby and home port"},
    {QuickUI_PveCarrer, "the career map, after its areas were asked for"},
    {QuickUI_PetHandBook, "the pets' handbook"},
    {QuickUI_Specific_Pet_Book, "the pets' handbook at pet n"},
    {QuickUI_Research_Promote, "the research tree's promotions"},
    {QuickUI_GachaMachine, "capsule machine n, 1 unless told"},
    {QuickUI_GachaMachineShop, "the shop of capsule machine n, 1 unless told"},
    {QuickUI_Specific_Commonder, "the commanders, with commander n in the middle"},
    {QuickUI_Specific_Paint, "the paints at activity n"},
    {QuickUI_LiBao, "the gift packs of the ids in id|id or id,id"},
    {QuiickUI_CarnivalActivity, "the carnival that runs now"},
    {QuickUI_WebShopGoods, "the web shop at entrance|shop"},
    {QuickUI_VIP, "the VIP screen at level n, which opens when its state has come"},
    {QuickUI_WeekCard, "the week cards of the ids in id|id"},
    {QuickUI_Breakaway, "the breakaway activity n"},
    {QuickUI_webshopGift_Navigation, "the web shop's entrance n"},
    {QuickUI_CollectingShipsUpgrade, "the upgrade of a collection from old|next"},
    {QuickUI_ActivitySmallGameFishingGlobaRank, "the fishing ranking of group n"},
    {QuickUI_QuilletWXHelp, "the community's page"},
    {QuickUI_PeaksCombatRank, "the peak battle's ranking of the theme war that runs now"},
    {QuickUI_CurrencyExchange, "the currency exchange of activity n"},
    {QuiickUI_Building_SpeedUp, "the home port's quick speed-up"},
    {QuiickUI_Building_YI_SHI_TING, "the home port's building 1001"},
    {QuiickUI_Building_BING_GONG_CHANG, "the home port's building 1002"},
    {QuiickUI_Building_CHUAN_WU, "the home port's building 1003"},
    {QuiickUI_Building_SHANG_HUI, "the home port's building 1004"},
    {QuiickUI_Building_WU_ZI_ZHONG_XIN, "the home port's building 1005"},
    {QuiickUI_Building_JUN_XIAO, "the home port's building 1006"},
    {QuiickUI_Building_HUA_GONG_CHANG, "the home port's building 1008"},
    {QuiickUI_StarMap, "the star map, told that it was jumped to"},
    {QuiickUI_UserInfo, "the player's own profile"},
    {QuickUI_BattleLab, "the battle laboratory at state|ship type|officer"},
    {QuickUI_ThemeActivity_Warorder, "the theme's war order n, or the one that runs now"},
};

// Those with a way of their own
void OpenResearchOfChosenShip(const Any&) {
  OpenByName("ShipResearchBaseUILogic", Datas<Warships>().SelectPlayerShip());
}
void OpenResearchOfShip(const Any& argument) {
  int ship = 0;
  if (!TryParse(QuickUI::TextIn(argument), ship)) return LogError(Ui, "QuickUI_Specific_Ship par err");
  const Ref<AWarship> own = Datas<Warships>().GetWarship(ship);
  OpenByName("ShipResearchBaseUILogic", own ? own : AWarship::CreateDefaultWarship(ship, true, 0));
}
void OpenMatchModes(const Any& argument) {
  int mode = 0;
  if (!argument)
    OpenByName("MatchModeUILogic");
  else if (TryParse(QuickUI::TextIn(argument), mode))
    OpenByName("MatchModeUILogic", mode);
}
void StartBattle(const Any&) {   // the lobby presses its button once it is on top
  GameManager::UIManager().PopAllUIS();
  OpenByName("DepotMainUILogic");
}
void OpenDiamondBattle(const Any&) {
  const std::uint32_t open = GetDiamondBattleCurOpenedId(), battle = open ? open : GetDiamondBattleRecentOpenedId();
  battle ? void(OpenByName("DiamondBattleUILogic", int(battle))) : ShowToast(Localise("ID_eError_Activity_Closed"));
}
void ShowNewShip(const Any& argument) {
  const int* ship = argument.TryGet<int>();
  ShowGetWarShip(GetMetaData<StdWarship>(ship ? *ship : 11010));
}
void ExchangeGold(const Any&) { ShowQuickExchangeGoldDialog(0, 1); }
void OpenPage(const Any& argument) { OpenInBrowser(QuickUI::TextIn(argument)); }
}

const Dict<int, QuickUI::Opener>& UsualOpeners() {
  static const Dict<int, QuickUI::Opener> openers = [] {
    Dict<int, QuickUI::Opener> all{
        {QuickUI_QiangHua, OpenResearchOfChosenShip},
        {QuickUI_Specific_Ship, OpenResearchOfShip},
        {QuickUI_MatchModeSelect, OpenMatchModes},
        {QuickUI_StartBattle, StartBattle},
        {QuickUI_ObtainWarship, ShowNewShip},
        {QuickUI_DiamondBattle, OpenDiamondBattle},
        {QuickUI_Gold, ExchangeGold},
        {QuickUI_OpenURL, OpenPage},
    };
    for (const Road& road : kRoads) all.Add(road.key, [&road](const Any& argument) { Go(road, argument); });
    for (const Missing& missing : kMissing)
      all.Add(missing.key, [&missing](const Any&) { NOT_BUILT_YET(missing.what); });
    return all;
  }();
  return openers;
}
