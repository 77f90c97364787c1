// From whom a pet inherits: others of its kind and sex. Opened with its pokemon_uid.
#pragma once
#include "crew/pets/growing/PetSelectBaseUILogic.h"

class PetSelectInheritUILogic : public PetSelectBaseUILogic {
 public:
  PetSelectInheritUILogic() : PetSelectBaseUILogic("ID_PetInherit", "ID_PetInheritSelect") {}
  static List<Ref<Pet>> GiversFor(std::uint32_t pet);
  void LoadResource() override;
  void OnOpen(const Any& param) override;

 private:
  List<Ref<Pet>> UpdatePetListData() const override { return GiversFor(mCurInheritPetuId); }
  void OnClickGoOnBoardButton() override;
  std::uint32_t mCurInheritPetuId = 0;
};
