// Which pet lives aboard a ship. Opened with the ship's id.
#pragma once
#include "crew/pets/growing/PetSelectBaseUILogic.h"

class PetSelectGoOnShipUILogic : public PetSelectBaseUILogic {
 public:
  PetSelectGoOnShipUILogic() : PetSelectBaseUILogic("ID_PetGoOnShipTitle", "ID_PetGoOnBoard") {}
  void OnOpen(const Any& param) override;

 private:
  List<Ref<Pet>> UpdatePetListData() const override;
  void OnClickGoOnBoardButton() override;
  void OnAddIntimacyButton() override;
  void UpdateButtonName(const Pet& pet) override;
  std::uint32_t Ship() const override { return mShipId; }
  void PutAboard() { Send(false); }
  void PutAshore() { Send(true); }
  void Send(bool isDown);

  WhileShown mChanges{this, &PetSelectGoOnShipUILogic::ReloadDatas, OnDelegatePokemonChange,
                      OnDelegatePokemonIntimacyUpdate, OnDelegateReceivePokemonDel};
  std::uint32_t mShipId = 0;
};
