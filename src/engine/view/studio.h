// Paints pictures on a thread of its own, so that no frame waits for them.
#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>

#include "engine/lang/thread.h"
#include "engine/view/pictures.h"
#include "engine/view/screen.h"

namespace view {

class Studio {
 public:
  struct Work {
    PictureId picture = 0;
    int version = 0;
    Image image;   // empty: it can't be painted here
  };
  explicit Studio(Quality quality)   // of 3D scenes
      : mThread([this, quality](const std::stop_token& stop) { Run(stop, quality); }) {}
  // These and no others, the first one first. What nobody wants any more is left out.
  void Want(const List<PictureId>& pictures);
  List<Work> TakeFinished();

 private:
  struct Order {
    PictureId picture;
    int version;
    PictureSource source;
    bool operator==(const Order& other) const { return picture == other.picture && version == other.version; }
  };
  void Run(const std::stop_token& stop, Quality quality);
  std::optional<Order> Take(const std::stop_token& stop, const std::function<void()>& rest);   // none: the end

  std::mutex mLock;
  std::condition_variable_any mHasWork;
  std::deque<Order> mOrders;
  std::optional<Order> mCurrent;
  List<Work> mFinished;
  Thread mThread;   // last: it uses all the others
};

}
