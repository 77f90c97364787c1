// What a player does for his commanders, and what they wear. The answers are the stand-in's, the figures those of the
// rules.
#include "core/doors/crew.h"
#include "crew/MemberUseItemUILogic.h"
#include "crew/NewMemberMainUILogic.h"
#include "crew/commanders/CommanderBattleUILogic.h"
#include "crew/commanders/CommanderInfoUILogic.h"
#include "crew/commanders/CommanderListUILogic.h"
#include "crew/commanders/CommanderUILogic.h"
#include "crew/equipment/CommanderEquipBreakUILogic.h"
#include "crew/equipment/CommanderEquipStarUpUILogic.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/crew/commander_promotion.h"
#include "data/global/crew/members.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/ships/player_share.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdMemberCollect.h"
#include "tables/StdMemberCollectCond.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_MEMBER;

namespace {
// These are kinds, the rows of the tables. Single items and commanders have ids of their own, such
// as 1 or "gull".
constexpr std::uint32_t kOrder = 1316, kRecord = 1490002, kKit = 8000001, kAnchor = 101;
constexpr int kOldGull = 15, kLuZhenhai = 103;

struct Flagship : Lobby, testing::Test {
  Flagship() {
    OpenMetaData();
    // The gold is chosen against a price: 250000 less the 200000 of an engagement leaves 50000.
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 30, .Gold = 250000};
    room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items = {Item(1, kOrder, 40), Item(2, kRecord, 8), Item(3, kKit, 5)};
    room.Kept(SM_MEMBER_LIST).members = {Commander("gull", kOldGull, 7), Commander("bran", 403, 7)};
    // Three groups with nobody aboard, so that whoever is found in one was put there by the test.
    room.Kept(SM_MEMBER_GET_2).groups = {TShipGroup{}, TShipGroup{}, TShipGroup{}};
    room.Kept(SM_MEMBER_EQUIP_LIST).MemberEquipInfo = {Anchor("first"), Anchor("second"), Anchor("third")};
    // Of three equal anchors "third" is worn by gull. The tests lean on this, as worn pieces are
    // listed first and are not used up without a question.
    room.Kept(SM_MEMBER_EQUIP_SLOT_LIST).MemEquipSlotInfo = {TMemberEquipSlotInfo{
        .MemberSID = "gull", .EquipInfo = {TMemberSlot{.SlotID = 1, .EquipStdID = kAnchor, .EquipSID = "third"}}}};
    // These four are sent unasked. The crew is not among them, as opening the screen below
    // requests it.
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Kept(PROTO_ITEM::SM_ITEM_PACK));
    room.Send(SM_MEMBER_EQUIP_SLOT_LIST, room.Kept(SM_MEMBER_EQUIP_SLOT_LIST));
    room.Send(SM_MEMBER_EQUIP_LIST, room.Kept(SM_MEMBER_EQUIP_LIST));
    Open<NewMemberMainUILogic>(2);   // it asks for the crew
    Frame();
    Frame();
  }
  static PROTO_ITEM::TCltItemInfo Item(std::uint32_t id, std::uint32_t kind, std::uint32_t count) {
    return {.ItemID = id, .StdItemId = kind, .Count = count};
  }
  static TMemberProp Commander(const char* id, std::uint32_t kind, std::uint32_t level) {
    return {.std_id = kind, .obj_id = id, .member_type = 10, .ship_type = 7, .level = level, .stage = 1};
  }
  static TMemberEquipInfo Anchor(const char* id) {
    return {.EquipStdID = kAnchor, .EquipSID = id, .EquipStar = 1, .EquipProp = {TEquipProp{1, 1111}}};
  }
  // Read from the client's own data, not from the room's, so it changes once an answer has been
  // handled.
  static std::string Standing(const char* id) {
    const auto member = Datas<Members>().GetMemberProp(id);
    return Format("level {0}, {1} EXP, stage {2}", member->level, member->level_exp, member->stage);
  }
  // Empty both when nothing is known of his places and when the first one is bare.
  static std::string Worn(const char* id) {   // in his first place
    const auto slots = Datas<CommanderEquips>().GetCommanderEquipSlotInfo(id);
    return slots ? ToText(slots->EquipInfo[0]->EquipSID) : "";
  }
  static std::uint32_t Held(std::uint32_t kind) { return Datas<Storage>().GetStuffCountByStdID(kind); }
  // For LEVELUP and UPGRADE the call leads to this screen. The tests that pass Equip or EquipBag
  // find CommanderUILogic instead.
  CommanderInfoUILogic& Info(const char* id, COMMANDER_VIEW_TYPE view) {
    ShowCommanderInfo(id, view);
    Frame();
    Frame();
    return GetUI<CommanderInfoUILogic>();
  }
  // The frames after the touch give the request and its answer time to go through before anything
  // is checked.
  void Tap(const UIBase& screen, const char* button) {
    Touch(screen, button);
    Frame();
    Frame();
  }
  // Without a button the cell itself is touched, otherwise the object of that name inside it.
  void Tap(const UIBase& screen, const char* grid, int cell, const char* button = nullptr) {
    SceneObject& object = CellOf(screen, grid, cell);
    Touch(button ? GetUIGameObject(object, button) : Weak<SceneObject>(&object));
    Frame();
    Frame();
  }
  // Presses a cell for some time and lets go either over it or at a point away from it, which is
  // how a player takes the hold back.
  void Hold(SceneObject& cell, float seconds, bool isReleasedOverIt) {
    const glm::vec2 place = PlaceOnScreen(cell);
    PointerDown(0, place);
    Pass(seconds);
    PointerUp(0, isReleasedOverIt ? place : glm::vec2(0, 350));
    Frame();
    Frame();
    Frame();
  }

  // Must stay above the reference to its room: members are initialised in the order in which they
  // are declared.
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(Flagship, HoldingABookSendsAllOfThemInOneRequestUnlessTheFingerLeaves) {
  auto& info = Info("bran", COMMANDER_VIEW_TYPE::LEVELUP);
  // The finger has left the cell when it is lifted, so the books marked during the hold are not
  // sent and all 8 remain.
  Hold(CellOf(info, "ExpItemGrid", 1), 1.5f, false);
  EXPECT_EQ(Standing("bran"), "level 7, 0 EXP, stage 1");
  EXPECT_EQ(Held(kRecord), 8u);
  Hold(CellOf(info, "ExpItemGrid", 1), 1.5f, true);
  // All eight books are gone after one hold and carry him over eleven levels, with 50 EXP left
  // towards the next.
  EXPECT_EQ(Standing("bran"), "level 18, 50 EXP, stage 1");
  EXPECT_EQ(TextOf(info, "ExpValueLabel"), "50/1300");
  EXPECT_EQ(Held(kRecord), 0u);
}

TEST_F(Flagship, APromotionIsCertainWithSixOrdersAndEachFurtherOneOfTheNextAddsOnePerCent) {
  auto& info = Info("gull", COMMANDER_VIEW_TYPE::UPGRADE);
  EXPECT_EQ(TextOf(info, "CountLabel"), "6");
  // The argument of Rate is the number of orders beyond the fewest, so 0 stands for the six on the
  // label.
  EXPECT_EQ(OrdinaryPromotion(*Datas<Members>().GetMemberProp("gull")).Rate(0), 100);
  Tap(info, "UpgradeRankButton");
  EXPECT_EQ(Standing("gull"), "level 7, 0 EXP, stage 2");
  EXPECT_EQ(Held(kOrder), 34u);
  // Made anew from the member, because the cost depends on his stage, which has just gone from 1
  // to 2.
  const OrdinaryPromotion next(*Datas<Members>().GetMemberProp("gull"));
  EXPECT_EQ(next.Count(0), 10);
  EXPECT_EQ(next.Rate(0), 80);
  EXPECT_EQ(next.Rate(20), 100);
  // The rate sets this limit, not the stock: 10 + 21 orders would still be covered by the 34 held,
  // but 20 further ones already make 100 per cent.
  EXPECT_FALSE(next.IsOffered(21));
  Tap(info, "PlusButton");
  EXPECT_EQ(TextOf(info, "CountLabel"), "11");
  Tap(info, "MinusButton");
  // The second touch changes nothing: from 11 the count goes to 10 and stays, as that is the
  // fewest.
  Tap(info, "MinusButton");
  EXPECT_EQ(TextOf(info, "CountLabel"), "10");
}

TEST_F(Flagship, APageOpenedAnewBeginsWithTheFewestOrdersAndWithWhatHeCanDoNow) {
  const auto open = [this](COMMANDER_VIEW_TYPE view) -> CommanderUILogic& {
    const auto gull = Datas<Members>().GetMemberProp("gull");
    // At stage 1 the promotion is certain with the fewest orders, which leaves nothing to add.
    // Stage 2 starts at 80 per cent, so PlusButton has an effect.
    gull->stage = 2;
    CommanderUILogic::ShowCommanderInfo(gull, true, view);
    Frame();
    Frame();
    return GetUI<CommanderUILogic>();
  };
  auto& page = open(COMMANDER_VIEW_TYPE::UPGRADE);
  const std::string fewest = TextOf(page, "CountLabel");
  Tap(page, "PlusButton");
  EXPECT_NE(TextOf(page, "CountLabel"), fewest);
  Tap(page, "btnToggleSkill");
  const auto choice = GetUIComponet<PopupList>(*page.GetGameObject(), "plChooseSkill");
  // The second entry is chosen so that the visit after this one can show that the list is back at
  // its first.
  choice->Set(choice->items[1]);
  page.Close();
  Frame();
  Frame();
  open(COMMANDER_VIEW_TYPE::UPGRADE);
  // The same screen object is opened again, so its count must be reset on opening and not only
  // when it is created.
  EXPECT_EQ(TextOf(page, "CountLabel"), fewest);
  Tap(page, "btnToggleSkill");
  EXPECT_EQ(choice->Value(), choice->items[0]);
}

TEST_F(Flagship, WhoHasReachedHisHighestLevelAndRankIsShownAtHisBest) {
  constexpr std::uint32_t kBest = 100;
  // The rank is at its highest in both rounds. Level 99 shows that rank alone is not enough for
  // the label.
  for (const std::uint32_t level : {kBest - 1, kBest}) {
    const auto gull = Datas<Members>().GetMemberProp("gull");
    gull->stage = 10;
    gull->level = level;
    CommanderUILogic::ShowCommanderInfo(gull, true, COMMANDER_VIEW_TYPE::INFO);
    Frame();
    Frame();
    auto& page = GetUI<CommanderUILogic>();
    EXPECT_EQ(IsShown(page, "lblMax"), level == kBest);
    page.Close();
    Frame();
    Frame();
  }
}

TEST_F(Flagship, NothingIsAskedForAtTheHighestRank) {
  // The highest stage is taken from his own row, so the test holds if the table changes.
  Datas<Members>().GetMemberProp("bran")->stage = std::uint32_t(GetMetaData<StdMemberProp>(403)->max_stage);
  auto& info = Info("bran", COMMANDER_VIEW_TYPE::UPGRADE);
  EXPECT_FALSE(IsShown(info, "PlusButton") || IsShown(info, "CountTitle"));
}

TEST_F(Flagship, ACountryListsItsCommandersAsItsRowAndNamesTheRanksThatItAsksFor) {
  StdMemberCollect country = *EveryRow<StdMemberCollect>()[0];
  // With the first two members exchanged, a list sorted by id would begin with the wrong one.
  std::swap(country.MemberID1, country.MemberID2);
  SetMetaData(country);
  StdMemberCollectCond condition = *GetMetaData<StdMemberCollectCond>(country.Condition1);
  condition.DescriptionType = 2;
  condition.UnlockRank = 6;
  // The places are turned round on purpose: {0} is the rank and {1} the number, so the text must
  // be filled by place and not by order of appearance.
  condition.Description_ = {"{1} x {0}"};
  SetMetaData(condition);
  auto& list = Open<CommanderListUILogic>();
  Frame();
  Frame();
  Touch(Weak<SceneObject>(&CellOf(list, "ContyGrid", 0)));
  EXPECT_EQ(GetUIGameObject(CellOf(list, "CommonderGrid", 0), "Name")->Get<Label>()->text,
            ToText(GetMetaData<StdMemberProp>(country.MemberID1)->member_name));
  Tap(list, "Open");
  // The condition says 6 and the name comes from row 7, because ranks count from 0 there and from
  // 1 in this table.
  const std::string rank = ToText(GetMetaData<StdMemberRank>(7)->rank_name);
  EXPECT_EQ(GetUIGameObject(CellOf(list, "attribGrid", 0), "attribText")->Get<Label>()->text,
            Format("[B2B1B1]{0} x {1}", condition.CollectNum, rank));
  // The changed rows are global and would otherwise reach the tests that follow.
  ForgetSetMetaData();
}

TEST_F(Flagship, WhoIsEngagedCanBeRaisedOnTheSameScreen) {
  Open<CommanderListUILogic>();
  Frame();
  Frame();
  CommanderInfoUILogic::ShowCommanderInfo(kLuZhenhai, true, COMMANDER_VIEW_TYPE::INFO);
  Frame();
  Frame();
  auto& info = GetUI<CommanderInfoUILogic>();
  // He is not in the crew yet, so what raises a commander is hidden until he is engaged.
  EXPECT_FALSE(IsShown(info, "UpgradeNode"));
  Tap(info, "GoButton");
  EXPECT_FALSE(Datas<Members>().HasCommander(kLuZhenhai)) << "200,000 gold are asked about";
  Answer();
  Frame();
  EXPECT_TRUE(IsShown(info, "UpgradeNode"));
  EXPECT_TRUE(Datas<Members>().HasCommander(kLuZhenhai));
  EXPECT_EQ(GameUtil::GetCurrencyNum(2), 50000);
  // A second question follows the engagement, and answering it puts him in the first group.
  Answer();
  Frame();
  Frame();
  EXPECT_EQ(int(Datas<Members>().GetServiceCommonder(0)->std_id), kLuZhenhai) << "he goes aboard at once";
  EXPECT_TRUE(IsOpenByName("CommanderBattleUILogic")) << "and is shown there";
  // Both screens are closed before the next commander is shown, so that he is opened afresh.
  GetUI<CommanderBattleUILogic>().Close();
  Frame();
  Frame();
  info.Close();
  Frame();
  Frame();
  CommanderInfoUILogic::ShowCommanderInfo(106, true, COMMANDER_VIEW_TYPE::INFO);
  Frame();
  Frame();
  // This one is engaged with items that the player lacks, so a message comes up in place of the
  // question.
  Tap(info, "GoButton");
  EXPECT_NE(Toasts().back().find("ID_Commander_NoEnoughExchageItem"), std::string::npos) << Toasts().back();
}

TEST_F(Flagship, ACommanderGoesAboardAndMakesWayForAnother) {
  // The screen counts groups from 1 and GetServiceCommonder from 0, so 2 here is group 1 below.
  CommanderBattleUILogic::ShowBattleList(2);
  Frame();
  Frame();
  auto& choice = GetUI<CommanderBattleUILogic>();
  // No cell has been touched: the first commander of the list is chosen from the start.
  Tap(choice, "GoButton");
  EXPECT_EQ(Datas<Members>().GetServiceCommonder(1)->obj_id, "gull");
  Tap(choice, "CommonderGrid", 1);
  Tap(choice, "GoButton");
  EXPECT_EQ(Datas<Members>().GetServiceCommonder(1)->obj_id, "bran");
  // The one who was replaced must be free again, not merely missing from this group.
  EXPECT_FALSE(Datas<Members>().GetMemberIsServiceing("gull"));
}

TEST_F(Flagship, AnAnchorEatsTwoOthersAndAKitAndThePlaceOfTheWornOneIsBare) {
  CommanderEquipStarUpUILogic::OpenUI(Datas<CommanderEquips>().GetCommanderEquipInfo("first"));
  Frame();
  Frame();
  auto& screen = GetUI<CommanderEquipStarUpUILogic>();
  EXPECT_TRUE(GetUIGameObject(CellOf(screen, "grdItems", 0), "lblSelected")->IsActiveInHierarchy()) << "it is worn";
  // The anchor being raised is not offered as food, so the two cells are the worn "third" and then
  // "second".
  Tap(screen, "grdItems", 0);
  Tap(screen, "grdItems", 1);
  Tap(screen, "PlusButton");
  EXPECT_EQ(TextOf(screen, "CountLabel"), "1");
  Tap(screen, "btnStarUp");
  const auto& equips = Datas<CommanderEquips>();
  // Nothing may be sent before he agrees, since a worn piece would be lost.
  ASSERT_EQ(equips.GetAllCommaderEquips().size(), 3u) << "one of them is worn: he is asked";
  Touch(GetUI<DialogUILogic>(), "OKButton");
  Frame();
  Frame();
  const auto anchor = equips.GetCommanderEquipInfo("first");
  EXPECT_EQ(anchor->EquipStar, 2u);
  EXPECT_EQ(anchor->EquipExp, 140u);
  EXPECT_EQ(equips.GetAllCommaderEquips().size(), 1u);
  // The eaten anchor was in gull's place. If the place kept its id, it would point to a piece that
  // no longer exists.
  EXPECT_EQ(Worn("gull"), "");
  EXPECT_EQ(Held(kKit), 4u);
}

TEST_F(Flagship, APieceIsPutOnChangedTakenOffAndBrokenUp) {
  ShowCommanderInfo("bran", COMMANDER_VIEW_TYPE::Equip);
  Frame();
  Frame();
  auto& page = GetUI<CommanderUILogic>();
  Tap(page, "listGrdEquipSlot", 0);
  // The first piece in the bag is the anchor on gull. Putting it on bran takes it off gull, as one
  // piece cannot be worn twice.
  Tap(*UIByName("CommanderEquipBagUILogic"), "btnEquip");
  EXPECT_EQ(Worn("bran"), "third") << "the one that is worn comes first";
  EXPECT_EQ(Worn("gull"), "");
  Tap(page, "listGrdEquipSlot", 0, "btnChange");
  // Now "third" is bran's own, and the first one offered in exchange is "first".
  Tap(*UIByName("CommanderChangeEquipUILogic"), "btnEquip");
  EXPECT_EQ(Worn("bran"), "first");
  Tap(page, "btnUnequip");
  EXPECT_EQ(Worn("bran"), "");
  // His second place is still locked, so a message appears and no bag is opened.
  Tap(page, "listGrdEquipSlot", 1);
  EXPECT_NE(Toasts().back().find("ID_CommanderEquip_NotOpenSlot"), std::string::npos) << Toasts().back();
  CommanderEquipBreakUILogic::OpenUI();
  Frame();
  Frame();
  auto& screen = GetUI<CommanderEquipBreakUILogic>();
  Tap(screen, "grdItems", 0, "btnToggle");
  Tap(screen, "grdItems", 1, "btnToggle");
  // By now nobody wears any of the three, and the two marked ones are broken up without a
  // question.
  Tap(screen, "btnBreak");
  EXPECT_EQ(Datas<CommanderEquips>().GetAllCommaderEquips().size(), 1u);
  EXPECT_FALSE(screen.IsVisible());
}

TEST_F(Flagship, PiecesThatAFilterHidesStayMarked) {
  // The filter is set by the text of an entry, so the text has to carry the number of stars for
  // the entries to differ.
  SetLocalText("ID_LevelStar", "{0}");
  CommanderEquipBreakUILogic::OpenUI();
  Frame();
  Frame();
  auto& screen = GetUI<CommanderEquipBreakUILogic>();
  const auto choose = [&](int star) {
    const auto stars = GetUIComponet<PopupList>(*screen.GetGameObject(), "plEquipStar");
    stars->Set(stars->items[star]);
    Frame();
  };
  // With two stars "first" is alone under that filter, and it disappears from view when the filter
  // goes to one star.
  Datas<CommanderEquips>().GetCommanderEquipInfo("first")->EquipStar = 2;
  choose(2);
  Tap(screen, "grdItems", 0, "btnToggle");
  choose(1);
  // Cell 0 is the worn "third", so this marks "second".
  Tap(screen, "grdItems", 1, "btnToggle");
  Tap(screen, "btnBreak");
  Touch(GetUI<DialogUILogic>(), "OKButton");
  Frame();
  Frame();
  // One left means that both went, the hidden "first" as well. Had the filter dropped its mark,
  // two would remain.
  EXPECT_EQ(Datas<CommanderEquips>().GetAllCommaderEquips().size(), 1u);
}

TEST_F(Flagship, APieceThatAFilterHidesIsNotEatenUnasked) {
  SetLocalText("ID_LevelStar", "{0}");
  CommanderEquipStarUpUILogic::OpenUI(Datas<CommanderEquips>().GetCommanderEquipInfo("first"));
  Frame();
  Frame();
  auto& screen = GetUI<CommanderEquipStarUpUILogic>();
  Tap(screen, "grdItems", 1);   // nobody wears it
  const auto stars = GetUIComponet<PopupList>(*screen.GetGameObject(), "plEquipStar");
  // None of the anchors has five stars, so the chosen one is no longer on screen.
  stars->Set(stars->items[5]);
  Frame();
  Tap(screen, "btnStarUp");
  // Since the piece is not worn, the question comes from its being out of sight, and nothing is
  // eaten until it is answered.
  EXPECT_EQ(Datas<CommanderEquips>().GetAllCommaderEquips().size(), 3u);
  EXPECT_TRUE(GetUI<DialogUILogic>().IsVisible());
}

TEST_F(Flagship, FromOneWithEverythingToOneWithoutNothingStays) {
  ShowCommanderInfo("gull", COMMANDER_VIEW_TYPE::Equip);
  Frame();
  Frame();
  auto& page = GetUI<CommanderUILogic>();
  EXPECT_TRUE(IsShown(page, "goHave"));
  // The next commander is bran, who wears nothing. The piece and score shown for gull must be
  // cleared, not left standing.
  Tap(page, "btnRight");
  EXPECT_FALSE(IsShown(page, "goHave"));
  EXPECT_EQ(TextOf(page, "goScore"), "0");
  page.Close();
  Frame();
  Frame();
  // He is not in the crew: his skill can be read all the same, but there is nothing of the
  // player's to share.
  CommanderUILogic::ShowCommanderInfo(kLuZhenhai, true, COMMANDER_VIEW_TYPE::Equip);
  Frame();
  Frame();
  EXPECT_TRUE(IsShown(page, "lblSkillName"));
  EXPECT_FALSE(IsShown(page, "ShareButton"));
}

TEST_F(Flagship, TheBookOfEquipmentStaysOpenAsNewsComeButNotForAnotherVisit) {
  auto& page = GetUI<CommanderUILogic>();
  const auto open = [&] {
    ShowCommanderInfo("gull", COMMANDER_VIEW_TYPE::EquipBag);
    Frame();
    Frame();
  };
  open();
  // The grid lies inside the view that scrolls, so the view is looked for among its parents.
  ScrollView& list = *GetUIGameObject(*page.GetGameObject(), "List/grdItems")->GetInParents<ScrollView>();
  const float start = list.Object().position.y;
  list.MoveRelative({0, 200, 0});
  Tap(page, "btnBook");
  // Another list is shown now, so it begins at its top and not where the bag had been scrolled to.
  EXPECT_EQ(list.Object().position.y, start);
  list.MoveRelative({0, 200, 0});
  // Stands for news from the server. The list is filled again, but the player keeps his place in
  // it.
  page.ReloadDatas();
  EXPECT_EQ(list.Object().position.y, start + 200);
  auto& grades = *GetUIComponet<PopupList>(*page.GetGameObject(), "plEquipGrade");
  grades.Set(grades.items[1]);
  // A filter changes what is listed, so here the list does go back to its start, while the book
  // stays open.
  EXPECT_EQ(list.Object().position.y, start);
  EXPECT_TRUE(IsShown(page, "btnBook/Chosen"));
  page.Close();
  Frame();
  Frame();
  open();
  EXPECT_FALSE(IsShown(page, "btnBook/Chosen"));
}

TEST_F(Flagship, WhomSomebodyElseShowsCanOnlyBeLookedAt) {
  // The shared text is a role and a kind of commander. 403 is bran's kind, which this player has
  // too, so the buttons are missing because he is being shown, not because he is not owned.
  SendToServerViewShare(room.role + "/403");
  Frame();
  Frame();
  const auto& info = GetUI<CommanderInfoUILogic>();
  ASSERT_TRUE(info.IsVisible());
  for (const char* own : {"UpgradeNode", "GetNode", "ShareButton"}) EXPECT_FALSE(IsShown(info, own)) << own;
}

TEST_F(Flagship, WhatIsRefusedChangesNothing) {
  auto& info = Info("gull", COMMANDER_VIEW_TYPE::UPGRADE);
  // The action is handed over as a whole, so that the request it causes meets SM_MEMBER_ERROR as
  // its answer.
  ExpectRefusal(*this, info, SM_MEMBER_ERROR, [&] { Tap(info, "UpgradeRankButton"); });
  info.Close();
  Frame();
  Frame();
  // Its result is not needed: the screen is the same object that info already refers to.
  Info("bran", COMMANDER_VIEW_TYPE::LEVELUP);
  ExpectRefusal(*this, info, SM_MEMBER_ERROR, [&] { Hold(CellOf(info, "ExpItemGrid", 1), 1.5f, true); });
  info.Close();
  Frame();
  CommanderInfoUILogic::ShowCommanderInfo(kLuZhenhai, true, COMMANDER_VIEW_TYPE::INFO);
  Frame();
  Frame();
  ExpectRefusal(*this, info, SM_MEMBER_ERROR, [&] {
    Tap(info, "GoButton");
    // The request goes out after the question is answered, so both steps belong to the refused
    // action.
    Answer();
  });
  CommanderBattleUILogic::ShowBattleList(2);
  Frame();
  Frame();
  auto& choice = GetUI<CommanderBattleUILogic>();
  ExpectRefusal(*this, choice, SM_MEMBER_ERROR, [&] { Tap(choice, "GoButton"); });
  CommanderEquipStarUpUILogic::OpenUI(Datas<CommanderEquips>().GetCommanderEquipInfo("first"));
  Frame();
  Frame();
  auto& stars = GetUI<CommanderEquipStarUpUILogic>();
  // Cell 1 is the anchor that nobody wears. With cell 0 a question would come first and no request
  // would be there to refuse.
  Tap(stars, "grdItems", 1);
  Tap(stars, "PlusButton");
  ExpectRefusal(*this, stars, SM_MEMBER_ERROR, [&] { Tap(stars, "btnStarUp"); });
}
