// Support officers: one with three stars who serves on cruisers, one with all six in her skin, and the others as
// offers.
#include "../opener.h"
#include "data/global/crew/support_officers.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "laboratory/officers/SupportOfficerAddIntimacyUILogic.h"
#include "laboratory/officers/SupportOfficerChangeNameUILogic.h"
#include "laboratory/officers/SupportOfficerGetUILogic.h"
#include "laboratory/officers/SupportOfficerLevelUpUILogic.h"
#include "laboratory/officers/SupportOfficerListUILogic.h"
#include "laboratory/officers/SupportOfficerSkinUILogic.h"
#include "laboratory/officers/SupportOfficerStarUpUILogic.h"
#include "laboratory/officers/SupportOfficerStoryUILogic.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerLvUP.h"
using namespace PROTO_SUPPORT_OFFICER;

static Row<StdSupportOfficer> Roger() { return GetMetaData<StdSupportOfficer>(2); }
// Builds an officer whose property ids follow from hers: officer 2 gets 21 with 10 and 22 with 4.
// WarshipType hangs on the stars, 1 for exactly three and 0 otherwise, so changing the stars of
// officer 2 also changes the ships she serves on. A skin of 0 means that none was passed.
static TSupportOfficerData Own(std::uint32_t id, std::uint32_t star, std::uint32_t skin = 0) {
  return {.SuOfficerStdid = id,
          .SuOfficerStar = star,
          .SuOfficerStarExp = 120,
          .WarshipType = star == 3 ? 1u : 0u,
          .Intimacy = 260,
          .SkinID = skin,
          .SuOfficerProp = {TPropInfo{id * 10 + 1, 10}, TPropInfo{id * 10 + 2, 4}}};
}
static void Engage() {
  // Officer 2, the one Roger() looks up, has three stars and no skin passed; officer 3 has six
  // stars and wears skin 9003.
  Datas<SupportOfficers>().UpdateSUPPORT_OFFICER_LIST({.SuOfficerList = {Own(2, 3), Own(3, 6, 9003)}});
  // The skin that officer 3 wears is listed here as well, so the two messages agree. Change the
  // number in both places.
  Datas<SupportOfficers>().UpdateSUPPORT_OFFICER_SKIN_LIST({.SkinList = {9003}});
}
// Serves the screens that need nothing but the officer's row. Each instance is a function without
// parameters, so it can stand in the table below like a lambda.
template <class Screen>
static void OpenForHim() {
  // Puts the officers in place before the screen is built for one of them.
  Engage();
  Open<Screen>(Roger());
}
const Opener kOpeners[] = {
    {"SupportOfficerUILogic",
     [] {
       Engage();
       BattleLabMainUILogic::Show(EBattleLabMainUIState::SupportOfficer, 1, Roger());
     }},
    {"SupportOfficerLevelUpUILogic",
     [] {
       Engage();
       // Needs a second row besides the officer's, so OpenForHim doesn't fit. The 22 equals the id
       // of the second property that Own gives officer 2: 2 * 10 + 2.
       Open<SupportOfficerLevelUpUILogic>(OfficerProperty{Roger(), GetMetaData<StdSupportOfficerLvUP>(22)});
     }},
    {"SupportOfficerStarUpUILogic", OpenForHim<SupportOfficerStarUpUILogic>},
    {"SupportOfficerAddIntimacyUILogic", OpenForHim<SupportOfficerAddIntimacyUILogic>},
    {"SupportOfficerSkinUILogic", OpenForHim<SupportOfficerSkinUILogic>},
    {"SupportOfficerStoryUILogic", OpenForHim<SupportOfficerStoryUILogic>},
    {"SupportOfficerChangeNameUILogic", OpenForHim<SupportOfficerChangeNameUILogic>},
    {"SupportOfficerListUILogic",
     [] {
       Engage();
       Open<SupportOfficerListUILogic>();
     }},
    {"SupportOfficerGetUILogic", [] {
       Engage();
       // This screen receives its officers as an argument. They are built anew with the values
       // that Engage stored, so keep both lists alike.
       Open<SupportOfficerGetUILogic>(List<Ref<TSupportOfficerData>>{Own(2, 3), Own(3, 6, 9003)});
     }}};
