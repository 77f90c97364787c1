// Keeps a record for each machine that was asked for.
#include "handlers/activities/capsules.h"

#include "core/doors/toasts.h"
#include "data/global/minigames/small_games.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_GASHAPON.h"
#include "net/codec/handlers.h"
#include "tables/StdCapsuleVarWt.h"
using namespace PROTO_GASHAPON;

// Each capsule machine has a Gacha record in Datas<SmallGames>().GachaDic, which follows the
// server's answers about drawing, raising, offers, awards and exchanges. The record is created by
// the answer to CSM_GASHAPON_INFO; the other handlers look it up and store nothing if it is
// absent. Hold is the common step that replaces the capsule in a machine, and the notifications go
// out after the record was changed. Requests send and leave the record alone.
static std::uint32_t KindOf(std::uint32_t ball) {   // of StdCapsuleVarWt; 0: none
  const auto row = ball ? GetMetaData<StdCapsuleVarWt>(int(ball)) : Row<StdCapsuleVarWt>();
  return row ? std::uint32_t(row->CapsuleType) : 0;
}
static Gacha* MachineOf(std::uint32_t machine) { return Datas<SmallGames>().GachaDic.TryGet(machine); }
// Writes the whole state of the held capsule at once, so that no field of the previous one
// survives. A null info is turned into a default TGashaponInfo, which empties the machine by the
// same path.
static void Hold(Gacha& machine, const Ref<TGashaponInfo>& info) {   // none: it holds none
  const TGashaponInfo capsule = info ? *info : TGashaponInfo();
  machine.gachaID = KindOf(capsule.gashaponId);
  // The level follows the kind: a capsule without a row in StdCapsuleVarWt counts as none and gets
  // level 0, whatever level the server sent.
  machine.gachaLv = machine.gachaID ? capsule.lv : 0;
  machine.appendNum = capsule.addCnt;
  machine.awardInfo = nullptr;   // another level gives something else
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveGASHAPON_INFO(const TSCM_GASHAPON_INFO& msg) {
  // Indexing creates the record if it is new, and from then on AskCapsuleMachine sends nothing
  // more for this machine.
  Gacha& machine = Datas<SmallGames>().GachaDic[msg.StdCapsuleId];
  machine.buycnt = msg.buycnt;
  Hold(machine, msg.gashaponinfo);
  OnCapsuleChange();
}
static void OnReceiveGASHAPON_LOTTERY(const TSCM_GASHAPON_LOTTERY& msg) {
  // A drawn capsule is taken over and counted only while the machine is empty, so an answer that
  // finds one already held changes neither it nor buycnt. Listeners hear the drawn level in either
  // case.
  if (Gacha* machine = MachineOf(msg.StdCapsuleId); machine && !machine->gachaID) {
    Hold(*machine, TGashaponInfo{.gashaponId = msg.gashaponId, .lv = msg.lv});
    ++machine->buycnt;
  }
  OnCapsuleTried(int(msg.lv));
}
static void OnReceiveGASHAPON_ADD(const TSCM_GASHAPON_ADD& msg) {
  Gacha* machine = MachineOf(msg.StdCapsuleId);
  if (!machine) return;
  // Read before Hold overwrites it. Both levels are made int because the difference may be
  // negative: from 3 to 5 tells 2, from 3 to 0 tells -3.
  const int before = int(machine->gachaLv);
  Hold(*machine, msg.gashaponinfo);
  OnCapsuleTried(int(machine->gachaLv) - before);
}
static void OnReceiveGASHAPON_GETAWARDINFO(const TSCM_GASHAPON_GETAWARDINFO& msg) {
  if (Gacha* machine = MachineOf(msg.StdCapsuleId)) machine->awardInfo = msg.awardinfo;
  OnCapsuleOffer();
}
static void OnReceiveGASHAPON_GETAWARD(const TSCM_GASHAPON_GETAWARD& msg) {
  if (Gacha* machine = MachineOf(msg.StdCapsuleId)) {
    // Adds the one award just taken, whereas OnReceiveGASHAPON_AWARDINFO replaces the whole list.
    if (msg.awardinfo) machine->taken.push_back({msg.awardinfo->AwardID, msg.awardinfo->ItemIdx});
    Hold(*machine, nullptr);
  }
  OnCapsuleChange();
}
static void OnReceiveGASHAPON_AWARDINFO(const TSCM_GASHAPON_AWARDINFO& msg) {
  if (Gacha* machine = MachineOf(msg.StdCapsuleId)) {
    machine->taken.clear();
    for (const auto& award : msg.awardinfo) machine->taken.push_back({award->AwardID, award->ItemIdx});
  }
  OnCapsuleChange();
}
static void OnReceiveGASHAPON_EXCHANGE(const TSCM_GASHAPON_EXCHANGE& msg) {
  // Count is a total and overwrites the stored one; goods that the message leaves out keep theirs.
  if (Gacha* machine = MachineOf(msg.StdCapsuleId))
    for (const auto& goods : msg.StdExchangeInfo) machine->bought[goods->StdID] = goods->Count;
  OnCapsuleChange();
}
static void OnReceiveGASHAPON_ERROR(const TSCM_GASHAPON_ERROR& msg) {
  ForceErrorMsg(msg.error);
  if (msg.error == PROTO_ERROR::eError_Cashapon_currencyNotEnough) OnCapsuleUnpaid();
}

void AskCapsuleMachine(std::uint32_t machine) {
  if (MachineOf(machine)) return;
  // This goes first because its answer creates the record that the answers to the next two need in
  // order to be stored.
  Send(CSM_GASHAPON_INFO, {.StdCapsuleId = machine});
  Send(CSM_GASHAPON_AWARDINFO, {.StdCapsuleId = machine});
  Send(CSM_GASHAPON_EXCHANGEINFO, {.StdCapsuleId = machine});
}
void DrawCapsule(std::uint32_t machine) { Send(CSM_GASHAPON_LOTTERY, {.StdCapsuleId = machine}); }
void RaiseCapsule(std::uint32_t machine, bool isProtected) {
  Send(CSM_GASHAPON_ADD, {.addType = isProtected ? 2u : 1u, .StdCapsuleId = machine});
}
void AskCapsuleOffer(std::uint32_t machine) { Send(CSM_GASHAPON_GETAWARDINFO, {.StdCapsuleId = machine}); }
void TakeCapsuleOffer(std::uint32_t machine, std::uint32_t place) {
  Send(CSM_GASHAPON_GETAWARD, {.StdCapsuleId = machine, .awardIdx = place});
}
void BuyWithFragments(std::uint32_t machine, std::uint32_t tab, std::uint32_t goods) {
  Send(CSM_GASHAPON_EXCHANGE, {.StdCapsuleId = machine, .StdExchangeId = tab, .StdDropItemId = goods});
}

const Handlers kCapsules{
    {SCM_GASHAPON_INFO, OnReceiveGASHAPON_INFO},         {SCM_GASHAPON_LOTTERY, OnReceiveGASHAPON_LOTTERY},
    {SCM_GASHAPON_ADD, OnReceiveGASHAPON_ADD},           {SCM_GASHAPON_GETAWARDINFO, OnReceiveGASHAPON_GETAWARDINFO},
    {SCM_GASHAPON_GETAWARD, OnReceiveGASHAPON_GETAWARD}, {SCM_GASHAPON_AWARDINFO, OnReceiveGASHAPON_AWARDINFO},
    {SCM_GASHAPON_EXCHANGE, OnReceiveGASHAPON_EXCHANGE}, {SCM_GASHAPON_ERROR, OnReceiveGASHAPON_ERROR},
};
}
