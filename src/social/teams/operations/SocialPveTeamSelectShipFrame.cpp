// Without a team the chosen ship looks for one.
#include "social/teams/operations/SocialPveTeamSelectShipFrame.h"

#include "data/global/ships/AWarship.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "handlers/social/team_pve.h"
#include "social/teams/operations/operations.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEShipLimit.h"
#include "tables/StdWarship.h"

// Narrows the general ship choice to what one battle against the computer admits. OnOpen takes the
// battle's id, ReloadDatas turns it into a limit row, and IsLimitShip judges single ships by that
// row. OnClickSureOk then either changes the ship in the present team or starts a search with it.
static const TemplateOf<SocialPveTeamSelectShipFrame> kTemplate{"SocialPveTeamSelectShipFrame"};

constexpr int kTypes = 6;   // of ships

void SocialPveTeamSelectShipFrame::OnOpen(const Any& param) {
  // Set before the base opens, since ReloadDatas finds the limits by it. A parameter that isn't an
  // int leaves the earlier id.
  if (const int* id = param.TryGet<int>()) mPveId = std::uint32_t(*id);
  SocialPVPTeamSelectShipFrame::OnOpen(param);
}
void SocialPveTeamSelectShipFrame::ReloadDatas() {
  if (const std::uint32_t own = OwnTeamMode()) mPveId = own;   // its captain may have chosen another level meanwhile
  const auto battle = OperationOf(mPveId);
  // IsLimitShip and LimitShipStarOrType read this row, so it is renewed before the base reloads. A
  // battle without limits leaves it null, and then every ship passes.
  mStdGlobalPVEShipLimit =
      battle ? FindMetaData<StdGlobalPVEShipLimit>(battle->WarshipLimitPropId) : Row<StdGlobalPVEShipLimit>();
  SocialPVPTeamSelectShipFrame::ReloadDatas();
}

// A column that is missing or isn't a bool counts as not forbidden.
static bool IsForbidden(const StdGlobalPVEShipLimit& limit, int place) {
  const Any answer = GetProperty(limit, "IsForbid_" + std::to_string(place));
  const bool* isForbidden = answer.TryGet<bool>();
  return isForbidden && *isForbidden;
}
// True means ruled out, and the first rule that fits decides. The forbidden ship comes first; the
// two OnlyAllow columns then let their match pass whatever its type or level, and ships that don't
// match go on to the type rules. There both bounds are included: with levels 3 to 6, a ship of
// level 7 is out, while 3 and 6 may come. A type that no column names passes.
bool SocialPveTeamSelectShipFrame::IsLimitShip(const AWarship& ship) const {
  const auto& limit = mStdGlobalPVEShipLimit;
  const auto row = ship.GetStdWarship();
  if (!limit || !row) return false;
  if (row->id == limit->ForbidShipId) return true;
  if (limit->OnlyAllowShipId && row->id == limit->OnlyAllowShipId) return false;
  if (limit->OnlyAllowNationality && row->State == limit->OnlyAllowNationality) return false;
  for (int i = 1; i <= kTypes; ++i)
    if (NumberedColumn(limit, "WarShipLimeit_", i) == row->type)
      return IsForbidden(*limit, i) || row->level < NumberedColumn(limit, "MinShipLevel_", i) ||
             row->level > NumberedColumn(limit, "MaxShipLevel_", i);
  return false;
}
SelectShipBase::Stars SocialPveTeamSelectShipFrame::LimitShipStarOrType() {
  if (!mStdGlobalPVEShipLimit) return {};
  mSelectDescLabel->text = mStdGlobalPVEShipLimit->LimitText;
  return Stars::ButtonsOnly(GetPropertyList<std::int32_t>(mStdGlobalPVEShipLimit, "MinShipLevel_"),
                            GetPropertyList<std::int32_t>(mStdGlobalPVEShipLimit, "MaxShipLevel_"));
}

void SocialPveTeamSelectShipFrame::OnClickSureOk() {   // a special ship may sail as what she is
  const std::uint32_t ship = mDefaultShip ? mDefaultShip->StdWarshipID() : 0;
  // In a team even 0, no ship, is sent. Without a team a search needs a ship, so with none chosen
  // the window just closes.
  if (Datas<SocialTeam>().SocialTeamInfo)
    SendToServerSocialTeamChangeWarship(ship, std::uint32_t(ChosenType()));
  else if (ship)
    SendToServerSocialTeamPveSearchTeam(ship, mPveId, std::uint32_t(ChosenType()));
  Close();
}
