// Shows a ship, and begins what the player wants to do for her.
#include "ships/page/ShipResearchMainUILogic.h"

#include <ranges>

#include "core/doors/dialogs.h"
#include "core/doors/port.h"
#include "core/doors/toasts.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/enumeration.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_suits.h"
#include "data/tables/have_type_ids.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "handlers/ships/fight_capacity.h"
#include "handlers/ships/weapon_suits.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "ships/equipment/weapon_outline.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/page/page_buttons.h"
#include "tables/StdKeepsake.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponSuit.h"
#include "ui/cells/prices.h"
#include "ui/common/feature_locks.h"
#include "ui/framework/touch.h"
#include "ui/notices/NoticeUILogic.h"

// Runs the page of one ship, which is not kept here but asked of the frame each time. Weapon
// choice, the lone view and the plain news mark the page as changed, and OnUpdate turns the mark
// into a single Draw per frame, which hands the ship to the panels and then sets the buttons,
// prices and figures. Two states decide what may be seen: the ship shown alone, and a weapon being
// looked at. Clicks either send to the server, open another page, or ask the frame to change its
// middle. Whatever was begun here is undone by LetGo before the page hides.
Ref<AWarship> ShipResearchMainUILogic::Ship() const { return Owner<ShipResearchBaseUILogic>().PreviewShipData(); }
bool ShipResearchMainUILogic::IsShared() const { return Owner<ShipResearchBaseUILogic>().IsShared(); }

void ShipResearchMainUILogic::ShowUI(const Any& param) {
  // Read before the base shows the page, since afterwards the first showing could no longer be
  // told from a later one.
  const bool isFirst = !IsInitUI();
  Screen::ShowUI(param);
  mScoreRank->AskAnew();
  // The handlers are added with +=, so a second round would make one touch run them twice:
  // ChooseWeapon would open the weapon and at once find the same slot shown and close it.
  if (isFirst) {
    AddPressCallback(btnWeaponSuit, {this, &ShipResearchMainUILogic::OnPressIconBtn});
    mWeapon->onHide += {this, &ShipResearchMainUILogic::OnWeaponLeft};
    mGifts->onStarMap += {this, &ShipResearchMainUILogic::ChooseStarMap};
    mWeapons->onWeapon += {this, &ShipResearchMainUILogic::ChooseWeapon};
    mWeapons->onFreePlace += {this, &ShipResearchMainUILogic::ChooseWeaponFor};
    mWeapon->onReplace += {&Owner<ShipResearchBaseUILogic>(), &ShipResearchBaseUILogic::ShowWeaponsFor};
  }
  const Ref<AWarship> ship = Ship();
  if (!ship || !ship->GetStdWarship()) return;
  mGifts->Ask(*ship, IsShared());
  SendToServerTryDriveGetCount();
  SendWarShipWeaponFight(ship->StdWarshipID(), PROTO_WARSHIP::EFIGHT_CAPACITY_Weapon);
  SendWeaponSuitList();
  // Asked just for the player's own ship, and when her row has an increase at all; an ID of 0
  // means there is nothing to ask for.
  if (ship->Rank() > 0 && !IsShared() && ship->GetStdWarship()->ShipIncreaseID)
    CheckWarshipIncreaseProps(ship->StdWarshipID());
}
void ShipResearchMainUILogic::HideUI() {
  // Done before the base hides the page, so that the weapon, the lone view and the exchange end
  // while the page is still up.
  LetGo();
  Screen::HideUI();
}
void ShipResearchMainUILogic::LetGo() {
  // The test matters: SetAlone(false) also brings back the frame's head and marks the page as
  // changed, which is not wanted when she was not alone.
  if (VipAllShip) SetAlone(false);
  mExchange.End();
  if (mWeapon->IsVisible()) mWeapon->Close();
  mWeapons->HideChangeWeaponEffect();
}
void ShipResearchMainUILogic::OnClose() {
  // While she is shown alone, closing leads back to the full page; the next close goes to the
  // frame.
  VipAllShip ? SetAlone(false) : Owner<ShipResearchBaseUILogic>().OnClickCloseButton();
}

void ShipResearchMainUILogic::OnUpdate() {
  Screen::OnUpdate();
  // The flag is cleared before Draw runs, so an InitData called during the drawing is kept for the
  // next frame. Three pieces of news in one frame cost one Draw.
  if (std::exchange(mIsChanged, false)) Draw();
  mTools->Update();
  if (VipAllShip) UpdateAlone();
}

// Drawing

void ShipResearchMainUILogic::Draw() {
  const Ref<AWarship> ship = Ship();
  if (!ship || !ship->GetStdWarship()) return;
  // A full drawing goes back to the figures of her present rank.
  mBoolViewStatus = false;
  const bool isShared = IsShared();
  Owner<ShipResearchBaseUILogic>().ShowAtQuay(VipAllShip);
  // Comes before the panels are filled, and before DrawFigures and DrawResearch, which switch some
  // of the same things by finer rules.
  ActiveOthers(!VipAllShip);
  mMarks->Show(*ship, isShared);
  mParts->Show(*ship, isShared);
  mGifts->Show(*ship, isShared);
  mTools->Show(*ship, isShared);
  mWeapons->UpdateWeapon(*ship, isShared);
  DrawResearch(*ship);
  DrawSixStars(*ship);
  DrawFigures(ship);
}

// A weapon that is looked at takes the place of both sides; the row of weapons stays.
void ShipResearchMainUILogic::ActiveOthers(bool isActive) {
  // The row of weapons depends on isActive alone, so that another weapon can be touched while one
  // is looked at; the rest must also wait until the weapon is closed.
  mWeapons.SetActive(isActive);
  for (const NodeMember* panel : std::initializer_list<const NodeMember*>{&mShipPreviewProperty, &mMarks, &mParts,
                                                                          &mTools, &mResearchObj, &mViewMaxPropertyBtn})
    panel->SetActive(isActive && !mWeapon->IsVisible());
}

void ShipResearchMainUILogic::DrawFigures(const Ref<AWarship>& ship) {
  // Without this return, the SetActive below would bring back the button that ActiveOthers has
  // just hidden.
  if (VipAllShip || mWeapon->IsVisible()) return;
  // At her highest rank there is nothing further to preview, so the button goes. With a rank_max
  // of 6 it is there at rank 5 and gone at 6.
  const bool isLast = int(ship->Rank()) == ship->GetStdWarship()->rank_max;
  mViewMaxPropertyBtn.SetActive(!isLast);
  // The text names the view that a press leads to, not the one on show.
  mViewMaxPropertyBtn.SetText(Localise(mBoolViewStatus ? "ID_ViewCurrentShipProperty" : "ID_ViewMaxShipProperty"));
  mShipPreviewProperty->UpdateShipInfo(ship,
                                       mBoolViewStatus ? ship->GetWarShipMaxProperty() : ship->GetWarShipProperty());
}
void ShipResearchMainUILogic::OnClickViewProperBtn() {
  mBoolViewStatus = !mBoolViewStatus;
  // Draws the figures alone, because a full Draw would set the flag back to false and undo the
  // press.
  DrawFigures(Ship());
}

static bool LacksParts(const AWarship& ship) {
  const auto parts = std::views::iota(0, int(AWarship::kParts));
  return std::ranges::any_of(parts, [&](int part) { return IsPartMissing(ship, part); });
}
static Cost PriceOfPress(const AWarship& ship) {   // a beginner pays for each part by itself
  // The same test picks the branch in OnClickBuyWarship, so a change to one needs the other.
  return IsBuiltOfParts(ship) ? ShipResearchUtil::CostOfRank(ship) : ShipAdvancement::CostOfRise(ship);
}
void ShipResearchMainUILogic::DrawResearch(const AWarship& ship) {
  using enum ShipCommand;
  const bool isShared = IsShared(), isOffered = IsOffered(Raise, ship, isShared);
  const bool hasPrice = isOffered && IsPriceShown(ship);
  mResearchButton.SetActive(isOffered);
  mResearchButton.SetText(Localise(RaiseTextOf(ship)));
  // A ship on loan keeps the button in sight, but it cannot be pressed.
  mResearchButton->isEnabled = !IsOnLoan(ship);
  // Primary needs both: she can be raised and no part is missing. The effect in the next line does
  // not look at the parts, but wants a rank above 0.
  mResearchButton->normalSprite = ShipAdvancement::CanRaise(ship) && !LacksParts(ship) ? "primary" : "secondary";
  mCanResearchSys.SetActive(isOffered && ship.Rank() > 0 && ShipAdvancement::CanRaise(ship));
  mResearchMoneyType.SetActive(hasPrice);
  mResearchMoneyLabel.SetActive(hasPrice);
  if (hasPrice) ShowPrice(PriceOfPress(ship), *mResearchMoneyLabel, *mResearchMoneyType);
  mAddToBattle.SetActive(IsOffered(BattleList, ship, isShared));
  // Set quietly, since drawing the state must not pass for a click and send it to the server.
  mAddToBattle->SetQuietly(ship.Warship->Equiped != 0);
  // Without its collider the toggle gets no touches; the half alpha below lets the player see
  // that.
  mAddToBattle->Object().Get<BoxCollider>()->SetEnabled(!IsOnLoan(ship));
  SetAlphaOf(mAddToBattle->Object(), IsOnLoan(ship) ? 0.5f : 1);
  mTryDriveLabel.SetActive(IsOffered(TryDrive, ship, isShared));
  OnReceiveTryDriveCount();
  mChangeAllWeaponObj.SetActive(IsOffered(ChangeWeapons, ship, isShared));
  btnSaveWeapon.SetActive(IsOffered(Loadouts, ship, isShared));
  btnWeaponSuit.SetActive(!ship.GetHaveWeaponSuitList().empty());
  const bool isAside = VipAllShip || mWeapon->IsVisible();
  mScoreRank.SetActive(!isAside);
  mScoreRank->Show(ship, IsOffered(ScoreRank, ship, isShared));
  mSupplies->Show(ship);
  // Comes after Show, so that the supplies stay hidden whatever Show has done with them.
  if (isAside) mSupplies.SetActive(false);
}

// "Sea Wolf, Gale": those that can become her
static std::string SourcesOf(const AWarship& ship) {
  // The promotion is found by the ship it leads to, and its Id then gives the ships that can take
  // it. Without such a row the list stays empty, and so does the text.
  const auto promotion =
      FirstRow<StdNPWarshipPromote>([&](auto& row) { return row.WarshipStdID == int(ship.StdWarshipID()); });
  List<std::string> names;
  if (promotion)
    for (const int id : GetSixStarCanUpgradeShipList(std::uint32_t(promotion->Id)))
      if (const auto row = FindMetaData<StdWarship>(id)) names.push_back(ToText(row->name));
  return Enumerate(names);
}
void ShipResearchMainUILogic::DrawSixStars(const AWarship& ship) {
  enum { Running = 1, Finished };
  const bool isOffered = IsOffered(ShipCommand::Upgrade, ship, IsShared());
  // The hint is for a ship the player does not have yet: rank 0, of six stars or more, and not
  // shared by someone else.
  const bool isWanted = !IsShared() && ship.Rank() == 0 && ship.GetStdWarship()->level >= kSixStars;
  const std::string sources = isWanted ? SourcesOf(ship) : "";   // none: she comes another way
  mSixShipTipsPanel.SetActive(!sources.empty() && !VipAllShip);
  mCanUpgradeShip->text = Localise("ID_ShipResearch_CanUpgradeShip", sources);
  mFastUpGrage.SetActive(isOffered);
  // What follows sits on the button or below it in the scene, so it needs no drawing while the
  // button is hidden.
  if (!isOffered) return;
  // State 1 says that the work is going on, 2 that the ship can be fetched, and any other value
  // gives the plain upgrade text.
  const int state = ShipAdvancement::UpgradeState(ship);
  mFastUpGrage.SetText(Localise(state == Running    ? "ID_SixShipUpgrade_Doing"
                                : state == Finished ? "ID_SixShipUpgrade_GetShipTip"
                                                    : "ID_SixShipUpgrade_Button"));
  mCanUpgradeEffect.SetActive(ShipAdvancement::CanUpgrade(ship));
}
// Runs on the server's news and also from DrawResearch, so the label is right even if the count
// came before the drawing. The count belongs to the player, not to this ship.
void ShipResearchMainUILogic::OnReceiveTryDriveCount() {
  mTryDriveLabel->text = Labelled(Localise("ID_TryDrive_GoDriving"),
                                  Localise("ID_TryDrive_RemainTimes", Datas<Warships>().RemainDryDriveTime));
}

// The ship alone

void ShipResearchMainUILogic::SetAlone(bool isAlone) {
  const Ref<AWarship> ship = Ship();
  // Set before the calls below, and read again by the Draw that InitData asks for.
  VipAllShip = isAlone;
  // Starts the wait afresh, so that the way back is fully visible at first.
  mTouchedAt = gClock.seconds;
  ActiveOthers(!isAlone);
  Owner<ShipResearchBaseUILogic>().ShowHead(!isAlone);
  PauseNotices(isAlone ? this : nullptr);
  mLOGO.SetActive(isAlone);
  mViewButtonBt.SetActive(isAlone);
  mSNSShareButton1.SetActive(isAlone && CanShareShip());
  // UpdateAlone may have left the button transparent the last time.
  SetAlphaOf(mViewButtonBt.Object(), 1);
  if (ship && ship->GetStdWarship()) mLogoShipName->text = ship->GetStdWarship()->name;
  InitData();
}
// The way back fades when nobody touches the screen, and any touch brings it again.
void ShipResearchMainUILogic::UpdateAlone() {
  constexpr float kStays = 4, kFades = 0.5f;   // seconds
  // A finger that stays down keeps moving the time on, so the wait begins when the last one is
  // lifted.
  if (!FingersDown().empty()) mTouchedAt = gClock.seconds;
  // Below 0 while it waits, then 0 to 1 while it fades. After 2 s it is -4, clamped to 0, so alpha
  // is 1; after 4.25 s it is 0.5, and alpha 0.5; after 4.5 s it is 1 and the button is switched
  // off.
  const float faded = (float(gClock.seconds - mTouchedAt) - kStays) / kFades;
  mViewButtonBt.SetActive(faded < 1);
  SetAlphaOf(mViewButtonBt.Object(), 1 - std::clamp(faded, 0.f, 1.f));
}

// Weapons

void ShipResearchMainUILogic::ChooseWeapon(std::uint32_t slot) {
  const Ref<AWarship> ship = Ship();
  // A second touch on the same weapon closes it.
  if (mWeapon->ShownSlot() == slot) return mWeapon->Close();
  PushUIBase(&*mWeapon, WeaponPlace{ship, slot});
  // Comes after the push, so that if an earlier weapon is let go by it, the Select(0) of
  // OnWeaponLeft does not wipe out the new choice.
  mWeapons->Select(slot);
  ShowWeaponObjOutline(ship->GetStdWarshipEquipSlotByWeaponSlotID(slot, false));
  // The weapon's visibility has changed, and with it which panels may be shown.
  InitData();
}
void ShipResearchMainUILogic::ChooseWeaponFor(std::uint32_t slot) {
  Owner<ShipResearchBaseUILogic>().ShowWeaponsFor({Ship(), slot});
}
void ShipResearchMainUILogic::OnWeaponLeft() {
  // Slot 0 and the empty row below take back the selection and the outline that ChooseWeapon made.
  mWeapons->Select(0);
  ShowWeaponObjOutline(Row<StdWarshipEquipSlot>());
  InitData();
}

void ShipResearchMainUILogic::OnClickChangeHighWeaponButton() { mExchange.Begin(*Ship(), true); }
void ShipResearchMainUILogic::OnClickChangeLowWeaponButton() { mExchange.Begin(*Ship(), false); }
void ShipResearchMainUILogic::AddWeaponResult(const Ref<AWeapon>& weapon) {
  const Ref<AWarship> ship = Ship();
  if (!ship || !weapon) return;
  // Drawn at once instead of through InitData, because the effect in the next line belongs on a
  // row that already holds the new weapon.
  Draw();
  mWeapons->ShowChangeWeaponEffect(weapon->WeaponID());
  // Told last, when the page shows the weapon in its place.
  mExchange.OnMounted(*ship, *weapon);
}
void ShipResearchMainUILogic::OnClickBtnSaveWeapon() { OpenByName("ShipSaveProjectUILogic", Ship()); }
void ShipResearchMainUILogic::OnClickBtnWeaponSuit() { OpenByName("WeaponSuitUILogic", Ship()); }

// While it is held: which suits her weapons belong to, how complete they are, and what they add.
void ShipResearchMainUILogic::OnPressIconBtn(SceneObject&, bool isPressed) {
  const Ref<AWarship> ship = Ship();
  mWeaponSuitPanel.SetActive(isPressed && ship);
  if (!isPressed || !ship) return;
  std::string names, scores;
  // Adds one line to both texts for each suit, so that a name and its score stand at the same
  // height in the two labels.
  for (const auto& suit : Datas<WeaponSuits>().GetWeaponSuitList(ship->GetHaveWeaponSuitList(), ship)) {
    const auto row = FindMetaData<StdWeapon>(suit->ID);
    const auto worn = ship->GetHaveWeaponSuitNum(suit->ID);
    const int needed = row ? ship->GetWeaponSuitNeedNum(row->Type) : 0;
    // A suit counts as active when the player's data knows it and enough of it is worn. With 4
    // needed, 3 worn gives a grey "(3/4)" and 4 worn a green "(4/4)".
    const bool isActive = Datas<WeaponSuits>().GetTWeaponSuit(std::uint32_t(suit->ID)) && int(worn.size()) >= needed;
    std::int64_t score = 0;
    for (const Ref<AWeapon>& weapon : worn)
      score += Datas<WeaponSuits>().GetTWeaponModuleFightCapacity(weapon->WeaponID(), PROTO_WARSHIP::WeaponChange);
    names += Format("{0}{1}({2}/{3})[-]\n", isActive ? "[28B432]" : "[C3C3C3]", row ? ToText(row->name) : "",
                    worn.size(), needed);
    scores += Localise("ID_WeaponSuit_SuitPower", score) + "\n";
  }
  mWeaponSuitName->text = names;
  mWeaponSuitCapatity->text = scores;
}

// Commands

void ShipResearchMainUILogic::OnClickAddToBattle() {
  constexpr int kJoins = 56, kLeaves = 57;   // in StdUiSound
  const Ref<AWarship> ship = Ship();
  // True when no other ship of the player's with a rank is on the battle list.
  const bool isLast = std::ranges::none_of(Datas<Warships>().GetWarshipList(), [&](const Ref<AWarship>& one) {
    return one != ship && one->Rank() > 0 && one->Warship->Equiped != 0;
  });
  // The toggle has already changed when this runs, so Value is what the player wants. Taking off
  // the last ship is refused.
  const bool isReady = mAddToBattle->Value(), isRefused = !isReady && isLast;
  // If another ship is listed, switching off gives 0 and is sent. If none is, the refusal keeps it
  // at 1, the toggle is put back, and nothing is sent.
  ship->Warship->Equiped = isReady || isRefused;
  UISoundPlayer::PlayUISound(ship->Warship->Equiped ? kJoins : kLeaves);
  if (!isRefused) return OnSendToServerEquipWarship(*ship);
  mAddToBattle->SetQuietly(true);
  ShowToast(Localise("ID_Ship_Tip_OneBattle"));
}
void ShipResearchMainUILogic::OnClickFastUpGradeButton() {
  if (const auto ship = Ship()) ShowSixStarUpgrade(int(ship->StdWarshipID()));
}
void ShipResearchMainUILogic::ChooseStarMap() { PushUIBase(&*mStarMapEquipPlane); }
void ShipResearchMainUILogic::AskToBreak() { PushUIBase(&*mShipBreakDialog, Ship()); }
// The shipyard has made another ship of her.
void ShipResearchMainUILogic::OnReceiveGetSixShip() {
  const Ref<AWarship> ship = Ship();
  // This news names no ship, so the sign is that the player no longer has the one on show.
  if (ship && !Datas<Warships>().GetWarship(int(ship->StdWarshipID()))) GoOnWithSixStars(*ship);
}
void ShipResearchMainUILogic::OnReceiveGetSixShipUpdate(const PROTO_NAVALPORT_SHIPYARD::TSM_GET_6STAR_WARSHIP& news) {
  const Ref<AWarship> ship = Ship();
  // This news does name the ship that was used up, and it may be about another one than the one on
  // show.
  if (ship && ship->StdWarshipID() == news.form_warship) GoOnWithSixStars(*ship);
}
void ShipResearchMainUILogic::GoOnWithSixStars(const AWarship& ship) {
  const auto promotion = GetSixShipIdByFiveShipId(int(ship.StdWarshipID()));
  const Ref<AWarship> risen = promotion ? Datas<Warships>().GetWarship(promotion->WarshipStdID) : nullptr;
  // Goes on only if the new ship is already among the player's. When both kinds of news come, the
  // second finds the new ship on show and does nothing.
  if (risen) Owner<ShipResearchBaseUILogic>().ShowShip(risen);
}
void ShipResearchMainUILogic::OnWarShipBreak() { Owner<ShipResearchBaseUILogic>().Close(); }
bool ShipResearchMainUILogic::CanShowExclusive() const { return Ship() && KeepsakeFor(*Ship()); }

// Research

static void Buy(const AWarship& ship) {
  // Pays with the full cost of the rank, put into the piles that the message takes.
  OnSendToServerBuyWarship(ship, ShipResearchUtil::CostOfRank(ship).Piles<PROTO_WARSHIP::TExpendItem>());
}
static std::string PurchaseQuestion(const Cost& cost, const StdWarship& row) {
  const char* key = cost.currency == WARSHIP::ECurrencyType_Diamond ? "ID_Ship_BuyShipByDiamond"
                    : cost.currency == WARSHIP::ECurrencyType_Gold  ? "ID_Ship_BuyShipByGold"
                                                                    : nullptr;
  // Other currencies have no question of their own and give an empty text.
  return key ? Localise(key, cost.money, ToText(row.name)) : "";
}
static void AskToBuy(const Ref<AWarship>& ship) {
  const Cost cost = ShipResearchUtil::CostOfRank(*ship);
  // Without a cost there is nothing to ask the player, so he gets an error instead of a dialog.
  if (!cost) return ShowToast(Localise("ID_Data_Error"));
  const auto rank = [id = int(ship->StdWarshipID())] {   // once she is his, it would raise her
    const Ref<AWarship> own = Datas<Warships>().GetWarship(id);
    return own ? own->Rank() : 0;
  };
  // The answer comes after this function has returned, so the ship is captured by value.
  ShowDialog(DialogData(PurchaseQuestion(cost, *ship->GetStdWarship()), Localise("ID_OK"),
                        AtPrice(rank, [ship] { Buy(*ship); }), Localise("ID_Cancel")));
}
static void ResearchAtOnce(const AWarship& ship, ShipResearchBaseUILogic& frame) {
  const int missing = MissingPart(ship);
  // MissingPart gives kParts, one past the last index, when nothing is missing; then she can be
  // paid for at once.
  if (missing == AWarship::kParts) return Buy(ship);
  const Callback showIt{&frame,
                        [&frame, missing] { frame.OnOpenSubUI(ShipResearchSub::ShipPartsResearchSub, missing); }};
  // Names the rank she is working towards: at rank 2 the text says 3. OK leads to the first part
  // that is needed.
  ShowDialog(DialogData(Localise("ID_Ship_ResearchPartInfo", ship.Rank() + 1), Localise("ID_OK"), showIt));
}

void ShipResearchMainUILogic::OnClickBuyWarship() {
  auto& frame = Owner<ShipResearchBaseUILogic>();
  const Ref<AWarship> ship = frame.PreviewShipData();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  if (!row) return;
  // Tested first, as a ship that is bought asks for no parts before she is owned. Once she has a
  // rank, she goes through the two branches below like the others.
  if (ship->Rank() == 0 && row->have_type == HaveType::Bought)
    AskToBuy(ship);
  else if (IsBuiltOfParts(*ship))
    ResearchAtOnce(*ship, frame);
  else
    frame.OnOpenSubUI(ShipResearchSub::ShipResearchSub);
}
