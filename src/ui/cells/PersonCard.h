// Another player as lists show him: face, name, rank, fleet, title, medal, completed ship groups, and whether he is
// here. Derive a row from it; its template begins with `use=FriendRow`.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
struct ShipGroupBadge;
class Sprite;
class Texture;
namespace PROTO_COMMON {
struct TRoleInfo;
}
inline namespace GlobalDatas {
struct FriendItemData;
}

struct Person {
  std::string roleId, name, fleet, server, ladderIcon;
  int head = 0, level = 0, vip = 0, title = 0, country = 0;
  bool hasMedal = false, isOfNetwork = false;   // also a friend in the social network abroad
  std::int64_t left = 0;                        // Unix seconds when he left; 0: he is here
  List<std::uint32_t> shipGroups;               // completed ones, of StdShow
};
Person PersonOf(const PROTO_COMMON::TRoleInfo& role);
Person PersonOf(const FriendItemData& item);   // a friend of this server or of another one

// What somebody calls himself, on its banner.
class RoleTitleBanner : public GUIGridCell {
 public:
  void Show(int titleId, bool isAtSea = false);   // of StdRoleTitle; 0: none. Over ships fewer of them glow

 private:
  Child<Label> mName{this, "RoleTitleName"};
  Child<Texture> mBackgrounds[3]{{this, "TitleLeftBG"}, {this, "TitleCenterBG"}, {this, "TitleRightBG"}};
  Node mEffects[3]{{this, "ParticleRoot_L"}, {this, "ParticleRoot_C"}, {this, "ParticleRoot_R"}};
  int mShown = 0;
};

class PersonCard : public GUIGridCell {
 public:
  PersonCard();
  ~PersonCard() override;
  void ShowPerson(const Person& person);

 protected:
  void ShowBattle(int status);   // E_FIGHT_STATUS: that he waits for a battle or fights, in place of "online"

 private:
  Child<Label> mIsOnline{this, "IsOnline"}, mFighting{this, "IsFighting?"};
  Child<Label> mName{this, "FriendName"}, mTeam{this, "TeamName"};
  Child<Texture> mFace{this, "FriendIcon"};
  Child<Sprite> mStars{this, "LVSprite"}, mVip{this, "VIPIcon"}, mLadder{this, "SportsIcon"}, mFlag{this, "Flag"};
  Node mMedal{this, "MedalIcon"}, mNetwork{this, "FB?"};
  Slot<RoleTitleBanner> mTitle{this, "RoleTitleBG"};
  std::unique_ptr<GUIGrid<ShipGroupBadge>> mBadges;
};
