// Loadouts of ships and star maps: what is there now is saved, and put back as far as the captain still has it.
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_WARSHIP;

namespace standin {
// Keeps saved sets of what ships and star maps carry, in lists that live in the room's kept
// messages, and changes them there. Fill copies what is on a ship now into a project, Wear goes
// the other way, and MarkWorn then leaves one project per ship and kind equipped and tells the
// captain. Ship requests reach their list through WithKind, and those naming a project also go
// through WithLoadout, which refuses unknown IDs. Star sets follow the same pattern with functions
// of their own, but answer saving and applying with the map's whole list of sets.
template <class Project>
static Ref<Project> Find(const List<Ref<Project>>& projects, std::uint32_t id) {
  for (const auto& project : projects)
    if (project->ProjectID == id) return project;
  return nullptr;
}
static void RefuseLoadout(Room& room) { room.Send(SM_WARSHIP_ERROR, {.error = PROTO_ERROR::eError_ItemStuffLack}); }
static auto& WeaponsOf(Room& room) { return room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons; }
static auto& PartsOf(Room& room) { return room.Kept(PROTO_EXTRAPART::SM_EXTRAPART_LIST).list; }

// What is there now

static void Fill(Room& room, TWeaponProject& project) {
  // Save hands in a project that already has guns, so without clearing them they would be listed
  // twice.
  project.InstalledWeapons.clear();
  for (const auto& weapon : WeaponsOf(room)) {
    if (weapon->EquipedWarshipStdID != project.StdWarshipID) continue;
    // The gun is noted by WeaponID, which Wear later looks up among the captain's weapons; its
    // balls are noted by CannonBallStdID and slot.
    TProjectWeapon gun{.WeaponID = weapon->WeaponID, .EquipSlot = weapon->EquipedSlot};
    for (const auto& ball : weapon->InstalledCannonBalls)
      gun.CannonBalls.push_back(TProjectCannonBall{ball->CannonBallStdID, ball->EquipSlot});
    project.InstalledWeapons.push_back(gun);
  }
}
static void Fill(Room& room, TExtrapartProject& project) {
  // Only part IDs are saved; unlike guns, parts have no slot to remember.
  project.ExtraPartID.clear();
  for (const auto& part : PartsOf(room))
    if (part->warshipid == project.StdWarshipID) project.ExtraPartID.push_back(part->partid);
}

// Putting it back

static void Wear(Room& room, const TWeaponProject& project) {
  // A saved gun that is no longer among the captain's weapons matches nothing in the inner loop
  // and is passed over without an error.
  for (const auto& gun : project.InstalledWeapons)
    for (const auto& weapon : WeaponsOf(room)) {
      if (weapon->WeaponID != gun->WeaponID) continue;
      // Mounted only if ship or slot differ: a gun saved for slot 2 that now sits in slot 1 is
      // moved, one already in slot 2 is not.
      if (weapon->EquipedWarshipStdID != project.StdWarshipID || weapon->EquipedSlot != gun->EquipSlot)
        Mount(room, project.StdWarshipID, gun->EquipSlot, gun->WeaponID);
      // Comes after Mount and runs for guns that were already in place too, since their balls may
      // have changed.
      for (const auto& ball : gun->CannonBalls) Load(room, gun->WeaponID, ball->Equipslot, ball->CannonBallStdID);
    }
}
static void Wear(Room& room, const TExtrapartProject& project) {
  for (const auto& part : PartsOf(room)) {
    // With parts 5 and 7 saved and 7 and 9 on the ship, 5 is put on, 9 is taken off and 7 is left
    // alone. Saved parts he no longer has never come up, as the loop walks his own parts.
    const bool isWanted = project.ExtraPartID.Contains(part->partid), isThere = part->warshipid == project.StdWarshipID;
    if (isWanted == isThere) continue;
    // A wanted part is taken even if another ship has it; 0 means on no ship.
    part->warshipid = isWanted ? project.StdWarshipID : 0;
    room.Send(PROTO_EXTRAPART::SM_EXTRAPART_UPDATE, {.part = part});
  }
}

// Requests

static void Tell(Room& room, const Ref<TWeaponProject>& project) {
  // Two overloads, one for each kind, let MarkWorn stay a single template while each project lands
  // in its own field of the message.
  room.Send(SM_PROJECT_UPDATE, {.WeaponProject = project});
}
static void Tell(Room& room, const Ref<TExtrapartProject>& project) {
  room.Send(SM_PROJECT_UPDATE, {.ExtrapartProject = project});
}
template <class Project>
static void MarkWorn(Room& room, const List<Ref<Project>>& projects, const Ref<Project>& worn) {
  // Compares Refs, so worn has to be the very entry of the list, not a copy. Projects of other
  // ships keep their marks, and each project that loses its mark is told before the new one.
  for (const auto& other : projects)
    if (other->IsEquip && other != worn && other->StdWarshipID == worn->StdWarshipID) {
      other->IsEquip = false;
      Tell(room, other);
    }
  worn->IsEquip = true;
  Tell(room, worn);
}
// Both kinds are kept in one list each, for all ships.
static void WithKind(Room& room, EProjectType type, auto act) {
  // The act is compiled for both list types, so its body must work with either. Any type but
  // EProjectWeapon ends up with the extra parts.
  auto& lists = room.Kept(SM_PROJECT_LIST);
  if (type == EProjectWeapon)
    act(lists.WeaponProjects);
  else
    act(lists.ExtrapartProjects);
}

static void TellLoadouts(Room& room, const TCM_PROJECT_LIST& ask) {
  const auto& all = room.Kept(SM_PROJECT_LIST);
  // A fresh answer is filled with this ship's projects, because the kept message holds those of
  // all ships and must stay whole.
  TSM_PROJECT_LIST answer;
  for (const auto& project : all.WeaponProjects)
    if (project->StdWarshipID == ask.StdWarshipID) answer.WeaponProjects.push_back(project);
  for (const auto& project : all.ExtrapartProjects)
    if (project->StdWarshipID == ask.StdWarshipID) answer.ExtrapartProjects.push_back(project);
  room.Send(SM_PROJECT_LIST, answer);
}
// Both kinds draw their IDs from this one counter.
const NumberName kLoadoutsMade{"loadouts"};
static void Append(Room& room, const TCM_PROJECT_APPEND& ask) {
  WithKind(room, ask.ProjectType, [&]<class Project>(List<Ref<Project>>& projects) {
    Project project;
    project.StdWarshipID = ask.StdWarshipID;
    project.ProjectName = ask.ProjectName;
    // IDs already in the list are skipped: with the counter at 3 and a project 4 present, the new
    // one becomes 5.
    project.ProjectID = std::uint32_t(++room.Number(kLoadoutsMade));
    while (Find(projects, project.ProjectID)) project.ProjectID = std::uint32_t(++room.Number(kLoadoutsMade));
    // Fill picks by StdWarshipID, so that has to be set before.
    Fill(room, project);
    projects.push_back(project);
    // Passes the entry in the list rather than the local project, since MarkWorn compares Refs.
    MarkWorn(room, projects, projects.back());
  });
}
template <class Ask>
static void WithLoadout(Room& room, const Ask& ask, auto act) {
  WithKind(room, ask.ProjectType, [&](auto& projects) {
    // Find returns a Ref of its own, so the project stays valid even when the act erases it from
    // the list.
    if (const auto project = Find(projects, ask.ProjectID))
      act(projects, project);
    else
      RefuseLoadout(room);
  });
}
static void Save(Room& room, const TCM_PROJECT_SAVE& ask) {
  WithLoadout(room, ask, [&](auto& projects, const auto& project) {
    // Replaces the contents only; ID, name and ship stay. The ship is the project's own, not the
    // one in the request.
    Fill(room, *project);
    MarkWorn(room, projects, project);
  });
}
static void Apply(Room& room, const TCM_PROJECT_EQUIP& ask) {
  WithLoadout(room, ask, [&](auto& projects, const auto& project) {
    // Pieces he has lost are left out, and the project still counts as worn afterwards.
    Wear(room, *project);
    MarkWorn(room, projects, project);
  });
}
static void Remove(Room& room, const TCM_PROJECT_REMOVE& ask) {
  WithLoadout(room, ask, [&](auto& projects, const auto& project) {
    std::erase(projects, project);
    room.Send(SM_PROJECT_REMOVE,
              {.StdWarshipID = ask.StdWarshipID, .ProjectID = ask.ProjectID, .ProjectType = ask.ProjectType});
  });
}
static void Rename(Room& room, const TCM_PROJECT_CHANGE_NAME& ask) {
  WithLoadout(room, ask, [&](auto&, const auto& project) {
    project->ProjectName = ask.ProjectName;
    room.Send(SM_PROJECT_CHANGE_NAME, {.StdWarshipID = ask.StdWarshipID,
                                       .ProjectID = ask.ProjectID,
                                       .ProjectType = ask.ProjectType,
                                       .ProjectName = ask.ProjectName});
  });
}
// Called with the old and the new ship ID; a new ID of 0 means that the ship is gone and drops her
// projects.
static void LoadoutsFollowShip(Room& room, std::uint32_t from, std::uint32_t to) {
  auto& all = room.Kept(SM_PROJECT_LIST);
  const auto move = [&](auto& projects) {
    for (const auto& project : projects)
      if (project->StdWarshipID == from) project->StdWarshipID = to;
    // Must follow the renumbering: moving from 12 to 0 first gives the projects of 12 the ID 0,
    // and this then removes them.
    std::erase_if(projects, [](const auto& project) { return !project->StdWarshipID; });
  };
  move(all.WeaponProjects);
  move(all.ExtrapartProjects);
}
const Belongings kSaved{LoadoutsFollowShip};

const Answers kLoadouts{{CM_PROJECT_LIST, TellLoadouts}, {CM_PROJECT_APPEND, Append}, {CM_PROJECT_SAVE, Save},
                        {CM_PROJECT_EQUIP, Apply},       {CM_PROJECT_REMOVE, Remove}, {CM_PROJECT_CHANGE_NAME, Rename}};
}

// Star maps

namespace standin {
using namespace PROTO_STARMAP;
static auto& StarSets(Room& room) { return room.Kept(SM_STARMAP_PROJECT_LIST).StarMapProjects; }
static void RefuseStarSet(Room& room) { room.Send(SM_STARMAP_ERROR, {.Error = PROTO_ERROR::eError_StarMap_NotExict}); }

static void FillStars(Room& room, TStarMapProject& project) {
  // Emptied first for the same reason as a ship's project: SaveStars fills a set that has cards
  // already.
  project.InstalledStarCard.clear();
  for (const auto& card : room.Kept(SM_STARMAP_STARCARD_INFO).StarCardData)
    if (card->StarMapId == project.StarMapStdID)
      project.InstalledStarCard.push_back(TProjectStarCard{card->StarCardSId, card->StarSlotId});
}
static void MarkWornStars(Room& room, const TStarMapProject& worn) {
  // Compares ProjectID instead of Refs, because AppendStars passes its local set. Sends nothing,
  // so callers send the sets afterwards.
  for (const auto& project : StarSets(room))
    if (project->StarMapStdID == worn.StarMapStdID) project->IsEquip = project->ProjectID == worn.ProjectID;
}
static List<Ref<TStarMapProject>> SetsOf(Room& room, std::uint32_t map) {
  List<Ref<TStarMapProject>> sets;
  for (const auto& project : StarSets(room))
    if (project->StarMapStdID == map) sets.push_back(project);
  return sets;
}
static void TellStarSets(Room& room, const TCM_STARMAP_PROJECT_LIST& ask) {
  room.Send(SM_STARMAP_PROJECT_LIST, {.StarMapProjects = SetsOf(room, ask.StarMapID)});
}
const NumberName kStarSetsMade{"star sets"};
static void AppendStars(Room& room, const TCM_STARMAP_PROJECT_APPEND& ask) {
  TStarMapProject project{.StarMapStdID = ask.StarMapID,
                          .ProjectID = std::uint32_t(++room.Number(kStarSetsMade)),
                          .ProjectName = ask.ProjectName};
  FillStars(room, project);
  // The set has to be in the list before the marking, which walks the kept sets and not the local
  // one.
  StarSets(room).push_back(project);
  MarkWornStars(room, project);
  TellStarSets(room, {.StarMapID = ask.StarMapID});
}
static void SaveStars(Room& room, const TCM_STARMAP_PROJECT_SAVE& ask) {
  const auto project = Find(StarSets(room), ask.ProjectID);
  if (!project) return RefuseStarSet(room);
  FillStars(room, *project);
  MarkWornStars(room, *project);
  // Sends all sets of the map, as the marking may have changed others than the saved one.
  room.Send(SM_STARMAP_PROJECT_UPDATE, {.StarMapProjects = SetsOf(room, ask.StarMapID)});
}
static void ApplyStars(Room& room, const TCM_STARMAP_PROJECT_EQUIP& ask) {
  const auto project = Find(StarSets(room), ask.ProjectID);
  if (!project) return RefuseStarSet(room);
  List<Ref<TStarCardData>> changed;
  for (const auto& card : room.Kept(SM_STARMAP_STARCARD_INFO).StarCardData) {
    // Starts as if the map were cleared: its cards go to 0, cards on other maps stay where they
    // are. The slot depends on the map just worked out, so their order matters.
    std::uint32_t map = card->StarMapId == ask.StarMapID ? 0 : card->StarMapId, place = map ? card->StarSlotId : 0;
    for (const auto& saved : project->InstalledStarCard)
      if (saved->StarCardSId == card->StarCardSId) {
        // A saved card overrides that, wherever it is now. On map 3, a card saved for slot 2 but
        // now in slot 1 goes to 3/2, and an unsaved card of map 3 goes to 0/0.
        map = ask.StarMapID;
        place = saved->EquipSlotId;
      }
    // Cards that end where they began are kept out of the message.
    if (map == card->StarMapId && place == card->StarSlotId) continue;
    card->StarMapId = map;
    card->StarSlotId = place;
    changed.push_back(card);
  }
  room.Send(SM_STARMAP_STARCARD_INFO, {.StarCardData = changed});
  for (const auto& map : room.Kept(SM_STARMAP_INFO).StarMapData) {   // a map's own list follows the cards
    // Done for each map, not just the one asked for, since a card may have been pulled from
    // another; it needs all cards moved first.
    map->StarCardData.clear();
    for (const auto& card : room.Kept(SM_STARMAP_STARCARD_INFO).StarCardData)
      if (card->StarMapId == map->StarMapStdID) map->StarCardData.push_back(card);
    room.Send(SM_STARMAP_INFO, {.StarMapData = {map}});
  }
  MarkWornStars(room, *project);
  room.Send(SM_STARMAP_PROJECT_UPDATE, {.StarMapProjects = SetsOf(room, ask.StarMapID)});
}
static void RemoveStars(Room& room, const TCM_STARMAP_PROJECT_REMOVE& ask) {
  // erase_if returns how many it removed, so 0 means there was no such set.
  if (!std::erase_if(StarSets(room), [&](const auto& project) { return project->ProjectID == ask.ProjectID; }))
    return RefuseStarSet(room);
  room.Send(SM_STARMAP_PROJECT_REMOVE, {.StarMapStdID = ask.StarMapID, .ProjectID = ask.ProjectID});
}
static void RenameStars(Room& room, const TCM_STARMAP_PROJECT_CHANGE_NAME& ask) {
  const auto project = Find(StarSets(room), ask.ProjectID);
  if (!project) return RefuseStarSet(room);
  project->ProjectName = ask.ProjectName;
  room.Send(SM_STARMAP_PROJECT_CHANGE_NAME,
            {.StarMapStdID = ask.StarMapID, .ProjectID = ask.ProjectID, .ProjectName = ask.ProjectName});
}
const Answers kStarSets{{CM_STARMAP_PROJECT_LIST, TellStarSets},  {CM_STARMAP_PROJECT_APPEND, AppendStars},
                        {CM_STARMAP_PROJECT_SAVE, SaveStars},     {CM_STARMAP_PROJECT_EQUIP, ApplyStars},
                        {CM_STARMAP_PROJECT_REMOVE, RemoveStars}, {CM_STARMAP_PROJECT_CHANGE_NAME, RenameStars}};
}
