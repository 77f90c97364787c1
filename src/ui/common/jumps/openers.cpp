// Where each of these jumps leads. A screen gets its parameter as an int, if the table gives it one.
#include "ui/common/jumps/openers.h"

#include "core/doors/toasts.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/ships/chosen_ship.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "ui/common/QuickUI.h"
#include "ui/common/ranking_kinds.h"

namespace {
// What of a jump's argument the screen gets; `number` is that of the table.
constexpr Road::Parameter None = nullptr;
// A missing argument stays missing here, as the table's number isn't used.
Any AsIs(const Any& argument, int) { return argument; }
Any Always(const Any&, int number) { return number; }
// Takes text as well: "3" becomes 3. The table's number steps in only when there is no argument.
Any NumberOr(const Any& argument, int number) { return QuickUI::NumberIn(argument, number); }
// Stricter than NumberOr: only an argument that is already an int gets through. Text, even "3",
// gives way to the table's number.
Any IntOr(const Any& argument, int number) { return argument.TryGet<int>() ? argument : Any(number); }
// The argument can choose between two rankings only. Any other number, or no argument, leads to
// the one in the table.
Any SortedRanking(const Any& argument, int number) {
  const int ranking = QuickUI::NumberIn(argument, number);
  return ranking == RankCommon::T_DianJin || ranking == RankCommon::T_GoldExChange ? ranking : number;
}

// An open battle goes first, then the one that GetDiamondBattleRecentOpenedId names; 0 means that
// there is neither.
std::uint32_t NextDiamondBattle() {
  const std::uint32_t open = GetDiamondBattleCurOpenedId();
  return open ? open : GetDiamondBattleRecentOpenedId();
}
Any DiamondBattle(const Any&, int) { return NextDiamondBattle(); }

// What must be open; the player reads why it isn't.
template <int kFeature>
bool IsUnlocked() {
  // With the feature as a template parameter, each instance is a plain function without arguments,
  // which fits the pointer in Road::mayOpen. A lambda that captures the feature wouldn't convert
  // to it.
  return QuickUI::MayOpen(kFeature);
}
// A battle that isn't open but is still named by the fallback counts too, so the toast appears
// only when both ids are 0.
bool HasDiamondBattle() {
  if (!NextDiamondBattle()) ShowToast(Localise("ID_eError_Activity_Closed"));
  return NextDiamondBattle();
}

// A row holds the key, the screen, the function that makes the parameter, the number for that
// function and the condition. What is left out takes Road's defaults, so a row of two values opens
// its screen without parameter or condition. The number works only through the function: with None
// it has no effect. QuickUI_SocialPVE, for example, passes 1 when it gets no argument and 2 when
// it gets "2", while a row with Always passes its own number whatever comes in.
constexpr Road kRoads[] = {
    {QuickUI_ChongZhi, "RechargeUILogic", NumberOr, 0},   // 0: diamonds, 1: black diamonds
    {QuickUI_ZhuJieMian, "DepotMainUILogic"},
    {QuickUI_ChuanYuan, "NewMemberMainUILogic", IntOr, 1},   // the cruisers
    {QuickUI_MuJiJunZi, "GoldExchangeUILogic"},
    {QuickUI_TiLiGouMai, "BuyOilUILogic"},
    {QuickUI_TuZhuang, "ShipPaintingUILogic"},
    {QuickUI_JiNeng, "SkillUILogic", NumberOr},
    {QuickUI_DayTask, "DayTaskUILogic"},
    {QuickUI_RenWu, "TaskUILogic", AsIs},
    {QuickUI_Yaojiang, "WheelOfFortureUILogic"},
    {QuiickUI_XinDongChouJiang, "HeartBeatLotteryUILogic"},
    {QuiickUI_XinDongZhongChou, "HeartBeatCrowdFundingUILogic"},
    {QuiickUI_XinDongPaiMai, "HeartBeatAuctionUILogic"},
    {QuiickUI_FuLi, "WelfareUILogic", AsIs},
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
    {QuickUI_DiamondBattle, "DiamondBattleUILogic", DiamondBattle, 0, HasDiamondBattle},
    {QuickUI_SocialPVE, "SocialPveUILogic", NumberOr, 1},
    {QuickUI_Adviser, "AdviserUILogic"},
    {QuickUI_Pet, "PetUILogic"},
    {QuickUI_SmallGameMain, "SmallGameMainUILogic", Always, 1},
    {QuickUI_MemberRecruit, "MemberRecruitUILogic"},
    {QuickUI_ShopMonday, "ShopMondayUILogic"},
    {QuickUI_WorldBoss, "WorldBossUILogic"},
    {QuickUI_CastingShip, "CastingShipMainUILogic"},
    {QuickUI_PrintLuckDraw, "PrintLuckDrawUILogic", None, 0, IsUnlocked<FunctionPreviewHelper::PrintDraw>},
    {QuickUI_Commonder, "CommanderListUILogic", None, 0, IsUnlocked<FunctionPreviewHelper::ZhiHuiGuan>},
    {QuickUI_ALLTuZhuang, "ShipPaintingUILogic", AsIs},
    {QuickUI_ArenaItemSettings, "ArenaItemSettingsUILogic", IntOr, 1},   // MATCH_MODE
    {QuickUI_TaskChainUILogic, "TaskChainUILogic"},
    {QuiickUI_Building_Friend, "NavalPortBuildingFriendsUILogic"},
    {QuiickUI_HeadSkin, "HeadSkinUILogic"},
    {QuickUI_RechargeLogin, "RechargeLoginActivityUILogic"},

    // Rankings
    {QuickUI_RankList, "RankMainUILogic"},
    {QuickUI_ZuiQiangWanjia, "RankMainUILogic", Always, RankCommon::T_Player_ID},
    {QuickUI_ZuiQiangJianDui, "RankMainUILogic", Always, RankCommon::T_Teams_ID},
    {QuickUI_GeRenSaiJi, "RankMainUILogic", Always, RankCommon::T_PersonSeason_ID},
    {QuickUI_JianDuiSaiJi, "RankMainUILogic", Always, RankCommon::T_TeamSeason_ID},
    {QuickUI_FenLei, "RankMainUILogic", SortedRanking, RankCommon::T_Sort_Kill_ID},
    {QuiickUI_RedPacketRank, "RankMainUILogic", Always, RankCommon::T_RedPacket_ID},
    {QuickUI_ShipCollectRank, "RankMainUILogic", Always, RankCommon::T_ShipCollect_ID},
    {QuickUI_ShipScoreRank, "RankMainUILogic", Always, RankCommon::T_ShipScore_ID},
};
}

// Searches from the top, so of two rows with the same key the later one would never be reached.
// The pointer leads into the constant table and stays valid for the whole run; it is null when no
// row has the key.
const Road* FindRoad(int key) {
  const auto road = std::find_if(std::begin(kRoads), std::end(kRoads), [=](const Road& one) { return one.key == key; });
  return road == std::end(kRoads) ? nullptr : road;
}
// The condition is asked before the parameter is made, and if it fails, nothing opens. Without a
// parameter function the argument is dropped and the screen gets an empty Any.
void Road::Go(const Any& argument) const {
  if (!mayOpen || mayOpen()) OpenByName(screen, parameter ? parameter(argument, number) : Any());
}
