// Games whose screens aren't built yet have no card.
#include "events/hall/SmallGameMainUILogic.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/guides/handbook.h"
#include "data/global/minigames/wish_pool.h"
#include "data/global/player/feature_unlocks.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WISHPOOL.h"
#include "tables/StdCapsule.h"
#include "tables/StdZhanbei.h"
#include "ui/common/QuickUI.h"
using namespace FunctionPreviewHelper;

const TemplateOf<SmallGameMainUILogic> kTemplate{"SmallGameMainFrame"};

static std::string Nothing() { return ""; }
static std::string WishPoints() {
  const auto& pool = Datas<WishPool>().WishPoolInfo;
  return pool ? Localise("ID_MainPromisePoolPoint", pool->WishValue) : "";
}
static bool IsHandbookOn() {
  const auto& handbook = Datas<Handbook>();
  return handbook.IsManualChapterUnlock(1) && !CheckManualPeriodOpen() && !handbook.IsManualFianlRewardRecived();
}

static const HallGame kGames[]{
    {"", JiangChi, "ID_JACKPOT_Entrance", "BonusJackpotUILogic", "vault", Nothing, GetJiangChiOpen},
    {"", YaoJiang, "ID_YaoJiangButtonName", "WheelOfFortureUILogic", "range_lucky",
     [] { return Localise("ID_WheelOfFortureTips1"); }, GetYaoJiangOpen},
    {"XuYuanChi", QiYuan, "ID_PromisePool", "PromisePoolFrameUILogic", "draw_104", WishPoints},
    {"", XinDong, "ID_HeartBeatLotteryText", "HeartBeatMainUILogic", "advert_carrier", Nothing},
    {"WorldBoss", WorldBoss, "ID_WorldBossTitle", "WorldBossUILogic", "mode_coop", Nothing},
    {"Digger", Digger, "ID_DiggerGame_Name", "SmallGameActivityDiggerUILogic", "game_island", Nothing},
    {"Daba", XingYunDaBa, "ID_LuckDaba", "SmallGameOilLotteryUILogic", "range_deck", Nothing},
    {"Factory", ZhanJianGongChang, "ID_SmallGameFcctoryTitle", "SmallGameFactoryUILogic", "salvage_sea", Nothing},
    {"Land", Land, "ID_DDZ_userDescribe_001", "LandMainUILogic", "game_land", Nothing},
    {"DianJin", MuJiJunZi, "ID_DianJin_GameName", "GoldExchangeUILogic", "pack_21", Nothing},
    {"MunitionStore", MunitionStore, "ID_StdMunitionStore_miaoshu001", "ArmsDealerUILogic", "junhs_zbrukou", Nothing},
    {"MemberRecruit", SmallGameMemberRecruit, "ID_SmallGameMemberRecruit", "MemberRecruitUILogic",
     "junhs_MemberRecruit", Nothing},
    {"MedalWall", SmallGameMedalWall, "ID_MedalHonorWallStart", "MedalWallUILogic", "MedalWallzhanbeitu", Nothing},
    {"MainLineTask", SmallGameMainTaskChain, "ID_TaskMainLine_MainTitle", "TaskChainUILogic", "MainLineTask", Nothing},
    {"HandBook", SmallGameHandBook, "ID_StdManualPage_headShouCe", "HandBookUILogic", "zhanbeiHandBook", Nothing,
     IsHandbookOn},
};

List<const HallGame*> GamesOf(Hall hall) {
  List<std::pair<int, const HallGame*>> games;
  for (const HallGame& game : kGames) {
    const auto row = FirstRow<StdZhanbei>([&](const StdZhanbei& card) { return ToText(card.Name) == game.card; });
    if ((!row || row->Open == 1) && game.isOn() && GetIsFunctionVisible(game.feature, int(hall)))
      games.push_back({row ? row->ID : 1000, &game});
  }
  std::stable_sort(games.begin(), games.end(), [](auto& a, auto& b) { return a.first < b.first; });
  List<const HallGame*> ordered;
  for (const auto& [_, game] : games) ordered.push_back(game);
  return ordered;
}

void SmallGameMainUILogic::ShowUI(const Any& param) {
  const int* hall = param.TryGet<int>();
  if (hall) mHall = Hall(*hall);
  Screen::ShowUI(param);
  SendToServerWishPoolInfo();
}
void SmallGameMainUILogic::ReloadDatas() {
  mTitle->text = Localise(mHall == Hall::Games ? "ID_SmallGameTitle" : "ID_SmallGameTitle2");
  const auto games = GamesOf(mHall);
  const auto machines = RowsWhere<StdCapsule>([&](const StdCapsule& machine) {
    return mHall == Hall::Draws &&
           IsInShowTime(Datas<Activities>().GetActivityEntryByActivityId(std::uint32_t(machine.ActivityID)));
  });
  mGames.Fill(games.size() + machines.size(), [&](GameCard& card, int i) {
    i < int(games.size()) ? card.Show(*games[i]) : card.Show(*machines[i - int(games.size())]);
  });
}
void SmallGameMainUILogic::GameCard::OnGo() {
  mGame ? void(OpenByName(mGame->screen)) : QuickUI::ShowQuickUI(QuickUI_GachaMachine, mMachine);
}
void SmallGameMainUILogic::GameCard::Show(const StdCapsule& machine) {
  mGame = nullptr, mMachine = machine.StdCapsuleID;
  mPicture->path = "Gui/Textures/" + machine.BGE;
  mName->text = machine.Name, mStatus->text = ToText(machine.Describe);
}
void SmallGameMainUILogic::GameCard::Show(const HallGame& game) {
  mGame = &game;
  mPicture->path = Format("Gui/Textures/{0}", game.picture);
  mName->text = Localise(game.name);
  mStatus->text = game.status();
}
