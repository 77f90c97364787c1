// Each icon that the shipped rules name has a drawing: none falls back to the badge that stands for the unknown.
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "core/lookups/items.h"
#include "data/tables/MetaDataSerializer.h"
#include "data/tables/meta_data.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "engine/view/icons.h"
#include "engine/widgets/skin_faces.h"
#include "engine/widgets/skin_names.h"
#include "tables/StdItem_Stuff.h"

namespace {
struct RulesIcons : testing::Test {
  RulesIcons() {
    SetPersistentFolder(folder);
    OpenMetaData();
  }
  ~RulesIcons() override { std::filesystem::remove_all(folder); }
  const std::string folder =
      std::filesystem::temp_directory_path().string() + "/brackmoor_icons_" + std::to_string(getpid()) + "/";
};

bool IsDrawn(const std::string& name) {   // by the kit, as a ship, a portrait or a face
  if (view::HasIcon(IconFor(name)) || name.find("Icons/Head/") != name.npos) return true;
  return FaceNamed(name).draw != FaceNamed("nothing like it").draw;
}

std::string Named(const List<std::string>& names) {
  std::string all;
  for (const std::string& name : names) all += name + " ";
  return all;
}
}

TEST_F(RulesIcons, EveryItemHasAPicture) {
  List<std::string> missing;
  for (const auto& [id, item] : GetMetaDataMap<StdItem_Stuff>()) {
    const std::string path = GameUtil::GetItemTexture2DPath(*item);
    if (!IsDrawn(path) && !missing.Contains(path)) missing.push_back(path);
  }
  EXPECT_EQ(Named(missing), "");
}

TEST_F(RulesIcons, EveryIconColumnNamesOnesThatAreDrawn) {
  List<std::string> missing;
  const List<std::string> tables = MetaDataSerializer::GetManifestList().value();
  for (const std::string& table : tables) {
    const Record* record = FindRecord(table);
    for (const Column& column : record ? record->columns : std::span<const Column>()) {
      const bool isIcon = column.name.find("icon") != column.name.npos || column.name.find("Icon") != column.name.npos;
      if (!isIcon || column.type != ColumnType::Text) continue;
      for (const auto& [id, row] : AllRows(*record)) {
        const std::string name = GetProperty(*record, row, column.name).Get<std::string>();
        int number = 0;   // names that are numbers get a path from the code: a ship's, a member's
        if (name.empty() || TryParse(name, number) || name.find('|') != name.npos || HasLocalText(name)) continue;
        if (column.name == "Mapicon" || IsDrawn(name)) continue;   // maps lie in a folder that says so
        if (!missing.Contains(name)) missing.push_back(name);
      }
    }
  }
  EXPECT_EQ(Named(missing), "");
}
