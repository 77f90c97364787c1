// Each picture that the shipped rules and templates name is drawn: none falls back to the badge for the unknown.
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "art/skin_names.h"
#include "core/lookups/items.h"
#include "data/tables/MetaDataSerializer.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "engine/view/canvas.h"
#include "engine/widgets/skin.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdKeepsake.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdWeapon.h"

namespace {
// The folder carries the process id, so two runs at the same time keep apart, and the destructor
// removes it with what was written there. As a member with an initialiser it is ready before the
// constructor's body runs, although it is declared last. The body must set the folder before it
// opens the tables.
struct RulesIcons : testing::Test {
  RulesIcons() {
    SetPersistentFolder(folder);
    OpenMetaData();
  }
  ~RulesIcons() override { std::filesystem::remove_all(folder); }
  const std::string folder =
      std::filesystem::temp_directory_path().string() + "/brackmoor_icons_" + std::to_string(getpid()) + "/";
};

// What the log calls unknown while something is drawn.
struct Unknown {
  // The list is static because the handler captures nothing and so can't reach an instance. It
  // outlives the test for the same reason, hence the clearing. A line that starts with the phrase
  // adds the rest of its text, which is the picture's name; other lines are dropped.
  Unknown() {
    names.clear();
    gOnLog = [](const LogLine& line) {
      constexpr std::string_view kStart = "no picture is called ";
      if (line.text.starts_with(kStart)) names.push_back(line.text.substr(kStart.size()));
    };
  }
  // Without this the handler would go on collecting after the test. It leaves no handler at all,
  // whatever was set before.
  ~Unknown() { gOnLog = nullptr; }
  static inline List<std::string> names;
};

// One name to a line: compared with an empty string, a failure prints the whole list of missing
// pictures instead of a mere count.
std::string Named(const List<std::string>& names) {
  std::string all;
  for (const std::string& name : names) all += name + "\n";
  return all;
}
}

void DrawAsTexture(const std::string& path) {
  // Object and texture are made once and reused; each call replaces the path and draws on a fresh
  // canvas.
  static SceneObject object;
  static Texture& texture = object.Add<Texture>();
  texture.path = path;
  view::Canvas canvas;
  DrawTexture(canvas, {0, 0, 60, 60}, texture);
}

TEST_F(RulesIcons, WhatIsWornLooksLikeItsItem) {
  const auto iconOf = [](int item) { return ToText(GetMetaData<StdItem_Stuff>(item)->item_icon); };
  for (const auto& [id, piece] : GetMetaDataMap<StdMemberCEquipItem>())
    EXPECT_EQ(ToText(piece->EquipIcon), iconOf(piece->PropID)) << id;
  // A keepsake has a large and a small picture, and both must equal the one of its item.
  for (const auto& [id, keepsake] : GetMetaDataMap<StdKeepsake>()) {
    EXPECT_EQ(ToText(keepsake->BigRes), iconOf(keepsake->ItemID)) << id;
    EXPECT_EQ(ToText(keepsake->SmallRes), iconOf(keepsake->ItemID)) << id;
  }
}

TEST_F(RulesIcons, EveryItemHasAPicture) {
  const Unknown unknown;
  for (const auto& [id, item] : GetMetaDataMap<StdItem_Stuff>()) DrawAsTexture(GameUtil::GetItemTexture2DPath(*item));
  EXPECT_EQ(Named(Unknown::names), "");
}

TEST_F(RulesIcons, GunsAndTubesShowTheirBarrels) {
  // Kinds above 5 pass unseen. For the others the icon must hold the number of tubes before a
  // colon: with a tube_count of 3, "3:" has to occur in it.
  constexpr int kLastWithBarrels = 5;   // of the kinds
  for (const auto& [id, weapon] : GetMetaDataMap<StdWeapon>()) {
    const std::string icon = IconFor(ToText(weapon->icon_id)), barrels = ToText(weapon->tube_count);
    EXPECT_TRUE(weapon->Type > kLastWithBarrels || icon.find(barrels + ":") != icon.npos) << id << ": " << icon;
  }
}

// As a texture or as a sprite: the rules don't say which.
void DrawAsAny(const std::string& name, const std::string& column) {
  // A picture counts as missing if neither way of drawing finds it. The copy serves twice: its
  // size shows whether the texture failed, and it wipes out that failure before the sprite is
  // tried, so a name missing both ways is listed once.
  const List<std::string> before = Unknown::names;
  DrawAsTexture(name);
  if (Unknown::names.size() == before.size()) return;
  SceneObject object;
  Sprite& sprite = object.Add<Sprite>();
  sprite.spriteName = name;
  view::Canvas canvas;
  Unknown::names = before;
  DrawSprite(canvas, {0, 0, 61, 61}, sprite, {});   // another size, or it would be known already
  if (Unknown::names.size() > before.size()) Unknown::names.back() += " (" + column + ")";
}

// Columns that name pictures are called by one of these words.
bool NamesPictures(std::string_view column) {
  std::string name(column);
  // Lower case first, so that a column called BigIcon is found by "icon".
  for (char& c : name) c = char(std::tolower(c));
  for (const char* word : {"icon", "pic", "image", "texture", "portrait", "banner", "background"})
    if (name.find(word) != name.npos) return true;
  return false;
}

TEST_F(RulesIcons, EveryPictureThatARuleNamesIsDrawn) {
  const Unknown unknown;
  const List<std::string> tables = MetaDataSerializer::GetManifestList().value();
  for (const std::string& table : tables) {
    const Record* record = FindRecord(table);
    // A table without a record gives an empty span and is passed over.
    for (const Column& column : record ? record->columns : std::span<const Column>()) {
      if (!NamesPictures(column.name) || column.type != ColumnType::Text) continue;
      for (const auto& [id, row] : AllRows(*record)) {
        const std::string names = GetProperty(*record, row, column.name).Get<std::string>();
        // A cell may name several pictures: "a|b|12" draws a and b and leaves out 12. Cells with
        // local text give an empty list.
        for (const std::string& name : HasLocalText(names) ? List<std::string>{} : Split(names, "|")) {
          int number = 0;   // these get a path from the code: a ship's, a member's
          if (!name.empty() && !TryParse(name, number)) DrawAsAny(name, table + "." + std::string(column.name));
        }
      }
    }
  }
  EXPECT_EQ(Named(Unknown::names), "");
}

TEST_F(RulesIcons, EveryPictureThatATemplateNamesIsDrawn) {
  const Unknown unknown;
  for (const std::string& name : TemplateNames()) {
    const std::unique_ptr<SceneObject> screen = NewFromTemplate(name);
    const std::size_t before = Unknown::names.size();
    view::Canvas canvas;
    for (const auto& sprite : screen->GetBelow<Sprite>())
      if (!sprite->spriteName.empty()) DrawSprite(canvas, {0, 0, 60, 60}, *sprite, {});
    for (const auto& texture : screen->GetBelow<Texture>()) DrawTexture(canvas, {0, 0, 60, 60}, *texture);
    // The template is added to the last name it caused, so of two missing pictures in one template
    // the second carries it.
    if (Unknown::names.size() > before) Unknown::names.back() += " (" + name + ")";
  }
  EXPECT_EQ(Named(Unknown::names), "");
}
