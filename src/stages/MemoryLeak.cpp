// For developers, from the console: which objects of the scene were there at a scan and are still there later. They go
// into MemoryLeak.txt in the data folder.
#include <malloc.h>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "ui/framework/screen.h"

namespace {
class MemoryLeak : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }

 private:
  void ScanObjects() {
    mSceneObjs.clear();
    Scan(Scene().Top(), "");
    ShowToast(Format("{0} objects", mSceneObjs.size()));
  }
  void Scan(SceneObject& parent, const std::string& path) {
    for (std::size_t i = 0; i < parent.ChildCount(); ++i) {
      SceneObject& object = *parent.Child(i);
      mSceneObjs.push_back({&object, path + object.name});
      Scan(object, path + object.name + "/");
    }
  }
  void CheckMemLeak() {
    std::string text = Format("{0} s after the start, still there:\n", int(gClock.seconds));
    int left = 0;
    for (const auto& [object, path] : mSceneObjs)
      if (object) {
        text += path + "\n";
        ++left;
      }
    const bool isKept = GameUtil::SaveStringToFile(PathManager::GetPersistentPath() + "MemoryLeak.txt", text, true);
    ShowToast(isKept ? Format("{0} objects are left: MemoryLeak.txt", left) : "MemoryLeak.txt can't be written");
  }
  void Trim() { malloc_trim(0); }   // gives back what is free

  List<std::pair<Weak<SceneObject>, std::string>> mSceneObjs;
  Click mScan{this, "ScanObject", &MemoryLeak::ScanObjects};
  Click mCheck{this, "CheckMemLeak", &MemoryLeak::CheckMemLeak};
  Click mTrim{this, "GC", &MemoryLeak::Trim};
  Click mClose{this, "CloseButton", &MemoryLeak::OnClose};
};
}   // namespace
const TemplateOf<MemoryLeak> kTemplate{"MemoryLeakFrame"};
