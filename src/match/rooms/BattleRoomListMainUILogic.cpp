// The server sends all rooms, page by page, and then whatever changes; the list is a view of them.
#include "match/rooms/BattleRoomListMainUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "data/global/matches/room_kinds.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "tables/StdGlobalRoom.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_CLIENT_GLOBAL_ROOM;

static const TemplateOf<BattleRoomListMainUILogic> kTemplate{"BattleRoomListFrame"};

void BattleRoomListMainUILogic::LoadResource() {
  Screen::LoadResource();
  mFindRoomID->defaultText = Localise("ID_Room_ID");
}
void BattleRoomListMainUILogic::ShowUI(const Any& param) {
  mFindRoomID->Set("");
  SendToServerRoomList();
  SendToServerAskFightResult();
  SendToServerIntoHall();
  Screen::ShowUI(param);
}
void BattleRoomListMainUILogic::OnClose() {
  Close();
  if (!IsOpenByName("DepotMainUILogic")) OpenByName("DepotMainUILogic");
}
void BattleRoomListMainUILogic::ReloadDatas() {
  const RoomHall& hall = Datas<RoomHall>();
  mShown = hall.Shown(mFilters);
  mRooms.Fill(mShown.size());
  mFindButton.SetText(Localise(hall.found ? "ID_Room_return" : "ID_Friends_Find"));
  ShowFilters();
}

void BattleRoomListMainUILogic::ShowRoom(RoomListItem& row, int index) {
  const auto& room = *mShown[index];
  row.mRoom = mShown[index];
  const auto kind = GetMetaData<StdGlobalRoom>(int(room.stdIndex), false);
  if (!kind) return;
  const bool isSparring = kind->PlayMode == RoomMode_Sparring, isFighting = room.RoomStatus == Fighting;
  const std::uint32_t places = 2 * room.MaxPlayer;
  row.mLock.SetActive(room.IsCrypt);
  row.mRoomId->text = ToText(room.RoomID);
  row.mRoomName->text = room.OwerName, row.mRoomName->supportEncoding = false;
  row.mRoomMode->text = Format("{0}{1}[-]", isSparring ? "[58D6EC]" : "[C79BFF]",
                               Localise(isSparring ? "ID_RoomQieCuoModel" : "ID_Room_ChallengeMode"));
  row.mBattleMode->text = Localise(kind->BattleMode == 1 ? "ID_BattleMode_Name_Default" : "ID_BattleMode_Name_Sports");
  row.mBattleNum->text = RoomSizeText(int(room.MaxPlayer));
  row.mRoomNum->text = Format("{0}{1}/{2}[-]", room.onTeam >= places ? "[FF6452]" : "[63D98C]", room.onTeam, places);
  row.mRoomStatus->text = Format("{0}{1}[-]", isFighting ? "[7C93A8]" : "[FFCF5C]",
                                 Localise(isFighting ? "ID_Room_RoomFighting" : "ID_Room_RoomWaiting"));
}
void BattleRoomListMainUILogic::RoomListItem::OnClickItem() {
  Owner<BattleRoomListMainUILogic>().mJoinRoom->ShowUI(mRoom);
}

// Which are listed

static bool Excludes(RoomFilter one, RoomFilter other) {   // challenges are locked
  const auto isFriendly = [](RoomFilter filter) { return filter == RoomFilter_Open || filter == RoomFilter_Sparring; };
  return (one == RoomFilter_Challenge && isFriendly(other)) || (other == RoomFilter_Challenge && isFriendly(one));
}
void BattleRoomListMainUILogic::OnFilter(RoomFilter filter) {
  if (!std::erase(mFilters, filter)) {
    std::erase_if(mFilters, [&](RoomFilter other) { return Excludes(filter, other); });
    mFilters.push_back(filter);
  }
  ReloadDatas();
}
void BattleRoomListMainUILogic::ShowFilters() {
  static constexpr const char* kNames[] = {"ID_Room_FilterEncryption", "ID_Room_FilterCompareNotes",
                                           "ID_Room_FilterChallenge", "ID_Room_FilteWaitingRoom"};
  mFilterItems.Fill(RoomFilter_Max, [&](FilterItem& cell, int i) {
    cell.mButton.SetText(Localise(kNames[i]));
    cell.mMark.SetActive(mFilters.Contains(RoomFilter(i)));
  });
}
void BattleRoomListMainUILogic::OnClickFindBtn() {
  const auto number = std::uint32_t(std::max(ParseOrZero(mFindRoomID->Value()), 0));
  if (!number) return ShowToast(Localise("ID_Room_InputRoomId"));
  if (!std::exchange(Datas<RoomHall>().found, 0)) return SendToServerAskBriefRoomInfo(number);
  ReloadDatas();
}

// Fights for a stake

void BattleRoomListMainUILogic::OnReceiveAskFightResult(const List<Ref<TFightResult>>& results) {
  constexpr std::size_t kKept = 3;
  mRecords.insert(mRecords.begin(), results.begin(), results.end());
  if (mRecords.size() > kKept) mRecords.resize(kKept);
  const auto fleet = [](const Text& name, std::uint32_t level) {
    return Format("{0}{1}[-]", GameUtil::GetFleetNameColor(int(level)), ToText(name));
  };
  mRecordTips.Fill(mRecords.size(), [&](RecordTipsItem& cell, int i) {
    const auto& fight = *mRecords[i];
    const auto item = GetMetaData<StdItem_Stuff>(int(fight.ItemId), false);
    cell.mContent->text = Localise("ID_Room_BattleLog", fleet(fight.WinFleetName, fight.WinFleetLevel),
                                   fleet(fight.LostFleetName, fight.LostFleetLevel), fight.ItemCount,
                                   item ? ToText(item->item_name) : "");
  });
}
