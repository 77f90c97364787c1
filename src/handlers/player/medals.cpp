// Keeps medals and honours.
#include "handlers/player/medals.h"

#include "core/doors/toasts.h"
#include "data/global/player/medals.h"
#include "data/global/records.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "net/codec/handlers.h"
using namespace PROTO_MEDAL_WALL;

// Takes the server's messages about medals and honours into Datas<Medals>() and tells the wall to
// redraw. Full lists may come in several messages, so their handlers empty the old data only at
// the first one, while updates are merged into what is there. The requests at the end only send;
// their results come back through the handlers.
inline namespace NetDataReceiver_Depot {
// Serves both the full list and the update, whose messages name their lists alike. Listeners are
// told once, after all entries are in.
template <class Message>
static void Keep(const Message& msg) {
  for (const auto& medal : msg.MedalAchieveMentList) Datas<Medals>().UpdateMedalList(medal);
  for (const auto& medal : msg.MedalDropList) Datas<Medals>().UpdateMedalFeatList(medal);
  OnReceiveServerUPDATE_MEDALUILogic();
}
static void OnReciveMEDAL_LIST(const TSCM_MEDAL_LIST& msg) {
  static NewData newData;
  // Both lists are emptied together because one message fills both; later parts of the same
  // delivery only add to them.
  if (newData.HasBegun()) {
    Datas<Medals>().MedalList.Clear();
    Datas<Medals>().MedalFeatList.Clear();
  }
  Keep(msg);
}
static void OnReciveMEDAL_UPDATE(const TSCM_MEDAL_UPDATE& msg) {
  // Replaced as a whole, so it holds just this message's drops, while Keep also merges them into
  // MedalFeatList.
  Datas<Medals>().MedalDropList = msg.MedalDropList;
  Keep(msg);
}
static void OnReciveMEDAL_RANK_UP(const TSCM_MEDAL_RANK_UP& msg) {
  for (const auto& medal : msg.Medals) Datas<Medals>().MedalRankUpList.push_back(medal);
}

static void OnReciveHOROR_LIST(const TSCM_HOROR_LIST& msg) {
  static NewData newData;
  if (newData.HasBegun()) Datas<Medals>().HonorList.Clear();
  for (const auto& honor : msg.HonorList) Datas<Medals>().UpdateHonorList(honor);
  OnReceiveServerUPDATE_MEDALUILogic();
}
// An honour that was missing or unlit gives Lit or Updated, whatever IsActive says. Only one that
// was lit before is compared by IsActive: from false to true is Activated, and no difference is
// None.
static HonorChange ChangeOf(const Ref<THonor>& before, const THonor& now) {
  if (!before || !before->IsBright) return now.IsBright ? HonorChange::Lit : HonorChange::Updated;
  if (before->IsActive == now.IsActive) return HonorChange::None;
  return now.IsActive ? HonorChange::Activated : HonorChange::Deactivated;
}
static void OnReciveHONOR_UPDATE(const TSCM_HONOR_UPDATE& msg) {
  // Must be worked out before the new honour is stored, or it would be compared with itself.
  const HonorChange change = ChangeOf(ValueAt(Datas<Medals>().HonorList, msg.Honor->HonorStdID), *msg.Honor);
  Datas<Medals>().UpdateHonorList(msg.Honor);
  OnReceiveServerHONOR_UPDATEUILogic(change);
}
static void OnReciveMEDAL_ERROR(const TSCM_MEDAL_ERROR& msg) { ShowErrorMsg(msg.Error); }

void OnSendToServerMEDAL_LIST() { Send(CSM_MEDAL_LIST); }
void OnSendToServerHONOR_LIST() { Send(CSM_HONOR_LIST); }
void OnSendToServerHONOR_LIGHT(std::uint32_t honor) { Send(CSM_HONOR_LIGHT, {.HonorStdID = honor}); }
void OnSendToServerHONOR_ACTIVE(std::uint32_t honor, bool isActive) {
  Send(CSM_HONOR_ACTIVE, {.HonorStdID = honor, .IsActive = isActive});
}

const Handlers kMedals{{SCM_MEDAL_LIST, OnReciveMEDAL_LIST},       {SCM_HOROR_LIST, OnReciveHOROR_LIST},
                       {SCM_MEDAL_UPDATE, OnReciveMEDAL_UPDATE},   {SCM_HONOR_UPDATE, OnReciveHONOR_UPDATE},
                       {SCM_MEDAL_RANK_UP, OnReciveMEDAL_RANK_UP}, {SCM_MEDAL_ERROR, OnReciveMEDAL_ERROR}};
}
