// Before the battle: the player's two ships, what strengthens the fleet, her teams and her weapons.
#pragma once
#include "engine/world/particle_effect.h"
#include "guild/war/TerritorialWarTeam.h"
#include "guild/war/WarHead.h"
#include "guild/war/WarPage.h"
#include "handlers/guild/guild.h"
#include "ui/cells/ShipFace.h"

// Binds the widgets of the preparation page and groups them into three cell types: ships, buffs
// and weapons. War and guild news lead to ReloadDatas, while a bought buff has a handler of its
// own that takes the message. The page's own clicks cover the target, the buff quantity, quick
// teams and buying weapons; the cells take theirs themselves and keep whatever their argumentless
// handlers need. The choice between one and ten and the moment for the next quick team are held by
// the page.
class TerritorialWarReadyUILogic : public WarPage {
 public:
  TerritorialWarReadyUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  // Forwards to the clock alone. The grids and slots are left to ReloadDatas, so they are not
  // refilled on every update.
  void OnUpdate() override { mTime->UpdataTime(); }
  void OnClose() override;

 private:
  struct TerritorShipItem : GUIGridCell {
    void UpdataShipItem(bool isMain);
    void OnClick();
    // mHaveShip and mFace share the node "HaveShip", so hiding that node for an empty place hides
    // the ship's face with it.
    Node mHaveShip{this, "HaveShip"}, mNullShip{this, "NullShip"};
    Slot<ShipFace> mFace{this, "HaveShip"};
    Child<Label> mKind{this, "MainOrViceLabel"}, mChoose{this, "NullShipLabel"};
    Click mTouch{this, ".", &TerritorShipItem::OnClick};
    bool mIsMain = true;
  };
  struct TerritorBuffItem : GUIGridCell {
    void UpdateInfo(int buff, std::uint32_t count);
    // Takes no argument, so the cell has to carry the buff and the quantity itself, in mBuff and
    // mCount.
    void OnBuy();
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mName{this, "BuffName"}, mLevel{this, "BuffLevel"}, mDesc{this, "BuffDesc"},
        mProgress{this, "Progress"}, mPrice{this, "Buy/Label"};
    Child<Sprite> mMoney{this, "Buy/Money"};
    Child<ProgressBar> mBar{this, "ProgressBar"};
    Child<ParticleEffect> mSparks{this, "Sparks"};
    Click mBuy{this, "Buy", &TerritorBuffItem::OnBuy};
    int mBuff = 0;   // StdClanWarsBuff
    std::uint32_t mCount = 1;
  };
  struct Weapon : GUIGridCell {
    void UpdataInfo(const PROTO_FLEET_CLANWARS::TWeapon& weapon);
    void OnClick();
    Child<Texture> mIcon{this, "SkillIcon"};
    Child<Label> mName{this, "SkillName"}, mDesc{this, "SkillDesc"}, mHolder{this, "PlayerName"};
    Node mHave{this, "Have"};
    Click mTouch{this, ".", &Weapon::OnClick};
    // Held as text, the form in which ChooseWeaponHolder takes a weapon's id.
    std::string mWeapon;
  };
  bool IsOver() const override;
  void GoOn() override;
  void ShowBuffs();
  void ShowTeams();
  void ShowTeam(TerritorialWarTeam& team, int row);
  void ShowWeapons();
  void OnBuffBought(const PROTO_FLEET_CLANWARS::TSM_CLANWARS_BUYBUFF& bought);
  void ClickChangeTarget();
  void ClickOneOrTen();
  void ClickFastTeam();
  void ClickBuyWeapon();

  Slot<TerritorialWarTime> mTime{this, "Time"};
  Slot<TerritorialWarTarget> mTarget{this, "Target"};
  Slot<TerritorShipItem> mMainShip{this, "ShipItem1"}, mViceShip{this, "ShipItem2"};
  // Two fixed slots rather than a grid: another buff would need both a node in the template and an
  // entry here.
  Slot<TerritorBuffItem> mBuffs[2]{{this, "Buff1"}, {this, "Buff2"}};
  Child<Label> mShipsTitle{this, "SelectShipLabel", "ID_TerritorialWarSelectShip"},
      mShipsDesc{this, "SelectShipDesc", "ID_TerritorialWarSelectShipDesc"},
      mBuffsTitle{this, "BuffLabel", "ID_TerritorialWarBuffTitle"},
      mBuffsDesc{this, "BuffIntroduce", "ID_TerritorialWarBuffIntroduce"},
      mTeamsTitle{this, "TeamTitle", "ID_TerritorialWarEditorTeam"},
      mTeamsDesc{this, "TeamDesc", "ID_TerritorialWarEditorTeamDesc"},
      mWeaponsTitle{this, "SkillTitle", "ID_TerritorialWarWeaponTitle"},
      mWeaponsDesc{this, "SkillDesc", "ID_TerritorialWarWeaponDesc"}, mWeaponCount{this, "SkillCount"};
  // A row may come without a team. UpdataTeamInfo then shows the row that founds one, with a
  // different text in row 0 than in the rows below.
  GUIGrid<TerritorialWarTeam> mTeams{this, "TeamGrid", &TerritorialWarReadyUILogic::ShowTeam, "TeamItem"};
  GUIGrid<Weapon> mWeapons{this, "SkillGrid", "SkillItem"};
  Click mChangeTarget{this, "ChangeTarget", &TerritorialWarReadyUILogic::ClickChangeTarget,
                      "ID_TerritorWarChangeTarget"},
      mOneOrTen{this, "OneOrTenButton", &TerritorialWarReadyUILogic::ClickOneOrTen},
      mFastTeam{this, "FastTeam", &TerritorialWarReadyUILogic::ClickFastTeam, "ID_FastCreateTeam"},
      mBuyWeapon{this, "BuySkill", &TerritorialWarReadyUILogic::ClickBuyWeapon, "ID_TerritorialWarBuyWeapon"};
  WhileShown mNews{this,
                   &TerritorialWarReadyUILogic::ReloadDatas,
                   OnDelegateReceiveClanWarsReadyInfo,
                   OnDelegateOnReceiveClanWarsChosseShip,
                   OnDelegateOnReceiveClanWarsBuyWeapon,
                   OnDelegateOnReceiveClanWarsGiveWeapon,
                   OnDelegateOnReceiveClanWarsCreateTeam,
                   OnDelegateOnReceiveClanWarsChangeTeam,
                   OnDelegateOnReceiveClanWarsDeleteTeam,
                   OnDelegateOnReceiveUpdateMemberMainShip,
                   DelegateOnReceiveGuildRefreshUI};
  // Kept apart from mNews because OnBuffBought takes the message itself, whereas ReloadDatas has
  // no parameter for it.
  WhileShown mBought{this, &TerritorialWarReadyUILogic::OnBuffBought, OnDelegateOnReceiveClanWarsBuyBuff};
  Node mTen{this, "Checkmark"};
  // Changing this does not alter mCount in the two buff cells. They get their count through
  // UpdateInfo.
  bool mbTenOrOne = false;     // ten of a buff at once
  // A moment, not a length of time, so nothing has to be counted down. The initial 0 imposes no
  // wait.
  double mFastTeamAgain = 0;   // from then on
};
