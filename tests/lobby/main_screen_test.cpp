// The lobby's main screen, from the server's messages to what the player sees and may open.
#include "tests/fixtures/lobby.h"

#include <malloc.h>

#include "core/device/game_prefs.h"
#include "core/doors/lobby.h"
#include "core/text/server_time.h"
#include "data/global/activities/beginners.h"
#include "data/global/market/munition_store.h"
#include "data/global/player/buff_items.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/player/tasks.h"
#include "data/global/player/whole_datas.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/shops/gifts.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "guide/GuideConversationUILogic.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/level_up/MilitaryRankLeveUpUILogic.h"
#include "lobby/level_up/NavalPortsLevelUpUILogic.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_RATEMANAGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "settings/SettingLogic.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdCollectionLevel.h"
#include "tables/StdFestival.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Buff.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLevelupPack.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"
#include "tables/StdSteps.h"
#include "tables/StdWarship.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/rewards.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/light.h"
using namespace PROTO_ROLE;

namespace {
// Feeds the lobby with server messages and reads back its labels, toasts and open screens. The
// constructor sets the texts, table rows and role that the tests build on, and the destructor
// clears the showcase ship and the remembered ship, which are kept outside the fixture. Shown
// opens the lobby and gives it two frames before it is read. Tests of waiting announcements raise
// the news first, then call UpdateLobbyPopUps themselves and pass time for a screen to open or
// close.
struct MainScreen : Lobby, testing::Test {
  MainScreen() {
    Datas<Servers>().ServerVersionInfo = PROTO_ROOM_MAIN::TSM_READY{.version = "1.0.0"};
    SetLocalText("ID_Info_GainMoney", "Gold +{0}");
    SetLocalText("ID_Info_Exp", "Experience +{0}");
    SetLocalText("ID_LockFunc_Level_Militray", "From {0} on");
    SetLocalText("ID_Ensign", "Ensign");
    SetLocalText("ID_Captain", "Captain");
    SetMetaData(StdItem_Stuff{.id = 2104});
    // In these rows lvexp is the experience at which a level or rank starts. Level 3 starts at
    // 1000, so Exp 300 makes 1300 in all; rank 10 starts at 1200 and takes 400, so the player has
    // 100 of 400. Rank 11 follows at 1600. Change one of these numbers and the others have to
    // follow.
    SetMetaData(StdRoleInfo{.level = 3, .lvup_exp = 700, .stamina_max = 240, .lvup_stamina_give = 70, .lvexp = 1000});
    SetMetaData(StdRoleRank{.rank = 10, .exp = 400, .lvexp = 1200, .rankname = {"ID_Ensign"}});
    SetMetaData(StdRoleRank{.rank = 11, .exp = 500, .lvexp = 1600, .rankname = {"ID_Captain"}});
    SetMetaData(
        StdFunctionUnlock{.ID = FunctionPreviewHelper::ChengYuan, .isOpen = 1, .unlockLevel = 11, .isDefaultShow = 1});
    // Without isDefaultShow this button stays hidden until rank 11, while the one above shows as
    // locked.
    SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::Pet, .isOpen = 1, .unlockLevel = 11});
    Datas<Servers>().ServerVersionInfo = PROTO_ROOM_MAIN::TSM_READY{.version = "1.0.0"};
    Receive(SM_ROLE_INFO,
            {.RoleInfo = TcltRoleInfo{.Name = "Mara", .Level = 3, .Exp = 300, .Gold = 12345, .MilitaryRank = 10}});
  }
  ~MainScreen() override {
    DepotShipController::DestoryDepotShipController();
    GamePrefs::ClearKey(PrefsType_PlayerSelectShipID);
  }
  DepotMainUILogic& Shown() {
    OpenLobbyScreens();
    Frame();
    Frame();
    return GetUI<DepotMainUILogic>();
  }
  // Lets a role log in and returns whether a promotion is still to be told. The flag is cleared
  // first, so a true can only come from this login and not from an earlier message.
  bool TellsPromotionAtLogin(const char* id, std::uint32_t rank) {
    Datas<Player>().MMilitaryRankLevelUp = false;
    Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Id = id, .Level = 1, .MilitaryRank = rank}});
    return Datas<Player>().MMilitaryRankLevelUp;
  }
};
}

TEST_F(MainScreen, ShowsThePlayerAndFollowsTheServer) {
  auto& lobby = Shown();
  EXPECT_EQ(TextOf(lobby, "UserNameLabel"), "Mara");
  EXPECT_EQ(TextOf(lobby, "RankName"), "Ensign");
  EXPECT_EQ(TextOf(lobby, "JunGangExp/Title"), "100/400");
  // Digits are grouped by four, so 12345 reads 1,2345.
  EXPECT_EQ(TextOf(lobby, "UserGold/Label"), "1,2345");
  Receive(SM_GOLD, {.gold = 12445});
  Receive(SM_EXP, {.exp = 350});
  EXPECT_EQ(TextOf(lobby, "UserGold/Label"), "1,2445");
  // 1000 + 350 - 1200 = 150, and 150 of 400 fills the bar to 0.375.
  EXPECT_EQ(TextOf(lobby, "JunGangExp/Title"), "150/400");
  EXPECT_FLOAT_EQ(GetUIComponet<ProgressBar>(*lobby.GetGameObject(), "ExpProgressBar")->Value(), 0.375f);
  // The messages carry new totals and the toasts tell the differences: 12445 - 12345 = 100 and 350
  // - 300 = 50.
  EXPECT_EQ(Toasts(), (List<std::string>{"Gold +100", "Experience +50"}));
  // Without version info the label leaves the ranks aside and shows Exp as it is, against the
  // lvup_exp of level 3.
  Datas<Servers>().ServerVersionInfo = nullptr;
  lobby.ReloadDatas();
  EXPECT_EQ(TextOf(lobby, "JunGangExp/Title"), "350/700") << "the first servers know levels only";
}

TEST_F(MainScreen, ARankOpensFeatures) {
  auto& lobby = Shown();
  EXPECT_FALSE(IsShown(lobby, "PetButton"));
  Touch(lobby, "MemberButton");   // shown while it is locked
  // The unlockLevel of 11 is read as a rank, so the note names rank 11.
  EXPECT_EQ(TextOf(lobby, "UnlockNote/Note"), "From Captain on");
  Receive(SM_UPDATE_MILITARY_RANK, {.new_rank = 11});
  // No reload is asked for: the message alone has to change the open screen.
  EXPECT_TRUE(IsShown(lobby, "PetButton"));
  EXPECT_TRUE(Datas<Player>().MMilitaryRankLevelUp);
  EXPECT_EQ(TextOf(lobby, "RankName"), "Captain");
}

TEST_F(MainScreen, APortThatRisesByTwoLevelsTellsWhatBothBring) {
  SetMetaData(StdRoleInfo{.level = 4, .stamina_max = 260, .lvup_stamina_give = 80});
  SetMetaData(StdRoleInfo{.level = 5, .stamina_max = 300, .lvup_stamina_give = 90});
  SetLocalText("ID_Info_LvupSstaminaGive", "Fuel +{0}");
  Receive(SM_LEVEL, {.level = 5});
  // The gifts of levels 4 and 5 are added, 80 + 90 = 170, and told in one toast, not in one for
  // each level. The ceiling is not a sum: it goes from the 240 of level 3 to the 300 of level 5.
  EXPECT_EQ(std::ranges::count(Toasts(), "Fuel +170"), 1);
  auto& screen = Open<NavalPortsLevelUpUILogic>();
  screen.ReloadDatas();
  EXPECT_EQ(TextOf(screen, "LockOilTop/Value"), "240→300");
  EXPECT_EQ(TextOf(screen, "LockOilBack/Value"), "+170");
}

TEST_F(MainScreen, APromotionWaitsForWhoLeavesBeforeHeHasReadOfIt) {
  // The id is the same at each login, so that what has been told is remembered for one and the
  // same player.
  const auto login = [this](std::uint32_t rank) { return TellsPromotionAtLogin("leaver", rank); };
  // The first login at rank 3 has nothing to tell; rank 3 becomes the one that he is taken to
  // know.
  EXPECT_FALSE(login(3));
  Receive(SM_UPDATE_MILITARY_RANK, {.new_rank = 5});
  EXPECT_TRUE(login(5));
  EXPECT_EQ(ToldRank(), 3) << "all later ones are still to be told";
  // Closing the screen is what counts as having read. Until then a new login at rank 5 raises the
  // flag again.
  GetUI<MilitaryRankLeveUpUILogic>().OnClose();
  EXPECT_FALSE(login(5));
}

TEST_F(MainScreen, AGamepadsYLeadsWhereTheGoldenButtonLeads) {
  SetMetaData(StdWarship{.id = 1, .type = 2});
  auto& lobby = Shown();
  Receive(PROTO_WARSHIP::SM_WARSHIP_LIST,
          {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 1, .Rank = 1, .Equiped = 1}}});
  Pass(1);
  SceneObject& cover = lobby.GetGameObject()->NewChild("Cover");
  cover.Add<BoxCollider>().size = {3000, 2000, 0};
  // Called for its effect alone: the connector has to exist before the pad's buttons can lead
  // anywhere.
  InputUIConnector::Instance();
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  // Starts from an empty state, so that the button really goes down, then releases it and returns
  // the id of the screen on top half a second later.
  const auto press = [&] {   // the page that it opens
    pad.Update({});
    Pass(0.6f);   // he has seen the lobby
    pad.Update({.buttons = {false, false, false, true}});
    pad.Update({});
    Pass(0.5f);
    return GameManager::UIManager().GetTopUI()->GetUIID();
  };
  const auto battles = [this] { return CountSent(PROTO_MATCH::CM_ROOM_MATCH_ENTER); };
  EXPECT_EQ(press(), "DepotMainUILogic") << "something lies over the button";
  cover.SetActive(false);
  // Without fuel the press ends at a tip and no request for a battle is sent. With 100 fuel the
  // same press sends one.
  EXPECT_EQ(press(), "EngeryTipUILogic");
  CloseByName("EngeryTipUILogic");
  EXPECT_EQ(battles(), 0);
  Receive(PROTO_STAMINA::SM_STAMINA, {.Value = 100});
  press();
  EXPECT_EQ(battles(), 1);
  Receive(PROTO_CLIENT_TEAM::SM_TEAM_INFO, {.MemberInfo = {PROTO_CLIENT_TEAM::TMemberInfo{}}});
  Pass(0.5f);
  // The team's screen has to be away before the press, or finding it on top would prove nothing.
  CloseByName("TeamMainUILogic");
  EXPECT_EQ(press(), "TeamMainUILogic");
  // In a team the button leads to the team's screen only, so the count of requests stays at 1.
  EXPECT_EQ(battles(), 1);
}

TEST_F(MainScreen, ArrowsStayInAnOpenPanel) {
  auto& lobby = Shown();
  const SceneObject& panel = *GetUIGameObject(*lobby.GetGameObject(), "MorePanel");
  Touch(lobby, "SwitchButton");
  Pass(1);
  PointerMoved(0, PlaceOnScreen(*GetUIGameObject(*lobby.GetGameObject(), "SwitchButton")));
  for (const glm::vec2 way : {glm::vec2(0, -1), {-1, 0}, {0, -1}, {0, -1}, {1, 0}, {1, 0}}) {
    gLight.Move(way);
    // Checked after every step, so that a focus which leaves the panel and comes back is noticed
    // too.
    EXPECT_TRUE(gKeyFocus->IsBelow(panel)) << gKeyFocus->name;
  }
}

TEST_F(MainScreen, AHighMenuLiesOverWhatItReaches) {
  auto& lobby = Shown();
  Touch(lobby, "SwitchButton");
  const SceneObject& menu = *GetUIGameObject(*lobby.GetGameObject(), "MorePanel");
  GetUIComponet<Sprite>(menu, "MoreGround")->height = 500;   // many events at once
  const SceneObject& battle = *GetUIGameObject(*lobby.GetGameObject(), "PlayButton");
  // ObjectAt tells what a touch at the battle button's place would hit. It has to be a part of the
  // menu, although the button lies at the same spot.
  EXPECT_TRUE(ObjectAt(PlaceOnScreen(battle))->IsBelow(menu));
}

TEST_F(MainScreen, TheMenuStaysClosedBelowTheAdjutantsWords) {
  auto& lobby = Shown();
  Touch(lobby, "SwitchButton");
  EXPECT_TRUE(IsShown(lobby, "MorePanel"));
  auto& words = GetUI<GuideConversationUILogic>();
  words.Expect(GetUIGameObject(*lobby.GetGameObject(), "TaskChainTips"));   // all else stays bright, and can be touched
  SetMetaData(StdSteps{.StepsID = 1});
  Open<GuideConversationUILogic>(GetMetaData<StdSteps>(1));
  Pass(0.5f);
  EXPECT_FALSE(IsShown(lobby, "MorePanel"));
  // This one touch has to end her words and still leave the menu closed, although the same button
  // opened it before.
  Touch(lobby, "SwitchButton");
  Pass(0.5f);
  EXPECT_TRUE(words.IsOver());
  EXPECT_FALSE(IsShown(lobby, "MorePanel"));
}

TEST_F(MainScreen, AButtonOpensItsScreen) {
  Touch(Shown(), "StorageButton");
  Frame();
  Frame();
  EXPECT_TRUE(GetUI<StorageUILogic>().IsVisible());
}

TEST_F(MainScreen, TheBackKeyLeavesTheSettingsAsAWhole) {
  Touch(Shown(), "SettingButton");
  Pass(0.5f);
  EXPECT_TRUE(GetUI<SettingLogic>().IsVisible());
  // One step back must take away the settings with all that belongs to them, not just the part on
  // top.
  GameManager::UIManager().BackUI();
  Pass(1);
  EXPECT_FALSE(GetUI<SettingLogic>().IsVisible());
}

TEST_F(MainScreen, AFoldedColumnStillTellsOfNews) {
  auto& lobby = Shown();
  const auto tasks = [&] { return GetUIGameObject(*lobby.GetGameObject(), "ShowTaskButton")->WorldPosition().x; };
  const float before = tasks();
  Datas<Tasks>().MTaskInfos[ETaskType_Everyday] = {
      PROTO_TASK::TTaskInfo{.taskid = 1, .status = PROTO_TASK::ETaskStatus_waitReward}};
  // The task was put straight into the data without a message, so the screen needs a moment to
  // notice it.
  Pass(1.1f);
  // While the column is open, the fold button has no point of its own. It gets one only when the
  // column is folded, and loses it when the column comes back.
  EXPECT_FALSE(IsShown(lobby, "SwitchCiBtn/RedPoint"));
  Touch(lobby, "SwitchCiBtn");
  Pass(0.3f);
  EXPECT_LT(tasks(), before - 100);
  EXPECT_TRUE(IsShown(lobby, "SwitchCiBtn/RedPoint"));
  Touch(lobby, "SwitchCiBtn");
  Pass(0.3f);
  // An exact comparison, so that folding and unfolding can't let the column drift.
  EXPECT_EQ(tasks(), before);
  EXPECT_FALSE(IsShown(lobby, "SwitchCiBtn/RedPoint"));
}

TEST_F(MainScreen, APromotionIsShownOnceNothingElseIs) {
  SetLocalText("ID_Chest", "Chest");
  SetLocalText("ID_ID_MilitaryRankLevelUp_Supply", "Supplies");
  SetLocalText("ID_MilitaryRankLevelUp_MaxRank", "The top");
  SetMetaData(StdItem_Stuff{.id = 70, .item_name = {"ID_Chest"}});
  // Rank 99 has no rank after it in the table, so the screen tells of the top where the next
  // reward would stand.
  SetMetaData(StdRoleRank{.rank = 99, .itemid1 = 70, .count1 = 3, .rankname = {"ID_Captain"}});
  Shown();
  // His rank and the rank he has been told of are both 98, so only the reward of rank 99, three
  // chests, is listed.
  Datas<Player>().PlayerInfo->MilitaryRank = 98;
  RememberToldRank(98);
  Receive(SM_UPDATE_MILITARY_RANK, {.new_rank = 99});
  Open<StorageUILogic>();
  Frame();
  Frame();
  // The storage is in front, so this call must not show the promotion, but must not lose it
  // either: the call after the storage has closed still has to find it.
  UpdateLobbyPopUps();
  Frame();
  Frame();
  EXPECT_FALSE(GetUI<MilitaryRankLeveUpUILogic>().IsVisible());
  GetUI<StorageUILogic>().Close();
  Pass(1);
  UpdateLobbyPopUps();
  Frame();
  Frame();
  auto& promotion = GetUI<MilitaryRankLeveUpUILogic>();
  EXPECT_EQ(TextOf(promotion, "RankLabel"), "Captain");
  EXPECT_EQ(TextOf(promotion, "BoxTextLabel"), "Supplies");
  EXPECT_EQ(TextsOf(promotion, "lblName") + " " + TextsOf(promotion, "lblNumber"), "Chest 3");
  EXPECT_EQ(TextOf(promotion, "NextRewardLabel"), "The top");
  EXPECT_FALSE(Datas<Player>().MMilitaryRankLevelUp);

  // The parts of her speech are divided by bars, and the last part is what the Description label
  // shows.
  SetMetaData(StdLevelupPack{.id = 99, .rank = 99, .wendrell = {"Ann|guide_cheer||A present!"}});
  // The pack expires at 4'000'000'000 and the server's time is set to 2'000'000'000, so it can
  // still be offered.
  Datas<Gifts>().NowLevelUpPackData = PROTO_LEVELUP_PACK::TPack{.ID = 99, .ExpireTime = 4'000'000'000};
  SetServerTime(2'000'000'000);   // his first week is over
  // Closing the promotion is enough to bring on the next screens, without UpdateLobbyPopUps: first
  // the guide's words, then the pack after her button.
  promotion.OnClose();
  Pass(1.1f);
  const UIBase& guide = *UIByName("RankGuideUILogic");
  EXPECT_EQ(TextsOf(guide, "Description"), "A present!");
  EXPECT_FALSE(IsOpenByName("RankPromotionPackUILogic")) << "she speaks first";
  // The dealer's flag serves as a probe, because UpdateLobbyPopUps clears it when it shows his
  // question. If it is still set, nothing was opened. The exchange also takes it back, so that his
  // question can't come up later in this test.
  Datas<MunitionStore>().ExtaMunitionStoreGet = true;
  UpdateLobbyPopUps();
  EXPECT_TRUE(std::exchange(Datas<MunitionStore>().ExtaMunitionStoreGet, false)) << "nothing opens below her words";
  Touch(guide, "NextButton");
  Pass(0.5f);
  EXPECT_TRUE(IsOpenByName("RankPromotionPackUILogic"));
}

TEST_F(MainScreen, AReportThatALostLineHasDelayedIsReadOnce) {
  Shown();
  Receive(PROTO_MATCH::SM_ROOM_BATTLE_REPORT, {.WinCamp = 1});
  // In the second round the report has already been read, so the same call must open nothing.
  for (const bool isNews : {true, false}) {
    UpdateLobbyPopUps();
    Pass(1);
    EXPECT_EQ(IsOpenByName("BattleReportUILogic"), isNews);
    if (isNews) GameManager::UIManager().GetTopUI()->OnClose();
    Pass(1);
  }
}

TEST_F(MainScreen, AllThatSeveralRanksHaveBroughtIsTold) {
  SetLocalText("ID_Gold", "Gold");
  SetLocalText("ID_Chest", "Chest");
  SetLocalText("ID_Skills", "Skills");
  SetLocalText("ID_Crew", "Crew");
  SetMetaData(StdItem_Stuff{.id = 70, .item_name = {"ID_Gold"}});
  SetMetaData(StdItem_Stuff{.id = 71, .item_name = {"ID_Chest"}});
  // He already has rank 96, so its one gold must not be counted. Ranks 97 and 98 bring 3 + 4 = 7
  // gold, and rank 98 adds one chest.
  SetMetaData(StdRoleRank{.rank = 96, .itemid1 = 70, .count1 = 1});
  SetMetaData(StdRoleRank{.rank = 97, .itemid1 = 70, .count1 = 3});
  SetMetaData(StdRoleRank{.rank = 98, .itemid1 = 70, .count1 = 4, .itemid2 = 71, .count2 = 1});
  // An empty row, so that rank 98 is not the last and the screen finds a next rank.
  SetMetaData(StdRoleRank{.rank = 99});
  for (const auto& [id, name, rank] : {std::tuple(901, "ID_Skills", 97), {902, "ID_Crew", 98}})
    SetMetaData(
        StdFunctionUnlock{.ID = id, .funcName = {name}, .isOpen = 1, .unlockLevel = rank, .isShowUnlockIcon = 1});
  Shown();
  Datas<Player>().PlayerInfo->MilitaryRank = 96;
  RememberToldRank(96);
  Receive(SM_UPDATE_MILITARY_RANK, {.new_rank = 97});
  UpdateLobbyPopUps();
  Frame();
  // The screen is already open for rank 97 and has to take in rank 98 as well, without dropping
  // the first.
  Receive(SM_UPDATE_MILITARY_RANK, {.new_rank = 98});   // while he reads
  Frame();
  Frame();
  auto& promotion = GetUI<MilitaryRankLeveUpUILogic>();
  EXPECT_EQ(TextsOf(promotion, "lblName") + " " + TextsOf(promotion, "lblNumber"), "Gold, Chest 7, 1");
  const SceneObject& features = *GetUIGameObject(*promotion.GetGameObject(), "LockFuncGrid");
  std::string told;
  for (const auto& name : features.GetBelow<Label>()) told += name->text + " ";
  // The feature of the newer rank stands first: Crew came with 98, Skills with 97.
  EXPECT_EQ(told, "Crew Skills ");

  // He leaves by a feature's button and never closes the promotion himself. That has to count as
  // having read it too, or it would come up again in the lobby.
  Touch(GetUIGameObject(CellOf(promotion, "LockFuncGrid", 0), "FuncButton"));
  Pass(1);
  GameManager::UIManager().PopAllWinsowUI();
  Open<DepotMainUILogic>();
  Pass(1);
  UpdateLobbyPopUps();
  Pass(0.5f);
  EXPECT_FALSE(promotion.IsVisible()) << "he has read of both";
  // A new login at rank 98 finds nothing to tell either, so the reading is remembered beyond the
  // open screen.
  EXPECT_FALSE(TellsPromotionAtLogin("", 98));
}

TEST_F(MainScreen, AFestivalsPicturesArePutOnAndOff) {
  SetMetaData(StdGlobalVariables{.ID = Variable::LobbyFestival, .type_int = 1});
  SetMetaData(
      StdFestival{.ID = 1, .Count = 1, .OriResWidget1 = "ActivityButton", .TarRes1 = "lantern", .columnsRead = 99});
  auto& lobby = Shown();
  const auto button = GetUIGameObject(*lobby.GetGameObject(), "ActivityButton");
  // The button's own widget is switched off while the festival's picture, a texture named
  // Festival, takes its place.
  const auto isCommon = [&] { return button->Get<Widget>()->IsEnabled(); };
  EXPECT_TRUE(isCommon());
  Touch(lobby, "NewYearChangeButton");
  EXPECT_FALSE(isCommon());
  EXPECT_EQ(GetUIComponet<Texture>(*button, "Festival")->path, "Gui/Icons/Festival/lantern");
  Touch(lobby, "NewYearChangeButton");
  EXPECT_TRUE(isCommon());
  // The chosen look is kept in the prefs and would otherwise reach the tests that follow.
  GamePrefs::ClearKey(PrefsType_FestivalResource);
}

TEST_F(MainScreen, AnnouncementsWaitForEachOther) {
  // These are references into the player's data: setting one raises its news, and a flag that has
  // gone back to false shows that the news has been taken up.
  bool& dealer = Datas<MunitionStore>().ExtaMunitionStoreGet;
  bool& reward = Datas<FirstRecharge>().isReceiveThreeDayRewardShow;
  Shown();
  dealer = reward = true;
  UpdateLobbyPopUps();
  EXPECT_FALSE(dealer);
  Frame();
  Frame();
  UpdateLobbyPopUps();
  EXPECT_TRUE(reward) << "the dealer's question is still there";
  // The dealer's question is a common dialog. Only when it is closed may the next call take up the
  // reward.
  GetUI<NewDialogUILogic>().Close();
  Pass(1);
  UpdateLobbyPopUps();
  EXPECT_FALSE(reward);
}

TEST_F(MainScreen, ACollectionThatIsToldAnewHasntRisen) {
  SetMetaData(StdCollectionLevel{.Level = 1, .Show_Exp = 100});
  Shown();
  // The old value is 30 both times. A collection told again at 30 has not grown and shows no
  // screen, while 40 is a rise and does.
  for (const auto& [now, isPlayed] : {std::pair(30u, false), {40u, true}}) {
    Datas<ShipCollections>().CollectionInfo = PROTO_WARSHIP::TSM_COLLECTION_INFO{.CollectionExp = now};
    Datas<ShipCollections>().CollectionOldExp = 30;
    UpdateLobbyPopUps();
    Pass(0.5f);
    EXPECT_EQ(IsOpenByName("CollectingShipsUpgradeUILogic"), isPlayed) << now;
  }
}

TEST_F(MainScreen, GainsThatABattleCoveredBeforeTheyWereReadAreShownAfterIt) {
  const Ref<PROTO_SHOP::TSM_SHOP_SHOW_ITEM> goods = PROTO_SHOP::TSM_SHOP_SHOW_ITEM{};
  Shown();
  // Two gains and a toast are waiting at once, none of them read. After the battle they have to
  // return in the same order, one for each call of UpdateLobbyPopUps.
  for (int i = 0; i < 2; ++i) OpenByName("CommonGetGoodsUILogic", goods);
  ShowItemToast({{.mItemToastData = ItemToastData{.itemId = 2104, .mNumber = 7}}});
  Pass(1);
  EnterStage(StageType_Arena);
  // The screens are swept away here, not closed by the player as in the loop below, so they don't
  // count as read.
  ClearAllScreens();
  Pass(1);
  EnterStage(StageType_Depot);
  Shown();
  for (const char* news : {"CommonGetGoodsUILogic", "CommonGetGoodsUILogic", "ItemToastUILogic"}) {
    UpdateLobbyPopUps();
    Pass(3);
    ASSERT_TRUE(IsOpenByName(news)) << news;
    UIByName(news)->OnClose();
    Pass(1);
  }
  // One call more than there was news: what has been closed must not return a third time.
  UpdateLobbyPopUps();
  Pass(1);
  EXPECT_FALSE(IsOpenByName("CommonGetGoodsUILogic"));
}

TEST_F(MainScreen, WhatCameDuringABattleIsShownAfterIt) {
  SetMetaData(StdWarship{.id = 1});
  EnterStage(StageType_Arena);
  // Two messages with the same content have to be kept as two, so the screen opens twice after the
  // battle and not once for both.
  for (int i = 0; i < 2; ++i) {
    Receive(PROTO_WARSHIP::SM_WARSHIP_TO_ITEMS, {.WarshipStdID = 1});
    Pass(1);
  }
  EXPECT_FALSE(IsOpenByName("GoodsChangeUILogic"));
  EnterStage(StageType_Depot);
  Shown();
  for (int i = 0; i < 2; ++i) {
    UpdateLobbyPopUps();
    Pass(1);
    ASSERT_TRUE(IsOpenByName("GoodsChangeUILogic")) << i;
    UIByName("GoodsChangeUILogic")->OnClose();
    Pass(1);
  }
  UpdateLobbyPopUps();
  Pass(1);
  EXPECT_FALSE(IsOpenByName("GoodsChangeUILogic"));
}

TEST_F(MainScreen, ThePlayerHearsThatAScoreCardIsUsedUp) {
  Shown();
  Receive(PROTO_LADDER::SM_PROTECT_SCORE_INFO, {.DueTime = 60, .ItemId = 5});
  // The first message only starts the card's time and must not bring up a dialog. The dialog
  // belongs to the second message, which tells that the card is due.
  EXPECT_GT(Datas<BuffItems>().GetManagerItemById(5), 0);
  UpdateLobbyPopUps();
  Frame();
  Frame();
  EXPECT_FALSE(GetUI<NewDialogUILogic>().IsVisible());
  Receive(PROTO_LADDER::SM_PROTECT_SCORE_DUE, {.ItemId = 5});
  UpdateLobbyPopUps();
  Frame();
  Frame();
  EXPECT_TRUE(GetUI<NewDialogUILogic>().IsVisible());
}

TEST_F(MainScreen, ABoostShowsAtOnceAndLeavesWhenItIsOver) {
  constexpr std::uint32_t kFlag = 7;
  SetMetaData(StdItem_Stuff{.id = kFlag, .item_type = 11, .item_to_xxx_param1 = 1});
  SetMetaData(StdItem_Buff{.id = 1, .time = 100});
  auto& lobby = Shown();
  const auto isThere = [&] {
    // Cells may stay in the grid while they are switched off, so the check asks for an active one
    // rather than for an empty grid.
    return std::ranges::any_of(GetUIGameObject(*lobby.GetGameObject(), "BuffGrid")->Children(),
                               [](const auto& cell) { return cell->IsActiveInHierarchy(); });
  };
  EXPECT_FALSE(isThere());
  Receive(PROTO_RATEMANAGE::SM_RATEMANAGE_UPDATE, {.unit = PROTO_RATEMANAGE::stRateUnit{kFlag, 100}});
  // No frame passes between the message and this check, so the message itself has to update the
  // grid.
  EXPECT_TRUE(isThere());
  // The boost runs for 100 seconds; the two more give the screen time to take it away.
  Pass(102);
  EXPECT_FALSE(isThere());
}

TEST_F(MainScreen, TheServersOwnTextsStandInTheChatLine) {
  auto& lobby = Shown();
  Receive(PROTO_CHAT::SM_SYSMSG, {.Text = "The harbour closes at ten."});
  // The line may hold more than the message, so the text is searched for and not compared as a
  // whole.
  EXPECT_NE(TextsOf(lobby, "Line").find("The harbour closes at ten."), std::string::npos) << TextsOf(lobby, "Line");
}

TEST_F(MainScreen, ALevelBringsFuel) {
  SetLocalText("ID_Info_LevelUpdate", "Level {0}");
  SetLocalText("ID_Info_StaminaMax", "Up to {0}");
  SetLocalText("ID_Info_LvupSstaminaGive", "Fuel +{0}");
  Receive(SM_LEVEL, {.level = 3});
  // The numbers come from the row of level 3: a ceiling of 240 and a gift of 70.
  EXPECT_EQ(Toasts(), (List<std::string>{"Level 3", "Up to 240", "Fuel +70"}));
  // The count stays at 3, so this level adds no toast at all.
  Receive(SM_LEVEL, {.level = 6});   // from there on a screen tells
  EXPECT_EQ(Toasts().size(), 3u);
}

TEST_F(MainScreen, TheArrowsSailThroughTheFleet) {
  using namespace PROTO_WARSHIP;
  SetLocalText("ID_Shield", "Shield");
  SetLocalText("ID_Lance", "Lance");
  SetLocalText("ID_Adviser_CurCapacity", "Power {0}");
  SetMetaData(StdWarship{.id = 1, .type = 2, .name = {"ID_Shield"}});
  SetMetaData(StdWarship{.id = 2, .type = 3, .name = {"ID_Lance"}});
  Receive(SM_WARSHIP_LIST, {.Warships = {TWarshipData{.StdWarshipID = 1, .Rank = 1, .Equiped = 1},
                                         TWarshipData{.StdWarshipID = 2, .Rank = 1, .Equiped = 1}}});
  Receive(SM_FIGHT_CAPACITY_WARSHIP,
          {.StdWarshipID = 1,
           .IsInit = true,
           .WarshipFightCapacitys = {TWarshipFightCapacity{.Type = EFIGHT_CAPACITY_Warship, .FightCapacity = 500}}});
  Receive(
      SM_FIGHT_CAPACITY_PUBLIC,   // skills count for their type of ship, titles for all
      {.IsInit = true,
       .PublicFightCapacitys = {TPublicFightCapacity{.Type = EFIGHT_CAPACITY_Skill, .FightCapacity = 30, .Param = 2},
                                TPublicFightCapacity{.Type = EFIGHT_CAPACITY_Title, .FightCapacity = 4, .Param = 0}}});
  auto& lobby = Shown();
  // Her own 500, the 30 for skills of type 2 and the 4 for titles make 534. Lance is of type 3 and
  // nothing of her own is known yet, so only the 4 for titles remain.
  EXPECT_EQ(TextOf(lobby, "ShipName") + ": " + TextOf(lobby, "ShipPower"), "Shield: Power 534");
  Touch(lobby, "NextShipButton");
  EXPECT_EQ(TextOf(lobby, "ShipName") + ": " + TextOf(lobby, "ShipPower"), "Lance: Power 4");
  EXPECT_EQ(Sent(CM_FIGHT_CAPACITY_WARSHIP).StdWarshipID, 2u);   // the server hasn't told of her yet
  // With two ships the second step comes round to the first again.
  Touch(lobby, "NextShipButton");
  EXPECT_EQ(TextOf(lobby, "ShipName"), "Shield");
}

TEST_F(MainScreen, ANewShipFillsTheCollectionAndALostOneEmptiesIt) {
  SetLocalText("ID_ShipCollectNow", "{0} ships");
  // The effect needs this switch and a finished guide, so both are set before the lobby opens.
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::CollectionEffect, .status = 1});
  Datas<WholeDatas>().GuideFinish = true;
  const auto own = [&](std::uint32_t count) {
    Receive(PROTO_WARSHIP::SM_WARSHIP_UPDATECOLLECT, {.count = count, .total = 9});
  };
  Datas<Player>().PlayerInfo->warcollect = WarCollect{.count = 4, .total = 9};
  auto& lobby = Shown();
  Pass(1);
  EXPECT_FALSE(IsShown(lobby, "ShipCollectObject/Group"));
  struct Case {
    std::uint32_t count;
    const char *burst, *other, *text;
  };
  // The order of the cases matters: the count goes from 4 to 6, a gain, and then from 6 to 5, a
  // loss. Each case names the burst that has to play and the one that must not.
  for (const auto& [count, burst, other, text] :
       {Case{6, "YRLA_ui_jijian_huode3", "YRLA_ui_jijian_shiqu3", "6 ships"},
        Case{5, "YRLA_ui_jijian_shiqu3", "YRLA_ui_jijian_huode3", "5 ships"}}) {
    own(count);
    // The checks fall at 1.9, 2.2, 4.0 and 5.2 seconds after the message: first the new count
    // alone, then the burst, then the light, and at last nothing. A change to one of the waits
    // shifts all the checks after it.
    Pass(1.9f);
    EXPECT_FALSE(IsShown(lobby, burst));
    EXPECT_EQ(TextOf(lobby, "ShipCollectObject/Group/Count"), text) << "so many are his already";
    Pass(0.3f);
    EXPECT_TRUE(IsShown(lobby, burst) && !IsShown(lobby, other));
    Pass(1.8f);
    EXPECT_TRUE(IsShown(lobby, "YRLA_ui_jijian_huode4")) << "the light has reached the fleet";
    Pass(1.2f);
    EXPECT_FALSE(IsShown(lobby, "ShipCollectObject/Group") || IsShown(lobby, "YRLA_ui_jijian_huode4"));
  }
}

TEST_F(MainScreen, NewsOfTheCollectionStandsAlone) {
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::CollectionEffect, .status = 1});
  Datas<WholeDatas>().GuideFinish = true;
  Datas<Player>().PlayerInfo->warcollect = WarCollect{.count = 4, .total = 9};
  auto& lobby = Shown();
  Pass(1);
  Receive(PROTO_WARSHIP::SM_WARSHIP_UPDATECOLLECT, {.count = 5, .total = 9});
  Frame();
  EXPECT_TRUE(IsShown(lobby, "ShipCollectObject/Group"));
  Datas<MunitionStore>().ExtaMunitionStoreGet = true;
  // The flag is the probe once more: while the group is on the screen, the call must leave the
  // dealer's question alone.
  UpdateLobbyPopUps();
  EXPECT_TRUE(std::exchange(Datas<MunitionStore>().ExtaMunitionStoreGet, false)) << "the dealer waits for it";
  Open<StorageUILogic>();
  Frame();
  Frame();
  // Asks for the group's own state, because with the storage in front the lobby around it may be
  // hidden as well.
  EXPECT_FALSE(GetUIGameObject(*lobby.GetGameObject(), "ShipCollectObject/Group")->IsActive()) << "it waits in turn";
}

// A long evening leaves nothing behind.
static int CountObjects(const SceneObject& object) {
  // The object counts itself and then all that lies below it, so the scene's top gives the size of
  // the whole tree.
  int count = 1;
  for (const auto& child : object.Children()) count += CountObjects(*child);
  return count;
}
TEST_F(MainScreen, AHundredShipsAndFiftyScreensLeaveNothingBehind) {
  using namespace PROTO_WARSHIP;
  List<Ref<TWarshipData>> fleet;
  for (const int id : {11001, 13002, 14003}) {
    // The type follows from the id by whole division: 11001 gives 1, 13002 gives 3 and 14003 gives
    // 4.
    SetMetaData(
        StdWarship{.id = id, .res_id = "ship", .type = id / 1000 - 10, .State = 1, .view_distance = 12, .ShipL = 200});
    fleet.push_back(TWarshipData{.StdWarshipID = std::uint32_t(id), .Rank = 1, .Equiped = 1});
  }
  Receive(SM_WARSHIP_LIST, {.Warships = fleet});
  Datas<WholeDatas>().GuideFinish = true;
  auto& lobby = Shown();
  const auto sail = [&](int ships) {
    for (int i = 0; i < ships; ++i) {
      Touch(lobby, "NextShipButton");
      Frame();
    }
  };
  const auto look = [&](int screens) {
    for (int i = 0; i < screens; ++i) {
      Touch(lobby, "StorageButton");
      Pass(0.2f);
      // Makes sure that the storage really opened; otherwise the rounds would measure nothing.
      EXPECT_GT(GameManager::UIManager().GetCurrentUICount(), 1);
      GameManager::UIManager().BackUI();
      Pass(1.2f);
    }
  };
  gOnLog = nullptr;   // what the fixture keeps of it would count
  // A first round comes before the measuring, so that what is loaded once and kept isn't taken for
  // a leak. Six steps bring each of the three ships up twice.
  sail(6);
  look(2);
  const int objects = CountObjects(Scene().Top());
  // The bytes that malloc has given out and not got back.
  const std::size_t memory = mallinfo2().uordblks;
  // 99 is a multiple of three, so the fleet stops at the same ship as after the first round and
  // the objects can be compared exactly.
  sail(99);
  look(50);
  EXPECT_EQ(CountObjects(Scene().Top()), objects);
  // The heap isn't held to an exact number: it may grow by less than 200'000 bytes over all these
  // rounds.
  EXPECT_LT(mallinfo2().uordblks, memory + 200'000);
}
