// A card that shows the last invitation, and gives way to a button.
#include "ui/notices/InviteNotice.h"

#include "core/doors/gaming_phone.h"
#include "core/doors/match.h"
#include "core/lookups/ship_names.h"
#include "data/global/matches/team.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "ui/framework/touch.h"
#include "ui/notices/invitation_answers.h"

// Keeps one invitation in mData and shows it as an open card or as a small button, with mDisplay
// telling which. Show, for a new invitation, and Refresh, for a change in the store, meet in
// UpdateData, which restarts the display time and fills the labels. DisplayTimer has to run in
// each frame, as it folds the card away. The click handlers leave sending to AcceptInvitation and
// RefuseInvitation, then call RemoveAnswered before they decide what is still to be shown.
void InviteNotice::ShowInviteInfo(const InvitationWords& words) {
  const AllInviteType type = mData->InviteType;
  const bool isTeam = type == NomalTeam_Invite || type == SocialTeam_Invite, isRoom = type == GlobalRoom_Invite;
  mTeamInviteObj.SetActive(isTeam);
  mRoomInviteObj.SetActive(isRoom);
  mPveInviteObj.SetActive(!isTeam && !isRoom);
  (isTeam ? mTeamRoleName : isRoom ? mRoomRoleName : mPveRolaName)->text = words.name;
  (isTeam ? mTeamModeName : isRoom ? mRoomModeInfo : mPveModeInfo)->text = words.mode;
  (isTeam ? mTeamStarDesc : isRoom ? mRoomInviteDesc : mPveInviteDesc)->text = words.description;
  mTeamStar.SetActive(words.star > 0);
  mTeamStar->spriteName = PlayerShipHelper::GetShipStar(words.star);
  mTeamName.SetActive(!words.team.empty());
  mTeamName->text = words.team;
}

// The card, open or as a button

void InviteNotice::Init() { CloseInviteUI(); }

void InviteNotice::Show(const Invitation& invitation) {
  // Without an argument the card keeps the invitation it has.
  if (invitation) mData = invitation;
  UpdateData();
  IsOpenItem(true);
  mBtn.SetActive(false);
}

void InviteNotice::Refresh() {
  const Invitations& stored = Datas<Invitations>();
  if (stored.TeamInviteDatas.Count() == 0) return CloseInviteUI();
  if (mData && !stored.TeamInviteDatas.Contains(mData->KeyId)) mData = nullptr;   // withdrawn: the next one
  // The loop doesn't stop at the first hit: the last list that isn't empty wins, and of that its
  // last invitation.
  if (!mData)
    for (const auto& [key, invitations] : stored.TeamInviteDatas)
      if (!invitations.empty()) mData = invitations.back();
  mBtn.SetActive(!mDisplay);
  UpdateData();
}

void InviteNotice::UpdateData() {
  mDisplayTime = 0;
  if (!mData) return;
  StandsFor(*mRoot, mData->KeyId);
  ShowInviteInfo(WordsOf(*mData));
  // The exchange sets the flag and returns its old value, so later invitations leave the phone
  // dark and still.
  if (!std::exchange(mHasShone, true)) {
    GamingPhone::LightUp(GamingPhone::Gift, 2000);
    GamingPhone::Shake({0, 2000});
  }
}

void InviteNotice::IsOpenItem(bool open) {
  mDisplay = open;
  mItem.SetActive(open);
}

void InviteNotice::CloseInviteUI() {
  mData = nullptr;
  mDisplayTime = 0;
  mBtn.SetActive(!Datas<Invitations>().InviteListIds.empty() && Datas<Invitations>().TeamInviteDatas.Count() > 0);
  IsOpenItem(false);
}

void InviteNotice::DisplayTimer() {
  constexpr float kPatience = 10;   // seconds
  if (Datas<Invitations>().InviteListIds.empty()) mBtn.SetActive(false);
  if (!mDisplay) return;
  // The time starts again from zero: a card covered after 7 seconds gets a full 10 once it can be
  // clicked again.
  if (!ClickPoint(mYesBtn.Object())) return void(mDisplayTime = 0);   // behind a window nobody can answer it
  mDisplayTime += gClock.delta;
  if (mDisplayTime >= kPatience) OnClickCloseBtn();
}

void InviteNotice::OnClickInviteBtn() {
  CloseInviteUI();
  ShowTeamInviteUI();
}
void InviteNotice::OnClickCloseBtn() {
  mDisplayTime = 0;
  IsOpenItem(false);
  mBtn.SetActive(true);
}

void InviteNotice::OnClickYesBtn() {
  if (!mData) return CloseInviteUI();
  // A failed acceptance leaves the card open and the invitation in the store.
  if (!AcceptInvitation(*mData)) return;
  RemoveAnswered(*mData);
  if (Datas<Invitations>().TeamInviteDatas.Count() == 0) return CloseInviteUI();
  mData = nullptr;   // the others wait in the list
  IsOpenItem(false);
}

void InviteNotice::OnClickNoBtn() {
  if (mData) {
    RefuseInvitation(*mData);
    RemoveAnswered(*mData);
  }
  // Comes after the removal, because the button appears only if the store still holds others.
  CloseInviteUI();
}
