// Whoever is followed stands above, and not again below.
#include "port/casting/CastShipOwners.h"

#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "port/casting/NavalPortCastShipUILogic.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Lists the captains whose ships of one kind can be helped with. Show starts over and the ranks
// are asked for in pages; answers go into mRanks, and Update rebuilds mLines from the followed
// captains and then the ranks. The rows are drawn from mLines and pass their clicks on to
// NavalPortCastShipUILogic.
constexpr std::uint32_t kPage = 20, kLastRank = 100;

void CastShipOwners::Show(int castShipId) {
  mCastShipId = castShipId;
  // mRanks must be empty before Restart, since AskForRanks reckons the next page from its size.
  mRanks.clear();
  mLines.clear();
  mOwners.Restart();   // asks for the first page
  Update();
}
void CastShipOwners::AskForRanks(int) {
  // Ranks count from 1: with 20 known it asks from 21 on, and with 100 known it asks no more.
  const std::uint32_t begin = std::uint32_t(mRanks.size()) + 1;
  if (begin <= kLastRank)
    SendToServerCastShipAskRank(std::uint32_t(mCastShipId), ECastshipRankID_Casting, begin, kPage);
}
void CastShipOwners::OnReceiveCastShipRankResult(const TSCM_CASTSHIP_RANK_RESULT& result) {
  // An answer may arrive after another ship was chosen, and mustn't get into her list.
  if (result.RankID != ECastshipRankID_Casting || int(result.CastshipStdID) != mCastShipId) return;
  AddRanks(mRanks, result.RankNode_List);
  Update();
  Owner<NavalPortCastShipUILogic>().OnOwnersKnown();
}

void CastShipOwners::Update() {
  const auto& ships = Datas<CastShips>();
  mLines.clear();
  for (const Ref<TMaster>& master : ships.CastShipMyMasters)
    if (int(master->CastshipStdID) == mCastShipId) mLines.push_back({master->Role_Info, "--"});
  // RankValue is in hundredths of a percent: 1234 becomes "12.34 %" and 5 becomes "0.05 %".
  for (const Ref<TRankNode>& node : mRanks)
    if (!ships.bIsCastShipMyMasters(node->Role_Info->RoleID, mCastShipId))
      mLines.push_back({node->Role_Info, Format("{0}.{1}{2} %", node->RankValue / 100, node->RankValue / 10 % 10,
                                                node->RankValue % 10)});
  mOwners.Fill(mLines.size(), mRanks.size());
}
std::string CastShipOwners::FirstOwner() const { return mLines.empty() ? "" : ToText(mLines[0].owner->RoleID); }

void CastShipOwners::RankCastShipItem::UpdateInfo(const Line& line, int row) {
  const auto& screen = Owner<NavalPortCastShipUILogic>();
  mRoleId = ToText(line.owner->RoleID);
  const bool isFollowed = Datas<CastShips>().bIsCastShipMyMasters(mRoleId, screen.CastShipId());
  // The player's own colour goes before that of the followed.
  const char* colour = mRoleId == Datas<Player>().RoleId() ? "55f1ff" : isFollowed ? "f3de9f" : "f3f7fb";
  mBackground.SetActive(row % 2 == 0);
  mPlayerName->text = Format("[{0}]{1}[-]", colour, line.owner->Role_Name);
  mServerName->text = GetServerName(line.owner->RoomSvrID, 0);
  mCastShipValue->text = line.value;
  mSelect.SetActive(mRoleId == screen.OwnerOfShown());
  mMyfollow.SetActive(isFollowed);
}
void CastShipOwners::RankCastShipItem::OnClickItem() {
  Owner<NavalPortCastShipUILogic>().OnClickSelectRankCastShipItem(mRoleId);
}
