// Welcomes new pets.
#include "crew/pets/gains/PetGetUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "messages/PROTO_POKEMON.h"
#include "ui/common/rewards.h"

// The queue in mNewPets drives the screen: ShowNext presents its first pet, and OnClose, called by
// a touch, removes that one and shows the next. When none is left the screen closes, and the
// toasts that came along follow.
const TemplateOf<PetGetUILogic> kTemplate{"PetGetFrame"};

void PetGetUILogic::OnOpen(const Any& param) {
  if (const auto* pets = param.TryGet<NewPets>()) mNewPets = *pets;
}
void PetGetUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  ShowNext();
}
void PetGetUILogic::ShowNext() {
  const auto pet = mNewPets.pets.empty() ? nullptr : ValueAt(Datas<Pets>().PokemonDataDic, mNewPets.pets.front());
  // A uid without a pet is skipped: OnClose drops it and calls back here. Each round shortens the
  // queue, so this ends.
  if (!pet) return OnClose();
  mPetFace->Show(*pet);
  mGlow.SetActive(false);
  mEntry->onFinished = {this, &PetGetUILogic::OnSprTwpFinish};
  mEntry->Play(true);
  mEntry->ResetToBeginning();
  mEntry->Play(true);
  mInfo->Play(true);
  mInfo->ResetToBeginning();
  mInfo->Play(true);
}
void PetGetUILogic::OnSprTwpFinish() {
  constexpr int kFanfare = 110;   // of StdUiSound
  mGlow.SetActive(true);
  UISoundPlayer::PlayUISound(kFanfare);
}
void PetGetUILogic::OnClose() {
  if (!mNewPets.pets.empty()) mNewPets.pets.erase(mNewPets.pets.begin());
  if (!mNewPets.pets.empty()) return ShowNext();
  Close();
  // Emptied as they are handed over, so another close can't show them twice.
  if (!mNewPets.toasts.empty()) ShowItemToast(std::exchange(mNewPets.toasts, {}), false);
}
