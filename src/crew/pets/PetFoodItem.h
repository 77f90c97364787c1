// Food for pets.
#pragma once
#include "crew/FeedCell.h"

// Ties the touches of a FeedCell to the pet selected in PetWarehouseUILogic.
class PetFoodItem : public FeedCell {
 private:
  int HeldOn(int count) override;
  void Give(int count) override;
  void LetGo() override;
};
