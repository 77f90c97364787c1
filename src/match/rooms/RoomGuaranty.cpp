// What has been paid is told by the server.
#include "match/rooms/RoomGuaranty.h"

#include "core/lookups/items.h"
#include "data/global/matches/rooms.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "handlers/matches/rooms.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRoomBet.h"
#include "ui/common/purchases.h"
#include "ui/framework/touch.h"
using namespace PROTO_CLIENT_GLOBAL_ROOM;

// Shows the stake and who has paid it, from the room data that the server last sent. Choosing an
// amount or touching the button only sends a request, and the screen is drawn again when the room
// changes. Row 1 of StdRoomBet supplies the item and the amounts, and it may be missing, so
// callers check it.
Row<StdRoomBet> RoomStakes() { return FindMetaData<StdRoomBet>(1); }
// The first negative amount ends the list: 0, 100, 200, -1 gives three entries. 0 is kept, as it
// stands for no stake.
static List<int> Amounts() {
  List<int> amounts;
  if (const auto row = RoomStakes())
    for (const int amount : {row->CoinsBet1, row->CoinsBet2, row->CoinsBet3, row->CoinsBet4}) {
      if (amount < 0) break;
      amounts.push_back(amount);
    }
  return amounts;
}
static std::string AmountText(int amount) { return amount ? ToText(amount) : Localise("ID_Room_BetCountNull"); }

void RoomGuaranty::LoadResource() {
  Screen::LoadResource();
  // The index fits because ReloadDatas builds the names from the same Amounts(). An entry exists
  // only if the row does, so RoomStakes() can be followed here. An unchanged amount isn't sent.
  mAmount->onChosen = [](int i) {
    const auto room = Datas<BattleRoom>().RoomData;
    const auto amount = std::uint32_t(Amounts()[i]);
    if (room && room->BetCount != amount) SendToServerRoomSetBetCount(std::uint32_t(RoomStakes()->StakeItem), amount);
  };
}
void RoomGuaranty::ReloadDatas() {
  const auto room = Datas<BattleRoom>().RoomData;
  // ShowButton follows RoomData without a check and relies on this return.
  if (!room) return HideUI();
  const int stake = int(room->BetCount);
  StandsFor(mOkButton.Object(), stake);   // the owner may raise it
  mReward->text = stake ? Localise("ID_Room_Guaranty_RewardInfo", stake) : Localise("ID_Room_BetCountNull");
  const auto item = RoomStakes() ? FindMetaData<StdItem_Stuff>(RoomStakes()->StakeItem) : Row<StdItem_Stuff>();
  if (item) mIcon->path = GameUtil::GetItemTexture2DPath(item, false);
  for (int i = 0; i < 2; ++i) {
    const auto& team = i ? room->TeamB : room->TeamA;
    const auto payer = Datas<BattleRoom>().GetRoomMemberInfo(team->BetRoleId);
    mSides[i]->mName->text = NameOfSide(i ? TeamB : TeamA);
    // The state goes by the payer's role, the name by the list of members. If he isn't found
    // there, the side still counts as secured, with an empty name.
    mSides[i]->mState->text =
        Localise(ToText(team->BetRoleId).empty() ? "ID_Room_Guaranty_Not_secured" : "ID_Room_Guaranty_Already_secured");
    mSides[i]->mPaidBy->text = payer ? ToText(payer->RoleName) : "";
  }
  List<std::string> names;
  // A stake that is not among the amounts leaves -1, but its number is still shown as the text.
  int chosen = -1;
  for (const int amount : Amounts()) {
    if (amount == stake) chosen = int(names.size());
    names.push_back(AmountText(amount));
  }
  // Only the owner gets the list of amounts.
  mAmount.SetActive(Datas<BattleRoom>().IsRoomOwner(Datas<Player>().RoleId()));
  mAmount->Show(AmountText(stake), names, chosen);
  ShowButton();
}
// The button has three states. While his side hasn't paid, it is enabled if there is a stake above
// 0; if he has paid himself, it stays enabled to take that back; if a teammate has, it is
// disabled. Those in TeamC don't see it.
void RoomGuaranty::ShowButton() {
  const BattleRoom& own = Datas<BattleRoom>();
  const int side = own.GetMyRoomTeamType();
  const auto team = side == TeamA ? own.RoomData->TeamA : side == TeamB ? own.RoomData->TeamB : nullptr;
  const bool isPaid = team && !ToText(team->BetRoleId).empty(), byHim = own.IsRoomBetPlayer(Datas<Player>().RoleId());
  mOkButton.SetActive(side != TeamC);
  mOkButton.SetText(Localise(!isPaid ? "ID_Room_Guaranty_button_Desc1"
                             : byHim ? "ID_Room_Guaranty_button_Desc2"
                                     : "ID_Room_Guaranty_button_Desc3"));
  mOkButton->isEnabled = isPaid ? byHim : own.RoomData->BetCount > 0;
}
void RoomGuaranty::OnClickOkButton() {
  if (RoomStakes() && Datas<BattleRoom>().GetMyRoomTeamType())
    SendToServerRoomSetBet(std::uint32_t(RoomStakes()->StakeItem),
                           !Datas<BattleRoom>().IsRoomBetPlayer(Datas<Player>().RoleId()));
}
// Asks the shop for the full stake, and does nothing while the stake is 0.
void RoomGuaranty::OnClickBuyButton() {
  const auto room = Datas<BattleRoom>().RoomData;
  if (RoomStakes() && room && room->BetCount) ShowSkipShopUI({{RoomStakes()->StakeItem, int(room->BetCount)}});
}
