// Writes titles, bonuses and ships.
#include "ships/tree/ResearchTreeRow.h"

#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "core/text/enumeration.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/layout.h"
#include "ships/tree/ResearchTreeUILogic.h"
#include "ships/tree/tree_sections.h"
#include "tables/StdPropShow.h"
#include "tables/StdShipCollect.h"

// Fills the three kinds of row that the tree's table shows: a section's head, a group's head and a
// line of up to four ships. The heads get their data whole at each call and keep none of it; their
// arrows show whether the block is open. A line is given the full list of ships and the index of
// its first, and cuts out its own part. A touch goes back to ResearchTreeUILogic with the row's
// index, and the folding is done there.
static void TurnArrow(const Node& arrow, bool isOpen) {
  arrow->rotation = glm::quat({0, 0, isOpen ? glm::pi<float>() : 0});
}

void ResearchShipTitleItem::InitData(const TreeSection& section, bool isPromote, bool isOpen) {
  struct Look {
    const char *title, *desc;
    Colour4 colour;
  };
  // The default case takes every source not named above it, so a new ShipSource would appear under
  // the cast ships' title until it gets a case.
  const auto [title, desc, colour] = [&]() -> Look {
    switch (section.source) {
      case ShipSource::Common: return {"ID_Research_ShipName", "ID_ShipTree_CommonType_Desc", ColourOf(84, 150, 255)};
      case ShipSource::Gold: return {"ID_Diamond_ShipName", "ID_ShipTree_GoldType_Desc", ColourOf(255, 191, 23)};
      case ShipSource::Special: return {"ID_Special_ShipName", "ID_ShipTree_SpecialType_Desc", ColourOf(255, 132, 0)};
      case ShipSource::Activity:
        return {"ID_Activity_ShipName", "ID_ShipTree_ActivityType_Desc", ColourOf(255, 132, 0)};
      default: return {"ID_CastShip_ShipName", "ID_ShipTree_CastShipType_Desc", ColourOf(255, 0, 0)};
    }
  }();
  mTitle->text = Localise(title);
  // Six-star mode has its own texts, under the same keys with "1" added.
  mDesc->text = Localise(isPromote ? std::string(desc) + "1" : desc);
  mBg1->color = colour;
  mPromoteNumObj.SetActive(isPromote);
  mPromoteNum->text = GetHaveSixShipStr(section.ships);
  TurnArrow(mArrow, isOpen);
}

static std::string BonusesOf(const StdShipCollect& group) {
  List<std::string> bonuses;
  // A bonus is dropped when its value is empty or its property has no row, so a group may show
  // anything from none to three.
  for (const auto& [property, value] : {std::pair(group.propid1, ToText(group.propshow1)),
                                        {group.propid2, ToText(group.propshow2)},
                                        {group.propid3, ToText(group.propshow3)}})
    if (const auto row = value.empty() ? Row<StdPropShow>() : FindMetaData<StdPropShow>(property))
      bonuses.push_back(ToText(row->Name) + " " + value);
  return Enumerate(bonuses);
}

void ResearchShipGroupTitleItem::InitData(const List<Ref<AWarship>>& ships, const Row<StdShipCollect>& group,
                                          bool isOpen) {
  const bool isCompleted = Datas<ShipCollections>().GetOwnShipGroupCollect().Contains(group);
  const List<std::string> colour = Split(group->titleBGColor, "|");
  // The colour is written as three numbers with bars between, as in "84|150|255". With any other
  // number of parts all three become 255, which is white.
  const auto part = [&](std::size_t i) { return colour.size() == 3 ? ParseOrZero(colour[i]) : 255; };
  mBg1->color = ColourOf(part(0), part(1), part(2));
  mShipGroupIcon->spriteName = group->icon;
  mShipGroupIcon->color = isCompleted ? Colour4() : Colour4{0.5f, 0.5f, 0.5f, 1};
  // An effectName of "0" stands for no effect. The call is made for unfinished groups too, with an
  // empty name, since a cell may have shown another group before.
  GameUtil::CreateParticle(mShipGroupIcon, isCompleted && group->effectName != "0" ? group->effectName : "");
  mNameLabel->text = ToText(group->name);
  mDisLabel->text = BonusesOf(*group);
  const auto owned = std::count_if(ships.begin(), ships.end(), [](auto& ship) { return ship->Rank() != 0; });
  mNumLabel->text = Format("{0}/{1}", owned, ships.size());
  TurnArrow(mShouQi, isOpen);
}

void ResearchTreeRow::Init() {
  // Read once, before ShowShips first moves the node. Taken later, it would hold a shifted place,
  // and the shifts would add up. Rows without this node skip it.
  if (mNoShipObj) mFirstPlace = mNoShipObj->position.x;
}
void ResearchTreeRow::ShowShips(const List<Ref<AWarship>>& ships, int first, bool isLastOfGroup) {
  // With 6 ships, the line that starts at 4 gets 2 cells. A group of 8 also has a line that starts
  // at 8: it gets none and shows only the mark for more ships.
  const int count = std::min(kShips, int(ships.size()) - first);
  mShips.Fill(count, [&](ResearchShipItem& cell, int i) { cell.SetData(ships[first + i]); });
  mNoShipObj.SetActive(isLastOfGroup);
  // Puts the mark just behind the last ship: after 2 ships it stands two cell widths from its
  // first place.
  mNoShipObj->position.x = mFirstPlace + mShips->Get<Grid>()->cellWidth * float(count);
}

void ResearchTreeRow::OnClick() { Owner<ResearchTreeUILogic>().OnShipTitleItemClick(Index()); }
