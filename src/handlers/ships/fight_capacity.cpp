// How strong the player's ships are: what the lobby server says, and what the client asks of it.
#include "handlers/ships/fight_capacity.h"

#include "core/doors/ships.h"
#include "core/doors/toasts.h"
#include "core/stages/stage_manager.h"
#include "core/text/colours.h"
#include "data/global/pets/pets.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_suits.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"
#include "ui/framework/screen.h"
using namespace PROTO_WARSHIP;

// Keeps the strength of ships as the server reports it, and tells the player of gains and losses.
// A report is first compared with the stored figures for the toasts, then stored, then passed to
// listeners; in another order there would be no difference left to show. A report marked IsInit
// skips the toasts. The requests at the end ask for figures of ships, weapons and pets, or enter
// ships in the ranking and withdraw them.
static const char* TextFor(int type, bool isShared) {
  switch (type) {
    case EFIGHT_CAPACITY_Skill: return "ID_StdStrong_zhanlibianhua01";
    case EFIGHT_CAPACITY_Commander: return "ID_StdStrong_zhanlibianhua02";
    case EFIGHT_CAPACITY_Member: return "ID_StdStrong_zhanlibianhua03";
    case EFIGHT_CAPACITY_StarMap:
      return isShared ? "ID_StdStrong_zhanlibianhuaStarMap" : "ID_StdStrong_zhanlibianhua04";
    default: return "ID_StdStrong_zhanlibianhua04";
  }
}

static void ToastChange(const char* text, std::int32_t change) {
  // Parts that stayed the same are passed over, so a report on many parts shows only those that
  // changed.
  if (change == 0) return;
  // The sign is added by hand for gains, while a loss brings its own minus: 120 becomes +120 and
  // -35 stays -35.
  ShowToast(AmountToast(change, [text](int amount) {
    return Localise(text, Marked(amount > 0, Format(amount > 0 ? "+{0}" : "{0}", amount)));
  }));
}

// A part that is new to the ship counts in full.
static void ShowCapacityChanged(const TSM_FIGHT_CAPACITY_WARSHIP& msg) {
  constexpr std::uint32_t kLeap = 1;
  // For this kind of message TellLeapScore takes the place of the toasts for each part.
  if (msg.MsgType == kLeap) return TellLeapScore(msg);
  for (const auto& part : msg.WarshipFightCapacitys) {
    // Takes the stored figure for the same part. From 500 to 620 the toast says +120; with nothing
    // stored, 80 gives +80.
    const auto old = Datas<FightCapacity>().GetShipCapcity(msg.StdWarshipID, part->Type);
    ToastChange(TextFor(part->Type, false), part->FightCapacity - (old ? old->FightCapacity : 0));
  }
}
static void ShowCapacityChanged(const TSM_FIGHT_CAPACITY_PUBLIC& msg) {
  // Unlike a ship's own parts, a shared one that isn't stored yet is passed over in silence. Type
  // and Param together name it.
  for (const auto& part : msg.PublicFightCapacitys)
    if (const auto old = Datas<FightCapacity>().GetPublicCapacity(part->Type, part->Param))
      ToastChange(TextFor(part->Type, true), part->FightCapacity - old->FightCapacity);
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveShipCapacity(const TSM_FIGHT_CAPACITY_WARSHIP& msg) {
  // Must run before AddShipCapacity, which brings in the figures that the old ones are compared
  // with.
  if (!msg.IsInit) ShowCapacityChanged(msg);
  Datas<FightCapacity>().AddShipCapacity(msg);
  OnDelegateReceiveShipCapacity(msg);
}
static void OnReceiveShipPublicCapacity(const TSM_FIGHT_CAPACITY_PUBLIC& msg) {
  if (!msg.IsInit) ShowCapacityChanged(msg);
  Datas<FightCapacity>().AddShipPublicCapacity(msg);
  OnDelegateReceiveShipPublicCapacity(msg);
}
static void OnRecWarShipFightLIST(const TSM_FIGHT_CAPACITY_WARSHIP_LIST& msg) {
  // Scores are written over one by one, so ships that the message leaves out keep theirs.
  for (const auto& ship : msg.WarshipCapatitys) Datas<FightCapacity>().ShipCapatityDic[ship->StdWarshpID] = ship->Score;
  OnDelegateReceiveMessageShipFightLIST();
}
static void OnRecWarShipWeaponFight(const TSM_FIGHT_CAPACITY_WARSHIP_DETAIL& msg) {
  for (const auto& weapon : msg.WeaponCapatitys) Datas<WeaponSuits>().WeaponCapatityDic[weapon->WeaponUID] = weapon;
  Datas<Pets>().UpdatePokemonCapatity(msg.PokemonCapatitys);
  OnDelegateReceiveMessageWarShipWeaponFight();
}
// Where the player enters ships and withdraws them he is told; the ranking keeps their scores current by itself.
static void OnRecSelectShipEnterRank(const TSM_FIGHT_CAPACITY_WARSHIP_SELECT& msg) {
  constexpr std::uint32_t kEntered = 1;
  // Read before OnReceiveShipEnterRank, so that nothing this sets off can change the answer. With
  // neither screen visible, the change is taken in without a toast.
  const bool isHisWish =
      UIByName("SandEnterShipUILogic")->IsVisible() || UIByName("ShipResearchBaseUILogic")->IsVisible();
  OnReceiveShipEnterRank(msg);
  // A refusal gives no toast here. Any SelectType other than kEntered is told as a withdrawal.
  if (isHisWish && msg.SelectSuccess)
    ShowToast(Localise(msg.SelectType == kEntered ? "ID_WarshipRank017" : "ID_WarshipRank018"), Positive);
}

// Gathers the ids of all ships whose score is wanted and asks for them in one request.
void SendWarShipWeaponFight() {
  List<std::uint32_t> ships;
  // Skips null and ids already in the list, so the sources below may overlap.
  const auto add = [&](const Ref<AWarship>& ship) {
    if (ship && !ships.Contains(ship->StdWarshipID())) ships.push_back(ship->StdWarshipID());
  };
  for (const auto& ship : Datas<Warships>().GetWarshipList()) add(ship);
  for (const int id : AllShipIdArray())
    if (const Ref<AWarship> ship = GetAwarShip(id)) {
      add(ship);
      // A ship's counterpart is asked for too; if there is none, add passes over it.
      add(GetSixShip(ship));
    }
  // With no ships, nothing is sent.
  if (!ships.empty()) SendWarShipWeaponFight(ships);
}
void OnSendToServerShipCapacity(std::uint32_t ship, int type) {
  Send(CM_FIGHT_CAPACITY_WARSHIP, {.StdWarshipID = ship, .Type = EFIGHT_CAPACITY_TYPE(type)});
}
void OnSendToServerShipPublicCapacity(int type) {
  Send(CM_FIGHT_CAPACITY_PUBLIC, {.Type = EFIGHT_CAPACITY_TYPE(type), .Param = 0});
}
void SendWarShipWeaponFight(const List<std::uint32_t>& ships) {
  Send(CM_FIGHT_CAPACITY_WARSHIP_LIST, {.StdWarshipID = ships});
}
void SendWarShipWeaponFight(std::uint32_t ship, int type) {
  Send(CM_FIGHT_CAPACITY_WARSHIP_DETAIL, {.StdWarshipID = ship, .Type = EFIGHT_CAPACITY_TYPE(type)});
}
// Uses the same command as the details of a ship, but names the pet by its id as text in Param and
// sets no ship.
void SendWarShipPockemon(std::uint32_t pet) {
  Send(CM_FIGHT_CAPACITY_WARSHIP_DETAIL, {.Type = EFIGHT_CAPACITY_Pokemon, .Param = ToText(pet)});
}
void SendSelectShipEnterRank(std::uint32_t ship) { Send(CM_FIGHT_CAPACITY_WARSHIP_SELECT, {.StdWarshipID = ship}); }
void SendCancelShipEnterRank(std::uint32_t ship) { Send(CM_FIGHT_CAPACITY_WARSHIP_CANCEL, {.StdWarshipID = ship}); }

// Entering and withdrawing share the one row for SELECT, where SelectType tells them apart.
const Handlers kFightCapacity{
    {SM_FIGHT_CAPACITY_WARSHIP, OnReceiveShipCapacity},
    {SM_FIGHT_CAPACITY_PUBLIC, OnReceiveShipPublicCapacity},
    {SM_FIGHT_CAPACITY_WARSHIP_LIST, OnRecWarShipFightLIST},
    {SM_FIGHT_CAPACITY_WARSHIP_DETAIL, OnRecWarShipWeaponFight},
    {SM_FIGHT_CAPACITY_WARSHIP_SELECT, OnRecSelectShipEnterRank},
};
}
