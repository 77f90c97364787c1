// Six buttons for those who try how ships are shown: the console's `testicons` brings them up in the lobby.
#include "battle/ships/SimpleShipController.h"
#include "core/console_command.h"
#include "core/device/capture.h"
#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "lobby/new_ships/ObtainWarShipUILogic.h"
#include "tables/StdWarship.h"

// Nothing happens when no controller comes back for the selected ship; otherwise the model stands
// at the default position and rotation.
static void ShowModel() {
  if (const auto ship = NewSimpleShipController(Datas<Warships>().SelectPlayerShip()))
    ship->SetPostionAndRoation({}, {});
}
static void Photograph() {
  // The hook for taking a picture may be unset, and then nothing below can run.
  if (!gTakeScreen) return ShowToast("there is nothing to see");
  const auto ship = Datas<Warships>().SelectPlayerShip()->GetStdWarship();
  const std::string file = Format("{0}TexturePng/{1}.png", PathManager::GetPersistentPath(), ship->icon_id);
  // The shot is reduced to 512 by 288 before encoding. The file is named by the ship's icon id, so
  // a second photograph of the same ship goes to the same path.
  const bool isWritten = GameUtil::SaveByteToFile(file, view::EncodePng(view::Scaled(gTakeScreen(), {512, 288})));
  ShowToast(isWritten ? file : "the picture can't be written");
}
// Takes the first rows in table order; a table with fewer rows than count gives a shorter list.
template <int count>
static void Reveal(ObtainWarShipUILogic::ObtainSource source) {   // so many, as if they had just been won
  ObtainWarShipUILogic::Ships ships;
  for (const auto& row : EveryRow<StdWarship>())
    if (ships.size() < count) ships.push_back({.ShipId = int(row->id)});
  ObtainWarShipUILogic::Show(ships, source, {}, false);
}

namespace {
class TestIcons : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  // The model that ShowModel put up has to go with the buttons, so it is destroyed before the base
  // class hides the screen.
  void HideUI() override {
    DestorySimpleShipInstance();
    Screen::HideUI();
  }

 private:
  void ShowTen() {
    Close();
    Reveal<10>(ObtainWarShipUILogic::Choujiang);
  }
  void ShowOne() {
    Close();
    Reveal<1>(ObtainWarShipUILogic::Choujiang);
  }
  void ShowFive() {
    Close();
    Reveal<5>(ObtainWarShipUILogic::Nomal);
  }

  // The first two buttons call free functions and leave this screen open. The next three close it
  // before they reveal anything, and the sixth only closes it.
  Click mModel{this, "mTimelineButton_0", ShowModel}, mPhoto{this, "mTimelineButton_1", Photograph};
  Click mTen{this, "mTimelineButton_2", &TestIcons::ShowTen}, mOne{this, "mTimelineButton_3", &TestIcons::ShowOne},
      mFive{this, "mTimelineButton_4", &TestIcons::ShowFive}, mLast{this, "mTimelineButton_5", &TestIcons::Close};
};
}
static const TemplateOf<TestIcons> kTemplate{"TestIcons"};
const ConsoleCommand kIcons{"TestIcons", "Buttons that try how ships are shown.",
                            [](const List<std::string>&) { Open<TestIcons>(); }};
