// Objects and components: the order of their callbacks, copies, and handles that outlive what they show.
#include "engine/scene/scene_tree.h"

#include <gtest/gtest.h>

namespace {
// Collects the callbacks of all tellers in one text, so that a test can compare their order across
// objects. A teller writes its word and the name of the callback, and the fixture adds faults in
// angle brackets. Calls() hands the text over and empties it, so a check covers just what happened
// since the one before. The scene is reset before and after each test, the first time before the
// text is cleared.
std::string gCalls;

struct Teller : Component {
  std::string word = "a";
  Weak<SceneObject> friend_;
  void Say(const char* call) { gCalls += word + call + " "; }
  void Awake() override { Say("Awake"); }
  void OnEnable() override { Say("On"); }
  void Start() override { Say("Start"); }
  void Update() override {
    Say("Update");
    if (word == "bad") throw GameError("a bad day");
  }
  void LateUpdate() override { Say("Late"); }
  void OnDisable() override { Say("Off"); }
  void OnDestroy() override { Say("End"); }
  // Without this a copied teller would go on pointing at the friend of the original.
  void Relink(const Relinker& relink) override { relink(friend_); }
};

struct SceneTest : testing::Test {
  SceneTest() {
    ResetScene();
    gCalls.clear();
    gOnFault = [](const std::string& fault) { gCalls += "<" + fault + "> "; };
  }
  ~SceneTest() override {
    ResetScene();
    gOnFault = nullptr;
  }
  std::string Calls() { return std::exchange(gCalls, {}); }
};
}

TEST_F(SceneTest, CallbacksComeInTheirOrder) {
  SceneObject& object = Scene().NewObject("ship");
  object.Add<Teller>();
  EXPECT_EQ(Calls(), "aAwake aOn ");
  Scene().Frame();
  Scene().Frame();
  EXPECT_EQ(Calls(), "aStart aUpdate aLate aUpdate aLate ");
  // Hiding a hidden object again calls nothing, and a frame passes it by. Shown again it gets
  // OnEnable, but no second Awake or Start.
  object.SetActive(false);
  object.SetActive(false);
  Scene().Frame();
  object.SetActive(true);
  EXPECT_EQ(Calls(), "aOff aOn ");
  const Weak<Teller> handle = object.Get<Teller>();
  Destroy(Weak(&object));
  EXPECT_EQ(Calls(), "aOff aEnd ");
  EXPECT_FALSE(handle);
  EXPECT_THROW(handle->Say("x"), NullError);
}

TEST_F(SceneTest, AComponentOfAHiddenObjectWaits) {
  SceneObject &parent = Scene().NewObject("parent"), &child = parent.NewChild("child");
  parent.SetActive(false);
  child.Add<Teller>();
  EXPECT_EQ(Calls(), "");
  // Its own switch is on; the parent's keeps it hidden, and Awake waits until both are.
  EXPECT_TRUE(child.IsActive());
  EXPECT_FALSE(child.IsActiveInHierarchy());
  parent.SetActive(true);
  EXPECT_EQ(Calls(), "aAwake aOn ");
}

TEST_F(SceneTest, AnEndedComponentDoesNotWakeAgain) {
  struct Stubborn : Teller {
    void OnDestroy() override {
      Teller::OnDestroy();
      // Switching itself on while it is being ended must not bring another OnEnable.
      SetEnabled(true);
    }
  };
  Destroy(Weak<Component>(&Scene().NewObject("ship").Add<Stubborn>()));
  EXPECT_EQ(Calls(), "aAwake aOn aOff aEnd ");
}

TEST_F(SceneTest, AFailingUpdateStopsNobodyElse) {
  Scene().NewObject("1").Add<Teller>().word = "bad";
  Scene().NewObject("2").Add<Teller>();
  // Throws away the waking calls, which would otherwise stand before those of the frame.
  Calls();
  Scene().Frame();
  // Both Starts come before the first Update. The fault is reported where it happened, and even
  // the failing teller gets its late update.
  EXPECT_EQ(Calls(), "badStart aStart badUpdate <Update: a bad day> aUpdate badLate aLate ");
}

TEST_F(SceneTest, ReferencesInsideACopyLeadIntoTheCopy) {
  SceneObject &outside = Scene().NewObject("outside"), &root = Scene().NewObject("root"), &leaf = root.NewChild("leaf");
  root.Add<Teller>().friend_ = &leaf;
  leaf.Add<Teller>().friend_ = &outside;
  leaf.position = {1, 2, 3};
  leaf.layer = 5;
  SceneObject& copy = Scene().Adopt(root.Copy());
  // The friend inside the copied tree is swapped for its copy, while the friend outside it stays
  // the same object.
  EXPECT_EQ(copy.Get<Teller>()->friend_, copy.Child(0));
  EXPECT_EQ(copy.Child(0)->Get<Teller>()->friend_, Weak(&outside));
  EXPECT_EQ(copy.Child(0)->position.y, 2);
  EXPECT_EQ(copy.Child(0)->layer, 5);
}

TEST_F(SceneTest, PlacesFollowTheParents) {
  SceneObject &parent = Scene().NewObject("parent"), &child = parent.NewChild("child");
  parent.position = {10, 0, 0};
  parent.scale = {2, 2, 2};
  parent.SetAngles({0, 90, 0});
  child.position = {0, 0, 3};
  // The child's 3 along z doubles to 6 and is turned by 90 degrees onto x: 10 + 6 = 16.
  EXPECT_NEAR(child.WorldPosition().x, 16, 1e-4);
  child.SetWorldPosition({10, 4, 0});
  // A height of 4 in the world is 2 under a parent scaled by 2.
  EXPECT_NEAR(child.position.y, 2, 1e-4);
  for (glm::vec3 angles : {glm::vec3(10, 20, 30), glm::vec3(300, 350, 5), glm::vec3(0, 180, 0)}) {
    child.SetAngles(angles);
    EXPECT_LT(glm::length(child.Angles() - angles), 0.01f) << angles.x;
  }
}

TEST_F(SceneTest, AChangeOfSceneSparesWhatIsKept) {
  SceneObject& kept = Scene().NewObject("kept");
  const Weak<SceneObject> other = &Scene().NewObject("other");
  Scene().KeepAtSceneChange(kept);
  // A stay under the kept object must not leave protection behind: once back at the top, "other"
  // goes with the scene.
  other->SetParent(&kept);
  other->SetParent(nullptr);
  EXPECT_EQ(Scene().Find("other"), other);
  Scene().Clear();
  EXPECT_FALSE(other);
  EXPECT_TRUE(Scene().Find("kept"));
  EXPECT_THROW(kept.SetParent(&kept), GameError);
}
