// The server sends all rooms, page by page, and then whatever changes.
#include "match/rooms/BattleRoomListMainUILogic.h"

#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "data/global/matches/room_kinds.h"
#include "data/global/matches/rooms.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "tables/StdGlobalRoom.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_CLIENT_GLOBAL_ROOM;

// Fills in the hall for HallScreen: which rooms to list, how a line reads, and what finding,
// entering or creating a room does. Rooms come from the shared RoomHall data, while the last
// fights are kept in the screen itself. Whoever already has a room is led back to it instead of
// entering, creating or joining another.
static const TemplateOf<BattleRoomListMainUILogic> kTemplate{"BattleRoomListFrame"};

void BattleRoomListMainUILogic::ShowUI(const Any& param) {
  SendToServerRoomList();
  SendToServerAskFightResult();
  SendToServerIntoHall();
  HallScreen::ShowUI(param);
}
void BattleRoomListMainUILogic::HideUI() {
  // ShowUI asks for the results again and the handler puts them in front of what is there, so old
  // records left here would show up twice.
  mRecords.clear();
  HallScreen::HideUI();
}

List<RoomFilter> BattleRoomListMainUILogic::Filters() const {
  return {RoomFilter_Open, RoomFilter_Sparring, RoomFilter_Challenge, RoomFilter_Waiting};
}
std::size_t BattleRoomListMainUILogic::ListRooms(const List<RoomFilter>& filters) {
  // LineOf gets positions in this list, so it is kept as a member and replaced as a whole with
  // each listing.
  mShown = Datas<RoomHall>().Shown(filters);
  return mShown.size();
}
HallScreen::Line BattleRoomListMainUILogic::LineOf(int index) const {
  const auto& room = *mShown[index];
  const auto kind = FindMetaData<StdGlobalRoom>(int(room.stdIndex));
  // A room whose kind isn't in the table counts as neither sparring nor usual, and so is labelled
  // as a challenge with sports rules.
  const bool isSparring = kind && kind->PlayMode == RoomMode_Sparring, isUsual = kind && kind->BattleMode == 1;
  return {.room = room.RoomID,
          .owner = room.OwerName,
          .mode = Format("{0}{1}[-]", isSparring ? "[58D6EC]" : "[C79BFF]",
                         Localise(isSparring ? "ID_RoomQieCuoModel" : "ID_Room_ChallengeMode")),
          .battle = Localise(isUsual ? "ID_BattleMode_Name_Default" : "ID_BattleMode_Name_Sports"),
          .sizes = {int(room.MaxPlayer), int(room.MaxPlayer)},
          .members = room.onTeam,
          .isLocked = room.IsCrypt,
          .isFighting = room.RoomStatus == Fighting};
}
void BattleRoomListMainUILogic::Find(std::uint32_t room) {
  // Cleared before asking, so HasFound is false until an answer comes and an earlier find isn't
  // taken for this one. Room 0 just clears it.
  Datas<RoomHall>().found = 0;
  if (room) SendToServerAskBriefRoomInfo(room);
}

// Whoever sits in a room has only left its page: each way into one leads back there.
static bool IsBackInOwnRoom() {
  // Opens the room's page as a side effect; true tells the caller to send nothing more.
  const bool has = bool(Datas<BattleRoom>().RoomData);
  if (has) OpenByName("BattleRoomMainUILogic");
  return has;
}
void BattleRoomListMainUILogic::Enter(std::uint32_t room, const std::string& password) {
  if (!IsBackInOwnRoom()) SendToServerEnterRoom(room, password);
}
void BattleRoomListMainUILogic::OnClickCreateBtn() {
  if (!IsBackInOwnRoom()) mCreateRoom->ShowUI();
}
void BattleRoomListMainUILogic::OnClickJoin() {
  if (!IsBackInOwnRoom()) SendToServerRoomFastJoin();
}

void BattleRoomListMainUILogic::OnReceiveAskFightResult(const List<Ref<TFightResult>>& results) {
  constexpr std::size_t kKept = 3;
  mRecords.insert(mRecords.begin(), results.begin(), results.end());
  // With three records held and two new ones, the list grows to five and is cut to three: both new
  // ones and the first of the old.
  if (mRecords.size() > kKept) mRecords.resize(kKept);
  const auto fleet = [](const Text& name, std::uint32_t level) {
    // The colour code goes before the name, and "[-]" ends it so that the rest of the sentence
    // keeps its own colour.
    return Format("{0}{1}[-]", GameUtil::GetFleetNameColor(int(level)), ToText(name));
  };
  mRecordTips.Fill(mRecords.size(), [&](RecordTipsItem& cell, int i) {
    const auto& fight = *mRecords[i];
    const auto item = FindMetaData<StdItem_Stuff>(int(fight.ItemId));
    cell.mContent->text = Localise("ID_Room_BattleLog", fleet(fight.WinFleetName, fight.WinFleetLevel),
                                   fleet(fight.LostFleetName, fight.LostFleetLevel), fight.ItemCount,
                                   item ? ToText(item->item_name) : "");
  });
}
