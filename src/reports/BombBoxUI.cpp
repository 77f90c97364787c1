// The computer's captains answer as people do, and the server needn't know.
#include "reports/BombBoxUI.h"

#include "core/doors/toasts.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "handlers/social/friends.h"

// Both arguments are kept even when the box stays hidden, because OnClickFriendButton reads them
// later.
void BombBoxUI::ShowUI(bool isAIControl, const std::string& roleId) {
  mIsAIControl = isAIControl;
  mRoleId = roleId;
  SetRootActive(roleId != Datas<Player>().RoleId() && !Datas<Friends>().IsFriend(roleId));
}

void BombBoxUI::OnClickFriendButton() {
  // Taken by reference: the id pushed below has to reach the shared list, or a second request to
  // the same captain would not be recognised.
  auto& asked = Datas<BattleReports>().AskedForFriendship;
  if (!mIsAIControl)
    SendToServerFriendAdd(mRoleId);
  else if (asked.Contains(mRoleId))
    ShowToast(Localise("ID_eError_Friend_Already_Requested"));
  else {
    asked.push_back(mRoleId);
    ShowToast(Localise("ID_Friends_ApplyFriend"));
  }
  HideUI();
}
