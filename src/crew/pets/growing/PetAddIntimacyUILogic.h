// Gifts that bring a pet and its ship closer. Opened with its pokemon_uid.
#pragma once
#include "crew/FosterItems.h"
#include "engine/widgets/effect_picture.h"
#include "handlers/crew/pets.h"
#include "handlers/items/items.h"
#include "ui/framework/screen.h"

// Holds the uid of one pet and shows its bond with its ship, while FosterItems handles the choice
// of gifts. The pet itself is not kept but looked up by uid on each use, so a reload notices when
// it has gone.
class PetAddIntimacyUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  std::string WhyNoMore(std::int64_t exp) const;
  void ShowExp();
  // Stock touches the item list only; the pet's name, figure and bar do not depend on it.
  void OnStorageUpdate() { mItems->OnStorageUpdate(); }
  void OnReceivePokemonIntimacyUpdate(const PROTO_POKEMON::TSM_POKEMON_INTIMACY_UPDATE& msg);
  void OnClickUseButton();

  Child<Label> mTitle{this, "PetAddIntimacyTitle", "ID_PetAddIntimacyTitle"}, mPetName{this, "PetName"},
      mPetShip{this, "PetShip"}, mIntimacyValue{this, "IntimacyValue"}, mAllItemExpLabel{this, "AllItemExpLabel"};
  Child<SkeletalFigure> mPetIcon{this, "PetIcon"};
  Child<ProgressBar> mIntimacyBar{this, "IntimacyBar"};
  Node mHearts{this, "Hearts"};
  Slot<FosterItems> mItems{this, "Items"};
  Click mUseButton{this, "UseButton", &PetAddIntimacyUILogic::OnClickUseButton, "ID_AddIntimacyUseButtonName"};
  Click mCloseButton{this, "CloseButton", &PetAddIntimacyUILogic::Close};
  WhileShown mStock{this, &PetAddIntimacyUILogic::OnStorageUpdate, OnReceiveStorageUpdate};
  WhileShown mIntimacy{this, &PetAddIntimacyUILogic::OnReceivePokemonIntimacyUpdate, OnDelegatePokemonIntimacyUpdate};
  // 0 until an opening brings an id, and kept through later openings that bring none.
  std::uint32_t mCurSelectPetuId = 0;
};
