// The list is a view of the rooms that the server has told of.
#include "match/rooms/HallScreen.h"

#include "core/doors/toasts.h"
#include "core/text/colours.h"
#include "data/global/matches/room_kinds.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "ui/framework/ui_manager.h"

// Draws the hall and turns touches into calls of the virtual methods by which a derived hall
// supplies and enters its rooms. ReloadDatas is the centre: filters and the way back from a search
// end there, and it has the rooms listed before the table asks for any line. A touched row hands
// its room to the JoinRoom panel, which calls back into Enter once the player agrees.
void HallScreen::LoadResource() {
  Screen::LoadResource();
  mFindRoomID->defaultText = Localise("ID_Room_ID");
}
void HallScreen::OnOpen(const Any&) { mFindRoomID->Set(""); }
void HallScreen::OnClose() {
  Close();
  if (!IsOpenByName("DepotMainUILogic")) OpenByName("DepotMainUILogic");
}
// ListRooms has to come before Fill, since ShowRoom reads LineOf(index) from the list that it
// makes. Filters can make the listed number smaller than Received(), so the table is given both.
void HallScreen::ReloadDatas() {
  const std::size_t listed = ListRooms(mFilters);
  mRooms.Fill(listed, Received());
  mFindButton.SetText(Localise(HasFound() ? "ID_Room_return" : "ID_Friends_Find"));
  ShowFilters();
}

void HallScreen::ShowRoom(RoomListItem& row, int index) {
  // The row keeps its own copy, so a later touch means the room that is drawn here.
  const Line& line = row.mLine = LineOf(index);
  // Sizes of 3 and 3 give 6 places: 4 members read "4/6" and are marked as having room, 6 members
  // are not.
  const std::uint32_t places = std::uint32_t(line.sizes[0] + line.sizes[1]);
  row.mLock.SetActive(line.isLocked);
  row.mRoomId->text = ToText(line.room);
  row.mRoomName->text = line.owner;
  row.mRoomMode->text = line.mode;
  row.mBattleMode->text = line.battle;
  row.mBattleNum->text = RoomSizeText(line.sizes[0], line.sizes[1]);
  row.mRoomNum->text = Marked(line.members < places, Format("{0}/{1}", line.members, places));
  row.mRoomStatus->text = Format("{0}{1}[-]", line.isFighting ? "[7C93A8]" : "[FFCF5C]",
                                 Localise(line.isFighting ? "ID_Room_RoomFighting" : "ID_Room_RoomWaiting"));
}
void HallScreen::RoomListItem::OnClickItem() {
  // The callback holds the hall by reference, so it must not outlive the hall.
  auto& hall = Owner<HallScreen>();
  hall.mJoinRoom->Show({.room = mLine.room,
                        .owner = mLine.owner,
                        .isLocked = mLine.isLocked,
                        .enter = [&hall](std::uint32_t room, const std::string& key) { hall.Enter(room, key); }});
}

// Which are listed

static bool Excludes(RoomFilter one, RoomFilter other) {   // challenges are locked
  const auto isFriendly = [](RoomFilter filter) { return filter == RoomFilter_Open || filter == RoomFilter_Sparring; };
  return (one == RoomFilter_Challenge && isFriendly(other)) || (other == RoomFilter_Challenge && isFriendly(one));
}
void HallScreen::OnFilter(int index) {
  const RoomFilter filter = Filters()[index];
  // erase returns how many it removed. A chosen filter is thus switched off by a second touch, and
  // only 0 leads on to adding it, after those that it excludes are gone.
  if (!std::erase(mFilters, filter)) {
    std::erase_if(mFilters, [&](RoomFilter other) { return Excludes(filter, other); });
    mFilters.push_back(filter);
  }
  ReloadDatas();
  mRooms.ShowFromStart();
}
// The names are indexed by the value of the filter, not by its cell, because a hall may offer only
// some of them. Their order must follow RoomFilter.
void HallScreen::ShowFilters() {
  static constexpr const char* kNames[] = {"ID_Room_FilterEncryption", "ID_Room_FilterCompareNotes",
                                           "ID_Room_FilterChallenge", "ID_Room_FilteWaitingRoom"};
  const auto filters = Filters();
  mFilterItems.Fill(filters.size(), [&](FilterItem& cell, int i) {
    cell.mButton.SetText(Localise(kNames[filters[i]]));
    cell.mMark.SetActive(mFilters.Contains(filters[i]));
  });
}
void HallScreen::OnClickFindBtn() {
  const auto number = ParseOrZero<std::uint32_t>(mFindRoomID->Value());
  // 0 can't be searched for, because Find(0) means that the found room goes back to its place.
  if (!number) return ShowToast(Localise("ID_Room_InputRoomId"), Refusal);
  if (!HasFound()) return Find(number);
  Find(0);
  ReloadDatas();
}

// Into one of them

void JoinRoom::Show(const Door& door) {
  // The door is copied with its callback, since the caller's one is a temporary.
  mDoor = door;
  ShowUI();
  mDesc->text = Localise(door.isLocked ? "ID_Room_JoinRoomTips1" : "ID_Room_JoinRoomTips2");
  mPasswordTitle.SetActive(door.isLocked);
  mPasswordInput->defaultText = Localise("ID_Room_InputPassword");
  // Clears what was typed for the room before.
  mPasswordInput->Set("");
  mJoinRoomID->text = ToText(door.room);
  mJoinRoomName->text = door.owner;
}
void JoinRoom::OnClickJoinRoomButton() {
  const std::string password = mPasswordInput->Value();
  if (mDoor.isLocked && password.empty()) return ShowToast(Localise("ID_Room_InputPassword"), Refusal);
  // For an open room, leftover text in the field is dropped and an empty password is passed.
  mDoor.enter(mDoor.room, mDoor.isLocked ? password : "");
  HideUI();
}
