// What somebody calls himself, beside his name.
#include "tests/fixtures/lobby.h"

#include "tables/StdRoleTitle.h"
#include "ui/cells/PersonCard.h"

namespace {
// Shows a title's banner and checks which of its left, middle and right effects are switched on,
// in the usual form and in the battle form.
struct TitlesSample : Screen {
  Slot<RoleTitleBanner> mTitle{this, "Title"};
};
const TemplateOf<TitlesSample> kTitles{"TitlesSample"};

struct Titles : Lobby, testing::Test {
  Titles() { AddTemplates("@ TitlesSample  new screen\n  Title  use=RoleTitle at=0,0\n", "test"); }
  // Each place ends with a semicolon, so ";title_glow;;" means that the middle alone glows.
  static std::string Glowing(const RoleTitleBanner& banner) {   // by places, from the left
    std::string glowing;
    for (const char* place : {"ParticleRoot_L", "ParticleRoot_C", "ParticleRoot_R"}) {
      for (const auto& effect : GetUIGameObject(*banner.GetGameObject(), place)->Children())
        if (effect->IsActive()) glowing += effect->name;
      glowing += ";";
    }
    return glowing;
  }
};
}   // namespace

TEST_F(Titles, EachPlaceHasAnEffectOfItsOwn) {
  // The -1 in effectPoint2 keeps the right side dark although an effect is named, while the 0 in
  // row 902 lets it glow.
  SetMetaData(StdRoleTitle{
      .id = 901, .effectPoint1 = 2, .effectMid = "title_glow", .effectPoint2 = -1, .effectRight = "title_glow"});
  SetMetaData(StdRoleTitle{.id = 902, .battlePoint1 = 3, .battlePoint2 = 0, .battleRight = "title_glow"});
  auto& banner = *Open<TitlesSample>().mTitle;
  banner.Show(901);
  EXPECT_EQ(Glowing(banner), ";title_glow;;");
  banner.Show(902, true);
  EXPECT_EQ(Glowing(banner), ";;title_glow;");
}
