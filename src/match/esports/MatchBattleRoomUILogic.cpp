// Who may do what follows from the identities that the room gives (ban_pick_rules.cpp).
#include "match/esports/MatchBattleRoomUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/effects_over.h"
#include "core/text/server_time.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/EsportsShipController.h"
#include "lobby/showcase/showcase.h"
#include "match/esports/MatchSelect.h"
#include "match/esports/loans.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESports.h"
#include "tables/StdESportsWarship.h"
#include "tables/StdWarship.h"
#include "teams/live_voice.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Runs the window of a room: it draws the teams, the waiting players and the status from the
// shared room and turn data, and lets actions through by status, place and authority.
// ReloadDatas() hands the work to the parts in turn. Between two reloads the window remembers the
// last turn, the player's camp and the ship on view, so that it can react to a change. OnUpdate()
// moves the countdown and the camera. Clicks send requests or open the windows for choosing.
static const TemplateOf<MatchBattleRoomUILogic> kTemplate{"MatchBattleRoomFrame"};
static std::string OwnId() { return Datas<Player>().RoleId(); }
static bool May(ESEAuthority authority) { return IsEsporsMemeberHasAuthority(OwnId(), authority); }
// Reads the room without a test, so it may be asked only while there is one.
static bool IsSeason() { return MatchRoom()->ES_Base->ES_Mode == ESportsMode_Season; }

// In and out

void OpenMatchRoom() {
  // Cleared even if the window is open already and nothing else happens.
  Datas<EsportsRooms>().CheckEsportsRoomInfo = false;
  if (!IsOpenByName("MatchBattleRoomUILogic")) Open<MatchBattleRoomUILogic>();
}
void LeaveMatchRoom() {
  // Stands before the early return, as the voice has to end even when the window isn't open.
  LiveVoice::LeaveCompany();
  if (!IsOpenByName("MatchBattleRoomUILogic")) return;
  // The windows opened from the room go first, then the room itself.
  CloseMatchSelects();
  CloseByName("MatchShipSwitchUILogic");
  GetUI<MatchBattleRoomUILogic>().Close();
}
void MatchBattleRoomUILogic::ShowUI(const Any& param) {
  // No camp is known yet. Set before the base class shows the window, so that the first reload
  // takes his camp as a starting point and not as a change.
  mCamp = -1;
  Screen::ShowUI(param);
  Datas<EsportsRooms>().CheckEsportsRoomInfo = false;
  if (!MatchRoom()) OnClose();
}
void MatchBattleRoomUILogic::HideUI() {
  mMapState->EndLot();
  mQuitPanel->HideUI();
  // If a picked ship was on view for a watcher, the selected ship is put back. Setting 0 at the
  // same time keeps this from happening twice and stops the camera work in OnUpdate().
  if (std::exchange(mWatchedShip, 0)) ShowSelectedShip();
  Screen::HideUI();
}
// Unlike LeaveMatchRoom() this brings back the depot, unless it is open already.
void MatchBattleRoomUILogic::OnClose() {
  Close();
  if (!IsOpenByName("DepotMainUILogic")) OpenByName("DepotMainUILogic");
}

// What it shows

void MatchBattleRoomUILogic::ReloadDatas() {
  if (!MatchRoom()) return;
  ShowPlace();
  ShowStatus();
  ShowTeams();
  ShowWaiting();
  ShowShipToWatchers();
  mTurn->Show();
  mMapState->Show();
  mSelectUILogic->Show();
  if (mWatchUILogic->IsVisible()) mWatchUILogic->ReloadDatas();
  // The menu about a member closes once he is no longer in the room.
  if (!Datas<EsportsRooms>().GetEsportRoomMemebr(mOperatePanel->RoleId())) mOperatePanel->Close();

  const auto turn = Datas<EsportsBanPick>().GetLastEsportBPInfo();
  const std::uint32_t number = turn ? turn->BP_Turn : 0;
  // Compares with the turn of the last reload and stores the new number in one step; 0 stands for
  // no turn.
  const bool isSameTurn = number == std::exchange(mLastTurn, number);
  const bool isStillAsked = turn && isSameTurn && MatchStatus() == ESportStatus_BP;
  // The panel that asks whom a ship is for belongs to one turn. Opened in turn 4, it is refreshed
  // while reloads still say 4 and closed when they say 5 or the choosing is over.
  if (mChoseMemberUI->IsVisible()) isStillAsked ? mChoseMemberUI->ReloadDatas() : mChoseMemberUI->HideUI();
  if (MatchStatus() <= ESportsStatus_Idle) CloseMatchSelects();

  const int camp = GetEsportsMemeberCamp(OwnId()), before = std::exchange(mCamp, camp);
  // Opens the watchers' panel when he becomes a watcher while the window is open. Someone who was
  // a watcher from the start comes from -1 and doesn't get it by himself.
  if (before >= 0 && before != camp && camp == ESportsCamp_Watcher) OpenWatchPanel();
}

void MatchBattleRoomUILogic::ShowPlace() {
  const auto kind = FindMetaData<StdESports>(int(MatchRoom()->ES_Base->ES_Stdid));
  const bool isHarbour = LooksOn() && MatchStatus() >= ESportStatus_BP, isIdle = MatchStatus() <= ESportsStatus_Idle;
  // From the bans on, whoever looks on sees the ship in the harbour, so the picture and its shade
  // mustn't cover her.
  mBackGround.SetActive(!isHarbour);
  mShade.SetActive(!isHarbour);
  mShade->spriteName = isIdle ? "mask" : "mask/dark";
  if (kind && !kind->BackPicture.empty()) mBackGround->path = PathManager::GetGUITexturePath(kind->BackPicture);
  GameUtil::ShowEffectOver(*mBackGround, kind && isIdle ? kind->BackEffect : "");
  mRoomNumber->text = Localise("ID_Esports_RoomNumber", ToText(MatchRoom()->ES_Base->ESportsID));
  const bool isTalking = IsSeason() && MatchStatus() >= ESportStatus_BPPre_Wait;   // his team has a talk of its own
  mSocialChatItem->SetRootActive(isTalking);
  if (isTalking) mSocialChatItem->ShowUI(GameUtil::SocialChatFunction::Esport);
}
void MatchBattleRoomUILogic::ShowStatus() {
  static constexpr const char* kSigns[] = {"sshi_tx01", "sshi_tx01", "sshi_tx04", "sshi_tx02",
                                           "sshi_tx02", "sshi_tx03", "sshi_tx03"};   // by ESportsStatus
  const int status = MatchStatus();
  const bool isIdle = status <= ESportsStatus_Idle;
  mStatus.SetActive(status != ESportStatus_BP);
  mStatusSp.SetActive(status != ESportStatus_BP);
  // A status beyond the table takes the last sign and doesn't read past the end.
  mStatusSp->spriteName = kSigns[std::clamp(status, 0, int(std::size(kSigns)) - 1)];
  // The room can be left only while idle. After that there is just the stop, for those with the
  // authority.
  mQuitRoom.SetActive(isIdle);
  mStopButton.SetActive(!isIdle && May(StopGame));
  mOpenWatchButton.SetActive(!IsSeason());
  UpdateCountdown();
}
// Runs for each frame as well as on reload, so it must stay cheap and needs a room.
void MatchBattleRoomUILogic::UpdateCountdown() {
  static constexpr const char* kTexts[] = {
      "ID_Esports_StatusIdle",   "ID_Esports_StatusIdle", "ID_Esports_StatusMap", "ID_Esports_StatusBan", "",
      "ID_Esports_StatusBattle", "ID_Room_RoomFighting"};
  const int status = std::clamp(MatchStatus(), 0, int(std::size(kTexts)) - 1);
  // Signed, so that a time already past comes out negative: a stop at 100 with the clock at 103
  // gives -3, and no number is shown.
  const std::int64_t left = std::int64_t(MatchRoom()->ES_Base->ES_Status_tm_stop) - CurServerTime();
  const bool counts = (status == ESportStatus_BPPre_Wait || status == ESportStatus_VSPre_Wait) && left > 0;
  mStatus->text = Localise(kTexts[status]) + (counts ? Format("  {0}", left) : "");
}

void MatchBattleRoomUILogic::ShowTeams() {
  constexpr int kBans = 3;
  const std::uint32_t kind = MatchRoom()->ES_Base->ES_Stdid;
  const auto fill = [&](auto& members, auto& bans, int camp) {
    // As many seats as the kind of match allows, so empty ones are drawn too. Seats count from 1,
    // hence index 0 is seat 1; a turn uses position 0 for a whole camp.
    members.Fill(std::size_t(GetEsportsRoomCampMemebrMaxCount(kind, camp)),
                 [&](MatchMemberItem& seat, int i) { seat.UpdateItem(camp, i + 1); });
    bans.SetActive(!IsSeason());
    // Bans count from 0, unlike the seats.
    bans.Fill(kBans, [&](MatchBanShipItem& cell, int i) { cell.UpdateItem(GetEsportsBanInfo(camp, i)); });
  };
  fill(mMemberTeamA, mTeamABanList, ESportsCamp_Blue);
  fill(mMemberTeamB, mTeamBBanList, ESportsCamp_Red);
  // The controls for gear stand only on the side of the player's own team; someone outside both
  // teams gets none.
  const int own = GetEsportsMemeberCamp(OwnId());
  mComponentsSelectL->Show(own == ESportsCamp_Blue);
  mComponentsSelectR->Show(own == ESportsCamp_Red);
}
void MatchBattleRoomUILogic::Gear::Show(bool isShown) {
  SetRootActive(isShown && IsChoosing());
  const auto self = MatchSelf();
  const auto ship = self ? LentShipRow(self->ESWarshipStdid) : Row<StdESportsWarship>();
  const int skills = self ? int(self->ESkillGroupStdid) : 0;
  // The group in use is compared with the two that the ship offers. If it is neither, or he has no
  // ship, the button is hidden.
  const bool isFirst = ship && skills == ship->ESkillGroupID1, isSecond = ship && skills == ship->ESkillGroupID2;
  mSkill.SetActive(isFirst || isSecond);
  mSkill.SetText(Localise(isFirst ? "ID_ESports_jiemiam04" : "ID_ESports_jiemiam05"));
}
void MatchBattleRoomUILogic::ShowWaiting() {   // who has no seat
  const bool isIdle = MatchStatus() <= ESportsStatus_Idle;
  mWaiting.SetActive(isIdle);
  if (!isIdle) return;
  const auto members = Datas<EsportsRooms>().GetEsportsRoomMembers(ESportsCamp_Spare);
  mWatingPlayers.Fill(members.size(), [&](MatchPlayerItem& cell, int i) {
    // Kept in the cell because OnClick() needs to know whom it stands for.
    cell.mRoleId = members[i]->Role->RoleID;
    cell.mName->text = members[i]->Role->RoleName;
    cell.mName->color = cell.mRoleId == OwnId() ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{1, 1, 1, 1};
  });
}

// Whoever looks on sees the ship that was picked last: she lies in the harbour, and the camera goes round her once.
void MatchBattleRoomUILogic::ShowShipToWatchers() {
  const auto pick = Datas<EsportsBanPick>().GetLastEsportPickInfo();
  // The status has to be tested as well, since the last pick may still be there when this isn't a
  // time to show it.
  const bool isShown = LooksOn() && MatchStatus() >= ESportStatus_BP && pick;
  const auto lent = LentShipRow(isShown ? pick->Pick_WarshipStdid : 0);
  const auto row = lent ? FindMetaData<StdWarship>(lent->ShowWarshipId) : Row<StdWarship>();   // she may have no look
  const std::uint32_t ship = row ? std::uint32_t(row->id) : 0;
  mLogoShipName->text = row ? ToText(row->name) : "";
  // Reloads come for many reasons. The same ship must not be created again, or the camera would
  // begin its round anew each time.
  if (std::exchange(mWatchedShip, ship) == ship) return;
  // The ship on view has just gone, so the selected one returns. If none was shown before, the
  // line above has already left.
  if (!row) return ShowSelectedShip();
  const auto shown = EsportsShipController::NewEsportsShipController(AWarship::CreateEsportWarship(ship, true, 0));
  if (!shown) return;
  shown->GetCameraFollow().RetCameraPosition();
  constexpr float kFull = 50;   // degrees a second
  // With the default of 0.4 this is 50 * 0.4 = 20 degrees a second, and a full round takes 18
  // seconds.
  shown->CamParameter().TestAotoSpeed = kFull * GameUtil::GetStdGlobalVariablesFloat(Variable::RoomShipTurning, 0.4f);
  shown->CamParameter().TestAotoMove = true;
  // From 0 the degrees are counted up in OnUpdate(); -1 means that the round is finished.
  mTurned = 0;
}

void MatchBattleRoomUILogic::OnUpdate() {
  if (!MatchRoom()) return;
  mTurn->Update();
  mMapState->Update();
  UpdateCountdown();
  // Without a watched ship the camera is left alone, though a ship of the player's own may be in
  // the harbour.
  const auto ship = mWatchedShip ? DepotShipController::GetDepotShipController() : nullptr;
  if (!ship) return;
  ship->GetCameraFollow().UpdateCamera();
  // A finished round is tested first, so nothing more is added to -1. At 20 degrees a second and
  // 50 frames a second each frame adds 0.4, and the 360 are reached after about 900.
  if (mTurned < 0 || (mTurned += ship->CamParameter().TestAotoSpeed * gClock.delta) < 360) return;
  mTurned = -1;
  ship->CamParameter().TestAotoMove = false;
}

// What he does

void MatchBattleRoomUILogic::OpenPetSelect() {
  // Needs a member of his own and the time of choosing; otherwise the click does nothing and says
  // nothing.
  if (MatchSelf() && IsChoosing()) Open<MatchPetSelectUILogic>();
}
void MatchBattleRoomUILogic::OpenCommanderSelect() {
  if (MatchSelf() && IsChoosing()) Open<MatchCommanderSelectUILogic>();
}
// Shows a message when it fails, so callers ask IsChoosing() first: outside that time the player
// shouldn't be told to choose a ship.
static bool HasShip() {   // else he is told to choose one
  const auto self = MatchSelf();
  if (self && self->ESWarshipStdid) return true;
  ShowToast(Localise("ID_Esports_SwitchSkillToast"));
  return false;
}
void MatchBattleRoomUILogic::OpenSpecialDevice() {
  if (IsChoosing() && HasShip()) Open<MatchSpecialSelectUILogic>();
}
void MatchBattleRoomUILogic::SwitchSkill() {
  if (!IsChoosing() || !HasShip()) return;
  const auto self = MatchSelf();
  const auto ship = LentShipRow(self->ESWarshipStdid);
  if (!ship) return;
  // Whatever isn't the first group leads to the first. With groups 11 and 12, 11 becomes 12, 12
  // becomes 11, and an unset 0 becomes 11.
  const bool isFirst = int(self->ESkillGroupStdid) == ship->ESkillGroupID1;
  SendServerEsprotSelectSkill(self->ESWarshipStdid,
                              std::uint32_t(isFirst ? ship->ESkillGroupID2 : ship->ESkillGroupID1));
}
void MatchBattleRoomUILogic::ShowSwitchShipPanel() { Open<MatchShipSwitchUILogic>(); }

// The stop is sent only from the OK button. The function given last says whether there is still a
// room.
void MatchBattleRoomUILogic::OnClickStop() {
  ShowDialog(DialogData(
                 Localise("ID_Esports_ForceStopTip"), Localise("ID_OK"), [] { SendServerEsportsForceStop(); },
                 Localise("ID_Cancel")),
             [] { return bool(MatchRoom()); });
}

// What he can do with others

void MatchBattleRoomUILogic::MatchPlayerItem::OnClick() {
  // A click on his own name does nothing.
  if (mRoleId != OwnId()) Owner<MatchBattleRoomUILogic>().ShowOperatePanel(mRoleId, *mRoot);
}
// Both must be in one camp and at least one must have a ship. In a season both need one, unless
// the player has the authority SwapWithNoShip; in other modes a ship may also go to somebody
// without.
static bool MaySwapShips(const stESMember& self, const stESMember& other) {
  const bool hasOwn = self.ESWarshipStdid, hasOther = other.ESWarshipStdid;
  return IsChoosing() && self.CampID == other.CampID && (hasOwn || hasOther) &&
         (May(SwapWithNoShip) || !IsSeason() || (hasOwn && hasOther));
}
void MatchBattleRoomUILogic::ShowOperatePanel(const std::string& role, const SceneObject& seat) {
  const auto member = Datas<EsportsRooms>().GetEsportRoomMemebr(role), self = MatchSelf();
  if (!member || !self) return;
  // Changing the owner and removing a member are for an idle room, while swapping ships belongs to
  // the choosing. These are different times, so the menu doesn't offer both kinds together.
  const bool isIdle = MatchStatus() == ESportsStatus_Idle;
  // The actions keep their own copy of the role, because they run on a later click, when the
  // reference is no longer sure to be valid.
  const List<RoomMemberMenu::Entry> entries{
      {Localise("ID_Room_SwapShipButton"), MaySwapShips(*self, *member),
       [=] { SendServerEsprotSwapWarship(OwnId(), role); }},
      {Localise("ID_Room_ChangeOwnerButton"), isIdle && May(SwapMaster), [=] { SendServerEsportSwapMaster(role); }},
      {Localise("ID_Room_KickRoomButton"), isIdle && May(Kick), [=] { SendServerEsprotKickMember(role); }}};
  // If nothing is allowed, no menu opens. Otherwise it gets the whole list, with the forbidden
  // entries marked as such.
  if (std::ranges::any_of(entries, &RoomMemberMenu::Entry::isAllowed))
    mOperatePanel->Open(role, member->Role->RoleName, entries, seat);
}
