// Draws the lobby from the store, and opens what the player chooses.
#include "lobby/DepotMainUILogic.h"

#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "data/global/items/ammunition.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/layout.h"
#include "lobby/entries.h"
#include "lobby/feature_unlocks.h"
#include "lobby/showcase/showcase.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleRank.h"
#include "tables/StdSundrel_Head.h"
#include "ui/common/dialogs.h"
#include "ui/common/toasts.h"
#include "ui/doors.h"
#include "ui/notices/NoticeUILogic.h"

static const TemplateOf<DepotMainUILogic> kTemplate{"MainFrame"};

DepotMainUILogic::DepotMainUILogic() {
  for (const LobbyEntry& entry : LobbyEntries())
    mEntries.push_back(std::make_unique<Click>(
        this, entry.node, [this, &entry] { OnClickEntry(entry); }, entry.caption));
}
DepotMainUILogic::~DepotMainUILogic() = default;

void DepotMainUILogic::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  Datas<Player>().HaveArriveDepotSence = true;
  SetPauseToast(false);
  ShowSelectedShip();
  mChosenShip->AskForPower();
  mQuickUse->ShowUI();
}

void DepotMainUILogic::ReloadDatas() {
  mPlayerGoldDiamond->UpdateGoldDiamond();
  if (Datas<Player>().PlayerInfo) ShowRole();
  mChosenShip->ReloadDatas();
  mInviteNotice->Refresh();
  ShowNoticeUILogic();
  ShowEntries();
}

void DepotMainUILogic::OnUpdate() {
  Screen::OnUpdate();
  mInviteNotice->DisplayTimer();
}

void DepotMainUILogic::ShowRole() {
  const Player& player = Datas<Player>();
  mUserName->text = player.PlayerInfo->Name;
  mLevelSprint->spriteName = Format("stars/{0}", player.PlayerInfo->Level);
  mVIPIcon->spriteName = Format("VIP{0}", std::max(player.PlayerVIPLevel, 0));
  if (const auto rank = GetMetaData<StdRoleRank>(player.MilitaryRank())) {
    mRankName->text = rank->rankname;
    mRankTexture->path = PathManager::GetNewMilitaryRankIconPath(rank->iconname);
  }
  if (const auto head = GetMetaData<StdSundrel_Head>(player.PlayerStdHeadIconID))
    mHeadTexture->path = PathManager::GetIconHeadPath(head->Head_Resource);
  ShowExperience();
}

void DepotMainUILogic::ShowExperience() {
  const RankProgress progress = GetRankProgress();
  mRankOb.SetActive(progress.needed > 0);
  if (progress.needed <= 0) return;
  mJGTitle->text = Format("{0}/{1}", progress.exp, progress.needed);
  mExpProgressBar->Set(float(progress.exp) / float(progress.needed));
}

void DepotMainUILogic::ShowEntries() {
  for (std::size_t i = 0; i < mEntries.size(); ++i) {
    const LobbyEntry& entry = LobbyEntries()[i];
    const bool isLocked = !LobbyEntryLock(entry).empty();
    mEntries[i]->SetActive(FunctionPreviewHelper::GetIsFunctionVisible(entry.feature));
    if (const auto button = mEntries[i]->Object().Get<Button>())
      button->SetState(isLocked ? Button::State::Disabled : Button::State::Normal, true);
  }
  mStorageRedPoint.SetActive(Datas<Ammunition>().StorageCannonBallRedPoint);
  mOffset->Get<Grid>()->Reposition();
  mOffset1->Get<Grid>()->Reposition();
}

void DepotMainUILogic::OnClickEntry(const LobbyEntry& entry) {
  const std::string lock = LobbyEntryLock(entry);
  if (lock.empty())
    OpenByName(entry.screen);
  else
    ShowToast(lock);
}

void DepotMainUILogic::OnClose() {
  ShowDialog(DialogData(Localise("ID_Setting_QuitGameDefine"), Localise("ID_OK"), GameManager::QuiteGame,
                        Localise("ID_Cancel")));
}
