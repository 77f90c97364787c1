// The player moves the controls of the battle's screen, and finds them there in the next battle.
#include <cmath>

#include <gtest/gtest.h>

#include "battle/hud/layout/ArenaLayoutController.h"
#include "battle/hud/layout/stored_layouts.h"
#include "core/doors/battle.h"
#include "core/scenes/geometry.h"
#include "data/global/player/button_layouts.h"
#include "messages/PROTO_SETTING.h"
#include "messages/WARSHIP.h"
#include "tables/StdFightUILayout.h"
#include "tests/fixtures/battle_screen.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_SETTING;

namespace {
constexpr int kCruiser = 1, kRoyale = WARSHIP::emBattleType_DiamondBattle;

// A battle with the layout editor open. The mode is chosen and both kept layouts are cleared
// before EditBattleLayout, so the controls start from their usual places. The Screened base is
// built before this body runs, so the tests that keep a layout also clear its key at their end.
struct Edited : Screened {
  explicit Edited(int mode = WARSHIP::emBattleType_CTF) {
    Datas<Arena>().SetArenaBattleMode(mode);
    for (const PrefsType key : {PrefsType_ArenaUI_Layout, PrefsType_ArenaUI_Diamond_Layout}) GamePrefs::ClearKey(key);
    EditBattleLayout();
    Pass(0.3f);
  }
  // Looks under the editor's own object, and takes paths such as "PassiveSkillFire2/Name". The
  // result is dereferenced at once, so the control must exist.
  SceneObject& Control(const char* name) {
    return *GetUIGameObject(*GetUI<ArenaLayoutController>().GetGameObject(), name);
  }
  // The start is measured before the finger goes down, as the control moves with it afterwards.
  // Time passes after each step, so that press, move and release are met in separate frames.
  void Drag(const char* name, glm::vec2 by) {
    const glm::vec2 from = PlaceOnScreen(Control(name));
    PointerDown(0, from);
    Pass(0.1f);
    PointerMoved(0, from + by);
    Pass(0.1f);
    PointerUp(0, from + by);
    Pass(0.1f);
  }
  void Click(const char* name) {
    Touch(GetUI<ArenaLayoutController>(), name);
    Pass(0.3f);
  }
  void Agree() {
    Touch(GetUI<DialogUILogic>(), "OKButton");
    Pass(0.5f);
  }
};
}

TEST(BattleLayout, ButtonsStandWhereTheRulesSay) {
  Screened battle;
  Datas<Arena>().SetArenaBattleMode(kRoyale);   // which has them all
  // Screened was built before the mode changed, so the screen has to load its data again to show
  // the royale's controls.
  GetUI<BattleUILogic>().ReloadDatas();
  battle.Pass(0.2f);
  int count = 0;
  for (const auto& [id, row] : GetMetaDataMap<StdFightUILayout>()) {
    const SceneObject& node = battle.Node(row->nodeName.c_str());
    EXPECT_LT(glm::distance(node.position, GameUtil::ConvertVector(row->originPos)), 0.1f) << row->nodeName;
    EXPECT_LT(std::abs(node.scale.x - GameUtil::ConvertVector(row->originScale).x), 0.01f) << row->nodeName;
    ++count;
  }
  // An empty table would skip the loop and pass without checking anything.
  EXPECT_GT(count, 20);
}

TEST(BattleLayout, AButtonThatWasMovedIsThereInTheNextBattleAndNotInRoyales) {
  glm::vec3 usual;
  {
    Edited battle;
    usual = battle.Node("SkillFire1Node").position;
    battle.Drag("SkillFire1Node", {-40, 25});
    battle.Click("LayoutSaveButton");
    battle.Agree();
    battle.Click("LayoutCloseButton");
    EXPECT_FALSE(GetUI<ArenaLayoutController>().IsVisible());
    const auto sent = battle.Sent<TCM_SETTING_BUTTON_SAVE>();
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(sent[0].Button->ArenaType, 0u);
    EXPECT_EQ(sent[0].Button->WarshipType, std::uint32_t(kCruiser));
  }
  // The editor's battle has ended with its scope. This one is built anew, so the place can only
  // come from what was kept.
  Screened next;
  SceneObject& button = next.Node("SkillFire1Node");
  EXPECT_NEAR(button.position.x, usual.x - 40, 0.1f);
  EXPECT_NEAR(button.position.y, usual.y + 25, 0.1f);
  // Back to the usual place first: a royale load that finds nothing leaves the button as it
  // stands, and that would still be the moved place.
  button.position = usual;
  LoadLayout(*GetUI<BattleUILogic>().GetGameObject(), kCruiser, true);
  EXPECT_EQ(button.position, usual);
  GamePrefs::ClearKey(PrefsType_ArenaUI_Layout);
}

TEST(BattleLayout, PassiveSkillsAreMovedForRoyalesAlone) {
  glm::vec3 moved;
  {
    Edited usual;
    EXPECT_FALSE(usual.Control("PassiveSkillFire2").IsActiveInHierarchy());
  }
  {
    Edited battle(kRoyale);
    EXPECT_EQ(battle.Control("PassiveSkillFire2/Name").Get<Label>()->text, Localise("ID_FightLayout_Passive") + "2");
    battle.Drag("PassiveSkillFire2Node", {30, 60});
    moved = battle.Control("PassiveSkillFire2Node").position;
    battle.Click("LayoutSaveButton");
    battle.Agree();
    battle.Click("LayoutCloseButton");
  }
  Screened next;
  Datas<Arena>().SetArenaBattleMode(kRoyale);
  GetUI<BattleUILogic>().ReloadDatas();
  next.Pass(0.2f);
  EXPECT_LT(glm::distance(next.Node("PassiveSkillFire2Node").position, moved), 0.1f);
  // The usual height is 134, so a drag of 60 up ends at 194. This shows that the drag took effect,
  // which comparing the two screens alone wouldn't.
  EXPECT_NEAR(moved.y, 134 + 60, 0.1f);
  GamePrefs::ClearKey(PrefsType_ArenaUI_Diamond_Layout);
}

TEST(BattleLayout, TwoFingersScaleWithinBounds) {
  Edited battle;
  SceneObject& button = battle.Control("CommonFireNode");
  const glm::vec2 middle = PlaceOnScreen(button);
  PointerDown(0, middle);
  battle.Pass(0.1f);
  // The second finger lands 100 from the first. At 130 the scale is 130 / 100 = 1.3, and at 500 it
  // would be 5 but stays at 1.3, the upper bound.
  PointerDown(1, middle - glm::vec2(100, 0));
  battle.Pass(0.1f);
  PointerMoved(1, middle - glm::vec2(130, 0));
  battle.Pass(0.1f);
  EXPECT_NEAR(button.scale.x, 1.3f, 0.01f);
  PointerMoved(1, middle - glm::vec2(500, 0));
  battle.Pass(0.1f);
  EXPECT_NEAR(button.scale.x, 1.3f, 0.01f);
  // Neither finger was lifted, and both would still be down during the click.
  ForgetTouches();
  // The new scale wasn't saved, so closing needs an answer. After a save the same button closes at
  // once, as in the tests above.
  battle.Click("LayoutCloseButton");
  EXPECT_TRUE(GetUI<ArenaLayoutController>().IsVisible());   // it asks first
  battle.Agree();
  EXPECT_FALSE(GetUI<ArenaLayoutController>().IsVisible());
}

TEST(BattleLayout, TheServersLayoutCountsMoreAndDamagedOnesNothing) {
  Screened battle;
  SceneObject& root = *GetUI<BattleUILogic>().GetGameObject();
  SceneObject& button = battle.Node("SkillFire2Node");
  const glm::vec3 usual = button.position;
  GamePrefs::SetStringValue(PrefsType_ArenaUI_Layout, "{broken");
  LoadLayout(root, kCruiser, false);
  EXPECT_EQ(button.position, usual);
  KeepLayout("{\"SkillFire2NodePos\":\"(-1.00, 2.00, 0.00)\"}", kCruiser, false);   // replaces what can't be read
  LoadLayout(root, kCruiser, false);
  EXPECT_EQ(button.position, glm::vec3(-1, 2, 0));
  auto& layouts = Datas<ButtonLayouts>();
  // Plays the server's part. The doubled braces come out of Format as single ones, and the scale
  // is unreadable on purpose: the place beside it must still count.
  const auto receive = [&](int battleType, const char* place) {
    layouts.ResiveSettingButtonSave(TButtonSetting{
        .ArenaType = std::uint32_t(battleType),
        .WarshipType = kCruiser,
        .Buttons = Format("{{\"SkillFire2NodePos\":\"{0}\",\"SkillFire2NodeScale\":\"rubbish\"}}", place)});
  };
  // The royale's layout comes first and must not be used by a load for other battles: x becomes -4
  // from type 1, not -3, and not the -1 kept on the device. Type 0 then gives -5.
  receive(kRoyale, "(-3.00, 0.00, 0.00)");
  receive(1, "(-4.00, 0.00, 0.00)");
  LoadLayout(root, kCruiser, false);
  EXPECT_EQ(button.position.x, -4);
  receive(0, "(-5.00, 0.00, 0.00)");
  LoadLayout(root, kCruiser, false);
  EXPECT_EQ(button.position.x, -5);
  EXPECT_EQ(button.scale, glm::vec3(1));
  GamePrefs::ClearKey(PrefsType_ArenaUI_Layout);
}
