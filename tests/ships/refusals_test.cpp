// Whatever a player asks for his ships, the server may refuse or be slow: he reads why, nothing has changed, and he can
// try again.
#include "core/doors/waiting.h"
#include "core/doors/weapons.h"
#include "data/global/items/part_places.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_slots.h"
#include "data/global/ships/weapons.h"
#include "engine/lang/parse.h"
#include "engine/widgets/arrangement.h"
#include "handlers/ships/keepsakes.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "ships/devices/SpecialDevicesUILogic.h"
#include "ships/enhancement/WarshipIncreaseUILogic.h"
#include "ships/equipment/ShipUnitsUILogic.h"
#include "ships/keepsakes/ExclusiveRefineUILogic.h"
#include "ships/keepsakes/ExclusiveUILogic.h"
#include "ships/leap/ShipZoomUILogic.h"
#include "ships/loadouts/ShipSaveProjectUILogic.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/paints/ShipPaintingSuitUILogic.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "ships/refit/WeaponRefitUILogic.h"
#include "ships/runes/RunesSkillUILogic.h"
#include "ships/skills/SkillUILogic.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/ids.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/reminders.h"
#include "ui/gamepad/light.h"

namespace {
enum { kWindward = 13013, kLionheart = 11017, kSwift = 12009, kKestrel = 11002 };

struct Request {
  const char* name;
  UIBase& (*open)(struct Refusals& here);   // leads up to the button
  const char* button;                       // that sends it; several: "one > other"
};

struct Refusals : CaptainHere, testing::WithParamInterface<Request> {
  Refusals() {
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold = 50000000;
    for (const auto& ship : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
      ship->NewSkinSuit = PROTO_WARSHIP::TNewSkinSuit{};
    SetOffToday("PaintingInlayCostTipsFlag", true);
    standin::Happen(standin::FirstLogin, room);
    Login();
    Tell(PROTO_DIAMOND::SM_DIAMOND);
    Tell(PROTO_CANNONBALL::SM_CANNONBALL_LIST);
    Tell(PROTO_EXTRAPART::SM_EXTRAPART_LIST);
    Tell(PROTO_SKIN::SM_SKIN_LIST);
    Tell(PROTO_SKILL::SM_SKILL_LIST_SHOW);
    Tell(PROTO_SKILL::SM_SKILL_LIST);
    Tell(PROTO_SKILL::SM_SEL_SKILLTEAM_LIST);
    Tell(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO);
    Tell(PROTO_SPECIAL_DEVICE::SM_SPECIAL_DEVICE_INFO);
    SendServerKeepsakeList();
    SendServerTaskInfo(kWindward, 0);
    Datas<Warships>().SetSelectPlayerShip(Ship(kWindward));
    gLink.hideWaiting = HideWaitingUI;
    gLink.send = [this, answer = gLink.send](Command command, const std::string& body) {
      mAsked.push_back([=] { answer(command, body); });
      mCommands.push_back(command);
    };
  }
  ~Refusals() override {
    DepotShipController::DestoryDepotShipController();
    SetOffToday("PaintingInlayCostTipsFlag", false);
  }
  template <class Body>
  void Tell(FromServer<Body> command) {
    room.Send(command, room.Kept(command));
  }
  static Ref<AWarship> Ship(int id) { return Datas<Warships>().GetWarship(id); }
  static Ref<AWeapon> Gun(int id) { return Datas<Weapons>().GetWeapon(id); }

  void Answer() {   // what was asked so far
    while (!mAsked.empty()) {
      const auto asked = std::exchange(mAsked, {});
      mCommands.clear();
      for (const auto& answer : asked) answer();
    }
    Pass(0.6f);
  }
  template <class T>
  UIBase& Show(const Any& param = nullptr) {
    UIBase& screen = Open<T>(param);
    Pass(0.5f);
    Answer();
    return screen;
  }
  void Press(const UIBase& screen, std::string_view path) {
    const Weak<SceneObject> button = GetUIGameObject(*screen.GetGameObject(), path);
    ASSERT_TRUE(button->IsActiveInHierarchy()) << path;
    const auto tell = [&](auto what) {
      for (const Weak<Touchable>& hearer : button->GetAll<Touchable>()) what(*hearer);
    };
    gClock.seconds += 1;
    tell([](Touchable& hearer) { hearer.HearPress(true); });
    Frame();
    tell([](Touchable& hearer) { hearer.HearPress(false); });
    tell([](Touchable& hearer) { hearer.HearClick(); });
    Frame();
  }
  UIBase& After(UIBase& screen, std::string_view path) {
    Press(screen, path);
    Answer();
    return screen;
  }
  UIBase& AfterCell(UIBase& screen, std::string_view grid, int index) {
    Touch(&CellOf(screen, grid, index));
    Answer();
    return screen;
  }
  void Ask(const UIBase& screen) {
    for (const std::string& button : Split(GetParam().button, " > ")) {
      Press(screen, button);
      Pass(0.3f);
      for (const auto& [question, yes] :
           {std::pair{"DialogUILogic", "OKButton"}, {"ConfirmDialogUILogic", "ConfirmButton"}})
        if (IsOpenByName(question)) {
          Press(*UIByName(question), yes);
          Pass(0.5f);
        }
    }
  }
  void Refuse(Command request) {
    static const Dict<int, Command> errors{{25, PROTO_WARSHIP::SM_WARSHIP_ERROR},
                                           {26, PROTO_WEAPON::SM_WEAPON_ERROR},
                                           {28, PROTO_SKIN::SM_SKIN_ERROR},
                                           {31, PROTO_SKILL::SM_SKILL_ERROR},
                                           {67, PROTO_EXTRAPART::SM_EXTRAPART_ERROR},
                                           {128, PROTO_SPECIAL_DEVICE::SM_SPECIAL_DEVICE_ERROR},
                                           {177, PROTO_KEEPSAKE::SCM_KEEPSAKE_ERROR},
                                           {185, PROTO_SKILL_RUNES::SM_SKILL_RUNES_ERROR},
                                           {190, PROTO_WARSHIP_INCREASE::SM_WARSHIP_INCREASE_ERROR}};
    const PROTO_SKIN::TSM_SKIN_ERROR why{.error = PROTO_ERROR::eError_ItemStuffLack};   // all have this form
    Dispatch(errors[request.module], Encode(why));
  }
  static std::string TextsOf(const UIBase& screen) {
    std::string texts;
    for (auto& label : screen.GetGameObject()->GetBelow<Label>()) texts += label->text + "\n";
    return texts;
  }
  List<std::function<void()>> mAsked;
  List<Command> mCommands;
};

TEST_P(Refusals, LeaveAllAsItWasAndTheNextTryWorks) {
  UIBase& screen = GetParam().open(*this);
  const std::string before = TextsOf(screen);
  const std::size_t toasts = Toasts().size();
  Ask(screen);
  ASSERT_EQ(mCommands.size(), 1u);
  mAsked.clear();
  Refuse(std::exchange(mCommands, {})[0]);
  Pass(0.7f);
  EXPECT_EQ(Toasts().size(), toasts + 1);
  EXPECT_FALSE(IsWaitingUIVisible());
  EXPECT_TRUE(mAsked.empty());
  EXPECT_EQ(TextsOf(screen), before);

  Ask(screen);
  ASSERT_EQ(mCommands.size(), 1u) << "the button works again";
  Pass(2);
  Answer();
  EXPECT_FALSE(IsWaitingUIVisible()) << "after a late answer";
  EXPECT_NE(TextsOf(screen), before);
}

using R = Refusals;
UIBase& Suit(R& here) {
  Datas<Warships>().SetSelectPlayerShip(R::Ship(kSwift));
  return here.Show<ShipPaintingSuitUILogic>();
}
UIBase& StarOfGun(R& here) {
  for (const std::uint32_t material :
       {1190007u, 1201074u, 1201084u, 1201094u, 1201104u, 1201114u, 1201124u, 1201134u, 1201144u})
    standin::Give(here.room, material, 100);
  ShowWeaponUpStar(6151);
  here.Pass(0.5f);
  here.Answer();
  return *UIByName("WeaponUpStarUILogic");
}
UIBase& SlotOfGun(R& here) {
  OpenByName("WeaponUnlockSlotUILogic", WeaponSlot{R::Gun(101)->Weapon, 0});
  here.Pass(0.5f);
  return here.AfterCell(*UIByName("WeaponUnlockSlotUILogic"), "SourceGrid", 0);
}
UIBase& Refine(R& here) {
  UIBase& screen = here.Show<ExclusiveRefineUILogic>(std::string("porthole-1"));
  Touch(GetUIGameObject(CellOf(screen, "listGrdProp", 1), "btnChoose"));
  here.Answer();
  return screen;
}
UIBase& Loadout(R& here) {
  UIBase& screen = here.After(here.Show<ShipSaveProjectUILogic>(R::Ship(kWindward)), "btnAdd");
  GetUIComponet<InputField>(*screen.GetGameObject(), "inpName")->Set("Raid");
  return screen;
}
UIBase& Paint(R& here, int paint) {
  UIBase& screen = here.Show<ShipPaintingUILogic>();
  static_cast<ShipPaintingUILogic&>(screen).OnClickPainting(paint);
  return screen;
}
UIBase& Skill(R& here, int skill) {
  UIBase& screen = here.Show<SkillUILogic>(1);
  static_cast<SkillUILogic&>(screen).OpenSkill(skill);
  here.Answer();
  return screen;
}
UIBase& Keepsake(R& here, int tab) {
  return here.AfterCell(here.Show<ExclusiveUILogic>(std::uint32_t(kWindward)), "grdFun", tab);
}
UIBase& CountedTasks(R& here) {
  UIBase& screen = Keepsake(here, 3);
  here.Pass(7);
  here.Answer();   // progress counts up
  return screen;
}
UIBase& PartTab(R& here, const char* tab) {
  UIBase& screen = here.Show<ShipUnitsUILogic>(PartPlace{kWindward, 2});
  GetUIComponet<Toggle>(*screen.GetGameObject(), tab)->HearClick();
  here.Answer();
  return screen;
}

UIBase& Device(R& here) { return here.After(here.Show<SpecialDevicesUILogic>(R::Ship(kLionheart)), "BtnUpLV"); }
UIBase& GunPage(R& here) {
  return here.AfterCell(here.Show<ShipResearchBaseUILogic>(R::Ship(kWindward)), "WeaponPartGrid", 0);
}

struct SteadyTaps : Refusals {
  glm::vec2 PlaceOf(const UIBase& screen, std::string_view button) {
    Pass(2);
    return *ReachPoint(*GetUIGameObject(*screen.GetGameObject(), button));
  }
  std::size_t Tap(glm::vec2 place) {   // the requests that it sent
    PointerDown(0, place);
    PointerUp(0, place);
    return AnswerAll();
  }
  std::size_t PressEnter() {
    gLight.Press();
    gLight.Release();
    return AnswerAll();
  }
  std::size_t AnswerAll() {
    const std::size_t asked = mCommands.size();
    Answer();
    Pass(0.2f);
    return asked;
  }
};
using SteadyLevels = SteadyTaps;   // without a table
TEST_P(SteadyTaps, PayWhatTheButtonSays) {
  const glm::vec2 place = PlaceOf(GetParam().open(*this), GetParam().button);
  EXPECT_GT(Tap(place), 0u);
  if (GetParam().name == std::string("Hull")) Pass(2);   // it says Upgrade by now, not Research
  for (int i = 0; i < 2; ++i) EXPECT_GT(Tap(place), 0u) << i;
  EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_webShopPriceChanged")), 0);
}
TEST_F(SteadyLevels, AreBoughtByEnterToo) {
  const UIBase& skill = Skill(*this, 20103);
  Pass(2);
  gLight.Lead(*GetUIGameObject(*skill.GetGameObject(), "ShengJiButton"));
  for (int i = 0; i < 3; ++i) EXPECT_EQ(PressEnter(), 1u);
}
TEST_F(SteadyLevels, OfOnePriceRiseAsFastAsHeTaps) {
  const glm::vec2 place = PlaceOf(GunPage(*this), "WeaponResearchButton");
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Tap(place), 1u);
}
INSTANTIATE_TEST_SUITE_P(
    OfShips, SteadyTaps,
    testing::Values(Request{"Skill", [](R& r) -> UIBase& { return Skill(r, 20103); }, "ShengJiButton"},
                    Request{"SkillsRank", [](R& r) -> UIBase& { return Skill(r, 20103); }, "ShengJieButton"},
                    Request{"ExtraPart",
                            [](R& r) -> UIBase& { return r.Show<ShipUnitsUILogic>(PartPlace{kWindward, 2}); },
                            "PartResearchButton"},
                    Request{"Hull",
                            [](R& r) -> UIBase& {
                              const auto ship = AWarship::CreateDefaultWarship(kKestrel, true, 0);
                              return r.After(r.Show<ShipResearchBaseUILogic>(ship), "BasicPartItem0");
                            },
                            "PartResearchButton"},
                    Request{"Ship",
                            [](R& r) -> UIBase& {
                              return r.After(r.Show<ShipResearchBaseUILogic>(R::Ship(kWindward)), "ResearchButton");
                            },
                            "ShipResearchButton"}),
    [](const auto& info) { return std::string(info.param.name); });

INSTANTIATE_TEST_SUITE_P(
    OfShips, Refusals,
    testing::Values(
        Request{"PaintBought", [](R& r) -> UIBase& { return r.After(Paint(r, 1006), "CommonPaintObj/BuyButton"); },
                "BuyItem1/BuyButton"},
        Request{"PaintWorn", [](R& r) -> UIBase& { return Paint(r, 1001); }, "AppendOrDeleteButton"},
        Request{"SkillLearnt", [](R& r) -> UIBase& { return Skill(r, 20110); }, "LearInfo/LearnButton"},
        Request{"SkillRaised", [](R& r) -> UIBase& { return Skill(r, 20103); }, "ShengJiButton"},
        Request{"SkillRanked", [](R& r) -> UIBase& { return Skill(r, 20103); }, "ShengJieButton"},
        Request{"TeamChosen", [](R& r) -> UIBase& { return r.Show<SkillUILogic>(1); },
                "SkillTapeBottom/SkillTapeButton"},
        Request{"RuneSlotRaised",
                [](R& r) -> UIBase& {
                  UIBase& screen = r.Show<RunesSkillUILogic>(20202);
                  GetUIComponet<Toggle>(*screen.GetGameObject(), "btnStarUp")->HearClick();
                  r.Answer();
                  return screen;
                },
                "RunesSkillStarUpFrame/btnUp"},
        Request{"DeviceRaised", Device, "DevicesUpLevel/BtnUp"}, Request{"GunRaised", GunPage, "WeaponResearchButton"},
        Request{"GunRefitted", [](R& r) -> UIBase& { return r.Show<WeaponRefitUILogic>(R::Gun(8151)); }, "RefitButton"},
        Request{"PartRanked", [](R& r) -> UIBase& { return r.Show<ShipUnitsUILogic>(PartPlace{kWindward, 2}); },
                "PartResearchButton"},
        Request{"PartReformed", [](R& r) -> UIBase& { return PartTab(r, "OpGaiZaoButton"); }, "PartResearchButton"},
        Request{"PartRefined", [](R& r) -> UIBase& { return PartTab(r, "OpJingLianButton"); }, "PartResearchButton"},
        Request{"ShipLeaps", [](R& r) -> UIBase& { return r.Show<ShipZoomUILogic>(R::Ship(kWindward)); }, "btnJump"},
        Request{"EnhancementBegun", [](R& r) -> UIBase& { return r.Show<WarshipIncreaseUILogic>(int(kSwift)); },
                "Develop"},
        Request{"KeepsakeRaised", [](R& r) -> UIBase& { return Keepsake(r, 1); }, "btnOneKeyUp > btnConfirm"},
        Request{"KeepsakeWorn", [](R& r) -> UIBase& { return r.AfterCell(Keepsake(r, 2), "grdItems", 0); }, "btnEquip"},
        Request{"KeepsakeRefined", Refine, "btnRefine"}, Request{"KeepsakeTaskChanged", CountedTasks, "btnTaskReflesh"},
        Request{"GunGainsStar", StarOfGun, "UpStarButton"}, Request{"AmmunitionSlotOpened", SlotOfGun, "OpButton"},
        Request{"SuitActivated", Suit, "BindButton"},
        Request{"InlayDrawn", [](R& r) -> UIBase& { return r.After(Paint(r, 1010), "BtnPaintInlay"); },
                "BtnSeniorInlay"},
        Request{"LoadoutSaved", Loadout, "btnSave"}),
    [](const auto& info) { return std::string(info.param.name); });
}
