// Opens the door.
#include "crew/pets/gains/PetOpenDoorUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "crew/pets/gains/PetGetUILogic.h"
#include "ui/common/rewards.h"

// A closed door waits for a touch, opens for half a second and then gives way to the screen that
// presents the new pets. mIsOpening ties the touch to the delayed close.
const TemplateOf<PetOpenDoorUILogic> kTemplate{"PetOpenDoorFrame"};

void PetOpenDoorUILogic::OnOpen(const Any& param) {
  if (const auto* pets = param.TryGet<NewPets>()) mNewPets = *pets;
}
void PetOpenDoorUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mIsOpening = false;
  mOpenDoorDesc.SetActive(true);
  mLight.SetActive(false);
  mOpenDoor->Play(true);
  mOpenDoor->ResetToBeginning();
  // Put back to its start and stopped, so the door stays shut until OnClickOpenDoor plays it.
  mOpenDoor->SetEnabled(false);
  mTweenScale->Play(true);
  mTweenScale->ResetToBeginning();
  mTweenScale->Play(true);
}
void PetOpenDoorUILogic::OnClickOpenDoor() {
  // Further touches while it opens are ignored.
  if (std::exchange(mIsOpening, true)) return;
  mOpenDoorDesc.SetActive(false);
  mLight.SetActive(true);
  mOpenDoor->Play(true);
  UISoundPlayer::PlayUISound("pet_door");
  LetThemOut();
}
Routine PetOpenDoorUILogic::LetThemOut() {
  co_await Seconds(0.5f);
  // The screen may have been closed or shown anew during the wait, so both are tested again.
  if (IsVisible() && mIsOpening) OnClose();
}
void PetOpenDoorUILogic::OnClose() {
  mIsOpening = false;
  Close();
  // Without pets the toasts appear at once; otherwise they travel on inside mNewPets and come
  // after the last pet.
  if (mNewPets.pets.empty()) return ShowItemToast(mNewPets.toasts, false);
  Open<PetGetUILogic>(mNewPets);
}
