// Shows a ship's loadouts, and follows what the server says of them.
#include "ships/loadouts/ShipSaveProjectUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/text/colours.h"
#include "data/global/items/extra_parts.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/research_costs.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/loadouts/ShipSaveProjecTipsUILogic.h"
#include "ships/loadouts/saved_guns.h"
#include "tables/StdCannonBall.h"
#include "tables/StdExtraPart.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "ui/framework/touch.h"
using namespace PROTO_WARSHIP;

// Keeps a copy of one ship's loadouts, of weapons and of extra parts, and shows one kind at a
// time. ShowUI asks the server for the list, and the answer fills mProjects. What the player does
// is only sent; the lists change when an answer arrives, and the screen is then drawn again
// through ReloadDatas. That calls back to Sets and ShowContents, which choose the list and the
// window by mKind. Below are the two windows, which draw either a saved loadout or what the ship
// has now.
constexpr Colour4 kGone = ColourOf(255, 100, 82), kFree = ColourOf(124, 147, 168);

const TemplateOf<ShipSaveProjectUILogic> kTemplate{"ShipSaveProject/ShipSaveProjectFrame"};

void ShipSaveProjectUILogic::OnOpen(const Any& param) {
  // Opened without a ship, it keeps the one it had, but its sets are dropped and asked for again.
  if (const auto* ship = param.TryGet<Ref<AWarship>>()) mShip = *ship;
  mProjects = {};
  ForgetChoice();
  mOtherChosen = kNone;
  EndRename();
}
void ShipSaveProjectUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // The requests and ShowContents read mShip, so without one there is nothing to ask or show.
  if (!mShip) return Close();
  SendServerProjectList(mShip->StdWarshipID());
}
void ShipSaveProjectUILogic::ReloadDatas() {
  if (!mShip) return;
  const bool isWeapon = mKind == EProjectWeapon;
  mWeaponTab->normalSprite = isWeapon ? "tabOn" : "none";
  mPartTab->normalSprite = isWeapon ? "none" : "tabOn";
  SavedSets::ReloadDatas();
}
// Each kind keeps its own choice, and the two change places here. With weapon set 5 chosen and 2
// kept for parts, going to parts chooses 2 and keeps 5. mKind has to change first, as Choose draws
// from Sets() at once.
void ShipSaveProjectUILogic::Show(Kind kind) {
  if (kind == mKind) return;
  mKind = kind;
  // A new set that was begun isn't kept: coming back finds kNone, which ReloadDatas turns into the
  // first set, if there is one.
  const std::int64_t other = Chosen() == kNew ? std::int64_t(kNone) : Chosen();
  Choose(std::exchange(mOtherChosen, other));
}

// The set passed in only lends its type, which is protected in SavedSets and can't be named here.
template <class Project>
static auto SetsOf(const List<Ref<Project>>& projects, auto set) {
  List<decltype(set)> sets;
  for (const auto& project : projects)
    sets.push_back({project->ProjectID, ToText(project->ProjectName), project->IsEquip});
  return sets;
}
List<SavedSets::Set> ShipSaveProjectUILogic::Sets() const {
  return mKind == EProjectWeapon ? SetsOf(mProjects.WeaponProjects, Set()) : SetsOf(mProjects.ExtrapartProjects, Set());
}
// Hides the other kind's window and fills this one. For kNew no project is found, so Set gets none
// and draws the ship as she is.
void ShipSaveProjectUILogic::ShowContents(std::int64_t id) {
  const bool isWeapon = mKind == EProjectWeapon;
  isWeapon ? mParts->HideUI() : mWeapons->HideUI();
  isWeapon ? mWeapons->ShowUI() : mParts->ShowUI();
  if (isWeapon)
    mWeapons->Set(*mShip, FindBy(mProjects.WeaponProjects, &TWeaponProject::ProjectID, id));
  else
    mParts->Set(*mShip, FindBy(mProjects.ExtrapartProjects, &TExtrapartProject::ProjectID, id));
}

// What the server is asked

bool ShipSaveProjectUILogic::CanCreate() {
  // Weapons can be saved at any time, parts only if there are some for this ship.
  const bool can =
      mKind == EProjectWeapon || !Datas<ExtraParts>().GetExtraPartsSubListByShipId(mShip->StdWarshipID()).empty();
  if (!can) ShowMessageError("ID_SaveProject_8", true);
  return can;
}
void ShipSaveProjectUILogic::Create(const std::string& name) {
  SendServerAddProject(mShip->StdWarshipID(), mKind, name);
}
void ShipSaveProjectUILogic::Save(const Set& set) {
  SendServerSaveProject(mShip->StdWarshipID(), set.id, mKind, set.name);
}
void ShipSaveProjectUILogic::Apply(std::uint32_t id) { SendServerEquipProject(mShip->StdWarshipID(), id, mKind); }
void ShipSaveProjectUILogic::Remove(std::uint32_t id) { SendServerRemoveProject(mShip->StdWarshipID(), id, mKind); }
void ShipSaveProjectUILogic::Rename(std::uint32_t id, const std::string& name) {
  SendServerProjectChangeName(mShip->StdWarshipID(), name, id, mKind);
}

// Its answers; those for another ship are none of ours.

void ShipSaveProjectUILogic::ReceiveProjectList(const TSM_PROJECT_LIST& msg) {
  // The answer replaces both lists. The choice outlives that if its id is still there; otherwise
  // ReloadDatas goes to the first set.
  const auto isOurs = [this](const auto& project) { return project->StdWarshipID == mShip->StdWarshipID(); };
  mProjects = {.WeaponProjects = Where(msg.WeaponProjects, isOurs),
               .ExtrapartProjects = Where(msg.ExtrapartProjects, isOurs)};
  ReloadDatas();
}
// A known set keeps its place in the list; a new one goes to the end.
template <class Project>
static void Put(List<Ref<Project>>& projects, const Ref<Project>& project) {
  for (auto& known : projects)
    if (known->ProjectID == project->ProjectID) return void(known = project);
  projects.push_back(project);
}
void ShipSaveProjectUILogic::ReceiveProjectUpdate(const TSM_PROJECT_UPDATE& msg) {
  // Takes in one changed or new set, and usually chooses it. The message has room for one of each
  // kind, and an absent one is skipped.
  const auto take = [&](auto& projects, const auto& project, Kind kind) {
    if (!project || project->StdWarshipID != mShip->StdWarshipID()) return;
    // With 3 chosen, an unworn 5 leaves the choice at 3, and a worn 5 takes it. While a new set is
    // being made (kNew) or nothing is chosen (kNone), the set that arrives is chosen either way.
    const bool losesMark = !project->IsEquip && Chosen() > kNew;   // since another one was applied
    // This comes before Choose, which would drop an id that isn't in the list yet.
    Put(projects, project);
    // The hidden kind only has its choice noted, for the next change of tab.
    if (kind != mKind)
      mOtherChosen = project->ProjectID;
    else
      Choose(losesMark ? Chosen() : std::int64_t(project->ProjectID));
  };
  take(mProjects.ExtrapartProjects, msg.ExtrapartProject, EProjectExtraPart);
  take(mProjects.WeaponProjects, msg.WeaponProject, EProjectWeapon);
}
void ShipSaveProjectUILogic::ReceiveProjectRemove(const TSM_PROJECT_REMOVE& msg) {
  if (msg.StdWarshipID != mShip->StdWarshipID()) return;
  const auto isGone = [&](const auto& project) { return project->ProjectID == msg.ProjectID; };
  // The id is sought in the list of the message's kind alone, so a set of the other kind with the
  // same number stays.
  if (msg.ProjectType == EProjectWeapon)
    std::erase_if(mProjects.WeaponProjects, isGone);
  else
    std::erase_if(mProjects.ExtrapartProjects, isGone);
  ReloadDatas();
}
void ShipSaveProjectUILogic::ReceiveProjectChangeName(const TSM_PROJECT_CHANGE_NAME& msg) {
  if (msg.StdWarshipID != mShip->StdWarshipID()) return;
  // The name is changed in the project itself, so the list keeps its order and the choice stands.
  const auto rename = [&](const auto& projects) {
    for (const auto& project : projects)
      if (project->ProjectID == msg.ProjectID) project->ProjectName = msg.ProjectName;
  };
  if (msg.ProjectType == EProjectWeapon)
    rename(mProjects.WeaponProjects);
  else
    rename(mProjects.ExtrapartProjects);
  // ClickOk left the window open; this answer closes it.
  EndRename();
  ReloadDatas();
}

// Weapons

void SaveWeaponUILogic::Set(const AWarship& ship, const Ref<TWeaponProject>& loadout) {
  // A saved loadout brings its own guns, otherwise they are made from what the ship carries.
  const SavedGuns guns = loadout ? GunsOf(ship, *loadout) : GunsOf(ship);
  // The warning is for saved loadouts; what she carries now isn't counted.
  mCannonBallDesc.SetActive(loadout && !HasAmmunitionFor(guns));
  mWeapons.Fill(guns.size(), [&](PrefabSaveWeapon& cell, int i) { cell.Show(ship, guns[i]); });
}
// Gives the opening colour tag; the caller closes it with "[-]". More than 5 stars outweigh the
// rank: rank 4 is "[FF7E00]" with 6 stars, but "[3278E6]" with 3. Otherwise ranks 3 to 5 share a
// colour, as do 6 to 9, and those outside 1 to 9 get "[FFC800]".
static const char* ColourOfGun(int rank, int star) {
  if (star > 5) return rank == 10 ? "[D73232]" : "[FF7E00]";
  if (rank < 1 || rank > 9) return "[FFC800]";
  return rank == 1 ? "[CDCDCD]" : rank == 2 ? "[28B432]" : rank < 6 ? "[3278E6]" : "[B96EFA]";
}
void SaveWeaponUILogic::PrefabSaveWeapon::Show(const AWarship& ship, const Gun& shown) {
  // Kept for the ammunition slots, whose OnPress hands it to the tip.
  gun = shown;
  const Ref<AWeapon> weapon = WeaponOf(*gun);
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  const auto place = ship.GetStdWarshipEquipSlotByWeaponSlotID(gun->EquipSlot, false);
  // If the weapon is missing, the ship's slot tells what kind belongs there, so the place still
  // has its name. Without either it is 0, and the label stays blank.
  const int kind = row ? row->Type : place ? place->equip_weapontype_vec_weapontype1 : 0;
  mPos->text = kind ? ShipResearchUtil::GetWeaponSlotStr(kind) : "";
  mError.SetActive(!row);
  mName.SetActive(bool(row));
  mIcon.SetActive(bool(row));
  // An id without a weapon means that it is gone; id 0 means that the slot was left free.
  mError->text = Localise(gun->WeaponID ? "ID_SaveProject_10" : "ID_CanEquip");
  mError->color = gun->WeaponID ? kGone : kFree;
  // A row implies a weapon, so without a row nothing below reads it.
  const List<std::uint32_t> slots = row ? weapon->Weapon->UnlockEquipSlot : List<std::uint32_t>();
  mSlots.Fill(slots.size(), [&](PrefabSlot& cell, int i) {
    const auto ball = FindMetaData<StdCannonBall>(int(BallIn(*gun, slots[i])));
    const auto item = ball ? GetMetaData<StdItem_Stuff>(ball->ItemID) : Row<StdItem_Stuff>();
    cell.mIcon->path = item ? GameUtil::GetItemTexture2DPath(*item) : "";
    cell.mEmpty.SetActive(!item);
  });
  // The icon and name were hidden above, so they need no values.
  if (!row) return;
  mIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mName->text = Format("{0}{1}[-]", ColourOfGun(int(weapon->Rank()), row->star), row->name);
}
void SaveWeaponUILogic::PrefabSlot::Init() { AddPressCallback(mRoot, {this, &PrefabSlot::OnPress}); }
void SaveWeaponUILogic::PrefabSlot::OnPress(SceneObject& pressed, bool isPressed) {
  // The pressed slot becomes the tip's owner; a release does nothing here.
  if (isPressed) GetUI<ShipSaveProjecTipsUILogic>().Show(Owner<PrefabSaveWeapon>().gun, &pressed);
}

// Parts

static List<Ref<PROTO_EXTRAPART::ExtraPartUnit>> PartsOf(const AWarship& ship) {   // by the types of her places
  List<Ref<PROTO_EXTRAPART::ExtraPartUnit>> parts;
  // Going through the types first puts the parts in the order of her places. Parts without a row,
  // or of a type that she has no place for, are left out.
  for (const int type : GetPropertyList<int>(ship.GetStdWarship(), "PartType_"))
    for (const auto& part : Datas<ExtraParts>().GetExtraPartsSubListByShipId(ship.StdWarshipID()))
      if (const auto row = FindMetaData<StdExtraPart>(int(part->stdpartid)); row && row->type == type)
        parts.push_back(part);
  return parts;
}
void SavePartUILogic::Set(const AWarship& ship, const Ref<TExtrapartProject>& loadout) {
  List<Ref<PROTO_EXTRAPART::ExtraPartUnit>> parts;
  if (!loadout) parts = PartsOf(ship);
  // Without a loadout this runs over an empty list. What is found goes in unchecked, as Show takes
  // an empty part and marks it as missing.
  for (const auto& id : loadout ? loadout->ExtraPartID : decltype(loadout->ExtraPartID)())
    parts.push_back(Datas<ExtraParts>().GetExtraPart(ToText(id)));
  mParts.Fill(parts.size(), [&](PrefabSavePart& cell, int i) { cell.Show(parts[i]); });
}
void SavePartUILogic::PrefabSavePart::Show(const Ref<PROTO_EXTRAPART::ExtraPartUnit>& part) {
  // A part that is gone and one that the tables don't know look the same: the error, no name and
  // no properties.
  const auto row = part ? FindMetaData<StdExtraPart>(int(part->stdpartid)) : Row<StdExtraPart>();
  mError.SetActive(!row);
  mName->text = row ? ToText(row->name) : "";
  mProperties->Show(row ? part : nullptr);
}
