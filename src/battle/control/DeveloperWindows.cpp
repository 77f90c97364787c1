// Writes the figures anew in each frame, and hands typed ones to the camera.
#include "battle/control/DeveloperWindows.h"

#include "battle/control/CameraSmoothFollow.h"
#include "battle/ships/PlayerShipController.h"
#include "core/assets/resources.h"
#include "core/game_manager.h"
#include "core/scenes/front_layers.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"

// Flags count from 2000, so FlagName can use the difference as an index. Properties with ids below
// 45 are listed with the ship, the rest with the weapons.
constexpr int kFirstFlag = 2000, kFirstOfWeapons = 45;   // numbers of flags, and of properties
constexpr const char *kGreen = "00ff00", *kYellow = "ffeb04";

// Loads a prefab by name, adopts it into the scene and draws it at the depth of the Guide layer.
// Callers hold the window weakly, so it stays until Destroy is called on it.
static Weak<SceneObject> OpenWindow(const std::string& name) {
  SceneObject& window = Scene().Adopt(ResourceManagerSubsystem::LoadResourceInstance("Gui/DepotPrefab/" + name));
  window.Add<UICamera>().depth = FrontLayer::Guide;
  return &window;
}

void DeveloperWindows::Awake() { GameManager::RegisterConsoleCallback({this, &DeveloperWindows::OnConsoleCallback}); }
// Names the same object and method as Awake did, so that the console stops calling a component
// that is gone. The windows were adopted by the scene, hence they are destroyed here by hand.
void DeveloperWindows::OnDestroy() {
  GameManager::UnRegisterConsoleCallback({this, &DeveloperWindows::OnConsoleCallback});
  Destroy(mProperties);
  Destroy(mCamParam);
}

void DeveloperWindows::OnConsoleCallback(const std::string& command, ConsoleSubSystem& console) {
  console.RegisterCommandInfo("ShipProp", "Show Ship Property.");
  console.RegisterCommandInfo("WeaponProp", "Show Weapon Property.");
  console.RegisterCommandInfo("StateProp", "Show State Property.");
  console.RegisterCommandInfo("HideProp", "Hide Ship/Weapon Property.");
  console.RegisterCommandInfo("CamParam", "Show/Hide Ship Camera Params.");
  console.RegisterCommandInfo("FreeCam", "Fly Camera / Back To Ship.");
  // The search heeds case, so the command has to arrive in lower case; the word may stand anywhere
  // in it.
  const auto asks = [&](const char* word) { return command.find(word) != std::string::npos; };
  if (asks("shipprop")) {
    mShown.ship = true;
    // Ship and weapons replace each other, since PropertiesOf lists one half of the ids at a time;
    // states can join either.
    mShown.weapons = false;
  } else if (asks("weaponprop")) {
    mShown.ship = false;
    mShown.weapons = true;
  } else if (asks("stateprop"))
    mShown.states = true;
  else if (asks("hideprop"))
    mShown = {};
  // Stands outside the chain above, so one command with both words can change the figures and
  // toggle this window.
  if (asks("camparam")) ToggleCamParam();
  const auto own = PlayerShipController::GetMainPlayerController();
  if (asks("freecam") && own) own->ControlTheCamera();
}

// The ship

static std::string FlagName(int flag) {
  constexpr const char* names[] = {"cantMove", "cantFire", "cantUseItem",  "cantTurn", "Hide",
                                   "WhiteScr", "SuperMan", "radarDisable", "randMove"};
  // Flag 2003 gives 3 and so "cantTurn"; 2009 gives 9, which is past the last name, and is shown
  // as its number.
  const int number = flag - kFirstFlag;
  return number >= 0 && number < int(std::size(names)) ? names[number] : std::to_string(flag);
}

static std::string Entry(const char* colour, const std::string& name, const auto& value) {
  return Format("[{0}]{1} - [b]{2}[/b][-]   ", colour, name, value);
}
static std::string FiguresOf(const ShipController& ship) {
  const ShipPlayer& player = ship.Player();
  std::string text;
  for (const auto& [flag, isOn] : ship.ActorFlags()) text += Entry(kGreen, FlagName(flag), isOn);
  const std::pair<const char*, float> figures[] = {
      {"MaxFiringRange", player.mMaxFiringRange},       {"MinFiringRange", player.mMinFiringRange},
      {"FiringTargetRange", player.mFiringTargetRange}, {"BatteryRotateSpeed", player.mBatteryRotateSpeed},
      {"ShipDivingTime", player.mShipDivingTime},       {"ShipMoveSpeed", player.mShipMoveSpeed},
      {"ShipRotateSpeed", player.mShipRotateSpeed},     {"CameraRotateSpeed", player.mCameraRotateSpeed}};
  for (const auto& [name, value] : figures) text += Entry(kYellow, name, Format("{0:0.000}", value));
  return text + "\n";
}
static std::string PropertiesOf(const ShipController& ship, bool ofWeapons) {
  std::string text;
  // For the ship id 44 passes and 45 does not; for the weapons it is the other way round. Even ids
  // are green, odd ones yellow.
  for (const auto& [id, value] : ship.Player().PlayerCachedPropetys())
    if ((id >= kFirstOfWeapons) == ofWeapons) text += Entry(id % 2 ? kYellow : kGreen, std::to_string(id), value);
  return text + "\n";
}
static std::string StatesOf(const ShipController& ship) {
  std::string text;
  // Covers 2000 to 2008, the nine flags that have names, and asks the ship about each, whereas
  // FiguresOf lists what ActorFlags holds.
  for (int flag = kFirstFlag; flag < kFirstFlag + 9; ++flag)
    text += Format("{0} - {1}   ", FlagName(flag), ship.NetFlagEnable(flag));
  return text;
}

void DeveloperWindows::Update() {
  UpdateProperties();
  UpdateCamParam();
}
// Without an active ship, or with nothing asked for, the window goes. The choice in mShown stays,
// so the window opens again by itself once there is a ship.
void DeveloperWindows::UpdateProperties() {
  const auto ship = PlayerShipController::GetActivePlayerController();
  const bool isWanted = ship && (mShown.ship || mShown.weapons || mShown.states);
  if (!isWanted) return Destroy(mProperties);
  if (!mProperties) mProperties = OpenWindow("ShipProperties");
  std::string text;
  if (mShown.ship) text += FiguresOf(*ship);
  if (mShown.ship || mShown.weapons) text += PropertiesOf(*ship, mShown.weapons);
  if (mShown.states) text += StatesOf(*ship);
  mProperties->GetBelow<Label>()[0]->text = text;
}

// The camera

void DeveloperWindows::ToggleCamParam() {
  if (mCamParam) return Destroy(mCamParam);
  mCamParam = OpenWindow("CamParam");
}
void DeveloperWindows::UpdateCamParam() {
  // No window means an empty list, and the loop below does nothing.
  const auto fields = mCamParam ? mCamParam->GetBelow<InputField>() : List<Weak<InputField>>();
  // The camera rig has to sit on the same object as this component, even while the window is
  // closed.
  const auto measures = Object().Get<CameraSmoothFollow>()->Measures();
  // Fields and measures are paired by position: distance, height, offset. The selected field is
  // read and not written, otherwise each frame would overwrite what is being typed.
  for (std::size_t i = 0; i < fields.size(); ++i)
    if (fields[i]->IsSelected())
      TryParse(fields[i]->Value(), *measures[i]);
    else
      fields[i]->SetQuietly(NumberText(*measures[i]));
}
