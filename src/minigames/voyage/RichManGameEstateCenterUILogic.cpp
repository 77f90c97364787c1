/*
 * Lists the squares on the board that belong to the player, of the one kind given on opening, and
 * keeps their times running. ReloadDatas filters the shared RichMan grids by owner and kind and
 * fills a row for each. A row remembers only the grid's id and looks the grid up again whenever it
 * draws the time. OnUpdate redraws times when the server clock has moved on. Giving up a square
 * only sends a request; the list changes once grid news brings another ReloadDatas.
 */
#include "minigames/voyage/RichManGameEstateCenterUILogic.h"

#include "core/doors/dialogs.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/worldmap/rich_man.h"
#include "data/global/worldmap/voyage_places.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "minigames/voyage/voyage_texts.h"
#include "tables/StdRichManBox.h"
#include "ui/cells/prizes.h"
#include "ui/common/help.h"
#include "world/teams/FormationUILogic.h"
using namespace PROTO_SOCIAL_RICH_MAN;

const TemplateOf<RichManGameEstateCenterUILogic> kTemplate{"RichManGameEstateCenterFrame"};

void RichManGameEstateCenterUILogic::OnOpen(const Any& param) {
  // A parameter that isn't an int leaves the kind as it was.
  if (const int* type = param.TryGet<int>()) mRichManGridType = *type;
}
void RichManGameEstateCenterUILogic::ReloadDatas() {
  List<Ref<TGirdInfo>> own;
  for (const auto& [id, grid] : Datas<RichMan>().RichManGirdInfo)
    if (ToText(grid->GirdOwner) == Datas<Player>().RoleId() &&
        Voyage::IsOfKind(*grid, RichManGridType(mRichManGridType)))
      own.push_back(grid);
  // Sorted by id, so rows keep their places from one reload to the next.
  Sort(own, [](auto& a, auto& b) { return a->GirdId < b->GirdId; });
  mMembers.Fill(own.size(), [&](Member& row, int i) { row.ReloadDatas(*own[i]); });
  const bool isRooms = mRichManGridType == RichManGridType_Room;
  // Houses and forts have separate limits. Anything other than RichManGridType_Room is counted and
  // titled as a fort here.
  const int most = Voyage::Param(isRooms ? ERichManParamID_MyGridMax : ERichManParamID_AreanCnt);
  mTitle->text = isRooms ? Localise("ID_RichManRoomSummary") + Localise("ID_RichManRoomValue", own.size(), most)
                         : Localise("ID_RichManFortValue", own.size(), most);
  mHelp.SetActive(!isRooms);
}
void RichManGameEstateCenterUILogic::OnUpdate() {
  // Stores the current time and compares the previous one with it, so frames within the same clock
  // value end here and format no text.
  if (std::exchange(mTimeShown, CurServerTime()) == CurServerTime()) return;
  for (int i = 0; i < mMembers.Size(); ++i) mMembers[i].ShowTime();
}
void RichManGameEstateCenterUILogic::OnHelp() { ShowHelp("ID_ChallengeHelpDescribe"); }

void RichManGameEstateCenterUILogic::Member::ReloadDatas(const TGirdInfo& grid) {
  const int lattice = int(grid.GirdId);
  const auto box = Voyage::BoxOf(lattice);
  const bool isFort = Voyage::IsOfKind(grid, RichManGridType_Arean1);
  // Rows are filled again with other grids, so the fort's parts are switched both on and off
  // below. mGirdId has to be set before ShowTime, which finds the grid by it.
  mGirdId = grid.GirdId;
  mCountry->path = Format("Gui/Textures/country_{0}", Voyage::GetCountryID(lattice));
  mLatticeSprite->spriteName = box ? box->BoxResource1 : "";
  mRoomIndex->text = Voyage::GetRuleLatticeName(lattice);
  mFormation.SetActive(isFort);
  mRewardDetails.SetActive(isFort);
  mItems.SetActive(isFort);
  ShowTime();
  // A house ends here with its income. What follows reads Param, which only forts use, and a Param
  // that is too short gives 0.
  if (!isFort) return void(mIncome->text = Localise("ID_RichManProfit", grid.OwnerIncome));
  mIncome->text = Localise("ID_RichManChallengeDefenceValue", grid.Param.empty() ? 0 : grid.Param[0]);
  mFormationId = grid.Param.size() > 1 ? grid.Param[1] : 0;
  // Teams count from 0 inside and from 1 on screen: mFormationId 0 reads as team 1.
  mFormation.SetText(Localise("ID_RichManSlgTeam", mFormationId + 1));
  const auto rewards = GetRewardItems(grid.ExtraReward, grid.DefenseReward);
  mRewardDetails->text = Localise(rewards.empty() ? "ID_RichManFortNot" : "ID_RichManFortRewardList");
  ShowPrizes(mItems, rewards);
}
void RichManGameEstateCenterUILogic::Member::ShowTime() {
  const auto grid = Voyage::GridOf(int(mGirdId));
  const auto box = Voyage::BoxOf(int(mGirdId));
  if (!grid || !box) return;
  // Converted to a signed type first, so a time already past gives a negative number instead of a
  // huge one.
  const std::int64_t left = std::int64_t(grid->GridBuyTime) - CurServerTime();
  const bool isFort = Voyage::IsOfKind(*grid, RichManGridType_Arean1);
  // A house shows the time left, a fort the time held. With PropertyRights 3600 and 1000 left, a
  // house reads 1000 and a fort 3600 - 1000 = 2600. Neither goes below 0.
  const std::int64_t shown = std::max<std::int64_t>(isFort ? box->PropertyRights - left : left, 0);
  mTime->text =
      Localise(isFort ? "ID_RichManFortOccupyTime" : "ID_RichManSiteTime", GameUtil::FormatTimerStringClock1(shown));
}
void RichManGameEstateCenterUILogic::Member::OnAbandon() {
  // Copied out of the row, because the row may be showing another grid by the time the player
  // agrees.
  const std::uint32_t grid = mGirdId;
  ShowDialog(DialogData(
      Localise("ID_RichManRoomOverDes"), Localise("ID_OK"), [grid] { OnSendToServerRICH_MAN_GRID_GIVE_UP(grid); },
      Localise("ID_Cancel")));
}
void RichManGameEstateCenterUILogic::Member::OnFormation() {
  FormationUILogic::ShowFormation(mGirdId, mFormationId, FormationUILogic::GarrisonArena,
                                  PROTO_SOCIAL_SLG_COUNTRY::ETeamRichMan);
}
