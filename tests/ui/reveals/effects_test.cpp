// Effects among widgets, and the card of a special prize.
#include "tests/fixtures/lobby.h"

#include "engine/widgets/effect_picture.h"
#include "tables/StdItem_Stuff.h"
#include "ui/reveals/SpecialGoodsBase.h"
#include "ui/reveals/effect_layers.h"

namespace {
// Checks two things: which depths a UIParticleLayer gives to the effects below it, and how a prize
// card changes with the item it shows. The depth test builds its panel straight from a template,
// sets the layer's fields and reads the depths back a frame later. The card is held as a page of a
// small screen, so its test reaches it through mPrize and finds its nodes by name.
struct PrizeSample : Screen {
  struct Prize : SpecialGoodsBase {};
  Page<Prize> mPrize{this, "Prizes"};
};
const TemplateOf<PrizeSample> kSample{"PrizeSample"};
const TemplateOf<PrizeSample::Prize> kPrize{"SpecialGoodsFrame"};

struct Reveals : Lobby, testing::Test {};
}

TEST_F(Reveals, EffectsKeepTheirPlaceAmongTheWidgets) {
  AddTemplates(R"ui(
@ Layers           panel size=400,300
  Ground           sprite=panel fill depth=3
  Icon             sprite=star depth=7 size=20,20
  Effect           size=10,10 UIParticleLayer
    A              ParticleEffect(look=glow)
    B              ParticleEffect(look=ring)
)ui",
               "test");
  SceneObject& panel = Scene().Adopt(NewFromTemplate("Layers"));
  UIParticleLayer& layer = *panel.GetBelow<UIParticleLayer>()[0];
  const auto depths = [&](UIParticleLayerType type, int depth = 0) {
    layer.LayerType = type;
    layer.Depth = depth;
    layer.Refresh();
    Frame();
    std::string text;
    // Each depth is followed by a blank, the last one too, hence the blank at the end of the
    // expected texts.
    for (const auto& effect : panel.GetBelow<EffectPicture>()) text += ToText(effect->depth) + " ";
    return text;
  };
  // The highest widget is Icon at 7, so the two effects take 8 and 9.
  EXPECT_EQ(depths(MaxDepth), "8 9 ");
  EXPECT_EQ(depths(MinDepth), "-2 -1 ");
  EXPECT_EQ(depths(Explicit, 5), "5 6 ");
  // Without the hierarchy the effects no longer count up: both get 8.
  layer.IsHierarchy = false;
  EXPECT_EQ(depths(MaxDepth), "8 8 ");
}

TEST_F(Reveals, ASpecialPrizeIsLaidOutByWhatItIs) {
  AddTemplates("@ PrizeSample new screen\n  Prizes at=0,0 size=1280,720\n", "test");
  SetMetaData(StdItem_Stuff{.id = 1, .item_type = 2, .warshiporweapon_star = 5, .item_to_xxx_param1 = 11001});
  SetMetaData(StdItem_Stuff{.id = 2, .item_type = 9});
  Open<PrizeSample>();
  Pass(0.5f);
  auto& screen = GetUI<PrizeSample>();
  auto& prize = *screen.mPrize;
  const auto find = [&](const char* name) { return GetUIGameObject(*prize.GetGameObject(), name); };
  prize.ShowUI(SpecialGoodsItemData{1, 1});
  EXPECT_EQ(find("ItemIcon")->Get<Texture>()->width, 1024);
  EXPECT_EQ(find("Background")->Get<Sprite>()->height, 386);
  EXPECT_TRUE(find("Star")->IsActive());
  // The card isn't closed in between. Item 2 has another type and no star, so picture, positions
  // and Star must all be set anew.
  prize.ShowUI(SpecialGoodsItemData{2, 30});
  EXPECT_EQ(TextOf(prize, "ItemLabel"), "×30");
  EXPECT_EQ(find("ItemIcon")->Get<Texture>()->width, 150);
  EXPECT_EQ(find("Bottom")->position.y, 70);
  EXPECT_EQ(find("ItemName")->position.y, -207);
  EXPECT_FALSE(find("Star")->IsActive());
  // No entry was set for item 99.
  prize.ShowUI(SpecialGoodsItemData{99, 1});
  EXPECT_FALSE(find("ItemIcon")->IsActive());   // nothing is left of the one before
  Touch(prize, "Mask");
  EXPECT_FALSE(prize.IsVisible());
}
