// It belongs to no stack: the lobby's own card takes over when the lobby is back.
#include "match/invitations/InviteUILogic.h"

#include "core/doors/match.h"
#include "core/doors/port.h"
#include "core/lookups/ship_names.h"
#include "core/stages/where.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/matches/team.h"
#include "data/global/player/lobby_state.h"
#include "engine/widgets/interface.h"
#include "ui/common/toasts/free_place.h"
#include "ui/notices/invitation_answers.h"

static const TemplateOf<InviteUILogic> kTemplate{"TeamInviteFrame"};

void ShowTeamInviteUI() {
  if (IsInLobby() && !IsInNavalPort()) GetUI<InviteUILogic>().ShowUI(nullptr);
}

// The lobby may exist and still be hidden behind another screen, so both are asked.
static bool IsLobbyShown() {
  const auto lobby = UIByName("DepotMainUILogic");
  return lobby && lobby->IsVisible();
}

void InviteUILogic::LoadResource() {
  // A second call must not get further: KeepClear may have moved the button by then, and its
  // shifted position would be stored as the usual one.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mUsualPlace = mInviteBtn.Object().position;
}
void InviteUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Set before Open, because Open reloads the list and hides the screen again if nothing waits.
  // Set afterwards, the flag would stay true with nothing on show.
  Datas<LobbyState>().OpenInvite = true;
  Open(IsLobbyShown());
}
void InviteUILogic::HideUI() {
  Datas<LobbyState>().OpenInvite = false;
  Screen::HideUI();
}
// Over the lobby the whole screen goes; over other pages the list only folds back into the button.
void InviteUILogic::OnClose() { IsLobbyShown() ? HideUI() : Open(false); }

void InviteUILogic::Open(bool isOpen) {
  mInvitePanelObj.SetActive(isOpen);
  mInviteBtn.SetActive(!isOpen);
  ReloadDatas();
}
// Shows one cell for each key, with the invitation at the front of its list; later ones move up
// when that is gone. Once no key has any left, the screen hides itself.
void InviteUILogic::ReloadDatas() {
  List<Ref<TeamInviteData>> first;
  for (const auto& [key, invitations] : Datas<Invitations>().TeamInviteDatas)
    if (!invitations.empty()) first.push_back(invitations.front());
  mInviteGrid.Fill(first.size(), [&](InviteItem& cell, int i) { cell.UpdateItem(first[i]); });
  if (first.empty()) HideUI();
}

// Pages fill their heads differently, and each has room somewhere.
void InviteUILogic::KeepClear() {
  constexpr glm::vec2 kGap{4, 0};
  SceneObject& button = mInviteBtn.Object();
  // While a finger is down the button stays where it is, so that it can't slide away from under a
  // touch.
  if (!FingersDown().empty()) return;
  // Searches from the usual place and not from the present one, so the button can go back when
  // there is room again. A button 80 wide asks for 40 + 4 = 44 as its half width.
  const glm::vec2 place = FreePlaceInRow(mUsualPlace, button, BoundsOnScreen(button).Size() / 2.f + kGap);
  button.position = {place, button.position.z};
}

// With the list folded, it hides over the lobby and otherwise keeps the button clear. With the
// list open, it ends at most one invitation per frame, since RunOut refills the grid that the loop
// walks. One that ends at 1000 runs out at 971, when 29 seconds are left; a ReceiveTime of 0 sets
// no limit.
void InviteUILogic::OnUpdate() {
  constexpr int kTooLate = 30;   // seconds before a party's invitation ends
  if (!mInvitePanelObj.IsActive()) return IsLobbyShown() ? HideUI() : KeepClear();
  for (int i = 0; i < mInviteGrid.Size(); ++i)
    if (const auto data = mInviteGrid[i].mData;
        data && data->ReceiveTime && data->ReceiveTime - CurServerTime() < kTooLate)
      return mInviteGrid[i].RunOut();
}

void InviteUILogic::InviteItem::UpdateItem(const Ref<TeamInviteData>& invitation) {
  mData = invitation;
  const InvitationWords words = WordsOf(*invitation);
  mRoleName->text = words.name;
  mTeamMode->text = words.mode;
  mDesc->text = words.description;
  mTeamName->text = words.team;
  mStar.SetActive(words.star > 0);
  mStar->spriteName = PlayerShipHelper::GetShipStar(words.star);
}
void InviteUILogic::InviteItem::OnClickOKButton() {
  // An own Ref, because the cell's mData may change while the answer is dealt with.
  const auto invitation = mData;
  // If accepting fails, the invitation stays in the list and can be answered again.
  if (!AcceptInvitation(*invitation)) return;
  RemoveAnswered(*invitation);
  Owner<InviteUILogic>().ReloadDatas();
}
// If the same inviter has another invitation under this key, the old one is dropped without a
// refusal, which would otherwise answer a person whose invitation still stands. Only the last one
// is refused.
void InviteUILogic::InviteItem::RunOut() {
  auto* all = Datas<Invitations>().TeamInviteDatas.TryGet(mData->KeyId);
  const bool isRepeated = all && std::ranges::any_of(*all, [this](const Ref<TeamInviteData>& one) {
                            return one != mData && InviterOf(*one) == InviterOf(*mData);
                          });
  if (!isRepeated) return OnClickCancelButton();
  std::erase(*all, mData);   // the newer one still holds
  Owner<InviteUILogic>().ReloadDatas();
}
void InviteUILogic::InviteItem::OnClickCancelButton() {
  const auto invitation = mData;
  RefuseInvitation(*invitation);
  RemoveAnswered(*invitation);
  Owner<InviteUILogic>().ReloadDatas();
}
