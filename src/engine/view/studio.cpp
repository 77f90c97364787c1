/*
 * Keeps a queue of pictures to paint and a worker thread that paints them one by one. Callers
 * replace the queue and collect results under mLock, while the painting runs outside it, so
 * neither call waits for a picture. An order goes from mOrders to mCurrent and ends as a Work in
 * mFinished, where it stays until TakeFinished empties the list.
 */
#include "engine/view/studio.h"

#include <malloc.h>
#include <sys/resource.h>
#include <unistd.h>

#include <chrono>

#include "engine/view/picture_renderer.h"

namespace view {

void Studio::Want(const List<PictureId>& pictures) {
  std::lock_guard lock(mLock);
  std::deque<Order> orders;
  for (const PictureId picture : pictures) {
    Order order{picture, VersionOf(picture), {}};
    const auto isSame = [&](const Work& work) { return work.picture == picture && work.version == order.version; };
    // In work or waiting to be collected at this same version: another order would only repeat it.
    if (mCurrent == order || std::any_of(mFinished.begin(), mFinished.end(), isSame)) continue;
    const auto known = std::find(mOrders.begin(), mOrders.end(), order);
    order.source = known == mOrders.end() ? SourceOf(picture) : std::move(known->source);
    orders.push_back(std::move(order));
  }
  mOrders = std::move(orders);
  if (!mOrders.empty()) mHasWork.notify_one();
}

List<Studio::Work> Studio::TakeFinished() {
  std::lock_guard lock(mLock);
  return std::exchange(mFinished, {});
}

std::optional<Studio::Order> Studio::Take(const std::stop_token& stop, const std::function<void()>& rest) {
  constexpr std::chrono::seconds kPatience{10};
  const auto hasWork = [&] { return !mOrders.empty(); };
  std::unique_lock lock(mLock);
  // False after a stop too, not just after ten idle seconds. The lock is open during rest(), so
  // that Want needn't wait for it.
  if (!mHasWork.wait_for(lock, stop, kPatience, hasWork) && !stop.stop_requested()) {
    lock.unlock();
    rest();
    lock.lock();
    mHasWork.wait(lock, stop, hasWork);
  }
  if (stop.stop_requested()) return std::nullopt;
  mCurrent = std::move(mOrders.front());
  mOrders.pop_front();
  return mCurrent;
}

void Studio::Run(const std::stop_token& stop, Quality quality) {
  constexpr int kPatient = 10;   // frames come first, also before the threads of a driver that starts here
  setpriority(PRIO_PROCESS, id_t(gettid()), kPatient);
  std::optional<PictureRenderer> renderer;
  const auto drawWorld = [&](const World& world, ivec2 size) {
    if (!renderer) renderer.emplace(quality);
    return renderer->Draw(world, size);
  };
  const auto rest = [&] {
    renderer.reset();
    malloc_trim(0);
  };   // some 80 MB
  while (const std::optional<Order> order = Take(stop, rest)) {
    Image image = Painted(order->source, drawWorld);
    std::lock_guard lock(mLock);
    // Under the same lock as the reset below, so Want finds the order in one of the two places.
    mFinished.push_back({order->picture, order->version, std::move(image)});
    mCurrent.reset();
  }
}

}
