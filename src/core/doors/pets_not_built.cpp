/*
 * Each request ends in Say, which toasts that the feature is still to come and names it to
 * NOT_BUILT_YET; the pet's or page's number is dropped, so one answer serves every pet.
 */
#include "core/doors/pets.h"
#include "core/doors/toasts.h"
#include "engine/lang/localise.h"

static void Say(const char* what) {
  ShowToast(Localise("ID_ResearchTree_StayTuned"));
  NOT_BUILT_YET(what);
}

void ShowPetShop() { Say("the draw of pets"); }
void ShowPetRelease() { Say("letting pets go"); }
void ShowPetPackage() { Say("the pets' items"); }
void ShowPetHandBook(int) { Say("the pets' handbook"); }
void ShowPetFoster(std::uint32_t) { Say("a pet's stars"); }
void ShowPetInherit(std::uint32_t) { Say("a pet's inheritance"); }
void ShowPetAddIntimacy(std::uint32_t) { Say("gifts for a pet"); }
