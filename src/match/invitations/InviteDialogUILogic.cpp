/*
 * Shows a single invitation and hands the answer back through callbacks. OnOpen copies the data,
 * ReloadDatas fills the labels from it, and both answer buttons end in Answer.
 */
#include "match/invitations/InviteDialogUILogic.h"

#include "core/lookups/ship_names.h"
#include "core/stages/where.h"
#include "ui/notices/invitation_answers.h"

static const TemplateOf<InviteDialogUILogic> kTemplate{"InviteDialogFrame"};

void ShowInviteDialog(const InviteData& invitation) {
  if (IsInLobby()) Open<InviteDialogUILogic>(invitation);
}

void InviteDialogUILogic::OnOpen(const Any& param) {
  if (const auto* data = param.TryGet<InviteData>()) mData = *data;
}
void InviteDialogUILogic::ReloadDatas() {
  // Without an invitation there is nothing to show, and no callback runs.
  if (!mData.mDateInfo) return Close();
  const InvitationWords words = WordsOf(*mData.mDateInfo);
  mRoleName->text = words.name;
  mModeName->text = words.mode;
  mRoomDesc->text = words.description;
  mStar.SetActive(words.star > 0);
  mStar->spriteName = PlayerShipHelper::GetShipStar(words.star);
}
// Closes before calling back, so that a screen opened by the callback comes after this one.
void InviteDialogUILogic::Answer(const Callback& answer) {
  Close();
  answer();
}
