// A ship's loadouts, of weapons and of extra parts: `OpenByName("ShipSaveProjectUILogic", ship)`.
#pragma once
#include "handlers/ships/loadouts.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/equipment/ShipUnitsPropertyItem.h"
#include "ships/loadouts/SavedSets.h"

// Shows and manages the saved loadouts of one ship. The main screen supplies what SavedSets asks
// for: the sets of the kind on show, their contents, and the requests to the server. Its Receive
// methods bring the answers into mProjects and draw again. The contents are left to two inner
// windows, one for weapons and one for parts, which get the ship and a loadout, or none for a set
// that is still to be made.
class AWarship;
class AWeapon;
namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
}

class SaveWeaponUILogic : public Screen {   // weapons with their ammunition
 public:
  // It opens inside the loadouts screen, which has to stay in view.
  bool IsHidePreUI() const override { return false; }
  void Set(const AWarship& ship, const Ref<PROTO_WARSHIP::TWeaponProject>& loadout);   // none: as she is now

 private:
  using Gun = Ref<PROTO_WARSHIP::TProjectWeapon>;
  // One ammunition slot of a weapon; holding it opens the tip for the whole weapon.
  struct PrefabSlot : GUIGridCell {
    void Init() override;
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Texture> mIcon{this, "texSlot"};
    Node mEmpty{this, "sprEmpty"};
  };
  // One weapon slot of the ship. Either the icon and name are shown, or mError, which says whether
  // the weapon is gone or the slot is free.
  struct PrefabSaveWeapon : GUIGridCell {
    void Show(const AWarship& ship, const Gun& gun);
    Child<Label> mPos{this, "lblPos"}, mName{this, "lblName"}, mError{this, "lblError", "ID_SaveProject_10"};
    Child<Texture> mIcon{this, "texWeapon"};
    GUIGrid<PrefabSlot> mSlots{this, "listGrdSlot", "prefabSlot"};
    Gun gun;
  };
  GUIGrid<PrefabSaveWeapon> mWeapons{this, "listGrdSaveWeapon", "prefabSaveWeapon"};
  // Shown when a saved loadout needs more ammunition than the player has, counting what his
  // weapons hold.
  Child<Label> mCannonBallDesc{this, "lblCannonBallDesc", "ID_SaveCannon_desc"};
};

class SavePartUILogic : public Screen {   // extra parts with their properties
 public:
  bool IsHidePreUI() const override { return false; }
  void Set(const AWarship& ship, const Ref<PROTO_WARSHIP::TExtrapartProject>& loadout);   // none: as she is now

 private:
  // One part; if it can't be found, mError is shown and the properties get nothing.
  struct PrefabSavePart : GUIGridCell {
    void Show(const Ref<PROTO_EXTRAPART::ExtraPartUnit>& part);   // none: he hasn't got it any more
    Child<Label> mName{this, "lblName"}, mError{this, "lblError", "ID_SaveProject_11"};
    Slot<PartProperties> mProperties{this, "goInfo"};
  };
  GUIGrid<PrefabSavePart> mParts{this, "listGrdSavePart", "prefabSavePart"};
};

class ShipSaveProjectUILogic : public SavedSets {
 public:
  void OnOpen(const Any& param) override;   // a Ref<AWarship>
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 protected:
  using Kind = PROTO_WARSHIP::EProjectType;
  List<Set> Sets() const override;
  void ShowContents(std::int64_t id) override;
  bool CanCreate() override;
  void Create(const std::string& name) override;
  void Save(const Set& set) override;
  void Apply(std::uint32_t id) override;
  void Remove(std::uint32_t id) override;
  void Rename(std::uint32_t id, const std::string& name) override;

 private:
  // Changes the tab and swaps mOtherChosen with the current choice; the tab that is already open
  // does nothing.
  void Show(Kind kind);
  void OnWeapon() { Show(PROTO_WARSHIP::EProjectWeapon); }
  void OnPart() { Show(PROTO_WARSHIP::EProjectExtraPart); }
  // Replaces both lists with those of this ship.
  void ReceiveProjectList(const PROTO_WARSHIP::TSM_PROJECT_LIST& msg);
  // Adds or replaces a set, and chooses it unless it is merely one that isn't worn while another
  // is chosen.
  void ReceiveProjectUpdate(const PROTO_WARSHIP::TSM_PROJECT_UPDATE& msg);
  void ReceiveProjectRemove(const PROTO_WARSHIP::TSM_PROJECT_REMOVE& msg);
  void ReceiveProjectChangeName(const PROTO_WARSHIP::TSM_PROJECT_CHANGE_NAME& msg);

  Child<Label> mDesc{this, "lblDesc", "ID_SaveProject_7"};
  Click mWeaponTab{this, "btnWeapon", &ShipSaveProjectUILogic::OnWeapon, "ID_SaveProject_2"};
  Click mPartTab{this, "btnPart", &ShipSaveProjectUILogic::OnPart, "ID_SaveProject_3"};
  // ShowContents shows one of these two and hides the other.
  Part<SaveWeaponUILogic> mWeapons{this, "winSaveWeapon"};
  Part<SavePartUILogic> mParts{this, "winSavePart"};
  WhileShown mLists{this, &ShipSaveProjectUILogic::ReceiveProjectList, OnDelegateReceiveProjectList};
  WhileShown mUpdates{this, &ShipSaveProjectUILogic::ReceiveProjectUpdate, OnDelegateReceiveProjectUpdate};
  WhileShown mRemovals{this, &ShipSaveProjectUILogic::ReceiveProjectRemove, OnDelegateReceiveProjectRemove};
  WhileShown mNames{this, &ShipSaveProjectUILogic::ReceiveProjectChangeName, OnDelegateReceiveProjectChangeName};

  // Stays when the screen is opened without a ship. While it is null, ReloadDatas does nothing and
  // ShowUI closes the screen.
  Ref<AWarship> mShip;
  // OnOpen doesn't reset it, so the screen comes back on the tab that was used last.
  Kind mKind = PROTO_WARSHIP::EProjectWeapon;
  std::int64_t mOtherChosen = kNone;   // of the kind that isn't shown
  // The sets of mShip alone, in the form of the server's message; empty from OnOpen until the list
  // arrives.
  PROTO_WARSHIP::TSM_PROJECT_LIST mProjects;
};
