/*
 * Checks how a name becomes a face. PersonNamed reads sex, age, post, nation and costume from the
 * words of a name and gives a seed; DrawPortrait and DrawIcon turn such names into pixels, which
 * are compared as a whole. The same person must keep the same seed under different endings, while
 * different people and costumes must look different.
 */
#include "art/portrait.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/view/icons.h"

using namespace view;

TEST(Portraits, TheNameTellsWhatIsKnownOfAPerson) {
  const Person person = PersonNamed("commander_206_woman_old_admiral_nation2_small");
  EXPECT_EQ(person.sex, Person::Sex::Woman);
  EXPECT_EQ(person.age, Person::Age::Old);
  EXPECT_EQ(person.post, Person::Post::Admiral);
  EXPECT_EQ(person.nation, 2);
  // The size at the end tells of the picture and not of the person, so it has no part in the seed.
  EXPECT_EQ(person.seed, PersonNamed("commander_206_woman_old_admiral_nation2_large").seed);
  EXPECT_EQ(PersonNamed("crew_10203").sex, Person::Sex::Any);
}

TEST(Portraits, FacesAgreeWithTheNamesOfPlayers) {
  EXPECT_EQ(PersonNamed("face Lucia Moreno").sex, Person::Sex::Woman);
  EXPECT_EQ(PersonNamed("Captain Jack").sex, Person::Sex::Man);
  EXPECT_EQ(PersonNamed("Captain Jack").post, Person::Post::Captain);
  EXPECT_EQ(PersonNamed("老船长").age, Person::Age::Old);
  EXPECT_EQ(PersonNamed("海盗公主").sex, Person::Sex::Woman);
  // Begins with the letters of "man", which alone must not decide the sex.
  EXPECT_EQ(PersonNamed("Manta").sex, Person::Sex::Any);
}

TEST(Portraits, AnotherCostumeIsWornByTheSamePerson) {
  // The mood in front and the costume at the end stay out of the seed. The costume is kept as a
  // number, so the face is the same and the drawing still differs.
  const Person usual = PersonNamed("commander_101_man_admiral_nation1"),
               festive = PersonNamed("happy face commander_101_man_admiral_nation1_skin3");
  EXPECT_EQ(usual.seed, festive.seed);
  EXPECT_EQ(festive.skin, 3);
  EXPECT_EQ(PersonNamed("officer_15_woman_officer_skin15_head").skin, 15);
  EXPECT_NE(DrawPortrait(usual, Mood::Calm, 32).pixels, DrawPortrait(festive, Mood::Calm, 32).pixels);
}

TEST(Portraits, EverybodyHasAFaceOfTheirOwn) {
  std::set<std::vector<std::uint32_t>> faces;
  for (int i = 0; i < 400; ++i) faces.insert(DrawIcon("face person" + std::to_string(i), 24).pixels);
  EXPECT_EQ(faces.size(), 400u);
  // Drawn a second time, the same name must give a picture that is already in the set.
  EXPECT_TRUE(faces.contains(DrawIcon("face person7", 24).pixels));
}

TEST(Portraits, TheAdjutantHasFourMoodsAndMovesHerFace) {
  std::set<std::vector<std::uint32_t>> pictures;
  for (const std::string mood : {"calm", "smile", "alert", "cheer"})
    for (const std::string face : {"", "_blinks", "_speaks"})
      pictures.insert(DrawIcon("guide_" + mood + face, 100).pixels);
  // Four moods with three faces each; the set reaches 12 only if no two pictures are alike.
  EXPECT_EQ(pictures.size(), 12u);
}
