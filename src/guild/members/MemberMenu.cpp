// Every deed goes to the one whose menu it is, wherever he stands in the list by then.
#include "guild/members/MemberMenu.h"

#include "core/doors/chat.h"
#include "core/doors/dialogs.h"
#include "core/doors/profile.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/guild/guild.h"
#include "data/global/guild/posts.h"
#include "data/global/player/player.h"
#include "data/global/social/friends.h"
#include "data/tables/item_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "guild/GuildDialog.h"
#include "guild/members/GuildChangePositionUILogic.h"
#include "guild/stores/GuildDistributionMoneyUILogic.h"
#include "guild/stores/GuildDistributionOfGoodsUILogic.h"
#include "handlers/guild/guild.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "ui/framework/objects.h"
#include "ui/framework/screen.h"
using namespace PROTO_CLIENT_FLEET;

// Runs a menu bound to one member by his role id. Show stores the id, has Refresh choose the
// buttons and fit the height, then places the box; Refresh looks the member up again and closes
// the menu if he has gone or nothing is offered. ShowButtons relies on that lookup, as it
// dereferences the member. The deeds send a message, open a dialog or ask a question, and end with
// Hide, which clears the id.
int MemberMenu::ShowButtons() {
  const auto member = Datas<Guild>().GetFleetMemberInfo(mRoleId);
  const std::string self = Datas<Player>().RoleId();
  const bool isOther = mRoleId != self, isCaptain = Datas<Guild>().GetGuildMemberJob(self) == EFleetJob_Captain;
  const bool isFriend = bool(Datas<Friends>().GetIsPlayerFriend(mRoleId));   // on this server, as the fleet is
  // Goods and money aren't tied to isOther, so a captain who touches his own row is still offered
  // the money button.
  const std::pair<const Click*, bool> buttons[] = {{&mUserInfoButton, isOther},
                                                   {&mChatButton, isOther},
                                                   {&mFriendButton, isOther && !isFriend},
                                                   {&mCaptainTransferButton, isOther && isCaptain},
                                                   {&mUpgradeViceCaptainButton, MayHandOutGoods()},
                                                   {&mDemoteMemberButton, MayChangePost(*member)},
                                                   {&mDistributionMoneyButton, isCaptain},
                                                   {&mTeamButton, MayExpel(*member)}};
  int count = 0;
  for (const auto& [button, isOffered] : buttons) {
    button->SetActive(isOffered);
    count += isOffered;
  }
  return count;
}
void MemberMenu::Refresh() {
  if (mRoleId.empty()) return;
  const int count = Datas<Guild>().GetFleetMemberInfo(mRoleId) ? ShowButtons() : 0;
  if (count == 0) return Hide();
  constexpr float kButton = 42, kEdge = 11;
  // Three buttons give 3 * 42 + 22 = 148. The first button's centre then lies (148 - 42) / 2 - 11
  // = 42 above the middle.
  mBombBackground->height = float(count) * kButton + 2 * kEdge;
  mBombBoxGrid.Object().position.y = (mBombBackground->height - kButton) / 2 - kEdge;   // of its first button
  mBombBoxGrid->Reposition();
}
void MemberMenu::Show(const std::string& roleId, const SceneObject& row) {
  mRoleId = roleId;
  // Switched on before Refresh, which may switch it off again and must have the last word.
  SetRootActive(true);
  Refresh();
  // Refresh has closed the menu, and nothing is left to place.
  if (mRoleId.empty()) return;
  constexpr float kHalfScreen = 350;
  const SceneObject& screen = *mRoot;
  const float touched = PointIn(screen, LastHitPoint()).x, most = kHalfScreen - mBombBackground->height / 2;
  // Opens towards the middle of the screen: with a width of 180, a touch at x = 200 puts the
  // centre at 110, one at -200 at -110. A touch at exactly 0 opens to the right.
  mBox->position.x = touched + (touched > 0 ? -1 : 1) * mBombBackground->width / 2;
  // Beside the row, but kept on the screen: at a height of 148 most is 276, so y stays between
  // -276 and 216. With all eight buttons, 358 high, the limits are -171 and 111, still in the
  // order that clamp demands.
  mBox->position.y = std::clamp(PointIn(screen, PlaceOnScreen(row)).y, -most, most - 60);
}
void MemberMenu::Hide() {
  SetRootActive(false);
  // The id is emptied before the reload, so a Refresh reached from there returns at once instead
  // of coming back here. Hiding a menu that is already closed reloads nothing.
  if (!std::exchange(mRoleId, {}).empty()) Owner<Screen>().ReloadDatas();   // his row isn't marked any more
}

void MemberMenu::OnClickUserInfo() {
  // Must come before Hide, which empties mRoleId; the other deeds keep the same order.
  ShowProfile(mRoleId);
  Hide();
}
void MemberMenu::OnClickChat() {
  if (const auto member = Datas<Guild>().GetFleetMemberInfo(mRoleId)) OpenWhisperPanel(member->name, mRoleId);
  Hide();
}
void MemberMenu::OnClickFriend() {
  SendToServerFriendAdd(mRoleId);
  Hide();
}
void MemberMenu::OnClickGoods() {
  Open<GuildDistributionOfGoodsUILogic>(mRoleId);
  Hide();
}
void MemberMenu::OnClickChangePost() {
  Open<GuildChangePositionUILogic>(mRoleId);
  Hide();
}
void MemberMenu::OnClickMoney() {
  constexpr std::uint32_t kSilver = ItemId::Gold;   // as fleets call it
  Open<GuildDistributionMoneyUILogic>(GuildDistributionMoneyUILogic::Gift{mRoleId, kSilver});
  Hide();
}

// Needs the member only for his name in the question. If he has gone, nothing is asked and yes
// isn't run.
static void AskAbout(const std::string& roleId, const char* question, const std::function<void()>& yes) {
  const auto member = Datas<Guild>().GetFleetMemberInfo(roleId);
  if (member)
    AskInGuild(DialogData(Localise(question, ToText(member->name)), Localise("ID_OK"), yes, Localise("ID_Cancel")));
}
void MemberMenu::OnClickCaptainTransfer() {
  // The lambda takes its own copy of the id, because the answer comes after Hide has emptied
  // mRoleId.
  AskAbout(mRoleId, "ID_Guild_CaptainTransferTip",
           [roleId = mRoleId] { OnSendToServerGuildAppointJob(EFleetJob_Captain, roleId); });
  Hide();
}
void MemberMenu::OnClickKick() {
  constexpr int kKick = 34;   // of StdUiSound
  UISoundPlayer::PlayUISound(kKick);
  AskAbout(mRoleId, "ID_Guild_KickTip", [roleId = mRoleId] { OnSendToServerGuildKick(roleId); });
  Hide();
}
