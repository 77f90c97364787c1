// Whole names, in both languages: on the skill bar, and where a report lists what the battle brought.
#include "battle/skills/skill_types.h"
#include "core/text/StringMessageLoc.h"
#include "data/tables/queries.h"
#include "engine/assets/interface_check.h"
#include "engine/assets/screen_check.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/widgets/label.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSkill.h"
#include "tables/StdWarshipAIObject.h"
#include "tests/fixtures/interface.h"
#include "ui/framework/lookup.h"

namespace {
constexpr float kPixels = 1.5f;   // a unit of templates that aren't new
constexpr int kSmallest = 11;     // pixels: letters don't shrink further

// Measures names on its own copy of a label, so the template stays as it was. The room and the
// line limit are read before the copy is changed to grow freely, since afterwards they would no
// longer be the template's.
class Sign {
 public:
  Sign(const SceneObject& root, std::string_view path) : mLabel(*GetUIComponet<Label>(root, path)) {
    mRoom = mLabel.height * kPixels;
    // A label whose limit is 0 is held to one line.
    mMostLines = std::max(mLabel.maxLineCount, 1);
    mLabel.width *= kPixels;
    mLabel.fontSize = kSmallest;
    mLabel.color = {0, 0, 0, 1};
    mLabel.overflow = Label::Overflow::ResizeHeight;
    mLabel.maxLineCount = 0;
    // Comes last, because the height of a line depends on the font size and overflow set above.
    mLine = HeightOf("I");
  }
  void ExpectRoomFor(const std::string& name) {
    // The first line needs only the height of its letters, each further one a whole mLine. With 36
    // pixels of room and an mLine of 13, 25.5 / 13 is cut to 1, which makes 2 lines if the label
    // allows them.
    const int lines = std::min(1 + int((mRoom - kSmallest + 0.5f) / mLine), mMostLines);
    // Half a line of tolerance: two lines of 13 pass below 32.5, a third makes 39 and fails.
    EXPECT_LT(HeightOf(name), (float(lines) + 0.5f) * mLine) << name;
    // A name can fit and still have a word broken across lines, so each word must also print on
    // one line by itself. Where char is signed, words with letters beyond ASCII are skipped, such
    // as Chinese ones.
    for (const std::string& word : Split(name, " "))
      if (std::ranges::all_of(word, [](char letter) { return letter > 0; }))
        EXPECT_LT(HeightOf(word), 1.5f * mLine) << word;
  }

 private:
  float HeightOf(const std::string& text) {
    mLabel.text = text;
    return mLabel.PrintedSize().y;
  }
  Label mLabel;
  float mRoom, mLine = 0;
  int mMostLines;
};
}   // namespace

TEST(Names, AreWholeOnTheSkillBarAndInReports) {
  constexpr int kFired = 2;   // skill_type
  const Interface interface;
  const SceneObject &bar = Scene().Adopt(NewFromTemplate("SkillBar")),
                    &loot = Scene().Adopt(NewFromTemplate("ReportLoot"));
  Sign skillName(bar, "SkillFire1/Name"), supplyName(bar, "ArenaItemSkill1/Name"), itemName(loot, "Name");
  for (const int language : {Language_English, Language_SimpleChinese}) {
    ASSERT_TRUE(StringMessageLoc::ChooseLanguage(language));
    OpenMetaData();
    // Only skills of type kFired are measured, with all three of their names, each against the
    // button its source puts it on.
    for (const auto& skill : EveryRow<StdSkill>())
      for (const LocalText* name : {&skill->name, &skill->name1, &skill->name2})
        if (skill->skill_type == kFired)
          (skill->Skill_Source == ESkillSource_ArenaItem ? supplyName : skillName).ExpectRoomFor(ToText(*name));
    for (const auto& item : EveryRow<StdItem_Stuff>()) itemName.ExpectRoomFor(ToText(item->item_name));
  }
}

TEST(Names, OfEnemiesAreWholeOnTheirCardsAndOverTheirShips) {
  const Interface interface;
  SetScreenSize(1280, 720);
  Sign atSea(Scene().Adopt(NewFromTemplate("BattleHud")), "LocalHUD/HeadUI/HeadUIPanel/Name");
  // Unlike a Sign, this is the shown label itself, so CheckCuts judges the card as it is drawn.
  const auto card = GetUIComponet<Label>(*ShowTemplate("CareerShip"), "ShipNameLabel");
  for (const int language : {Language_English, Language_SimpleChinese}) {
    ASSERT_TRUE(StringMessageLoc::ChooseLanguage(language));
    OpenMetaData();
    for (const auto& enemy : EveryRow<StdWarshipAIObject>()) {
      card->text = ToText(enemy->WarshipName);
      EXPECT_TRUE(CheckCuts(card->Object()).empty()) << card->text;
      atSea.ExpectRoomFor(card->text);
    }
  }
}
