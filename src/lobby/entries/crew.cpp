// Crew and pets.
#include "data/global/crew/member_news.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/chosen_ship.h"
#include "data/tables/switch_ids.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;
using enum RedPontStateController::ERedPonntState;

// Lists the buttons for crew and pets. The crew screen is opened through a function rather than by
// name alone, because it takes the type of the chosen ship, read at the tap.
static void OnClickMember() { OpenByName("NewMemberMainUILogic", TypeOfChosenShip()); }
static void OnClickShowPet() {
  OpenByName("PetUILogic");
  // Runs after the screen has been asked for, with the same feature id as the button's row.
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::Pet);
}

const LobbyEntry kEntries[]{
    {"MemberButton",
     "ID_Member",
     OnClickMember,
     ChengYuan,
     {.needsRank = true, .abroad = FunctionSwitch::Crew, .hasNews = HasMemberNews, .seen = eMember}},
    {"MemberRecruitButton", "ID_MemberRecruit_1", "MemberRecruitUILogic", MemberRecruit},
    {"PetButton", "ID_Pet", OnClickShowPet, Pet, {.hasNews = HasPetNews}},
};
