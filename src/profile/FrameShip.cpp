// Her own ship shows the rank that she has by now.
#include "profile/FrameShip.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_WARSHIP.h"
#include "profile/UserInfoData.h"

static Ref<AWarship> FavouriteOf(const UserInfoData& profile) {
  const auto& adept = *profile.Adept;
  if (profile.IsPlayerSelf)
    if (const auto own = Datas<Warships>().GetWarship(int(adept.AdeptWarshipID))) return own;
  return New<AWarship>(PROTO_WARSHIP::TWarshipData{.StdWarshipID = adept.AdeptWarshipID,
                                                   .Rank = adept.AdeptWarshipStage,
                                                   .Elitewarship = adept.AdeptWarshipElite},
                       false);
}

void FrameShip::UpdateInfo(const UserInfoData& profile) {
  mHaveShip->Show(*FavouriteOf(profile), ShipFace::Page);   // hides itself when the rules don't know her
  mNotShip.SetActive(!mHaveShip.IsActive());
  UpdataFrameInfo(profile.FrameStdID);
}
