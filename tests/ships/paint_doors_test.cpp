// What lies beside the strip of the paint workshop: all paints at once, gifts, the showcase, inlays, other looks.
#include "core/doors/waiting.h"
#include "core/lookups/theme_paintings.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "events/paint_draws/PrintLuckDrawUILogic.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "ships/paints/ShipPaintActivityDisplayUILogic.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingShop.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/reminders.h"
#include "ui/reveals/ShipModel2DShow.h"
using namespace PROTO_SKIN;
using namespace PROTO_WARSHIP;

namespace {
constexpr std::uint32_t kSwift = 12009, kOld = 1001, kChanged = 1003, kSunsetOrange = 1006, kFinest = 1010;

struct PaintDoors : Lobby, testing::Test {
  PaintDoors() {
    OpenMetaData();
    // Puts off the recommendations and the question about the cost of inlays, which would
    // otherwise come between the tests and the screen. These marks outlive the fixture, so the
    // destructor takes them back.
    SetOffToday("PaintAD", true);
    SetOffToday("PaintingInlayCostTipsFlag", true);
    SetRank(30);
    Datas<Player>().PlayerVIPLevel = 2;
    room.Kept(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO).Currencys = {
        PROTO_ROLE::TCurrency{.CurrencyType = WARSHIP::ECurrencyType_Skin, .CurrencyNum = 2000}};
    room.Kept(SM_WARSHIP_LIST).Warships = {TWarshipData{.StdWarshipID = kSwift, .Rank = 1, .Equiped = 1}};
    // A paint has its own id and the id whose looks it shows. kOld and kFinest look like
    // themselves, while kChanged (1003) has taken the looks of 1004. Tests about looks depend on
    // that difference.
    room.Kept(SM_SKIN_LIST).skins = {TSkinData{.skin_std_id = kOld, .show_std_id = kOld},
                                     TSkinData{.skin_std_id = kChanged, .show_std_id = 1004},
                                     TSkinData{.skin_std_id = kFinest, .show_std_id = kFinest}};
    room.Kept(SM_SKIN_COLLECT_LIST).max_num = 20;
    room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends = {PROTO_FRIEND::TFriendData{
        .role_id = "7", .relation_type = PROTO_FRIEND::E_RELATION_TYPE_FRIEND, .name = "Mia"}};
    room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).flags = {PROTO_FRIEND::TFriendFlag{}};
    room.Tell(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO);
    room.Tell(SM_WARSHIP_LIST);
    room.Tell(SM_SKIN_LIST);
    room.Tell(PROTO_FRIEND::SM_FRIEND_LIST);
    // The ship is selected before the screen opens, and after the list that brings her: GetWarship
    // finds only ships the client has been told of.
    Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(kSwift));
    Open<ShipPaintingUILogic>();
    Frame();
    Frame();
  }
  ~PaintDoors() override {
    DepotShipController::DestoryDepotShipController();
    SetOffToday("PaintAD", false);
    SetOffToday("PaintingInlayCostTipsFlag", false);
  }
  // Replaces the whole role and not just two fields, so anything else that was set in it returns
  // to its default. Level and military rank are kept equal.
  void SetRank(std::uint32_t level) {
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = level, .MilitaryRank = level};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
  }
  static int Coins() { return GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Skin); }
  // Only for paints the player has: there is nothing to refer to for any other.
  static const TSkinData& Owned(std::uint32_t paint) { return *Datas<Skins>().GetSkinItemByID(paint); }
  static std::string NameOf(std::uint32_t paint) { return ToText(GetMetaData<StdPainting>(int(paint))->name); }
  // An inlay holds two properties: inlay_prop is the one in force, and rand_prop is the one drawn
  // but not yet decided on. An id of 0 means there is none.
  static Ref<TSkinInlayData> Inlaid(std::uint32_t place) {
    return Datas<Skins>().GetSkinInlayDataBySkinId(kFinest, place);
  }

  standin::LobbyHere server;
  standin::Room& room = server.room;
  // Taken while the members are built, before the constructor's body opens the screen. Tests rely
  // on it being the same screen after closing and opening again.
  ShipPaintingUILogic& screen = GetUI<ShipPaintingUILogic>();
};
}

TEST_F(PaintDoors, TheWindowShowsTheSameListAndClosesWithAChoice) {
  Touch(screen, "OpenSelectWnd");
  Frame();
  EXPECT_FALSE(IsShown(screen, "MainSub"));
  // Turns on the filter for owned paints, whatever the node is called. The three paints of the
  // fixture remain.
  GetUIComponet<Toggle>(*screen.GetGameObject(), "OpenNoOwnButton")->HearClick();
  EXPECT_TRUE(screen.Filter().isOwned);
  EXPECT_EQ(screen.Paints().size(), 3u);
  const SceneObject& chosen = CellOf(screen, "OpenPaintingGrid", screen.PlaceOfChosen());
  EXPECT_TRUE(GetUIGameObject(chosen, "HightlightSprite")->IsActive());
  // One touch both chooses the paint and closes the window, so the main part is back without a
  // further button.
  Touch(&CellOf(screen, "OpenPaintingGrid", 1));
  EXPECT_TRUE(IsShown(screen, "MainSub"));
  EXPECT_EQ(TextOf(screen, "PaintName"), ToText(screen.Paints()[1]->name));
}

TEST_F(PaintDoors, RecommendedPaintsAreTriedOnOneAfterAnother) {
  SetOffToday("PaintAD", false);
  GamePrefs::SetStringValue(PrefsType_Function_Preview, "");
  // Works on a copy of the row, changes one field and sets it back whole, so the other columns
  // keep their values.
  StdFunctionUnlock workshop = *GetMetaData<StdFunctionUnlock>(int(FunctionPreviewHelper::TuZhuang));
  workshop.isShowPreview = 0;   // other tables needn't introduce it
  SetMetaData(workshop);
  // The second visit shows that turning to the ordinary list is no request to hide the
  // recommendations for the day: they must be there again.
  for (int visit = 0; visit < 2; ++visit) {
    screen.Close();
    Frame();
    Open<ShipPaintingUILogic>();
    Pass(0.5f);
    ASSERT_TRUE(IsShown(screen, "AdSub"));
    for (const int pick : {0, 1}) {
      SceneObject& card = CellOf(screen, "JianZhangGrid", pick);
      Touch(&card);
      Pass(0.2f);
      // The name beside the ship has to follow each card, while the recommendations stay open for
      // the next one.
      EXPECT_EQ(TextOf(screen, "ShipInfoPart/PaintName"), GetUIComponet<Label>(card, "SubPaintName")->text);
      EXPECT_TRUE(IsShown(screen, "AdSub"));
    }
    GetUIComponet<Toggle>(*screen.GetGameObject(), "OpFlagButton")->HearClick();
    Pass(0.5f);
    EXPECT_TRUE(IsShown(screen, "PaintingGrid") && !IsShown(screen, "AdSub")) << "he looks for himself";
  }
}

TEST_F(PaintDoors, AFriendGetsAPaint) {
  const std::uint32_t gift = 1005;
  screen.OnClickPainting(int(gift));
  Touch(screen, "CommonPaintObj/BuyButton");
  Touch(screen, "BuyItem3/GiveButton");
  Touch(screen, "InviteButton");
  // Without a friend the touch only brings a message. The window stays open, and the same button
  // is used again below.
  EXPECT_EQ(Toasts().size(), 1u) << "nobody is chosen";
  Touch(&CellOf(screen, "FriendGrid", 0));
  // A redraw between choosing and inviting must not lose the chosen friend.
  GameManager::UIManager().Reflesh();   // other news
  Touch(screen, "InviteButton");
  EXPECT_EQ(TextOf(screen, "BeGiveName"), "Mia");
  const int before = Coins();
  Touch(screen, "ConfirmButton");
  // The price is that of the third offer, the one whose gift button was touched.
  EXPECT_EQ(Coins(), before - GetMetaData<StdPainting>(int(gift))->money_num_3);
  // The paint has to arrive in the friend's list on the server and, as the next check shows, not
  // in the giver's own.
  EXPECT_EQ(room.To("7").Kept(SM_SKIN_LIST).skins.size(), 1u);
  EXPECT_FALSE(Datas<Skins>().GetSkinItemByID(gift));
  EXPECT_FALSE(screen.GetSubTopUI());
}

TEST_F(PaintDoors, TheShowcaseKeepsFavouritesAndLeadsBackToWhatIsSoldHere) {
  Touch(screen, "ActivityDisplay");
  auto& showcase = static_cast<ShipPaintActivityDisplayUILogic&>(*screen.GetSubTopUI());
  showcase.OnClickPaintItem(int(kSunsetOrange));
  Touch(screen, "CollectButton");
  // The 20 is the limit which the fixture gave the server's list of favourites.
  EXPECT_EQ(TextOf(screen, "MyCollectMaxLabel"), "1/20");
  Touch(screen, "MyCollectButton");
  EXPECT_EQ(TextOf(showcase, "PaintName"), NameOf(kSunsetOrange));
  // Closes the showcase and chooses in the workshop the paint that was on show, so the player can
  // buy what he was looking at.
  Touch(screen, "GetButton");
  EXPECT_FALSE(screen.GetSubTopUI());
  EXPECT_EQ(TextOf(screen, "CommonPaintObj/PaintName"), NameOf(kSunsetOrange));
}

TEST_F(PaintDoors, APaintThatIsOnlyDrawnLeadsToTheWorkshopThatHasIt) {
  constexpr int kOfAShip = 1501;
  screen.Choose(*GetMetaData<StdPainting>(kOfAShip));
  Frame();
  Touch(screen, "ActivityBuyLabel");
  Pass(0.5f);
  EXPECT_EQ(TextOf(GetUI<PrintLuckDrawUILogic>(), "ShopName"), ToText(GetMetaData<StdPaintingShop>(2)->name));
}

TEST_F(PaintDoors, HiddenKindsAreKeptWhenTheyAreConfirmed) {
  // A touch turns a kind over: shown becomes hidden, and hidden becomes shown.
  const auto hide = [&](int place) { Touch(&CellOf(screen, "grdGrid", place)); };
  Touch(screen, "Setting");
  hide(1);
  hide(3);
  Touch(screen, "btnClosePanel");
  // Closing without confirming throws the two choices away.
  EXPECT_EQ(Datas<Skins>().PaintingResult, 0);
  Touch(screen, "Setting");
  // The same two touches again. Had the choices from before lingered in the window, these would
  // turn them back and the result would be 0.
  hide(1);
  hide(3);
  Touch(screen, "btnOk");
  // The result has one bit for each hidden kind, set at the kind's own number and not at its place
  // in the grid.
  EXPECT_EQ(Datas<Skins>().PaintingResult, 1 << Paint_Paint | 1 << Paint_Decal);
  Touch(screen, "Setting");
  // The first cell stands for all kinds at once: with this touch everything is hidden, even the
  // kind at place 2, which nobody had touched. Touching that one then shows it again, so no longer
  // all are hidden.
  hide(0);
  EXPECT_TRUE(GameUtil::AllPaintingHide());
  hide(2);
  EXPECT_FALSE(GameUtil::AllPaintingHide());
}

TEST_F(PaintDoors, AnInlayIsDrawnKeptRefusedAndRaised) {
  screen.OnClickPainting(int(kFinest));
  Touch(screen, "BtnPaintInlay");
  EXPECT_EQ(TextOf(screen, "BtnSeniorInlay/LblCostNum"), "x900");
  EXPECT_EQ(TextOf(screen, "BtnSeniorInlay/LblLastCostNum"), "x720");
  Touch(screen, "BtnSeniorInlay");
  // The lower of the two prices is what is paid: 2000 - 720 leaves 1280. Raising the level below
  // takes 50 more and leaves 1230.
  EXPECT_EQ(Coins(), 2000 - 720);
  const auto drawn = Inlaid(0)->rand_prop->id;
  ASSERT_NE(drawn, 0u);
  // Confirms without touching either property, so the choice must already lie on the drawn one.
  Touch(screen, "PnlInlayProChoose/BtnConfirm");   // the new one, since nothing was there
  EXPECT_EQ(Inlaid(0)->inlay_prop->id, drawn);

  Touch(screen, "BtnInlayUpLevel");
  EXPECT_EQ(Inlaid(0)->inlay_prop->lv, 2u);
  EXPECT_EQ(Coins(), 2000 - 720 - 50);

  // Draws again while an inlay is in force. Choosing the old one must clear what was drawn, or the
  // next draw would be held up by an open decision.
  Touch(screen, "BtnOrdinaryInlay");
  Touch(screen, "InlaidProperty/BtnSelectProFlag");
  Touch(screen, "PnlInlayProChoose/BtnConfirm");
  EXPECT_EQ(Inlaid(0)->inlay_prop->id, drawn) << "refused: the old one stays";
  EXPECT_EQ(Inlaid(0)->rand_prop->id, 0u);

  Touch(screen, "BtnOrdinaryInlay");
  const auto better = Inlaid(0)->rand_prop->id;
  Touch(screen, "NewProperty/BtnSelectProFlag");
  // A redraw must not move the choice back to the old property before it is confirmed.
  GameManager::UIManager().Reflesh();   // other news
  Touch(screen, "PnlInlayProChoose/BtnConfirm");
  EXPECT_EQ(Inlaid(0)->inlay_prop->id, better) << "he has chosen the new one";
  EXPECT_EQ(Inlaid(0)->rand_prop->id, 0u);
  // Raises the new property to level 2, so that the last step has a level to lose.
  Touch(screen, "BtnInlayUpLevel");

  // Changes the server's own record so that the drawn property equals the one in force, but at
  // level 1, and then tells the client. Chance would seldom bring this case. Taking over the drawn
  // one as it is would lower the level from 2 to 1.
  const auto kept = room.Kept(SM_SKIN_INLAY_LIST).skin_inlays[0];
  kept->rand_prop = TInlayProp{.id = better, .lv = 1};
  room.Send(SM_SKIN_INLAY_UPDATE, {.skin_inlay = kept});
  Touch(screen, "PnlInlayProChoose/BtnConfirm");
  EXPECT_EQ(Inlaid(0)->inlay_prop->lv, 2u) << "the same was drawn again: what he has paid for its levels stays";
}

TEST_F(PaintDoors, PaintsAreInlaidOneAfterAnotherAndNoPaidDrawIsLost) {
  // Adds a second paint that takes inlays. The player now has four, of which the workshop for
  // inlays may list only this one and kFinest.
  room.Kept(SM_SKIN_LIST).skins.push_back(TSkinData{.skin_std_id = 1011, .show_std_id = 1011});
  room.Tell(SM_SKIN_LIST);
  screen.OnClickPainting(int(kFinest));
  Touch(screen, "BtnPaintInlay");
  // A copy, so the loop keeps to the same two paints even if the screen builds its list anew after
  // an inlay.
  const auto paints = screen.Paints();
  ASSERT_EQ(paints.size(), 2u) << "only his own, and only those that take inlays";
  EXPECT_FALSE(IsShown(screen, "SelectShipButton"));
  for (int i = 0; i < 2; ++i) {
    const auto skin = std::uint32_t(paints[i]->id);
    Touch(&CellOf(screen, "PaintingGrid", i));
    Frame();
    Touch(screen, "BtnOrdinaryInlay");
    Frame();
    EXPECT_FALSE(IsShown(screen, "InlaidProperty")) << "nothing was there to be kept";
    // The choice lies two windows deep, over the inlay window. Closing it decides nothing, so the
    // drawn property remains waiting.
    screen.GetSubTopUI()->GetSubTopUI()->OnClose();
    Frame();   // the back key puts the choice off
    const int paid = Coins();
    // This touch must bring back the open choice instead of drawing again, so the coins stay as
    // they are until it is confirmed.
    Touch(screen, "BtnOrdinaryInlay");
    Frame();
    EXPECT_EQ(Coins(), paid) << "first he decides on what he has paid for";
    Touch(screen, "PnlInlayProChoose/BtnConfirm");
    Frame();
    EXPECT_NE(Datas<Skins>().GetSkinInlayDataBySkinId(skin, 0)->inlay_prop->id, 0u);
  }
  Touch(screen, "BtnClose");
  Frame();
  EXPECT_NE(GetUIComponet<Label>(CellOf(screen, "grdPaintInlay", 0), "ValueLabel")->text, "...");
  // With the inlay window closed, the list goes back from the two paints to the full offer, and
  // the button for choosing ships returns.
  EXPECT_GT(screen.Paints().size(), 20u);
  EXPECT_TRUE(IsShown(screen, "SelectShipButton"));
}

TEST_F(PaintDoors, ATouchTooManyWhileTheServerIsSlowPaysForNoSecondInlay) {
  screen.OnClickPainting(int(kFinest));
  Touch(screen, "BtnPaintInlay");
  List<std::function<void()>> asked;
  gLink.hideWaiting = HideWaitingUI;
  // Stores each request instead of answering it. The old send is copied into answer before the new
  // one takes its place, so calling it doesn't come back here. The stored call copies the command
  // and the body too, since body is only a reference and may be gone when the answer is given.
  gLink.send = [&asked, answer = gLink.send](Command command, const std::string& body) {
    asked.push_back([=] { answer(command, body); });
  };
  for (int i = 0; i < 2; ++i) Touch(screen, "BtnOrdinaryInlay");
  // The first request is still unanswered, so the second touch must send nothing. Only then is the
  // answer let through.
  ASSERT_EQ(asked.size(), 1u);
  asked[0]();
  EXPECT_FALSE(IsWaitingUIVisible());
  EXPECT_NE(Inlaid(0)->rand_prop->id, 0u);
}

TEST_F(PaintDoors, APaintTakesTheLooksOfAnotherFromRank22On) {
  // Rank 21 is one too low: the touch brings a message and the list keeps its purpose.
  SetRank(21);
  Touch(screen, "OpFantasticButton");
  EXPECT_EQ(screen.Filter().purpose, PaintFilter::ToWear);
  EXPECT_EQ(Toasts().size(), 1u);
  SetRank(22);
  Touch(screen, "OpFantasticButton");
  Touch(screen, "SecondWaiGuan");
  // The second message in all, after the one about the rank.
  EXPECT_EQ(Toasts().size(), 2u) << "first the one that changes";
  screen.OnClickPainting(int(kOld));
  Touch(screen, "SecondWaiGuan");
  // Of the three owned paints, kOld is the one being changed and kChanged already wears other
  // looks, so only kFinest is left.
  ASSERT_EQ(screen.Paints().size(), 1u) << "neither itself nor one that has changed";
  screen.OnClickPainting(int(kFinest));
  Touch(screen, "FantasticButton");
  Touch(screen, "FantasticSub/Button");
  Frame();
  Frame();
  // The two frames before let the question about the change come up. It must be on top when its
  // button is touched.
  Touch(*GameManager::UIManager().GetTopUI(), "OKButton");
  Pass(0.5f);
  EXPECT_EQ(Owned(kOld).show_std_id, kFinest);
  // The price belongs to the paint that changes, not to the one whose looks it takes.
  EXPECT_EQ(Coins(), 2000 - GetMetaData<StdPainting>(int(kOld))->currency_num);
}

TEST_F(PaintDoors, WhatIsChosenStaysUnderAnotherPageUntilTheNextVisit) {
  const auto isChosen = [&](std::uint32_t paint) { return TextOf(screen, "ShipInfoPart/PaintName") == NameOf(paint); };
  // Closes whatever lies on top: the first time the settings page, the second time the workshop
  // itself.
  const auto close = [this] {
    GameManager::UIManager().PopUIPlugin();
    Pass(0.5f);
  };
  screen.OnClickPainting(int(kFinest));
  OpenByName("SettingLogic");
  Pass(0.5f);
  ASSERT_FALSE(screen.IsVisible());
  close();
  EXPECT_TRUE(isChosen(kFinest));
  Touch(screen, "SelectShipButton");
  Touch(screen, "OpFantasticButton");
  EXPECT_EQ(screen.Filter().purpose, PaintFilter::ToKeep);
  Touch(screen, "SelectShipButton");
  close();
  // A new visit begins afresh, to wear paints and without the list of ships, although the workshop
  // was left with other settings.
  Open<ShipPaintingUILogic>();
  Pass(0.5f);
  EXPECT_EQ(screen.Filter().purpose, PaintFilter::ToWear);
  EXPECT_FALSE(screen.ListsShips());
}

TEST_F(PaintDoors, ListsShowAShipInWhatSheWears) {
  const auto swift = Datas<Warships>().GetWarship(kSwift);
  swift->Warship->Skins = {kChanged};
  Texture& picture = Scene().NewObject("picture").Add<Texture>();
  SetShipPicture(*swift, picture);
  // The picture is named after the ship and the looks she shows: 1004, not the paint 1003 that she
  // wears.
  EXPECT_TRUE(picture.path.ends_with("/12009_1004")) << picture.path;
}

TEST_F(PaintDoors, WhatWasWonIsShownAliveOneThingAtATime) {
  SceneObject& stage = Scene().NewObject("stage");
  const auto ship = ShipModel2DShow::ShowModel(ModelType::Ship, kSwift, stage, {kSunsetOrange});
  EXPECT_TRUE(ship->Get<Texture>()->path.ends_with("_1006")) << ship->Get<Texture>()->path;
  const auto torpedo = ShipModel2DShow::ShowModel(ModelType::Paint, 6001, stage);
  Pass(0.1f);
  // The stage holds one model at a time, so showing the second removes the first and empties the
  // reference to it.
  EXPECT_FALSE(ship);
  const float before = torpedo->position.x;
  Pass(0.5f);
  EXPECT_GT(torpedo->position.x, before) << "it runs";
  // An id that gives no model returns nothing, but the stage is still cleared: the torpedo is gone
  // too.
  EXPECT_FALSE(ShipModel2DShow::ShowModel(ModelType::Paint, 1, stage));
  EXPECT_FALSE(torpedo);
}
