/*
 * Gathers what a fleet prepares before the battle: target, ships, buffs, teams and weapons. ShowUI
 * asks the server for the ready info, and ReloadDatas draws each part from the shared ClanWar
 * data. Clicks send requests or open other dialogs and do not change that data here; only the
 * choice of one or ten buffs is kept on the page. When the battle state begins, IsOver and GoOn
 * lead to the battle page.
 */
#include "guild/war/TerritorialWarReadyUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/clan_war.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "guild/GuildDialog.h"
#include "guild/war/TerritorialWarBattleUILogic.h"
#include "guild/war/TerritorialWarEnrollDialog.h"
#include "guild/war/TerritorialWarSelectShipFrame.h"
#include "guild/war/TerritorialWarTeamSelect.h"
#include "guild/war/TerritorialWarWeaponBuyWnd.h"
#include "guild/war/war_rules.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdClanWarsBuff.h"
#include "tables/StdClanWarsBuffLevel.h"
#include "tables/StdClanWarsWeapon.h"
using namespace PROTO_FLEET_CLANWARS;

const TemplateOf<TerritorialWarReadyUILogic> kTemplate{"TerritorialWarReadyFrame"};

TerritorialWarReadyUILogic::TerritorialWarReadyUILogic()
    : WarPage("TerritorialWarReadyTitle", "ID_TerritorialWarReadyHelpInfo") {}

bool TerritorialWarReadyUILogic::IsOver() const { return WarState() == EClanWarsState_battle; }
void TerritorialWarReadyUILogic::GoOn() { Open<TerritorialWarBattleUILogic>(); }

// Each opening starts with single purchases, so a choice of ten made earlier is not carried over
// unseen.
void TerritorialWarReadyUILogic::OnOpen(const Any&) { mbTenOrOne = false; }
void TerritorialWarReadyUILogic::ShowUI(const Any& param) {
  SendToServerClanWarsReadyInfo();
  WarPage::ShowUI(param);
}
void TerritorialWarReadyUILogic::ReloadDatas() {
  mTime->UpdataTime();
  mTarget->UpdataInfo();
  // A fleet that already holds a sea cannot change its target, and neither can a member without
  // office.
  mChangeTarget.SetActive(IsWarOfficer() && !Datas<ClanWar>().IsClanWarsOccupyGuild());
  mMainShip->UpdataShipItem(true);
  mViceShip->UpdataShipItem(false);
  ShowBuffs();
  ShowTeams();
  ShowWeapons();
}
void TerritorialWarReadyUILogic::OnClose() {
  const auto& ready = Datas<ClanWar>().ClanWarsReadyInfo;
  // Asks only if the ready info is there and lists no ship. Without the info nothing is known
  // about the choice, so the page just closes.
  if (!ready || !ready->warship.empty()) return Close();
  AskInGuild(DialogData(Localise("ID_TerritorialWarNotChooseShipOKorCancel"), Localise("ID_OK"),
                        {this, [this] { Close(); }}, Localise("ID_Cancel")));
}
void TerritorialWarReadyUILogic::ClickChangeTarget() { Open<TerritorialWarEnrollDialog>(); }

// Ships

void TerritorialWarReadyUILogic::TerritorShipItem::UpdataShipItem(bool isMain) {
  // Kept for OnClick, which has to tell the selection page which of the two places it is for.
  mIsMain = isMain;
  mKind->text = Localise(isMain ? "ID_TerritorialWarMain" : "ID_TerritorialWarVice");
  mChoose->text = Localise(isMain ? "ID_TerritorialWarChooseMain" : "ID_TerritorialWarChooseVice");
  const auto chosen = Datas<ClanWar>().GetClanWarChosseShip(isMain);
  // The choice holds only a ship id, so the ship is sought among the player's own; if it isn't
  // found, the place shows as empty.
  const auto ship = chosen ? Datas<Warships>().GetWarship(int(chosen->warshipstdid)) : nullptr;
  mHaveShip.SetActive(bool(ship));
  mNullShip.SetActive(!ship);
  if (ship) mFace->Show(*ship);
}
void TerritorialWarReadyUILogic::TerritorShipItem::OnClick() { TerritorialWarSelectShipFrame::ChooseFor(mIsMain); }

// What strengthens the fleet

void TerritorialWarReadyUILogic::ShowBuffs() {
  // Ten is the number bought at once; mTen shows whether that choice is on. Both the price and the
  // request use the same count.
  constexpr std::uint32_t kMany = 10;
  mTen.SetActive(mbTenOrOne);
  const auto area = AreaRow(SignedArea());
  // An unknown sea gives the id 0 for both places, and UpdateInfo hides a place whose id has no
  // row.
  const int buffs[] = {area ? area->Buffid1 : 0, area ? area->Buffid2 : 0};
  for (std::size_t i = 0; i < std::size(mBuffs); ++i) mBuffs[i]->UpdateInfo(buffs[i], mbTenOrOne ? kMany : 1);
}
// Share of the way to the next level, from 0 to 1. A whole below 1 counts as complete, which also
// avoids dividing by zero, and surplus exp is capped at 1.
static float PartOf(int whole, std::uint32_t exp) { return whole < 1 ? 1 : std::min(float(exp) / float(whole), 1.f); }
void TerritorialWarReadyUILogic::TerritorBuffItem::UpdateInfo(int buff, std::uint32_t count) {
  // Stored before the row is tested, since OnBuy and OnBuffBought use these values later.
  mBuff = buff;
  mCount = count;
  const auto row = FindMetaData<StdClanWarsBuff>(buff);
  SetRootActive(bool(row));
  if (!row) return;
  const auto bought = Datas<ClanWar>().GetClanWarBuff(std::uint32_t(buff));
  // A buff never bought has level 0 and an empty bar.
  const int level = bought ? int(bought->level) : 0;
  const auto step = FindMetaData<StdClanWarsBuffLevel>(level);
  const bool isFull = level >= row->MaxLevel;
  // With an Exp of 200 for this level and 50 gained, the part is 0.25 and the text below reads
  // 25%. At the highest level it is 1, whatever the exp.
  const float part = isFull ? 1 : bought && step ? PartOf(step->Exp, bought->exp) : 0;
  mIcon->path = PathManager::GetSkillIconPath(ToText(row->Bufficon));
  mName->text = ToText(row->Buffname);
  mDesc->text = ToText(row->BuffDesc);
  mLevel->text = Localise("ID_UtilityLV_1", level);
  mBar->Set(part);
  // The cast cuts off fractions, so 199 of 200 shows 99% and not yet 100%.
  mProgress->text = isFull ? Localise("ID_TerritorialWarFullLevel") : Format("{0}%", int(part * 100));
  mMoney->spriteName = GameUtil::GetNewCurrencyIcon(row->BuyMoneyType);
  // The price is for the whole purchase: at 50 each, the choice of ten shows 500.
  mPrice->text = GameUtil::SpiltMoney(std::uint32_t(row->BuyMoneyNum) * count);
  mBuy->isEnabled = !isFull;
}
void TerritorialWarReadyUILogic::TerritorBuffItem::OnBuy() {
  SendToServerClanWarsBuyBuff(std::uint32_t(mBuff), mCount);
}
void TerritorialWarReadyUILogic::OnBuffBought(const TSM_CLANWARS_BUYBUFF& bought) {
  // Comes first, so that the new level is drawn and mBuff is up to date before the sparks look for
  // their cell.
  ReloadDatas();
  for (auto& buff : mBuffs)
    if (buff->mBuff == int(bought.buffstdid)) {
      // Without the rewind a second purchase in quick succession would not start the sparks from
      // the beginning.
      buff->mSparks->Rewind();
      buff->mSparks->Play();
    }
}
void TerritorialWarReadyUILogic::ClickOneOrTen() {
  mbTenOrOne = !mbTenOrOne;
  // Prices and counts sit in the cells, so they must be filled again after the switch; the rest of
  // the page is unaffected.
  ShowBuffs();
}

// Teams; the last row founds one

static List<Ref<TTeam>> Teams() {
  List<Ref<TTeam>> teams = Datas<ClanWar>().GetClanWarTeamData();
  // Ordered by team number, on a local list. ShowTeams and ShowTeam both go through here, so they
  // agree on which team a row means.
  Sort(teams, [](const auto& a, const auto& b) { return a->number < b->number; });
  return teams;
}
void TerritorialWarReadyUILogic::ShowTeams() {
  mFastTeam.SetActive(IsWarOfficer());
  // One row more than there are teams: with 3 teams there are 4 rows, and row 3 is the one that
  // founds a new team.
  mTeams.Fill(Teams().size() + 1);
}
void TerritorialWarReadyUILogic::ShowTeam(TerritorialWarTeam& cell, int row) {
  const auto teams = Teams();
  // Past the last team the cell gets nullptr. The test also covers a list that has shrunk since
  // the grid was filled.
  cell.UpdataTeamInfo(row < int(teams.size()) ? teams[std::size_t(row)] : nullptr, row);
}
void TerritorialWarReadyUILogic::ClickFastTeam() {
  constexpr double kPause = 2;
  // A click within two seconds of the last accepted one is ignored: after one at second 10, the
  // next counts from second 12. This keeps repeated clicks from sending several requests.
  if (gClock.seconds < mFastTeamAgain) return;
  mFastTeamAgain = gClock.seconds + kPause;
  SendToServerClanWarQuickCreateTeam();
}

// Weapons: first those that nobody has

void TerritorialWarReadyUILogic::ShowWeapons() {
  List<Ref<TWeapon>> weapons = Datas<ClanWar>().GetClanWarWeaponList();
  // Moves weapons without a holder to the front and keeps the order within both groups. A plain
  // partition could shuffle them at each reload.
  std::stable_partition(weapons.begin(), weapons.end(),
                        [](const auto& weapon) { return ToText(weapon->roleid).empty(); });
  mWeapons.Fill(weapons.size(), [&](Weapon& cell, int i) { cell.UpdataInfo(*weapons[i]); });
  const auto area = AreaRow(SignedArea());
  // Weapons the fleet has against the most it can buy for this sea; an unknown sea shows 0 as the
  // limit.
  mWeaponCount->text = Format("{0}/{1}", weapons.size(), area ? area->CanBuyWeaponMaxCount : 0);
  const auto offers = Datas<ClanWar>().GetClarWarWeaponShopList();
  // The button hides only if offers are known and all have a mum of 0. An empty list keeps it
  // visible.
  mBuyWeapon.SetActive(offers.empty() || AnyOf(offers, [](const auto& offer) { return offer->mum != 0; }));
}
void TerritorialWarReadyUILogic::Weapon::UpdataInfo(const TWeapon& weapon) {
  // The id of this very weapon, kept for OnClick; weaponstdid below only finds the table row for
  // its kind.
  mWeapon = ToText(weapon.weaponid);
  const bool isGiven = !ToText(weapon.roleid).empty();
  const auto row = FindMetaData<StdClanWarsWeapon>(int(weapon.weaponstdid));
  // A kind missing from the table clears icon and texts, so a reused cell does not show the weapon
  // it held before.
  mIcon->path = row ? PathManager::GetSkillIconPath(ToText(row->WeaponIcon)) : "";
  mName->text = row ? ToText(row->WeaponName) : "";
  mDesc->text = row ? ToText(row->WeaponDesc) : "";
  // Grey marks a weapon that nobody has yet; the full colour must be set again as well, because
  // cells are reused.
  mIcon->color = isGiven ? Colour4() : Colour4{0.55f, 0.55f, 0.55f, 1};
  mHolder->text = isGiven ? ToText(weapon.rolename) : Localise("ID_TerritorialWarWeaponNoDistriTips");
  mHave.SetActive(isGiven);
}
void TerritorialWarReadyUILogic::Weapon::OnClick() {
  // Everyone sees the weapons, but only a war officer gets as far as choosing a holder.
  if (!IsWarOfficer()) return ShowToast(Localise("ID_TerritorialWarPowerDesc2"));
  ChooseWeaponHolder(mWeapon);
}
void TerritorialWarReadyUILogic::ClickBuyWeapon() { Open<TerritorialWarWeaponBuyWnd>(); }
