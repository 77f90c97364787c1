// Reads the figures now and then, and writes them into its label.
#include "core/FPSCounter.h"

#include "core/assets/resources.h"
#include "core/device/machine.h"
#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "core/scenes/front_layers.h"
#include "core/stages/where.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"

// Puts the frame rate, the picture's size and the memory in use on a label during battles.
// CreateFPS makes one object that outlives changes of scene; its Awake finds the label and
// registers with the console. Update writes the text anew in each frame from figures that are read
// less often, and the console's commands flip the two flags here that Update looks at.
static bool bPrintFPS = true, bPrintMemory = false;
constexpr float MEM_UPDATE_TIME = 30;

void FPSCounter::CreateFPS() {
  static Weak<FPSCounter> only;
  if (only) return;
  SceneObject& object = Scene().Adopt(ResourceManagerSubsystem::LoadResourceInstance("Gui/DepotPrefab/FPSCounter"));
  Scene().KeepAtSceneChange(object);
  UICamera& front = object.Add<UICamera>();
  front.depth = FrontLayer::FrameRate;
  front.eventReceiverMask = 0;
  only = &object.Add<FPSCounter>();
}

void FPSCounter::Awake() {
  const auto labels = Object().GetBelow<Label>();
  if (!labels.empty()) mGuiText = labels[0];
  GameManager::RegisterConsoleCallback({this, &FPSCounter::OnConsoleCallback});
}

void FPSCounter::Update() {
  if (!mGuiText) return;
  // Emptied first, so that nothing stays outside a battle or with both flags off; the memory's
  // text is appended to this.
  mGuiText->text = "";
  if (!IsInBattle()) return;
  mUpdateMemTime -= gClock.delta;
  FpsUpdateTime -= gClock.delta;
  // While memory is hidden the timer runs on below 0, so switching it on in a battle reads the
  // figures in the next frame.
  if (bPrintMemory && mUpdateMemTime < 0) {
    mUpdateMemTime = MEM_UPDATE_TIME;
    mPhyMem = GetAppPhysicMemory() / 1024.f;
    mPssMem = GetAppPssMemory() / 1024.f;
  }
  // A delta of 0 would divide by zero. A frame of 0.016 seconds gives 62.5, cut to 62.
  if (bPrintFPS && FpsUpdateTime < 0 && gClock.unscaledDelta > 0) {
    FpsUpdateTime = 0.1f;
    CachedFps = int(1 / gClock.unscaledDelta);
  }
  if (bPrintFPS) mGuiText->text = Format("    Fps {0}ms \n    {1}x{2}", CachedFps, ScreenPixels().x, ScreenPixels().y);
  if (bPrintMemory) mGuiText->text += Format("  Mem {0} / {1} MB", int(mPhyMem), int(mPssMem));
}

void FPSCounter::OnConsoleCallback(const std::string& command, ConsoleSubSystem& console) {
  console.RegisterCommandInfo("ShowFps", "Show/Hide FPS Infos.");
  console.RegisterCommandInfo("ShowMem", "Show/Hide Memory Infos.");
  console.RegisterCommandInfo("Guid", "Start Guid xxxx.");
  const List<std::string> words = Split(Trim(command), " ");
  int task = 0;
  // "guid 12" calls DoGuidTask(12); without a second word that is a number nothing happens.
  if (words.size() == 2 && words[0].starts_with("guid") && TryParse(words[1], task)) DoGuidTask(task);
  if (command.starts_with("showfps")) bPrintFPS = !bPrintFPS;
  if (command.starts_with("showmem")) bPrintMemory = !bPrintMemory;
}
