// What skills of other clients send: the bytes, and what wrong ones do.
#include "core/object_serializer.h"

#include <gtest/gtest.h>

#include <random>

namespace skill_records {   // which is part of their names
enum class Step { Start, Fire, Home };
struct Shell {
  std::string kind;
  glm::vec3 place{0};
  void DeclareFields(Fields& fields) { fields("kind", kind)("place", place); }
};
struct VolleyAction : SerializedObject {
  int SkillIndex = 0;
  List<int> BulletGUIDs;
  List<Shell> Shells;
  bool isLast = false;
  Step step{};
  float time = 0;
  void DeclareFields(Fields& fields) override {
    fields("BulletGUIDs", BulletGUIDs)("isLast", isLast)("Shells", Shells)("SkillIndex", SkillIndex);
    fields("step", step, {"Start", "Fire", "Home"})("time", time);
  }
};
struct TextAction : SerializedObject {
  std::string text;
  void DeclareFields(Fields& fields) override { fields("text", text); }
};
struct PlainAction : SerializedObject {
  int SkillIndex = 7;
  List<int> BulletGUIDs{1, 2};
  void DeclareFields(Fields& fields) override { fields("BulletGUIDs", BulletGUIDs)("SkillIndex", SkillIndex); }
};
struct Unregistered : SerializedObject {};
struct Disordered : SerializedObject {
  int a = 0, B = 0;
  void DeclareFields(Fields& fields) override { fields("B", B)("a", a); }
};
const SerializedClass<VolleyAction> kVolley;
const SerializedClass<TextAction> kText;

using namespace ObjectSerializer;
std::string Bytes(std::initializer_list<int> bytes) { return {bytes.begin(), bytes.end()}; }
}
using namespace skill_records;

TEST(ObjectSerializer, FieldsFollowEachOtherByName) {
  PlainAction plain;
  EXPECT_EQ(SerializeObjToBytes(plain), Bytes({2, 0, 0, 0, 1, 0, 0, 0, 2, 0, 0, 0, 7, 0, 0, 0}));
  Disordered disordered;
  EXPECT_THROW(SerializeObjToBytes(disordered), GameError);
}

TEST(ObjectSerializer, ARecordComesBackAsItWas) {
  VolleyAction sent;
  sent.SkillIndex = -3;
  sent.BulletGUIDs = {5, 6};
  sent.isLast = true;
  sent.step = Step::Home;
  sent.time = 1.5f;
  sent.Shells = {{"碎片", {1, 2, 3}}, {"", {}}};
  const auto got = SerializeObjFromBytes("VolleyAction", SerializeObjToBytes(sent));
  EXPECT_FALSE(got) << "classes have their full names";
  const std::string name = ClassName(typeid(VolleyAction));
  const auto volley = SerializeObjFromBytes(name, SerializeObjToBytes(sent)).As<VolleyAction>();
  EXPECT_EQ(volley->SkillIndex, -3);
  EXPECT_EQ(volley->BulletGUIDs, sent.BulletGUIDs);
  EXPECT_TRUE(volley->isLast);
  EXPECT_EQ(volley->step, Step::Home);
  EXPECT_EQ(volley->Shells[0].kind, "碎片");
  EXPECT_EQ(volley->Shells[0].place, glm::vec3(1, 2, 3));
  EXPECT_EQ(volley->time, 1.5f);
}

TEST(ObjectSerializer, OnlyWhatFitsIsTaken) {
  const std::string name = ClassName(typeid(TextAction));
  TextAction text;
  text.text.assign(510, 'x');
  EXPECT_EQ(SerializeObjToBytes(text).size(), 512u);
  EXPECT_EQ(SerializeObjFromBytes(name, SerializeObjToBytes(text)).As<TextAction>()->text, text.text);
  text.text += "x";
  EXPECT_THROW(SerializeObjToBytes(text), GameError);
  EXPECT_TRUE(SerializeObjFromBytes(name, Bytes({0, 0})));
  EXPECT_FALSE(SerializeObjFromBytes(name, Bytes({3, 0, 'a', 'b'})));
  EXPECT_FALSE(SerializeObjFromBytes(name, ""));
  EXPECT_FALSE(SerializeObjFromBytes(ClassName(typeid(Unregistered)), ""));
}

TEST(ObjectSerializer, OutlivesAnyBytes) {
  std::mt19937 random(1);
  VolleyAction sent;
  sent.Shells = {{"a", {}}, {"b", {}}};
  const std::string name = ClassName(typeid(VolleyAction)), good = SerializeObjToBytes(sent);
  int taken = 0;
  for (int i = 0; i < 100000; ++i) {
    std::string bytes = good;
    if (i % 2) bytes.resize(random() % 600);   // half of them random, half of them damaged
    const std::size_t changes = i % 2 ? bytes.size() : 1 + random() % 4;
    for (std::size_t k = 0; k < changes; ++k) bytes[i % 2 ? k : random() % bytes.size()] = char(random());
    taken += bool(SerializeObjFromBytes(name, bytes));
  }
  EXPECT_GT(taken, 0);
  EXPECT_LT(taken, 100000);
}
