// Controls under finger and keys.
#include <SDL_keycode.h>

#include "tests/fixtures/stage.h"

// Drives buttons, toggles, sliders, input fields and lists with made-up touches, keys and clock
// time, then reads their state and what they show. Places are counted from the middle of the
// screen with y upwards. A listener notes one "! " for a change, and reading its notes empties
// them, so an expectation covers just what happened since the last reading. The fields have a
// fixture of their own, which begins with the field already selected.
TEST_F(InterfaceTest, AButtonFadesBetweenItsColoursAndKeepsAStateSetByCode) {
  Button& button = *PutButton(camera, "tab").Object().Get<Button>();
  button.pressed = {0, 0, 0, 1};
  PointerDown(0, {0, 0});
  EXPECT_EQ(button.Tint().r, 1);
  // The fade from white to black takes 0.2 seconds, so half of that leaves the tint at 0.5.
  gClock.Advance(0.1f);
  EXPECT_NEAR(button.Tint().r, 0.5f, 1e-4);
  gClock.Advance(0.2f);
  EXPECT_EQ(button.Tint().r, 0);
  PointerUp(0, {0, 0});
  EXPECT_EQ(button.GetState(), Button::State::Normal);
  button.SetState(Button::State::Pressed, true);
  EXPECT_EQ(button.Tint().r, 0);
  PointerMoved(0, {0, 0});
  PointerMoved(0, {300, 0});   // the mouse passes over it
  EXPECT_EQ(button.GetState(), Button::State::Pressed);
}

TEST_F(InterfaceTest, AButtonsSpriteIsTheOneNamedLast) {
  Sprite& face = PutButton(camera, "blue");
  // The button's sprite reaches the face within a frame, but must not be written again in later
  // ones, or "green" would be lost.
  face.Object().Get<Button>()->normalSprite = "red";
  Frames(1);
  EXPECT_EQ(face.spriteName, "red");
  face.spriteName = "green";
  Frames(1);
  EXPECT_EQ(face.spriteName, "green");
}

TEST_F(InterfaceTest, OneToggleOfAGroupIsOn) {
  Ear ear;
  List<Weak<Toggle>> toggles;
  for (int i = 0; i < 3; ++i) {
    toggles.push_back(&PutButton(camera, "toggle", {i * 200 - 200, 0}).Object().Add<Toggle>());
    toggles[i]->group = 1;
    toggles[i]->onChange += {&ear, &Ear::HearPlainly};
  }
  toggles[0]->Set(true);
  EXPECT_EQ(ear.Said(), "! ");
  // Two changes are heard: the middle toggle goes on and the left one off. A second tap leaves it
  // on, since a group does not let its active toggle be tapped off.
  Tap({0, 0});
  EXPECT_EQ(ear.Said(), "! ! ");
  EXPECT_EQ(Toggle::ActiveOf(1), toggles[1]);
  Tap({0, 0});
  toggles[1]->Set(true);
  EXPECT_EQ(ear.Said(), "");
  toggles[2]->Object().SetActive(false);
  toggles[2]->Set(true, true);   // hidden: it changes in silence
  EXPECT_EQ(ear.Said(), "! ");   // the one that went off

  camera.SetActive(false);
  // The group is changed while the whole screen is hidden. Once it is shown again, the toggle that
  // was on before must have given way.
  toggles[0]->Set(true);
  camera.SetActive(true);
  EXPECT_EQ(Toggle::ActiveOf(1), toggles[0]);
  EXPECT_FALSE(toggles[2]->Value()) << "they come together";
}

TEST_F(InterfaceTest, ASliderFollowsTheFingerInSteps) {
  Ear ear;
  Sprite &track = PutButton(camera, "track"), &fill = Put(track.Object(), "fill", {0, 0}, {200, 10});
  Slider& slider = track.Object().Add<Slider>();
  slider.foreground = &fill;
  slider.numberOfSteps = 5;
  slider.thumb = &Put(track.Object(), "thumb");
  slider.onChange += {&ear, &Ear::HearPlainly};
  // The value is measured along the fill, which runs from -100 to 100: -45 is 55 / 200 = 0.275 of
  // the way. Five steps are 0, 0.25, 0.5, 0.75 and 1, so it snaps to 0.25.
  PointerDown(0, {-45, 0});
  EXPECT_EQ(slider.Value(), 0.25f);
  PointerMoved(0, {500, 0});
  PointerUp(0, {500, 0});
  EXPECT_EQ(slider.Value(), 1);
  EXPECT_EQ(fill.fillAmount, 1);
  EXPECT_EQ(slider.thumb->Object().position.x, 100);
  EXPECT_EQ(ear.Said(), "! ! ");
  // NAN fails every comparison, so limiting by comparisons alone could let it through; it has to
  // end as 0.
  slider.Set(NAN);
  EXPECT_EQ(slider.Value(), 0);
}

namespace {
struct FieldTest : InterfaceTest {
  Ear ear;
  Label& label;
  InputField& field;

  // The label must be declared before the field, because members are built in that order and Add
  // needs the label. The tap then selects the field.
  FieldTest() : label(Put<Label>(PutButton(camera, "field").Object(), "Label")), field(Add(label)) { Tap({0, 0}); }
  static InputField& Add(Label& label) {
    // The text has to be there before the field is added, which takes it over as the hint for an
    // empty value.
    label.text = "Your name";
    return label.Object().Parent()->Add<InputField>();
  }
};
}

TEST_F(FieldTest, TypedTextGoesToTheSelectedField) {
  field.onChange += {&ear, &Ear::HearPlainly};
  field.onSubmit += {&ear, &Ear::HearPlainly};
  EXPECT_EQ(label.text, "");
  TextTyped("Meer");
  TextTyped("海战");
  // One key press removes a whole letter, here the three bytes of 战.
  KeyPressed(SDLK_BACKSPACE);
  EXPECT_EQ(field.Value(), "Meer海");
  EXPECT_EQ(label.text, "Meer海");
  EXPECT_EQ(ear.Said(), "! ! ! ");
  KeyPressed(SDLK_HOME);
  TextTyped("[");
  KeyPressed(SDLK_DELETE);
  EXPECT_EQ(field.Value(), "[eer海");
  // Positions count letters: 1 to 4 covers "eer", which the typed x replaces.
  field.Select(1, 4);
  TextTyped("x");
  EXPECT_EQ(field.Value(), "[x海");
  // Drops the notes of the edits, so that the one read next comes from the return key alone.
  ear.Said();
  KeyPressed(SDLK_RETURN);
  EXPECT_EQ(ear.Said(), "! ");
  field.Set("");
  Tap({300, 300});
  EXPECT_FALSE(InputField::Selected());
  EXPECT_EQ(label.text, "Your name");
  TextTyped("lost");
  EXPECT_EQ(field.Value(), "");
  field.defaultText = "Her name";
  Frames(1);
  EXPECT_EQ(label.text, "Her name");
}

TEST_F(FieldTest, OneThatIsSetOutOfViewKeepsItsHintAndColour) {
  SceneObject& page = camera.NewChild("page");
  page.SetActive(false);
  Label& hint = page.NewChild("field").NewChild("Label").Add<Label>();
  InputField& unseen = Add(hint);
  unseen.label = &hint;
  // The value is set before the field has ever been in view. That must not make it take the empty
  // text for its hint.
  unseen.SetQuietly("");
  page.SetActive(true);
  EXPECT_EQ(hint.text, "Your name");
  unseen.SetQuietly("Meer");
  EXPECT_EQ(hint.color, Colour4());
}

TEST_F(FieldTest, ShowsWhetherItIsSelectedThoughThatChangedOutOfView) {
  // The fixture leaves the field selected, so false comes first and both rounds bring a real
  // change. In an empty field the caret stands at 0, and -1 means none.
  for (const bool isSelected : {false, true}) {
    field.Object().SetActive(false);
    field.SetSelected(isSelected);
    field.Object().SetActive(true);
    EXPECT_EQ(label.caret, isSelected ? 0 : -1);
  }
}

TEST_F(FieldTest, OnlyFittingLettersAreTaken) {
  struct Case {
    InputField::Accept accept;
    const char *typed, *kept;
  };
  using enum InputField::Accept;
  // A minus is kept only in front and a point only once, Username turns capitals into small
  // letters, and Name drops leading and doubled spaces.
  const Case cases[] = {{Everything, "a\x01\xff b\n", "a b"}, {Integer, "-1a-2", "-12"}, {Float, "1.5.2", "1.52"},
                        {Alphanumeric, "a-1 é", "a1"},        {Username, "Ab_1", "ab1"}, {Name, " 海  x1", "海 x"}};
  for (const Case& one : cases) {
    field.Set("");
    field.validation = one.accept;
    TextTyped(one.typed);
    EXPECT_EQ(field.Value(), one.kept);
  }
  field.validation = Everything;
  field.characterLimit = 3;
  // The limit counts letters, not bytes, and holds for text set by code too.
  field.Set("海战海战");
  EXPECT_EQ(field.Value(), "海战海");
  field.isPassword = true;
  field.Set("ab");
  EXPECT_EQ(label.text, "••");
}

TEST_F(FieldTest, ALongLineMovesWithTheCaret) {
  TextTyped("abcdefghijklmnopqrstuvwxyz0123456789");
  EXPECT_TRUE(label.text.ends_with("9"));
  EXPECT_LT(label.text.size(), 30u);
  KeyPressed(SDLK_HOME);
  EXPECT_TRUE(label.text.starts_with("abc"));
}

TEST_F(InterfaceTest, AListOpensOverEverythingAndClosesOutside) {
  Ear ear;
  PopupList& list = PutButton(camera, "server", {0, 300}).Object().Add<PopupList>();
  PutButton(camera, "below", {0, 200}).depth = 100;
  list.items = {"East", "West", "North"};
  list.onChange += {&ear, &Ear::HearPlainly};
  Tap({0, 300});
  EXPECT_TRUE(list.IsOpen());
  Tap({0, 200});   // the second row, 40 high
  EXPECT_EQ(list.Value(), "West");
  EXPECT_FALSE(list.IsOpen());
  EXPECT_EQ(ear.Said(), "! ");
  Tap({0, 300});
  Tap({400, 0});
  EXPECT_FALSE(list.IsOpen());
  EXPECT_EQ(ear.Said(), "");
}
