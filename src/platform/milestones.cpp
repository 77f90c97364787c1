// Whoever has brought players by adverts counts how far they come: sixty events, told to the platform. Each has a token
// in the services, `adjust.XinShou=abc123`; without one nothing is made.
#include <nlohmann/json.hpp>
#include <set>

#include "core/device/edition.h"
#include "core/device/services.h"
#include "core/lookups/match_modes.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "data/tables/shop_ids.h"
#include "engine/lang/json.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_GOLD_EXCHANGE_GAME.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "platform/heard.h"
#include "platform/milestones.h"
#include "platform/native_class.h"
#include "tables/StdDayTask.h"

namespace {
// Turns what happens in the game into named events for the platform. A happening is a Moment with
// a number and at times an item; Reach compares it with the rows of kMilestones, and Tell sends an
// event for each row that fits, if its token is there. Happenings come from the two public
// functions, from handlers of the servers' messages and from handlers of the player's own
// requests. Only the guide keeps a record of what it has told, in GuideUnderWay; the rest is told
// again whenever it happens again.
enum Moment {
  Guide,
  GuideSteps,
  FirstBattle,
  InRoom,
  Alone,
  InTeam,
  Recharge,
  ShopBuy,
  Recruit,
  Challenge,
  Minigame,
  Donation
};
// These numbers only have to agree between the rows of kMilestones and the calls of Reach; none is
// read from a message.
enum Minigames { HeartLottery = 1, Funding, Auction, GoldTrade, Range };
}
// Moves a kind up by one, so that kind 0 becomes item 1 and can be told from an item of 0, which
// fits any. Rows and callers must both go through it.
static constexpr std::uint32_t StepsOf(int kind) { return std::uint32_t(kind) + 1; }   // 0 is any
// Rows may share a moment and a number, and all that fit are told: a lone battle with map_mode 3
// tells both ZhanYi and JianDuiZhanYi. Each name is also the key of its token, so renaming one
// here parts it from its entry in the services.
static constexpr struct {
  Moment moment;
  std::uint32_t which;
  const char* name;
  std::uint32_t item = 0;                       // any
} kMilestones[] = {{Guide, 10000, "XinShou"},   // the first battle's lesson
                   {Guide, 1008, "YanFa"},      // research
                   {GuideSteps, 2, "XinShou", StepsOf(1)},
                   {GuideSteps, 5, "WuQiJiaoHuan", StepsOf(1)},
                   {GuideSteps, 10, "YanFa", StepsOf(0)},
                   {GuideSteps, 13, "JiaHaoYou", StepsOf(1)},
                   {FirstBattle, 0, "ZhanLingXinShou"},
                   {FirstBattle, 1, "ShouLie"},
                   {FirstBattle, 2, "JianMie"},
                   {InRoom, 0, "FangJian"},
                   {Alone, 1, "ChangGui"},   // by map_mode
                   {Alone, 2, "TianTi"},
                   {Alone, 3, "ZhanYi"},
                   {Alone, 3, "JianDuiZhanYi"},
                   {InTeam, 1, "ZuDuiChangGui"},
                   {InTeam, 2, "ZuDuiTianTi"},
                   {Recharge, 0, "ChongZhiGold45"},   // by kProducts
                   {Recharge, 1, "ChongZhiGold2250"},
                   {Recharge, 2, "ChongZhiGold225"},
                   {Recharge, 3, "ChongZhiGold900"},
                   {Recharge, 4, "ChongZhiGold4500"},
                   {Recharge, 5, "ChongZhiYueKa"},
                   {ShopBuy, ShopId::PointExchange, "ShangDianTuiJian"},   // by shop, and what is bought there
                   {ShopBuy, ShopId::VipSpecials, "ShangDianVIP"},
                   {ShopBuy, ShopId::Requisitions, "ShangDianChangGui1", 4000},
                   {ShopBuy, ShopId::Requisitions, "ShangDianChangGui10", 4001},
                   {ShopBuy, ShopId::Requisitions, "ShangDianBuJi1", 4002},
                   {ShopBuy, ShopId::Requisitions, "ShangDianBuJi10", 4003},
                   {ShopBuy, ShopId::DailyDeals, "WuZiZhongXin"},
                   {ShopBuy, ShopId::Materials, "CaiLiaoShangRen"},
                   {ShopBuy, ShopId::NewCaptains, "HouQinZhongXin"},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuXunYangChuan", 4167},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuXunYangWuQi", 4169},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuXunYangChengYuan", 4171},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuQuZhuChuan", 4173},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuQuZhuWuQi", 4175},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuQuZhuChengYuan", 4177},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuZhanLieChuan", 4179},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuZhanLieWuQi", 4181},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuZhanLieChengYuan", 4183},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuHangMuChuan", 4185},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuHangMuWuQi", 4187},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuHangMuChengYuan", 4189},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuQianTingChuan", 4191},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuQianTingWuQi", 4193},
                   {ShopBuy, ShopId::ChosenDraws, "JunXuQianTingChengYuan", 4195},
                   {ShopBuy, ShopId::Fleet, "JianDuiShangDian"},
                   {ShopBuy, ShopId::Honour, "RongYuDaTing"},
                   {ShopBuy, ShopId::Ladder, "JingJiShangDian"},
                   {ShopBuy, ShopId::RankSpecials, "DuanWeiShangDian"},
                   {ShopBuy, ShopId::FleetDraws, "JianDuiChouJiang"},
                   {Recruit, 30, "XinBingBuJie"},
                   {Challenge, 0, "JiXianTiaoZhan1"},   // by its place on the page
                   {Challenge, 1, "JiXianTiaoZhan2"},
                   {Challenge, 2, "JiXianTiaoZhan3"},
                   {Minigame, HeartLottery, "XinDongChouJiang"},
                   {Minigame, Funding, "XinDongZhongChou"},
                   {Minigame, Auction, "XinDongPaiMai"},
                   {Minigame, GoldTrade, "MuJiJunZi"},
                   {Minigame, Range, "XingYunDaBa"},
                   {Donation, 2006, "JianDuiJuanZengPuTong"},
                   {Donation, 2007, "JianDuiJuanZengGaoJi"}};

// {"token":"abc123","revenue":"6","currency":"USD"}; money only where some was paid
static void Tell(const char* name, const std::string& revenue = "", const std::string& currency = "") {
  static constexpr NativeClass kAdjust("com.games.Zunq.SDK.Adjust.AdjustSDKConnector");
  // Looked up anew for each event: "XinShou" asks for "adjust.XinShou".
  const std::string token = Services::Value(Format("adjust.{0}", name));
  if (token.empty()) return;
  // The ordered kind of JSON keeps the fields as they are added, the token first; the plain kind
  // would sort them by name.
  nlohmann::ordered_json event{{"token", token}};
  // Revenue decides for both fields: a currency without revenue is left out too.
  if (!revenue.empty()) {
    event["revenue"] = revenue;
    event["currency"] = currency;
  }
  kAdjust.Do("TrackEvent", JsonText(event));
}
// Without money the pack is empty and Tell takes its two empty defaults. With it, the revenue must
// come before the currency, as both are plain texts that could be swapped unnoticed.
template <class... Money>
static void Reach(Moment moment, std::uint32_t which = 0, std::uint32_t item = 0, const Money&... money) {
  // Goes through the whole table without stopping at the first match. The number must be equal, so
  // a 0 there is a value like others; only a row's item of 0 fits whatever is given. An item of 0
  // from the caller therefore reaches just the rows that name none.
  for (const auto& milestone : kMilestones)
    if (milestone.moment == moment && milestone.which == which && (milestone.item == 0 || milestone.item == item))
      Tell(milestone.name, money...);
}

namespace {
// Remembers one guide at a time, the latest.
struct GuideUnderWay : Facet {
  // Stands for no guide yet, so a guide numbered 0 wouldn't be told as begun.
  int number = 0;
  std::set<int> kinds;   // of its steps so far
};
}
// ReachGuide(10, 0) for a new guide finds no Guide row for 10, then tells YanFa by its step row;
// the same call again tells nothing. After another guide in between, guide 10 counts as new.
void ReachGuide(int guide, int kind) {   // it begins, or its steps of that kind do: they are told one by one
  auto& last = Datas<GuideUnderWay>();
  if (last.number != guide) {
    last.number = guide;
    // Must come before the insertion below, or a kind seen in the last guide would keep this one's
    // steps from being told.
    last.kinds.clear();
    Reach(Guide, std::uint32_t(guide));
  }
  // The insertion succeeds only for a kind that isn't in the set yet, which makes this once per
  // kind and guide.
  if (last.kinds.insert(kind).second) Reach(GuideSteps, std::uint32_t(guide), StepsOf(kind));
}
// The product only has to contain one of the texts; one that contains none is told nothing.
void ReachPurchase(const std::string& product, float price, const std::string& currency) {   // the first that fits
  // A place in this list is the number in the Recharge rows, so both must change together. The
  // order matters for the search as well: "tier5" is part of "tier50", so "tier50" has to be tried
  // first to give 1 and not 2.
  static constexpr const char* kProducts[] = {"tier1", "tier50", "tier5", "tier20", "tier60", "monthlycard"};
  for (std::uint32_t i = 0; i < std::size(kProducts); ++i)
    if (product.find(kProducts[i]) != product.npos) return Reach(Recharge, i, 0, ToText(price), currency);
}

// What the servers say

static void OnLoading(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle) {
  // A team is asked for first, then a room, and only a player with neither counts as alone. A
  // player in a team who is also in a room is thus told as InTeam.
  const Team& team = Datas<Team>();
  // Athletics gives 2, and whatever other mode the team has gives 1.
  if (team.IsTheTeam()) return Reach(InTeam, team.TeamInfo->Battle_Mode == emMatchMode_Athletics ? 2 : 1);
  Datas<BattleRoom>().RoomData ? Reach(InRoom) : Reach(Alone, battle.map_mode);
}
static void OnBattle() {
  // The count of fights as it stands when the battle starts: 0, 1 and 2 have rows, and from 3 on
  // Reach finds nothing.
  const auto battles =
      Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, WARSHIP::E_WARSHIP_TOTAL_FightCount);
  // Watching a battle of others doesn't count as one of the first.
  if (!Datas<Arena>().IsGameWatch) Reach(FirstBattle, std::uint32_t(battles));
}
// Told once the server confirms the purchase, and in one channel only. In the Requisitions shop
// item 4002 tells ShangDianBuJi1, while an item without a row there tells nothing; in the Fleet
// shop any item will do.
static void OnBought(const PROTO_SHOP::TSM_SHOP_BUY_SUCCESS& goods) {
  if (VeridaSDKTypeDefine::IsRavelundJapanChannel()) Reach(ShopBuy, goods.ShopID, goods.ItemID);
}
// Counts when the result arrives, whereas the other minigames count as soon as the player asks.
static void OnTraded(const PROTO_GOLD_EXCHANGE_GAME::TSM_EXCHANGE_RESULT&) { Reach(Minigame, GoldTrade); }
const Handlers kHeard{{PROTO_ARENA_LOADING::SM_LOADING_INFO, OnLoading},
                      {PROTO_SHOP::SM_SHOP_BUY_SUCCESS, OnBought},
                      {PROTO_GOLD_EXCHANGE_GAME::SM_EXCHANGE_RESULT, OnTraded}};
const Heard kBattles{{PROTO_ARENA_LOGIC::SM_START, OnBattle}};

// What the player asks for

template <Minigames game, class Body>
static void Play(const Body&) {
  // The message isn't read. Its type is left open so that one function serves the four different
  // requests in kSent.
  Reach(Minigame, game);
}
// Sees purchases in all shops, but only shop 30 has a Recruit row. It counts the request, before
// the server has answered.
static void Buy(const PROTO_SHOP::TCM_SHOP_BUY& goods) { Reach(Recruit, goods.ShopID); }
static void Donate(const PROTO_CLIENT_FLEET::TCM_DONATE& gift) { Reach(Donation, gift.id); }
// The request holds just the task's id, so the way to its place leads over the player's list, the
// table row and that row's type.
static void Claim(const PROTO_SPECIALTASK::TCM_SPECIALTASK_GETAWARD& ask) {
  const auto task = FindBy(Datas<Tasks>().ListSpecialTask, &PROTO_SPECIALTASK::stSpecialTask::id, ask.id);
  // The task may not be found; then number 0 is looked up instead of reading through a null.
  const auto row = FindMetaData<StdDayTask>(task ? int(task->stdid) : 0);
  if (!row) return;
  const auto page = Datas<Tasks>().GetSpecialTaskByType(row->TaskType);
  // Places count from 0: the second task on the page gives 1 and tells JiXianTiaoZhan2, and a
  // fourth one gives 3, which has no row.
  Reach(Challenge, std::uint32_t(std::find(page.begin(), page.end(), task) - page.begin()));
}
const Requested kSent[]{{PROTO_SHOP::CM_SHOP_BUY, Buy},
                        {PROTO_CLIENT_FLEET::CM_DONATE, Donate},
                        {PROTO_SPECIALTASK::CM_SPECIALTASK_GETAWARD, Claim},
                        {PROTO_GLOBAL_SHOP::CM_ASK_BUY, Play<HeartLottery>},
                        {PROTO_FINANCE_SHOP::CM_ASK_BUY, Play<Funding>},
                        {PROTO_SALE_SHOP::CM_ASK_BUY, Play<Auction>},
                        {PROTO_SHOOTING::CM_SHOOTING, Play<Range>}};
