// Shows what saved sets of star cards give.
#include "ships/loadouts/StarSaveProjectUILogic.h"

#include "core/text/numbers.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPropShow.h"
#include "tables/StdStarAtlas.h"
using namespace PROTO_STARMAP;

// Keeps the saved card sets of one star map and shows what the chosen one gives, in two groups by
// kind of card. ShowUI asks for the list, and player actions are sent to the server without
// touching mProjects. Answers are matched to mStarAtlasId, change mProjects and draw the screen
// again, which comes back to Sets and ShowContents. A creation is special: isAppend makes the next
// list choose the set that is worn.
const TemplateOf<StarSaveProjectUILogic> kTemplate{"StarSaveProject/StarSaveProjectFrame"};

// Goes with each request but the one for the list.
constexpr std::uint32_t kType = PROTO_WARSHIP::EProjectStarMap;

void StarSaveProjectUILogic::OnOpen(const Any& param) {
  // Without an id the map of the last time stays, though its sets are asked for again.
  if (const int* map = param.TryGet<int>()) mStarAtlasId = std::uint32_t(*map);
  mProjects.clear();
  ForgetChoice();
  EndRename();
  const auto row = FindMetaData<StdStarAtlas>(mStarAtlasId);
  mStarMap->text = row ? ToText(row->starAtlasName) : "";
}
void StarSaveProjectUILogic::ShowUI(const Any& param) {
  // A creation left unanswered from last time must not make this list change the choice.
  isAppend = false;
  Screen::ShowUI(param);
  SendServerSTARMAP_PROJECT_LIST(mStarAtlasId);
}

List<SavedSets::Set> StarSaveProjectUILogic::Sets() const {
  List<Set> sets;
  for (const auto& project : mProjects)
    sets.push_back({project->ProjectID, ToText(project->ProjectName), project->IsEquip});
  return sets;
}

// Draws a saved set, or for kNew the cards that the map holds now.
void StarSaveProjectUILogic::ShowContents(std::int64_t id) {
  const auto& maps = Datas<StarMaps>();
  const auto project = FindBy(mProjects, &TStarMapProject::ProjectID, id);
  const auto map = maps.GetStarMapData(mStarAtlasId);
  StarCards cards = !project && map ? map->StarCardData : StarCards();
  // Saved cards are looked up among those the player has, and those not found are left out.
  for (const auto& saved : project ? project->InstalledStarCard : List<Ref<TProjectStarCard>>())
    if (const auto card = ValueAt(maps.StarMapCardInfo, ToText(saved->StarCardSId))) cards.push_back(card);
  // Tells of missing cards by the count: with 5 saved and 4 found, the message shows.
  mCardErr.SetActive(project && cards.size() < project->InstalledStarCard.size());
  const auto row = FindMetaData<StdStarAtlas>(mStarAtlasId);
  mAuxiliary->Show(cards, StarCard::Auxiliary, "ID_StarCardSave_SupDesc", row ? row->supStarNumber : 0);
  mScattered->Show(cards, StarCard::Scattered, "ID_StarCardSave_ScattDesc", row ? row->scattStarNumber : 0);
}
// Draws one kind's number of cards and its gains. It takes cards of both kinds and picks its own.
void StarSaveProjectUILogic::Group::Show(const StarCards& cards, int kind, const char* title, int places) {
  // Serves cards and gains alike, as both have a kind.
  const auto isOurs = [kind](const auto& one) { return one.kind == kind; };
  const auto count = std::ranges::count_if(cards, [&](const auto& card) { return isOurs(StarCard(*card)); });
  List<StarMapGain> gains = Where(GainsOfStarCards(cards), isOurs);
  // Higher suits come first, so gains with suit 0, which show no icon, end up last.
  Sort(gains, [](const StarMapGain& a, const StarMapGain& b) { return a.suit > b.suit; });
  // Three cards in six places read "3/6".
  mTitle->text = Localise(title, Format("{0}/{1}", count, places));
  mGains.Fill(gains.size(), [&](Gain& cell, int i) {
    const auto property = FindMetaData<StdPropShow>(gains[i].property);
    cell.mSuit->spriteName = GameUtil::GetStarMapCardSuits(gains[i].suit);
    cell.mSuit.SetActive(gains[i].suit > 0);
    // The caption depends on whether the value is above 0; the value is rounded to two places.
    // Without a row for the property the line is blank.
    cell.mName->text =
        property ? Localise(gains[i].value > 0 ? "ID_StarMapSave_ScardPropertyAdd" : "ID_StarMapSave_ScardProperty",
                            property->Name, GameUtil::Round(gains[i].value, 2), property->Display)
                 : "";
  });
}

void StarSaveProjectUILogic::Create(const std::string& name) {
  // Has to be set by the time the list comes, as ReceiveProjectList reads it to find the new set.
  isAppend = true;
  SendServerSTARMAP_PROJECT_APPEND(mStarAtlasId, name, kType);
}
void StarSaveProjectUILogic::Save(const Set& set) {
  SendServerSTARMAP_PROJECT_SAVE(mStarAtlasId, set.id, kType, set.name);
}
void StarSaveProjectUILogic::Apply(std::uint32_t id) { SendServerSTARMAP_PROJECT_EQUIP(mStarAtlasId, id, kType); }
void StarSaveProjectUILogic::Remove(std::uint32_t id) { SendServerSTARMAP_PROJECT_REMOVE(mStarAtlasId, id, kType); }
void StarSaveProjectUILogic::Rename(std::uint32_t id, const std::string& name) {
  SendServerSTARMAP_PROJECT_CHANGE_NAME(mStarAtlasId, id, kType, name);
}

// Answers; those for another map are none of ours.

void StarSaveProjectUILogic::ReceiveProjectList(const TSM_STARMAP_PROJECT_LIST& msg) {
  mProjects = Where(msg.StarMapProjects, [this](const auto& one) { return one->StarMapStdID == mStarAtlasId; });
  // A list that follows no creation leaves the choice as it was.
  std::int64_t chosen = Chosen();
  // The mark is used up by this one list. If set 8 was just made and is worn, the choice goes from
  // kNew to 8; if none is worn, it stays at kNew.
  if (std::exchange(isAppend, false))
    for (const auto& project : mProjects)
      if (project->IsEquip) chosen = project->ProjectID;
  Choose(chosen);
}
void StarSaveProjectUILogic::ReceiveProjectUpdate(const TSM_STARMAP_PROJECT_UPDATE& msg) {
  // Replaces sets that are already listed and ignores others; new ones come with a whole list. The
  // choice isn't moved.
  for (const auto& changed : msg.StarMapProjects)
    for (auto& project : mProjects)
      if (project->ProjectID == changed->ProjectID && changed->StarMapStdID == mStarAtlasId) project = changed;
  ReloadDatas();
}
void StarSaveProjectUILogic::ReceiveProjectRemove(const TSM_STARMAP_PROJECT_REMOVE& msg) {
  if (msg.StarMapStdID != mStarAtlasId) return;
  std::erase_if(mProjects, [&](const auto& project) { return project->ProjectID == msg.ProjectID; });
  // If the chosen set went, this moves on to the first one left.
  ReloadDatas();
}
void StarSaveProjectUILogic::ReceiveProjectChangeName(const TSM_STARMAP_PROJECT_CHANGE_NAME& msg) {
  if (msg.StarMapStdID != mStarAtlasId) return;
  for (const auto& project : mProjects)
    if (project->ProjectID == msg.ProjectID) project->ProjectName = msg.ProjectName;
  // Closes the window that ClickOk left open.
  EndRename();
  ReloadDatas();
}
