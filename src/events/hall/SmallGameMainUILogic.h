// The hall of small games and draws: a card leads to each that is open. It has two doors, and shows what belongs there.
#pragma once
#include "events/live_shops/live_cards.h"
#include "handlers/activities/jackpot.h"
#include "handlers/guild/world_boss.h"
#include "handlers/minigames/shooting.h"
#include "handlers/minigames/wish_pool.h"
#include "handlers/shops/shops.h"
#include "ui/framework/screen.h"

struct StdCapsule;

enum class PlayHall { Games = 1, Draws = 2 };   // as the rules number them

struct HallGame {
  const char* card;   // in the rules, which say whether it is open, and order the cards
  int feature;
  const char *name, *screen, *picture;
  std::string (*status)();   // up to two lines
  const char* help = "";     // its rules; empty: they stand on its screen
  bool (*isOn)() = [] { return true; };
  bool (*hasNews)() = [] { return false; };
  std::string (*hindrance)() = [] { return std::string(); };   // what the player lacks; empty: he can go
  List<LiveLine> (*goods)() = [] { return List<LiveLine>(); };
  int ranking = 0;                                           // EClientRankTypeID; 0: it has none
  std::string (*ownName)() = [] { return std::string(); };   // that its server or the rules give it
  std::string (*ownPicture)() = [] { return std::string(); };
  bool isInBothHalls = false;
};
List<const HallGame*> GamesOf(PlayHall hall);

class SmallGameMainUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // a PlayHall, as a number
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;
  void OnUpdate() override;   // a wish runs out

 private:
  struct GameCard : GUIGridCell {
    void Show(const HallGame& game);
    void Show(const StdCapsule& machine);
    void OnGo();
    void OnHelp();
    void OnRanking();
    Child<Texture> mPicture{this, "ItemBG"};
    Child<Label> mName{this, "ModeName"}, mStatus{this, "TipName"};
    Click mGo{this, "GoButton", &GameCard::OnGo, "ID_CampFight_Enter"}, mWhole{this, ".", &GameCard::OnGo};
    GUIGrid<LiveLineCell> mGoods{this, "PropertyGrid", "Line"};
    Click mRanking{this, "leavefor", &GameCard::OnRanking};
    Click mHelp{this, "HelpButton", &GameCard::OnHelp};
    Node mRedPoint{this, "RedPoint"};
    const HallGame* mGame = nullptr;
    int mMachine = 0;   // for capsules, when it is no game
  };

  void AskForCards();   // what they say

  PlayHall mHall = PlayHall::Games;
  std::uint32_t mJackpot = 0;   // whose news come; 0: none
  double mTickAt = 0;
  Child<Label> mTitle{this, "Title"};
  GUIGrid<GameCard> mGames{this, "GameGrid", "GameCard"};
  Click mCloseButton{this, "CloseButton", &SmallGameMainUILogic::OnClose};
  WhileShown mNews{this,
                   &SmallGameMainUILogic::ReloadDatas,
                   OnDelegateOnReceiveWishPoolInfo,
                   OnWorldBossChange,
                   OnReceiveShootInfoDelegate,
                   OnLiveShopChange,
                   OnJackpotChange,
                   OnReceiveShopRefresh};
};
