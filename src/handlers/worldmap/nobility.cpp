// Keeps the player's rank of nobility, and the pages of the ranking that were asked for.
#include "handlers/worldmap/nobility.h"

#include "core/doors/toasts.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/nobility.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_PEERAGE;

// Keeps the player's own rank in PeerageInfo and collects the ranking page by page in NobleRank.
// Changes to his rank, experience or reward status end in one notification, and pages of the
// ranking in another.
inline namespace NetDataReceiver_Depot {
static void OnRecivePEERAGE_INFO(const TSCM_PEERAGE_INFO& msg) {
  if (!msg.PersionInfo) return;   // he has the lowest rank
  Datas<Nobility>().PeerageInfo = msg.PersionInfo;
  // The rank is also held in the player's own record, which may not be loaded yet.
  if (const auto& self = Datas<Player>().PlayerInfo) self->PeerageId = msg.PersionInfo->PeerageID;
  OnReceiveServerPEERAGE_INFO();
}
static void OnRecivePEERAGE_UPDATE(const TSCM_PEERAGE_UPDATE& msg) {
  auto& own = Datas<Nobility>().PeerageInfo;
  // Compared before the old record is overwritten below. Going from 120 to 150 shows a gain of 30;
  // an equal or lower value shows no toast.
  if (msg.PersionInfo->Exp > own->Exp)
    ShowToast(Localise("ID_SLG_Sscort_Gongxunzhi001", msg.PersionInfo->Exp - own->Exp));
  // The reference points into the store, so this assignment replaces the stored record.
  own = msg.PersionInfo;
  OnReceiveServerPEERAGE_INFO();
}
static void OnRecivePEERAGE_GETREWARD(const TSCM_PEERAGE_GETREWARD& msg) {
  Datas<Nobility>().PeerageInfo->status = msg.status;
  OnReceiveServerPEERAGE_INFO();
}
// Rows are keyed by rank, so a new page overwrites the ranks it names and leaves other pages
// standing. SelfNobleRank changes only if the player is on the page.
static void OnRecivePEERAGE_RANK(const TSCM_PEERAGE_RANK& msg) {
  auto& nobility = Datas<Nobility>();
  for (const auto& row : msg.Row) {
    nobility.NobleRank[row->RankId] = row;
    if (ToText(row->PlayerId) == Datas<Player>().RoleId()) nobility.SelfNobleRank = row;
  }
  OnReceiveServerPEERAGE_RANK();
}
static void OnRecivePEERAGE_ERROR(const TSCM_PEERAGE_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendPeerageGetReward(std::uint32_t rank) { Send(CSM_PEERAGE_GETREWARD, {.PeerageID = rank}); }
void OnSendToServerPEERAGE_RANK(std::uint32_t first, std::uint32_t last) {
  Send(CSM_PEERAGE_RANK, {.Rank_Start = first, .Rank_Stop = last});
}

const Handlers kNobility{
    {SCM_PEERAGE_INFO, OnRecivePEERAGE_INFO},           {SCM_PEERAGE_UPDATE, OnRecivePEERAGE_UPDATE},
    {SCM_PEERAGE_GETREWARD, OnRecivePEERAGE_GETREWARD}, {SCM_PEERAGE_RANK, OnRecivePEERAGE_RANK},
    {SCM_PEERAGE_ERROR, OnRecivePEERAGE_ERROR},
};
}
