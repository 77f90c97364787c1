// What a player does with the guns and extra parts of his ships, with the stand-in's captain.
#include "data/global/items/extra_parts.h"
#include "data/global/items/part_places.h"
#include "data/global/items/part_properties.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/recasts.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_places.h"
#include "data/global/ships/weapons.h"
#include "handlers/items/extra_parts.h"
#include "handlers/ships/weapons.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "ships/equipment/NavalPortWeaponUpSelectUILogic.h"
#include "ships/equipment/RecastUILogic.h"
#include "ships/equipment/ShipUnitsUILogic.h"
#include "ships/equipment/part_rolls.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/storage/StorageUILogic.h"
#include "ships/storage/StorageViceEquipDialog.h"
#include "ships/workshop/CultivateUILogic.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponRecoin.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/lights.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/DialogUILogic.h"

namespace {
using namespace PROTO_EXTRAPART;
constexpr int kGun = 101;
// Counting starts at 1, so the turbine is type 2.
enum PartType { kTower = 1, kTurbine, kBox, kConverter };

struct Equipment : Lobby, testing::Test {
  Equipment() {
    OpenMetaData();
    Login();
  }
  // The showcase is held statically and not by the fixture, so it is taken down here, before the
  // base class ends the lobby.
  ~Equipment() override { DepotShipController::DestoryDepotShipController(); }
  // Forgets what the client knows before it is told everything anew. A test that has edited the
  // room's lists calls this again to bring the client level with them.
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(PROTO_WEAPON::SM_WEAPON_LIST);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
    room.Tell(PROTO_EXTRAPART::SM_EXTRAPART_LIST);
  }
  static Ref<AWarship> Ship(int id) { return Datas<Warships>().GetWarship(id); }
  static int Gold() { return GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold); }
  void TouchAndWait(const UIBase& page, const char* node) {
    Touch(page, node);
    Pass(0.5f);
  }
  // Every Touchable on the node hears the click directly, without a pointer being pressed and
  // released.
  void Tap(const UIBase& page, const char* node) {   // one that can be held, too
    for (const auto& hearer : GetUIGameObject(*page.GetGameObject(), node)->GetAll<Touchable>()) hearer->HearClick();
    Pass(0.5f);
  }
  ShipResearchBaseUILogic& GunOf(int ship) {   // the first one's panel, on the ship's page
    auto& page = Open<ShipResearchBaseUILogic>(Ship(ship));
    Pass(0.5f);
    Touch(&CellOf(page, "WeaponPartGrid", 0));
    Pass(0.5f);
    return page;
  }

  static PartPlace Place(int type) { return {std::uint32_t(kShield), type}; }
  // Opens the screen for one place of kShield, and if a tab is named, switches to it and lets it
  // settle.
  ShipUnitsUILogic& Parts(int type, const char* tab = nullptr) {
    auto& screen = Open<ShipUnitsUILogic>(Place(type));
    Pass(0.5f);
    if (tab) {
      GetUIComponet<Toggle>(*screen.GetGameObject(), tab)->HearClick();
      Pass(0.2f);
    }
    return screen;
  }
  // The server's next answers: false refuses.
  int CountRefines(const std::function<bool(int asked)>& accepts, const std::function<void()>& act) {
    int asked = 0;
    const auto send = gLink.send;
    // Only refine requests are counted and can be refused, and all others go on to the usual
    // sender. The count is raised before accepts is asked, so the first request is number 1.
    gLink.send = [&](Command command, const std::string& body) {
      const bool isRefine = command == Command(CM_EXTRAPART_REFINE);
      if (isRefine && !accepts(++asked))
        room.Send(SM_EXTRAPART_ERROR, {.error = PROTO_ERROR::eError_ItemStuffLack});
      else
        send(command, body);
    };
    act();
    // The replacement refers to locals of this function, so it must be gone before the function
    // returns.
    gLink.send = send;
    return asked;
  }

  // The room is a reference into the server, so the server has to be declared first.
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(Equipment, AGunRisesForThePriceThatIsShown) {
  auto& page = GunOf(kShield);
  EXPECT_EQ(TextOf(page, "WeaponResearchGoldValueLabel"), "7000");
  EXPECT_EQ(TextOf(page, "WeaponRankUp/StuffCount"), "[00ff00]100/4[-]");
  const int gold = Gold();
  // One step takes exactly what the panel promised: 7000 gold, and 4 of the 100 pieces, which
  // leaves 96.
  Tap(page, "WeaponResearchButton");
  EXPECT_EQ(Datas<Weapons>().GetWeapon(kGun)->Level(), 7u);
  EXPECT_EQ(gold - Gold(), 7000);
  EXPECT_EQ(TextOf(page, "WeaponRankUp/StuffCount"), "[00ff00]96/4[-]");
}

TEST_F(Equipment, ANewRankIsAskedFor) {
  // At level 10 the same button leads to a new rank. The edit is made on the server's side, hence
  // the second login.
  FindBy(room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons, &PROTO_WEAPON::TWeaponData::WeaponID, kGun)->Level = 10;
  Login();
  auto& page = GunOf(kShield);
  Tap(page, "WeaponResearchButton");
  // The first press only opens the question. The rank may rise from 4 to 5 only after the
  // confirmation.
  EXPECT_EQ(Datas<Weapons>().GetWeapon(kGun)->Rank(), 4u);
  TouchAndWait(page, "WeaponRankUpConfirmDialog/ConfirmButton");
  EXPECT_EQ(Datas<Weapons>().GetWeapon(kGun)->Rank(), 5u);
}

TEST_F(Equipment, AFreeGunTakesThePlaceOfAnother) {
  const WeaponPlace place{Ship(kShield), 1};
  auto& page = GunOf(kShield);
  TouchAndWait(page, "WeaponReplaceButton");
  // The offers are noted before the change, because the touch goes to cell 0 and the gun there
  // must be the first of this list.
  const auto offers = WeaponsFor(place);
  ASSERT_FALSE(offers.empty());
  const auto last = offers.back()->GetStdWeapon();
  // A gun that suits the ship's stars must not come last if it has more stars than the first one.
  EXPECT_FALSE(SuitsStars(*last, *Ship(kShield)->GetStdWarship()) &&
               last->weapon_star > offers[0]->GetStdWeapon()->weapon_star);
  Touch(GetUIGameObject(CellOf(page, "WeaponScroll/WeaponGrid", 0), "ChangeButton"));
  Pass(0.5f);
  EXPECT_EQ(place.Weapon()->WeaponID(), offers[0]->WeaponID());
  // The gun that was replaced is free now and has to turn up among the offers itself.
  EXPECT_TRUE(AnyOf(WeaponsFor(place), [](auto& weapon) { return weapon->WeaponID() == std::uint32_t(kGun); }));
  page.OnClose();
  Pass(0.5f);
  EXPECT_TRUE(IsShown(page, "WeaponPart")) << "back to the page first";
}

TEST_F(Equipment, TheLightOfAChangeFades) {
  auto& gun = GunOf(kShield);
  TouchAndWait(gun, "WeaponReplaceButton");
  // Two rounds, because the light must shine again at a second change. The gun put in is no longer
  // on offer, so cell 0 holds another one each time.
  for (int i = 0; i < 2; ++i) {
    Touch(GetUIGameObject(CellOf(gun, "WeaponScroll/WeaponGrid", 0), "ChangeButton"));
    Pass(0.1f);
    EXPECT_GT(LightsOn(gun), 0) << i;
    Pass(1);
    EXPECT_EQ(LightsOn(gun), 0) << i;
  }
  auto& parts = Parts(kTurbine);
  TouchAndWait(parts, "ExchangeButton");
  for (int i = 0; i < 2; ++i) {
    Touch(GetUIGameObject(CellOf(parts, "WeaponGrid", 0), "ChangeButton"));
    Pass(0.1f);
    EXPECT_GT(LightsOn(parts), 0) << i;
    Pass(1);
    EXPECT_EQ(LightsOn(parts), 0) << i;
  }
}

TEST_F(Equipment, APartOfAnotherRankAndColourTakesAPlace) {
  auto& screen = Parts(kTurbine);
  // The rank is copied as a number, since the next touch raises it.
  const int rank = int(Place(kTurbine).Part()->rank);
  TouchAndWait(screen, "PartResearchButton");
  EXPECT_EQ(int(Place(kTurbine).Part()->rank), rank + 1);
  TouchAndWait(screen, "ExchangeButton");
  const auto offers = PartsFor(Place(kTurbine));
  ASSERT_GE(offers.size(), 3u);
  ForgetSent();
  Touch(GetUIGameObject(CellOf(screen, "WeaponGrid", 0), "ChangeButton"));
  Pass(0.5f);
  EXPECT_EQ(Place(kTurbine).Part()->partid, offers[0]->partid);
  screen.OnClose();
  Pass(0.5f);
  EXPECT_TRUE(IsShown(screen, "PartResearchButton")) << "back to the part, not out of the screen";
  // With the part taken off there is nothing left to show for this place, so the screen closes by
  // itself.
  TouchAndWait(screen, "DischangeButton");
  EXPECT_FALSE(Place(kTurbine).Part());
  EXPECT_FALSE(screen.IsVisible());
}

TEST_F(Equipment, APlaceIsEmptyWhenTheOtherPartIsRefused) {
  auto& screen = Parts(kTurbine);
  TouchAndWait(screen, "ExchangeButton");
  const auto send = gLink.send;
  gLink.send = [&](Command command, const std::string& body) {
    // An exchange takes the old part off and then puts the new one on. Only the second request is
    // refused here, so the first still reaches the server and the place is left empty.
    if (command != Command(CM_EXTRAPART_EQUIP)) return send(command, body);
    room.Send(SM_EXTRAPART_ERROR, {.error = PROTO_ERROR::eError_ExtraPart_StarLimit});
  };
  Touch(GetUIGameObject(CellOf(screen, "WeaponGrid", 0), "ChangeButton"));
  Pass(0.5f);
  gLink.send = send;
  EXPECT_FALSE(Place(kTurbine).Part());
  EXPECT_EQ(TextOf(screen, "WeaponItemOwn/WeaponName"), "ID_CanEquip");
  screen.OnClose();
  Pass(0.5f);
  // A screen that is opened anew must cope with the empty place as well, not just the one that saw
  // the refusal.
  EXPECT_EQ(TextOf(Parts(kTurbine), "WeaponItemOwn/WeaponName"), "ID_CanEquip");
}

TEST_F(Equipment, MaterialThatCameUnderAnotherPageIsCounted) {
  const auto& screen = Parts(2);
  const std::string before = TextsOf(screen, "StuffCount");
  OpenByName("SettingLogic");
  Pass(0.5f);
  ASSERT_FALSE(screen.IsVisible());
  // The counts grow in the client's own storage and no message tells of it, so the page must read
  // them again when it comes back to the front.
  for (const auto& item : Datas<Storage>().mStorageItemsList) ++item->Count;
  GameManager::UIManager().PopUIPlugin();
  Pass(0.5f);
  EXPECT_NE(TextsOf(screen, "StuffCount"), before);
}

TEST_F(Equipment, ARunOfRefinesKeepsWhatIsLockedAndEndsAtItsTarget) {
  auto& screen = Parts(kTurbine, "OpJingLianButton");
  TouchAndWait(screen, "OneKeyLotteryButton");
  TouchAndWait(screen, "SelectLevelButton");
  TouchAndWait(screen, "LevelBtn3");
  Touch(GetUIGameObject(CellOf(screen, "Propertys", 0), "LockButton"));
  Pass(0.2f);
  const auto part = Place(kTurbine).Part();
  // The value is copied, because the part's properties may be replaced by the server's answers.
  const int locked = part->props[0]->propval;
  const auto isRed = [&] {
    const auto now = Place(kTurbine).Part();
    return AnyOf(now->props, [&](auto& property) {
      // The first property is locked, so its colour says nothing about the run and is left out.
      return property != now->props[0] && ShipUnitsUtil::QualityOf(*property, int(now->rank)) == ShipUnitsUtil::Red;
    });
  };
  const auto roll = [&] { TouchAndWait(screen, "PartResearchButton"); };
  const int asked = CountRefines([](int) { return true; }, roll);
  EXPECT_EQ(Place(kTurbine).Part()->props[0]->propval, locked);
  // The run stops early only for a red property, otherwise after ten requests. Chance decides
  // which, so the test accepts both but never an eleventh.
  EXPECT_TRUE(asked == 10 || isRed()) << asked;
  EXPECT_LE(asked, 10);
  if (isRed()) return;   // another run would ask first
  // The third request is refused, so no fourth may follow. Fewer than three are possible if red
  // comes first.
  EXPECT_EQ(CountRefines([](int which) { return which != 3; }, roll) <= 3, true) << "the refusal ends it";
}

TEST_F(Equipment, OnePropertyStaysOpenToEachRoll) {
  auto& screen = Parts(kTower, "OpGaiZaoButton");
  const auto lock = [&](int i) {
    Touch(GetUIGameObject(CellOf(screen, "Propertys", i), "LockButton"));
    Pass(0.2f);
  };
  const auto locked = [] {
    int count = 0;
    for (const auto& property : Place(kTower).Part()->props) count += property->islock;
    return count;
  };
  EXPECT_FALSE(GetUIGameObject(CellOf(screen, "Propertys", 2), "LockButton")->IsActive()) << "no reform changes it";
  Touch(GetUIGameObject(CellOf(screen, "Propertys", 2), "IsGaiZao"));
  EXPECT_EQ(Toasts().back(), Localise("ID_ShipPartUnableGaiZao"));
  // Cell 2 can't be reformed at all. With 0, 1 and 3 locked, cell 4 is the last that a roll could
  // change, and so its lock is refused.
  lock(0);
  lock(1);
  lock(3);
  EXPECT_EQ(locked(), 3);
  lock(4);
  EXPECT_EQ(locked(), 3);
  EXPECT_EQ(Toasts().back(), Localise("ID_eError_ExtraPart_LockNumError"));
  // A second touch on a locked property opens it again, which brings the count from 3 to 2.
  lock(0);
  EXPECT_EQ(locked(), 2);

  const auto price = [&] { return TextsOf(screen, "StuffCount"); };
  const std::string before = price();
  // From here on requests go nowhere. The price already follows the wished lock while the part's
  // own data still says 2, and the refusal received below has to bring the old price back.
  gLink.send = [](Command, std::string) {};
  lock(0);
  EXPECT_EQ(locked(), 2) << "the server hasn't answered";
  EXPECT_NE(price(), before);
  Receive(SM_EXTRAPART_ERROR, {.error = PROTO_ERROR::eError_ItemStuffLack});
  Pass(0.2f);
  EXPECT_EQ(price(), before) << "it is open";
}

TEST_F(Equipment, WithoutMoneyForAPartAListTellsWhereToEarnIt) {
  const Cost cost = CostOfPartRank(*Place(kTurbine).Part());
  // He gets exactly the items that the step needs and no gold, so money is the one thing missing.
  // The ASSERT makes sure of that before the page is opened.
  for (const CostItem& item : cost.items) standin::Give(room, std::uint32_t(item.itemId), std::uint32_t(item.mCount));
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold = 0;
  room.Tell(PROTO_ROLE::SM_ROLE_INFO);
  ASSERT_TRUE(cost.HasItems() && !cost.HasMoney());
  CultivateUILogic::Open(Ship(kShield), PageFun::Part);
  Pass(0.5f);
  TouchAndWait(GetUI<CultivateUILogic>(), "btn_NextButton");   // her turbine
  TouchAndWait(GetUI<CultivateUILogic>(), "btn_GetItemButton");
  EXPECT_TRUE(IsOpenByName("ItemGainJumpUILogic"));
}

TEST_F(Equipment, ALockIsNotCelebratedLikeTheReformBeforeIt) {
  auto& screen = Parts(kTower, "OpGaiZaoButton");
  TouchAndWait(screen, "PartResearchButton");
  TouchAndWait(*UIByName("ConfirmDialogUILogic"), "ConfirmButton");   // good properties may go
  EXPECT_TRUE(IsShown(screen, "YRLA_ui_hecheng2"));
  // The effect is switched off by hand, so that it can be seen afterwards only if the lock sets it
  // off again.
  GetUIGameObject(*screen.GetGameObject(), "YRLA_ui_hecheng2")->SetActive(false);
  Touch(GetUIGameObject(CellOf(screen, "Propertys", 0), "LockButton"));
  Pass(0.2f);
  EXPECT_TRUE(Place(kTower).Part()->props[0]->islock);
  EXPECT_FALSE(IsShown(screen, "YRLA_ui_hecheng2"));
}

TEST_F(Equipment, AWishThatCameTrueIsNotRolledAwayUnasked) {
  const auto part = Place(kTower).Part();
  const auto won = part->props[0];
  for (const auto& property : part->props) property->islock = false;
  // The id of the first property is set aside and becomes a wish, so that the part starts without
  // it. Putting it back later plays the roll that brings it.
  const std::uint32_t before = std::exchange(won->propid, 0);
  part->selectprops = {SelectProp{.propid = before}, SelectProp{.propid = 1}};
  PartRolls rolls;
  int sent = 0;
  gLink.send = [&](Command, const std::string&) { ++sent; };
  rolls.Begin(Place(kTower), PartRolls::Reform);
  rolls.SwitchTen();
  rolls.Roll();
  // This is the server's answer played by hand: the property has the wished id, and that wish is
  // gone from the list. Another wish remains, so the run must end because one came true and not
  // because none are left.
  won->propid = before;
  part->selectprops.erase(part->selectprops.begin());
  rolls.Continue(true);
  EXPECT_EQ(sent, 1) << "the run is over";
  // A new roll could lose the property just won, so it must ask first and send nothing: the count
  // stays at 1.
  rolls.Roll();
  Pass(0.5f);
  EXPECT_EQ(sent, 1);
  EXPECT_TRUE(UIByName("ConfirmDialogUILogic")->IsVisible());
}

TEST_F(Equipment, ARollShowsTheOnePriceThatItTakes) {
  auto& screen = Parts(kTower, "OpGaiZaoButton");
  // The first item in the price of a reform with nothing locked. Its id is read from the rules and
  // not written down here.
  const std::uint32_t oil = std::uint32_t(CostOfReform(*Place(kTower).Part(), 0).items.at(0).itemId);
  const auto prices = [&] {
    return Format("{0} {1}", IsShown(screen, "PartResearchGoldValueLabel"), IsShown(screen, "go_ExteraCoin"));
  };
  const std::string usual = prices();
  standin::TakeAll(room, {{oil, standin::HeldOf(room, oil)}});
  Pass(0.5f);
  // With the item in stock only the first price is shown, and without it only the other. Neither
  // state may show both or none.
  EXPECT_EQ(usual + ", " + prices(), "True False, False True");
}

// Then a roll takes diamonds, and he has read that the run stops.
TEST_F(Equipment, ARunOfRollsEndsWithItsMaterial) {
  constexpr int kTwoRolls = 2;
  const auto part = Place(kTower).Part();
  const CostItem oil = CostOfReform(*part, 0).items.at(0);
  // Empties the stock first and then gives enough for exactly two rolls, whatever was left from
  // before.
  const auto refill = [&] {
    const int held = int(standin::HeldOf(room, std::uint32_t(oil.itemId)));
    standin::TakeAll(room, {{std::uint32_t(oil.itemId), std::uint32_t(held)}});
    standin::Give(room, std::uint32_t(oil.itemId), std::uint32_t(kTwoRolls * oil.mCount));
  };
  for (const auto& property : part->props) property->islock = false;
  part->selectprops = {SelectProp{.propid = 999999}};   // never comes
  PartRolls rolls;
  int sent = 0;
  // This sender plays the server and takes the material of one roll for each request. The usual
  // one is kept for the second half of the test.
  const auto serve = std::exchange(gLink.send, [&](Command, const std::string&) {
    ++sent;
    standin::TakeAll(room, {{std::uint32_t(oil.itemId), std::uint32_t(oil.mCount)}});
  });
  refill();
  rolls.Begin(Place(kTower), PartRolls::Reform);
  rolls.SwitchTen();
  rolls.Roll();
  // Far more answers than the material lasts for. A run that didn't check its stock would send on,
  // and the count would pass 2.
  for (int answers = 0; answers < 10; ++answers) rolls.Continue(true);
  EXPECT_EQ(sent, kTwoRolls);

  gLink.send = serve;
  refill();
  const auto diamonds = room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond;
  // Now the server itself does the rolling, again with material for two. It must stop there, too,
  // and not go on with diamonds.
  SendToServerExtraPartReForm(part->partid, {}, true);
  EXPECT_EQ(room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond, diamonds) << "by one request";
}

TEST_F(Equipment, OneOfTwoEqualWishesComesTrue) {
  const auto part = Place(kTower).Part();
  const auto won = part->props[0];
  for (const auto& property : part->props) property->islock = false;
  const std::uint32_t wish = std::exchange(won->propid, 0);
  // Two wishes for the same property. One roll fulfils only one of them, so the other still stands
  // in the list afterwards, and looking whether the id has left the list would miss the success.
  part->selectprops = {SelectProp{.propid = wish}, SelectProp{.propid = wish}};
  PartRolls rolls;
  gLink.send = [](Command, const std::string&) {};
  rolls.Begin(Place(kTower), PartRolls::Reform);
  rolls.SwitchTen();
  rolls.Roll();
  won->propid = wish;
  part->selectprops.pop_back();
  rolls.Continue(true);
  rolls.Roll();
  Pass(0.5f);
  EXPECT_TRUE(IsOpenByName("ConfirmDialogUILogic")) << "it isn't rolled away unasked";
}

TEST_F(Equipment, APartIsBrokenUpForWhatWasPromised) {
  auto& storage = Open<StorageUILogic>(ViceEquipmentSub);
  Pass(0.5f);
  const std::size_t parts = Datas<ExtraParts>().mExtraPartList.size();
  Touch(&CellOf(storage, "ViceEquipBaseGrid", 0));
  Pass(0.5f);
  auto& dialog = GetUI<StorageViceEquipBreakDialog>();
  // The point is worked out once, while the sell button is there. Both taps go to this same spot,
  // whatever lies under it by then.
  const auto place = *ClickPoint(*GetUIGameObject(*GetUI<StorageViceEquipDialog>().GetGameObject(), "SellButton"));
  const auto tap = [this, place] {
    PointerDown(0, place);
    PointerUp(0, place);
    Pass(0.7f);
  };
  tap();
  tap();   // "Break" lies there by now
  // The second tap of a hasty double tap lands on the break button. It may lead to a question but
  // must not cost him the part.
  EXPECT_EQ(Datas<ExtraParts>().mExtraPartList.size(), parts);
  TouchAndWait(GetUI<DialogUILogic>(), "CancelButton");
  Pass(2);
  constexpr std::uint32_t kOil = 1190013;
  const std::uint32_t oil = Datas<Storage>().GetStuffCountByStdID(kOil);
  // What the dialog promises is read before the break, since the dialog is closed afterwards.
  const std::string promised = GetUIComponet<Label>(CellOf(dialog, "MustItemGrid", 0), "RewardNum")->text;
  EXPECT_EQ(TextsOf(dialog, "RewardNum").substr(TextsOf(dialog, "RewardNum").size() - 3), "0~5");
  TouchAndWait(dialog, "BreakButton");
  Pass(0.5f);
  EXPECT_EQ(ToText(Datas<Storage>().GetStuffCountByStdID(kOil) - oil), promised);
  EXPECT_EQ(Datas<ExtraParts>().mExtraPartList.size(), parts - 1);
  EXPECT_FALSE(dialog.IsVisible());
}

TEST(PartColours, FollowTheirBands) {
  OpenMetaData();
  using namespace ShipUnitsUtil;
  // The bands include their ends: 5 is in the first and 6 is in none, which gives 0. For a loss
  // the minimum is the end nearer to zero, so -7 lies between -5 and -10, and -3 falls short of
  // it.
  StdExtraPartPropertyGroup gain{.ColourMin1 = 1, .ColourMax1 = 5, .ColourMin2 = -1},
      loss{.ColourMin1 = -5, .ColourMax1 = -10};
  EXPECT_EQ(GetUnitsTypeByValue(Row<StdExtraPartPropertyGroup>(&gain), 5), 1);
  EXPECT_EQ(GetUnitsTypeByValue(Row<StdExtraPartPropertyGroup>(&gain), 6), 0);
  EXPECT_EQ(GetUnitsTypeByValue(Row<StdExtraPartPropertyGroup>(&loss), -7), 1);
  EXPECT_EQ(GetUnitsTypeByValue(Row<StdExtraPartPropertyGroup>(&loss), -3), 0);
  EXPECT_EQ(GetQualityColor(7), "");
  EXPECT_EQ(GetSuitQualityColor(11), "[CDCDCD]");
}

TEST_F(Equipment, AWeaponHandsItsLevelsOn) {
  constexpr std::uint32_t kGood = 7103, kTarget = 7851;   // rank 10, and a better gun at rank 6
  const auto weapon = [](std::uint32_t id) { return Datas<Weapons>().GetWeapon(int(id)); };
  // Handing on works in one direction only. The weapon at rank 6 has nothing to give to the one at
  // rank 10.
  ASSERT_TRUE(CanHandOn(*weapon(kGood)) && CanTakeOver(*weapon(kTarget), *weapon(kGood)));
  EXPECT_FALSE(CanTakeOver(*weapon(kGood), *weapon(kTarget)));
  for (const CostItem& item : CostOfRecast(*weapon(kTarget)))
    if (item.itemId > 1000000) standin::Give(room, std::uint32_t(item.itemId), std::uint32_t(item.mCount));
  auto& page = Open<RecastUILogic>();
  Pass(0.3f);
  const auto choose = [&](const char* side, std::uint32_t id) {
    TouchAndWait(page, side);
    auto& choice = GetUI<NavalPortWeaponUpSelectUILogic>();
    choice.OnClickSelectWeapon(id);
    // A refresh between choosing and confirming must not lose the choice.
    GameManager::UIManager().Reflesh();   // news come meanwhile
    TouchAndWait(choice, "SelectButton");
  };
  // The button is pressed with no weapon chosen, then with only the first, and each time another
  // message tells what is missing.
  TouchAndWait(page, "RecastlButton");
  EXPECT_EQ(Toasts().back(), Localise("ID_StdWeaponRecoin_Chongzhu0015"));
  choose("SelectWeapon1/Null", kGood);
  TouchAndWait(page, "RecastlButton");
  EXPECT_EQ(Toasts().back(), Localise("ID_StdWeaponRecoin_Chongzhu0014"));
  choose("SelectWeapon2/Null", kTarget);
  TouchAndWait(page, "RecastlButton");
  TouchAndWait(*UIByName("DialogUILogic"), "OKButton");
  // The rank of 10 passes over as a whole, and the giver starts again at 1.
  EXPECT_EQ(weapon(kTarget)->Rank(), 10u);
  EXPECT_EQ(weapon(kGood)->Rank(), 1u);
  // After a while the page clears its places for the next pair.
  Pass(1.7f);
  EXPECT_TRUE(IsShown(page, "SelectWeapon1/Null"));
}

TEST_F(Equipment, AWeaponThatTheRulesGiveNoPriceForTakesNoLevelsOver) {
  constexpr std::uint32_t kGood = 7103, kTarget = 7851;
  const auto weapon = [](std::uint32_t id) { return Datas<Weapons>().GetWeapon(int(id)); };
  const std::uint32_t before = weapon(kTarget)->Rank();
  // The planted row has the weapon's id and no costs. It goes by StdWeaponID, the kind of weapon,
  // while the request names the single weapons by WeaponID.
  SetMetaData(StdWeaponRecoin{.weapon_id = int(weapon(kTarget)->Weapon->StdWeaponID)});
  const std::size_t told = Toasts().size();
  OnSendToServerWeaponRecoin(kGood, kTarget);
  Pass(0.2f);
  ForgetSetMetaData();
  // The refusal must be told to the player, and neither weapon may change: the target keeps its
  // rank and the giver stays above it.
  EXPECT_GT(Toasts().size(), told);
  EXPECT_EQ(weapon(kTarget)->Rank(), before);
  EXPECT_GT(weapon(kGood)->Rank(), before);
}
