// Shows how full it is; it shakes until it is opened.
#include "guild/home/RedPackage.h"

#include "data/global/guild/guild.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "handlers/guild/guild.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetRedPack.h"
#include "ui/framework/objects.h"
using namespace PROTO_CLIENT_FLEET;

// Draws one red package from the guild data and its table row, and asks the server to open it on a
// click. Show sets the title, bar and text, then starts or stops the shaking; it also keeps the id
// that a click sends. A task counts as the last when the row with the next id is absent or has
// another TaskType or FleetLevel.
static bool IsLastTask(const StdFleetRedPack& row) {
  const auto next = FindMetaData<StdFleetRedPack>(row.id + 1);
  return !next || next->TaskType != row.TaskType || next->FleetLevel != row.FleetLevel;
}
// Only the last task is capped: 150 of 100 reads 150/100 while another task follows, and 100/100
// at the end. A target of 0 gives no colour and, as a percentage, zero instead of a division by
// zero.
static std::string ProgressText(int kind, int done, int target, bool isLast) {
  const std::string colour = target && done >= target ? "[00ff00]" : "";
  if (kind == Active) return Format("{0}{1}/{2}", colour, isLast ? std::min(done, target) : done, target);
  const double percent = target ? 100. * done / target : 0;
  return Format("{0}{1}%", colour, NumberText(isLast ? std::min(percent, 100.) : percent, "0.0"));
}

void RedPackage::Show(int kind) {
  const auto package = Datas<Guild>().GetRedPackageInfo(kind);
  const auto row = package ? GetMetaData<StdFleetRedPack>(package->RedPackageId) : Row<StdFleetRedPack>();
  const int done = package ? int(package->process) : 0, target = row ? row->Param : 0;
  mId = package ? package->RedPackageId : 0;
  mTitle->text = row ? ToText(row->Des)
                     : Localise(kind == Active ? "ID_GuildPointRedPackageTitle" : "ID_GuildPackageRedPackageTitle");
  mProgress->Set(target ? std::min(float(done) / float(target), 1.f) : 0);
  mValue->text = ProgressText(kind, done, target, row && IsLastTask(*row));
  const bool waits = Datas<Guild>().IsGuildRedPackageCanRecive(kind);
  mHint.SetActive(waits);
  // An unchanged state returns here, so repeated refreshes don't start the swing again from the
  // beginning.
  if (std::exchange(mIsShaking, waits) == waits) return;
  if (const auto running = mPackage.Object().Get<TweenValue>()) Destroy(Weak<Component>(&*running));
  // The old tween may have stopped in mid-swing, so the package is set upright.
  mPackage.Object().SetAngles(glm::vec3(0));
  if (!waits) return;
  SceneObject* const package_ = &mPackage.Object();
  TweenValue::Begin(*package_)
      .Change(0, 1, 1.6f,
              [package_](float part) {   // two short shakes, then a rest
                // The first half holds two full sine waves whose height fades from 9 to 0: at part
                // 0.0625 the sine is 1 and the swing 9 * 0.875 = 7.875. The second half stays at
                // 0.
                const float swing = part < 0.5f ? std::sin(part * 8 * 3.1416f) * 9 * (1 - part * 2) : 0;
                package_->SetAngles({0, 0, swing});
              })
      .Ease(Tweener::Method::Linear)
      .Loop();
}
void RedPackage::ShowOpened() { Replay(mBurst); }
void RedPackage::OnClickPackage() {
  // The id is 0 while there is no package, and then nothing is sent.
  if (mId) OnSendServerFleetReciveRedPackage(mId);
}
