// The board of voyages: a ring of spaces, dice, houses and their tolls, cards, and three rivals who play by themselves.
#include "data/global/records.h"
#include "data/global/worldmap/voyage_ring.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRichManBox.h"
#include "tables/StdRichManBoxCard.h"
#include "tables/StdRichManBoxShop.h"
#include "tables/StdRichManReward.h"
#include "tables/StdSLGRankingReward.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/rankings.h"
#include "tools/standin/servers/topics/worldmap/map_fights.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"

namespace standin::board_game {
using namespace PROTO_SOCIAL_RICH_MAN;
using Voyage::Param;

// Plays a dice game on a ring of spaces for one captain, with rivals moved by the computer. The
// whole state lies in the SCM_RICH_MAN_ROOM_INFO message that the room keeps, so handlers change
// it in place and then send the changed player or space. Enter fills the board and has to come
// before throws, purchases and cards, which look their player up in it. A throw leads through
// Walk, which sets off cards, takes the toll and then lets Arrive apply the space's own effect.
// Two events that run each second move the rivals and pay out the stores of captured forts. Finish
// turns the result into points and empties the board, but leaves throws and cards for the next
// voyage.
constexpr std::uint32_t kRivals = 3, kPoints = WARSHIP::ECurrencyType_RichMan_Score;
enum { Stopped = 1, MineHit, Anchored, Windy, Bombed };   // StdRichManBoxBuff

// Hands out the kept message itself, not a copy: a write here is already the new state. RoomId is
// 0 while no voyage runs, and the lists of players and spaces are empty then.
static TSCM_RICH_MAN_ROOM_INFO& Board(Room& room) { return room.Kept(SCM_RICH_MAN_ROOM_INFO); }
static void RefuseMove(Room& room, std::uint32_t error) { room.Send(SCM_RICH_MAN_ERROR, {.Error = error}); }
static Ref<TPlayerInfo> PlayerOf(Room& room, const std::string& role) {
  return FindBy(Board(room).PlayerInfo, &TPlayerInfo::PlayerId, role);
}
static Ref<TGirdInfo> GridOf(Room& room, std::uint32_t id) {
  return FindBy(Board(room).GirdInfo, &TGirdInfo::GirdId, id);
}
// Both ends can come up, so Dice(1, 6) is a common die. from must not exceed to.
static std::uint32_t Dice(std::uint32_t from, std::uint32_t to) {
  return std::uniform_int_distribution(from, to)(gChance);
}

const NumberName kVoyageLog{"voyage log"};
// Each entry has a second of its own.
static void Log(Room& room, EActionType type, const List<std::string>& words) {
  // Takes the present second, or the one after the last entry if that is later. Three entries
  // written at second 100 get 100, 101 and 102, and one written at 101 after them gets 103.
  auto& last = room.Number(kVoyageLog);
  last = std::max(last + 1, room.time());
  room.Send(
      SCM_RICH_MAN_LOG,
      {.LogData = {TlogData{.EType = type, .LogTime = std::uint32_t(last), .param = {words.begin(), words.end()}}}});
}
static void TellPlayer(Room& room, const Ref<TPlayerInfo>& player) {
  room.Send(SCM_RICH_MAN_UPDATA_PLAYER_INFO, {.PlayerInfo = player});
}
static void TellGrid(Room& room, const TGirdInfo& grid) {
  room.Send(SCM_RICH_MAN_UPDATA_GRID_INFO, {.GridInfo = grid});
}
static void TellScore(Room& room) { room.Send(SCM_RICH_MAN_DICE_SCORE, {.Score = AmountOf(room, kPoints)}); }
// Adds an empty record if the message has none, so callers can use the reference without a test.
static TDiceInfo& ThrowsOf(Room& room) {   // that he has left
  auto& dice = Board(room).DiceInfo;
  if (!dice) dice = TDiceInfo();
  return *dice;
}
static void TellDice(Room& room) {
  TDiceInfo& dice = ThrowsOf(room);
  // Starts the wait for the next free throw only if he is below the maximum and no wait is still
  // running. With a full stock the old time stays as it is, and Throw starts the wait once a throw
  // is spent.
  if (dice.DiceCnt < std::uint32_t(Param(ERichManParamID_GridRecoverMax)) && dice.DiceSetTime <= room.time())
    dice.DiceSetTime = std::uint32_t(room.time() + Param(ERichManParamID_GridRecoverTime));
  room.Send(SCM_RICH_MAN_DICE_RECOVER, {.DiceInfo = dice});
}

// Returns the stored count for reading and writing. Asking about a card that he never had adds an
// entry with 0 for it.
static std::uint32_t& Cards(Room& room, std::uint32_t card) {
  return FindOrAdd(Board(room).CardItemInfo, &TCardItemInfo::ItemStdId, {.ItemStdId = card}).ItemCnt;
}
static void ChangeCards(Room& room, std::uint32_t card, int by) {
  // A negative change becomes a large unsigned number, and the sum wraps round to the right
  // result: 5 cards and a change of -2 leave 3. The caller must have checked that he holds enough,
  // or the count wraps the other way.
  Cards(room, card) += std::uint32_t(by);
  room.Send(SCM_RICH_MAN_CARD_ITEM_UPDATA, {.ItemInfo = TCardItemInfo{card, Cards(room, card)}});
}

constexpr int kDice = 61;   // item_type
static bool AddThrows(Room& room, const StdItem_Stuff& die, std::uint32_t count) {
  // One item can be worth several throws: its first parameter is multiplied by the number of items
  // received.
  ThrowsOf(room).DiceCnt += Times(std::uint32_t(die.item_to_xxx_param1), count);
  TellDice(room);
  return true;
}
const Goods kThrows{kDice, AddThrows};

const NumberName kVoyageBegan{"voyage began"};
// With the cards and throws that he has left.
static void Begin(Room& room) {
  // The last space of the ring is also its length, as spaces are numbered from 1.
  const auto last = std::uint32_t(Voyage::LatticeCount());
  auto& board = Board(room);
  // Marks the voyage as running. Enter, BuyDice and Recover go by this number.
  board.RoomId = 1;
  // The old count is read before the record is replaced, so 3 throws left over are added to the
  // initial ones. Replacing the record also sets its recovery time to 0.
  ThrowsOf(room) = {.DiceCnt = ThrowsOf(room).DiceCnt + std::uint32_t(Param(ERichManParamID_GridInitCnt))};
  // Appends to the list, which relies on Finish having emptied it after the last voyage.
  for (const ServerRow& row : ServerList("shops/server/board")) board.GirdInfo.push_back(row.As<TGirdInfo>());
  const auto join = [&](const std::string& role, std::uint32_t place) {
    board.PlayerInfo.push_back(TPlayerInfo{.RoomId = 1,
                                           .PlayerId = role,
                                           .RoomScore = std::uint32_t(Param(ERichManParamID_InitRoomScore)),
                                           .GridId = place,
                                           .BirthStartId = 1,
                                           .BirthEndId = last});
  };
  // The captain has to join first: Rival picks its players from places 1 to 3 of the list and so
  // passes over him at place 0.
  join(room.role, 1);
  // Rivals start somewhere on spaces 1 to 9, and two may share one.
  for (std::uint32_t i = 1; i <= kRivals; ++i) join(Stranger(i).role_id, 1 + Dice(0, 8));
  constexpr std::uint32_t kFirst[] = {CardItemID_DicePoint, CardItemID_DicePoint, CardItemID_RoadBlock, CardItemID_Mine,
                                      CardItemID_UpGrade};
  // A card named twice in the list is counted twice, so he gets two of CardItemID_DicePoint. The
  // counts are raised without a message, since Enter sends the whole board afterwards.
  for (const std::uint32_t card : kFirst) ++Cards(room, card);
  // Finish puts this time into its report as the start of the voyage.
  room.Number(kVoyageBegan) = room.time();
}
// When he last entered or threw. Rival stops moving the others once this is too long ago.
const NumberName kVoyageSeen{"voyage seen"};
static void UnpackDice(Room& room) {   // that earlier versions left in his storage
  constexpr std::uint32_t kDie = 1500038;
  const std::uint32_t held = HeldOf(room, kDie);
  // Gives the dice anew only if the whole stack could be taken out, so none are doubled.
  if (held && TakeAll(room, {{kDie, held}})) Give(room, kDie, held);
}
static void Enter(Room& room) {
  UnpackDice(room);
  // Begins a voyage only when none is running. Entering again in the middle of one just sends the
  // board as it stands.
  if (!Board(room).RoomId) {
    Begin(room);
    Log(room, EActionType_GameStart, {room.role});
  }
  // Ends the walks of all players before the board goes out, so that it shows them standing.
  for (const auto& player : Board(room).PlayerInfo) player->WalkStatus = EWalkStatus_null;
  room.Number(kVoyageSeen) = room.time();
  room.Tell(SCM_RICH_MAN_ROOM_INFO);
  TellScore(room);
}

// Moves

static void Earn(TPlayerInfo& player, std::uint32_t points) { player.RoomScore += points; }
// Pays all or nothing, from RoomScore first and from Score for the rest. With a RoomScore of 30
// and a Score of 50, a price of 45 leaves 0 and 35; a price of 81 changes nothing and returns
// false.
static bool PayFrom(TPlayerInfo& player, std::uint32_t points) {
  if (player.RoomScore + player.Score < points) return false;
  const std::uint32_t first = std::min(player.RoomScore, points);
  player.RoomScore -= first;
  player.Score -= points - first;
  return true;
}
static void ClearCard(Room& room, const Ref<TGirdInfo>& grid, const Text& setOffBy = "") {
  // The number of who laid the card stays behind. SetOff reads it only after it has found a
  // matching card, and PutCard writes it anew with each card.
  grid->CardId = grid->CardCnt = grid->CardTimeOut = 0;
  grid->CardTouchOwner = setOffBy;   // his client shows it once he has arrived
  TellGrid(room, *grid);
  // The name is meant for this one message. Left in place, it would go out again with the next
  // change of the space.
  grid->CardTouchOwner = "";
}
const NumberName kCardLaidBy{"card on space {0} laid by"};   // his place among the players, from 1; 0: nobody
// Lays a card and remembers its owner by place: the captain is 1, the second rival 3. The role
// must be one of the players, because SetOff later looks up that place. Nothing is sent from here,
// so the callers tell the space afterwards.
static void PutCard(Room& room, const Ref<TGirdInfo>& grid, std::uint32_t card, const Text& role) {
  const auto& players = Board(room).PlayerInfo;
  const auto player = std::ranges::find_if(players, [&](const auto& one) { return one->PlayerId == role; });
  room.Number(kCardLaidBy, grid->GirdId) = player - players.begin() + 1;
  grid->CardId = card;
  grid->CardCnt = 1;
  grid->CardTimeOut = std::uint32_t(room.time() + Param(ERichManParamID_CardEffectExistTime));
}
// False: none lies there, or he has laid it himself.
static bool SetOff(Room& room, const Ref<TGirdInfo>& grid, std::uint32_t card, const Text& player) {
  // A space has room for a single card, so floors of a house, road blocks and mines share these
  // fields. The caller names the kind that it wants to set off.
  if (grid->CardId != card) return false;
  const auto place = std::size_t(room.Number(kCardLaidBy, grid->GirdId));
  const Text laidBy = place ? Board(room).PlayerInfo.at(place - 1)->PlayerId : Text();
  // The card stays where it is for whoever comes next.
  if (laidBy == player) return false;
  Log(room, EActionType_TouchCard, {ToText(player), ToText(laidBy), ToText(grid->GirdId), ToText(card)});
  ClearCard(room, grid, player);
  return true;
}
// Rivals have a purse for points only.
static bool PayIn(Room& room, TPlayerInfo& player, int currency, std::uint32_t price) {
  // Points come from the scores of the voyage, for rivals and captain alike.
  if (currency == int(kPoints)) return PayFrom(player, price);
  // In other currencies a rival counts as having paid though nothing is taken from him; the
  // captain pays from his real purse.
  return player.PlayerId != room.role || Pay(room, std::uint32_t(currency), price);
}
static void PayToll(Room& room, TPlayerInfo& player, TGirdInfo& grid) {
  const auto box = GetMetaData<StdRichManBox>(int(grid.GirdType));
  const auto card = GetMetaData<StdRichManBoxCard>(CardItemID_UpGrade);
  const auto owner = PlayerOf(room, grid.GirdOwner);
  // The toll is drawn anew for each visit, between the lowest and highest cost of this kind of
  // space.
  std::uint32_t toll = Dice(std::uint32_t(box->RoomCostMin), std::uint32_t(box->RoomCostMax));
  // Each floor adds a share in ten-thousandths. A toll of 200 with 2 floors and a CardParam_2 of
  // 5000 grows by 200 * 2 * 5000 / 10000 = 200, to 400. The division comes last so that small
  // tolls don't round down to nothing too early.
  if (grid.CardId == CardItemID_UpGrade) toll += toll * grid.CardCnt * std::uint32_t(card->CardParam_2) / 10000;
  std::uint32_t wait = 0;
  const int currency = Voyage::CurrencyOf(box->IsUsePoint, box->PassConsumeType);
  const bool isInPoints = currency == int(kPoints);
  if (!PayIn(room, player, currency, toll)) {   // he works for the rest
    // From here on the toll is what he really paid: all his points, or 0 in another currency. The
    // owner, the income of the space and the log all use this reduced number.
    toll = isInPoints ? player.RoomScore + player.Score : 0;
    wait = 60;
    // The sum above has to be taken before the scores are emptied.
    if (isInPoints) player.RoomScore = player.Score = 0;
    // Replaces his whole list of buffs, including a mine that he has just hit on this space.
    player.BuffInfo = {TBuffInfo{Anchored, std::uint32_t(room.time()) + wait, grid.GirdId}};
  }
  // The owner can be missing from the list of players; then the toll goes to nobody.
  if (owner && isInPoints) Earn(*owner, toll);
  // This Earn is the one of the purse outside, not the one above that adds to RoomScore. Rivals
  // have no such purse, so only the captain is credited.
  if (owner && !isInPoints && owner->PlayerId == room.role) standin::Earn(room, std::uint32_t(currency), toll);
  grid.OwnerIncome += toll;
  if (player.PlayerId == room.role)
    room.Send(SCM_RICH_MAN_DICE_PASS, {.GridId = grid.GirdId, .CostScore = toll, .WaitTime = wait});
  Log(room, EActionType_PassScore,
      {ToText(grid.GirdOwner), ToText(grid.GirdId), ToText(toll), ToText(player.PlayerId)});
  if (owner) TellPlayer(room, owner);
  TellGrid(room, grid);
}
static void GiveFrom(Room& room, const TGirdInfo& grid, const std::string& role, const Row<StdRichManReward>& reward) {
  // Finds of rivals are logged as well, but the goods themselves go only to the captain.
  Log(room, EActionType_GetItem, {ToText(grid.GirdId), role, ToText(reward->ID)});
  if (role != room.role) return;
  GiveAll(room, reward, "Reward", "Rewardnum");
  // A reward may carry a card of this game besides its usual goods; 0 means none.
  if (reward->RichManCardOnly) ChangeCards(room, std::uint32_t(reward->RichManCardOnly), reward->RichManCardOnlyValue);
}
static void Find(Room& room, const TPlayerInfo& player, const TGirdInfo& grid) {
  const auto rewards = EveryRow<StdRichManReward>();
  // Every row of the table is equally likely. The table must not be empty, or the upper end would
  // wrap round.
  const auto& reward = rewards[Dice(0, std::uint32_t(rewards.size()) - 1)];
  if (player.PlayerId == room.role && grid.GirdType == RichManGridType_Special)   // clients show no others
    room.Send(SCM_RICH_MAN_DICE_HINT, {.GridId = grid.GirdId,
                                       .GridType = grid.GirdType,
                                       .PropType = EPropType_Reward,
                                       .PropId = std::uint32_t(reward->ID)});
  GiveFrom(room, grid, player.PlayerId, reward);
}
static void Arrive(Room& room, TPlayerInfo& player, const TGirdInfo& grid) {
  const auto now = std::uint32_t(room.time());
  switch (grid.GirdType) {
    case RichManGridType_Question:
    case RichManGridType_Task:
    case RichManGridType_Special: return Find(room, player, grid);
    // Holds him for 30 seconds, during which IsHeld stops his throws.
    case RichManGridType_Punishment: player.BuffInfo = {TBuffInfo{Anchored, now + 30, grid.GirdId}}; return;
    case RichManGridType_Buff:   // one more throw
      // The buff is due at once, so IsHeld doesn't count it, and the next walk removes it. A rival
      // gets the buff but no throw, since rivals don't spend any.
      player.BuffInfo = {TBuffInfo{Windy, now, grid.GirdId}};
      if (player.PlayerId == room.role) {
        ++ThrowsOf(room).DiceCnt;
        TellDice(room);
      }
      return;
    default: return;
  }
}
// Moves a player one space at a time, because a road block can stop him on the way. steps must be
// at least 1: the space on which he ends is only known from the loop. Used for the captain and the
// rivals alike.
static void Walk(Room& room, const Ref<TPlayerInfo>& player, std::uint32_t steps) {
  Ref<TGirdInfo> grid;
  std::uint32_t walked = 0;
  for (; walked < steps; ++walked) {
    player->GridId = std::uint32_t(Voyage::GetNextLatticeID(int(player->GridId), false));
    grid = GridOf(room, player->GridId);
    // Makes this step the last one. With a throw of 5 and a block on the second space, walked is 1
    // and steps becomes 2, so he stops there with 2 steps counted.
    if (SetOff(room, grid, CardItemID_RoadBlock, player->PlayerId)) steps = walked + 1;
  }
  player->WalkCnt += walked;
  // Score grows with the spaces really walked, not with the points thrown.
  player->Score += walked * std::uint32_t(Param(ERichManParamID_AddScore));
  player->WalkStatus = EWalkStatus_front;
  // Old buffs go before the landing adds new ones; otherwise one that is due at once would be lost
  // before the player is told.
  std::erase_if(player->BuffInfo, [&](auto& buff) { return buff->BuffDueTime <= room.time(); });
  // Mines work only where he stops, unlike road blocks, which also work on the way.
  if (SetOff(room, grid, CardItemID_Mine, player->PlayerId))
    player->BuffInfo = {TBuffInfo{MineHit, std::uint32_t(room.time()) + 30, grid->GirdId}};
  const bool isRoom = Voyage::IsOfKind(*grid, RichManGridType_Room);
  // Houses without an owner and his own cost nothing.
  if (isRoom && !ToText(grid->GirdOwner).empty() && grid->GirdOwner != player->PlayerId) PayToll(room, *player, *grid);
  Arrive(room, *player, *grid);
  // Comes last so that a single message carries his place, scores and buffs after all effects.
  TellPlayer(room, player);
}
static bool IsHeld(Room& room, const TPlayerInfo& player) {
  // A buff that is due this very second no longer holds him.
  return AnyOf(player.BuffInfo, [&](auto& buff) { return buff->BuffDueTime > room.time(); });
}
// The points that a CardItemID_DicePoint card has set for his next throw; 0 leaves it to chance.
const NumberName kWantedDie{"wanted die"};
static void Throw(Room& room) {
  const auto player = PlayerOf(room, room.role);
  if (!player) return RefuseMove(room, PROTO_ERROR::eError_RichMan_PlayerNotHaveRoom);
  if (IsHeld(room, *player)) return RefuseMove(room, PROTO_ERROR::eError_RichMan_IsStay);
  TDiceInfo& dice = ThrowsOf(room);
  if (!dice.DiceCnt) return RefuseMove(room, PROTO_ERROR::eError_RichMan_DiceCntNotEnough);
  // Reads the wish and clears it in one step, so it serves one throw. This comes after all
  // refusals, which therefore don't use it up.
  const auto wanted = std::uint32_t(std::exchange(room.Number(kWantedDie), 0));
  const std::uint32_t points = wanted ? wanted : Dice(1, 6);
  --dice.DiceCnt;
  // Starts the wait for a free throw only if none is running, so that throwing often doesn't put
  // it off.
  if (!dice.DiceSetTime) dice.DiceSetTime = std::uint32_t(room.time() + Param(ERichManParamID_GridRecoverTime));
  room.Number(kVoyageSeen) = room.time();
  // Goes out before Walk, so the client hears the points before their effects.
  room.Send(SCM_RICH_MAN_THROW_DICE, {.DiceCnt = points, .DiceInfo = dice});
  Walk(room, player, points);
}

// Houses

static bool Take(Room& room, TPlayerInfo& player, const Ref<TGirdInfo>& grid) {   // false: he can't pay
  const auto box = GetMetaData<StdRichManBox>(int(grid->GirdType));
  // The price is taken before anything on the space changes, so a failed purchase leaves no trace.
  if (!PayIn(room, player, Voyage::CurrencyOf(box->IsUseScore, box->BuyType), std::uint32_t(box->BuyValue)))
    return false;
  grid->GirdOwner = player.PlayerId;
  grid->OwnerIncome = 0;
  // The house is his only until this time; Due frees it afterwards.
  grid->GridBuyTime = std::uint32_t(room.time() + box->PropertyRights);
  TellGrid(room, *grid);
  Log(room, EActionType_BuyGrid, {ToText(player.PlayerId), ToText(grid->GirdId)});
  return true;
}
static void Buy(Room& room, const TCSM_RICH_MAN_BUY_GRID& ask) {
  const auto player = PlayerOf(room, room.role);
  const auto grid = GridOf(room, ask.GridId);
  // He can buy only the house on which he stands now.
  if (!player || !grid || player->GridId != ask.GridId || !Voyage::IsOfKind(*grid, RichManGridType_Room))
    return RefuseMove(room, PROTO_ERROR::eError_RichMan_CannotBuy);
  if (!ToText(grid->GirdOwner).empty()) return RefuseMove(room, PROTO_ERROR::eError_RichMan_HaveOwnerDice);
  // Counts each space in his name, captured forts included.
  const auto held = Where(Board(room).GirdInfo, [&](auto& one) { return one->GirdOwner == room.role; }).size();
  if (held >= std::size_t(Param(ERichManParamID_MyGridMax)))
    return RefuseMove(room, PROTO_ERROR::eError_RichMan_MyGridIsMax);
  if (!Take(room, *player, grid)) return RefuseMove(room, PROTO_ERROR::eError_RichMan_RoomScoreNOtEnough);
  player->WalkStatus = EWalkStatus_null;
  TellPlayer(room, player);
}
// Takes the owner, his time and his income away. Floors vanish with the owner, while a mine or
// road block stays for the next visitor.
static void Free(Room& room, const Ref<TGirdInfo>& grid) {
  grid->GirdOwner = "";
  grid->GridBuyTime = grid->OwnerIncome = 0;
  if (grid->CardId == CardItemID_UpGrade) grid->CardId = grid->CardCnt = 0;
  TellGrid(room, *grid);
}
// Lets him drop a space of his own before its time is up. Nothing of the price comes back.
static void GiveUp(Room& room, const TCSM_RICH_MAN_GRID_GIVE_UP& ask) {
  const auto grid = GridOf(room, ask.GridId);
  if (!grid || grid->GirdOwner != room.role) return RefuseMove(room, PROTO_ERROR::eError_RichMan_GridInfoError);
  Free(room, grid);
  Log(room, EActionType_Grid_Give_Up, {room.role, ToText(ask.GridId), ""});
}
static void Due(Room& room, const TCSM_RICH_MAN_GRID_DUE& ask) {
  // The number of the space arrives in DiceId.
  const auto grid = GridOf(room, ask.DiceId);
  if (!grid) return;
  // The client asks, but the clock here decides. A time of 0 means that there is nothing to run
  // out. House and card are checked apart, so one request can end both.
  if (grid->GridBuyTime && grid->GridBuyTime < room.time()) Free(room, grid);
  if (grid->CardTimeOut && grid->CardTimeOut < room.time()) ClearCard(room, grid);
}

// Forts: a captain of the computer holds each until it is taken. They send stores every hour.
const NumberName kNextStores{"next stores of fort {0}"};
constexpr std::int64_t kHour = 3600;
// Builds the attacker from his saved team of that number. Without such a team the result has
// commander 0 and no ships, and Attack counts a side without units as beaten.
static TFightRole OwnTeam(Room& room, std::uint32_t number) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  const auto teams =
      FindBy(room.Kept(SCM_COUNTRY_TEAMDATA).TeamDataTypeList, &TCltTeamDataType::TeamType, ETeamRichMan);
  const auto team = teams ? FindBy(teams->TeamDataList, &TCltTeamData::TeamIndex, number) : nullptr;
  List<std::uint32_t> ships;
  if (team)
    for (const auto& ship : team->FightWarshipList) ships.push_back(ship->WarshipStdId);
  return FighterOf(room, team ? team->CommandID : 0, ships);
}
static void Attack(Room& room, const TCSM_RICH_MAN_AREAN& ask) {
  constexpr std::uint32_t kStars = 3, kReward = 4;   // StdRichManReward
  const auto grid = GridOf(room, ask.AreanId);
  if (!grid || !Voyage::IsOfKind(*grid, RichManGridType_Arean1) || grid->GirdOwner == room.role)
    return RefuseMove(room, PROTO_ERROR::eError_RichMan_GridInfoError);
  const auto country = std::uint32_t(Voyage::GetCountryID(int(ask.AreanId)));
  const TFightRole ours = OwnTeam(room, ask.CampNum), theirs = StrangeFighter(ask.AreanId, country, int(kStars));
  // No battle is fought: the stronger side wins, and a tie goes to the attacker.
  const bool isWon = !ours.FightUnits.empty() && StrengthOf(ours) >= StrengthOf(theirs);
  // Stores the fight with its result under a name, which the log and the client then get to look
  // it up.
  const std::string fight = RememberFight(room, ours, theirs, isWon);
  Log(room, EActionType_AreanAttack,
      {room.role, Stranger(ask.AreanId).role_id, ToText(ask.AreanId), fight, isWon ? "1" : "2", ToText(kReward),
       ToText(country)});
  room.Send(SCM_RICH_FIGHT_DATA, {.FightId = fight});
  if (!isWon) return;
  grid->GirdOwner = room.role;
  // The second entry is the number of the team that guards the fort; Occupy replaces it later.
  grid->Param = {0, ask.CampNum};
  // What the fort sends every hour; SendStores goes through this list.
  grid->ExtraReward = {TAreanRewarInfo{.RewardType = EAreanRewardType_Reward, .RewardStdId = kReward, .Cnt = 1}};
  grid->GridBuyTime = std::uint32_t(room.time() + Param(ERichManParamID_AreanOccupyTime));
  // The first stores come a full hour after the capture, and this overwrites the time left from an
  // earlier holding.
  room.Number(kNextStores, ask.AreanId) = room.time() + kHour;
  TellGrid(room, *grid);
}
static void SendStores(Room& room) {   // also while he is away
  for (const auto& grid : Board(room).GirdInfo) {
    if (grid->GirdOwner != room.role || !Voyage::IsOfKind(*grid, RichManGridType_Arean1)) continue;
    // Pays up to now, or up to the end of his holding if that has passed.
    const std::int64_t until = std::min<std::int64_t>(room.time(), grid->GridBuyTime);
    // A reference, so that the loop below moves the remembered time forward and no hour is paid
    // twice.
    std::int64_t& next = room.Number(kNextStores, grid->GirdId);
    if (!next) next = room.time() + kHour;
    // Catches up on all missed hours. With next at 3600 and until at 10900 it pays for 3600, 7200
    // and 10800 and leaves next at 14400.
    for (; next <= until; next += kHour)
      for (const auto& stores : grid->ExtraReward)
        GiveFrom(room, *grid, room.role, GetMetaData<StdRichManReward>(int(stores->RewardStdId)));
    // Frees the fort only after the last hours are paid, since Free clears the time that limits
    // them.
    if (grid->GridBuyTime < room.time()) Free(room, grid);
  }
}
static void Occupy(Room& room, const TCSM_RICH_MAN_OCCUPY_AREAN& ask) {
  const auto grid = GridOf(room, ask.AreanId);
  if (!grid || grid->GirdOwner != room.role) return RefuseMove(room, PROTO_ERROR::eError_RichMan_GridInfoError);
  // Changes only the team that guards the fort and keeps the first entry, or puts 0 there if the
  // list is empty.
  grid->Param = {grid->Param.empty() ? 0 : grid->Param[0], ask.CampNum};
  TellGrid(room, *grid);
}

// Cards

static bool CanPlayOn(Room& room, const StdRichManBoxCard& card, const TGirdInfo& grid) {
  const bool isHouse = Voyage::IsOfKind(grid, RichManGridType_Room), isOwn = grid.GirdOwner == room.role,
             hasFloors = grid.CardId == CardItemID_UpGrade;
  switch (card.ID) {
    // With a CardParam_1 of 3, a house that has 2 floors takes another, and one that has 3 is
    // refused.
    case CardItemID_UpGrade: return isHouse && isOwn && (!hasFloors || int(grid.CardCnt) < card.CardParam_1);
    case CardItemID_RobGrid:
    // Both need a house that belongs to somebody else.
    case CardItemID_Bomb: return isHouse && !isOwn && !ToText(grid.GirdOwner).empty();
    default: return !hasFloors;   // they would be lost
  }
}
// Carries out a card that Use has already checked and paid for: it relies on the space or the
// player being there. Returns the word for the log, which is the number of points for a theft.
// Changed spaces are sent by Use, changed targets from here.
static std::string PlayCard(Room& room, TPlayerInfo& me, std::uint32_t card,
                            const std::string& word) {   // what he is told
  const auto number = std::uint32_t(std::strtoul(word.c_str(), nullptr, 10));
  const auto grid = GridOf(room, number);
  const auto target = PlayerOf(room, word);
  switch (card) {
    // A wish outside the die is moved to its nearest side, and a word that is no number gives 1.
    case CardItemID_DicePoint: room.Number(kWantedDie) = std::clamp(number, 1u, 6u); break;
    case CardItemID_RoadBlock:
    case CardItemID_Mine: PutCard(room, grid, card, room.role); break;
    case CardItemID_RobGrid:
      // The floors stay and now serve the new owner, and his time starts afresh.
      grid->GirdOwner = room.role;
      grid->OwnerIncome = 0;
      grid->GridBuyTime = std::uint32_t(room.time() + GetMetaData<StdRichManBox>(int(grid->GirdType))->PropertyRights);
      break;
    case CardItemID_StealScore: {
      // A tenth, rounded down: 250 and 130 points lose 38. It can't exceed what the target has, so
      // the payment below always succeeds.
      const std::uint32_t loot = (target->RoomScore + target->Score) / 10;
      PayFrom(*target, loot);
      Earn(me, loot);
      TellPlayer(room, target);
      return ToText(loot);
    }
    case CardItemID_Stay:
      // Holds the target for 60 seconds in place of whatever buffs he had.
      target->BuffInfo = {TBuffInfo{Anchored, std::uint32_t(room.time()) + 60, 0}};
      TellPlayer(room, target);
      break;
    case CardItemID_Recover: me.BuffInfo.clear(); break;
    case CardItemID_Bomb:
      // Floors protect the owner: each bomb takes one, and only a house without any loses its
      // owner. The last floor also clears the card, since the space would otherwise still count as
      // built up.
      if (grid->CardId != CardItemID_UpGrade) {
        grid->GirdOwner = "";
        grid->GridBuyTime = grid->OwnerIncome = 0;
      } else if (--grid->CardCnt == 0)
        grid->CardId = 0;
      break;
    case CardItemID_UpGrade:
      // Has to come before CardId is set, which tells whether floors exist already. A mine or road
      // block on the space gives way to the first floor.
      grid->CardCnt = grid->CardId == card ? grid->CardCnt + 1 : 1;
      grid->CardId = card;
      // Floors don't run out, as Due passes over a time of 0.
      grid->CardTimeOut = 0;
      break;
    default: break;
  }
  return word;
}
static void Use(Room& room, const TCSM_RICH_MAN_USE_ITEM& ask) {
  const auto me = PlayerOf(room, room.role);
  const std::uint32_t card = ask.ItemInfo ? ask.ItemInfo->ItemStdId : 0;
  const auto row = FindMetaData<StdRichManBoxCard>(int(card));
  if (!me || !row || !Cards(room, card)) return RefuseMove(room, PROTO_ERROR::eError_RichMan_CardItemNotEnough);
  // Without a parameter the card is meant for himself.
  const std::string word = ask.Itemparam.empty() ? room.role : ToText(ask.Itemparam[0]);
  const bool isOnGrid = row->CardType == EUseItemType_Grid;
  const bool isOnPlayer = row->CardType == EUseItemType_Target || row->CardType == EUseItemType_Player;
  const auto grid = GridOf(room, std::uint32_t(std::strtoul(word.c_str(), nullptr, 10)));
  // All checks on the target come before any card is taken, so a refused card is not lost.
  if ((isOnGrid && (!grid || !CanPlayOn(room, *row, *grid))) || (isOnPlayer && !PlayerOf(room, word)))
    return RefuseMove(room, PROTO_ERROR::eError_RichMan_TargetDataError);
  if (card == CardItemID_Recover && !IsHeld(room, *me))
    return RefuseMove(room, PROTO_ERROR::eError_RichMan_CannotRecover);
  // If a wish is still waiting, another number costs no further card.
  const bool isOtherNumber = card == CardItemID_DicePoint && room.Number(kWantedDie);
  // A house with 2 floors takes 3 cards to rob.
  const std::uint32_t needed = card == CardItemID_RobGrid ? grid->CardCnt + 1 : !isOtherNumber;   // one for each floor
  if (Cards(room, card) < needed) return RefuseMove(room, PROTO_ERROR::eError_RichMan_CardItemNotEnough);
  ChangeCards(room, card, -int(needed));
  std::string struck = isOnPlayer ? word : isOnGrid ? ToText(grid->GirdOwner) : "";   // before the house changes hands
  if (struck.empty()) struck = room.role;
  if (isOnGrid && card != CardItemID_RobGrid) struck = word;   // the space itself
  const std::string told = PlayCard(room, *me, card, word);
  room.Send(SCM_RICH_MAN_USE_ITEM, {.ItemId = card,
                                    .UserPlayerId = room.role,
                                    .PlayerId = isOnPlayer ? word : room.role,
                                    .GridId = isOnGrid ? grid->GirdId : me->GridId});
  Log(room, EActionType_UseCard, {room.role, struck, ToText(row->ItemContrast), "", told});
  if (isOnGrid) TellGrid(room, *grid);
  // Ends all walks in the kept board, so that the message below doesn't show him walking again.
  for (const auto& player : Board(room).PlayerInfo) player->WalkStatus = EWalkStatus_null;
  TellPlayer(room, me);
}

// Purse and shop

static void BuyDice(Room& room) {
  if (!Board(room).RoomId) return RefuseMove(room, PROTO_ERROR::eError_RichMan_RoomNotExist);
  if (!Pay(room, std::uint32_t(Param(ERichManParamID_GridBuyType)),
           std::uint32_t(Param(ERichManParamID_GridCurrencyCnt))))
    return RefuseMove(room, PROTO_ERROR::eError_RichMan_DiceCntNotEnough);
  // Bought throws may go beyond the maximum, which limits only the free ones.
  ++ThrowsOf(room).DiceCnt;
  TellDice(room);
}
static void Recover(Room& room) {
  if (!Board(room).RoomId) return;   // his voyage is over
  TDiceInfo& dice = ThrowsOf(room);
  // Allows the client to be one second early. For a throw due at 100, a request at 98 is only told
  // the time, and one at 99 gets the throw.
  if (dice.DiceSetTime > room.time() + 1) return TellDice(room);
  // Clearing the time lets TellDice start the next wait if there is still room below the maximum.
  dice.DiceSetTime = 0;
  if (dice.DiceCnt < std::uint32_t(Param(ERichManParamID_GridRecoverMax))) ++dice.DiceCnt;
  TellDice(room);
}
static void BuyGoods(Room& room, const TCSM_RICH_MAN_GRID_SHOP& ask) {
  const auto goods = FindMetaData<StdRichManBoxShop>(int(ask.BuyId));
  if (!goods || !ask.BuyCnt || ask.BuyCnt > 999) return RefuseMove(room, PROTO_ERROR::eError_RichMan_StdRichManBoxShop);
  // Cards can be bought again and again; other goods are refused once he has them for good.
  if (goods->ItemType != EShopBuyItemType_CardItem && HasForGood(room, std::uint32_t(goods->ItemID)))
    return RefuseMove(room, PROTO_ERROR::eError_Warship_AlreadyHave);
  const int currency = Voyage::CurrencyOf(goods->IsUseScore, goods->BuyType);
  // Taken from his purse, where points arrive at the end of a voyage, not from the scores of the
  // running one.
  if (!Pay(room, std::uint32_t(currency), Times(std::uint32_t(goods->Price), ask.BuyCnt))) return;
  const std::uint32_t count = std::uint32_t(goods->ItemCnt) * ask.BuyCnt;
  if (goods->ItemType == EShopBuyItemType_CardItem)
    ChangeCards(room, std::uint32_t(goods->ItemID), int(count));
  else
    Give(room, std::uint32_t(goods->ItemID), count);
  TellScore(room);
}

constexpr std::uint32_t kVoyages = 3001;   // the ranking by each one's best voyage of a week: SLGRankingStdID
// The end: what he has won is his to spend.
static void Finish(Room& room) {
  const auto me = PlayerOf(room, room.role);
  if (!me || int(me->WalkCnt) < Param(ERichManParamID_EndLocation))
    return RefuseMove(room, PROTO_ERROR::eError_RichMan_CannotReport);
  // One more than the number of players with a higher total, so equal totals share a rank. With
  // 500 against 700, 300 and 700 he is third.
  std::uint32_t rank = 1;
  for (const auto& player : Board(room).PlayerInfo)
    rank += player->Score + player->RoomScore > me->Score + me->RoomScore;
  // Copied out now, because the board is emptied before the report is sent.
  const TReportData report{.PlayerId = room.role,
                           .RoomScore = me->RoomScore,
                           .Score = me->Score,
                           .StarEnterTime = std::uint32_t(room.Number(kVoyageBegan)),
                           .Rank = rank};
  // Only Score can be spent later; RoomScore counts for the ranking alone.
  standin::Earn(room, kPoints, me->Score);
  ReachPoints(room, kVoyages, me->Score + me->RoomScore);
  auto& board = Board(room);
  // Keeps throws and cards and drops all else. RoomId falls back to 0, so the next Enter begins a
  // new voyage.
  board = {.DiceInfo = board.DiceInfo, .CardItemInfo = board.CardItemInfo};
  room.Send(SCM_RICH_MAN_ROOM_REPORT, {.ReportInfo = report});
  TellScore(room);
}
static void Ranks(Room& room, const TCSM_RICH_MAN_DICE_RANK& ask) {
  TSCM_RICH_MAN_DICE_RANK ranks{.Rank_Type = ask.Rank_Type};
  // The request counts places from 0 and names the end: 0 and 10 become first place 1 and 10 rows.
  for (const auto& row : RowsFrom(room, kVoyages, ask.Rank_Start + 1, ask.Rank_Stop - ask.Rank_Start))
    ranks.Row.push_back(TRankRow{.PlayerId = row->role_id, .RankId = row->rank, .Score = std::uint32_t(row->value1)});
  room.Send(SCM_RICH_MAN_DICE_RANK, ranks);
}
static PlacePrizes PrizesOf(std::uint32_t place) {
  return PrizesAt(place, RowsWhere(&StdSLGRankingReward::SLGRankingStdID, int(kVoyages)), &StdSLGRankingReward::RankTop,
                  &StdSLGRankingReward::RankLow, "RewardItem{0}", "Count{0}");
}
// Has to carry the same number under which Finish reports its points.
const Contests kVoyagers{{.type = kVoyages, .best = 5200, .end = EndOfWeek, .prizes = PrizesOf, .letter = 65}};

// Rivals throw now and then while he looks on: they buy what they can afford, and lay a mine here and there.
static void Rival(Room& room) {
  constexpr std::uint32_t kEvery = 20;   // seconds, for each of them
  constexpr std::int64_t kPatience = 600;
  // Stands still if he is away, hasn't entered or thrown for 600 seconds, or has no voyage.
  if (!room.isThere() || room.time() - room.Number(kVoyageSeen) > kPatience || Board(room).PlayerInfo.size() < 2)
    return;
  // Lets 3 of 20 seconds through on average. With the choice among three below, each rival moves
  // about once in 20 seconds.
  if (Dice(1, kEvery) > kRivals) return;
  const auto rival = Board(room).PlayerInfo[Dice(1, kRivals)];
  if (IsHeld(room, *rival)) return;
  Walk(room, rival, Dice(1, 6));
  const auto grid = GridOf(room, rival->GridId);
  // If he can't pay, the house just stays free.
  if (Voyage::IsOfKind(*grid, RichManGridType_Room) && ToText(grid->GirdOwner).empty()) Take(room, *rival, grid);
  // Mines go only on plain spaces without a card, and then one time in six.
  if (grid->GirdType == RichManGridType_Normal && !grid->CardId && Dice(1, 6) == 1) {
    PutCard(room, grid, CardItemID_Mine, rival->PlayerId);
    TellGrid(room, *grid);
  }
}

// Names the moments that somebody on this board waits for: the next free throw and the end of each
// buff, those of rivals included.
const Works kWaits{[](Room& room, const Sooner& sooner) {
  auto& board = Board(room);
  if (board.DiceInfo) sooner(board.DiceInfo->DiceSetTime);
  for (const auto& player : board.PlayerInfo)
    for (const auto& buff : player->BuffInfo) sooner(buff->BuffDueTime);
}};

static void TellShops(Room&) {}   // the rules list their goods

// Asking for the board does the same as entering, so either request can begin a voyage.
const Answers kBoard{
    {CSM_RICH_MAN_ROOM_ENTER, Enter},     {CSM_RICH_MAN_ROOM_INFO, Enter},  {CSM_RICH_MAN_ROOM_REPORT, Finish},
    {CSM_RICH_MAN_THROW_DICE, Throw},     {CSM_RICH_MAN_USE_ITEM, Use},     {CSM_RICH_MAN_BUY_GRID, Buy},
    {CSM_RICH_MAN_DICE_RECOVER, Recover}, {CSM_RICH_MAN_BUY_DICE, BuyDice}, {CSM_RICH_MAN_GRID_DUE, Due},
    {CSM_RICH_MAN_OCCUPY_AREAN, Occupy},  {CSM_RICH_MAN_AREAN, Attack},     {CSM_RICH_MAN_GRID_GIVE_UP, GiveUp},
    {CSM_RICH_MAN_GRID_SHOP, BuyGoods},   {CSM_RICH_MAN_DICE_RANK, Ranks},  {CSM_RICH_MAN_SHOP_INFO, TellShops}};
const Events kBoardLife{{EachLogin, TellScore}, {EachSecond, Rival}, {EachSecond, SendStores}};
}
