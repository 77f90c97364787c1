// Keeps the board game.
#include "handlers/worldmap/rich_man.h"

#include <cmath>

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/rich_man.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "net/codec/handlers.h"
#include "tables/StdRichManBoxCard.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_SOCIAL_RICH_MAN;

// Keeps the state of the board game in Datas<RichMan>() from the server's messages and sends the
// player's moves. A room message builds the board anew and a room report clears it; between them,
// smaller messages replace single squares, players, cards and dice. Handlers store first and
// notify or refresh the screens afterwards, and where a toast tells of a gain or loss, the old
// value is compared before it is lost. The Send functions leave the store alone, so a move takes
// effect here only through the messages that follow it.
inline namespace NetDataReceiver_Depot {
static RichMan& Game() { return Datas<RichMan>(); }
// Null while the player is not among those on the board, so callers test it before use.
static Ref<TPlayerInfo> Own() { return ValueAt(Game().RichManPlayerInfo, Datas<Player>().RoleId()); }

// Empties what belongs to one board: squares, players and reports. Dice, cards, scores and ranks
// are not touched and outlive it.
static void LeaveBoard() {
  Game().RichManGirdInfo.Clear();
  Game().RichManPlayerInfo.Clear();
  Game().RichManReports.clear();
}
// Changes the stored square in place; an id that is not on the board is ignored.
static void SetType(std::uint32_t grid, RichManGridType type) {
  if (const auto known = ValueAt(Game().RichManGirdInfo, grid)) known->GirdType = type;
}
// Of all starts and ends, the board shows the player's.
static void OnReceiveRICH_MAN_ROOM_INFO(const TSCM_RICH_MAN_ROOM_INFO& msg) {
  // The old board must go before the new one is filled in, or squares and players of the former
  // room would stay among the new ones.
  LeaveBoard();
  // Set directly and not through KeepDice, so entering a room shows no toast about dice. A message
  // without DiceInfo counts as no dice.
  Game().DiceCnt = msg.DiceInfo ? msg.DiceInfo->DiceCnt : 0;
  Game().DiceSetTime = msg.DiceInfo ? msg.DiceInfo->DiceSetTime : 0;
  for (const auto& item : msg.CardItemInfo) Game().RichManItemInfo[item->ItemStdId] = item->ItemCnt;
  for (const auto& player : msg.PlayerInfo) Game().RichManPlayerInfo[player->PlayerId] = player;
  for (const auto& grid : msg.GirdInfo) {
    // The map and the loop refer to the same square, so the type changed below is changed in the
    // store too.
    Game().RichManGirdInfo[grid->GirdId] = grid;
    if (grid->GirdType == RichManGridType_StartPoint || grid->GirdType == RichManGridType_EndPoint)
      grid->GirdType = RichManGridType_Normal;
  }
  // Has to follow both loops: Own() needs the players, and the squares must all be present and
  // reset. If squares 3 and 40 both come as starts and the player's BirthStartId is 40, the loop
  // makes both normal and this step turns 40 back into a start.
  if (const auto own = Own()) {
    SetType(own->BirthStartId, RichManGridType_StartPoint);
    SetType(own->BirthEndId, RichManGridType_EndPoint);
  }
  OnDelegateReceiveRICH_MAN_ROOM_INFO_Success();
}
// The board is cleared before listeners are told, so what they want to show of the finished game
// has to come from the message.
static void OnReceiveRICH_MAN_ROOM_REPORT(const TSCM_RICH_MAN_ROOM_REPORT& msg) {
  LeaveBoard();
  OnDelegateReceiveRICH_MAN_ROOM_REPORT_Success(msg);
}

// Shared by the throw and the recovery. Without DiceInfo the stored dice stay as they are and no
// toast appears.
static void KeepDice(const Ref<TDiceInfo>& dice) {
  if (!dice) return;
  // The difference is taken before the count is overwritten, and the cast makes it signed: going
  // from 5 dice to 3 gives -2, which shows ID_Info_UseDic with 2.
  const int gain = int(dice->DiceCnt - Game().DiceCnt);
  if (gain != 0) ShowToast(Localise(gain > 0 ? "ID_Info_GainDic" : "ID_Info_UseDic", std::abs(gain)));
  Game().DiceCnt = dice->DiceCnt;
  Game().DiceSetTime = dice->DiceSetTime;
}
static void OnReceiveRICH_MAN_THROW_DICE(const TSCM_RICH_MAN_THROW_DICE& msg) {
  KeepDice(msg.DiceInfo);
  // Not the number of dice left, which is in DiceInfo, but the message's own DiceCnt.
  OnDelegateReceiveRICH_MAN_THROW_DICESuccess(msg.DiceCnt);
}
static void OnReceiveRICH_MAN_DICE_RECOVER(const TSCM_RICH_MAN_DICE_RECOVER& msg) {
  KeepDice(msg.DiceInfo);
  OnDelegateReceiveRICH_DICE_RECOVER_Success();
}
static void OnReceiveRICH_MAN_DICE_PASS(const TSCM_RICH_MAN_DICE_PASS& msg) {
  Game().RichDicePass = msg;
  // The message is kept in any case, but cost and waiting time count only for a player on the
  // board. A room score of 100 with a cost of 30 becomes 70 at once; a later player message that
  // also says 70 then finds no change in it.
  if (const auto own = Own()) {
    own->RoomScore -= msg.CostScore;
    Game().WaitTime = msg.WaitTime;
  }
}
static void OnReceiveRICH_MAN_DICE_HINT(const TSCM_RICH_MAN_DICE_HINT& msg) {
  // One hint for each square: a newer one replaces the older.
  Game().RichManDiceHint[msg.GridId] = msg;
}

static void OnReceiveRICH_MAN_UPDATA_PLAYER_INFO(const TSCM_RICH_MAN_UPDATA_PLAYER_INFO& msg) {
  const TPlayerInfo& player = *msg.PlayerInfo;
  // Held on to before the entry is replaced, because the comparison below needs the former scores
  // and square.
  const Ref<TPlayerInfo> old = ValueAt(Game().RichManPlayerInfo, player.PlayerId);
  Game().RichManPlayerInfo[player.PlayerId] = msg.PlayerInfo;
  // A player not yet on the board is announced as created, and the update notification is left
  // out.
  if (!old) return OnDelegateReceiveRichManCreatePlayerSuccess(player.PlayerId);
  OnDelegateReceiveRICH_MAN_UPDATA_PLAYER_INFO_Success(player.PlayerId);
  const bool isScore = old->Score != player.Score || old->RoomScore != player.RoomScore;
  // The screens are refreshed only if a score changed while the player stayed on his square. From
  // 10 to 15 points on square 7 refreshes; with a move from 7 to 9 in the same message, only the
  // notification goes out.
  if (isScore && old->GridId == player.GridId) GameManager::UIManager().Reflesh();
}
static void OnReceiveRICH_MAN_UPDATA_GRID_INFO(const TSCM_RICH_MAN_UPDATA_GRID_INFO& msg) {
  Game().RichManGirdInfo[msg.GridInfo->GirdId] = msg.GridInfo;
  // The square is stored either way, but listeners are not told when the player himself is its
  // CardTouchOwner.
  if (ToText(msg.GridInfo->CardTouchOwner) != Datas<Player>().RoleId())
    OnDelegateReceiveRICH_MAN_UPDATA_GRID_INFO_Success(msg.GridInfo->GirdId);
}
static void OnReceiveRICH_MAN_USE_ITEM(const TSCM_RICH_MAN_USE_ITEM& msg) {
  OnDelegateReceiveRichManUSE_ITEMSuccess(msg);
}
static void OnReceiveRICH_MAN_CARD_ITEM_UPDATA(const TSCM_RICH_MAN_CARD_ITEM_UPDATA& msg) {
  // The exchange stores the new count and hands back the old one, so the store is right even if
  // the card is missing from the table and no toast can name it.
  const std::uint32_t old = std::exchange(Game().RichManItemInfo[msg.ItemInfo->ItemStdId], msg.ItemInfo->ItemCnt);
  const auto card = FindMetaData<StdRichManBoxCard>(int(msg.ItemInfo->ItemStdId));
  if (card && old != msg.ItemInfo->ItemCnt)
    ShowToast(Localise(old > msg.ItemInfo->ItemCnt ? "ID_CardUseTips" : "ID_CardDeduct", card->CardName));
  OnDelegateReceiveRichManCARD_ITEM_UPDATASuccess();
}
static void OnReceiveRICH_MAN_REPORT(const TSCM_RICH_MAN_LOG& msg) {   // one for each second
  // The first log with a given LogTime wins. Logs added earlier in this loop are checked as well,
  // so a time that occurs twice in one message is also kept once.
  for (const auto& log : msg.LogData)
    if (!FindBy(Game().RichManReports, &TlogData::LogTime, log->LogTime)) Game().RichManReports.push_back(log);
  OnDelegateReceiveRICH_MAN_REPORT_Success();
}
static void OnReceiveRICH_FIGHT_DATA(const TSCM_RICH_FIGHT_DATA& msg) { OnDelegateReceiveRICH_FIGHT_DATA_Success(msg); }

static void OnReceiveRICH_MAN_DICE_RAIN(const TSCM_RICH_MAN_DICE_RANK& msg) {
  const bool isAll = msg.Rank_Type == ERankType_All;
  // Rankings of another type are dropped whole.
  if (!isAll && msg.Rank_Type != ERankType_Period) return;
  // Rows are merged by RankId and the ranking is not cleared first, so a second page adds to the
  // first. The player's own row is also kept apart, by ranking type.
  for (const auto& row : msg.Row) {
    (isAll ? Game().RichManAllRank : Game().RichManPeriodRank)[row->RankId] = row;
    if (ToText(row->PlayerId) == Datas<Player>().RoleId()) Game().RichManSelfRank[msg.Rank_Type] = row;
  }
  // Listeners are told about the period ranking only; the overall one is stored silently.
  if (!isAll) OnDelegateReceiveRICH_MAN_Period_DICE_RAIN_Success();
}
static void OnReciveRICH_MANEscortError(const TSCM_RICH_MAN_ERROR& msg) { ShowErrorMsg(msg.Error); }

// Callers leave out a change of 0, which would otherwise read as a use of 0.
static std::string NewsOf(int change) {
  return Localise(change > 0 ? "ID_Info_GainNavigation" : "ID_Info_UseNavigation", std::abs(change));
}
static void OnReceiveRichDICE_SCORE(const TSCM_RICH_MAN_DICE_SCORE& msg) {
  const int old = std::exchange(Game().PlayerRichManGameScore, int(msg.Score));
  // An old score of -1 means that none is known yet, so the first one is stored without a toast.
  // After that, 100 to 130 shows a gain of 30.
  if (old != -1 && old != int(msg.Score)) ShowToast(NewsOf(int(msg.Score) - old));
  GameManager::UIManager().Reflesh();
}
static void OnReceiveRichRICHMAN_WEALTH(const PROTO_ROLE::TSM_CURRENCY_RICHMAN_WEALTH& msg) {
  constexpr int kItem = 2141;   // stands for that money
  // New amount minus old, with the new one stored in the same step. This happens even when the
  // toast below is held back because HaveArriveDepotSence is not set.
  const int gain = int(msg.currency) - std::exchange(Game().PlayerRichManWealth, int(msg.currency));
  if (gain != 0 && Datas<Player>().HaveArriveDepotSence) {
    ToastData toast{.mDesc = NewsOf(gain)};
    // Only a gain is marked Positive and shows the item with its number; a loss has just the text.
    if (gain > 0) {
      toast.mMsgType = Positive;
      toast.mItemToastData = ItemToastData{.itemId = kItem, .mNumber = gain};
    }
    ShowToast(toast);
  }
  GameManager::UIManager().Reflesh();
}

void OnSendToServerRICH_MAN_ROOM_ENTER(const std::string& role) { Send(CSM_RICH_MAN_ROOM_ENTER, {.szPlayerId = role}); }
void OnSendToServerRICH_MAN_ROOM_REPORT() { Send(CSM_RICH_MAN_ROOM_REPORT); }
void OnSendToServerRICH_MAN_THROW_DICE() { Send(CSM_RICH_MAN_THROW_DICE); }
void OnSendToServerRICH_MAN_DICE_RECOVER() { Send(CSM_RICH_MAN_DICE_RECOVER); }
void OnSendToServerRICH_MAN_BUY_DICE(std::uint32_t count) { Send(CSM_RICH_MAN_BUY_DICE, {.DiceCnt = count}); }
void OnSendToServerRICH_MAN_USE_ITEM(std::uint32_t item, std::uint32_t count, const List<std::string>& parameters) {
  Send(CSM_RICH_MAN_USE_ITEM, {.ItemInfo = TCardItemInfo{.ItemStdId = item, .ItemCnt = count},
                               .Itemparam = {parameters.begin(), parameters.end()}});
}
void OnSendToServerRICH_MAN_BUY_GRID(std::uint32_t grid) { Send(CSM_RICH_MAN_BUY_GRID, {.GridId = grid}); }
void OnSendToServerRICH_MAN_GRID_GIVE_UP(std::uint32_t grid) { Send(CSM_RICH_MAN_GRID_GIVE_UP, {.GridId = grid}); }
// The square travels in DiceId here, not in GridId as in the requests beside it.
void OnSendToServerRICH_MAN_GRID_DUE(std::uint32_t grid) { Send(CSM_RICH_MAN_GRID_DUE, {.DiceId = grid}); }
void OnSendToServerRICH_MAN_OCCUPY_AREAN(std::uint32_t arena, std::uint32_t camp) {
  Send(CSM_RICH_MAN_OCCUPY_AREAN, {.AreanId = arena, .CampNum = camp});
}
void OnSendToServerRICH_MAN_AREAN(std::uint32_t arena, std::uint32_t camp, int change) {
  Send(CSM_RICH_MAN_AREAN, {.AreanId = arena, .ChangeType = EAreanChangeType(change), .CampNum = camp});
}
void OnSendToServerRICH_MAN_GRID_SHOP(std::uint32_t goods, std::uint32_t count) {
  Send(CSM_RICH_MAN_GRID_SHOP, {.BuyId = goods, .BuyCnt = count});
}
// The answer may hold any part of a ranking; its handler keeps those of type ERankType_All and
// ERankType_Period.
void OnSendToServerRICH_MAN_DICE_RAIN(int ranking, std::uint32_t first, std::uint32_t last) {
  Send(CSM_RICH_MAN_DICE_RANK, {.Rank_Type = ERankType(ranking), .Rank_Start = first, .Rank_Stop = last});
}

// The names of message and handler differ in places: the LOG message goes to the REPORT handler
// and RANK to RAIN. The last entry belongs to PROTO_ROLE, hence its prefix.
const Handlers kRichMan{
    {SCM_RICH_MAN_ROOM_INFO, OnReceiveRICH_MAN_ROOM_INFO},
    {SCM_RICH_MAN_ROOM_REPORT, OnReceiveRICH_MAN_ROOM_REPORT},
    {SCM_RICH_MAN_THROW_DICE, OnReceiveRICH_MAN_THROW_DICE},
    {SCM_RICH_MAN_USE_ITEM, OnReceiveRICH_MAN_USE_ITEM},
    {SCM_RICH_MAN_UPDATA_PLAYER_INFO, OnReceiveRICH_MAN_UPDATA_PLAYER_INFO},
    {SCM_RICH_MAN_UPDATA_GRID_INFO, OnReceiveRICH_MAN_UPDATA_GRID_INFO},
    {SCM_RICH_MAN_DICE_RECOVER, OnReceiveRICH_MAN_DICE_RECOVER},
    {SCM_RICH_MAN_DICE_PASS, OnReceiveRICH_MAN_DICE_PASS},
    {SCM_RICH_MAN_DICE_HINT, OnReceiveRICH_MAN_DICE_HINT},
    {SCM_RICH_MAN_DICE_SCORE, OnReceiveRichDICE_SCORE},
    {SCM_RICH_MAN_CARD_ITEM_UPDATA, OnReceiveRICH_MAN_CARD_ITEM_UPDATA},
    {SCM_RICH_MAN_LOG, OnReceiveRICH_MAN_REPORT},
    {SCM_RICH_FIGHT_DATA, OnReceiveRICH_FIGHT_DATA},
    {SCM_RICH_MAN_DICE_RANK, OnReceiveRICH_MAN_DICE_RAIN},
    {SCM_RICH_MAN_ERROR, OnReciveRICH_MANEscortError},
    {PROTO_ROLE::SM_CURRENCY_RICHMAN_WEALTH, OnReceiveRichRICHMAN_WEALTH},
};
}
