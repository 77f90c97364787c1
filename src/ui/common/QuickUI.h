// Jumps to a screen from anywhere: buttons that lead to where something comes from, notices, links. The rules and the
// servers store a target as a key and perhaps a parameter: "1012_0|3", "82_11010".
#pragma once
#include <functional>
#include <string>

#include "engine/lang/any.h"

enum QuickUIType {
  QuickUI_Normal = 0,   // leads nowhere
  QuickUI_ChongZhi,
  QuickUI_MilitarySupplies,
  QuickUI_ZhuJieMian,
  QuickUI_QiangHua,
  QuickUI_CangKuWuQi,
  QuickUI_ChuanYuan,
  QuickUI_ShangCheng,
  QuickUI_MuJiJunZi,
  QuickUI_TiLiGouMai,
  QuickUI_TuZhuang,
  QuickUI_JiNeng,
  QuickUI_DayTask,
  QuickUI_RongYu,
  QuickUI_RenWu,
  QuickUI_HuoDong,
  QuickUI_ZuiQiangWanjia,
  QuickUI_ZuiQiangJianDui,
  QuickUI_GeRenSaiJi,
  QuickUI_JianDuiSaiJi,
  QuickUI_FenLei,
  QuickUI_YanFaShu,
  QuickUI_FirstRechanrge,
  QuickUI_FleetDonate,
  QuickUI_JunXu,
  QuickUI_Yaojiang,
  QuiickUI_XinDongChouJiang,
  QuiickUI_XinDongZhongChou,
  QuiickUI_XinDongPaiMai,
  QuiickUI_FuLi,
  QuiickUI_JueZhan,
  QuiickUI_ZhouKa,
  QuiickUI_YueKa,
  QuiickUI_XinShouKa,
  QuiickUI_RedPacketRank,
  QuiickUI_WinningRateRank,
  QuiickUI_ChengYuanKa,
  QuickUI_JunKu,
  QuickUI_GongGao,
  QuickUI_XinDong,
  QuickUI_WangZhe,
  QuickUI_JianDui,
  QuickUI_Email,
  QuickUI_RankList,
  QuickUI_Friend,
  QuickUI_Help,
  QuickUI_Setting,
  QuickUI_Territorial_Guild1,
  QuickUI_Territorial_Guild2,
  QuickUI_Territorial_Guild3,
  QuickUI_Territorial_Guild4,
  QuickUI_Territorial_Person1,
  QuickUI_Territorial_Person2,
  QuickUI_Territorial_Person3,
  QuickUI_Territorial_Person4,
  QuickUI_VIPShop,
  QuickUI_CaiLiaoShangRen,
  QuickUI_JunGongShangDian,
  QuickUI_JingJiShangDian,
  QuickUI_GuildShop,
  QuickUI_XingYunDaBa,
  QuickUI_CangKuFuPeiJian,
  QuickUI_PromisePool,
  QuickUI_PersionNavaport,
  QuickUI_ShipCollectRank,
  QuickUI_SocialPVE,
  QuickUI_CastShipFinishRank,
  QuickUI_DiamondBattle,
  QuickUI_Adviser,
  QuickUI_Pet,
  QuickUI_MatchModeSelect,
  QuickUI_SmallGameMain,
  QuickUI_MemberRecruit,
  QuickUI_PveCarrer,
  QuickUI_ShopMonday,
  QuickUI_WorldBoss,
  QuickUI_CastingShip,
  QuickUI_PrintLuckDraw,
  QuickUI_Commonder,
  QuickUI_PetHandBook,
  QuickUI_Research_Promote,
  QuickUI_GachaMachine,
  QuickUI_Specific_Ship,
  QuickUI_Specific_Pet_Book,
  QuickUI_Specific_Commonder,
  QuickUI_Specific_Paint,
  QuickUI_MonthCardShop,
  QuickUI_LiBao,
  QuickUI_ActivityBox,
  QuickUI_ShipScoreRank,
  QuickUI_ALLTuZhuang,
  QuiickUI_CarnivalActivity,
  QuickUI_BuJiShangDian,
  QuickUI_CangKu_Compose,
  QuickUI_StartBattle = 100,
  QuickUI_WebShopGoods,
  QuickUI_VIP,
  QuickUI_Gold,
  QuickUI_WeekCard,
  QuickUI_CompleteShipsHandBook,
  QuickUI_Breakaway,
  QuickUI_webshopGift_Navigation,
  QuickUI_CollectingShipsUpgrade,
  QuickUI_ActivitySmallGameFishing,
  QuickUI_ArenaItemSettings,
  QuickUI_ActivitySmallGameFishingGlobaRank,
  QuickUI_TaskChainUILogic,
  QuickUI_CollectingShipsUILogic,
  QuickUI_QuilletWXHelp,
  QuickUI_PeaksCombatRank,
  QuickUI_ObtainWarship,
  QuickUI_CurrencyExchange,
  QuiickUI_Building_Friend = 500,
  QuiickUI_Building_SpeedUp,
  QuiickUI_Building_YI_SHI_TING = 1001,
  QuiickUI_Building_BING_GONG_CHANG,
  QuiickUI_Building_CHUAN_WU,
  QuiickUI_Building_SHANG_HUI,
  QuiickUI_Building_WU_ZI_ZHONG_XIN,
  QuiickUI_Building_JUN_XIAO,
  QuiickUI_Building_HUA_GONG_CHANG = 1008,
  QuiickUI_HeadSkin,
  QuiickUI_StarMap,
  QuiickUI_UserInfo,
  QuickUI_BattleLab,
  QuickUI_GachaMachineShop,
  QuickUI_ThemeActivity_Warorder = 1016,
  QuickUI_RechargeLogin,
  QuickUI_OpenURL = 999999,
};

namespace QuickUI {
// The argument is a text, an int, what the screen itself takes, or none.
void ShowQuickUI(int key, const Any& argument = nullptr);
void ShowQuickUI(const std::string& jump);   // "key" or "key_parameter"; a key that is no number throws
bool HasQuickUI(int key);                    // it leads somewhere

// A task's "Go". Where "Claim" lay until now the first touch does nothing: he was taking prizes there.
void GoToTask(int key, const Any& argument = nullptr);
void GoToTask(const std::string& jump);

// What the button to it says: the place's name, perhaps one for just that parameter, "3,4".
std::string GetQuickUILoc(int jumpType, const std::string& jumpParam);

// The last jump that wasn't locked; 0: none since it was reset.
int QuickEnum();
void ResetQuickEnum();

// A screen says beside its class how it is jumped to:
//   const QuickUI::Jump kJump{QuickUI_ShangCheng, [](const Any& argument) { … }};
// jumps/openers.cpp has those that only open a screen by its name.
using Opener = std::function<void(const Any& argument)>;
void RegisteQuickUI(int key, Opener opener);   // the first one of a key counts
bool MayOpen(int feature);                     // of StdFunctionUnlock; else the player reads that it is locked
struct Jump {
  Jump(int key, Opener opener) { RegisteQuickUI(key, std::move(opener)); }
  Jump(int key, int feature, Opener opener)   // only once that feature is unlocked
      : Jump(key, [feature, opener](const Any& argument) {
          if (MayOpen(feature)) opener(argument);
        }) {}
};

// How openers read their argument. None is none; a text that is no number counts as 0.
int NumberIn(const Any& argument, int ifNone);
std::string TextIn(const Any& argument);
}
