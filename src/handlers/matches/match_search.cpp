// Keeps the search for a match, and tells the stage that leads into the battle.
#include "handlers/matches/match_search.h"

#include "core/doors/toasts.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/currencies.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "net/codec/handlers.h"
using namespace PROTO_MATCH;

// Follows one search for a match from the server's messages. Entering fills MatchEnterData and
// sets MMatchEnter; leaving, cancelling and starting the battle clear both through EndSearch. Each
// of these steps also raises its own notification, and whether that comes before or after the
// change matters to the listeners. The requests further down only send: the search and the country
// filter change when the server's messages arrive.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleMatchInit(const TSM_ROOM_MATCH_INIT& msg) {
  Datas<Currencies>().EngeryConsume = int(msg.StaminaConsume);
  Datas<MatchSearch>().FilterCountry = msg.is_open_filter;
  // A message without a mode leaves the last known ModeStatus in place.
  if (!msg.Mode.empty()) Datas<Season>().ModeStatus = msg.Mode;
}
static void OnReceiveHandleFilterCountrySet(const TSM_UPDATE_FILTER_COUNTRY_SET& msg) {
  Datas<MatchSearch>().FilterCountry = msg.is_open_filter;
}

static void OnReceiveHandleGameMatchEnter(const TSM_ROOM_MATCH_ENTER& msg) {
  // Both fields are set before the notification, so a listener that looks at Datas<MatchSearch>()
  // finds the search running.
  Datas<MatchSearch>().MatchEnterData = msg;
  Datas<MatchSearch>().MMatchEnter = true;
  OnGameMatchEnter(msg);
}
// The two fields belong together: without a search the flag is false and the data null.
static void EndSearch() {
  Datas<MatchSearch>().MatchEnterData = nullptr;
  Datas<MatchSearch>().MMatchEnter = false;
}
static void OnReceiveHandleGameMatchLeave() {
  EndSearch();
  OnGameMatchLeave();
}
static void OnReceiveHandleGameMatchCancel(const TSM_ROOM_CANCEL_MATCH& msg) {
  EndSearch();
  OnGameMatchCancel(msg);
}
static void OnReceiveHandleGameMatchStart(const TSM_ROOM_MATCH_START& msg) {
  // Listeners come first here, unlike on leaving or cancelling. They can still read MatchEnterData
  // while they go into the battle; after EndSearch it would be null.
  OnGameMatchStart(msg);
  EndSearch();
}
static void OnReceiveHandleMatchBuyResult(const TSM_ROOM_MATCH_BUY_RESULT& msg) {
  // The purchase is merged into the search before the screens hear of it, so they draw the new
  // state.
  Datas<MatchSearch>().UpdataMatchBuyEnterData(msg);
  OnReceiveGameMatchBuyResult(msg);
}
static void OnReceiveHandleClanWarsQuit() { Datas<Arena>().IsReturnFromClanBattle = true; }
static void OnReceiveHandleGameMagchError(const TSM_ROOM_MATCH_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendToServerStartGameMatch(int mode, std::uint32_t ship) {
  const Ref<AWarship> chosen = Datas<Warships>().SelectPlayerShip();
  // Without a selected ship nothing is sent and nothing is said. A ship of rank 0 also sends
  // nothing, but the player gets a message.
  if (!chosen) return;
  if (chosen->Rank() == 0) return ShowToast(Localise("ID_Match_Warship_Failed"));
  Send(CM_ROOM_MATCH_ENTER, {.ShipID = ship, .Mode = std::uint32_t(mode)});
}
void SendToServerCancelGameMatch() { Send(CM_ROOM_MATCH_CANCEL); }
void SendToServerFilterCountry(bool isOpen) { Send(CM_SET_FILTER_COUNTRY, {.is_open_filter = isOpen}); }
void SendToServerRoomMatchBuy(std::uint32_t goods, int type) {
  Send(CM_ROOM_MATCH_BUY, {.buy_type = EBuyType(type), .buy_std_id = goods});
}
// The caller gives no buy type, because this command goes out with EBuyType_ChangeSkill.
void SendToServerMatchChangeSkillTeam(std::uint32_t shipType, std::uint32_t skillTeam) {
  Send(CM_ROOM_MATCH_CHANGE_SKILL_TEAM,
       {.buy_type = EBuyType_ChangeSkill, .warship_type = shipType, .skill_team_index = skillTeam});
}

const Handlers kMatchSearch{
    {SM_ROOM_MATCH_INIT, OnReceiveHandleMatchInit},
    {SM_ROOM_MATCH_ENTER, OnReceiveHandleGameMatchEnter},
    {SM_ROOM_MATCH_LEAVE, OnReceiveHandleGameMatchLeave},
    {SM_ROOM_MATCH_START, OnReceiveHandleGameMatchStart},
    {SM_ROOM_CANCEL_MATCH, OnReceiveHandleGameMatchCancel},
    {SM_UPDATE_FILTER_COUNTRY_SET, OnReceiveHandleFilterCountrySet},
    {SM_ROOM_MATCH_BUY_RESULT, OnReceiveHandleMatchBuyResult},
    {SM_ROOM_CLANWARS_QUIT, OnReceiveHandleClanWarsQuit},
    {SM_ROOM_MATCH_ERROR, OnReceiveHandleGameMagchError},
};
}
