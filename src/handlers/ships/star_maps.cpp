// Keeps maps, cards and draws.
#include "handlers/ships/star_maps.h"

#include <set>

#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/ships/star_maps.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_STARMAP.h"
#include "ui/common/rewards.h"
#include "ui/framework/screen.h"
using namespace PROTO_STARMAP;

// Keeps Datas<StarMaps>() in step with the server's messages on maps, cards and draws, and sends
// the player's requests. kStarMaps leads each message to a handler, which changes the store before
// it notifies. Cards told anew are preceded by an init message: its handler notes the held ids in
// sHeld and empties the store, and OnReceiveHandleStarCardInfo then fills it, using sHeld to tell
// gained cards from those merely repeated. Project messages aren't stored but go straight to the
// listeners.
inline namespace NetDataReceiver_Depot {
// Maps

static void OnReceiveHandleStarMapInfo(const TSM_STARMAP_INFO& msg) {
  // Maps are updated one by one without emptying the store first, and no notification is raised.
  for (const auto& map : msg.StarMapData) Datas<StarMaps>().UpdateStarMapInfo(map);
}
static void OnReceiveHandleStarMapUpdata(const TSM_STARMAP_LVUP_UPDATE& msg) {
  Datas<StarMaps>().UpdateStarMapLevel(msg.StarMapId, msg.Lv);
  OnReceiveStarMapUpdatal();
}
static void OnReceiveHandleStarMapRESET(const TSM_STARMAP_RESET& msg) {
  Datas<StarMaps>().UpdateStarMapInfo(msg.StarMapData);
  OnReceiveStarMapUpdatal();
}

// Removes the ship from the map's list, and does nothing if it isn't there. From ships 4, 9 and 6,
// taking off 9 leaves 4 and 6.
static void TakeOff(StarMaps::Map& map, std::uint32_t ship) {
  const auto found = std::ranges::find(map.WarshipId, ship);
  if (found != map.WarshipId.end()) map.WarshipId.erase(found);
}
// A ship wears one map at most.
static void OnReceiveHandleStarMapInlay(const TSM_STARMAP_INLAY& msg) {
  auto& maps = Datas<StarMaps>();
  // If the map isn't held, no list changes and no toast appears, but OnReceiveStarMapInlay still
  // passes the message on.
  if (const auto map = maps.GetStarMapData(msg.StarMapStdId)) {
    // When a map is put on, this is the one the ship wears so far, perhaps none; when taken off,
    // it is the map in the message. If ship 9 wears map 2 and gets map 5, it leaves the list of
    // map 2 and joins that of map 5. Told again, it leaves map 5 and rejoins it, so it isn't
    // listed twice. The lookup has to come before the push_back, which would already put the ship
    // on the new map.
    const auto worn = msg.IsInlay ? maps.GetStarMapData(maps.GetWarshipWearStarMapID(msg.WarshipId)) : map;
    if (worn) TakeOff(*worn, msg.WarshipId);
    if (msg.IsInlay) {
      map->WarshipId.push_back(msg.WarshipId);
      ShowToast(Localise("ID_StarMapEquipSuccess"));
    }
  }
  OnReceiveStarMapInlay(msg);
}

// Cards

static std::set<std::string> sHeld;   // before all are told anew, as when a lost line comes back

static void OnReceiveHandleStarCardInfoInit(const TSM_STARMAP_STARCARD_INFO_INIT&) {
  auto& cards = Datas<StarMaps>().StarMapCardInfo;
  // Ids of an earlier round go first, and the present ones are saved before Clear() loses them.
  // The set then stays until the next init, so it serves however many card messages follow.
  sHeld.clear();
  for (const auto& [id, card] : cards) sHeld.insert(id);
  cards.Clear();
}
static void OnReceiveHandleStarCardInfo(const TSM_STARMAP_STARCARD_INFO& msg) {
  auto& maps = Datas<StarMaps>();
  // Has to be settled before the loop below stores the cards, after which none would count as
  // gained. With a and b in sHeld and an empty store, a message with a, b and c gives only c. When
  // no init came before, the store itself rules out the cards already held.
  const auto gained = Where(msg.StarCardData, [&](const auto& card) {
    const std::string id = card->StarCardSId;
    return !maps.StarMapCardInfo.Contains(id) && !sHeld.contains(id);
  });
  for (const auto& card : msg.StarCardData) maps.UpdateStarMapCardInfo(card);
  // The screen is fetched only if it is open, and is null otherwise. Gained cards are shown only
  // while it is also visible; in the other cases they are just stored.
  if (const Weak<UIBase> storage = IsOpenByName("StorageUILogic") ? UIByName("StorageUILogic") : nullptr;
      storage && storage->IsVisible() && !gained.empty())
    ShowStarCards(gained);
  OnReceiveStarCardInfo();
  OnNewCardSign();
}
static void OnReciveSTARCARD_BREAK(const TSM_STARMAP_STARCARD_BREAK& msg) {
  auto& maps = Datas<StarMaps>();
  // Noted before the loop, so that OnNewCardSign is raised only when this message removes the last
  // sign. With signs on a and b, breaking a raises nothing; breaking both does. If there were no
  // signs to begin with, it stays silent too.
  const bool hadNew = !maps.NewCardSign.empty();
  for (const std::string& card : msg.StarCardId) {
    maps.DeleteStarMapCardInfo(card);
    std::erase(maps.NewCardSign, card);
  }
  if (hadNew && maps.NewCardSign.empty()) OnNewCardSign();
  OnReceiveDecomposeStarCard();
}
static void OnReceiveHandleStarCardUpdate(const TSM_STARMAP_STARCARD_UPDATE& msg) {
  Datas<StarMaps>().UpdateStarMapCardInfo(msg.StarCardData);
  Datas<StarMaps>().UpdateNewCardSign(msg.StarCardData->StarCardSId);
  OnReceiveStarCardUpdate(msg.StarCardData);
}
static void OnReciveSTARMAP_STARCARD_RESET_REDENTRIES(const TSM_STARMAP_STARCARD_RESET_REDENTRIES& msg) {
  Datas<StarMaps>().UpdateStarMapCardRedentries(msg.StarCardData);
  // The same notification as after a break, and it carries no data, so a listener can't tell the
  // two apart and should read the cards again.
  OnReceiveDecomposeStarCard();
}

static void OnReceiveHandleStarCardInlay(const TSM_STARMAP_STARCARD_INLAY& msg) {
  Datas<StarMaps>().InlayStarMapInfoCard(msg.StarMapId, msg.StarSlotId);
  OnReceiveStarCardInlay(msg);
}
static void OnReceiveHandleStarCardDemount(const TSM_STARMAP_STARCARD_DEMOUNT& msg) {
  Datas<StarMaps>().RemoveStarMapInfoCard(msg.StarMapId, msg.StarSlotId);
  OnReceiveStarCardDemount();
}
static void OnReceiveHandleStarCardLock(const TSM_STARMAP_STARCARD_LOCK& msg) {
  Datas<StarMaps>().UpdateStarMapInfoLock(msg);
  OnReceiveStarCardLock();
}

// Draws

static void OnReceiveHandleStarCardLottery(const TSM_STARMAP_STARCARD_LOTTERY_INFO& msg) {
  for (const auto& info : msg.lotteryInfo) {
    // Kept by LotteryType, so a message replaces only the kinds it names. StarCardLotteryCount is
    // a single value for all kinds: entries with counts 10 and 30, in that order, leave 30.
    Datas<StarMaps>().StarMapPrayInfo[info->LotteryType] = info;
    Datas<StarMaps>().StarCardLotteryCount = info->AccumulativeCnt;
  }
  OnReceiveStarCardLottery();
}
static void OnReceiveHandleStarCardLotteryCardInfo(const TSM_STARMAP_STARCARD_LOTTERY_CARDINFO& msg) {
  for (const auto& card : msg.lotteryCardInfo) {
    Datas<StarMaps>().UpdateNewCardSign(card->StarCardSId);
    Datas<StarMaps>().UpdateStarMapCardInfo(card);
  }
  // With no listener to present the drawn cards, they are shown from here through WhenAshore. The
  // lambda holds its own copy of the list, because msg is only a reference and may be gone by the
  // time it runs.
  if (OnReceiveStarCardLotteryCardInfo.Count() == 0)
    WhenAshore([cards = msg.lotteryCardInfo] { ShowStarCards(cards); });
  OnReceiveStarCardLotteryCardInfo(msg);
  OnNewCardSign();
}

// This and the next three handlers store nothing. A listener that registers after the list has
// come must ask for it with SendServerSTARMAP_PROJECT_LIST.
static void ReceiveSTARMAP_PROJECT_LIST(const TSM_STARMAP_PROJECT_LIST& msg) {
  OnDelegateReceiveSTARMAP_PROJECT_LIST(msg);
}
static void ReceiveSTARMAP_PROJECT_UPDATE(const TSM_STARMAP_PROJECT_UPDATE& msg) {
  OnDelegateReceiveSTARMAP_PROJECT_UPDATE(msg);
}
static void ReceiveSTARMAP_PROJECT_REMOVE(const TSM_STARMAP_PROJECT_REMOVE& msg) {
  OnDelegateReceiveSTARMAP_PROJECT_REMOVE(msg);
}
static void ReceiveSTARMAP_PROJECT_CHANGE_NAME(const TSM_STARMAP_PROJECT_CHANGE_NAME& msg) {
  OnDelegateReceiveSTARMAP_PROJECT_CHANGE_NAME(msg);
}
static void OnReceiveHandleStarMapError(const TSM_STARMAP_ERROR& msg) { ShowErrorMsg(msg.Error); }

// Requests

static List<Text> Texts(const List<std::string>& texts) { return {texts.begin(), texts.end()}; }
void SendToServerStarMapUpLevel(std::uint32_t map, std::uint32_t levels) {
  Send(CM_STARMAP_LVUP, {.LvCnt = levels, .StarMapId = map});
}
void SendToServerStarMapInlay(std::uint32_t ship, std::uint32_t map, bool inlay) {
  Send(CM_STARMAP_INLAY, {.WarshipId = ship, .StarMapStdId = map, .IsInlay = inlay});
}
void SendToServerStarMapRESET(std::uint32_t map) { Send(CM_STARMAP_RESET, {.StarMapStdId = map}); }

void SendServerStarMapPackageInfo() { Send(CM_STARMAP_STARCARD_INFO); }
void SendServerSTARCARD_BREAK(const List<std::string>& cards) {
  // Texts turns the ids into the Text list that the message takes, in the same order; an empty
  // list stays empty.
  Send(CM_STARMAP_STARCARD_BREAK, {.StarCardId = Texts(cards)});
}
void SendToServerStarCardInlay(std::uint32_t map, std::uint32_t slot, std::uint32_t kind, const std::string& card) {
  // The card is named both by its kind and by its own id, while taking it out again needs only map
  // and slot.
  Send(CM_STARMAP_STARCARD_INLAY, {.StarMapId = map, .StarSlotId = slot, .StarCardStdId = kind, .StarCardSId = card});
}
void SendToServerStarCardDemount(std::uint32_t map, std::uint32_t slot) {
  Send(CM_STARMAP_STARCARD_DEMOUNT, {.StarMapId = map, .StarSlotId = slot});
}
void SendToServerStarCardLock(std::uint32_t map, std::uint32_t slot, const std::string& card, bool isLock) {
  Send(CM_STARMAP_STARCARD_LOCK, {.StarMapId = map, .StarSlotId = slot, .StarCardId = card, .IsLock = isLock});
}
void SendToServerStarCardBreakLock(const std::string& card, bool isLock) {
  // Names the card alone, without map or slot, unlike SendToServerStarCardLock above.
  Send(CM_STARMAP_STARCARD_BREAK_LOCK, {.StarCardSId = card, .IsLock = isLock});
}
void SendServerSTARMAP_STARCARD_RESET_REDENTRIES(const List<std::string>& cards) {
  Send(CM_STARMAP_STARCARD_RESET_REDENTRIES, {.StarCardId = Texts(cards)});
}
void SendServerSTARCARD_UPGRADE(const List<std::string>& cards) {
  Send(CM_STARMAP_STARCARD_UPGRADE, {.StarCardSIDs = Texts(cards)});
}
void SendToServerStarCardLottery(ELotteryWay way, std::uint32_t ticket) {
  // The only request of this group that waits. The drawn cards or SM_STARMAP_ERROR end the wait,
  // as both entries have HideWaiting.
  SendAndWait(CM_STARMAP_STARCARD_LOTTERY, {.LotteryType = way, .ItemId = ticket});
}

void SendServerSTARMAP_PROJECT_LIST(std::uint32_t map) { Send(CM_STARMAP_PROJECT_LIST, {.StarMapID = map}); }
void SendServerSTARMAP_PROJECT_APPEND(std::uint32_t map, const std::string& name, std::uint32_t type) {
  // Carries no ProjectID, unlike the requests to save, equip, remove and rename, which act on a
  // project that already has one.
  Send(CM_STARMAP_PROJECT_APPEND, {.StarMapID = map, .ProjectType = type, .ProjectName = name});
}
void SendServerSTARMAP_PROJECT_SAVE(std::uint32_t map, std::uint32_t id, std::uint32_t type, const std::string& name) {
  Send(CM_STARMAP_PROJECT_SAVE, {.StarMapID = map, .ProjectID = id, .ProjectType = type, .ProjectName = name});
}
void SendServerSTARMAP_PROJECT_EQUIP(std::uint32_t map, std::uint32_t id, std::uint32_t type) {
  Send(CM_STARMAP_PROJECT_EQUIP, {.StarMapID = map, .ProjectID = id, .ProjectType = type});
}
void SendServerSTARMAP_PROJECT_REMOVE(std::uint32_t map, std::uint32_t id, std::uint32_t type) {
  Send(CM_STARMAP_PROJECT_REMOVE, {.StarMapID = map, .ProjectID = id, .ProjectType = type});
}
void SendServerSTARMAP_PROJECT_CHANGE_NAME(std::uint32_t map, std::uint32_t id, std::uint32_t type,
                                           const std::string& name) {
  // Sends the same four fields as the save, so only the message kind tells the server which of the
  // two is meant.
  Send(CM_STARMAP_PROJECT_CHANGE_NAME, {.StarMapID = map, .ProjectID = id, .ProjectType = type, .ProjectName = name});
}

// Only the drawn cards and the error have HideWaiting. If another request here is changed to
// SendAndWait, the entry that answers it needs HideWaiting as well.
const Handlers kStarMaps{
    {SM_STARMAP_INFO, OnReceiveHandleStarMapInfo},
    {SM_STARMAP_LVUP_UPDATE, OnReceiveHandleStarMapUpdata},
    {SM_STARMAP_INLAY, OnReceiveHandleStarMapInlay},
    {SM_STARMAP_RESET, OnReceiveHandleStarMapRESET},
    {SM_STARMAP_STARCARD_INFO_INIT, OnReceiveHandleStarCardInfoInit},
    {SM_STARMAP_STARCARD_INFO, OnReceiveHandleStarCardInfo},
    {SM_STARMAP_STARCARD_BREAK, OnReciveSTARCARD_BREAK},
    {SM_STARMAP_STARCARD_INLAY, OnReceiveHandleStarCardInlay},
    {SM_STARMAP_STARCARD_DEMOUNT, OnReceiveHandleStarCardDemount},
    {SM_STARMAP_STARCARD_LOCK, OnReceiveHandleStarCardLock},
    {SM_STARMAP_STARCARD_UPDATE, OnReceiveHandleStarCardUpdate},
    {SM_STARMAP_STARCARD_RESET_REDENTRIES, OnReciveSTARMAP_STARCARD_RESET_REDENTRIES},
    {SM_STARMAP_STARCARD_LOTTERY_INFO, OnReceiveHandleStarCardLottery},
    {SM_STARMAP_STARCARD_LOTTERY_CARDINFO, OnReceiveHandleStarCardLotteryCardInfo, HideWaiting},
    {SM_STARMAP_PROJECT_LIST, ReceiveSTARMAP_PROJECT_LIST},
    {SM_STARMAP_PROJECT_UPDATE, ReceiveSTARMAP_PROJECT_UPDATE},
    {SM_STARMAP_PROJECT_REMOVE, ReceiveSTARMAP_PROJECT_REMOVE},
    {SM_STARMAP_PROJECT_CHANGE_NAME, ReceiveSTARMAP_PROJECT_CHANGE_NAME},
    {SM_STARMAP_ERROR, OnReceiveHandleStarMapError, HideWaiting},
};
}
