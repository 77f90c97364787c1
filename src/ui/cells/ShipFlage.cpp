// Reads a ship's tags from the rules.
#include "ui/cells/ShipFlage.h"

#include "core/assets/resources.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipTag.h"

// Follows a ship's TagID to a row of up to four icons with captions, and fills the grid with as
// many tags as are in use. InitFlage sets the layout before it fills the grid. AddSpriteFlage
// builds the same strip from a prefab, and must bind it to its scene object before InitFlage
// reaches for the nodes.
void ShipFlage::InitFlage(int shipId, int columns, Pivot pivot) {
  const auto grid = mTags->Get<Grid>();
  if (grid && (columns == 1 || columns == 2)) {
    grid->pivot = pivot;
    grid->maxPerLine = columns;
  }
  InitWarShip(shipId);
}

void ShipFlage::InitWarShip(int shipId) {
  const auto ship = FindMetaData<StdWarship>(shipId);
  if (!ship) return;
  List<std::pair<std::string, std::string>> tags;   // an icon and the key of its caption
  if (const auto row = FindMetaData<StdWarshipTag>(ship->TagID)) {
    tags = {{row->icon_id1, row->desc1},
            {row->icon_id2, row->desc2},
            {row->icon_id3, row->desc3},
            {row->icon_id4, row->desc4}};
    // The row has four pairs, so a count of 7 is cut to 4 and a negative one becomes 0.
    tags.resize(std::clamp(row->tag_Count, 0, 4));
  }
  // An icon "-1" ends the list: with a, b, "-1", c two tags are shown and c is never reached.
  const auto end = std::find_if(tags.begin(), tags.end(), [](const auto& tag) { return tag.first == "-1"; });
  mTags.Fill(std::size_t(end - tags.begin()),
             [&](Tag& tag, int i) { tag.InitChildWarShip(tags[i].first, tags[i].second); });
}

void ShipFlage::Tag::InitChildWarShip(const std::string& icon, const std::string& captionKey) {
  spr_flageIcon->spriteName = icon;
  lbl_flageLb->text = Localise(captionKey);
  const glm::vec3 place = spr_flageIcon.Object().position;
  // The caption starts half an icon's width to the right of the icon's position; a width of 41
  // gives 20.
  lbl_flageLb.Object().position = place + glm::vec3(int(spr_flageIcon->width) / 2, 0, 0);
}

std::unique_ptr<ShipFlage> GameUtil::AddSpriteFlage(MemberOwner& owner, SceneObject& parent, int stdID, int EnumType,
                                                    glm::vec3 place, float sclae) {
  auto object = ResourceManagerSubsystem::LoadResourceInstance("Gui/DepotPrefab/WebShop/shipFlage");
  if (!object) return nullptr;
  SceneObject& strip = parent.Adopt(std::move(object));
  strip.position = place;
  strip.scale = glm::vec3(sclae);
  // The parent owns the scene object, the caller the returned ShipFlage.
  auto tags = std::make_unique<ShipFlage>();
  tags->Bind(owner, &strip);
  tags->InitFlage(stdID, EnumType, Pivot::TopLeft);
  return tags;
}
