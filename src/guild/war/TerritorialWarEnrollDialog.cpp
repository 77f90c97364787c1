/*
 * Lists the seas of the war and signs the fleet up for the chosen one, or moves an existing
 * sign-up to it. The choice lives in mChosen: a touched cell writes it to the dialog and has
 * everything redrawn, which moves the selection mark and the tip. Pressing OK runs WhyNot first,
 * and a request goes to the server only if that finds no objection.
 */
#include "guild/war/TerritorialWarEnrollDialog.h"

#include "core/doors/toasts.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/clan_war.h"
#include "engine/lang/localise.h"
#include "guild/war/war_rules.h"
#include "handlers/matches/clan_wars.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdClanWarsArea.h"
using namespace PROTO_FLEET_CLANWARS;

const TemplateOf<TerritorialWarEnrollDialog> kTemplate{"TerritorialWarEnrollDialog"};

// A sea counts as open only if the server says so and the table has a row for it.
static bool IsOpen(const TArea& area) { return area.isopen && AreaRow(area.areaid); }
static bool IsSigned() { return Datas<ClanWar>().ClanWarsInfo && Datas<ClanWar>().ClanWarsInfo->signup; }

// Opens on the sea already signed for, so the player sees the present choice; without a sign-up
// nothing is chosen.
void TerritorialWarEnrollDialog::OnOpen(const Any&) { mChosen = IsSigned() ? SignedArea() : 0; }
void TerritorialWarEnrollDialog::ReloadDatas() {
  const auto& war = Datas<ClanWar>().ClanWarsInfo;
  List<Ref<TArea>> areas = war ? war->area : List<Ref<TArea>>();
  // Sorting works on the local list and leaves the order in the shared war data alone.
  Sort(areas, [](const auto& a, const auto& b) { return a->areaid < b->areaid; });
  mAreas.Fill(areas.size(), [&](MapItem& item, int i) { item.ReloadData(*areas[i], areas[i]->areaid == mChosen); });
  const auto area = Datas<ClanWar>().GetClanWarAreaInfo(mChosen);
  const bool isHeld = area && !ToText(area->ownerfleetid).empty();
  // The tip is emptied when nobody holds the sea, or the text of the one chosen before would stay.
  mTips->text = isHeld ? Localise("ID_TerritorWarTargetScoreInfo", Reduction(*area)) : "";
}

void TerritorialWarEnrollDialog::MapItem::ReloadData(const TArea& area, bool isChosen) {
  mArea = area.areaid;
  if (const auto row = AreaRow(mArea)) {
    mName->text = ToText(row->AreaName);
    mConditionValue->text = ToText(row->fleet_level);
    mMainSprite->spriteName = "poster/" + ToText(row->areaTexture);
  }
  // The lock wins over the holder: a closed sea shows the lock text even if a fleet owns it, and
  // "tag/4" appears only for an open sea with a named owner.
  const bool isOpen = IsOpen(area), isFree = ToText(area.ownerfleetname).empty();
  mState->text = !isOpen  ? Localise("ID_TerritorialWar_Area_lock")
                 : isFree ? Localise("ID_TerritorialWar_Area_unhold")
                          : ToText(area.ownerfleetname);
  mStateSprite->spriteName = isOpen && !isFree ? "tag/4" : "tag/1";
  mLock.SetActive(!isOpen);
  mSelect.SetActive(isChosen);
}
void TerritorialWarEnrollDialog::MapItem::OnClick() {
  // Looked up again at the touch, because the sea may have closed since the cell was filled.
  const auto area = Datas<ClanWar>().GetClanWarAreaInfo(mArea);
  if (!area || !IsOpen(*area)) return;
  auto& dialog = Owner<TerritorialWarEnrollDialog>();
  dialog.mChosen = mArea;
  dialog.ReloadDatas();
}

// Gives the text id of the first objection, or nullptr if the sign-up may go out. The order
// matters: row and guild are tested before their fields are read. A level 12 fleet and a
// MaxFleetLevel of 10 give the level text, even to a member without office.
const char* TerritorialWarEnrollDialog::WhyNot() const {
  const auto row = AreaRow(mChosen);
  const auto& guild = Datas<Guild>().GuildInfo;
  if (!row) return "ID_TerritorialWar_NoArea";
  if (!guild) return "ID_eError_Fleet_NotExistFleet";
  if (int(guild->level) > row->MaxFleetLevel) return "ID_TerritorialWar_MaxFleetLevel";
  if (IsSigned() && mChosen == SignedArea()) return "ID_TerritorialWar_SameSignup";
  return IsWarOfficer() ? nullptr : "ID_TerritorialWar_NoPower";
}
void TerritorialWarEnrollDialog::OnClickOKButton() {
  if (const char* why = WhyNot()) return ShowToast(Localise(why));
  // A fleet that is signed up already changes its entry; otherwise it makes a first one.
  IsSigned() ? SendToServerClanWarsChangeSign(mChosen, 0) : SendToServerClanWarsSignUp(mChosen, 0);
  Close();
}
