// On which map an e-sports match is sailed, which ships are banned, and who picks which.
#include "tables/StdESportsBP.h"
#include "tables/StdESportsShipTypeLimit.h"
#include "tables/StdESportsWarship.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/esports/duels.h"
#include "tools/standin/servers/world/chance.h"

namespace standin::duels {
// The map

Row<StdESportsMap> MapOf(const Duel& duel, std::uint32_t map) {   // none: it isn't played there
  const auto row = FindMetaData<StdESportsMap>(int(map));
  // Existing isn't enough: the map must be in the map group of the duel's kind. ChangeMap and
  // ConfirmMap refuse on the empty row.
  return row && row->ESMapGroupID == KindOf(duel)->ESMapGroupID ? row : Row<StdESportsMap>();
}
// Draws by the Chance column among the maps of the duel's group. The group must have a map, as the
// drawn row is used at once.
std::uint32_t AnyMap(const Duel& duel) {
  const int group = KindOf(duel)->ESMapGroupID;
  return std::uint32_t(
      Draw<StdESportsMap>("Chance", [=](const StdESportsMap& row) { return row.ESMapGroupID == group; })->id);
}
void TakeMap(Room& room, Duel& duel, std::uint32_t map) {
  Base(duel).ES_MapStdid = map;
  TellEverywhere(room, duel, SCM_ESPORTS_UPDATE_MAP,
                 TSCM_ESPORTS_UPDATE_MAP{.ESportsID = Base(duel).ESportsID, .MapID = map});
}
static void ChangeMap(Room& room, const TCSM_ESPORTS_CHANGE_MAP& ask) {
  const auto duel = DuelOf(room);
  if (!duel || !MapOf(*duel, ask.ESMapStdid)) return Refuse(room, PROTO_ERROR::eError_ESports_MapidInvalid);
  TakeMap(room, *duel, ask.ESMapStdid);
}
// The drawn map is only shown. The duel keeps its own until a request names one and passes MapOf.
static void DrawMap(Room& room) {
  if (const auto duel = DuelOf(room))
    TellRoom(room, *duel, SCM_ESPORTS_RANDOM_MAP,
             TSCM_ESPORTS_RANDOM_MAP{.ESportsID = Base(*duel).ESportsID, .MapID = AnyMap(*duel)});
}

// Bans and picks

static std::uint32_t AnyShip(const Duel& duel, int camp) {   // that may still be picked there
  // Leaves out what is banned or picked, then draws among the rest. For a ban ActForStranger
  // passes 0 instead of a camp, since a ban takes the ship from both sides.
  const auto map = MapOf(duel, Base(duel).ES_MapStdid);
  // Without a map or a limit row no type is limited.
  const auto limits = map ? FindMetaData<StdESportsShipTypeLimit>(map->ShipLimit) : Row<StdESportsShipTypeLimit>();
  std::map<int, int> types;
  List<std::uint32_t> gone;
  const auto typeOf = [](std::uint32_t ship) {
    const auto row = FindMetaData<StdESportsWarship>(int(ship));
    return row ? GetMetaData<StdWarship>(row->WarshipStdid)->type : 0;
  };
  // A ban or pick on either side makes a ship unavailable to both, but only the camp's own picks
  // count towards its type limits.
  for (const int side : {ESportsCamp_Red, ESportsCamp_Blue}) {
    for (const std::uint32_t ship : Camp(duel, side)->BanShipList) gone.push_back(ship);
    for (const auto& member : Camp(duel, side)->Members)
      if (member->ESWarshipStdid) {
        gone.push_back(member->ESWarshipStdid);
        if (side == camp) ++types[typeOf(member->ESWarshipStdid)];
      }
  }
  List<std::uint32_t> free;
  for (const auto& ship : EveryRow<StdESportsWarship>()) {
    const int type = typeOf(std::uint32_t(ship->id));
    // With a max_amount of 2 and two ships of the type already in the camp, 2 < 2 fails and the
    // rest of that type drop out.
    if (!gone.Contains(std::uint32_t(ship->id)) &&
        (!limits || types[type] < NumberedColumn(limits, "max_amount", type)))
      free.push_back(std::uint32_t(ship->id));
  }
  // 0 is also how a member without a ship is stored, so handing it to GiveShip leaves him without
  // one.
  return free.empty() ? 0 : Drawn(free);
}

namespace {
struct Step {   // who acts in a turn, and for whom: a place, or 0 for anybody of his team
  EBPType type = EBPType_Ban;
  int camp = 0, actor = 0, target = 0;
};
}
// Nothing of a step is kept in the duel for later checks. NextTurn and StepFor each work it out
// from the turn and the members, and agree as long as the camp stays as it was.
static std::optional<Step> StepOf(const Duel& duel, std::uint32_t turn) {   // none: all have been
  const auto rows = RowsWhere(&StdESportsBP::BPGroupID, KindOf(duel)->BPGroupID);
  // Turns count from 1, so turn n reads row n - 1, and a turn equal to the number of rows is the
  // last one.
  if (turn > rows.size()) return std::nullopt;
  // The row's music tells a ban from a pick: whatever isn't esports_ban is a pick.
  const auto isBan = [&](std::size_t i) { return rows[i]->ManiBGM == "esports_ban"; };
  // The camps alternate whatever the rows hold: turn 1 is blue's, turn 2 red's, turn 3 blue's
  // again.
  Step step{.type = isBan(turn - 1) ? EBPType_Ban : EBPType_Pick,
            .camp = turn % 2 ? ESportsCamp_Blue : ESportsCamp_Red};
  // The captain is the lowest place taken, so with place 1 empty and 2 taken it is 2. The 100 is
  // just a start for the minimum, and stays if the camp is empty.
  int captain = 100, next = 0;
  for (const auto& member : Camp(duel, step.camp)->Members) captain = std::min(captain, int(member->CampPos));
  // Counting down leaves the lowest place whose member has no ship: if 1 has one while 2 and 3
  // wait, next ends as 2. It stays 0 when everybody has one.
  for (int pos = Places(duel, step.camp); pos > 0; --pos)
    if (const auto member = At(duel, step.camp, pos); member && !member->ESWarshipStdid) next = pos;
  const bool isCaptains = KindOf(duel)->ESMode == ESportsMode_Training;   // there he picks for his team
  // Bans are the captain's in every mode. Picks are his in training, where the target stays open;
  // elsewhere the next member without a ship picks for himself.
  step.actor = step.type == EBPType_Ban || isCaptains ? captain : next;
  step.target = isCaptains ? 0 : next;
  return step;
}

// Declared ahead because the turns go in a circle: NextTurn may start ActForStranger, which calls
// Ban or Pick, and both come back to NextTurn.
static void NextTurn(Room& room, const std::shared_ptr<Duel>& duel);
// The ban is stored and told before NextTurn, which raises the turn that the message carries and
// may set off a draw that reads the ban list.
static void Ban(Room& room, const std::shared_ptr<Duel>& duel, const Step& step, std::uint32_t ship) {
  Camp(*duel, step.camp)->BanShipList.push_back(ship);
  TellRoom(room, *duel, SCM_ESPORTS_BP_BAN,
           TSCM_ESPORTS_BP_BAN{.BP_Turn = duel->turn,
                               .From_CampID = ESportsCamp(step.camp),
                               .From_CampPos = std::uint32_t(step.actor),
                               .Ban_WarshipStdid = ship});
  NextTurn(room, duel);
}
// Ship and skill group change together, so nobody keeps the skills of another ship. Without a row
// the group is 0.
static void GiveShip(stESMember& member, std::uint32_t ship) {
  const auto row = FindMetaData<StdESportsWarship>(int(ship));
  member.ESWarshipStdid = ship;
  member.ESkillGroupStdid = row ? std::uint32_t(row->ESkillGroupID1) : 0;
}
static void Pick(Room& room, const std::shared_ptr<Duel>& duel, const Step& step, int pos, std::uint32_t ship) {
  const auto member = At(*duel, step.camp, pos);
  // With nobody at that place the turn passes on at once instead of waiting for its timer.
  if (!member) return NextTurn(room, duel);
  GiveShip(*member, ship);
  TellRoom(room, *duel, SCM_ESPORTS_BP_PICK,
           TSCM_ESPORTS_BP_PICK{.BP_Turn = duel->turn,
                                .From_CampID = ESportsCamp(step.camp),
                                .From_CampPos = std::uint32_t(step.actor),
                                .Pick_WarshipStdid = ship,
                                .To_CampPos = std::uint32_t(pos)});
  // The pick message carries no skill group, so the one that came with the ship is told
  // separately.
  TellRoom(
      room, *duel, SCM_ESPORTS_EQUIP_SKILL,
      TSCM_ESPORTS_EQUIP_SKILL{
          .Member_RoleID = member->Role->RoleID, .ESWarshipStdid = ship, .ESkillGroupStdid = member->ESkillGroupStdid});
  NextTurn(room, duel);
}
static void EndTurns(Room& room, const std::shared_ptr<Duel>& duel) {   // whoever has no ship gets one
  constexpr int kLastLook = 10;                                         // seconds
  // Each ship is stored before the next is drawn, so AnyShip already counts it as gone for the
  // following member.
  for (const int camp : {ESportsCamp_Red, ESportsCamp_Blue})
    for (const auto& member : Camp(*duel, camp)->Members)
      if (!member->ESWarshipStdid) {
        GiveShip(*member, AnyShip(*duel, camp));
        TellRoom(room, *duel, SCM_ESPORTS_MEMBER_INFO, TSCM_ESPORTS_MEMBER_INFO{.ESMember_info = member});
      }
  SetStatus(room, duel, ESportStatus_VSPre_Wait, kLastLook, [room, duel]() mutable { Sail(room, duel); });
}
// Acts for an actor whom nobody plays, and also when no member is found at the actor's place.
static void ActForStranger(Room& room, const std::shared_ptr<Duel>& duel, const Step& step) {
  const auto actor = At(*duel, step.camp, step.actor);
  if (actor && IsPlayed(room, actor->Role->RoleID)) return;
  room.after(kThought, [room, duel, step, turn = duel->turn, part = duel->part]() mutable {
    // Turn and part were copied when the wait began. If either has moved on, this action belongs
    // to a turn that is over and is dropped.
    if (duel->turn != turn || duel->part != part) return;
    const std::uint32_t ship = AnyShip(*duel, step.type == EBPType_Pick ? step.camp : 0);
    int pos = step.target;
    // Runs only for a step without a target. The place is looked for after the wait, and the
    // countdown ends on the lowest member without a ship.
    for (int i = Places(*duel, step.camp); !step.target && i > 0; --i)
      if (const auto member = At(*duel, step.camp, i); member && !member->ESWarshipStdid) pos = i;
    step.type == EBPType_Ban ? Ban(room, duel, step, ship) : Pick(room, duel, step, pos, ship);
  });
}
// Drives the whole phase. Raising the turn makes the timers of the one before void; then the new
// step is told and its own timers are set. Ban, Pick and a timer that runs out all lead back here
// until StepOf has no more steps and EndTurns takes over.
static void NextTurn(Room& room, const std::shared_ptr<Duel>& duel) {
  constexpr std::uint32_t kOwn = 20;   // seconds
  const auto step = StepOf(*duel, ++duel->turn);
  if (!step) return EndTurns(room, duel);
  const std::uint32_t now = std::uint32_t(room.time()), own = now + kOwn;
  // The reserve belongs to the camp, not to the turn, so it is filled only at the camp's first
  // turn.
  if (!duel->reserve.contains(step->camp)) duel->reserve[step->camp] = kReserve;
  // A turn begun at 1000 with 30 seconds in reserve has its own time until 1020 and ends at 1050.
  const std::uint32_t end = own + duel->reserve[step->camp];
  List<std::uint32_t> targets;
  // An empty list leaves the choice open, 0 stands for the actor himself, and a ban carries the
  // place of the next member without a ship.
  if (step->target)
    targets.push_back(step->type == EBPType_Pick && step->target == step->actor ? 0 : std::uint32_t(step->target));
  duel->said = {.BP_Turn = duel->turn,
                .BP_Type = step->type,
                .CampBP = {stCampBP{.operaterCampID = std::uint32_t(step->camp),
                                    .operaterCampPos = std::uint32_t(step->actor),
                                    .operaterNeedCount = 1,
                                    .TargetPos_list = targets}},
                .BPTime_Start = now,
                .BPTime_Stop_Self = own,
                .BPTime_Stop = end};
  TellRoom(room, *duel, SCM_ESPORTS_BP_TURN, duel->said);
  ActForStranger(room, duel, *step);
  room.after(float(end - now),
             [room, duel, step, turn = duel->turn, part = duel->part]() mutable {   // he loses his turn
               // This timer isn't cancelled when somebody acts in time; it still fires, finds
               // another turn and does nothing.
               if (duel->turn != turn || duel->part != part) return;
               // Both times have run out, so the camp's next turn ends after its own 20 seconds.
               duel->reserve[step->camp] = 0;
               NextTurn(room, duel);
             });
}
void BeginBans(Room& room, const std::shared_ptr<Duel>& duel) {
  constexpr int kGetReady = 5;   // seconds
  SetStatus(room, duel, ESportStatus_BPPre_Wait, kGetReady, [room, duel]() mutable {
    // The status has to change before the first turn begins, because StepFor turns down bans and
    // picks in any other.
    SetStatus(room, duel, ESportStatus_BP, 0);
    TellRoom(room, *duel, SCM_ESPORTS_BP_BAN_LIST, TSCM_ESPORTS_BP_BAN_LIST{});
    NextTurn(room, duel);
  });
}
static void ConfirmMap(Room& room, const TCSM_ESPORTS_BATTLE_MAP_OK& ask) {
  const auto duel = DuelOf(room);
  // Taken only while the map is being chosen. BeginBans moves the duel on from there, so a second
  // confirmation doesn't start the bans again.
  if (!duel || Base(*duel).ES_Status != ESportStatus_ChooseMap)
    return Refuse(room, PROTO_ERROR::eError_ESports_StatusCannotOperate);
  if (!MapOf(*duel, ask.ESMapStdid)) return Refuse(room, PROTO_ERROR::eError_ESports_MapidInvalid);
  Base(*duel).ES_MapStdid = ask.ESMapStdid;
  BeginBans(room, duel);
}

static std::optional<Step> StepFor(Room& room, const std::shared_ptr<Duel>& duel, std::uint32_t turn, EBPType type) {
  const auto self = duel ? Find(*duel, room.role) : nullptr;
  // No duel, no place in it or another status all leave the step empty, which is then answered as
  // a wrong turn.
  const auto step = self && Base(*duel).ES_Status == ESportStatus_BP ? StepOf(*duel, duel->turn) : std::nullopt;
  // The first mismatch decides, and the missing step is asked for first, so the later conditions
  // may read step and self.
  const std::uint32_t error = !step || duel->turn != turn         ? PROTO_ERROR::eError_ESports_BP_TurnNotMatch
                              : step->type != type                ? PROTO_ERROR::eError_ESports_BP_TypeNotMatch
                              : step->camp != self->CampID        ? PROTO_ERROR::eError_ESports_BP_CampIDNotMatch
                              : step->actor != int(self->CampPos) ? PROTO_ERROR::eError_ESports_BP_CampPosNotMatch
                                                                  : 0;
  if (!error) return step;
  Refuse(room, error);
  return std::nullopt;
}
static bool IsGone(Room& room, const Duel& duel, std::uint32_t ship) {   // true: he has been told
  for (const int camp : {ESportsCamp_Red, ESportsCamp_Blue}) {
    if (Camp(duel, camp)->BanShipList.Contains(ship)) {
      Refuse(room, PROTO_ERROR::eError_ESports_BP_WarshipAlreadyBan);
      return true;
    }
    if (FindBy(Camp(duel, camp)->Members, &stESMember::ESWarshipStdid, ship)) {
      Refuse(room, PROTO_ERROR::eError_ESports_BP_WarshipAlreadyPick);
      return true;
    }
  }
  return false;
}
static void BanFor(Room& room, const TCSM_ESPORTS_BP_BAN& ask) {
  const auto duel = DuelOf(room);
  const auto step = StepFor(room, duel, ask.BP_Turn, EBPType_Ban);
  // A step exists only if there is a duel, so the duel needs no check of its own here or in
  // PickFor.
  if (step && !IsGone(room, *duel, ask.Ban_WarshipStdid)) Ban(room, duel, *step, ask.Ban_WarshipStdid);
}
static void PickFor(Room& room, const TCSM_ESPORTS_BP_PICK& ask) {
  const auto duel = DuelOf(room);
  const auto step = StepFor(room, duel, ask.BP_Turn, EBPType_Pick);
  if (!step || IsGone(room, *duel, ask.Pick_WarshipStdid)) return;
  // StepFor has matched the step's camp to the asker's, so the place he names is looked up in his
  // own team.
  const auto member = At(*duel, step->camp, int(ask.To_CampPos));
  if (!member) return Refuse(room, PROTO_ERROR::eError_ESports_BP_CampPosIsEmpty);
  // A pick is final; without this a later one would replace the member's ship.
  if (member->ESWarshipStdid) return Refuse(room, PROTO_ERROR::eError_ESports_BP_MemberAlreadyPickWarship);
  Pick(room, duel, *step, int(ask.To_CampPos), ask.Pick_WarshipStdid);
}

const Answers kBans{{CSM_ESPORTS_CHANGE_MAP, ChangeMap},
                    {CSM_ESPORTS_RANDOM_MAP, DrawMap},
                    {CSM_ESPORTS_BATTLE_MAP_OK, ConfirmMap},
                    {CSM_ESPORTS_BP_BAN, BanFor},
                    {CSM_ESPORTS_BP_PICK, PickFor}};
}
