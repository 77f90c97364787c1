// Food that brings a pet its next star. Opened with its pokemon_uid.
#pragma once
#include "crew/FosterItems.h"
#include "crew/pets/PetFace.h"
#include "crew/pets/PetSkillItem.h"
#include "engine/scene/routine.h"
#include "handlers/crew/pets.h"
#include "handlers/items/items.h"
#include "ui/framework/screen.h"

// Shows one pet's way to its next star, driven by three values: the pet's uid, the selected skill
// and the star last shown. As a PetSkillChooser it takes the choice of a skill through
// OnClickPetSkillItem. Storage updates go on to FosterItems alone, while star updates move the bar
// and can set off Celebrate.
class PetFosterWndUILogic : public Screen, public PetSkillChooser {
 public:
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClickPetSkillItem(int skill) override;

 private:
  // Looked up anew on each call and empty once the pet has left the records, so test it before
  // use.
  Ref<PROTO_POKEMON::TPokemonData> Pet() const;
  void InitFosterItemData();
  void ShowExp();
  void UpdatePetStar();
  void OnStorageUpdate() { mItems->OnStorageUpdate(); }
  void OnReceivePokemonStarUpdate(const PROTO_POKEMON::TSM_POKEMON_STAR_UPDATE& msg);
  Routine Celebrate(int star);
  void OnClickStartFosterButton();

  Slot<PetFace> mPetFace{this, "Face"};
  GUIGrid<PetSkillItem> mPetSkillItems{this, "SkillGrid", "SkillItem"};
  Child<Label> mSkillTitleLabel{this, "SkillTitleLabel"}, mSkillNextUnlock{this, "SkillNextUnlock"},
      mSkillDesc{this, "SkillDesc"}, mAllItemExpLabel{this, "AllItemExpLabel"};
  Child<ProgressBar> mStarBar{this, "StarBar"};
  Slot<FosterItems> mItems{this, "Items"};
  Node mNoPetItems{this, "NoPetItems"};
  Child<Label> mNoPetItemLabel{this, "NoPetItemLabel", "ID_PetFosterNoPetItems"};
  Node mStarUpEffect{this, "YRLA_fx_ui_PetFosterWnd_shengji"};
  // Index 0 is the first star. Celebrate takes its upper limit from the size of this array.
  Node mStars[5]{{this, "Star1"}, {this, "Star2"}, {this, "Star3"}, {this, "Star4"}, {this, "Star5"}};
  Click mStartFosterButton{this, "StartFosterButton", &PetFosterWndUILogic::OnClickStartFosterButton,
                           "ID_StartFosterButton"};
  Click mReturnButton{this, "ReturnButton", &PetFosterWndUILogic::Close};
  WhileShown mStock{this, &PetFosterWndUILogic::OnStorageUpdate, OnReceiveStorageUpdate};
  WhileShown mStarUpdate{this, &PetFosterWndUILogic::OnReceivePokemonStarUpdate, OnDelegatePokemonStarUpdate};

  std::uint32_t mCurSelectPetuId = 0;
  // 0: none. It outlives a ReloadDatas if the pet's kind has that skill, but not a new OnOpen.
  int mCurSelectSkillId = 0;
  int mLastPetStarLv = 0;   // as it was last shown
};
