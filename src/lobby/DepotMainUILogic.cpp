// Draws the lobby from the store, and opens what the player chooses.
#include "lobby/DepotMainUILogic.h"

#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/doors/account.h"
#include "core/doors/community.h"
#include "core/doors/guide.h"
#include "core/doors/lobby.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/lookups/player_names.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/period.h"
#include "data/global/activities/seven_days.h"
#include "data/global/crew/members.h"
#include "data/global/matches/team.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/whole_datas.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/worldmap/escorts.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "engine/world/camera.h"
#include "handlers/matches/reports.h"
#include "handlers/shops/new_player_gifts.h"
#include "lobby/launch/great_ship.h"
#include "lobby/play.h"
#include "lobby/showcase/showcase.h"
#include "lobby/staged_requests.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "net/codec/handlers.h"
#include "tables/StdRoleRank.h"
#include "tables/StdSundrel_Head.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/ui_manager.h"
#include "ui/notices/NoticeUILogic.h"

// Runs the lobby screen. ShowUI begins a visit, ReloadDatas draws from the store, and OnUpdate
// settles each frame what covers what and asks the entries anew about once a second. Each entry
// with a node gets an EntryButton that works out its own look. The columns, the button for more
// and its dot are derived from those looks, so the buttons have to be shown before the rest.
static const TemplateOf<DepotMainUILogic> kTemplate{"MainFrame"};
// The pop clears whatever lay over the lobby, since QuickFunction holds the request back until the
// lobby is the top screen.
static const QuickUI::Jump kStartBattle{QuickUI_StartBattle, [](const Any&) {   // once it is on top, as if pressed
                                          GameManager::UIManager().PopAllUIS();
                                          Open<DepotMainUILogic>();
                                        }};

constexpr Colour4 kUsual = ColourOf(243, 247, 251), kAttention = ColourOf(250, 255, 194);   // of captions

struct DepotMainUILogic::EntryButton {
  EntryButton(DepotMainUILogic* screen, const LobbyEntry& entry)
      : entry(entry),
        dotPath(Format("{0}/RedPoint?", entry.node)),
        newPath(Format("{0}/New?", entry.node)),
        timePath(Format("{0}/Time?", entry.node)),
        captionPath(Format("{0}/Label?", entry.node)),
        iconPath(Format("{0}/Picture?", entry.node)),
        click(
            screen, entry.node, [screen, this] { screen->OnClickEntry(*this); }, entry.caption),
        dot(screen, dotPath.c_str()),
        isNew(screen, newPath.c_str()),
        time(screen, timePath.c_str()),
        caption(screen, captionPath.c_str()),
        icon(screen, iconPath.c_str()) {}

  // Visibility is settled first, and a hidden button keeps its old marks. That does no harm to
  // ShowMore, which counts a dot only where the button itself is active.
  void Show(const SceneObject& menu) const {
    const bool isLocked = !LobbyEntryLock(entry).empty();
    click.SetActive(IsEntryVisible(entry) &&
                    !(isLocked && click.Object().IsBelow(menu)));   // there it would only confuse
    if (!click.IsActive()) return;
    dot.SetActive(!isLocked && HasEntryNews(entry));
    // News outrank newness. This reads the dot set just above, so the two lines must keep their
    // order, and a locked button lights neither.
    isNew.SetActive(!isLocked && !dot.IsActive() && IsEntryNew(entry));
    if (const auto face = click.Object().Get<Button>())
      face->SetState(isLocked ? Button::State::Disabled : Button::State::Normal, true);
    if (entry.rules.name) click.SetText(entry.rules.name());
    // An empty answer leaves the icon as it was.
    if (const std::string own = entry.rules.icon ? entry.rules.icon() : ""; !own.empty())
      icon.Set(&Sprite::spriteName, own);
    const std::string left = entry.rules.timeLeft ? entry.rules.timeLeft() : "";
    time.SetActive(!left.empty());
    time.Set(&Label::text, left);
    if (isNew && !isLocked)   // one of the bar at the bottom
      caption.Set(&Label::color, dot.IsActive() ? kAttention : kUsual);
  }

  const LobbyEntry& entry;
  // The paths stand before the nodes that take their c_str(), because members are built in the
  // order of their declaration. Moved below, they would be read before they exist.
  const std::string dotPath, newPath, timePath, captionPath, iconPath;
  Click click;
  Node dot, isNew;
  Child<Label> time, caption;
  Child<Sprite> icon;
};

DepotMainUILogic::DepotMainUILogic() {
  // An empty node name means that the entry has no button here. Each button gets its own
  // allocation because its click handler captures its address, which has to stay the same while
  // the list grows.
  for (const LobbyEntry* entry : LobbyEntries())
    if (*entry->node) mEntries.push_back(std::make_unique<EntryButton>(this, *entry));
}
// Written here because EntryButton is complete only in this file, and the list needs the complete
// type to delete its buttons.
DepotMainUILogic::~DepotMainUILogic() = default;

// The server wants to know of battles whose report the player never saw.
static void ReportMissingBattleReport() {
  auto& whole = Datas<WholeDatas>();
  if (whole.QuitArenaTime > 0 && !whole.ShowReport)
    SendServerBattleReportTimeOut(whole.QuitArenaTime, whole.ReceveReportTime, int(GameUtil::GetTimestamp()));
  // The times are cleared whether or not a message was sent, so that the next visit doesn't tell
  // of the same battle again.
  if (whole.QuitArenaTime > 0) {
    whole.QuitArenaTime = whole.ReceveReportTime = 0;
    whole.ShowReport = false;
  }
}

void DepotMainUILogic::ShowUI(const Any& Param) {
  AddGameLobbyFirstLoginEvents();
  Screen::ShowUI(Param);
  Datas<Player>().HaveArriveDepotSence = true;
  Datas<Members>().GetMemberPropList(0, false);   // sorts in those who came before: news of them may follow
  SetPauseToast(false);
  ShowSelectedShip();
  PlayDepotMainBgm();
  RevertDrawCards();
  mChosenShip->AskForPower();
  mTaskPrompting->BeginVisit();
  mQuickUse->ShowUI();
  mMondayShop->UpdateMondayShopBtn();
  if (!Datas<LobbyState>().FirstToDepotFinish) mActivityBox->UpdateActivityBoxPrompting();
  mColorEgg->SetColorEggActive();
  mFestival->SetFestivalUI();
  WaitDepotFinishToAskServerSomeInfoOneTime();
  if (Datas<Gifts>().GiftGroupMap.Count() == 0) SendNewGifInfo();
  ShowRechargeUILogic();
  ReportMissingBattleReport();
  if (IsNewcomer()) Send(PROTO_THE7DAYACTIVITY::CM_GUIDE_TASK_INFO);
  // The guide is only marked as due. The slow part of OnUpdate starts it, once nothing else has to
  // be celebrated.
  mIsGuideDue = true;
  mShownSeconds = 0;
  FollowLobby(true);
}

// Invitations follow the player to the next screen.
void DepotMainUILogic::HideUI() {
  Screen::HideUI();
  LookAtQuay();
  // Ends what the last line of ShowUI began.
  FollowLobby(false);
  if (Datas<Invitations>().TeamInviteDatas.Count() > 0) ShowTeamInviteUI();
}

void DepotMainUILogic::ReloadDatas() {
  // ShowRole reads the name and level through PlayerInfo, so it has to wait until that is there.
  if (Datas<Player>().PlayerInfo) ShowRole();
  mChosenShip->ReloadDatas();
  mChat->ReloadDatas();
  mCards->UpdateCardState();
  mInviteNotice->Refresh();
  ShowNoticeUILogic();
  ShowEntries();
  CloseSuperShip();
}

void DepotMainUILogic::OnUpdate() {
  Screen::OnUpdate();
  mInviteNotice->DisplayTimer();
  if (!IsOnTop()) mMorePanel.SetActive(false);   // the adjutant's words would cover it
  // Read after the line above may have folded the panel, so that a panel just folded no longer
  // counts as open.
  const bool isStripOpen = mShipSelectLogic->IsVisible(), isMenuOpen = isStripOpen || mMorePanel.IsActive();
  const bool isBusy = isMenuOpen || IsMainTaskGuiding();   // offers wait
  mChat->Cover(isStripOpen);
  mChosenShip->Cover(isStripOpen);
  mEgg.SetActive(!isBusy);
  mActivityBox->Cover(mMorePanel.IsActive());
  // Visible while busy, or hidden while free, is the wrong state, and only then is a call made. In
  // the other two cases nothing happens, which spares a call in each frame.
  if (mQuickUse->IsVisible() == isBusy) isBusy ? mQuickUse->HideUI() : mQuickUse->ShowUI();
  if (isStripOpen) mTaskChainTips.SetActive(false);
  HideUnlockTipsOnTouch();
  mCollection->UpdateShipCollectEffect(IsQuiet() && AnimationFinished());
  mColorEgg->OnUpdate(IsOnTop());
  QuickFunction();
  // RefreshTime starts at 0, so the first frame already goes on to the part below. Afterwards it
  // is set to 1 and not added to: with 0.01 left, a frame of 0.03 ends at -0.02, and that excess
  // is dropped.
  if ((RefreshTime -= gClock.delta) > 0) return;
  RefreshTime = 1;
  mMondayShop->OnSecond();
  mColorEgg->OnSecond();
  ForgetEndedGifts();
  ShowEntries();
  ++mShownSeconds;
  ShowTaskChainTip();
  if (IsMainTaskGuiding()) mActivityBox->SetRootActive(false);   // one thing at a time
  mTaskPrompting->OnSecond(IsOnTop() && !isBusy);
  StartGuide();
}

bool DepotMainUILogic::IsOnTop() const { return GameManager::UIManager().GetTopUI().Get() == this; }
bool DepotMainUILogic::IsQuiet() const {
  const bool isSheSpeaking = Datas<LobbyState>().RankGuidShowUI;
  return IsOnTop() && IsVisible() && !GameManager::UIManager().GetPopUI() && !AreToastsShown() && !isSheSpeaking;
}

// Another screen wants a battle.
void DepotMainUILogic::QuickFunction() {
  if (QuickUI::QuickEnum() != QuickUI_StartBattle || !IsOnTop()) return;
  // Taken back before the press, or the next frame would press again.
  QuickUI::ResetQuickEnum();
  OnClickPlayGame();
}

void DepotMainUILogic::ShowRole() {
  const Player& player = Datas<Player>();
  mUserName->text = player.PlayerInfo->Name;
  mLevelSprint->spriteName = Format("stars/{0}", player.PlayerInfo->Level);
  // A level of -1 is shown as VIP0, and the effect stays off.
  mVIPIcon->spriteName = Format("VIP{0}", std::max(player.PlayerVIPLevel, 0));
  mVipEffect.SetActive(player.PlayerVIPLevel > 0);
  // Without a row for the rank the former name stays.
  if (const auto rank = GetMetaData<StdRoleRank>(player.MilitaryRank())) mRankName->text = rank->rankname;
  mRankTexture->path = GameUtil::GetNewMilitaryRankIcon(player.MilitaryRank());
  if (const auto head = GetMetaData<StdSundrel_Head>(player.PlayerStdHeadIconID))
    mHeadTexture->path = PathManager::GetIconHeadPath(head->Head_Resource);
  ShowExperience();
}

void DepotMainUILogic::ShowExperience() {
  const RankProgress progress = GetRankProgress();
  mRankOb.SetActive(progress.needed > 0);
  // Nothing needed means no bar, and the return also keeps the division below away from zero. With
  // 120 of 480 the bar is set to 0.25.
  if (progress.needed <= 0) return;
  mJGTitle->text = Format("{0}/{1}", progress.exp, progress.needed);
  mExpProgressBar->Set(float(progress.exp) / float(progress.needed));
}

void DepotMainUILogic::ShowEntries() {
  for (const auto& button : mEntries) button->Show(*mMorePanel);
  // The columns are laid out after the loop above has settled which buttons are visible. ShowMore
  // relies on the same states.
  for (const Node* column : {&mOffset, &mOffset1}) (*column)->Get<Grid>()->Reposition();
  mSideColumn->UpdateSwitchCiRedPoint();
  ShowMore();
  ShowBanner();
  ShowEffects();
  UpdateInTeam();
  mBuffs->SetBuffInfo();
}

// One group below the other, as high as what is due in it. None: there is nothing.
static float ArrangeGroups(const SceneObject& groups) {
  constexpr float kRow = 80;
  constexpr float kGap = 4;
  constexpr float kEdge = 10;
  float height = kEdge;
  for (const auto& group : groups.Children()) {
    Grid& entries = *group->GetBelow<Grid>(true)[0];
    const int count = int(entries.GetChildList().size());
    group->SetActive(count > 0);
    if (!count) continue;
    entries.Reposition();
    // The group sits half a row below the height used so far. For the first one that is -10 - 40 =
    // -50.
    group->position.y = -height - kRow / 2;
    // Rows are rounded up: 5 entries with 4 in a line give (5 + 4 - 1) / 4 = 2 rows, which adds
    // 160 and the gap of 4. maxPerLine has to be above zero.
    height += float((count + entries.maxPerLine - 1) / entries.maxPerLine) * kRow + kGap;
  }
  // The gap after the last group gives way to the lower edge: one row makes 10 + 80 + 4 = 94, and
  // 100 in the end. A height still at kEdge means that each group was empty.
  return height > kEdge ? height - kGap + kEdge : 0;
}

// The button for more speaks for what is behind it.
void DepotMainUILogic::ShowMore() {
  const float height = ArrangeGroups(*mOffset2);
  const bool hasNews = std::ranges::any_of(mEntries, [this](const auto& button) {
    return button->click.Object().IsBelow(*mOffset2) && button->click.IsActive() && button->dot.IsActive();
  });
  mMoreGround->height = int(height);
  mSwitchButton.SetActive(height > 0);
  // While the panel is open the buttons show their own dots, so the one outside goes out.
  mSwitchRedPoint.SetActive(hasNews && !mMorePanel.IsActive());
  // The button that folds the panel is gone by now, so the panel must not stay open without it.
  if (height == 0) mMorePanel.SetActive(false);
}
// It is laid out anew when an event comes or goes.
void DepotMainUILogic::ShowBanner() {
  // The exchange stores the new count and gives back the old one. With the same number of pages
  // the banner keeps turning undisturbed.
  if (std::exchange(mBannerPages, mCiclePage->ChildCount()) == mCiclePage->ChildCount()) return;
  mCiclePage->Refersh(true);
  mCiclePage->StartFlip();
}

void DepotMainUILogic::ShowEffects() {
  mPlayButtonEffect.SetActive(Datas<WholeDatas>().GuideFinish);
  mPeriodEffect.SetActive(HasPeriodNews());
  mSLGShipEffects.SetActive(IsEscorting());
  mSLGFlickerEffects.SetActive(IsEscortTime());
}

// What was won on the main voyage comes first, then a gift of the first days, then the next task: once the player has
// had a look at the lobby.
static const LobbyEntry* GiftToTell() { return HasTaskChainNews() ? nullptr : WaitingFirstGift(); }
void DepotMainUILogic::ShowTaskChainTip() {
  constexpr int kDelay = 5;
  // The count starts at 0 on each visit and grows by one a pass, so the fifth pass sets the flag.
  // Nothing sets it back.
  mHasLookedRound |= mShownSeconds >= kDelay;                   // later it is there when he comes back
  const bool isTime = mHasLookedRound || IsMainTaskGuiding();   // who leads him may speak of it
  // The click handler makes the same choice, so a touch opens what the tip speaks of. Both have to
  // go through GiftToTell.
  const LobbyEntry* const gift = GiftToTell();
  const std::string tip = isTime ? TaskChainTip(gift ? NameOf(*gift) : "") : "";
  // OnUpdate puts the tip out while the strip is open, but earlier in the frame than this call.
  // Without the second condition the tip would flash up once a second.
  mTaskChainTips.SetActive(!tip.empty() && !mShipSelectLogic->IsVisible());
  mTaskChainTipsText->text = tip;
}
void DepotMainUILogic::OnClickTaskChainTips() {
  if (const LobbyEntry* const gift = GiftToTell())
    OpenEntry(*gift);
  else
    OpenByName("TaskChainUILogic");
}

// A higher rank of the home port is celebrated first.
void DepotMainUILogic::StartGuide() {
  // While a celebration is pending the flag stays up, and the next pass tries again.
  if (!mIsGuideDue || Datas<Player>().NavalPortsLevelUp) return;
  mIsGuideDue = false;
  StartLobbyGuide();
}

void DepotMainUILogic::OnClickSwitchButton() {
  if (!IsOnTop()) return GameManager::UIManager().BackUI();   // her words first
  mMorePanel.SetActive(!mMorePanel.IsActive());
  // The panel and the strip of ships exclude each other. OnVisibleTriggerPlayerShipUI keeps the
  // same rule from its side.
  if (mMorePanel.IsActive()) mShipSelectLogic->HideUI();
  // The dot on the button for more depends on the panel, and would otherwise be wrong until the
  // next pass.
  ShowEntries();
}

void DepotMainUILogic::LiBaoButtonPlayTX() {
  if (mMorePanel.IsActive()) OnClickSwitchButton();
}

void DepotMainUILogic::OnVisibleTriggerPlayerShipUI() {
  mMorePanel.SetActive(false);
  mShipSelectLogic->IsVisible() ? mShipSelectLogic->HideUI() : mShipSelectLogic->ShowUI();
}

void DepotMainUILogic::UpdateInTeam() {
  mInTeamLabel->text = InTeamText();
  mInTeamLabel.SetActive(!mInTeamLabel->text.empty());
  mPlayButtonLabel->text = PlayButtonTip();
  constexpr float kAboveTip = 14;
  // The caption moves up by 14 to make room for the tip under it, and back when the tip is empty.
  mPlayName->position.y = mPlayButtonLabel->text.empty() ? 0 : kAboveTip;
}

void DepotMainUILogic::OnClickEntry(const EntryButton& button) {
  // The lock is asked for anew, because the look of the button may be up to a second old.
  const std::string lock = LobbyEntryLock(button.entry);
  if (lock.empty()) {
    mMorePanel.SetActive(false);
    return OpenEntry(button.entry);
  }
  button.click.Object().IsBelow(*mBottomButtons) ? ToggleUnlockTips(button, lock) : ShowToast(lock, Refusal);
}

void DepotMainUILogic::ToggleUnlockTips(const EntryButton& button, const std::string& text) {
  // A second click on the same button takes the bubble away, and a click on another one moves it
  // there.
  mExplained = mExplained == &button ? nullptr : &button;
  mUnlockNote.SetActive(mExplained);
  mUnlockNoteNote->text = text;
  constexpr float kAbove = 65, kEdge = 150;   // of the screen, for the first button
  mUnlockNote->SetWorldPosition(button.click.Object().WorldPosition());
  // The bubble is first put on the button and then shifted, so these lines must follow
  // SetWorldPosition. On a screen 1280 wide the least x is 150 - 640 = -490: a bubble at -600
  // moves to -490, and one at -300 stays.
  mUnlockNote->position.x = std::max(mUnlockNote->position.x, kEdge - gScreenSize.x / 2);
  mUnlockNote->position.y += kAbove;
}

// A locked button's own click decides what becomes of its bubble.
void DepotMainUILogic::HideUnlockTipsOnTouch() {
  const List<TouchPoint> fingers = FingersDown();
  // True only in the frame in which a touch starts: no finger was down in the frame before, and
  // one is now. A finger that stays down doesn't count again.
  const bool begins = !std::exchange(mIsTouched, !fingers.empty()) && !fingers.empty();
  const bool isElsewhere = gKeyFocus && mExplained &&   // the light of his keys
                           gKeyFocus.Get() != &mExplained->click.Object();
  if (isElsewhere) return ForgetUnlockTips();
  if (!begins) return;
  const Weak<SceneObject> touched = ObjectAt(fingers[0].point);
  if (!touched) mMorePanel.SetActive(false);   // the harbour
  if (!mExplained) return;
  // Were the bubble forgotten here for a locked button, ToggleUnlockTips would find nothing
  // explained and open it again, and a second click could never close it.
  for (const auto& button : mEntries)
    if (touched.Get() == &button->click.Object() && !LobbyEntryLock(button->entry).empty()) return;
  ForgetUnlockTips();
}
void DepotMainUILogic::ForgetUnlockTips() {
  mExplained = nullptr;
  mUnlockNote.SetActive(false);
}

void DepotMainUILogic::OnClose() {
  // An open panel takes this call for itself, and Quit is reached only when the panel is folded.
  if (mMorePanel.IsActive()) return OnClickSwitchButton();
  SDKConnectorManager::Quit();
}
