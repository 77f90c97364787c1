// Two sides and four corners, each with a picture of its own.
#include "ui/cells/PlayerFrame.h"

#include "core/device/path_manager.h"
#include "data/tables/meta_data.h"
#include "tables/StdFrame.h"

// Puts one picture of a StdFrame row on each of the two sides and four corners. An id without a
// row empties all six paths, so nothing of an earlier frame stays.
void PlayerFrame::Show(std::uint32_t frameId) {
  const auto frame = FindMetaData<StdFrame>(int(frameId));
  const auto show = [&](const Child<Texture>& part, std::string StdFrame::* picture) {
    part->path = frame ? PathManager::GetUserFramePath((*frame).*picture) : "";
  };
  show(mSides[0], &StdFrame::rectangle1);
  show(mSides[1], &StdFrame::rectangle2);
  show(mCorners[0], &StdFrame::rectangle3);
  show(mCorners[1], &StdFrame::rectangle4);
  show(mCorners[2], &StdFrame::rectangle5);
  show(mCorners[3], &StdFrame::rectangle6);
}
