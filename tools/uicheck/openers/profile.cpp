// The second password, for a captain who has one; medals that were found and that have risen; flowers from others.
#include "core/doors/profile.h"
#include "../opener.h"
#include "data/global/battle/gift_records.h"
#include "data/global/player/medals.h"
#include "data/global/player/player.h"
#include "data/global/player/second_password.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "profile/UserInfoFlowerAndEggUILogic.h"
#include "profile/medals/MedalUpRankTipsUILogic.h"
#include "profile/security/SecondPasswordUILogic.h"
using namespace PROTO_MEDAL_WALL;

// Writes a state into the stores of the password, medals and gifts, then opens the screen that
// shows it. The functions share nothing but those stores, so they can run in any order.
static void AskForPassword() {
  Datas<SecondPassword>().SetPasswordInfo({.have_password = true, .need_validation = true, .phone = "13800006213"});
  SecondPasswordUILogic::AutoOpen([] {});
}
static void FindMedals() {
  // One number fills both fields, as in TMedalDrop{3, 3}. The drop list is appended to, so a
  // second run before it is emptied makes it longer.
  for (const std::uint32_t id : {3, 7, 12}) {
    Datas<Medals>().UpdateMedalFeatList(TMedalDrop{id, id});
    Datas<Medals>().MedalDropList.push_back(TMedalDrop{id, id});
  }
  ShowFoundMedals();
}
static void RaiseMedal() {
  // This list is replaced, not extended, so one rise is held however often it runs.
  Datas<Medals>().MedalRankUpList = {TMedalRankUp{302, 5}};
  Open<MedalUpRankTipsUILogic>();
}
static void ShowFlowers() {
  const std::string own = Datas<Player>().RoleId();
  // Gifts are kept only when the player has none of this type, so reopening doesn't pile up more.
  if (GiftsTo(own, PrefsType_Flower).empty())
    for (const char* giver : {"潮汐", "灯塔守夜人", "Saltwind 10"}) KeepGift(PrefsType_Flower, giver, own, 2);
  Open<UserInfoFlowerAndEggUILogic>(int(PrefsType_Flower));
}
const Opener kOpeners[] = {{"UserInfoFlowerAndEggUILogic", ShowFlowers},
                           {"SecondPasswordUILogic", AskForPassword},
                           {"MedalPopupUIPlanel", FindMedals},
                           {"MedalUpRankTipsUILogic", RaiseMedal}};
