// What the lobby shows by itself over its main screen, one after another.
#include "core/doors/dialogs.h"
#include "core/doors/lobby.h"
#include "core/doors/port.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/where.h"
#include "data/global/activities/beginners.h"
#include "data/global/career/career.h"
#include "data/global/esports/rooms.h"
#include "data/global/items/storage.h"
#include "data/global/market/munition_store.h"
#include "data/global/player/buff_items.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/medals.h"
#include "data/global/player/player.h"
#include "data/global/ships/casting.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/limit_time_gifts.h"
#include "engine/lang/localise.h"
#include "handlers/items/items.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/first_screen.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_WARSHIP.h"
#include "ui/framework/ui_manager.h"
#include "ui/notices/pop_up_queue.h"

// The screen takes out of `waiting` what it has shown. While there is no such screen, nothing waits for it.
static bool LetShow(const char* screen, auto& waiting, const Any& param = nullptr) {
  // When the screen can't be opened, the reset of `waiting` stops the same entry from coming up at
  // the next check. The answer is true either way, so the round ends here even if nothing
  // appeared.
  if (!OpenByName(screen, param)) waiting = {};
  return true;
}

static void AskToArmsDealer() {
  DialogData data(
      Localise("ID_MunitionStore_Tips"), Localise("ID_MunitionStoreGoto"), [] { OpenByName("ArmsDealerUILogic"); },
      Localise("ID_Cancel"));
  ShowNewDialog(data);
}

// Takes one id a call, and 0 means that there is none. The count found in the storage decides both
// the second line of the text and whether OK sends anything.
static bool OfferNextScoreCard() {
  const int id = Datas<BuffItems>().ExpiredBuffRecordingPop();
  if (id == 0) return false;
  const auto next = Datas<Storage>().GetStuffCountByStdStdID(std::uint32_t(id));
  const std::string text = Localise("ID_eError_baofenka_1") + (next ? "\n" + Localise("ID_eError_baofenka_2") : "");
  DialogData data(
      text, Localise("ID_OK"),
      [next] {
        // Holds its own copy of `next`, since the button is pressed after this function has
        // returned.
        if (next) OnSendToServerUseItem(*next, 1);
      },
      Localise("ID_Cancel"));
  ShowNewDialog(data);
  return true;
}

// Kept in order of arrival: WhenAshore() adds at the back, ShowGainAtSea() takes from the front.
struct GainsAtSea : Facet {   // nobody has shown them yet
  List<Callback> all;
};
// Ashore `show` runs within this call and passes by gains that still wait. At sea it runs much
// later, so what it captures must live until then.
void WhenAshore(Callback show) {
  if (IsAtSea())
    Datas<GainsAtSea>().all.push_back(std::move(show));
  else
    show();
}
static bool ShowGainAtSea() {
  auto& gains = Datas<GainsAtSea>().all;
  if (gains.empty()) return false;
  // Copied and erased before it runs: a callback that calls WhenAshore() may grow this very list,
  // and must not find itself still in it.
  const Callback show = gains.front();
  gains.erase(gains.begin());
  show();
  return true;
}

// Each answers whether it had something to show. Flags that no screen clears are cleared here.
using Announcement = bool (*)();
// The order is the priority: the first entry that answers true ends the round, and those below it
// wait for a later one. An entry must therefore have its cause cleared, here or by its screen, or
// it would hold back the rest.
constexpr Announcement kAnnouncements[] = {
    OpenLateReport,
    [] { return std::exchange(Datas<Player>().NavalPortsLevelUp, false) && OpenByName("NavalPortsLevelUpUILogic"); },
    [] {
      // The flag is cleared before the screen is tried. If that fails, this news is dropped and
      // the next entry gets its turn.
      return std::exchange(Datas<Player>().MMilitaryRankLevelUp, false) && OpenByName("MilitaryRankLeveUpUILogic");
    },
    [] {
      auto& rooms = Datas<EsportsRooms>();
      return std::exchange(rooms.CheckEsportsRoomInfo, false) && rooms.EsprotRoomInfo() &&
             OpenByName("MatchBattleRoomUILogic");
    },
    [] {
      // A reference, so that LetShow() can clear the flag itself when there is no such screen.
      bool& isDue = Datas<Career>().PveCarrerPackShow;
      return isDue && LetShow("PveCarrerPromotionPackUILogic", isDue);
    },
    [] { return std::exchange(Datas<MunitionStore>().ExtaMunitionStoreGet, false) && (AskToArmsDealer(), true); },
    [] {
      // A gift of 0 is none. One that is found still waits until MainUIElasticFramAllEnd is set;
      // if its screen can't be opened, the whole queue is emptied.
      const int gift = NextGiftToPopUp();
      return Datas<PopUpQueue>().MainUIElasticFramAllEnd && gift &&
             LetShow("LimitedTimeGiftUILogic", Datas<LimitTimeGifts>().GiftInfoQueue, gift);
    },
    [] {
      auto& medals = Datas<Medals>().MedalRankUpList;
      return !medals.empty() && LetShow("MedalUpRankTipsUILogic", medals);
    },
    [] {
      return std::exchange(Datas<FirstRecharge>().isReceiveThreeDayRewardShow, false) && IsThreeDayRewardForHim() &&
             OpenByName("ReceiveThreeDayRewardUILogic");
    },
    [] {   // experience before and after
      auto& album = Datas<ShipCollections>();
      // An old value of 0 means nothing to compare, and without CollectionInfo both are equal. 120
      // before and 150 now opens the screen with {120, 150}; 120 and 120 shows nothing, yet the
      // old value is used up.
      const int before = int(std::exchange(album.CollectionOldExp, 0)),
                now = album.CollectionInfo ? int(album.CollectionInfo->CollectionExp) : before;
      return before && now != before && OpenByName("CollectingShipsUpgradeUILogic", List<int>{before, now});
    },
    OfferNextScoreCard,
    [] {   // that screen forgets it
      auto& guild = Datas<LobbyState>().GuildRecommend;
      return guild && LetShow("RecommendGuildUILogic", guild);
    },
    ShowGainAtSea,
    [] {
      const auto ship = std::exchange(Datas<Warships>().CackAppendWarship, Row<StdWarship>());
      return ship && (ShowGetWarShip(ship, true), true);
    },
    [] {
      // The flag is touched only while DownWaterInfo is there, and set before the screen opens, so
      // it comes once until something resets the flag.
      return Datas<CastShips>().DownWaterInfo && !std::exchange(Datas<LobbyState>().EnterWaterShow, true) &&
             OpenByName("SuperWarshipOpenEnterWaterUILogic");
    },
    [] {
      const int ship = std::exchange(Datas<LobbyState>().WatchWaterShipId, 0);
      return ship && (WatchEnterWaterEffect(ship), true);
    },
};

// The lobby must itself be the top screen: with another one over it the cast gives null, and the
// next news waits until that one is gone.
static bool MayAnnounce() {   // one news at a time
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  const auto lobby = top ? dynamic_cast<DepotMainUILogic*>(top.Get()) : nullptr;
  return lobby && !IsInNavalPort() && lobby->IsQuiet() && !lobby->IsTellingOfShips();
}

// Shows at most one thing a call and starts from the top of the table each time, so news of higher
// priority overtakes what has waited longer.
void UpdateLobbyPopUps() {
  if (!MayAnnounce()) return;
  for (const Announcement announce : kAnnouncements)
    if (announce()) return;
}
