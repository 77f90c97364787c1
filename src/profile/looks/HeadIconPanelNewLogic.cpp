// Portraits that are lent have a tab of their own while there are any.
#include "profile/looks/HeadIconPanelNewLogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "core/random.h"
#include "core/sound/sound_player.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/servers.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "profile/UserInfoData.h"
#include "tables/StdSundrel_Head.h"
#include "tables/StdVoice.h"

// Lists portraits by kind, shows the chosen one large and lets the captain put it on or hear its
// voice. Touches on tabs and cells lead to ReloadDatas, which rebuilds the tabs, asks Listed for
// the rows of the open one, settles mSelected and leaves the large view to ShowChosen. mKinds ties
// the index of a tab to a value of this enum, so it has to be filled before Listed runs. The voice
// countdown runs beside this: OnVoice sets its end, OnUpdate draws it and EndVoice clears it.
enum HeadEnum { All, JingDian, ChengJiu, ZhiHuiGuan, XianShi, Other };   // StdSundrel_Head::Sorting
static const char* CaptionOf(int kind) {
  // The place in this array is the value of the enum, so both must change together: XianShi is 4
  // and takes ID_LimitedTime.
  static constexpr const char* kCaptions[] = {
      "ID_ALL",         "ID_Head_Tab_Classic",       "ID_Head_Tab_Achievement", "ID_Member_Commander",
      "ID_LimitedTime", "ID_ResearchTree_AcriveSign"};
  return kCaptions[kind];
}
static auto Owned(int id) { return Datas<HeadIcons>().GetNewHeadIcon(id); }
static bool HasLent() {
  return std::ranges::any_of(Datas<HeadIcons>().GetNewHeadList(), [](auto& icon) { return icon->over_time != 0; });
}

void HeadIconPanelNewLogic::ShowUI(const Any& param) {
  if (!mSelected) mSelected = OwnProfile().PlayerStdHeadIconID;   // later he finds what he looked at last
  Screen::ShowUI(param);
}
void HeadIconPanelNewLogic::HideUI() {
  EndVoice();
  Screen::HideUI();
}
void HeadIconPanelNewLogic::EndVoice() {
  UISoundPlayer::StopSoundBlend();
  mVoiceEnd = 0;
}
void HeadIconPanelNewLogic::OnUpdate() {
  Wardrobe::OnUpdate();
  // A line of 4 seconds begun at 100 ends at 104, so at 103 the gauge is a quarter full. Once the
  // end has passed the quotient is negative and the clamp holds the gauge at 0.
  mVoiceLeft->fillAmount = std::clamp(float(mVoiceEnd - gClock.seconds) / mVoiceSeconds, 0.f, 1.f);
}

List<HeadIconPanelNewLogic::Portrait> HeadIconPanelNewLogic::Listed() const {
  const int kind = mKinds[std::size_t(mTabs.CurTagIndex())];
  const auto server = Datas<Servers>().DepotServerInfo;
  List<Portrait> owned, others;
  for (const auto& row : EveryRow<StdSundrel_Head>()) {
    if (AuditIsOpen() && server && row->Display == int(server->id)) continue;
    const auto icon = Owned(row->Head_ID);
    const bool isOfKind = row->Display && (kind == All || row->Sorting == kind);
    // A lent portrait also stands under XianShi, whatever its Sorting and even if its Display is
    // 0. Under the other tabs both owned and missing ones need a Display other than 0.
    if (icon && (isOfKind || (kind == XianShi && icon->over_time)))
      owned.push_back(row);
    else if (!icon && isOfKind)
      others.push_back(row);
  }
  // Best quality first, then the lower id: (quality 5, id 9), (5, 3), (2, 1) come out as 3, 9, 1.
  // The others are not sorted and follow in table order.
  Sort(owned, [](auto& a, auto& b) { return std::pair(-a->Quality, a->Head_ID) < std::pair(-b->Quality, b->Head_ID); });
  owned.insert(owned.end(), others.begin(), others.end());
  return owned;
}

void HeadIconPanelNewLogic::ReloadDatas() {
  mKinds = {All, JingDian, ChengJiu, ZhiHuiGuan, Other};
  // The passing tab comes last so that the indices of the other five never shift. When the last
  // loan ends while it is open, index 5 no longer fits five kinds and the next line goes back to
  // All; without that Listed would read past mKinds.
  if (HasLent()) mKinds.push_back(XianShi);
  if (mTabs.CurTagIndex() >= int(mKinds.size())) mTabs.SetCurTagIndex(0);
  mTabs.Fill(mKinds.size(), [&](Tab& tab, int i) { tab.mLabel->text = Localise(CaptionOf(mKinds[i])); });
  const List<Portrait> listed = Listed();
  // A choice that is not in the open tab gives way to the first row, and to 0 if the tab is empty,
  // for which ShowChosen then finds no row to show.
  if (!std::ranges::any_of(listed, [&](auto& row) { return row->Head_ID == mSelected; }))
    mSelected = listed.empty() ? 0 : listed[0]->Head_ID;
  const int worn = OwnProfile().PlayerStdHeadIconID;
  mIcons.Fill(listed.size(), [&](HeadIconNewItem& cell, int i) {
    const int id = cell.mId = listed[i]->Head_ID;
    const bool isOwned = bool(Owned(id));
    cell.mIcon->path = GameUtil::SmallHeadIcon(id);
    cell.mIcon->color = isOwned ? Colour4() : Colour4{0.5f, 0.5f, 0.5f, 1};
    cell.mStatus->text = isOwned && id == worn ? Localise("ID_Head_Status_Use") : "";
    cell.mLock.SetActive(!isOwned);
    cell.mSelected.SetActive(id == mSelected);
  });
  ShowChosen();
}
void HeadIconPanelNewLogic::Choose(int portrait) {
  // Touching the same portrait again lets its voice play on.
  if (portrait != mSelected) EndVoice();
  mSelected = portrait;
  ReloadDatas();
}
void HeadIconPanelNewLogic::HeadIconNewItem::OnClickItem() { Owner<HeadIconPanelNewLogic>().Choose(mId); }

void HeadIconPanelNewLogic::ShowChosen() {
  const Portrait row = FindMetaData<StdSundrel_Head>(mSelected);
  mPane.SetActive(bool(row));
  if (!row) return;
  const auto icon = Owned(mSelected);
  const int id = mSelected;
  mBigIcon->path = GameUtil::BigHeadIcon(id);
  mBigIcon->color = icon ? Colour4() : Colour4{0.5f, 0.5f, 0.5f, 1};
  mName->text = icon ? GameUtil::GetGoodsTextQuality(row->Quality) + ToText(row->Head_Name) : ToText(row->Head_Name);
  mState->text = Localise(icon ? "ID_Skins_HaveOwn" : "ID_NEWHEAD_ICON_GETWAY");
  // A missing portrait tells how to get it, an unlocked one names its voice, and one that is owned
  // but not unlocked stays blank.
  mDesc->text = !icon ? ToText(row->Desc) : icon->isunlock ? ToText(row->VoiceName) : "";
  mLimit.SetActive(bool(icon));
  mVoice.SetActive(bool(FindMetaData<StdVoice>(row->VoiceID)));
  ShowTime();
  if (!icon)
    Offer(mUse, Localise("ID_Skins_NoOwn"));
  else if (id == OwnProfile().PlayerStdHeadIconID)
    Offer(mUse, Localise("ID_Head_Status_Use"));
  else
    Offer(mUse, Localise("ID_UseItem"), [id] { SendToServerHeadIconChange(id); });
}
void HeadIconPanelNewLogic::ShowTime() {
  if (const auto icon = Owned(mSelected)) mTime->text = TimeLeft(icon->over_time);
}
void HeadIconPanelNewLogic::OnVoice() {
  const Portrait row = FindMetaData<StdSundrel_Head>(mSelected);
  const auto voice = row ? FindMetaData<StdVoice>(row->VoiceID) : Row<StdVoice>();
  if (!voice) return;
  const std::string* lines[] = {&voice->sound1, &voice->sound2, &voice->sound3, &voice->sound4};
  // There are four sound columns, so the count is held to 1 to 4: a 0 in the table is taken as 1,
  // a 7 as 4.
  const std::string& line = *lines[RandomRange(0, std::clamp(voice->soundcount, 1, 4))];
  UISoundPlayer::PlayUISoundBlend(line);
  const auto clip = SoundPlayer::GetCachedAudioClip(PathManager::GetSoundPath(line));
  // The countdown needs the length of the clip; without a clip both of its fields stay as they
  // were.
  if (clip && *clip) {
    mVoiceSeconds = clip->Seconds();
    mVoiceEnd = gClock.seconds + mVoiceSeconds;
  }
}
