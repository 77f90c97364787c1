// Ships and skills change when the server has agreed.
#include "match/race/BattlePeaksReadyUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/match.h"
#include "core/game_manager.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "core/timers.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdIndividualRace.h"
#include "tables/StdWarship.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_INDIVIDUAL_RACE;

// Runs the call to a fight and the room of the team, both drawn from the shared BattlePeaksData.
// The dialog counts down the call and answers it. The room lists the members, counts down to the
// fight and holds the ship picker and the chat. Choosing a ship or swapping skills only sends a
// request; the cards follow when team news calls ReloadDatas. CanChooseShip governs the picker
// throughout, so it closes when the fight begins.
static const TemplateOf<BattlePeaksReadyDialogUILogic> kDialog{"BattlePeaksDialogFrame"};
static const TemplateOf<BattlePeaksReadyUILogic> kRoom{"BattlePeaksReadyFrame"};
static BattlePeaksData& Peaks() { return Datas<BattlePeaksData>(); }
// Null when the player isn't among the members, so callers test it before use.
static Ref<TMember> Self() { return FindBy(Peaks().TEAMDATA->member, &TMember::RoleId, Datas<Player>().RoleId()); }
static bool CanChooseShip() { return Self() && Peaks().TEAMDATA->status < ETeamStatus_Fighting; }
// Id 0 and an id without a row both give null, which callers take as no ship to draw.
static Ref<AWarship> ForShow(int ship) {
  const auto row = ship ? FindMetaData<StdWarship>(ship) : Row<StdWarship>();
  if (!row) return nullptr;
  return New<AWarship>(PROTO_WARSHIP::TWarshipData{.StdWarshipID = std::uint32_t(ship)}, false);
}

// The call

void ShowBattlePeaksReadyDialog(Ref<TSM_IR_FIGHT_INVITE>) {
  // The invitation itself isn't passed on: the dialog reads the call from BattlePeaksData, 0.2
  // seconds later.
  GameManager::TimeManager().RegisteTime(0.2f, [] { Open<BattlePeaksReadyDialogUILogic>(); });
}
void BattlePeaksReadyDialogUILogic::ShowUI(const Any& param) {
  SendToBattlePeaksGetInfo();
  Screen::ShowUI(param);
}
void BattlePeaksReadyDialogUILogic::OnUpdate() {
  const auto call = Peaks().FIGHT_YAOQINGDATA;
  // Only a negative time closes it, so the text may still count down to 0.
  if (!call || InvitationLeft() < 0) return Close();
  const int status = call->player_status ? int(call->player_status->status) : 0;
  mDescLabel->text = Localise(status == EPlayerIRStatus_WaitRevive   ? "ID_BattlePeaksReady_YQ_FuHuoZhan"
                              : status == EPlayerIRStatus_Substitute ? "ID_BattlePeaksReady_YQ_TiBuZhan"
                                                                     : "ID_BattlePeaksReady_YQ_Start",
                              InvitationLeft());
}
void BattlePeaksReadyDialogUILogic::OnClickOKButton() {
  SendToBattlePeaksJieShouYaoQing();
  Close();
}
void BattlePeaksReadyDialogUILogic::OnClickCancelButton() {
  // Forgotten at once, without waiting for the server, so that no other screen goes on offering
  // the call. Accepting leaves it in place.
  Peaks().FIGHT_YAOQINGDATA = nullptr;
  SendToBattlePeaksJuJueYaoQing();
  Close();
}

// The room

void ShowRaceRoom() {
  // A room that is already open is shown again; otherwise the other screens are popped before it
  // opens.
  if (IsOpenByName("BattlePeaksReadyUILogic")) return GetUI<BattlePeaksReadyUILogic>().ShowUI(nullptr);
  GameManager::UIManager().PopAllUIS();
  Open<BattlePeaksReadyUILogic>();
}
void BattlePeaksReadyUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mChat->UpdateChatData();
  // The picker comes up by itself while a ship can still be chosen.
  if (CanChooseShip()) mShipUI->ShowUI();
}
void BattlePeaksReadyUILogic::OnClose() {
  Close();
  // Leaving the room must lead somewhere, so the depot is opened unless it already is.
  if (!IsOpenByName("DepotMainUILogic")) OpenByName("DepotMainUILogic");
}
void BattlePeaksReadyUILogic::ReloadDatas() {
  const auto& members = Peaks().TEAMDATA->member;
  UpdateStateTitle();
  mTeam.Fill(members.size(), [&](BattlePeaksReadyTeamItem& cell, int i) { cell.Show(*members[i]); });
  // An open picker follows the news, and is hidden if the fight began while the player was
  // choosing.
  if (mShipUI->IsVisible()) CanChooseShip() ? mShipUI->ReloadDatas() : mShipUI->HideUI();
}
void BattlePeaksReadyUILogic::OnUpdate() {
  UpdateStateTitle();
  mChat->VoiceRecord().UpdateClips();
}
void BattlePeaksReadyUILogic::UpdateStateTitle() {
  // Indexed by the team's status. The ready state shows the countdown instead of a text from here.
  static constexpr const char* kTexts[] = {"ID_BattlePeaksReady_TeamStatus_Create", "",
                                           "ID_BattlePeaksReady_TeamStatus_Fighting",
                                           "ID_BattlePeaksReady_TeamStatus_GameOver"};
  const auto& team = *Peaks().TEAMDATA;
  const auto race = RaceNow();
  const bool isReady = team.status == ETeamStatus_Ready;
  // Seconds until the fight, never below 0. Changed at 1000 with 60 to get ready, it gives 15 at
  // 1045 and 0 at 1100. Without a race row the ready time counts as 0.
  const std::int64_t left = std::max<std::int64_t>(
      std::int64_t(team.status_modify_time) + (race ? race->FightReadyTime : 0) - CurServerTime(), 0);
  mReadyTxtBigLabel->text = isReady ? GameUtil::RefreshTimeString(left, true)
                                    : Localise(kTexts[std::clamp(int(team.status), 0, int(std::size(kTexts)) - 1)]);
  mReadyTxtSamllLabel->text = isReady ? Localise("ID_BattlePeaksReady_TeamStatus_Ready") : "";
}

void BattlePeaksReadyUILogic::BattlePeaksReadyTeamItem::Show(const TMember& member) {
  // Set first, because ShowSkills and OnClickButton rely on it.
  mIsOwn = member.RoleId.Get() == Datas<Player>().RoleId();
  mFrame.SetActive(mIsOwn);
  // A member without an icon gets number 1.
  mHeadTexture->path = GameUtil::BigHeadIcon(std::max(int(member.HeadIcon), 1));
  mVip->SetRechargeVIPLV(member.VipLevel);
  mLevel->spriteName = PlayerShipHelper::GetShipStar(int(member.Level));
  mNameLabel->text = member.Name;
  mNameLabel->color = mIsOwn ? Colour4{1, 0.69f, 0.27f, 1} : Colour4{1, 1, 1, 1};
  const std::string ladder = PlayerShipHelper::GetSprotsIconName(int(member.LadderScore), int(member.Ladder_type));
  mLadderSprite.SetActive(!ladder.empty());
  mLadderSprite->spriteName = ladder;
  const auto ship = ForShow(int(member.WarshipId));
  // Hidden for a member who has no ship yet, or one that has no row.
  mShipNode.SetActive(bool(ship));
  if (ship) mShip->Show(*ship);
  mCanSelectButton.SetActive(mIsOwn && CanChooseShip());
  ShowSkills(member);
}
static RaceShip AllowedShip(std::uint32_t ship) {   // ship 0: she isn't allowed
  for (const RaceShip& one : RaceShips())
    if (one.ship == int(ship)) return one;
  return {};
}
void BattlePeaksReadyUILogic::BattlePeaksReadyTeamItem::ShowSkills(const TMember& member) {
  const RaceShip ship = AllowedShip(member.WarshipId);
  const int chosen = int(member.SkillGroupId), first = ship.skills[0], second = ship.skills[1];
  // With two groups, the chosen one must be among them. For groups 7 and 8 and a chosen 0, isKnown
  // is false and the button stays hidden.
  const bool hasBoth = first && second, isKnown = !hasBoth || chosen == first || chosen == second;
  mTianFuButton.SetActive(ship.ship && isKnown);
  // Names the group a tap would switch to: with 7 chosen out of 7 and 8, that is 8. A ship with a
  // single group gets the text without a name.
  mHint->text = !hasBoth || !mIsOwn
                    ? Localise("ID_BattlePeaksReady_BuKeTiHuanTF")
                    : Localise("ID_BattlePeaksReady_OtherTF", SkillsName(chosen == first ? second : first));
  mHint.SetActive(ship.ship && mIsOwn);
  // With one group only, whichever of the two isn't 0 is named.
  mTianFuButton.SetText(SkillsName(hasBoth ? chosen : first ? first : second));
}
void BattlePeaksReadyUILogic::BattlePeaksReadyTeamItem::OnClickButton() {
  // Looked up again at the tap, so the request carries the ship and skills of now, not those from
  // when the card was filled.
  const auto self = Self();
  if (!mIsOwn || !self) return;
  const auto [first, second] = AllowedShip(self->WarshipId).skills;
  // Sends the same ship with the other group. A ship with fewer than two groups has nothing to
  // swap.
  if (first && second)
    SendToBattlePeaksChuanAndSkill(self->WarshipId, std::uint32_t(int(self->SkillGroupId) == first ? second : first));
}

// Ships

void BattlePeaksSelecrShipUILogic::ReloadDatas() {
  static constexpr const char* kTypes[] = {
      "ID_ALL",         "ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian",
      "ID_Ship_HangMu", "ID_Ship_QianTing"};   // by EWarShipType
  mTypes.Fill(std::size(kTypes), [](LabelledTag& tag, int i) { tag.mLabel->text = Localise(kTypes[i]); });
  const int type = mTypes.CurTagIndex();
  // The number of the tab is compared with the ship's type, so the order of the texts above
  // matters. Tab 0 lets all ships through.
  const auto ships = Where(RaceShips(), [=](const RaceShip& ship) { return !type || ship.type == type; });
  const auto self = Self();
  mShips.Fill(ships.size(), [&](BattlePeaksReadyShipItem& cell, int i) {
    cell.mShip = ships[i];
    if (const auto ship = ForShow(ships[i].ship)) cell.mFace->Show(*ship);
    cell.mMark.SetActive(self && int(self->WarshipId) == ships[i].ship);
  });
}
void BattlePeaksSelecrShipUILogic::BattlePeaksReadyShipItem::OnClickShipButton() {
  const auto self = Self();
  auto& screen = Owner<BattlePeaksSelecrShipUILogic>();
  // A tap on the ship he already has just closes the picker.
  if (!self || int(self->WarshipId) == mShip.ship) return screen.HideUI();
  // The ship and skills are kept by value, because the answer comes later and the cell may hold
  // another ship by then.
  const auto choose = [ship = mShip.ship, skills = self->SkillGroupId, &screen] {
    SendToBattlePeaksChuanAndSkill(std::uint32_t(ship), skills);   // the server gives her the skills that fit
    screen.HideUI();
  };
  // CanChooseShip goes in as a function, not as its result, so it can be asked again while the
  // dialog is up.
  ShowDialog(DialogData(Localise("ID_Team_ConfirmSelectShip"), Localise("ID_OK"), choose, Localise("ID_Cancel"), {},
                        Localise("ID_Team_SelectShip")),
             CanChooseShip);
}

// What they say

List<Chat::Line> BattlePeaksChat::Lines() {
  List<Line> lines;
  for (const auto& said : Peaks().TEAM_CHAT) lines.push_back({said->Name, said->Chat_Text});
  return lines;
}
// Doesn't add the line to the list itself: Lines reads only TEAM_CHAT, so the text appears once it
// is there.
bool BattlePeaksChat::Say(const std::string& text) {
  SendToBattlePeaksChat(text);
  return true;
}
void BattlePeaksChat::OnVoice(const TSM_IRM_TEAM_VOICE& spoken) {
  VoiceRecord().AddVoice(spoken.RoleId, spoken.DataStream);
}
