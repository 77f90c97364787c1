// The server decides whether he may; the locks only tell what it takes.
#include "match/rooms/CreateRoom.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "handlers/matches/rooms.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdGlobalRoom.h"

// Puts together a new room from a mode, a kind and a size, then asks the server to create it. The
// choice is held in mKind and mSize; each change goes through ReloadDatas, which makes the size
// fit the kind before anything is drawn. Nothing is sent until the create button is pressed.
void CreateRoom::LoadResource() {
  Screen::LoadResource();
  mPasswordInput->defaultText = Localise("ID_RoomCreate_PasswordRule");
  mOrdinarMode->mLabel->text = Localise("ID_RoomCreate_RoomMode1");
  mChallengeMode->mLabel->text = Localise("ID_RoomCreate_RoomMode2");
  mChoices->onKind = [this](const Row<StdGlobalRoom>& kind) {
    mKind = kind;
    ReloadDatas();
  };
  mChoices->onSize = [this](int size) {
    mSize = size;
    ReloadDatas();
  };
}
void CreateRoom::OnOpen(const Any&) {
  // The kind chosen earlier survives reopening, but the next line brings the mode back to
  // sparring.
  if (!mKind) mKind = GetRoomKindIn(RoomMode_Sparring, StdGlobalRoom{.BattleMode = 1, .PlayType = 1});
  SetRoomMode(RoomMode_Sparring);
}
void CreateRoom::SetRoomMode(RoomMode mode) {
  // The present kind is handed over as the pattern for the one in the new mode. If that mode has
  // none, the old kind stays and the page still agrees with it.
  if (mKind && mKind->PlayMode != mode)
    if (const auto kind = GetRoomKindIn(mode, *mKind)) mKind = kind;
  ReloadDatas();
}
void CreateRoom::ReloadDatas() {
  if (!mKind) return;
  const List<int> sizes = GetRoomSizes(*mKind);
  // With sizes 1, 3 and 5, a size of 2 left from another kind becomes 1; a kind without sizes
  // gives 0. Must come before Show, which gets the size.
  if (!sizes.Contains(mSize)) mSize = sizes.empty() ? 0 : sizes[0];
  mChoices->Show(*mKind, mSize);
  mMapTexture->path = PathManager::GetBattleMiniMapPath(mKind->Mapicon);
  mOrdinarMode->mUnselected.SetActive(mKind->PlayMode != RoomMode_Sparring);
  mChallengeMode->mUnselected.SetActive(mKind->PlayMode != RoomMode_Challenge);
  ShowLocks();
}
void CreateRoom::ShowLocks() {
  const auto role = Datas<Player>().PlayerInfo;
  const auto fleet = Datas<Guild>().GuildInfo;
  // Both limits fall back to 0, which locks nothing.
  const int level = GameUtil::GetStdGlobalVariablesInt(Variable::SparringRoomLevel, 0),
            fleetLevel = GameUtil::GetStdGlobalVariablesInt(Variable::ChallengeRoomFleetLevel, 0);
  mOrdinarMode->ShowLock(role && int(role->Level) < level, Localise("ID_RoomCreate_DepotLevelLimit", level));
  // Having no fleet counts as below the limit: at a limit of 3, a player without one sees the
  // lock, as does a fleet of level 2. Above, by contrast, a role that isn't loaded yet shows no
  // lock.
  mChallengeMode->ShowLock(fleetLevel > 0 && (!fleet || int(fleet->level) < fleetLevel),
                           Localise("ID_RoomCreate_TeamLevelLimit", fleetLevel));
}
void CreateRoom::Mode::ShowLock(bool isLocked, const std::string& condition) {
  constexpr float kAboveCondition = 11;
  mLock.SetActive(isLocked);
  mLockLabel->text = condition;
  // The name moves up to leave room for the condition. The height is set, not added, so repeated
  // calls don't shift it further.
  mLabel.Object().position.y = isLocked ? kAboveCondition : 0;
}
void CreateRoom::OnClickCreateButton() {
  if (!mKind) return HideUI();
  const std::string password = mPasswordInput->Value();
  // A challenge needs a password, so the panel stays open for him to type one. For sparring an
  // empty one goes to the server as it is.
  if (mKind->PlayMode == RoomMode_Challenge && password.empty())
    return ShowToast(Localise("ID_Room_YueZhanMushSetPassword"), Refusal);
  SendToServerCreateRoom(std::uint32_t(mKind->ID), password, mSize);
  HideUI();
}
