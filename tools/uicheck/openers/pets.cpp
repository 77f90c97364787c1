// Pets: one that is aboard, one that isn't; and one that has just come.
#include "core/doors/pets.h"
#include "../opener.h"
#include "crew/pets/PetAttrPreviewUILogic.h"
#include "crew/pets/PetChangeNameUILogic.h"
#include "crew/pets/gains/PetGetUILogic.h"
#include "crew/pets/growing/PetFosterWndUILogic.h"
#include "crew/pets/growing/PetInheritWndUILogic.h"
#include "crew/pets/growing/PetSelectInheritUILogic.h"
#include "crew/pets/kinds/PetComposeUILogic.h"
#include "crew/pets/workshop/PetAttrRefineUILogic.h"

// Ids of single pets. Nothing here creates them, so both must be among the pets already loaded.
constexpr int kAboard = 1, kAshore = 5;   // pokemon_uid
// Has to stay the ship that the pet kAboard is on; change the two together.
constexpr int kShip = 13013;              // of the first one
// Equal to kAboard by number, yet it names a row of a table and not a pet, so the two can't stand
// in for each other.
constexpr int kKind = 1;                  // of StdPokemonSpe

// Screens about a certain pet take its uid, those about a kind take kKind. No entry prepares data,
// so the order in which they run doesn't matter to the setup.
const Opener kOpeners[] = {
    {"PetSelectGoOnShipUILogic", [] { ShowPetsForShip(kShip); }},
    {"PetSelectInheritUILogic", [] { Open<PetSelectInheritUILogic>(kAshore); }},
    {"PetAddIntimacyUILogic", [] { ShowPetAddIntimacy(kAboard); }},
    {"PetFosterWndUILogic", [] { Open<PetFosterWndUILogic>(kAshore); }},
    {"PetInheritWndUILogic", [] { Open<PetInheritWndUILogic>(kAboard); }},
    {"PetAttrRefineUILogic", [] { Open<PetAttrRefineUILogic>(kAboard); }},
    {"PetComposeUILogic", [] { Open<PetComposeUILogic>(kKind); }},
    {"PetAttrPreviewUILogic", [] { Open<PetAttrPreviewUILogic>(kKind); }},
    {"PetChangeNameUILogic", [] { Open<PetChangeNameUILogic>(kAboard); }},
    {"PetGetUILogic", [] { Open<PetGetUILogic>(NewPets{.pets = {kAshore}}); }},
};
