// One pet takes over what another has grown to. Opened with the pokemon_uid of the one that receives.
#pragma once
#include <optional>

#include "crew/pets/PetFace.h"
#include "engine/scene/routine.h"
#include "handlers/crew/pets.h"
#include "ui/framework/screen.h"

// Ties a receiver and a giver to two cells of the same kind and lets the start button work only
// while a giver is set. The server's message, not the click, sets off the transfer that is played
// on screen.
class PetInheritWndUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  // 0 takes the choice back and disables the start button; another uid also resets the looks of a
  // finished transfer.
  void SetNextSelectPetuId(std::uint32_t pet);   // who gives

 private:
  struct PetInheritInfo : GUIGridCell {
    // A uid without a pet shows the empty place, which is how Transfer clears the giver.
    void UpdateInfo(std::uint32_t pet);
    Slot<PetFace> mPetInfo{this, "PetInfo"};
    Node mPetIsNull{this, "PetIsNull"};
    Child<Label> mPetNullDesc{this, "PetNullDesc", "ID_PetInheritIsNullDesc"};
  };
  void InitAni();
  Routine Transfer();
  void OnClickNextPet();
  void OnClickStartInheritButton();
  void Send();
  void OnReceivePokemonInherit(const PROTO_POKEMON::TSM_POKEMON_INHERIT& msg);

  Slot<PetInheritInfo> mCurSelectPet{this, "CurPet"}, mNextSelectPet{this, "NextPet"};
  Child<Label> mCurPetDesc{this, "CurPetDesc"}, mNextPetDesc{this, "NextPetDesc", "ID_PetInheritNextPetDesc"};
  Child<Sprite> mInheritAni{this, "InheritAni1"};
  // "NextPet" is named three times in this class: as a cell for its content, as a node for fading
  // and as a button for clicks.
  Node mFull{this, "InheritAni2"}, mNextPet{this, "NextPet"};
  Node mEffect{this, "YRLA_fx_ui_PetFosterWnd_he"};
  Click mNextPetButton{this, "NextPet", &PetInheritWndUILogic::OnClickNextPet};
  Click mStartInheritButton{this, "StartInheritButton", &PetInheritWndUILogic::OnClickStartInheritButton};
  Click mReturnButton{this, "ReturnButton", &PetInheritWndUILogic::Close};
  WhileShown mInherited{this, &PetInheritWndUILogic::OnReceivePokemonInherit, OnDelegatePokemonInherit};
  std::uint32_t mCurSelectPetuId = 0, mNextSelectPetuId = 0;   // who receives, who gives; 0: not chosen
  // Stays set after a transfer has run to its end; HideUI empties it, and the next inheritance
  // replaces it.
  std::optional<Routine> mTransfer;
};
