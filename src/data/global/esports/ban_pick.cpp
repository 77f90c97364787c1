// Who acts in which turn, and what was banned and picked.
#include "data/global/esports/ban_pick.h"

#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Records the turns, bans, picks and swap requests of a ban-and-pick phase, and works out from
// them who acts, for whom, and how much time is left. Bans and picks are also written into the
// room kept by EsportsRooms, where ship lists and member outfits live. The last turn received
// counts as the current one, so turns must be added in the order they are played. Most questions
// about a turn come down to its CampBP parts, which the small helpers below match against a
// member's camp and place.
static Ref<stESMember> MemberOf(const std::string& role) { return Datas<EsportsRooms>().GetEsportRoomMemebr(role); }

template <class T>
static Ref<T> LastOf(const List<Ref<T>>& records) {
  return records.empty() ? nullptr : records.back();
}

void EsportsBanPick::AddEsportBPInfo(const TSCM_ESPORTS_BP_TURN& turn) { EsportTurnInfo.push_back(turn); }
void EsportsBanPick::AddEsportBanInfo(const TSCM_ESPORTS_BP_BAN& ban) {
  EsportBanInfo.push_back(ban);
  AddEsportsBanWarship(ban.From_CampID, ban.Ban_WarshipStdid);
}
// Each ship enters the camp's list once, although EsportBanInfo keeps every message. A camp the
// room lacks is passed over.
void EsportsBanPick::AddEsportsBanWarship(int campId, std::uint32_t ship) {
  const auto camp = Datas<EsportsRooms>().GetEsportsRoomCamp(campId);
  if (camp && !camp->BanShipList.Contains(ship)) camp->BanShipList.push_back(ship);
}
void EsportsBanPick::AddEsportPickInfo(const TSCM_ESPORTS_BP_PICK& pick) {
  EsportPickInfo.push_back(pick);
  // The ship goes to the member at To_CampPos, who need not be the one who picked. A later pick
  // for the same place replaces it.
  if (const auto member = Datas<EsportsRooms>().GetEsportsRoomCampPosMemeber(pick.From_CampID, pick.To_CampPos))
    member->ESWarshipStdid = pick.Pick_WarshipStdid;
}

Ref<TSCM_ESPORTS_BP_TURN> EsportsBanPick::GetLastEsportBPInfo() const { return LastOf(EsportTurnInfo); }
Ref<TSCM_ESPORTS_BP_TURN> EsportsBanPick::GetEsportBPInfo(std::uint32_t turn) const {
  return FindBy(EsportTurnInfo, &TSCM_ESPORTS_BP_TURN::BP_Turn, turn);
}
Ref<TSCM_ESPORTS_BP_BAN> EsportsBanPick::GetLastEsportBanInfo() const { return LastOf(EsportBanInfo); }
Ref<TSCM_ESPORTS_BP_BAN> EsportsBanPick::GetEsportBanInfo(std::uint32_t turn) const {
  return FindBy(EsportBanInfo, &TSCM_ESPORTS_BP_BAN::BP_Turn, turn);
}
Ref<TSCM_ESPORTS_BP_PICK> EsportsBanPick::GetLastEsportPickInfo() const { return LastOf(EsportPickInfo); }
Ref<TSCM_ESPORTS_BP_PICK> EsportsBanPick::GetEsportPickInfo(std::uint32_t turn) const {
  return FindBy(EsportPickInfo, &TSCM_ESPORTS_BP_PICK::BP_Turn, turn);
}
List<Ref<TSCM_ESPORTS_BP_BAN>> EsportsBanPick::GetEsportsBanInfoList(int camp) const {
  return Where(EsportBanInfo, [=](auto& ban) { return ban->From_CampID == camp; });
}

std::uint32_t EsportsBanPick::GetEsportsTime(ESTimeType type) const { return ValueAt(mEsportsTimes, type); }
void EsportsBanPick::Clear() {
  EsportBanInfo.clear();
  EsportPickInfo.clear();
  mEsportsSwapShips.clear();
  mEsportsTimes.Clear();
}

void EsportsBanPick::AddEsportsSwapShip(const TSCM_ESPORTS_SWAP_WARSHIP_ASK& ask) {
  RemoveEsportsSwapShip(ask.From_Member_Roleid, ask.To_Member_Roleid);   // he asks again
  mEsportsSwapShips.push_back(ask);
}
void EsportsBanPick::RemoveEsportsSwapShip(const Ref<TSCM_ESPORTS_SWAP_WARSHIP_ASK>& ask) {
  std::erase(mEsportsSwapShips, ask);
}
// Direction matters: taking away the request from A to B leaves one from B to A waiting. Removing
// one match is enough, since AddEsportsSwapShip clears the same pair before it adds.
void EsportsBanPick::RemoveEsportsSwapShip(const std::string& from, const std::string& to) {
  const auto found = std::find_if(mEsportsSwapShips.begin(), mEsportsSwapShips.end(), [&](auto& ask) {
    return ToText(ask->From_Member_Roleid) == from && ToText(ask->To_Member_Roleid) == to;
  });
  if (found != mEsportsSwapShips.end()) mEsportsSwapShips.erase(found);
}
// The answer brings member objects of its own, so the outfit is copied into the room's member with
// the same role. Someone no longer in the room is skipped.
static void TakeOutfit(const stESMember& from) {
  const Ref<stESMember> member = MemberOf(from.Role->RoleID);
  if (!member) return;
  member->ESWarshipStdid = from.ESWarshipStdid;
  member->ESCommanderStdid = from.ESCommanderStdid;
  member->ESkillGroupStdid = from.ESkillGroupStdid;
  member->ESkinGroupStdid = from.ESkinGroupStdid;
  member->ESpecialDeviceStdid = from.ESpecialDeviceStdid;
  member->ESPokemonStdid = from.ESPokemonStdid;
}
// Nothing is exchanged here: each member simply takes the outfit that the answer gives for him.
// Then the request that led to it is dropped.
void EsportsBanPick::RemoveEsportsSwapShip(const TSCM_ESPORTS_SWAP_WARSHIP_ANSWER& answer) {
  const std::string from = answer.From_Member->Role->RoleID, to = answer.To_Member->Role->RoleID;
  TakeOutfit(*answer.From_Member);
  TakeOutfit(*answer.To_Member);
  RemoveEsportsSwapShip(from, to);
}

static bool IsForEveryone(const Ref<stCampBP>& part) { return part->operaterCampID == 0 && part->operaterCampPos == 0; }
static bool HasPartForEveryone(const TSCM_ESPORTS_BP_TURN& turn) {
  return std::any_of(turn.CampBP.begin(), turn.CampBP.end(), IsForEveryone);
}
static bool IsForOneself(const stCampBP& part) {
  return part.TargetPos_list.size() == 1 && part.TargetPos_list[0] == 0;
}
// The camp must match exactly, while place 0 lets in every member of that camp. Parts for everyone
// are tested separately by HasPartForEveryone.
static bool Acts(const stCampBP& part, const stESMember& member) {
  return int(part.operaterCampID) == member.CampID &&
         (part.operaterCampPos == 0 || part.operaterCampPos == member.CampPos);
}
static Ref<stCampBP> PartOf(const TSCM_ESPORTS_BP_TURN& turn, const stESMember& member) {
  for (const auto& part : turn.CampBP)
    if (Acts(*part, member)) return part;
  return nullptr;
}

static bool ActsIn(const TSCM_ESPORTS_BP_TURN& turn, int camp) {
  return std::any_of(turn.CampBP.begin(), turn.CampBP.end(),
                     [=](auto& part) { return part->operaterCampID == 0 || int(part->operaterCampID) == camp; });
}
// A camp that waits keeps what it had left when its last turn ended.
TurnClock EsportsBanPick::ClockOf(int campId, std::int64_t now) const {
  // Searches back from the newest turn for the last one in which the camp acts.
  for (std::size_t i = EsportTurnInfo.size(); i-- > 0;) {
    const auto& turn = *EsportTurnInfo[i];
    if (!ActsIn(turn, campId)) continue;
    const bool isActing = i + 1 == EsportTurnInfo.size();
    // A turn has ended when the next one starts, so for a waiting camp that start replaces `now`
    // and its clock stands still.
    const std::int64_t at = isActing ? now : EsportTurnInfo[i + 1]->BPTime_Start, own = turn.BPTime_Stop_Self,
                       all = turn.BPTime_Stop;
    // Say own time stops at 100 and all time at 130. At 90 the camp has 10 of its own and 30 in
    // reserve; at 110 it has 0 and 20. If the next turn starts at 110, the reserve stays at 20.
    // The inner max keeps the upper bound from falling below 0, which std::clamp requires.
    return {.own = isActing ? int(std::max<std::int64_t>(own - at, 0)) : 0,
            .reserve = int(std::clamp<std::int64_t>(all - at, 0, std::max<std::int64_t>(all - own, 0))),
            .isActing = isActing};
  }
  // A camp that has not acted yet still has its whole reserve.
  const auto camp = Datas<EsportsRooms>().GetEsportsRoomCamp(campId);
  return {.reserve = camp ? int(camp->CampBPTimeSec) : 0};
}

static List<Ref<stESMember>> TargetsOf(const stCampBP& part) {
  // A single 0 is no real place, so it is resolved first, to the player himself. The list may
  // contain null where nobody is found; the caller filters these out.
  if (IsForOneself(part)) return {MemberOf(Datas<Player>().RoleId())};
  List<Ref<stESMember>> targets;
  for (const std::uint32_t pos : part.TargetPos_list)
    targets.push_back(Datas<EsportsRooms>().GetEsportsRoomCampPosMemeber(part.operaterCampID, pos));
  return targets;
}
List<Ref<stESMember>> EsportsBanPick::GetLastEsportsBpMember(int camp) const {
  List<Ref<stESMember>> members;
  const Ref<TSCM_ESPORTS_BP_TURN> turn = GetLastEsportBPInfo();
  if (!turn) return members;
  for (const auto& part : turn->CampBP) {
    if (int(part->operaterCampID) != camp) continue;
    // No places means the whole camp, which already includes whatever other parts could add, so
    // the search ends here.
    if (part->TargetPos_list.empty()) return Datas<EsportsRooms>().GetEsportsRoomMembers(camp);
    for (const auto& member : TargetsOf(*part))
      if (member && !members.Contains(member)) members.push_back(member);
  }
  return members;
}

// False as well when the turn or the role is unknown.
bool EsportsBanPick::IsEsportsMemberBping(std::uint32_t bpTurn, const std::string& role) const {
  const auto turn = GetEsportBPInfo(bpTurn);
  const auto member = MemberOf(role);
  return turn && member && (HasPartForEveryone(*turn) || PartOf(*turn, *member));
}
int EsportsBanPick::GetEsportsMemberBpMemberCount(std::uint32_t bpTurn, const std::string& role) const {
  if (!IsEsportsMemberBping(bpTurn, role)) return 0;
  const auto turn = GetEsportBPInfo(bpTurn);
  if (HasPartForEveryone(*turn)) return 1;
  const auto member = MemberOf(role);
  // PartOf can't come back empty here: the member acts in this turn, and parts for everyone were
  // handled above.
  const auto part = PartOf(*turn, *member);
  // Places 2 and 4 make two ships; without places there is one for each seat the rules give the
  // camp.
  if (!part->TargetPos_list.empty()) return int(part->TargetPos_list.size());
  return GetEsportsRoomCampMemebrMaxCount(Datas<EsportsRooms>().EsprotRoomInfo()->ES_Base->ES_Stdid, member->CampID);
}
bool EsportsBanPick::IsEsportMemeberPickShipOver(std::uint32_t bpTurn, const std::string& role) const {
  const auto turn = GetEsportBPInfo(bpTurn);
  const auto member = MemberOf(role);
  // With an unknown turn or member there is nothing to wait for, so it counts as over.
  if (!turn || !member) return true;
  const bool hasShip = member->ESWarshipStdid != 0;
  if (HasPartForEveryone(*turn) && hasShip) return true;
  const auto part = PartOf(*turn, *member);
  // A member with no part in the turn, or whose part names no places, is never reported as over
  // here.
  if (!part || part->TargetPos_list.empty() || (IsForOneself(*part) && !hasShip)) return false;
  const auto& targets = part->TargetPos_list;
  // Over once no member at a target place lacks a ship; places where nobody is found don't hold it
  // up.
  return std::none_of(targets.begin(), targets.end(), [&](std::uint32_t pos) {
    const auto target = Datas<EsportsRooms>().GetEsportsRoomCampPosMemeber(part->operaterCampID, pos);
    return target && target->ESWarshipStdid == 0;
  });
}
// The member must not be null. When the only target is 0, no CampPos matches it, so whoever acts
// in that part is also the one it is for.
bool EsportsBanPick::IsEsportsMemberBped(std::uint32_t bpTurn, const Ref<stESMember>& member) const {
  const auto turn = GetEsportBPInfo(bpTurn);
  return turn && std::any_of(turn->CampBP.begin(), turn->CampBP.end(), [&](const Ref<stCampBP>& part) {
           const auto& targets = part->TargetPos_list;
           return int(part->operaterCampID) == member->CampID &&
                  (targets.empty() || targets.Contains(member->CampPos) ||
                   (IsForOneself(*part) && Acts(*part, *member)));
         });
}
