// Begins with what holds now.
#include "guild/settings/GuildSetApplyCondUILogic.h"

#include <set>

#include "core/lookups/global_variables.h"
#include "data/global/guild/guild.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdVip.h"

// Ties the dialog class to its template by path.
const TemplateOf<GuildSetApplyCondUILogic> kTemplate{"GuildFrameSub/SettingBox"};

// The bounds are stored first, because RefreshConditionlv compares the level with them to set the
// buttons.
void GuildSetApplyCondUILogic::SettingConditionItem::Show(const std::string& caption, int min, int max, int level) {
  mConditionLabel->text = caption;
  mMin = min;
  mMax = max;
  RefreshConditionlv(level);
}
// Each change of the level passes through here, so number and buttons agree. In a range of 0 to 5,
// level 5 greys the add button and leaves the other one on.
void GuildSetApplyCondUILogic::SettingConditionItem::RefreshConditionlv(int level) {
  mLevel = level;
  mValueLabel->text = ToText(level);
  mAddButton->isEnabled = level < mMax;
  mDisButton->isEnabled = level > mMin;
}

void GuildSetApplyCondUILogic::OnOpen(const Any&) {
  const auto guild = Datas<Guild>().GuildInfo;
  if (!guild) return;
  // The set is sorted, so its first entry is the lowest level and its last the highest. An empty
  // table gives 0 for both.
  std::set<int> levels;
  for (const auto [id, row] : GetMetaDataMap<StdVip>()) levels.insert(int(row->vipLv));
  const int lowest = levels.empty() ? 0 : *levels.begin(), highest = levels.empty() ? 0 : *levels.rbegin();
  mSetCondItems[VIPLv]->Show(Localise("ID_Guild_VIPLevel"), lowest, highest, int(guild->join_vip_limit));
  constexpr int kHighest = 5;   // a level
  const auto least = FindMetaData<StdGlobalVariables>(Variable::LeastApplicantLevel);
  // The top is the number of StdRoleInfo rows, but at most 5: 3 rows give 3, 60 give 5. Without
  // the variable's row the bottom is 2.
  mSetCondItems[PlayerLv]->Show(Localise("ID_Guild_PlayerLevel"), least ? least->type_int : 2,
                                std::min(int(GetMetaDataMap<StdRoleInfo>().Count()), kHighest), int(guild->join_limit));
  mAutoCheckToggle->SetQuietly(guild->is_auto_handle_apply);
}
// The chosen levels stay in the two cells until now. They go out in one message and the toggle in
// a second.
void GuildSetApplyCondUILogic::OnClickOKButton() {
  OnSendToServerGuildChangeSetting(mSetCondItems[PlayerLv]->Level(), mSetCondItems[VIPLv]->Level());
  OnSendToServerGuildAutoApplyHandle(mAutoCheckToggle->Value());
  Close();
}
