// The pets at home: all of them, and one in person, who is fed, named, dressed, locked and pinned.
#pragma once
#include "crew/pets/PetAttrUILogic.h"
#include "crew/pets/PetFace.h"
#include "crew/pets/PetFoodItem.h"
#include "crew/pets/PetItem.h"
#include "crew/pets/PetNameScreening.h"
#include "crew/pets/PetSkinUILogic.h"
#include "engine/widgets/effect_picture.h"
#include "handlers/items/items.h"
#include "ui/lists/TabPage.h"

// The page keeps a list of pets, a selected uid and a filter, and redraws from them whenever pet
// data changes while it is shown. Its two panels, attributes and skins, are parts of it that take
// turns. The skins panel calls back through RefreshPetBigIcon to try a skin on the large figure,
// and Preview and Feed let food be tried before it is given. Callers that need the pet herself go
// through SelectedPet and must be ready for none.
class PetWarehouseUILogic : public TabPage, public PetChooser {
 public:
  void LoadResource() override;
  void ReloadDatas() override;
  void OnOpen(const Any& param) override;   // with the first one of all
  // Selects by uid, so it also works for a pet that the current filter hides.
  void OnClickPetItem(std::uint32_t uid) override;

  Ref<PROTO_POKEMON::TPokemonData> SelectedPet() const;   // none: there are no pets
  void RefreshPetBigIcon(std::uint32_t skin);             // as she would look in it
  // Changes the level, the bar and perhaps plays the level-up effect, but not the pet's data; the
  // next ReloadDatas puts the stored values back.
  bool Preview(std::int64_t exp);                         // as if she gained so much; true: she would be full
  void Feed(int item, int count);

 private:
  // Called by the grid for each cell; place is an index into mPokemonDatas, so the grid must be
  // filled with exactly that list's size.
  void ShowPetItem(PetItem& cell, int place);
  void SetPetScreeningType(int kind);
  // Settles the filter and the selection as well as the cells, and takes the selected pet off the
  // list of new ones.
  void ShowPetList();
  void ShowPet(const PROTO_POKEMON::TPokemonData& pet);
  void ShowFood();
  void ShowExp(const Growth& growth);
  // Compares with mPetLevel and does nothing when the level is the same.
  void PlayPetUpLevel(int level);
  void OnPetLevel(const PROTO_POKEMON::TSM_POKEMON_LV_UPDATE& msg);
  void OnPetSkin(const PROTO_POKEMON::TSM_POKEMON_SKIN& msg);

  // The single switch between the panels: true shows the skins and the button that leads back,
  // false the attributes and the button to the skins.
  void ShowSkins(bool isShown);
  void OnClickPetAttr() { ShowSkins(false); }
  void OnClickPetSkin() { ShowSkins(true); }
  void OnClickPetLock();
  void OnClickSetTopButton();
  void OnClickFoodButton();
  void OnClickCollect();
  void OnClickChangeNameButton();
  void OnAddIntimacyButton();
  void OnClickInheritButton();
  void OnClickFosterButton();

  // The first three are shown together when there are pets, and mNoPets in their place when there
  // are none.
  Node mPethouse{this, "Pethouse"}, mPetSimpleInfo{this, "PetSimpleInfo"}, mViews{this, "Views"},
      mNoPets{this, "NoPets"};
  Child<Label> mPethouseTitleLabel{this, "PethouseTitleLabel"};
  Slot<PetNameScreening> mPetNameScreening{this, "PetScreening"};
  GUIGrid<PetItem> mPetItems{this, "PetGrid", &PetWarehouseUILogic::ShowPetItem, "PetItem"};

  Child<Texture> mPetBg{this, "textPetBg"}, mFullScreen{this, "texFullScreen"};
  Node mSkinEffect{this, "goSpecialEffect"};
  Child<SkeletalFigure> mPetFigure{this, "goSkeletonAnimation"};
  // Hidden on loading and replayed when a level changes.
  Node mLevelUpEffect{this, "YRLA_fx_ui_PetWarehouse_jixiangwu_huode"};
  // Sits on the same node as mPetSimpleInfo, so it disappears with that node when there are no
  // pets.
  Slot<PetFace> mPetFace{this, "PetSimpleInfo"};
  Child<Label> mPetEquip{this, "PetEquip"}, mPetLevelValue{this, "PetLevelValue"},
      mProgressBarValue{this, "ProgressBar/Label"};
  Node mIsLocked{this, "btnLock/Locked"};
  Child<ProgressBar> mProgressBar{this, "ProgressBar"};
  Node mFoodList{this, "FoodList"};
  GUIGrid<PetFoodItem> mFoodItems{this, "FoodGrid", "FoodItem"};
  Part<PetAttrUILogic> mPetAttr{this, "winPetAttr"};
  // Whether this part is active is the only record of which panel is open; ShowPet asks it when
  // deciding which one to refresh.
  Part<PetSkinUILogic> mPetSkin{this, "winPetSkin"};

  Click mSkinButton{this, "btnSkin", &PetWarehouseUILogic::OnClickPetSkin};
  Click mRecycleButton{this, "btnRecycle", &PetWarehouseUILogic::OnClickPetAttr};
  Click mLockButton{this, "btnLock", &PetWarehouseUILogic::OnClickPetLock};
  Click mSetTopButton{this, "SetTopButton", &PetWarehouseUILogic::OnClickSetTopButton};
  Click mFoodButton{this, "FoodButton", &PetWarehouseUILogic::OnClickFoodButton};
  Click mCollectButton{this, "btnCollect", &PetWarehouseUILogic::OnClickCollect};
  Click mChangeNameButton{this, "ChangeNameButton", &PetWarehouseUILogic::OnClickChangeNameButton};
  Click mAddIntimacyButton{this, "AddIntimacyButton", &PetWarehouseUILogic::OnAddIntimacyButton};
  Click mInheritButton{this, "InheritButton", &PetWarehouseUILogic::OnClickInheritButton, "ID_PetInherit"};
  Click mFosterButton{this, "FosterButton", &PetWarehouseUILogic::OnClickFosterButton, "ID_PetFoster"};

  // These events need nothing from their messages: the handler reads all pets afresh, so one
  // method serves them all.
  WhileShown mChanges{this,
                      &PetWarehouseUILogic::ReloadDatas,
                      OnReceivePokemonAll,
                      OnDelegateReceivePokemonAppend,
                      OnDelegateReceivePokemonDel,
                      OnDelegatePokemonStarUpdate,
                      OnDelegatePokemonIntimacyUpdate,
                      OnDelegatePokemonNameUpdate,
                      OnReceiveServerPOKEMON_LOCK_UPDATE,
                      OnDelegatePokemonChange,
                      OnDelegatePokemonInherit,
                      OnReceivePokemonProps,
                      OnReceivePokemonRefused};
  // Level and skin news have handlers of their own, because each must compare the message's uid
  // with the selected one before the reload.
  WhileShown mLevels{this, &PetWarehouseUILogic::OnPetLevel, OnDelegatePokemonLvUpdate};
  WhileShown mSkins{this, &PetWarehouseUILogic::OnPetSkin, OnReceiveServerPOKEMON_SKIN};

  // Replaced as a whole on each reload; a place in it means nothing after that, which is why the
  // selection is kept as a uid.
  List<Ref<PROTO_POKEMON::TPokemonData>> mPokemonDatas;   // in the order of the list
  // 0 means none chosen yet, and ShowPetList replaces it with the first listed pet if there is
  // one.
  std::uint32_t mCurSelectPetuId = 0;
  int mCurScreeningTypeId = 0;   // only this kind; 0: all
  int mPetLevel = 0;             // as it was last heard of, or foreseen
};
