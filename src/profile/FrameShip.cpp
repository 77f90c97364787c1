// Her own ship shows the rank that she has by now.
#include "profile/FrameShip.h"

#include "core/device/path_manager.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_WARSHIP.h"
#include "profile/UserInfoData.h"
#include "tables/StdFrame.h"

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

void FrameShip::UpdataFrameInfo(std::uint32_t frameId) {
  const auto frame = GetMetaData<StdFrame>(int(frameId), false);
  const auto show = [&](const Child<Texture>& part, std::string StdFrame::*picture) {
    const std::string name = frame ? (*frame).*picture : "";
    part->path = name.empty() ? "" : PathManager::GetUserFramePath(name);
  };
  show(mSides[0], &StdFrame::rectangle1), show(mSides[1], &StdFrame::rectangle2);
  show(mCorners[0], &StdFrame::rectangle3), show(mCorners[1], &StdFrame::rectangle4);
  show(mCorners[2], &StdFrame::rectangle5), show(mCorners[3], &StdFrame::rectangle6);
}
