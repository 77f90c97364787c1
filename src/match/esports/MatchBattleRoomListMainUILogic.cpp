// Rooms come by pages, in the order of their numbers. The server doesn't tell of new ones, so while the last one is in
// view, what follows is asked for again and again.
#include "match/esports/MatchBattleRoomListMainUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "data/global/esports/ban_pick.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "match/esports/MatchBattleRoomUILogic.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESports.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Fetches the rooms page by page, makes the lines of the hall from them, and opens new rooms.
// ShowUI() empties the shared EsportRoomList and asks for the first page. ListRooms() keeps those
// that pass the filters, LineOf() describes one and notes when it was the last, and OnUpdate()
// then asks for more. MatchCreateRoom keeps a chosen kind and sends it with the password. Entering
// waits for the news of the player's own room.
static const TemplateOf<MatchBattleRoomListMainUILogic> kTemplate{"MatchBattleRoomListFrame"};
constexpr std::uint32_t kPage = 25;   // rooms

void MatchBattleRoomListMainUILogic::ShowUI(const Any& param) {
  auto& rooms = Datas<EsportsRooms>();
  // Emptied before the base class shows anything, so that rooms from an earlier visit don't appear
  // and the numbering starts anew.
  rooms.EsportRoomList.clear();
  rooms.found = nullptr;
  HallScreen::ShowUI(param);
  AskForMore();
}

void MatchBattleRoomListMainUILogic::AskForMore() {
  const auto& rooms = Datas<EsportsRooms>().EsportRoomList;
  std::uint32_t last = 0;
  // The highest number is searched for, so the order of the list doesn't matter: after rooms 3, 8
  // and 5 the next page begins at 9. With no room or a single one it begins at 0 again.
  for (const auto& room : rooms) last = std::max(last, room->ESportsID);
  SendServerEsportRoomList(rooms.size() > 1 ? last + 1 : 0, kPage);
  mAskedAt = gClock.seconds;
}
void MatchBattleRoomListMainUILogic::OnUpdate() {
  constexpr double kPause = 2;   // seconds
  // The pause runs from the last request, not from its answer, so a slow answer doesn't hold back
  // the next one.
  if (mIsAtEnd && gClock.seconds - mAskedAt >= kPause) AskForMore();
}

std::size_t MatchBattleRoomListMainUILogic::ListRooms(const List<RoomFilter>& filters) {
  mShown = Datas<EsportsRooms>().Shown(filters);
  // An empty list counts as its own end, or nothing would ever be drawn to set the mark and the
  // asking would stop. Otherwise the mark waits for LineOf().
  mIsAtEnd = mShown.empty();
  return mShown.size();
}
HallScreen::Line MatchBattleRoomListMainUILogic::LineOf(int index) const {
  static constexpr const char* kModes[] = {"", "ID_StdESportsLanguage_003", "ID_StdESportsLanguage_002",
                                           "ID_PeaksBattle_MatchTitle"};
  const auto& room = *mShown[index];
  const auto kind = FindMetaData<StdESports>(int(room.ES_Stdid));
  // A room whose kind isn't in the tables is still listed, with mode 0 and no name for the battle.
  const int mode = kind ? kind->ESMode : 0;
  // Once set, the mark isn't taken back by drawing an earlier line; ListRooms() alone resets it.
  // With 30 rooms shown, index 29 sets it.
  mIsAtEnd |= index + 1 == int(mShown.size());
  return {.room = room.ESportsID,
          .owner = room.Master ? ToText(room.Master->RoleName) : "",
          .mode = Format("{0}{1}[-]", mode == ESportsMode_Training ? "[58D6EC]" : "[C79BFF]",
                         Localise(kModes[mode >= 0 && mode < int(std::size(kModes)) ? mode : 0])),
          .battle = kind ? ToText(kind->Name) : "",
          .sizes = {GetEsportsRoomCampMemebrMaxCount(room.ES_Stdid, ESportsCamp_Red),
                    GetEsportsRoomCampMemebrMaxCount(room.ES_Stdid, ESportsCamp_Blue)},
          .members = room.ReadyCount_now,
          .isLocked = !ToText(room.Password).empty(),
          .isFighting = room.ES_Status != ESportsStatus_Idle};
}
void MatchBattleRoomListMainUILogic::Find(std::uint32_t room) {
  // Dropped first, so that an earlier result no longer counts as found. The number 0 does just
  // this and asks nothing.
  Datas<EsportsRooms>().found = nullptr;
  if (room) SendServerEsportSeekRoom(room);
}
// Creating, entering and quick joining merely send a request. The room opens here, when the
// player's own information arrives.
void MatchBattleRoomListMainUILogic::OnReciveEsportInfoSelf() { OpenMatchRoom(); }

// A new one

void MatchCreateRoom::ReloadDatas() {
  mPasswordInput->defaultText = Localise("ID_RoomCreate_Password");
  mOrdinarMode->mLabel->text = Localise("ID_StdESportsLanguage_002");
  mChallengeMode->mLabel->text = Localise("ID_StdESportsLanguage_003");
  mKinds = RowsWhere<StdESports>([](const StdESports& kind) { return kind.IsOpen == 1; });
  // The first open kind is taken if nothing was chosen before. With no open kind this stays 0, and
  // OnClickCreateButton() refuses.
  if (!mChosen && !mKinds.empty()) mChosen = mKinds[0]->id;
  const auto chosen = FindMetaData<StdESports>(mChosen);
  // A kind that is neither training nor contest leaves both buttons looking unselected.
  mOrdinarMode->mUnselected.SetActive(chosen && chosen->ESMode != ESportsMode_Training);
  mChallengeMode->mUnselected.SetActive(chosen && chosen->ESMode != ESportsMode_Contest);
  mMatchModeList.Fill(mKinds.size(), [this](MatchCreateModeItem& card, int i) {
    const auto& kind = *mKinds[i];
    card.mModeName->text = kind.Name;
    if (!kind.SmallPicture.empty()) card.mIconTexture->path = PathManager::GetGUITexturePath(kind.SmallPicture);
    card.mSelected.SetActive(kind.id == mChosen);
    card.GetGameObject()->scale = glm::vec3(kind.id == mChosen ? 1.f : 0.94f);
  });
}
void MatchCreateRoom::ClickModeItem(int index) {
  mChosen = mKinds[index]->id;
  ReloadDatas();
}
void MatchCreateRoom::ChooseFirst(int mode) {
  // If no open kind has this mode, the earlier choice stays.
  const auto first = std::ranges::find(mKinds, mode, [](auto& kind) { return kind->ESMode; });
  if (first != mKinds.end()) mChosen = (*first)->id;
  ReloadDatas();
}
void MatchCreateRoom::OnClickQieCuoModeButton() { ChooseFirst(ESportsMode_Training); }
void MatchCreateRoom::OnClickYueZhanModeButton() { ChooseFirst(ESportsMode_Contest); }
void MatchCreateRoom::OnClickCreateButton() {
  if (!mChosen) return ShowToast(Localise("ID_Room_CreateNullTips"));
  SendServerEsprotCreateRoom(std::uint32_t(mChosen), mPasswordInput->Value());
  // Closes without waiting for the server's answer.
  HideUI();
}
