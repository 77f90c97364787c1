// Works out how far a great ship is.
#include "data/global/ships/casting.h"

#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/letters.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastPreWarship.h"
#include "tables/StdCastship.h"
#include "tables/StdCastsys.h"
#include "tables/StdServerName.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Damping can take away more than was given, and the floor keeps such a system from lowering the
// ship's total: 30 and 20 less 60 count as 0, not -10.
static int ValueOf(const TCastsys& system) {
  return std::max(0, int(system.CastValue_Self + system.CastValue_Fans - system.Damped_CastValue));
}
int GlobalDatas::ShareOfCast(std::int64_t value, std::int64_t whole) {
  constexpr std::int64_t kComplete = 10'000;
  // Multiplies before it divides, in 64 bits, to keep the fraction: 1,234 of 5,000 is 2,468. The
  // rest is cut off, so 10,000 appears only when the whole is reached. A whole of 0 or less gives
  // 0.
  return whole > 0 ? int(std::clamp<std::int64_t>(value * kComplete / whole, 0, kComplete)) : 0;
}

int GlobalDatas::CashShipAllProgressValue(const CastShipRecord& ship) {
  int value = 0;
  if (ship)
    for (const Ref<TCastsys>& system : ship->Castsys) value += ValueOf(*system);
  return value;
}
int GlobalDatas::CashShipAllProgressPer(const CastShipRecord& ship) {
  const auto row = ship ? GetMetaData<StdCastship>(ship->CastshipStdID) : Row<StdCastship>();
  // A row with a total of 0 is measured against 1, so a value of 1 already gives 10,000. A missing
  // row leaves 0, which ShareOfCast turns into no progress.
  const int whole = row ? std::max(row->Castprogress, 1) : 0;   // without a total, anything is enough
  return ShareOfCast(CashShipAllProgressValue(ship), whole);
}

CastShips::Change CastShips::UpdateShip(const Ref<TCastship>& ship) {
  Ref<TCastship>* known = CastShipSelfShipDic.TryGet(ship->CastshipStdID);
  if (!known) return Change_Other;
  // Stores the new record and reads the status of the old one in a single step. The caller must
  // pass a fresh record: if the stored one had been altered in place, both statuses would be equal
  // and no change would be seen.
  const int before = std::exchange(*known, ship)->Castship_Status, now = ship->Castship_Status;
  if (before != ECastshipStatus_Casting && now == ECastshipStatus_Casting) return Change_Begun;
  // Only the step from casting to its end counts as finished. The same status told twice, or an
  // end that follows any other status, is Change_Other.
  return before == ECastshipStatus_Casting && now == ECastshipStatus_Castend ? Change_Finished : Change_Other;
}
void CastShips::PutSystem(const Ref<TCastsys>& system) {
  // A system whose ship isn't among the player's own is dropped.
  if (const auto ship = ValueAt(CastShipSelfShipDic, system->CastshipStdID))
    PutBy(ship->Castsys, system, &TCastsys::CastsysStdID);
}
void CastShips::SetHelp(const std::string& role, std::uint32_t ship, std::uint32_t value) {
  // Several players can cast the same CastshipStdID, so the ship alone doesn't settle whose entry
  // it is; the role must match too.
  for (const Ref<TMaster>& master : AllBy(CastShipMyMasters, &TMaster::CastshipStdID, ship))
    if (master->Role_Info->RoleID.Get() == role) master->SelfHelpCastValue = value;
}
bool CastShips::IsLookedAt(const std::string& role, std::uint32_t ship) const {
  return OtherCastShipInfo && OtherCastShipInfo->Owner_RoleID.Get() == role && OtherCastShipInfo->Castship &&
         OtherCastShipInfo->Castship->CastshipStdID == ship;
}

Ref<TCastship> CastShips::GetMainRoomCurCastingShip() const {
  Ref<TCastship> furthest;
  for (const auto& [id, ship] : CastShipSelfShipDic) {
    // Ships that are finished but still have the status Castend compete with those being cast.
    if (ship->Castship_Status != ECastshipStatus_Casting && ship->Castship_Status != ECastshipStatus_Castend) continue;
    // On equal progress the later one in the dictionary's order wins, because of the >=.
    if (!furthest || CashShipAllProgressPer(ship) >= CashShipAllProgressPer(furthest)) furthest = ship;
  }
  return furthest;
}
Ref<TCastship> CastShips::GetMyCastingShip(int status) const {
  for (const auto& [id, ship] : CastShipSelfShipDic)
    if (ship->Castship_Status == status) return ship;
  return nullptr;
}

bool CastShips::CastShipHaveGetStageAward(std::uint32_t ship, std::uint32_t reward) const {
  const auto taken = ValueAt(CastShipSelfStageAwardGetLog, ship);
  // A ship without a log has had no reward taken.
  return taken && taken->Index_List.Contains(reward);
}
bool CastShips::CastShipCanGetStageAward(std::uint32_t id) const {
  const auto row = GetMetaData<StdCastship>(id);
  const auto ship = ValueAt(CastShipSelfShipDic, id);
  if (!row || !ship) return false;
  // The progress is worked out once, in the capture, and not again for each stage. A share of
  // 2,500 opens at exactly 2,500, and a stage already in the log no longer counts.
  return AnyOf(StagesOf(*row), [&, progress = CashShipAllProgressPer(ship)](const CastStage& stage) {
    return progress >= stage.share && !CastShipHaveGetStageAward(id, std::uint32_t(stage.index));
  });
}
List<CastStage> GlobalDatas::StagesOf(const StdCastship& ship) {
  const Row<StdCastship> row(&ship);
  List<CastStage> stages;
  // Reads the numbered columns from 1 until one has no index or no reward group. A gap therefore
  // ends the list, and stages after it would not be seen.
  for (int n = 1;; ++n) {
    const CastStage stage{NumberedColumn(row, "CastStageReward_", n), NumberedColumn(row, "ProgressRate_", n),
                          NumberedColumn(row, "StageRewardGroupID_", n)};
    if (stage.index < 1 || stage.rewards < 1) return stages;
    stages.push_back(stage);
  }
}
bool GlobalDatas::bHaveShipByStartingCondition(int id) {
  const auto row = FindMetaData<StdCastPreWarship>(id);
  for (int n = 1; row; ++n) {
    const int ship = NumberedColumn(row, "PreWarshipId", n);
    if (ship < 1) return false;
    const auto own = Datas<Warships>().GetWarship(ship);
    // One ship at its rank is enough, and the first match ends the search; the columns end at the
    // first id below 1.
    if (own && int(own->Rank()) >= NumberedColumn(row, "PreWarshipRank", n)) return true;
  }
  return false;
}

Ref<TMaster> CastShips::GetFirstMyMaster(int ship) const {
  return FindBy(CastShipMyMasters, &TMaster::CastshipStdID, ship);
}
Ref<TMaster> CastShips::GetMyMasterInfo(const std::string& role, int ship) const {
  // Walks through the entries for this ship and returns the one of that role; GetFirstMyMaster
  // takes whichever comes first.
  for (const Ref<TMaster>& master : AllBy(CastShipMyMasters, &TMaster::CastshipStdID, ship))
    if (master->Role_Info->RoleID.Get() == role) return master;
  return nullptr;
}
bool CastShips::bIsCastShipMyMasters(const std::string& role, int ship) const {
  return bool(GetMyMasterInfo(role, ship));
}

void GlobalDatas::AddRanks(List<Ref<TRankNode>>& known, const List<Ref<TRankNode>>& page) {
  for (const Ref<TRankNode>& node : page) {
    const std::string id = ToText(node->Role_Info->RoleID);
    const bool isKnown = AnyOf(known, [&](const Ref<TRankNode>& other) {
      // Without a role id there is only the place to go by. An entry already known stays as it is,
      // so a player who moved from 20 to 21 between two pages keeps the 20. Entries added from
      // this page are compared as well, which catches repeats within it.
      return id.empty() ? other->Rank == node->Rank : ToText(other->Role_Info->RoleID) == id;
    });
    if (!isKnown) known.push_back(node);
  }
}

// Systems
Ref<TCastsys> GlobalDatas::GetCastShipCastingSysInfo(std::uint32_t system, const CastShipRecord& ship) {
  return ship ? FindBy(ship->Castsys, &TCastsys::CastsysStdID, system) : nullptr;
}
int GlobalDatas::GetCastShipCastingSysStatus(std::uint32_t system, const CastShipRecord& ship) {
  const auto info = GetCastShipCastingSysInfo(system, ship);
  // A ship that is missing and a system that she hasn't begun both read as ECastsysStatus_NULL, so
  // IsOver is false for them.
  return info ? int(info->Castsys_Status) : ECastsysStatus_NULL;
}
static bool IsOver(int system, const CastShipRecord& ship) {
  return GetCastShipCastingSysStatus(system, ship) == ECastsysStatus_Castend;
}
bool GlobalDatas::bTheCastShipSystemIsUnlock(const Row<StdCastsys>& system, const CastShipRecord& ship) {
  if (!system) return false;
  for (int n = 1;; ++n) {
    const int before = NumberedColumn(system, "PreSerieId", n);
    // The list of earlier systems ends here with all of them over. A system that names none is
    // therefore unlocked at once, even without a ship.
    if (before < 1) return true;
    if (!IsOver(before, ship)) return false;
  }
}
bool GlobalDatas::bTheCastShipSystemIsFinish(const Row<StdCastsys>& system, const CastShipRecord& ship) {
  // Looks for a counterexample: a system of the same group and type that isn't over. Finding none
  // means that the whole type is finished.
  return system && !FirstRow<StdCastsys>([&](const StdCastsys& other) {
           return other.CastsysGroupId == system->CastsysGroupId && other.CastsysType == system->CastsysType &&
                  !IsOver(other.Id, ship);
         });
}

static void AddUnlocked(List<std::string>& names, const Row<StdCastsys>& system, int progress) {
  for (int n = 1;; ++n) {
    const int threshold = NumberedColumn(system, "modelprogress", n);
    // A threshold of 0 is valid and opens at once, so only a negative one ends the columns. They
    // must rise, as the first that isn't reached stops the search: with 0, 3,000 and 6,000, a
    // progress of 4,500 yields the names of the first two.
    if (threshold < 0 || progress < threshold) return;
    const Any found = GetProperty(system, Format("modelname{0}", n));
    const std::string* parts = found.TryGet<std::string>();
    // One column can hold several names parted by "|". A value that isn't text is read as empty
    // and adds nothing.
    for (const std::string& name : Split(parts ? *parts : "", "|"))
      if (!name.empty()) names.push_back(name);
  }
}
List<std::string> GlobalDatas::CastShipUnLockModelNames(const CastShipRecord& ship, int type) {
  List<std::string> names;
  const auto row = ship ? GetMetaData<StdCastship>(ship->CastshipStdID) : Row<StdCastship>();
  if (!row) return names;
  for (const auto& system : RowsWhere(&StdCastsys::CastsysGroupId, row->CastsysGroupId)) {
    const auto info = GetCastShipCastingSysInfo(system->Id, ship);
    if (info && (type == 0 || system->castclienttype == type))
      AddUnlocked(names, system, ShareOfCast(ValueOf(*info), system->CastValueAll));
  }
  return names;
}

std::string GlobalDatas::GetServerName(std::uint32_t id, int most) {
  const auto row = GetMetaData<StdServerName>(id);
  const std::string name = row ? ToText(row->servername) : ToText(id);
  // Counts letters instead of bytes, so that a cut can't split a character of several bytes.
  const std::u32string letters = ToLetters(name);
  // The dots come on top of the limit: "Atlantic" cut to 3 becomes "Atl...". A name of exactly
  // that many letters stays whole. An id without a row is shown as its number, under the same
  // limit.
  return most > 0 && most < int(letters.size()) ? ToBytes(letters.substr(0, most)) + "..." : name;
}
