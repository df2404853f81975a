#include "campaign/Campaign.h"
#include "campaign/Heroine.h"
#include "campaign/ui/NpcHead.h"
#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/Screen.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/ItemSTO.h"
#include "engine/Random.h"
#include "engine/ui/Widgets.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {
namespace {

// The heroine, asleep and in tune, and the songs that lullabies make better.
class HeroineUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide)
  WIDGETS(TextEnum, Set_Name, Set_Talk, Set_Goods_Amount)
  WIDGETS(ImageEnum, Set_Goods_Icon)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(SlotContentEnum, Slot_Content_Songs)

  void OnInit();
  void OnOpenUI();  // tells why when nobody was found yet
  void OnCloseUI() { HidePopup({this, &HeroineUIManager::OnCloseUI}); }

 private:
  void OnRaised();

  UpgradeList songs;
};

Screen<HeroineUIManager> HeroineUIMgr{"HeroineUI"};

using Info = CampaignHeroineInfoSystem;
using Check = CampaignHeroineCheckSystem;

// What she says in her sleep; at the end of the road she was awake for a moment.
std::string Murmur(std::string_view heroine) {
  constexpr int murmurs = 4;
  if (CampaignCheckSystem::IsRoadDone()) return "After";
  return Check::IsAllMax(heroine) ? "Max" : std::to_string(Random::Shared().Range(1, murmurs + 1));
}

std::string ValueAt(std::string_view songKey, int level) {
  const CampaignHeroineStatInfo& song = Info::GetHeroineStatInfo(songKey);
  return "+" + GetWord::UnitValue(song.Stat_Type, song.Stat_Value_Per * level);
}

UpgradeRow RowOf(const std::string& songKey) {
  return {.Picture = GetSprite::StatIcon(Info::GetHeroineStatInfo(songKey).Stat_Type),
          .Name = GetWord::StatName(Info::GetHeroineStatInfo(songKey).Stat_Type),
          .ValueAt = &ValueAt,
          .WhyLocked = Check::SongLock().Why()};
}

void HeroineUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &HeroineUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Heroine); });
  songs.Make(SlotContentOf(SlotContentEnum::Slot_Content_Songs), HeroineSongs, &RowOf,
             [this](const std::string&) { OnRaised(); });
  UpdateWhileShown(GetObject(), 1, {this, [this] { songs.Refresh(); }});
}

void HeroineUIManager::OnOpenUI() {
  if (!Check::LockNow().IsOpenOrTell()) return;
  const std::string heroine = Info::GetHeroineFirstItemKey();
  TextOf(TextEnum::Set_Name)
      .SetText(NpcHead::Name(GetItemInfo::GetInfo(heroine).Name_Language_Key, "Lang_Talk_Nella_Intro"));
  TextOf(TextEnum::Set_Talk).SetText(GetWord::Key("Lang_Talk_Nella_" + Murmur(heroine)));
  std::vector<std::string> known = Info::GetHeroineStatList(heroine);
  const std::string& sheet = Info::GetHeroineStatInfo(known.front()).Upgrade_Need_Item_Key;
  ImageOf(ImageEnum::Set_Goods_Icon).SetPicture(GetSprite::ItemIcon(sheet));
  ShowItemAmount(TextOf(TextEnum::Set_Goods_Amount), sheet);
  songs.Show(std::move(known));
  ShowPopup({this, &HeroineUIManager::OnCloseUI});
}

void HeroineUIManager::OnRaised() {
  const bool isAll = Check::IsAllMax(Info::GetHeroineFirstItemKey());
  TextOf(TextEnum::Set_Talk).SetText(GetWord::Key(isAll ? "Lang_Talk_Nella_Max" : "Lang_Talk_Nella_Raise"));
}

}  // namespace
}  // namespace Tovalen
